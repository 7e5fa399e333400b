/*
 * Decides whether the condition of an achievement holds for a country. `isConditionMet` looks the
 * condition's type up in one of two tables: fields that must reach a target, or functions for
 * everything else. The keys of both tables form the type of valid conditions, so a new entry is at
 * once allowed in the data. Nothing is remembered between calls; whatever spans time, such as the
 * counts of battles won, must already be in the stats.
 */
import type { PerStratum, StratumId } from '../content/records';
import { EVENT_COUNT } from '../events/event-count';
import { NATION_TEMPLATES } from '../world/templates';

/** The country as the achievements see it. */
export interface AchievementStats {
  annexCount: number;
  rebellionCount: number;
  rebellionVictoryCount: number;
  rebellionDefeatCount: number;
  coalitionRebellionCount: number;
  /** Different events of the pool that were seen on this device. */
  eventCount: number;
  techCount: number;
  buildingCount: number;
  /** The current year of rule, from 1. */
  years: number;
  /** Nations at war with the player. */
  warCount: number;
  armySize: number;
  remainingNations: number;
  /** Silver a day. */
  dailyIncome: number;
  taxIncome: number;
  tradeTax: number;
  silver: number;
  stability: number;
  legitimacy: number;
  population: number;
  epoch: number;
  /**
   * A stratum may be absent, which `stratum_pop` counts as 0 people.
   */
  popStructure: PerStratum;
  /** Different goods that merchants are carrying. */
  tradeRouteCount: number;
  /**
   * Negative rates are allowed here, but not in `taxAllZero`, which asks for exactly 0.
   */
  taxAllNonPositive: boolean;
  taxAllZero: boolean;
  tariffsAllNonPositive: boolean;
  activeDecreeCount: number;
  coalitionSize: number;
  approvalAllHigh: boolean;
  approvalAllLow: boolean;
  richAll: boolean;
  luxuryAll: boolean;
  luxuryGap: boolean;
  povertyAll: boolean;
  richStrataCount: number;
  poorStrataCount: number;
  /**
   * The flags for battles stand beside counts for some of them: the flag serves conditions met by
   * a single win, the count those with a target.
   */
  battleCavalryWin: boolean;
  battlePerfectWin: boolean;
  battleUnderdogWin: boolean;
  battleDominantWin: boolean;
  battleCostlyWin: boolean;
  battlePerfectWinCount: number;
  battleCavalryWinCount: number;
  luxuryGapCount: number;
  luxuryAllCount: number;
  povertyAllCount: number;
}

/**
 * One signature for all tests; a function that needs no target or stratum leaves the parameter
 * out.
 */
type Test = (stats: AchievementStats, target: number, stratum?: StratumId) => boolean;

/** Fields that only have to reach the target, or to be set. */
const COUNTED = {
  annex: 'annexCount',
  rebellion: 'rebellionCount',
  rebellion_victory: 'rebellionVictoryCount',
  rebellion_defeat: 'rebellionDefeatCount',
  coalition_rebellion: 'coalitionRebellionCount',
  tech: 'techCount',
  event: 'eventCount',
  building: 'buildingCount',
  years: 'years',
  war_count: 'warCount',
  army_size: 'armySize',
  rich_all: 'richAll',
  daily_income: 'dailyIncome',
  stability_high: 'stability',
  treasury: 'silver',
  population: 'population',
  epoch_reached: 'epoch',
  battle_cavalry_win: 'battleCavalryWin',
  battle_perfect_win: 'battlePerfectWin',
  battle_perfect_win_count: 'battlePerfectWinCount',
  battle_cavalry_win_count: 'battleCavalryWinCount',
  battle_underdog_win: 'battleUnderdogWin',
  battle_dominant_win: 'battleDominantWin',
  battle_costly_win: 'battleCostlyWin',
  luxury_gap: 'luxuryGap',
  luxury_gap_count: 'luxuryGapCount',
  luxury_all: 'luxuryAll',
  luxury_all_count: 'luxuryAllCount',
  poverty_all: 'povertyAll',
  poverty_all_count: 'povertyAllCount',
  tax_income: 'taxIncome',
  decree_state: 'activeDecreeCount',
  approval_all_high: 'approvalAllHigh',
  approval_all_low: 'approvalAllLow',
  legitimacy: 'legitimacy',
  rich_strata_count: 'richStrataCount',
  poor_strata_count: 'poorStrataCount',
} as const satisfies Record<string, keyof AchievementStats>;

/**
 * Holds what a minimum on one field can't express: upper limits, several demands at once, or fixed
 * thresholds. Numbers written here are the same for each achievement of that type, while `target`
 * comes from the achievement itself.
 */
