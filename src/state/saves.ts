import { readStored } from '../platform/storage';
import type { GameStore } from './game-store';
import { AUTOSAVE_KEY, locateSave, type SaveAddress } from './save-address';
import { createSaver } from './save-game';
import { createSaveQueue } from './save-queue';
import { deleteSaveSlot } from './save-slots';

/** Reading a save needs the rules of every subject: a first visit starts without them. */
const loading = () => import('./load-game');
const transfer = () => import('./transfer');

/** What players do with their saves. The store offers these functions as its own. */
export interface GameSaves {
  /** Whether the save was written. What went wrong is told in the game log. */
  saveGame(request?: SaveAddress): Promise<boolean>;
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
    saveGame: createSaver(store, queue),
    loadGame: (request) => queue.run(async () => (await loading()).loadGame(store, request)),

    async deleteSave({ slotIndex = 0 } = {}) {
      const { name } = locateSave({ slotIndex });
      const deleted = await queue.run(() => deleteSaveSlot(slotIndex));
      store.addLog(deleted ? `🗑️ ${name}已删除。` : `⚠️ ${name}不存在，无需删除。`);
      return deleted;
    },

    exportSaveToBinary: async () => (await transfer()).exportSaveToBinary(store),
    exportSaveToClipboard: async () => (await transfer()).exportSaveToClipboard(store),
    importSaveFromBinary: async (file, signal) => (await transfer()).importSaveFromBinary(store, queue, file, signal),
    importSaveFromText: async (text) => (await transfer()).importSaveFromText(store, queue, text),
  };
}
