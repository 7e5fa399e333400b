/*
 * Holds the calculations for steering the economy by quotas or through private owners. The plan
 * compares the share of each stratum with its target and returns small shifts and approval
 * penalties. For the free market, canOwnerExpand weighs cost, profit, staffing and wealth for one
 * building, and calculateFreeMarketExpansions gathers the buildings that pass and lets
 * pickExpansion choose one per owner. The functions change neither people nor wealth; they return
 * figures for the caller to apply. All but the random choice follows from the arguments.
 */
import type {
  BuildingDefinition,
  BuildingId,
  EffectiveBuildingConfig,
  PerBuilding,
  PerResource,
  PerStratum,
  ResourceId,
  StratumId,
} from '../content/records';
import { getResource } from '../content/resources';
import { getBusinessTaxRate } from '../content/taxes';
import { clampFinite, sanitizeAmount } from '../platform/numbers';
import type {
  BuildingProfitEstimate,
  ExpansionSetting,
  FreeMarketExpansion,
  MarketPrices,
  ProfitTaxes,
} from './records';

// The two ways in which a strong cabinet steers the economy: quotas for the strata, or a free hand for owners.

/** Owners expand only what already finds all its workers. */
export const FREE_MARKET_MIN_STAFFING = 1;
/** What a worker costs where no wage is known, and a building without a price. */
const UNKNOWN_WAGE = 0.1;
const UNKNOWN_COST = 100;

export interface PlannedEconomyAdjustments {
  /** People to add or take away. */
  adjustments: PerStratum;
  /** Points. */
  approvalPenalties: PerStratum;
}

/** Moves each stratum a little toward the share of the people that the plan gives it. */
export function calculatePlannedEconomyAdjustments(
  people: PerStratum | undefined,
  targets: PerStratum | undefined,
): PlannedEconomyAdjustments {
  const result: PlannedEconomyAdjustments = { adjustments: {}, approvalPenalties: {} };
  if (!people || !targets) return result;
  const total = Object.values(people).reduce((sum, count) => sum + sanitizeAmount(count), 0);
  // Only strata named in the plan are moved; others stay as they are, even if the quotas don't add
  // up to 100.
  for (const key in targets) {
    const id = key as StratumId;
    // Shares are percentages from 0 to 100, the same scale as the targets. In an empty country
    // each share is 0.
    const share = total > 0 ? (sanitizeAmount(people[id]) / total) * 100 : 0;
    const gap = (targets[id] ?? 0) - share;
    // A gap of up to one point is left alone, so that a stratum near its quota doesn't keep
    // shifting back and forth.
    if (Math.abs(gap) <= 1) continue;
    // A tenth of the gap in points, whatever the size of the population: a stratum at 30% with a
    // quota of 20% gets -1. The result may be a fraction.
    result.adjustments[id] = gap * 0.1;
    // Only strata more than 5 points above their quota are angered. Half the gap is rounded up for
    // them: a gap of -7 gives -floor(-3.5) = 4 points.
    if (gap < -5) result.approvalPenalties[id] = -Math.floor(gap / 2);
  }
  return result;
}

type ProfitableBuilding = Partial<Pick<BuildingDefinition, 'id' | 'owner' | 'input' | 'output' | 'jobs'>> &
  Partial<EffectiveBuildingConfig>;

/** Silver a day that one building earns its owner, whose own work costs nothing. */
export function calculateBuildingProfit(
  building: ProfitableBuilding | null | undefined,
  market: MarketPrices = {},
  taxPolicies: ProfitTaxes = {},
  { taxEfficiency = 1 }: { taxEfficiency?: number } = {},
): BuildingProfitEstimate {
  const estimate: BuildingProfitEstimate = { profit: 0, outputValue: 0, inputValue: 0, wageCost: 0, businessTax: 0 };
  if (!building) return estimate;
  const sumValue = (goods: PerResource | undefined, unknownFactor: number): number => {
    let value = 0;
    for (const key in goods) {
      const id = key as ResourceId;
      // The factor applies only where the market has no price for the good, and silver skips the
      // lookup because it is the unit of account.
      const price = id === 'silver' ? 1 : (market.prices?.[id] ?? (getResource(id)?.basePrice || 1) * unknownFactor);
      value += (goods[id] ?? 0) * price;
    }
    return value;
  };
  // Goods of unknown price are valued low when sold and high when bought, so missing data makes a
  // building look worse rather than better.
  estimate.outputValue = sumValue(building.output, 0.5);
  estimate.inputValue = sumValue(building.input, 1.5);
  for (const key in building.jobs) {
    const role = key as StratumId;
    if (role !== building.owner) {
      estimate.wageCost += (building.jobs[role] ?? 0) * (market.wages?.[role] ?? UNKNOWN_WAGE);
    }
  }
  const rate = getBusinessTaxRate(building.id ?? '', taxPolicies.businessTaxRates);
  // A positive rate scales with output, a negative one is a sum of silver per building. Only the
  // subsidy depends on how well taxes are collected: a rate of -2 at 0.8 pays 1.6.
  estimate.businessTax = rate >= 0 ? estimate.outputValue * rate : rate * clampFinite(taxEfficiency, 0, 1, 1);
  estimate.profit = estimate.outputValue - estimate.inputValue - estimate.businessTax - estimate.wageCost;
  return estimate;
}

/**
 * The reason is null exactly when the owner can expand. For an invalid building or one without
 * leave the figures stay 0, as nothing has been reckoned by then.
 */
export interface OwnerExpansionCheck {
  canExpand: boolean;
  reason: string | null;
  cost: number;
  profit: number;
  roi: number;
}

type Settings = PerBuilding<ExpansionSetting>;

