import { getBuildingEffectiveConfig } from './building-upgrades';
import { getBuilding } from './buildings';
import type { BuildingDefinition, PerResource, ResourceId } from './records';
import { getResource } from './resources';

// Which buildings, levels of them and goods a country knows by its era and technologies.

export function isBuildingAvailable(
  building: BuildingDefinition | undefined,
  epoch: number,
  techsUnlocked: readonly string[],
): boolean {
  if (!building || building.epoch > epoch) return false;
  return !building.requiresTech || techsUnlocked.includes(building.requiresTech);
}

export function isResourceUnlocked(id: string, epoch: number, techs: readonly string[] = []): boolean {
  const resource = getResource(id);
  if (!resource) return false;
  if (resource.unlockTech !== undefined && !techs.includes(resource.unlockTech)) return false;
  return (resource.unlockEpoch ?? 0) <= epoch;
}

/** Whether people can ask for it: the country knows it and, where it matters what is made there, makes it. */
export function isResourceAvailable(
  id: string,
  epoch: number,
  techs: readonly string[] = [],
  produced?: ReadonlySet<string>,
): boolean {
  return (!produced || produced.has(id)) && isResourceUnlocked(id, epoch, techs);
}

export function filterUnlockedResources<T>(
  map: PerResource<T> | undefined,
  epoch: number,
  techs: readonly string[] = [],
): PerResource<T> {
  return Object.fromEntries(
    Object.entries(map ?? {}).filter(([id]) => isResourceUnlocked(id, epoch, techs)),
  ) as PerResource<T>;
}

interface UpgradeUnlock {
  unlocked: boolean;
  /** Inputs of the level that the country doesn't know yet. */
  missingResources: ResourceId[];
}

export function checkUpgradeLevelUnlocked(
  buildingId: string,
  level: number,
  epoch: number,
  techs: readonly string[] = [],
): UpgradeUnlock {
  const building = getBuilding(buildingId);
  const input = building ? getBuildingEffectiveConfig(building, level).input : {};
  const missingResources = (Object.keys(input) as ResourceId[]).filter((id) => !isResourceUnlocked(id, epoch, techs));
  return { unlocked: missingResources.length === 0, missingResources };
}
