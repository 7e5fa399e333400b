/*
 * Rates how the members of each stratum live, from destitution to luxury, and tracks how long they
 * have been poor. For a populated stratum, totals are divided by head, baskets of goods are
 * priced, and income, satisfaction of needs and savings are combined into a target score. The
 * score moves slowly from its previous value towards that target, picks a level, and the level is
 * then capped by wealth. The resulting score and streak must be handed back in on the next call,
 * since nothing is remembered between calls.
 */
import type { LivingLevel } from '../../content/living-levels';
import type { PerStratum, ResourceId, StratumId } from '../../content/records';
import { getResourceBasePrice } from '../../content/resources';
import { getLuxuryTiers, STRATA, STRATUM_IDS } from '../../content/strata';
import { toFiniteNumber } from '../../platform/numbers';
import type { ClassLivingStandard, LivingStandardStreak, NeedsShortage } from '../contract';
import { calculateConsumptionMultiplier } from './consumption';

type LevelRecord = Pick<ClassLivingStandard, 'level' | 'icon' | 'color' | 'bgColor' | 'borderColor' | 'approvalCap'>;

const levelRecord = (
  level: LivingLevel,
  icon: string,
  colors: [string, string, string],
  approvalCap: number,
): LevelRecord => ({
  level,
  icon,
  color: colors[0],
  bgColor: colors[1],
  borderColor: colors[2],
  approvalCap,
});

/** From misery to luxury. The cap is the highest approval that people living like this give. */
export const LIVING_STANDARD_LEVELS = {
  DESTITUTE: levelRecord('赤贫', 'Skull', ['text-gray-400', 'bg-gray-900/20', 'border-gray-500/30'], 30),
  POOR: levelRecord('贫困', 'AlertTriangle', ['text-red-400', 'bg-red-900/20', 'border-red-500/30'], 50),
  SUBSISTENCE: levelRecord(
    '温饱',
    'UtensilsCrossed',
    ['text-yellow-400', 'bg-yellow-900/20', 'border-yellow-500/30'],
    70,
  ),
  COMFORTABLE: levelRecord('小康', 'Home', ['text-green-400', 'bg-green-900/20', 'border-green-500/30'], 85),
  PROSPEROUS: levelRecord('富裕', 'Gem', ['text-blue-400', 'bg-blue-900/20', 'border-blue-500/30'], 95),
  LUXURIOUS: levelRecord('奢华', 'Crown', ['text-purple-400', 'bg-purple-900/20', 'border-purple-500/30'], 100),
} as const;

/**
 * The order from worst to best matters, because getLivingLevelByScore picks entries by index.
 */
const LEVELS = Object.values(LIVING_STANDARD_LEVELS);

/**
 * Destitution has no basket: it is what remains below the poorest one.
 */
type BasketLevel = Exclude<LivingLevel, '赤贫'>;
/**
 * Must run from poor to rich, since luxury costs are carried over from one level to the next.
 */
const BASKET_LEVELS: readonly BasketLevel[] = ['贫困', '温饱', '小康', '富裕', '奢华'];

/** The highest luxury threshold that a level's basket includes. */
export const LUXURY_UNLOCK_THRESHOLDS: Readonly<Record<BasketLevel, number>> = {
  贫困: 0,
  温饱: 1.49,
  小康: 4.5,
  富裕: 12,
  奢华: Number.POSITIVE_INFINITY,
};

/**
 * Factors on the cost of basic and luxury goods. With 10 for basics and 4 for luxuries, 温饱 costs
 * 14 a day and 小康 costs 11.5 + 5 = 16.5.
 */
export const LIVING_LEVEL_NEED_MULTIPLIERS: Readonly<Record<BasketLevel, { base: number; luxury: number }>> = {
  贫困: { base: 0.9, luxury: 0 },
  温饱: { base: 1, luxury: 1 },
  小康: { base: 1.15, luxury: 1.25 },
  富裕: { base: 1.35, luxury: 1.7 },
  奢华: { base: 1.6, luxury: 2.4 },
};

/** Days of a level's basket that a head must have saved to reach the level. */
export const LIVING_LEVEL_BUFFER_DAYS: Readonly<Record<BasketLevel, number>> = {
  贫困: 45,
  温饱: 90,
  小康: 180,
  富裕: 540,
  奢华: 1440,
};

interface LivingCostThresholds {
  bufferDays: number;
  dailyCosts: Partial<Record<LivingLevel, number>>;
  /** Wealth a head from which a level is within reach. */
  thresholds: Partial<Record<LivingLevel, number>>;
  /** The wealth by which rich and poor are told apart. */
  referenceThreshold: number;
}

