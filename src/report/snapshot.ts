/*
 * Condenses a running game into one flat record for the annual report. Flow figures such as prices
 * and taxes come from the accumulator once it has counted a day, otherwise from the tail of the
 * daily history, and at last from the current value. Buildings and troops are tallied by category
 * in two helpers, which skip ids that the content tables don't know. The game itself is only read,
 * and its maps are copied one level deep into the result.
 */
import { BUILDINGS } from '../content/buildings';
import { DAYS_PER_YEAR } from '../content/calendar';
import type { BuildingCategory, LevelCounts, PerBuilding, PerResource, PerStratum } from '../content/records';
import { getTechName } from '../content/techs';
import { toFiniteNumber } from '../platform/numbers';
import type { Army, Corps } from '../war/records';
import { addUnitMaps, calculateArmyPopulation, UNIT_TYPES } from '../war/units';
import type { AnnualReportAccumulator, AnnualSnapshot } from './records';

/** How many trailing days of a series stand for the year when nothing was summed up. */
export const ANNUAL_WINDOW_DAYS = DAYS_PER_YEAR;

/** What a report reads of the game. States of old saves lack some of it. */
export interface ReportedGame {
  resources: PerResource;
  population: number;
  popStructure: PerStratum;
  classApproval: PerStratum;
  stability: number;
  buildings: PerBuilding;
  buildingUpgrades: PerBuilding<LevelCounts>;
  /**
   * Added to the units of the player's corps in the snapshot, so a unit listed in both places
   * would count twice.
   */
  army: Army;
  militaryCorps: Corps[];
  dailyMilitaryExpense: { dailyExpense?: number } | null;
  techsUnlocked: string[];
  epoch: number;
  daysElapsed: number;
  taxes: { total?: number };
  fiscalActual: { silverDelta?: number };
  economicIndicators: {
    gdp?: { total?: number; change?: number };
    cpi?: { index?: number };
    ppi?: { index?: number };
  };
  history: { gdp?: unknown; cpi?: unknown; ppi?: unknown; tax?: unknown; fiscalNetIncome?: unknown };
  annualReportAccumulator?: AnnualReportAccumulator;
}

/**
 * Cuts the window first and filters afterwards: a broken entry shortens the result instead of
 * pulling in an older day. For [1, 2, NaN, 4] and a count of 2 the result is [4].
 */
export function lastFiniteEntries(series: unknown, count = ANNUAL_WINDOW_DAYS): number[] {
  if (!Array.isArray(series)) return [];
  return series.slice(-count).filter((entry): entry is number => typeof entry === 'number' && Number.isFinite(entry));
}

/**
 * The fallback stands in only when no finite entry is left. A year of zeros sums to 0 and keeps
 * that 0.
 */
export function sumOfLastYear(series: unknown, fallback = 0): number {
  const entries = lastFiniteEntries(series);
  return entries.length > 0 ? entries.reduce((sum, entry) => sum + entry, 0) : fallback;
}

/**
 * Divides by the number of finite entries, not by the length of the window: [10, NaN, 20] averages
 * 15.
 */
export function averageOfLastYear(series: unknown, fallback = 0): number {
  const { length } = lastFiniteEntries(series);
  return length > 0 ? sumOfLastYear(series) / length : fallback;
}

/**
 * Two signatures spare callers who surely hold a game the null check; null comes back only for a
 * missing game.
 */
