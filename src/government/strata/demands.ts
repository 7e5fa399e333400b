/*
 * Turns a day's figures for one stratum into a score of how hard it organises and a list of what
 * it asks for. computeDemandDrivers splits the shortages into basic and luxury goods, works out
 * tax burden and income target per head, and reduces each trouble to a bounded pressure. The
 * weighted pressures add up to the score; the unweighted ones go to listDemands, where thresholds
 * decide what is voiced. No state is kept between calls: activeDemands, handed back from the day
 * before, lets a lasting demand keep its first day and its id.
 */
import type { ResourceId, StratumId } from '../../content/records';
import { getResourceName } from '../../content/resources';
import { getLuxuryTiers, STRATA, STRATUM_IDS } from '../../content/strata';
import { getHeadTaxRate } from '../../content/taxes';
import { getHeadTaxPerMember } from '../../content/wages';
import { clampFinite, sanitizeAmount, toFiniteNumber } from '../../platform/numbers';
import { isInRulingCoalition } from '../legitimacy';
import { getCoalitionPressureConfig } from '../polities';
import type { DemandDriverResult, GrievanceDemand, GrievanceType } from '../records';
import {
  getIncomePerMember,
  getPriceOrBase,
  type LivingStandard,
  type Shortage,
  type StrataConditions,
  sumBasicNeeds,
} from './conditions';

export const DEMAND_TYPES = {
  TAX_RELIEF: 'tax_relief',
  SUBSIDY: 'subsidy',
  RESOURCE: 'resource',
  POLITICAL: 'political',
} as const;
type DemandType = (typeof DEMAND_TYPES)[keyof typeof DEMAND_TYPES];

export const GRIEVANCE_TYPES = {
  TAX_PRESSURE: 'grievance_tax_pressure',
  BASIC_SHORTAGE: 'grievance_basic_shortage',
  LUXURY_SHORTAGE: 'grievance_luxury_shortage',
  INCOME_CRISIS: 'grievance_income_crisis',
  LIVING_STANDARD: 'grievance_living_standard',
} as const satisfies Record<string, GrievanceType>;

/** What each kind of trouble adds to the organization of a day. */
export const DEMAND_DRIVER_WEIGHTS = {
  tax: 0.7,
  basicShortage: 1,
  luxuryShortage: 0.35,
  lowIncome: 0.8,
  livingStandard: 0.35,
} as const;

/** How a demand looks on its card. */
export interface DemandDefinition {
  name: string;
  icon: string;
  color: string;
  bgColor: string;
  borderColor: string;
  description: string;
  /** Shown when the demand itself says nothing. */
  requirement: string;
  failurePenalty: { organization?: number; effect?: string; description: string };
}

const RED = { color: 'text-red-400', bgColor: 'bg-red-900/20', borderColor: 'border-red-500/30' };
const ORANGE = { color: 'text-orange-400', bgColor: 'bg-orange-900/20', borderColor: 'border-orange-500/30' };
const YELLOW = { color: 'text-yellow-400', bgColor: 'bg-yellow-900/20', borderColor: 'border-yellow-500/30' };
const PURPLE = { color: 'text-purple-400', bgColor: 'bg-purple-900/20', borderColor: 'border-purple-500/30' };
const BLUE = { color: 'text-blue-400', bgColor: 'bg-blue-900/20', borderColor: 'border-blue-500/30' };

/**
 * The Record type spans both unions, so a new demand or grievance type does not compile until it
 * has an entry here.
 */
