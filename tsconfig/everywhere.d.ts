// What a page, a worker and Node all offer. The rules may use these and nothing else of the page.
declare const console: {
  log(...data: unknown[]): void;
  info(...data: unknown[]): void;
  warn(...data: unknown[]): void;
  error(...data: unknown[]): void;
  debug(...data: unknown[]): void;
};
declare const performance: { now(): number };
declare function structuredClone<T>(value: T): T;
