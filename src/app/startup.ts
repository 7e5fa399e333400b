import { isDebugEnabled } from '../platform/debug';
import { hideStatusBar, isNative } from '../platform/native';
import { installCrashReporter } from './crash-diagnostics';
import { keepLastSessionTraces } from './previous-session';

declare global {
  interface Window {
    __CONSOLE_MUTED__?: boolean;
    __PERF_PATCHED__?: boolean;
    /** Set before the page starts: a developer measures with the browser's own timings. */
    __PERF_USER_TIMING?: boolean;
  }
}

/** Errors stay. */
const MUTED = [
  'log',
  'warn',
  'info',
  'debug',
  'group',
  'groupEnd',
  'groupCollapsed',
  'table',
  'dir',
  'dirxml',
  'trace',
  'clear',
  'time',
  'timeEnd',
  'timeLog',
  'count',
  'countReset',
  'profile',
  'profileEnd',
] as const;

/** Everything before the first picture of the game; the order matters. */
export function prepareStart(): void {
  keepLastSessionTraces();
  installCrashReporter();
  muteConsole();
  patchTimings();
  if (isNative()) hideStatusBar().catch((error) => console.error('Status bar:', error));
}

/** A player's console holds what went wrong and nothing else. The debug category "console" keeps it as it is. */
export function muteConsole(): void {
  if (window.__CONSOLE_MUTED__ || isDebugEnabled('console')) return;
  window.__CONSOLE_MUTED__ = true;
  const methods = console as unknown as Record<string, unknown>;
  for (const name of MUTED) if (methods[name]) methods[name] = () => {};
}

/** Timing marks cost memory that nobody reads, unless a developer has asked for them. */
function patchTimings(): void {
  if (window.__PERF_PATCHED__) return;
  window.__PERF_PATCHED__ = true;
  if (window.__PERF_USER_TIMING === true) {
    const measure = performance.measure.bind(performance);
    performance.measure = (...timing) => {
      try {
        return measure(...timing);
      } catch (error) {
        if (error instanceof DOMException && error.name === 'DataCloneError') return undefined as never;
        throw error;
      }
    };
    return;
  }
  performance.mark = () => undefined as never;
  performance.measure = () => undefined as never;
}
