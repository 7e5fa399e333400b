import { useEffect, useEffectEvent, useState } from 'react';
import { clampFinite } from '../../platform/numbers';
import { Button } from './Button';

const REPEATS_AFTER_MS = 300;
/** The longer a button is held, the larger its steps. */
const STEP_SIZES = [
  { heldMs: 4000, size: 100 },
  { heldMs: 2000, size: 20 },
  { heldMs: 800, size: 5 },
] as const;
const FAST_AFTER_MS = 2000;

const getStepSize = (heldMs: number): number => STEP_SIZES.find((step) => heldMs > step.heldMs)?.size ?? 1;
const getPause = (heldMs: number): number => (heldMs > FAST_AFTER_MS ? 30 : 60);

interface QuantityStepperProps {
  value: number;
  min?: number;
  max: number;
  onChange(value: number): void;
  /** What is counted, for screen readers. */
  label: string;
}

/** A number between two bounds: by single steps, by holding a button, or none and all at once. */
export function QuantityStepper({ value, min = 0, max, onChange, label }: QuantityStepperProps) {
  const step = (change: number) => onChange(clampFinite(value + change, min, max));
  return (
    <fieldset aria-label={label} className="inline-flex shrink-0 items-center gap-1">
      <Button size="xs" variant="ghost" title="清零" onClick={() => onChange(0)} className={LOOK}>
        0
      </Button>
      <StepButton sign="−" label="减少" isAtBound={value <= min} onStep={(size) => step(-size)} />
      <output className="min-w-10 text-center text-sm font-semibold text-white">{value}</output>
      <StepButton sign="+" label="增加" isAtBound={value >= max} onStep={step} />
      <Button size="xs" variant="ghost" title={`全部 (${max})`} onClick={() => onChange(max)} className={LOOK}>
        全部
      </Button>
    </fieldset>
  );
}

const LOOK = 'min-w-8 px-1.5! max-lg:min-h-10 max-lg:min-w-10';

interface StepButtonProps {
  sign: string;
  label: string;
  isAtBound: boolean;
  onStep(size: number): void;
}

function StepButton({ sign, label, isAtBound, onStep }: StepButtonProps) {
  const [isHeld, setIsHeld] = useState(false);
  // A disabled button doesn't hear its release.
  if (isHeld && isAtBound) setIsHeld(false);
  const step = useEffectEvent(onStep);
  useEffect(() => {
    if (!isHeld) return;
    const start = performance.now();
    let timer = setTimeout(repeat, REPEATS_AFTER_MS + getPause(0));
    function repeat() {
      const held = performance.now() - start;
      step(getStepSize(held));
      timer = setTimeout(repeat, getPause(held));
    }
    return () => clearTimeout(timer);
  }, [isHeld]);
  const release = () => setIsHeld(false);
  return (
    <Button
      size="xs"
      variant="secondary"
      aria-label={label}
      disabled={isAtBound}
      onPointerDown={({ button }) => {
        if (button !== 0) return;
        onStep(1);
        setIsHeld(true);
      }}
      onPointerUp={release}
      onPointerLeave={release}
      onPointerCancel={release}
      // Keys click without a pointer; a pointer's own click was answered when it went down.
      onClick={({ detail }) => detail === 0 && onStep(1)}
      // Held fingers open the browser's menu.
      onContextMenu={(event) => event.preventDefault()}
      className={`${LOOK} touch-manipulation`}
    >
      {sign}
    </Button>
  );
}
