/*
 * Starts two saves at once and checks by their logged steps that the second waits for the first to
 * end.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { createSaveQueue } from './save-queue';

afterEach(() => vi.unstubAllGlobals());

function createLocks() {
  let last: Promise<unknown> = Promise.resolve();
  // The next job starts even when the one before it rejects.
  return { request: (_name: string, job: () => Promise<unknown>) => (last = last.then(job, job)) };
}

// The second row opens a separate queue, so only the shared locks can order the jobs.
it.each([
  ['in one tab', {}, (queue: ReturnType<typeof createSaveQueue>) => queue],
  ['in two, where the browser has locks', { locks: createLocks() }, createSaveQueue],
])('lets nobody save while another does, %s', async (_, navigator, openOther) => {
  vi.stubGlobal('navigator', navigator);
  const steps: string[] = [];
  const save = (name: string) => async () => {
    steps.push(`${name} begins`);
    // Without this pause each job would finish in one turn, and the order would hold even
    // unqueued.
    await new Promise((done) => setTimeout(done));
    steps.push(`${name} ends`);
  };
  const queue = createSaveQueue();
  await Promise.all([queue.run(save('one')), openOther(queue).run(save('other'))]);
  expect(steps).toEqual(['one begins', 'one ends', 'other begins', 'other ends']);
});
