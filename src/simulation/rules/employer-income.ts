import type { BuildingDefinition, StratumId } from '../../content/records';
import { clampFinite } from '../../platform/numbers';
import type { Employer, GoodFlow } from './building-figures';

// What people who look for work reckon that one building would pay them.

const DEFAULT_OWNER_PROFIT_MARGIN = 0.12;
/** Share of the value added that workers can ask for together. */
const LABOR_SHARE = 0.4;

/** What goods sell for. */
export function getSalesValue(flows: readonly GoodFlow[], prices: readonly number[]): number {
  let value = 0;
  for (const { isReal, at, amount } of flows) if (isReal) value += amount * (prices[at] as number);
  return value;
}

/** Goods at market prices. Coins that a building takes count as they are; room for people and soldiers has no price. */
export function getMarketValue(flows: readonly GoodFlow[], prices: readonly number[]): number {
  let value = 0;
  for (const { id, isReal, at, amount } of flows) {
    if (isReal || id === 'silver') value += amount * (prices[at] as number);
  }
  return value;
}

/** Share of the profit that the owner takes before anybody is paid. */
export function getOwnerMargin({ marketConfig }: BuildingDefinition): number {
  return clampFinite(marketConfig?.wage.ownerProfitMargin, 0, 0.6, DEFAULT_OWNER_PROFIT_MARGIN);
}

/** What the owner keeps before taxes: his margin, or more when less goes to his people. */
export function estimateOwnerProfit(
  { building, figures }: Employer,
  added: number,
  wageOf: (role: StratumId) => number,
): number {
  let wages = 0;
  for (const { role, slots } of figures.jobs) if (role !== building.owner) wages += slots * wageOf(role);
  return Math.max(Math.max(0, added) * getOwnerMargin(building), added - wages);
}

/** Where work adds value, a wage rises at least to the usual one. */
export function raiseWage({ building, figures }: Employer, wage: number, added: number, usual: number): number {
  let workers = 0;
  for (const { role, slots } of figures.jobs) if (role !== building.owner) workers += slots;
  return added > 0 && workers > 0 ? Math.max(wage, (added * LABOR_SHARE) / workers, usual) : wage;
}
