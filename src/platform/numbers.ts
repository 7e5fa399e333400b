/**
 * The one reader for figures that may be missing: saves, messages and half-built records have holes.
 * 0 is a value; only what is no finite number takes the fallback.
 */
export function toFiniteNumber(value: unknown, fallback = 0): number {
  return typeof value === 'number' && Number.isFinite(value) ? value : fallback;
}

/** A finite figure held between two bounds; a missing one takes the fallback, which is held too. */
export function clampFinite(value: unknown, min: number, max: number, fallback = min): number {
  return Math.min(max, Math.max(min, toFiniteNumber(value, fallback)));
}

/** An amount of people, goods or silver: finite and never below 0. */
export function sanitizeAmount(value: unknown): number {
  return Math.max(0, toFiniteNumber(value));
}

/** The sum of a table's figures, each weighed. */
export function sumValues<K extends string>(
  amounts: Readonly<Partial<Record<K, number>>> | undefined,
  weigh: (key: K) => number = () => 1,
): number {
  let sum = 0;
  for (const key in amounts) sum += (amounts[key] ?? 0) * weigh(key);
  return sum;
}
