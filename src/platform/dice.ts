/** One of a list. For a list that may be empty ask for `T | undefined`. */
export function pickOne<T>(list: readonly T[]): T {
  return list[Math.floor(Math.random() * list.length)] as T;
}

/** So many of a list, in the order in which they were drawn; all of them when there are no more. */
export function pickSome<T>(list: readonly T[], count: number): T[] {
  const left = [...list];
  const picked: T[] = [];
  while (picked.length < count && left.length > 0) {
    picked.push(...left.splice(Math.floor(Math.random() * left.length), 1));
  }
  return picked;
}

/** One of a list, the heavier the likelier; the first one when nothing weighs anything. */
export function pickWeighted<T>(list: readonly T[], weigh: (entry: T) => number): T | undefined {
  let left = Math.random() * list.reduce((sum, entry) => sum + weigh(entry), 0);
  for (const entry of list) {
    left -= weigh(entry);
    if (left <= 0) return entry;
  }
  // Sums of fractions may leave a hair.
  return list.at(-1);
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
