import { useEffect, useState } from 'react';

/** One day and night of the picture, in milliseconds. */
const DAY = 25_000;
const STEP = 1000;

/**
 * The time of day in the picture: 0 is midnight, 0.5 noon. It begins with the visit and has nothing to do with the
 * calendar. Who reads only a part of it, such as whether it is night, is drawn again only when that changes.
 */
export function useDayPhase<T>(started: number, read: (phase: number) => T): T {
  const [value, setValue] = useState(() => read(0));
  useEffect(() => {
    const timer = setInterval(() => setValue(read(((performance.now() - started) / DAY) % 1)), STEP);
    return () => clearInterval(timer);
  }, [started, read]);
  return value;
}
