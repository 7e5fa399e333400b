// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import { GameStoreContext } from '../../state/use-game-state';
import { game } from '../../testing/game';
import { draw, press } from '../../testing/page';
import { createScreen, ScreenContext, SheetProvider } from '../screen/screen-state';
import { DecreeDetailSheet } from './DecreeDetailSheet';
import { StratumDetailModal } from './StratumDetailModal';

const read = (): string => document.body.textContent ?? '';

// Follows one path through the dialog: the table, a stratum, its tabs and the way out, with the
// view kept in the store. Merchants have 0 people and get no row, so two rows remain.
it('leads from all strata to one of them', async () => {
  const store = game({
    stratumDetailView: 'all',
    popStructure: { peasant: 40, merchant: 0, official: 2 },
    classInfluence: { peasant: 30, official: 10 },
    totalInfluence: 40,
    buildings: {},
    officials: [],
    activeBuffs: [{ class: 'peasant', desc: '民心稳定', production: 0.05 }],
    classWealthHistory: { peasant: [5] },
  });
  await draw(
    <GameStoreContext value={store}>
      <StratumDetailModal />
    </GameStoreContext>,
  );
  expect(document.querySelectorAll('tbody tr')).toHaveLength(2);
  expect(read()).toContain('民心稳定 (基础生产 +5%)');
  expect(read()).toContain('30.0');
  await press('自耕农');
  expect(store.getState().stratumDetailView).toBe('peasant');
  // The share of the population: 40 of 42 people are peasants.
  expect(read()).toContain('95.2%');
  await press('经济');
  // The history holds a single point, and a curve needs more than one.
  expect(read()).toContain('暂无足够数据绘制曲线');
  await press('需求');
  expect(read()).toContain('当前时代暂无物资需求');
  await press('关闭');
  expect(store.getState().stratumDetailView).toBeNull();
});

// The granary's cut in the demand for food must appear once, in the wording of the resource
// effects, and not again in the other word order. The text of the page joins label and value
// without a blank, hence 资源需求粮食.
it('tells of a policy what its figures of supply and demand do not say', async () => {
  const store = game({ decrees: [{ id: 'communal_granary', active: true }] });
  await draw(
    <GameStoreContext value={store}>
      <ScreenContext value={createScreen(store)}>
        <SheetProvider value={{ type: 'decree', data: 'communal_granary', options: {} }}>
          <DecreeDetailSheet />
        </SheetProvider>
      </ScreenContext>
    </GameStoreContext>,
  );
  const text = read();
  expect(text).toContain('生效中');
  expect(text).toContain('资源需求粮食 -10%');
  expect(text).not.toContain('粮食需求 -10%');
  expect(text).toContain('人口上限 +8%');
  expect(text).not.toContain('解锁时代');
});
