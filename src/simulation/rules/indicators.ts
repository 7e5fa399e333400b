/*
 * Measures the economy: long-run prices, GDP, and price indices for consumers and producers.
 * `updatePriceHistory` keeps the series that `calculateEquilibriumPrices` averages, and those
 * averages are the base against which `calculateAllIndicators` compares market prices. The indices
 * are weighted by what strata bought and buildings made, or by fixed baskets where there is
 * nothing to weigh. Two caches hold results by the identity of the input object, so books and
 * supply breakdowns must not be changed in place once they have been measured.
 */
import type {
  BuildingId,
  PerBuilding,
  PerResource,
  PerStratum,
  ResourceId,
  StratumId,
  TaxBreakdown,
} from '../../content/records';
import { getResourceBasePrice, RESOURCE_IDS } from '../../content/resources';
import type { Official } from '../../government/records';
import { toFiniteNumber } from '../../platform/numbers';
import { changeRecord } from '../../platform/records';
import type {
  ClassFinancialData,
  DailyMilitaryExpense,
  DemandBreakdownEntry,
  EconomicIndicators,
  NeedExpense,
  PriceIndex,
  SupplyBreakdownEntry,
} from '../contract';

/**
 * Each fixed basket sums to 1. A stratum in none of the tiers, such as the soldiers, has no part
 * in any consumer basket, though its purchases still count in the GDP.
 */
export const ECONOMIC_INDICATORS_CONFIG = {
  priceHistory: { maxLength: 90 },
  /** Days. */
  equilibriumPrice: { window: 90, updateInterval: 10, minDataPoints: 30 },
  strataTiers: {
    lower: ['peasant', 'lumberjack', 'serf', 'worker', 'unemployed', 'miner'],
    middle: ['artisan', 'merchant', 'scribe', 'navigator', 'technician'],
    upper: ['landowner', 'capitalist', 'official', 'engineer', 'cleric', 'scientist'],
  },
  /** What stands in the baskets while nobody has bought or made anything. */
  cpiBasket: { food: 0.4, cloth: 0.2, furniture: 0.15, ale: 0.1, delicacies: 0.1, spice: 0.05 },
  ppiBasket: { food: 0.2, wood: 0.25, stone: 0.15, iron: 0.2, coal: 0.15, cloth: 0.05 },
} as const satisfies {
  strataTiers: Record<string, readonly StratumId[]>;
  cpiBasket: PerResource;
  ppiBasket: PerResource;
  [group: string]: unknown;
};

type Tier = keyof typeof ECONOMIC_INDICATORS_CONFIG.strataTiers;
/**
 * The tiers come from the configuration, so a new one there enters the overall basket by itself;
 * `computeConsumptionByTier` lists the single tiers by hand.
 */
const TIERS = Object.keys(ECONOMIC_INDICATORS_CONFIG.strataTiers) as Tier[];
const PRODUCTION_WINDOW = 30;

export function getBasePriceMap(): PerResource {
  return Object.fromEntries(RESOURCE_IDS.map((id) => [id, getResourceBasePrice(id)]));
}

/** Adds today's prices to each good's series. */
export function updatePriceHistory({
  priceHistory = {},
  currentPrices,
  maxLength = ECONOMIC_INDICATORS_CONFIG.priceHistory.maxLength,
}: {
  priceHistory?: PerResource<number[]>;
  currentPrices?: PerResource | null;
  maxLength?: number;
}): PerResource<number[]> {
  // Without prices the same history comes back. Otherwise the record and each list that grows are
  // new, and the given history stays as it was.
  if (!currentPrices) return priceHistory;
  const next = { ...priceHistory };
  for (const key in currentPrices) {
    const id = key as ResourceId;
    const price = currentPrices[id];
    // A price that cannot be used adds no entry, so a series can be shorter than the number of
    // days passed. A price of 0 is kept.
    if (typeof price !== 'number' || !Number.isFinite(price) || price < 0) continue;
    next[id] = appendToSeries(next[id] ?? [], price, maxLength);
  }
  return next;
}

/** A new list with the value at its end and no more entries than allowed. */
function appendToSeries(series: readonly number[], value: number, maxLength: number): number[] {
  // Makes room for one more: with a limit of 90, a full series keeps its last 89 values before the
  // new one is added.
  const kept = series.length < maxLength ? series : series.slice(1 - maxLength);
  return kept.toSpliced(kept.length, 0, value);
}

/**
 * An empty list would give NaN, so the caller has to rule it out first.
 */
const mean = (values: readonly number[]): number => values.reduce((sum, value) => sum + value, 0) / values.length;

