/*
 * Picks the form of government for a ruling coalition and looks up its effects by name.
 * determinePolity walks the table in POLITIES and tests conditions through holds, which asks for
 * influence shares from a function that createShares builds for that one call. The highest
 * priority among the matches wins, and two built-in polities stand in for an empty coalition and
 * for one that fits no entry. Apart from this, a small table sets how strata inside and outside
 * the coalition react to taxes and shortages.
 */
import type { PerStratum, StratumId } from '../content/records';
import { POLITIES } from './polity-table';
import type { Polity, PolityConditions, PolityEffects, PolityOfficialPreferences } from './records';

export { POLITIES };

/**
 * Categories overlap: an engineer is in bourgeoisie, intellectual and industrial, so the shares of
 * all categories can add up to more than 1. The unemployed are in none, yet their influence still
 * counts in the coalition's total.
 */
export const STRATUM_CATEGORIES: Readonly<Record<string, readonly StratumId[]>> = {
  aristocracy: ['landowner', 'official'],
  bourgeoisie: ['capitalist', 'merchant', 'engineer'],
  proletariat: ['worker', 'miner', 'peasant', 'serf', 'lumberjack', 'technician'],
  military: ['soldier'],
  clerical: ['cleric'],
  intellectual: ['scribe', 'engineer', 'scientist'],
  commercial: ['merchant', 'navigator'],
  agrarian: ['peasant', 'serf', 'landowner', 'lumberjack'],
  industrial: ['worker', 'artisan', 'capitalist', 'engineer', 'miner', 'technician'],
};

/**
 * Unlike the categories, these groups don't overlap, and they are tested by presence, not by
 * weight.
 */
export const CLASS_GROUPS: Readonly<Record<string, { name: string; keys: readonly StratumId[] }>> = {
  upper: { name: '上流阶级', keys: ['merchant', 'official', 'landowner', 'capitalist', 'engineer', 'scientist'] },
  middle: { name: '中产阶级', keys: ['artisan', 'soldier', 'cleric', 'scribe', 'navigator', 'technician'] },
  lower: { name: '下层阶级', keys: ['peasant', 'serf', 'lumberjack', 'worker', 'miner'] },
};

/**
 * Its name is also the key under which determinePolity first looks for an entry in the table; this
 * object is the fallback.
 */
const NO_COALITION: Polity = {
  name: '无执政联盟',
  priority: -1,
  description: '尚未建立执政联盟，政府缺乏社会基础',
  icon: 'HelpCircle',
  color: 'text-gray-400',
  conditions: {},
};
/**
 * The result for a coalition that has members but meets no entry's conditions.
 */
const COALITION: Polity = {
  name: '联合政府',
  priority: 0,
  description: '多阶层联合执政',
  icon: 'Users',
  color: 'text-gray-300',
  conditions: {},
};

/** Shares of the coalition's influence by category; a stratum counts in each of its categories. */
function createShares(coalition: readonly StratumId[], influence: PerStratum): (category: string) => number {
  // Only members count, so influence outside the coalition can't dilute a share. With landowner 6
  // and cleric 4 the total is 10: aristocracy holds 0.6 and clerical 0.4.
  const total = coalition.reduce((sum, id) => sum + (influence[id] ?? 0), 0);
  // Many polities ask about the same categories. The cache is valid for this coalition and this
  // influence only, hence a new one for each call of createShares.
  const known = new Map<string, number>();
  return (category) => {
    const cached = known.get(category);
    if (cached !== undefined) return cached;
    // The own-key test keeps an inherited name such as "constructor" from being taken for a
    // category. An unknown category ends up with a share of 0.
    const strata = Object.hasOwn(STRATUM_CATEGORIES, category) ? (STRATUM_CATEGORIES[category] ?? []) : [];
    const sum = coalition.reduce((held, id) => (strata.includes(id) ? held + (influence[id] ?? 0) : held), 0);
    // Without influence the division would give NaN, and since NaN < threshold is false, every
    // minimum share in holds would then count as met.
    const share = total > 0 ? sum / total : 0;
    known.set(category, share);
    return share;
  };
}

/**
 * All stated conditions must be met, and one that is left out restricts nothing, so empty
 * conditions fit any coalition. The plain membership checks come before those that need shares.
 */
