/*
 * Checks on a small made-up day what comes or goes without work, and what one stratum pays or
 * receives as head tax.
 */
import { expect, it } from 'vitest';
import { startDay } from '../../testing/day';
import { applyPassiveGains, collectHeadTax } from './passive-gains';

it('gives a share of what comes by itself, else a little from everybody, and takes no more than there is', () => {
  const day = startDay({ population: 1000, resources: { silver: 100, food: 500, wood: 2, stone: 0 } });
  // Food gains 5 and then a tenth of that rate. Wood can lose no more than its 2. Culture and
  // silver have no rate yet, so their share is of 1000 × 0.01 = 10: plus 1 and minus 1.
  Object.assign(day.bonuses, {
    passiveGains: { food: 5, wood: -3, stone: 4 },
    perPopPassiveGains: { science: 0.01 },
    passivePercentGains: { food: 0.1, wood: 0.5, culture: 0.1, silver: -0.1 },
  });
  applyPassiveGains(day);
  expect(day.resources).toMatchObject({ silver: 99, food: 505.5, wood: 0, stone: 4, science: 10, culture: 1 });
  expect(day.rates).toMatchObject({ silver: -1, food: 5.5, wood: -2, stone: 4 });
});

/** A hundred artisans who earned 10 silver each, in a state that collects 65 % of what it is owed. */
function tax(rate: number, wealth: number, silver: number) {
  const day = startDay({ classWealth: { artisan: wealth }, resources: { silver } });
  // The other strata are emptied so that the audit holds the artisans' tax alone.
  for (const id in day.popStructure) day.popStructure[id as 'artisan'] = 0;
  day.popStructure.artisan = 100;
  day.roleTaxableIncome.artisan = 1000;
  day.headTaxRates.artisan = rate;
  day.effectiveTaxModifier = 0.65;
  collectHeadTax(day);
  expect((day.resources.silver ?? 0) - silver).toBeCloseTo(day.audit.total);
  return day.audit.total;
}

// 0.1 × 1000 × 0.65 is 65; -2 × 0.65 × 100 is -130, which a treasury of 129 refuses outright.
it.each([
  ['a share of the day’s income', 0.1, 5000, 0, 65],
  ['no more than they own', 0.1, 20, 0, 20],
  ['or gets so much a head', -2, 0, 130, -130],
  ['or nothing, when it isn’t there for all of them', -2, 0, 129, 0],
])('a stratum pays %s', (_, rate, wealth, silver, paid) => {
  expect(tax(rate, wealth, silver)).toBeCloseTo(paid);
});
