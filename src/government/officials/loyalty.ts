import type { LoyaltyFactor } from '../records';

/** Points a day. */
const DAILY_CHANGES: Readonly<Record<LoyaltyFactor, number>> = {
  stanceSatisfied: 0.4,
  stanceUnsatisfied: -0.3,
  financialSatisfied: 0.3,
  financialUncomfortable: -0.1,
  financialStruggling: -0.2,
  financialDesperate: -0.25,
  stabilityHigh: 0.2,
  stabilityLow: -0.1,
  salaryPaid: 0.15,
  salaryUnpaid: -0.3,
};

export const OFFICIAL_LOYALTY_CONFIG = {
  INITIAL_MIN: 50,
  INITIAL_MAX: 100,
  MIN: 0,
  MAX: 100,
  DAILY_CHANGES,
  /** Below it an official waits for his chance, and so many days later he takes it ... */
  COUP_THRESHOLD: 25,
  COUP_DURATION_DAYS: 180,
  /** ... if he is rich, owns enough buildings, or comes from a stratum with enough influence. */
  COUP_WEALTH_THRESHOLD: 30_000,
  COUP_PROPERTY_THRESHOLD: 3,
  COUP_INFLUENCE_THRESHOLD: 0.15,
} as const;

/** What records without a loyalty count as. */
export const DEFAULT_LOYALTY = 75;
