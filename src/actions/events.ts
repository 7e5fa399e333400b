/*
 * Ties the store to the functions that answer events, peace offers, rebellions and wars, so that
 * callers pass only what the answer itself needs. It decides nothing and keeps no state of its
 * own.
 */
import type { EventOption, GameEvent } from '../events/records';
import * as options from '../runtime/event-options';
import { closeCurrentEvent, triggerDiplomaticEvent } from '../runtime/event-queue';
import { editGame } from '../runtime/game-edit';
import * as peace from '../runtime/peace-talks';
import * as rebellions from '../runtime/rebellion-answers';
import * as wars from '../runtime/war-runtime';
import type { GameStore } from '../state/game-store';

/** Answers to what the world and the people ask. The loop asks through the same functions. */
export function createEventActions(store: GameStore) {
  // Takes the store off the front of a function's parameters; the types of the remaining ones and
  // of the result carry over.
  const bind =
    <A extends unknown[], R>(action: (store: GameStore, ...args: A) => R) =>
    (...args: A): R =>
      action(store, ...args);
  return {
    triggerRandomEvent: () => options.triggerRandomEvent(store),
    triggerDiplomaticEvent: (event: GameEvent | null) => triggerDiplomaticEvent(store, event),
    handleEventOption: (eventId: string, option: EventOption) => options.handleEventOption(store, eventId, option),
    closeCurrentEvent: () => closeCurrentEvent(store),
    handleEnemyPeaceAccept: bind(peace.handleEnemyPeaceAccept),
    handleEnemyPeaceReject: bind(peace.handleEnemyPeaceReject),
    handlePlayerPeaceProposal: bind(peace.handlePlayerPeaceProposal),
    handleRebellionAction: bind(rebellions.handleRebellionAction),
    handleRebellionWarEnd: bind(rebellions.handleRebellionWarEnd),
    // The war functions work on an edit instead of the store. It is opened inside the arrow
    // function, so each call gets its own instead of sharing one made at setup.
    startWarAgainstPlayer: (nationId: string, start?: wars.WarStart) =>
      wars.startWarAgainstPlayer(editGame(store), nationId, start),
    cleanupWarRuntimeState: (nationId: string, reason?: string) =>
      wars.cleanupWarRuntimeState(editGame(store), nationId, reason),
  };
}
