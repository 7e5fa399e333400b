// How readily people change their work.

/** Share of the source's members that move in an ordinary move. */
export const BASE_MIGRATION_RATE = 0.012;
export const SMALL_STRATUM_MIGRATION_RATE = 0.2;
export const VACANCY_MIGRATION_RATE = 0.3;
export const CRISIS_MIGRATION_RATE = BASE_MIGRATION_RATE * 5;

/** How many times better the income must be to move up, across or down. */
export const UPWARD_MIGRATION_THRESHOLD = 0.95;
export const SAME_TIER_MIGRATION_THRESHOLD = 1.5;
export const DOWNWARD_MIGRATION_THRESHOLD = 2;
export const DOWNWARD_MIGRATION_STEP_FACTOR = 1.5;
/** Days for which a stratum that has just changed loses no members. */
export const MIGRATION_COOLDOWN_TICKS = 5;

/** Supply to demand of food or cloth below which the country fights for its life. */
export const SURVIVAL_CRISIS_SUPPLY_RATIO = 0.7;
/** Supply to demand of food or cloth from which its makers may leave, however many places stand empty. */
export const PLENTIFUL_SUPPLY_RATIO = 1.5;
/** So they may with as many days of it in store: with less, a hard country lives from harvest to harvest for decades. */
export const PLENTIFUL_STORE_DAYS = 365;
export const CRISIS_THRESHOLD_MULTIPLIER = 0.3;
export const WEALTHY_MIGRANT_RATIO = 2;
export const WEALTHY_UPGRADE_BONUS_PER_TIER = 0.08;
export const PRODUCER_RETENTION_STAFFING_RATIO = 0.95;
export const SUBSIDY_DEPENDENCY_LOCK_RATIO = 0.25;

const SUBSIDY_SETTINGS = {
  SUBSIDY_INCOME_SIGNAL_BONUS: 0.5,
  SUBSIDY_PULL_MULTIPLIER: 2.8,
  SUBSIDY_RESISTANCE_REDUCTION_THRESHOLD: 0.3,
  SUBSIDY_HIGH_ATTRACTIVENESS_RATIO: 1.5,
  CRISIS_SUBSIDY_SIGNAL_MULTIPLIER: 4,
  CRITICAL_SHORTAGE_ATTRACTIVENESS_MULTIPLIER: 1.5,
  CRISIS_DOWNGRADE_RESISTANCE_CAP: 1,
};

/** A figure of the wrong kind would quietly stop all migration: whoever tunes them is told. */
function checkSubsidySettings(settings: Readonly<Record<string, number>> = SUBSIDY_SETTINGS): void {
  for (const [name, value] of Object.entries(settings)) {
    if (!Number.isFinite(value) || value < 0) console.warn(`[constants] Subsidy constant ${name} is invalid:`, value);
  }
}
checkSubsidySettings();

export const {
  SUBSIDY_INCOME_SIGNAL_BONUS,
  SUBSIDY_PULL_MULTIPLIER,
  SUBSIDY_RESISTANCE_REDUCTION_THRESHOLD,
  SUBSIDY_HIGH_ATTRACTIVENESS_RATIO,
  CRISIS_SUBSIDY_SIGNAL_MULTIPLIER,
  CRITICAL_SHORTAGE_ATTRACTIVENESS_MULTIPLIER,
  CRISIS_DOWNGRADE_RESISTANCE_CAP,
} = SUBSIDY_SETTINGS;
