import { useEffect, useState } from 'react';
import { DAY_MS, MORNING } from './sky';
import { onEachStep } from './steps';

/**
 * The time of day in the picture: 0 is midnight, 0.5 noon. It begins with the visit and has nothing to do with the
 * calendar; without a beginning it is always morning. Who reads only a part of it, such as whether it is night, is drawn
 * again only when that changes.
 */
export function useDayPhase<T>(started: number | undefined, read: (phase: number) => T): T {
  const [value, setValue] = useState(() => read(started === undefined ? MORNING : 0));
  useEffect(() => {
    const update = () => setValue(read(started === undefined ? MORNING : ((performance.now() - started) / DAY_MS) % 1));
    update();
    return started === undefined ? undefined : onEachStep(update);
  }, [started, read]);
  return value;
}
