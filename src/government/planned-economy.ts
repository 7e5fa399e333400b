import type { PerStratum, StratumId } from '../content/records';
import { sanitizeAmount } from '../platform/numbers';

export interface PlannedEconomyAdjustments {
  /** People to add or take away. */
  adjustments: PerStratum;
  /** Points. */
  approvalPenalties: PerStratum;
}

/** Moves each stratum a little toward the share of the people that the plan gives it. */
export function calculatePlannedEconomyAdjustments(
  people: PerStratum | undefined,
  targets: PerStratum | undefined,
): PlannedEconomyAdjustments {
  const result: PlannedEconomyAdjustments = { adjustments: {}, approvalPenalties: {} };
  if (!people || !targets) return result;
  const total = Object.values(people).reduce((sum, count) => sum + sanitizeAmount(count), 0);
  for (const key in targets) {
    const id = key as StratumId;
    const share = total > 0 ? (sanitizeAmount(people[id]) / total) * 100 : 0;
    const gap = (targets[id] ?? 0) - share;
    if (Math.abs(gap) <= 1) continue;
    result.adjustments[id] = gap * 0.1;
    if (gap < -5) result.approvalPenalties[id] = -Math.floor(gap / 2);
  }
  return result;
}
