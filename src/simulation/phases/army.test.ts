/*
 * Checks what an army costs the country in a day: goods from the stocks, pay from the treasury to
 * the soldiers, and what happens when either runs short. The cases build their days through
 * `maintain`, which runs the whole phase and hands the day back for reading. Several run it twice
 * with one input changed, so that the difference shows the effect of that input alone.
 */
import { expect, it } from 'vitest';
import { RESOURCES } from '../../content/resources';
import { startDay } from '../../testing/day';
import { nation } from '../../testing/nation';
import type { SimulationParams } from '../contract';
import { maintainArmy } from './army';

/**
 * Fields given here replace the defaults whole: `resources: { silver: 1 }` leaves the country
 * without any food.
 */
function maintain(fields: Partial<SimulationParams> = {}, militaryUpkeepMod = 0) {
  const resources = { silver: 1e6, food: 1000, wood: 1000 };
  const day = startDay({ army: { militia: 10 }, resources, population: 1000, difficulty: 'normal', ...fields });
  // The phase that fills the bonuses doesn't run here, so the modifier is written straight into
  // them.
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
  // Food is taken from the stocks without an entry in the audit, so the pay stands there alone.
  expect(day.audit.toArray()).toEqual([{ amount: expect.closeTo(-dailyExpense), reason: 'militaryPay' }]);
  const atWar = maintain({ nations: [nation({ isAtWar: true })] });
  expect(atWar.dailyMilitaryExpense.dailyExpense).toBeCloseTo(3 * dailyExpense);
  // Without ideology modifiers the upkeep factor is max(0.5, 1 - 0.35) = 0.65.
  expect(maintain({}, -0.35).dailyMilitaryExpense.dailyExpense).toBeLessThan(0.8 * dailyExpense);
});

it('pays nine tenths of a treasury that is too small, and goods that are missing all the same', () => {
  const day = maintain({ resources: { silver: 1 } });
  // The state pays 0.9 × 1 silver and keeps the rest.
  expect(day.resources.silver).toBeCloseTo(0.1);
  expect(day.dailyMilitaryExpense).toMatchObject({ isUnderPaid: true, resourceConsumption: {} });
  expect(day.dailyMilitaryExpense.dailyExpense).toBeCloseTo(maintain().dailyMilitaryExpense.dailyExpense);
  expect(day.logs).toHaveLength(1);
});

it('leaves half of the last bread to those who bake it, and pays whatever food costs', () => {
  // Food counts as essential, so no more than 0.5 × 8 = 4 may leave the stock.
  const hungry = maintain({ resources: { silver: 1e6, food: 8 } });
  expect(hungry.resources.food).toBe(4);
  const cost = (food: number) =>
    maintain({ market: { ...startDay().params.market, prices: { food } } }).dailyMilitaryExpense.resourceCost;
  // The default stocks cover the whole need, so the food consumed equals the food required; other
  // goods cost the same in both runs and cancel out.
  expect(cost(501) - cost(1)).toBeCloseTo(500 * (maintain().dailyMilitaryExpense.resourceConsumption.food ?? 0));
});

it('needs goods that the country does not know yet', () => {
  const cost = (techsUnlocked: string[]) =>
    maintain({ army: { arquebus: 10 }, epoch: 4, techsUnlocked }).dailyMilitaryExpense.resourceCost;
  const { unlockTech } = RESOURCES.gunpowder;
  expect(cost([])).toBe(cost(unlockTech ? [unlockTech] : []));
});

it.each([
  { name: 'dearer than the market, which brings the treasury nothing', price: 50, expense: 0 },
  { name: 'cheaper, which the treasury pays for', price: 0.5, expense: 0.5 },
])('buys at the prices that the state sets, whoever rules: $name', ({ price, expense }) => {
  // The army buys at the state's selling price. At 0.5 against a market price of 1 the treasury
  // bears 0.5 for each unit; at 50 the soldiers' costs rise by 49 a unit, but no income is booked.
  const priceControls = { enabled: true, governmentBuyPrices: {}, governmentSellPrices: { food: price } };
  const market = { ...startDay().params.market, prices: { food: 1 } };
  const day = maintain({ priceControls, market });
  const food = day.dailyMilitaryExpense.resourceConsumption.food ?? 0;
  const free = maintain({ market });
  expect(food).toBeGreaterThan(0);
  expect(day.dailyMilitaryExpense.resourceCost - free.dailyMilitaryExpense.resourceCost).toBeCloseTo(
    (price - 1) * food,
  );
  expect(day.taxBreakdown).toMatchObject({ priceControlIncome: 0, priceControlExpense: expense * food });
});
