/*
 * Checks the planned economy, the profit of a building and the expansion by owners with figures
 * that can be worked out by hand. The expansion tests use buildings that make nothing but silver
 * and have no jobs or inputs, so their profit is their income. Their price is in silver too, which
 * leaves market prices out of the matter.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import type { BuildingDefinition } from '../content/records';
import { fixDice } from '../testing/dice';
import {
  calculateBuildingProfit,
  calculateFreeMarketExpansions,
  calculatePlannedEconomyAdjustments,
  canOwnerExpand,
} from './economic-systems';

// Spies are put back after every test, so that none reaches the next one.
afterEach(() => vi.restoreAllMocks());

it('moves the strata toward their quotas and angers those that shrink', () => {
  // The counts add up to 100, so each is also a percentage. Peasants are 10 points over their
  // quota, which moves them by -1 and costs 5 points of approval; workers are only half a point
  // off and stay as they are.
  const people = { peasant: 30, worker: 25, merchant: 45 };
  const plan = calculatePlannedEconomyAdjustments(people, { peasant: 20, worker: 24.5, merchant: 55 });
  expect(plan).toEqual({ adjustments: { peasant: -1, merchant: 1 }, approvalPenalties: { peasant: 5 } });
  // Without people each share is 0, so the gap is the full 20 points and a tenth of it is 2.
  expect(calculatePlannedEconomyAdjustments({}, { peasant: 20 }).adjustments).toEqual({ peasant: 2 });
});

/** Earns `income` silver a day and costs `price` silver. */
const building = (id: string, owner: 'merchant' | 'capitalist', income: number, price: number): BuildingDefinition => ({
  id: id as BuildingDefinition['id'],
  name: id,
  desc: '',
  baseCost: { silver: price },
  output: { silver: income },
  owner,
  epoch: 0,
  cat: 'civic',
  visual: { icon: '', color: '', text: '' },
});

describe('the profit of a building', () => {
  it('leaves out the wages of its owner and rewards a subsidy by how well taxes are collected', () => {
    const farm = { id: 'farm', owner: 'peasant', output: { food: 10 }, jobs: { peasant: 3, worker: 1 } } as const;
    const market = { prices: { food: 2 }, wages: { peasant: 5, worker: 4 } };
    expect(calculateBuildingProfit(farm, market, { businessTaxRates: { farm: 0.1 } })).toMatchObject({
      outputValue: 20,
      businessTax: 2,
      wageCost: 4,
      profit: 14,
    });
    // The subsidy of 2 silver arrives at 80%: 20 + 1.6 - 4 = 17.6.
    const subsidized = calculateBuildingProfit(
      farm,
      market,
      { businessTaxRates: { farm: -2 } },
      { taxEfficiency: 0.8 },
    );
    expect(subsidized.profit).toBeCloseTo(17.6);
  });
});

describe('an owner expands', () => {
  const shop = building('market', 'merchant', 10, 200);
  const allowed = { market: { allowed: true } };

  // Each refused row breaks a single condition, so its reason can't come from another one. The
  // last row has exactly the price of 200, which is enough.
  it.each([
    { name: 'without leave', settings: {}, wealth: 500, staffing: 1, reason: '未允许扩张' },
    { name: 'with open jobs', settings: allowed, wealth: 500, staffing: 0.99, reason: '岗位未满' },
    { name: 'without money', settings: allowed, wealth: 199, staffing: 1, reason: '业主财富不足' },
    { name: 'otherwise', settings: allowed, wealth: 200, staffing: 1, reason: null },
  ])('$name: $reason', ({ settings, wealth, staffing, reason }) => {
    const check = canOwnerExpand(shop, 'merchant', wealth, settings, {}, {}, { market: staffing });
    expect(check).toMatchObject({ reason, canExpand: reason === null });
  });

  it('once a stratum, by the return or by the profit as the number of its buildings falls', () => {
    // A roll of 0 takes the first building of the chosen tier, which leaves only the measure and
    // the tier to decide.
    fixDice(0);
    // For the merchants the returns are 0.1, 0.04 and 0.0125 and the profits 10, 40 and 5. Three
    // candidates make three tiers of one building each.
    const buildings = [
      // The best return, the best profit, and one that is neither.
      building('trading_post', 'merchant', 10, 100),
      building('market', 'merchant', 40, 1000),
      building('trade_port', 'merchant', 5, 400),
      building('factory', 'capitalist', 10, 100),
    ];
    const settings = Object.fromEntries(buildings.map(({ id }) => [id, { allowed: true }]));
    const expand = (market: number) =>
      calculateFreeMarketExpansions(buildings, { merchant: 5000, capitalist: 100 }, settings, { market });
    // With no buildings owned the return is the measure, and with 3 it is the profit. Both counts
    // start at the first tier, as 3 leaves no rest when divided by 3.
    expect(expand(0).expansions.map(({ buildingId }) => buildingId)).toEqual(['trading_post', 'factory']);
    expect(expand(3).expansions[0]?.buildingId).toBe('market');
    expect(expand(3).wealthDeductions).toEqual({ merchant: 1000, capitalist: 100 });
  });
});
