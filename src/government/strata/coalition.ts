/*
 * Finds the strata that rise along with a rebelling one, judged by head count and organization.
 * The rebelling stratum comes first in the result even when nobody joins.
 */
import type { PerStratum, StratumId } from '../../content/records';
import { trackRebellionCoalition } from '../../platform/analytics';
import type { OrganizationState, RebellionCoalition } from '../records';

export const COALITION_REBELLION_CONFIG = {
  MIN_ORGANIZATION_TO_JOIN: 70,
  /** Strength that a coalition's government has beyond the sum of its strata. */
  COALITION_BONUS: 0.1,
} as const;

/** Who else rises when one stratum does. */
export function detectRebellionCoalition(
  stratum: StratumId,
  states: PerStratum<OrganizationState>,
  _classInfluence: PerStratum,
  _totalInfluence: number,
  popStructure: PerStratum,
): RebellionCoalition {
  // A missing entry counts as 0 and keeps a stratum out; an organization of exactly 70 is enough.
  const joiners = (Object.keys(states) as StratumId[]).filter(
    (id) =>
      id !== stratum &&
      (popStructure[id] ?? 0) > 0 &&
      (states[id]?.organization ?? 0) >= COALITION_REBELLION_CONFIG.MIN_ORGANIZATION_TO_JOIN,
  );
  const isCoalition = joiners.length > 0;
  // Reports on each call that finds a joiner, so asking twice about one rebellion counts it twice.
  if (isCoalition) trackRebellionCoalition(stratum);
  return { isCoalition, coalitionStrata: [stratum, ...joiners] };
}
