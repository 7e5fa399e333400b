/*
 * Settles the buildings that foreigners own in the player's country. `processForeignInvestments`
 * sends each operating investment through `runBusiness`, which takes the figures of one building
 * from `calculateOverseasProfit`, multiplies them by the buildings at work, taxes the profit and
 * adds the sums to one shared result. Those sums and the stock changes cover all the days in
 * `ticksElapsed`, while each updated record shows a single day. Long losses can close buildings
 * one at a time, and what is left is consolidated at the end. The caller has to apply the returned
 * money, stock and relation changes.
 */
import { getBuilding, getBuildingName } from '../../content/buildings';
import type { PerBuilding, PerResource, PerStratum, ResourceId, StratumId } from '../../content/records';
import { sumValues, toFiniteNumber } from '../../platform/numbers';
import { indexById } from '../../platform/records';
import type { TradeTaxPolicies } from '../diplomacy/player-trade';
import type { ForeignInvestment, Nation, Organization } from '../records';
import { isPlayerVassal } from '../vassals/player-vassal';
import { consolidateForeignInvestments, getInvestmentCount } from './holdings';
import { hasActiveTreaty, isInSameBloc, PROFIT_TAX_RATES } from './partners';
import { calculateOverseasProfit, getClosureChance, getInvestmentPrice, type InvestmentHost } from './profit';
import { type ForeignInvestmentPolicyOverrides, getForeignInvestmentPolicy } from './settings';

/** Filled positions by stratum, for each kind of building. */
export type JobFill = Readonly<Record<string, PerStratum>>;

export interface ForeignDay {
  foreignInvestments: readonly ForeignInvestment[];
  nations: readonly Nation[];
  organizations?: readonly Organization[];
  playerMarket: { prices?: PerResource };
  playerResources: PerResource;
  foreignInvestmentPolicy?: string;
  foreignInvestmentPolicyOverrides?: ForeignInvestmentPolicyOverrides;
  taxPolicies?: TradeTaxPolicies;
  /**
   * The number of the current day, by which treaties are judged and the monthly log falls due; it
   * multiplies no sums, unlike `ticksElapsed`.
   */
  daysElapsed: number;
  /**
   * This and `buildings` describe a kind of building as a whole, so all investments in that kind
   * share one staffing ratio.
   */
  jobFill?: JobFill;
  buildings?: PerBuilding;
  /** Days that the call stands for. */
  ticksElapsed?: number;
}

interface ForeignDayResult {
  updatedInvestments: ForeignInvestment[];
  taxRevenue: number;
  tariffRevenue: number;
  tariffSubsidy: number;
  profitOutflow: number;
  logs: string[];
  /**
   * For the player's stock. The buildings stand in the player's country, so the day's production has already made and
   * used up all their goods there; what really came from the owner's country or went there is set right here.
   */
  marketChanges: PerResource;
  relationChanges: RelationChange[];
}

interface RelationChange {
  nationId: string;
  /** Points a day. */
  change: number;
}

/** Nations like or dislike how the player taxes their buildings. */
export function getPolicyRelationChanges({
  foreignInvestments,
  foreignInvestmentPolicy = 'normal',
  foreignInvestmentPolicyOverrides,
}: Pick<
  ForeignDay,
  'foreignInvestments' | 'foreignInvestmentPolicy' | 'foreignInvestmentPolicyOverrides'
>): RelationChange[] {
  // A set, so that an owner of ten farms reacts once and not ten times. Investments that don't
  // operate stir no feelings.
  const owners = new Set<string>();
  for (const { status, ownerNationId } of foreignInvestments) {
    if (status === 'operating' && ownerNationId) owners.add(ownerNationId);
  }
  const changes: RelationChange[] = [];
  for (const nationId of owners) {
    const policy = getForeignInvestmentPolicy(nationId, foreignInvestmentPolicy, foreignInvestmentPolicyOverrides);
    // The policy's impact is spread over 30 days: -15 becomes -0.5 a day. Owners under a policy
    // without impact get no entry at all.
    if (policy.relationImpact !== 0) changes.push({ nationId, change: policy.relationImpact / 30 });
  }
  return changes;
}

/** The filled share of the positions in a kind of building; 1 where there are none. */
export function getJobFillRatio(buildingId: string, count: number, filled: PerStratum = {}): number {
  const jobs = getBuilding(buildingId)?.jobs;
  const total = sumValues(jobs) * count;
  // Written as a negation so that NaN ends here too and never reaches the division.
  if (!(total > 0)) return 1;
  let taken = 0;
  for (const key in jobs) {
    const role = key as StratumId;
    // Capped role by role, so that a surplus in one can't hide a gap in another. Two buildings
    // with 10 and 5 slots have 30 positions; 30 workers in the first role and none in the second
    // fill 20 of them, a ratio of 2/3.
    taken += Math.min(filled[role] ?? 0, (jobs[role] ?? 0) * count);
  }
  return taken / total;
}

