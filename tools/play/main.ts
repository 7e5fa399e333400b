// Plays a country without a page: `npm run play -- --difficulty easy --years 20 --player steady --seed 7`.
import { readFileSync, writeFileSync } from 'node:fs';
import { createGameActions } from '../../src/actions/game-actions';
import type { GameState } from '../../src/state/game-state';
import { watchEvents } from './events';
import { findFaults } from './faults';
import { continueCountry, playDays, startCountry, visitEra, writeSave } from './game';
import { readOptions } from './options';
import { describePrices, watchPace } from './pace';

/**
 * Each column is a heading, a width and a reader. `row` finds the width by the index of the cell,
 * so headings and values must come in this same order. Padding never cuts: a value wider than its
 * column pushes the rest of the line to the right.
 */
const COLUMNS: readonly (readonly [string, number, (game: GameState) => string | number])[] = [
  ['day', 6, ({ daysElapsed }) => daysElapsed],
  ['era', 3, ({ epoch }) => epoch],
  ['tech', 4, ({ techsUnlocked }) => techsUnlocked.length],
  ['people', 7, ({ population }) => Math.round(population)],
  ['homes', 7, ({ maxPop }) => maxPop],
  ['idle', 5, ({ popStructure }) => popStructure.unemployed ?? 0],
  ['food', 8, ({ resources }) => Math.round(resources.food ?? 0)],
  ['silver', 9, ({ resources }) => Math.round(resources.silver ?? 0)],
  ['science', 8, ({ resources }) => Math.round(resources.science ?? 0)],
  ['stable', 6, ({ stability }) => Math.round(stability)],
  ['legit', 5, ({ legitimacy }) => Math.round(legitimacy)],
  ['mood', 4, averageMood],
  ['cpi', 5, ({ economicIndicators }) => Math.round(economicIndicators.cpi.index)],
  ['gdp', 8, ({ economicIndicators }) => Math.round(economicIndicators.gdp.total)],
  ['built', 6, ({ buildings }) => Object.values(buildings).reduce((sum, count) => sum + count, 0)],
  ['wars', 4, ({ nations }) => nations.filter(({ isAtWar }) => isAtWar).length],
];

/**
 * Weighs the approval of each stratum by its people, with 50 where none is noted: 30 people at 60
 * and 10 at 20 give 2000 / 40 = 50. A country without people gives 0 instead of dividing by zero.
 */
function averageMood({ classApproval, popStructure }: GameState): number {
  let sum = 0;
  let people = 0;
  for (const [id, count] of Object.entries(popStructure)) {
    sum += count * (classApproval[id as 'peasant'] ?? 50);
    people += count;
  }
  return people > 0 ? Math.round(sum / people) : 0;
}

const row = (cells: readonly (string | number)[]): string =>
  cells.map((cell, index) => String(cell).padStart(COLUMNS[index]?.[1] ?? 6)).join(' ');

const options = readOptions(process.argv.slice(2));
/**
 * A stored game goes before an era, and an era before a new start. With `from`, the difficulty,
 * the scenario and the era have no effect.
 */
const store = options.from
  ? continueCountry(readFileSync(options.from, 'utf8'), options.seed)
  : options.era === undefined
    ? startCountry(options, options.seed)
    : visitEra(options.era, options, options.seed);
const firstEra = store.getState().epoch;
/** Each with the day on which it was first seen. */
const faults = new Map<string, number>();
const started = performance.now();
console.log(row(COLUMNS.map(([name]) => name)));
/**
 * The sets of actions are nested: `pace` passes each call on to `events.actions`. The player must
 * therefore get `pace.actions`, or his waits would not be noted.
 */
const events = watchEvents(store, createGameActions(store));
const pace = watchPace(store, events.actions);
function lookAtDay(): boolean {
  const game = store.getState();
  // A fault that lasts keeps its first day, since one already in the map is not set again.
  if (options.check) for (const fault of findFaults(game)) if (!faults.has(fault)) faults.set(fault, game.daysElapsed);
  if (game.daysElapsed % options.every === 0) console.log(row(COLUMNS.map(([, , read]) => read(game))));
  return options.untilNextEra && game.epoch > firstEra;
}
// A year has 360 days, so `--years 20` asks for 7200.
playDays(store, options.years * 360, options.player, lookAtDay, pace.actions);
if (options.save) writeFileSync(options.save, writeSave(store));
const { daysElapsed, logs, buildings } = store.getState();
console.log('buildings', JSON.stringify(buildings));
for (const line of [...pace.describe(), ...events.describe()]) console.log(line);
console.log(describePrices(store));
console.log(`${daysElapsed} days in ${((performance.now() - started) / 1000).toFixed(1)} s`);
console.log(logs.slice(0, 12).join('\n'));
for (const [fault, day] of faults) console.error(`day ${day}: ${fault}`);
// Setting the code instead of exiting lets pending output be written.
if (faults.size > 0) process.exitCode = 1;
