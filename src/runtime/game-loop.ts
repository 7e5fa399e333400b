import { reportError } from '../platform/analytics';
import { loadLater } from '../platform/load-ahead';
import { runDayStep } from '../simulation/day-step';
import type { GameStore } from '../state/game-store';
import { getLoopMemory } from './current-memory';
import { prepareDay, showFirstView } from './day-input';
import { registerIdeologies } from './ideology-steps';
import { publishPerfStats } from './perf-stats';
import { createSimulationBridge, type SimulationBridge } from './worker-bridge';

/** From this speed on a day is over before a message has travelled there and back. */
const PAGE_SPEED = 3;

/** What days set in motion. A new country stands still while its player is shown around, and does without it. */
const loadApplication = loadLater(() => import('./apply-result'));

/**
 * Lets time pass: a day a second at speed 1. Returns how to stop it.
 * One day at a time is under way; only its end opens the way for the next.
 */
export function startGameLoop(
  store: GameStore,
  createBridge: () => SimulationBridge = createSimulationBridge,
): () => void {
  let bridge = createBridge();
  let bridgeOf = store.loadCount;
  let shownGame: number | undefined;
  let isBusy = false;
  let timer: ReturnType<typeof setInterval> | undefined;
  let speed = 0;

  async function advance(): Promise<void> {
    if (isBusy || store.getState().isPaused) return;
    isBusy = true;
    const { loadCount } = store;
    try {
      // The worker's memory belongs to the country that it was started for.
      if (bridgeOf !== loadCount) {
        bridge.close();
        bridge = createBridge();
        bridgeOf = loadCount;
      }
      const memory = getLoopMemory(store);
      const startedAt = performance.now();
      const prepared = runDayStep(store.getState().daysElapsed, 'prepareDay', () => prepareDay(store, memory));
      const result = await bridge.runSimulation(prepared.params, prepared.sent.gameSpeed >= PAGE_SPEED);
      const { applySimulationResult } = await loadApplication();
      // Another game was loaded meanwhile: this day never happened there.
      if (loadCount !== store.loadCount) return;
      const computedAt = performance.now();
      applySimulationResult(store, memory, prepared, result);
      publishPerfStats(store.getState(), result, computedAt - startedAt, performance.now() - computedAt);
    } catch (error) {
      console.error('[GameLoop] Simulation error:', error);
      reportError(`SimulationError: ${error instanceof Error ? error.message : error}`);
      if (loadCount !== store.loadCount) return;
      // Nothing of the day was written. Going on would only repeat it.
      store.setIsPaused(true);
      store.addLog('⚠️ 这一天无法结算，游戏已暂停。可以继续，或载入较早的存档。');
    } finally {
      isBusy = false;
    }
  }

  function schedule(): void {
    const { gameSpeed, isPaused } = store.getState();
    const next = isPaused ? 0 : Math.max(0.5, gameSpeed);
    if (next === speed) return;
    speed = next;
    clearInterval(timer);
    if (speed === 0) return;
    timer = setInterval(advance, 1000 / speed);
    // It comes while the first day lasts. Should it fail, that day asks again and tells the player.
    loadApplication().catch(() => undefined);
  }

  function follow(): void {
    // Ideologies answer what the player does before the first day, too.
    const memory = getLoopMemory(store);
    registerIdeologies(store.getState());
    if (shownGame !== store.loadCount) {
      shownGame = store.loadCount;
      try {
        showFirstView(store, memory);
      } catch (error) {
        // A country that no day can be made of must still open; its first day tells the player.
        console.error('[GameLoop] Cannot show the country:', error);
      }
    }
    schedule();
  }

  const unsubscribe = store.subscribe(follow);
  follow();
  return () => {
    unsubscribe();
    clearInterval(timer);
    bridge.close();
  };
}
