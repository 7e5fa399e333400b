import { sliceForTick } from '../day';

/** One day's part of a list that is too long to be handled every day. */
export interface Turn<T> {
  /** What is handled today. */
  entries: T[];
  /** Days that today's turn stands for. */
  days: number;
  /** The whole list, with what became of today's entries in their place. Some may be gone, or two have become one. */
  putBack: (updated: readonly T[]) => T[];
}

export function takeTurn<T>(tick: number, list: T[], slices: number): Turn<T> {
  const entries = sliceForTick(tick, list, slices);
  const start = entries.length > 0 ? list.indexOf(entries[0] as T) : 0;
  return {
    entries,
    days: list.length > slices ? slices : 1,
    putBack: (updated) => list.toSpliced(start, entries.length, ...updated),
  };
}
