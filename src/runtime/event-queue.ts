import type { GameEvent } from '../events/records';
import type { TurningPoint } from '../state/game-state';
import type { GameStore } from '../state/game-store';

const QUEUE_LENGTH = 50;
const HISTORY_LENGTH = 200;
const TURNING_POINTS: readonly TurningPoint[] = [
  'nation_annexed',
  'rebellion',
  'rebellion_end_victory',
  'rebellion_end_defeat',
  'coalition_rebellion',
];
/** Keys of the device's counters for the events that were seen on it. */
export const SEEN_EVENT_PREFIX = 'event:';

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
  const { eventHistory, turningPoints, achievementProgress } = store.getState();
  const counts = { ...turningPoints };
  for (const kind of TURNING_POINTS) {
    const isOfKind = kind === 'rebellion' ? event.id.includes(kind) : event.id.startsWith(`${kind}_`);
    if (isOfKind) counts[kind] = (counts[kind] ?? 0) + 1;
  }
  store.set({
    isPaused: true,
    currentEvent: event,
    eventHistory: [...eventHistory, event.id].slice(-HISTORY_LENGTH),
    turningPoints: counts,
  });
  const seen = SEEN_EVENT_PREFIX + event.id;
  // Only events that come up by themselves have conditions.
  if (event.triggerConditions && !Object.hasOwn(achievementProgress, seen)) store.incrementAchievementProgress(seen);
}

/** Closes the open event. The clock goes on as before only when no other one waits. */
export function closeCurrentEvent(store: GameStore): void {
  const next = getQueue(store).events.shift();
  if (next) show(store, next);
  else store.set({ currentEvent: null, isPaused: store.getState().pausedBeforeEvent });
}
