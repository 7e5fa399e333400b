/*
 * Leads one game through the thirty-day rhythm of `startEventDraws`: too early, due but paused,
 * resumed, and set back to an earlier day.
 */
import { expect, it } from 'vitest';
import { fixDice } from '../testing/dice';
import { game } from '../testing/game';
import { startEventDraws } from './event-draw';

it('draws every thirty days of running time, also after an older save was loaded', () => {
  // The draw has to end in a coalition demand: a random event appears only after an await, too
  // late for these synchronous checks.
  const store = game({
    daysElapsed: 100,
    popStructure: { peasant: 50, merchant: 50 },
    classInfluence: { peasant: 60, merchant: 40 },
    totalInfluence: 100,
  });
  startEventDraws(store);
  const isDrawnOn = (day: number): boolean => {
    store.setCurrentEvent(null);
    store.setDaysElapsed(day);
    return store.getState().currentEvent !== null;
  };
  fixDice(0);
  expect(isDrawnOn(129)).toBe(false);
  store.setIsPaused(true);
  expect(isDrawnOn(131)).toBe(false);
  store.setIsPaused(false);
  expect(store.getState().currentEvent).not.toBeNull();
  store.setIsPaused(false);
  // Day 5 becomes the new start: day 34 is 29 days later, day 65 is 60.
  store.replaceGame({ ...store.getState(), daysElapsed: 5, currentEvent: null });
  expect(isDrawnOn(34)).toBe(false);
  expect(isDrawnOn(65)).toBe(true);
});
