// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { change, draw } from '../../testing/page';
import { AnimatedNumber } from './AnimatedNumber';

// The fake clock must run before anything is drawn, so that `wait` decides how much time passes.
beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

const read = () => Number(document.body.textContent);
const wait = (ms: number) => change(() => vi.advanceTimersByTime(ms));

it('counts up to a new value and arrives, but shows one of many quick changes at once', async () => {
  await draw(<AnimatedNumber value={1000} />);
  expect(read()).toBe(1000);
  // A pause, so that the next change doesn't count as one of many quick ones.
  await wait(1000);
  await draw(<AnimatedNumber value={9000} />);
  await wait(100);
  expect(read()).toBeGreaterThan(1000);
  expect(read()).toBeLessThan(9000);
  for (let step = 0; step < 50; step += 1) await wait(100);
  expect(read()).toBe(9000);

  await draw(<AnimatedNumber value={9500} />);
  await wait(200);
  // Only 200 ms after the change before: the new value must stand there without any further wait.
  await draw(<AnimatedNumber value={10_000} />);
  expect(read()).toBe(10_000);
});
