import { createContext, use, useRef, useSyncExternalStore } from 'react';
import { useShallow } from 'zustand/react/shallow';
import type { GameState } from './game-state';
import type { GameStore } from './game-store';

/** Every field by its name, beside everything that the store offers. */
type GameView = GameState & GameStore;

export const GameStoreContext = createContext<GameStore | null>(null);

export function useGameStore(): GameStore {
  const store = use(GameStoreContext);
  if (!store) throw new Error('No game store above this component');
  return store;
}

/**
 * The running game. The component draws again when a field that it has read has changed, and only then.
 * Event handlers that read fields which the component does not show use `useGameStore` and `getState`.
 */
export function useGameState(): GameView {
  const store = useGameStore();
  const tracked = useRef<TrackedView>(null);
  const getSnapshot = (): GameView => {
    if (!tracked.current || tracked.current.isStale()) tracked.current = trackReads(store);
    return tracked.current.view;
  };
  return useSyncExternalStore(store.subscribe, getSnapshot, getSnapshot);
}

/** One value worked out of the game. The component draws again when it has changed, compared one level deep. */
export function useGameValue<T>(selector: (game: GameState) => T): T {
  const store = useGameStore();
  const select = useShallow(selector);
  const getSnapshot = (): T => select(store.getState());
  return useSyncExternalStore(store.subscribe, getSnapshot, getSnapshot);
}

interface TrackedView {
  view: GameView;
  /** Whether a field has changed since it was read here. */
  isStale(): boolean;
}

function trackReads(store: GameStore): TrackedView {
  const reads = new Map<keyof GameState, unknown>();
  const view = new Proxy(store, {
    get(target, name) {
      const game = target.getState();
      if (!Object.hasOwn(game, name)) return Reflect.get(target, name);
      const field = name as keyof GameState;
      reads.set(field, game[field]);
      return game[field];
    },
  });
  return {
    view: view as GameView,
    isStale() {
      const game = store.getState();
      for (const [name, value] of reads) if (!Object.is(game[name], value)) return true;
      return false;
    },
  };
}
