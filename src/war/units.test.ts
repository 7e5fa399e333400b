/*
 * Pins the figures of the unit table, army costs, combat power, counters, trimming and strike
 * loot. Most cases feed small armies to the real functions and tables and compare the result with
 * numbers worked out by hand, so a change of balance in the tables can fail them as well as a
 * change of logic. Other cases sweep whole tables or ranges to check that ids refer to existing
 * entries and that bounds hold. The cases share no state and can run in any order.
 */
import { describe, expect, it } from 'vitest';
import { getResource } from '../content/resources';
import { ACTION_LOOT_CAPS, calculateActionLoot, getEnemyUnitPool, MILITARY_ACTIONS } from './actions';
import {
  analyzeCounters,
  calculateArmyPower,
  calculateCombatProfile,
  getCounterPressure,
  trimArmyToSize,
} from './power';
import type { Army } from './records';
import {
  calculateArmyExpense,
  calculateRecruitCost,
  countByCategory,
  getArmyScalePenalty,
  getAvailableUnits,
  getUnitType,
  UNIT_IDS,
  UNIT_TYPES,
} from './units';

describe('the unit table', () => {
  it('pays units with goods that exist', () => {
    for (const id of UNIT_IDS) {
      const { recruitCost, maintenanceCost } = UNIT_TYPES[id];
      // Merging the two cost tables checks a good named in both just once; the second argument of
      // expect names the culprit when it fails.
      for (const good of Object.keys({ ...recruitCost, ...maintenanceCost }))
        expect(getResource(good), good).toBeDefined();
    }
  });

  it('keeps a unit for some eras', () => {
    expect(getAvailableUnits(0)).toEqual(['militia', 'slinger']);
    expect(getAvailableUnits(2)).toHaveLength(9);
    expect(getAvailableUnits(3)).not.toContain('militia');
    expect(getAvailableUnits(9)).toHaveLength(13);
    // An era below 0 yields an empty list, not the units of the first era.
    expect(getAvailableUnits(-1)).toEqual([]);
  });
});

it('reckons what an army costs', () => {
  // Goods cost 55, and 55 × 1.1 for the era × 1 for the scale gives the 60.5 a day checked below.
  const expense = calculateArmyExpense({ militia: 10, archer: 5, dragon: 7 }, {}, 1, 1000, 1);
  expect(expense).toMatchObject({ resourceCost: 55, epochMultiplier: 1.1, scalePenalty: 1 });
  expect(expense.dailyExpense).toBeCloseTo(60.5);
  const cost = (food: number) => calculateArmyExpense({ militia: 10 }, { food }).resourceCost;
  // Cost must rise in a straight line with the price: 200 steps from 300 to 500 equal 200 times
  // the step from 1 to 2. A cap on high prices would break this.
  expect(cost(500) - cost(300)).toBeCloseTo(200 * (cost(2) - cost(1)));
  expect(getArmyScalePenalty(500, 1000)).toBe(2);
  // An infinite cost for a kind that cannot be recruited keeps any finite purse from paying it,
  // where 0 would make it free.
  expect(calculateRecruitCost('dragon')).toBe(Number.POSITIVE_INFINITY);
});

describe('army power', () => {
  it.each([
    [0, 100],
    [1, 105],
    [2, 110],
    [3, 75],
    [4, 50],
    [5, 25],
    [9, 25],
  ])('in era %i ten militia count %i', (epoch, power) => {
    // Power gains 5 per era up to era 2, the last in which militia can be had, then drops by
    // stages to 25 and stays there.
    expect(calculateArmyPower({ militia: 10 }, epoch)).toBeCloseTo(power);
  });

  it('adds the rule changes of a category to those of all', () => {
    const mods = { unitAttackMod: { _global: 0.1, infantry: 0.1 } };
    // Of the 100 base power 60 is attack. The two bonuses add up to 1.2, giving 112; multiplied as
    // 1.1 × 1.1 they would give 112.6 and fail.
    expect(calculateArmyPower({ militia: 10 }, 0, 0, 50, mods)).toBeCloseTo(60 * 1.2 + 40);
  });
});

