// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest';
import { buildAnnualReport } from '../../report/annual-report';
import { buildAnnualSnapshot } from '../../report/snapshot';
import { GameStoreContext } from '../../state/use-game-state';
import { game } from '../../testing/game';
import { change, draw, find } from '../../testing/page';
import { DialogHost } from '../kit/dialogs';
import { AnnualReportModal } from './AnnualReportModal';

it.each([
  { clipboard: 'takes the text', label: '已复制', isOffered: false },
  { clipboard: 'refuses', label: '导出失败', isOffered: true },
])('says that the report is copied only when it is: the clipboard $clipboard', async ({ label, isOffered }) => {
  const writeText = vi.spyOn(navigator.clipboard, 'writeText');
  if (isOffered) writeText.mockRejectedValue(new Error('denied'));
  else writeText.mockResolvedValue();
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
  // Enter lets the game go on.
  expect(document.activeElement?.textContent).toBe('继续治理');
  await change(() => find('footer button').click());
  expect(find('footer button').textContent).toBe(label);
  expect(document.body.textContent?.includes('请手动复制')).toBe(isOffered);
  expect(store.getState().logs.some((line) => String(line).includes('已复制'))).toBe(!isOffered);
});
