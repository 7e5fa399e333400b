import type { ReactNode } from 'react';

interface SliderProps {
  label: ReactNode;
  value: number;
  min: number;
  max: number;
  step?: number;
  /** The value as the player reads it, such as "12%". */
  shown: ReactNode;
  onChange(value: number): void;
  disabled?: boolean;
}

export function Slider({ label, value, min, max, step = 1, shown, onChange, disabled = false }: SliderProps) {
  return (
    <label className="block has-disabled:opacity-50">
      <span className="flex items-baseline justify-between gap-3 text-sm">
        <span className="text-caption">{label}</span>
        <span className="font-semibold text-white">{shown}</span>
      </span>
      <input
        type="range"
        value={value}
        min={min}
        max={max}
        step={step}
        disabled={disabled}
        onChange={(event) => onChange(event.target.valueAsNumber)}
        className="h-8 w-full cursor-pointer"
      />
    </label>
  );
}
