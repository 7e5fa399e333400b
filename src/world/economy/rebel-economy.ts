/*
 * Settles a base for a nation once, then holds population, wealth and budget within limits around
 * it, in place. The base is stored, so repeated calls measure from the same figures and the limits
 * don't drift.
 */
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import type { Nation } from '../records';

/** A rebel government has no economy: it stays near the people and the silver that it began with. */
export function clampNationToEconomyBase(nation: Nation): void {
  const traits = nation.economyTraits;
  const basePopulation = Math.max(5, toFiniteNumber(traits?.basePopulation, toFiniteNumber(nation.population, 10)));
  const baseWealth = Math.max(100, toFiniteNumber(traits?.baseWealth, toFiniteNumber(nation.wealth, 200)));
  if (!traits || traits.basePopulation !== basePopulation || traits.baseWealth !== baseWealth) {
    nation.economyTraits = { ...traits, basePopulation, baseWealth };
  }
  // Rounding down takes the whole tenth from a small base: 7 gives 7.7 and stays 7.
  const mostPeople = Math.max(basePopulation, Math.floor(basePopulation * 1.1));
  nation.population = clampFinite(Math.round(nation.population || basePopulation), 5, mostPeople);
  nation.wealth = clampFinite(
    Math.round(toFiniteNumber(nation.wealth, baseWealth)),
    Math.floor(baseWealth * 0.1),
    Math.max(baseWealth, Math.floor(baseWealth * 1.15)),
  );
  // Wealth must be settled first, since it caps the budget.
  nation.budget = Math.min(nation.wealth, Math.max(0, toFiniteNumber(nation.budget, Math.floor(nation.wealth * 0.3))));
}
