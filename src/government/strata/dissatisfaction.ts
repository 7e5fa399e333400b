/*
 * Gathers the reasons for a stratum's approval into one list, each with a text, a weight and a
 * severity. getStratumDissatisfactionReasons hands the same add callback to one explainer after
 * another: taxes, shortages, modifiers and the noted approval terms, with living standard and
 * political influence handled in between. explainRest has to come last, because it reads what the
 * others found before it speaks of recovery or an unknown cause. Sorting and summing follow once
 * the list is complete. Bonuses are listed too, and their weights count in the total like those of
 * penalties.
 */
import { formatSigned } from '../../content/format-number';
import type { PerStratum, StratumId } from '../../content/records';
import { getResourceName } from '../../content/resources';
import { STRATA } from '../../content/strata';
import { getHeadTaxRate } from '../../content/taxes';
import { getHeadTaxPerMember } from '../../content/wages';
import { debugLog } from '../../platform/debug';
import { toFiniteNumber } from '../../platform/numbers';
import {
  getIncomePerMember,
  getPriceOrBase,
  type LivingStandard,
  type Shortage,
  type StrataConditions,
  sumBasicNeeds,
} from './conditions';
import { getSatisfactionRate } from './demands';

// Why a stratum is unhappy, in the player's words. Nothing in the simulation reads it.

export type DissatisfactionSeverity = 'danger' | 'warning' | 'info';

export interface DissatisfactionReason {
  type: string;
  icon: string;
  label: string;
  detail: string;
  /** The reason's weight among the others. */
  contribution: number;
  severity: DissatisfactionSeverity;
  /** Names of the goods concerned. */
  resources?: string[];
}

export interface DissatisfactionAnalysis {
  /** Heaviest first. */
  sources: DissatisfactionReason[];
  totalContribution: number;
  /**
   * True as soon as anything is listed, a lone bonus included.
   */
  hasIssues: boolean;
}

/** What the day noted about a stratum's approval, in points. */
interface ApprovalTerms {
  /** The approval before and after the day. */
  currentApprovalStart?: number;
  approvalFinal?: number;
  livingStandardBase?: number;
  luxuryShortagePenalty?: number;
  povertyPenalty?: number;
  sustainedNeedsBonus?: number;
  wealthTrendBonus?: number;
  unemployedPenalty?: number;
  taxShockPenalty?: number;
  /**
   * A number means that the cap took hold that day; null or undefined means that it did not. The
   * same goes for capApplied.
   */
  shockCapApplied?: number | null;
  targetApprovalFinal?: number;
  inertiaDelta?: number;
  effectiveApprovalCap?: number;
  capApplied?: number | null;
  isCoalition?: boolean;
  coalitionCapPenalty?: number;
}

export interface DissatisfactionContext
  extends Pick<StrataConditions, 'classIncome' | 'popStructure' | 'market' | 'taxPolicies' | 'effectiveTaxModifier'> {
  classShortages?: PerStratum<readonly Shortage[]>;
  classApproval?: PerStratum;
  classLivingStandard?: PerStratum<LivingStandard | number | null>;
  classInfluence?: PerStratum;
  totalInfluence?: number;
  /** Days that the figures of income and expense cover. */
  dayScale?: number;
  classWealth?: PerStratum;
  /**
   * Totals of the whole stratum over dayScale days; explainTaxes brings them down to one head and
   * day.
   */
  classFinancialData?: PerStratum<{ expense?: { businessTax?: number; tariffs?: number } }>;
  taxShock?: PerStratum;
  eventApprovalModifiers?: PerStratum;
  decreeApprovalModifiers?: PerStratum;
  legitimacyApprovalModifier?: number;
  approvalBreakdown?: PerStratum<ApprovalTerms>;
}

/**
 * Explainers get this callback rather than the array, so all they can do to the list is append.
 */
