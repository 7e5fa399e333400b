/*
 * Runs a single day from start to finish in one synchronous call: input is prepared from the store
 * and its memory, simulated, and the result applied to both. The full-day flag goes on the input
 * and on the result, so both stages agree.
 */
import { simulateTick } from '../simulation/simulate-tick';
import type { GameStore } from '../state/game-store';
import { applySimulationResult } from './apply-result';
import { getLoopMemory } from './current-memory';
import { prepareDay } from './day-input';
import { registerIdeologies } from './ideology-steps';
import { FULL_DAY_PERIOD } from './result-transfer';

/** Plays one day here and now, without a timer, a page or a second thread. */
export function playDay(store: GameStore): void {
  const memory = getLoopMemory(store);
  registerIdeologies(store.getState());
  const prepared = prepareDay(store, memory);
  const isFull = memory.appliedDays % FULL_DAY_PERIOD === 0;
  prepared.params._isFullTick = isFull;
  const result = simulateTick(prepared.params);
  result._isFullTick = isFull;
  applySimulationResult(store, memory, prepared, result);
}
