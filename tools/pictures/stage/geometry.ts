/** Metres: right, up, away from the viewer. */
export type Point = readonly [number, number, number];
/** A place in the picture. */
export type Pixel = readonly [number, number];

export const dot = (a: Point, b: Point): number => a[0] * b[0] + a[1] * b[1] + a[2] * b[2];
export const minus = (a: Point, b: Point): Point => [a[0] - b[0], a[1] - b[1], a[2] - b[2]];
export const cross = (a: Point, b: Point): Point => [
  a[1] * b[2] - a[2] * b[1],
  a[2] * b[0] - a[0] * b[2],
  a[0] * b[1] - a[1] * b[0],
];
export const between = (a: Point, b: Point, share: number): Point => [
  a[0] + (b[0] - a[0]) * share,
  a[1] + (b[1] - a[1]) * share,
  a[2] + (b[2] - a[2]) * share,
];

export function unit(a: Point): Point {
  // A vector without length is divided by 1 and stays 0 0 0 instead of becoming NaN.
  const length = Math.hypot(...a) || 1;
  return [a[0] / length, a[1] / length, a[2] / length];
}

/** The outline of a cloud of places. */
export function hull(places: readonly Pixel[]): Pixel[] {
  const sorted = [...places].sort((a, b) => a[0] - b[0] || a[1] - b[1]);
  const half = (from: readonly Pixel[]): Pixel[] => {
    const chain: Pixel[] = [];
    for (const next of from) {
      while (chain.length > 1) {
        const [a, b] = [chain.at(-2)!, chain.at(-1)!];
        // Above 0 the chain still turns the right way and b stays; otherwise b goes. For 0 0, 1 0,
        // 2 0 the value is 0, so a place in the middle of a straight edge is dropped.
        if ((b[0] - a[0]) * (next[1] - a[1]) - (b[1] - a[1]) * (next[0] - a[0]) > 0) break;
        chain.pop();
      }
      chain.push(next);
    }
    // The last place is also the first of the other half, so it would appear twice.
    chain.pop();
    return chain;
  };
  // `reverse` turns the array round in place, so the first half has to be finished before it.
  return [...half(sorted), ...half(sorted.reverse())];
}
