import { toFiniteNumber } from '../../platform/numbers';
import type { Official, OfficialStat } from '../records';

export const OFFICIAL_STATS: readonly OfficialStat[] = ['prestige', 'administrative', 'military', 'diplomacy'];

/** Old records keep the stats on the official himself only. */
export function getOfficialStat(
  official: Partial<Official> | null | undefined,
  stat: OfficialStat,
  fallback = 0,
): number {
  return toFiniteNumber(official?.stats?.[stat], toFiniteNumber(official?.[stat], fallback));
}
