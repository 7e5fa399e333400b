/*
 * Checks trade between computer nations, and their trade with the player's market, on small
 * hand-made nations with fixed dice, so that each amount can be worked out on paper. The first
 * group calls processAITrade with the day and the day of the previous turn, then reads stocks,
 * silver, relations and requests from the changed records. The second goes through tradeOnce,
 * which queues rolls, runs one trade and hands back the partner, the player's resources, the logs
 * and the two market tallies.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { fixDice } from '../../testing/dice';
import { nation } from '../../testing/nation';
import { organization } from '../../testing/organization';
import type { Nation, VassalDiplomacyRequest } from '../records';
import { processAIPlayerTrade } from './player-trade';
import { computeTradeNeeds, processAITrade } from './trade';

// Undoing the spies on Math.random keeps rolls that one test queued but did not use from reaching
// the next.
afterEach(() => vi.restoreAllMocks());

const trader = (fields: Partial<Nation>): Nation => nation({ wealth: 5000, budget: 1000, gdp: 5000, ...fields });

it('wants what is scarce and offers what is plentiful', () => {
  const rich = nation({ population: 1000, inventory: { food: 1200, wood: 700, stone: 150 } });
  computeTradeNeeds(rich);
  expect(rich.tradeNeeds?.offers).toEqual(['food', 'wood']);
  // Food stands on both lists: 1200 is over the 600 for an offer, yet 1000 people eat 500 a day
  // and three days take 1500.
  expect(rich.tradeNeeds?.wants[0]).toBe('food');
  // A stock of 150 is a ratio of exactly 0.15, and the test for scarcity is strict.
  expect(rich.tradeNeeds?.wants).not.toContain('stone');
});

describe('trade among nations', () => {
  const pair = () => [
    trader({ id: 'a', population: 10, inventory: { wood: 1000 } }),
    trader({ id: 'b', population: 10, inventory: { wood: 0 } }),
  ];

  it('moves goods against silver and loses neither', () => {
    fixDice(0.9);
    const [seller, buyer] = pair() as [Nation, Nation];
    // The step from day 149 to 151 passes 150, a multiple of both 30 and 50, so needs and exchange
    // fall into one call.
    processAITrade([seller, buyer], undefined, undefined, 151, 149);
    const bought = buyer.inventory?.wood ?? 0;
    // The smallest of 0.3 * 1000, 50 + 0.9 * 100 and the buyer's 5000 silver.
    expect(bought).toBe(140);
    expect(seller.inventory?.wood).toBe(860);
    expect(seller.nationInventories?.wood).toBe(860);
    expect([seller.wealth, buyer.wealth]).toEqual([5140, 4860]);
    expect(buyer.foreignRelations?.a).toBe(55);
  });

  it('keeps its rhythm however rarely a nation has its turn', () => {
    fixDice(0.9);
    const [seller, buyer] = pair() as [Nation, Nation];
    // No multiple of 30 or 50 lies between these days.
    processAITrade([seller, buyer], undefined, undefined, 149, 121);
    expect(seller.tradeNeeds).toBeUndefined();
    // Both 150 and 180 are passed, but the goods still move once.
    processAITrade([seller, buyer], undefined, undefined, 199, 149);
    expect(buyer.inventory?.wood).toBe(140);
  });

  it.each([
    ['guided', 1],
    ['puppet', 0],
  ] as const)("leaves the deals of a %s vassal to the player's word", (diplomaticControl, asked) => {
    // A roll of 0 is below 0.02, so each nation tries a small deal.
    fixDice(0);
    const vassal = trader({ id: 'a', vassalOf: 'player', vassalPolicy: { diplomaticControl } });
    const partner = trader({ id: 'b', isAtWar: false });
    const requests: VassalDiplomacyRequest[] = [];
    processAITrade([vassal, partner], undefined, requests, 1);
    expect(requests.filter(({ vassalId, targetId }) => vassalId === 'a' && targetId === 'b')).toHaveLength(asked);
  });
});

describe("trade with the player's market", () => {
  const tradeOnce = (dice: number[], fields: Partial<Nation> = {}, members: string[] = []) => {
    const rolls = vi.spyOn(Math, 'random');
    for (const roll of dice) rolls.mockReturnValueOnce(roll);
    const partner = trader({ id: 'a', inventory: { food: 500 }, ...fields });
    const resources = { silver: 0, food: 100 };
    const logs: string[] = [];
    const demand = {};
    const supply = {};
    processAIPlayerTrade(
      [partner],
      10,
      resources,
      { prices: { food: 10 } },
      logs,
      { resourceTaxRates: { food: 0.1 }, exportTariffMultipliers: { food: 0.2 } },
      { organizations: [organization({ members }), organization({ members, type: 'economic_bloc' })] },
      undefined,
      demand,
      supply,
    );
    return { partner, resources, logs, demand, supply };
  };
  const EXPORT = [0, 0, 0, 0];
  // Differs from EXPORT in the second roll alone, which turns the direction of the trade.
  const IMPORT = [0, 0.5, 0, 0];

  it('earns tax and tariff on what a nation buys', () => {
    const { partner, resources, logs, demand } = tradeOnce(EXPORT);
    // Ten units at 10 cost 100; the tax of 0.1 and the tariff of 0.2 bring 10 + 20.
    expect(resources).toEqual({ silver: 30, food: 90 });
    expect(partner).toMatchObject({ wealth: 4870, relation: 52, inventory: { food: 510 } });
    expect(demand).toMatchObject({ food: { exports: 10 } });
    expect(JSON.parse(logs[0]?.slice('AI_TRADE_EVENT:'.length) ?? '')).toMatchObject({ tariff: 30, quantity: 10 });
  });

  it('takes less within a common bloc, and nothing from an open market', () => {
    expect(tradeOnce(EXPORT, {}, ['player', 'a']).resources.silver).toBe(24);
    expect(tradeOnce(EXPORT, { openMarketUntil: 11 }).resources.silver).toBe(0);
  });

  it('brings goods in', () => {
    const { partner, resources, supply } = tradeOnce(IMPORT);
    // Here the player keeps the tax of 10 and no tariff; the partner receives the other 90.
    expect(resources).toEqual({ silver: 10, food: 110 });
    expect(partner).toMatchObject({ wealth: 5090, inventory: { food: 490 } });
    expect(supply).toMatchObject({ food: { imports: 10 } });
  });
});
