// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import { GameStoreContext } from '../../state/use-game-state';
import { game } from '../../testing/game';
import { draw, findButton } from '../../testing/page';
import { ScreenProvider } from './screen-state';
import { TopStatusBar } from './TopStatusBar';

// Zero belongs to the loss side here: the figure must stand in a .text-loss element and nothing
// may be marked as gain. If that element is missing, the text is undefined and the check fails
// too.
it('shows an empty treasury as what it is', async () => {
  await draw(
    <GameStoreContext value={game({ resources: { silver: 0 } })}>
      <ScreenProvider>
        <TopStatusBar />
      </ScreenProvider>
    </GameStoreContext>,
  );
  const treasury = findButton('国库');
  expect(treasury.querySelector('.text-loss')?.textContent).toContain('0');
  expect(treasury.querySelector('.text-gain')).toBeNull();
});
