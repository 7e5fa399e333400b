import { sanitizeAmount } from '../../platform/numbers';

export interface MerchantPlaces {
  /** Merchants whom the player has sent to the nation. */
  assigned: number;
  canAdd: boolean;
  /** As many as the nation lets in and the country can spare. */
  most: number;
}

export function getMerchantPlaces(
  nationId: string,
  assignments: Readonly<Record<string, number>>,
  merchants: number,
  limit: number,
): MerchantPlaces {
  const assigned = (Object.hasOwn(assignments, nationId) && assignments[nationId]) || 0;
  const sent = Object.values(assignments).reduce((sum, count) => sum + Math.floor(sanitizeAmount(count)), 0);
  const free = Math.floor(merchants) - sent;
  return { assigned, canAdd: free > 0 && assigned < limit, most: Math.min(free + assigned, limit) };
}
