/*
 * Gives officials daily experience and raises their level when they have enough.
 * updateAllOfficialsProgress runs advanceOfficialProgress for each official, which adds the day's
 * points and then hands a copy to levelUpOfficial. That method either returns the official as he
 * is or a new record with higher stats, rescaled effects and a higher expected salary. Level-ups
 * are also reported as a list of changes.
 */
import { drawWhole, pickWeighted } from '../../platform/dice';
import { toFiniteNumber } from '../../platform/numbers';
import type { Official, OfficialStat, OfficialStats } from '../records';
import { rescaleOfficialEffects } from './effects-rolls';
import { getOfficialStat, OFFICIAL_STATS } from './stats';

/** Experience needed to stand at each level, from the first; it is never spent. */
export const OFFICIAL_LEVEL_XP_THRESHOLDS: readonly number[] = [0, 100, 250, 500, 850, 1300, 1900, 2700, 3800, 5200];
const MAX_LEVEL = OFFICIAL_LEVEL_XP_THRESHOLDS.length;

export const OFFICIAL_PROGRESSION_CONFIG = {
  dailyBaseXp: 2,
  activeServiceXpBonus: 1,
  statGrowthPerLevel: { min: 2, max: 5 },
  ambitionGrowthPerLevel: 1.5,
  /** The expected salary grows by this fraction times the new level. */
  salaryGrowthPerLevel: 0.08,
} as const;

export interface OfficialLevelUpChange {
  type: 'level_up';
  officialId: string;
  officialName: string;
  newLevel: number;
  statChanges: Partial<OfficialStats>;
}

export type LevelUpResult =
  | { official: Official; leveledUp: false }
  | {
      official: Official;
      leveledUp: true;
      newLevel: number;
      statChanges: Partial<OfficialStats>;
      ambitionChange: number;
    };

export function getXpForLevel(level: number): number {
  // Clamps to levels 1 to 10 before the lookup: level 3 reads index 2 and gives 250, level 0 gives
  // 0 and level 12 gives 5200. A level that is NaN finds no entry and gives 0.
  const index = Math.min(MAX_LEVEL, Math.max(1, Math.floor(level))) - 1;
  return OFFICIAL_LEVEL_XP_THRESHOLDS[index] ?? 0;
}

const levelOf = (official: Official): number => toFiniteNumber(official.level, 1);

export function canOfficialLevelUp(official: Official): boolean {
  const level = levelOf(official);
  // The thresholds are totals, so an official of level 1 needs 100 points and one of level 2 needs
  // 250, not 250 more.
  return level < MAX_LEVEL && toFiniteNumber(official.xp) >= getXpForLevel(level + 1);
}

/** Two stats grow, by preference what the official is good at; he expects more pay for it. */
export function levelUpOfficial(official: Official): LevelUpResult {
  if (!canOfficialLevelUp(official)) return { official, leveledUp: false };
  const { statGrowthPerLevel, ambitionGrowthPerLevel, salaryGrowthPerLevel } = OFFICIAL_PROGRESSION_CONFIG;
  const newLevel = levelOf(official) + 1;
  // Both draws are weighted by these values, so the first gain doesn't make its stat likelier in
  // the second draw.
  const before = Object.fromEntries(OFFICIAL_STATS.map((stat) => [stat, getOfficialStat(official, stat)]));
  const stats = { ...before } as OfficialStats;
  const statChanges: Partial<OfficialStats> = {};
  for (let draws = 0; draws < 2; draws += 1) {
    // The power favours strong stats: 64 weighs 512 and 16 weighs 64, eight times less. The same
    // stat may come up twice, and its gains then add up.
    const stat = pickWeighted(OFFICIAL_STATS, (name) => toFiniteNumber(before[name]) ** 1.5) as OfficialStat;
    const gain = drawWhole(statGrowthPerLevel.min, statGrowthPerLevel.max);
    stats[stat] = Math.min(100, stats[stat] + gain);
    statChanges[stat] = (statChanges[stat] ?? 0) + gain;
  }
  const { rawEffects, effects, baseSalary } = official;
  // The raise compounds on the last expected salary. From 50, level 2 gives 50 × 1.16 = 58 and
  // level 3 gives 58 × 1.24, rounded to 72. Only baseSalary moves; the salary actually paid stays.
  const expected = toFiniteNumber(baseSalary, toFiniteNumber(official.salary, 50));
  // Effects are rescaled with the grown stats, so this must come after the draws. Without raw
  // effects the spread adds nothing. The stats are stored twice, as fields of the official and
  // under stats, and both must agree.
  return {
    official: {
      ...official,
      ...(rawEffects?.length > 0 && rescaleOfficialEffects(rawEffects, stats, effects)),
      ...stats,
      stats,
      level: newLevel,
      xpToNextLevel: getXpForLevel(newLevel + 1),
      ambition: Math.min(100, toFiniteNumber(official.ambition, 30) + ambitionGrowthPerLevel),
      baseSalary: Math.round(expected * (1 + newLevel * salaryGrowthPerLevel)),
    },
    leveledUp: true,
    newLevel,
    statChanges,
    ambitionChange: ambitionGrowthPerLevel,
  };
}

/** One day of experience, and one level at most. */
export function advanceOfficialProgress(official: Official): { official: Official; changes: OfficialLevelUpChange[] } {
  const { dailyBaseXp, activeServiceXpBonus } = OFFICIAL_PROGRESSION_CONFIG;
  const isInOffice = official.hireDate != null;
  // In office that makes 3 points a day, so the first 100 take 34 days; without a hire date they
  // take 50. A hire date of 0 counts as in office.
  const xp = toFiniteNumber(official.xp) + dailyBaseXp + (isInOffice ? activeServiceXpBonus : 0);
  // Called once, so an official with points for several levels climbs one a day. Nothing is lost,
  // since experience isn't spent.
  const result = levelUpOfficial({ ...official, xp });
  if (!result.leveledUp) return { official: result.official, changes: [] };
  const { newLevel, statChanges } = result;
  const change = {
    type: 'level_up',
    officialId: official.id,
    officialName: official.name,
    newLevel,
    statChanges,
  } as const;
  return { official: result.official, changes: [change] };
}

export function updateAllOfficialsProgress(
  officials: readonly (Official | null)[] | null | undefined,
  _context?: { daysElapsed?: number },
): { updatedOfficials: Official[]; allChanges: OfficialLevelUpChange[] } {
  // Empty entries are dropped, so positions in the result may differ from those in the input.
  const advanced = (officials ?? []).flatMap((official) => (official ? [advanceOfficialProgress(official)] : []));
  return {
    updatedOfficials: advanced.map(({ official }) => official),
    allChanges: advanced.flatMap(({ changes }) => changes),
  };
}
