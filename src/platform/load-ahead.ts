// Scripts that a page needs only now and then aren't part of its start. Hours later the connection may be gone, or a new
// version may have replaced them: so all of them are fetched once the game runs.

const loads: (() => Promise<unknown>)[] = [];

/**
 * A script that is loaded when it is first needed, and fetched ahead: `loadLater(() => import('./rules'))`. Whoever needs
 * it each day may ask each day: an `import` itself would look through the page's links every time.
 */
export function loadLater<T>(load: () => Promise<T>): () => Promise<T> {
  let loaded: Promise<T> | undefined;
  const loadOnce = (): Promise<T> => {
    loaded ??= load().catch((error) => {
      loaded = undefined;
      throw error;
    });
    return loaded;
  };
  loads.push(loadOnce);
  return loadOnce;
}

/** One by one: the game goes on meanwhile. What fails now is tried again when it is needed. */
export async function loadAhead(): Promise<void> {
  for (const load of loads) await load().catch(() => undefined);
}
