/*
 * Sets up small countries, lets buildings work for a day and checks the sheet that each kind
 * leaves in buildingFinancialData. The first case goes through a whole simulateTick; the others
 * call prepareJobs and then runProduction on a day from startDay. They look at who pays whom, what
 * slows the work down, and how upgraded buildings fall back when an input runs short. The dice are
 * fixed in some of them to keep the figures steady.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { getBuildingEffectiveConfig } from '../../content/building-upgrades';
import { BUILDINGS_BY_ID } from '../../content/buildings';
import type { BuildingId, PerResource, ResourceId } from '../../content/records';
import { TECHS } from '../../content/techs';
import { startDay } from '../../testing/day';
import { fixDice } from '../../testing/dice';
import { game } from '../../testing/game';
import { official } from '../../testing/official';
import type { ReductionReason, SimulationParams } from '../contract';
import { simulateTick } from '../simulate-tick';
import { clearTickCaches } from '../tick-cache';
import { prepareJobs } from './job-slots';
import { runProduction } from './production';

afterEach(() => vi.restoreAllMocks());

/**
 * Factors on what the workshops need. Each case lowers one of them, and the sheet must then name
 * one reason alone.
 */
const enough = { people: 1, goods: 1, price: 1, cash: 1 };

/** Ten workshops, as yet of cloth alone, with just as much of everything as they need or a part of it. */
function findReductions({ people, goods, price, cash }: typeof enough): ReductionReason[] | undefined {
  const { market, ...country } = game({ epoch: 3 }).getState();
  const resources: PerResource = { silver: 1000, food: 1000, cloth: 7 * goods };
  const prices: PerResource = { ...market.prices, cloth: 1, furniture: 1.25 * price };
  const result = simulateTick({
    ...country,
    nations: [],
    equippedIdeologies: [],
    buildings: { furniture_workshop: 10 },
    popStructure: { artisan: 30 * people, worker: 20 * people },
    population: 50 * people,
    classWealth: { artisan: 15 * cash, worker: 0, unemployed: 0 },
    resources,
    market: { ...market, prices },
  } as SimulationParams);
  return result.buildingFinancialData?.furniture_workshop?.reductionReasons;
}

it('names what keeps a building from working', () => {
  expect(findReductions(enough)).toEqual([]);
  expect(findReductions({ ...enough, people: 0.5 })).toMatchObject([{ label: '人员不足', factor: 0.5 }]);
  expect(findReductions({ ...enough, goods: 0.5 })).toMatchObject([{ label: '布料不足' }]);
  // At half the price the work stops altogether, hence a factor of 0, while half the people still
  // give 0.5.
  expect(findReductions({ ...enough, price: 0.5 })).toMatchObject([{ label: '利润不足', factor: 0 }]);
  expect(findReductions({ ...enough, cash: 0.5 })).toMatchObject([{ label: '现金流不足' }]);
});

it('runs the offices of the state from the treasury, untaxed', () => {
  const day = startDay({
    epoch: 3,
    buildings: { magistrate_office: 2 },
    officials: Array.from({ length: 6 }, (_, at) => official({ id: `off_${at}` })),
    popStructure: { scribe: 2 },
    population: 8,
    resources: { silver: 1000, papyrus: 10, brick: 10 },
    classWealth: {},
  });
  prepareJobs(day);
  runProduction(day);
  const books = day.buildingFinancialData.magistrate_office;
  expect(books?.actualMultiplier).toBeGreaterThan(0.9);
  // The state stands among the employers as _state, and 1 means that it paid the wages in full.
  expect(books?.wagePaidRatioByOwner).toEqual({ _state: 1 });
  expect(books?.businessTaxPaid).toBe(0);
  expect(day.stateBuildingSilverOutput).toBeGreaterThan(0);
  // Every change of the treasury has to pass through the audit, or the two would drift apart.
  expect(day.resources.silver).toBeCloseTo(1000 + day.audit.total);
});

it('counts the coins that a market takes among what it earns', () => {
  const day = startDay({
    epoch: 3,
    techsUnlocked: ['pottery'],
    buildings: { market: 1 },
    popStructure: { merchant: 10, worker: 10 },
    population: 20,
    resources: { silver: 1000, food: 100, brick: 100 },
    classWealth: { merchant: 1000 },
  });
  day.prices.brick = 20;
  prepareJobs(day);
  runProduction(day);
  expect(day.buildingFinancialData.market?.actualMultiplier).toBeGreaterThan(0.9);
});

