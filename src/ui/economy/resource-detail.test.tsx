// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import { getResourceChain } from '../../content/chain-index';
import { GameStoreContext } from '../../state/use-game-state';
import { game } from '../../testing/game';
import { change, draw } from '../../testing/page';
import { createScreen, ScreenContext } from '../screen/screen-state';
import { ResourceDetailModal } from './ResourceDetailModal';
import { listResourceFlows } from './resource-flows';

it('finds who makes and who uses a good on any level, up to an era', () => {
  const names = (list: readonly { id: string }[]) => list.map(({ id }) => id);
  const cloth = getResourceChain('cloth');
  expect(names(cloth.producers)).toContain('loom_house');
  expect(names(cloth.consumers)).toContain('furniture_workshop');
  expect(getResourceChain('cloth', 0).producers.every(({ epoch }) => epoch === 0)).toBe(true);
  expect(getResourceChain('silver')).toEqual({ producers: [], consumers: [] });
});

it('tells where a good came from and where it went', () => {
  const { army, sources, made, used, baseSupply, strata } = listResourceFlows(
    'food',
    game({
      popStructure: { peasant: 10 },
      buildings: { farm: 2 },
      army: { militia: 4, slinger: 4 },
      dailyMilitaryExpense: {
        dailyExpense: 0,
        resourceCost: 0,
        epochMultiplier: 1,
        scalePenalty: 1,
        wageMultiplier: 1,
        resourceConsumption: { food: 6 },
      },
      market: {
        prices: {},
        wages: {},
        demand: {},
        supply: {},
        stratumConsumption: { peasant: { food: 5 } },
        supplyBreakdown: { food: { buildings: { farm: 1 }, imports: 3 } },
      },
    }).getState(),
  );
  expect(strata.map(({ id, amount }) => [id, amount])).toEqual([['peasant', 5]]);
  // What the whole army took is shared out among its units.
  expect(army).toHaveLength(2);
  expect(army.reduce((sum, { amount }) => sum + amount, 0)).toBeCloseTo(6);
  expect([used, made]).toEqual([11, 4]);
  expect(sources.map(({ id }) => id)).toEqual(['farm', 'import']);
  expect(baseSupply).toBeGreaterThan(1);
});

it('shows a good and closes again', async () => {
  const store = game({ resourceDetailView: 'cloth', epoch: 2 });
  await draw(
    <GameStoreContext value={store}>
      <ScreenContext value={createScreen(store)}>
        <ResourceDetailModal />
      </ScreenContext>
    </GameStoreContext>,
  );
  expect(document.body.textContent).toContain('价格走势');
  const tab = [...document.querySelectorAll('button')].find(({ textContent }) => textContent === '产业链');
  await change(() => tab?.click());
  expect(document.body.textContent).toContain('消耗去向');
  await change(() => store.setResourceDetailView(null));
  expect(document.querySelector('[role=dialog]')).toBeNull();
});
