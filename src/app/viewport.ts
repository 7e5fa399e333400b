import { useEffect, useState } from 'react';

/** Smaller changes, such as a browser bar that slides away, leave the layout alone. */
export const VIEWPORT_CHANGE_THRESHOLD_PX = 50;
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
