import { classNames, INPUT_STYLES } from './styles';

interface SelectProps<Id extends string> {
  /** What is chosen here, for screen readers. */
  label: string;
  value: Id;
  options: readonly { id: Id; label: string; disabled?: boolean }[];
  onChange(id: Id): void;
  size?: keyof typeof INPUT_STYLES.sizes;
  disabled?: boolean;
  className?: string;
}

/** One choice out of many; for two to five short ones take `Tabs`. */
export function Select<Id extends string>({
  label,
  value,
  options,
  onChange,
  size = 'sm',
  disabled = false,
  className,
}: SelectProps<Id>) {
  const { base, sizes, disabled: greyed } = INPUT_STYLES;
  return (
    <select
      aria-label={label}
      value={value}
      disabled={disabled}
      onChange={(event) => onChange(event.target.value as Id)}
      className={classNames(base, sizes[size], 'cursor-pointer [&>option]:bg-ink', disabled && greyed, className)}
    >
      {options.map((option) => (
        <option key={option.id} value={option.id} disabled={option.disabled}>
          {option.label}
        </option>
      ))}
    </select>
  );
}
