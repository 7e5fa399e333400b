/*
 * Checks that the number of people and their split into strata stay in step when a country grows,
 * shrinks, cedes land, buries its dead or takes in newcomers. The helper builds a store, changes
 * go in through an edit on it, and the outcome is read back from the same store. Sums over the
 * strata are compared with the population, so a rounding slip of a single person fails.
 */
import { expect, it } from 'vitest';
import type { PerStratum } from '../content/records';
import { game } from '../testing/game';
import { editGame } from './game-edit';
import { applyPopulationDelta, cedePeople, losePeople, takeInPeople } from './people';

function country(population: number, popStructure: PerStratum, maxPopBonus = 0) {
  const store = game({ population, popStructure, maxPopBonus });
  return { edit: editGame(store), read: store.getState };
}

// In the first row 7 more people for strata of 10 and 10 make shares of 3.5, both rounded to 4;
// the one too many is taken from the first of the largest strata, hence 13 and 14.
it.each<[string, number, PerStratum, number, number, PerStratum]>([
  ['grows', 20, { peasant: 10, worker: 10 }, 7, 27, { peasant: 13, worker: 14 }],
  ['shrinks', 100, { peasant: 60, worker: 40 }, -50, 50, { peasant: 30, worker: 20 }],
  ['never dies out', 50, { peasant: 50 }, -100, 10, { peasant: 10 }],
  ['has five people and loses none', 5, { peasant: 5 }, -3, 5, { peasant: 5 }],
  ['grows from five people', 5, { peasant: 5 }, 2, 7, { peasant: 7 }],
])('a country that %s does so in all strata', (_, population, people, delta, after, structure) => {
  const { edit, read } = country(population, people);
  applyPopulationDelta(edit, delta);
  expect(read()).toMatchObject({ population: after, popStructure: structure });
});

// The last row asks for 97 of 100, but ten must remain, so only 90 leave: the 30 unemployed first,
// then 60 from the others.
it.each<[string, PerStratum, number]>([
  ['those without work first', { unemployed: 100, peasant: 20 }, 50],
  ['all strata by their size', { unemployed: 20, peasant: 60, worker: 40 }, 50],
  ['many small strata', { unemployed: 30, peasant: 7, worker: 7, miner: 7, artisan: 49 }, 97],
])('ceded land takes as many people from the strata as from the country: %s', (_, people, count) => {
  const total = Object.values(people).reduce((sum, number) => sum + number, 0);
  const { edit, read } = country(total, people, 5);
  cedePeople(edit, count);
  const { population, popStructure, maxPopBonus } = read();
  expect(population).toBe(Math.max(10, total - count));
  expect(Object.values(popStructure).reduce((sum, number) => sum + number, 0)).toBe(population);
  expect(popStructure.unemployed).toBe(Math.max(0, (people.unemployed ?? 0) - count));
  expect(maxPopBonus).toBe(0);
});

// With 6 people the floor of ten must not raise the number, so nobody is taken.
it.each([
  ['in a town', 300, 20, 280],
  ['in a last village', 12, 20, 10],
  ['where hardly anybody is left', 6, 1, 6],
])('the dead %s are missing in their strata too', (_, population, dead, left) => {
  const { edit, read } = country(population, { peasant: population / 2, worker: population / 2 });
  losePeople(edit, dead, 'worker');
  expect(read().population).toBe(left);
  expect(Object.values(read().popStructure).reduce((sum, number) => sum + number, 0)).toBe(left);
});

// The bonus rises from 5 to 35 along with the population.
it('gives newcomers homes, but no work', () => {
  const { edit, read } = country(100, { peasant: 100 }, 5);
  takeInPeople(edit, 30);
  expect(read()).toMatchObject({ population: 130, popStructure: { unemployed: 30 }, maxPopBonus: 35 });
});
