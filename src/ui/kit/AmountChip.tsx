import type { ReactNode } from 'react';
import { formatChange } from './format';
import { classNames } from './styles';

/** A trickle is written with its first digit: nothing that is used up reads 0. */
function formatAmount(amount: number): string {
  const size = Math.abs(amount);
  if (size === 0 || size >= 0.1) return formatChange(amount);
  return `${amount > 0 ? '+' : '-'}${Number(size.toPrecision(1))}`;
}

interface AmountChipProps {
  label: ReactNode;
  amount: number;
  /** Gives the sign and the colour, whatever the amount's own sign. */
  positive: boolean;
  tooltip?: string;
}

export function AmountChip({ label, amount, positive, tooltip }: AmountChipProps) {
  return (
    <span
      title={tooltip}
      className={classNames(
        'inline-flex items-center gap-1.5 rounded-full border px-2 py-0.5 text-xs',
        positive ? 'border-gain/30 bg-gain/10 text-gain' : 'border-loss/30 bg-loss/10 text-loss',
      )}
    >
      {label}
      <b className="font-semibold">{formatAmount(positive ? Math.abs(amount) : -Math.abs(amount))}</b>
    </span>
  );
}