export function buildAnnualSnapshot(game: ReportedGame): AnnualSnapshot;
export function buildAnnualSnapshot(game: ReportedGame | null | undefined): AnnualSnapshot | null;
export function buildAnnualSnapshot(game: ReportedGame | null | undefined): AnnualSnapshot | null {
  if (!game) return null;
  const { history = {}, economicIndicators: indicators, annualReportAccumulator: sums } = game;
  const days = toFiniteNumber(sums?.daysCount);
  // One counted day is enough to ignore the history. A sum of 1050 over 10 days gives 105.
  const perDay = (sum: unknown, series: unknown, fallback: number): number =>
    days > 0 ? toFiniteNumber(sum) / days : averageOfLastYear(series, fallback);
  const silverDelta = toFiniteNumber(game.fiscalActual?.silverDelta);
  // The corps of all nations share one list; a corps without the AI mark counts as the player's.
  const corps = Array.isArray(game.militaryCorps) ? game.militaryCorps.filter(({ isAI }) => !isAI) : [];
  // Starts from `game.army`, so that the army's population and composition below cover units in
  // and outside corps alike.
  const army = corps.reduce((sum, { units }) => addUnitMaps(sum, units), game.army ?? {});

  // GDP is a sum over the year, while `cpi`, `ppi`, `totalTax` and `fiscalNetIncome` are averages
  // per day. `recentTechs` takes the last five ids, which are the newest only as long as unlocked
  // techs are appended at the end.
  return {
    silver: toFiniteNumber(game.resources?.silver),
    gdp: days > 0 ? toFiniteNumber(sums?.gdpSum) : sumOfLastYear(history.gdp, toFiniteNumber(indicators?.gdp?.total)),
    gdpChange: toFiniteNumber(indicators?.gdp?.change),
    cpi: perDay(sums?.cpiSum, history.cpi, toFiniteNumber(indicators?.cpi?.index, 100)),
    ppi: perDay(sums?.ppiSum, history.ppi, toFiniteNumber(indicators?.ppi?.index, 100)),
    fiscalSilverDelta: silverDelta,
    totalTax: perDay(sums?.taxSum, history.tax, toFiniteNumber(game.taxes?.total)),
    fiscalNetIncome: perDay(sums?.fiscalNetIncomeSum, history.fiscalNetIncome, silverDelta),
    population: toFiniteNumber(game.population),
    popStructure: { ...game.popStructure },
    classApproval: { ...game.classApproval },
    stability: toFiniteNumber(game.stability, 50),
    ...countBuildings(game.buildings ?? {}),
    buildingUpgrades: { ...game.buildingUpgrades },
    armyPopulation: calculateArmyPopulation(army),
    corpsCount: corps.length,
    armyComposition: composeArmy(army),
    dailyMilitaryExpense: toFiniteNumber(game.dailyMilitaryExpense?.dailyExpense),
    resources: { ...game.resources },
    techsUnlocked: Array.isArray(game.techsUnlocked) ? game.techsUnlocked.length : 0,
    epoch: toFiniteNumber(game.epoch),
    recentTechs: (Array.isArray(game.techsUnlocked) ? game.techsUnlocked : [])
      .slice(-5)
      .map((id) => ({ id, name: getTechName(id) })),
    daysElapsed: toFiniteNumber(game.daysElapsed),
  };
}

/**
 * Walks the content list rather than the saved map, so an id that no longer has a building there
 * adds nothing.
 */
function countBuildings(
  buildings: ReportedGame['buildings'],
): Pick<AnnualSnapshot, 'totalBuildings' | 'buildingsByCategory'> {
  // All four categories start at 0, because the loop adds to them without checking that they
  // exist.
  const buildingsByCategory: Record<BuildingCategory, number> = { gather: 0, industry: 0, civic: 0, military: 0 };
  let totalBuildings = 0;
  for (const { id, cat } of BUILDINGS) {
    const count = toFiniteNumber(buildings[id]);
    // A negative count would otherwise lower both totals.
    if (count <= 0) continue;
    totalBuildings += count;
    buildingsByCategory[cat] += count;
  }
  return { totalBuildings, buildingsByCategory };
}

function composeArmy(army: Army): AnnualSnapshot['armyComposition'] {
  const composition: AnnualSnapshot['armyComposition'] = {};
  for (const [id, stored] of Object.entries(army)) {
    const count = toFiniteNumber(stored);
    // The own-property check also keeps out inherited names such as `toString`. Without it an
    // unknown id would make the destructuring below throw.
    if (count <= 0 || !Object.hasOwn(UNIT_TYPES, id)) continue;
    const { category = 'other', populationCost = 1 } = UNIT_TYPES[id as keyof typeof UNIT_TYPES];
    // The entry is created on first use, so a category without troops is absent from the result.
    // Ten units with a population cost of 2 add 10 to `count` and 20 to `population`.
    composition[category] ??= { count: 0, population: 0 };
    composition[category].count += count;
    composition[category].population += count * populationCost;
  }
  return composition;
}
