import { type ComponentType, lazy, useEffect } from 'react';
import { loadAhead, loadLater } from '../../platform/load-ahead';

const LOAD_AHEAD_AFTER_MS = 10_000;

/** A part of the screen whose script is loaded when it is first drawn: `loadPart(async () => (await import('./X')).X)`. */
export const loadPart = (load: () => Promise<ComponentType>): ComponentType => {
  const loadScript = loadLater(load);
  return lazy(async () => ({ default: await loadScript() }));
};

/** Fetches all scripts that weren't needed yet, once the game runs. */
export function useLoadAhead(): void {
  useEffect(() => {
    const timer = setTimeout(loadAhead, LOAD_AHEAD_AFTER_MS);
    return () => clearTimeout(timer);
  }, []);
}
