import type { PerResource } from '../../content/records';
import type { Official, OfficialExpense, PropertyPolicy } from '../../government/records';

/** What an official without a usable purse starts with. */
export const STARTING_WEALTH = 400;

/** One official's day in the making. */
export interface Household {
  official: Official;
  policy: PropertyPolicy;
  wealth: number;
  paidSalary: number;
  luxuryBudget: number;
  luxuryExpense: number;
  essentialExpense: number;
  breakdown: PerResource<OfficialExpense>;
}

/** What all officials together earned and spent. */
export interface OfficialTotals {
  wealth: number;
  expense: number;
  income: number;
  fromState: number;
  salaries: number;
}