/** The costs of all levels of a stratum in one pass over its needs: this runs for every stratum every day. */
export function buildLivingCostThresholds(
  id: StratumId,
  priceOf: (id: ResourceId) => number,
  wanted: ReadonlySet<ResourceId>,
  needsMultiplier = 1,
): LivingCostThresholds {
  const { needs } = STRATA[id];
  let basic = 0;
  for (const key in needs) {
    const good = key as ResourceId;
    // Goods outside the wanted set cost nothing here, so a stratum's thresholds can be 0 if none
    // of its needs is wanted.
    if (wanted.has(good)) basic += (needs[good] ?? 0) * priceOf(good);
  }
  const tiers = getLuxuryTiers(id);
  const dailyCosts: Partial<Record<LivingLevel, number>> = {};
  const thresholds: Partial<Record<LivingLevel, number>> = {};
  // Both variables live outside the loop: a tier is priced once, and its cost stays in the baskets
  // of all higher levels.
  let luxury = 0;
  let tier = 0;
  for (const level of BASKET_LEVELS) {
    const cap = LUXURY_UNLOCK_THRESHOLDS[level];
    // The loop stops at the first tier above the cap, so tiers must come in ascending order. With
    // tiers at 1.2 and 3, 温饱 takes the first and 小康 adds the second. The test for a positive cap
    // keeps the poorest basket free of luxuries whatever a tier's threshold is.
    for (let next = tiers[tier]; next && cap > 0 && next.threshold <= cap; next = tiers[tier]) {
      for (const [good, amount] of next.needs) if (wanted.has(good)) luxury += amount * priceOf(good);
      tier += 1;
    }
    const factors = LIVING_LEVEL_NEED_MULTIPLIERS[level];
    const cost = needsMultiplier * (basic * factors.base + luxury * factors.luxury);
    dailyCosts[level] = cost;
    // A daily cost of 14 at 温饱 asks for 14 * 90 = 1260 in savings.
    thresholds[level] = cost * LIVING_LEVEL_BUFFER_DAYS[level];
  }
  return {
    bufferDays: LIVING_LEVEL_BUFFER_DAYS.温饱,
    dailyCosts,
    thresholds,
    referenceThreshold: thresholds.温饱 || thresholds.贫困 || 0,
  };
}

/**
 * Tries the richest level first and returns the first one that the wealth reaches. A threshold of
 * 0 or none is skipped, as it would otherwise admit everyone. With 1260 for 温饱 and 2970 for 小康, a
 * wealth of 2000 gives 温饱.
 */
export function getLevelByWealthThreshold(
  wealth: number,
  thresholds: LivingCostThresholds['thresholds'],
  fallback: LivingLevel = '贫困',
): LivingLevel {
  for (const level of ['奢华', '富裕', '小康', '温饱'] as const) {
    const threshold = thresholds[level];
    if (threshold && wealth >= threshold) return level;
  }
  return fallback;
}

/** 0 to 50. */
export function calculateIncomeAdequacyScore(
  income: number,
  essentialCost: number,
  wealth = 0,
  reference = 100,
): number {
  // Without an essential cost income has nothing to be measured against, so wealth decides. The
  // pieces join without jumps: a ratio of 0.5 gives 10, 1 gives 25, 2 gives 35, and 5 or more
  // gives 50.
  if (!(essentialCost > 0)) {
    const ratio = reference > 0 ? wealth / reference : 0;
    if (ratio < 0.5) return 20 * ratio;
    if (ratio < 1) return 10 + 30 * (ratio - 0.5);
    return ratio < 2 ? 25 + 10 * (ratio - 1) : Math.min(50, 35 + 5 * (ratio - 2));
  }
  // Income that just covers the essentials scores 25, twice as much scores the full 50, and no
  // income scores 0.
  const surplus = (income - essentialCost) / essentialCost;
  return Math.min(50, Math.max(0, 25 + 25 * surplus));
}

/** 0 to 20. */
export function calculateFinancialSecurityScore(
  wealth: number,
  expense: number,
  safetyDays = 30,
  reference = 100,
): number {
  // Full marks need savings for safetyDays of spending: with the default of 30, savings for 15
  // days score 10.
  if (expense > 0) return Math.min(20, (wealth / expense / safetyDays) * 20);
  // With no spending, wealth is compared with the reference: half of it scores 5, all of it 10,
  // three times as much 20.
  const ratio = reference > 0 ? wealth / reference : 0;
  if (ratio < 0.5) return 10 * ratio;
  return ratio < 1 ? 5 + 10 * (ratio - 0.5) : Math.min(20, 10 + 5 * (ratio - 1));
}

