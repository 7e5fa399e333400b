import type { GameStore } from '../state/game-store';
import { useGameStore } from '../state/use-game-state';
import { createGameActions, type GameActions } from './game-actions';

const actionsOf = new WeakMap<GameStore, GameActions>();

/** The player's actions: the same object for the whole life of the store. */
export function useGameActions(): GameActions {
  const store = useGameStore();
  const known = actionsOf.get(store);
  if (known) return known;
  const actions = createGameActions(store);
  actionsOf.set(store, actions);
  return actions;
}
