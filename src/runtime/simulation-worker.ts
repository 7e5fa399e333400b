/// <reference lib="webworker" />

import type { SimulationResult } from '../simulation/contract';
import { simulateTick } from '../simulation/simulate-tick';
import { computeResultDelta, reduceResult } from './result-transfer';
import type { FromSimulationWorker, ToSimulationWorker } from './worker-messages';

// The day in a thread of its own. Everything that it needs comes with each message.

const host = self as unknown as DedicatedWorkerGlobalScope;
const reply = (message: FromSimulationWorker): void => host.postMessage(message);

let days = 0;
let interval = 10;
let isDebugging = false;
let last: SimulationResult | null = null;

host.onmessage = ({ data: message }: MessageEvent<ToSimulationWorker>): void => {
  if (message.type === 'PING') reply({ type: 'PONG' });
  else if (message.type === 'SET_DEBUG') isDebugging = message.payload.enabled === true;
  else if (message.type === 'SET_UI_INTERVAL') setInterval(message.payload.interval);
  else if (message.type === 'SIMULATE') simulate(message);
};

function setInterval(next: number): void {
  if (next >= 1) interval = Math.round(next);
}

function simulate({ id, payload }: Extract<ToSimulationWorker, { type: 'SIMULATE' }>): void {
  try {
    const isFull = isDebugging || days % (interval * Math.max(1, payload._gameSpeed ?? 1)) === 0;
    const result = simulateTick({ ...payload, _isFullTick: isFull });
    const reduced = isDebugging ? { ...result, _isFullTick: true } : reduceResult(result, isFull);
    days += 1;
    const delta = computeResultDelta(reduced, last);
    last = reduced;
    reply({ type: 'RESULT', id, payload: delta ? { ...delta, _isDelta: true } : { ...reduced, _isDelta: false } });
  } catch (error) {
    reply({ type: 'ERROR', id, error: error instanceof Error ? error.message : 'Unknown simulation error' });
  }
}

reply({ type: 'READY' });
