import { useEffect } from 'react';
import { trackSaveSkip } from '../platform/analytics';
import { now, toPastTime } from '../platform/clock';
import { toFiniteNumber } from '../platform/numbers';
import { whenPageIsLeft } from '../platform/page-leaving';
import { isAutoSaveHeld } from './auto-save-guard';
import type { GameStore } from './game-store';
import { useGameStore } from './use-game-state';

export const AUTOSAVE_MIN_DELAY_MS = 5000;
export const AUTOSAVE_MAX_DELAY_MS = 60_000;
export const AUTOSAVE_IDLE_TIMEOUT_MS = 2000;
const SHORTEST_INTERVAL_S = 60;

/** Runs the callback when the page has nothing better to do, within two seconds. */
export function runWhenIdle(callback: () => void): void {
  if (typeof window === 'undefined') callback();
  else if ('requestIdleCallback' in window) {
    window.requestIdleCallback(callback, { timeout: AUTOSAVE_IDLE_TIMEOUT_MS });
  } else setTimeout(callback, 0);
}

/**
 * Saves by the clock, whether or not the game is paused: one timer at a time, no check while a save is under way
 * or nobody looks at the page. The returned function ends it.
 */
export function startAutoSave(
  store: Pick<GameStore, 'getState' | 'subscribe' | 'saveGame' | 'autoSaveHold'>,
): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let stopped = false;
  let isSaving = false;

  const remaining = (): number => {
    const { autoSaveInterval, lastAutoSaveTime } = store.getState();
    const interval = Math.max(SHORTEST_INTERVAL_S, toFiniteNumber(autoSaveInterval, SHORTEST_INTERVAL_S)) * 1000;
    return interval - (now() - toPastTime(lastAutoSaveTime));
  };

  function arm(): void {
    if (stopped) return;
    clearTimeout(timer);
    const delay = Math.min(AUTOSAVE_MAX_DELAY_MS, Math.max(AUTOSAVE_MIN_DELAY_MS, remaining()));
    timer = setTimeout(() => runWhenIdle(check), delay);
  }

  async function check(): Promise<void> {
    if (stopped) return;
    const isDue = store.getState().isAutoSaveEnabled && !isAutoSaveHeld(store) && remaining() <= 0;
    const isHidden = typeof document !== 'undefined' && document.hidden;
    if (isDue && isSaving) trackSaveSkip('auto', 'inflight');
    else if (isDue && isHidden) trackSaveSkip('auto', 'hidden');
    else if (isDue) {
      isSaving = true;
      // One that fails is still due, and tried again after the shortest wait.
      await store.saveGame({ source: 'auto' }).catch(() => false);
      isSaving = false;
    }
    arm();
  }

  const onVisible = (): void => {
    if (!document.hidden) runWhenIdle(check);
  };
  if (typeof document !== 'undefined') document.addEventListener('visibilitychange', onVisible);
  // Nothing is saved in the very moment in which the game stops or goes on.
  const unsubscribe = store.subscribe(({ isPaused }, before) => {
    if (isPaused !== before.isPaused) arm();
  });
  arm();
  return () => {
    stopped = true;
    unsubscribe();
    clearTimeout(timer);
    if (typeof document !== 'undefined') document.removeEventListener('visibilitychange', onVisible);
  };
}

export function useAutoSave(): void {
  const store = useGameStore();
  useEffect(() => startAutoSave(store), [store]);
  useEffect(() => whenPageIsLeft(store.saveOnLeaving), [store]);
}
