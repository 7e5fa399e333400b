/*
 * The tests run canOwnerExpand on one shop through its chain of refusals, then
 * calculateFreeMarketExpansions on four buildings of two strata. Settings allow each building, so
 * in the second test the count of buildings owned decides what a merchant puts up.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import type { BuildingDefinition } from '../content/records';
import { fixDice } from '../testing/dice';
import { calculateFreeMarketExpansions, canOwnerExpand } from './free-market';

// Whatever vi mocked in one test is put back before the next.
afterEach(() => vi.restoreAllMocks());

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

describe('an owner expands', () => {
  const shop = building('market', 'merchant', 10, 200);
  const allowed = { market: { allowed: true } };

  // The rows follow the order of the checks in canOwnerExpand.
  it.each([
    { name: 'without leave', settings: {}, wealth: 500, staffing: 1, reason: '未允许扩张' },
    { name: 'with open jobs', settings: allowed, wealth: 500, staffing: 0.99, reason: '岗位未满' },
    { name: 'without money', settings: allowed, wealth: 199, staffing: 1, reason: '业主财富不足' },
    { name: 'otherwise', settings: allowed, wealth: 200, staffing: 1, reason: null },
  ])('$name: $reason', ({ settings, wealth, staffing, reason }) => {
    // The empty market has no prices, so a unit of silver costs 1 and the shop 200: a wealth of
    // 199 is one short, 200 is just enough.
    const check = canOwnerExpand(shop, 'merchant', wealth, settings, {}, {}, { market: staffing });
    expect(check).toMatchObject({ reason, canExpand: reason === null });
  });

  it('once a stratum, by the return or by the profit as the number of its buildings falls', () => {
    fixDice(0);
    const buildings = [
      // The best return, the best profit, and one that is neither.
      building('trading_post', 'merchant', 10, 100),
      building('market', 'merchant', 40, 1000),
      building('trade_port', 'merchant', 5, 400),
      building('factory', 'capitalist', 10, 100),
    ];
    const settings = Object.fromEntries(buildings.map(({ id }) => [id, { allowed: true }]));
    // Three merchant candidates make three tiers of one. Owning 0 ranks them by return and takes
    // the first tier, where 10 / 100 beats 40 / 1000; owning 3 ranks them by profit and takes the
    // first tier again.
    const expand = (market: number) =>
      calculateFreeMarketExpansions(buildings, { merchant: 5000, capitalist: 100 }, settings, { market });
    expect(expand(0).expansions.map(({ buildingId }) => buildingId)).toEqual(['trading_post', 'factory']);
    expect(expand(3).expansions[0]?.buildingId).toBe('market');
    expect(expand(3).wealthDeductions).toEqual({ merchant: 1000, capitalist: 100 });
  });
});
