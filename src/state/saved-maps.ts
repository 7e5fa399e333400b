import { isPlainObject } from '../platform/records';

// What a save holds by id: a good, a building, a stratum.

/** Maps from an id to a figure: an entry that is no figure would spread through the whole economy in a day. */
export function readFigures(value: unknown): Record<string, number> | undefined {
  if (!isPlainObject(value)) return undefined;
  return Object.fromEntries(
    Object.entries(value).filter((entry): entry is [string, number] => typeof entry[1] === 'number'),
  );
}

/** The same of buildings and soldiers: nobody owns less than none. */
export function readCounts(value: unknown): Record<string, number> {
  return Object.fromEntries(Object.entries(readFigures(value) ?? {}).filter(([, count]) => count >= 0));
}

/** Maps from an id to a series of figures. */
export function readSeries(value: unknown): Record<string, number[]> | undefined {
  if (!isPlainObject(value)) return undefined;
  return Object.fromEntries(
    Object.entries(value)
      .filter((entry): entry is [string, unknown[]] => Array.isArray(entry[1]))
      .map(([id, series]) => [id, series.filter((entry) => typeof entry === 'number')]),
  );
}