it('fills the owners’ purse with the coins of an exchange, calls them no income and taxes none of them', () => {
  fixDice(0.5);
  const day = startDay({
    epoch: 7,
    buildings: { stock_exchange: 4 },
    popStructure: { scribe: 32, merchant: 16, capitalist: 8 },
    population: 56,
    resources: { silver: 1000, papyrus: 100, coffee: 100 },
    classWealth: { capitalist: 5000 },
  });
  prepareJobs(day);
  runProduction(day);
  const { ownerRevenue = 0, silverOutput = 0, businessTaxPaid } = day.buildingFinancialData.stock_exchange ?? {};
  expect(silverOutput).toBeGreaterThan(100);
  // The 3 % is taken from ownerRevenue alone; the coins in silverOutput stay out of it.
  expect(businessTaxPaid).toBeCloseTo(0.03 * ownerRevenue);
  expect(ownerRevenue).toBeCloseTo(day.classIncome.capitalist);
  // The purse gains both revenue and coins, less what the owners spent, whereas classIncome above
  // equals the revenue only.
  expect(day.wealth.capitalist - 5000).toBeCloseTo(ownerRevenue + silverOutput - day.classExpense.capitalist);
});

it('leaves the pay of its officials to the state’s payroll', () => {
  const day = startDay({
    epoch: 3,
    buildings: { town_hall: 1 },
    officials: Array.from({ length: 7 }, (_, at) => official({ id: `off_${at}` })),
    popStructure: {},
    population: 7,
    resources: { silver: 1000, brick: 10, papyrus: 10, delicacies: 10, fine_clothes: 10, culture: 10, science: 10 },
  });
  prepareJobs(day);
  runProduction(day);
  expect(day.buildingFinancialData.town_hall?.actualMultiplier).toBe(1);
  // Officials fill the posts here, and paySalary credits their pay in their own phase; a wages
  // entry in the audit would mean a second payment.
  expect(day.audit.toArray().map(({ reason }) => reason)).not.toContain('wages');
});

it('lets half the farmers, who own their farms, do a quarter of the work', () => {
  const work = (peasant: number): number => {
    const day = startDay({ buildings: { farm: 10 }, popStructure: { peasant }, population: peasant });
    prepareJobs(day);
    runProduction(day);
    return day.buildingFinancialData.farm?.actualMultiplier ?? 0;
  };
  // Fifteen of thirty farmers are half the staff, but a quarter of the full multiplier is
  // expected, not a half.
  expect(work(15)).toBeCloseTo(work(30) / 4);
});

it('stops those who can’t pay for their material, though they own the workshop', () => {
  // Stock and staff are the same in both runs; the artisans' silver is the one difference.
  const work = (silver: number): number => {
    const day = startDay({
      epoch: 2,
      buildings: { brickworks: 4 },
      popStructure: { artisan: 16 },
      population: 16,
      classWealth: { artisan: silver },
      resources: { wood: 100, stone: 100 },
    });
    prepareJobs(day);
    runProduction(day);
    return day.buildingFinancialData.brickworks?.actualMultiplier ?? 0;
  };
  expect(work(1000)).toBeGreaterThanOrEqual(1);
  expect(work(0)).toBe(0);
});

it('pays material and wages out of the purse, not out of the day’s sales', () => {
  const day = startDay({
    epoch: 2,
    buildings: { furniture_workshop: 10 },
    popStructure: { artisan: 30, worker: 20 },
    population: 50,
    classWealth: { artisan: 20 },
    resources: { cloth: 100, wood: 100, plank: 100 },
  });
  prepareJobs(day);
  runProduction(day);
  const { ownerRevenue, wagePaidRatioByOwner } = day.buildingFinancialData.furniture_workshop ?? {};
  // The revenue exceeds the 20 silver that the artisans began with, yet the wage ratio is 0: what
  // was sold today came too late to pay the workers.
  expect(ownerRevenue).toBeGreaterThan(20);
  expect(wagePaidRatioByOwner).toEqual({ artisan: 0 });
});

