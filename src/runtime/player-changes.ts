import { clampFinite, toFiniteNumber } from '../platform/numbers';
import { isPlainObject } from '../platform/records';

// A day may take a while to compute, and the player goes on playing.
// What he changed since wins over the day; amounts get his difference added.

interface Bounds {
  min?: number;
  max?: number;
}

export function rebaseAmount(
  computed: number,
  sent: number,
  current: number,
  { min = 0, max = Number.POSITIVE_INFINITY }: Bounds = {},
): number {
  return current === sent ? computed : clampFinite(computed + current - sent, min, max, computed);
}

/** People, silver, goods or moods by id. */
export function rebaseAmounts<T extends object>(computed: T, sent: T, current: T, max = Number.POSITIVE_INFINITY): T {
  if (sent === current) return computed;
  const next = { ...computed } as Record<string, number>;
  const before = sent as Record<string, number | undefined>;
  const after = current as Record<string, number | undefined>;
  for (const key of new Set([...Object.keys(before), ...Object.keys(after)])) {
    const difference = toFiniteNumber(after[key]) - toFiniteNumber(before[key]);
    if (difference !== 0) next[key] = clampFinite(toFiniteNumber(next[key]) + difference, 0, max);
  }
  return next as T;
}

/** One record: changed fields win, except the amounts. Of a record within it only the changed entries count. */
function rebaseRecord<T extends object>(
  computed: T,
  sent: T,
  current: T,
  amounts: Partial<Record<keyof T, Bounds>> = {},
): T {
  if (sent === current) return computed;
  const next = { ...computed };
  for (const name of new Set([...Object.keys(sent), ...Object.keys(current)]) as Set<string & keyof T>) {
    const before = sent[name];
    const after = current[name];
    if (Object.is(before, after)) continue;
    if (name in current) next[name] = rebaseField(next[name], before, after, amounts[name]);
    else delete next[name];
  }
  return next;
}

function rebaseField<T>(computed: T, before: T, after: T, bounds?: Bounds): T {
  if (isPlainObject(computed) && isPlainObject(after)) {
    const old = (isPlainObject(before) ? before : {}) as typeof after;
    return bounds ? rebaseAmounts(computed, old, after, bounds.max) : rebaseRecord(computed, old, after);
  }
  if (!bounds || typeof computed !== 'number' || typeof after !== 'number') return after;
  return rebaseAmount(computed, toFiniteNumber(before), after, bounds) as T;
}

/** A list of records: what the player removed stays away, what he added stays. */
export function rebaseList<T extends { id: string }>(
  computed: readonly T[],
  sent: readonly T[],
  current: readonly T[],
  amounts: Partial<Record<keyof T, Bounds>> = {},
): T[] {
  if (sent === current) return computed as T[];
  const before = new Map(sent.map((entry) => [entry?.id, entry]));
  const after = new Map(current.map((entry) => [entry?.id, entry]));
  const known = new Set<string>();
  const next: T[] = [];
  for (const entry of computed) {
    const id = entry?.id;
    const old = before.get(id);
    const now = after.get(id);
    known.add(id);
    if (old && !now) continue;
    next.push(old && now && old !== now ? rebaseRecord(entry, old, now, amounts) : entry);
  }
  for (const entry of current) if (!before.has(entry?.id) && !known.has(entry?.id)) next.push(entry);
  return next;
}

/** A list of nameless records: what the player added stays. */
export function keepAdded<T>(computed: readonly T[], sent: readonly T[] = [], current: readonly T[] = []): T[] {
  if (sent === current) return computed as T[];
  const known = new Set(sent);
  return [...computed, ...current.filter((entry) => !known.has(entry))];
}

type NestedCounts = Partial<Record<string, Readonly<Record<number, number>>>>;

/** Counts by building and level; a level or building that falls to 0 has no entry. */
export function rebaseNestedCounts<T extends NestedCounts>(computed: T, sent: T, current: T): T {
  if (sent === current) return computed;
  const next: Record<string, Record<number, number>> = {};
  for (const id of new Set([...Object.keys(computed), ...Object.keys(sent), ...Object.keys(current)])) {
    const levels: Record<number, number> = {};
    const keys = new Set([computed, sent, current].flatMap((counts) => Object.keys(counts[id] ?? {})));
    for (const key of keys) {
      const level = Number(key);
      const countIn = (counts: T): number => toFiniteNumber(counts[id]?.[level]);
      const count = countIn(computed) + countIn(current) - countIn(sent);
      if (count > 0) levels[level] = count;
    }
    if (Object.keys(levels).length > 0) next[id] = levels;
  }
  return next as T;
}
