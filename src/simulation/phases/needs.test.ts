/*
 * Runs `consumeNeeds` on prepared days in which food is the only wanted good, so every other need
 * stays out of the reports. The tests then compare shortages, purses, stocks, rates and logs with
 * values that can be worked out by hand. Fixed dice keep the random part of demand steady.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { startDay } from '../../testing/day';
import { fixDice } from '../../testing/dice';
import type { SimulationParams } from '../contract';
import { consumeNeeds } from './needs';

// At 0.5 the mood factor in `getAppetite` is 0.8 + 0.4 × 0.5 = 1, so chance neither raises nor
// lowers demand.
beforeEach(() => fixDice(0.5));
afterEach(() => vi.restoreAllMocks());

/** Ten serfs, and food as the only thing there is to want. */
function feed(food: number, serf: number, fields: Partial<SimulationParams> = {}) {
  // The defaults are read from a fresh day, so that the market and tax policies can be changed in
  // one field and stay whole otherwise.
  const { market, taxPolicies } = startDay().params;
  const day = startDay({
    resources: { silver: 1000, food },
    classWealth: { serf },
    market: { ...market, prices: { food: 1 } },
    taxPolicies: { ...taxPolicies, resourceTaxRates: {} },
    ...fields,
  });
  // Set on the finished day, since `consumeNeeds` reads the head count and the wanted goods
  // straight from it.
  day.popStructure.serf = 10;
  day.wantedResources = new Set(['food']);
  consumeNeeds(day);
  return day;
}

it.each([
  { food: 1000, wealth: 1000, reason: undefined },
  { food: 0, wealth: 1000, reason: 'outOfStock' },
  { food: 1000, wealth: 0, reason: 'unaffordable' },
  { food: 0, wealth: 0, reason: 'both' },
])('with $food food and $wealth silver people miss it because: $reason', ({ food, wealth, reason }) => {
  const day = feed(food, wealth);
  // Food is the only tracked need, so there is one shortage at most; with neither stock nor silver
  // both limits fall short and the reason is `both`.
  expect(day.needsShortages.serf?.map((shortage) => shortage.reason)).toEqual(reason ? [reason] : []);
  expect(day.needsReport.serf).toEqual({ satisfactionRatio: reason ? 0 : 1, totalTrackedNeeds: 1 });
});

it('serves one stratum after the other: whoever comes late finds what is left, whoever has no silver finds nothing', () => {
  // The miners are many so that they use up what the peasants leave of the 35 food before the
  // scientists are served.
  const people = { peasant: 10, miner: 100, scientist: 10 };
  const day = startDay({ resources: { food: 35 }, classWealth: { peasant: 1e6, miner: 1e6, scientist: 1e6 } });
  Object.assign(day.popStructure, people, { unemployed: 10 });
  day.wealth.unemployed = 0;
  day.wantedResources = new Set(['food']);
  consumeNeeds(day);
  const ratios = ['peasant', 'scientist', 'unemployed'].map(
    (id) => day.needsReport[id as 'miner']?.satisfactionRatio ?? 0,
  );
  expect(ratios).toEqual([1, 0, 0]);
  expect(day.resources.food).toBeCloseTo(0);
});

it.each([
  { rate: 0.1, spent: 1.1, taxed: 0.1 },
  { rate: -0.2, spent: 0.8, taxed: -0.2 },
])('charges $rate on food', ({ rate, spent, taxed }) => {
  const { taxPolicies } = startDay().params;
  const day = feed(1000, 1000, { taxPolicies: { ...taxPolicies, resourceTaxRates: { food: rate } } });
  const eaten = 1000 - (day.resources.food ?? 0);
  expect(eaten).toBeGreaterThan(0);
  // Food costs 1, so a tax of 0.1 makes each unit 1.1. At -0.2 the serfs pay 1 and get 0.2 back
  // from the state, which leaves 0.8 and lowers the audit by 0.2.
  expect(1000 - day.wealth.serf).toBeCloseTo(eaten * spent);
  expect(day.audit.total).toBeCloseTo(eaten * taxed);
  expect(day.classExpense.serf).toBeCloseTo(eaten * spent);
});

it('feels a temporary decree that states its effects as `modifiers`', () => {
  const day = feed(1000, 1000, { activeDecrees: { curfew: { modifiers: { approval: { serf: -5 } } } } });
  expect(day.decreeApproval).toEqual({ serf: -5 });
});

it.each([
  { food: 0, wealth: 1000 },
  { food: 1000, wealth: 0 },
])('lets hungry hands make less with $food food and $wealth silver', (given) => {
  const day = startDay({ resources: { food: given.food, wood: 100 } });
  Object.assign(day.popStructure, { serf: 25, unemployed: 0 });
  day.wantedResources = new Set(['food']);
  day.wealth.serf = given.wealth;
  day.rates.wood = 10;
  consumeNeeds(day);
  // Nobody is fed, so efficiency is 0.3 less 0.4, lifted to the floor of 0.1. Of a wood rate of 10
  // that cuts 9, which also leaves the stock at 91.
  expect(day.rates.wood).toBeCloseTo(1);
  expect(day.resources.wood).toBeCloseTo(91);
  expect(day.logs).toEqual(['基础需求（食物/布料）严重短缺，劳动效率大幅下降！']);
});
