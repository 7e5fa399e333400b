import { formatNumberShortCN } from '../../content/format-number';

/** Amounts are written by `formatNumberShortCN`; here is everything that isn't a plain amount. */

/** A headline figure: whole, with grouped digits from 100 on. */
export function formatStatNumber(value: number): string {
  if (!Number.isFinite(value)) return '0';
  return value >= 100 ? Math.round(value).toLocaleString() : formatNumberShortCN(value);
}

/** A count of people, troops or buildings. */
export const formatCount = (value: number): string => formatNumberShortCN(value, { decimals: 0 });

/** A price in full, never shown lower than it is. */
export const formatSilver = (value: number): string => `${formatNumberShortCN(Math.ceil(value))} 银币`;

/** A change: always signed, and with a decimal while it is small, so that a slow trickle isn't "+0". */
export function formatChange(value: number): string {
  const tenths = Math.floor(Math.abs(value) * 10);
  if (!Number.isFinite(value) || tenths === 0) return '0';
  if (tenths >= 100) return formatNumberShortCN(value, { sign: true });
  return `${value > 0 ? '+' : '-'}${(tenths / 10).toFixed(1)}`;
}

/** A fraction as the percentage that the player reads: 0.125 is 13%. */
export function formatRate(fraction: number, { decimals = 0, sign = false } = {}): string {
  if (!Number.isFinite(fraction)) return '--';
  // 0.145 * 100 falls just short of 14.5.
  const text = Number((fraction * 100).toPrecision(12)).toFixed(decimals);
  const shown = Number(text) === 0 ? text.replace('-', '') : text;
  return `${sign && Number(text) > 0 ? '+' : ''}${shown}%`;
}

/** The figures under a trend: the smaller, the more decimals. */
export function formatTrendValue(value: number): string {
  return withDecimals(value, [1000, 100, 1]);
}

/** The value levels of a chart, and prices. */
export function formatChartValue(value: number, { compact = false } = {}): string {
  if (compact && Number.isFinite(value) && Math.abs(value) >= 1000) return formatNumberShortCN(value);
  return withDecimals(value, [Number.POSITIVE_INFINITY, 100, 1, 0.1]);
}

/** One more decimal for each of the falling steps that the value does not reach. */
function withDecimals(value: number, steps: readonly number[]): string {
  if (!Number.isFinite(value)) return '--';
  const reached = steps.findIndex((step) => Math.abs(value) >= step);
  return value.toFixed(reached < 0 ? steps.length : reached);
}
