/*
 * These tests check how far unhappy rulers lower legitimacy, and which strata may join them.
 */
import { expect, it } from 'vitest';
import { calculateLegitimacy, getEligibleCoalitionStrata } from './legitimacy';

it('weakens a government whose own strata are unhappy, by their influence', () => {
  const coalitionMembers = ['peasant', 'merchant'] as const;
  const classInfluence = { peasant: 30, merchant: 10 };
  const legitimacy = (peasant: number) =>
    calculateLegitimacy(0.8, { coalitionMembers, classInfluence, classApproval: { peasant, merchant: 80 } });
  expect(calculateLegitimacy(0.8)).toBe(80);
  // The mean is (50 × 30 + 80 × 10) / 40 = 57.5, and from 50 up nothing is taken off.
  expect(legitimacy(50)).toBe(80);
  // A mean of 20.
  expect(legitimacy(0)).toBeCloseTo(80 * 0.7);
});

it('asks every stratum with people to rule, but the unemployed', () => {
  const people = { merchant: 5, unemployed: 9, peasant: 3, worker: 0, slave: 4 };
  // The answer follows the order of STRATA, not of the input, and a key that STRATA lacks drops
  // out.
  expect(getEligibleCoalitionStrata(people)).toEqual(['peasant', 'merchant']);
});
