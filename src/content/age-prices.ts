import {
  DEFAULT_DIFFICULTY,
  getBuildingCostGrowthFactor,
  getBuildingUpgradeCostMultiplier,
  getTechCostMultiplier,
} from './difficulty';

// Each age builds and learns dearer than the one before. At one price for all ages a country doubles its people every
// year to the end, and is through with history in two hours.
const BUILDING_COST_GROWTH = 1.5;
// What a country earns grows faster from the steam age on, and so does the price of what it learns.
const TECH_COST_SCALES = [1, 3, 7, 17, 40, 90, 230, 900, 2800, 4500];

// The harder levels have steep prices of their own: until an age is dearer still, nothing is added to them. With the
// surcharge on top nobody there would ever see the later ages.
function getSurcharge(scale: number, ownFactor: number, usualFactor: number): number {
  return Math.max(1, scale / Math.max(1, ownFactor / usualFactor));
}

/** Factor on the price of every building in a country of this era. Whoever pays no price of the level leaves it out. */
export function getBuildingCostScale(epoch: number, difficulty?: string): number {
  const growth = getBuildingCostGrowthFactor(difficulty) - 1;
  return getSurcharge(BUILDING_COST_GROWTH ** epoch, growth, getBuildingCostGrowthFactor(DEFAULT_DIFFICULTY) - 1);
}

/** Factor on the price of every upgrade in a country of this era. */
export function getUpgradeCostScale(epoch: number, difficulty?: string): number {
  const usual = getBuildingUpgradeCostMultiplier(DEFAULT_DIFFICULTY);
  return getSurcharge(BUILDING_COST_GROWTH ** epoch, getBuildingUpgradeCostMultiplier(difficulty), usual);
}

/** Factor on the price of the technologies of this era. */
export function getTechCostScale(epoch: number, difficulty?: string): number {
  const scale = TECH_COST_SCALES[epoch] ?? 1;
  return getSurcharge(scale, getTechCostMultiplier(difficulty), getTechCostMultiplier(DEFAULT_DIFFICULTY));
}