export const DEMAND_DEFINITIONS: Readonly<Record<DemandType | GrievanceType, DemandDefinition>> = {
  tax_relief: {
    name: '减税请愿',
    icon: 'Percent',
    ...YELLOW,
    description: '民众请求降低税负',
    requirement: '将税率系数降至100%以下，并保持10天',
    failurePenalty: { organization: 15, effect: '该阶层开始抗税', description: '组织度 +15%，税收效率降低' },
  },
  subsidy: {
    name: '生存补贴请求',
    icon: 'Heart',
    ...RED,
    description: '民众无力维持基本生存',
    requirement: '发放生存补贴（每人5银币）',
    failurePenalty: { organization: 10, effect: '民众陷入绝望', description: '组织度 +10%' },
  },
  resource: {
    name: '物资诉求',
    icon: 'Package',
    ...ORANGE,
    description: '市场缺货导致生活困难',
    requirement: '确保市场库存满足该阶层30天消耗',
    failurePenalty: { organization: 20, effect: '触发抢劫仓库事件', description: '组织度 +20%，可能损失物资' },
  },
  political: {
    name: '政治诉求',
    icon: 'Flag',
    ...PURPLE,
    description: '阶层要求更多话语权',
    requirement: '颁布有利于该阶层的政令',
    failurePenalty: { organization: 25, effect: '政治动荡', description: '组织度 +25%，稳定度下降' },
  },
  grievance_tax_pressure: {
    name: '税负抗议',
    icon: 'Percent',
    ...YELLOW,
    description: '阶层认为综合税负已不可承受',
    requirement: '将综合税负降至合理水平，否则组织度将持续攀升',
    failurePenalty: { description: '若持续无视，该阶层会组织抗税行动并提升组织度' },
  },
  grievance_basic_shortage: {
    name: '温饱危机',
    icon: 'Package',
    ...RED,
    description: '必需品缺货或买不起，民众要求政府干预',
    requirement: '补足必需品供应或降低其价格税负',
    failurePenalty: { description: '持续短缺会极大提升组织度，甚至触发叛乱' },
  },
  grievance_luxury_shortage: {
    name: '生活品质诉求',
    icon: 'Sparkles',
    ...PURPLE,
    description: '阶层要求改善奢侈品/品质消费供给',
    requirement: '提供至少几种奢侈品或文化消费渠道',
    failurePenalty: { description: '若一直无视，组织度将缓慢提升' },
  },
  grievance_income_crisis: {
    name: '收入危机',
    icon: 'TrendingDown',
    ...ORANGE,
    description: '人均收入无法覆盖生活成本',
    requirement: '提高工资、补贴或削减支出以恢复民生',
    failurePenalty: { description: '长期收入不足将把组织度推向极端' },
  },
  grievance_living_standard: {
    name: '改善生活水平',
    icon: 'Activity',
    ...BLUE,
    description: '该阶层厌倦了长久的赤贫/贫困生活，要求改善民生',
    requirement: '提高该阶层生活水平至温饱以上，或通过改革改善其收入与保障',
    failurePenalty: { description: '若持续无视，组织度会快速攀升并触发更激烈的抗议' },
  },
};

/**
 * A shortage marked 'both' counts under either reason, so asking for the two reasons in turn
 * counts it twice. shortagePressure relies on that.
 */
export function countShortagesByReason(shortages: readonly Shortage[], reason: Shortage['reason']): number {
  let count = 0;
  for (const shortage of shortages) if (shortage.reason === reason || shortage.reason === 'both') count += 1;
  return count;
}

/** 0 to 1; 1 where nothing is known. */
export function getSatisfactionRate(standard: LivingStandard | number | null | undefined): number {
  if (typeof standard !== 'object' || standard === null) return toFiniteNumber(standard, 1);
  return toFiniteNumber(standard.satisfactionRate, toFiniteNumber(standard.value, 1));
}

export function formatResourceList(entries: readonly (string | { resource: string })[], count = 3): string {
  return entries
    .slice(0, count)
    .map((entry) => getResourceName(typeof entry === 'string' ? entry : entry.resource))
    .join('、');
}

/**
 * Worked out once, when the module loads, from the luxury tiers of every level together, so a
 * stratum's present wealth plays no part in what counts as comfort.
 */
const LUXURIES = Object.fromEntries(
  STRATUM_IDS.map((id) => [
    id,
    new Set(getLuxuryTiers(id).flatMap(({ needs }) => needs.map(([resource]) => resource))),
  ]),
) as unknown as Readonly<Record<StratumId, ReadonlySet<ResourceId>>>;

/** What is wanted for comfort too counts as comfort, even where a little of it is needed to live. */
function sortShortages(stratum: StratumId, shortages: readonly Shortage[]): { basic: Shortage[]; luxury: Shortage[] } {
  const basic: Shortage[] = [];
  const luxury: Shortage[] = [];
  for (const shortage of shortages) {
    if (!shortage.resource) continue;
    // Both tests must hold for a basic need; whatever fails one lands among the luxuries, even a
    // good found in neither table. explainShortages looks at the needs alone, so a good wanted for
    // both reasons is basic there and luxury here.
    const isBasic =
      !LUXURIES[stratum].has(shortage.resource) && Object.hasOwn(STRATA[stratum].needs, shortage.resource);
    (isBasic ? basic : luxury).push(shortage);
  }
  return { basic, luxury };
}

/**
 * A good that is too dear weighs three quarters of one that is sold out. With a weight of 1, one
 * of each gives 1.75, and so does a single good marked 'both'.
 */
const shortagePressure = (shortages: readonly Shortage[], weight: number, most: number): number =>
  Math.min(
    most,
    weight *
      (countShortagesByReason(shortages, 'outOfStock') + 0.75 * countShortagesByReason(shortages, 'unaffordable')),
  );

