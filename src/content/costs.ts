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
  return Object.fromEntries(Object.entries(baseCost).map(([id, amount]) => [id, Math.ceil(amount * factor)]));
}

/**
 * Changes a price by a fraction (-0.2: a fifth cheaper). A discount takes off half of the growth above the base
 * at most; without a base it takes off four fifths at most.
 */
export function applyCostModifier(cost: PerResource = {}, modifier = 0, baseCost?: PerResource): PerResource {
  if (!modifier) return { ...cost };
  const modified: PerResource = {};
  for (const [key, amount] of Object.entries(cost)) {
    const id = key as ResourceId;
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
