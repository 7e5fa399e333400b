/*
 * Tests what officials do with money: how content their finances leave them, what they buy or
 * upgrade, and what a change of property policy costs. The purchase tests share one market in
 * which food is dear, and vary only the official, the day, the staffing or the budget. The policy
 * tests start from one owner of four buildings. Where chance plays a part, the dice are fixed or
 * seeded first.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { fixDice, seedDice } from '../../testing/dice';
import { official } from '../../testing/official';
import { chooseOfficialInvestment, chooseOfficialUpgrade, getFinancialSatisfactionLevel } from './finances';
import {
  chooseStateManagedInvestment,
  splitStateManagedProfit,
  switchOfficialPropertyPolicy,
} from './property-policies';

// Puts back what was spied on, so that one test's dice don't roll on in the next.
afterEach(() => vi.restoreAllMocks());

// Savings and income both matter: 250 silver is 'struggling' with 5 earned a day but
// 'uncomfortable' with 20, and 700 with the same 20 is 'satisfied'. The last row shows that
// spending nothing doesn't save a man with 9 silver.
it.each([
  [99, 10, 50, 'desperate'],
  [1200, 10, 0, 'satisfied'],
  [250, 10, 5, 'struggling'],
  [250, 10, 20, 'uncomfortable'],
  [700, 10, 20, 'satisfied'],
  [9, 0, 20, 'desperate'],
] as const)('with %i silver, %i spent and %i earned a day he is %s', (wealth, spent, earned, level) => {
  expect(getFinancialSatisfactionLevel(official({ wealth }), spent, earned)).toBe(level);
});

describe('buying buildings', () => {
  // Food is dear: estates pay.
  const market = { prices: { food: 50 }, wages: {} };
  const techs = ['feudalism', 'tool_making'];
  const standing = { large_estate: 3, sawmill: 0 };
  // Takes just what the cases vary. By default it is day 500, and no staffing is given, which
  // doesn't stand in the way of a purchase.
  const buy = (fields: Parameters<typeof official>[0], day = 500, staffing = {}) =>
    chooseOfficialInvestment(official(fields), day, market, {}, null, standing, 'easy', 3, techs, staffing);
  const rich = { wealth: 40_000, politicalStance: 'classical_liberalism' };

  it('chooses a profitable building that the country knows', () => {
    seedDice();
    expect(buy(rich)).toMatchObject({ buildingId: 'large_estate' });
  });

  // Each row changes a single field of `rich`, so a null can be put down to that field.
  it.each([
    ['too poor', { ...rich, wealth: 499 }],
    ['against property on principle', { ...rich, politicalStance: 'scientific_socialism' }],
    ['the owner of enough', { ...rich, _propertySummary: { byBuilding: {}, byBuildingLevel: {}, totalCount: 6 } }],
  ])('doesn’t happen when he is %s', (_why, fields) => {
    fixDice(0);
    expect(buy(fields)).toBeNull();
  });

  it('doesn’t happen too soon, nor where hands are missing', () => {
    fixDice(0);
    // Day 89 is too early, while the other purchases happen on day 500. Below, the day is fine and
    // a staffing of 0.84 is what rules the estate out.
    expect(buy(rich, 89)).toBeNull();
    expect(buy(rich, 500, { large_estate: 0.84 })).toBeNull();
  });

  it('upgrades what he owns when it pays and costs no more than half his silver', () => {
    fixDice(0);
    // One estate at level 0, so the step to expect is from 0 to 1.
    const owned = { byBuilding: { large_estate: 1 }, byBuildingLevel: { large_estate: { 0: 1 } }, totalCount: 1 };
    const upgrade = (wealth: number, buildings = standing) => {
      const owner = official({ wealth, _propertySummary: owned });
      return chooseOfficialUpgrade(owner, 500, market, {}, null, buildings, {}, 'easy', 3, techs);
    };
    expect(upgrade(1e9)).toMatchObject({ buildingId: 'large_estate', fromLevel: 0, toLevel: 1 });
    expect(upgrade(201)).toBeNull();
    // His summary still lists an estate, but with none standing in the country there is nothing to
    // upgrade.
    expect(upgrade(1e9, { ...standing, large_estate: 0 })).toBeNull();
  });

  it('spends at most three tenths of the state’s budget on one', () => {
    fixDice(0);
    const build = (budget: number) =>
      chooseStateManagedInvestment(official(), 500, market, {}, null, standing, 'easy', 3, techs, budget);
    // The price is taken from a first run with a huge budget, so the test holds whatever the
    // estate costs. If nothing were chosen, the cost would be 0 and the next line would fail.
    const cost = build(1e9)?.cost ?? 0;
    expect(cost).toBeGreaterThan(0);
    // The two budgets make the price 31% and 29% of them, just over and just under the limit. For
    // a price of 310 that means budgets of 1,000 and about 1,069, with 300 and about 321 to spend.
    expect(build(cost / 0.31)).toBeNull();
    expect(build(cost / 0.29)).toMatchObject({ buildingId: 'large_estate', isStateManaged: true });
  });
});

describe('property policies', () => {
  const owned = {
    byBuilding: { farm: 3, mine: 1 },
    byBuildingLevel: { farm: { 0: 2, 1: 1 }, mine: { 0: 1 } },
    totalCount: 4,
  };
  const owner = official({ politicalStance: 'conservatism', _propertySummary: owned, loyalty: 80, wealth: 10 });

  it('pays for what it takes, or makes enemies', () => {
    // The 200 silver that leave the treasury reach the owner, who goes from 10 to 210, and his
    // loyalty still falls by 25. By force, below, no silver moves and loyalty falls by 40.
    expect(switchOfficialPropertyPolicy('private', 'high_salary', owner, 0)).toMatchObject({
      treasuryChange: -200,
      updatedOfficial: { loyalty: 55, wealth: 210, _propertySummary: { totalCount: 0, byBuilding: {} } },
      logMessages: ['李明的产业政策从「私产制」切换为「高薪养廉」', '补偿李明产业没收费 200 银'],
    });
    expect(switchOfficialPropertyPolicy('private', 'high_salary', owner, 0, 'force')).toMatchObject({
      treasuryChange: 0,
      updatedOfficial: { loyalty: 40, wealth: 10 },
    });
  });

  it('lets him run for the state what he owned', () => {
    const result = switchOfficialPropertyPolicy('private', 'state_managed', owner, 0);
    expect(result).toMatchObject({
      updatedOfficial: {
        _managedSummary: { byBuilding: { farm: 3, mine: 1 }, totalCount: 4 },
        _propertySummary: { totalCount: 0 },
      },
    });
    // Narrows the result to the successful kind, without which `updatedOfficial` can't be read; a
    // failure shows its own message.
    if (!result.success) throw new Error(result.error);
    // The switch was made on day 0 and the wait is 90 days: on day 89 one is left, on day 90 he
    // may switch again.
    expect(switchOfficialPropertyPolicy('state_managed', 'private', result.updatedOfficial, 89)).toEqual({
      success: false,
      error: '该官员政策切换冷却中，还需1天',
    });
    expect(switchOfficialPropertyPolicy('state_managed', 'private', result.updatedOfficial, 90)).toMatchObject({
      updatedOfficial: { _managedSummary: { totalCount: 0, byBuilding: {} } },
    });
  });

  it('splits what a state building earns without losing any of it', () => {
    const split = splitStateManagedProfit(100, official());
    // `toBeCloseTo` compares to two decimals by default, which allows for rounding in
    // floating-point shares.
    expect(split.toTreasury).toBeCloseTo(82.88);
    expect(split.toOfficial).toBeCloseTo(23.52);
    expect(split.corruptionLost).toBeCloseTo(5.6);
  });
});