export interface DemandConditions extends StrataConditions {
  /**
   * Those of the one stratum in question, not keyed by stratum as the other figures are.
   */
  shortages?: readonly Shortage[];
  currentDay?: number;
  /** What the stratum asked for the day before. */
  activeDemands?: readonly GrievanceDemand[];
}

/** How hard its material troubles push a stratum to organise, and what it asks for. */
export function computeDemandDrivers(stratum: StratumId, conditions: DemandConditions = {}): DemandDriverResult {
  const { taxPolicies = {}, market } = conditions;
  const people = sanitizeAmount(conditions.popStructure?.[stratum]);
  // An empty stratum neither organises nor asks, whatever shortages are handed in, and no head
  // count of zero reaches the figures per head.
  if (people === 0) return { driverScore: 0, hasBasicShortage: false, demands: [] };
  const { basic, luxury } = sortShortages(stratum, conditions.shortages ?? []);
  const expected = getCoalitionPressureConfig(isInRulingCoalition(stratum, conditions.rulingCoalition));
  const standard = conditions.classLivingStandard?.[stratum];
  const priceOf = (resource: ResourceId): number => getPriceOrBase(resource, market?.prices);

  const income = getIncomePerMember(stratum, toFiniteNumber(conditions.classIncome?.[stratum]), people, conditions);
  const headTaxRate = getHeadTaxRate(stratum, taxPolicies.headTaxRates);
  // Head tax plus the tax on the basic needs, per head. A negative resource rate counts as 0, so a
  // subsidised good does not offset the tax on the others.
  const taxes =
    getHeadTaxPerMember(income, headTaxRate, conditions.effectiveTaxModifier ?? 1) +
    sumBasicNeeds(stratum, (id) => priceOf(id) * Math.max(0, taxPolicies.resourceTaxRates?.[id] ?? 0));
  // Without income there is no ratio to take: any tax then counts as the whole income. Otherwise 3
  // of tax on 10 of income give 0.3.
  const burden = income > 0 ? taxes / income : taxes > 0 ? 1 : 0;

  const basicCost = sumBasicNeeds(stratum, priceOf);
  const needFactor = getSatisfactionRate(standard) < 0.6 ? 1.25 : expected.incomeMultiplier;
  // The 0.01 steps in when the needs cost nothing, because the target is a divisor in both the
  // income pressure and the demand's progress.
  const incomeTarget = basicCost * needFactor || 0.01;
  const wealthRatio = toFiniteNumber(standard?.wealthPerCapita) / (STRATA[stratum].startingWealth || 80);
  // Savings feed people for a while.
  const means = Math.max(income, wealthRatio * basicCost * 0.3);
  // Three times the starting wealth exempts a stratum, and a gap of up to 3% is let pass. Example:
  // needs of 10 at factor 1.25 make a target of 12.5; a wealth ratio of 2 is worth 2 * 10 * 0.3 =
  // 6, so an income of 8 stands as the means, and 8 is below 12.125.
  const isShortOfIncome = wealthRatio < 3 && means < incomeTarget * 0.97;

  const streak = conditions.livingStandardStreaks?.[stratum];
  const level = streak?.level ?? standard?.level;
  const isPoor = level === '赤贫' || level === '贫困';
  const poorDays = toFiniteNumber(streak?.streak);
  const score = toFiniteNumber(standard?.score, 40);

  // Each pressure has its own ceiling, so no single trouble can swamp the score. Tax: 0.2 over the
  // threshold gives 0.5. Income: means of 8 against a target of 12.5 give 4.5 / 12.5 * 1.2 =
  // 0.432. Living standard: 5 poor days with a score of 40 give 0.6 * (0.5 + 0.25) = 0.45, and the
  // ceiling of 0.6 is reached at 7.5 days.
  const pressures: Pressures = {
    tax: clampFinite((burden - expected.taxThreshold) / 0.4, 0, 1.8),
    basicShortage: shortagePressure(basic, expected.basicShortagePressure, 2),
    luxuryShortage: shortagePressure(luxury, expected.luxuryShortagePressure, 1),
    lowIncome: isShortOfIncome ? Math.min(1.2, ((incomeTarget - means) / incomeTarget) * 1.2) : 0,
    livingStandard: isPoor ? Math.min(0.6, 0.6 * (Math.min(1.2, poorDays / 10) + Math.max(0, (60 - score) / 80))) : 0,
  };
  // With every pressure at its ceiling the sum is 1.26 + 2 + 0.35 + 0.96 + 0.21 = 4.78.
  let driverScore = 0;
  for (const key in pressures) {
    const kind = key as keyof typeof pressures;
    driverScore += pressures[kind] * DEMAND_DRIVER_WEIGHTS[kind];
  }

  const demands = listDemands(stratum, conditions, {
    pressures,
    basic,
    luxury,
    burden,
    taxThreshold: expected.taxThreshold,
    income,
    incomeTarget,
    poorLevel: isPoor ? level : undefined,
    poorDays,
    score,
  });
  return { driverScore, hasBasicShortage: basic.length > 0, demands };
}

