/*
 * Checks that a day comes out of the bridge whether the worker answers, dawdles, crashes or can't
 * be created. The worker's own module runs in this thread against a stubbed self, and its messages
 * pass through a queue that a test can hold back. Comparisons seed the dice before both
 * computations, since the two have to draw the same numbers. Fake timers let the time limit pass
 * at once.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { SimulationParams, SimulationResult } from '../simulation/contract';
import { simulateTick } from '../simulation/simulate-tick';
import { device } from '../testing/device';
import { seedDice } from '../testing/dice';
import { game } from '../testing/game';
import { getLoopMemory } from './current-memory';
import { prepareDay } from './day-input';
import { createSimulationBridge, createSimulationWorker } from './worker-bridge';

type Listener = (event: { data: unknown }) => void;

beforeEach(() => {
  vi.useFakeTimers();
  // Without this a second import of the worker module would come from the cache, and its code
  // would not run against the new self.
  vi.resetModules();
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  device();
  seedDice();
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});

/** The real worker in this thread. Messages are copied as between threads; answers wait while it is `slow`. */
async function startWorker() {
  const answers: unknown[] = [];
  const page: { onmessage?: Listener; onerror?: (event: { message: string }) => void } = {};
  const thread: { onmessage?: Listener; postMessage(message: unknown): void } = {
    postMessage: (message) => void answers.push(structuredClone(message)),
  };
  // Has to be in place before the import, because the module meets its global scope while it
  // loads.
  vi.stubGlobal('self', thread);
  await import('./simulation-worker');
  const control = { isSlow: false, received: 0 };
  const answer = (): void => {
    for (const data of answers.splice(0)) page.onmessage?.({ data });
  };
  // Object.assign returns page itself, so the handlers that the bridge sets on the worker are the
  // ones that answer calls.
  const worker = Object.assign(page, {
    terminate() {},
    postMessage(message: unknown) {
      control.received += 1;
      thread.onmessage?.({ data: structuredClone(message) });
      if (!control.isSlow) answer();
    },
  });
  const bridge = createSimulationBridge(() => worker as unknown as Worker);
  // What the worker posted while loading waits in the queue until the bridge has set its handlers.
  // Without the READY among it, the bridge would compute its days on the page.
  answer();
  return { bridge, control, answer, worker };
}

function nextDay(tick: number): SimulationParams {
  const store = game({ epoch: 3, population: 200, buildings: { farm: 20, lumber_camp: 5 }, daysElapsed: tick });
  return prepareDay(store, getLoopMemory(store)).params;
}

/** What a day decides, without how long it took. */
const read = ({ resources, popStructure, taxes, nations, market, logs }: SimulationResult) =>
  structuredClone({
    resources,
    popStructure,
    taxes,
    people: nations.map((one) => one.population),
    prices: market.prices,
    logs,
  });

it('brings the same day back as the page would have computed', async () => {
  const { bridge, control } = await startWorker();
  for (const tick of [40, 41, 42]) {
    const params = nextDay(tick);
    seedDice(tick);
    const there = await bridge.runSimulation(params);
    seedDice(tick);
    expect(read(there)).toEqual(read(simulateTick(params)));
  }
  // Equal results alone would not show where they were computed; three messages prove that no day
  // was done on the page.
  expect(control.received).toBe(3);
});

it('computes a day here when the worker takes too long, and builds on its late answer', async () => {
  const { bridge, control, answer } = await startWorker();
  await bridge.runSimulation(nextDay(40));
  control.isSlow = true;
  const late = bridge.runSimulation(nextDay(41));
  // After a quick first answer three times its duration is still below the minimum, so the limit
  // is 3000 ms and this step reaches it.
  await vi.advanceTimersByTimeAsync(3000);
  expect((await late).resources.food).toBeGreaterThan(0);
  // The next one doesn't wait for the worker again.
  expect((await bridge.runSimulation(nextDay(42))).resources.food).toBeGreaterThan(0);
  // Days 40 and 41 were sent, and day 42 was not, as the worker still owed an answer.
  expect(control.received).toBe(2);
  // Hands over day 41 after its request is gone: it settles nothing, but it frees the worker and
  // updates the base for the next changes.
  answer();
  control.isSlow = false;
  const params = nextDay(42);
  seedDice(42);
  const next = await bridge.runSimulation(params);
  seedDice(42);
  expect(read(next)).toEqual(read(simulateTick(params)));
});

it('loses no day when the worker crashes, and gives it up for good after three crashes', async () => {
  const { bridge, control, worker } = await startWorker();
  control.isSlow = true;
  const day = bridge.runSimulation(nextDay(40));
  // The answer is still held back, so the crash meets a request in flight.
  worker.onerror?.({ message: 'out of memory' });
  expect((await day).resources.food).toBeGreaterThan(0);
  const createWorker = vi.fn((): Worker => {
    throw new Error('no workers here');
  });
  // The crash above was failure 1, and visits 0 and 1 add failures 2 and 3. Visits 2 and 3 find
  // the worker disabled and don't try to create one, which leaves two calls.
  for (let visit = 0; visit < 4; visit += 1) {
    const next = createSimulationBridge(createWorker);
    expect((await next.runSimulation(nextDay(40 + visit))).resources.food).toBeGreaterThan(0);
  }
  expect(createWorker).toHaveBeenCalledTimes(2);
});

it("looks for the worker's script in the page's own folder when it can't be had from beside this one", () => {
  const asked: string[] = [];
  vi.stubGlobal('document', { baseURI: 'https://game.example/quorvane/' });
  vi.stubGlobal(
    'Worker',
    class {
      constructor(address: string | URL) {
        // Noted before the throw, so that the failed address is asked[0] and the second attempt
        // asked[1].
        asked.push(String(address));
        if (asked.length === 1) throw new Error('another origin');
      }
    },
  );
  expect(createSimulationWorker()).toBeDefined();
  expect(asked[1]).toMatch(/^https:\/\/game\.example\/quorvane\/assets\/simulation-worker/);
});
