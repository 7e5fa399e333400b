/*
 * Checks what each kind of rebel government is founded with: the goods it loots, its wealth,
 * people and strength, and the limits on these. The expected figures are worked through the real
 * constants, so a change to a base wealth, rate or cap shows up here. The last group also checks
 * the population loss from which a coalition draws its people.
 */
import { describe, expect, it } from 'vitest';
import { official } from '../../testing/official';
import { isNationVisible } from '../../world/visibility';
import { computeCoalitionPopulationLoss } from './population-loss';
import { createCoalitionRebelNation, createCoupGovernmentNation, createRebelNation } from './rebel-nations';

describe('the government of one stratum', () => {
  it('carries off goods by its weight, but no silver', () => {
    const context = { resources: { wood: 1000, silver: 500, culture: 90 }, marketPrices: { wood: 2 } };
    // A share of 0.1 gives a looting rate of 0.05, so 50 of 1000 wood go, worth 100 at price 2.
    // Wealth is half of 8000 plus that 100.
    const { nation, lootedResources, lootedValue } = createRebelNation('peasant', 100, 8000, 0.1, 80, context);
    expect(lootedResources).toEqual({ wood: 50 });
    expect(lootedValue).toBe(100);
    expect(nation).toMatchObject({ population: 80, wealth: 4100, isAtWar: true, rebellionStratum: 'peasant' });
    expect(nation.militaryStrength).toBeCloseTo(0.7);
    expect(isNationVisible(nation, 0)).toBe(true);
  });

  it('stays within its bounds', () => {
    const context = { resources: { wood: 1000 }, marketPrices: {} };
    // The uncapped rate would be 0.4. Null leaves the headcount to the function, which raises 0 to
    // 10.
    const { nation, lootedResources } = createRebelNation('peasant', 0, 0, 0.8, null, context);
    expect(lootedResources.wood).toBe(300);
    expect(nation).toMatchObject({ population: 10, wealth: 3000, militaryStrength: 1.5 });
    expect(nation.economyTraits).toMatchObject({ basePopulation: 10, baseWealth: 3000 });
  });
});

it('founds a coup government on what its leader owns', () => {
  const nation = createCoupGovernmentNation(official({ name: '王安', wealth: 40_000 }), { propertyValue: 500 }, 23);
  expect(nation).toMatchObject({ name: '王安政变政府', wealth: 40_500, population: 23, rebellionStratum: 'official' });
  expect(nation.militaryStrength).toBeCloseTo(0.6 + Math.log10(40_501) * 0.15);
});

describe('the government of a coalition', () => {
  const people = { peasant: 100, worker: 50, miner: 1 };

  it('is stronger than the sum of its strata', () => {
    // No class wealth is given, so 6000 is the coalition minimum. Influence of 40 in 100 gives 0.6
    // + 0.4 * 2.5.
    const nation = createCoalitionRebelNation(['peasant', 'worker'], people, {}, { peasant: 20, worker: 20 }, 100);
    expect(nation).toMatchObject({
      name: '自耕农与工人联合政府',
      population: 115,
      wealth: 6000,
      coalitionStrata: ['peasant', 'worker'],
    });
    expect(nation.militaryStrength).toBeCloseTo(1.6);
    // Two may rise within the same moment.
    expect(createCoalitionRebelNation(['miner'], people, {}, {}, 100).id).not.toBe(nation.id);
  });

  it('takes its people from the strata, whole persons only', () => {
    // One miner times 0.7 rounds down to 0, which drops the stratum from the list.
    expect(computeCoalitionPopulationLoss(['peasant', 'worker', 'miner'], people)).toEqual({
      details: [
        { stratumKey: 'peasant', stratumName: '自耕农', loss: 70 },
        { stratumKey: 'worker', stratumName: '工人', loss: 35 },
      ],
      totalLoss: 105,
    });
  });
});
