import { sanitizeAmount, toFiniteNumber } from '../platform/numbers';
import type { BuildingDefinition, PerBuilding, StratumId } from './records';

export const OWNER_TYPES = { STRATUM: 'stratum', OFFICIAL: 'official', FOREIGN: 'foreign', STATE: 'state' } as const;
export type OwnerType = (typeof OWNER_TYPES)[keyof typeof OWNER_TYPES];

/** Whether the people of the country hold a share, not an official, the state or a foreigner. */
export const isStratumOwner = (type: string): boolean => type === OWNER_TYPES.STRATUM;

export const OWNER_TYPE_LABELS: Readonly<Record<OwnerType, string>> = {
  stratum: '本国人民',
  official: '官员私产',
  foreign: '外国资本',
  state: '国有企业',
};

interface OwnerColors {
  bg: string;
  border: string;
  text: string;
}

/** Written out, so that the build finds the class names. */
const OWNER_LOOKS: Readonly<Record<OwnerType, { icon: string; colors: OwnerColors }>> = {
  stratum: {
    icon: 'User',
    colors: { bg: 'bg-yellow-900/20', border: 'border-yellow-600/50', text: 'text-yellow-200' },
  },
  official: {
    icon: 'Shield',
    colors: { bg: 'bg-emerald-900/20', border: 'border-emerald-600/50', text: 'text-emerald-200' },
  },
  foreign: {
    icon: 'Globe',
    colors: { bg: 'bg-amber-900/20', border: 'border-amber-600/50', text: 'text-amber-200' },
  },
  state: {
    icon: 'Building2',
    colors: { bg: 'bg-blue-900/20', border: 'border-blue-600/50', text: 'text-blue-200' },
  },
};
const UNKNOWN_OWNER = {
  icon: 'User',
  colors: { bg: 'bg-gray-900/20', border: 'border-gray-600/50', text: 'text-gray-200' },
};

const lookOf = (type: string) => (Object.hasOwn(OWNER_LOOKS, type) ? OWNER_LOOKS[type as OwnerType] : UNKNOWN_OWNER);

export const getOwnerTypeIcon = (type: string): string => lookOf(type).icon;
export const getOwnerTypeColors = (type: string): OwnerColors => lookOf(type).colors;

export interface OwnershipShare {
  ownerType: OwnerType;
  count: number;
  /** How many each official or nation holds. Uncut, even where the share was cut to what stands. */
  details?: Record<string, number>;
  /** On the stratum's share; null when the state runs the building. */
  ownerStratum?: StratumId | null;
}

/** What this split reads of an official. */
export interface BuildingHolder {
  id?: string;
  name?: string;
  _propertySummary?: { byBuilding?: PerBuilding } | null;
  _managedSummary?: { byBuilding?: PerBuilding } | null;
  /** Records that were not yet brought up to date list each building. */
  managedBuildings?: readonly { buildingId?: string }[];
}

interface BuildingInvestment {
  buildingId?: string;
  status?: string;
  count?: number;
  ownerNationId?: string;
}

/** Who holds how many buildings of a kind: officials first, then the state, then foreigners; the rest is the owner's. */
export function getBuildingOwnershipBreakdown(
  buildingId: string,
  totalCount: number,
  officials: readonly BuildingHolder[] = [],
  foreignInvestments: readonly BuildingInvestment[] = [],
  building?: BuildingDefinition,
): OwnershipShare[] {
  const shares: OwnershipShare[] = [];
  let remaining = sanitizeAmount(totalCount);

  const take = (ownerType: OwnerType, holdings: Iterable<readonly [holder: string, count: number]>): void => {
    const details: Record<string, number> = {};
    let total = 0;
    for (const [holder, count] of holdings) {
      details[holder] = (details[holder] ?? 0) + count;
      total += count;
    }
    if (total <= 0 || remaining <= 0) return;
    const count = Math.min(total, remaining);
    remaining -= count;
    shares.push({ ownerType, count, details });
  };
  const heldBy = (holder: BuildingHolder): string => holder.id || holder.name || 'unknown';
  const countIn = (summary?: { byBuilding?: PerBuilding } | null): number =>
    toFiniteNumber(summary?.byBuilding?.[buildingId as keyof PerBuilding]);

  const property: [string, number][] = [];
  const managed: [string, number][] = [];
  for (const official of officials) {
    const owned = countIn(official._propertySummary);
    if (owned > 0) property.push([heldBy(official), owned]);
    const run =
      countIn(official._managedSummary) ||
      (official.managedBuildings?.filter((entry) => entry.buildingId === buildingId).length ?? 0);
    if (run > 0) managed.push([heldBy(official), run]);
  }
  take(OWNER_TYPES.OFFICIAL, property);
  take(OWNER_TYPES.STATE, managed);

  const foreign: [string, number][] = [];
  for (const { buildingId: id, status, count, ownerNationId } of foreignInvestments) {
    // A record without a count stands for one building.
    if (id === buildingId && status === 'operating') {
      foreign.push([ownerNationId || 'unknown', Math.max(0, toFiniteNumber(count) || 1)]);
    }
  }
  take(OWNER_TYPES.FOREIGN, foreign);

  if (remaining > 0) {
    shares.push({ ownerType: OWNER_TYPES.STRATUM, count: remaining, ownerStratum: building?.owner ?? null });
  }
  return shares;
}