function holds(
  conditions: PolityConditions,
  coalition: readonly StratumId[],
  shareOf: (category: string) => number,
): boolean {
  const size = coalition.length;
  const has = (id: StratumId): boolean => coalition.includes(id);
  const { minSize, maxSize, exactSize, exactCoalition, includes, excludes, includesAny } = conditions;
  if (minSize !== undefined && size < minSize) return false;
  if (maxSize !== undefined && size > maxSize) return false;
  if (exactSize !== undefined && size !== exactSize) return false;
  // Equal length plus every listed stratum present means the same set in any order, as long as
  // neither list repeats a stratum.
  if (exactCoalition && (size !== exactCoalition.length || !exactCoalition.every(has))) return false;
  if (includes && !includes.every(has)) return false;
  if (excludes?.some(has)) return false;
  if (includesAny && !includesAny.some(has)) return false;
  // A group is missing when none of its strata rules. An unknown group name doesn't count as
  // missing and so doesn't block the polity.
  const isMissing = (group: string): boolean => {
    const strata = Object.hasOwn(CLASS_GROUPS, group) ? CLASS_GROUPS[group]?.keys : undefined;
    return strata !== undefined && !strata.some(has);
  };
  if (conditions.includesGroup?.some(isMissing)) return false;
  for (const [category, threshold] of Object.entries(conditions.minCategoryShare ?? {})) {
    if (shareOf(category) < threshold) return false;
  }
  // Here the threshold applies to the sum of several categories. A stratum that belongs to two of
  // them adds its weight twice, as an engineer does for bourgeoisie and industrial.
  return (conditions.minTotalShare ?? []).every(
    ({ categories, threshold }) => categories.reduce((sum, category) => sum + shareOf(category), 0) >= threshold,
  );
}

/** The form of government that follows from who rules, and from what they weigh. */
export function determinePolity(coalition: readonly StratumId[] | undefined, classInfluence: PerStratum = {}): Polity {
  if (!Array.isArray(coalition) || coalition.length === 0) return findPolityByName(NO_COALITION.name) ?? NO_COALITION;
  const shareOf = createShares(coalition, classInfluence);
  let best: Polity | undefined;
  for (const polity of POLITIES) {
    // Only a strictly higher priority can replace the best match, so among equals the earlier
    // entry in the table stays. Reordering the table can therefore change results.
    if (best && polity.priority <= best.priority) continue;
    if (holds(polity.conditions, coalition, shareOf)) best = polity;
  }
  return best ?? COALITION;
}

export function findPolityByName(name: string): Polity | undefined {
  return POLITIES.find((polity) => polity.name === name);
}

/**
 * null stands both for an unknown name and for a polity without effects.
 */
export function getPolityEffects(name: string): PolityEffects | null {
  return findPolityByName(name)?.effects ?? null;
}

export function getPolityOfficialPreferences(name: string): PolityOfficialPreferences | null {
  return findPolityByName(name)?.officialPreferences ?? null;
}

/**
 * The ruling strata get the lower tax threshold but the higher value in the other three pairs.
 */
export const COALITION_PRESSURE_CONFIG = {
  TAX_THRESHOLD_COALITION: 0.2,
  TAX_THRESHOLD_NORMAL: 0.5,
  INCOME_MULTIPLIER_COALITION: 1.5,
  INCOME_MULTIPLIER_NORMAL: 1.08,
  BASIC_SHORTAGE_PRESSURE_COALITION: 1.2,
  BASIC_SHORTAGE_PRESSURE_NORMAL: 0.6,
  LUXURY_SHORTAGE_PRESSURE_COALITION: 0.5,
  LUXURY_SHORTAGE_PRESSURE_NORMAL: 0.2,
} as const;

interface CoalitionPressure {
  /** Share of the income that taxes may take before a stratum protests. */
  taxThreshold: number;
  incomeMultiplier: number;
  basicShortagePressure: number;
  luxuryShortagePressure: number;
}

/** Who rules protests earlier and harder. */
export function getCoalitionPressureConfig(isInCoalition: boolean): CoalitionPressure {
  const config = COALITION_PRESSURE_CONFIG;
  return isInCoalition
    ? {
        taxThreshold: config.TAX_THRESHOLD_COALITION,
        incomeMultiplier: config.INCOME_MULTIPLIER_COALITION,
        basicShortagePressure: config.BASIC_SHORTAGE_PRESSURE_COALITION,
        luxuryShortagePressure: config.LUXURY_SHORTAGE_PRESSURE_COALITION,
      }
    : {
        taxThreshold: config.TAX_THRESHOLD_NORMAL,
        incomeMultiplier: config.INCOME_MULTIPLIER_NORMAL,
        basicShortagePressure: config.BASIC_SHORTAGE_PRESSURE_NORMAL,
        luxuryShortagePressure: config.LUXURY_SHORTAGE_PRESSURE_NORMAL,
      };
}