/** What goods cost in the long run. */
export function calculateEquilibriumPrices({
  priceHistory = {},
  basePrices = getBasePriceMap(),
  window = ECONOMIC_INDICATORS_CONFIG.equilibriumPrice.window,
}: {
  priceHistory?: PerResource<number[]>;
  basePrices?: PerResource;
  window?: number;
}): PerResource {
  const prices: PerResource = {};
  // `basePrices` decides which goods get a price; a good that has only a history is left out.
  for (const key in basePrices) {
    const id = key as ResourceId;
    const series = priceHistory[id] ?? [];
    const isShort = series.length < ECONOMIC_INDICATORS_CONFIG.equilibriumPrice.minDataPoints;
    // Below 30 entries the whole series counts, whatever the window. With a window of 10, a series
    // of 20 is averaged in full, while one of 40 gives the mean of its last 10. Without any entry
    // the base price stands in.
    prices[id] = series.length === 0 ? basePrices[id] : mean(isShort ? series : series.slice(-window));
  }
  return prices;
}

/**
 * A good found among both essential and luxury needs is visited twice, so visitors have to add up
 * and not overwrite.
 */
function forEachPurchase(data: ClassFinancialData | undefined, visit: (id: ResourceId, cost: number) => void): void {
  for (const needs of [data?.expense?.essentialNeeds, data?.expense?.luxuryNeeds]) {
    for (const key in needs) {
      const entry = needs[key as ResourceId] as (NeedExpense & { totalCost?: number }) | undefined;
      // `totalCost` steps in where `cost` is missing or 0. An entry with neither should not break
      // a sum, hence the conversion to a finite number.
      visit(key as ResourceId, toFiniteNumber(entry?.cost || entry?.totalCost));
    }
  }
}

interface GDPQuestion {
  classFinancialData?: PerStratum<ClassFinancialData>;
  dailyInvestment?: number;
  /** Units that each stock won or lost. */
  stockChanges?: PerResource;
  dailyMilitaryExpense?: number | DailyMilitaryExpense | null;
  officials?: readonly Pick<Official, 'salary'>[];
  taxBreakdown?: Partial<TaxBreakdown>;
  demandBreakdown?: PerResource<DemandBreakdownEntry> | null;
  supplyBreakdown?: PerResource<SupplyBreakdownEntry> | null;
  marketPrices?: PerResource;
  previousGDP?: number;
}

/**
 * Adds up spending: consumption, investment, government and exports less imports. Goods are valued
 * at market prices, and one without a price there counts as 0.
 */
export function calculateGDP({
  classFinancialData = {},
  dailyInvestment = 0,
  stockChanges = {},
  dailyMilitaryExpense = 0,
  officials = [],
  taxBreakdown = {},
  demandBreakdown,
  supplyBreakdown,
  marketPrices = {},
  previousGDP = 0,
}: GDPQuestion): EconomicIndicators['gdp'] {
  let consumption = 0;
  for (const id in classFinancialData) {
    // Goes through all strata in the books, not just those that belong to a tier.
    forEachPurchase(classFinancialData[id as StratumId], (_, cost) => {
      consumption += cost;
    });
  }
  const fixedInvestment = toFiniteNumber(dailyInvestment);
  // What is made or brought in and not used yet lies in store: without it every full harbour would be a loss.
  let inventories = 0;
  for (const key in stockChanges) {
    const id = key as ResourceId;
    // Silver is the money itself and no good in store. Stocks that shrink count against
    // investment: 200 cloth used up at a price of 2 take off 400.
    if (id !== 'silver') inventories += toFiniteNumber(stockChanges[id]) * (marketPrices[id] ?? 0);
  }
  const investment = fixedInvestment + inventories;
  // `typeof null` is 'object' too, which is why the question mark is needed.
  const upkeep = typeof dailyMilitaryExpense === 'object' ? dailyMilitaryExpense?.dailyExpense : dailyMilitaryExpense;
  const salaries = officials.reduce((sum, official) => sum + toFiniteNumber(official?.salary), 0);
  // The subsidy adds to spending whichever sign it was booked with: -300 and 300 both count as
  // 300.
  const government = toFiniteNumber(upkeep) + salaries + Math.abs(toFiniteNumber(taxBreakdown.subsidy));
  let exports = 0;
  for (const key in demandBreakdown) {
    const id = key as ResourceId;
    exports += toFiniteNumber(demandBreakdown[id]?.exports) * (marketPrices[id] ?? 0);
  }
  let imports = 0;
  for (const key in supplyBreakdown) {
    const id = key as ResourceId;
    imports += toFiniteNumber(supplyBreakdown[id]?.imports) * (marketPrices[id] ?? 0);
  }
  // Imported goods that were bought or stored are already in consumption or inventories; taking
  // imports off here balances that.
  const netExports = exports - imports;
  const total = consumption + investment + government + netExports;
  return {
    total,
    consumption,
    investment,
    government,
    netExports,
    change: previousGDP > 0 ? ((total - previousGDP) / previousGDP) * 100 : 0,
    breakdown: { consumption, investment, fixedInvestment, government, netExports, exports, imports },
  };
}

