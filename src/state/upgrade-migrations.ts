import {
  countBuildingsAtOrAboveLevel,
  getBuildingLevelDistribution,
  getMaxUpgradeLevel,
} from '../content/building-upgrades';
import type { LevelCounts, PerBuilding } from '../content/records';
import { isPlainObject } from '../platform/records';
import type { SavePayload } from './save-format';
import { readCounts } from './saved-maps';

/** The highest whole number among the keys, or undefined. */
function highestKey(record: object): number | undefined {
  const keys = Object.keys(record).map(Number).filter(Number.isInteger);
  return keys.length > 0 ? Math.max(...keys) : undefined;
}

/** Whether a stored map still lists single buildings. */
export function isLegacyBuildingUpgradeFormat(stored: unknown, _buildings?: PerBuilding): boolean {
  if (!isPlainObject(stored)) return false;
  return Object.entries(stored).some(
    ([id, levels]) => isPlainObject(levels) && (highestKey(levels) ?? 0) > getMaxUpgradeLevel(id),
  );
}

/**
 * Old saves listed a level for each single building; now there is a count for each level.
 * A key above the highest level can only be the number of a building.
 */
export function migrateBuildingUpgrades(stored: unknown): PerBuilding<LevelCounts> {
  if (!isPlainObject(stored)) return {};
  const migrated: Record<string, LevelCounts> = {};
  for (const [id, value] of Object.entries(stored)) {
    // Assigned, this key would replace the record's prototype instead of naming a building.
    if (!isPlainObject(value) || id === '__proto__') continue;
    if ((highestKey(value) ?? 0) <= getMaxUpgradeLevel(id)) {
      migrated[id] = { ...value } as LevelCounts;
      continue;
    }
    const counts: LevelCounts = {};
    for (const level of Object.values(value)) {
      if (typeof level === 'number' && level > 0) counts[level] = (counts[level] ?? 0) + 1;
    }
    if (Object.keys(counts).length > 0) migrated[id] = counts;
  }
  return migrated as PerBuilding<LevelCounts>;
}

/** No more buildings may stand at a higher level than there are; the highest levels are kept first. */
export function restoreBuildingUpgrades({
  buildings,
  buildingUpgrades: stored,
}: SavePayload): PerBuilding<LevelCounts> {
  const counts = readCounts(buildings);
  const upgrades = isLegacyBuildingUpgradeFormat(stored) ? migrateBuildingUpgrades(stored) : (stored ?? {});
  const restored: Record<string, LevelCounts> = {};
  for (const [id, value] of Object.entries(upgrades)) {
    const levels = readCounts(value);
    const standing = counts[id] ?? 0;
    const upgraded = countBuildingsAtOrAboveLevel(1, standing, levels);
    if (upgraded > standing) {
      console.warn(
        `[Save Migration] Building upgrade inconsistency detected for ${id}: ${upgraded} upgrades > ${standing} buildings. Normalizing...`,
      );
    }
    const { 0: _plain, ...kept } = getBuildingLevelDistribution(id, standing, levels);
    const present = Object.entries(kept).filter(([, count]) => count > 0);
    if (present.length > 0) restored[id] = Object.fromEntries(present);
  }
  return restored as PerBuilding<LevelCounts>;
}
