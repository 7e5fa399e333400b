import { formatNumberShortCN } from '../../content/format-number';

/** Silver a head and day: small, and worth its tenths. */
export const formatPerHead = (value: number): string =>
  Math.abs(value) < 1000 ? value.toFixed(1) : formatNumberShortCN(value);

/** The nearer to an uprising, the hotter. */
export function getOrganizationColor(organization: number): string {
  if (organization >= 70) return 'text-loss';
  return organization >= 30 ? 'text-warn' : 'text-yellow-300';
}
