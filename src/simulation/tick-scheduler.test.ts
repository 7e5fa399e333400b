/*
 * Checks the periods and the daily time budget of the tick scheduler against a clock the tests
 * move by hand. The scheduler keeps its settings and budget at module level, so each test sets the
 * nation count itself and the hook after it clears the exceeded flag.
 */
import { afterEach, expect, it, vi } from 'vitest';
import {
  checkTickBudget,
  initTickScheduler,
  replaceBudgetClock,
  shouldRunThisTick,
  startTickBudget,
  type TickStep,
} from './tick-scheduler';

let time = 0;
replaceBudgetClock(() => time);
afterEach(() => {
  vi.restoreAllMocks();
  time = 0;
  startTickBudget();
});

// With 25 nations and base 10 the period is 10 × 1.5 = 15, and a slow device makes it 22.5,
// rounded to 23. Rounding twice turns officialSim's 1 into 2, then 3.
it.each<{ step: TickStep; nations: number; isSlow: boolean; period: number }>([
  { step: 'diplomacyUpdate', nations: 10, isSlow: false, period: 10 },
  { step: 'diplomacyUpdate', nations: 25, isSlow: false, period: 15 },
  { step: 'diplomacyUpdate', nations: 25, isSlow: true, period: 23 },
  { step: 'overseasInvestment', nations: 25, isSlow: true, period: 60 },
  { step: 'officialSim', nations: 25, isSlow: true, period: 3 },
  { step: 'priceUpdate', nations: 57, isSlow: true, period: 1 },
])('runs $step every $period days with $nations nations', ({ step, nations, isSlow, period }) => {
  initTickScheduler(nations, isSlow);
  const days = Array.from({ length: 200 }, (_, day) => day).filter((day) => shouldRunThisTick(day, step));
  expect(days.slice(0, 3)).toEqual([0, period, 2 * period]);
});

it('skips what can wait once a day has used up its time, and warns on every third such day', () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  initTickScheduler(10);
  for (let day = 0; day < 6; day += 1) {
    startTickBudget();
    time += 160;
    expect(checkTickBudget()).toBe(true);
    // Day 0 is a multiple of every period, so only the spent budget can refuse here.
    expect(shouldRunThisTick(0, 'aiDecision')).toBe(false);
    expect(shouldRunThisTick(0, 'merchantTrade')).toBe(true);
  }
  expect(warn).toHaveBeenCalledTimes(2);
  startTickBudget();
  expect(shouldRunThisTick(0, 'aiDecision')).toBe(true);
});
