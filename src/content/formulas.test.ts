/*
 * Pins the results of the game's formulas as worked figures: number text, calendar, prices,
 * upgrades, taxes, ownership and effects. Most cases are pure calls with literal input, so a
 * changed constant in a rule shows up here as a changed number. The effects test alone carries
 * state, folding two sets into one record.
 */
import { describe, expect, it } from 'vitest';
import { getBuildingEffectiveConfig, getBuildingLevelDistribution, getUpgradeCost } from './building-upgrades';
import { BUILDINGS_BY_ID } from './buildings';
import { getCalendarDate } from './calendar';
import { applyCostModifier, calculateBuildingCost } from './costs';
import { getDifficultyConfig } from './difficulty';
import { applyEffectsToBonuses, createBonusRecord } from './effects';
import { formatNumberShortCN } from './format-number';
import { getBuildingOwnershipBreakdown } from './ownership';
import { getBusinessTaxRate } from './taxes';
import { isResourceUnlocked } from './unlocks';

// The unit comes before rounding, so 9999 becomes 9.999, then 10.0, then 10千. Trailing zeros go
// only after a decimal point, or 10万 at 0 decimals would shrink to 1万. Below 1000 the size is
// floored but the sign stays, hence -0.
it.each([
  [999.99, {}, '999'],
  [-0.5, {}, '-0'],
  [1250, {}, '1.3千'],
  [9999, {}, '10千'],
  [99999999, {}, '10000万'],
  [1e12, {}, '1兆'],
  [100000, { decimals: 0 }, '10万'],
  [1200, { decimals: 2, keepTrailingZero: true }, '1.20千'],
  [1500, { sign: true }, '+1.5千'],
  ['2500', {}, '2.5千'],
  ['abc', {}, '0'],
  [Number.NaN, {}, '0'],
])('writes %s as %3$s', (value, format, text) => {
  expect(formatNumberShortCN(value, format)).toBe(text);
});

// Years have 360 days and winter starts in December, so the year opens on day 31 of its season,
// not day 1.
it.each([
  [0, '第1年 冬 · 一月1日', 31],
  [59, '第1年 冬 · 二月30日', 90],
  [60, '第1年 春 · 三月1日', 1],
  [359, '第1年 冬 · 十二月30日', 30],
  [360, '第2年 冬 · 一月1日', 31],
])('day %d is %s', (day, formatted, seasonDay) => {
  expect(getCalendarDate(day)).toMatchObject({ formatted, seasonDay });
});

describe('prices', () => {
  it('rise with what stands already', () => {
    const price = (owned: number) => calculateBuildingCost({ wood: 12 }, owned, 1.15).wood;
    // Growth is slower than compounding: 12 × 1.15^10 would be about 49, not 27.
    expect([0, 1, 2, 5, 10, 20, 100].map(price)).toEqual([12, 14, 16, 20, 27, 39, 126]);
    expect(calculateBuildingCost({ wood: 100, plank: 25 }, 10, 1.12)).toEqual({ wood: 196, plank: 49 });
  });

  it('are never discounted below the base, and half of the growth stays', () => {
    const price = (modifier: number) => applyCostModifier({ wood: 27 }, modifier, { wood: 12 }).wood;
    // Only the growth of 15 over the base is scaled. At -0.6 it would fall to 6, but half of it,
    // 7.5, is kept: 12 + 7.5 = 19.5.
    expect([-0.2, -0.6, -1, 0.5].map(price)).toEqual([24, 19.5, 12, 34.5]);
    // Without a base the floor is a fifth of the price: 27 × 0.2 = 5.4.
    expect(applyCostModifier({ wood: 27 }, -0.9).wood).toBeCloseTo(5.4);
  });

  it('of upgrades rise in the same way', () => {
    expect(getUpgradeCost('farm', 1, 2)).toEqual({ wood: 64, stone: 26, tools: 7, silver: 384 });
    expect(getUpgradeCost('farm', 3)).toBeUndefined();
  });
});

it('caps more upgraded buildings than stand from the top', () => {
  const levels = { 1: 3, 2: 2 };
  expect(getBuildingLevelDistribution('farm', 10, levels)).toEqual({ 0: 5, 1: 3, 2: 2 });
  // Level 2 keeps its 2, which leaves room for 2 of the 3 at level 1.
  expect(getBuildingLevelDistribution('farm', 4, levels)).toEqual({ 0: 0, 1: 2, 2: 2 });
  expect(getBuildingLevelDistribution('farm', 1, levels)).toEqual({ 0: 0, 1: 0, 2: 1 });
});

it('gives a level that does not exist as the building itself', () => {
  expect(getBuildingEffectiveConfig(BUILDINGS_BY_ID.farm, 2).output.food).toBe(12.96);
  for (const level of [-1, 1.5, 3]) expect(getBuildingEffectiveConfig(BUILDINGS_BY_ID.farm, level).name).toBe('农田');
});

it('knows nothing under the names of an object’s own properties', () => {
  // A bare lookup would find the inherited constructor and take it for an entry.
  expect(isResourceUnlocked('constructor', 9)).toBe(false);
  expect(getDifficultyConfig('constructor').id).toBe('easy');
});

it('takes a business tax of 0 as 0 and caps it at ten times', () => {
  const rates = { farm: 0, mine: 25, market: -3 };
  // The hut has no rate and gets the default 0.03; a farm's explicit 0 must not.
  expect(['farm', 'mine', 'market', 'hut'].map((id) => getBusinessTaxRate(id, rates))).toEqual([0, 10, -3, 0.03]);
});

it('splits buildings among their holders, officials first', () => {
  const officials = [
    { id: 'a', _propertySummary: { byBuilding: { farm: 2 } }, _managedSummary: { byBuilding: { farm: 2 } } },
  ];
  const investments = [{ buildingId: 'farm', status: 'operating', ownerNationId: 'x' }];
  // Officials take 2 of 3 and the state's claim of 2 is cut to 1, so the foreigner gets no share.
  const shares = getBuildingOwnershipBreakdown('farm', 3, officials, investments, BUILDINGS_BY_ID.farm);
  expect(shares.map(({ ownerType, count }) => [ownerType, count])).toEqual([
    ['official', 2],
    ['state', 1],
  ]);
  const all = getBuildingOwnershipBreakdown('farm', 9, officials, investments, BUILDINGS_BY_ID.farm);
  expect(all.at(-1)).toEqual({ ownerType: 'stratum', count: 4, ownerStratum: 'peasant' });
});

it('folds effects as the rules say', () => {
  const bonuses = createBonusRecord();
  applyEffectsToBonuses({ maxPop: 0.5, taxIncome: 0.05, buildingProductionMod: { all: 0.1, mine: 0.2 } }, bonuses);
  // A maxPop of 3 counts as places, where 0.5 was a share; the NaN must leave no entry.
  applyEffectsToBonuses({ maxPop: 3, organizationDecay: -0.2, passive: { food: Number.NaN } }, bonuses);
  expect(bonuses).toMatchObject({ maxPopPercent: 0.5, extraMaxPop: 3, taxBonus: 0.1, organizationGrowthMod: -0.2 });
  expect(bonuses.categoryBonuses.all).toBe(0.1);
  expect(bonuses.buildingBonuses).toEqual({ mine: 0.2 });
  expect(bonuses.passiveGains).toEqual({});
});
