/*
 * Checks the indicators on economies small enough to work out by hand: price indices, the parts of
 * the GDP, goods in store, and the price series with its mean. `spend` supplies the strata's
 * books, in which food is the only purchase.
 */
import { expect, it } from 'vitest';
import type { PerStratum } from '../../content/records';
import type { ClassFinancialData } from '../contract';
import { createClassFinancialData } from './day-setup';
import { calculateAllIndicators, calculateEquilibriumPrices, updatePriceHistory } from './indicators';

/**
 * One unit of food per stratum, so the cost is also the price.
 */
function spend(costs: PerStratum): PerStratum<ClassFinancialData> {
  return Object.fromEntries(
    Object.entries(costs).map(([id, cost]) => {
      const data = createClassFinancialData();
      data.expense.essentialNeeds.food = { cost, quantity: 1, price: cost };
      return [id, data];
    }),
  );
}

it('measures prices by what people buy and buildings make', () => {
  const prices = { food: 4, wood: 2 };
  const indicators = calculateAllIndicators({
    equilibriumPrices: { food: 2, wood: 2 },
    marketPrices: prices,
    classFinancialData: spend({ peasant: 30, soldier: 70 }),
    supplyBreakdownHistory: [{ wood: { buildings: { lumber_camp: 5 }, imports: 0 } }],
  });
  // Food is the whole basket and costs 4 where 2 is usual: 200, or 100 percent above the default
  // of 100.
  expect(indicators.cpi).toMatchObject({ index: 200, change: 100 });
  expect(indicators.ppi).toMatchObject({ index: 100, change: 0 });
  // Soldiers eat what the army gives them: no basket is theirs.
  expect(indicators.dynamicBaskets).toMatchObject({ lower: { food: 1 }, upper: {} });
});

it('adds up what the country spends', () => {
  const { gdp } = calculateAllIndicators({
    classFinancialData: spend({ peasant: 100 }),
    dailyInvestment: 50,
    dailyMilitaryExpense: 1500,
    officials: [{ salary: 200 }],
    taxBreakdown: { subsidy: 300 },
    marketPrices: { food: 2 },
    demandBreakdown: { food: { buildings: {}, pop: 0, exports: 10 } },
    supplyBreakdown: { food: { buildings: {}, imports: 30 } },
    previousIndicators: { gdp: { total: 1000 } as never },
  });
  // Government is 1500 + 200 + 300, net exports are (10 - 30) * 2.
  expect(gdp).toMatchObject({ consumption: 100, investment: 50, government: 2000, netExports: -40, total: 2110 });
  // (2110 - 1000) / 1000 is 111 percent.
  expect(gdp.change).toBeCloseTo(111);
});

it('counts what was brought in and lies in store', () => {
  const { gdp } = calculateAllIndicators({
    classFinancialData: spend({ peasant: 100 }),
    dailyInvestment: 50,
    stockChanges: { cloth: 600, silver: -1000 },
    supplyBreakdown: { cloth: { buildings: {}, imports: 600 } },
    marketPrices: { cloth: 2, silver: 1 },
  });
  // The 600 cloth add 1200 to the stores and take 1200 off as imports, so they cancel out. The
  // lost silver counts nowhere.
  expect(gdp).toMatchObject({ investment: 1250, netExports: -1200, total: 150, breakdown: { fixedInvestment: 50 } });
});

it('remembers ninety prices and takes their mean as the usual one', () => {
  // Neither NaN nor a negative price starts a series.
  let history = updatePriceHistory({ currentPrices: { food: Number.NaN, wood: -1 } });
  expect(history).toEqual({});
  for (let day = 0; day <= 90; day += 1)
    history = updatePriceHistory({ priceHistory: history, currentPrices: { food: day } });
  // Of 91 prices the first, 0, has dropped out; 1 to 90 have a mean of 45.5.
  expect(history.food).toHaveLength(90);
  expect(calculateEquilibriumPrices({ priceHistory: history }).food).toBe(45.5);
});
