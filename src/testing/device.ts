import { type KeyValueStore, replaceKeyValueStore } from '../platform/storage';

/** A device whose key-value store holds these entries and, when `room` is given, no more characters than that. */
export function device(entries: Record<string, string> = {}, room = Number.POSITIVE_INFINITY): Map<string, string> {
  const stored = new Map(Object.entries(entries));
  const store: KeyValueStore = {
    getItem: (key) => stored.get(key) ?? null,
    removeItem: (key) => void stored.delete(key),
    setItem(key, value) {
      const used = [...stored].reduce((sum, [name, text]) => sum + (name === key ? 0 : text.length), 0);
      if (used + value.length > room) throw new DOMException('The quota has been exceeded.', 'QuotaExceededError');
      stored.set(key, value);
    },
  };
  replaceKeyValueStore(store);
  return stored;
}
