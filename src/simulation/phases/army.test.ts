import { expect, it } from 'vitest';
import { RESOURCES } from '../../content/resources';
import { startDay } from '../../testing/day';
import { nation } from '../../testing/nation';
import type { SimulationParams } from '../contract';
import { maintainArmy } from './army';

function maintain(fields: Partial<SimulationParams> = {}, militaryUpkeepMod = 0) {
  const resources = { silver: 1e6, food: 1000, wood: 1000 };
  const day = startDay({ army: { militia: 10 }, resources, population: 1000, difficulty: 'normal', ...fields });
  day.bonuses.militaryUpkeepMod = militaryUpkeepMod;
  maintainArmy(day);
  return day;
}

it('feeds the soldiers from the stocks and pays them what their upkeep is worth', () => {
  const day = maintain();
  const { dailyExpense, resourceCost, resourceConsumption } = day.dailyMilitaryExpense;
  expect(1000 - (day.resources.food ?? 0)).toBe(resourceConsumption.food);
  expect(resourceConsumption.food).toBeGreaterThan(0);
  expect(dailyExpense).toBeCloseTo(resourceCost * 1.5);
  expect(day.wealth.soldier).toBeCloseTo((startDay().wealth.soldier ?? 0) + dailyExpense);
  expect(day.audit.toArray()).toEqual([{ amount: expect.closeTo(-dailyExpense), reason: 'militaryPay' }]);
  const atWar = maintain({ nations: [nation({ isAtWar: true })] });
  expect(atWar.dailyMilitaryExpense.dailyExpense).toBeCloseTo(3 * dailyExpense);
  expect(maintain({}, -0.35).dailyMilitaryExpense.dailyExpense).toBeLessThan(0.8 * dailyExpense);
});

it('pays nine tenths of a treasury that is too small, and goods that are missing all the same', () => {
  const day = maintain({ resources: { silver: 1 } });
  expect(day.resources.silver).toBeCloseTo(0.1);
  expect(day.dailyMilitaryExpense).toMatchObject({ isUnderPaid: true, resourceConsumption: {} });
  expect(day.dailyMilitaryExpense.dailyExpense).toBeCloseTo(maintain().dailyMilitaryExpense.dailyExpense);
  expect(day.logs).toHaveLength(1);
});

it('leaves half of the last bread to those who bake it, and is not paid what the starving bid for theirs', () => {
  const hungry = maintain({ resources: { silver: 1e6, food: 8 } });
  expect(hungry.resources.food).toBe(4);
  const cost = (food: number) => maintain({ market: { ...startDay().params.market, prices: { food } } });
  const famine = cost(500).dailyMilitaryExpense.resourceCost;
  expect(famine).toBeGreaterThan(cost(1).dailyMilitaryExpense.resourceCost);
  expect(famine).toBe(cost(3).dailyMilitaryExpense.resourceCost);
});

it('asks for no goods that the country does not know yet', () => {
  const cost = (techsUnlocked: string[]) =>
    maintain({ army: { arquebus: 10 }, epoch: 4, techsUnlocked }).dailyMilitaryExpense.resourceCost;
  const { unlockTech } = RESOURCES.gunpowder;
  expect(cost(unlockTech ? [unlockTech] : [])).toBeGreaterThan(cost([]));
});

it('buys at the prices that the state sets only as long as the state plans the economy', () => {
  const priceControls = { enabled: true, governmentBuyPrices: {}, governmentSellPrices: { food: 50 } };
  const cost = (panelType: string) =>
    maintain({ priceControls, cabinetStatus: { dominance: { panelType } } as never }).dailyMilitaryExpense.resourceCost;
  expect(cost('plannedEconomy')).toBeGreaterThan(cost('freeMarket'));
  expect(cost('freeMarket')).toBe(maintain().dailyMilitaryExpense.resourceCost);
});