/** The least that an owner pays on its profits, whatever the player's policy. */
function getTaxFloor(
  owner: Nation | undefined,
  organizations: readonly Organization[] | undefined,
  day: number,
): number {
  // The first match decides: a vassal in the same bloc gets the bloc's rate, and a treaty counts
  // only for owners that are neither.
  if (isInSameBloc(owner, organizations)) return PROFIT_TAX_RATES.ECONOMIC_BLOC;
  if (isPlayerVassal(owner)) return PROFIT_TAX_RATES.VASSAL;
  return hasActiveTreaty(owner, 'investment_pact', day) ? PROFIT_TAX_RATES.TREATY : PROFIT_TAX_RATES.DEFAULT;
}

/** Foreign owners run their buildings in the player's country, pay their taxes and take the rest home. */
export function processForeignInvestments(question: ForeignDay): ForeignDayResult {
  const { foreignInvestments, nations, daysElapsed } = question;
  const result: ForeignDayResult = {
    updatedInvestments: [],
    taxRevenue: 0,
    tariffRevenue: 0,
    tariffSubsidy: 0,
    profitOutflow: 0,
    logs: [],
    marketChanges: {},
    relationChanges: getPolicyRelationChanges(question),
  };
  const owners = indexById(nations);
  const host: InvestmentHost = {
    market: question.playerMarket,
    inventories: question.playerResources,
    wealth: 10_000,
    vassalPolicy: { labor: 'standard' },
  };
  const kept: ForeignInvestment[] = [];
  for (const investment of foreignInvestments) {
    // Investments that don't run, or whose building is unknown, stay in the list unchanged;
    // dropping them here would erase them from the caller's records.
    if (investment.status !== 'operating' || !getBuilding(investment.buildingId)) {
      kept.push(investment);
      continue;
    }
    // An owner that is not among the nations comes as undefined, and its buildings are still run
    // and taxed.
    const updated = runBusiness(question, result, host, investment, owners.get(investment.ownerNationId));
    if (updated) kept.push(updated);
  }
  if (daysElapsed % 30 === 0 && foreignInvestments.length > 0) {
    const [tax, outflow] = [30 * result.taxRevenue, 30 * result.profitOutflow];
    result.logs.push(`🏭 外资月报: 税收+${tax.toFixed(0)}, 利润外流-${outflow.toFixed(0)}`);
  }
  // Comes after the loop, when closures have already taken their buildings out of the list.
  result.updatedInvestments = consolidateForeignInvestments(kept);
  return result;
}