/** On what some strata spend their silver; the shares sum to 1. */
export function calculateTierConsumptionWeights(
  classFinancialData: PerStratum<ClassFinancialData>,
  strata: readonly StratumId[],
): PerResource {
  const sums: PerResource = {};
  let total = 0;
  for (const stratum of strata) {
    forEachPurchase(classFinancialData[stratum], (id, cost) => {
      // Leaves the callback, not the loop. Without the check, goods that cost nothing would enter
      // the basket with a weight of 0, and it would no longer count as empty.
      if (!(cost > 0)) return;
      sums[id] = (sums[id] ?? 0) + cost;
      total += cost;
    });
  }
  return toShares(sums, total);
}

/**
 * Divides in place, so callers pass a map of their own. Sums of 30 and 10 with a total of 40
 * become 0.75 and 0.25; a total of 0 gives an empty basket.
 */
function toShares(sums: PerResource, total: number): PerResource {
  if (!(total > 0)) return {};
  for (const key in sums) sums[key as ResourceId] = (sums[key as ResourceId] ?? 0) / total;
  return sums;
}

type Consumption = Readonly<Record<Tier | 'overall', PerResource>>;

/** The strata's books are renewed on full days only. */
const consumptions = new WeakMap<PerStratum<ClassFinancialData>, Consumption>();

/**
 * Looks the books up by identity. The same baskets go to everyone who asks with the same books, so
 * they are for reading only.
 */
export function computeConsumptionByTier(classFinancialData: PerStratum<ClassFinancialData>): Consumption {
  let consumption = consumptions.get(classFinancialData);
  if (!consumption) {
    const { strataTiers } = ECONOMIC_INDICATORS_CONFIG;
    const weigh = (strata: readonly StratumId[]): PerResource =>
      calculateTierConsumptionWeights(classFinancialData, strata);
    // `overall` weighs all strata by the silver they spend and is no mean of the tiers: if the
    // lower tier spends 10 on food and the upper one 90 on spice, spice weighs 0.9.
    consumption = {
      lower: weigh(strataTiers.lower),
      middle: weigh(strataTiers.middle),
      upper: weigh(strataTiers.upper),
      overall: weigh(TIERS.flatMap((tier) => [...strataTiers[tier]])),
    };
    consumptions.set(classFinancialData, consumption);
  }
  return consumption;
}

/** Each day stays in the history for a while: its buildings are added up once. */
const productions = new WeakMap<PerResource<SupplyBreakdownEntry>, readonly number[]>();

/** In the order of the table of goods. */
function sumProduction(day: PerResource<SupplyBreakdownEntry>): readonly number[] {
  let production = productions.get(day);
  if (!production) {
    // One number for each good, 0 where the day has no entry, so that a position means the same
    // good on all days. A negative sum counts as 0.
    production = RESOURCE_IDS.map((id) => {
      const buildings: PerBuilding = day[id]?.buildings ?? {};
      let made = 0;
      for (const building in buildings) made += toFiniteNumber(buildings[building as BuildingId]);
      return Math.max(0, made);
    });
    productions.set(day, production);
  }
  return production;
}

/** What the country's buildings make, by value. */
export function calculateDynamicPPIBasket({
  supplyBreakdownHistory = [],
  marketPrices = {},
  equilibriumPrices = {},
  window = PRODUCTION_WINDOW,
}: {
  supplyBreakdownHistory?: readonly PerResource<SupplyBreakdownEntry>[];
  marketPrices?: PerResource;
  equilibriumPrices?: PerResource;
  window?: number;
}): PerResource {
  // With fewer days than the window, the mean is taken over the days there are. Without any, each
  // output is 0 and the basket stays empty.
  const days = supplyBreakdownHistory.slice(-window).map(sumProduction);
  const values: PerResource = {};
  let total = 0;
  for (const [at, id] of RESOURCE_IDS.entries()) {
    const output = days.reduce((sum, production) => sum + (production[at] ?? 0) / days.length, 0);
    if (!(output > 0)) continue;
    // A price of 0 is passed over like a missing one: first the market's, then the long-run price,
    // then the base price.
    const value = output * (marketPrices[id] || equilibriumPrices[id] || getResourceBasePrice(id));
    if (!(value > 0)) continue;
    values[id] = value;
    total += value;
  }
  return toShares(values, total);
}

