/*
 * Reads a nation's accounts for other rules and draws up the yearly ones. The readers try the
 * detailed metrics first, then the plain fields of the nation, then a fallback, so they also work
 * for a nation that is null or has no metrics yet. buildEconomyMetrics turns the state and the
 * day's records of labour, buildings and development into a new metrics object; it stores nothing
 * on the nation, so the readers see the figures only after the caller has put them there.
 */
import type { ResourceDefinition, ResourceId } from '../../content/records';
import { RESOURCE_IDS, RESOURCES } from '../../content/resources';
import { clampFinite } from '../../platform/numbers';
import type {
  AIDevelopmentSnapshot,
  AIEconomyMetrics,
  Nation,
  PerCategory,
  VirtualEconomy,
  VirtualLabor,
} from '../records';
import { type AIEconomyState, getTargetPerCapitaWealth } from './economy-state';
import { type GoodsList, listNationPrices, listRichness } from './prices';

type Accounts = Pick<Nation, 'gdp' | 'wealth' | 'budget' | 'aiEconomyMetrics'>;

// The accounts of a nation as all other rules read them: each falls back to older, coarser fields.

function isPositive(value: number | undefined): value is number {
  // Zero, negative and non-finite figures count as not given, which sends the readers on to their
  // next source.
  return value !== undefined && Number.isFinite(value) && value > 0;
}

export function getNationGdp(nation: Accounts | null | undefined, fallback = 1000): number {
  if (isPositive(nation?.gdp)) return nation.gdp;
  return isPositive(nation?.wealth) ? nation.wealth : fallback;
}

/**
 * Metrics with an output of 0 and a gdp of 800 give 800; without a usable gdp, wealth comes next.
 */
export function getNationAnnualOutput(nation: Accounts | null | undefined, fallback = 1000): number {
  const output = nation?.aiEconomyMetrics?.annualOutput;
  return isPositive(output) ? output : getNationGdp(nation, fallback);
}

/**
 * Falls back to plain wealth and skips gdp, as a yearly flow can't stand in for a stock.
 */
export function getNationWealthStock(nation: Accounts | null | undefined, fallback = 1000): number {
  const stock = nation?.aiEconomyMetrics?.wealthStock;
  if (isPositive(stock)) return stock;
  return isPositive(nation?.wealth) ? nation.wealth : fallback;
}

/** An empty treasury is a fact, not a missing figure. */
export function getNationTreasury(nation: Accounts | null | undefined, fallback = 300): number {
  for (const silver of [nation?.aiEconomyMetrics?.treasury, nation?.budget]) {
    if (silver !== undefined && Number.isFinite(silver) && silver >= 0) return silver;
  }
  return fallback;
}

/** How big a nation's deals and aims are. */
export function getNationEconomicScale(nation: Accounts | null | undefined, fallback = 1000): number {
  // An output of 1000 and a treasury of 600 give 1500. The fallback is quartered so that it can't
  // win through the treasury: with nothing known, 2.5 * 250 is 625, and the result stays at 1000.
  return Math.max(getNationAnnualOutput(nation, fallback), 2.5 * getNationTreasury(nation, fallback / 4));
}

// --- The yearly accounts ---

const DEFINITIONS: Readonly<Record<ResourceId, ResourceDefinition>> = RESOURCES;
/** Places in `RESOURCE_IDS` of the goods that can be stored and sold: neither money nor room. */
export const STORABLE = [...RESOURCE_IDS.keys()].filter((index) => {
  const id = RESOURCE_IDS[index] as ResourceId;
  return DEFINITIONS[id].type === undefined;
});

/**
 * The same power as in listRichness, so a bias below 0.35 counts as 0.35 here.
 */
const LEAST_RICHNESS = 0.35 ** 1.2;

/** How many kinds of goods a nation has, and what they would fetch: piles far beyond need sell at a discount. */
function assessStocks(stocks: GoodsList, biases: Readonly<GoodsList>, epoch: number, prices: GoodsList) {
  const ordinaryTarget = 500 * (1 + 0.18 * epoch);
  const richnesses = listRichness(biases);
  let kinds = 0;
  let value = 0;
  for (const index of STORABLE) {
    const amount = stocks[index] as number;
    if (amount <= 0) continue;
    kinds++;
    const target = Math.max(60, ordinaryTarget * Math.max(LEAST_RICHNESS, richnesses[index] as number));
    const excess = amount / target - 1.25;
    // Once a pile passes 1.25 times its target, the discount covers all of it, not just the
    // excess. With a target of 500, a pile of 1625 has an excess of 2 and sells at 0.72 of its
    // price; no pile falls below 0.42.
    value += amount * (prices[index] as number) * (excess > 0 ? Math.max(0.42, 1 - 0.14 * excess) : 1);
  }
  return { kinds, value };
}

