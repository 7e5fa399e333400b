/*
 * Turns the ownership breakdown of one kind of building into shares with readable holder names, in
 * a fixed order of owner types. The shares can then be summed to the number of buildings outside
 * the owner stratum's hands, which getEffectiveTotals takes as its `others`.
 */
import { getBuildingOwnershipBreakdown, type OwnershipShare, type OwnerType } from '../../content/ownership';
import type { BuildingDefinition } from '../../content/records';
import type { GameState } from '../../state/game-state';

interface BuildingOwner {
  name: string;
  count: number;
}

export interface OwnerShare {
  type: OwnerType;
  count: number;
  /** Who they are; the owner stratum needs no list. */
  owners: readonly BuildingOwner[];
}

/**
 * The place in this list is the sort key. A type missing here would get -1 from indexOf and come
 * first.
 */
const ORDER: readonly OwnerType[] = ['stratum', 'state', 'official', 'foreign'];

type Holders = Pick<GameState, 'officials' | 'foreignInvestments' | 'nations'>;

/** Who holds the buildings of a kind, by name. */
export function listOwnerShares(building: BuildingDefinition, count: number, game: Holders): OwnerShare[] {
  const { officials, foreignInvestments, nations } = game;
  const nameHolder = (type: OwnerType, id: string): string => {
    // Ids of every type but 'foreign' are looked up among the officials.
    const holder =
      type === 'foreign'
        ? nations.find((nation) => nation.id === id)
        : officials.find((official) => official.id === id);
    // An empty name counts as none, because of `||`. A holder who can't be found is shown by the
    // bare id, unless that id is 'unknown', which gets a general label.
    return holder?.name || (id === 'unknown' ? (type === 'foreign' ? '外国资本' : '未知官员') : id);
  };
  const describe = ({ ownerType: type, count: held, details = {} }: OwnershipShare): OwnerShare => ({
    type,
    count: held,
    owners: Object.entries(details).map(([id, number]) => ({ name: nameHolder(type, id), count: number })),
  });
  // map has made a new array, so sorting in place leaves the breakdown's own order alone.
  return getBuildingOwnershipBreakdown(building.id, count, officials, foreignInvestments, building)
    .map(describe)
    .sort((one, other) => ORDER.indexOf(one.type) - ORDER.indexOf(other.type));
}

/** Buildings that the owner stratum doesn't run. */
export const countOthers = (shares: readonly OwnerShare[]): number =>
  shares.reduce((sum, { type, count }) => (type === 'stratum' ? sum : sum + count), 0);
