/*
 * Fits the economy of nations from old saves to the present model, working on an AIEconomyState
 * that is changed in place. migrateLegacyNationEconomy builds such a state, raises it to its
 * minimums, checks it and returns a nation with first, simple accounts. normalizeLegacyOutliers
 * takes a state and its surroundings and cuts excess in bounded steps, so a far too large nation
 * needs several calls to come down. Both limit the budget by the share from getAIBudgetRatio,
 * which is why they settle population and wealth first.
 */
import { debugError } from '../../platform/debug';
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import type { AIEconomyMetrics, Nation } from '../records';
import {
  AIEconomyState,
  type EconomySurroundings,
  getPerCapitaWealthCap,
  getTargetPerCapitaWealth,
} from './economy-state';
import { calculateCarryingCapacity, getPopulationCeiling } from './population';

// Nations of older saves can be far larger or richer than this economy makes them, and lack what it reckons with.

interface BudgetQuestion {
  wealth?: number;
  population?: number;
  epoch?: number;
  isAtWar?: boolean;
  aggression?: number;
  /** Population by carrying capacity. */
  capacityUsage?: number;
  developmentRate?: number;
}

/** The share of a nation's wealth that its state holds, 0.12 to 0.42. */
export function getAIBudgetRatio(question: BudgetQuestion): number {
  const { wealth = 0, population = 0, epoch = 0, isAtWar = false } = question;
  const { aggression = 0.3, capacityUsage = 0.6, developmentRate = 1 } = question;
  // Starts at 0.16 and adds or takes one term for each circumstance. The default usage and
  // aggression lie below their thresholds and so add nothing. The deduction for poverty ends at a
  // wealth of 32 per head: in era 2, at peace, 16,000 wealth for 1,000 people gives 0.16 + 0.03 -
  // 0.04 = 0.15.
  const ratio =
    0.16 +
    Math.min(0.08, 0.015 * epoch) +
    (isAtWar ? 0.08 : 0) +
    0.18 * Math.max(0, capacityUsage - 0.82) +
    0.05 * Math.max(0, aggression - 0.45) -
    Math.max(0, 0.08 - (0.0025 * wealth) / Math.max(1, population)) -
    0.04 * Math.max(0, 1 - developmentRate);
  return clampFinite(ratio, 0.12, 0.42);
}

/** The state never hoards more than a little over its share. */
function getLargestBudget(wealth: number, ratio: number): number {
  return wealth * Math.min(0.5, ratio + 0.08);
}

/**
 * Changes the state it is given. The order matters: base wealth reads the rounded population and
 * wealth, and the budget reads both through the ratio. The minimums of 1 person and 100 wealth
 * also keep the later divisions by them from meeting a zero.
 */
function clampLegacyEconomyState(state: AIEconomyState): AIEconomyState {
  const epoch = Math.max(0, state.epoch);
  state.population = Math.max(1, Math.round(toFiniteNumber(state.population, 1)));
  state.basePopulation = Math.max(20, Math.round(toFiniteNumber(state.basePopulation, 20)));
  state.wealth = Math.max(100, Math.round(toFiniteNumber(state.wealth, 100)));
  state.baseWealth = Math.max(
    120,
    Math.round(toFiniteNumber(state.baseWealth, state.wealth)),
    Math.round(state.population * getTargetPerCapitaWealth(epoch)),
  );
  const { wealth, population, developmentRate } = state;
  const ratio = getAIBudgetRatio({ wealth, population, epoch, developmentRate });
  const budget = Math.round(toFiniteNumber(state.budget, wealth * ratio));
  state.budget = clampFinite(budget, 0, Math.round(getLargestBudget(wealth, ratio)));
  return state;
}

