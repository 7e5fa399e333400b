/*
 * Confirms the page's start to the phone application, cleans up old bundles and, when a signed
 * offer with another version is found, downloads and sets it. startUpdates puts up the error guard
 * and a cleanup for each return to the app, then runs lookForUpdate, which takes the steps in
 * order. They share one Update object: isOver is looked at again between the waits, since the
 * screen can go meanwhile, and protectedIds stays empty until the running bundle has been asked
 * for.
 */
import { reportWarning } from '../../platform/analytics';
import { errorMessage } from '../../platform/errors';
import { type BundleUpdater, loadBundleInfo } from '../../platform/native';
import { readStored } from '../../platform/storage';
import { getOtaErrorStreak, OTA_ERROR_STREAK_THRESHOLD, readHeap } from '../crash-diagnostics';
import { OTA_MANIFEST_URL, OTA_PUBLIC_KEY } from '../deployment';
import { cleanupOldBundles, deleteBundleWithRetry, getCurrentBundle } from './bundles';
import { recordOtaDiagnostic } from './diagnostics';
import { readOffer, type UpdateOffer } from './offer';
import { guardFirstSeconds, wasRolledBack } from './rollback';
import { OTA_TOAST_NOTICE_MS, STAYS, showOtaToast } from './toast';

/** Set by hand on a device. */
const ENABLED_KEY = 'qel_ota_update_enabled';
const OTA_CHECK_DELAY_MS = 10_000;
/** Share of the memory limit above which nothing is downloaded. */
const OTA_MEMORY_THRESHOLD = 0.6;

interface Update {
  updater: BundleUpdater;
  /** The screen that started it is gone. */
  isOver: boolean;
  protectedIds: ReadonlySet<string>;
}

/** Keeps the page inside the phone application up to date, until the returned function is called. */
export function startUpdates(updater: BundleUpdater): () => void {
  const update: Update = { updater, isOver: false, protectedIds: new Set() };
  const takeGuardDown = guardFirstSeconds(updater);
  const watching = updater.onAppState(({ isActive }) => {
    // The set is empty until lookForUpdate has asked for the running bundle; before that a return
    // to the app deletes nothing.
    if (isActive && update.protectedIds.size > 0) void cleanupOldBundles(updater, update.protectedIds);
  });
  watching.catch((error) => console.warn('[OTA] The state of the application is unknown:', error));
  lookForUpdate(update).catch((error) => console.warn('[OTA]', error));
  return () => {
    update.isOver = true;
    takeGuardDown();
    // The subscription may still be on its way, so its removal waits for it. A failure to
    // subscribe was already logged above.
    watching.then((subscription) => subscription.remove()).catch(() => {});
  };
}

async function lookForUpdate(update: Update): Promise<void> {
  const { updater } = update;
  try {
    // A failed confirmation is recorded but doesn't end the run. This comes before the switch is
    // read, so it also happens with updates off.
    await updater.notifyStarted();
  } catch (error) {
    console.warn('[OTA] The start was not confirmed:', error);
    // Only failures of an updated page count as a streak: ask first which one is running.
    await loadBundleInfo();
    recordOtaDiagnostic('ota_notify_fail', { error: errorMessage(error) });
  }
  if (update.isOver || readStored(ENABLED_KEY) !== 'true') return;
  await loadBundleInfo();
  recordOtaDiagnostic('ota_startup');
  const streak = getOtaErrorStreak();
  if (streak >= OTA_ERROR_STREAK_THRESHOLD) {
    showOtaToast('OTA 更新可能存在问题，建议重新安装 APP', 'error', OTA_TOAST_NOTICE_MS);
    reportWarning(`OTA_ConsecutiveErrors: ${streak} consecutive OTA errors detected`);
  }

  await waitInSight();
  if (update.isOver) return;
  const { currentVersion, protectedIds } = await getCurrentBundle(updater);
  update.protectedIds = protectedIds;
  const { failed } = await cleanupOldBundles(updater, protectedIds);
  if (failed > 0) console.warn('[OTA] The rest is cleaned up at the next start');

  if (update.isOver || !OTA_MANIFEST_URL || !OTA_PUBLIC_KEY) return;
  const offer = await fetchOffer();
  if (update.isOver || !offer || offer.version === currentVersion || wasRolledBack(offer.version)) return;
  if (hasMemory()) await install(update, offer);
}

