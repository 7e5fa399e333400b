import { motion, useReducedMotion, useSpring, useTransform } from 'motion/react';
import { useEffect, useRef } from 'react';
import { classNames } from './styles';

interface AnimatedNumberProps {
  value: number;
  format?(value: number): string;
  className?: string;
  /** Takes the room of the longer of the old and the new figure, so that counting never pushes its neighbours. */
  fixedWidth?: boolean;
}

const wholeNumber = (value: number): string => String(Math.floor(value));

/** A figure that counts to its new value. */
export function AnimatedNumber({ value, format = wholeNumber, className, fixedWidth = false }: AnimatedNumberProps) {
  const spring = useSpring(value, { stiffness: 40, damping: 20 });
  const text = useTransform(spring, (current) => format(current));
  const still = useReducedMotion();
  const previous = useRef(value);
  const before = format(previous.current);
  const after = format(value);

  useEffect(() => {
    if (still) spring.jump(value);
    else spring.set(value);
    previous.current = value;
  }, [value, still, spring]);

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