type Add = (
  type: string,
  icon: string,
  label: string,
  detail: string,
  contribution: number,
  severity: DissatisfactionSeverity,
  resources?: string[],
) => void;

const whole = (value: number): string => value.toFixed(0);
const percent = (share: number): string => whole(share * 100);
/** Of a figure that the worse the lower. */
const byLoss = (points: number, danger: number): DissatisfactionSeverity =>
  points < danger ? 'danger' : points < 0 ? 'warning' : 'info';

export function getStratumDissatisfactionReasons(
  stratum: StratumId,
  context: DissatisfactionContext = {},
): DissatisfactionAnalysis {
  const { totalInfluence = 0 } = context;
  // An unknown approval counts as 50, which keeps the rows that ask for less than 50, 40 or 25
  // silent.
  const approval = toFiniteNumber(context.classApproval?.[stratum], 50);
  const influence = toFiniteNumber(context.classInfluence?.[stratum]);
  const influenceShare = totalInfluence > 0 ? influence / totalInfluence : 0;
  const terms = context.approvalBreakdown?.[stratum];
  debugLog(
    'demands',
    `[Demands] ${stratum}: influenceShare=${influenceShare.toFixed(3)}, approval=${approval}, totalInfluence=${totalInfluence}, influence=${influence}`,
  );

  const sources: DissatisfactionReason[] = [];
  const add: Add = (type, icon, label, detail, contribution, severity, resources) => {
    sources.push({ type, icon, label, detail, contribution, severity, ...(resources && { resources }) });
  };
  explainTaxes(add, stratum, context);
  explainShortages(add, stratum, context.classShortages?.[stratum] ?? []);
  const satisfaction = getSatisfactionRate(context.classLivingStandard?.[stratum]);
  // A satisfaction of 0.6 weighs 1.5 * 0.4 = 0.6 and is a warning; the weight reaches 1 at a
  // third.
  if (satisfaction < 0.7) {
    const severity = satisfaction < 0.5 ? 'danger' : 'warning';
    const weight = Math.min(1, 1.5 * (1 - satisfaction));
    add('livingStandard', 'TrendingDown', '生活水平下降', `当前 ${percent(satisfaction)}%`, weight, severity);
  }
  explainModifiers(add, stratum, context);
  // Takes both a voice and a grudge: a fifth of all influence at an approval of 30 weighs 0.4.
  if (influenceShare > 0.1 && approval < 40) {
    const detail = `影响力 ${percent(influenceShare)}%，满意度仅 ${whole(approval)}`;
    add('political', 'Flag', '政治诉求', detail, Math.min(1, 2 * influenceShare), 'warning');
  }
  if (terms) explainApproval(add, approval, terms, toFiniteNumber(context.legitimacyApprovalModifier));
  // Must stay behind every other explainer and before the sort, since it judges by the severities
  // found so far.
  explainRest(add, sources, approval, terms);

  // The sort is stable, so reasons of equal weight keep the order in which they were added.
  sources.sort((one, other) => other.contribution - one.contribution);
  return {
    sources,
    totalContribution: sources.reduce((sum, { contribution }) => sum + contribution, 0),
    hasIssues: sources.length > 0,
  };
}

