/*
 * Turns a computed day into the figures that are kept over time: price indices, sums for the
 * yearly report, market series and the history behind the charts. keepIndicators writes its
 * results to next, and keepSeries later reads them from there, so it has to run second if the
 * charts are to show today's indicators. Long series live in the loop memory, where they grow in
 * place, and reach the game state through next. What a day's result leaves out is filled in from
 * the last full result. Policy changes and quarterly figures go to analytics on the way.
 */
import { HISTORY_LIMIT } from '../content/balance';
import { DAYS_PER_YEAR } from '../content/calendar';
import type { PerStratum, ResourceId, StratumId } from '../content/records';
import { STRATUM_IDS } from '../content/strata';
import * as analytics from '../platform/analytics';
import { toFiniteNumber } from '../platform/numbers';
import { changeRecord } from '../platform/records';
import {
  calculateAllIndicators,
  calculateEquilibriumPrices,
  ECONOMIC_INDICATORS_CONFIG,
  updatePriceHistory,
} from '../simulation/rules/indicators';
import type { GameState, HistorySeries } from '../state/game-state';
import { sumUnitCounts } from '../war/units';
import type { DayApplication } from './application';

/** How many recent days of production the price index of producers looks at. */
const SUPPLY_DAYS = 10;
/** The series that the screens draw grow on every fifth day. */
const SERIES_PERIOD = 5;
/**
 * The test against this uses a remainder, so it gives four reports a year only if the year can be
 * divided by four without a rest.
 */
const REPORT_PERIOD = DAYS_PER_YEAR / 4;

/**
 * Only gains are added up; losses count as zero instead of lowering the sum. Entries of 30, -20
 * and 5 give 35.
 */
function sumGains(application: DayApplication): number {
  return application.ledger.reduce((sum, { amount }) => sum + Math.max(0, toFiniteNumber(amount)), 0);
}

/** GDP, price indices and the figures of the yearly report. */
export function keepIndicators(application: DayApplication): void {
  const { result, next, memory, game, day } = application;
  const { lastFull } = memory;
  const marketPrices = result.market.prices;
  next.priceHistory = updatePriceHistory({ priceHistory: game.priceHistory, currentPrices: marketPrices });
  // The history must be extended first, so that the new equilibrium already knows today's prices.
  // Between two updates next keeps the equilibrium that it has.
  if (day % ECONOMIC_INDICATORS_CONFIG.equilibriumPrice.updateInterval === 0) {
    next.equilibriumPrices = calculateEquilibriumPrices({ priceHistory: next.priceHistory });
  }
  // Reads several fields of next, such as the officials and the classes' finances, so these must
  // have been filled in before. The previous indicators come from the game as it stood before the
  // day.
  next.economicIndicators = calculateAllIndicators({
    equilibriumPrices: next.equilibriumPrices,
    marketPrices,
    classFinancialData: next.classFinancialData,
    dailyInvestment: result.dailyInvestment,
    // Of the same day as the imports: what has come in and lies in store must not count on one side only.
    stockChanges: lastFull.rates,
    dailyMilitaryExpense: result.dailyMilitaryExpense,
    officials: next.officials,
    taxBreakdown: result.taxes.breakdown,
    demandBreakdown: lastFull.demandBreakdown,
    supplyBreakdown: lastFull.supplyBreakdown,
    previousIndicators: game.economicIndicators,
    supplyBreakdownHistory: memory.supplyBreakdowns,
  });
  const { gdp, cpi, ppi } = next.economicIndicators;
  const sums = game.annualReportAccumulator;
  // These are running totals next to a count of days, not averages. Ten days of a GDP of 500 stand
  // here as 5000 and 10.
  next.annualReportAccumulator = changeRecord(sums, {
    daysCount: sums.daysCount + 1,
    gdpSum: sums.gdpSum + gdp.total,
    cpiSum: sums.cpiSum + cpi.index,
    ppiSum: sums.ppiSum + ppi.index,
    taxSum: sums.taxSum + sumGains(application),
    fiscalNetIncomeSum: sums.fiscalNetIncomeSum + (next.fiscalActual?.silverDelta ?? 0),
  });
  reportTaxPolicyChanges(application);
  // With a period of P days this is true on days P - 1, 2P - 1 and so on, the last day of each
  // quarter when days are counted from zero.
  if ((day + 1) % REPORT_PERIOD === 0) reportQuarter(application);
}

/**
 * On the left the kind that analytics gets to see, on the right the field of the tax policies that
 * holds its rates.
 */
const RATE_KINDS = {
  head: 'headTaxRates',
  resource: 'resourceTaxRates',
  business: 'businessTaxRates',
  import_tariff: 'importTariffMultipliers',
  export_tariff: 'exportTariffMultipliers',
} as const;