/** Undefined: the owners have withdrawn. */
function runBusiness(
  question: ForeignDay,
  result: ForeignDayResult,
  host: InvestmentHost,
  investment: ForeignInvestment,
  owner: Nation | undefined,
): ForeignInvestment | undefined {
  const { organizations, taxPolicies, daysElapsed, ticksElapsed = 1, buildings, jobFill } = question;
  const { buildingId, ownerNationId } = investment;
  // All figures in `day` are for one building; they must be multiplied by `count` or `worked`
  // before they are added up or stored.
  const day = calculateOverseasProfit(investment, host, (id) => getInvestmentPrice(owner, id), {
    taxPolicies,
    organizations,
    daysElapsed,
    playerIsHome: false,
    partnerNation: owner,
  });
  const count = getInvestmentCount(investment);
  const staffingRatio = getJobFillRatio(buildingId, buildings?.[buildingId] ?? 0, jobFill?.[buildingId]);
  // Four buildings at half staff earn as much as two full ones. Profit, tariffs and shipped goods
  // follow this number, while the output and cost figures in the record follow `count`.
  const worked = count * staffingRatio;
  const profit = day.profit * worked;
  const { foreignInvestmentPolicy = 'normal', foreignInvestmentPolicyOverrides: overrides } = question;
  const diplomaticTaxRate = getTaxFloor(owner, organizations, daysElapsed);
  const policyTaxRate = getForeignInvestmentPolicy(ownerNationId, foreignInvestmentPolicy, overrides).taxRate;
  // The higher rate wins: a floor of 0.25 under a policy of 0.5 gives 0.5, and a milder policy
  // can't go below the floor.
  const effectiveTaxRate = Math.max(diplomaticTaxRate, policyTaxRate);
  // A loss is neither taxed nor refunded. A profit of 100 at 0.25 gives 25 in tax and 75 to take
  // home; a loss of 40 gives 0 for both.
  const taxPaid = Math.max(0, profit) * effectiveTaxRate;
  const profitRepatriated = Math.max(0, profit) - taxPaid;
  const tariffRevenue = day.tariffRevenue * worked;
  const tariffSubsidy = day.tariffSubsidy * worked;
  result.taxRevenue += taxPaid * ticksElapsed;
  result.profitOutflow += profitRepatriated * ticksElapsed;
  result.tariffRevenue += tariffRevenue * ticksElapsed;
  result.tariffSubsidy += tariffSubsidy * ticksElapsed;
  for (const key in day.homeResourceChanges) {
    const id = key as ResourceId;
    // Counted from the owner's side, so the sign turns for the player's stock: 5 units that reach
    // the owner's country are 5 fewer here. Several investments may touch the same good, hence the
    // running sum.
    const shipped = (day.homeResourceChanges[id] ?? 0) * worked * ticksElapsed;
    result.marketChanges[id] = (result.marketChanges[id] ?? 0) - shipped;
  }

  // Taking home nothing counts as a loss as well. A single day with something left after tax sets
  // the count back to 0.
  const lossDays = profitRepatriated <= 0 ? toFiniteNumber(investment.operatingData?.consecutiveLossDays) + 1 : 0;
  // The record shows what a day brings, however many days this turn stood for.
  const updated: ForeignInvestment = {
    ...investment,
    strategy: investment.strategy || 'PROFIT_MAX',
    dailyProfit: profit,
    jobsProvided: sumValues(getBuilding(buildingId)?.jobs) * count,
    operatingData: {
      outputValue: day.outputValue * count,
      inputCost: day.inputCost * count,
      wageCost: day.wageCost * count,
      businessTaxCost: day.businessTaxCost * count,
      transportCost: day.transportCost * count,
      tariffCost: day.tariffCost * worked,
      tariffRevenue,
      tariffSubsidy,
      taxPaid,
      profitRepatriated,
      consecutiveLossDays: lossDays,
      staffingRatio,
      theoreticalProfit: day.profit * count,
      profit,
      decisions: day.decisions,
      diplomaticTaxRate,
      policyTaxRate,
      effectiveTaxRate,
    },
  };
  const chance = getClosureChance(lossDays, profit * ticksElapsed, 1000);
  // The dice are rolled only if there is a chance of closure.
  if (!(chance > 0 && Math.random() < chance)) return updated;

  const ownerName = owner?.name ?? '外资';
  const buildingName = getBuildingName(buildingId);
  const rest = count - 1;
  // The last building takes the record with it, but what it earned in this call is already in the
  // totals.
  if (rest < 1) {
    result.logs.push(`📉 ${ownerName} 因长期亏损（${lossDays}天），撤出了在我国的 ${buildingName} 投资。`);
    return undefined;
  }
  result.logs.push(
    `📉 ${ownerName} 因长期亏损（${lossDays}天），减少了在我国的 ${buildingName} 投资（剩余${rest}处）。`,
  );
  // Scales the updated record and not the old one, so the new loss count stays and the day's
  // figures shrink along with the buildings.
  return scaleInvestmentCount(updated, rest);
}

/**
 * Only amounts that grow with the number of buildings belong here. Rates, the staffing ratio, the
 * loss days and the decisions hold for any number, and scaling them would falsify them.
 */
const SCALED_FIGURES = [
  'outputValue',
  'inputCost',
  'wageCost',
  'businessTaxCost',
  'transportCost',
  'tariffCost',
  'tariffRevenue',
  'tariffSubsidy',
  'taxPaid',
  'profitRepatriated',
  'theoreticalProfit',
  'profit',
] as const;

/** The same investment with another number of buildings, its figures in proportion. */
export function scaleInvestmentCount(investment: ForeignInvestment, count: number): ForeignInvestment {
  // Going from 3 buildings to 2 gives 2/3, which turns an investment of 900 into 600.
  const share = count / getInvestmentCount(investment);
  // A copy, because the loop writes to it and the investment passed in must keep its figures.
  const operatingData = { ...investment.operatingData };
  for (const field of SCALED_FIGURES) {
    const figure = operatingData[field];
    // Figures that were never recorded stay absent and don't become 0.
    if (figure !== undefined) operatingData[field] = toFiniteNumber(figure) * share;
  }
  return {
    ...investment,
    count,
    investmentAmount: toFiniteNumber(investment.investmentAmount) * share,
    dailyProfit: toFiniteNumber(investment.dailyProfit) * share,
    jobsProvided: toFiniteNumber(investment.jobsProvided) * share,
    operatingData,
  };
}

type Nationalization =
  { success: true; relationPenalty: number; message: string } | { success: false; message: string };

/** What taking a foreign investment would lead to; the caller carries it out. */
export function nationalizeInvestment(
  { status }: ForeignInvestment,
  owner: Partial<Nation> | null | undefined,
): Nationalization {
  // Refusing a second time keeps the relation from being charged twice for the same investment.
  if (status === 'nationalized') return { success: false, message: '该投资已被国有化' };
  const message = `国有化 ${owner?.name ?? '外国'} 的投资，关系下降 30`;
  return { success: true, relationPenalty: -30, message };
}