function explainTaxes(add: Add, stratum: StratumId, context: DissatisfactionContext): void {
  const { taxPolicies = {}, market } = context;
  // A head count that is absent or zero becomes 1, as it divides wealth, business tax and tariffs
  // below.
  const people = context.popStructure?.[stratum] || 1;
  // The floor keeps a scale of zero from dividing the figures by nothing.
  const days = Math.max(0.0001, toFiniteNumber(context.dayScale, 1));
  const income = getIncomePerMember(stratum, toFiniteNumber(context.classIncome?.[stratum]) / days, people, context);

  const rate = getHeadTaxRate(stratum, taxPolicies.headTaxRates);
  const wealth = context.classWealth?.[stratum];
  // Head tax cannot take more than the stratum owns: 300 of wealth among 100 people limits it to 3
  // each. Unknown wealth sets no limit, and debts count as nothing owned.
  const affordable = wealth === undefined ? Number.POSITIVE_INFINITY : Math.max(0, wealth) / people;
  const headTax = Math.min(affordable, getHeadTaxPerMember(income, rate, context.effectiveTaxModifier ?? 1));
  // Rates keep their sign here, so a negative one lowers the burden, unlike in
  // computeDemandDrivers.
  const tradeTax = sumBasicNeeds(
    stratum,
    (id) => getPriceOrBase(id, market?.prices) * (taxPolicies.resourceTaxRates?.[id] ?? 0),
  );
  const { businessTax, tariffs } = context.classFinancialData?.[stratum]?.expense ?? {};
  const industryTax = toFiniteNumber(businessTax) / people / days;
  const tariff = toFiniteNumber(tariffs) / people / days;

  // No income gives a burden of 0 and so no row, whereas computeDemandDrivers takes any tax on no
  // income as a full burden.
  const burden = income > 0 ? (headTax + tradeTax + industryTax + tariff) / income : 0;
  // Just over this bar the weight already starts at 1.5, and it reaches its ceiling of 2 at a
  // burden of two thirds.
  if (burden <= 0.5) return;
  const parts = [`人头税: ${headTax.toFixed(1)}`, `交易税: ${tradeTax.toFixed(1)}`];
  if (industryTax > 0.01) parts.push(`产业税: ${industryTax.toFixed(1)}`);
  if (tariff > 0.01) parts.push(`关税: ${tariff.toFixed(1)}`);
  const detail = `税负占收入 ${percent(burden)}%（${parts.join('，')}）`;
  add('tax', 'Percent', '税负过重', detail, Math.min(2, 3 * burden), burden > 0.75 ? 'danger' : 'warning');
}

function explainShortages(add: Add, stratum: StratumId, shortages: readonly Shortage[]): void {
  // The reason must match exactly, so a good marked 'both' shows up in none of the rows; the tests
  // expect this. countShortagesByReason counts such a good under either reason.
  const names = (isBasic: boolean, reason: Shortage['reason']): string[] =>
    shortages
      .filter((entry) => Object.hasOwn(STRATA[stratum].needs, entry.resource) === isBasic)
      .filter((entry) => entry.reason === reason)
      .map(({ resource }) => getResourceName(resource));
  const tooDear = names(true, 'unaffordable');
  const soldOut = names(true, 'outOfStock');
  const soldOutExtras = names(false, 'outOfStock');
  // Sold-out extras belong to this list as well, so from four of them on they appear in two rows.
  const missingExtras = [...names(false, 'unaffordable'), ...soldOutExtras];

  // Two goods weigh 0.8 and turn the row into a danger; from four on the weight stays at 1.5.
  if (tooDear.length > 0) {
    const count = tooDear.length;
    const severity = count >= 2 ? 'danger' : 'warning';
    const weight = Math.min(1.5, 0.4 * count);
    add('unaffordable_basic', 'DollarSign', '基本物资买不起', `${count}种必需品买不起`, weight, severity, tooDear);
  }
  if (missingExtras.length > 0) {
    const count = missingExtras.length;
    const detail = `以下品质消费无法满足：${missingExtras.join('、')}`;
    const severity = count >= 3 ? 'warning' : 'info';
    const weight = Math.min(0.6, 0.12 * count);
    add('unaffordable_luxury', 'Sparkles', '生活品质受限', detail, weight, severity, missingExtras);
  }
  if (soldOut.length > 0) {
    const count = soldOut.length;
    const severity = count >= 2 ? 'danger' : 'warning';
    add(
      'outOfStock_basic',
      'Package',
      '必需品缺货',
      `${count}种必需品缺货`,
      Math.min(2, 0.6 * count),
      severity,
      soldOut,
    );
  }
  // The detail counts every good while the resources carry the first three. Four goods weigh 0.2,
  // six or more 0.3.
  if (soldOutExtras.length >= 4) {
    const count = soldOutExtras.length;
    const weight = Math.min(0.3, 0.05 * count);
    const some = soldOutExtras.slice(0, 3);
    add('outOfStock_luxury', 'ShoppingBag', '奢侈品缺货', `${count}种奢侈品缺货`, weight, 'info', some);
  }
}

