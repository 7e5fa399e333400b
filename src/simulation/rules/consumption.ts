/*
 * Turns income and wealth, both given as ratios, into multipliers for basic consumption, the wish
 * for luxuries and the reach of luxury tiers, and sorts incomes into living levels. The functions
 * are pure and share only the tables and small helpers here. Basic consumption and luxury access
 * follow the same path: the better of income and discounted wealth goes through a curve that
 * flattens, then through elasticity and wealth, and is clamped at the end.
 */
import type { LivingLevel } from '../../content/living-levels';

// How much people buy when they have more, or less, than they need.

const clamp = (value: number, min: number, max: number): number => Math.min(max, Math.max(min, value));

/** Wealth below the usual makes careful, wealth above it a little careless. */
function wealthFactor(wealthRatio: number, above: number): number {
  if (wealthRatio < 0.3) return 0.5;
  // A straight line from 0.5 at a ratio of 0.3 to 1 at a ratio of 1; 0.65 gives 0.75.
  if (wealthRatio < 1) return 0.5 + ((wealthRatio - 0.3) * 0.5) / 0.7;
  return wealthRatio < 2 ? 1 : 1 + above;
}

/** 0.3 to `cap`: by how much a stratum multiplies its basic consumption. */
export function calculateConsumptionMultiplier(
  incomeRatio: number,
  wealthRatio = 1,
  wealthElasticity = 1,
  cap = 6,
  greedy = false,
): number {
  // Savings can stand in for income at 30 percent: income 0.5 with wealth 3 gives 0.9, and so a
  // curve of 0.93.
  const means = Math.max(incomeRatio, 0.3 * wealthRatio);
  let curve = 0.3;
  // Both branches meet at 1. Beyond it the greedy grow in a straight line, the others ever more
  // slowly: means of 2 give 1.8 against about 1.35.
  if (means >= 1) curve = greedy ? 1 + 0.8 * (means - 1) : 1 + 0.5 * Math.log(means);
  else if (means > 0) curve = 0.3 + 0.7 * means;
  // Below 1, elasticity only shifts the curve between 0.7 and 1.06 of itself for values from 0 up;
  // above 1 it scales the excess alone.
  const elastic =
    curve <= 1 ? curve * (0.7 + 0.3 * Math.min(1.2, wealthElasticity)) : 1 + (curve - 1) * wealthElasticity;
  const above = greedy
    ? 0.05 * wealthElasticity * (wealthRatio - 2)
    : Math.min(0.15, 0.025 * wealthElasticity * (wealthRatio - 2));
  let multiplier = elastic * wealthFactor(wealthRatio, above);
  // High income can't make up for thin savings: income 4 with wealth 1 reaches about 1.69 and is
  // held at 1.2.
  if (wealthRatio < 0.5) multiplier = Math.min(0.8, multiplier);
  else if (wealthRatio < 1) multiplier = Math.min(1, multiplier);
  else if (wealthRatio < 2) multiplier = Math.min(1.2, multiplier);
  return clamp(multiplier, 0.3, Math.max(0.3, cap));
}

const LUXURY_DEMAND: Readonly<Record<LivingLevel, number>> = {
  赤贫: 0.05,
  贫困: 0.15,
  温饱: 0.4,
  小康: 0.9,
  富裕: 1.1,
  奢华: 1.25,
};

const LUXURY_ACCESS: Readonly<Record<LivingLevel, number>> = {
  赤贫: 0,
  贫困: 0,
  温饱: 1.49,
  小康: 3,
  富裕: 6,
  奢华: 10,
};

interface LuxuryDemand {
  consumptionMultiplier?: number;
  incomeRatio?: number | null;
  wealthRatio?: number | null;
  livingStandardLevel?: LivingLevel | null;
}

/** 0.05 to 1.6: how much of their luxuries people want. */
export function calculateLuxuryDemandMultiplier({
  consumptionMultiplier = 1,
  incomeRatio = null,
  wealthRatio = null,
  livingStandardLevel = null,
}: LuxuryDemand): number {
  const base = Number.isFinite(consumptionMultiplier) ? Math.max(0.3, consumptionMultiplier) : 1;
  // An unknown ratio counts as 1, so with both unknown the bracket below is exactly 1 and changes
  // nothing.
  const part = (ratio: number | null, scale: number): number =>
    ratio === null || !Number.isFinite(ratio) ? 1 : clamp(0.4 + 0.6 * scale, 0.3, 1.2);
  const income = part(incomeRatio, Math.min(1.5, incomeRatio ?? 0));
  const wealth = part(wealthRatio, Math.min(2, wealthRatio ?? 0) / 2);
  const level = livingStandardLevel === null ? 1 : (LUXURY_DEMAND[livingStandardLevel] ?? 1);
  return clamp(base * level * (0.6 + 0.2 * (income + wealth)), 0.05, 1.6);
}

/** 0 to 10: up to which threshold people think of luxuries at all. */
export function calculateLuxuryTierAccess(
  incomeRatio: number,
  wealthRatio = 1,
  wealthElasticity = 1,
  level: LivingLevel | null = null,
): number {
  // Either enough income or wealth of at least 2 opens the way to luxuries.
  if (incomeRatio < 1 && wealthRatio < 2) return 0;
  const means = Math.max(incomeRatio, 0.5 * wealthRatio);
  const curve = means <= 0 ? 0.3 : means < 1 ? 0.3 + 0.7 * means : 1 + 0.7 * Math.log(means);
  const elasticity = (wealthElasticity + 1) / 2;
  const elastic = curve <= 1 ? curve * (0.8 + 0.2 * Math.min(1.2, elasticity)) : 1 + (curve - 1) * elasticity;
  const access = clamp(elastic * wealthFactor(wealthRatio, Math.min(0.25, 0.03 * (wealthRatio - 2))), 0.3, 10);
  if (level === null) return access;
  // The level sets a ceiling, so the two poorest get 0 despite the floor of 0.3 above. Wealth
  // below 1 holds access under 1, but only when a level is given.
  return Math.min(LUXURY_ACCESS[level] ?? access, wealthRatio < 1 ? Math.min(0.99, access) : access);
}

interface IncomeLevel {
  level: LivingLevel;
  icon: string;
  color: string;
  approvalCap: number;
}

/**
 * The order matters, as the first bound above the ratio wins. Bounds are exclusive: exactly 1.5 is
 * already 小康.
 */
const INCOME_LEVELS: readonly (IncomeLevel & { below: number })[] = [
  { below: 0.5, level: '赤贫', icon: 'Skull', color: 'text-gray-400', approvalCap: 30 },
  { below: 1, level: '贫困', icon: 'AlertTriangle', color: 'text-red-400', approvalCap: 50 },
  { below: 1.5, level: '温饱', icon: 'UtensilsCrossed', color: 'text-yellow-400', approvalCap: 70 },
  { below: 2.5, level: '小康', icon: 'Home', color: 'text-green-400', approvalCap: 85 },
  { below: Number.POSITIVE_INFINITY, level: '富裕', icon: 'Crown', color: 'text-purple-400', approvalCap: 100 },
];

/** What an income allows, measured by the cost of basic needs. */
export function getLivingLevelByIncomeRatio(incomeRatio: number): IncomeLevel {
  // Infinity isn't below the last bound either, so the fallback to the last entry catches it.
  return (INCOME_LEVELS.find(({ below }) => incomeRatio < below) ?? INCOME_LEVELS.at(-1)) as IncomeLevel;
}
