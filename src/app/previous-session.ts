/*
 * Carries the traces of the last session's end from the start of the page to the moment they can
 * be reported. keepLastSessionTraces moves them into window properties and clears the stored
 * crash; reportLastSession later takes them from there. At most one report goes out, and a crash
 * goes before an abnormal exit.
 */
import { reportCritical, reportInfo, reportWarning } from '../platform/analytics';
import { clearPendingCrash, type PendingCrash, readPendingCrash } from '../platform/crash-log';
import { type AbnormalExit, detectAbnormalExit } from './crash-diagnostics';

declare global {
  interface Window {
    /** How the last session ended, from the start of the page until it was reported. */
    __QEL_PENDING_CRASH__?: PendingCrash;
    __QEL_ABNORMAL_EXIT__?: AbnormalExit;
  }
}

const MESSAGE_LIMIT = 256;
const CRASHES: readonly (string | undefined)[] = [
  'uncaught_error',
  'unhandled_rejection',
  'render_error',
  'worker_crash',
  'worker_create_fail',
  'worker_circuit_broken',
];

/** Before the crash reporter starts: it writes its own traces over these. */
export function keepLastSessionTraces(): void {
  const crash = readPendingCrash();
  const exit = detectAbnormalExit();
  if (!crash && !exit) return;
  window.__QEL_PENDING_CRASH__ = crash;
  window.__QEL_ABNORMAL_EXIT__ = exit;
  clearPendingCrash();
}

export function reportLastSession(): void {
  const { __QEL_PENDING_CRASH__: crash, __QEL_ABNORMAL_EXIT__: exit } = window;
  // Emptied before reporting, so a second call finds nothing to send.
  window.__QEL_PENDING_CRASH__ = undefined;
  window.__QEL_ABNORMAL_EXIT__ = undefined;
  if (crash) {
    const { type, message, reason, appVersion = '?', memoryMB = '?' } = crash;
    const text = `[PrevSession] ${type}: ${message ?? reason ?? '?'} (v${appVersion}, mem=${memoryMB}MB)`;
    // Types outside the list are still told, but only as information.
    const report = CRASHES.includes(type) ? reportCritical : reportInfo;
    report(text.slice(0, MESSAGE_LIMIT));
  } else if (exit) {
    // toISOString throws on an invalid date, so a time that is no finite number becomes "?".
    const time = Number.isFinite(exit.lastAliveAt) ? new Date(exit.lastAliveAt).toISOString() : '?';
    reportWarning(
      `[PrevSession] abnormal_exit: session not properly closed (possible OOM/force-kill, lastAlive=${time})`,
    );
  }
}
