import 'fake-indexeddb/auto';
import { vi } from 'vitest';
import { replacePlayerDialogs } from '../platform/dialogs';
import { AUTOSAVE_SLOT, getEntryKey, getLeftKey, locateSave, SAVE_SLOT_COUNT } from '../state/save-address';
import { allRecordKeys, forgetShards } from '../state/save-records';
import { idbWriteSaves } from '../state/save-storage';
import { device } from './device';

const slots = Array.from({ length: SAVE_SLOT_COUNT }, (_, slotIndex) => slotIndex);
const saveKeys = [...slots, AUTOSAVE_SLOT].map((slotIndex) => locateSave({ slotIndex }).key);

/** Empties the object database, and lets the page forget what it wrote there. */
async function clearSaveDatabase(): Promise<void> {
  forgetShards();
  await idbWriteSaves(
    new Map(
      saveKeys.flatMap((key) => [getEntryKey(key), getLeftKey(key), ...allRecordKeys(key)]).map((key) => [key, null]),
    ),
  );
}

/** The player gives this answer to every question; the questions are kept. */
export function answerPlayerDialogs(answer: boolean, typed: string | null = null): string[] {
  const questions: string[] = [];
  const ask =
    <T>(reply: T) =>
    async (question: string): Promise<T> => {
      questions.push(question);
      return reply;
    };
  replacePlayerDialogs({ confirm: ask(answer), prompt: ask(typed), alert: ask(undefined) });
  return questions;
}

/** For `beforeEach`: the device holds nothing, the player declines whatever he is asked, and complaints stay quiet. */
export async function clearDevice(): Promise<() => void> {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  vi.spyOn(console, 'error').mockImplementation(() => {});
  answerPlayerDialogs(false);
  device();
  await clearSaveDatabase();
  return () => {
    vi.unstubAllGlobals();
    vi.restoreAllMocks();
  };
}
