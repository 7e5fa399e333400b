/*
 * Checks that missing, malformed or extreme texts in the device's storage still give a usable
 * build count and set of pins.
 */
import { expect, it } from 'vitest';
import { device } from '../../testing/device';
import { readBuildCount } from './build-count';
import { loadPinnedBuildings, savePinnedBuildings } from './pinned-buildings';

// parseInt stops at the first character that is no digit, so '12abc' gives 12; the last case is
// cut to the upper limit.
it.each([
  [null, 1],
  ['0', 1],
  ['-3', 1],
  ['abc', 1],
  ['12abc', 12],
  ['1000000', 999_999],
])('reads the number of buildings %j as %i', (text, count) => {
  expect(readBuildCount(text)).toBe(count);
});

it('starts without pins when the stored ones are unreadable, and keeps the next', () => {
  device({ qel_pinned_buildings: '{broken' });
  expect(loadPinnedBuildings().size).toBe(0);
  savePinnedBuildings(new Set(['farm']));
  expect([...loadPinnedBuildings()]).toEqual(['farm']);
  // 'constructor' is a property that plain objects inherit, so a careless lookup by key would take
  // it for a building.
  device({ qel_pinned_buildings: '["farm","constructor",7]' });
  expect([...loadPinnedBuildings()]).toEqual(['farm']);
});
