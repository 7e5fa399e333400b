/*
 * Runs one plan in which two strata move and a third stays put, then a plan for a country without
 * people.
 */
import { expect, it } from 'vitest';
import { calculatePlannedEconomyAdjustments } from './planned-economy';

it('moves the strata toward their quotas and angers those that shrink', () => {
  const people = { peasant: 30, worker: 25, merchant: 45 };
  // The people add up to 100, so counts equal shares. Peasants stand 10 points too high: a tenth
  // gives -1, half gives a penalty of 5. Workers miss by 0.5, within the tolerance of 1.
  const plan = calculatePlannedEconomyAdjustments(people, { peasant: 20, worker: 24.5, merchant: 55 });
  expect(plan).toEqual({ adjustments: { peasant: -1, merchant: 1 }, approvalPenalties: { peasant: 5 } });
  expect(calculatePlannedEconomyAdjustments({}, { peasant: 20 }).adjustments).toEqual({ peasant: 2 });
});
