/**
 * Saves, loads, deletions and imports run one after the other:
 * two of them on one slot would leave half of one game and half of another.
 */
export interface SaveQueue {
  run<T>(job: () => Promise<T>): Promise<T>;
}

export function createSaveQueue(): SaveQueue {
  let last: Promise<unknown> = Promise.resolve();
  return {
    run(job) {
      const result = last.then(job, job);
      last = result.catch(() => {});
      return result;
    },
  };
}
