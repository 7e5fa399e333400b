// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import { BUILDINGS } from '../../content/buildings';
import { GameStoreContext } from '../../state/use-game-state';
import { game } from '../../testing/game';
import { change, draw } from '../../testing/page';
import type { ForeignInvestment, OverseasInvestment } from '../../world/records';
import { InternationalEconomyModal } from './InternationalEconomyModal';
import { NationOverseasInvestments } from './NationInvestments';
import { OverseasInvestmentModal } from './OverseasInvestmentModal';

/**
 * Presses the first button whose text starts with `text`, so a label may go on with figures that
 * the test doesn't name. The search is made anew for each press, as a step may need a button that
 * the former one brought up.
 */
const press = async (text: string) => {
  const found = [...document.querySelectorAll('button')].find((one) => one.textContent?.startsWith(text));
  // A missing button fails here by its name, not later in some expectation that is harder to read.
  if (!found) throw new Error(`No button ${text}`);
  await change(() => found.click());
};

it('runs all ventures of a kind in a nation alike', async () => {
  const store = game({ epoch: 5 });
  const [host = null] = store.getState().nations;
  const venture = (id: string, fields: Partial<OverseasInvestment> = {}) =>
    ({
      ...{ id, buildingId: 'farm', targetNationId: host?.id, ownerStratum: 'merchant', status: 'operating', count: 1 },
      ...{ strategy: 'RESOURCE_EXTRACTION', investmentAmount: 100, operatingData: { profit: 1 }, ...fields },
    }) as OverseasInvestment;
  // Three records of two kinds; the farms add up to 1 + 2 = 3. This has to come before drawing,
  // because the modal is handed the state as it is at that moment.
  store.set({ overseasInvestments: [venture('a'), venture('b', { count: 2 }), venture('c', { buildingId: 'mine' })] });
  await draw(
    <GameStoreContext value={store}>
      <OverseasInvestmentModal isOpen nation={host} game={store.getState()} onClose={() => {}} />
    </GameStoreContext>,
  );
  expect(document.body.textContent).toContain('现有业务 (2)');
  await press('农田 ×3');
  await press('利润优先');
  const strategies = store.getState().overseasInvestments.map(({ strategy }) => strategy);
  // One press changes both farm records, while the mine keeps its strategy.
  expect(strategies).toEqual(['PROFIT_MAX', 'PROFIT_MAX', 'RESOURCE_EXTRACTION']);
});

it('taxes the investors of one nation by themselves, and takes everything from all', async () => {
  const store = game({ epoch: 5 });
  const { nations } = store.getState();
  // Profits fall from 10 to 5, so the sixth nation comes last when owners are ranked by what they
  // earn.
  const foreignInvestments = nations.slice(0, 6).map(
    ({ id: ownerNationId }, at) =>
      ({
        ...{ id: `f${at}`, buildingId: 'farm', ownerNationId, status: 'operating', count: 1, jobsProvided: 5 },
        ...{ dailyProfit: 10 - at, operatingData: { taxPaid: 1 } },
      }) as ForeignInvestment,
  );
  store.set({ foreignInvestments });
  await draw(
    <GameStoreContext value={store}>
      <InternationalEconomyModal isOpen game={store.getState()} nations={nations} onClose={() => {}} />
    </GameStoreContext>,
  );
  await press('外资企业');
  // The sixth owner stands alone on the second page.
  await press('下一页');
  // The same words stand on more than one button. The first match is skipped, since it is the
  // second that sets the tax for the owner on this page; `press` would take the first.
  const [heavy] = [...document.querySelectorAll('button')].filter((one) => one.textContent === '重税 50%').slice(1);
  await change(() => heavy?.click());
  // Exactly one key: the other five owners get no override. Had the button not been found, the
  // click would do nothing and this would fail.
  expect(store.getState().foreignInvestmentPolicyOverrides).toEqual({ [nations[5]?.id ?? '']: 'heavy_tax' });
  await press('国有化');
  // This includes the five owners who are not on the page at hand.
  expect(store.getState().foreignInvestments.every(({ status }) => status === 'nationalized')).toBe(true);
});

it('shows of the businesses abroad what they earned, and what came home of all of them', async () => {
  const store = game({ epoch: 5 });
  const [host] = store.getState().nations;
  if (!host) throw new Error('no nation');
  // More kinds than a page holds; the expected profit is another than that of the last day.
  const overseasInvestments = BUILDINGS.slice(0, 25).map(
    ({ id }) =>
      ({
        ...{ id, buildingId: id, targetNationId: host.id, ownerStratum: 'merchant', status: 'operating', count: 1 },
        ...{ dailyProfit: 9, operatingData: { profit: 6, retainedProfit: 2, repatriatedProfit: 4 } },
      }) as OverseasInvestment,
  );
  // Set before drawing, since both components below get their `game` from the store at that point.
  store.set({ overseasInvestments });
  await draw(
    <GameStoreContext value={store}>
      <NationOverseasInvestments nation={host} game={store.getState()} onManage={() => {}} />
      <InternationalEconomyModal isOpen game={store.getState()} nations={[host]} onClose={() => {}} />
    </GameStoreContext>,
  );
  // 25 * 6 = 150, taken from `operatingData.profit`; the 9 of `dailyProfit` would give 225.
  expect(document.body.textContent).toContain('日利润: +150.0');
  // 25 * 4 = 100, so the kinds beyond the first page are counted too.
  expect(document.body.textContent).toContain('日净汇回+100');
});
