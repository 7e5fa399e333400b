import type { PerStratum, StratumId } from '../content/records';
import { sumValues } from '../platform/numbers';
import { reducePopulation } from '../war/war-losses';
import type { GameEdit } from './game-edit';

const findLargest = (people: PerStratum): StratumId | undefined => {
  let largest: StratumId | undefined;
  for (const key in people) {
    const id = key as StratumId;
    if (largest === undefined || (people[id] ?? 0) > (people[largest] ?? 0)) largest = id;
  }
  return largest;
};

/** Changes the population; the strata share the change by their size. */
export function applyPopulationDelta(edit: GameEdit, delta: number): void {
  if (!Number.isFinite(delta) || delta === 0) return;
  const { population, popStructure } = edit.game;
  // No event leaves fewer than ten people, nor makes ten of five.
  const next = Math.max(Math.min(10, population), Math.floor(population + delta));
  const change = next - population;
  const people = { ...popStructure };
  const total = sumValues(people) || population;
  if (total > 0 && change !== 0) {
    let left = change;
    for (const key in people) {
      const id = key as StratumId;
      const before = people[id] ?? 0;
      const share = Math.round((change * before) / total);
      people[id] = Math.max(0, before + share);
      left -= share;
    }
    const largest = findLargest(popStructure);
    if (largest && left !== 0) people[largest] = Math.max(0, (people[largest] ?? 0) + left);
  }
  edit.set({ population: next, popStructure: people });
}

/** People who come with their land: they have homes, but no work yet. */
export function takeInPeople(edit: GameEdit, count: number): void {
  if (!(count > 0)) return;
  const { population, popStructure, maxPopBonus } = edit.game;
  edit.set({
    population: population + count,
    popStructure: { ...popStructure, unemployed: (popStructure.unemployed ?? 0) + count },
    maxPopBonus: maxPopBonus + count,
  });
}

/**
 * The country without so many people: first those of one stratum go, then the others by their size.
 * Population and strata lose the same number.
 */
function takePeople({ population, popStructure }: GameEdit['game'], count: number, first: StratumId) {
  const left = reducePopulation(population, count);
  const people = { ...popStructure };
  let owed = Math.max(0, population - left);
  const take = (id: StratumId, amount: number): void => {
    const taken = Math.min(people[id] ?? 0, amount, owed);
    people[id] = (people[id] ?? 0) - taken;
    owed -= taken;
  };
  take(first, owed);
  const others = sumValues(people) - (people[first] ?? 0);
  for (const key in popStructure) {
    const id = key as StratumId;
    if (owed > 0 && id !== first) take(id, Math.ceil(((people[id] ?? 0) / others) * owed));
  }
  for (let id = findLargest(people); owed > 0 && id && (people[id] ?? 0) > 0; id = findLargest(people)) take(id, owed);
  return { population: Math.min(left, population), popStructure: people };
}

/** People who die. A save takes the strata's word for how many are alive, so they must be missing there at once. */
export function losePeople(edit: GameEdit, count: number, first: StratumId = 'unemployed'): void {
  edit.set(takePeople(edit.game, count, first));
}

/** What is left of the lasting homes when people go for good. An event may have taken more than there were. */
export const loseHomes = (maxPopBonus: number, count: number): number =>
  Math.min(maxPopBonus, Math.max(0, maxPopBonus - count));

/** People who leave with their land. */
export function cedePeople(edit: GameEdit, count: number): void {
  edit.set({ ...takePeople(edit.game, count, 'unemployed'), maxPopBonus: loseHomes(edit.game.maxPopBonus, count) });
}
