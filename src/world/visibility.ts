import { existsIn, isAlive } from './existence';
import type { Nation } from './records';

/** The one test of which nations are shown to the player, whose era is `epoch`. */
export function isNationVisible(nation: Nation | null | undefined, epoch: number): boolean {
  if (!nation || nation.isAnnexed || !existsIn(nation, epoch)) return false;
  return nation.vassalOf === 'player' || (nation.discovered === true && nation.visible !== false);
}

/** A living nation of this era that the player hasn't met yet. */
export function isUndiscoveredCandidate(nation: Nation | null | undefined, epoch: number): boolean {
  if (!nation || nation.isDefeated || !isAlive(nation)) return false;
  return existsIn(nation, epoch) && nation.vassalOf !== 'player' && nation.discovered !== true;
}
