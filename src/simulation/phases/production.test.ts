import { expect, it } from 'vitest';
import type { PerResource } from '../../content/records';
import { startDay } from '../../testing/day';
import { game } from '../../testing/game';
import { official } from '../../testing/official';
import type { ReductionReason, SimulationParams } from '../contract';
import { simulateTick } from '../simulate-tick';
import { prepareJobs } from './job-slots';
import { runProduction } from './production';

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
  expect(books?.wagePaidRatioByOwner).toEqual({ _state: 1 });
  expect(books?.businessTaxPaid).toBe(0);
  expect(day.stateBuildingSilverOutput).toBeGreaterThan(0);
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

it('books the coins that an exchange takes as income of its owners', () => {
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
  const gain = day.wealth.capitalist - 5000;
  expect(gain).toBeGreaterThan(0);
  expect(day.classIncome.capitalist - day.classExpense.capitalist).toBeCloseTo(gain);
  expect(day.buildingFinancialData.stock_exchange?.ownerRevenue).toBeCloseTo(day.classIncome.capitalist);
});

it('does half the work of a farm with half the farmers', () => {
  const work = (peasant: number): number => {
    const day = startDay({ buildings: { farm: 10 }, popStructure: { peasant }, population: peasant });
    prepareJobs(day);
    runProduction(day);
    return day.buildingFinancialData.farm?.actualMultiplier ?? 0;
  };
  expect(work(15)).toBeCloseTo(work(30) / 2);
});

it('reaps no less from fields with a handful of fertilizer than from fields with none', () => {
  const work = (fertilizer: number): number => {
    const day = startDay({
      epoch: 7,
      techsUnlocked: ['synthetic_fertilizer'],
      buildings: { farm: 100 },
      buildingUpgrades: { farm: { 2: 100 } },
      popStructure: { peasant: 400 },
      population: 400,
      resources: { silver: 1000, wood: 1000, tools: 1000, fertilizer },
    });
    prepareJobs(day);
    runProduction(day);
    return day.buildingFinancialData.farm?.actualMultiplier ?? 0;
  };
  expect(work(0)).toBeGreaterThan(0);
  expect(work(0.1)).toBeCloseTo(work(0));
  expect(work(1000)).toBeGreaterThan(work(0));
});

it('lets penniless miners pay for their timber out of the stone they sell', () => {
  const day = startDay({
    buildings: { quarry: 4 },
    buildingUpgrades: { quarry: { 1: 4 } },
    popStructure: { miner: 12 },
    population: 12,
    classWealth: { miner: 0 },
    resources: { silver: 100, wood: 100 },
  });
  prepareJobs(day);
  runProduction(day);
  const books = day.buildingFinancialData.quarry;
  expect(books?.actualMultiplier).toBeGreaterThanOrEqual(1);
  expect(books?.productionCosts).toBeGreaterThan(0);
  expect(day.wealth.miner).toBeCloseTo(day.classIncome.miner - day.classExpense.miner);
});
