/*
 * Checks what settleTaxes does to a treasury that already holds the day's 1000 in taxes. The cases
 * cover corruption, war losses and the ideologies' bonus, one at a time.
 */
import { expect, it } from 'vitest';
import { startDay } from '../../testing/day';
import { official } from '../../testing/official';
import { settleTaxes } from './fiscal';

function collect(silver: number) {
  const corrupt = official({ id: 'a', effects: { corruption: 0.3 }, wealth: 10 });
  const day = startDay({ officials: [corrupt, official({ id: 'b', wealth: 10 })], resources: { silver } });
  day.taxBreakdown.headTax = 600;
  day.taxBreakdown.tariff = 400;
  day.efficiency = 0.8;
  return day;
}

it('lets the corrupt share what never reaches the treasury', () => {
  const day = collect(5000);
  Object.assign(day.bonuses, { taxEfficiencyBonus: 0.1, corruption: 0.2 });
  settleTaxes(day);
  // Efficiency is 0.88 before corruption and 0.72 after it, and the difference of 0.16 on 1000 is
  // skimmed.
  expect(day.resources.silver).toBeCloseTo(5000 - 160);
  // The second official has no corruption and gets nothing.
  expect(day.officials.map(({ wealth }) => wealth)).toEqual([expect.closeTo(170), 10]);
  expect(day.taxes).toMatchObject({ total: 1000, efficiency: 0.8 });
});

it.each([
  { silver: 5000, left: 4200 },
  { silver: 300, left: 0 },
])('loses taxes behind the fronts, but no more than the $silver silver there are', ({ silver, left }) => {
  const day = collect(silver);
  day.frontlineTaxPenalty = 0.8;
  settleTaxes(day);
  expect(day.resources.silver).toBeCloseTo(left);
  expect(day.audit.total).toBeCloseTo(left - silver);
  // The reported taxes are a fifth of the raw ones even where the treasury couldn't cover the
  // loss.
  expect(day.taxes.breakdown).toMatchObject({ headTax: expect.closeTo(120), totalFiscalIncome: expect.closeTo(200) });
});

it('adds no more than half of the taxes for what ideologies promise', () => {
  const day = collect(5000);
  // The rate of 0.8 is cut to 0.5.
  day.bonuses.virtualTaxIncome = 0.8;
  settleTaxes(day);
  expect(day.resources.silver).toBeCloseTo(5500);
});
