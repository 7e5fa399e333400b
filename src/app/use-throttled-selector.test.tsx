// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { change, draw } from '../testing/page';
import { useThrottledSelector } from './use-throttled-selector';

const wait = (ms: number) => change(() => vi.advanceTimersByTime(ms));

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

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
  // Day 1 is shown at once, as no earlier change holds it back. Days 2 to 5 arrive with the clock
  // standing still and share one timer of 250 + 250 = 500 ms, which shows only the newest.
  expect(shown).toEqual([0, 1]);
  await wait(500);
  expect(shown).toEqual([0, 1, 5]);
  await set({ day: 6 });
  // The new name makes this change urgent, so 7 is shown without a wait and 6, whose timer was
  // still running, is never drawn.
  await set({ day: 7, name: 'b' });
  expect(shown).toEqual([0, 1, 5, 7]);
});
