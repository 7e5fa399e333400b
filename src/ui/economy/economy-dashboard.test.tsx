// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import { createClassFinancialData } from '../../simulation/rules/day-setup';
import { GameStoreContext } from '../../state/use-game-state';
import { game } from '../../testing/game';
import { change, draw } from '../../testing/page';
import { createScreen, ScreenContext } from '../screen/screen-state';
import { EconomyDashboard } from './EconomyDashboard';
import {
  comparePrices,
  getFiscalRatio,
  gradeGrowth,
  gradeInflation,
  gradeTreasury,
  judgeTrade,
  judgeTransmission,
} from './economy-health';

it('judges at the limits', () => {
  // A figure exactly at a limit gets the worse grade for growth and the treasury, but the better
  // one for inflation: 3 % growth is only a warning, 2 % inflation still good.
  expect([0, 3, 3.1].map(gradeGrowth)).toEqual(['danger', 'warning', 'good']);
  expect([2, 5, 5.1].map(gradeInflation)).toEqual(['good', 'warning', 'danger']);
  expect([10, 20, 20.1].map(gradeTreasury)).toEqual(['danger', 'warning', 'good']);
  // A country that makes nothing gets 0 instead of a division by zero.
  expect(getFiscalRatio(1000, 0)).toBe(0);
  // The limit is 5 % of GDP, here 5 silver, and counts as balanced itself; only beyond it, in
  // either direction, does the verdict change.
  expect([5, 5.1, -5.1].map((net) => judgeTrade(net, 100))).toEqual([
    '✓ 贸易基本平衡',
    '✓ 贸易顺差健康，出口竞争力强',
    '⚠️ 贸易逆差较大',
  ]);
});

// In the last two rows the gap is 3.1 points, more than the 2 that judgeTransmission lets pass,
// yet both prices fall, so neither text may warn. In the first two, one price rises by 4 while the
// other stands still.
it.each([
  { cpi: 0, ppi: 4, glance: '⚠️', detail: '⚠️' },
  { cpi: 4, ppi: 0, glance: 'ℹ️', detail: '📈' },
  { cpi: -5, ppi: -1.9, glance: '✓', detail: '✓' },
  { cpi: -1.9, ppi: -5, glance: '✓', detail: '✓' },
])('warns of prices only when they rise: CPI $cpi %, PPI $ppi %', ({ cpi, ppi, glance, detail }) => {
  const index = (percent: number) => ({ index: 100, change: percent, breakdown: {} });
  const indices = { cpi: index(cpi), ppi: index(ppi) };
  // Only the leading symbol is compared, so the wording after it can change freely.
  expect(comparePrices(indices).text).toMatch(new RegExp(`^${glance}`));
  expect(judgeTransmission(indices)).toMatch(new RegExp(`^${detail}`));
});

it('shows every view of a country without a past', async () => {
  const { income, expense } = createClassFinancialData();
  // The peasants are the only stratum given books, with a wage of 9 added to otherwise fresh ones.
  const store = game({ classFinancialData: { peasant: { income: { ...income, wage: 9 }, expense } } });
  await draw(
    <GameStoreContext value={store}>
      <ScreenContext value={createScreen(store)}>
        <EconomyDashboard />
      </ScreenContext>
    </GameStoreContext>,
  );
  // The views are opened in turn on one drawn page, so switching between them is tried too.
  for (const [tab, text] of [
    ['GDP分析', '当前GDP (日)'],
    ['物价指数', 'CPI 详细分解'],
    ['贸易数据', '贸易顺差'],
    ['阶层经济', '自耕农'],
  ] as const) {
    // A tab that isn't found is passed over silently here; the check of the text below has to
    // catch it.
    await change(() =>
      [...document.querySelectorAll('button')].find(({ textContent }) => textContent === tab)?.click(),
    );
    expect(document.body.textContent).toContain(text);
  }
});
