// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import { readPendingCrash } from '../platform/crash-log';
import { device } from '../testing/device';
import { detectAbnormalExit, getOtaErrorStreak, installCrashReporter, recordRenderCrash } from './crash-diagnostics';
import { keepLastSessionTraces } from './previous-session';

it('tells the next session how this one ended', () => {
  const stored = device();
  // Run before the reporter is installed, as at the start of a session; with nothing stored there
  // is no abnormal exit to report.
  keepLastSessionTraces();
  expect(window.__QEL_ABNORMAL_EXIT__).toBeUndefined();

  installCrashReporter();
  window.dispatchEvent(new ErrorEvent('error', { message: '一', filename: 'a.js', lineno: 3 }));
  const rejection = Object.assign(new Event('unhandledrejection'), { reason: '二' });
  window.dispatchEvent(rejection);
  // The later failure replaces the first as the pending one, while the history keeps both, oldest
  // first. A plain string as reason has no stack, hence the empty one.
  expect(readPendingCrash()).toMatchObject({ type: 'unhandled_rejection', message: '二', stack: '' });
  expect(JSON.parse(stored.get('qel_crash_history') ?? '')).toMatchObject([{ message: '一', lineno: 3 }, {}]);

  // Killed: the heartbeat stays.
  keepLastSessionTraces();
  expect(window.__QEL_PENDING_CRASH__?.message).toBe('二');
  expect(window.__QEL_ABNORMAL_EXIT__?.possibleOOM).toBe(true);
  // The crash has moved from storage to the window, so it's reported once.
  expect(readPendingCrash()).toBeUndefined();

  // Leaving the page in the normal way clears what would otherwise look like a kill.
  window.dispatchEvent(new Event('pagehide'));
  expect(detectAbnormalExit()).toBeUndefined();
});

// Of 21 records the oldest, 0, drops out, so 1 comes first; its stack is cut from 3000 characters
// to 2048.
it('keeps twenty records, and none of them grows without limit', () => {
  const stored = device();
  for (let n = 0; n < 21; n += 1) recordRenderCrash(Object.assign(new Error(`${n}`), { stack: 'x'.repeat(3000) }));
  const history = JSON.parse(stored.get('qel_crash_history') ?? '');
  expect(history).toHaveLength(20);
  expect(history[0]).toMatchObject({ message: '1', stack: 'x'.repeat(2048) });
});

it('reads the list that the page itself has written', () => {
  device({
    qel_crash_log: JSON.stringify([
      { type: 'error', message: '旧' },
      { type: 'error', message: '新' },
    ]),
  });
  // The last entry of the list is the newest and wins.
  expect(readPendingCrash()?.message).toBe('新');
});

// Fewer than three failures count as no streak. The closing record with isOTA false neither adds
// to the streak nor breaks it.
it.each([
  [2, 0],
  [3, 3],
])('%i failed updates give a streak of %i', (count, streak) => {
  const failure = { type: 'ota_auto_rollback', isOTA: true };
  device({ qel_crash_history: JSON.stringify([...Array(count).fill(failure), { ...failure, isOTA: false }]) });
  expect(getOtaErrorStreak()).toBe(streak);
});
