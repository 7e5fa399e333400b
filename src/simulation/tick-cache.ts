import { getBuildingLevelDistribution } from '../content/building-upgrades';
import type { BuildingId, LevelCounts, PerBuilding } from '../content/records';

/** Values that hold for one day. */
export class TickCache {
  private readonly values = new Map<string, unknown>();
  private lastTick = -1;

  getOrCompute<T>(tick: number, key: string, compute: () => T): T {
    this.turnTo(tick);
    if (!this.values.has(key)) this.values.set(key, compute());
    return this.values.get(key) as T;
  }

  get(tick: number, key: string): unknown {
    this.turnTo(tick);
    return this.values.get(key);
  }

  set(tick: number, key: string, value: unknown): void {
    this.turnTo(tick);
    this.values.set(key, value);
  }

  clear(): void {
    this.values.clear();
    this.lastTick = -1;
  }

  private turnTo(tick: number): void {
    if (tick === this.lastTick) return;
    this.values.clear();
    this.lastTick = tick;
  }
}

export const tickCache = new TickCache();

interface BuildingLevelCounts {
  levelCounts: LevelCounts;
  /** Level 0 included. */
  fullLevelCounts: LevelCounts;
  upgradedCount: number;
  level0Count: number;
  hasUpgrades: boolean;
}

/** For the count that was asked about last: within a day it rarely changes. */
const levelCounts = new Map<BuildingId, BuildingLevelCounts & { count: number }>();
let levelCountsTick = -1;
const NO_UPGRADES: LevelCounts = {};

/** A failed day is repeated under the same number: a new call must not see the old one's answers. */
export function clearTickCaches(): void {
  tickCache.clear();
  levelCounts.clear();
  levelCountsTick = -1;
}

/** How the buildings of a kind divide over their levels; the highest levels are served first. */
export function getBuildingLevelCounts(
  tick: number,
  buildingId: BuildingId,
  buildingUpgrades: PerBuilding<LevelCounts>,
  count: number,
): BuildingLevelCounts {
  if (tick !== levelCountsTick) {
    levelCounts.clear();
    levelCountsTick = tick;
  }
  const stored = buildingUpgrades[buildingId];
  const known = levelCounts.get(buildingId);
  if (known?.count === count) return known;

  const fullLevelCounts = getBuildingLevelDistribution(buildingId, count, stored);
  const level0Count = fullLevelCounts[0] ?? 0;
  const upgradedCount = count - level0Count;
  const answer = {
    count,
    levelCounts: stored ?? NO_UPGRADES,
    fullLevelCounts,
    upgradedCount,
    level0Count,
    hasUpgrades: upgradedCount > 0,
  };
  levelCounts.set(buildingId, answer);
  return answer;
}
