import { useEffect, useEffectEvent, useRef } from 'react';

/** How long the player must rest before his choices hold: several quick ones make one change. */
const REST_MS = 400;

/**
 * Applies a value some time after its last change; while it is held, not at all. What still waits when the view is
 * left is applied then; who only looked has changed nothing.
 */
export function useAutoApply<T>(value: T, isHeld: boolean, apply: (value: T) => void): void {
  const key = JSON.stringify(value);
  const applied = useRef(key);
  const send = useEffectEvent(() => {
    if (key === applied.current) return;
    applied.current = key;
    apply(value);
  });
  useEffect(() => {
    if (isHeld || key === applied.current) return;
    const timer = setTimeout(() => send(), REST_MS);
    return () => clearTimeout(timer);
  }, [key, isHeld]);
  useEffect(() => () => send(), []);
}
