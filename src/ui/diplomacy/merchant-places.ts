import { sanitizeAmount } from '../../platform/numbers';

type Assignments = Readonly<Record<string, number>>;

const countSent = (sent: number | undefined): number => Math.floor(sanitizeAmount(sent));

export interface MerchantForce {
  /** Merchants whom the player has sent abroad, and those who still wait for it. */
  sent: number;
  free: number;
}

/** More may be sent than there are: then some of them exist on paper only. */
export function getMerchantForce(assignments: Assignments, merchants: number): MerchantForce {
  const there = Math.floor(merchants);
  const wanted = Object.values(assignments ?? {}).reduce((sum, count) => sum + countSent(count), 0);
  return { sent: Math.min(wanted, there), free: Math.max(0, there - wanted) };
}

interface MerchantPlaces {
  /** Merchants whom the player has sent to the nation. */
  assigned: number;
  canAdd: boolean;
  /** As many as the nation lets in and the country can spare. */
  most: number;
}

export function getMerchantPlaces(
  nationId: string,
  assignments: Assignments,
  merchants: number,
  limit: number,
): MerchantPlaces {
  const assigned = Object.hasOwn(assignments, nationId) ? countSent(assignments[nationId]) : 0;
  const { free } = getMerchantForce(assignments, merchants);
  return { assigned, canAdd: free > 0 && assigned < limit, most: Math.min(free + assigned, limit) };
}