interface ExpansionOptions {
  taxEfficiency?: number;
}

/**
 * Tells whether an owner may and can afford to put up one more of a building. Leave is checked
 * before any reckoning; the later refusals still carry cost, profit and return. If several hold,
 * the first in order is named: open jobs, then no profit, then too little wealth.
 */
export function canOwnerExpand(
  building: BuildingDefinition | null | undefined,
  owner: StratumId | undefined,
  ownerWealth: number,
  settings: Settings,
  market: MarketPrices = {},
  taxPolicies: ProfitTaxes = {},
  staffingRatios: PerBuilding = {},
  options: ExpansionOptions = {},
): OwnerExpansionCheck {
  const answer: OwnerExpansionCheck = { canExpand: false, reason: null, cost: 0, profit: 0, roi: 0 };
  if (!building || !owner) return { ...answer, reason: '无效建筑' };
  if (!settings[building.id]?.allowed) return { ...answer, reason: '未允许扩张' };
  let cost = 0;
  for (const key in building.baseCost) {
    // A material without a market price counts as 1 silver apiece here, not by its base price as
    // in the profit.
    cost += (building.baseCost[key as ResourceId] ?? 0) * (market.prices?.[key as ResourceId] ?? 1);
  }
  answer.cost = cost > 0 ? Math.round(cost) : UNKNOWN_COST;
  answer.profit = calculateBuildingProfit(building, market, taxPolicies, options).profit;
  answer.roi = answer.profit / answer.cost;
  // A building with no staffing figure counts as fully staffed, so one that nobody has built yet
  // isn't refused for open jobs.
  if ((staffingRatios[building.id] ?? 1) < FREE_MARKET_MIN_STAFFING) answer.reason = '岗位未满';
  else if (answer.profit <= 0) answer.reason = '建筑不盈利';
  else if (ownerWealth < answer.cost) answer.reason = '业主财富不足';
  else answer.canExpand = true;
  return answer;
}

/** Each owning stratum may put up one building of a kind that pays, out of its own wealth. */
export function calculateFreeMarketExpansions(
  buildings: readonly BuildingDefinition[],
  wealth: PerStratum,
  settings: Settings,
  buildingCounts: PerBuilding,
  market: MarketPrices = {},
  taxPolicies: ProfitTaxes = {},
  staffingRatios: PerBuilding = {},
  options: ExpansionOptions = {},
): { expansions: FreeMarketExpansion[]; wealthDeductions: PerStratum } {
  const candidates = new Map<StratumId, FreeMarketExpansion[]>();
  const owned: PerStratum = {};
  for (const building of buildings) {
    const { id, owner } = building;
    if (!owner) continue;
    // Counted before the check, so buildings that may not expand still add to the owner's number,
    // which later decides the measure and the tier.
    owned[owner] = (owned[owner] ?? 0) + (buildingCounts[id] ?? 0);
    const check = canOwnerExpand(
      building,
      owner,
      wealth[owner] ?? 0,
      settings,
      market,
      taxPolicies,
      staffingRatios,
      options,
    );
    if (!check.canExpand) continue;
    const { cost, profit, roi } = check;
    const list = candidates.get(owner) ?? [];
    // The weight is profit times return: 10 silver a day for 100 weighs 1, 40 for 1000 weighs 1.6.
    // The floor of 0.01 leaves even a poor offer some chance.
    list.push({ buildingId: id as BuildingId, owner, cost, profit, roi, weight: Math.max(0.01, profit ** 2 / cost) });
    candidates.set(owner, list);
  }
  const expansions: FreeMarketExpansion[] = [];
  const wealthDeductions: PerStratum = {};
  for (const [owner, list] of candidates) {
    const chosen = pickExpansion(list, owned[owner] ?? 0);
    if (!chosen) continue;
    expansions.push(chosen);
    // Each candidate was checked against the owner's wealth and only one is chosen, so the
    // deduction can't exceed what the owner has.
    wealthDeductions[owner] = (wealthDeductions[owner] ?? 0) + chosen.cost;
  }
  return { expansions, wealthDeductions };
}

/** Owners look now at the return, now at the profit, and not always at the best offers: so a country stays varied. */
function pickExpansion(list: FreeMarketExpansion[], owned: number): FreeMarketExpansion | undefined {
  // Parity picks the measure here and the rest by three picks the tier below, so the pair repeats
  // after six buildings. An owner of 4 looks at the return and starts at the second tier.
  const metric = owned % 2 === 0 ? 'roi' : 'profit';
  // Sorts a copy, since sort would otherwise reorder the caller's list.
  const ranked = [...list].sort((one, other) => other[metric] - one[metric]);
  // Rounded up, so the last tier takes what is left and may be empty: four offers make tiers of 2,
  // 2 and 0.
  const size = Math.ceil(ranked.length / 3);
  const tiers = [ranked.slice(0, size), ranked.slice(size, 2 * size), ranked.slice(2 * size)];
  const first = Math.floor(owned) % 3;
  // Empty tiers are passed over, going round to the first. With a single offer and 2 buildings
  // owned the third tier is empty, and the offer in the first is taken.
  const tier = [0, 1, 2].map((step) => tiers[(first + step) % 3] ?? []).find((group) => group.length > 0) ?? [];
  // Draws within the tier in proportion to weight. With weights 1 and 1.6 a roll of 0.5 gives 1.3;
  // the first offer leaves 0.3, so the second is taken.
  let rest = Math.random() * tier.reduce((sum, { weight }) => sum + weight, 0);
  for (const expansion of tier) {
    rest -= expansion.weight;
    if (rest <= 0) return expansion;
  }
  // Reached when rounding leaves a tiny rest after the last offer; an empty list gives undefined.
  return tier[0];
}
