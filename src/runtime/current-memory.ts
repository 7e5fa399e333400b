import type { GameStore } from '../state/game-store';
import { editGame } from './game-edit';
import { applyIdeologyEffects, registerIdeologies } from './ideology-steps';
import { createLoopMemory, type LoopMemory } from './loop-memory';

const memories = new WeakMap<GameStore, LoopMemory>();

/** The same where nothing has to be remembered yet: undefined before the first day. */
export function findLoopMemory(store: GameStore): LoopMemory | undefined {
  const known = memories.get(store);
  return known?.loadCount === store.loadCount ? known : undefined;
}

/** The loop's memory of the game in the store; another game gets a new one. */
export function getLoopMemory(store: GameStore): LoopMemory {
  const known = findLoopMemory(store);
  if (known) return known;
  if (!memories.has(store)) {
    store.onSettle(() => {
      const current = findLoopMemory(store);
      if (current) applyIdeologyEffects(editGame(store), current);
    });
  }
  const game = store.getState();
  const memory = createLoopMemory(game, store.loadCount);
  registerIdeologies(game, true);
  memories.set(store, memory);
  return memory;
}
