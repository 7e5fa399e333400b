import { type ComponentType, lazy, useEffect } from 'react';

const LOAD_AHEAD_AFTER_MS = 10_000;

const loads: (() => Promise<unknown>)[] = [];

/** A part of the screen whose script is loaded when it is first drawn: `loadPart(async () => (await import('./X')).X)`. */
export const loadPart = (load: () => Promise<ComponentType>): ComponentType => {
  loads.push(load);
  return lazy(async () => ({ default: await load() }));
};

/**
 * Fetches the other parts, one by one, once the game runs. Hours later the connection may be gone, or a new version
 * may have replaced the scripts: the dialog for saving must open all the same.
 */
export function useLoadAhead(): void {
  useEffect(() => {
    const timer = setTimeout(async () => {
      // What fails now is tried again when it is drawn.
      for (const load of loads) await load().catch(() => undefined);
    }, LOAD_AHEAD_AFTER_MS);
    return () => clearTimeout(timer);
  }, []);
}
