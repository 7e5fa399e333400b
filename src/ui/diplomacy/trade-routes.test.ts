import { expect, it } from 'vitest';
import type { PendingTrade } from '../../simulation/contract';
import { mergeTrades, togglePreference } from './trade-routes';

it('prefers a good until it is pressed again', () => {
  const wanted = togglePreference({ import: { wood: 2 }, export: {} }, 'import', 'food');
  expect(wanted).toEqual({ import: { wood: 2, food: 1.6 }, export: {} });
  expect(togglePreference(wanted, 'import', 'wood')).toEqual({ import: { food: 1.6 }, export: {} });
});

it('shows what arrives together as one trade', () => {
  const trade = (fields: Partial<PendingTrade>) =>
    ({
      type: 'export',
      resource: 'food',
      partnerId: 'x',
      amount: 2,
      daysRemaining: 3,
      count: 1,
      ...fields,
    }) as PendingTrade;
  const merged = mergeTrades([trade({}), trade({ count: 2 }), trade({ daysRemaining: 1 }), trade({ type: 'import' })]);
  expect(merged.map(({ amount, count, daysRemaining }) => [amount, count, daysRemaining])).toEqual([
    [2, 1, 1],
    [4, 3, 3],
    [2, 1, 3],
  ]);
});
