/*
 * Checks that a rebel government's population, wealth and budget are pulled back into their
 * bounds, from below, from above and from NaN.
 */
import { expect, it } from 'vitest';
import { nation } from '../../testing/nation';
import { clampNationToEconomyBase } from './rebel-economy';

it.each([
  [
    { population: 150, wealth: 5 },
    { population: 110, wealth: 100, budget: 30 },
  ],
  [
    { population: Number.NaN, wealth: 9999, budget: 5000 },
    { population: 100, wealth: 1150, budget: 1150 },
  ],
  [
    { population: 2, wealth: 900, budget: -5 },
    { population: 5, wealth: 900, budget: 0 },
  ],
])('holds a rebel government near its base: %o', (fields, expected) => {
  // This base allows 5 to 110 people and 100 to 1150 silver.
  const rebels = nation({ ...fields, economyTraits: { basePopulation: 100, baseWealth: 1000 } });
  clampNationToEconomyBase(rebels);
  expect(rebels).toMatchObject(expected);
});
