// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { change, draw } from '../testing/page';
import { updateViewportVars, useViewportHeight } from './viewport';

const { style } = document.documentElement;
const wait = (ms: number) => change(() => vi.advanceTimersByTime(ms));
function resize(height: number) {
  Object.assign(window, { innerHeight: height });
  window.dispatchEvent(new Event('resize'));
}

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

it('leaves the layout alone when a browser bar slides away', () => {
  style.setProperty('--safe-area-top', '44px');
  style.setProperty('--safe-area-bottom', '34px');
  resize(800);
  updateViewportVars(true);
  resize(830);
  updateViewportVars();
  // 830 is 30 px from 800, below the threshold of 50, so the old height stays.
  expect(style.getPropertyValue('--real-viewport-height')).toBe('800px');
  resize(844);
  updateViewportVars(true);
  // Forced, the new height is taken although it is only 44 px from 800, and the insets come off:
  // 844 - 44 - 34 = 766.
  expect(style.getPropertyValue('--safe-viewport-height')).toBe('766px');
});

function HeightReader() {
  return useViewportHeight();
}

it('takes the last size of a resize, also when it comes right after an update', async () => {
  resize(800);
  await draw(<HeightReader />);
  resize(600);
  await wait(50);
  // This resize starts a timer for the rest of the 500 ms pause; the one to 400 finds it running
  // and adds none. The height is read only when the update runs, so 400 is taken and 500 is never
  // written.
  resize(500);
  resize(400);
  await wait(100);
  expect(style.getPropertyValue('--real-viewport-height')).toBe('600px');
  await wait(500);
  expect(style.getPropertyValue('--real-viewport-height')).toBe('400px');
});
