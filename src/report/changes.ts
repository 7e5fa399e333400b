/*
 * Compares two snapshots figure by figure and yields the record from which grades, commentary and
 * text are made. Single figures get a delta and a percentage, while the entries of strata and
 * building categories get only the delta. Raw values pass through toFiniteNumber before any
 * subtraction. Without an older snapshot the result is only marked as a first year, and readers
 * must test that flag before they touch any section.
 */
import type { PerResource, ResourceId } from '../content/records';
import { toFiniteNumber } from '../platform/numbers';
import type { AnnualChanges, AnnualSnapshot, MetricChange, ValueChange } from './records';

/**
 * Dividing by the size of the old figure keeps the sign of the movement: from -10 to 5 is 15 / 10,
 * or 150. From zero there is no ratio, so a rise counts as 100 and a fall as -100. The result is
 * not rounded.
 */
export function percentChange(current: number, previous: number): number {
  if (previous !== 0) return ((current - previous) / Math.abs(previous)) * 100;
  if (current === 0) return 0;
  return current > 0 ? 100 : -100;
}

function compareValue(now: unknown, before: unknown): ValueChange {
  const current = toFiniteNumber(now);
  const previous = toFiniteNumber(before);
  return { current, previous, delta: current - previous };
}

function compare(now: unknown, before: unknown): MetricChange {
  const change = compareValue(now, before);
  return { ...change, percent: percentChange(change.current, change.previous) };
}

/** What only the older snapshot holds is gone and gets no entry. */
function compareEach<K extends string>(
  now: Partial<Record<K, number>>,
  before: Partial<Record<K, number>> | undefined,
): Record<K, ValueChange> {
  const changes = {} as Record<K, ValueChange>;
  // The older record may be absent or lack the key; the entry is made all the same.
  for (const key of Object.keys(now) as K[]) changes[key] = compareValue(now[key], before?.[key]);
  return changes;
}

/** Buildings that stand above their first level. */
export function countUpgraded(upgrades: AnnualSnapshot['buildingUpgrades'] | undefined): number {
  let upgraded = 0;
  for (const levels of Object.values(upgrades ?? {})) {
    for (const [level, count] of Object.entries(levels ?? {})) {
      // Levels are object keys and therefore text. Level 0 is skipped, as is a key that parses to
      // NaN: { 0: 4, 1: 2, 2: 1 } adds up to 3.
      if (Number.parseInt(level, 10) > 0) upgraded += toFiniteNumber(count);
    }
  }
  return upgraded;
}

export function computeAnnualChanges(
  current: AnnualSnapshot | null | undefined,
  previous: AnnualSnapshot | null | undefined,
): AnnualChanges {
  if (!current) return { isFirstYear: true };
  if (!previous) return { isFirstYear: true, current };

  // Only the names of numeric snapshot fields are accepted, so passing a nested record such as
  // 'resources' is a type error.
  type Figure = { [K in keyof AnnualSnapshot]: AnnualSnapshot[K] extends number ? K : never }[keyof AnnualSnapshot];
  const change = (figure: Figure): MetricChange => compare(current[figure], previous[figure]);
  const stocks: PerResource<MetricChange> = {};
  // Joining the keys of both years keeps a stock that has vanished since, unlike compareEach.
  for (const id of Object.keys({ ...current.resources, ...previous.resources }) as ResourceId[]) {
    const stock = compare(current.resources[id], previous.resources?.[id]);
    // Silver is reported under economy. A stock at zero in both years is dropped, but an unchanged
    // one stays, so readers filter by delta themselves.
    if (id !== 'silver' && (stock.current !== 0 || stock.previous !== 0)) stocks[id] = stock;
  }
  return {
    isFirstYear: false,
    economy: {
      silver: change('silver'),
      gdp: change('gdp'),
      cpi: change('cpi'),
      ppi: change('ppi'),
      totalTax: change('totalTax'),
      fiscalNetIncome: change('fiscalNetIncome'),
    },
    population: {
      total: change('population'),
      structure: compareEach(current.popStructure, previous.popStructure),
    },
    social: { stability: change('stability'), approval: compareEach(current.classApproval, previous.classApproval) },
    industry: {
      total: change('totalBuildings'),
      categories: compareEach(current.buildingsByCategory, previous.buildingsByCategory),
      upgrades: compare(countUpgraded(current.buildingUpgrades), countUpgraded(previous.buildingUpgrades)),
    },
    military: {
      armyPopulation: change('armyPopulation'),
      corpsCount: change('corpsCount'),
      dailyMilitaryExpense: change('dailyMilitaryExpense'),
    },
    resources: stocks,
    tech: { techsUnlocked: change('techsUnlocked'), epoch: change('epoch') },
  };
}
