/*
 * Lays out one figure in a list, label at the left and value at the right on a shared baseline;
 * the value is white unless valueClass is given.
 */
import type { ReactNode } from 'react';
import { classNames } from './styles';

interface LabelValueRowProps {
  label: ReactNode;
  value: ReactNode;
  /** The value's colour, usually `text-gain` or `text-loss`. */
  valueClass?: string;
}

export function LabelValueRow({ label, value, valueClass = 'text-white' }: LabelValueRowProps) {
  return (
    <div className="flex items-baseline justify-between gap-3">
      <span className="text-caption">{label}</span>
      <span className={classNames('text-right font-semibold', valueClass)}>{value}</span>
    </div>
  );
}
