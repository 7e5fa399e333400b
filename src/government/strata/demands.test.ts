/*
 * Pins down which complaints `computeDemandDrivers` raises for a stratum and how much they add to
 * `driverScore`. Most cases change one or two conditions of a peasant fixture that has no trouble
 * of its own; the others write out the conditions of another stratum. Handing the demands of one
 * result to a later call stands for time going by.
 */
import { describe, expect, it } from 'vitest';
import { STRATA } from '../../content/strata';
import type { Shortage } from './conditions';
import { computeDemandDrivers, type DemandConditions } from './demands';

/** A hundred peasants who earn ten silver a head and owe nothing. */
function demandsOf(conditions: DemandConditions = {}) {
  // `conditions` comes last and replaces whole fields, so a case that gives `popStructure` or
  // `taxPolicies` drops the defaults inside it.
  return computeDemandDrivers('peasant', {
    popStructure: { peasant: 100 },
    classIncome: { peasant: 1000 },
    taxPolicies: { headTaxRates: { peasant: 0 } },
    currentDay: 412,
    ...conditions,
  });
}
const short = (resource: Shortage['resource'], reason: Shortage['reason']): Shortage[] => [{ resource, reason }];

describe('demands of the strata', () => {
  // A good that is short in both ways weighs as much as the two together: 0.45 + 0.6 = 1.05.
  it.each([
    ['unaffordable', 0.45],
    ['outOfStock', 0.6],
    ['both', 1.05],
  ] as const)('weighs a basic need that is %s', (reason, pressure) => {
    const { driverScore, hasBasicShortage, demands } = demandsOf({ shortages: short('food', reason) });
    expect(driverScore).toBeCloseTo(pressure);
    expect(hasBasicShortage).toBe(true);
    expect(demands).toMatchObject([
      { id: 'peasant_basic_412', requirement: '补足必需品：粮食', missingResources: ['粮食'] },
    ]);
  });

  it('remembers since when a trouble lasts, through a change of its goods', () => {
    const activeDemands = demandsOf({ shortages: short('food', 'outOfStock') }).demands;
    // The first demand goes back in on day 500 with another good short: `id` and `createdDay` must
    // stay at 412 while the goods change.
    const later = demandsOf({ currentDay: 500, activeDemands, shortages: short('cloth', 'unaffordable') });
    expect(later.demands).toMatchObject([{ id: 'peasant_basic_412', createdDay: 412, missingResources: ['布料'] }]);
  });

  it('counts a good that is also a comfort as one', () => {
    const { food } = STRATA.serf.needs;
    // Guards the premise: if food left the serf's basic needs, the case would no longer show a
    // good that is both.
    expect(food).toBeGreaterThan(0);
    const { hasBasicShortage, demands } = computeDemandDrivers('serf', {
      popStructure: { serf: 10 },
      classIncome: { serf: 100 },
      shortages: short('food', 'outOfStock'),
    });
    expect(hasBasicShortage).toBe(false);
    expect(demands.map(({ type }) => type)).toEqual(['grievance_luxury_shortage']);
  });

  // Paying exactly the 50% that the demand names as its limit raises nothing.
  it.each([
    ['outsiders at half of their income', 0.5, [], 0],
    ['outsiders at nine tenths', 0.9, [], 0.7],
    ['rulers, who expect to pay less', 0.92, ['peasant'] as const, 1.26],
  ])('judges the taxes of %s', (_case, rate, rulingCoalition, score) => {
    const { driverScore, demands } = demandsOf({
      taxPolicies: { headTaxRates: { peasant: rate } },
      rulingCoalition,
    });
    expect(driverScore).toBeCloseTo(score);
    if (rate === 0.9) expect(demands[0]?.requirement).toBe('将综合税负降至 50% 以下（当前 90%）');
  });

  it('asks for income only from those without savings, and for a better life after three poor days', () => {
    // A hundred people share 1 silver, 0.01 a head, so savings and the streak decide which
    // complaint appears.
    const poor = (wealthPerCapita: number, streak: number) =>
      demandsOf({
        classIncome: { peasant: 1 },
        classLivingStandard: { peasant: { wealthPerCapita, level: '赤贫', score: 20 } },
        livingStandardStreaks: { peasant: { level: '赤贫', streak } },
      }).demands.map(({ type }) => type);
    expect(poor(0, 2)).toEqual(['grievance_income_crisis']);
    expect(poor(240, 3)).toEqual(['grievance_living_standard']);
  });

  it('judges the unemployed by what others earn', () => {
    // Without `classIncome`, the worker's wage of 5 is the only pay that the tax can be measured
    // against.
    const { demands } = computeDemandDrivers('unemployed', {
      popStructure: { unemployed: 10, worker: 10 },
      market: { wages: { worker: 5 } },
      taxPolicies: { headTaxRates: { unemployed: 0.9 } },
    });
    expect(demands.map(({ type }) => type)).toEqual(['grievance_tax_pressure']);
  });

  it('has nothing to ask where nobody lives', () => {
    // The empty `popStructure` replaces the hundred peasants, so even a good short in both ways
    // must count for nothing.
    const nobody = demandsOf({ popStructure: {}, shortages: short('food', 'both') });
    expect(nobody).toEqual({ driverScore: 0, hasBasicShortage: false, demands: [] });
  });
});
