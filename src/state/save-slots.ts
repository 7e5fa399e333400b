import { DEFAULT_DIFFICULTY, getDifficultyConfig } from '../content/difficulty';
import { toFiniteNumber } from '../platform/numbers';
import { isPlainObject } from '../platform/records';
import { readStored, readStoredJson } from '../platform/storage';
import { AUTOSAVE_SLOT, listManualSlots, locateSave } from './save-address';
import { removeSaveRecords } from './save-records';

/** One row of the list of saves. */
export interface SaveSlotSummary {
  /** -1: the auto-save. */
  slotIndex: number;
  isAutoSave?: true;
  isEmpty: boolean;
  name: string;
  empireName?: string | null;
  /** Wall clock, in milliseconds. */
  updatedAt?: number;
  daysElapsed?: number;
  epoch?: number;
  population?: number;
  difficulty?: string;
  difficultyName?: string;
  difficultyIcon?: string;
}

/** The manual slots, then the auto-save where there is one. Every form of save tells the same about itself. */
export function listSaveSlots(): SaveSlotSummary[] {
  const slots = listManualSlots().map(
    ({ key, name }, slotIndex): SaveSlotSummary =>
      summarizeSave(slotIndex, name, readStoredJson(key)) ?? { slotIndex, isEmpty: true, name },
  );
  const { key, name } = locateSave({ slotIndex: AUTOSAVE_SLOT });
  const autoSave = summarizeSave(AUTOSAVE_SLOT, name, readStoredJson(key));
  return autoSave ? [...slots, { ...autoSave, isAutoSave: true }] : slots;
}

function summarizeSave(slotIndex: number, name: string, entry: unknown): SaveSlotSummary | undefined {
  if (!isPlainObject(entry)) return undefined;
  const difficulty = typeof entry.difficulty === 'string' ? entry.difficulty : DEFAULT_DIFFICULTY;
  const level = getDifficultyConfig(difficulty);
  return {
    slotIndex,
    isEmpty: false,
    name,
    empireName: typeof entry.empireName === 'string' && entry.empireName ? entry.empireName : null,
    updatedAt: typeof entry.updatedAt === 'number' ? entry.updatedAt : undefined,
    daysElapsed: toFiniteNumber(entry.daysElapsed),
    epoch: toFiniteNumber(entry.epoch),
    population: toFiniteNumber(entry.population),
    difficulty,
    difficultyName: level.name ?? '??',
    difficultyIcon: level.icon ?? '??',
  };
}

/** Where an import goes, whatever lies there: the player is asked before. */
export const IMPORT_SLOT = locateSave({ slotIndex: 0 });

/** Whether there was a save to delete. */
export async function deleteSaveSlot(slotIndex: number): Promise<boolean> {
  const { key } = locateSave({ slotIndex });
  if (readStored(key) === null) return false;
  await removeSaveRecords(key);
  return true;
}
