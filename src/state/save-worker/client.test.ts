/*
 * Checks that a silent worker ends both the request in flight and the one queued behind it, and
 * that a later request starts no second worker.
 */
import { expect, it, vi } from 'vitest';
import { requestShardStringify, SAVE_WORKER_TIMEOUT_MS } from './client';

it('gives up a worker that never answers, with all that wait for it, and asks it no more', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  vi.useFakeTimers();
  // Fake timers must be in place before the first request, which starts the timeout as it posts.
  const terminate = vi.fn();
  vi.stubGlobal(
    'Worker',
    class {
      postMessage = () => {};
      terminate = terminate;
    },
  );
  const shards = {} as never;
  const ended = Promise.allSettled([requestShardStringify(shards), requestShardStringify(shards)]);
  vi.advanceTimersByTime(SAVE_WORKER_TIMEOUT_MS);
  const reason = { kind: 'worker-error', message: 'timeout' };
  expect(await ended).toMatchObject([{ reason }, { reason }]);
  expect(terminate).toHaveBeenCalledOnce();
  await expect(requestShardStringify(shards)).rejects.toEqual({ kind: 'no-worker' });
  vi.useRealTimers();
  vi.unstubAllGlobals();
  vi.restoreAllMocks();
});
