import { getPlayerPower } from '../../actions/sides';
import { chooseSides } from '../../actions/war-declaration';
import { getAIMilitaryStrengthMultiplier } from '../../content/difficulty';
import type { GameState } from '../../state/game-state';
import { getCorpsUnitCount } from '../../war/corps';
import { mergeArmies } from '../../war/player-army';
import type { Corps } from '../../war/records';
import { sumUnitCounts } from '../../war/units';
import type { Nation } from '../../world/records';
import { canMarch } from '../screen/player-fronts';
import { estimateFoggedMilitary, estimateFoggedSoldiers, type MilitaryEstimate } from './fogged-military';

export interface AllianceThreat {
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

export interface Forces {
  /** All of the player's soldiers, in corps or not. */
  own: number;
  /** As far as the player's envoys know. */
  estimate(nation: Nation): MilitaryEstimate;
  /** The same as heads: they decide where the front moves. */
  ownSoldiers: number;
  estimateSoldiers(nation: Nation): MilitaryEstimate;
}

export function compareForces(game: GameState): Forces {
  const multiplier = getAIMilitaryStrengthMultiplier(game.difficulty);
  return {
    own: getPlayerPower(game),
    estimate: (nation) => estimateFoggedMilitary(nation, game.epoch, game.daysElapsed, multiplier),
    ownSoldiers: sumUnitCounts(mergeArmies(game)),
    estimateSoldiers: (nation) => estimateFoggedSoldiers(nation, game.daysElapsed),
  };
}

export type IdleCorps = Corps & { totalUnits: number };

/** The corps that can leave for a new front today, the strongest first. */
export function listIdleCorps(corps: readonly Corps[]): IdleCorps[] {
  return corps
    .filter(canMarch)
    .map((one) => ({ ...one, totalUnits: getCorpsUnitCount(one) }))
    .sort((a, b) => b.totalUnits - a.totalUnits || (b.morale ?? 100) - (a.morale ?? 100));
}
