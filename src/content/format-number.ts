const UNITS = [
  [1e12, '兆'],
  [1e8, '亿'],
  [1e4, '万'],
  [1e3, '千'],
] as const;

interface NumberFormat {
  decimals?: number;
  /** 0: plain digits below 1000. */
  useGroupingBelow?: number;
  keepTrailingZero?: boolean;
  /** A "+" before gains. */
  sign?: boolean;
}

/** A compact number such as 1.5千 or 2万. The unit is chosen before rounding: 9999 is 10千. */
export function formatNumberShortCN(
  value: number | string | null | undefined,
  { decimals = 1, keepTrailingZero = false, sign = false }: NumberFormat = {},
): string {
  const number = Number(value ?? 0);
  if (!Number.isFinite(number)) return '0';
  const size = Math.abs(number);
  const prefix = number > 0 && sign ? '+' : number < 0 ? '-' : '';
  const unit = UNITS.find(([threshold]) => threshold <= size);
  if (!unit) return `${prefix}${Math.floor(size)}`;
  const text = (size / unit[0]).toFixed(decimals);
  const shown = keepTrailingZero || !text.includes('.') ? text : text.replace(/\.?0+$/, '');
  return `${prefix}${shown}${unit[1]}`;
}

/** A plain figure with a "+" before gains, such as +1.5. */
export function formatSigned(value: number, decimals = 1): string {
  const text = value.toFixed(decimals);
  // What is rounded to nothing has no sign.
  return Number(text) === 0 ? text.replace('-', '') : `${value > 0 ? '+' : ''}${text}`;
}
