import { create } from 'zustand';
import { readStored } from '../../platform/storage';
import type { GameStore } from '../../state/game-store';
import { IMPORT_SLOT } from '../../state/save-slots';
import { confirmDialog } from '../kit/dialogs';

export const IMPORT_TIMEOUT_MS = 15_000;

interface Transfer {
  doing: 'export' | 'import' | null;
  outcome: { isGood: boolean; message: string } | null;
}

/** One transfer at a time. It goes on when its dialog is closed, and the next dialog shows how it ended. */
export const useTransfer = create<Transfer>(() => ({ doing: null, outcome: null }));

export const forgetOutcome = (): void => useTransfer.setState({ outcome: null });

/** What the dialog says when it worked, and when nobody knows why it didn't. */
interface Words {
  done: string;
  failed: string;
}

/** The work gives false when the player has changed their mind: then there is nothing to say. */
async function run(doing: 'export' | 'import', words: Words, work: () => Promise<boolean>): Promise<boolean> {
  if (useTransfer.getState().doing) return false;
  useTransfer.setState({ doing, outcome: null });
  let outcome: Transfer['outcome'] = null;
  try {
    if (await work()) outcome = { isGood: true, message: words.done };
  } catch (error) {
    const reason = error instanceof Error ? error.message : '';
    // The browser's own errors speak English.
    outcome = { isGood: false, message: /\p{Script=Han}/u.test(reason) ? reason : words.failed };
  }
  useTransfer.setState({ doing: null, outcome });
  return outcome?.isGood ?? false;
}

export const exportSave = (store: GameStore, words: Words): Promise<boolean> =>
  run('export', words, () => store.exportSaveToBinary());

/** Whether the file's save is now being played. */
export async function importSave(store: GameStore, file: Blob, words: Words): Promise<boolean> {
  if (useTransfer.getState().doing || !(await confirmLoss(store))) return false;
  return run('import', words, async () => {
    const limit = new AbortController();
    const timeUp = new Promise<never>((_, reject) => {
      limit.signal.addEventListener('abort', () => reject(limit.signal.reason));
    });
    const timer = setTimeout(
      () => limit.abort(new Error('导入超时（15秒）。请重试，或先清理旧存档后再导入。')),
      IMPORT_TIMEOUT_MS,
    );
    try {
      if (await Promise.race([store.importSaveFromBinary(file, limit.signal), timeUp])) return true;
      throw new Error('导入未完成。请检查存档文件是否有效。');
    } finally {
      clearTimeout(timer);
    }
  });
}

/** An import takes the place of the running game, and of the save in its slot. */
async function confirmLoss(store: GameStore): Promise<boolean> {
  const { key, name } = IMPORT_SLOT;
  const losses = [
    readStored(key) !== null && `「${name}」中原有的存档会被覆盖。`,
    store.getState().daysElapsed > 0 && '当前游戏会被替换，未保存的进度将丢失。',
  ].filter((loss) => loss !== false);
  if (losses.length === 0) return true;
  return confirmDialog({
    title: '导入存档',
    text: `导入的存档将写入「${name}」并立即开始。\n${losses.join('\n')}`,
    confirmLabel: '确认导入',
    danger: true,
  });
}

export function pickSaveFile(onPick: (file: File) => void): void {
  const input = document.createElement('input');
  input.type = 'file';
  input.accept = '.qelsave,.bin,.dat,.json,application/octet-stream';
  input.onchange = () => {
    const file = input.files?.[0];
    if (file) onPick(file);
  };
  input.click();
}
