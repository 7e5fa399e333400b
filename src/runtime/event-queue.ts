import type { GameEvent } from '../events/records';
import type { GameStore } from '../state/game-store';

const QUEUE_LENGTH = 50;
const HISTORY_LENGTH = 200;

interface WaitingEvents {
  loadCount: number;
  events: GameEvent[];
}

const queues = new WeakMap<GameStore, WaitingEvents>();

/** Events hold functions and are never saved: those of a game that was replaced are gone. */
function getQueue(store: GameStore): WaitingEvents {
  const known = queues.get(store);
  if (known?.loadCount === store.loadCount) return known;
  const queue: WaitingEvents = { loadCount: store.loadCount, events: [] };
  queues.set(store, queue);
  return queue;
}

/** Shows an event and stops the clock; while another one is open it waits its turn. */
export function triggerDiplomaticEvent(store: GameStore, event: GameEvent | null | undefined): void {
  if (!event) return;
  const { currentEvent, isPaused } = store.getState();
  if (currentEvent) {
    const queue = getQueue(store);
    queue.events = [...queue.events, event].slice(-QUEUE_LENGTH);
    return;
  }
  store.set({ pausedBeforeEvent: isPaused });
  show(store, event);
}

function show(store: GameStore, event: GameEvent): void {
  const { eventHistory } = store.getState();
  store.set({
    isPaused: true,
    currentEvent: event,
    eventHistory: [...eventHistory, event.id].slice(-HISTORY_LENGTH),
  });
}

/** Closes the open event. The clock goes on as before only when no other one waits. */
export function closeCurrentEvent(store: GameStore): void {
  const next = getQueue(store).events.shift();
  if (next) show(store, next);
  else store.set({ currentEvent: null, isPaused: store.getState().pausedBeforeEvent });
}
