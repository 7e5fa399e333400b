/*
 * Answers every question about a difficulty level from one table, by the id that a game carries.
 * All readers go through getDifficultyConfig, which swaps a missing or unknown id for the default
 * level, so none of them has to check the id. Plain figures are read by getters built from one
 * template, while the functions further down apply a figure to a given amount, chance or day.
 * Nothing is stored between calls.
 */
import { DIFFICULTY_CONFIG } from './difficulty-levels';
import type { DifficultyId, DifficultyLevel, PerBuilding } from './records';

export { DIFFICULTY_CONFIG };

/**
 * The check refuses an id that isn't a DifficultyId, yet each entry keeps its exact value as its
 * type.
 */
export const DIFFICULTY_LEVELS = {
  VERY_EASY: 'very_easy',
  EASY: 'easy',
  NORMAL: 'normal',
  HARD: 'hard',
  VERY_HARD: 'very_hard',
  EXTREME: 'extreme',
} as const satisfies Record<string, DifficultyId>;

/**
 * Also the yardstick in age-prices.ts, where the surcharge of each age is measured against this
 * level's factors. Another default would shift those prices on the other levels too.
 */
export const DEFAULT_DIFFICULTY: DifficultyId = DIFFICULTY_LEVELS.EASY;

/** An id from an old or foreign save that names no level reads the default one. */
export function getDifficultyConfig(id?: string): DifficultyLevel {
  // Only the table's own keys count. With the in operator, an id such as "toString" would pass as
  // a level.
  const known = id !== undefined && Object.hasOwn(DIFFICULTY_CONFIG, id);
  return DIFFICULTY_CONFIG[known ? (id as DifficultyId) : DEFAULT_DIFFICULTY];
}

export function getDifficultyOptions(): Pick<DifficultyLevel, 'id' | 'name' | 'description' | 'icon'>[] {
  return Object.values(DIFFICULTY_CONFIG).map(({ id, name, description, icon }) => ({ id, name, description, icon }));
}

/**
 * The names of those fields that hold a number. Asking read for a text or a map of buildings
 * therefore doesn't compile.
 */
type Figure = { [K in keyof DifficultyLevel]: DifficultyLevel[K] extends number ? K : never }[keyof DifficultyLevel];

/**
 * The table is looked up at each call and not when the getter is made, so one getter serves all
 * levels.
 */
const read =
  (figure: Figure) =>
  (id?: string): number =>
    getDifficultyConfig(id)[figure];

export const getSatisfactionThreshold = read('satisfactionThreshold');
export const getAIMinWarEpoch = read('aiMinWarEpoch');
export const getAIMilitaryCooldownBonus = read('aiMilitaryCooldownBonus');
export const getStabilityDampeningBonus = read('stabilityDampeningBonus');
export const getBuildingCostGrowthFactor = read('buildingCostGrowthFactor');
export const getInventoryTargetDaysMultiplier = read('inventoryTargetDaysMultiplier');
export const getStartingSilverMultiplier = read('startingSilverMultiplier');
export const getAIDevelopmentMultiplier = read('aiDevelopmentMultiplier');
export const getBuildingCostBaseMultiplier = read('buildingCostBaseMultiplier');
export const getTechCostMultiplier = read('techCostMultiplier');
export const getPopulationGrowthMultiplier = read('populationGrowthMultiplier');
export const getBuildingUpgradeCostMultiplier = read('buildingUpgradeCostMultiplier');
export const getArmyMaintenanceMultiplier = read('armyMaintenanceMultiplier');
export const getMaxConsumptionMultiplierBonus = read('maxConsumptionMultiplierBonus');
export const getVassalIndependenceMultiplier = read('vassalIndependenceMultiplier');
export const getAIMilitaryStrengthMultiplier = read('aiMilitaryStrengthMultiplier');
export const getRelationDailyDriftRate = read('relationDailyDriftRate');
export const getAllyColdEventCooldown = read('allyColdEventCooldown');
export const getAllyColdEventChance = read('allyColdEventChance');
export const getAIGrowthRateMultiplier = read('aiGrowthRateMultiplier');
export const getAIPopulationCapMultiplier = read('aiPopulationCapMultiplier');
export const getAIPopulationFloorMultiplier = read('aiPopulationFloorMultiplier');
export const getAIWealthCapMultiplier = read('aiWealthCapMultiplier');
export const getAIWealthFloorMultiplier = read('aiWealthFloorMultiplier');

export function getRelationChangeMultipliers(id?: string): { good: number; bad: number } {
  const { goodRelationChangeMultiplier: good, badRelationChangeMultiplier: bad } = getDifficultyConfig(id);
  return { good, bad };
}

/**
 * Hands out the table's own object: copy it before changing it, or later games on this level start
 * with the change.
 */
export function getInitialBuildings(id?: string): PerBuilding {
  return getDifficultyConfig(id).initialBuildings;
}

/**
 * Growth and decay have separate factors. A change of 0 takes the decay branch and stays 0.
 */
export function scaleOrganizationChange(change: number, id?: string): number {
  const { organizationGrowthMultiplier, organizationDecayMultiplier } = getDifficultyConfig(id);
  return change * (change > 0 ? organizationGrowthMultiplier : organizationDecayMultiplier);
}

/**
 * The level's figure is a factor on the chance passed in, despite its name.
 */
export function scaleWarDeclarationChance(chance: number, id?: string): number {
  return chance * getDifficultyConfig(id).aiWarDeclarationChance;
}

export function scaleMilitaryActionChance(chance: number, id?: string): number {
  return chance * getDifficultyConfig(id).aiMilitaryActionChance;
}

/**
 * Rounded down, so small damage can vanish: 1 at a factor of 0.8 becomes 0.
 */
export function scaleRaidDamage(amount: number, id?: string): number {
  return Math.floor(amount * getDifficultyConfig(id).raidDamageMultiplier);
}

export function scaleRaidPopulationLoss(loss: number, id?: string): number {
  return Math.floor(loss * getDifficultyConfig(id).raidPopulationLossMultiplier);
}

/**
 * The period's own number is already outside: with 100, day 99 is the last one covered.
 */
export function isInNewGameGracePeriod(day: number, id?: string): boolean {
  return day < getDifficultyConfig(id).newGameGracePeriod;
}
