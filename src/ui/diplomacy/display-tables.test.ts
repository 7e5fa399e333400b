/*
 * Pins the edges of the display helpers: where units and labels switch, and what comes out for
 * missing figures.
 */
import { expect, it } from 'vitest';
import { formatLargeAmountCN, getRelationBadge, getTradableResources } from './display-tables';

// 99,999,999 is still below the step to 亿, so it stays in 万 though rounding lifts it to 10000.00.
// Negative amounts reach no unit.
it.each([
  [120_000_000, 2, '1.20亿'],
  [120_000_000, 1, '1.2亿'],
  [99_999_999, 2, '10000.00万'],
  [10_000, 1, '1.0万'],
  [9999, 1, '9,999'],
  [-50_000, 1, '-50,000'],
  [undefined, 1, '0'],
  [Number.NaN, 1, '0'],
] as const)('writes %s with %i decimals as %s', (value, decimals, text) => {
  expect(formatLargeAmountCN(value, decimals)).toBe(text);
});

it('trades goods from their era on, but neither silver nor room', () => {
  const ids = (epoch: number) => getTradableResources(epoch).map(([id]) => id as string);
  expect(ids(0)).toContain('science');
  expect(ids(0)).not.toContain('culture');
  expect(ids(1)).toContain('culture');
  for (const id of ['silver', 'maxPop', 'militaryCapacity']) expect(ids(9)).not.toContain(id);
});

// An alliance wins over the figure: 5 alone would be 敌对.
it.each([
  [80, false, '亲密'],
  [79.9, false, '友好'],
  [40, false, '中立'],
  [19.99, false, '敌对'],
  [5, true, '盟友'],
])('calls a relation of %f (allied: %s) %s', (relation, isAllied, label) => {
  expect(getRelationBadge(relation, isAllied).label).toBe(label);
});
