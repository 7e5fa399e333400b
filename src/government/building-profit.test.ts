/*
 * Works out the profit of one farm by hand, once under a tax and once under a subsidy.
 */
import { expect, it } from 'vitest';
import { calculateBuildingProfit } from './building-profit';

it('leaves out the wages of its owner and rewards a subsidy by how well taxes are collected', () => {
  const farm = { id: 'farm', owner: 'peasant', output: { food: 10 }, jobs: { peasant: 3, worker: 1 } } as const;
  const market = { prices: { food: 2 }, wages: { peasant: 5, worker: 4 } };
  // Only the one worker is paid: 20 - 2 - 4 = 14.
  expect(calculateBuildingProfit(farm, market, { businessTaxRates: { farm: 0.1 } })).toMatchObject({
    outputValue: 20,
    businessTax: 2,
    wageCost: 4,
    profit: 14,
  });
  // The subsidy is 2 × 0.8 = 1.6 silver, so 20 + 1.6 - 4 = 17.6.
  const subsidized = calculateBuildingProfit(farm, market, { businessTaxRates: { farm: -2 } }, { taxEfficiency: 0.8 });
  expect(subsidized.profit).toBeCloseTo(17.6);
});
