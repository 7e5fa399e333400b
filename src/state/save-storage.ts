import { readStored } from '../platform/storage';

// The object database in which large saves lie. It knows nothing of games or slots.

export const SAVE_DB_NAME = 'qel_game_save_db_v1';
const STORE_NAME = 'saves';
export const IDB_OPEN_TIMEOUT_MS = 8000;
export const IDB_REQUEST_TIMEOUT_MS = 10_000;

let connection: IDBDatabase | undefined;
let opening: Promise<IDBDatabase> | undefined;
let workerSwitchedOff = false;

export function hasSaveDatabase(): boolean {
  return typeof indexedDB !== 'undefined' && indexedDB !== null;
}

/** The one connection, opened by whoever needs it first. */
export function openSaveDatabase(): Promise<IDBDatabase> {
  if (connection) return Promise.resolve(connection);
  opening ??= open().finally(() => {
    opening = undefined;
  });
  return opening;
}

function open(): Promise<IDBDatabase> {
  return new Promise((resolve, reject) => {
    if (!hasSaveDatabase()) throw new Error('The object database is not available');
    let late = false;
    const timer = setTimeout(() => {
      late = true;
      reject(new Error('Opening the save database timed out'));
    }, IDB_OPEN_TIMEOUT_MS);
    const request = indexedDB.open(SAVE_DB_NAME, 1);
    request.onupgradeneeded = () => {
      if (!request.result.objectStoreNames.contains(STORE_NAME)) request.result.createObjectStore(STORE_NAME);
    };
    request.onsuccess = () => {
      clearTimeout(timer);
      const database = request.result;
      if (late) {
        database.close();
        return;
      }
      const forget = (): void => {
        if (connection === database) connection = undefined;
      };
      database.onclose = forget;
      database.onversionchange = () => {
        database.close();
        forget();
      };
      connection = database;
      resolve(database);
    };
    request.onerror = () => {
      clearTimeout(timer);
      reject(request.error ?? new Error('Opening the save database failed'));
    };
    request.onblocked = () => {
      clearTimeout(timer);
      late = true;
      reject(new Error('Opening the save database was blocked'));
    };
  });
}

/** One transaction. It has happened when the database says that it is complete, not when it took the requests. */
async function transact<T>(
  mode: IDBTransactionMode,
  what: string,
  work: (records: IDBObjectStore) => IDBRequest<T> | undefined,
): Promise<T | undefined> {
  const database = await openSaveDatabase();
  return new Promise((resolve, reject) => {
    const transaction = database.transaction(STORE_NAME, mode);
    const timer = setTimeout(() => {
      reject(new Error(`Save database: the ${what} timed out`));
      // What nobody waits for any more must not happen later, over a newer save.
      abort(transaction);
    }, IDB_REQUEST_TIMEOUT_MS);
    let request: IDBRequest<T> | undefined;
    transaction.oncomplete = () => {
      clearTimeout(timer);
      resolve(request?.result);
    };
    transaction.onabort = () => {
      clearTimeout(timer);
      reject(transaction.error ?? request?.error ?? new Error(`Save database: the ${what} was aborted`));
    };
    request = order(transaction, work);
  });
}

/** Gives all orders of a transaction, or none. */
function order<T>(transaction: IDBTransaction, work: (records: IDBObjectStore) => T): T {
  try {
    return work(transaction.objectStore(STORE_NAME));
  } catch (error) {
    abort(transaction);
    throw error;
  }
}

function abort(transaction: IDBTransaction): void {
  try {
    transaction.abort();
  } catch {
    // It was over already.
  }
}

export async function idbGetSave(key: string): Promise<unknown> {
  return (await transact('readonly', 'read', (records) => records.get(key))) ?? null;
}

export async function idbDeleteSave(key: string): Promise<true> {
  await transact('readwrite', 'delete', (records) => records.delete(key));
  return true;
}

/** Writes all of these records or none; null deletes one. */
export async function idbWriteSaves(changes: ReadonlyMap<string, unknown>): Promise<void> {
  if (changes.size === 0) return;
  await transact('readwrite', 'write', putAll(changes));
}

