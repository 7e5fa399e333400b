import type { PerResource } from '../content/records';
import type { GameEvent } from '../events/records';
import type { GameState } from '../state/game-state';
import type { GameStore } from '../state/game-store';
import { changeStock, type DayApplication, limitToStock } from './application';
import { triggerDiplomaticEvent } from './event-queue';

/**
 * A change to the country in the making. Wars, peace and unrest follow the same rules when a day brings them
 * and when the player does: inside a day the changes wait for its one write, outside they reach the store at once.
 */
export interface GameEdit {
  readonly store: GameStore;
  readonly day: number;
  /** The country with all changes so far. */
  readonly game: Readonly<GameState>;
  /** The nations are records of the day in the making: they may be written into. The store's are never. */
  readonly ownsNations: boolean;
  set(fields: Partial<Omit<GameState, 'resources' | 'treasuryChangeLog'>>): void;
  /** Moves goods or silver, and books silver. Takes no more than there is; returns what really moved. */
  changeStock(id: keyof PerResource, amount: number, reason: string, meta?: Readonly<Record<string, unknown>>): number;
  log(line: string): void;
  /** Puts a question to the player. */
  ask(event: GameEvent): void;
}

export function editGame(store: GameStore): GameEdit {
  return {
    store,
    get day() {
      return store.getState().daysElapsed;
    },
    get game() {
      return store.getState();
    },
    ownsNations: false,
    set: store.set,
    changeStock(id, amount, reason, meta) {
      const { resources, daysElapsed } = store.getState();
      const stock = resources[id] ?? 0;
      const changed = limitToStock(stock, amount);
      if (changed === 0) return 0;
      const booking = { reason, meta: { day: daysElapsed, source: 'action', ...meta } };
      store.setResources({ ...resources, [id]: stock + changed }, booking);
      return changed;
    },
    log: store.addLog,
    ask: (event) => triggerDiplomaticEvent(store, event),
  };
}

export function editDay(application: DayApplication): GameEdit {
  const { store, day, next, logs, dialogs } = application;
  return {
    store,
    day,
    game: next,
    ownsNations: true,
    set: (fields) => Object.assign(next, fields),
    changeStock: (id, amount, reason) => changeStock(application, id, amount, reason),
    log: (line) => logs.push(line),
    ask: (event) => dialogs.push(event),
  };
}
