/** Whether a value from outside is a plain record of fields: neither a list nor nothing. */
export function isPlainObject(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/**
 * `{ ...record, ...changes }` for code that runs many times a day: the engine may take a microsecond for every field
 * that follows a spread.
 */
export function changeRecord<T extends object>(record: T, changes: Partial<T>): T {
  return Object.assign({ ...record }, changes);
}

/**
 * Copies records of many fields, of which a sample has all. To copy one with `...` that is itself a copy of a copy, the
 * engine puts it together anew, field by field.
 */
export function createCopier<T extends object>(sample: T): (record: T) => T {
  const blank = { ...sample };
  return (record) => Object.assign({ ...blank }, record);
}

/** What has no id is left out: lists of old saves have holes. */
export function indexById<T extends { id?: string }>(list: readonly (T | null | undefined)[]): Map<string, T> {
  const index = new Map<string, T>();
  for (const record of list) if (record?.id) index.set(record.id, record);
  return index;
}

/** The entry under a key, made when it is first asked for. */
export function getOrCreate<T>(map: Map<string, T>, key: string, create: () => T): T {
  const found = map.get(key);
  if (found) return found;
  const made = create();
  map.set(key, made);
  return made;
}

/**
 * An empty map for entries that are asked for one by one: without a prototype the engine finds and changes them three
 * times as fast. To go through such a map takes longer, and to copy it with `...` far longer than with `copyLookup`.
 */
export function createLookup<T extends object>(): T {
  return Object.create(null);
}

export function copyLookup<T extends object>(map: T | undefined): T {
  const copy = createLookup<T>();
  for (const key in map) copy[key] = map[key];
  return copy;
}