/**
 * Expresses wealth on a scale where the reference equals scale: 150 against 300 gives 50. Zero,
 * negative and non-finite wealth gives 0, which also keeps the square root in the target score
 * valid.
 */
export function normalizeWealth(wealth: number, reference = 100, scale = 100): number {
  if (!(wealth > 0) || !Number.isFinite(wealth)) return 0;
  return (wealth / (reference > 0 ? reference : scale)) * scale;
}

export function calculateLivingStandardTargetScore(
  incomeScore: number,
  satisfactionRate: number,
  securityScore: number,
  wealthRatio = 1,
  wealth = 100,
  reference = 100,
): number {
  // The parts reach at most 50, 30 and 20, so this half is worth up to 100.
  const base = incomeScore + 30 * satisfactionRate + securityScore;
  // The square root makes savings count ever less: wealth equal to the reference gives 7, and the
  // limit of 60 takes about 73 times the reference.
  const savings = Math.min(60, 0.7 * Math.sqrt(normalizeWealth(wealth, reference)));
  // Levels off towards 40; a ratio of 1 gives about 15.7. Together with savings of 7 and a perfect
  // base of 100, the target is about 61.
  const relative = wealthRatio > 0 ? Math.min(40, 40 * (1 - Math.exp(-0.5 * wealthRatio))) : 0;
  return 0.5 * base + 0.5 * (savings + relative);
}

export function getLivingLevelByScore(score: number): LevelRecord {
  // Each step is the first score that no longer belongs to the level: 39 is still 贫困, 40 is 温饱.
  // From 85 on no step matches, and -1 is turned into the last index.
  const steps = [20, 40, 55, 70, 85];
  const index = steps.findIndex((step) => score < step);
  return LEVELS[index === -1 ? 5 : index] ?? LIVING_STANDARD_LEVELS.POOR;
}

export function getLivingLevelInfo(level: string): LevelRecord {
  return LEVELS.find((record) => record.level === level) ?? LIVING_STANDARD_LEVELS.POOR;
}

/** Nobody lives in luxury without the wealth for it. */
export function capLevelByWealthThresholds(
  level: LivingLevel,
  wealth: number,
  thresholds: LivingCostThresholds['thresholds'] | null,
): LivingLevel {
  if (!thresholds || !Number.isFinite(wealth)) return level;
  // A threshold of 0 or none counts as out of reach, so a level without a priced basket cannot be
  // claimed.
  const reaches = (label: '富裕' | '奢华'): boolean => wealth >= (thresholds[label] || Number.POSITIVE_INFINITY);
  // Luxury may drop two levels at once, when wealth does not even reach 富裕. Levels below that are
  // not checked against wealth.
  if (level === '奢华' && !reaches('奢华')) return reaches('富裕') ? '富裕' : '小康';
  return level === '富裕' && !reaches('富裕') ? '小康' : level;
}

/**
 * Wealth, income and expense are totals of a stratum and get divided by its members. The streaks
 * are those returned by the previous evaluation.
 */
interface LivingConditions {
  popStructure: PerStratum;
  wealth: PerStratum;
  classIncome: PerStratum;
  classExpense: PerStratum;
  classShortages: PerStratum<NeedsShortage[]>;
  priceOf(id: ResourceId): number;
  wantedResources: ReadonlySet<ResourceId>;
  livingStandardStreaks: PerStratum<LivingStandardStreak>;
  needsRequirementMultiplier: number;
}

/** How every stratum lives today, and for how long it has been poor. */
export function evaluateLivingStandards(conditions: LivingConditions): {
  classLivingStandard: PerStratum<ClassLivingStandard | null>;
  livingStandardStreaks: PerStratum<LivingStandardStreak>;
} {
  const classLivingStandard: PerStratum<ClassLivingStandard | null> = {};
  const livingStandardStreaks: PerStratum<LivingStandardStreak> = {};
  for (const id of STRATUM_IDS) {
    const members = conditions.popStructure[id] ?? 0;
    const standard = members > 0 ? evaluateStratum(conditions, id, members) : null;
    classLivingStandard[id] = standard;
    if (!standard) {
      // An empty stratum has no standard, and its poverty streak and score are cleared rather than
      // carried on.
      livingStandardStreaks[id] = { streak: 0, level: null, score: null };
      continue;
    }
    const before = toFiniteNumber(conditions.livingStandardStreaks[id]?.streak);
    const isPoor = standard.level === '赤贫' || standard.level === '贫困';
    // Better days wear the streak down instead of ending it: ten poor days followed by four better
    // ones leave 6.
    livingStandardStreaks[id] = {
      streak: isPoor ? before + 1 : Math.max(0, before - 1),
      level: standard.level,
      score: standard.score,
    };
  }
  return { classLivingStandard, livingStandardStreaks };
}

