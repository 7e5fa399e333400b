import type { PerResource, PerStratum, ResourceId, StratumId } from '../../content/records';
import { getResource } from '../../content/resources';
import { STRATA } from '../../content/strata';
import { averageWage } from '../../content/wages';
import type { MarketPrices } from '../records';

// What a day leaves behind about the strata, as far as their complaints and promises read it.

export interface Shortage {
  resource: ResourceId;
  reason: 'outOfStock' | 'unaffordable' | 'both';
}

export interface LivingStandard {
  level?: string | null;
  /** 0 to 100. */
  score?: number;
  satisfactionRate?: number;
  /** Older records hold the satisfaction here. */
  value?: number;
  wealthPerCapita?: number;
}

interface LivingStreak {
  /** Days in poverty. */
  streak?: number;
  level?: string | null;
}

interface StratumTaxes {
  headTaxRates?: PerStratum;
  resourceTaxRates?: PerResource;
}

export interface StrataConditions {
  taxPolicies?: StratumTaxes;
  /** Silver of the whole stratum a day. */
  classIncome?: PerStratum;
  classExpense?: PerStratum;
  popStructure?: PerStratum;
  market?: MarketPrices;
  classLivingStandard?: PerStratum<LivingStandard | null>;
  livingStandardStreaks?: PerStratum<LivingStreak>;
  rulingCoalition?: readonly StratumId[];
  /** The share of due taxes that is collected. */
  effectiveTaxModifier?: number;
}

export function getPriceOrBase(resource: ResourceId, prices: PerResource = {}): number {
  const price = prices[resource];
  return price !== undefined && price > 0 && Number.isFinite(price) ? price : getResource(resource)?.basePrice || 1;
}

/** Sums the daily basic needs of one member, each weighed by a price, a tax or both. */
export function sumBasicNeeds(stratum: StratumId, weigh: (resource: ResourceId) => number): number {
  const { needs } = STRATA[stratum];
  let sum = 0;
  for (const key in needs) {
    const amount = needs[key as ResourceId] ?? 0;
    if (amount > 0) sum += amount * weigh(key as ResourceId);
  }
  return sum;
}

/** Income of one member a day. Whoever has no work is judged by what the others earn. */
export function getIncomePerMember(
  stratum: StratumId,
  stratumIncome: number,
  people: number,
  { popStructure = {}, market }: Pick<StrataConditions, 'popStructure' | 'market'>,
): number {
  const income = stratumIncome / people;
  if (stratum !== 'unemployed' || income > 0) return income;
  const wage = averageWage(popStructure, market?.wages ?? {});
  return wage > 0 && Number.isFinite(wage) ? wage : income;
}
