import { clampFinite } from '../../platform/numbers';
import { classNames } from './styles';

const FILLS = {
  gain: 'bg-gain',
  loss: 'bg-loss',
  warn: 'bg-warn',
  info: 'bg-info',
  gold: 'bg-gold',
  accent: 'bg-accent',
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
    <div
      title={label}
      className={classNames('relative h-1.5 w-full overflow-hidden rounded-full bg-white/10', className)}
    >
      <span className="sr-only">{`${label} ${Math.round(share * 100)}%`}</span>
      <div
        className={classNames('h-full origin-left rounded-full transition duration-300', FILLS[tone])}
        style={{ transform: `scaleX(${share})` }}
      />
    </div>
  );
}
