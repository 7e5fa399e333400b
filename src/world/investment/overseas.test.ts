/*
 * Follows overseas ventures through their life: where they buy and sell, what a day brings, when
 * they stand still or are given up, and what founding one costs. The first tests call the profit
 * calculation directly with a home price of 10, so that only the host's price decides. Those on
 * daily processing run a single venture through a given day and compare the updated records, the
 * payouts and the summary. One factory kind serves nearly throughout, and expected amounts are
 * mostly derived from its definition.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { getBuildingEffectiveConfig } from '../../content/building-upgrades';
import { BUILDINGS_BY_ID } from '../../content/buildings';
import { fixDice } from '../../testing/dice';
import { nation } from '../../testing/nation';
import type { InvestmentStrategy, OverseasInvestment } from '../records';
import { establishOverseasInvestment, getInvestmentCost } from './founding';
import { createOverseasInvestment } from './holdings';
import { processOverseasInvestments } from './overseas';
import { calculateOverseasProfit, compareLaborCost } from './profit';
import { calculateOverseasInvestmentSummary } from './summary';

afterEach(() => vi.restoreAllMocks());

const factory = BUILDINGS_BY_ID.furniture_workshop;
const inputs = Object.keys(factory.input ?? {});
/** A host that can sell everything, at prices of its own. */
const host = (price: number) => {
  const prices = Object.fromEntries([...inputs, 'furniture'].map((id) => [id, price]));
  return nation({ wealth: 1e6, population: 5000, market: { prices }, treaties: [{ type: 'investment_pact' }] });
};
const plan = (strategy: InvestmentStrategy) => ({ buildingId: factory.id, strategy });

// The last two columns say where inputs are bought and where the product is sold. At a host price
// of 12, a profit seeker brings inputs from home and sells on the spot; at 8 it does the reverse.
// Extraction sends its product home even when the host pays more, and dumping sells at the host
// for as little as 1.
it.each<[InvestmentStrategy, number, string, string]>([
  ['PROFIT_MAX', 10, 'local', 'local'],
  ['PROFIT_MAX', 12, 'home', 'local'],
  ['PROFIT_MAX', 8, 'local', 'home'],
  ['RESOURCE_EXTRACTION', 12, 'local', 'home'],
  ['RESOURCE_EXTRACTION', 15, 'home', 'home'],
  ['MARKET_DUMPING', 1, 'home', 'local'],
])('%s buys and sells by its own lights when a good costs 10 at home and %i abroad', (strategy, price, from, to) => {
  const { decisions } = calculateOverseasProfit(plan(strategy), host(price), () => 10);
  expect(decisions.inputs).toEqual(Object.fromEntries(inputs.map((id) => [id, from])));
  expect(decisions.outputs).toEqual({ furniture: to });
});

// The tariff on all planks of a day is added to the point at which buying at home pays. If a day
// took 2 planks, the tariff would be 0.1 × 10 × 2 = 2, and the two host prices 13.4 and 13.6.
// Below the limit planks are bought locally and no tariff arises; above it they come from home and
// the tariff is charged a single time.
it("weighs the whole day's tariff in its choice, and books it once", () => {
  const taxPolicies = { exportTariffMultipliers: { plank: 0.1 } };
  const tariff = 0.1 * 10 * (factory.input?.plank ?? 0);
  const trade = (price: number) => calculateOverseasProfit(plan('PROFIT_MAX'), host(price), () => 10, { taxPolicies });
  const [dear, cheap] = [trade(11.5 + tariff - 0.1), trade(11.5 + tariff + 0.1)];
  expect([dear.decisions.inputs.plank, cheap.decisions.inputs.plank]).toEqual(['local', 'home']);
  expect(dear.tariffCost).toBe(0);
  expect(cheap.tariffCost).toBeCloseTo(tariff);
});

it('earns with what an upgrade really makes', () => {
  const sell = (upgradeLevel: number) =>
    calculateOverseasProfit({ ...plan('PROFIT_MAX'), upgradeLevel }, host(10), () => 10).outputValue;
  // Home and host both pay 10, so the output value depends on the amount made and not on the
  // market chosen.
  expect(sell(1)).toBeCloseTo(10 * (getBuildingEffectiveConfig(factory, 1).output.furniture ?? 0));
  expect(sell(1)).toBeGreaterThan(sell(0));
});

it('finds cheap labour where workers are bound', () => {
  // The two nations are set up alike except for the labour policy, so the ratio comes from that
  // policy alone.
  const { ratio } = compareLaborCost('farm', nation(), nation({ vassalPolicy: { labor: 'slavery' } }));
  expect(ratio).toBeCloseTo(0.3);
});

