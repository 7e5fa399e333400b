/*
 * Checks that the clock stands while a question is open and afterwards returns to its earlier
 * state. `start` lets `holdTimeForDialogs` listen to a game store and a small screen store, and
 * the tests then open and close questions in either. What matters after each step is the game's
 * `isPaused`.
 */
import { expect, it } from 'vitest';
import { createStore } from 'zustand/vanilla';
import type { GameEvent } from '../../events/records';
import { closeCurrentEvent, triggerDiplomaticEvent } from '../../runtime/event-queue';
import type { GameState } from '../../state/game-state';
import { game } from '../../testing/game';
import { holdTimeForDialogs } from './hold-time';

const event = (id: string): GameEvent => ({ id, name: id, icon: 'Star', description: '', options: [] });

function start(isPaused: boolean, beginsAtRest = false) {
  const store = game({ isPaused });
  const screen = createStore(() => ({ isDismissing: false }));
  // A question may come from either store, and the hold ends only when both have none.
  const hasQuestion = ({ currentEvent }: GameState) => currentEvent !== null || screen.getState().isDismissing;
  holdTimeForDialogs(store, [screen], hasQuestion, beginsAtRest);
  return { store, screen, isPaused: () => store.getState().isPaused };
}

it('stops time until the last question is answered', () => {
  const { store, screen, isPaused } = start(false);
  triggerDiplomaticEvent(store, event('first'));
  triggerDiplomaticEvent(store, event('second'));
  screen.setState({ isDismissing: true });
  expect(isPaused()).toBe(true);
  // Without `beginsAtRest` the clock can't be started under an open question: the hold stops it
  // again at once.
  store.setIsPaused(false);
  expect(isPaused()).toBe(true);
  // This answers only the first event. The second moves up from the queue, so time still stands.
  closeCurrentEvent(store);
  expect(store.getState().currentEvent?.id).toBe('second');
  closeCurrentEvent(store);
  expect(isPaused()).toBe(true);
  screen.setState({ isDismissing: false });
  expect(isPaused()).toBe(false);
});

it('leaves a paused game paused, and another game to itself', () => {
  const { store, isPaused } = start(true);
  triggerDiplomaticEvent(store, event('first'));
  closeCurrentEvent(store);
  expect(isPaused()).toBe(true);
  triggerDiplomaticEvent(store, event('second'));
  // The new game's own pause counts. Had the remembered `true` been kept, the end of the old event
  // would have paused it.
  store.replaceGame({ isPaused: false });
  expect(isPaused()).toBe(false);
});

it('holds a country that begins under an open dialog, and then lets it run', () => {
  const { store, screen, isPaused } = start(false);
  screen.setState({ isDismissing: true });
  // The new game's `false` is remembered before its clock is stopped, so it runs once the dialog
  // closes.
  store.replaceGame({ isPaused: false });
  expect(isPaused()).toBe(true);
  screen.setState({ isDismissing: false });
  expect(isPaused()).toBe(false);
});

it('lets the player go on where time only begins at rest, in each new country', () => {
  const { store, screen, isPaused } = start(false, true);
  screen.setState({ isDismissing: true });
  expect(isPaused()).toBe(true);
  // The clock was stopped once when the dialog opened, and with `beginsAtRest` the player's own
  // start then stands.
  store.setIsPaused(false);
  expect(isPaused()).toBe(false);
  // A newly loaded game counts as a new beginning, so its clock is stopped once more under the
  // same dialog.
  store.replaceGame({ isPaused: false });
  expect(isPaused()).toBe(true);
  screen.setState({ isDismissing: false });
  expect(isPaused()).toBe(false);
});
