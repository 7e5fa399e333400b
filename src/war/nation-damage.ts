/*
 * Works out what a nation's building counts become after a strike and returns them as an update,
 * leaving the nation itself untouched. The caller has to merge the result, which also marks the
 * economy for recalculation.
 */
import type { BuildingId, PerBuilding } from '../content/records';
import type { Nation } from '../world/records';

/** War destroys buildings of a computer nation, in proportion also those that belong to foreigners. */
export function destroyNationBuildings(nation: Nation, destroyed: PerBuilding): Partial<Nation> {
  const { virtualBuildings, virtualBuildingsForeign, economyDirtyFlags } = nation;
  if (!virtualBuildings) return {};
  const standing = { ...virtualBuildings };
  const foreign = virtualBuildingsForeign && { ...virtualBuildingsForeign };
  for (const key in destroyed) {
    const id = key as BuildingId;
    const lost = destroyed[id] ?? 0;
    const before = standing[id];
    // A building that the nation has no entry for is not created by its loss.
    if (before === undefined || lost <= 0) continue;
    const left = Math.max(0, before - lost);
    standing[id] = left;
    const owned = foreign?.[id] ?? 0;
    if (foreign && owned > 0) {
      // Of 10 with 5 foreign, losing 4 takes 4 × 5 / 10 = 2 foreign ones. If more are lost than
      // stood, `left` is 0 and every foreign one goes.
      foreign[id] = owned - Math.min(owned, Math.round((lost * owned) / Math.max(1, left + lost)));
    }
  }
  return {
    virtualBuildings: standing,
    ...(foreign && { virtualBuildingsForeign: foreign }),
    economyDirtyFlags: {
      ...economyDirtyFlags,
      buildingsDirty: true,
      laborDirty: true,
      resourcesDirty: true,
      warDirty: true,
    },
  };
}
