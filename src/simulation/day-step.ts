/** Runs a step of a day. Where it fails, the error says on which day and in which step. */
export function runDayStep<T>(day: number, step: string, run: () => T): T {
  try {
    return run();
  } catch (error) {
    throw new Error(`day ${day}, ${step}: ${error instanceof Error ? error.message : error}`, { cause: error });
  }
}
