import type { BuildingDefinition, PerBuilding, PerStratum, ResourceId, StratumId } from '../content/records';
import { pickWeighted } from '../platform/dice';
import { calculateBuildingProfit } from './building-profit';
import type { ExpansionSetting, FreeMarketExpansion, MarketPrices, ProfitTaxes } from './records';

// Under a free market the strata that own buildings put up more of them, as far as the player allows it.

/** Owners expand only what already finds all its workers. */
export const FREE_MARKET_MIN_STAFFING = 1;
/** What a building costs that has no price. */
const UNKNOWN_COST = 100;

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
    cost += (building.baseCost[key as ResourceId] ?? 0) * (market.prices?.[key as ResourceId] ?? 1);
  }
  answer.cost = cost > 0 ? Math.round(cost) : UNKNOWN_COST;
  answer.profit = calculateBuildingProfit(building, market, taxPolicies, options).profit;
  answer.roi = answer.profit / answer.cost;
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
    list.push({ buildingId: id, owner, cost, profit, roi, weight: Math.max(0.01, profit ** 2 / cost) });
    candidates.set(owner, list);
  }
  const expansions: FreeMarketExpansion[] = [];
  const wealthDeductions: PerStratum = {};
  for (const [owner, list] of candidates) {
    const chosen = pickExpansion(list, owned[owner] ?? 0);
    if (!chosen) continue;
    expansions.push(chosen);
    wealthDeductions[owner] = (wealthDeductions[owner] ?? 0) + chosen.cost;
  }
  return { expansions, wealthDeductions };
}

/** Owners look now at the return, now at the profit, and not always at the best offers: so a country stays varied. */
function pickExpansion(list: FreeMarketExpansion[], owned: number): FreeMarketExpansion | undefined {
  const metric = owned % 2 === 0 ? 'roi' : 'profit';
  const ranked = [...list].sort((one, other) => other[metric] - one[metric]);
  const size = Math.ceil(ranked.length / 3);
  const tiers = [ranked.slice(0, size), ranked.slice(size, 2 * size), ranked.slice(2 * size)];
  const first = Math.floor(owned) % 3;
  const tier = [0, 1, 2].map((step) => tiers[(first + step) % 3] ?? []).find((group) => group.length > 0) ?? [];
  return pickWeighted(tier, ({ weight }) => weight);
}
