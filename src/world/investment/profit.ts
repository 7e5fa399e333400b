import { getBuildingEffectiveConfig } from '../../content/building-upgrades';
import { getBuilding } from '../../content/buildings';
import type { EffectiveBuildingConfig, PerResource, PerStratum, ResourceId, StratumId } from '../../content/records';
import { getResourceBasePrice } from '../../content/resources';
import { getStratum } from '../../content/strata';
import { clampFinite } from '../../platform/numbers';
import { getLaborWageMultiplier } from '../diplomacy/config';
import type { TradeTaxPolicies } from '../diplomacy/player-trade';
import { calculateNationPrice } from '../economy/nation-prices';
import type { InvestmentDecisions, Nation, Organization, OverseasInvestment, VirtualEconomy } from '../records';
import { OVERSEAS_INVESTMENT_CONFIGS } from './settings';
import { getEffectiveTariffRate } from './tariffs';

// What a building earns that stands in one country and belongs to another. "Home" is the owner's country,
// "local" the host's. The same rule serves the player's capital abroad and foreign capital in the player's country.

/** A nation, or the player's country in the role of the host. */
export interface InvestmentHost extends Partial<Nation> {
  /** Stocks that limit what can be bought. Nations don't carry them: there their wealth decides. */
  inventories?: PerResource;
}

/** One building's day, in silver. */
interface InvestmentProfit {
  outputValue: number;
  inputCost: number;
  wageCost: number;
  businessTaxCost: number;
  transportCost: number;
  /** Tariffs less subsidies. */
  tariffCost: number;
  tariffRevenue: number;
  tariffSubsidy: number;
  /** Before the profit tax. */
  profit: number;
  /** False: a good was missing, and the building stood still. */
  inputAvailable: boolean;
  /** Goods taken from (below 0) or brought to the host's market. */
  localResourceChanges: PerResource;
  /** The same in the owner's country. */
  homeResourceChanges: PerResource;
  decisions: InvestmentDecisions;
}

interface ProfitOptions {
  taxPolicies?: TradeTaxPolicies;
  organizations?: readonly Organization[];
  daysElapsed?: number;
  /** False when a foreign nation owns the building and the player's country is the host. */
  playerIsHome?: boolean;
  /** The foreign nation of the two. */
  partnerNation?: Partial<Nation> | null;
}

function createProfit(decisions: InvestmentDecisions = { inputs: {}, outputs: {} }): InvestmentProfit {
  return {
    outputValue: 0,
    inputCost: 0,
    wageCost: 0,
    businessTaxCost: 0,
    transportCost: 0,
    tariffCost: 0,
    tariffRevenue: 0,
    tariffSubsidy: 0,
    profit: 0,
    inputAvailable: true,
    localResourceChanges: {},
    homeResourceChanges: {},
    decisions,
  };
}

/**
 * What a good costs in a country: for nations the price at which the player's merchants trade there too.
 * It falls as stocks grow, so that a market can be flooded.
 */
export function getInvestmentPrice(country: Partial<Nation> | null | undefined, id: ResourceId): number {
  const ownMarket = country?.market?.prices?.[id];
  if (ownMarket !== undefined || !country) return ownMarket ?? getResourceBasePrice(id);
  if (country.inventory) return calculateNationPrice(id, country);
  return country.nationPrices?.[id] ?? country.prices?.[id] ?? getResourceBasePrice(id);
}

type FactorTable = 'staffingFactorByCategory' | 'inputFactorByCategory' | 'warFactorByCategory';

/** How much of its full work a building of the category does in the host's present state. */
function getOperatingFactor(
  { virtualEconomy, virtualLabor }: InvestmentHost,
  category: keyof VirtualEconomy[FactorTable],
) {
  const staffing = virtualEconomy?.staffingFactorByCategory?.[category] ?? virtualLabor?.employmentRate;
  const factor =
    clampFinite(staffing, 0.2, 1, 1) *
    clampFinite(virtualEconomy?.inputFactorByCategory?.[category], 0.25, 1, 1) *
    clampFinite(virtualEconomy?.warFactorByCategory?.[category], 0.35, 1, 1);
  return clampFinite(factor, 0.15, 1, 1);
}

function isShort(host: InvestmentHost, id: ResourceId, quantity: number): boolean {
  const stock = host.inventories?.[id] ?? 0;
  const available = stock > 0 ? stock : Math.floor(2 * quantity * Math.max(0.5, (host.wealth || 1000) / 2000));
  return available < quantity;
}

function bookTariff(profit: InvestmentProfit, amount: number): void {
  profit.tariffCost += amount;
  if (amount > 0) profit.tariffRevenue += amount;
  else profit.tariffSubsidy -= amount;
}

