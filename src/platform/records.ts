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
