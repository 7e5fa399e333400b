import { readStored, readStoredJson, removeStored, writeStored } from '../platform/storage';
import { compactSavePayload } from './compaction';
import { writeLeftSave } from './left-save';
import { AUTOSAVE_KEY } from './save-address';
import { createShardedSaveStub, isShardedSaveStub, type SavePayload, splitSaveIntoShards } from './save-format';
import { forgetShards } from './save-records';
import { sumSizes } from './save-size';
import { stringifyShards } from './save-worker/stringify';

/**
 * Writes the auto-save in this very moment: the page is going, and whatever had to wait (for the worker, for the other
 * saves, for the old records) would never arrive. Returns its entry in the key-value store, or null where nothing was
 * written. If the page stays after all, `onEnd` hears whether the database has completed it.
 */
export function saveAtOnce(payload: SavePayload, onEnd: (isWritten: boolean) => void): string | null {
  const compact = compactSavePayload(payload);
  const before = readStored(AUTOSAVE_KEY);
  // An entry of another form would refer to nothing if the database came too late.
  const isInParts = before === null || isShardedSaveStub(readStoredJson(AUTOSAVE_KEY));
  return (isInParts && writeParts(compact, before, onEnd)) || writeWhole(compact, onEnd);
}

/** All parts, changed or not: a save that is under way may have written some of its own. */
function writeParts(payload: SavePayload, before: string | null, onEnd: (isWritten: boolean) => void): string | null {
  const { jsons, sizes } = stringifyShards({ ...splitSaveIntoShards(payload) });
  const stub = createShardedSaveStub(payload, { sizeBytes: sumSizes(sizes), shardSizes: sizes });
  const entry = JSON.stringify(stub);
  const undo = (): void => {
    if (readStored(AUTOSAVE_KEY) !== entry) return;
    if (before === null) removeStored(AUTOSAVE_KEY);
    else writeStored(AUTOSAVE_KEY, before);
  };

  // The entry comes last: a closed tab may be ended between the two. The next visit finds a newer one beside the parts,
  // but no parts for an entry that came first.
  const isOrdered = writeLeftSave(AUTOSAVE_KEY, entry, jsons, (isWritten) => {
    if (!isWritten) undo();
    onEnd(isWritten);
  });
  if (!isOrdered) return null;
  forgetShards(AUTOSAVE_KEY);
  return writeStored(AUTOSAVE_KEY, entry) ? entry : null;
}

/** Without an open database: one text, until the next auto-save. */
function writeWhole(payload: SavePayload, onEnd: (isWritten: boolean) => void): string | null {
  const text = JSON.stringify(payload);
  if (!writeStored(AUTOSAVE_KEY, text)) return null;
  queueMicrotask(() => onEnd(true));
  return text;
}
