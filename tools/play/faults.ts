import type { GameState } from '../../src/state/game-state';

/** Where figures stand that are no numbers, or endless. */
export function findBrokenFigures(value: unknown, path: string): string[] {
  if (typeof value === 'number') return Number.isFinite(value) ? [] : [path];
  if (typeof value !== 'object' || value === null) return [];
  return Object.entries(value).flatMap(([key, entry]) => findBrokenFigures(entry, `${path}.${key}`));
}

/** What stands in a sentence whose figure or name was missing. */
const BROKEN_TEXT = /NaN|undefined|Infinity|\[object/;

const COUNTED = ['resources', 'classWealth', 'popStructure', 'buildings', 'army', 'jobFill'] as const;

/** What no country may come to, whatever it has been through. */
export function findFaults(game: GameState): string[] {
  const faults = findBrokenFigures(game, 'game');
  for (const field of COUNTED) {
    for (const [id, count] of Object.entries(game[field])) {
      if (typeof count === 'number' && count < 0) faults.push(`${field}.${id} is below 0`);
    }
  }
  const counts = Object.values(game.popStructure);
  if (counts.some((count) => !Number.isInteger(count))) faults.push('a stratum of broken people');
  if (counts.reduce((sum, count) => sum + count, 0) !== game.population) faults.push('the strata are not the people');
  for (const { id, population, wealth } of game.nations) {
    if (population < 0 || wealth < 0) faults.push(`nations.${id} is below 0`);
  }
  for (const line of game.logs) if (BROKEN_TEXT.test(line)) faults.push(`broken text: ${line}`);
  return faults;
}