function averageFactor({ gather, industry, civic, military }: Readonly<PerCategory>): number {
  return (gather + industry + civic + military) / 4;
}

interface AccountingRecords {
  carryingCapacity: number;
  /** Stocks in the order of `RESOURCE_IDS`. */
  stocks: GoodsList;
  virtualLabor: VirtualLabor;
  virtualEconomy: VirtualEconomy;
  aiDevelopment: AIDevelopmentSnapshot;
}

/** Sums the day up into the nation's accounts. */
export function buildEconomyMetrics(
  nation: Nation,
  state: AIEconomyState,
  epoch: number,
  records: AccountingRecords,
): AIEconomyMetrics {
  const { virtualLabor: labor, virtualEconomy: economy, aiDevelopment: development } = records;
  const { population, wealth } = state;
  // At least 1, because capacity usage divides by it. Population divides too and has no such guard
  // here, so the state must come with at least one person.
  const carryingCapacity = Math.max(1, records.carryingCapacity);
  const stocks = assessStocks(records.stocks, state.biases, epoch, listNationPrices(nation));

  const variety = clampFinite(0.75 + 0.2 * (state.developmentRate - 1) + 0.01 * stocks.kinds, 0.65, 1.6);
  // The share of the whole population at work, not of the labour force.
  const employed = clampFinite(labor.employment / population, 0.18, 0.92);
  // The three averages multiply, so troubles add up: staffing at 0.8, inputs at 0.9 and no loss to
  // war give 0.72.
  const efficiency = clampFinite(
    averageFactor(economy.staffingFactorByCategory) *
      averageFactor(economy.inputFactorByCategory) *
      averageFactor(economy.warFactorByCategory),
    0.35,
    1.15,
  );
  const byBuildings =
    6.5 * economy.effectiveOutput + 2.2 * economy.localValueAdded + 8 * development.wealthGeneration.tradeIncome;
  const byPeople = population * getTargetPerCapitaWealth(epoch) * employed * variety * 1.1;
  // The larger estimate counts, not the sum. A nation with hardly any buildings thus still lives
  // by its people, while strong industry can outgrow that figure.
  const annualOutput = Math.max(1, Math.round(Math.max(byBuildings, byPeople) * efficiency));

  const treasury = Math.max(0, Math.round(Math.max(state.budget, economy.treasuryIncome)));
  const liquidWealth = Math.round(wealth);
  const inventoryAssetValue = Math.round(stocks.value);
  const { capitalAssetValue } = economy;
  // Goods and buildings are part of the stock, so wealthPerCapita below is higher than liquid
  // wealth per head wherever a nation owns either.
  const wealthStock = liquidWealth + inventoryAssetValue + capitalAssetValue;
  return {
    carryingCapacity,
    capacityUsage: population / carryingCapacity,
    annualOutput,
    treasury,
    treasuryRatio: treasury / Math.max(1, wealth),
    householdWealth: Math.max(0, Math.round(wealth - treasury)),
    liquidWealth,
    inventoryAssetValue,
    capitalAssetValue,
    wealthStock,
    nationalNetWorth: wealthStock + treasury,
    wealthPerCapita: wealthStock / population,
    outputPerCapita: annualOutput / population,
    employmentRate: labor.employmentRate,
    laborForce: Math.round(labor.laborForce),
    unemployment: Math.round(labor.unemployment),
    jobsByClass: labor.jobsByClass,
    jobsByRole: labor.jobsByRole ?? development.jobsByRole,
    workforceByClass: labor.workforceByClass,
    wagePressure: labor.wagePressure,
    staffingFactorByCategory: economy.staffingFactorByCategory,
    inputFactorByCategory: economy.inputFactorByCategory,
    warFactorByCategory: economy.warFactorByCategory,
    localValueAdded: economy.localValueAdded,
    profitOutflow: economy.profitOutflow,
    maintenanceCost: economy.maintenanceCost,
    carryingPressure: development.populationPressure,
    foodSecurity: development.foodSecurity,
    urbanProxy: development.urbanProxy,
    warRecovery: development.warRecovery,
    capacityByCategory: development.capacityByCategory,
    wealthDeltaBreakdown: development.wealthDeltaBreakdown ?? {},
  };
}
