import { clampFinite } from '../../platform/numbers';
import { classNames } from './styles';

const FILLS = {
  gain: 'bg-gain',
  loss: 'bg-loss',
  warn: 'bg-warn',
  info: 'bg-info',
  gold: 'bg-gold',
  accent: 'bg-accent',
  /** All is well, and there are many of them. */
  calm: 'bg-gain/40',
  /** The colour of the text around it. */
  current: 'bg-current',
} as const;

interface MeterProps {
  /** What is measured, for screen readers and the tooltip. */
  label: string;
  /** 0 to 1; what lies outside is drawn as empty or full. */
  value: number;
  tone?: keyof typeof FILLS;
  className?: string;
}

/** A bar for a share: staffing, approval, progress. */
export function Meter({ label, value, tone = 'accent', className }: MeterProps) {
  const share = clampFinite(value, 0, 1);
  return (
    // Screens are full of these: nothing is clipped, moved or animated, which would make a layer of each.
    <div
      role="img"
      title={label}
      aria-label={`${label} ${Math.round(share * 100)}%`}
      className={classNames('h-1.5 w-full rounded-full bg-white/10', className)}
    >
      <div
        className={classNames('h-full origin-left rounded-full', FILLS[tone])}
        style={{ width: `${Number((share * 100).toFixed(1))}%` }}
      />
    </div>
  );
}
