import type { ReactNode } from 'react';

interface SwitchProps {
  label: ReactNode;
  /** A line below the label. */
  note?: ReactNode;
  checked: boolean;
  onChange(checked: boolean): void;
  disabled?: boolean;
}

/** A setting that is on or off; the whole row can be pressed. */
export function Switch({ label, note, checked, onChange, disabled = false }: SwitchProps) {
  return (
    <label className="flex min-h-11 cursor-pointer items-center justify-between gap-4 py-1.5 has-disabled:cursor-not-allowed has-disabled:opacity-50">
      <span>
        <span className="block text-sm text-white">{label}</span>
        {note && <span className="block text-xs text-caption">{note}</span>}
      </span>
      <input
        type="checkbox"
        role="switch"
        aria-checked={checked}
        checked={checked}
        disabled={disabled}
        onChange={(event) => onChange(event.target.checked)}
        // The space bar belongs to the game's clock.
        onKeyDown={({ key, currentTarget }) => key === 'Enter' && currentTarget.click()}
        className="relative h-6 w-11 shrink-0 cursor-[inherit] appearance-none rounded-full border border-stone-500 bg-ink transition before:absolute before:top-0.5 before:left-0.5 before:size-4.5 before:rounded-full before:bg-stone-400 before:transition checked:border-gold checked:bg-gold/30 checked:before:translate-x-5 checked:before:bg-gold-bright"
      />
    </label>
  );
}
