import { toFiniteNumber } from '../platform/numbers';
import type { GameState } from '../state/game-state';
import type { Nation } from '../world/records';

/** Days between two moves of a kind toward the same nation. */
export const DIPLOMATIC_ACTION_COOLDOWNS: Readonly<Record<string, number>> = {
  gift: 30,
  demand: 30,
  insult: 30,
  provoke: 30,
  negotiate_treaty: 120,
};

const DIPLOMATIC_ACTION_LABELS: Readonly<Record<string, string>> = {
  gift: '送礼',
  demand: '索要',
  insult: '侮辱',
  provoke: '挑拨',
  negotiate_treaty: '谈判',
};

export const labelDiplomaticAction = (action: string): string =>
  (Object.hasOwn(DIPLOMATIC_ACTION_LABELS, action) && DIPLOMATIC_ACTION_LABELS[action]) || action;

/** Days that a cooldown lasts for this country; never less than one, unless there is none at all. */
export function scaleCooldown(days: number, modifier: number): number {
  return days > 0 ? Math.max(1, Math.round(days * (1 + modifier))) : days;
}

/** What officials and ideologies do to the waits between diplomatic moves. */
function getDiplomaticCooldownModifier({ modifiers }: Pick<GameState, 'modifiers'>): number {
  return (
    toFiniteNumber(modifiers.officialEffects?.diplomaticCooldown) +
    toFiniteNumber(modifiers.ideologyRuleMods?.cooldownMod)
  );
}

/** Days until a move can be made toward the nation again; 0: now. A move of day 0 counts as never made. */
export function getRemainingCooldown(
  game: Pick<GameState, 'modifiers' | 'daysElapsed'>,
  nation: Pick<Nation, 'lastDiplomaticActionDay'>,
  action: string,
  days = Object.hasOwn(DIPLOMATIC_ACTION_COOLDOWNS, action) ? (DIPLOMATIC_ACTION_COOLDOWNS[action] ?? 0) : 0,
): number {
  const last = toFiniteNumber(nation.lastDiplomaticActionDay?.[action]);
  if (!(days > 0 && last > 0)) return 0;
  return Math.max(0, scaleCooldown(days, getDiplomaticCooldownModifier(game)) - (game.daysElapsed - last));
}