interface IndexQuestion {
  marketPrices?: PerResource;
  equilibriumPrices?: PerResource;
  basket?: PerResource | null;
}

/**
 * Compares what the basket costs now with what it usually costs. With equal weights of 0.5, food
 * going from 2 to 4 and cloth staying at 6 give 5 against 4, an index of 125. Food's
 * `contribution` is 50 there, so contributions need not sum to the distance from 100.
 */
function calculateIndex(
  { marketPrices = {}, equilibriumPrices = {}, basket }: IndexQuestion,
  fixedBasket: PerResource,
  previous: number,
): PriceIndex {
  const breakdown: PriceIndex['breakdown'] = {};
  let now = 0;
  let usual = 0;
  for (const [key, weight] of Object.entries(basket ?? fixedBasket)) {
    const id = key as ResourceId;
    const basePrice = equilibriumPrices[id] || getResourceBasePrice(id);
    // A good without a market price is taken at its usual one and so shows no change.
    const currentPrice = marketPrices[id] || basePrice;
    now += currentPrice * weight;
    usual += basePrice * weight;
    const priceChange = basePrice > 0 ? (currentPrice / basePrice - 1) * 100 : 0;
    breakdown[id] = { weight, currentPrice, basePrice, priceChange, contribution: priceChange * weight };
  }
  // A basket that usually costs nothing gives a neutral 100 and avoids a division by 0.
  const index = usual > 0 ? (now / usual) * 100 : 100;
  return { index, change: previous > 0 ? ((index - previous) / previous) * 100 : 0, breakdown };
}

/**
 * Without an earlier index, the change is measured from 100.
 */
export function calculateCPI({ previousCPI = 100, ...question }: IndexQuestion & { previousCPI?: number }): PriceIndex {
  return calculateIndex(question, ECONOMIC_INDICATORS_CONFIG.cpiBasket, previousCPI);
}

export function calculatePPI({ previousPPI = 100, ...question }: IndexQuestion & { previousPPI?: number }): PriceIndex {
  return calculateIndex(question, ECONOMIC_INDICATORS_CONFIG.ppiBasket, previousPPI);
}

interface IndicatorsQuestion extends Omit<GDPQuestion, 'previousGDP'> {
  equilibriumPrices?: PerResource;
  previousIndicators?: Partial<EconomicIndicators>;
  supplyBreakdownHistory?: readonly PerResource<SupplyBreakdownEntry>[];
}

/**
 * Null makes `calculateIndex` take the fixed basket. An empty basket would be used as it is and
 * yield 100 whatever the prices.
 */
const orFixed = (basket: PerResource): PerResource | null => (Object.keys(basket).length > 0 ? basket : null);

export function calculateAllIndicators(question: IndicatorsQuestion): EconomicIndicators {
  const { classFinancialData = {}, previousIndicators = {}, marketPrices, equilibriumPrices } = question;
  // The books' baskets come first because all four consumer indices need them.
  const dynamicBaskets = computeConsumptionByTier(classFinancialData);
  const dynamicPPIBasket = calculateDynamicPPIBasket({
    supplyBreakdownHistory: question.supplyBreakdownHistory,
    marketPrices,
    equilibriumPrices,
  });
  // An earlier index of 0 is replaced by 100 as well, since no change can be measured from 0.
  const cpiOf = (basket: PerResource, previousCPI: number | undefined): PriceIndex =>
    calculateCPI({ marketPrices, equilibriumPrices, basket: orFixed(basket), previousCPI: previousCPI || 100 });
  const before = previousIndicators.cpiByTier;
  // The GDP is asked with the same question plus the total of the previous indicators; without
  // one, its change is 0.
  return {
    gdp: calculateGDP(changeRecord<GDPQuestion>(question, { previousGDP: previousIndicators.gdp?.total ?? 0 })),
    cpi: cpiOf(dynamicBaskets.overall, previousIndicators.cpi?.index),
    cpiByTier: {
      lower: cpiOf(dynamicBaskets.lower, before?.lower?.index),
      middle: cpiOf(dynamicBaskets.middle, before?.middle?.index),
      upper: cpiOf(dynamicBaskets.upper, before?.upper?.index),
    },
    ppi: calculatePPI({
      marketPrices,
      equilibriumPrices,
      basket: orFixed(dynamicPPIBasket),
      previousPPI: previousIndicators.ppi?.index || 100,
    }),
    dynamicBaskets,
    dynamicPPIBasket,
  };
}
