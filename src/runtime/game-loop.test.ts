/*
 * Runs the game loop on a store with fake timers for the clock and a hand-driven bridge that
 * computes the days. The helper start builds the country and collects each requested day, which
 * stays pending until the test lets it arrive or fail. In between, the test acts as the player: it
 * changes the store, loads another game or pauses, then checks what the arriving day leaves
 * standing. Each test stops its loop at the end.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { IDEOLOGIES } from '../ideology/catalogue';
import { getCurrentLevel } from '../ideology/effects';
import { ideologyEventBus } from '../ideology/event-bus';
import type { SimulationParams, SimulationResult } from '../simulation/contract';
import { simulateTick } from '../simulation/simulate-tick';
import { playLoadedGame } from '../state/load-game';
import { restoreGame } from '../state/restore-game';
import { seedDice } from '../testing/dice';
import { game } from '../testing/game';
import { nation } from '../testing/nation';
import { createCorps } from '../war/corps';
import { analyzeFront, setFrontAnalysisTick } from '../war/front-analysis';
import { createWarFront } from '../war/fronts';
import { startGameLoop } from './game-loop';
import type { SimulationBridge } from './worker-bridge';

beforeEach(() => {
  vi.useFakeTimers();
  seedDice();
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/** A country whose days are computed elsewhere and come back when the test says so. */
function start() {
  const rome = nation({ id: 'rome', name: '罗马', relation: 60 });
  const store = game({
    population: 100,
    popStructure: { peasant: 80, unemployed: 20 },
    buildings: { farm: 10 },
    nations: [rome, nation({ id: 'troy', isAnnexed: true, population: 0 })],
    resources: { silver: 5000, food: 5000 },
    isPaused: false,
  });
  const days: { params: SimulationParams; arrive(): Promise<void>; fail(): Promise<void> }[] = [];
  let bridges = 0;
  let closed = 0;
  const createBridge = (): SimulationBridge => {
    bridges += 1;
    return {
      close: () => {
        closed += 1;
      },
      runSimulation: (params) =>
        new Promise<SimulationResult>((resolve, reject) => {
          // Settling the promise alone isn't enough: the loop handles the result afterwards, so
          // these waits let it finish before the test looks at the store.
          const settle = async (end: () => void) => {
            end();
            // The first day waits for its script.
            await vi.dynamicImportSettled();
            await vi.advanceTimersByTimeAsync(0);
          };
          days.push({
            params,
            // The day is computed on arrival, from the params handed over when it was asked for;
            // what the player does meanwhile has to be merged by the loop.
            arrive: () => settle(() => resolve(simulateTick(params))),
            fail: () => settle(() => reject(new Error('kaputt'))),
          });
        }),
    };
  };
  const stop = startGameLoop(store, createBridge);
  const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);
  return { store, days, pass, stop, count: () => ({ bridges, closed }) };
}

it('computes each day once, and keeps what the player does meanwhile', async () => {
  const { store, days, pass, stop } = start();
  await pass(1);
  store.setGameSpeed(2);
  store.setIsPaused(true);
  store.setIsPaused(false);
  await pass(5);
  // Neither the new speed nor the pause and restart may ask for the same day again while it is
  // pending.
  expect(days).toHaveLength(1);

  // What the day brings without the player's changes, as a measure for the merged result.
  const plain = simulateTick(days[0]!.params);
  store.setResources((stocks) => ({ ...stocks, silver: (stocks.silver ?? 0) - 1000 }));
  store.setBuildings((buildings) => ({ ...buildings, lumber_camp: 1 }));
  store.setNations((nations) =>
    nations.map((one) => (one.id === 'rome' ? { ...one, relation: 85, treaties: [{ type: 'open_market' }] } : one)),
  );
  store.setStability((stability) => stability - 10);
  store.setMerchantState((state) => ({ ...state, merchantAssignments: { rome: 2, troy: 3 } }));
  await days[0]!.arrive();
  const { daysElapsed, resources, buildings, nations, merchantState, stability } = store.getState();
  expect(daysElapsed).toBe(1);
  expect(buildings.lumber_camp).toBe(1);
  expect(nations[0]).toMatchObject({ id: 'rome', treaties: [{ type: 'open_market' }] });
  expect(nations[0]!.relation).toBeGreaterThan(80);
  // Had the day simply overwritten the treasury, silver would stand at the plain result. The 1000
  // spent must come off on top, with 100 left as room for other differences; stability likewise
  // must keep more than 5 of the 10 lost.
  expect(resources.silver).toBeLessThan((plain.resources.silver ?? 0) - 900);
  expect(stability).toBeLessThan(plain.stability - 5);
  // The annexed troy loses its three merchants when the day is written; those in rome stay.
  expect(merchantState.merchantAssignments).toEqual({ rome: 2 });

  // The first idea of the country has stopped the clock.
  store.setIsPaused(false);
  await pass(0.5);
  expect(days.map(({ params }) => params.tick)).toEqual([0, 1]);
  stop();
});

