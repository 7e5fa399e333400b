import { clampFinite } from '../platform/numbers';
import { DIFFICULTY_CONFIG } from './difficulty-levels';
import type { DifficultyId, DifficultyLevel, PerBuilding } from './records';

export { DIFFICULTY_CONFIG };

export const DIFFICULTY_LEVELS = {
  VERY_EASY: 'very_easy',
  EASY: 'easy',
  NORMAL: 'normal',
  HARD: 'hard',
  VERY_HARD: 'very_hard',
  EXTREME: 'extreme',
} as const satisfies Record<string, DifficultyId>;

export const DEFAULT_DIFFICULTY: DifficultyId = DIFFICULTY_LEVELS.EASY;

/** An id from an old or foreign save that names no level reads the default one. */
export function getDifficultyConfig(id?: string): DifficultyLevel {
  const known = id !== undefined && Object.hasOwn(DIFFICULTY_CONFIG, id);
  return DIFFICULTY_CONFIG[known ? (id as DifficultyId) : DEFAULT_DIFFICULTY];
}

export function getDifficultyOptions(): Pick<DifficultyLevel, 'id' | 'name' | 'description' | 'icon'>[] {
  return Object.values(DIFFICULTY_CONFIG).map(({ id, name, description, icon }) => ({ id, name, description, icon }));
}

type Figure = {
  [K in keyof DifficultyLevel]: DifficultyLevel[K] extends number | undefined ? K : never;
}[keyof DifficultyLevel];

const read =
  (figure: Figure & keyof DifficultyLevel, fallback = 0) =>
  (id?: string): number =>
    (getDifficultyConfig(id)[figure] as number | undefined) ?? fallback;

export const getSatisfactionThreshold = read('satisfactionThreshold');
export const getAIMinWarEpoch = read('aiMinWarEpoch');
export const getAIMilitaryCooldownBonus = read('aiMilitaryCooldownBonus');
export const getStabilityDampeningBonus = read('stabilityDampeningBonus');
export const getBuildingCostGrowthFactor = read('buildingCostGrowthFactor', 1.15);
export const getInventoryTargetDaysMultiplier = read('inventoryTargetDaysMultiplier', 1);
export const getStartingSilverMultiplier = read('startingSilverMultiplier', 1);
export const getAIDevelopmentMultiplier = read('aiDevelopmentMultiplier', 1);
export const getBuildingCostBaseMultiplier = read('buildingCostBaseMultiplier', 1);
export const getTechCostMultiplier = read('techCostMultiplier', 1);
export const getPopulationGrowthMultiplier = read('populationGrowthMultiplier', 1);
export const getBuildingUpgradeCostMultiplier = read('buildingUpgradeCostMultiplier', 1);
export const getArmyMaintenanceMultiplier = read('armyMaintenanceMultiplier', 1);
export const getMaxConsumptionMultiplierBonus = read('maxConsumptionMultiplierBonus');
export const getVassalIndependenceMultiplier = read('vassalIndependenceMultiplier', 1);
export const getAIMilitaryStrengthMultiplier = read('aiMilitaryStrengthMultiplier', 1);
export const getRelationDailyDriftRate = read('relationDailyDriftRate', 0.02);
export const getAllyColdEventCooldown = read('allyColdEventCooldown', 60);
export const getAllyColdEventChance = read('allyColdEventChance', 0.004);
export const getAIPopulationCapMultiplier = read('aiPopulationCapMultiplier', 2.5);
export const getAIPopulationFloorMultiplier = read('aiPopulationFloorMultiplier', 0.4);
export const getAIWealthCapMultiplier = read('aiWealthCapMultiplier', 1.5);
export const getAIWealthFloorMultiplier = read('aiWealthFloorMultiplier', 0.3);

export function getAIGrowthRateMultiplier(id?: string): number {
  return clampFinite(getDifficultyConfig(id).aiGrowthRateMultiplier, 0.5, 2, 1);
}

export function getRelationChangeMultipliers(id?: string): { good: number; bad: number } {
  const { goodRelationChangeMultiplier: good = 1, badRelationChangeMultiplier: bad = 1 } = getDifficultyConfig(id);
  return { good, bad };
}

export function getInitialBuildings(id?: string): PerBuilding {
  return getDifficultyConfig(id).initialBuildings ?? {};
}

export function scaleOrganizationChange(change: number, id?: string): number {
  const { organizationGrowthMultiplier, organizationDecayMultiplier } = getDifficultyConfig(id);
  return change * (change > 0 ? organizationGrowthMultiplier : organizationDecayMultiplier);
}

export function scaleWarDeclarationChance(chance: number, id?: string): number {
  return chance * getDifficultyConfig(id).aiWarDeclarationChance;
}

export function scaleMilitaryActionChance(chance: number, id?: string): number {
  return chance * getDifficultyConfig(id).aiMilitaryActionChance;
}

export function scaleRaidDamage(amount: number, id?: string): number {
  return Math.floor(amount * getDifficultyConfig(id).raidDamageMultiplier);
}

export function scaleRaidPopulationLoss(loss: number, id?: string): number {
  return Math.floor(loss * getDifficultyConfig(id).raidPopulationLossMultiplier);
}

export function isInNewGameGracePeriod(day: number, id?: string): boolean {
  return day < getDifficultyConfig(id).newGameGracePeriod;
}