const putAll =
  (changes: ReadonlyMap<string, unknown>) =>
  (records: IDBObjectStore): undefined => {
    for (const [key, value] of changes) {
      if (value === null) records.delete(key);
      else records.put(value, key);
    }
    // Without this a write lapses when the page is closed before it has heard of its end.
    records.transaction.commit?.();
  };

const withPrefix = (prefix: string): IDBKeyRange => IDBKeyRange.bound(prefix, `${prefix}\uffff`);

/** Changes what follows from all records whose keys begin with the prefix; no other tab has a turn in between. */
export async function idbChangeSaves(
  prefix: string,
  change: (found: ReadonlyMap<string, unknown>) => ReadonlyMap<string, unknown>,
): Promise<void> {
  await transact('readwrite', 'change', (records) => {
    const keys = records.getAllKeys(withPrefix(prefix));
    const values = records.getAll(withPrefix(prefix));
    values.onsuccess = () => {
      const found = new Map(keys.result.map((key, i) => [String(key), values.result[i] as unknown]));
      putAll(change(found))(records);
    };
    return undefined;
  });
}

/**
 * Puts these records in place of all whose keys begin with the prefix, for a page that is about to go: nothing in it
 * waits, so it needs a connection that is open already. Whether the database has taken the order; `onEnd` hears what
 * became of it if the page is still there.
 */
export function idbReplaceAtOnce(
  prefix: string,
  changes: ReadonlyMap<string, unknown>,
  onEnd: (isWritten: boolean) => void,
): boolean {
  try {
    if (!connection) return false;
    const transaction = connection.transaction(STORE_NAME, 'readwrite');
    order(transaction, (records) => {
      records.delete(withPrefix(prefix));
      putAll(changes)(records);
    });
    transaction.oncomplete = () => onEnd(true);
    transaction.onabort = () => onEnd(false);
    return true;
  } catch {
    return false;
  }
}

/** The text of a stored record, whatever form it was stored in; null when it holds none. */
export async function decodeStoredSave(value: unknown): Promise<string | null> {
  if (typeof value === 'string') return value;
  const bytes = await toUint8Array(value);
  if (!bytes) return null;
  return isGzipData(bytes) ? gunzipToText(bytes) : new TextDecoder().decode(bytes);
}

async function toUint8Array(value: unknown): Promise<Uint8Array<ArrayBuffer> | null> {
  if (value instanceof Uint8Array) return value as Uint8Array<ArrayBuffer>;
  if (value instanceof ArrayBuffer) return new Uint8Array(value);
  return value instanceof Blob ? new Uint8Array(await value.arrayBuffer()) : null;
}

export function isGzipData(bytes: Uint8Array): boolean {
  return bytes[0] === 31 && bytes[1] === 139;
}

async function gunzipToText(bytes: Uint8Array<ArrayBuffer>): Promise<string> {
  if (typeof DecompressionStream === 'undefined') throw new Error('Stream decompression is unavailable');
  return new Response(new Blob([bytes]).stream().pipeThrough(new DecompressionStream('gzip'))).text();
}

declare global {
  interface Window {
    __QEL_DISABLE_SAVE_WORKER__?: unknown;
    __QEL_ENABLE_SAVE_GZIP__?: unknown;
  }
}

const windowSwitch = (name: '__QEL_DISABLE_SAVE_WORKER__' | '__QEL_ENABLE_SAVE_GZIP__'): boolean =>
  typeof window !== 'undefined' && Boolean(window[name]);

/** Once off, it stays off until the page is loaded anew. */
export function isSaveWorkerDisabled(): boolean {
  workerSwitchedOff ||= windowSwitch('__QEL_DISABLE_SAVE_WORKER__') || readStored('qel_save_worker_disabled') === '1';
  return workerSwitchedOff;
}

export function isSaveGzipEnabled(): boolean {
  if (typeof CompressionStream === 'undefined') return false;
  return windowSwitch('__QEL_ENABLE_SAVE_GZIP__') || readStored('qel_save_gzip_enabled') === '1';
}
