import type { BuildingDefinition, BuildingId, EffectiveBuildingConfig, LevelCounts, PerResource } from './records';
import { BUILDING_UPGRADES } from './upgrade-table';

export { BUILDING_UPGRADES };

const NOTHING = {};

function createConfig(building: BuildingDefinition, level: number): EffectiveBuildingConfig {
  const { name, input = NOTHING, output, jobs = NOTHING, owner } = building;
  const upgrade = level > 0 ? BUILDING_UPGRADES[building.id]?.[level - 1] : undefined;
  if (!upgrade) return { name, input, output, jobs, owner };
  return { name: upgrade.name, input: upgrade.input, output: upgrade.output, jobs: upgrade.jobs, owner };
}

/** By level, made when first asked for: a day asks thousands of times. */
const configs = new WeakMap<BuildingDefinition, EffectiveBuildingConfig[]>();

/** What a building is at a level. A level that it doesn't have is the building itself. */
export function getBuildingEffectiveConfig(building: BuildingDefinition, level = 0): EffectiveBuildingConfig {
  let levels = configs.get(building);
  if (!levels) {
    levels = [];
    configs.set(building, levels);
  }
  levels[level] ??= createConfig(building, level);
  return levels[level];
}

const MAX_LEVELS: ReadonlyMap<string, number> = new Map(
  Object.entries(BUILDING_UPGRADES).map(([id, levels]) => [id, levels.length]),
);

export function getMaxUpgradeLevel(id: string): number {
  return MAX_LEVELS.get(id) ?? 0;
}

/** How much dearer the next building or upgrade is after so many. */
export function getCostGrowth(owned: number, growthFactor: number): number {
  return 1 + Math.max(0, growthFactor - 1) * owned ** 0.9;
}

/** What one more upgrade to this level costs, or undefined when there is no such level. */
export function getUpgradeCost(
  id: BuildingId,
  targetLevel: number,
  upgradedCount = 0,
  growthFactor = 1.15,
): PerResource | undefined {
  const cost = BUILDING_UPGRADES[id]?.[targetLevel - 1]?.cost;
  if (!cost || upgradedCount <= 0) return cost;
  const growth = getCostGrowth(upgradedCount, growthFactor);
  return Object.fromEntries(Object.entries(cost).map(([good, amount]) => [good, Math.ceil(amount * growth)]));
}

/** Buildings by level, level 0 included. Where more are recorded than stand, the highest levels keep theirs. */
export function getBuildingLevelDistribution(id: string, count: number, levels: LevelCounts = NOTHING): LevelCounts {
  const distribution: LevelCounts = {};
  for (let level = 0; level <= getMaxUpgradeLevel(id); level += 1) distribution[level] = 0;
  let left = Math.max(0, count);
  const recorded = Object.keys(levels)
    .map(Number)
    .filter((level) => Number.isInteger(level) && level > 0 && (levels[level] ?? 0) > 0)
    .sort((one, other) => other - one);
  for (const level of recorded) {
    const here = Math.min(left, levels[level] ?? 0);
    distribution[level] = here;
    left -= here;
  }
  distribution[0] = left;
  return distribution;
}

export function countBuildingsAtOrAboveLevel(level: number, _total: number, levels: LevelCounts = {}): number {
  let count = 0;
  for (const [key, standing] of Object.entries(levels)) {
    const at = Number(key);
    if (Number.isInteger(at) && at >= level && standing > 0) count += standing;
  }
  return count;
}

export function hasBuildingUpgrades(id: string): boolean {
  return getMaxUpgradeLevel(id) > 0;
}
