// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import { GameStoreContext } from '../../state/use-game-state';
import { game } from '../../testing/game';
import { change, draw, find } from '../../testing/page';
import { ScreenProvider } from './screen-state';
import { useScreenSteps } from './screen-steps';

/**
 * The hook draws nothing, so these elements are here only as places for the key press to land.
 */
function Page() {
  useScreenSteps();
  return (
    <>
      <button type="button">建造</button>
      <input type="range" />
      <input type="text" />
      <textarea />
    </>
  );
}

async function openRunningGame() {
  const store = game({ isPaused: false });
  await draw(
    <GameStoreContext value={store}>
      <ScreenProvider>
        <Page />
      </ScreenProvider>
    </GameStoreContext>,
  );
  return store;
}

/**
 * It has to bubble, because the listener sits on the document, and to be cancelable, or
 * defaultPrevented would stay false whatever the listener does.
 */
const pressSpace = () => new KeyboardEvent('keydown', { code: 'Space', bubbles: true, cancelable: true });

it.each([
  ['button', true],
  ['[type=range]', true],
  ['body', true],
  ['[type=text]', false],
  ['textarea', false],
])('leaves the space bar to text fields alone: %s', async (place, isGames) => {
  // Without this flag the game comes up paused, as the test below shows; here it must be running,
  // so that a pause can only come from the key.
  localStorage.setItem('tutorial_completed', 'true');
  const store = await openRunningGame();
  const key = pressSpace();
  const target = find(place);
  await change(() => {
    target.focus();
    target.dispatchEvent(key);
  });
  // The game started unpaused, so one press that reaches it gives true, and one left to a text
  // field leaves false.
  expect(store.getState().isPaused).toBe(isGames);
  // Else the button would be pressed too.
  expect(key.defaultPrevented).toBe(isGames);
});

it('shows a new player around at rest, and lets him start the clock', async () => {
  localStorage.removeItem('tutorial_completed');
  const store = await openRunningGame();
  // The store was created running, so this pause comes from the mounted steps.
  expect(store.getState().isPaused).toBe(true);
  await change(() => document.body.dispatchEvent(pressSpace()));
  expect(store.getState().isPaused).toBe(false);
});
