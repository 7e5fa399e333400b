/**
 * The device's key-value store. A page may be forbidden to use it and a worker or Node has none:
 * a failing read yields null, a failing write is reported and otherwise ignored.
 */
export interface KeyValueStore {
  getItem(key: string): string | null;
  setItem(key: string, value: string): void;
  removeItem(key: string): void;
}

let replaced: KeyValueStore | undefined;

function deviceStore(): KeyValueStore | undefined {
  if (replaced) return replaced;
  try {
    // Reading the property itself throws where storage is blocked.
    return typeof localStorage === 'undefined' ? undefined : localStorage;
  } catch {
    return undefined;
  }
}

/** Long runs and tests bring a store of their own. */
export function replaceKeyValueStore(store: KeyValueStore | undefined): void {
  replaced = store;
}

export function readStored(key: string): string | null {
  try {
    return deviceStore()?.getItem(key) ?? null;
  } catch {
    return null;
  }
}

/** Whether the value was stored: a full store refuses, and savers must know. */
export function writeStored(key: string, value: string): boolean {
  try {
    const store = deviceStore();
    store?.setItem(key, value);
    return store !== undefined;
  } catch {
    return false;
  }
}

export function removeStored(key: string): boolean {
  try {
    deviceStore()?.removeItem(key);
    return true;
  } catch {
    return false;
  }
}

/** A stored JSON value, or undefined when it is missing or unreadable. The caller checks its shape. */
export function readStoredJson(key: string): unknown {
  const text = readStored(key);
  if (text === null) return undefined;
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/** Writes or throws the store's own error: savers must tell a full store from a broken one. */
export function writeStoredOrThrow(key: string, value: string): void {
  const store = deviceStore();
  if (!store) throw new Error('此设备没有可用的存储空间');
  store.setItem(key, value);
}
