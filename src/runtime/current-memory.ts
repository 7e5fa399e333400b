import type { GameStore } from '../state/game-store';
import { registerIdeologies } from './ideology-steps';
import { createLoopMemory, type LoopMemory } from './loop-memory';

const memories = new WeakMap<GameStore, LoopMemory>();

/** The loop's memory of the game in the store; another game gets a new one. */
export function getLoopMemory(store: GameStore): LoopMemory {
  const known = memories.get(store);
  if (known && known.loadCount === store.loadCount) return known;
  const game = store.getState();
  const memory = createLoopMemory(game, store.loadCount);
  registerIdeologies(game, true);
  memories.set(store, memory);
  return memory;
}
