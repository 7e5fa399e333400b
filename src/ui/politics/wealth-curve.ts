/** The box of the curve; the screen stretches it. */
export const WEALTH_CURVE = { width: 260, height: 90 } as const;

/** The corners of a line from the oldest wealth at the left to the newest, between the lowest and the highest. */
export function placeWealthCurve(values: readonly number[]): string {
  const lowest = Math.min(...values);
  const range = Math.max(...values) - lowest || 1;
  const { width, height } = WEALTH_CURVE;
  return values
    .map((value, at) => `${(at / (values.length - 1)) * width},${height - ((value - lowest) / range) * height}`)
    .join(' ');
}