// With a trace of tools the mine is held to 3 %; with none at all, work by hand gives 20 %, so the
// emptier store yields more.
it.each([
  { tools: 0.01, share: 0.03 },
  { tools: 0, share: 0.2 },
])('lets miners work by hand only once the last tool is gone ($tools)', ({ tools, share }) => {
  const day = startDay({
    epoch: 1,
    techsUnlocked: TECHS.map((tech) => tech.id),
    buildings: { copper_mine: 10 },
    popStructure: { miner: 40, worker: 10, artisan: 10 },
    population: 60,
    resources: { tools },
  });
  prepareJobs(day);
  runProduction(day);
  // Divided by baseMultiplier, so that the share doesn't depend on how high the mine's own
  // multiplier stands.
  const { targetMultiplier = 0, baseMultiplier = 1 } = day.buildingFinancialData.copper_mine ?? {};
  expect(targetMultiplier / baseMultiplier).toBeCloseTo(share);
});

/** What the buildings make of their main product, and what the sheet says about it. */
function workUpgraded(
  id: BuildingId,
  count: number,
  levels: Record<number, number>,
  resources: PerResource,
  silver = 1e9,
): { made: number; missing: string[] } {
  fixDice(0.5);
  // Drops what earlier cases left in the tick caches before the next country is set up.
  clearTickCaches();
  const { jobs = {}, owner = 'peasant' } = BUILDINGS_BY_ID[id];
  // Ten thousand for each role, so that staff doesn't limit the work.
  const people = Object.fromEntries(Object.keys(jobs).map((role) => [role, 1e4]));
  const day = startDay({
    epoch: 9,
    techsUnlocked: TECHS.map((tech) => tech.id),
    buildings: { [id]: count },
    buildingUpgrades: { [id]: levels },
    popStructure: people,
    population: 1e4 * Object.keys(people).length,
    classWealth: { [owner]: silver },
    resources: { silver: 1e6, ...resources },
  });
  const [product] = Object.keys(BUILDINGS_BY_ID[id].output) as [ResourceId];
  // A high price keeps thin profit from limiting output, which leaves inputs and silver to decide.
  day.prices[product] = 1000;
  prepareJobs(day);
  runProduction(day);
  const { reductionReasons = [] } = day.buildingFinancialData[id] ?? {};
  return { made: day.supply[product] ?? 0, missing: reductionReasons.map(({ label }) => label) };
}

const plenty = { steel: 1e4, coal: 1e4, science: 1e4, tools: 1e4, wood: 1e4, fertilizer: 1e4 };
const makes = (id: BuildingId, level: number): number =>
  Object.values(getBuildingEffectiveConfig(BUILDINGS_BY_ID[id], level).output)[0] ?? 0;

// Each row gives the building, how many are upgraded to which level, the stocks that differ from
// plenty, how many of the 100 work at levels 0, 1 and 2, and the labels expected. A building short
// of an input falls back a level. Of the reed works 50 find tools; the other 50 would then need
// wood, so they make nothing.
it.each([
  ['are all served', 'farm', { 1: 10 }, {}, [90, 10, 0], []],
  ['have no tools', 'farm', { 1: 10 }, { tools: 0 }, [100, 0, 0], ['工具不足']],
  ['have tools for half of them', 'farm', { 1: 10 }, { tools: 0.2 }, [95, 5, 0], ['工具不足']],
  ['lack only what the highest level needs', 'farm', { 2: 10 }, { fertilizer: 0 }, [90, 10, 0], ['化肥不足']],
  ['have no power', 'factory', { 2: 1 }, { electricity: 0 }, [99, 1, 0], ['电力不足']],
  [
    'would fall back on an input that is missing too',
    'reed_works',
    { 1: 100 },
    { tools: 1.2, wood: 0 },
    [0, 50, 0],
    ['工具不足'],
  ],
] as [string, BuildingId, Record<number, number>, PerResource, number[], string[]][])(
  'lets the others go on when upgraded buildings %s',
  (_, id, levels, stocks, atWork, missing) => {
    // For [95, 5, 0] this is 95 times the plain output plus 5 times that of level 1.
    const expected = atWork.reduce((sum, count, level) => sum + count * makes(id, level), 0);
    // The row's stocks are spread last, so that a 0 replaces the plenty.
    const result = workUpgraded(id, 100, levels, { ...plenty, ...stocks });
    expect(result.made).toBeCloseTo(expected);
    expect(result.missing).toEqual(missing);
  },
);

it('lets farmers without a coin till their irrigated fields like plain ones', () => {
  // With tools in plenty but no silver, all hundred drop to level 0 and none stands idle.
  const result = workUpgraded('farm', 100, { 1: 100 }, plenty, 0);
  expect(result).toEqual({ made: expect.closeTo(100 * makes('farm', 0)), missing: ['银币不足'] });
});
