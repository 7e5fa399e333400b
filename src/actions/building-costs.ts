import {
  BUILDING_UPGRADES,
  countBuildingsAtOrAboveLevel,
  getMaxUpgradeLevel,
  getUpgradeCost,
} from '../content/building-upgrades';
import { getBuilding, getBuildingName } from '../content/buildings';
import { getBuildingCostGrowthFactor, getBuildingUpgradeCostMultiplier } from '../content/difficulty';
import type { BuildingId, PerResource, ResourceId } from '../content/records';
import { getResourceName } from '../content/resources';
import { checkUpgradeLevelUnlocked } from '../content/unlocks';
import { sumValues } from '../platform/numbers';
import { getBuildingCostModifier, getPurchaseCost } from '../runtime/building-prices';
import { getSilverPrice, type Purchase, quote } from '../runtime/purchases';
import type { GameState } from '../state/game-state';

// What buildings cost, for the action that charges it and the screens that show it.

export { getBuildingCostModifier, getPurchaseCost };

type Country = Pick<GameState, 'buildings' | 'buildingUpgrades' | 'modifiers' | 'difficulty' | 'market' | 'resources'>;

export function quoteBuildings(id: BuildingId, count: number, game: Country): Purchase | null {
  const building = getBuilding(id);
  return building ? quote(game, getPurchaseCost(building, count, game)) : null;
}

/** Buildings at a level; what stands at no higher one stands at 0. */
export function countAtLevel(
  id: BuildingId,
  level: number,
  { buildings, buildingUpgrades }: Pick<GameState, 'buildings' | 'buildingUpgrades'>,
): number {
  const levels = buildingUpgrades[id] ?? {};
  if (level > 0) return levels[level] ?? 0;
  return Math.max(0, (buildings[id] ?? 0) - sumValues(levels));
}

/** The `index`th of several buildings that are raised to a level together. */
export function getUpgradePrice(id: BuildingId, level: number, index: number, game: Country): PerResource | null {
  const standing = countBuildingsAtOrAboveLevel(level, game.buildings[id] ?? 0, game.buildingUpgrades[id]);
  const cost = getUpgradeCost(id, level, standing + index, getBuildingCostGrowthFactor(game.difficulty));
  if (!cost) return null;
  const multiplier = getBuildingUpgradeCostMultiplier(game.difficulty);
  return Object.fromEntries(Object.entries(cost).map(([good, amount]) => [good, Math.ceil(amount * multiplier)]));
}

export function getLevelName(id: BuildingId, level: number): string {
  return BUILDING_UPGRADES[id]?.[level - 1]?.name ?? `等级${level}`;
}

interface UpgradeQuote extends Purchase {
  /** How many can be paid, of those asked for. */
  count: number;
}

type UpgradeAnswer = { ok: true; quote: UpgradeQuote } | { ok: false; reason: string };

/** What raising one building by a level costs, or why it can't be done. */
export function quoteUpgrade(
  id: BuildingId,
  fromLevel: number,
  game: Country & Pick<GameState, 'epoch' | 'techsUnlocked'>,
): UpgradeAnswer {
  const refuse = (reason: string): UpgradeAnswer => ({ ok: false, reason });
  const building = getBuilding(id);
  if (!building) return refuse('未找到该建筑。');
  if (!((game.buildings[id] ?? 0) > 0)) return refuse('没有该建筑。');
  if (fromLevel >= getMaxUpgradeLevel(id)) return refuse(`${building.name} 已达最高等级。`);
  const locked = describeLockedInputs(id, fromLevel + 1, game);
  if (locked) return refuse(locked);
  if (countAtLevel(id, fromLevel, game) <= 0) return refuse(`没有等级 ${fromLevel} 的 ${building.name} 可升级。`);
  const cost = getUpgradePrice(id, fromLevel + 1, 0, game);
  if (!cost) return refuse('无法获取升级费用。');
  const price = quote(game, cost);
  if (price.missing === 'goods') return refuse(`市场资源不足，无法升级 ${building.name}。`);
  if (price.missing === 'silver') {
    return refuse(`银币不足，升级 ${building.name} 需要 ${Math.ceil(price.silver)} 银币。`);
  }
  return { ok: true, quote: { ...price, count: 1 } };
}

/**
 * What raising several buildings by a level costs together, each one more than the last. `count` is how many of them
 * the country can pay, and the cost is theirs; `missing` tells what the next one lacks.
 */
export function quoteBatchUpgrade(id: BuildingId, fromLevel: number, wanted: number, game: Country): UpgradeQuote {
  const cost: PerResource = {};
  const batch: UpgradeQuote = { cost, silver: 0, missingGoods: [], count: 0 };
  while (batch.count < wanted) {
    const next = getUpgradePrice(id, fromLevel + 1, batch.count, game);
    if (!next) break;
    const goods = (Object.keys(next) as ResourceId[]).filter((good) => good !== 'silver');
    const silver = batch.silver + getSilverPrice(game, next);
    batch.missingGoods = goods.filter((good) => (cost[good] ?? 0) + (next[good] ?? 0) > (game.resources[good] ?? 0));
    if (batch.missingGoods.length > 0) return { ...batch, missing: 'goods' };
    if (silver > (game.resources.silver ?? 0)) return { ...batch, missing: 'silver' };
    for (const good of goods) cost[good] = (cost[good] ?? 0) + (next[good] ?? 0);
    batch.silver = silver;
    batch.count += 1;
  }
  return batch;
}

export function describeLockedInputs(
  id: BuildingId,
  level: number,
  { epoch, techsUnlocked }: Pick<GameState, 'epoch' | 'techsUnlocked'>,
): string | null {
  const { unlocked, missingResources } = checkUpgradeLevelUnlocked(id, level, epoch, techsUnlocked);
  if (unlocked) return null;
  const names = missingResources.map(getResourceName);
  return `⚠️ 无法升级 ${getBuildingName(id)}：需要的输入资源（${names.join('、')}）尚未解锁。`;
}
