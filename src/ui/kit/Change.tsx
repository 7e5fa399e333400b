import { formatChange } from './format';
import { classNames, TONES } from './styles';

interface ChangeProps {
  value: number;
  /** Stands behind the figure: "/日". */
  unit?: string;
  /** For costs and prices, where more is bad. */
  inverse?: boolean;
  format?(value: number): string;
  className?: string;
}

/** A change, signed and coloured: green helps the nation, red hurts it. */
export function Change({ value, unit, inverse = false, format = formatChange, className }: ChangeProps) {
  const text = format(value);
  const tone = text === '0' || value === 0 ? 'muted' : value > 0 !== inverse ? 'gain' : 'loss';
  return (
    <span className={classNames('font-semibold', TONES[tone], className)}>
      {text}
      {unit}
    </span>
  );
}
