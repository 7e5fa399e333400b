/*
 * Renders a row of buttons of which the one whose id equals value is marked as pressed. It keeps
 * no state: a click only reports the id, and the mark moves once the caller passes a new value.
 */
import type { ReactNode } from 'react';
import { classNames } from './styles';

interface SegmentsProps<Id extends string | number> {
  /** What is chosen, for screen readers. */
  label: string;
  /**
   * Ids must differ: they serve as React keys, and two equal ones would both look chosen.
   */
  options: readonly { id: Id; label: ReactNode; title?: string }[];
  value: Id;
  /**
   * Also called for the option already chosen. NoInfer keeps the handler from deciding Id, which
   * comes from options and value.
   */
  onChange(id: NoInfer<Id>): void;
  disabled?: boolean;
  className?: string;
}

/** One of a few short values, all in sight: a speed, a mode. */
export function Segments<Id extends string | number>(props: SegmentsProps<Id>) {
  const { label, options, value, onChange, disabled = false, className } = props;
  return (
    <fieldset
      aria-label={label}
      disabled={disabled}
      className={classNames(
        'inline-flex shrink-0 rounded-lg border border-gold/20 bg-ink/45 disabled:opacity-50',
        className,
      )}
    >
      {options.map((option) => (
        <button
          key={option.id}
          type="button"
          aria-pressed={option.id === value}
          title={option.title}
          onClick={() => onChange(option.id)}
          className={classNames(
            'min-h-8 min-w-8 cursor-pointer px-2 text-xs font-semibold transition first:rounded-l-lg last:rounded-r-lg disabled:cursor-not-allowed max-lg:min-h-10 max-lg:min-w-10',
            option.id === value ? 'bg-gold/25 text-gold-bright' : 'text-caption enabled:hover:text-parchment',
          )}
        >
          {option.label}
        </button>
      ))}
    </fieldset>
  );
}
