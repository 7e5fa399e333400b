import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import { getNationEconomicScale } from '../economy/metrics';
import type { Nation, Organization } from '../records';

// Who looks for investments walks through the nations in small batches, one a day, in either direction.

export const MAX_INVESTMENTS_PER_BATCH = 5;
const INVESTMENT_SIGNATURE_PERIOD_DAYS = 30;

/**
 * The order of a walk, best nations first, kept while the signature of the world stays the same.
 * Ids only: the nations themselves are new records every day.
 */
interface Walk {
  signature: string;
  nationIds: string[];
}

const createWalk = (): Walk => ({ signature: '', nationIds: [] });

export const walks = { inbound: createWalk(), outbound: createWalk() };

/** For the start of a walk in one direction; without one, for another game. */
export function resetInvestmentCache(direction?: keyof typeof walks): void {
  if (direction !== 'outbound') walks.inbound = createWalk();
  if (direction !== 'inbound') walks.outbound = createWalk();
}

export function createSignature(
  nations: readonly Nation[],
  organizations: readonly Organization[],
  day: number,
): string {
  let treaties = 0;
  for (const nation of nations) if (nation.treaties) treaties += Object.keys(nation.treaties).length;
  return [nations.length, organizations.length, Math.floor(day / INVESTMENT_SIGNATURE_PERIOD_DAYS), treaties].join('|');
}

/** The friendlier and richer, the sooner. */
function rankNation(nation: Nation): number {
  const relation = clampFinite((toFiniteNumber(nation.relation) + 100) / 200, 0.05, 1);
  return relation * clampFinite(Math.log10(getNationEconomicScale(nation, 0) + 1) / 6, 0.05, 1);
}

export function listBestFirst(nations: readonly Nation[]): string[] {
  return nations
    .map((nation) => ({ id: nation.id, rank: rankNation(nation) }))
    .sort((one, other) => other.rank - one.rank)
    .map(({ id }) => id);
}

export interface InvestmentBatch<T> {
  investments: T[];
  hasMore: boolean;
  nextOffset: number;
}

export function cutBatch(walk: Walk, nations: readonly Nation[], offset: number, size: number) {
  const end = offset + size;
  const ids = walk.nationIds.slice(offset, end);
  const hasMore = end < walk.nationIds.length;
  return {
    batch: ids.flatMap((id) => nations.find((nation) => nation.id === id) ?? []),
    hasMore,
    nextOffset: hasMore ? end : 0,
  };
}

export function takeBest<T extends { roi: number }>(investments: T[], max: number): T[] {
  return investments.sort((one, other) => other.roi - one.roi).slice(0, max);
}
