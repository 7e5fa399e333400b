/*
 * Plays unrest day by day on a small state of 1000 people, without running the simulation. Each
 * test hands runUnrest a result made by hand, and a helper carries the outcome back into the store
 * so that the next day can build on it. The dice are seeded before each test, because several
 * tests expect exact numbers of people. The tests go from slow organisation and promises to
 * risings alone, with others, and in support of rebels who are already at war.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { OrganizationStage, PromiseGoal, PromiseTask } from '../government/records';
import type { SimulationResult } from '../simulation/contract';
import type { GameStore } from '../state/game-store';
import { seedDice } from '../testing/dice';
import { game } from '../testing/game';
import { nation } from '../testing/nation';
import type { DayApplication } from './application';
import { runUnrest } from './unrest';

beforeEach(() => seedDice());
afterEach(() => vi.restoreAllMocks());

/** Hungry peasants and miners, and clerics who want for nothing. */
const MISERY = {
  classApproval: { peasant: 10, miner: 15, cleric: 80 },
  classInfluence: { peasant: 400, miner: 300, cleric: 300 },
  totalInfluence: 1000,
  stability: 40,
  needsShortages: { peasant: [{ resource: 'food', reason: 'outOfStock' }] },
  classIncome: { peasant: 400, miner: 900, cleric: 900 },
  classExpense: {},
  modifiers: {},
  mechanicEffects: { crisisImmunities: [] },
  effectiveTaxModifier: 1,
} as unknown as SimulationResult;

/**
 * Made on day 0 and due on day 120, so a promise that isn't met has 30 days left on day 90. The
 * goal is spread last and brings the fields that differ by type.
 */
const promise = (id: string, goal: PromiseGoal): PromiseTask =>
  ({
    id,
    stratumKey: 'peasant',
    stratumName: '自耕农',
    phase: 'achieving',
    createdDay: 0,
    achieveDeadline: 120,
    maintainDuration: 60,
    maintainEndDay: null,
    failurePenalty: { organization: 50 },
    description: id,
    ...goal,
  }) as PromiseTask;

function live(store: GameStore, day: number, result = MISERY): string[] {
  const before = store.getState();
  // The resources get a copy of their own, because the day may change them in place and the state
  // in the store must stay as it was.
  const next = { ...before, resources: { ...before.resources } };
  const logs: string[] = [];
  runUnrest({
    day,
    store,
    result,
    game: before,
    next,
    resources: next.resources,
    ledger: [],
    logs,
    dialogs: [],
  } as unknown as DayApplication);
  // Only these six fields live on into the next day. Anything else that the day changes in its
  // copy, such as silver, is dropped, so a test that needs another field must add it here.
  const { army, popStructure, population, nations, rebellionStates, promiseTasks } = next;
  store.set({ army, popStructure, population, nations, rebellionStates, promiseTasks });
  return logs;
}

it('lets an unhappy stratum organise, hold the government to its word, and rise with others', () => {
  const store = game({
    epoch: 2,
    difficulty: 'normal',
    population: 1000,
    popStructure: { peasant: 500, miner: 300, cleric: 200 },
    promiseTasks: [
      promise('kept', { type: 'lower_price', targetResource: 'food', currentPrice: 200, targetPrice: 100 }),
      promise('broken', { type: 'approval', currentApproval: 10, targetApproval: 50 }),
    ],
  });
  // Sets keep the order in which values first came in. Comparing the list of stages therefore
  // checks their sequence too, however long each one lasts.
  const stages = new Set<OrganizationStage | undefined>();
  const demands = new Set<string>();
  const logs: string[] = [];
  for (let day = 1; day <= 400; day += 1) {
    logs.push(...live(store, day));
    const { rebellionStates, popStructure, population, nations } = store.getState();
    stages.add(rebellionStates.peasant?.stage);
    for (const { type } of rebellionStates.peasant?.activeDemands ?? []) demands.add(type);
    const atHome = Object.values(popStructure).reduce((sum, people) => sum + people, 0);
    const rebels = nations.reduce((sum, nation) => sum + (nation.isRebelNation ? (nation.population ?? 0) : 0), 0);
    // Holds on each day: the population is the sum of the strata, and whoever is missing at home
    // lives in a rebel nation. Risings move people but lose none of the 1000.
    expect([population, atHome + rebels]).toEqual([atHome, 1000]);
  }
  expect([...stages]).toEqual(['peaceful', 'grumbling', 'mobilizing', 'radicalizing', 'uprising']);
  expect([...demands]).toContain('grievance_basic_shortage');
  for (const token of ['[承诺兑现]', '[承诺违背]', '[叛乱爆发]', '[联合叛乱]']) {
    expect(logs.some((line) => line.startsWith(token))).toBe(true);
  }
  // Compares the whole list, so within 400 days there is exactly one reminder, for the promise
  // that is later broken and none for the other.
  expect(logs.filter((line) => line.startsWith('[承诺提醒]'))).toEqual([
    '[承诺提醒] 你对自耕农的承诺还有 30 天到期，目标尚未达成：broken。',
  ]);
});

