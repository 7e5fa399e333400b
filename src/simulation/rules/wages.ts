import type { ResourceId, StratumId } from '../../content/records';
import { getResourceBasePrice } from '../../content/resources';
import { STRATA } from '../../content/strata';
import { BASE_WAGE } from '../../content/wages';
import type { Day } from '../day';
import { DEFAULT_MIN_PRICE } from './goods';
import { getLivingWageFloor } from './living-costs';

/** What a good costs today. */
export function getTickPrice(day: Day, resource: ResourceId): number {
  let price = day.prices[resource];
  if (!price) {
    price = getResourceBasePrice(resource);
    day.prices[resource] = price;
  }
  return Math.max(DEFAULT_MIN_PRICE, price);
}

export function getWageFloor(day: Day, stratum: StratumId): number {
  return getLivingWageFloor(day.wageBaselines[stratum]);
}

/** Yesterday's wage of a stratum; where there was none, what somebody of that standing would ask. */
export function getMarketWage(day: Day, stratum: StratumId): number {
  const wage = day.marketWages[stratum] ?? 0;
  if (wage > 0 && Number.isFinite(wage)) return Math.max(DEFAULT_MIN_PRICE, wage);
  const { startingWealth } = STRATA[stratum];
  if (startingWealth > 0) return Math.max(0.5 * BASE_WAGE, startingWealth / 40, getWageFloor(day, stratum));
  return Math.max(day.averageWage, getWageFloor(day, stratum));
}

/** How much of a subsidy reaches those it is meant for. */
export function getSubsidyEfficiency(day: Day): number {
  const stability = day.params.currentStability ?? 50;
  const order = Math.min(1.5, Math.max(0.5, 1 + (stability - 50) / 100));
  const { taxEfficiencyBonus, corruption } = day.bonuses;
  return Math.min(1, Math.max(0, order * (1 + taxEfficiencyBonus - corruption)));
}
