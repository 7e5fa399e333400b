import { animate, motion, useMotionValue, useReducedMotion, useTransform } from 'motion/react';
import { useEffect, useRef } from 'react';
import { classNames } from './styles';

interface AnimatedNumberProps {
  value: number;
  format?(value: number): string;
  className?: string;
  /** Takes the room of the longer of the old and the new figure, so that counting never pushes its neighbours. */
  fixedWidth?: boolean;
}

/** Of the figure: whoever is as near as this has arrived. Otherwise great figures would count for many seconds. */
const REST_SHARE = 1 / 2000;

const wholeNumber = (value: number): string => String(Math.floor(value));

/** A figure that counts to its new value. */
export function AnimatedNumber({ value, format = wholeNumber, className, fixedWidth = false }: AnimatedNumberProps) {
  const shown = useMotionValue(value);
  const text = useTransform(shown, (current) => format(current));
  const still = useReducedMotion();
  const previous = useRef(value);
  const before = format(previous.current);
  const after = format(value);

  useEffect(() => {
    previous.current = value;
    if (still) {
      shown.jump(value);
      return;
    }
    const restDelta = Math.max(0.01, Math.abs(value) * REST_SHARE);
    const counting = animate(shown, value, {
      type: 'spring',
      stiffness: 40,
      damping: 20,
      restDelta,
      restSpeed: 4 * restDelta,
    });
    return () => counting.stop();
  }, [value, still, shown]);

  if (!fixedWidth) return <motion.span className={className}>{text}</motion.span>;
  return (
    <span className={classNames('inline-grid whitespace-pre', className)}>
      <span aria-hidden="true" className="invisible col-start-1 row-start-1">
        {after.length > before.length ? after : before}
      </span>
      <motion.span className="col-start-1 row-start-1 w-0 min-w-full">{text}</motion.span>
    </span>
  );
}