function reportTaxPolicyChanges({ memory, game }: DayApplication): void {
  const before = memory.reportedTaxPolicies;
  const now = game.taxPolicies;
  memory.reportedTaxPolicies = now;
  // On the first call there is nothing to compare with, so the policies are only remembered. After
  // that the same object means no change: a rate altered inside the old object would go unnoticed,
  // so policies have to be replaced as a whole.
  if (!before || before === now) return;
  for (const [kind, field] of Object.entries(RATE_KINDS)) {
    const old: Readonly<Record<string, number | undefined>> = before[field] ?? {};
    const rates: Readonly<Record<string, number | undefined>> = now[field] ?? {};
    // Keys of both sides are needed, since a rate that has been removed is found only in the old
    // ones and is then reported as 0.
    for (const key of new Set([...Object.keys(old), ...Object.keys(rates)])) {
      const rate = Number(rates[key] ?? 0);
      // Differences under 0.0001 are taken for rounding: 0.1 to 0.10005 is silent, 0.1 to 0.12 is
      // reported.
      if (Number.isFinite(rate) && Math.abs(rate - Number(old[key] ?? 0)) >= 0.0001)
        analytics.trackTaxChange(kind, key, rate);
    }
  }
}

const PEOPLE_MILESTONES = [100, 500, 1000, 2000, 5000, 10_000, 20_000, 50_000, 100_000];
/**
 * Each number is the upper bound of its level, itself not included. The order must stay ascending,
 * because the first bound above the value names the level.
 */
const STABILITY_LEVELS: readonly (readonly [number, string])[] = [
  [20, 'critical'],
  [40, 'low'],
  [60, 'medium'],
  [80, 'high'],
];

function reportQuarter({ result, game, ledger, next }: DayApplication): void {
  const { gdp, cpi, ppi } = game.economicIndicators;
  const treasury = result.resources.silver ?? 0;
  analytics.trackEconomySnapshot({
    gdp: gdp.total,
    cpi: cpi.index,
    ppi: ppi.index,
    population: result.population,
    stability: result.stability,
    treasury,
    armySize: sumUnitCounts(result.army),
  });
  // Spending is booked with negative amounts, so the costs below are turned round: -30 and -12
  // become a cost of 42.
  const flow = (...reasons: string[]): number =>
    ledger.reduce((sum, { amount, reason }) => (reasons.includes(reason ?? '') ? sum + amount : sum), 0);
  analytics.trackEconomicFlows({
    taxIncome: flow('headTax', 'transactionTax', 'businessTax'),
    tradeIncome: flow('tariffs'),
    militaryCost: Math.abs(flow('expense_army_maintenance')),
    buildingCost: Math.abs(flow('minister_expansion', 'state_managed_investment')),
    officialCost: Math.abs(flow('official_salary')),
  });
  analytics.trackPrices(result.market.prices as Record<string, number>);
  for (const milestone of PEOPLE_MILESTONES) {
    // True only for a step across the mark. Growth from 90 to 600 passes both 100 and 500 and
    // reports each of them.
    if (game.population < milestone && result.population >= milestone) {
      analytics.trackPopulationMilestone(milestone, result.population);
    }
  }
  if (result.starvationDeaths > 0) analytics.trackStarvation(result.starvationDeaths);
  const before = toFiniteNumber(game.stability, 50);
  // A bound is crossed when the two values lie on different sides of it, in either direction. From
  // 45 to 38 crosses 40, from 45 to 41 crosses nothing.
  const isCrossed = ([from]: readonly [number, string]): boolean => before >= from !== result.stability >= from;
  if (STABILITY_LEVELS.some(isCrossed)) {
    // A stability of 38 is not below 20 but below 40, hence "low". From 80 upwards no bound is
    // found and the level is "excellent".
    const level = STABILITY_LEVELS.find(([from]) => result.stability < from)?.[1] ?? 'excellent';
    analytics.trackStabilityChange(level, result.stability);
  }
  if (treasury <= 0) analytics.trackEconomicCrisis('bankruptcy', 0);
  const index = next.economicIndicators?.cpi.index ?? 100;
  if (index > 200) analytics.trackEconomicCrisis('hyperinflation', index);
  analytics.trackTopAINations(result.nations);
}

/**
 * Changes the list in place and drops the oldest values beyond the limit. Whoever holds the same
 * list sees it grow.
 */
function push(series: Partial<Record<string, number[]>>, key: string, value: number): void {
  const list = series[key] ?? [];
  series[key] = list;
  list.push(value);
  while (list.length > HISTORY_LIMIT) list.shift();
}

