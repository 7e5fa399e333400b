// @vitest-environment happy-dom
import { act } from 'react';
import { createRoot } from 'react-dom/client';
import { expect, it } from 'vitest';
import { createGameStore } from './game-store';
import { GameStoreContext, useGameState, useGameValue } from './use-game-state';

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });

/**
 * Counts the renders of each component, the first one included.
 */
const draws = { pause: 0, people: 0 };

function Pause() {
  draws.pause += 1;
  const { isPaused } = useGameState();
  return <b>{String(isPaused)}</b>;
}

function People() {
  draws.people += 1;
  // The selector returns a new object on each call; the shallow comparison in `useGameValue` is
  // what keeps that from counting as a change.
  const { whole } = useGameValue(({ population }) => ({ whole: Math.floor(population) }));
  return <i>{whole}</i>;
}

it('draws a screen again only when a value it shows has changed', async () => {
  const store = createGameStore();
  const page = document.createElement('div');
  const change = (step: () => void) => act(async () => step());
  await change(() =>
    createRoot(page).render(
      <GameStoreContext value={store}>
        <Pause />
        <People />
      </GameStoreContext>,
    ),
  );

  // Neither component shows stability, and 5.5 still rounds down to the 5 already on the page, so
  // no one draws again.
  await change(() => store.set({ stability: 20, population: 5.5 }));
  expect(draws).toEqual({ pause: 1, people: 1 });

  await change(() => store.setIsPaused(true));
  expect(page.innerHTML).toBe('<b>true</b><i>5</i>');
  await change(() => store.setIsPaused(false));
  await change(() => store.setPopulation(9));
  expect(page.innerHTML).toBe('<b>false</b><i>9</i>');
  // Pause drew at the start, on true and on false; People drew at the start and when 5 became 9.
  expect(draws).toEqual({ pause: 3, people: 2 });
});
