import type { PerResource, PerStratum } from '../content/records';
import { clampFinite, sanitizeAmount, toFiniteNumber } from '../platform/numbers';
import { getAIBudgetRatio } from './economy/legacy';
import type { ForeignPowerProfile, Nation } from './records';

// How big a nation is against the player. The first day on which they meet fits its people and silver to the player's.

/** The player's country as far as other nations measure themselves by it. */
export interface PlayerMeasure {
  population: number;
  /** Silver, as `estimatePlayerWealth` has it. */
  wealth: number;
  epoch: number;
}

/** The treasury and a part of what the people own. */
export function estimatePlayerWealth(resources: PerResource, classWealth: PerStratum = {}): number {
  let owned = 0;
  for (const id in classWealth) owned += sanitizeAmount(classWealth[id as keyof PerStratum]);
  return Math.max(100, Math.round(toFiniteNumber(resources.silver) + 0.35 * owned));
}

/** Completes a nation's measure, and on its first day the nation. Changes the record. */
export function measureForeignPower(nation: Nation, player: PlayerMeasure, tick: number): void {
  const power = completeProfile(nation);
  nation.foreignPower = power;
  if (!power.initializedAtTick) fitToPlayer(nation, power, player, tick);
}

type CompleteProfile = ForeignPowerProfile &
  Required<Pick<ForeignPowerProfile, 'appearEpoch' | 'populationFactor' | 'wealthFactor'>>;

/** The record itself when nothing is missing, as on almost every day. */
function completeProfile(nation: Nation): CompleteProfile {
  const stored = nation.foreignPower;
  const volatility = clampFinite(stored?.volatility ?? nation.marketVolatility, 0.1, 0.9, 0.3);
  const isComplete =
    stored !== undefined &&
    stored.volatility === volatility &&
    stored.baseRating !== undefined &&
    stored.appearEpoch !== undefined &&
    stored.populationFactor !== undefined &&
    stored.wealthFactor !== undefined;
  if (isComplete) return stored as CompleteProfile;

  const reference = toFiniteNumber(nation.wealthTemplate, toFiniteNumber(nation.wealth, 800));
  const baseRating = stored?.baseRating ?? Math.max(0.4, reference / 800);
  const appearEpoch = stored?.appearEpoch ?? nation.appearEpoch ?? 0;
  const farming = nation.culturalTraits?.agriculturalFocus ? 1.15 : 1;
  return {
    ...stored,
    baseRating,
    volatility,
    appearEpoch,
    populationFactor: stored?.populationFactor ?? clampFinite(baseRating * farming, 0.6, 2.5),
    wealthFactor: stored?.wealthFactor ?? clampFinite(baseRating * (1 + 0.05 * Math.max(0, appearEpoch)), 0.5, 3.5),
  };
}

/** Most nations are smaller than the player or alike, a few are giants. */
function drawSize(): number {
  const kind = Math.random();
  if (kind < 0.3) return 0.3 + 0.6 * Math.random();
  if (kind < 0.6) return 0.9 + 0.6 * Math.random();
  return kind < 0.85 ? 1.5 + 1.5 * Math.random() : 3 + 7 * Math.random();
}

function fitToPlayer(nation: Nation, power: CompleteProfile, player: PlayerMeasure, tick: number): void {
  const size = (1 + 0.08 * Math.max(0, player.epoch - power.appearEpoch)) * drawSize();
  const populationFactor = clampFinite(power.populationFactor * size, 0.3, 10);
  const wealthFactor = clampFinite(power.wealthFactor * size, 0.3, 10);
  const population = Math.max(3, Math.round(player.population * populationFactor));
  const wealth = Math.max(100, Math.round(player.wealth * wealthFactor));
  const budgetRatio = getAIBudgetRatio({
    wealth,
    population,
    epoch: nation.epoch ?? player.epoch,
    isAtWar: false,
    aggression: nation.aggression ?? 0.3,
    capacityUsage: 0.55,
    developmentRate: nation.economyTraits?.developmentRate ?? 1,
  });
  nation.population = population;
  nation.wealth = wealth;
  nation.wealthLastYear = undefined;
  nation.budget = Math.max(50, wealth * budgetRatio);
  nation.wealthTemplate ??= wealth;
  nation.economyTraits = { ...nation.economyTraits, ownBasePopulation: population, ownBaseWealth: wealth };
  nation.foreignPower = {
    ...power,
    populationFactor,
    wealthFactor,
    initializedAtTick: tick,
    playerSnapshot: { population: player.population, wealth: player.wealth },
  };
}
