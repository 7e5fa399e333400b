/*
 * Checks how old or outlying nation records are brought into range: what the daily correction
 * cuts, what loading leaves alone and how the treasury is filled.
 */
import { expect, it } from 'vitest';
import { nation } from '../../testing/nation';
import { AIEconomyState } from './economy-state';
import { getAIBudgetRatio, migrateLegacyNationEconomy, normalizeLegacyOutliers } from './legacy';

const surroundings = { epoch: 0, difficulty: 'normal', playerPopulation: 100 } as const;

it('brings an outlying population down by a tenth a day, to half again what the land carries', () => {
  const giant = nation({ population: 50_000 });
  const state = AIEconomyState.fromLegacyFormat(giant);
  // One state passes through all sixty calls, so the cuts add up. Sixty cuts of a tenth would take
  // 50,000 down to about 90.
  const populations = Array.from({ length: 60 }, () => {
    const capacity = normalizeLegacyOutliers(state, giant, surroundings);
    return { population: state.population, cap: Math.max(60, Math.round(1.5 * capacity)) };
  });
  expect(populations[0]?.population).toBe(45_000);
  expect(populations[1]?.population).toBe(40_500);
  expect(populations.at(-1)?.population).toBeLessThanOrEqual(populations.at(-1)?.cap ?? 0);
});

it('cuts wealth that no people of the era could hold, but not while loading', () => {
  const rich = nation({ wealth: 1_000_000, population: 100 });
  expect(migrateLegacyNationEconomy(rich).wealth).toBe(1_000_000);
  const state = AIEconomyState.fromLegacyFormat(rich);
  normalizeLegacyOutliers(state, rich, { ...surroundings, playerPopulation: 1000 });
  // That is 120 silver a head for the 100 people given.
  expect(state.wealth).toBe(12_000);
});

it('leaves rebel governments the base that they live by', () => {
  const rebels = nation({ isRebelNation: true, economyTraits: { basePopulation: 80, baseWealth: 300 } });
  // `toBe` asks for the very same object, so an equal copy would fail.
  expect(migrateLegacyNationEconomy(rebels)).toBe(rebels);
});

it('holds a share of the wealth in the treasury', () => {
  expect(getAIBudgetRatio({ wealth: 3200, population: 100 })).toBeCloseTo(0.16);
  expect(getAIBudgetRatio({ wealth: 10_000, population: 100, isAtWar: true, aggression: 0.9 })).toBeCloseTo(0.2625);
  // The stored budget of 0 does not survive loading: it becomes 1100, or 0.22 of the wealth.
  expect(AIEconomyState.fromLegacyFormat(nation({ budget: 0, wealth: 5000 })).budget).toBe(1100);
});
