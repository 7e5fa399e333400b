import { useEffect } from 'react';
import { useGameStore } from '../state/use-game-state';
import { startGameLoop } from './game-loop';

/** Lets time pass for as long as the component is on the page. */
export function useGameLoop(): void {
  const store = useGameStore();
  useEffect(() => startGameLoop(store), [store]);
}
