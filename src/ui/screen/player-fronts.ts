/*
 * Finds the fronts that are in danger for the player, and the corps that could be sent there. Both
 * searches for fronts go through `describeFronts` and differ only in their test. A front in the
 * player's core counts as invaded and not as unmanned, so it never appears in both results.
 */
import type { GameState } from '../../state/game-state';
import { getCorpsUnitCount } from '../../war/corps';
import {
  getOppositeSide,
  getPlayerFrontSide,
  getRelativeLinePosition,
  getSideNationId,
  getZoneAt,
} from '../../war/front-line';
import { isCorpsAtHome } from '../../war/player-army';
import type { Corps, WarFront } from '../../war/records';

type Wars = Pick<GameState, 'activeFronts' | 'nations'>;

export const isPlayerFront = (front: WarFront): boolean =>
  front.status === 'active' && getPlayerFrontSide(front) !== null;

/**
 * A missing list of corps and an empty one both count as unmanned; a front without the player
 * never does.
 */
export function isUnmanned(front: WarFront): boolean {
  const side = getPlayerFrontSide(front);
  return side !== null && !front.assignedCorps[side]?.length;
}

/**
 * Meant for fronts that the player is on. For others the player is taken for the attacker, and the
 * defender's id comes back.
 */
export function getEnemyId(front: WarFront): string {
  return getSideNationId(front, getOppositeSide(getPlayerFrontSide(front) ?? 'attacker'));
}

/**
 * A corps without soldiers can't help any front, so being at home isn't enough.
 */
export const canMarch = (corps: Corps): boolean => isCorpsAtHome(corps) && getCorpsUnitCount(corps) > 0;

interface EndangeredFronts {
  count: number;
  /** The first of them. */
  frontId: string | null;
  enemyName: string;
}

function describeFronts({ activeFronts, nations }: Wars, isEndangered: (front: WarFront) => boolean): EndangeredFronts {
  const fronts = activeFronts.filter((front) => isPlayerFront(front) && isEndangered(front));
  const enemyId = fronts[0] && getEnemyId(fronts[0]);
  // Without such fronts this gives 0, `null` and `前线`. An enemy who isn't among the nations is
  // shown by id.
  return {
    count: fronts.length,
    frontId: fronts[0]?.id ?? null,
    enemyName: nations.find(({ id }) => id === enemyId)?.name ?? enemyId ?? '前线',
  };
}

function isInPlayerCore(front: WarFront): boolean {
  // Seen from the player's side, so that the same zone is the player's core whether they attack or
  // defend.
  const line = getRelativeLinePosition(front.linePosition, getPlayerFrontSide(front) ?? 'attacker');
  return getZoneAt(line).id === 0;
}

export const findInvadedFronts = (wars: Wars): EndangeredFronts => describeFronts(wars, isInPlayerCore);

/** The fronts on which nobody fights for the player, but for those where the enemy has come much farther. */
export const findUnmannedFronts = (wars: Wars): EndangeredFronts =>
  describeFronts(wars, (front) => isUnmanned(front) && !isInPlayerCore(front));

export const countIdleCorps = ({ militaryCorps }: Pick<GameState, 'militaryCorps'>): number =>
  militaryCorps.filter(canMarch).length;
