/*
 * Checks that a weight of NaN counts as 1, giving 2 + 1 = 3, and that a negative total, 1 - 4,
 * becomes 0.
 */
import { expect, it } from 'vitest';
import { weightStratumCostBaselines } from './living-costs';

it('counts a cost whose weight is no number in full', () => {
  const costs = { peasant: { needsCost: 2, taxCost: 1 } };
  expect(weightStratumCostBaselines(costs, { livingCostWeight: Number.NaN }).peasant).toBe(3);
  expect(weightStratumCostBaselines(costs, { livingCostWeight: 0.5, taxCostWeight: -4 }).peasant).toBe(0);
});
