import { getCostGrowth } from './building-upgrades';
import type { PerResource, ResourceId } from './records';

/** The price of the next building when so many stand already. */
export function calculateBuildingCost(
  baseCost: PerResource,
  owned: number,
  growthFactor = 1.15,
  baseMultiplier = 1,
): PerResource {
  const factor = baseMultiplier * getCostGrowth(owned, growthFactor);
  const cost = { ...baseCost };
  for (const id in cost) cost[id as ResourceId] = Math.ceil((cost[id as ResourceId] ?? 0) * factor);
  return cost;
}

/**
 * Changes a price by a fraction (-0.2: a fifth cheaper). A discount takes off half of the growth above the base
 * at most; without a base it takes off four fifths at most.
 */
export function applyCostModifier(cost: PerResource = {}, modifier = 0, baseCost?: PerResource): PerResource {
  if (!modifier) return { ...cost };
  const modified = { ...cost };
  for (const key in cost) {
    const id = key as ResourceId;
    const amount = cost[id] ?? 0;
    const base = baseCost?.[id];
    if (base === undefined) {
      modified[id] = amount * Math.max(0.2, 1 + modifier);
    } else if (modifier <= -1) {
      modified[id] = base;
    } else {
      const growth = Math.max(0, amount - base);
      modified[id] = base + Math.max(growth * 0.5, growth * (1 + modifier));
    }
  }
  return modified;
}
