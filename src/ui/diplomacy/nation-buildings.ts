/*
 * Merges a nation's own building counts with the player's investments there and sorts them into
 * four categories. Investments are summed per building first, then each id from either source is
 * looked up, split into local and foreign, and added to its group. The groups are sorted last,
 * once they are full.
 */
import { getBuilding } from '../../content/buildings';
import type { BuildingId } from '../../content/records';
import type { BuildingCategory, Nation, OverseasInvestment } from '../../world/records';

interface NationBuilding {
  id: string;
  name: string;
  local: number;
  /** Owned from abroad, the player's country included. */
  foreign: number;
}

interface BuildingGroup {
  total: number;
  foreign: number;
  /** The most frequent first. */
  buildings: NationBuilding[];
}

type Groups = Record<BuildingCategory, BuildingGroup>;

/** What stands in a nation, by kind; undefined while nobody knows. */
export function summarizeBuildings(
  { id: nationId, virtualBuildings, virtualBuildingsForeign = {} }: Nation,
  investments: readonly OverseasInvestment[],
): Groups | undefined {
  const ours: Partial<Record<BuildingId, number>> = {};
  for (const { targetNationId, status, buildingId, count = 1 } of investments) {
    if (targetNationId === nationId && status === 'operating') ours[buildingId] = (ours[buildingId] ?? 0) + count;
  }
  // Only silence from both sources counts as unknown: a virtualBuildings that is present but empty
  // still gives four empty groups.
  if (!virtualBuildings && Object.keys(ours).length === 0) return undefined;

  // A function rather than a constant, so that each category gets an array of its own to push
  // into.
  const empty = (): BuildingGroup => ({ total: 0, foreign: 0, buildings: [] });
  const groups: Groups = { gather: empty(), industry: empty(), civic: empty(), military: empty() };
  for (const id of Object.keys({ ...virtualBuildings, ...ours }) as BuildingId[]) {
    const building = getBuilding(id);
    const standing = virtualBuildings?.[id] ?? 0;
    if (!building || (standing <= 0 && !ours[id])) continue;
    const abroad = virtualBuildingsForeign[id] ?? 0;
    // The standing count includes the foreign ones, so they come off here. With 5 standing, 2 of
    // them foreign, and 2 more from investments, local is 3, foreign 4 and the total grows by 7.
    const local = Math.max(0, standing - abroad);
    const foreign = abroad + (ours[id] ?? 0);
    const group = groups[building.cat];
    group.total += local + foreign;
    group.foreign += foreign;
    group.buildings.push({ id, name: building.name, local, foreign });
  }
  for (const { buildings } of Object.values(groups)) {
    buildings.sort((a, b) => b.local + b.foreign - a.local - a.foreign);
  }
  return groups;
}
