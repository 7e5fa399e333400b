import { LOG_LIMIT } from '../content/balance';
import type { PerBuilding, PerResource, PerStratum } from '../content/records';
import { isPlainObject } from '../platform/records';
import { readStored } from '../platform/storage';
import { type AchievementFunctions, createAchievementFunctions } from './achievements-store';
import { createGameState } from './fields';
import type { GameState } from './game-state';
import { type Change, createGroupedState, type GroupedState, type Setters } from './grouped-state';
import { AUTOSAVE_KEY } from './save-address';
import { createGameSaves, type GameSaves } from './saves';
import { type NewGameChoices, resetGame } from './start-up';
import { appendTreasuryLog, auditTreasury, type ResourceChangeOptions } from './treasury-log';

const SAVING_INDICATOR_MS = 1000;

/** Fields that change only through a function of their own. */
type GuardedField =
  | 'resources'
  | 'classWealth'
  | 'treasuryChangeLog'
  | 'isSaving'
  | 'autoSaveBlocked'
  | 'achievementNotifications'
  | 'achievementProgress';

type OpenFields = Omit<GameState, 'resources' | 'treasuryChangeLog'>;

/**
 * What the player did since the last day began, counted by actions in place, emptied by the loop and by a load. The
 * store holds it already: nothing is left to add to the next day.
 */
export interface PendingActions {
  buildingDeltas: PerBuilding;
  resourceDeltas: PerResource;
}

/** Why no auto-save may be written, though the player has switched them on. Changed in place. */
interface AutoSaveHold {
  /** No country was loaded or started: the default one must not replace the player's. */
  noCountry: boolean;
  /** A loaded game is only being looked at until the player resumes it or changes something in it. */
  untilResumed: boolean;
  /** The stored auto-save as this page found, loaded or wrote it. Any other is not overwritten before the player agrees. */
  known: string | null;
}

/**
 * The one store of the game. It may be read at any moment and applies a change at once,
 * so two clicks before a redraw never undo each other. It needs no page.
 */
export interface GameStore extends Setters<Omit<GameState, GuardedField>>, AchievementFunctions, GameSaves {
  getState(): GameState;
  /** A copy of the country, for a day to write into. */
  copy(): GameState;
  subscribe: GroupedState<GameState>['subscribe'];
  /** Several fields at once. */
  set(fields: Partial<OpenFields>): void;
  update(updater: (game: GameState) => Partial<OpenFields>): void;

  /** Changes the stocks and books what happened to the treasury. A result that is no record changes nothing. */
  setResources(next: Change<PerResource>, options?: ResourceChangeOptions): void;
  /**
   * Puts the country as a day has left it in place of this one, so that whoever listens hears of all at once, and books
   * what happened to the treasury. The record is the store's from then on.
   */
  writeDay(next: GameState, options: ResourceChangeOptions): void;
  /** A result that is no record changes nothing. The options are those of `setResources`; nothing is booked. */
  setClassWealth(next: Change<PerStratum>, options?: ResourceChangeOptions): void;
  /** The same as `setDecreeCooldowns`, under its older name. */
  setDecreCooldowns: GameStore['setDecreeCooldowns'];

  /** Puts a line on top of the game log. */
  addLog(line: string): void;
  /** Lights the saving indicator for a second. */
  markSaving(): void;

  /** The country as it may be written down: with all that `onSettle` still had to add. */
  settle(): GameState;
  /** Rules that keep something back for the next day hand it over when the country is settled. */
  onSettle(handOver: () => void): void;

  readonly pendingActions: PendingActions;
  readonly autoSaveHold: AutoSaveHold;

  /** How many games were loaded or started. What was computed under an older count belongs to another country. */
  readonly loadCount: number;
  /** Puts another country in place of this one; what `fields` lacks takes its default. */
  replaceGame(fields?: Partial<GameState>): void;
  /** Starts a new game by loading the page anew. */
  resetGame(choices?: NewGameChoices): void;
}

export function createGameStore(): GameStore {
  const game = createGroupedState<GameState>(createGameState());
  const pendingActions: PendingActions = { buildingDeltas: {}, resourceDeltas: {} };
  const autoSaveHold: AutoSaveHold = { noCountry: false, untilResumed: false, known: readStored(AUTOSAVE_KEY) };
  const settlers: (() => void)[] = [];
  let loadCount = 0;
  let savingTimer: ReturnType<typeof setTimeout> | undefined;

  function bookTreasury(next: PerResource, options?: ResourceChangeOptions): GameState['treasuryChangeLog'] {
    const { resources, daysElapsed, treasuryChangeLog } = game.getState();
    return appendTreasuryLog(treasuryChangeLog, auditTreasury(resources, next, daysElapsed, options));
  }

  const store: Omit<GameStore, keyof GameSaves> = {
    ...game.setters,
    ...createAchievementFunctions(game),
    getState: game.getState,
    copy: game.copy,
    subscribe: game.subscribe,
    set: game.setFields,
    update: (updater) => game.setFields(updater(game.getState())),

    setResources(next, options) {
      const { resources } = game.getState();
      const changed = typeof next === 'function' ? next(resources) : next;
      if (!isPlainObject(changed)) return;
      game.setFields({ resources: changed, treasuryChangeLog: bookTreasury(changed, options) });
    },
    writeDay(next, options) {
      next.treasuryChangeLog = bookTreasury(next.resources, options);
      game.resetAll(next);
    },

    setClassWealth(next) {
      game.setters.setClassWealth((wealth) => {
        const changed = typeof next === 'function' ? next(wealth) : next;
        return isPlainObject(changed) ? changed : wealth;
      });
    },
    setDecreCooldowns: game.setters.setDecreeCooldowns,

    addLog: (line) => game.setters.setLogs((logs) => [line, ...logs].slice(0, LOG_LIMIT)),

    markSaving() {
      clearTimeout(savingTimer);
      game.setters.setIsSaving(true);
      savingTimer = setTimeout(() => game.setters.setIsSaving(false), SAVING_INDICATOR_MS);
    },

    settle() {
      for (const handOver of settlers) handOver();
      return game.getState();
    },
    onSettle: (handOver) => void settlers.push(handOver),

    pendingActions,
    autoSaveHold,

    get loadCount() {
      return loadCount;
    },

    replaceGame(fields = {}) {
      const next = createGameState(fields, game.getState());
      loadCount += 1;
      pendingActions.buildingDeltas = {};
      pendingActions.resourceDeltas = {};
      autoSaveHold.noCountry = false;
      autoSaveHold.untilResumed = false;
      game.resetAll(next);
    },

    resetGame: (choices) => resetGame(store, choices),
  };
  return Object.assign(store, createGameSaves(store));
}
