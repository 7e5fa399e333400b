/** One of a list that is not empty. */
export function pickOne<T>(list: readonly T[]): T {
  return list[Math.floor(Math.random() * list.length)] as T;
}

/** One of a list, the heavier the likelier; the first one when nothing weighs anything. */
export function pickWeighted<T>(list: readonly T[], weigh: (entry: T) => number): T | undefined {
  let left = Math.random() * list.reduce((sum, entry) => sum + weigh(entry), 0);
  for (const entry of list) {
    left -= weigh(entry);
    if (left <= 0) return entry;
  }
  return list[0];
}

/** A whole number, both ends included. */
export function drawWhole(low: number, high: number): number {
  return low + Math.floor(Math.random() * (high - low + 1));
}

export function drawBetween(low: number, high: number): number {
  return low + Math.random() * (high - low);
}

/** A copy in random order. */
export function shuffle<T>(list: readonly T[]): T[] {
  const mixed = [...list];
  for (let last = mixed.length - 1; last > 0; last--) {
    const other = drawWhole(0, last);
    [mixed[last], mixed[other]] = [mixed[other] as T, mixed[last] as T];
  }
  return mixed;
}
