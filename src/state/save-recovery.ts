import { toPastTime } from '../platform/clock';
import { readStored, readStoredJson, removeStored, writeStored } from '../platform/storage';
import { completeLeftSave } from './left-save';
import { AUTOSAVE_KEY, getEntryKey, listManualSlots } from './save-address';
import { isExternalSaveStub } from './save-format';
import { allRecordKeys, readRecords } from './save-records';
import { hasSaveDatabase } from './save-storage';

const hasRecords = async (key: string): Promise<boolean> =>
  [...(await readRecords(allRecordKeys(key))).values()].some((record) => record !== null);

/** Older versions of the game delete the records of a save, but not its entry. */
const isWhole = async (key: string, entry: string): Promise<boolean> =>
  !isExternalSaveStub(JSON.parse(entry)) || (await hasRecords(key));

/**
 * A browser that was killed, or a phone that put it away, may have lost the newest entries of the key-value store, while
 * the database holds their saves. Puts them back; whether there were any.
 */
export async function recoverEntries(): Promise<boolean> {
  if (!hasSaveDatabase()) return false;
  await completeLeftSave(AUTOSAVE_KEY);
  const keys = [...listManualSlots().map(({ key }) => key), AUTOSAVE_KEY];
  const entries = await readRecords(keys.map(getEntryKey));
  let isChanged = false;
  for (const key of keys) {
    const entry = entries.get(getEntryKey(key));
    if (typeof entry !== 'string') continue;
    if (entry === '') {
      // The deletion itself was forgotten. Whatever has records was saved after it.
      const isGone = isExternalSaveStub(readStoredJson(key)) && !(await hasRecords(key));
      if (isGone) isChanged = removeStored(key) || isChanged;
    } else if (readStored(key) === null ? await isWhole(key, entry) : isOlderStub(readStoredJson(key), entry)) {
      isChanged = writeStored(key, entry) || isChanged;
    }
  }
  return isChanged;
}

/** A whole save in the key-value store needs no records, and may be older or newer than those that lie there. */
function isOlderStub(found: unknown, entry: string): boolean {
  if (!isExternalSaveStub(found)) return false;
  const { updatedAt } = JSON.parse(entry) as { updatedAt?: unknown };
  return toPastTime(updatedAt) > toPastTime(found.updatedAt);
}
