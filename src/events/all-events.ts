import { CLASS_CONFLICT_EVENTS } from './lists/class-conflict';
import { DIPLOMATIC_EVENTS } from './lists/diplomatic';
import { ECONOMIC_EVENTS } from './lists/economic';
import { EPOCH_EVENTS } from './lists/era';
import { RANDOM_EVENTS } from './lists/random';
import type { EventContext, GameEvent } from './records';
import { pickEventFromPool } from './selection';

/**
 * Every event that can come up by itself. An id may stand twice: the first one gives its name.
 * The texts are long: what runs from the start loads this file only when it draws an event.
 */
export const ALL_EVENTS: readonly GameEvent[] = [
  ...RANDOM_EVENTS,
  ...CLASS_CONFLICT_EVENTS,
  ...EPOCH_EVENTS,
  ...ECONOMIC_EVENTS,
  ...DIPLOMATIC_EVENTS,
];

export const pickRandomEvent = (context: EventContext): GameEvent | null => pickEventFromPool(context, ALL_EVENTS);