it("never writes one country's day into another", async () => {
  const { store, days, pass, stop, count } = start();
  await pass(1);
  const front = createWarFront('player', 'rome', 0);
  // Fills the front analysis for day 500 with 9 militia. The loaded country stands on day 500 too,
  // so the day number alone can't show that these figures belong to another country; the last
  // check expects 0 units.
  setFrontAnalysisTick(500);
  analyzeFront(front, [{ ...createCorps('甲'), units: { militia: 9 } }]);
  store.replaceGame({ daysElapsed: 500, isPaused: false, classWealthHistory: { peasant: [7] } });
  const loaded = store.getState();
  await days[0]!.arrive();
  // Asks for the very same state object: the late day may not write at all, not even equal values.
  expect(store.getState()).toBe(loaded);
  await pass(1);
  expect(count()).toEqual({ bridges: 2, closed: 1 });
  expect(days[1]!.params).toMatchObject({ tick: 500, classWealthHistory: { peasant: [7] } });
  expect(analyzeFront(front).summary.playerUnits).toBe(0);
  stop();
});

it('lets the ideologies of a loaded country answer what the player does before its first day', async () => {
  const { store, days, pass, stop } = start();
  // Takes whichever ideology answers this event at level 5, the level that the loaded country is
  // given below, so the test depends on no particular one.
  const ideology = IDEOLOGIES.find((one) =>
    getCurrentLevel({ ...one, level: 5 })?.onEvents?.some(({ event }) => event === 'on_tech_unlock'),
  );
  if (!ideology) throw new Error('no ideology cares for knowledge');
  const { id } = ideology;
  store.replaceGame({ equippedIdeologies: [id], ideologyCollection: [{ id, level: 5 }], isPaused: true });
  // Sent while the game is paused and before any day has run; the answer reaches the log once the
  // first day has arrived.
  ideologyEventBus.emit('on_tech_unlock', {}, 0);
  store.setIsPaused(false);
  await pass(1);
  await days[0]!.arrive();
  expect(store.getState().logs.join()).toContain(`🔮 [${ideology.name}] 解锁科技触发`);
  stop();
});

it('stops and says so when a day fails, and can go on', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const { store, days, pass, stop } = start();
  await pass(1);
  const { resources } = store.getState();
  await days[0]!.fail();
  // A failed day counts for nothing: the day number and the stocks stay, and the pause keeps the
  // loop from asking again until the player resumes.
  expect(store.getState()).toMatchObject({ daysElapsed: 0, isPaused: true, resources });
  expect(store.getState().logs[0]).toContain('游戏已暂停');
  await pass(5);
  expect(days).toHaveLength(1);
  store.setIsPaused(false);
  await pass(1);
  await days[1]!.arrive();
  expect(store.getState().daysElapsed).toBe(1);
  stop();
});

it('shows homes and places before the first day, of a loaded game too', async () => {
  const { store, days, pass, stop } = start();
  const read = () => {
    const { maxPop, jobsAvailable, buildingJobsRequired } = store.getState();
    return { maxPop, jobsAvailable, buildingJobsRequired };
  };
  // Read before any timer has moved, so these figures can't come from a simulated day.
  const counted = read();
  expect(counted.jobsAvailable.peasant).toBeGreaterThan(0);
  await pass(1);
  await days[0]?.arrive();
  expect(read()).toEqual(counted);
  playLoadedGame(store, restoreGame({ buildings: { farm: 20 }, popStructure: { peasant: 50 }, population: 50 }));
  // 20 farms instead of 10 offer twice the places, and no time passes between loading and reading.
  expect(read().jobsAvailable.peasant).toBe(2 * (counted.jobsAvailable.peasant ?? 0));
  stop();
});