function explainModifiers(add: Add, stratum: StratumId, context: DissatisfactionContext): void {
  // Counted as a positive loss, unlike the signed modifiers below, hence the minus written into
  // the text. A shock of 12 weighs 1.5 and is a danger.
  const shock = toFiniteNumber(context.taxShock?.[stratum]);
  if (shock > 1) {
    const detail = `近期税负冲击：-${shock.toFixed(1)} 满意度（会逐渐衰减）`;
    add('taxShock', 'Zap', '税收冲击（记仇）', detail, Math.min(2, shock / 8), shock > 10 ? 'danger' : 'warning');
  }
  const event = toFiniteNumber(context.eventApprovalModifiers?.[stratum]);
  // A gain is listed as well and weighs by its size: +5 gives 0.5, with byLoss making it 'info'.
  // The decrees below work alike.
  if (event !== 0) {
    const [icon, label] = event < 0 ? ['AlertTriangle', '临时事件惩罚'] : ['Sparkles', '临时事件加成'];
    const weight = Math.min(1.5, Math.abs(event) / 10);
    add('event', icon, label, `${formatSigned(event)}（随时间变化/结束）`, weight, byLoss(event, -10));
  }
  const decree = toFiniteNumber(context.decreeApprovalModifiers?.[stratum]);
  if (decree !== 0) {
    const [icon, label] = decree < 0 ? ['ScrollText', '政令惩罚'] : ['Scroll', '政令加成'];
    const weight = Math.min(1.5, Math.abs(decree) / 10);
    add('decree', icon, label, `${formatSigned(decree)}（持续生效）`, weight, byLoss(decree, -10));
  }
  const legitimacy = toFiniteNumber(context.legitimacyApprovalModifier);
  // A modifier of -15 weighs 1. When the day's approval terms are known, explainApproval adds a
  // second row for the same modifier.
  if (legitimacy < 0) {
    const detail = `${legitimacy.toFixed(1)}（全阶层惩罚）`;
    add('legitimacy', 'Gavel', '政府合法性不足', detail, Math.min(1.2, -legitimacy / 15), byLoss(legitimacy, -10));
  }
}

/** Terms that only take points away. `severities`: at `worst` points or fewer, and above. */
const PENALTIES = [
  {
    type: 'poverty',
    term: 'povertyPenalty',
    icon: 'Skull',
    label: '长期贫困惩罚',
    note: '赤贫/贫困持续时间越久惩罚越大',
    most: 1.2,
    worst: -15,
    severities: ['danger', 'warning'],
  },
  {
    type: 'taxShockApplied',
    term: 'taxShockPenalty',
    icon: 'Zap',
    label: '税收冲击（当前扣减）',
    note: '直接作用于当前满意度',
    most: 1.6,
    worst: -10,
    severities: ['danger', 'warning'],
  },
  {
    type: 'unemployedPenalty',
    term: 'unemployedPenalty',
    icon: 'UserX',
    label: '失业惩罚',
    note: '失业人口占比过高导致的惩罚',
    most: 1.5,
    worst: -10,
    severities: ['danger', 'warning'],
  },
  {
    type: 'luxuryShortage',
    term: 'luxuryShortagePenalty',
    icon: 'Sparkles',
    label: '奢侈品短缺惩罚',
    note: '奢侈需求无法满足',
    most: 1,
    worst: -10,
    severities: ['warning', 'info'],
  },
] as const;

