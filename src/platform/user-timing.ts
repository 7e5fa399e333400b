/** Whether a developer has asked for the browser's own timings. */
export function isUserTimingOn(): boolean {
  const { __PERF_USER_TIMING } = globalThis as { __PERF_USER_TIMING?: boolean };
  return __PERF_USER_TIMING === true && typeof performance.measure === 'function';
}

/** Shows a stretch of time, in milliseconds, in the browser's profiler. Nothing of it stays in memory. */
export function showTiming(name: string, start: number, end: number): void {
  performance.measure(name, { start, end });
  performance.clearMeasures(name);
}
