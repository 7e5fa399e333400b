import { isInMilitaryAlliance } from '../../war/alliances';
import { createId } from '../../war/ids';
import type { Nation, Organization, Treaty } from '../records';
import { getActiveTreaties } from './treaty-effects';

// A nation is the player's ally through a common military alliance, or through a defensive pact of the two alone.

export function isAlliedWithPlayer(nation: Nation, organizations: readonly Organization[], day: number): boolean {
  return isInMilitaryAlliance('player', nation.id, organizations) || hasDefensivePact(nation, day);
}

export function hasDefensivePact(nation: Pick<Nation, 'treaties'>, day: number): boolean {
  // Most nations have no treaty at all, and all of them are asked every day.
  if (!nation.treaties?.length) return false;
  return getActiveTreaties(nation, day).some(({ type }) => type === 'defensive_pact');
}

/** What an accepted alliance is written down as: it costs nothing and holds until somebody ends it. */
export function createAlliancePact(nationId: string, day: number): Treaty {
  return {
    id: createId(`treaty_${nationId}`),
    type: 'defensive_pact',
    startDay: day,
    maintenancePerDay: 0,
    direction: 'ai_to_player',
  };
}

/** The treaties that are left when the alliance ends. */
export function withoutDefensivePact(treaties: readonly Treaty[] = []): Treaty[] {
  return treaties.filter(({ type }) => type !== 'defensive_pact');
}
