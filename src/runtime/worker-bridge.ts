/*
 * Runs days in a worker, one at a time, and falls back to the page whenever the worker is absent,
 * not ready, busy, late or broken. A request posted to the worker ends by its answer, its time
 * limit or a failure, and the latter two compute the same day here. Answers may hold changes
 * alone, so the bridge keeps the last whole result and lays them over it. Failures are counted in
 * storage across starts until a READY sets the count back.
 */
import { reportWarning } from '../platform/analytics';
import { appendCrashHistory, describeFailure, storeCrashRecord } from '../platform/crash-log';
import { loadLater } from '../platform/load-ahead';
import { readStored, writeStored } from '../platform/storage';
import type { SimulationParams, SimulationResult } from '../simulation/contract';
import { FULL_DAY_PERIOD, stripPayloadForTransfer } from './result-transfer';
import workerAddress from './simulation-worker?worker&url';
import type { FromSimulationWorker, ToSimulationWorker } from './worker-messages';

export const WORKER_FAIL_COUNT_KEY = 'qel_worker_fail_count';
export const WORKER_DISABLED_KEY = 'qel_worker_disabled';
export const WORKER_FAILURE_LIMIT = 3;
const MIN_TIMEOUT_MS = 3000;
const MAX_TIMEOUT_MS = 15_000;

/** A page with a worker does without the rules at first. */
const loadRules = loadLater(() => import('../simulation/simulate-tick'));

/** Lets a day be computed elsewhere while the page goes on, or here when there is no elsewhere. */
export interface SimulationBridge {
  /**
   * With `here` true the day is computed on the page even if the worker is free.
   */
  runSimulation(params: SimulationParams, here?: boolean): Promise<SimulationResult>;
  close(): void;
}

/**
 * The one day that the worker is asked for. Its `fail` doesn't reject the caller's promise but has
 * the day computed on the page.
 */
interface Request {
  id: number;
  settle(result: SimulationResult): void;
  fail(error: Error): void;
  timer: ReturnType<typeof setTimeout>;
}

export function isWorkerDisabled(): boolean {
  return readStored(WORKER_DISABLED_KEY) === 'true';
}

/** After three failures in a row the game computes its days on the page for good. */
export function recordWorkerFailure(): number {
  // A missing or unreadable count gives 0, so this failure becomes the first.
  const count = (Number(readStored(WORKER_FAIL_COUNT_KEY)) || 0) + 1;
  writeStored(WORKER_FAIL_COUNT_KEY, String(count));
  if (count >= WORKER_FAILURE_LIMIT) {
    writeStored(WORKER_DISABLED_KEY, 'true');
    console.warn(`[SimulationWorker] Circuit breaker: disabled after ${count} consecutive failures`);
  }
  return count;
}

/**
 * Sets back the count alone; a worker that is already disabled stays so.
 */
export function resetWorkerFailures(): void {
  writeStored(WORKER_FAIL_COUNT_KEY, '0');
}

type WorkerEvent = 'worker_ready' | 'worker_crash' | 'worker_create_fail' | 'worker_circuit_broken';

/** The next start can tell how the worker fared in this one. */
function recordWorkerEvent(type: WorkerEvent, message: string, failCount?: number): void {
  const baseURI = typeof document === 'undefined' ? '' : document.baseURI;
  const record = { ...describeFailure(type, message), importMetaUrl: import.meta.url, baseURI, failCount };
  if (type === 'worker_ready') appendCrashHistory(record);
  else storeCrashRecord(record);
}

/** Its script lies beside this one; after an update over the air the page may find it only in its own folder. */
export function createSimulationWorker(): Worker {
  const options: WorkerOptions = { type: 'module' };
  try {
    // The second address is tried if the constructor itself throws. A script that fails while
    // loading reports through onerror instead and counts as a crash.
    return new Worker(workerAddress, options);
  } catch {
    const places = `importMetaUrl=${import.meta.url} | baseURI=${document.baseURI}`;
    const worker = new Worker(new URL(`assets/${workerAddress.split('/').at(-1)}`, document.baseURI), options);
    reportWarning(`WorkerOTAPathOK: primary failed but fallback succeeded | ${places}`);
    return worker;
  }
}

