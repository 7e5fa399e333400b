/*
 * Pins the edges of the layout and weather rules: the caps on houses, walkers and copies, ids that
 * stay apart when lists are merged, and the rolls at which rain, storm and snow begin.
 */
import { expect, it } from 'vitest';
import { drawWalkers, getProsperity, getWeather, placeBuildings, placeHouses } from './scene-layout';

it('gives people houses and streets', () => {
  expect([4, 5, 75, 900].map((people) => placeHouses(people).length)).toEqual([0, 1, 15, 15]);
  expect([4, 24, 900].map((people) => drawWalkers(people).length)).toEqual([1, 8, 8]);
});

it('shows three of a kind, each in its own place', () => {
  // Ten quarries are cut to three, and tavern has no scene style, so it is skipped. The front zone
  // counts on across ids: places 0 to 3 with copies 0, 1, 0, 1 give x = 5, 30, 41, 66.
  const placed = placeBuildings({ farm: 2, loom_house: 2, quarry: 10, tavern: 3 } as never);
  expect(placed.filter(({ id }) => id.startsWith('quarry'))).toHaveLength(3);
  const front = placed.filter(({ id }) => !id.startsWith('quarry'));
  expect(front.map(({ x }) => x).sort((one, other) => one - other)).toEqual([5, 30, 41, 66]);
});

it('tells houses that were built from those that people bring', () => {
  const ids = [...placeBuildings({ house: 3, hut: 3 } as never), ...placeHouses(75)].map(({ id }) => id);
  expect(new Set(ids).size).toBe(ids.length);
});

it('rains on unrest, never in winter', () => {
  const roll = (stability: number, weatherRoll: number, isWinter = false) =>
    getWeather({ stability, weatherRoll, isWinter });
  expect(roll(100, 0)).toMatchObject({ isRaining: false, isStorm: false });
  expect(roll(0, 0.79)).toMatchObject({ isRaining: true, isStorm: true });
  expect(roll(0, 0.5, true)).toMatchObject({ isRaining: false, isSnowing: true });
  expect(getProsperity(0, 0, 150)).toBe(75);
});
