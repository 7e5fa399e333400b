// Tuning figures that several subsystems share. What each governs stands beside the rule that reads it.

/** Days a second, in the order of the speed control. */
export const GAME_SPEEDS = [0.5, 1, 2, 3, 5] as const;
/** The game log keeps this many lines, newest first. */
export const LOG_LIMIT = 64;
/** Every short series keeps this many entries, oldest first. */
export const HISTORY_LIMIT = 15;

/**
 * In each group the figure for the capital is the highest, as with population at 0.02, 0.04 and
 * 0.06 from frontier to capital. Three wars at 0.15 each reach the trade ceiling of 0.45 exactly,
 * so raising either figure alone moves that meeting point.
 */
export const WAR_DAMAGE_CONFIG = {
  BUILDING_DESTROY_BASE_PROBABILITY: 0.35,
  MAX_BUILDINGS_DESTROYED_PER_CHECKPOINT: 4,
  AI_WEALTH_LOSS_ECONOMIC: 0.04,
  AI_WEALTH_LOSS_CAPITAL: 0.08,
  AI_MILSTR_LOSS_CAPITAL: 0.08,
  POP_LOSS_FRONTIER: 0.02,
  POP_LOSS_ECONOMIC: 0.04,
  POP_LOSS_CAPITAL: 0.06,
  PLUNDER_RATE_ECONOMIC: 0.05,
  PLUNDER_RATE_CAPITAL: 0.1,
  PLUNDER_GAIN_RATIO: 0.6,
  TRADE_DISRUPTION_PER_WAR: 0.15,
  TRADE_DISRUPTION_MAX: 0.45,
  MILITARY_INDUSTRY_BOOST: 0.2,
  MINING_INDUSTRY_BOOST: 0.1,
  HINTERLAND_EXTRA_PRODUCTION_PENALTY: 0.2,
  HINTERLAND_EXTRA_INCOME_PENALTY_RATIO: 0.3,
  MAX_PRODUCTION_PENALTY: 0.55,
  WAR_BUDGET_RATIO: 0.25,
  PEACE_BUDGET_RATIO: 0.15,
  MIN_ARMY_FLOOR: 10,
  AI_POST_WAR_WEALTH_RECOVERY: 0.001,
  REVERSE_PLUNDER_EFFICIENCY: 0.6,
  AI_AI_PLUNDER_EFFICIENCY: 0.5,
  RESOURCE_PLUNDER_RATE_ECONOMIC: 0.02,
  RESOURCE_PLUNDER_RATE_CAPITAL: 0.04,
  MAX_RESOURCE_TYPES_PLUNDERED: 3,
  PLUNDER_SILVER_FLOOR_RATIO: 0.2,
} as const;

/**
 * Both scales start at key 1, so a lookup for era 0 finds nothing and needs a fallback. The
 * culture scale for era 1 is a real 0: a fallback written with || would replace it, one with ??
 * keeps it.
 */
export const RESEARCH_CONFIG = {
  SCIENCE_SCALE_BY_EPOCH: { 1: 1.2, 2: 1.1, 3: 1, 4: 0.9, 5: 0.8, 6: 0.7, 7: 0.6, 8: 0.55, 9: 0.5 },
  CULTURE_SCALE_BY_EPOCH: { 1: 0, 2: 1.2, 3: 1.1, 4: 1, 5: 0.9, 6: 0.8, 7: 0.7, 8: 0.65, 9: 0.6 },
  EPOCH_COOLDOWN: 600,
  ACCUM_TICK_SCALE: 0.4,
  WAR_SCIENCE_PENALTY: 0.4,
  WAR_CULTURE_PENALTY: 0.3,
} as const;

/**
 * Every goal repeats its key as its id, and the two must stay equal. A minPowerRatio of 0 as a
 * lower bound shuts out no ratio, whereas vassal asks for 1.8. The three durations rise in steps
 * of 365: long war, stalemate, maximum.
 */
export const AI_WAR_CONFIG = {
  WAR_GOALS: {
    tribute: { id: 'tribute', minPowerRatio: 1.3, fatigueThreshold: 0.4 },
    vassal: { id: 'vassal', minPowerRatio: 1.8, fatigueThreshold: 0.65 },
    annex_border: { id: 'annex_border', minPowerRatio: 1.5, fatigueThreshold: 0.6 },
    preemptive: { id: 'preemptive', minPowerRatio: 1, fatigueThreshold: 0.5 },
    revenge: { id: 'revenge', minPowerRatio: 0.8, fatigueThreshold: 0.8 },
    defense: { id: 'defense', minPowerRatio: 0, fatigueThreshold: 0.7 },
  },
  PREPARATION_BASE_TICKS: 80,
  PREPARATION_AGGRESSION_SCALE: 120,
  FATIGUE_MILITARY_LOSS_RATE: 0.1,
  FATIGUE_WEALTH_LOSS_RATE: 0.05,
  PREPARATION_CANCEL_RATIO: 0.7,
  AI_WAR_MAX_DURATION: 1095,
  AI_WAR_LONG_WAR_THRESHOLD: 365,
  AI_WAR_STALEMATE_THRESHOLD: 730,
  FATIGUE_MIN_DELTA: 0.002,
  OCCUPATION_BASE_THRESHOLD: 2,
  CHECKPOINT_50_BASE_SCORE: 3,
  CHECKPOINT_REPEAT_DECAY_WINDOW: 30,
} as const;

export const TAX_LIMITS = {
  MAX_RESOURCE_TAX: 5,
  MAX_BUSINESS_TAX: 10,
} as const;

/**
 * Multipliers, unlike the ceilings above: 1 leaves an amount as it is, and 0.03 keeps 3 of every
 * 100.
 */
export const TAX_RATIOS = {
  HEAD_TAX_INCOME_RATIO: 1,
  BUSINESS_TAX_REVENUE_RATIO: 0.03,
} as const;

/**
 * The minimum count has to stay below the maximum. At 0.02 a step, the navigator bonus meets its
 * cap of 0.15 after seven and a half steps.
 */
export const DISCOVERY_CONFIG = {
  EPOCH_UNLOCK_RATIO: 0.5,
  MIN_UNLOCK_COUNT: 2,
  MAX_UNLOCK_COUNT: 6,
  GRADUAL_DISCOVERY_TICK_INTERVAL: 30,
  BASE_DISCOVERY_CHANCE: 0.08,
  NAVIGATOR_POP_BONUS_PER_100: 0.02,
  NAVIGATOR_BONUS_CAP: 0.15,
  EPOCH_DISCOVERY_BONUS: 0.02,
  EXPLORATION_ERA_BONUS: 0.05,
  AI_DISCOVERY_CHANCE_BASE: 0.06,
  AI_ADJACENT_EPOCH_BONUS: 0.04,
} as const;
