import { useEffect, useRef, useState } from 'react';
import { classNames } from './styles';

interface AnimatedNumberProps {
  value: number;
  format?(value: number): string;
  className?: string;
  /** Takes the room of the longer of the old and the new figure, so that counting never pushes its neighbours. */
  fixedWidth?: boolean;
}

/** Each step has the page drawn anew. All figures take theirs at the same moments, so that one drawing serves them all. */
const STEP_MS = 100;
/** How much of the way is made in a step. */
const STEP_SHARE = 0.2;
/** A value that lasts shorter than this is shown at once: a figure that changes so often counts by itself. */
const SHORT_LIFE_MS = 400;
/** Of the figure: whoever is as near as this has arrived. Otherwise great figures would count for many seconds. */
const REST_SHARE = 1 / 2000;

const wholeNumber = (value: number): string => String(Math.floor(value));

function countTowards(value: number, shown: number): number {
  const left = value - shown;
  const isNear = Math.abs(left) <= Math.max(0.01, Math.abs(value) * REST_SHARE);
  return isNear || !Number.isFinite(left) ? value : shown + left * STEP_SHARE;
}

/** A figure that counts to its new value. */
export function AnimatedNumber({ value, format = wholeNumber, className, fixedWidth = false }: AnimatedNumberProps) {
  const previous = useRef(value);
  const before = format(previous.current);
  const after = format(value);
  useEffect(() => {
    previous.current = value;
  }, [value]);

  if (!fixedWidth) {
    return (
      <span className={className}>
        <Count value={value} format={format} />
      </span>
    );
  }
  return (
    <span className={classNames('inline-grid whitespace-pre', className)}>
      <span aria-hidden="true" className="invisible col-start-1 row-start-1">
        {after.length > before.length ? after : before}
      </span>
      <span className="col-start-1 row-start-1 w-0 min-w-full">
        <Count value={value} format={format} />
      </span>
    </span>
  );
}

/** Apart from the rest, which is drawn once a count and not at every step. */
function Count({ value, format }: Required<Pick<AnimatedNumberProps, 'value' | 'format'>>) {
  const [shown, setShown] = useState(value);
  const changedAt = useRef(Number.NEGATIVE_INFINITY);
  useEffect(() => {
    const before = changedAt.current;
    changedAt.current = performance.now();
    const isStill = matchMedia('(prefers-reduced-motion: reduce)').matches;
    if (isStill || changedAt.current - before < SHORT_LIFE_MS) setShown(value);
  }, [value]);
  useEffect(() => {
    if (shown === value) return;
    const untilStep = STEP_MS - (performance.now() % STEP_MS);
    const timer = setTimeout(() => setShown(countTowards(value, shown)), untilStep);
    return () => clearTimeout(timer);
  }, [shown, value]);
  return format(shown);
}
