/*
 * Checks how stored building upgrades become counts for each level.
 */
import { expect, it } from 'vitest';
import { migrateBuildingUpgrades } from './upgrade-migrations';

it('reads old saves that list single buildings', () => {
  // The farm's levels 1, 2, 2, 0, 1 become two at level 1 and two at level 2; the market's 7 is no
  // map and is dropped.
  const stored = { farm: { 0: 1, 1: 2, 2: 2, 3: 0, 4: 1 }, quarry: { 1: 3, 2: 1 }, market: 7 };
  expect(migrateBuildingUpgrades(stored)).toEqual({ farm: { 1: 2, 2: 2 }, quarry: { 1: 3, 2: 1 } });
});

it('lets no save replace the prototype of the upgrade record', () => {
  // JSON.parse makes `__proto__` an own key, which an object literal would not.
  const migrated = migrateBuildingUpgrades(JSON.parse('{ "__proto__": { "1": 3 } }'));
  expect(Object.getPrototypeOf(migrated)).toBe(Object.prototype);
});
