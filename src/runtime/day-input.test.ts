/*
 * Checks what happens to a game before its day is computed: the first view, the yearly report, the
 * end of decrees and the fading of event effects. Most tests prepare a store, run the step with
 * the store's loop memory and read the store again; the last one calls the decay directly with
 * plain data.
 */
import { expect, it } from 'vitest';
import { DIFFICULTY_LEVELS } from '../content/difficulty';
import { getTemporaryDecrees } from '../government/reform-decrees';
import { game } from '../testing/game';
import { getLoopMemory } from './current-memory';
import { prepareDay, showFirstView } from './day-input';
import { decayEventEffects } from './event-decay';

it.each(Object.values(DIFFICULTY_LEVELS))('shows a lawful government before the first day: %s', (difficulty) => {
  const store = game({ difficulty });
  showFirstView(store, getLoopMemory(store));
  const { legitimacy, totalInfluence } = store.getState();
  expect(totalInfluence).toBeGreaterThan(0);
  expect(legitimacy).toBeGreaterThan(40);
});

it('lays the report of the past year before the player, and computes the day all the same', () => {
  const store = game({ daysElapsed: 360, lastFestivalYear: 1, isPaused: false });
  const { params } = prepareDay(store, getLoopMemory(store));
  // Opening the report pauses the game, yet the parameters for day 360 are still made.
  expect(params.tick).toBe(360);
  expect(store.getState()).toMatchObject({ festivalModal: { year: 2 }, lastFestivalYear: 2, isPaused: true });
});

it('ends decrees on their last day, before the day is computed', () => {
  const [ending, staying] = Object.keys(getTemporaryDecrees());
  if (!ending || !staying) throw new Error('no decrees');
  const decree = (endDay: number) => ({ startDay: 1, endDay }) as never;
  // On day 50 a decree that ends on day 50 is over, while one that ends on day 51 stays.
  const store = game({ daysElapsed: 50, activeDecrees: { [ending]: decree(50), [staying]: decree(51) } });
  prepareDay(store, getLoopMemory(store));
  expect(Object.keys(store.getState().activeDecrees)).toEqual([staying]);
  expect(store.getState().logs[0]).toBe(`法令[${getTemporaryDecrees()[ending]?.name}]已到期结束。`);
});

it('lets what events have stirred up fade day by day', () => {
  const effects = {
    approval: [
      { stratum: 'peasant', currentValue: 10, remainingDays: 1 },
      { stratum: 'peasant', currentValue: 5 },
      { stratum: 'miner', currentValue: 0.00104 },
    ],
    stability: [{ currentValue: -10, decayRate: 0.5 }],
    buildingProduction: [{ target: 'all', currentValue: 0.2 }, { currentValue: 1 }],
  } as const;
  const today = decayEventEffects(effects as never, { approval: { duration: 20, decayRate: 0.1 } } as never);
  // Today counts in full before anything fades: the peasants' 10 and 5 add up to 15.
  expect(today.approvalModifiers).toEqual({ peasant: 15, miner: 0.00104 });
  expect(today.stabilityModifier).toBe(-10);
  // An entry without a target has nothing to act on and is left out.
  expect(today.buildingProductionModifiers).toEqual({ all: 0.2 });
  // The 10 was on its last day. The 5 loses a tenth and, having no duration yet, takes 20 from the
  // settings, less today. The miners' value would be 0.000936 and is dropped as too small.
  expect(today.nextEffects.approval).toEqual([{ stratum: 'peasant', currentValue: 4.5, remainingDays: 19 }]);
  expect(today.nextEffects.stability).toEqual([{ currentValue: -5, decayRate: 0.5, remainingDays: 29 }]);
});
