/*
 * Runs the merchants' trade phase on small made-up days and reads the outcome from the same day
 * object, since the phase writes its results there. The cases follow one good, cloth, from
 * departure to arrival and check the stocks, wealth, duties and pending trades it leaves behind.
 * Found opportunities live in a cache outside the day, so it is emptied before each case and again
 * wherever one case compares several runs. A case that spans days hands the merchant state of one
 * day to the next by hand.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { PerResource } from '../../content/records';
import { seedDice } from '../../testing/dice';
import { game } from '../../testing/game';
import { nation } from '../../testing/nation';
import type { Nation, Treaty } from '../../world/records';
import type { SimulationParams } from '../contract';
import type { Day } from '../day';
import { createDay } from '../rules/day-setup';
import { clearMerchantTradeCache } from '../trade/merchant-partners';
import { surveyForeignMarkets } from './foreign-standing';
import { simulateMerchantTrade } from './merchants';

// Without an empty cache a case could be served the partners and prices found for the case before
// it.
beforeEach(() => {
  seedDice();
  clearMerchantTradeCache();
});
afterEach(() => vi.restoreAllMocks());

const { market, ...country } = game({ epoch: 2 }).getState();

/** A country that drowns in cloth, among nations that have none. */
function startDay(tick: number, nations: Nation[], fields: Partial<SimulationParams> = {}): Day {
  // Home cloth at 0.5 makes exports pay. It is also the base of the duties below: a multiplier of
  // 0.1 comes to 0.05 silver for each unit.
  const prices: PerResource = { ...market.prices, cloth: 0.5 };
  const day = createDay({
    ...country,
    nations,
    tick,
    resources: { silver: 1000, cloth: 10_000 },
    classWealth: { merchant: 1000 },
    market: { ...market, prices },
    ...fields,
  } as SimulationParams);
  day.popStructure.merchant = 10;
  // The search for opportunities is given this set as the goods the country can make.
  day.producedResources = new Set(['cloth']);
  day.supply.cloth = 10;
  return day;
}

it('ships goods that arrive on the third day, and pays the tariff on the way out', () => {
  const partner = nation({ epoch: 2, relation: 90 });
  const taxPolicies = { ...country.taxPolicies, exportTariffMultipliers: { cloth: 0.1 } };
  let day = startDay(9, [partner], { taxPolicies });
  simulateMerchantTrade(day);
  const [trade] = day.merchantState.pendingTrades ?? [];
  expect(trade).toMatchObject({ type: 'export', resource: 'cloth', partnerId: partner.id, daysRemaining: 3 });
  // The goods leave the home stock on departure, not on arrival.
  expect(10_000 - (day.resources.cloth ?? 0)).toBeCloseTo(trade?.amount ?? 0);
  expect(day.taxBreakdown.tariff).toBeCloseTo((trade?.amount ?? 0) * 0.05);
  // The countdown goes from 3 to 2, 1 and 0 on these ticks. The check at the head of the loop sees
  // the state of the day before, so nothing may have arrived until tick 12 has run.
  for (const tick of [10, 11, 12]) {
    expect(day.merchantState.completedTrades).toEqual([]);
    // A last trade far in the future holds back new departures, so only the arrival can move
    // wealth. The war shows that goods already under way are still delivered.
    day = startDay(tick, [{ ...partner, isAtWar: true }], {
      merchantState: { ...country.merchantState, ...day.merchantState, lastTradeTime: 1e9 },
    });
    simulateMerchantTrade(day);
  }
  expect(day.merchantState.completedTrades).toHaveLength(1);
  // Each day begins with 1000 again, so the cost paid on day 9 does not appear here.
  expect(day.wealth.merchant).toBeCloseTo(1000 + (trade?.revenue ?? 0));
  expect(day.nations[0]?.inventory?.cloth).toBeCloseTo(trade?.amount ?? 0);
});

it.each<[string, Partial<Nation>, number]>([
  ['a trade agreement', { treaties: [{ type: 'trade_agreement' } as Treaty] }, 0.85],
  ['free trade', { treaties: [{ type: 'free_trade' } as Treaty] }, 0],
  ['a treaty that is over', { treaties: [{ type: 'free_trade', endDay: 5 } as Treaty] }, 1],
  ['a vassal', { vassalOf: 'player', vassalType: 'vassal' }, 0.5],
])('lowers the tariff of its merchants by what the country has signed: %s', (_, fields, share) => {
  const taxPolicies = { ...country.taxPolicies, exportTariffMultipliers: { cloth: 0.1 } };
  const day = startDay(9, [nation({ epoch: 2, relation: 90, ...fields })], { taxPolicies });
  simulateMerchantTrade(day);
  const { amount = 0 } = day.merchantState.pendingTrades?.[0] ?? {};
  // With no trade at all, both sides of the next check would be 0 and it would prove nothing.
  expect(amount).toBeGreaterThan(1);
  expect(day.taxBreakdown.tariff).toBeCloseTo(amount * 0.05 * share);
});