/** A player who looks away during the wait gets it once more from the start, on coming back. */
async function waitInSight(): Promise<void> {
  const wasHidden = await new Promise<boolean>((done) => {
    const onChange = () => {
      if (document.hidden) finish(true);
    };
    const finish = (isHidden: boolean) => {
      clearTimeout(timer);
      document.removeEventListener('visibilitychange', onChange);
      done(isHidden);
    };
    // The third argument goes to finish as isHidden: the time ran out without the page being
    // hidden meanwhile.
    const timer = setTimeout(finish, OTA_CHECK_DELAY_MS, false);
    document.addEventListener('visibilitychange', onChange);
  });
  if (!wasHidden) return;
  await new Promise<void>((done) => {
    const onChange = () => {
      if (document.hidden) return;
      document.removeEventListener('visibilitychange', onChange);
      done();
    };
    document.addEventListener('visibilitychange', onChange);
  });
  // This second wait runs to its end even if the player looks away again.
  await new Promise((done) => setTimeout(done, OTA_CHECK_DELAY_MS));
}

async function fetchOffer(): Promise<UpdateOffer | undefined> {
  try {
    const answer = await fetch(OTA_MANIFEST_URL, { cache: 'no-store', headers: { Accept: 'application/json' } });
    // Awaited here so that a bad manifest or signature lands in the catch below and is shown.
    if (answer.ok) return await readOffer(await answer.json(), OTA_PUBLIC_KEY);
    showOtaToast(`更新服务器异常 (${answer.status})`, 'error', OTA_TOAST_NOTICE_MS);
  } catch (error) {
    console.warn('[OTA] No usable manifest:', error);
    showOtaToast(`检查更新失败: ${errorMessage(error)}`, 'error', OTA_TOAST_NOTICE_MS);
  }
  return undefined;
}

function hasMemory(): boolean {
  const heap = readHeap();
  // Without heap figures the share counts as 0, so the download goes ahead. With 600 of 1000 bytes
  // used it is 0.6, which is not above the threshold, and it goes ahead too.
  const share = heap ? heap.usedJSHeapSize / heap.jsHeapSizeLimit : 0;
  if (!(share > OTA_MEMORY_THRESHOLD)) return true;
  const used = (share * 100).toFixed(1);
  console.warn(`[OTA] ${used}% of the memory is in use: no download`);
  showOtaToast('内存不足，更新将在下次启动时进行', 'warn', OTA_TOAST_NOTICE_MS);
  reportWarning(`OTA_SkippedHighMemory: ${used}% used, threshold ${OTA_MEMORY_THRESHOLD * 100}%`);
  return false;
}

async function install(update: Update, { url, version, sha256 }: UpdateOffer): Promise<void> {
  const { updater } = update;
  showOtaToast('发现新版本，正在下载...', 'info', STAYS);
  let progress: Awaited<ReturnType<BundleUpdater['onProgress']>> | undefined;
  try {
    progress = await updater.onProgress(({ percent = 0 }) => {
      // 5 and 37 show nothing, 10 and 20 do, and from 95 on each report does. A report without a
      // figure counts as 0.
      if (percent % 10 === 0 || percent >= 95) showOtaToast(`下载更新 ${percent}%`, 'info', STAYS);
    });
    const bundle = await updater.download({ url, version });
    // The finally block still runs, so the progress listener is removed on this way out too.
    if (update.isOver) return;
    // The case of the digits doesn't matter: 'AB' equals 'ab'. A bundle without a digest counts as
    // a mismatch, and set is reached only after a match.
    if (bundle.sha256?.toLowerCase() !== sha256.toLowerCase()) {
      if (bundle.id) await deleteBundleWithRetry(updater, bundle.id);
      throw new Error('更新包校验失败');
    }
    await updater.set(bundle);
    showOtaToast('更新已就绪，重启 APP 即可生效 🚀', 'success', OTA_TOAST_NOTICE_MS);
    if (!bundle.id) return;
    const { protectedIds } = await getCurrentBundle(updater);
    // The new bundle must be protected by its id: with the status 'success' it would otherwise be
    // deleted by the cleanup that follows.
    update.protectedIds = new Set([bundle.id, ...protectedIds]);
    await cleanupOldBundles(updater, update.protectedIds);
  } catch (error) {
    console.warn('[OTA] Update failed:', error);
    showOtaToast(`更新失败: ${errorMessage(error)}`, 'error', OTA_TOAST_NOTICE_MS);
  } finally {
    // progress is undefined when onProgress itself failed; then there is nothing to remove.
    await progress?.remove();
  }
}