export function createSimulationBridge(createWorker: () => Worker = createSimulationWorker): SimulationBridge {
  let worker: Worker | null = null;
  let isReady = false;
  let inFlight: Request | null = null;
  /** A day that took too long is still being computed there: until it comes back there is no use in sending more. */
  let isLate = false;
  // The base for the worker's changes. Days computed on the page don't touch it, since the
  // worker's next changes refer to the worker's own last result.
  let lastFull: SimulationResult | null = null;
  let lastDuration = 1000;
  let nextId = 1;
  let daysHere = 0;

  async function runHere(params: SimulationParams): Promise<SimulationResult> {
    const { simulateTick } = await loadRules();
    // The first day here is a full one, as 0 % FULL_DAY_PERIOD is 0, and then one in each period.
    // The wish is written into the caller's params.
    const isFull = daysHere % FULL_DAY_PERIOD === 0;
    daysHere += 1;
    params._isFullTick = isFull;
    return stripPayloadForTransfer(simulateTick(params), isFull);
  }

  function dropWorker(type: 'worker_crash' | 'worker_create_fail', reason: string): void {
    const count = recordWorkerFailure();
    const what = type === 'worker_crash' ? 'Worker crashed' : 'Worker creation failed';
    recordWorkerEvent(type, `${what} (fail #${count}): ${reason}`, count);
    reportWarning(`WorkerError: ${reason}`);
    worker?.terminate();
    worker = null;
    isReady = false;
    const request = inFlight;
    // Cleared before the request fails, and its timer too, so that the time limit can't take over
    // a day that has already been handed to the page.
    inFlight = null;
    if (!request) return;
    clearTimeout(request.timer);
    request.fail(new Error(reason));
  }

  function receive(message: FromSimulationWorker): void {
    if (message.type === 'READY') {
      isReady = true;
      resetWorkerFailures();
      recordWorkerEvent('worker_ready', 'Worker initialized successfully');
      return;
    }
    // An ERROR frees the worker just as a RESULT does: either way it has finished the day it was
    // busy with.
    isLate = false;
    if (message.type === 'RESULT') {
      // Fields that a delta leaves out come from the last whole result. Without such a result the
      // payload is taken as whole.
      const { payload } = message;
      // A late answer settles no request, but the worker's next changes build on it.
      lastFull = payload._isDelta && lastFull ? { ...lastFull, ...payload } : (payload as SimulationResult);
    }
    // After a timeout inFlight is null or belongs to a newer day, so the old id doesn't match and
    // the answer can't settle the wrong request.
    if (inFlight?.id !== message.id) return;
    const request = inFlight;
    inFlight = null;
    clearTimeout(request.timer);
    if (message.type === 'RESULT') request.settle(lastFull as SimulationResult);
    else request.fail(new Error(message.report));
  }

  function start(): void {
    if (isWorkerDisabled()) {
      recordWorkerEvent('worker_circuit_broken', 'Worker disabled by circuit breaker, using main thread');
      return;
    }
    try {
      worker = createWorker();
      worker.onmessage = ({ data }: MessageEvent<FromSimulationWorker>) => receive(data);
      worker.onerror = (event) => dropWorker('worker_crash', event.message || 'unknown');
    } catch (error) {
      dropWorker('worker_create_fail', error instanceof Error ? error.message : 'unknown');
    }
  }
  start();

  return {
    runSimulation(params, here = false) {
      const target = worker;
      // Days that come while another is in flight are computed here rather than queued.
      if (here || !target || !isReady || inFlight || isLate) return runHere(params);
      return new Promise((resolve) => {
        const id = nextId;
        nextId += 1;
        const posted = performance.now();
        // Three times the last duration, kept within 3 and 15 seconds: 1000 ms give 3000, 2000
        // give 6000, and 6000 give 15000 instead of 18000.
        const limit = Math.min(MAX_TIMEOUT_MS, Math.max(MIN_TIMEOUT_MS, 3 * lastDuration));
        const takeOver = (why: string): void => {
          inFlight = null;
          reportWarning(why);
          resolve(runHere(params));
        };
        const timer = setTimeout(() => {
          // Set for the timeout alone, because there the worker is still alive and will answer
          // later.
          isLate = true;
          takeOver(`WorkerTimeout: simulation exceeded ${limit}ms`);
        }, limit);
        inFlight = {
          id,
          timer,
          settle(result) {
            // Measured from posting to answer, so the copying of messages and the waiting count as
            // well.
            lastDuration = Math.max(500, performance.now() - posted);
            resolve(result);
          },
          fail: (error) => takeOver(`WorkerError: ${error.message}`),
        };
        try {
          target.postMessage({ id, payload: params } satisfies ToSimulationWorker);
        } catch (error) {
          // The worker never got this day. A timer left running would mark it as late and hold
          // back further days for an answer that can't come.
          clearTimeout(timer);
          takeOver(`WorkerPostMessageError: ${error instanceof Error ? error.message : error}`);
        }
      });
    },

    // Later days are still computed, on the page. The timer is cleared so that a day in flight
    // doesn't start there after closing.
    close() {
      worker?.terminate();
      worker = null;
      isReady = false;
      if (inFlight) clearTimeout(inFlight.timer);
      inFlight = null;
    },
  };
}
