/// <reference lib="webworker" />

import type { SimulationResult } from '../simulation/contract';
import { simulateTick } from '../simulation/simulate-tick';
import { computeResultDelta, FULL_DAY_PERIOD, stripPayloadForTransfer } from './result-transfer';
import type { FromSimulationWorker, ToSimulationWorker } from './worker-messages';

// The day in a thread of its own. Everything that it needs comes with each message.

const host = self as unknown as DedicatedWorkerGlobalScope;
const reply = (message: FromSimulationWorker): void => host.postMessage(message);

// As in the page, a player's console holds what went wrong and nothing else.
console.warn = () => {};

let days = 0;
let last: SimulationResult | null = null;

host.onmessage = ({ data: { id, payload } }: MessageEvent<ToSimulationWorker>): void => {
  try {
    const isFull = days % (FULL_DAY_PERIOD * Math.max(1, payload._gameSpeed ?? 1)) === 0;
    payload._isFullTick = isFull;
    const result = simulateTick(payload);
    const reduced = stripPayloadForTransfer(result, isFull);
    days += 1;
    const delta = computeResultDelta(reduced, last);
    last = reduced;
    reply({ type: 'RESULT', id, payload: delta ? { ...delta, _isDelta: true } : { ...reduced, _isDelta: false } });
  } catch (error) {
    const thrown = error instanceof Error ? (error.cause ?? error) : error;
    const message = thrown instanceof Error ? thrown.message : 'Unknown simulation error';
    reply({ type: 'ERROR', id, error: message, report: error instanceof Error ? error.message : message });
  }
};

reply({ type: 'READY' });
