import { toFiniteNumber } from '../platform/numbers';
import type { GameState } from '../state/game-state';

/** Days that a cooldown lasts for this country; never less than one. */
export function scaleCooldown(days: number, modifier: number): number {
  return Math.max(1, Math.round(days * (1 + modifier)));
}

/** What officials and ideologies do to the waits between diplomatic moves. */
export function getDiplomaticCooldownModifier({ modifiers }: Pick<GameState, 'modifiers'>): number {
  return (
    toFiniteNumber(modifiers.officialEffects?.diplomaticCooldown) +
    toFiniteNumber(modifiers.ideologyRuleMods?.cooldownMod)
  );
}
