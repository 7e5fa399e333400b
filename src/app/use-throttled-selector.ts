import { useEffect, useEffectEvent, useState } from 'react';
import { shallow } from 'zustand/shallow';

export const THROTTLE_DEFAULT_MS = 250;
/**
 * A late value waits this much longer for the next change, which at high speeds soon comes. All panels are then drawn
 * together with the day: each drawing costs the page more than the figures in it.
 */
const COMPANY_MS = 250;

/** Equal one level deep. */
export const shallowEqual: (a: unknown, b: unknown) => boolean = shallow;

/** The game store, or anything else that can be read and watched. */
interface Source<State> {
  getState(): State;
  subscribe(listener: () => void): () => void;
}

/**
 * A value worked out of the game, for panels with many figures: it changes at most once per delay, however fast the
 * days pass, and the panel is drawn again only then. An urgent change doesn't wait. The selector reads nothing but the
 * state it is given.
 */
export function useThrottledSelector<State, Value>(
  source: Source<State>,
  selector: (state: State) => Value,
  delayMs = THROTTLE_DEFAULT_MS,
  isUrgent?: (value: Value, before: Value) => boolean,
): Value {
  const [shown, setShown] = useState(() => selector(source.getState()));
  const select = useEffectEvent(() => selector(source.getState()));
  const cannotWait = useEffectEvent((value: Value, before: Value) => isUrgent?.(value, before) ?? false);
  const getShown = useEffectEvent(() => shown);
  useEffect(() => {
    let latest = getShown();
    let shownAt = Number.NEGATIVE_INFINITY;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const show = () => {
      clearTimeout(timer);
      timer = undefined;
      shownAt = performance.now();
      setShown(() => latest);
    };
    const read = () => {
      const next = select();
      if (shallow(next, latest)) return;
      const wait = cannotWait(next, latest) ? 0 : shownAt + delayMs - performance.now();
      latest = next;
      if (wait <= 0) show();
      else timer ??= setTimeout(show, wait + COMPANY_MS);
    };
    read();
    const stop = source.subscribe(read);
    return () => {
      stop();
      clearTimeout(timer);
    };
  }, [source, delayMs]);
  return shown;
}
