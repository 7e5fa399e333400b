// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import { BUILDINGS_BY_ID } from '../../content/buildings';
import { GameStoreContext } from '../../state/use-game-state';
import { game } from '../../testing/game';
import { change, draw, findButton } from '../../testing/page';
import { BuildingTrade } from './BuildingTrade';
import { PlannedBuilding } from './PlannedBuilding';

// Starts with enough of both goods and takes them away one after the other, silver first, so that
// each message can be tied to what is lacking.
it('says what a purchase waits for', async () => {
  const store = game({ resources: { wood: 10_000, silver: 100_000 } });
  await draw(
    <GameStoreContext value={store}>
      <BuildingTrade building={BUILDINGS_BY_ID.farm} />
    </GameStoreContext>,
  );
  expect(findButton('建造').disabled).toBe(false);
  await change(() => store.setResources({ wood: 10_000, silver: 0 }));
  expect(document.body.textContent).toContain('银币不足');
  // Now both are short, and the message about stock is the one looked for; the button must be
  // disabled as well.
  await change(() => store.setResources({ wood: 0, silver: 0 }));
  expect(document.body.textContent).toContain('库存不足：多建产地，或让商人运入');
  expect(findButton('建造').disabled).toBe(true);
});

it('promises what the first building of its kind will bring, not what others earn', async () => {
  const prices = { science: 5 };
  // Kept apart from the store so that the second market can differ in the price of science alone,
  // with the same wages.
  const market = { prices, wages: { cleric: 2, scribe: 2 }, demand: {}, supply: {} };
  const store = game({ market });
  await draw(
    <GameStoreContext value={store}>
      <PlannedBuilding building={BUILDINGS_BY_ID.library} />
    </GameStoreContext>,
  );
  // Number needs the bare figure as text: a unit inside the element would make it NaN and fail the
  // comparison below.
  const readIncomes = () =>
    [...document.querySelectorAll('[title=每人每日收入]')].map(({ textContent }) => Number(textContent));
  const [poor = 0] = readIncomes();
  await change(() => store.set({ market: { ...market, prices: { science: 50 } } }));
  // The price rises tenfold, from 5 to 50, and the income must grow more than fivefold, which a
  // mere change in rounding wouldn't reach.
  expect(readIncomes()[0]).toBeGreaterThan(poor * 5);
});
