/*
 * Boils the vassals' records down to the words and sums of a summary. `AT_RISK` serves both the
 * wording and the count, so the two switch at the same pressure.
 */
import type { Nation } from '../../world/records';
import { calculateEnhancedTribute } from '../../world/vassals/daily';
import { isPlayerVassal } from '../../world/vassals/player-vassal';

/** Above it a vassal may rise any day. */
export const AT_RISK = 60;

/**
 * The limits themselves belong to the calmer words: 80 is still "有独立意向", 60 "轻微不满" and 30 "忠诚".
 */
export function describeIndependence(pressure: number): string {
  if (pressure > 80) return '即将独立!';
  if (pressure > AT_RISK) return '有独立意向';
  return pressure > 30 ? '轻微不满' : '忠诚';
}

export const listVassals = (nations: readonly Nation[]): Nation[] => nations.filter(isPlayerVassal);

/**
 * Missing figures count as 0. `independence` is an average, not a sum: pressures of 90 and none
 * give 45, with one vassal at risk. The divisor of at least 1 makes it 0 for an empty list instead
 * of NaN.
 */
export function sumVassals(vassals: readonly Nation[]) {
  const sum = (read: (vassal: Nation) => number | undefined): number =>
    vassals.reduce((total, vassal) => total + (read(vassal) ?? 0), 0);
  return {
    tribute: sum((vassal) => calculateEnhancedTribute(vassal).silver),
    wealth: sum(({ wealth }) => wealth),
    population: sum(({ population }) => population),
    independence: sum(({ independencePressure }) => independencePressure) / Math.max(1, vassals.length),
    atRisk: vassals.filter(({ independencePressure = 0 }) => independencePressure > AT_RISK).length,
  };
}
