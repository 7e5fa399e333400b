/*
 * Runs growPopulation on small countries and compares people, strata and log lines with figures
 * reckoned by hand. The dice are fixed before each test, so births and famine come out the same
 * every time. The cases cover births, starvation with its daily cap, losses to raids and the
 * famine of empty stores.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { startDay } from '../../testing/day';
import { fixDice } from '../../testing/dice';
import { growPopulation } from './population';

// At 0.5 a fraction of a child counts when it is above one half, and no famine strikes, as that
// takes more than 0.9.
beforeEach(() => fixDice(0.5));
afterEach(() => vi.restoreAllMocks());

it('brings the first settlers on the third day', () => {
  // The accumulator alone passes from day to day; the country is empty each time. Without people
  // just the boost for small populations feeds it, and the sum first reaches 1 on the third day.
  let birthAccumulator = 0;
  const born = [1, 2, 3].map(() => {
    const day = startDay({ population: 0, popStructure: {}, birthAccumulator, difficulty: 'normal' });
    day.maxPop = 10;
    growPopulation(day);
    birthAccumulator = day.birthAccumulator;
    return day.population;
  });
  expect(born).toEqual([0, 0, 1]);
});

// The accumulator gives 1 child and the peasants 1000 × 0.003 = 3. Fed at 0.35, growth is halved:
// 0.55 gives none and 1.5 gives one. Approval of 25 stops the peasants' share. No wealth means a
// comfort of 0.3, so 0.9, which the dice round up to 1; great wealth stops at a comfort of 2, so
// 6.
it.each<[string, object, number]>([
  ['four children', {}, 4],
  ['one where they are half fed', { fed: 0.35 }, 1],
  ['one where they are miserable', { approval: 25 }, 1],
  ['two where they are penniless', { wealth: 0 }, 2],
  ['seven where they are rich', { wealth: 1e6 }, 7],
])('a thousand content peasants with 200 silver each have %s a day', (_, conditions, children) => {
  const { fed, approval, wealth } = { fed: 1, approval: 100, wealth: 200_000, ...conditions };
  // Nine tenths of a child for the size of the country, and the tenth that was left yesterday.
  const day = startDay({ population: 1000, difficulty: 'normal', birthAccumulator: 0.1 });
  Object.assign(day, { maxPop: 2000, needsReport: { peasant: { satisfactionRatio: fed } } });
  Object.assign(day.popStructure, { peasant: 1000 });
  Object.assign(day.approval, { peasant: approval });
  Object.assign(day.wealth, { peasant: wealth });
  growPopulation(day);
  expect(day.popStructure).toMatchObject({ peasant: 1000, unemployed: children });
});

// At 0.675 the rate is 1.25 %, and 12.5 is rounded down; at 0.5 it is 2 %; at 0.3 it is 5.2 %, of
// which the cap of 3 % leaves 30.
it.each([
  [0.85, 0],
  [0.675, 12],
  [0.5, 20],
  // Of 60.
  [0.3, 30],
])('of a thousand miners who got %d of what they need for five days %d starve', (met, deaths) => {
  const day = startDay({ population: 1000, classNeedsHistory: { miner: Array(5).fill(met) } });
  Object.assign(day.popStructure, { miner: 1000 });
  day.needsShortages = { miner: [{ resource: 'food', reason: 'outOfStock', isBasic: true }] };
  growPopulation(day);
  expect(day.starvationDeaths).toBe(deaths);
  expect(day.population).toBe(1000 - deaths);
});

it('shares out evenly who is spared', () => {
  const hungry = Array(5).fill(0);
  const day = startDay({ population: 120, classNeedsHistory: { peasant: hungry, worker: hungry, official: hungry } });
  // The officials are just as hungry, yet they neither starve nor get anybody back.
  Object.assign(day.popStructure, { peasant: 60, worker: 40, official: 20 });
  const shortages = [{ resource: 'food', reason: 'outOfStock', isBasic: true }] as const;
  day.needsShortages = { peasant: [...shortages], worker: [...shortages], official: [...shortages] };
  growPopulation(day);
  // Six and four would die, three may: of the seven others each stratum gets three, and the first one more.
  expect(day.popStructure).toMatchObject({ peasant: 58, worker: 39, official: 20 });
  expect(day.population).toBe(117);
});

it('lets no more people starve in a day than a country bears', () => {
  const day = startDay({ population: 100, classNeedsHistory: { miner: [0, 0, 0, 0, 0] } });
  Object.assign(day.popStructure, { miner: 100 });
  day.needsShortages = { miner: [{ resource: 'food', reason: 'outOfStock', isBasic: true }] };
  growPopulation(day);
  expect(day.starvationDeaths).toBe(3);
  expect(day.population).toBe(97);
  // The line is written before the cap applies, so it names a tenth of the miners and not the
  // three who die.
  expect([...day.countedLogs.keys()]).toEqual(['矿工 因长期缺少粮食导致10人死亡。']);
});

// The advice needs every shortage to be unaffordable; a single one of another kind drops it.
it.each([
  ['unaffordable', '：市场有货却买不起，可增建就业岗位，或设负人头税发放补贴'],
  ['both', ''],
] as const)('lets the poor starve, and says what helps those whose food is %s', (reason, cure) => {
  const day = startDay({ population: 100, classNeedsHistory: { unemployed: [0, 0, 0, 0, 0] } });
  Object.assign(day.popStructure, { unemployed: 100 });
  day.needsShortages = {
    unemployed: [
      { resource: 'food', reason, isBasic: true },
      { resource: 'cloth', reason: 'unaffordable', isBasic: true },
    ],
  };
  growPopulation(day);
  expect(day.starvationDeaths).toBe(3);
  expect([...day.countedLogs.keys()]).toEqual([`失业者 因长期缺少粮食和布料导致10人死亡${cure}。`]);
});

// The two idle go first. Of the other 3, the workers bear 20/30, which is 2, and the peasants at
// least 1 of what remains.
it('takes those whom raiders carried off from the idle first', () => {
  const day = startDay({ population: 32 });
  Object.assign(day.popStructure, { unemployed: 2, worker: 20, peasant: 10 });
  day.raidPopulationLoss = 5;
  growPopulation(day);
  expect(day.popStructure).toMatchObject({ unemployed: 0, worker: 18, peasant: 9 });
});

// A death needs both an empty store and dice above 0.9, and it takes the one idle person.
it.each([
  { food: 0, dice: 0.95, left: 29 },
  { food: 0, dice: 0.85, left: 30 },
  { food: 1, dice: 0.95, left: 30 },
])('leaves $left of 30 people on a day with $food food in store and dice of $dice', ({ food, dice, left }) => {
  fixDice(dice);
  const day = startDay({ population: 30, resources: { food } });
  Object.assign(day.popStructure, { unemployed: 1, peasant: 29 });
  growPopulation(day);
  expect(day.population).toBe(left);
  expect(day.popStructure.unemployed).toBe(left - 29);
});
