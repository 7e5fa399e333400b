/*
 * Checks how a day's stocks, demand, wages and fronts lead to new prices and wages. `updateMarket`
 * writes to `newPrices` and `newWages` and leaves the old ones alone, so tests over many days copy
 * the new prices back themselves. Most cases set demand and supply by hand, as no other phase runs
 * here.
 */
import { expect, it } from 'vitest';
import type { PerResource } from '../../content/records';
import { getResourceBasePrice, RESOURCES } from '../../content/resources';
import { TECHS } from '../../content/techs';
import { startDay } from '../../testing/day';
import { REAL_RESOURCES } from '../rules/goods';
import { updateMarket } from './market';

/** A country without buildings. */
function startTrading(resources: PerResource) {
  const prices = { furniture: RESOURCES.furniture.basePrice };
  const { market } = startDay().params;
  return startDay({ resources, population: 0, buildings: {}, difficulty: 'normal', market: { ...market, prices } });
}

// Nobody lives in this country, so demand is just the number given here. The 24 in store last 240
// days, 24 days or about a quarter of a day. Changes that round to zero count as none.
it.each([
  { name: 'little wanted', demand: 0.1, change: -1 },
  { name: 'in store for as long as usual', demand: 1, change: 0 },
  { name: 'in great demand', demand: 100, change: 1 },
])('a good $name changes its price accordingly', ({ demand, change }) => {
  const day = startTrading({ furniture: 24 });
  day.demand.furniture = demand;
  updateMarket(day);
  expect(Math.sign(Math.round((day.newPrices.furniture ?? 0) - (day.prices.furniture ?? 0)))).toBe(change);
});

it('leaves a good that is neither made nor used here its price, known or not, and finds one for all others', () => {
  const prices = { science: 2, cloth: 7 };
  const day = startDay({ epoch: 0, resources: { cloth: 1 }, market: { ...startDay().params.market, prices } });
  updateMarket(day);
  expect(day.newPrices).toMatchObject({ science: 2, software: getResourceBasePrice('software') });
  expect(day.newPrices.cloth).not.toBe(7);
  // Written as a negation so that a missing price or NaN fails as well.
  expect(REAL_RESOURCES.filter((id) => !((day.newPrices[id] ?? 0) > 0))).toEqual([]);
});

// A price moves only part of the way to its target each day, hence the 200 rounds. The target
// can't sink below 0.2 of the base price, so 0.1 leaves room.
it('leaves a luxury that piles up a price', () => {
  const day = startTrading({ furniture: 1e6 });
  day.demand.furniture = 0.1;
  for (let days = 0; days < 200; days += 1) {
    updateMarket(day);
    Object.assign(day.prices, day.newPrices);
  }
  expect(day.newPrices.furniture).toBeGreaterThan(0.1 * getResourceBasePrice('furniture'));
});

// With nothing in store, a good of the current epoch is held to about twice its base price; one
// epoch later the same shortage may drive it up freely. The foundries are needed, as this limit
// applies only to goods that have a maker.
it('holds the price of what the age has just brought', () => {
  const findPrice = (epoch: number): number => {
    const techsUnlocked = TECHS.filter((tech) => tech.epoch <= epoch).map(({ id }) => id);
    const day = startDay({ epoch, techsUnlocked, resources: {}, buildings: { steel_foundry: 10 } });
    day.demand.steel = 100;
    for (let days = 0; days < 100; days += 1) {
      updateMarket(day);
      Object.assign(day.prices, day.newPrices);
    }
    return (day.newPrices.steel ?? 0) / getResourceBasePrice('steel');
  };
  expect(findPrice(6)).toBeLessThan(4);
  expect(findPrice(7)).toBeGreaterThan(8);
});

// Demand of 10 keeps 10 of the 50 in store, and the other 40 are lost. The fronts cut the day's
// supply, not the stock.
it('loses electricity that nobody uses, and less gets through the more fronts there are', () => {
  const day = startTrading({ electricity: 50 });
  day.demand.electricity = 10;
  day.supply.electricity = 50;
  day.playerFrontCount = 4;
  updateMarket(day);
  expect(day.resources.electricity).toBe(10);
  expect(day.resourceLoss.electricity).toBe(40);
  expect(day.supply.electricity).toBeCloseTo(50 * 0.55);
});

// Living on 300 with an income of 100 leaves (100 - 300) / 10 = -20 a head, which counts as 0. The
// wage goes 35% of the way: 10 - 3.5 = 6.5. In the other case the target is 20, and 10 + 3.5 =
// 13.5. The wage signal of 100 / 10 plays no part while the stratum has members.
it.each([
  { name: 'falls when living eats it up', income: 100, outlays: 300, wage: 6.5 },
  { name: 'follows what is left of it', income: 300, outlays: 100, wage: 13.5 },
])('a wage of 10 $name', ({ income, outlays, wage }) => {
  const { market } = startDay().params;
  const day = startDay({ market: { ...market, wages: { worker: 10 } } });
  day.popStructure.worker = 10;
  day.roleWageSignals.worker = { totalSlots: 10, weightedWage: 100 };
  day.roleWageIncome.worker = income;
  day.roleOutlays.worker = outlays;
  updateMarket(day);
  expect(day.newWages.worker).toBeCloseTo(wage);
});
