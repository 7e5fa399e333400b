// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { device } from '../../testing/device';
import { game } from '../../testing/game';
import { exportSave, IMPORT_TIMEOUT_MS, importSave, useTransfer } from './save-transfer';

const words = { done: '好了', failed: '没成' };
const file = new Blob(['']);

// Vitest would call a function returned from this hook as a cleanup, so void drops whatever
// device() gives.
beforeEach(() => void device());
// The transfer store lives as long as the module: a leftover doing would make the next run refuse
// to start.
afterEach(() => {
  vi.useRealTimers();
  useTransfer.setState({ doing: null, outcome: null });
});

// The last two cases differ only in the script of the error's message: one with Chinese characters
// is shown as it is, another gives way to words.failed.
it.each([
  ['told as done', async () => true, { isGood: true, message: '好了' }],
  ['not told when the player cancelled', async () => false, null],
  ['told with its reason', () => Promise.reject(new Error('存储空间已满')), { isGood: false, message: '存储空间已满' }],
  ['told without a foreign reason', () => Promise.reject(new Error('NotFound')), { isGood: false, message: '没成' }],
])('an export is %s', async (_, exportSaveToBinary, outcome) => {
  const store = Object.assign(game(), { exportSaveToBinary });
  await exportSave(store, words);
  expect(useTransfer.getState()).toEqual({ doing: null, outcome });
});

it('gives an import up after a while, and its late result too', async () => {
  vi.useFakeTimers();
  const store = game();
  let signal: AbortSignal | undefined;
  // This promise never settles, so only the time limit can end the race inside importSave.
  store.importSaveFromBinary = (_, given) => {
    signal = given;
    return new Promise(() => {});
  };
  // Awaiting it here would hang, because the faked timer fires only once the clock is advanced
  // below.
  const imported = importSave(store, file, words);
  await vi.advanceTimersByTimeAsync(IMPORT_TIMEOUT_MS);
  expect(await imported).toBe(false);
  expect(signal?.aborted).toBe(true);
  expect(useTransfer.getState().outcome?.message).toContain('导入超时');
});

// The store answers false without throwing; importSave turns that into an error of its own, whose
// Chinese text is then shown.
it('never says that an import worked when nothing was imported', async () => {
  const store = Object.assign(game(), { importSaveFromBinary: async () => false });
  expect(await importSave(store, file, words)).toBe(false);
  expect(useTransfer.getState().outcome).toEqual({ isGood: false, message: '导入未完成。请检查存档文件是否有效。' });
});
