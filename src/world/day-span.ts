/**
 * Whether a multiple of `interval` lies after `previousDay`, up to and including `day`.
 * Nations are handled in rotating slices, so that a nation's turn stands for all days since the one before it.
 * A plain `day % interval` would lock with that rotation and pass over most nations forever.
 */
export function spansMultipleOf(interval: number, previousDay: number, day: number): boolean {
  return Math.floor(day / interval) > Math.floor(previousDay / interval);
}
