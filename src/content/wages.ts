import { TAX_RATIOS } from './balance';
import type { PerStratum } from './records';
import { STRATUM_IDS } from './strata';

/** Silver a day, where nobody is paid yet. */
export const BASE_WAGE = 1;

/** The mean wage of everybody who earns one. */
export function averageWage(popStructure: PerStratum, wages: PerStratum): number {
  let paid = 0;
  let heads = 0;
  for (const id of STRATUM_IDS) {
    const count = popStructure[id] ?? 0;
    const wage = wages[id] ?? 0;
    if (!(count > 0 && wage > 0)) continue;
    paid += count * wage;
    heads += count;
  }
  return heads > 0 ? paid / heads : BASE_WAGE;
}

/** Head tax of one member at this income; below 0 a subsidy in silver. */
export function getHeadTaxPerMember(income: number, rate: number, taxModifier: number): number {
  if (!(rate > 0)) return rate < 0 ? rate * taxModifier : 0;
  return income > 0 && Number.isFinite(income) ? income * TAX_RATIOS.HEAD_TAX_INCOME_RATIO * rate * taxModifier : 0;
}
