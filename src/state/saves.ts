import { errorMessage } from '../platform/errors';
import { loadLater } from '../platform/load-ahead';
import { readStored } from '../platform/storage';
import type { GameStore } from './game-store';
import { completeLeftSave } from './left-save';
import { AUTOSAVE_KEY, locateSave, type SaveAddress } from './save-address';
import { createSaver } from './save-game';
import { createSaveQueue } from './save-queue';
import { recoverEntries } from './save-recovery';
import { deleteSaveSlot } from './save-slots';

/** Reading a save needs the rules of every subject: a first visit starts without them. */
const loading = loadLater(() => import('./load-game'));
const transfer = loadLater(() => import('./transfer'));

/** What players do with their saves. The store offers these functions as its own. */
export interface GameSaves {
  /** Whether the save was written. What went wrong is told in the game log. */
  saveGame(request?: SaveAddress): Promise<boolean>;
  /** The page is being hidden or closed: takes what has changed into the auto-save in this very moment, if it may. */
  saveOnLeaving(): void;
  /** Finds saves that a killed browser has forgotten. Whether there were any. */
  recoverSaves(): Promise<boolean>;
  /** Whether the save now is the running game. A failure is told in the game log. */
  loadGame(request?: SaveAddress): Promise<boolean>;
  deleteSave(request?: Pick<SaveAddress, 'slotIndex'>): Promise<boolean>;
  hasAutoSave(): boolean;
  /** false: the player cancelled. These four reject after telling the failure in the game log. */
  exportSaveToBinary(): Promise<boolean>;
  exportSaveToClipboard(): Promise<boolean>;
  /** An import that was given up leaves the running game alone, however late it is done. */
  importSaveFromBinary(file: ArrayBuffer | Uint8Array | Blob, signal?: AbortSignal): Promise<boolean>;
  /** Without a text the player is asked for it. */
  importSaveFromText(text?: string): Promise<boolean>;
}

export function createGameSaves(store: Omit<GameStore, keyof GameSaves>): GameSaves {
  const queue = createSaveQueue();
  return {
    hasAutoSave: () => Boolean(readStored(AUTOSAVE_KEY)),
    ...createSaver(store, queue),

    recoverSaves: () =>
      queue.run(async () => {
        const isChanged = await recoverEntries().catch(() => false);
        if (isChanged) store.autoSaveHold.known = readStored(AUTOSAVE_KEY);
        return isChanged;
      }),

    loadGame: (request) =>
      queue.run(async () => {
        const loader = await loading().catch(() => undefined);
        await completeLeftSave(AUTOSAVE_KEY).catch((error) => console.warn('[Load] auto-save in pieces:', error));
        if (loader) return loader.loadGame(store, request);
        store.addLog('❌ 读取存档失败：游戏脚本无法加载。请检查网络，或刷新页面后再试。');
        return false;
      }),

    async deleteSave({ slotIndex = 0 } = {}) {
      const { name } = locateSave({ slotIndex });
      try {
        const deleted = await queue.run(() => deleteSaveSlot(slotIndex));
        store.addLog(deleted ? `🗑️ ${name}已删除。` : `⚠️ ${name}不存在，无需删除。`);
        return deleted;
      } catch (error) {
        console.error('Delete save failed:', error);
        store.addLog(`❌ 删除存档失败：${errorMessage(error)}`);
        return false;
      }
    },

    exportSaveToBinary: async () => (await transfer()).exportSaveToBinary(store),
    exportSaveToClipboard: async () => (await transfer()).exportSaveToClipboard(store),
    importSaveFromBinary: async (file, signal) => (await transfer()).importSaveFromBinary(store, queue, file, signal),
    importSaveFromText: async (text) => (await transfer()).importSaveFromText(store, queue, text),
  };
}