/** A shock may hold an approval down that its target draws up: nobody is told then that it recovers. */
const isRising = ({ currentApprovalStart = 0, approvalFinal = 0 }: ApprovalTerms): boolean =>
  approvalFinal > currentApprovalStart;

function explainApproval(add: Add, approval: number, terms: ApprovalTerms, legitimacy: number): void {
  // Both conditions are needed for the wording that blames the coalition's expectations; it
  // changes labels and texts, not weights.
  const expectsMore = terms.isCoalition === true && toFiniteNumber(terms.coalitionCapPenalty) > 0;

  const living = toFiniteNumber(terms.livingStandardBase);
  if (living < 0) {
    const detail = `生活水平使目标满意度${living.toFixed(1)}（温饱=0, 小康=+5, 富裕=+15, 奢华=+25）`;
    add('livingStandardBase', 'Home', '生活水平不佳', detail, Math.min(1.8, -living / 12), byLoss(living, -10));
  }
  const most = terms.effectiveApprovalCap;
  // Concerns an approval still below a low cap; one that sits exactly at it gets no row here. A
  // cap of 45 weighs (70 - 45) / 20 = 1.25 and is a danger.
  if (most !== undefined && most < 70 && approval < most) {
    const why = expectsMore ? '执政联盟成员想要更好的生活，提升生活水平可降低此惩罚' : '由生活水平+官员惩罚决定';
    const label = expectsMore ? '执政联盟期望限制' : '满意度上限限制';
    const severity = most < 50 ? 'danger' : 'warning';
    const detail = `满意度被限制在 ${whole(most)}%（${why}）`;
    add('lowApprovalCap', 'TrendingDown', label, detail, Math.min(2, (70 - most) / 20), severity);
  }
  const target = terms.targetApprovalFinal;
  if (target !== undefined && approval < 50) {
    const gap = target - approval;
    // A target well above the approval ends the matter here even when no row is added, so a
    // stratum held down by a shock is not told of a low target instead. Falling from 35 towards 20
    // weighs 15 / 15 = 1. A target of 25 at an approval of 28 counts as level and weighs (40 - 25)
    // / 15 = 1.
    if (gap > 5) {
      const detail = `目标满意度 ${whole(target)}%，当前 ${whole(approval)}%（以2%/tick速度恢复）`;
      if (isRising(terms)) add('recoveringToTarget', 'ArrowUp', '正在恢复中', detail, 0.2, 'info');
    } else if (gap < -5) {
      const detail = `目标满意度仅 ${whole(target)}%，当前 ${whole(approval)}%（将持续下降）`;
      add('decliningToTarget', 'ArrowDown', '满意度下降中', detail, Math.min(1.5, -gap / 15), 'warning');
    } else if (target < 40) {
      const detail = `计算出的目标满意度仅 ${whole(target)}%（需改善生活水平或减少惩罚）`;
      const severity = target < 25 ? 'danger' : 'warning';
      add('lowTargetApproval', 'Target', '目标满意度过低', detail, Math.min(1.8, (40 - target) / 15), severity);
    }
  }
  const trend = toFiniteNumber(terms.wealthTrendBonus);
  // Swings under half a point are left out. A trend of -4 weighs 0.4 and is a warning, which
  // becomes a danger below -8.
  if (Math.abs(trend) >= 0.5) {
    const [icon, label] = trend < 0 ? ['TrendingDown', '财富趋势恶化'] : ['TrendingUp', '财富趋势改善'];
    const weight = Math.min(1.4, Math.abs(trend) / 10);
    add('wealthTrend', icon, label, `${formatSigned(trend)}（基于最近财富变化趋势）`, weight, byLoss(trend, -8));
  }
  const sustained = toFiniteNumber(terms.sustainedNeedsBonus);
  if (sustained >= 0.5) {
    const detail = `+${sustained.toFixed(1)}（需求长期稳定满足）`;
    add('sustainedNeeds', 'CheckCircle', '连续满足奖励', detail, Math.min(0.6, sustained / 20), 'info');
  }

  for (const { type, term, icon, label, note, most, worst, severities } of PENALTIES) {
    const value = toFiniteNumber(terms[term]);
    // Rounding leftovers under half a point get no row. A povertyPenalty of -12 weighs its ceiling
    // of 1.2 and stays a warning, as it lies above -15.
    if (Math.abs(value) < 0.5) continue;
    const severity = severities[value <= worst ? 0 : 1];
    add(type, icon, label, `${value.toFixed(1)}（${note}）`, Math.min(most, Math.abs(value) / 10), severity);
  }
  if (legitimacy < -0.5) {
    const detail = `${legitimacy.toFixed(1)}（执政联盟影响力不足40%，政府被视为非法）`;
    add('legitimacyPenalty', 'ShieldOff', '非法政府惩罚', detail, Math.min(1.5, -legitimacy / 10), 'danger');
  }
  // Testing the type rather than the truth of the value lets a cap of 0 through.
  if (typeof terms.shockCapApplied === 'number') {
    const detail = `满意度被限制在 ${whole(terms.shockCapApplied)}%（因高税收冲击）`;
    add('shockCap', 'Zap', '税收冲击上限', detail, 1.5, 'danger');
  }
  if (typeof terms.capApplied === 'number') {
    const why = expectsMore ? '执政联盟成员想要更好的生活，生活水平越低期望差距越大' : '生活水平/官员惩罚导致';
    const label = expectsMore ? '执政联盟期望压制' : '满意度上限压制';
    add('approvalCap', 'MinusCircle', label, `上限 ${whole(terms.capApplied)}%（${why}）`, 1, 'warning');
  }
  const inertia = toFiniteNumber(terms.inertiaDelta);
  // A downward pull is listed whatever the day brought, an upward one just when the approval
  // really rose. The weight reaches 0.5 at a pull of 0.25.
  if (inertia <= -0.2 || (inertia >= 0.2 && isRising(terms))) {
    const detail = `${formatSigned(inertia, 2)}/tick（向目标值缓慢收敛）`;
    add('inertia', 'Clock', '惯性调整（缓慢变化）', detail, Math.min(0.5, 2 * Math.abs(inertia)), 'info');
  }
}