describe('a day of the ventures', () => {
  // The cast is needed because creation can return null, which doesn't happen for a known
  // building. The capital of 1000 makes shares of it easy to read.
  const venture = (fields: Partial<OverseasInvestment> = {}): OverseasInvestment => ({
    ...(createOverseasInvestment({
      buildingId: factory.id,
      targetNationId: 'dawn_tribe',
      investmentAmount: 1000,
      ownerStratum: 'merchant',
    }) as OverseasInvestment),
    ...fields,
  });
  // The host pays 100 for everything by default, and the home market has no prices of its own. Day
  // 61 is chosen to fit the dates in the cases below.
  const run = (investment: OverseasInvestment, target = host(100), ticksElapsed = 1, daysElapsed = 61) =>
    processOverseasInvestments({
      overseasInvestments: [investment],
      nations: [target],
      marketPrices: {},
      daysElapsed,
      ticksElapsed,
    });

  it('pays for every building and every day, and shows what one day brings', () => {
    const one = run(venture());
    const many = run(venture({ count: 3 }), host(100), 5);
    expect(one.totalProfit).toBeGreaterThan(0);
    // Three buildings over five days earn 15 times what one building earns in one day.
    expect(many.totalProfit).toBeCloseTo(15 * one.totalProfit);
    expect(many.profitByStratum.merchant).toBeCloseTo(many.totalProfit);
    const { estimatedDailyProfit: daily } = calculateOverseasInvestmentSummary(one.updatedInvestments);
    const summary = calculateOverseasInvestmentSummary(many.updatedInvestments);
    // The five days that passed must not inflate the daily figure: it grows by the three buildings
    // alone. A month counts 30 days, hence 3 × 30 = 90.
    expect(summary.byStratum.merchant?.dailyProfit).toBeCloseTo(3 * daily);
    expect(summary.estimatedMonthlyProfit).toBeCloseTo(90 * daily);
  });

  it('stands still for enemies, broken treaties and lost hosts', () => {
    const investment = venture();
    // The war began only the day before, which is enough to stop profits. The record itself stays
    // as it was.
    const war = run(investment, { ...host(100), isAtWar: true, warTarget: 'player', warStartDay: 60 });
    expect(war.updatedInvestments).toEqual([investment]);
    expect(war.logs).toEqual(['⚠️ 与 曙光部落 处于战争状态，海外投资利润被冻结']);
    const frozen = venture({ frozen: true, frozenUntil: 70 });
    expect(run(frozen).totalProfit).toBe(0);
    // The freeze ends on the day named in frozenUntil, not the day after.
    expect(run(frozen, host(100), 1, 70).updatedInvestments[0]).toMatchObject({ frozen: false });
    // No nation in the list has this id. The venture is suspended but stays on the books.
    expect(run(venture({ targetNationId: 'gone' })).updatedInvestments[0]?.status).toBe('suspended');
  });

  it('is given up after a long time without profit, for a tenth of the capital', () => {
    // With 29 days of loss behind it, one more unprofitable day makes 30.
    const tired = venture({ operatingData: { ...venture().operatingData, consecutiveLossDays: 29 } });
    // The host is almost without money and its furniture price is 0, so the day can't bring the
    // profit that would break the row of losses.
    const poor = { ...host(100), wealth: 1, market: { prices: { furniture: 0 } } };
    // Giving up is a matter of chance even then: a roll of 0.02 keeps the venture and 0.009 ends
    // it, so the daily chance lies between the two.
    fixDice(0.02);
    expect(run(tired, poor).updatedInvestments).toHaveLength(1);
    fixDice(0.009);
    const closed = run(tired, poor);
    expect(closed.updatedInvestments).toEqual([]);
    // A tenth of the 1000 invested goes back to the merchants. The exact match also shows that the
    // last day's loss isn't taken off.
    expect(closed.profitByStratum).toEqual({ merchant: 100 });
  });
});

it('founds for what the owners can pay, cheaper in a vassal', () => {
  const cost = getInvestmentCost(factory);
  // Its goods cost more than one silver a piece.
  expect(cost).toBeGreaterThan(1.5 * Object.values(factory.baseCost).reduce((sum, amount) => sum + amount, 0));
  // The merchants' wealth is the only thing that varies, apart from fields laid over the host.
  // These come last in the spread and so win over its defaults.
  const found = (merchant: number, fields = {}) =>
    establishOverseasInvestment({
      targetNation: { ...host(10), ...fields },
      buildingId: factory.id,
      ownerStratum: 'merchant',
      classWealth: { merchant },
      daysElapsed: 7,
    });
  // One silver too little is refused with a message, while wealth of exactly the cost is enough.
  expect(found(cost - 1)).toEqual({ success: false, message: '商人阶层资金不足' });
  expect(found(cost)).toMatchObject({ cost, investment: { createdDay: 7, investmentAmount: cost } });
  // The vassal also has the host's treaty and still gets the lower price: what costs 1000
  // elsewhere costs 900 here.
  expect(found(cost, { vassalOf: 'player', vassalType: 'vassal' })).toMatchObject({ cost: cost * 0.9 });
});
