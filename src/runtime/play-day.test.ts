/*
 * Plays whole days through the real simulation and compares the resulting states. Dice are seeded
 * and clocks frozen, so two runs may differ only through the game itself or through something left
 * behind between games. The tests cover repeatability, leaving old state untouched, and going on
 * after a save and load.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { replaceClock } from '../platform/clock';
import { replaceBudgetClock } from '../simulation/tick-scheduler';
import { compactSavePayload } from '../state/compaction';
import type { GameState } from '../state/game-state';
import { restoreGame } from '../state/restore-game';
import { buildSavePayload } from '../state/save-format';
import { seedDice } from '../testing/dice';
import { game } from '../testing/game';
import { playDay } from './play-day';

beforeEach(() => {
  // Both clocks stand still, so no result can hang on how fast the machine runs.
  replaceClock(() => 0);
  replaceBudgetClock(() => 0);
});
afterEach(() => {
  // The live clocks must come back, since the replacements outlast a single test.
  replaceClock(() => Date.now());
  replaceBudgetClock(() => performance.now());
  vi.restoreAllMocks();
});

function play(epoch: number, days: number): GameState {
  // Seeding comes before the store is built, so dice thrown while setting up repeat as well.
  seedDice(7);
  const store = game({
    epoch,
    population: 400,
    popStructure: { peasant: 300, merchant: 20, unemployed: 80 },
    buildings: { farm: 30, lumber_camp: 10, trading_post: 5 },
    resources: { silver: 50_000, food: 20_000 },
  });
  store.setNations((nations) => nations.map((nation) => ({ ...nation, discovered: true })));
  for (let day = 0; day < days; day += 1) playDay(store);
  return store.getState();
}

it('gives the same country for the same dice, whatever was played before', () => {
  const first = play(3, 45);
  // A game of another epoch in between would expose anything kept outside the store that leaks
  // into the next one.
  play(6, 15);
  const again = play(3, 45);
  expect(again.nations).toEqual(first.nations);
  expect(again.resources).toEqual(first.resources);
  expect(again.market).toEqual(first.market);
  expect(again.classWealth).toEqual(first.classWealth);
  expect(again.militaryCorps).toEqual(first.militaryCorps);
});

it('leaves the nations of the day before as they were', () => {
  seedDice(3);
  const store = game({ epoch: 3, population: 400, popStructure: { peasant: 400 }, buildings: { farm: 30 } });
  store.setNations((nations) =>
    nations.map((nation, at) => ({ ...nation, discovered: true, isAtWar: at < 3, warStartDay: 0 })),
  );
  for (let day = 0; day < 12; day += 1) {
    const { nations } = store.getState();
    // The clone is needed because a day that wrote into the old objects would change the held
    // reference too, and comparing it with itself would prove nothing.
    const before = structuredClone(nations);
    playDay(store);
    expect(nations).toEqual(before);
  }
});

it('goes on after a load as it would have gone on without', () => {
  seedDice(5);
  const store = game({
    epoch: 3,
    population: 400,
    popStructure: { peasant: 300, merchant: 20, unemployed: 80 },
    buildings: { farm: 30, lumber_camp: 10, trading_post: 5 },
    resources: { silver: 50_000, food: 20_000 },
  });
  for (let day = 0; day < 40; day += 1) playDay(store);
  // A tax change three days before saving leaves a shock that is still fading, which the save has
  // to carry.
  store.setTaxPolicies((policies) => ({ ...policies, headTaxRates: { ...policies.headTaxRates, peasant: 6 } }));
  for (let day = 0; day < 3; day += 1) playDay(store);

  const text = JSON.stringify(compactSavePayload(buildSavePayload(store.getState(), { source: 'manual' })));
  const loaded = game(restoreGame(JSON.parse(text)));
  // A nation without metrics yields an empty list, which flatMap drops.
  const readOutput = ({ nations }: GameState) => nations.flatMap((one) => (one.aiEconomyMetrics && one.gdp) ?? []);
  expect(readOutput(store.getState()).length).toBeGreaterThan(0);
  // The loaded game may list more outputs than the running one, but must not lack one.
  expect(readOutput(loaded.getState())).toEqual(expect.arrayContaining(readOutput(store.getState())));
  for (const country of [loaded, store]) {
    // Seeded anew for each country, or the second would go on with the dice the first had left.
    seedDice(9);
    playDay(country);
  }
  const { economicIndicators, taxShock, classApproval, popStructure } = store.getState();
  const after = loaded.getState();
  expect(taxShock.peasant).toBeGreaterThan(1);
  expect(after.taxShock.peasant).toBeCloseTo(taxShock.peasant ?? 0, 1);
  expect(after.classApproval.peasant).toBeCloseTo(classApproval.peasant ?? 0, 1);
  expect(after.economicIndicators.ppi.index / economicIndicators.ppi.index).toBeCloseTo(1, 2);
  expect(after.popStructure).toEqual(popStructure);
});
