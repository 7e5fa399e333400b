/*
 * Checks wages and owners' incomes against made-up prices, so that the expected figures can be
 * worked out by hand. A farm with a fixed output goes through the estimate for one building; a
 * sawmill goes through the average over levels, which shares out profit by a rule of its own.
 * Neither needs a store or a played day.
 */
import { describe, expect, it } from 'vitest';
import { BUILDINGS_BY_ID } from '../../content/buildings';
import type { EffectiveBuildingConfig } from '../../content/records';
import { estimateJobIncome, estimateLevelIncome, estimateStratumWage } from './job-income';

const market = { prices: { food: 2, wood: 1 }, wages: { worker: 10 } };
const taxed = (rate: number) => ({ businessTaxRates: { farm: rate } });
const config = (food: number, jobs: EffectiveBuildingConfig['jobs']): EffectiveBuildingConfig => ({
  name: '',
  input: {},
  output: { food },
  jobs,
  owner: 'peasant',
});
const estimate = (food: number, rate = 0) =>
  estimateJobIncome(config(food, { peasant: 1, worker: 2 }), BUILDINGS_BY_ID.farm, market, taxed(rate));

describe('the income of a job', () => {
  // Two workers ask for 20 silver; food is worth 2.
  it.each([
    ['nothing is earned', 0, 0.65],
    ['the surplus is what they ask for', 10, 1],
    ['the surplus is three times that', 30, 1.4],
  ])('raises or lowers wages when %s', (_, food, factor) => {
    // With 30 food the farm earns 60 against a wage bill of 20. That covers it three times, and 1
    // + 2 × 0.35 = 1.7 is capped at 1.4. With no earnings, 0.5 is lifted to 0.65.
    expect(estimate(food).worker?.income).toBe(10 * factor);
    expect(estimate(food).peasant).toEqual({ income: food * 2 - 20 * factor, isOwner: true });
  });

  it('gives an owner who works alone everything after tax, and a subsidy on top', () => {
    const alone = (rate: number) =>
      estimateJobIncome(config(10, { peasant: 2 }), BUILDINGS_BY_ID.farm, market, taxed(rate)).peasant?.income;
    expect(alone(0.1)).toBe(9);
    // A negative rate is a sum of silver and not a share of revenue: (20 + 5) / 2 = 12.5.
    expect(alone(-5)).toBe(12.5);
  });

  it('falls back to a wage that someone can live on', () => {
    expect(estimateStratumWage('worker', market)).toBe(10);
    expect(estimateStratumWage('unemployed', market)).toBeGreaterThanOrEqual(0.1);
  });

  it('lets the owners bear a loss that the others do not', () => {
    const sawmill = BUILDINGS_BY_ID.sawmill;
    // Dear wood and worthless planks make the profit negative. No wages are drawn from it then:
    // workers stay at the floor of 0.1 and the artisans divide the loss.
    const ruin = { prices: { wood: 1000, plank: 0 }, wages: {} };
    const { artisan, worker } = estimateLevelIncome(sawmill, 10, {}, ruin, taxed(0));
    expect(artisan?.avgIncome).toBeLessThan(0);
    expect(worker).toEqual({ avgIncome: 0.1, isOwner: false });
  });
});
