import { getEffectiveRelation, getRelationLabel } from '../../world/diplomacy/relations';
import type { Nation, Organization, OrganizationType, VassalDiplomacyOrder } from '../../world/records';

export const NATION_FILTERS = [
  { id: 'all', label: '全部' },
  { id: 'allies', label: '盟友' },
  { id: 'enemies', label: '敌对' },
  { id: 'pinned', label: '⭐ 收藏' },
] as const;
export type NationFilter = (typeof NATION_FILTERS)[number]['id'];

const FRIENDLY_FROM = 60;
export const HOSTILE_UP_TO = 20;

/** Nations that stand in an alliance or a bloc with the player. */
export function findPartners(organizations: readonly Organization[], type: OrganizationType): ReadonlySet<string> {
  const shared = organizations.filter(
    (one) => one.isActive !== false && one.type === type && one.members.includes('player'),
  );
  return new Set(shared.flatMap(({ members }) => members));
}

/** What vassals ask of the player, counted for each of them. */
export function countRequests(queue: readonly Pick<VassalDiplomacyOrder, 'vassalId'>[]): ReadonlyMap<string, number> {
  const counts = new Map<string, number>();
  for (const { vassalId } of queue) if (vassalId) counts.set(vassalId, (counts.get(vassalId) ?? 0) + 1);
  return counts;
}

/** A line of the list: plain values, so that it is drawn again only when one of them has changed. */
export interface NationEntry {
  id: string;
  name: string;
  color: Nation['color'];
  /** Whole points. */
  relation: number;
  relationLabel: string;
  mood: 'good' | 'neutral' | 'bad';
  isAtWar: boolean;
  isVassal: boolean;
  requests: number;
  isPinned: boolean;
}

export interface NationQuestion {
  nations: readonly Nation[];
  search: string;
  filter: NationFilter;
  pinned: ReadonlySet<string>;
  requests: ReadonlyMap<string, number>;
}

/**
 * Favourites first, then whoever waits for an answer, then by friendship, in the points that are shown: its fractions
 * change daily, and the lines would jump under the pointer.
 */
export function listNations({ nations, search, filter, pinned, requests }: NationQuestion): NationEntry[] {
  const wanted = search.toLowerCase();
  const passes: Record<NationFilter, (nation: Nation, relation: number) => boolean> = {
    all: () => true,
    allies: ({ alliedWithPlayer, isAtWar }, relation) => (alliedWithPlayer && !isAtWar) || relation >= FRIENDLY_FROM,
    enemies: ({ isAtWar }, relation) => isAtWar === true || relation <= HOSTILE_UP_TO,
    pinned: ({ id }) => pinned.has(id),
  };
  return nations
    .map((nation) => ({
      nation,
      relation: getEffectiveRelation(nation.relation, nation),
      pin: Number(pinned.has(nation.id)),
      asks: requests.get(nation.id) ?? 0,
    }))
    .filter(({ nation, relation }) => nation.name.toLowerCase().includes(wanted) && passes[filter](nation, relation))
    .sort((a, b) => b.pin - a.pin || b.asks - a.asks || Math.round(b.relation) - Math.round(a.relation))
    .map(({ nation, relation, pin, asks }) => ({
      id: nation.id,
      name: nation.name,
      color: nation.color,
      relation: Math.round(relation),
      relationLabel: getRelationLabel(relation),
      mood: relation >= FRIENDLY_FROM ? 'good' : relation <= HOSTILE_UP_TO ? 'bad' : 'neutral',
      isAtWar: nation.isAtWar === true,
      isVassal: nation.isVassal === true || nation.vassalOf === 'player',
      requests: asks,
      isPinned: pin > 0,
    }));
}
