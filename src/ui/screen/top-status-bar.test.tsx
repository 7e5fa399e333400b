// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import { GameStoreContext } from '../../state/use-game-state';
import { game } from '../../testing/game';
import { draw, findButton } from '../../testing/page';
import { ScreenProvider } from './screen-state';
import { TopStatusBar } from './TopStatusBar';

it.each([
  [1080, 1120, '余 40'],
  [1120, 1120, '已满'],
  [1130, 1120, '已满'],
])('says how much room %i people have left in homes for %i: %s', async (population, maxPop, text) => {
  await draw(
    <GameStoreContext value={game({ population, maxPop })}>
      <ScreenProvider>
        <TopStatusBar hiddenSides={[]} />
      </ScreenProvider>
    </GameStoreContext>,
  );
  expect(findButton('人口').textContent).toContain(text);
});

it('shows an empty treasury as what it is', async () => {
  await draw(
    <GameStoreContext value={game({ resources: { silver: 0 } })}>
      <ScreenProvider>
        <TopStatusBar hiddenSides={[]} />
      </ScreenProvider>
    </GameStoreContext>,
  );
  const treasury = findButton('国库');
  expect(treasury.querySelector('.text-loss')?.textContent).toContain('0');
  expect(treasury.querySelector('.text-gain')).toBeNull();
});
