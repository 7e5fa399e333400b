/*
 * Picks the corps that should get the next replacement of one unit kind. pickReplenishTarget walks
 * a queue of deficits keyed by corps id, scores the entries that qualify through
 * getReplenishPriority, and keeps the best. Nothing passed in is changed, so the caller has to
 * apply the result.
 */
import { getCorpsUnitCount } from './corps';
import type { Army, Corps, WarFront } from './records';
import { sumUnitCounts } from './units';

// Recruits who replace losses go to the corps that needs them most.

type Fronts = readonly Pick<WarFront, 'id' | 'status'>[];

interface ReplenishTarget {
  corpsId: string;
  corps: Corps;
  /** Units of the asked kind that the corps lacks. */
  deficit: number;
  priority: number;
}

export function getReplenishPriority(
  corps: Corps | null | undefined,
  deficits: Army | null | undefined,
  activeFronts: Fronts = [],
): number {
  if (!corps || !deficits) return 0;
  const isFighting = activeFronts.some(({ id, status }) => id === corps.assignedFrontId && status === 'active');
  const lacking = sumUnitCounts(deficits);
  const full = getCorpsUnitCount(corps) + lacking;
  // The share of the full strength that is missing, scaled to 80: 60 present and 20 lacking give
  // 20. With the tie-break this stays at or below 90, so the 100 for an active front outweighs it.
  const need = full > 0 ? (80 * lacking) / full : 0;
  return (isFighting ? 100 : 0) + need + getTieBreak(corps.id);
}

/** A steady order among equals, 0.1 to 10, from the digits of the id. */
function getTieBreak(id: string): number {
  // Just the last two digits count: an id ending in 1207 gives 7, hence 9.3.
  const number = Number(id.replace(/\D/g, '').slice(-4));
  return Math.max(0, 10 - 0.1 * (number % 100));
}

export function pickReplenishTarget(
  unitId: string,
  replenishQueue: Record<string, Army>,
  corpsList: readonly Corps[],
  activeFronts: Fronts = [],
): ReplenishTarget | null {
  let best: ReplenishTarget | null = null;
  for (const [corpsId, deficits] of Object.entries(replenishQueue)) {
    const deficit = deficits[unitId] ?? 0;
    const corps = deficit > 0 ? corpsList.find(({ id }) => id === corpsId) : undefined;
    if (!corps || corps.isAI || corps.autoReplenish === false) continue;
    const priority = getReplenishPriority(corps, deficits, activeFronts);
    // On equal priority the larger deficit wins, and on a full tie the earlier queue entry stays.
    const isBetter = !best || priority > best.priority || (priority === best.priority && deficit > best.deficit);
    if (isBetter) best = { corpsId, corps, deficit, priority };
  }
  return best;
}
