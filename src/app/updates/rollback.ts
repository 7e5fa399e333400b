/*
 * Watches a page's first 30 seconds and resets the updater when a downloaded bundle raises three
 * errors in that time. Two things are kept in storage: a mark that stops a second rollback, and
 * the crash history, from which wasRolledBack tells which versions to pass over. A start that gets
 * through the window removes the mark but leaves the history alone.
 */
import { reportCritical } from '../../platform/analytics';
import { CRASH_HISTORY_KEY } from '../../platform/crash-log';
import { type BundleUpdater, getBundleInfo } from '../../platform/native';
import { readStored, readStoredJson, removeStored, writeStored } from '../../platform/storage';
import { recordOtaDiagnostic } from './diagnostics';
import { OTA_TOAST_NOTICE_MS, showOtaToast } from './toast';

const DONE_KEY = 'qel_ota_rollback_done';
const OTA_ROLLBACK_ERROR_COUNT = 3;
const OTA_ROLLBACK_WINDOW_MS = 30_000;

/** Goes back to the shipped page when a downloaded one keeps failing right after its start. */
export function guardFirstSeconds(updater: BundleUpdater): () => void {
  let errors = 0;
  const onError = () => {
    errors += 1;
    if (errors < OTA_ROLLBACK_ERROR_COUNT) return;
    // Taken down first: otherwise the timer would later remove the mark that rollBack is about to
    // write, and a fourth error would call it again.
    takeDown();
    rollBack(updater, errors);
  };
  const passed = setTimeout(() => {
    takeDown();
    removeStored(DONE_KEY);
  }, OTA_ROLLBACK_WINDOW_MS);
  const takeDown = () => {
    clearTimeout(passed);
    window.removeEventListener('error', onError);
    window.removeEventListener('unhandledrejection', onError);
  };
  window.addEventListener('error', onError);
  window.addEventListener('unhandledrejection', onError);
  return takeDown;
}

function rollBack(updater: BundleUpdater, errorCount: number): void {
  const { isOTA, bundleVersion } = getBundleInfo();
  // The shipped page has nothing to go back to, so its errors end here.
  if (!isOTA) return;
  if (readStored(DONE_KEY) === 'true') {
    console.warn('[OTA] Rolled back once already: no second time');
    return;
  }
  showOtaToast('检测到异常，正在回滚到稳定版本', 'error', OTA_TOAST_NOTICE_MS);
  reportCritical(
    `OTA_AutoRollback: ${errorCount} errors within ${OTA_ROLLBACK_WINDOW_MS / 1000}s, bundle=${bundleVersion}`,
  );
  recordOtaDiagnostic('ota_auto_rollback', { errorCount, windowMs: OTA_ROLLBACK_WINDOW_MS });
  // Written before the reset is asked for, so that the page that starts next already finds it.
  writeStored(DONE_KEY, 'true');
  updater.reset().catch((error) => console.warn('[OTA] Rollback failed:', error));
}

/** A version that failed here is not fetched again: the player would be sent to and fro between two pages. */
export function wasRolledBack(version: string): boolean {
  const history = readStoredJson(CRASH_HISTORY_KEY);
  return (
    Array.isArray(history) &&
    history.some((entry) => entry?.type === 'ota_auto_rollback' && entry.bundleVersion === version)
  );
}