/** One building for one day. */
export function calculateOverseasProfit(
  investment: Pick<OverseasInvestment, 'buildingId' | 'strategy' | 'upgradeLevel'>,
  host: InvestmentHost,
  getHomePrice: (id: ResourceId) => number,
  options: ProfitOptions = {},
): InvestmentProfit {
  const { taxPolicies, organizations, daysElapsed = 0, playerIsHome = true, partnerNation } = options;
  const building = getBuilding(investment.buildingId);
  if (!building) return createProfit();
  const { input, output, jobs } = getBuildingEffectiveConfig(building, investment.upgradeLevel ?? 0);
  const strategy = investment.strategy || 'PROFIT_MAX';
  const { transportCostRate } = OVERSEAS_INVESTMENT_CONFIGS.config;
  const factor = getOperatingFactor(host, building.cat);
  const getTariff = (id: ResourceId, direction: 'import' | 'export'): number =>
    getEffectiveTariffRate(id, direction, partnerNation, taxPolicies, organizations, daysElapsed);

  const result = createProfit();
  const { decisions, localResourceChanges, homeResourceChanges } = result;
  for (const key in input) {
    const id = key as ResourceId;
    const quantity = (input[id] ?? 0) * factor;
    const local = getInvestmentPrice(host, id);
    const home = getHomePrice(id);
    // The day's whole duty weighs on the choice: whoever ships in bulk thinks twice.
    const tariff = quantity * home * getTariff(id, playerIsHome ? 'export' : 'import');
    const landed = home * (1 + transportCostRate) + tariff;
    const comesFromHome =
      strategy === 'MARKET_DUMPING' ||
      (strategy === 'PROFIT_MAX' && landed < local) ||
      (strategy === 'RESOURCE_EXTRACTION' && landed < 0.8 * local);
    decisions.inputs[id] = comesFromHome ? 'home' : 'local';
    if (comesFromHome) {
      result.inputCost += quantity * home;
      result.transportCost += quantity * home * transportCostRate;
      bookTariff(result, tariff);
      homeResourceChanges[id] = -quantity;
    } else {
      result.inputCost += quantity * local;
      if (isShort(host, id, quantity)) result.inputAvailable = false;
      localResourceChanges[id] = -quantity;
    }
  }
  if (!result.inputAvailable) return { ...createProfit(decisions), inputAvailable: false };

  for (const key in output) {
    const id = key as ResourceId;
    if (id === 'maxPop' || id === 'militaryCapacity') continue;
    const quantity = (output[id] ?? 0) * factor;
    const local = getInvestmentPrice(host, id);
    const home = getHomePrice(id);
    const tariff = quantity * local * getTariff(id, playerIsHome ? 'import' : 'export');
    const net = home * (1 - transportCostRate);
    const goesHome = strategy === 'RESOURCE_EXTRACTION' || (strategy === 'PROFIT_MAX' && net - tariff > local);
    decisions.outputs[id] = goesHome ? 'home' : 'local';
    if (goesHome) {
      // What the way home costs is already off the price.
      result.outputValue += quantity * net;
      bookTariff(result, tariff);
      homeResourceChanges[id] = (homeResourceChanges[id] ?? 0) + quantity;
    } else {
      result.outputValue += quantity * local;
      localResourceChanges[id] = (localResourceChanges[id] ?? 0) + quantity;
    }
  }
  result.wageCost = calculateBuildingWageCost(jobs, host, factor);
  result.businessTaxCost = building.businessTaxBase ?? 0.1;
  const { outputValue, inputCost, wageCost, businessTaxCost, tariffCost } = result;
  // A small country is a small market.
  const marketSize = clampFinite(Math.sqrt((host.population || 100) / 5000), 0.05, 1);
  result.profit = (outputValue - inputCost - wageCost - businessTaxCost - tariffCost) * marketSize;
  return result;
}

/** What the workers of a building earn in a nation: their needs at its prices, more where labour is scarce. */
export function calculateBuildingWageCost(
  jobs: PerStratum | undefined,
  nation: Partial<Nation> | null | undefined,
  operatingFactor = 1,
): number {
  const wagePressure = clampFinite(nation?.virtualLabor?.wagePressure, 0.75, 1.45, 1);
  const employment = clampFinite(nation?.virtualLabor?.employmentRate, 0.2, 1, 0.7);
  const wageFactor = getLaborWageMultiplier(nation?.vassalPolicy?.labor) * wagePressure * (0.92 + 0.16 * employment);
  const prices = nation?.market?.prices ?? nation?.prices;
  let total = 0;
  for (const key in jobs) {
    const needs = getStratum(key)?.needs;
    let living = 0;
    for (const id in needs) {
      const good = id as ResourceId;
      living += (needs[good] ?? 0) * (prices?.[good] || getResourceBasePrice(good));
    }
    total += (jobs[key as StratumId] ?? 0) * living;
  }
  return total * wageFactor * Math.max(0.15, operatingFactor);
}

interface LaborCostComparison {
  /** B against A. */
  ratio: number;
  wageA: number;
  wageB: number;
}

export function compareLaborCost(
  buildingId: string,
  nationA: Partial<Nation> | null | undefined,
  nationB: Partial<Nation> | null | undefined,
): LaborCostComparison {
  const building = getBuilding(buildingId);
  if (!building) return { ratio: 1, wageA: 0, wageB: 0 };
  const wageA = calculateBuildingWageCost(building.jobs, nationA);
  const wageB = calculateBuildingWageCost(building.jobs, nationB);
  return { ratio: wageA > 0 ? wageB / wageA : 1, wageA, wageB };
}

const ESTIMATED_WAGE = 10;

/** A rough figure by which owners weigh an upgrade. */
export function estimateBuildingDailyProfit(config: EffectiveBuildingConfig, prices: PerResource = {}): number {
  const { input, output, jobs, owner } = config;
  const getValue = (id: ResourceId): number => prices[id] || getResourceBasePrice(id);
  let profit = 0;
  for (const key in output) {
    const id = key as ResourceId;
    if (id !== 'maxPop' && id !== 'militaryCapacity') profit += (output[id] ?? 0) * getValue(id);
  }
  for (const id in input) profit -= (input[id as ResourceId] ?? 0) * getValue(id as ResourceId);
  for (const role in jobs) if (role !== owner) profit -= ESTIMATED_WAGE * (jobs[role as StratumId] ?? 0);
  return profit;
}

/** The chance that owners give up after a long time without profit; 0 before. */
export function getClosureChance(lossDays: number, profit: number, capital: number): number {
  if (lossDays < 30) return 0;
  const loss = profit < 0 ? -profit / (capital || 1000) : 0;
  return Math.min(0.5, 0.01 + 0.005 * (lossDays - 30) + loss);
}
