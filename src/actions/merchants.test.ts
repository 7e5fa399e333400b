/*
 * Checks the merchant actions against a real game store: how many merchants may be sent, which
 * goods are preferred, and how a nation is pressed. Each test calls the actions and then reads the
 * state again through the store.
 */
import { expect, it } from 'vitest';
import { game } from '../testing/game';
import { nation } from '../testing/nation';
import { createMerchantActions } from './merchants';

/**
 * Lays the given preferences over empty import and export sides, so a test names just what it is
 * about.
 */
const preferring = (merchantTradePreferences: object) => {
  const store = game();
  store.setMerchantState((state) => ({
    ...state,
    merchantTradePreferences: { import: {}, export: {}, ...merchantTradePreferences },
  }));
  return { ...createMerchantActions(store), read: () => store.getState().merchantState.merchantTradePreferences };
};

it('sends no more merchants than a nation lets in, and forgets those who are called back', () => {
  const store = game({
    popStructure: { merchant: 20 },
    nations: [nation({ id: 'rome', relation: 50 }), nation({ id: 'gaul', relation: 50, openMarketUntil: 900 })],
  });
  const { assignMerchants } = createMerchantActions(store);
  const sent = () => store.getState().merchantState.merchantAssignments;
  // The fraction is cut off, so 3.7 becomes 3. Gaul's open market lets all 900 in, while Rome
  // later stops at 6. NaN counts as nobody and removes Gaul's entry; the unknown nation leaves no
  // entry.
  assignMerchants('rome', 3.7);
  assignMerchants('gaul', 900);
  expect(sent()).toEqual({ rome: 3, gaul: 900 });
  assignMerchants('rome', 900);
  assignMerchants('gaul', Number.NaN);
  assignMerchants('nowhere', 5);
  expect(sent()).toEqual({ rome: 6 });
});

it('prefers a good until it is pressed again', () => {
  // 1.05 does not yet count as preferred, so the first press raises iron to 1.6. Wood at 2 does
  // count, and its press removes it.
  const { togglePreferredGood, read } = preferring({ import: { wood: 2, iron: 1.05 } });
  togglePreferredGood('import', 'iron');
  expect(read()).toEqual({ import: { wood: 2, iron: 1.6 }, export: {} });
  togglePreferredGood('import', 'wood');
  expect(read()).toEqual({ import: { iron: 1.6 }, export: {} });
});

it('switches each way to press a nation by itself, old saves included', () => {
  // Older saves hold a single word for each nation. It is turned into the pair of switches when
  // that nation is toggled; y is not touched and keeps its word.
  const { toggleRouteMode, read } = preferring({ coercionByNation: { x: 'force_sell', y: 'force_buy' } });
  toggleRouteMode('x', 'forceBuy');
  expect(read().coercionByNation).toEqual({ x: { dumping: true, forceBuy: true }, y: 'force_buy' });
  toggleRouteMode('x', 'dumping');
  // An id that every object inherits must still start with both switches off.
  toggleRouteMode('toString', 'dumping');
  expect(read().coercionByNation).toMatchObject({
    x: { dumping: false, forceBuy: true },
    toString: { dumping: true, forceBuy: false },
  });
});
