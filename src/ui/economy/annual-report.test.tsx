// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest';
import { buildAnnualReport } from '../../report/annual-report';
import { buildAnnualSnapshot } from '../../report/snapshot';
import { GameStoreContext } from '../../state/use-game-state';
import { game } from '../../testing/game';
import { draw, find, findButton, press } from '../../testing/page';
import { DialogHost } from '../kit/dialogs';
import { AnnualReportModal } from './AnnualReportModal';

async function openReport() {
  // The report is built from the same store that the modal reads. It has to be in festivalModal
  // before the drawing, so that the modal finds it at once. DialogHost is drawn alongside to give
  // the dialog for copying by hand a place to appear.
  const store = game({ popStructure: { peasant: 5 } });
  const state = store.getState();
  const reportData = buildAnnualReport(state, buildAnnualSnapshot(state));
  store.set({ festivalModal: { year: 2, reportData } });
  await draw(
    <GameStoreContext value={store}>
      <AnnualReportModal />
      <DialogHost />
    </GameStoreContext>,
  );
  return store;
}

it('copies the report, and says so', async () => {
  // Stands in for the clipboard of the device and lets the copy succeed.
  vi.spyOn(navigator.clipboard, 'writeText').mockResolvedValue();
  const store = await openReport();
  // Enter lets the game go on.
  expect(document.activeElement?.textContent).toBe('继续治理');
  await press('导出报告');
  expect(findButton('已复制')).toBeDefined();
  // The message is looked for in the first entry of the log.
  expect(store.getState().logs[0]).toContain('已复制');
});

// Confirming the dialog counts as copied, cancelling it as a failed export.
it.each([
  ['确定', '已复制'],
  ['取消', '导出失败'],
])('offers the lines to be copied by hand where the device refuses: %s, then %s', async (answer, label) => {
  // The refusal has to be in place before the button is pressed, as it is what brings up the
  // textarea.
  vi.spyOn(navigator.clipboard, 'writeText').mockRejectedValue(new Error('denied'));
  await openReport();
  await press('导出报告');
  expect((find('textarea') as HTMLTextAreaElement).value.split('\n').length).toBeGreaterThan(10);
  await press(answer);
  expect(findButton(label)).toBeDefined();
});