describe('counters', () => {
  it('work one way', () => {
    expect(analyzeCounters({ spearman: 10 }, { chariot: 10 })).toEqual({
      multiplier: 1.7,
      counterCount: 1,
      counters: { cavalry: 1.7 },
    });
    // The countered side keeps a multiplier of exactly 1, so being countered is no penalty in this
    // analysis.
    expect(analyzeCounters({ chariot: 10 }, { spearman: 10 })).toEqual({
      multiplier: 1,
      counterCount: 0,
      counters: {},
    });
    expect(analyzeCounters({ chariot: 10 }, {}).counterCount).toBe(0);
  });

  it.each<[Army, Army, { attackPerUnit: number; defensePerUnit: number; adjustedDefensePerUnit?: number }]>([
    [{ archer: 10 }, { spearman: 10 }, { attackPerUnit: 26.25, defensePerUnit: 6.24 }],
    [{ knight: 10 }, { archer: 10 }, { attackPerUnit: 67.032, defensePerUnit: 25.96 }],
  ])('shape how %o fights %o', (army, enemy, expected) => {
    // The enemy's categories come from the row but the pressure from an empty army, so the rows
    // show the effect of the categories alone.
    const profile = calculateCombatProfile({
      army,
      enemyCategoryCounts: countByCategory(enemy),
      enemyCounterPressure: getCounterPressure({}),
    });
    // Each army in the rows has one kind of unit, so the first profile is the one meant.
    const [unit] = Object.values(profile.unitProfiles);
    expect(unit?.attackPerUnit).toBeCloseTo(expected.attackPerUnit);
    expect(unit?.defensePerUnit).toBeCloseTo(expected.defensePerUnit);
  });

  it('bear less on those who are proof against them', () => {
    // Only the cavalry pressure is raised; the rest keeps the values of an empty army.
    const { unitProfiles } = calculateCombatProfile({
      army: { cuirassier: 10 },
      enemyCategoryCounts: { gunpowder: 10 },
      enemyCounterPressure: { ...getCounterPressure({}), cavalry: 1.5 },
    });
    expect(unitProfiles.cuirassier?.adjustedDefensePerUnit).toBeCloseTo(23.153, 3);
  });
});

it('trims an army to the exact size', () => {
  const army = { militia: 50, spearman: 30, archer: 21 };
  // The army counts 101, so the sweep runs from nothing to full size and catches rounding that
  // overshoots at a few targets only. At full size the army must come back unchanged.
  for (let target = 0; target <= 101; target += 1) {
    const trimmed = trimArmyToSize(army, target);
    const counts = Object.values(trimmed);
    expect(counts.every((count) => count >= 0)).toBe(true);
    expect(counts.reduce((sum, count) => sum + count, 0)).toBeLessThanOrEqual(target);
  }
  expect(trimArmyToSize(army, 101)).toEqual(army);
});

describe('strikes', () => {
  it('name goods and units that exist', () => {
    for (const { lootConfig } of MILITARY_ACTIONS) {
      for (const good of Object.keys(lootConfig)) {
        expect(getResource(good), good).toBeDefined();
        // Asks whether the cap table has its own entry for the good, whatever the cap's value, so
        // that new loot cannot be added without one.
        expect(Object.hasOwn(ACTION_LOOT_CAPS, good), good).toBe(true);
      }
    }
    for (let epoch = 0; epoch <= 9; epoch += 1) {
      for (const id of getEnemyUnitPool(epoch, 'heavy')) expect(getUnitType(id), id).toBeDefined();
    }
    expect(getEnemyUnitPool(9, 'heavy')).toEqual(['line_infantry', 'gatling', 'lancer', 'artillery']);
  });

  it('bring home the least amount even from the poor, and more for a full store', () => {
    const config = { food: { enemyPercent: 0.054, baseMin: 75 } };
    expect(calculateActionLoot({}, { wealth: 500 }, config)).toEqual({ food: 75 });
    expect(calculateActionLoot({ food: 1000 }, { wealth: 1e6 }, config)).toEqual({ food: 225 });
    // A thousandfold larger store still yields 225, three times the base of 75, though 0.054 of a
    // million would be 54000. Loot is thus bounded above as well as below.
    expect(calculateActionLoot({ food: 1e6 }, { wealth: 1e9 }, config)).toEqual({ food: 225 });
  });
});
