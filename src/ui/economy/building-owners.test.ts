/*
 * Follows the owner shares of one kind of building from listOwnerShares through countOthers into
 * getEffectiveTotals, where they cut the places of the owner stratum.
 */
import { expect, it } from 'vitest';
import { BUILDINGS_BY_ID } from '../../content/buildings';
import { game } from '../../testing/game';
import { official } from '../../testing/official';
import { getEffectiveTotals } from './building-levels';
import { countOthers, listOwnerShares } from './building-owners';

it('names who holds the buildings, and leaves the owner stratum only its own places', () => {
  const { farm } = BUILDINGS_BY_ID;
  const _propertySummary = { byBuilding: { farm: 3 }, byBuildingLevel: { farm: { 0: 3 } }, totalCount: 3 };
  const state = game({ officials: [official({ name: '李明', _propertySummary })] }).getState();
  const shares = listOwnerShares(farm, 10, state);
  expect(shares).toEqual([
    { type: 'stratum', count: 7, owners: [] },
    { type: 'official', count: 3, owners: [{ name: '李明', count: 3 }] },
  ]);
  const owner = farm.owner ?? 'peasant';
  const each = farm.jobs?.[owner] ?? 0;
  // Of 10 farms 3 are held by others, so the places of all ten are multiplied by 1 - 3 / 10, which
  // leaves those of 7. The fraction isn't exact in floating point, hence toBeCloseTo.
  expect(getEffectiveTotals(farm, 10, {}, countOthers(shares)).jobs[owner]).toBeCloseTo(7 * each);
});