/** Simple accounts, until the nation's next economy step draws up the full ones. */
function buildMigrationEconomyMetrics(nation: Nation, state: AIEconomyState): Partial<AIEconomyMetrics> {
  const epoch = Math.max(0, state.epoch);
  const { population, wealth } = state;
  const carryingCapacity = calculateCarryingCapacity({
    nation,
    state,
    epoch,
    difficulty: 'normal',
    playerPopulation: 100,
  });
  const annualOutput = Math.max(1, Math.round(population * getTargetPerCapitaWealth(epoch) * 0.32));
  const treasury = Math.max(0, Math.round(state.budget));
  return {
    carryingCapacity,
    capacityUsage: population / carryingCapacity,
    annualOutput,
    treasury,
    treasuryRatio: treasury / wealth,
    householdWealth: Math.max(0, Math.round(wealth - treasury)),
    wealthStock: Math.round(wealth),
    wealthPerCapita: wealth / population,
    outputPerCapita: annualOutput / population,
  };
}

/**
 * Brings a nation's economy into its present shape. Rebel governments pass unchanged: they live by the base population
 * and wealth under their traits, which this shape has no place for.
 */
export function migrateLegacyNationEconomy(nation: Nation): Nation {
  if (nation.isRebelNation) return nation;
  const state = clampLegacyEconomyState(AIEconomyState.fromLegacyFormat(nation));
  const { isValid, errors } = state.validate();
  // On failure the nation goes back as it came, without the mark _economyMigrated.
  if (!isValid) {
    console.warn(`[Migration] Failed to migrate ${nation.name}:`, errors);
    return nation;
  }
  const aiEconomyMetrics = buildMigrationEconomyMetrics(nation, state);
  // The spread copies only the top level, so nested objects in the copy are still shared with the
  // nation passed in.
  const migrated = state.writeTo({ ...nation });
  migrated.nationInventories ??= { ...state.inventory };
  migrated.gdp = aiEconomyMetrics.annualOutput;
  migrated.aiEconomyMetrics = aiEconomyMetrics;
  migrated._economyMigrated = true;
  return migrated;
}

/** Brings outliers down toward what the land carries. Changes the state; returns the carrying capacity. */
export function normalizeLegacyOutliers(
  state: AIEconomyState,
  nation: Nation,
  surroundings: EconomySurroundings,
): number {
  const { epoch, difficulty, playerPopulation } = surroundings;
  const before = state.population;
  const ceiling = getPopulationCeiling(epoch, before, playerPopulation);
  // Limited for this estimate only; the state's own base population gets its limit further down,
  // once the hard cap is known.
  const basePopulation = Math.min(ceiling, Math.max(20, state.basePopulation));
  const capacity = calculateCarryingCapacity({ nation, state, basePopulation, epoch, difficulty, playerPopulation });

  const hardCap = Math.max(60, Math.round(1.5 * capacity));
  if (before > hardCap) {
    // One call takes away a tenth, or 50 people if that is more, but never goes below the cap.
    // With a cap of 600, 1,000 people become 900, and 620 become 600.
    state.population = Math.max(hardCap, before - Math.max(50, Math.round(0.1 * before)));
    if (before - state.population > 5) {
      debugError('simulation', '[POP CAP]', nation.name, before, state.population, hardCap, capacity);
    }
  }
  const { population, developmentRate } = state;
  state.basePopulation = Math.min(Math.max(20, state.basePopulation), Math.max(population, hardCap));
  // Reads the population after the cut, so wealth follows it down in the same call.
  state.wealth = Math.min(state.wealth, Math.max(200, Math.round(population * getPerCapitaWealthCap(epoch))));
  const { wealth } = state;
  const largestBase = Math.max(wealth, Math.round(population * getTargetPerCapitaWealth(epoch) * 1.5));
  state.baseWealth = Math.min(Math.max(120, state.baseWealth), largestBase);

  const ratio = getAIBudgetRatio({
    wealth,
    population,
    epoch,
    isAtWar: state.isAtWar,
    aggression: nation.aggression,
    capacityUsage: capacity > 0 ? population / capacity : 0.6,
    developmentRate,
  });
  const largestBudget = Math.max(50, Math.round(getLargestBudget(wealth, ratio)));
  state.budget = clampFinite(state.budget, 0, largestBudget, Math.round(wealth * ratio));
  return capacity;
}
