// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import { buildAnnualReport } from '../../report/annual-report';
import { buildAnnualSnapshot } from '../../report/snapshot';
import { GameStoreContext } from '../../state/use-game-state';
import { game } from '../../testing/game';
import { draw, press } from '../../testing/page';
import { createScreen, ScreenContext } from '../screen/screen-state';
import { AnnualReportHistoryModal } from './AnnualReportHistoryModal';

it('lists past reports, the newest first, and opens one', async () => {
  const store = game({ popStructure: { peasant: 5 } });
  const state = store.getState();
  // The snapshot to compare with claims two corps while the country has none. That is why the
  // report shows the change as 0↓2.
  const reportData = buildAnnualReport(state, { ...buildAnnualSnapshot(state), corpsCount: 2 });
  // The years are stored oldest first, so the order on the page has to come from the modal.
  store.set({ annualReportHistory: [2, 3].map((year) => ({ year, epoch: 0, reportData })) });
  await draw(
    <GameStoreContext value={store}>
      <ScreenContext value={createScreen(store)}>
        <AnnualReportHistoryModal />
      </ScreenContext>
    </GameStoreContext>,
  );
  // A function and not a value, because the page changes with each press.
  const text = () => document.body.textContent ?? '';
  expect(text().indexOf('第 3 年')).toBeLessThan(text().indexOf('第 2 年'));
  await press('趋势图表');
  expect(text()).toContain('第2~3年');
  // The single reports are opened from the list, so the test leaves the chart before it picks a
  // year.
  await press('报告列表');
  await press('第 2 年');
  expect(text()).toContain('国库余额');
  expect(text()).toContain('军团数量0↓2');
});
