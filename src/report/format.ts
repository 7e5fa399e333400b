/*
 * Writes report figures as short text: a dash for what is no finite number, and an arrow, a size
 * and an optional share for a change.
 */
import { formatNumberShortCN, formatSigned } from '../content/format-number';

const short = (value: number): string => formatNumberShortCN(value, { decimals: 1 });

export function formatReportValue(value: unknown): string {
  return typeof value === 'number' && Number.isFinite(value) ? short(value) : '—';
}

/** A change with its direction, such as 📈+1.5千 (+12.3%). */
export function formatReportDelta(delta: number | null | undefined, percent?: number | null): string {
  if (delta === null || delta === undefined) return '';
  // The sign is set here, so the size below is printed without its own.
  const direction = delta > 0 ? '📈+' : delta < 0 ? '📉-' : '➖';
  const share = typeof percent === 'number' && Number.isFinite(percent) ? ` (${formatSigned(percent)}%)` : '';
  return `${direction}${short(Math.abs(delta))}${share}`;
}