/**
 * Tied to the weights, so a weight without a pressure fails to compile.
 */
type Pressures = Record<keyof typeof DEMAND_DRIVER_WEIGHTS, number>;

interface Troubles {
  pressures: Pressures;
  basic: readonly Shortage[];
  luxury: readonly Shortage[];
  /** Share of the income that goes in taxes, and the share that is borne. */
  burden: number;
  taxThreshold: number;
  income: number;
  incomeTarget: number;
  /** Only of those who live in poverty. */
  poorLevel: string | undefined;
  poorDays: number;
  score: number;
}

/** What a stratum asks for, a demand for each trouble that it feels. */
function listDemands(
  stratum: StratumId,
  { currentDay = 0, activeDemands }: DemandConditions,
  troubles: Troubles,
): GrievanceDemand[] {
  const { pressures, basic, luxury, burden, taxThreshold, income, incomeTarget } = troubles;
  const { poorLevel, poorDays, score } = troubles;
  const demands: GrievanceDemand[] = [];
  const voice = (
    kind: string,
    type: GrievanceType,
    requirement: string,
    warning: string,
    progress: number,
    missing?: readonly Shortage[],
  ): void => {
    // A demand of the same type from the day before hands on its first day, so the id stays the
    // same while the trouble lasts: peasant_tax_12 is still called that on day 20. After a day's
    // break it counts as new.
    const createdDay = activeDemands?.find((demand) => demand.type === type)?.createdDay ?? currentDay;
    demands.push({
      id: `${stratum}_${kind}_${createdDay}`,
      type,
      createdDay,
      requirement,
      ...(missing && {
        missingResources: [...new Set(missing.map(({ resource }) => getResourceName(resource)))],
      }),
      failurePenalty: { description: warning },
      currentProgress: clampFinite(progress, 0, 1),
    });
  };
  // The bar of 0.05 means a burden two percentage points over the threshold, as 0.02 / 0.4 = 0.05.
  // A burden of 0.7 against 0.5 shows a progress of 0.8.
  if (pressures.tax > 0.05) {
    voice(
      'tax',
      GRIEVANCE_TYPES.TAX_PRESSURE,
      `将综合税负降至 ${Math.round(taxThreshold * 100)}% 以下（当前 ${Math.round(burden * 100)}%）`,
      '若继续加税，该阶层会组织抗税并积累叛乱势力。',
      1 - Math.max(0, burden - taxThreshold),
    );
  }
  // Any pressure at all is voiced here. The text names four goods at most, while missingResources
  // holds them all.
  if (pressures.basicShortage > 0) {
    voice(
      'basic',
      GRIEVANCE_TYPES.BASIC_SHORTAGE,
      `补足必需品：${formatResourceList(basic, 4)}`,
      '长时间无粮无衣会迫使他们走向叛乱。',
      0,
      basic,
    );
  }
  if (pressures.luxuryShortage > 0.05) {
    voice(
      'luxury',
      GRIEVANCE_TYPES.LUXURY_SHORTAGE,
      `满足生活品质诉求：${formatResourceList(luxury, 4)}`,
      '若长期忽视，他们会寻求更激进的方式争取生活品质。',
      0,
      luxury,
    );
  }
  // A gap between 3% and about 4.2% adds to the score but is not voiced. Progress leaves savings
  // out: an income of 8 against 12.5 shows 0.64.
  if (pressures.lowIncome > 0.05) {
    voice(
      'income',
      GRIEVANCE_TYPES.INCOME_CRISIS,
      `提高人均收入至 ${incomeTarget.toFixed(1)}（当前 ${income.toFixed(1)}）`,
      '若收入持续倒退，他们会把希望寄托在叛乱上。',
      income / incomeTarget,
    );
  }
  // Poverty can press before the third day, but is not voiced until then. A score of 40 shows a
  // progress of 0.25, and 70 or more is full.
  if (poorLevel && poorDays >= 3) {
    voice(
      'living',
      GRIEVANCE_TYPES.LIVING_STANDARD,
      `将生活水平从${poorLevel}提升到温饱以上（已持续${poorDays}天）`,
      '若继续赤贫下去，该阶层会把希望寄托在彻底的反抗。',
      (score - 30) / 40,
    );
  }
  return demands;
}
