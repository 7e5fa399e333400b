import { isPlainObject } from '../platform/records';
import { readStored, readStoredJson, removeStored, writeStored, writeStoredOrThrow } from '../platform/storage';
import { SAVE_SHARDS, type SaveShard } from './fields';
import { completeLeftSave } from './left-save';
import { getEntryKey, getLeftKey, getShardKey } from './save-address';
import { createExternalSaveStub, isExternalSaveStub, isShardedSaveStub, type SavePayload } from './save-format';
import { estimateSaveSize } from './save-size';
import { hasSaveDatabase, idbGetSave, idbWriteSaves } from './save-storage';

// The records of one save, in both stores of the device, and what this page knows about them.

interface RememberedShards {
  /** The time stamp of the stub that this page wrote; another tab's save has another. */
  updatedAt: unknown;
  texts: Partial<Record<SaveShard, string>>;
}

/** By save key: the texts that the database holds, so that an auto-save writes only what has changed. */
const remembered = new Map<string, RememberedShards>();

export function rememberShards(key: string, updatedAt: unknown, texts: RememberedShards['texts']): void {
  remembered.set(key, { updatedAt, texts });
}

/** Empty as soon as anybody else has saved under this key. */
export function recallShards(key: string): RememberedShards['texts'] {
  const own = remembered.get(key);
  if (!own) return {};
  const stub = readStoredJson(key);
  return isPlainObject(stub) && isShardedSaveStub(stub) && stub.updatedAt === own.updatedAt ? own.texts : {};
}

export function forgetShards(key?: string): void {
  if (key === undefined) remembered.clear();
  else remembered.delete(key);
}

/** All that a save may consist of in the database, beside its entry. */
export const allRecordKeys = (key: string): string[] => [key, ...SAVE_SHARDS.map((shard) => getShardKey(key, shard))];

/** The records as they are now; null stands for one that isn't there. */
export async function readRecords(keys: Iterable<string>): Promise<Map<string, unknown>> {
  const read = [...keys].map(async (key) => [key, await idbGetSave(key)] as const);
  return new Map(await Promise.all(read));
}

/** A page that was being left has saved under the key while this save was on its way, and the newer one stays. */
export class OvertakenSave extends Error {}

function checkOvertaken(key: string, found: string | null): void {
  if (readStored(key) !== found) throw new OvertakenSave('A newer save has come first');
}

/**
 * Changes the database and then the entry in the key-value store that refers to it.
 * When the entry cannot be written, the old records come back, and with them the older save.
 * `found` is the entry that stood there when the game was taken down.
 */
export async function writeSave(
  key: string,
  entry: string,
  records: ReadonlyMap<string, unknown>,
  found = readStored(key),
): Promise<void> {
  const changes = new Map(records).set(getEntryKey(key), entry).set(getLeftKey(key), null);
  const before = await readRecords(changes.keys());
  // From here to the start of the transaction nobody else has a turn.
  checkOvertaken(key, found);
  await idbWriteSaves(changes);
  checkOvertaken(key, found);
  try {
    writeStoredOrThrow(key, entry);
  } catch (error) {
    await idbWriteSaves(before);
    forgetShards(key);
    throw error;
  }
}

/** A save of one record goes to the object database from this size on. */
const EXTERNAL_SAVE_THRESHOLD_BYTES = 1_048_576;

interface WrittenSave {
  place: 'idb' | 'localstorage';
  bytes: number;
}

/** One record: in the key-value store, or in the object database when it is large or the other is full. */
export async function writeWholeSave(key: string, payload: SavePayload, found = readStored(key)): Promise<WrittenSave> {
  const text = JSON.stringify(payload);
  const { bytes } = estimateSaveSize(text);
  const writeToDatabase = async (): Promise<WrittenSave> => {
    const stub = JSON.stringify(createExternalSaveStub(payload, { sizeBytes: bytes }));
    await writeSave(key, stub, new Map([[key, text]]), found);
    return { place: 'idb', bytes };
  };
  const isLarge = hasSaveDatabase() && bytes >= EXTERNAL_SAVE_THRESHOLD_BYTES;
  if (isLarge) {
    try {
      return await writeToDatabase();
    } catch (error) {
      console.error('External save failed:', error);
    }
  }
  checkOvertaken(key, found);
  try {
    writeStoredOrThrow(key, text);
    // That reaches the disk late, and a browser that is killed forgets it. The save is good without the copy, too.
    if (hasSaveDatabase()) await idbWriteSaves(new Map([[getEntryKey(key), text]])).catch(() => {});
    return { place: 'localstorage', bytes };
  } catch (error) {
    if (isLarge || !hasSaveDatabase() || !isQuotaError(error)) throw error;
    return writeToDatabase().catch(() => {
      throw error;
    });
  }
}

export function isQuotaError(error: unknown): boolean {
  if (typeof error !== 'object' || error === null) return false;
  const { name, message } = error as { name?: unknown; message?: unknown };
  return name === 'QuotaExceededError' || /quota/i.test(String(message ?? ''));
}

/** Removes everything stored under the key. The entry goes last: until then the save can be read. */
export async function removeSaveRecords(key: string): Promise<void> {
  if (hasSaveDatabase()) {
    const keys = [...allRecordKeys(key), getLeftKey(key), getEntryKey(key)];
    await idbWriteSaves(new Map(keys.map((record) => [record, null]))).catch((error) => {
      // The next visit would bring back a save that still lies there.
      if (isExternalSaveStub(readStoredJson(key))) throw error;
    });
    // Only now: a full device takes nothing, however small, until something has gone.
    await idbWriteSaves(new Map([[getEntryKey(key), '']])).catch(() => {});
  }
  forgetShards(key);
  removeStored(key);
}

/** Copies a save, whatever its form, to another key. Whether the copy is complete. */
export async function copySave(from: string, to: string): Promise<boolean> {
  const entry = readStored(from);
  if (!entry) return false;
  if (!hasSaveDatabase()) return writeStored(to, entry);
  await completeLeftSave(from);
  const records = await readRecords(allRecordKeys(from));
  const copies = new Map([...records].map(([key, value]) => [to + key.slice(from.length), value]));
  await idbWriteSaves(copies.set(getEntryKey(to), entry));
  if (writeStored(to, entry)) return true;
  await idbWriteSaves(new Map([...copies.keys()].map((key) => [key, null])));
  return false;
}
