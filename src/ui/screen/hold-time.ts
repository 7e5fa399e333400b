import type { GameState } from '../../state/game-state';
import type { GameStore } from '../../state/game-store';

interface Watched {
  subscribe(listener: () => void): () => void;
}

/**
 * Stops the clock while a dialog waits for the player's answer. The first one to open remembers whether the game was
 * paused, the last one to close brings that back; nothing in between lets time run on under an open question. What only
 * `beginsAtRest` leaves it to the player to start the clock again meanwhile.
 */
export function holdTimeForDialogs(
  store: GameStore,
  watched: readonly Watched[],
  hasQuestion: (game: GameState) => boolean,
  beginsAtRest = false,
): () => void {
  let wasPaused: boolean | undefined;
  let loadCount = store.loadCount;

  function check(before: GameState): void {
    const game = store.getState();
    const isOpen = hasQuestion(game);
    const begins = wasPaused === undefined || loadCount !== store.loadCount;
    if (loadCount !== store.loadCount) {
      // Another country: its own pause counts, not that of the one before.
      loadCount = store.loadCount;
      wasPaused = isOpen ? game.isPaused : undefined;
    }
    if (isOpen) {
      // Whoever opens a dialog may have stopped the clock in the same step: what it was before counts.
      wasPaused ??= before.isPaused;
      if (!game.isPaused && (begins || !beginsAtRest)) store.setIsPaused(true);
    } else if (wasPaused !== undefined) {
      const paused = wasPaused;
      wasPaused = undefined;
      store.setIsPaused(paused);
    }
  }

  check(store.getState());
  const stops = [
    store.subscribe((_, before) => check(before)),
    ...watched.map(({ subscribe }) => subscribe(() => check(store.getState()))),
  ];
  return () => {
    for (const stop of stops) stop();
  };
}
