export interface Stopwatch {
  /** Ends a part of the work and begins the next one. */
  lap(part: string): void;
  /** Milliseconds since the start. */
  total(): number;
  describe(): string;
}

export function createStopwatch(): Stopwatch {
  const started = performance.now();
  const laps: string[] = [];
  let last = started;
  const total = (): number => performance.now() - started;
  return {
    lap(part) {
      const now = performance.now();
      laps.push(`${part}=${(now - last).toFixed(1)}ms`);
      last = now;
    },
    total,
    describe: () => [`total=${total().toFixed(1)}ms`, ...laps].join(' '),
  };
}
