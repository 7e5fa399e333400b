import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { startDay } from '../../testing/day';
import { fixDice } from '../../testing/dice';
import { createWarFront } from '../../war/fronts';
import { simulateTick } from '../simulate-tick';

// A harvest varies from day to day.
beforeEach(() => fixDice(0.5));
afterEach(() => vi.restoreAllMocks());

const country = startDay({
  buildings: { farm: 10, lumber_camp: 10, loom_house: 10 },
  population: 90,
  popStructure: { peasant: 30, lumberjack: 30, worker: 30 },
}).params;

/** What a day knows of fronts on which the player stands so deep in his own country. */
function fightAt(...lines: number[]) {
  const activeFronts = lines.map((linePosition) => ({ ...createWarFront('player', 'rome', 1), linePosition }));
  const { modifiers, market } = simulateTick({ ...country, activeFronts });
  const { food = 0, cloth = 0, wood = 0 } = market.supply;
  return { penalty: modifiers.sources?.frontlineProductionPenalty, food, cloth, wood };
}

it('lets the country behind the fronts work less and get less to its markets', () => {
  const peace = fightAt();
  expect(peace.penalty).toBe(0);
  expect(fightAt(60).penalty).toBe(0);
  expect(fightAt(40).penalty).toBeCloseTo(0.08);
  const invaded = fightAt(5, 5, 5, 5);
  expect(invaded.penalty).toBe(0.8);
  expect(invaded.wood).toBeLessThan(peace.wood * 0.2);
  expect(invaded.cloth).toBeLessThan(peace.cloth * 0.2);
  // The fields still bring in half of the harvest: nobody could live through such a war otherwise.
  expect(invaded.food).toBeGreaterThan(peace.food * 0.2);
});
