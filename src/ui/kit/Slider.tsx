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
  /** Whether the player still has hold of it: what costs something waits until he has let go. */
  onHold?(isHeld: boolean): void;
  disabled?: boolean;
}

export function Slider({ label, value, min, max, step = 1, shown, onChange, onHold, disabled = false }: SliderProps) {
  const letGo = () => onHold?.(false);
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
        onPointerDown={() => onHold?.(true)}
        onPointerUp={letGo}
        onPointerCancel={letGo}
        onBlur={letGo}
        className="h-8 w-full cursor-pointer"
      />
    </label>
  );
}
