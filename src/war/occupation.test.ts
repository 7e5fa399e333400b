/*
 * Checks how hard and how often an army strikes land it has taken. Fixed dice turn chances into
 * plain yes or no, so the cases isolate the striker's posture and the waiting time between
 * strikes.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { fixDice } from '../testing/dice';
import { createWarFront } from './fronts';
import { strikeConqueredLand, strikeOccupiedLand } from './occupation';
import type { FrontPostureId } from './records';

afterEach(() => vi.restoreAllMocks());

// Five soldiers for each defender destroy with each of four attempts, whatever the defender's posture: who harasses with
// 0.66 on the first day and 0.6012 later, who advances steadily with 0.61 and 0.557, who entrenches himself with 0.576
// and 0.526.
it.each<[striker: FrontPostureId, victim: FrontPostureId, conquered: number, occupied: number]>([
  ['raid', 'attrition', 4, 4],
  ['balanced', 'raid', 4, 0],
  ['attrition', 'raid', 0, 0],
])('an army of posture %s strikes one of posture %s', (posture, aiPosture, conquered, occupied) => {
  // The roll lies between the chances listed above: 0.61 still destroys, 0.6012 too, but 0.557
  // does not.
  fixDice(0.6);
  const front = { ...createWarFront('player', 'rome', 1), linePosition: 70, posture, aiPosture };
  // `postures` holds the defender's posture for both sides on purpose. If the striker's were read
  // from there, the last row would destroy 4 instead of 0.
  const occupation = {
    front: { ...front, postures: { attacker: aiPosture, defender: aiPosture } },
    day: 20,
    units: { attacker: 500, defender: 100 },
    buildings: { attacker: {}, defender: { market: 9 } },
  };
  const count = (strike: ReturnType<typeof strikeOccupiedLand>) => strike?.destroyedBuildings.market ?? 0;
  expect(count(strikeConqueredLand(occupation, 'defender'))).toBe(conquered);
  expect(count(strikeOccupiedLand(occupation))).toBe(occupied);
});

it.each([
  [150, 5, 3],
  [200, 4, 2],
  [300, 3, 1],
  [500, 2, 1],
])('%d soldiers over a hundred strike every %d days, and every %d in the core', (strikers, economic, core) => {
  // A strike that destroys nothing may also return null, so the lowest roll makes sure that null
  // here means waiting.
  fixDice(0);
  const countDays = (linePosition: number) => {
    const front = { ...createWarFront('player', 'rome', 1), linePosition, lastWarEconomyDamageDay: 10 };
    const units = { attacker: strikers, defender: 100 };
    const buildings = { attacker: {}, defender: { market: 9 } };
    // The front keeps day 10 as its last strike, so the first day found is the interval: at three
    // to one, floor(5 × 0.6) = 3, and floor(3 × 0.6) = 1 in the core.
    return [1, 2, 3, 4, 5].find((days) => strikeOccupiedLand({ front, day: 10 + days, units, buildings }));
  };
  expect([countDays(70), countDays(90)]).toEqual([economic, core]);
});
