/*
 * Works out what a head of each stratum pays for basic needs and for taxes, and turns that into a
 * single weighted baseline and a lowest acceptable wage. Costs are computed per stratum from
 * prices, tax rates and wages; the weighting functions then reduce the two parts to one number,
 * and the wage floor takes such a number. The functions share no state and leave their arguments
 * unchanged.
 */
import { TAX_RATIOS } from '../../content/balance';
import type { CostWeights, PerResource, PerStratum, ResourceId, StratumId } from '../../content/records';
import { getResourceBasePrice } from '../../content/resources';
import { STRATA, STRATUM_IDS } from '../../content/strata';
import { getHeadTaxRate } from '../../content/taxes';
import { BASE_WAGE } from '../../content/wages';
import { toFiniteNumber } from '../../platform/numbers';

/** Silver a head and day. */
export interface StratumLivingCost {
  needsCost: number;
  taxCost: number;
}

/** What a member of each stratum needs to live on, and what the taxes on that are. Luxury never counts. */
export function calculateStratumLivingCosts(
  marketPrices: PerResource = {},
  headTaxRates: PerStratum = {},
  resourceTaxRates: PerResource = {},
  wages: PerStratum = {},
): Record<StratumId, StratumLivingCost> {
  const costs = {} as Record<StratumId, StratumLivingCost>;
  for (const id of STRATUM_IDS) {
    let needsCost = 0;
    let taxCost = 0;
    const { needs } = STRATA[id];
    for (const key in needs) {
      const resource = key as ResourceId;
      // Only a missing price falls back to the base price; a price of 0 stands and makes the good
      // free.
      const price = marketPrices[resource] ?? getResourceBasePrice(resource);
      const cost = (needs[resource] ?? 0) * price;
      // The negated test also skips NaN, which would otherwise spoil both sums.
      if (!(cost > 0)) continue;
      needsCost += cost;
      taxCost += cost * Math.max(0, resourceTaxRates[resource] ?? 0);
    }
    let wage = wages[id] ?? 0;
    // The unemployed have no wage of their own to tax, so the mean of the positive wages stands
    // in.
    if (!(wage > 0) && id === 'unemployed') wage = meanOfPositive(wages);
    const headTax =
      wage > 0 ? wage * TAX_RATIOS.HEAD_TAX_INCOME_RATIO * Math.max(0, getHeadTaxRate(id, headTaxRates)) : 0;
    // Head tax counts for at most half the cost of needs: with needs of 2, a head tax of 3 adds
    // only 1.
    costs[id] = {
      needsCost: toFiniteNumber(needsCost),
      taxCost: toFiniteNumber(taxCost + Math.min(headTax, 0.5 * needsCost)),
    };
  }
  return costs;
}

function meanOfPositive(values: PerStratum): number {
  let sum = 0;
  let count = 0;
  for (const id in values) {
    const value = values[id as StratumId] ?? 0;
    // Infinity is left out because a single one would make the mean infinite.
    if (!(value > 0) || value === Number.POSITIVE_INFINITY) continue;
    sum += value;
    count += 1;
  }
  return count > 0 ? sum / count : 0;
}

/**
 * A missing weight or cost record is harmless: weights default to 1 and costs to 0. Negative
 * weights are accepted, but the result stops at 0.
 */
export function weightLivingCost(cost: StratumLivingCost | undefined, weights: Partial<CostWeights> = {}): number {
  const livingCostWeight = toFiniteNumber(weights.livingCostWeight, 1);
  const taxCostWeight = toFiniteNumber(weights.taxCostWeight, 1);
  return Math.max(0, (cost?.needsCost ?? 0) * livingCostWeight + (cost?.taxCost ?? 0) * taxCostWeight);
}

export function weightStratumCostBaselines(
  costs: PerStratum<StratumLivingCost> = {},
  weights: Partial<CostWeights> = {},
): Record<StratumId, number> {
  const baselines = {} as Record<StratumId, number>;
  for (const id of STRATUM_IDS) baselines[id] = weightLivingCost(costs[id], weights);
  return baselines;
}

/** Nobody works for less than this. */
export function getLivingWageFloor(baseline: number | undefined): number {
  // The floor is 1.1 times the baseline once that exceeds 0.8 of the base wage. A missing,
  // infinite or non-positive baseline leaves the fixed minimum.
  const least = 0.8 * BASE_WAGE;
  return baseline !== undefined && baseline > 0 && Number.isFinite(baseline) ? Math.max(least, 1.1 * baseline) : least;
}
