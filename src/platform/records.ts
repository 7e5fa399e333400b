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
