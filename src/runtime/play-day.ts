import { simulateTick } from '../simulation/simulate-tick';
import type { GameStore } from '../state/game-store';
import { applyResult } from './apply-result';
import { prepareDay } from './day-input';
import { registerIdeologies } from './ideology-steps';
import { createLoopMemory, type LoopMemory } from './loop-memory';

/** How often a day brings the costly breakdowns along. */
export const FULL_DAY_PERIOD = 10;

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

/** Plays one day here and now, without a timer, a page or a second thread. */
export function playDay(store: GameStore): void {
  const memory = getLoopMemory(store);
  registerIdeologies(store.getState());
  const prepared = prepareDay(store, memory);
  const _isFullTick = memory.appliedDays % FULL_DAY_PERIOD === 0;
  const result = simulateTick({ ...prepared.params, _isFullTick });
  applyResult(store, memory, prepared, { ...result, _isFullTick });
}
