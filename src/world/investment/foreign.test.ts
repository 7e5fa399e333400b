/*
 * Runs single farms through `processForeignInvestments` and compares money, stock, relations and
 * closures. `farm` and `run` supply a plain case, and each test overrides only the fields it is
 * about. Expected sums are mostly ratios between two runs, so they hold when the farm's own
 * figures change.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { BUILDINGS_BY_ID } from '../../content/buildings';
import { fixDice } from '../../testing/dice';
import { nation } from '../../testing/nation';
import type { ForeignInvestment } from '../records';
import { type ForeignDay, nationalizeInvestment, processForeignInvestments } from './foreign';
import { createForeignInvestment } from './holdings';

// Puts spied functions back, so that one test's mocks don't reach the next.
afterEach(() => vi.restoreAllMocks());

const owner = nation({ treaties: [{ type: 'investment_pact' }] });
const farm = (fields: Partial<ForeignInvestment> = {}): ForeignInvestment => ({
  ...(createForeignInvestment({ buildingId: 'farm', ownerNationId: owner.id }) as ForeignInvestment),
  investmentAmount: 900,
  ...fields,
});
/**
 * With no `buildings` given there are no positions to compare, and the staffing ratio falls back
 * to 1: the farm counts as fully staffed.
 */
const run = (investment: ForeignInvestment, fields: Partial<ForeignDay> = {}) =>
  processForeignInvestments({
    foreignInvestments: [investment],
    nations: [owner],
    playerMarket: { prices: { food: 100 } },
    playerResources: {},
    daysElapsed: 1,
    ...fields,
  });

it('taxes what the staffed part of the buildings earns', () => {
  const { jobs = {} } = BUILDINGS_BY_ID.farm;
  // Twice the slots of one farm fill half the slots of the four farms below.
  const half = Object.fromEntries(Object.entries(jobs).map(([role, slots]) => [role, slots * 2]));
  const full = run(farm());
  const staffed = run(farm(), { buildings: { farm: 4 }, jobFill: { farm: half }, ticksElapsed: 5 });
  expect(full.taxRevenue).toBeGreaterThan(0);
  // At a rate of 0.25 the owner keeps 0.75, three times the tax.
  expect(full.profitOutflow).toBeCloseTo(3 * full.taxRevenue);
  // Five days at half staff bring 5 × 0.5 = 2.5 times the tax of one full day.
  expect(staffed.taxRevenue).toBeCloseTo(2.5 * full.taxRevenue);
  // The record shows one day, so here only the half staffing counts and not the five days.
  expect(staffed.updatedInvestments[0]?.dailyProfit).toBeCloseTo((full.updatedInvestments[0]?.dailyProfit ?? 0) / 2);
});

// An exception for the owner goes before the general policy; `normal` has no impact on relations
// and so yields no entry. `toString` is no policy, and must not be found as an inherited name.
it.each([
  ['preferential', {}, 0.25, 2 / 30],
  ['heavy_tax', {}, 0.5, -0.5],
  ['heavy_tax', { dawn_tribe: 'normal' }, 0.25, undefined],
  ['heavy_tax', { dawn_tribe: 'toString' }, 0.5, -0.5],
])('follows the policy %s with the exceptions %o', (foreignInvestmentPolicy, overrides, rate, change) => {
  const result = run(farm(), { foreignInvestmentPolicy, foreignInvestmentPolicyOverrides: overrides });
  expect(result.updatedInvestments[0]?.operatingData.effectiveTaxRate).toBe(rate);
  expect(result.relationChanges[0]?.change).toBe(change);
});

it('takes off the stock only what was shipped abroad', () => {
  const sold = run(farm());
  expect(sold.marketChanges).toEqual({});
  // Food is dear in the owner's country, so the harvest leaves.
  const hungry = { ...owner, market: { prices: { food: 1000 } } };
  // Two farms send off two harvests, which the player's stock loses.
  const shipped = run(farm({ count: 2 }), { nations: [hungry] });
  expect(shipped.marketChanges.food).toBeCloseTo(-2 * (BUILDINGS_BY_ID.farm.output.food ?? 0));
});

it('shrinks building by building when it only loses', () => {
  // After 29 days of loss, the run itself adds the thirtieth.
  const losing = (count: number) =>
    farm({ count, operatingData: { ...farm().operatingData, consecutiveLossDays: 29 } });
  fixDice(0);
  const worthless = { playerMarket: { prices: { food: 0 } }, nations: [{ ...owner, market: { prices: { food: 0 } } }] };
  const [left] = run(losing(3), worthless).updatedInvestments;
  // One of three farms closes, and two thirds of the 900 invested remain.
  expect(left).toMatchObject({ count: 2, investmentAmount: 600 });
  // Closing the last farm removes the whole record.
  expect(run(losing(1), worthless).updatedInvestments).toEqual([]);
});

it('is nationalised once', () => {
  expect(nationalizeInvestment(farm(), owner)).toMatchObject({ success: true, relationPenalty: -30 });
  expect(nationalizeInvestment(farm({ status: 'nationalized' }), owner).success).toBe(false);
});
