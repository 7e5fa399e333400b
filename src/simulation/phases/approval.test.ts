/*
 * Checks how a day's approval comes about, mostly with a hundred peasants who start at 50, so that
 * a single cause can be read off the result. A day closes 2 % of the gap, hence a target of 85
 * gives 50 + 0.02 × 35 = 50.7, and small differences in the expected numbers stand for large ones
 * in the target. The remaining tests look at the memory of taxes, at heavy taxation and at lacking
 * goods.
 */
import { expect, it } from 'vitest';
import { HISTORY_LIMIT } from '../../content/balance';
import { startDay } from '../../testing/day';
import type { ClassLivingStandard, MerchantState, SimulationParams } from '../contract';
import { judgeGovernment } from './approval';
import { collectHeadTax } from './passive-gains';

/** A hundred peasants at approval 50 in a legitimate state, untaxed, and what becomes of their mood. */
function judge(fields: Partial<SimulationParams> = {}, standard: Partial<ClassLivingStandard> = {}) {
  // The given fields come last and replace these defaults whole, so a test that passes its own
  // classApproval must name the peasants again.
  const classApproval = { peasant: 50 };
  const taxPolicies = { ...startDay().params.taxPolicies, headTaxRates: { peasant: 0 } };
  const day = startDay({ classApproval, taxPolicies, previousLegitimacy: 100, rulingCoalition: [], ...fields });
  day.popStructure.peasant = 100;
  day.livingStandards = { peasant: { level: '温饱', approvalCap: 100, ...standard } as ClassLivingStandard };
  judgeGovernment(day);
  return day;
}

/** As many days as the game remembers. */
const GROWING = Array.from({ length: HISTORY_LIMIT }, (_, day) => (day < HISTORY_LIMIT / 2 ? 100 : 200));

// Contentment itself: 70, 5 for low taxes, 10 for needs that are met.
it.each([
  { name: 'moves a fiftieth of the way to its target', after: 50.7 },
  { name: 'resents a government without support', fields: { previousLegitimacy: 39.9 }, after: 50.4 },
  { name: 'follows events', fields: { eventApprovalModifiers: { peasant: -100 } }, after: 48.7 },
  { name: 'rises while the stratum grows richer', fields: { classWealthHistory: { peasant: GROWING } }, after: 51 },
  { name: 'falls at once to what such a life allows', standard: { approvalCap: 30 }, after: 30 },
  {
    name: 'expects more of a government of its own',
    fields: { rulingCoalition: ['peasant'] },
    standard: { level: '贫困', approvalCap: 50 },
    after: 30,
  },
  // 9.7 are remembered: they come off at once and hold the target at 50.6.
  { name: 'remembers a tax shock', fields: { previousTaxShock: { peasant: 10 } }, after: 40.3 + 0.02 * (50.6 - 40.3) },
] as { name: string; fields?: Partial<SimulationParams>; standard?: Partial<ClassLivingStandard>; after: number }[])(
  '$name',
  ({ fields, standard, after }) => {
    // In the coalition case the cap of 50 loses 20 to the higher expectations, and approval drops
    // to 30 in a single day.
    expect(judge(fields, standard).approval.peasant).toBeCloseTo(after, 5);
  },
);

it('keeps the mood of strata without people; only the unemployed forget their anger', () => {
  // The artisans are left out on purpose: without a former value they stand at 50. The unemployed
  // gain 5 points but stop at 100.
  const day = judge({ classApproval: { peasant: 50, miner: 0, cleric: 80, unemployed: 98 } });
  expect(day.approval).toMatchObject({ miner: 0, artisan: 50, cleric: 80, unemployed: 100 });
  expect(Object.keys(day.approvalBreakdown)).toEqual(['peasant']);
  expect(Object.keys(day.taxShock)).toEqual(['peasant']);
});

it.each([
  { tax: 5, shock: 0 },
  { tax: 20, shock: 12.5 },
  { tax: 100, shock: 25 },
])('resents a tax of $tax % of what people own by $shock', ({ tax, shock }) => {
  // The memory keeps half of the day's shock: a burden of 20 % hurts by 25 and leaves 12.5, one of
  // 100 % hurts by 50 and leaves 25. Exactly 5 % is still free.
  const day = startDay({ classApproval: { peasant: 50 }, previousLegitimacy: 100 });
  day.popStructure.peasant = 100;
  // Much is left of such an income: the tax hurts all the same.
  day.classIncome.peasant = 1000;
  day.stratumHeadTax.peasant = tax;
  day.wealthBeforeHeadTax.peasant = 100;
  judgeGovernment(day);
  expect(day.taxShock.peasant).toBeCloseTo(shock, 5);
});

it('holds the tax on yesterday’s trade against what merchants have earned today, before their ships are in', () => {
  const merchantState = { ...startDay().params.merchantState, tradeRevenueThisTick: 24_300 } as MerchantState;
  const { taxPolicies } = startDay().params;
  const day = startDay({
    merchantState,
    classApproval: { merchant: 50 },
    taxPolicies: { ...taxPolicies, headTaxRates: { merchant: 0.08 } },
    previousLegitimacy: 100,
  });
  day.popStructure.merchant = 100;
  day.wealth.merchant = 100_000;
  day.classIncome.merchant = 100;
  day.effectiveTaxModifier = 1;
  // Must come before the judgement, which reads the head tax that was collected here.
  collectHeadTax(day);
  judgeGovernment(day);
  // 8 % of 24,300. For each merchant that is 19.44 against an income of 1 and at most 1000 silver,
  // less than 100 such taxes, so it counts as crushing: the target falls to 40, met needs add 10,
  // and approval stays at 50.
  expect(day.stratumHeadTax.merchant).toBeCloseTo(1944);
  // Content with all else, they would be drawn to 85.
  expect(day.approval.merchant).toBeCloseTo(50);
});

it.each([
  { tax: 0.5, after: 50.7 },
  { tax: 0.6, after: 50 },
])('takes $tax of an income for what it is', ({ tax, after }) => {
  // Each peasant owns 50 and earns 1. The tax must exceed half the income: 0.5 doesn't and leaves
  // the target at 85, while 0.6 does, and 50 silver are less than 100 × 0.6.
  const day = startDay({ classApproval: { peasant: 50 }, classWealth: { peasant: 5000 }, previousLegitimacy: 100 });
  day.popStructure.peasant = 100;
  day.classIncome.peasant = 100;
  day.stratumHeadTax.peasant = 100 * tax;
  day.wealthBeforeHeadTax.peasant = 5000;
  judgeGovernment(day);
  expect(day.approval.peasant).toBeCloseTo(after, 5);
});

it.each([
  { lacking: ['food'], after: 49.6 },
  { lacking: ['food', 'cloth'], after: 49 },
] as const)('promises little to those who lack $lacking', ({ lacking, after }) => {
  const day = startDay({ classApproval: { peasant: 50 }, previousLegitimacy: 100 });
  day.popStructure.peasant = 100;
  // A ratio of 0 withholds the bonus for met needs, so the ceiling alone sets the target: 30 with
  // one of two basic goods missing, 0 with both.
  day.needsReport = { peasant: { satisfactionRatio: 0, totalTrackedNeeds: 2 } };
  day.needsShortages = { peasant: lacking.map((resource) => ({ resource, reason: 'outOfStock', isBasic: true })) };
  judgeGovernment(day);
  expect(day.approval.peasant).toBeCloseTo(after, 5);
});
