/*
 * Checks the merging of trades on four that arrive on the same day: two exports add up to 2 + 5 =
 * 7, the import stays apart, and the unlisted partner's trade disappears.
 */
import { expect, it } from 'vitest';
import type { PendingTrade } from '../../simulation/contract';
import { mergeTrades } from './trade-routes';

it('shows what arrives together as one trade, and hides strangers', () => {
  const trade = (fields: Partial<PendingTrade>) =>
    ({ type: 'export', resource: 'food', partnerId: 'x', amount: 2, daysRemaining: 3, ...fields }) as PendingTrade;
  const trades = [trade({}), trade({ type: 'import' }), trade({ amount: 5 }), trade({ partnerId: 'unknown' })];
  expect(mergeTrades(trades, [{ id: 'x' }])).toMatchObject([
    { type: 'export', amount: 7, count: 2 },
    { type: 'import', amount: 2, count: 1 },
  ]);
});
