import { createGameActions, type GameActions } from '../../src/actions/game-actions';
import { pickRandomEvent } from '../../src/events/all-events';
import { replaceClock } from '../../src/platform/clock';
import { startEventDraws } from '../../src/runtime/event-draw';
import { showPickedEvent } from '../../src/runtime/event-options';
import { playDay } from '../../src/runtime/play-day';
import { replaceBudgetClock } from '../../src/simulation/tick-scheduler';
import { compactSavePayload } from '../../src/state/compaction';
import { createGameStore, type GameStore } from '../../src/state/game-store';
import { playLoadedGame } from '../../src/state/load-game';
import { restoreGame } from '../../src/state/restore-game';
import { buildSavePayload } from '../../src/state/save-format';
import { type NewGameChoices, startNewGame } from '../../src/state/start-up';
import { readImportedSave } from '../../src/state/transfer';
import { device } from '../../src/testing/device';
import { createSeededDice } from '../../src/testing/seeded-dice';
import { settleCountry } from '../eras/country';
import { PLAYERS } from './players';

/** Fast enough that no day counts as a slow one. */
const MS_A_DAY = 50;
const START = Date.UTC(2026, 0, 1);

/** From now on every throw of this process follows from the seed. */
export function seedDice(seed: number): void {
  Math.random = createSeededDice(seed);
}

function createCountry(seed: number): GameStore {
  seedDice(seed);
  // Seen events are counted on the device.
  device();
  const store = createGameStore();
  replaceBudgetClock(() => store.getState().daysElapsed * MS_A_DAY);
  replaceClock(() => START + store.getState().daysElapsed * 1000);
  return store;
}

/** A new country without a page; the clock moves only with the days. */
export function startCountry(choices: NewGameChoices, seed = 1): GameStore {
  const store = createCountry(seed);
  startNewGame(store, choices);
  return store;
}

/** Books, prices and the armies of the world come to rest. */
const DAYS_TO_SETTLE = 30;

/** A country as a player has it in an era, for whoever works on what is seen only then. */
export function visitEra(epoch: number, choices: NewGameChoices, seed = 1): GameStore {
  const store = startCountry(choices, seed);
  settleCountry(store, epoch);
  playDays(store, DAYS_TO_SETTLE, 'idle');
  return store;
}

/** Goes on with a save that the page or an earlier run has written. */
export function continueCountry(text: string, seed = 1): GameStore {
  const store = createCountry(seed);
  playLoadedGame(store, restoreGame(readImportedSave(text, 'binary-import', START)));
  return store;
}

/** The country in the form that the page imports. */
export function writeSave(store: GameStore): string {
  return JSON.stringify(compactSavePayload(buildSavePayload(store.getState(), { source: 'binary-export' })));
}

/** What the player left open is closed, and the game goes on. */
function closeDialogs(store: GameStore): void {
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
  actions: GameActions = createGameActions(store),
): void {
  const player = PLAYERS[playerName];
  if (!player) throw new Error(`Unknown player: ${playerName} (${Object.keys(PLAYERS).join(', ')})`);
  const stopDraws = startEventDraws(store, () => showPickedEvent(store, pickRandomEvent));
  for (let day = 0; day < days; day += 1) {
    playDay(store);
    player(store, actions);
    closeDialogs(store);
    if (afterDay?.(store)) break;
  }
  stopDraws();
}
