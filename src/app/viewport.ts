import { useEffect, useEffectEvent, useState } from 'react';
import { shallow } from 'zustand/shallow';

/** Smaller changes, such as a browser bar that slides away, leave the layout alone. */
export const VIEWPORT_CHANGE_THRESHOLD_PX = 50;
export const THROTTLE_DEFAULT_MS = 250;
/**
 * A late value waits this much longer for the next change, which at high speeds soon comes. All panels are then drawn
 * together with the day: each drawing costs the page more than the figures in it.
 */
const COMPANY_MS = 250;
const RESIZE_PAUSE_MS = 500;

let unit: number | undefined;
let measuredHeight: number | undefined;

/**
 * Writes the height that the player really sees into the page's styles: on phones it is less than the screen's.
 * Returns 1 % of it in px.
 */
export function updateViewportVars(force = false): number {
  const height = window.innerHeight;
  if (
    !force &&
    unit !== undefined &&
    measuredHeight !== undefined &&
    Math.abs(height - measuredHeight) < VIEWPORT_CHANGE_THRESHOLD_PX
  ) {
    return unit;
  }
  const root = document.documentElement;
  const styles = getComputedStyle(root);
  const inset = (side: string) => Number.parseInt(styles.getPropertyValue(`--safe-area-${side}`), 10) || 0;
  unit = height * 0.01;
  measuredHeight = height;
  root.style.setProperty('--vh', `${unit}px`);
  root.style.setProperty('--real-viewport-height', `${height}px`);
  root.style.setProperty('--safe-viewport-height', `${height - inset('top') - inset('bottom')}px`);
  return unit;
}

let isPageSetUp = false;

/** A turned phone has a new height even when it differs little from the old one. */
function setUpPage(): void {
  if (isPageSetUp) return;
  isPageSetUp = true;
  window.screen.orientation?.addEventListener('change', () => requestAnimationFrame(() => updateViewportVars(true)));
}

/** Keeps the height variables current; returns 1 % of the visible height in px. */
export function useViewportHeight(): number {
  const [shown, setShown] = useState(() => unit ?? (typeof window === 'undefined' ? 8 : window.innerHeight * 0.01));
  useEffect(() => {
    setUpPage();
    let updatedAt = Number.NEGATIVE_INFINITY;
    let timer: ReturnType<typeof setTimeout> | undefined;
    let frame = 0;
    const update = () => setShown(updateViewportVars());
    const onResize = () => {
      // Within the pause one late update takes the last size.
      if (timer !== undefined) return;
      const wait = Math.max(0, updatedAt + RESIZE_PAUSE_MS - performance.now());
      timer = setTimeout(() => {
        timer = undefined;
        updatedAt = performance.now();
        frame = requestAnimationFrame(update);
      }, wait);
    };
    update();
    window.addEventListener('resize', onResize, { passive: true });
    return () => {
      window.removeEventListener('resize', onResize);
      clearTimeout(timer);
      cancelAnimationFrame(frame);
    };
  }, []);
  return shown;
}

/** Equal one level deep. */
export const shallowEqual: (a: unknown, b: unknown) => boolean = shallow;

/** The game store, or anything else that can be read and watched. */
interface Source<State> {
  getState(): State;
  subscribe(listener: () => void): () => void;
}

/**
 * A value worked out of the game, for panels with many figures: it changes at most once per delay, however fast the
 * days pass, and the panel is drawn again only then. The selector reads nothing but the state it is given. An urgent change doesn't wait.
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
