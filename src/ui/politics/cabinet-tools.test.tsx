// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import type { Official } from '../../government/records';
import { GameStoreContext } from '../../state/use-game-state';
import { game } from '../../testing/game';
import { official } from '../../testing/official';
import { change, draw, findButton } from '../../testing/page';
import { createScreen, ScreenContext } from '../screen/screen-state';
import { FreeMarketPanel } from './FreeMarketPanel';
import { OfficialsPanel } from './OfficialsPanel';
import { PlannedEconomyPanel } from './PlannedEconomyPanel';
import { ReformDecreePanel } from './ReformDecreePanel';

/**
 * Draws one panel, which must need no props, inside the store and screen contexts it reads. The
 * store is returned so that a test can compare what is stored with what the page shows.
 */
async function open(Screen: typeof PlannedEconomyPanel, fields: Parameters<typeof game>[0]) {
  const store = game(fields);
  await draw(
    <GameStoreContext value={store}>
      <ScreenContext value={createScreen(store)}>
        <Screen />
      </ScreenContext>
    </GameStoreContext>,
  );
  return store;
}

/**
 * One official for each stance, with ids `o0`, `o1` and so on, so that they stay distinct.
 */
const cabinet = (...stances: string[]): Official[] =>
  stances.map((politicalStance, at) => official({ id: `o${at}`, politicalStance }));

// Three of four officials share a stance, which gives the 75%. The button then has to lead to the
// controls of the planned economy.
it('opens the policy of the faction that dominates the cabinet', async () => {
  await open(OfficialsPanel, {
    epoch: 5,
    officialCapacity: 4,
    jobsAvailable: { official: 4 },
    officials: cabinet('utopian_socialism', 'utopian_socialism', 'utopian_socialism', 'tribal_elder'),
  });
  expect(document.body.textContent).toContain('左派: 3 (75%)');
  expect(document.body.textContent).toContain('社会流动 +20%');
  await change(() => findButton('计划经济').click());
  expect(document.body.textContent).toContain('启用人口配额');
});

it('plans the strata, and stores nothing before it is applied', async () => {
  // The two targets add up to 60 + 50 = 110, hence the warning.
  const store = await open(PlannedEconomyPanel, {
    popStructure: { peasant: 30, worker: 60, soldier: 10 },
    quotaTargets: { enabled: true, targets: { peasant: 60, worker: 50 } },
  });
  expect(document.body.textContent).toContain('超出100%！');
  await change(() => findButton('重置').click());
  // Resetting empties the draft alone; the stored targets change only when they are applied, and
  // `enabled` stays as it was.
  expect(store.getState().quotaTargets.targets).toEqual({ peasant: 60, worker: 50 });
  await change(() => findButton('应用配额').click());
  expect(store.getState().quotaTargets).toEqual({ enabled: true, targets: {} });
});

// The farm starts out forbidden, and selecting everything must leave that in the store until the
// settings are applied.
it('lets owners expand every building at once', async () => {
  const store = await open(FreeMarketPanel, { expansionSettings: { farm: { allowed: false } } });
  await change(() => findButton('全选').click());
  expect(store.getState().expansionSettings).toEqual({ farm: { allowed: false } });
  await change(() => findButton('应用设置').click());
  expect(store.getState().expansionSettings.farm).toEqual({ allowed: true });
  // The store began with the farm alone, so applying has to write entries for the other buildings
  // too.
  expect(Object.keys(store.getState().expansionSettings).length).toBeGreaterThan(20);
});

it('passes a decree once, for silver', async () => {
  // 400 silver is too little for the decree at 500 but enough for the one passed below, which
  // costs 300 and leaves 100.
  const store = await open(ReformDecreePanel, { daysElapsed: 100, resources: { silver: 400 } });
  expect(findButton('需要 500 银').disabled).toBe(true);
  // Several buttons may carry this label; the first is taken, and the expectations below tie it to
  // `emergencyGrain`.
  const [enact] = [...document.querySelectorAll('button')].filter(({ textContent }) => textContent === '启动政令');
  await change(() => enact?.click());
  const { activeDecrees, decreeCooldowns, resources } = store.getState();
  expect(activeDecrees.emergencyGrain).toMatchObject({ startDay: 100, endDay: 130 });
  // Passed on day 100, the decree runs for 30 days to day 130, and its cooldown lasts until day
  // 310, 180 days after its end.
  expect(decreeCooldowns.emergencyGrain).toBe(310);
  expect(resources.silver).toBe(100);
  expect(document.body.textContent).toContain('生效中: 30天');
});

it('shows what a policy takes apart from what it gives, and nothing that does not act', async () => {
  await open(ReformDecreePanel, {});
  // The title sits inside the heading, so the search climbs to the parent of the `h4` to get the
  // text of the whole card.
  const card = document.querySelector('[title="查看 神庙经济 的政策详情"]')?.closest('h4')?.parentElement;
  expect(card?.textContent).toContain('商人好感 -8');
  expect(card?.textContent).not.toContain('收入 +10%');
});

// One of two slots is taken at the start, so a single press fills the last one. After that more
// buttons must be disabled than before, yet removing a policy must stay possible.
it('holds no more policies than there are slots', async () => {
  await open(ReformDecreePanel, {
    epoch: 0,
    officials: [],
    officialCapacity: 2,
    decrees: [{ id: 'old', active: true }],
  });
  // Counted beforehand because some buttons may be disabled for other reasons; only the increase
  // matters.
  const before = document.querySelectorAll('button:disabled').length;
  await change(() => findButton('装备政策').click());
  expect(document.body.textContent).toContain('政策槽: 2/2（2项）');
  expect(document.querySelectorAll('button:disabled').length).toBeGreaterThan(before);
  expect(findButton('卸下政策').disabled).toBe(false);
});
