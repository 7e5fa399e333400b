import { toFiniteNumber } from '../platform/numbers';
import type { GameEdit } from '../runtime/game-edit';
import { changeNation } from '../runtime/payload';
import type { GameState } from '../state/game-state';
import { applyReputationEvent, type REPUTATION_EVENTS } from '../world/diplomacy/reputation';
import type { Nation } from '../world/records';

/** A line for the log. With a notice the player must also close a message. */
export type Refusal = string | { line: string; notice: string };

export interface Target {
  /** "player" for moves that concern the player's own side. */
  id: string;
  nation?: Nation;
}

/**
 * One of the player's diplomatic moves. `refuse` says why it can't be made now: the move itself and the button that
 * offers it ask the same function.
 */
export interface DiplomaticVerb<P = unknown> {
  refuse?(game: GameState, target: Target, payload: P): Refusal | undefined;
  carryOut(edit: GameEdit, target: Target, payload: P): void;
}

interface NationVerb<P> {
  refuse?(game: GameState, nation: Nation, payload: P): Refusal | undefined;
  carryOut(edit: GameEdit, nation: Nation, payload: P): void;
}

/** A move toward one other nation; toward the player's own side it is none. */
export function towardNation<P = unknown>({ refuse, carryOut }: NationVerb<P>): DiplomaticVerb<P> {
  return {
    refuse: (game, { nation }, payload) => nation && refuse?.(game, nation, payload),
    carryOut(edit, { nation }, payload) {
      if (nation) carryOut(edit, nation, payload);
    },
  };
}

/** From today on the wait for the next such move counts. */
export function markAction(edit: GameEdit, nationId: string, action: string): void {
  changeNation(edit, nationId, ({ lastDiplomaticActionDay }) => ({
    lastDiplomaticActionDay: { ...lastDiplomaticActionDay, [action]: edit.day },
  }));
}

type Deed = keyof typeof REPUTATION_EVENTS.positive | keyof typeof REPUTATION_EVENTS.negative;

/** The world hears of a deed. */
export function changeReputation(edit: GameEdit, deed: Deed, isGood: boolean): void {
  const reputation = toFiniteNumber(edit.game.diplomaticReputation, 50);
  edit.set({ diplomaticReputation: applyReputationEvent(reputation, deed, isGood).newReputation });
}

export const getSilver = ({ resources }: Pick<GameState, 'resources'>): number => resources.silver ?? 0;

export const formatChange = (points: number): string => (points > 0 ? `+${points}` : String(points));
