import type { GameState } from '../state/game-state';
import { createGameStore, type GameStore } from '../state/game-store';
import { startNewGame } from '../state/start-up';

/**
 * A real new game with only the named differences: `game({ epoch: 3, buildings: { farm: 10 } })`.
 * Stocks are laid over those of a new game, everything else replaces its field.
 */
export function game({ resources, ...fields }: Partial<Omit<GameState, 'treasuryChangeLog'>> = {}): GameStore {
  const store = createGameStore();
  startNewGame(store, { difficulty: fields.difficulty });
  store.set(fields);
  store.setResources((stocks) => ({ ...stocks, ...resources }), { audit: false });
  return store;
}
