/*
 * Works out what the next buildings of a kind cost. getPurchaseCost prices them one by one, puts
 * the country's modifier on each price and adds them up by resource; the modifier is worked out
 * once and holds for the whole purchase.
 */
import { applyCostModifier, calculateBuildingCost } from '../content/costs';
import { getBuildingCostBaseMultiplier, getBuildingCostGrowthFactor } from '../content/difficulty';
import type { BuildingDefinition, PerResource, ResourceId } from '../content/records';
import { toFiniteNumber } from '../platform/numbers';
import type { GameState } from '../state/game-state';

type Country = Pick<GameState, 'buildings' | 'modifiers' | 'difficulty'>;

/** What officials and ideologies add to a building's price, as a fraction. */
export function getBuildingCostModifier(
  { cat }: BuildingDefinition,
  { modifiers }: Pick<GameState, 'modifiers'>,
): number {
  const { officialEffects, ideologyRuleMods } = modifiers;
  const byCategory = ideologyRuleMods?.buildingCostMod ?? {};
  // The three shares are added, not multiplied: 0.1 from officials, -0.05 for the category and
  // 0.02 for all categories make 0.07.
  return (
    toFiniteNumber(officialEffects?.buildingCostMod) +
    toFiniteNumber(byCategory[cat]) +
    toFiniteNumber(byCategory._global)
  );
}

/**
 * Adds into the first record, which the caller has to own.
 */
function addCost(sum: PerResource, cost: PerResource): void {
  for (const key in cost) sum[key as ResourceId] = (sum[key as ResourceId] ?? 0) + (cost[key as ResourceId] ?? 0);
}

/** Each building makes the next one dearer. */
export function getPurchaseCost(building: BuildingDefinition, count: number, game: Country): PerResource {
  const standing = game.buildings[building.id] ?? 0;
  const growth = getBuildingCostGrowthFactor(game.difficulty);
  const multiplier = getBuildingCostBaseMultiplier(game.difficulty);
  const modifier = getBuildingCostModifier(building, game);
  const sum: PerResource = {};
  // With 4 standing and 3 wanted, the prices are those after 4, 5 and 6 buildings. A count of 0
  // gives an empty record.
  for (let index = 0; index < count; index += 1) {
    const cost = calculateBuildingCost(building.baseCost, standing + index, growth, multiplier);
    addCost(sum, applyCostModifier(cost, modifier, building.baseCost));
  }
  return sum;
}
