import { vi } from 'vitest';
import { replaceClock } from '../platform/clock';
import { replaceBudgetClock } from '../simulation/tick-scheduler';

const START = Date.UTC(2026, 0, 1);

/** The same dice on every run: a test with many throws neither flickers nor hides what it found. */
export function seedDice(seed = 1): void {
  // A day that took long on a busy machine would skip steps, and their throws.
  replaceBudgetClock(() => 0);
  // Ids carry the time of their making, and some rules draw by id.
  let time = START;
  replaceClock(() => {
    time += 1;
    return time;
  });
  let state = seed >>> 0;
  const dice = vi.spyOn(Math, 'random');
  // The mock remembers every throw: gigabytes in a long search.
  dice.mockClear();
  dice.mockImplementation(() => {
    state = (state + 0x6d2b79f5) >>> 0;
    let mixed = Math.imul(state ^ (state >>> 15), state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  });
}

/** Every throw comes out the same. */
export function fixDice(value: number): void {
  vi.spyOn(Math, 'random').mockReturnValue(value);
}
