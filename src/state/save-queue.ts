/**
 * Saves, loads, deletions and imports run one after the other, in all tabs of the game:
 * two of them on one slot would leave half of one game and half of another.
 */
export interface SaveQueue {
  run<T>(job: () => Promise<T>): Promise<T>;
}

const LOCK_NAME = 'qel_saves';

export function createSaveQueue(): SaveQueue {
  let last: Promise<unknown> = Promise.resolve();
  return {
    run<T>(job: () => Promise<T>): Promise<T> {
      // Only a secure page has locks.
      const locks = typeof navigator === 'undefined' ? undefined : navigator.locks;
      if (locks) return locks.request(LOCK_NAME, job);
      const result = last.then(job, job);
      last = result.catch(() => {});
      return result;
    },
  };
}