it('loses the units whose soldiers have risen', () => {
  // Soldiers start at 99.9 so that one day is enough for them to rise, while the approval of 80
  // keeps peasants and clerics out of it.
  const store = game({
    epoch: 2,
    difficulty: 'normal',
    population: 1000,
    popStructure: { peasant: 500, soldier: 300, cleric: 200 },
    army: { militia: 300 },
    rebellionStates: { soldier: { organization: 99.9, stage: 'radicalizing' } } as never,
  });
  const result = {
    ...MISERY,
    classApproval: { peasant: 80, soldier: 5, cleric: 80 },
    classInfluence: { peasant: 300, soldier: 500, cleric: 200 },
    needsShortages: {},
  } as unknown as SimulationResult;
  live(store, 1, result);
  const { army, popStructure } = store.getState();
  expect(popStructure.soldier).toBeLessThan(300);
  // The 300 militia shrink along with the 300 soldiers: after the rising the army is just one unit
  // larger than the number of soldiers who stayed.
  expect(army.militia).toBe((popStructure.soldier ?? 0) + 1);
});

it('sees a few of a stratum leave that is too weak to rise', () => {
  const store = game({
    epoch: 2,
    difficulty: 'normal',
    population: 1000,
    popStructure: { peasant: 100, miner: 300, cleric: 600 },
    rulingCoalition: ['peasant'],
    rebellionStates: { peasant: { organization: 99.99, stage: 'uprising' } } as never,
  });
  // Peasants hold 50 of 1000 influence, a mere 5 percent, though they are as well organised as
  // those who rise in the other tests.
  const result = { ...MISERY, classInfluence: { peasant: 50, miner: 0, cleric: 950 } } as unknown as SimulationResult;
  live(store, 1, result);
  const { popStructure, rebellionStates } = store.getState();
  // Five of the 100 leave, and organisation falls back to 75 instead of the 50 that follows a
  // rising.
  expect(popStructure.peasant).toBe(95);
  expect(rebellionStates.peasant).toMatchObject({ organization: 75, organizationPaused: 0 });
});

// The miners' organisation before and after the day decides the case: at 40 they stay out and keep
// their 40, at 80 they are drawn in and drop to 50. Their pause of 10 runs down to 9 either way.
it.each([
  ['alone', 40, 40],
  ['with others', 80, 50],
])('lets a stratum that rose %s organise on without a rest, and ends no pause that was bought', (_, before, after) => {
  const store = game({
    epoch: 2,
    difficulty: 'normal',
    population: 1000,
    popStructure: { peasant: 500, miner: 300, cleric: 200 },
    rebellionStates: {
      peasant: { organization: 99.99 },
      miner: { organization: before, organizationPaused: 10 },
    } as never,
  });
  live(store, 1);
  expect(store.getState().rebellionStates).toMatchObject({
    peasant: { organization: 50, organizationPaused: 0 },
    miner: { organization: after, organizationPaused: 9 },
  });
});

it('lets strata that lose patience on the same day rise together, and the second once more alone', () => {
  const angry = { organization: 99.99, stage: 'uprising' };
  const store = game({
    epoch: 2,
    difficulty: 'normal',
    population: 1000,
    popStructure: { peasant: 500, miner: 300, cleric: 200 },
    rebellionStates: { peasant: angry, miner: angry } as never,
  });
  live(store, 1);
  const { nations, population } = store.getState();
  // Seven of ten peasants and miners have gone, then four of five miners who were left.
  const rebels = nations.filter(({ isRebelNation }) => isRebelNation);
  // The order matters: the joint government is founded first, the miners' own one after it.
  expect(rebels.map(({ name }) => name)).toEqual(['自耕农与矿工联合政府', '矿工叛乱政府']);
  // Of 800 peasants and miners 560 go, leaving 150 peasants, 90 miners and 200 clerics, which
  // makes 440. The second rising takes 72 of the 90 miners.
  expect(population).toBe(440 - 72);
});

// The joint rising brings 560 people and 900 silver, so 100 becomes 660 and 1000 becomes 1900.
// When the miners are at 99.99 themselves, they rise again and bring 72 people and 600 silver
// more.
it.each([
  ['together', 80, { population: 660, wealth: 1900, baseWealth: 1600 }],
  ['together and then alone', 99.99, { population: 732, wealth: 2500, baseWealth: 2500 }],
])('brings people and silver to rebels at war from strata that rise %s', (_, miner, expected) => {
  const rebels = nation({
    isRebelNation: true,
    isAtWar: true,
    rebellionStratum: 'miner',
    population: 100,
    wealth: 1000,
    economyTraits: { resourceBias: {}, basePopulation: 100, baseWealth: 700 },
  });
  const store = game({
    epoch: 2,
    difficulty: 'normal',
    population: 1000,
    popStructure: { peasant: 500, miner: 300, cleric: 200 },
    classWealth: { peasant: 1000, miner: 2000 },
    nations: [rebels],
    rebellionStates: { peasant: { organization: 99.99 }, miner: { organization: miner } } as never,
  });
  live(store, 1);
  const { nations } = store.getState();
  // No new nation is founded: the miners' rebels, already at war, take in both risings.
  expect(nations).toHaveLength(1);
  const { population, wealth } = expected;
  expect(nations[0]).toMatchObject({
    population,
    wealth,
    economyTraits: { basePopulation: population, baseWealth: expected.baseWealth },
  });
});
