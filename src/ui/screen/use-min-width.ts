import { useSyncExternalStore } from 'react';

/** Whether the viewport is at least this wide; parts that need more room are not even made below it. */
export const useMinWidth = (px: number): boolean => useMediaQuery(`(min-width: ${px}px)`);

export function useMediaQuery(query: string): boolean {
  return useSyncExternalStore(
    (onChange) => {
      const list = matchMedia(query);
      list.addEventListener('change', onChange);
      return () => list.removeEventListener('change', onChange);
    },
    () => matchMedia(query).matches,
  );
}
