/*
 * Runs the overseas and foreign investment phases on a freshly built day and checks what they
 * leave on it. The first cases cover ventures that the country's strata own abroad: turns within a
 * long list, profits, losses and the daily books. The last covers a business that a foreign nation
 * owns at home. One partner nation with an investment pact serves them all, so no case may change
 * it.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { fixDice } from '../../testing/dice';
import { game } from '../../testing/game';
import { nation } from '../../testing/nation';
import { createForeignInvestment, createOverseasInvestment } from '../../world/investment/holdings';
import type { ForeignInvestment, OverseasInvestment } from '../../world/records';
import type { SimulationParams } from '../contract';
import { createDay } from '../rules/day-setup';
import { runForeignInvestments } from './foreign-investments';
import { runOverseasInvestments } from './overseas-investments';

afterEach(() => vi.restoreAllMocks());

/**
 * Both inventory fields start with the same stock, because a later case expects them to agree
 * after the goods arrive.
 */
const partner = nation({
  inventory: { furniture: 50 },
  nationInventories: { furniture: 50 },
  wealth: 1e6,
  treaties: [{ type: 'investment_pact' }],
});

const venture = createOverseasInvestment({
  buildingId: 'furniture_workshop',
  targetNationId: partner.id,
  ownerStratum: 'artisan',
}) as OverseasInvestment;

/**
 * The given fields come last and override the game's state, the partner and the tick.
 */
const startDay = (fields: Partial<SimulationParams>) =>
  createDay({ ...game().getState(), nations: [partner], tick: 1, ...fields } as SimulationParams);

it('replaces the part of a long list that had its turn, closed ventures and all', () => {
  const ventures = Array.from(
    { length: 12 },
    (_, index): OverseasInvestment => ({
      ...(createOverseasInvestment({
        buildingId: 'furniture_workshop',
        targetNationId: partner.id,
      }) as OverseasInvestment),
      id: `v${index}`,
      // Different levels keep them from being merged.
      upgradeLevel: index + 10,
    }),
  );
  // This one is made ready to close: a long run of losses, and below a price of zero in both
  // markets.
  const doomed = ventures[4] as OverseasInvestment;
  doomed.operatingData = { ...doomed.operatingData, consecutiveLossDays: 99 };
  fixDice(0);
  // Furniture is worth nothing there, so the long-suffering owners give up.
  const market = { prices: { furniture: 0 } };
  const day = startDay({ overseasInvestments: ventures, nations: [{ ...partner, market }], market: undefined });
  day.prices.furniture = 0;
  runOverseasInvestments(day);
  // The survivors keep their order; the closed venture leaves no gap behind.
  expect(day.overseasInvestments.map(({ id }) => id)).toEqual(ventures.map(({ id }) => id).filter((id) => id !== 'v4'));
  // From position 4 on, the remaining entries sit one place earlier than before, hence the shift
  // by one. Of eleven survivors two are new objects and nine are the very same ones, which shows
  // that ventures without a turn are not copied.
  expect(
    day.overseasInvestments.filter((entry, index) => entry !== ventures[index + (index > 3 ? 1 : 0)]),
  ).toHaveLength(2);
});

it('brings profits home and goods to the host, whose record of yesterday stays as it was', () => {
  // A deep copy, since a shallow one would share the inventories and change along with them.
  const before = structuredClone(partner);
  const day = startDay({ overseasInvestments: [{ ...venture, strategy: 'MARKET_DUMPING' }] });
  const wealth = day.wealth.artisan;
  runOverseasInvestments(day);
  const [host] = day.nations;
  expect(day.wealth.artisan).toBeGreaterThan(wealth);
  expect(host?.inventory?.furniture).toBeGreaterThan(50);
  expect(host?.nationInventories).toEqual(host?.inventory);
  // The phase has to put a changed copy of the host on the day instead of writing into the nation
  // it was given.
  expect(partner).toEqual(before);
});

it('takes nothing from the owners of a venture that loses', () => {
  const day = startDay({
    overseasInvestments: [venture],
    nations: [{ ...partner, market: { prices: { furniture: 0 } } }],
  });
  day.prices.furniture = 0;
  const wealth = day.wealth.artisan;
  runOverseasInvestments(day);
  expect(day.overseasInvestments[0]?.operatingData?.profit).toBeLessThan(0);
  // An exact comparison: the loss shows in the venture's own data, but not even a fraction may be
  // taken from the stratum's wealth.
  expect(day.wealth.artisan).toBe(wealth);
});

it('books a day of every venture each day, also of those without a turn', () => {
  const found = (upgradeLevel: number) => ({
    ...venture,
    operatingData: { outputValue: 10, inputCost: 4, wageCost: 1, profit: 5 },
    upgradeLevel,
  });
  // Seven ventures in slices of two: on the last day of five nobody has his turn.
  const day = startDay({ tick: 4, overseasInvestments: Array.from({ length: 7 }, (_, level) => found(level)) });
  runOverseasInvestments(day);
  const { income, expense } = day.classFinancialData.artisan;
  // Seven ventures with the stored figures 10, 4 and 1 give 70, 28 and 7. Tick 4 would start its
  // slice at 4 * 2 = 8, past the end of the list, so these sums come from stored data alone.
  expect([income.ownerRevenue, expense.productionCosts, expense.wages]).toEqual([70, 28, 7]);
});

it('books the tax on foreign profits and tells the investors’ mood', () => {
  const business = createForeignInvestment({ buildingId: 'furniture_workshop', ownerNationId: partner.id });
  const day = startDay({
    tick: 30,
    resources: { silver: 100, tools: 10, plank: 10, cloth: 10 },
    foreignInvestments: [business as ForeignInvestment],
    foreignInvestmentPolicy: 'heavy_tax',
  });
  const silver = day.resources.silver ?? 0;
  runForeignInvestments(day);
  const tax = day.taxes.breakdown.foreignInvestmentTax ?? 0;
  expect(tax).toBeGreaterThan(0);
  // The same tax must appear in three places: the breakdown, the treasury and the audit. Money
  // booked in one alone would leave the accounts apart.
  expect(day.resources.silver).toBeCloseTo(silver + tax);
  expect(day.audit.total).toBeCloseTo(tax);
  // The 15 points a month in the message are 15 / 30 = 0.5 for the day.
  expect(day.nations[0]?.relation).toBeCloseTo(49.5);
  expect(day.logs).toContain('⚠️ 曙光部落对我国的外资重税政策表示不满（关系-15/月）');
});
