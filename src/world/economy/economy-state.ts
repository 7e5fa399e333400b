import type { DifficultyId } from '../../content/records';
import { toFiniteNumber } from '../../platform/numbers';
import type { GrowthRemainders, Nation, ResourceAmounts } from '../records';
import { type GoodsList, listResourceBias } from './prices';

/** Tuning of the computer nations' economy. Lists by era start with era 0. */
export const AI_NATION_CONFIG = {
  /** Days between two growth steps. */
  growth: { updateInterval: 10 },
  wealth: {
    perCapitaCaps: [120, 180, 280, 420, 640, 960, 1440, 2160, 3240, 4860],
    targetPerCapita: [12, 18, 28, 42, 64, 96, 144, 216, 324, 486],
    /** The state's usual share of a nation's wealth, and how fast it gets there in a day. */
    budgetRatio: 0.22,
    budgetRecoveryRate: 0.02,
  },
  resources: {
    baseInventoryTarget: 500,
    baseProductionRate: 5,
    baseConsumptionRate: 5,
    warConsumptionMultiplier: 1.3,
    /** Bounds of a stock, in targets. */
    minInventoryRatio: 0.2,
    maxInventoryRatio: 3,
    /** Days of a good's cycle. */
    cyclePeriodMin: 600,
    cyclePeriodMax: 800,
    trendAmplitude: 0.35,
  },
} as const;

/** From a list by era, which starts with era 0; later eras than it has keep its last figure. */
export const ofEra = (figures: readonly number[], epoch: number): number =>
  figures[Math.min(Math.max(0, epoch), figures.length - 1)] ?? 0;

/** Largest wealth a head. */
export function getPerCapitaWealthCap(epoch: number): number {
  return ofEra(AI_NATION_CONFIG.wealth.perCapitaCaps, epoch);
}

/** Ordinary wealth and output a head. */
export function getTargetPerCapitaWealth(epoch: number): number {
  return ofEra(AI_NATION_CONFIG.wealth.targetPerCapita, epoch);
}

const BASE_POPULATIONS = [20, 40, 80, 160, 300, 500, 800];

/** What the land of a nation of this era supports before anything is known about it. */
function getDefaultBasePopulation(epoch: number): number {
  return BASE_POPULATIONS[Math.max(0, epoch)] ?? 800;
}

interface EconomyFigures {
  population: number;
  wealth: number;
  epoch: number;
  basePopulation: number;
  baseWealth: number;
  inventory: ResourceAmounts;
  budget: number;
  developmentRate: number;
  /** -1: never. */
  lastGrowthTick: number;
  lastEpochUpgradeTick: number;
  isAtWar: boolean;
  resourceBias: Readonly<ResourceAmounts>;
  growthRemainders: GrowthRemainders;
}

/** Working copy of one nation's core economy for one day. A stored 0 counts as missing, except for the growth day. */
export class AIEconomyState implements EconomyFigures {
  population: number;
  wealth: number;
  epoch: number;
  basePopulation: number;
  baseWealth: number;
  inventory: ResourceAmounts;
  budget: number;
  developmentRate: number;
  lastGrowthTick: number;
  lastEpochUpgradeTick: number;
  isAtWar: boolean;
  resourceBias: Readonly<ResourceAmounts>;
  growthRemainders: GrowthRemainders;
  #biases: Readonly<GoodsList> | undefined;

  constructor(figures: Partial<EconomyFigures> = {}) {
    this.population = figures.population || 100;
    this.wealth = figures.wealth || 1000;
    this.epoch = figures.epoch || 0;
    this.basePopulation = figures.basePopulation || getDefaultBasePopulation(this.epoch);
    this.baseWealth = figures.baseWealth || this.wealth;
    this.inventory = figures.inventory ?? {};
    this.budget = figures.budget || this.wealth * AI_NATION_CONFIG.wealth.budgetRatio;
    this.developmentRate = figures.developmentRate || 1;
    this.lastGrowthTick = Math.max(-1, toFiniteNumber(figures.lastGrowthTick, -1));
    this.lastEpochUpgradeTick = figures.lastEpochUpgradeTick || 0;
    this.isAtWar = figures.isAtWar ?? false;
    this.resourceBias = figures.resourceBias ?? {};
    this.growthRemainders = figures.growthRemainders ?? { population: 0, wealth: 0 };
  }

  static fromLegacyFormat(nation: Nation): AIEconomyState {
    const traits = nation.economyTraits;
    return new AIEconomyState({
      population: nation.population,
      wealth: nation.wealth,
      epoch: nation.epoch,
      basePopulation: traits?.ownBasePopulation,
      baseWealth: traits?.ownBaseWealth,
      inventory: nation.inventory,
      budget: nation.budget,
      developmentRate: traits?.developmentRate,
      lastGrowthTick: traits?.lastGrowthTick,
      lastEpochUpgradeTick: nation._lastEpochUpgradeTick,
      isAtWar: nation.isAtWar,
      resourceBias: traits?.resourceBias,
      growthRemainders: traits?.growthRemainders,
    });
  }

  /** The bias for each good, in the order of `RESOURCE_IDS`. */
  get biases(): Readonly<GoodsList> {
    this.#biases ??= listResourceBias(this.resourceBias);
    return this.#biases;
  }

  validate(): { isValid: boolean; errors: string[] } {
    const errors: string[] = [];
    if (!(Number.isFinite(this.population) && this.population >= 1)) errors.push('Invalid population');
    if (!(Number.isFinite(this.wealth) && this.wealth >= 0)) errors.push('Invalid wealth');
    if (!(Number.isFinite(this.epoch) && this.epoch >= 0)) errors.push('Invalid epoch');
    return { isValid: errors.length === 0, errors };
  }

  /** Writes these figures into a record. The traits are these six; whatever else the nation had there is dropped. */
  writeTo(next: Nation): Nation {
    next.population = this.population;
    next.wealth = this.wealth;
    next.epoch = this.epoch;
    next.budget = this.budget;
    next.inventory = this.inventory;
    next.economyTraits = {
      ownBasePopulation: this.basePopulation,
      ownBaseWealth: this.baseWealth,
      developmentRate: this.developmentRate,
      lastGrowthTick: this.lastGrowthTick,
      resourceBias: this.resourceBias,
      growthRemainders: this.growthRemainders,
    };
    next._lastEpochUpgradeTick = this.lastEpochUpgradeTick;
    return next;
  }
}

/** The player and the rules of the game, as far as they bear on the other nations. */
export interface EconomySurroundings {
  /** The nation's own era. */
  epoch: number;
  difficulty: DifficultyId;
  playerPopulation: number;
}
