import { vi } from 'vitest';
import { replaceClock } from '../platform/clock';
import { replaceBudgetClock } from '../simulation/tick-scheduler';
import { createSeededDice } from './seeded-dice';

const START = Date.UTC(2026, 0, 1);

/** A day that took long on a busy machine would skip steps, and their throws. */
const giveEveryDayTime = (): void => replaceBudgetClock(() => 0);

/** The same dice on every run: a test with many throws neither flickers nor hides what it found. */
export function seedDice(seed = 1): void {
  giveEveryDayTime();
  // Ids carry the time of their making, and some rules draw by id.
  let time = START;
  replaceClock(() => {
    time += 1;
    return time;
  });
  const dice = vi.spyOn(Math, 'random');
  // The mock remembers every throw: gigabytes in a long search.
  dice.mockClear();
  dice.mockImplementation(createSeededDice(seed));
}

/** Every throw comes out the same. */
export function fixDice(value: number): void {
  giveEveryDayTime();
  vi.spyOn(Math, 'random').mockReturnValue(value);
}
