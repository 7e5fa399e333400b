import { createGameActions } from '../../src/actions/game-actions';
import { replaceClock } from '../../src/platform/clock';
import { playDay } from '../../src/runtime/play-day';
import { replaceBudgetClock } from '../../src/simulation/tick-scheduler';
import { createGameStore, type GameStore } from '../../src/state/game-store';
import { startNewGame } from '../../src/state/start-up';
import { PLAYERS } from './players';

/** Dice that fall the same way for the same seed. */
export function seedDice(seed: number): void {
  let state = seed >>> 0 || 1;
  Math.random = () => {
    state = (state + 0x6d2b79f5) >>> 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4_294_967_296;
  };
}

const START = Date.UTC(2026, 0, 1);

/** A new country without a page; the clock moves only with the days. */
export function startCountry(choices: { difficulty?: string; scenario?: string }, seed = 1): GameStore {
  seedDice(seed);
  replaceBudgetClock(() => 0);
  const store = createGameStore();
  replaceClock(() => START + store.getState().daysElapsed * 1000);
  startNewGame(store, choices as Parameters<typeof startNewGame>[1]);
  return store;
}

/** Whoever plays reads what the game asks and goes on. */
function answerDialogs(store: GameStore): void {
  const game = store.getState();
  if (game.festivalModal || game.pendingIdeologyEmergence || game.currentEvent || game.isPaused) {
    store.set({ festivalModal: null, pendingIdeologyEmergence: null, currentEvent: null, isPaused: false });
  }
}

export function playDays(
  store: GameStore,
  days: number,
  playerName: string,
  afterDay?: (store: GameStore) => boolean | undefined,
): void {
  const actions = createGameActions(store);
  const player = PLAYERS[playerName];
  if (!player) throw new Error(`Unknown player: ${playerName} (${Object.keys(PLAYERS).join(', ')})`);
  for (let day = 0; day < days; day += 1) {
    player(store, actions);
    playDay(store);
    answerDialogs(store);
    if (afterDay?.(store)) return;
  }
}
