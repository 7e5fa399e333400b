/*
 * Checks the list of places by stratum and its sum, with rounding, surplus hands and an empty
 * list.
 */
import { expect, it } from 'vitest';
import { listEmployment, sumEmployment } from './employment';

it('counts the places and who has taken them', () => {
  // Peasants add up over both buildings: 5 + 2.4 = 7.4, rounded to 7. The unemployed are left out.
  const work = listEmployment(
    { peasant: 10, worker: 4, unemployed: 3 },
    { farm: { peasant: 5 }, mine: { peasant: 2.4, miner: 2 } },
  );
  expect(work.map(({ id, filled, missing }) => [id, filled, missing])).toEqual([
    ['peasant', 7, 3],
    ['worker', 0, 4],
    ['miner', 2, 0],
  ]);
  // Miners without places make up for missing peasants.
  expect(sumEmployment(work)).toEqual({ missing: 5, rate: 9 / 14 });
  expect(sumEmployment([])).toEqual({ missing: 0, rate: 1 });
});