/** Old wounds that still heal, and discontent that nothing above accounts for. */
function explainRest(
  add: Add,
  sources: readonly DissatisfactionReason[],
  approval: number,
  terms: ApprovalTerms = {},
): void {
  const { targetApprovalFinal: target } = terms;
  const hasHope = target !== undefined && target > approval + 10;
  // Holds for an empty list too, which is how a low approval without any reason gets to the last
  // row.
  const isHarmless = sources.every(({ severity }) => severity === 'info');
  if (!isHarmless) return;
  // Needs at least one mild reason beside the hope, so an empty list yields no talk of recovery.
  if (sources.length > 0 && approval < 50 && hasHope && isRising(terms)) {
    const detail = `好感度 ${whole(approval)}% 正在向目标 ${whole(target)}% 恢复。之前的负面因素已消除，但惯性恢复需要时间。`;
    add('recovering_from_history', 'RefreshCw', '历史遗留问题修复中', detail, 0.3, 'info');
  }
  // A target more than 10 points higher already accounts for a low approval, so this row and the
  // one above exclude each other. An approval of 20 weighs 0.5; from 5 down the weight is 2.
  if (approval < 25 && !hasHope) {
    const detail =
      '当前系统未在"短缺/税负/生活水平/事件/政令/合法性/税收冲击"中识别到直接原因。满意度可能来自长期惯性、财富趋势、失业惩罚、或其它事件链的间接影响。';
    const weight = Math.min(2, (25 - approval) / 10);
    add(
      'unknown_low_approval',
      'HelpCircle',
      '满意度过低（来源未被分类）',
      detail,
      weight,
      approval < 10 ? 'danger' : 'warning',
    );
  }
}
