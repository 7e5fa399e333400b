/*
 * Runs `runOfficials` for a single official and reads the outcome from his purse, the day's
 * totals, the treasury audit, the buildings and the log. Most tests go through `live`, which
 * starts him with 100 silver and a salary of 10 unless told otherwise. The property test builds
 * its own days because it needs farms with finished books.
 */
import { afterEach, expect, it, vi } from 'vitest';
import type { Official } from '../../government/records';
import { startDay } from '../../testing/day';
import { fixDice } from '../../testing/dice';
import { official } from '../../testing/official';
import type { SimulationParams } from '../contract';
import { runOfficials } from './officials';

afterEach(() => vi.restoreAllMocks());

/**
 * Without a head tax on officials the salary is not mixed with a tax in the expected purses.
 */
const taxPolicies = { ...startDay().params.taxPolicies, headTaxRates: { official: 0 } };

/** Nothing is for sale, so that an official's purse shows only what he earns and pays. */
function live(fields: Partial<Official>, params: Partial<SimulationParams> = {}) {
  const day = startDay({ officials: [official({ salary: 10, wealth: 100, ...fields })], taxPolicies, ...params });
  runOfficials(day);
  return { day, today: day.officials[0] as Official };
}

// In the last row the official owes 150 but owns 100, so his purse ends at 0 and the treasury
// gains 100 rather than 150.
it.each([
  { name: 'is paid', fields: {}, wealth: 110, paid: 10 },
  { name: 'costs more where salaries are high', fields: { propertyPolicy: 'high_salary' }, wealth: 116, paid: 16 },
  { name: 'gets nothing from an empty treasury', fields: {}, params: { officialsPaid: false }, wealth: 100, paid: 0 },
  { name: 'pays for his post', fields: { salary: -150 }, wealth: 0, paid: 0, treasury: 100 },
] as {
  name: string;
  fields: Partial<Official>;
  params?: Partial<SimulationParams>;
  wealth: number;
  paid: number;
  treasury?: number;
}[])('an official $name', ({ fields, params, wealth, paid, treasury = 0 }) => {
  const { day, today } = live(fields, params);
  expect(today.wealth).toBe(wealth);
  // He is the only official, so the wealth of the class has to equal his purse.
  expect(day.wealth.official).toBe(wealth);
  expect(day.officialSalariesPaid).toBe(paid);
  // A paid salary leaves the audit total at 0 here; it shows in `officialSalariesPaid` instead.
  expect(day.audit.total).toBe(treasury);
});

it('earns from the buildings that he owns, and shares with the state what he runs for it', () => {
  // Revenue less production costs and wages leaves 500 for ten farms, or 50 for each, so an owner
  // of two earns 100.
  const books = { ownerRevenue: 1000, productionCosts: 200, businessTaxPaid: 0, wagesByRole: { worker: 300 } };
  const earn = (fields: Partial<Official>) => {
    const day = startDay({
      officials: [official({ salary: 0, wealth: 0, ...fields })],
      taxPolicies,
      buildings: { farm: 10 },
    });
    day.buildingFinancialData.farm = books as never;
    runOfficials(day);
    return day;
  };
  const owner = earn({ _propertySummary: { byBuilding: { farm: 2 }, byBuildingLevel: {}, totalCount: 2 } });
  expect(owner.officials[0]?.lastDayPropertyIncome).toBe(100);
  const manager = earn({
    propertyPolicy: 'state_managed',
    _managedSummary: { byBuilding: { farm: 2 }, totalCount: 2 },
  });
  const fee = manager.officials[0]?.lastDayManagementFee ?? 0;
  // He starts with nothing and draws no salary, so the fee alone must explain his purse.
  expect(manager.officials[0]?.wealth).toBe(fee);
  expect(fee).toBeGreaterThan(0);
  expect(manager.audit.toArray()).toEqual([{ amount: expect.any(Number), reason: 'state_enterprise_profit' }]);
  // The exact split is left open; the state only has to gain more than it gives the manager.
  expect(manager.audit.total).toBeGreaterThan(fee);
});

it('tells of the building that an official has put up', () => {
  // Fixed dice keep chance out of the decision to build, so the fourth sawmill and its log line
  // can be expected.
  fixDice(0);
  const { day } = live(
    {
      wealth: 40_000,
      politicalStance: 'classical_liberalism',
      investmentProfile: {
        preferredCategories: ['industry'],
        riskTolerance: 1,
        lastInvestmentDay: -90,
        lastUpgradeDay: 0,
      },
    },
    { epoch: 1, techsUnlocked: ['tools'], buildings: { sawmill: 3 } },
  );
  expect(day.buildings.sawmill).toBe(4);
  expect(day.logs).toContain('🏗️ 官员兴建产业：锯木厂 ×1');
});

it('grows disloyal when he is unpaid, and begins to plot', () => {
  // Loyalty starts just above 25, so one unpaid day is enough to take it below, and the count of
  // low days moves from 2 to 3.
  const { today } = live({ loyalty: 25.1, lowLoyaltyDays: 2 }, { officialsPaid: false, currentStability: 20 });
  expect(today.loyaltyChangeFactors?.map(({ factor }) => factor)).toContain('salaryUnpaid');
  expect(today.loyalty).toBeLessThan(25);
  expect(today.lowLoyaltyDays).toBe(3);
});
