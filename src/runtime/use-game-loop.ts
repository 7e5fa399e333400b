import { useEffect } from 'react';
import { useGameStore } from '../state/use-game-state';

/** Lets time pass for as long as the component is on the page. The rules are fetched while the page is already drawn. */
export function useGameLoop(): void {
  const store = useGameStore();
  useEffect(() => {
    let stop: (() => void) | undefined;
    let isGone = false;
    void import('./game-loop').then(({ startGameLoop }) => {
      if (!isGone) stop = startGameLoop(store);
    });
    return () => {
      isGone = true;
      stop?.();
    };
  }, [store]);
}
