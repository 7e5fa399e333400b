// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import { GameStoreContext } from '../../state/use-game-state';
import { game } from '../../testing/game';
import { change, draw } from '../../testing/page';
import { listEraOpenings } from './era-openings';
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

it('tells what an era brings by itself', () => {
  expect(listEraOpenings(3)).toEqual(['外交：军事同盟、附庸国', expect.stringContaining('骑士'), '理念卡槽 +1']);
});
