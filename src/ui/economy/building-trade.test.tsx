// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import { BUILDINGS_BY_ID } from '../../content/buildings';
import { GameStoreContext } from '../../state/use-game-state';
import { game } from '../../testing/game';
import { change, draw, findButton } from '../../testing/page';
import { BuildingTrade } from './BuildingTrade';

it('asks the price of a new era as soon as it begins', async () => {
  const store = game({ epoch: 0, resources: { wood: 10_000, silver: 100_000 } });
  await draw(
    <GameStoreContext value={store}>
      <BuildingTrade building={BUILDINGS_BY_ID.farm} />
    </GameStoreContext>,
  );
  const before = findButton('建造').textContent;
  await change(() => store.set({ epoch: 4 }));
  expect(findButton('建造').textContent).not.toBe(before);
});
