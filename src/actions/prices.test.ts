/*
 * Checks the quotes for buildings, upgrades and technologies against fixed numbers, without buying
 * anything. One test compares exact prices in two eras, the other how a batch grows dearer and
 * where it stops.
 */
import { expect, it } from 'vitest';
import { game } from '../testing/game';
import { getUpgradePrice, quoteBatchUpgrade, quoteBuildings } from './building-costs';
import { quoteTech } from './research';

const SILVER = { silver: 1e9 };

// The same numbers must come out in era 0 and era 9. A second hut costs a fifth more, 24 after 20;
// with a modifier of -1 that growth is gone and both cost 20.
it.each([0, 9])('asks what the tables say, times the factors of the level, in era %d', (epoch) => {
  const reign = game({ epoch, difficulty: 'normal', buildings: { farm: 5 }, resources: SILVER, techsUnlocked: [] });
  const country = reign.getState();
  expect(quoteBuildings('hut', 2, country)?.cost).toEqual({ wood: 20 + 24, food: 20 + 24 });
  expect(getUpgradePrice('farm', 1, 0, country)).toEqual({ wood: 100, stone: 40, tools: 10, silver: 600 });
  expect(quoteTech('space_technology', country).quote?.cost).toEqual({ science: 160_000 });
  const cheaper = { ...country, modifiers: { ...country.modifiers, officialEffects: { buildingCostMod: -1 } } };
  expect(quoteBuildings('hut', 2, cheaper)?.cost).toEqual({ wood: 40, food: 40 });
});

it('prices a batch of upgrades as a whole, and stops where the treasury ends', () => {
  const farms = (silver: number) =>
    game({
      epoch: 2,
      buildings: { farm: 100 },
      resources: { wood: 1e7, stone: 1e7, tools: 1e7, silver },
    }).getState();
  const one = quoteBatchUpgrade('farm', 0, 1, farms(1e9));
  const all = quoteBatchUpgrade('farm', 0, 100, farms(1e9));
  expect(all.count).toBe(100);
  // The hundred cost more than two hundred times the first, so the price climbs within a batch.
  // That is why half the silver below pays for more than fifty.
  expect(all.silver).toBeGreaterThan(2 * 100 * one.silver);
  const some = quoteBatchUpgrade('farm', 0, 100, farms(all.silver / 2));
  expect(some).toMatchObject({ missing: 'silver' });
  expect(some.silver).toBeLessThanOrEqual(all.silver / 2);
  expect(some.count).toBeGreaterThan(50);
});