function evaluateStratum(conditions: LivingConditions, id: StratumId, members: number): ClassLivingStandard {
  const { priceOf, wantedResources: wanted } = conditions;
  const { needs, startingWealth = 100, wealthElasticity, maxConsumptionMultiplier, greedy } = STRATA[id];
  const income = (conditions.classIncome[id] ?? 0) / members;
  const expense = (conditions.classExpense[id] ?? 0) / members;
  const wealth = (conditions.wealth[id] ?? 0) / members;
  let essentialCost = 0;
  // Only food and cloth are essential here, priced at no less than their base price, so a market
  // glut does not make income look ample.
  for (const good of ['food', 'cloth'] as const) {
    if (wanted.has(good)) essentialCost += (needs[good] ?? 0) * Math.max(priceOf(good), getResourceBasePrice(good));
  }
  const costs = buildLivingCostThresholds(id, priceOf, wanted, conditions.needsRequirementMultiplier);
  // When no basket has a cost, starting wealth takes over as the yardstick.
  const reference = costs.referenceThreshold || startingWealth;
  // With nothing essential to pay for, any income counts as ten times enough and none as 0, which
  // avoids a division by zero.
  const incomeRatio = essentialCost > 0 ? income / essentialCost : income > 0 ? 10 : 0;

  // Decides which luxury tiers are unlocked. It measures wealth against starting wealth and passes
  // 10 as the limit, unlike the multiplier in the result, which uses the reference and the
  // stratum's own maximum.
  const reach = calculateConsumptionMultiplier(incomeRatio, wealth / startingWealth, wealthElasticity, 10);
  const tiers = getLuxuryTiers(id);
  let unlocked = 0;
  let expected = 0;
  for (const good in needs) if (wanted.has(good as ResourceId)) expected += 1;
  for (const tier of tiers) {
    // Stopping here relies on tiers sorted by ascending threshold.
    if (tier.threshold > reach) break;
    unlocked += 1;
    // Goods already among the basic needs were counted above and must not raise the expected
    // number again.
    for (const [good] of tier.needs) if (wanted.has(good) && needs[good] === undefined) expected += 1;
  }
  const short = conditions.classShortages[id]?.length ?? 0;
  const wealthRatio = reference > 0 ? wealth / reference : 0;
  // One shortage among five expected goods gives 0.8. If nothing is expected, the wealth ratio up
  // to 1 stands in.
  const satisfactionRate = expected > 0 ? Math.max(0, (expected - short) / expected) : Math.min(1, wealthRatio);

  const incomeAdequacyScore = calculateIncomeAdequacyScore(income, essentialCost, wealth, reference);
  const financialSecurityScore = calculateFinancialSecurityScore(wealth, expense, 30, reference);
  const targetScore = calculateLivingStandardTargetScore(
    incomeAdequacyScore,
    satisfactionRate,
    financialSecurityScore,
    wealthRatio,
    wealth,
    reference,
  );
  const previous = toFiniteNumber(conditions.livingStandardStreaks[id]?.score, targetScore);
  // Only 15% of the gap closes in one call: from 40 towards 80 the score becomes 46, so one good
  // or bad day rarely changes the level.
  const score = previous * 0.85 + targetScore * 0.15;
  // The cap works on current wealth without smoothing, so lost wealth lowers the level at once
  // while the score still lags.
  const reached = capLevelByWealthThresholds(getLivingLevelByScore(score).level, wealth, costs.thresholds);
  // Looked up again after the cap, so that colours and approval cap belong to the final level.
  const { level, icon, color, bgColor, borderColor, approvalCap } = getLivingLevelInfo(reached);
  return {
    level,
    icon,
    color,
    bgColor,
    borderColor,
    approvalCap,
    score,
    targetScore,
    incomeAdequacyScore,
    satisfactionRate,
    financialSecurityScore,
    incomePerCapita: income,
    expensePerCapita: expense,
    wealthPerCapita: wealth,
    wealthRatio,
    wealthReference: reference,
    wealthMultiplier: calculateConsumptionMultiplier(
      incomeRatio,
      wealthRatio,
      wealthElasticity,
      maxConsumptionMultiplier,
      greedy,
    ),
    luxuryUnlockRatio: tiers.length > 0 ? unlocked / tiers.length : 0,
    unlockedLuxuryTiers: unlocked,
    totalLuxuryTiers: tiers.length,
    basketDailyCosts: costs.dailyCosts,
    basketThresholds: costs.thresholds,
    basketBufferDays: costs.bufferDays,
  };
}
