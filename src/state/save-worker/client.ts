/*
 * Hands the parts of a save to a background worker that turns them into JSON texts, one request at
 * a time. `requestShardStringify` posts at once when nothing is in flight and otherwise parks the
 * request; the matching reply settles the one in flight and posts the parked one. A runtime error
 * or a timeout rejects both and ends the worker, and no other is started. The state belongs to the
 * module, so its callers share the two places.
 */
import { trackSaveWorkerFallback } from '../../platform/analytics';
import { isSaveWorkerDisabled } from '../save-storage';
import type { SaveStringifyResult, SaveWorkerReply, SaveWorkerRequest } from './messages';

export const SAVE_WORKER_ERROR_KINDS = {
  NO_WORKER: 'no-worker',
  SUPERSEDED: 'superseded',
  WORKER_ERROR: 'worker-error',
  POSTMESSAGE_FAILED: 'postmessage-failed',
} as const;

export interface SaveWorkerRejection {
  kind: (typeof SAVE_WORKER_ERROR_KINDS)[keyof typeof SAVE_WORKER_ERROR_KINDS];
  message?: string;
  error?: unknown;
}

interface PendingRequest extends Pick<SaveWorkerRequest, 'id' | 'shards' | 'compress'> {
  resolve(result: SaveStringifyResult): void;
  reject(reason: SaveWorkerRejection): void;
}

/** A worker that never answers must not block every later save. */
export const SAVE_WORKER_TIMEOUT_MS = 15_000;

let worker: Worker | undefined;
/**
 * Never set back: once there is no live worker, `getSaveWorker` will not make another until the
 * page is loaded anew.
 */
let failed = false;
let lastId = 0;
let inFlight: PendingRequest | undefined;
let waiting: PendingRequest | undefined;
let timer: ReturnType<typeof setTimeout> | undefined;

function giveUp(reason: string): void {
  failed = true;
  trackSaveWorkerFallback(reason);
}

export function getSaveWorker(): Worker | undefined {
  if (worker) return worker;
  if (failed || isSaveWorkerDisabled()) return undefined;
  if (typeof Worker === 'undefined') {
    giveUp('no-worker-api');
    return undefined;
  }
  try {
    worker = new Worker(new URL('./worker.ts', import.meta.url), { type: 'module', name: 'qel-save-worker' });
    worker.onmessage = ({ data }: MessageEvent<SaveWorkerReply>) => handleSaveWorkerMessage(data);
    worker.onerror = ({ message }) => handleSaveWorkerError(message);
    worker.onmessageerror = (event) => {
      console.warn('[saveWorker] messageerror:', event);
      handleSaveWorkerError('messageerror');
    };
  } catch (error) {
    console.warn('[saveWorker] failed to instantiate:', error);
    giveUp('instantiate');
  }
  return worker;
}

/** Rejects with a `SaveWorkerRejection`. While one request is answered one more may wait; a newer one replaces it. */
export function requestShardStringify(
  shards: SaveWorkerRequest['shards'],
  { compress = false } = {},
): Promise<SaveStringifyResult> {
  return new Promise((resolve, reject) => {
    if (!getSaveWorker()) {
      reject({ kind: SAVE_WORKER_ERROR_KINDS.NO_WORKER } satisfies SaveWorkerRejection);
      return;
    }
    lastId += 1;
    const request = { id: lastId, shards, compress, resolve, reject };
    if (inFlight) {
      // With request 1 in flight and 2 waiting, request 3 rejects 2 as superseded and takes its
      // place; 1 is left to finish.
      waiting?.reject({ kind: SAVE_WORKER_ERROR_KINDS.SUPERSEDED });
      waiting = request;
    } else {
      postSaveWorkerRequest(request);
    }
  });
}

function postSaveWorkerRequest(request: PendingRequest): void {
  const target = getSaveWorker();
  if (!target) {
    request.reject({ kind: SAVE_WORKER_ERROR_KINDS.NO_WORKER });
    return;
  }
  inFlight = request;
  timer = setTimeout(() => handleSaveWorkerError('timeout'), SAVE_WORKER_TIMEOUT_MS);
  try {
    const { id, shards, compress } = request;
    target.postMessage({ id, action: 'stringify', shards, compress } satisfies SaveWorkerRequest);
  } catch (error) {
    // Posting throws when the shards hold something that cannot be cloned, such as a function. No
    // reply will come then, so the timer and the place in flight must be given up here, or later
    // requests would wait behind nothing.
    clearTimeout(timer);
    inFlight = undefined;
    console.warn('[saveWorker] posting a request failed:', error);
    giveUp('postmessage');
    request.reject({ kind: SAVE_WORKER_ERROR_KINDS.POSTMESSAGE_FAILED, error });
  }
}

function handleSaveWorkerMessage(reply: SaveWorkerReply): void {
  // A reply with another id, or one that comes when nothing is in flight, must not settle the
  // wrong promise.
  if (typeof reply?.id !== 'number' || reply.id !== inFlight?.id) return;
  const request = inFlight;
  clearTimeout(timer);
  inFlight = undefined;
  if ('error' in reply) request.reject({ kind: SAVE_WORKER_ERROR_KINDS.WORKER_ERROR, message: reply.error });
  else request.resolve(reply);
  const next = waiting;
  // Emptied before posting, because the request now moves to `inFlight` and must not be held in
  // both places.
  waiting = undefined;
  if (next) postSaveWorkerRequest(next);
}

function handleSaveWorkerError(message = 'worker-runtime-error'): void {
  console.warn('[saveWorker] worker error:', message);
  clearTimeout(timer);
  giveUp('runtime');
  const rejected = [inFlight, waiting];
  inFlight = undefined;
  waiting = undefined;
  worker?.terminate();
  worker = undefined;
  for (const request of rejected) request?.reject({ kind: SAVE_WORKER_ERROR_KINDS.WORKER_ERROR, message });
}