/** The market as the screens show it, and the short series behind the charts. */
export function keepSeries(application: DayApplication): void {
  const { result, memory, next } = application;
  const { market } = result;
  const { lastFull } = memory;
  // A day's market may come without these figures; then those of the last full result stand in,
  // and without either each resource counts as 0.
  const supply = market.supply ?? lastFull.supply ?? {};
  const demand = market.demand ?? lastFull.demand ?? {};
  // The prices decide which resources are kept, and all three series get a value in the same pass,
  // so their entries stay in step.
  for (const key in market.prices) {
    const id = key as ResourceId;
    push(memory.priceSeries, id, market.prices[id] ?? 0);
    push(memory.supplySeries, id, supply[id] ?? 0);
    push(memory.demandSeries, id, demand[id] ?? 0);
  }
  for (const key in result.classWealth) push(memory.classWealthHistory, key, result.classWealth[key as StratumId] ?? 0);
  for (const key in result.needsReport) {
    // A class whose satisfaction is not reported counts as fully supplied.
    push(memory.classNeedsHistory, key, result.needsReport[key as StratumId]?.satisfactionRatio ?? 1);
  }
  // Only breakdowns that the day itself has brought are added. Repeating the last full one would
  // count the same production several times in the price index.
  if (market.supplyBreakdown) {
    memory.supplyBreakdowns.push(market.supplyBreakdown);
    if (memory.supplyBreakdowns.length > SUPPLY_DAYS) memory.supplyBreakdowns.shift();
  }
  // Comes after the pushes, so that the series include today. The spread makes new outer records,
  // while the lists inside are still those of the memory.
  next.market = {
    prices: market.prices,
    wages: market.wages,
    supply,
    demand,
    needsShortages: market.needsShortages ?? lastFull.needsShortages,
    supplyBreakdown: market.supplyBreakdown ?? lastFull.supplyBreakdown,
    demandBreakdown: market.demandBreakdown ?? lastFull.demandBreakdown,
    stratumConsumption: market.stratumConsumption ?? lastFull.stratumConsumption,
    resourceLossBreakdown: market.resourceLossBreakdown ?? lastFull.resourceLossBreakdown,
    priceHistory: { ...memory.priceSeries },
    supplyHistory: { ...memory.supplySeries },
    demandHistory: { ...memory.demandSeries },
    modifiers: next.modifiers as GameState['market']['modifiers'],
  };
  next.classWealthDelta = getWealthChange(application);
  // Passes when the count of applied days is 4, 9, 14 and so on. The market and the change of
  // wealth above are set on every day, the histories below only on these.
  if (memory.appliedDays % SERIES_PERIOD !== SERIES_PERIOD - 1) return;
  next.classWealthHistory = { ...memory.classWealthHistory };
  next.classNeedsHistory = { ...memory.classNeedsHistory };
  next.history = extendHistory(application);
}

function getWealthChange(application: DayApplication): PerStratum {
  const before = application.game.classWealth;
  const wealth = application.next.classWealth;
  const change: PerStratum = {};
  // Goes through all strata, so a class missing on one side counts as 0 there: 120 before and
  // nothing now gives -120.
  for (const id of STRATUM_IDS) change[id] = (wealth[id] ?? 0) - (before[id] ?? 0);
  return change;
}

function extendHistory(application: DayApplication): HistorySeries {
  const { game, result, next } = application;
  // Builds a new list instead of pushing, because the old one belongs to the state before the day.
  // A missing series starts with this value, and only the newest entries up to the limit remain.
  const add = (series: number[] | undefined, value: number): number[] =>
    [...(series ?? []), value].slice(-HISTORY_LIMIT);
  const { history } = game;
  const indicators = next.economicIndicators;
  const people = application.next.popStructure;
  const classes: HistorySeries['class'] = {};
  for (const id of STRATUM_IDS) {
    // A stratum that the history doesn't know yet gets its three series from here on.
    const old = history.class?.[id];
    classes[id] = {
      pop: add(old?.pop, people[id] ?? 0),
      income: add(old?.income, result.classIncome[id] ?? 0),
      expense: add(old?.expense, result.classExpense[id] ?? 0),
    };
  }
  // Treasury, incomes and expenses come from the computed result, but population, fiscal balance
  // and indicators from next, so those fields must be final by now. Without indicators GDP is
  // drawn as 0 and both price indices as 100.
  return {
    treasury: add(history.treasury, result.resources.silver ?? 0),
    tax: add(history.tax, sumGains(application)),
    fiscalNetIncome: add(history.fiscalNetIncome, next.fiscalActual?.silverDelta ?? 0),
    population: add(history.population, application.next.population),
    gdp: add(history.gdp, indicators?.gdp.total ?? 0),
    cpi: add(history.cpi, indicators?.cpi.index ?? 100),
    ppi: add(history.ppi, indicators?.ppi.index ?? 100),
    class: classes,
  };
}
