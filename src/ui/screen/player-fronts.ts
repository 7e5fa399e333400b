import type { GameState } from '../../state/game-state';
import { getCorpsUnitCount } from '../../war/corps';
import { getOppositeSide, getPlayerFrontSide, getSideNationId } from '../../war/front-line';
import { isCorpsAtHome } from '../../war/player-army';
import type { Corps, WarFront } from '../../war/records';

type Wars = Pick<GameState, 'activeFronts' | 'militaryCorps' | 'nations'>;

export const isPlayerFront = (front: WarFront): boolean =>
  front.status === 'active' && getPlayerFrontSide(front) !== null;

export function isUnmanned(front: WarFront): boolean {
  const side = getPlayerFrontSide(front);
  return side !== null && !front.assignedCorps[side]?.length;
}

export function getEnemyId(front: WarFront): string {
  return getSideNationId(front, getOppositeSide(getPlayerFrontSide(front) ?? 'attacker'));
}

export const canMarch = (corps: Corps): boolean => isCorpsAtHome(corps) && getCorpsUnitCount(corps) > 0;

/** The fronts on which nobody fights for the player. */
export function findUnmannedFronts({ activeFronts, militaryCorps, nations }: Wars): {
  count: number;
  frontId: string | null;
  enemyName: string;
  idleCorps: number;
} {
  const unmanned = activeFronts.filter((front) => isPlayerFront(front) && isUnmanned(front));
  const enemyId = unmanned[0] && getEnemyId(unmanned[0]);
  return {
    count: unmanned.length,
    frontId: unmanned[0]?.id ?? null,
    enemyName: nations.find(({ id }) => id === enemyId)?.name ?? enemyId ?? '前线',
    idleCorps: militaryCorps.filter(canMarch).length,
  };
}
