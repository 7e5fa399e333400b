// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import { GameStoreContext } from '../../state/use-game-state';
import { game } from '../../testing/game';
import { change, draw } from '../../testing/page';
import { Toasts } from './Toasts';

it.each([
  ['greets the era that the country enters', 0, true],
  ['is silent about that of a loaded game', 500, false],
])('%s', async (_, days, isGreeted) => {
  const store = game({ epoch: 3 });
  await draw(
    <GameStoreContext value={store}>
      <Toasts />
    </GameStoreContext>,
  );
  await change(() => store.set({ epoch: 4, daysElapsed: store.getState().daysElapsed + days }));
  expect(document.body.textContent?.includes('探索时代')).toBe(isGreeted);
});