const TESTS = {
  // With no templates at all there would be no nations left from the start, and the achievement
  // would be met at once.
  annex_all: ({ remainingNations }) => remainingNations <= 0 && NATION_TEMPLATES.length > 0,
  // Measured against the size of the pool, not a target, so new events raise the bar by
  // themselves.
  event_all: ({ eventCount }) => eventCount >= EVENT_COUNT,
  // The target is an upper limit: with -50, an income of -60 passes and -40 doesn't.
  deficit: ({ dailyIncome }, target) => dailyIncome <= target,
  stability_low: ({ stability }, target) => stability <= target,
  treasury_low: ({ silver }, target) => silver <= target,
  // Years count from 1, so 5 is reached after four full years of rule.
  pax_romana: ({ warCount, stability, years }) => warCount === 0 && stability >= 80 && years >= 5,
  war_profiteer: ({ warCount, dailyIncome }) => warCount >= 3 && dailyIncome >= 0,
  war_bankrupt: ({ warCount, silver }) => warCount >= 1 && silver <= 0,
  dice_cast: ({ warCount, battleUnderdogWin }) => warCount >= 1 && battleUnderdogWin,
  golden_mandate: ({ legitimacy, stability, richAll }) => legitimacy >= 80 && stability >= 85 && richAll,
  // The target measures the taxes alone. The income must be below 0; breaking even is no deficit
  // here, though it is enough for `war_profiteer`.
  tax_rich_deficit: ({ taxIncome, dailyIncome }, target) => taxIncome >= target && dailyIncome < 0,
  polarizing_society: ({ richStrataCount, poorStrataCount }) => richStrataCount >= 2 && poorStrataCount >= 2,
  reform_zeal: ({ taxAllZero, activeDecreeCount }, target) => taxAllZero && activeDecreeCount >= target,
  imperial_overstretch: ({ warCount, stability }) => warCount >= 5 && stability <= 40,
  wall_and_silk: ({ tradeRouteCount, stability }) => tradeRouteCount >= 5 && stability >= 70,
  census_empire: ({ population, approvalAllHigh }, target) => population >= target && approvalAllHigh,
  // The target counts goods on the road, while the tax income has a fixed floor of 500.
  merchant_prince: ({ tradeRouteCount, taxIncome }, target) => tradeRouteCount >= target && taxIncome >= 500,
  law_iron: ({ activeDecreeCount, stability }, target) => activeDecreeCount >= target && stability >= 70,
  army_sprawl: ({ armySize, dailyIncome }, target) => armySize >= target && dailyIncome < 0,
  // Here the target is the army's size and the population has the fixed floor.
  people_and_sword: ({ population, armySize }, target) => population >= 20_000 && armySize >= target,
  scholar_king: ({ techCount, legitimacy }) => techCount >= 30 && legitimacy >= 70,
  chronicler: ({ eventCount, stability }) => eventCount >= 60 && stability >= 70,
  annex_peace: ({ annexCount, warCount }, target) => annexCount >= target && warCount === 0,
  tax_free_profit: ({ taxAllNonPositive, dailyIncome }) => taxAllNonPositive && dailyIncome > 0,
  // An income of exactly 0 is enough here, but not for `tax_free_profit`, which wants a real gain.
  tax_zero_profit: ({ taxAllZero, dailyIncome }) => taxAllZero && dailyIncome >= 0,
  bread_circus: ({ stability, dailyIncome }) => stability >= 85 && dailyIncome < 0,
  golden_age: ({ richAll, stability }) => richAll && stability >= 90,
  dark_age: ({ povertyAll, stability }) => povertyAll && stability <= 20,
  apocalypse: ({ stability, silver }) => stability <= 5 && silver <= 0,
  free_port: ({ tradeRouteCount, tariffsAllNonPositive }) => tradeRouteCount >= 3 && tariffsAllNonPositive,
  silk_road: ({ tradeRouteCount, tradeTax }, target) => tradeRouteCount >= 5 && tradeTax >= target,
  // Exactly one member: an empty coalition fails, and sizes from 2 to 4 meet neither this nor the
  // next condition.
  coalition_single_legit: ({ coalitionSize, legitimacy }) => coalitionSize === 1 && legitimacy >= 60,
  coalition_big_legit: ({ coalitionSize, legitimacy }) => coalitionSize >= 5 && legitimacy >= 60,
  // Whoever meets `golden_mandate` meets this too, as that asks for the same legitimacy, more
  // stability and wealth besides.
  mandate_heaven: ({ legitimacy, stability }) => legitimacy >= 80 && stability >= 80,
  usurper: ({ legitimacy, stability }) => legitimacy <= 30 && stability <= 30,
  // Without a stratum, or with one missing from the structure, 0 is compared and falls short of
  // any positive target. With 120 people in the stratum a target of 100 is met.
  stratum_pop: ({ popStructure }, target, stratum) => (stratum ? (popStructure[stratum] ?? 0) : 0) >= target,
} as const satisfies Record<string, Test>;

export type AchievementConditionType = keyof typeof COUNTED | keyof typeof TESTS;

/**
 * `hasOwn` ignores inherited names such as `toString`. As a type guard it also tells the compiler
 * that whatever is left belongs to `TESTS`.
 */
const isCounted = (type: AchievementConditionType): type is keyof typeof COUNTED => Object.hasOwn(COUNTED, type);

export function isConditionMet(
  { type, target, stratum }: { type: AchievementConditionType; target?: number; stratum?: StratumId },
  stats: AchievementStats,
): boolean {
  // `Number` makes flags comparable with counts: true is 1 and meets the default target of 1,
  // false is 0 and doesn't. A count of 12 meets a target of 10. A flag with a target of 2 could
  // never be met.
  if (isCounted(type)) return Number(stats[COUNTED[type]]) >= (target || 1);
  // The cast gives the differing functions one signature to be called by; arguments that a
  // function doesn't declare are ignored.
  return (TESTS[type] as Test)(stats, target || 1, stratum);
}