it('pays the merchants what their goods are worth; a treaty raises only the profit on paper', () => {
  const trade = (treaties: Treaty[]) => {
    // Both runs are on tick 9, so the second would otherwise reuse the list made without the
    // treaty.
    clearMerchantTradeCache();
    const day = startDay(9, [nation({ epoch: 2, relation: 90, treaties })]);
    simulateMerchantTrade(day);
    const { amount = 0, revenue = 0, profit = 0 } = day.merchantState.pendingTrades?.[0] ?? {};
    // Figures per unit stay comparable even if the two runs ship different amounts.
    return { price: revenue / amount, margin: profit / amount };
  };
  const plain = trade([]);
  const favoured = trade([{ type: 'economic_bloc' } as Treaty]);
  expect(favoured.price).toBeCloseTo(plain.price);
  expect(favoured.margin).toBeCloseTo(plain.margin * 1.4);
});

it('books once what the state adds to a trade', () => {
  const taxPolicies = { ...country.taxPolicies, exportTariffMultipliers: { cloth: -0.1 } };
  const day = startDay(9, [nation({ epoch: 2, relation: 90 })], { taxPolicies });
  simulateMerchantTrade(day);
  const { subsidy, tariffSubsidy, industryTax } = day.taxBreakdown;
  expect(tariffSubsidy).toBeGreaterThan(0);
  // The tariff subsidy first lands among the other subsidies and is then moved to its own entry.
  // If it stayed in both, this sum would fall short of the treasury by that amount.
  expect(1000 + industryTax - subsidy - tariffSubsidy).toBeCloseTo(day.resources.silver ?? 0);
});

it('knows no harbours of later ages', () => {
  const later = nation({ appearEpoch: 5, epoch: 5, relation: 90 });
  const day = startDay(10, [later]);
  simulateMerchantTrade(day);
  // The survey of markets must pass over the nation just as the merchants do.
  surveyForeignMarkets(day);
  expect(day.merchantState.pendingTrades).toEqual([]);
  expect(day.tradeOpportunities).toEqual({ exports: [], imports: [] });
});

it('dumps more than the partner wants at a discount, and offends whoever has no open market', () => {
  const merchantTradePreferences = { import: {}, export: {}, coercionByNation: { dawn_tribe: 'force_sell' } };
  const sell = (partner: Nation, isDumping = true) => {
    clearMerchantTradeCache();
    // Each run gets its own copy, so an offence in one run cannot lower the relation at which the
    // next begins. The great wealth keeps money from limiting the load.
    const day = startDay(9, [{ ...partner }], {
      classWealth: { merchant: 100_000 },
      merchantState: { ...country.merchantState, ...(isDumping && { merchantTradePreferences }) },
    });
    simulateMerchantTrade(day);
    const { amount = 0, revenue = 0 } = day.merchantState.pendingTrades?.[0] ?? {};
    return { amount, price: revenue / amount, relation: day.nations[0]?.relation ?? 0 };
  };
  const partner = nation({ epoch: 2, relation: 90 });
  const fair = sell(partner, false);
  const dumped = sell(partner);
  expect(dumped.price).toBeCloseTo(fair.price * 0.6);
  expect(dumped.amount).toBeCloseTo(fair.amount * 3);
  expect(fair.relation).toBe(90);
  expect(dumped.relation).toBeLessThan(90);
  // The market is open until day 20 and the sale is on day 9, so the same dumping costs no
  // goodwill.
  expect(sell({ ...partner, openMarketUntil: 20 }).relation).toBe(90);
});

it('buys a partner’s last stock, but no unit twice, however many merchants ask', () => {
  const partner = nation({ epoch: 2, relation: 90, inventory: { cloth: 1000 } });
  const day = startDay(9, [partner], { resources: { silver: 1000, cloth: 5 }, classWealth: { merchant: 1e6 } });
  day.popStructure.merchant = 5000;
  // Dear and scarce cloth at home turns the trade round, so the merchants import it.
  day.prices.cloth = 50;
  day.demand.cloth = 100;
  // Each call also runs the phase once, so trades already pending come one day nearer.
  const countBought = (): number => {
    simulateMerchantTrade(day);
    return (day.merchantState.pendingTrades ?? []).reduce((sum, { amount }) => sum + amount, 0);
  };
  expect(countBought()).toBeCloseTo(1000);
  // On the next day all of it is still at sea.
  Object.assign(day, { tick: 12, params: { ...day.params, merchantState: day.merchantState } });
  // The tick jumps to 12, but only one more run has passed, so the trade still has 2 days to go.
  // Its 1000 units are taken off the partner's stock, which leaves nothing to order.
  expect(countBought()).toBeCloseTo(1000);
});
