import { toFiniteNumber } from './numbers';

let read = (): number => Date.now();

/** Time of day in milliseconds, for time stamps and record ids. */
export function now(): number {
  return read();
}

/** A clock may be set back a little between two saves. */
const LEEWAY_MS = 60_000;

/** When something happened. A time that is still to come was taken while the clock was ahead, and counts as the oldest. */
export function toPastTime(time: unknown): number {
  const past = toFiniteNumber(time);
  return past > now() + LEEWAY_MS ? 0 : past;
}

/** Tests and long runs let the clock stand still, so that a strange year can be played again. */
export function replaceClock(clock: () => number): void {
  read = clock;
}
