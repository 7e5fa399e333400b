/*
 * Checks how the build grid folds each production chain into one place, and how many columns a
 * viewport width gives.
 */
import { expect, it } from 'vitest';
import { getColumnCount, listGridItems, listUnlockedBuildings } from './build-list';

it('shows one building for each chain, the newest, and behind it the older ones of the open chain', () => {
  const buildings = listUnlockedBuildings(9, ['feudalism']).filter(({ cat }) => cat === 'gather');
  const shown = (openChain: Parameters<typeof listGridItems>[1]) =>
    listGridItems(buildings, openChain).map(({ building }) => building.id);
  const farms = ['farm', 'large_estate', 'mechanized_farm'].filter((id) => buildings.some((one) => one.id === id));
  // The three ids run from old to new, so pop takes the newest and leaves the older ones in order.
  const newest = farms.pop();
  // Without an older farm the checks on farms[0] below would look for undefined and prove nothing.
  expect(farms.length).toBeGreaterThan(0);
  expect(shown(null)[0]).toBe(newest);
  expect(shown(null)).not.toContain(farms[0]);
  expect(shown('food_production').slice(0, farms.length + 1)).toEqual([newest, ...farms]);
  expect(new Set(shown('food_production')).size).toBe(shown('food_production').length);
});

// Both sides of two limits: a width equal to a limit already gets its columns, and below 640 the
// fallback of 4 applies.
it.each([
  [1536, 11],
  [1535, 9],
  [640, 5],
  [639, 4],
])('has at %i px room for %i columns', (width, columns) => {
  expect(getColumnCount(width)).toBe(columns);
});
