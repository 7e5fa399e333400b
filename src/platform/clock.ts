let read = (): number => Date.now();

/** Time of day in milliseconds, for time stamps and record ids. */
export function now(): number {
  return read();
}

/** Tests and long runs let the clock stand still, so that a strange year can be played again. */
export function replaceClock(clock: () => number): void {
  read = clock;
}
