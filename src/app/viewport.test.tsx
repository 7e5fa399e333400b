// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { change, draw } from '../testing/page';
import { updateViewportVars, useThrottledSelector, useViewportHeight } from './viewport';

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
  expect(style.getPropertyValue('--real-viewport-height')).toBe('800px');
  resize(844);
  updateViewportVars(true);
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
  resize(500);
  resize(400);
  await wait(100);
  expect(style.getPropertyValue('--real-viewport-height')).toBe('600px');
  await wait(500);
  expect(style.getPropertyValue('--real-viewport-height')).toBe('400px');
});

let game = { day: 0, name: 'a' };
let tell = () => {};
const source = {
  getState: () => game,
  subscribe(listener: () => void) {
    tell = listener;
    return () => {};
  },
};
const shown: number[] = [];

function DayPanel() {
  const { day } = useThrottledSelector(
    source,
    (now) => now,
    250,
    (now, before) => now.name !== before.name,
  );
  shown.push(day);
  return day;
}

it('shows a fast value at most once per delay and always its newest, an urgent one at once', async () => {
  const set = (next: Partial<typeof game>) =>
    change(() => {
      game = { ...game, ...next };
      tell();
    });
  await draw(<DayPanel />);
  for (const day of [1, 2, 3, 4, 5]) await set({ day });
  expect(shown).toEqual([0, 1]);
  await wait(500);
  expect(shown).toEqual([0, 1, 5]);
  await set({ day: 6 });
  await set({ day: 7, name: 'b' });
  expect(shown).toEqual([0, 1, 5, 7]);
});
