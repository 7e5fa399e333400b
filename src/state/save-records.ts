import { isPlainObject } from '../platform/records';
import { readStored, readStoredJson, removeStored, writeStored, writeStoredOrThrow } from '../platform/storage';
import { SAVE_SHARDS, type SaveShard } from './fields';
import { getShardKey } from './save-address';
import { createExternalSaveStub, isExternalSaveStub, isShardedSaveStub, type SavePayload } from './save-format';
import { hasSaveDatabase, idbGetSave, idbWriteSaves } from './save-storage';
import { estimateSaveSize } from './save-worker/stringify';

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

export const allRecordKeys = (key: string): string[] => [key, ...SAVE_SHARDS.map((shard) => getShardKey(key, shard))];

/** The records as they are now, to put them back when a save fails half-way. */
async function readRecords(keys: Iterable<string>): Promise<Map<string, unknown>> {
  const read = [...keys].map(async (key) => [key, await idbGetSave(key)] as const);
  return new Map(await Promise.all(read));
}

/**
 * Changes the database and then the entry in the key-value store that refers to it.
 * When the entry cannot be written, the old records come back, and with them the older save.
 */
export async function writeSave(key: string, entry: string, changes: ReadonlyMap<string, unknown>): Promise<void> {
  const before = await readRecords(changes.keys());
  await idbWriteSaves(changes);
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
export async function writeWholeSave(key: string, payload: SavePayload): Promise<WrittenSave> {
  const text = JSON.stringify(payload);
  const bytes = estimateSaveSize(text);
  const writeToDatabase = async (): Promise<WrittenSave> => {
    const stub = JSON.stringify(createExternalSaveStub(payload, { sizeBytes: bytes }));
    await writeSave(key, stub, new Map([[key, text]]));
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
  try {
    writeStoredOrThrow(key, text);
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
  const entry = readStoredJson(key);
  const hasRecords = entry === undefined || isExternalSaveStub(entry);
  if (hasRecords && hasSaveDatabase()) {
    await idbWriteSaves(new Map(allRecordKeys(key).map((record) => [record, null]))).catch(() => {});
  }
  forgetShards(key);
  removeStored(key);
}

/** Copies a save, whatever its form, to another key. Whether the copy is complete. */
export async function copySave(from: string, to: string): Promise<boolean> {
  const entry = readStored(from);
  if (!entry) return false;
  const records = hasSaveDatabase() ? await readRecords(allRecordKeys(from)) : new Map<string, unknown>();
  const copies = new Map([...records].map(([key, value]) => [to + key.slice(from.length), value]));
  await idbWriteSaves(copies);
  if (writeStored(to, entry)) return true;
  await idbWriteSaves(new Map([...copies.keys()].map((key) => [key, null])));
  return false;
}
