/** Where the values of a chart stand. Time has no axis: the newest value always stands at the right edge. */

export interface Point {
  x: number;
  y: number;
}

interface ValueRange {
  bottom: number;
  span: number;
}

export const finiteValues = (data: unknown): number[] =>
  Array.isArray(data) ? data.filter((value): value is number => Number.isFinite(value)) : [];

interface TrendSeries {
  color: string;
  label: string;
  data: number[];
  stats: { min: number; max: number; current: number };
}

export function normalizeTrendSeries(input: unknown, color: string, label: string): TrendSeries {
  const data = finiteValues(input);
  const { min, max } = extent(data);
  return { color, label, data, stats: { min, max, current: data.at(-1) ?? 0 } };
}

/** A tenth of room at either end; a flat line lies in the middle. */
export function trendRange(values: readonly number[]): ValueRange {
  const { min, max } = extent(values);
  const pad = (max - min) * 0.1 || 1;
  return { bottom: min - pad, span: Math.max(1, max - min + 2 * pad) };
}

/** Keeps a nearly flat line from looking like a storm. */
export function seriesRange(values: readonly number[]): ValueRange {
  const { min, max } = extent(values);
  const middle = (min + max) / 2;
  const least = Math.max(Math.abs(middle) * 0.03, 0.02);
  if (max - min < least) return { bottom: middle - least / 2, span: least };
  return { bottom: min - (max - min) * 0.12, span: (max - min) * 1.24 };
}

/** Turns the values of a series into points; a shorter series leaves the first slots empty. */
export function placeValues(
  data: readonly number[],
  { bottom, span }: ValueRange,
  slots: number,
  box: { left: number; right: number; top: number; bottom: number },
): Point[] {
  const step = slots > 1 ? (box.right - box.left) / (slots - 1) : 0;
  return data.flatMap((value, at) =>
    Number.isFinite(value)
      ? [
          {
            x: box.left + (slots - data.length + at) * step,
            y: box.bottom - ((value - bottom) / span) * (box.bottom - box.top),
          },
        ]
      : [],
  );
}

/** A loop, not `Math.min(...values)`: long histories have more values than a call takes. */
function extent(values: readonly number[]): { min: number; max: number } {
  let min = values[0] ?? 0;
  let max = min;
  for (const value of values) {
    if (value < min) min = value;
    if (value > max) max = value;
  }
  return { min, max };
}
