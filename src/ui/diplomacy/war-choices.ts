import { chooseSides } from '../../actions/war-declaration';
import { getCorpsUnitCount } from '../../war/corps';
import type { Corps } from '../../war/records';
import type { Nation } from '../../world/records';
import { canMarch } from '../screen/player-fronts';

interface AllianceThreat {
  id: string;
  name: string;
  /** Those who will fight the player; whoever is in several alliances is named in the first one only. */
  members: Nation[];
}

/** The alliances that a declaration of war calls to arms. */
export function listAllianceThreats(target: Nation, game: Parameters<typeof chooseSides>[0]): AllianceThreat[] {
  const enemies = new Set(chooseSides(game, target).enemies);
  const threats: AllianceThreat[] = [];
  for (const { id, name, type, members } of game.diplomacyOrganizations.organizations) {
    if (type !== 'military_alliance' || !members.includes(target.id)) continue;
    const called = [...enemies].filter((enemy) => members.includes(enemy.id));
    for (const enemy of called) enemies.delete(enemy);
    if (called.length > 0) threats.push({ id, name, members: called });
  }
  return threats;
}

type IdleCorps = Corps & { totalUnits: number };

/** The corps that can leave for a new front today, the strongest first. */
export function listIdleCorps(corps: readonly Corps[]): IdleCorps[] {
  return corps
    .filter(canMarch)
    .map((one) => ({ ...one, totalUnits: getCorpsUnitCount(one) }))
    .sort((a, b) => b.totalUnits - a.totalUnits || (b.morale ?? 100) - (a.morale ?? 100));
}
