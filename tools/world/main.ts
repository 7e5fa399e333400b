// A century of the computer nations: `node scripts/run.mjs tools/world/main.ts --years 100 --seed 1`.
// With `--era 4` the player stands still in that era, and the world goes on without him.
import { writeFileSync } from 'node:fs';
import { parseArgs } from 'node:util';
import { DAYS_PER_YEAR } from '../../src/content/calendar';
import { settlePerformanceMode } from '../../src/platform/performance-mode';
import type { GameState } from '../../src/state/game-state';
import { findBrokenFigures } from '../play/faults';
import { playDays, startCountry } from '../play/game';
import { Chronicle } from './chronicle';
import { endOldWars, getFirstYear, holdCountry } from './country';

/**
 * Every value arrives as a string, so the numeric ones pass through Number below. An option not
 * listed here makes parseArgs throw. era has no default because its absence has a meaning of its
 * own.
 */
const { values } = parseArgs({
  options: {
    years: { type: 'string', default: '100' },
    seed: { type: 'string', default: '1' },
    difficulty: { type: 'string', default: 'normal' },
    era: { type: 'string' },
    /** Where to write the whole log. */
    log: { type: 'string' },
  },
});

/** The least, the middle and the greatest. */
function span(figures: readonly number[]): string {
  const sorted = figures.toSorted((one, other) => one - other);
  // The middle is a real figure, not an average: of four, index 1.5 rounds to 2, the third
  // smallest. An empty list finds nothing at any index and gives "0 0 0".
  return [0, 0.5, 1].map((part) => Math.round(sorted[Math.round(part * (sorted.length - 1))] ?? 0)).join(' ');
}

function describeWorld({ epoch, nations, daysElapsed }: GameState, chronicle: Chronicle) {
  // The test for people also keeps the division by population below from yielding Infinity or NaN.
  const met = nations.filter(
    ({ discovered, isAnnexed, isRebelNation, population }) =>
      discovered && !isAnnexed && !isRebelNation && population > 0,
  );
  const eras = Array.from({ length: 10 }, (_, era) => met.filter((nation) => nation.epoch === era).length);
  return {
    year: daysElapsed / DAYS_PER_YEAR,
    era: epoch,
    nations: met.length,
    'nations in era 0 to 9': eras.join(' '),
    people: span(met.map(({ population }) => population)),
    'silver a head': span(met.map(({ wealth, population }) => wealth / population)),
    'wars begun/ended/longest': String(chronicle.wars),
    'civil wars': String(chronicle.civilWars),
    organizations: String(chronicle.organizations),
    broken: findBrokenFigures(nations, 'nations').length,
  };
}

settlePerformanceMode('high');
const chronicle = new Chronicle();
const history: string[] = [];
const store = startCountry({ difficulty: values.difficulty }, Number(values.seed));
const rows: object[] = [];
playDays(store, Number(values.years) * DAYS_PER_YEAR, 'idle', () => {
  const game = store.getState();
  const { daysElapsed, difficulty, logs } = game;
  const year = daysElapsed / DAYS_PER_YEAR;
  chronicle.write(game);
  history.push(...logs.map((line) => `${Math.floor(year)}/${daysElapsed % DAYS_PER_YEAR} ${line}`));
  // Emptied only after the chronicle and the history have taken the lines, or the next call would
  // count them again.
  store.set({ logs: [] });
  // Holds only on the exact day that completes a multiple of five years.
  if (year % 5 === 0) rows.push(describeWorld(game, chronicle));
  endOldWars(store);
  // With an era the year stays fixed, so each call restores the same country: on normal, era 4
  // gives year 10.7 and 4400 people. Otherwise he grows with the calendar.
  holdCountry(store, values.era === undefined ? year : getFirstYear(difficulty, Number(values.era)));
  return false;
});
console.table(rows);
console.table(chronicle.listNews().slice(0, 40));
if (values.log) writeFileSync(values.log, history.join('\n'));
