/*
 * Reads the four stats and the loyalty of an official and turns them into a short text, a colour
 * class and averages. Stats are read through readStat, so one that a record lacks counts the same
 * in the text and in the averages. Nothing here changes a record.
 */
import { DEFAULT_LOYALTY } from '../../government/officials/loyalty';
import { getOfficialStat } from '../../government/officials/stats';
import type { Official, OfficialStat, OfficialStats } from '../../government/records';
import { toFiniteNumber } from '../../platform/numbers';

/** What records of old versions without a stat are shown with. */
const USUAL_STATS: OfficialStats = { administrative: 50, military: 30, diplomacy: 30, prestige: 50 };

export const STATS = [
  { stat: 'administrative', icon: 'Briefcase', label: '行政' },
  { stat: 'military', icon: 'Sword', label: '军事' },
  { stat: 'diplomacy', icon: 'Globe', label: '外交' },
  { stat: 'prestige', icon: 'Award', label: '威望' },
] as const;

/**
 * The fallback depends on the stat: without a figure of its own, military is handed 30 and
 * prestige 50.
 */
export const readStat = (official: Official, stat: OfficialStat): number =>
  getOfficialStat(official, stat, USUAL_STATS[stat]);

/** "威50/政62/军30/外41", where a name has to be chosen from a list. */
export function describeStats(official: Official): string {
  // Rounding is for the text alone; the averages below keep their fractions.
  const read = (stat: OfficialStat): number => Math.round(readStat(official, stat));
  return `威${read('prestige')}/政${read('administrative')}/军${read('military')}/外${read('diplomacy')}`;
}

export const readLoyalty = ({ loyalty }: Official): number => toFiniteNumber(loyalty, DEFAULT_LOYALTY);

/**
 * Lower bounds belong to the better colour: 75 is still a gain, while 74.9 is yellow.
 */
export function getLoyaltyColor(loyalty: number): string {
  if (loyalty >= 75) return 'text-gain';
  if (loyalty >= 50) return 'text-yellow-300';
  return loyalty >= 25 ? 'text-orange-400' : 'text-loss';
}

interface OfficialAverages extends OfficialStats {
  loyalty: number;
}

/** Points; all 0 without officials. */
export function averageOfficials(officials: readonly Official[]): OfficialAverages {
  // The divisor is at least 1, so an empty list gives 0 / 1 = 0 instead of NaN.
  const average = (read: (official: Official) => number): number =>
    officials.reduce((sum, official) => sum + read(official), 0) / Math.max(1, officials.length);
  return {
    loyalty: average(readLoyalty),
    administrative: average((official) => readStat(official, 'administrative')),
    military: average((official) => readStat(official, 'military')),
    diplomacy: average((official) => readStat(official, 'diplomacy')),
    prestige: average((official) => readStat(official, 'prestige')),
  };
}
