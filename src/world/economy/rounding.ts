const SCALES = [1, 10, 100, 1000, 10_000, 100_000, 1_000_000];

/** Rounds to a number of decimals (0 to 6), halves upward. */
export function roundTo(value: number, decimals: number): number {
  const scale = SCALES[decimals] ?? 1;
  return Math.round(value * scale) / scale;
}
