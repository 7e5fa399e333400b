import { getCorpsUnitCount } from '../../war/corps';
import type { Corps } from '../../war/records';
import type { Nation, Organization } from '../../world/records';
import { canMarch } from '../screen/player-fronts';

export interface AllianceThreat {
  id: string;
  name: string;
  /** Those who will fight the player. */
  members: Nation[];
}

/** The alliances that a declaration of war calls to arms. `nations` are those that the player sees. */
export function listAllianceThreats(
  target: Nation,
  nations: readonly Nation[],
  organizations: readonly Organization[],
): AllianceThreat[] {
  return organizations
    .filter(
      ({ type, isActive, members }) =>
        type === 'military_alliance' &&
        isActive !== false &&
        members.includes(target.id) &&
        !members.includes('player'),
    )
    .map(({ id, name, members }) => ({
      id,
      name,
      members: nations.filter(
        (nation) => members.includes(nation.id) && nation.id !== target.id && nation.vassalOf !== 'player',
      ),
    }))
    .filter(({ members }) => members.length > 0);
}

export type IdleCorps = Corps & { totalUnits: number };

/** The corps that can leave for a new front today, the strongest first. */
export function listIdleCorps(corps: readonly Corps[]): IdleCorps[] {
  return corps
    .filter(canMarch)
    .map((one) => ({ ...one, totalUnits: getCorpsUnitCount(one) }))
    .sort((a, b) => b.totalUnits - a.totalUnits || (b.morale ?? 100) - (a.morale ?? 100));
}
