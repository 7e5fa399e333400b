/*
 * Follows the player through saving, loading and starting anew by the panels that are open after
 * each step. `start` builds a game store with its screen, and the tests replace `saveGame` to
 * decide how a save ends. A wish that has to wait for a save is kept on the screen, and must be
 * gone once it is fulfilled or given up.
 */
import { expect, it } from 'vitest';
import { game } from '../../testing/game';
import {
  cancelSaveFlow,
  chooseSlot,
  discardProgress,
  requestLoad,
  requestNewGame,
  requestSave,
  saveFirst,
} from './save-flow';
import { createScreen } from './screen-state';

function start(daysElapsed: number) {
  const store = game({ daysElapsed });
  const screen = createScreen(store);
  return { store, screen, panels: () => screen.values.getState().panels };
}

it('starts a new game only when the save that the player wanted first is written', async () => {
  const { store, screen, panels } = start(40);
  // Takes over the promise's `resolve`, so that the test decides when the save ends and whether it
  // was written.
  let write: (saved: boolean) => void = () => {};
  store.saveGame = () => new Promise((resolve) => (write = resolve));
  requestNewGame(screen, store);
  expect(panels()).toEqual(['unsavedProgress']);
  saveFirst(screen);

  // The failed save leaves the slots open and keeps the wish, so the second, successful one still
  // leads to the new game.
  for (const saved of [false, true]) {
    const chosen = chooseSlot(screen, store, 1);
    // The choice isn't awaited yet: while the save is being written, nothing may move on.
    expect(panels()).toEqual(['saveSlots']);
    write(saved);
    await chosen;
  }
  expect(panels()).toEqual(['newGame']);
});

it('forgets the wish when the player cancels, or nothing can be lost', async () => {
  const { store, screen, panels } = start(40);
  store.saveGame = async () => true;
  requestLoad(screen, store);
  saveFirst(screen);
  cancelSaveFlow(screen);
  // Had the cancelled wish to load survived, this plain save would go on to it instead of leaving
  // no panel open.
  requestSave(screen);
  await chooseSlot(screen, store, 0);
  expect(panels()).toEqual([]);

  requestLoad(screen, store);
  discardProgress(screen);
  expect(screen.values.getState()).toMatchObject({
    panels: ['saveSlots'],
    saveSlotsMode: 'load',
    pendingSaveAction: null,
  });

  // On day 0 there is no progress to lose, so the new game opens without a question.
  const fresh = start(0);
  requestNewGame(fresh.screen, fresh.store);
  expect(fresh.panels()).toEqual(['newGame']);
});

it('asks about a country in a slot only when something has happened in it since', async () => {
  const { store, screen, panels } = start(40);
  store.saveGame = async () => true;
  requestSave(screen);
  await chooseSlot(screen, store, 0);
  // Another tab and the time of the last autosave are no progress, so they don't bring the
  // question back. The changed buildings below do.
  store.setActiveTab('build');
  store.setLastAutoSaveTime(1);
  requestNewGame(screen, store);
  expect(panels()).toEqual(['newGame']);

  screen.close('newGame');
  store.setBuildings((buildings) => ({ ...buildings, farm: 9 }));
  requestNewGame(screen, store);
  expect(panels()).toEqual(['unsavedProgress']);
});
