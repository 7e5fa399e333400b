import type { PerResource, ResourceId } from '../content/records';
import { toFiniteNumber } from '../platform/numbers';

// What wars take from a country's people and stores. Nobody loses the last ones.

export function reducePopulation(population: unknown, loss: unknown, floor = 10): number {
  return Math.max(floor, Math.floor(toFiniteNumber(population)) - Math.floor(toFiniteNumber(loss)));
}

export type ResourceChangeRecorder = (change: number, reason: string, resource: ResourceId) => void;

/** Changes a stock in place, never below 0, and returns what really changed. */
export function applyResourceChange(
  resources: PerResource,
  resource: ResourceId,
  delta: number,
  reason: string,
  record?: ResourceChangeRecorder,
): number {
  const before = toFiniteNumber(resources[resource]);
  const after = Math.max(0, before + toFiniteNumber(delta));
  if (after === before) return 0;
  resources[resource] = after;
  record?.(after - before, reason, resource);
  return after - before;
}

export function applySilverChange(
  resources: PerResource,
  delta: number,
  reason: string,
  record?: (change: number, reason: string) => void,
): number {
  return applyResourceChange(resources, 'silver', delta, reason, record);
}
