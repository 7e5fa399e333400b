// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import { GameStoreContext } from '../../state/use-game-state';
import { game } from '../../testing/game';
import { change, draw, findButton } from '../../testing/page';
import { StrataPanel } from '../politics/StrataPanel';
import { createScreen, ScreenContext } from '../screen/screen-state';
import { MarketPanel } from './MarketPanel';

// Each row names the sheet to open, its component, the button to press and the field of the state
// that has to change.
it.each([
  ['a good', 'market', MarketPanel, '粮食', { resourceDetailView: 'food' }],
  ['the overview of the strata', 'strata', StrataPanel, '阶层总览', { stratumDetailView: 'all' }],
] as const)('opens %s in place of the sheet that lists it', async (_, panel, Panel, button, shown) => {
  const store = game();
  const screen = createScreen(store);
  // The sheet has to be open before the click, or the empty list of panels at the end would prove
  // nothing.
  screen.open(panel);
  await draw(
    <GameStoreContext value={store}>
      <ScreenContext value={screen}>
        <Panel />
      </ScreenContext>
    </GameStoreContext>,
  );
  await change(() => findButton(button).click());
  // Only the named field is compared; the rest of the state may be anything.
  expect(store.getState()).toMatchObject(shown);
  expect(screen.values.getState().panels).toEqual([]);
});
