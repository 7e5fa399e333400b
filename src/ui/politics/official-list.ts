/*
 * Finds and orders the officials for the list. One query carries the player's whole choice: an
 * official must pass each of its filters, and those left are sorted by one key. Two tables hold
 * the loyalty bounds and the figures to sort by.
 */
import type { StratumId } from '../../content/records';
import { getPoliticalStance } from '../../government/officials/stances';
import type { Official, Spectrum } from '../../government/records';
import { toFiniteNumber } from '../../platform/numbers';
import { readLoyalty, readStat } from './official-stats';

export type OfficialSortKey = 'loyalty' | 'prestige' | 'salary' | 'admin' | 'military' | 'diplomacy' | 'name';
export type LoyaltyFilter = 'all' | 'high' | 'low' | 'risk';

export interface OfficialQuery {
  /** Part of a name. */
  search: string;
  /**
   * `none` finds those whose stance gives no spectrum.
   */
  faction: Spectrum | 'none' | 'all';
  origin: StratumId | 'all';
  loyalty: LoyaltyFilter;
  sortKey: OfficialSortKey;
  isAscending: boolean;
}

export const ALL_OFFICIALS: OfficialQuery = {
  search: '',
  faction: 'all',
  origin: 'all',
  loyalty: 'all',
  sortKey: 'loyalty',
  isAscending: false,
};

/**
 * The groups overlap and have a gap: 20 is both low and at risk, while 60 shows up only under
 * `all`.
 */
const LOYALTY_FILTERS: Readonly<Record<LoyaltyFilter, (loyalty: number) => boolean>> = {
  all: () => true,
  high: (loyalty) => loyalty >= 75,
  low: (loyalty) => loyalty < 50,
  risk: (loyalty) => loyalty < 25,
};

/**
 * Built once, as a collator is costly to make and a sort compares often. `numeric` puts 2 before
 * 10.
 */
const names = new Intl.Collator('zh-Hans-CN', { numeric: true });

/**
 * Names are text and have no number to sort by, so `compare` deals with them before it looks here.
 */
const SORT_VALUES: Readonly<Record<Exclude<OfficialSortKey, 'name'>, (official: Official) => number>> = {
  loyalty: readLoyalty,
  prestige: (official) => readStat(official, 'prestige'),
  salary: ({ salary }) => toFiniteNumber(salary),
  admin: (official) => readStat(official, 'administrative'),
  military: (official) => readStat(official, 'military'),
  diplomacy: (official) => readStat(official, 'diplomacy'),
};

function compare(one: Official, other: Official, key: OfficialSortKey): number {
  if (key === 'name') return names.compare(one.name, other.name);
  const read = SORT_VALUES[key];
  return read(one) - read(other);
}

/** The officials that the player looks for; equals keep the order of their hiring. */
export function findOfficials(officials: readonly Official[], query: OfficialQuery): Official[] {
  // An empty search lets everyone through, since each name includes the empty string.
  const search = query.search.trim().toLowerCase();
  // The sign turns the comparison and not the finished list, so equals keep their order in both
  // directions.
  const direction = query.isAscending ? 1 : -1;
  return officials
    .filter(
      (official) =>
        official.name.toLowerCase().includes(search) &&
        (query.origin === 'all' || official.sourceStratum === query.origin) &&
        (query.faction === 'all' ||
          (getPoliticalStance(official.politicalStance)?.spectrum ?? 'none') === query.faction) &&
        LOYALTY_FILTERS[query.loyalty](readLoyalty(official)),
    )
    .sort((one, other) => direction * compare(one, other, query.sortKey));
}
