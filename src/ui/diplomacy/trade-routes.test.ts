import { expect, it } from 'vitest';
import type { PendingTrade } from '../../simulation/contract';
import { mergeTrades, type TradePreferences, toggleNationRouteMode, togglePreference } from './trade-routes';

it('prefers a good until it is pressed again', () => {
  const wanted = togglePreference({ import: { wood: 2, iron: 1.05 }, export: {} }, 'import', 'iron');
  expect(wanted).toEqual({ import: { wood: 2, iron: 1.6 }, export: {} });
  expect(togglePreference(wanted, 'import', 'wood')).toEqual({ import: { iron: 1.6 }, export: {} });
});

it('switches each way to press a nation by itself, old saves included', () => {
  const old: TradePreferences = { import: {}, export: {}, coercionByNation: { x: 'force_sell', y: 'force_buy' } };
  const both = toggleNationRouteMode(old, 'x', 'forceBuy');
  expect(both.coercionByNation).toEqual({ x: { dumping: true, forceBuy: true }, y: 'force_buy' });
  expect(toggleNationRouteMode(both, 'x', 'dumping').coercionByNation?.x).toEqual({ dumping: false, forceBuy: true });
  expect(toggleNationRouteMode({ import: {}, export: {} }, 'toString', 'dumping').coercionByNation).toEqual({
    toString: { dumping: true, forceBuy: false },
  });
});

it('shows what arrives together as one trade, and hides strangers', () => {
  const trade = (fields: Partial<PendingTrade>) =>
    ({ type: 'export', resource: 'food', partnerId: 'x', amount: 2, daysRemaining: 3, ...fields }) as PendingTrade;
  const trades = [trade({}), trade({ type: 'import' }), trade({ amount: 5 }), trade({ partnerId: 'unknown' })];
  expect(mergeTrades(trades, [{ id: 'x' }])).toMatchObject([
    { type: 'export', amount: 7, count: 2 },
    { type: 'import', amount: 2, count: 1 },
  ]);
});
