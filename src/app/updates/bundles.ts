/*
 * Finds out which bundle is running and deletes the ones that are no longer needed. The ids from
 * getCurrentBundle are meant for cleanupOldBundles, which lists the bundles, leaves out the
 * protected and busy ones, and passes the rest one by one to deleteBundleWithRetry. Failures end
 * in logs, warnings and counts instead of exceptions, except in deleteBundleWithRetry, which
 * throws after its last attempt.
 */
import { reportWarning } from '../../platform/analytics';
import { errorMessage } from '../../platform/errors';
import { type BundleUpdater, SHIPPED_VERSION } from '../../platform/native';

const OTA_DELETE_ATTEMPTS = 3;
const OTA_DELETE_BACKOFF_MS = 1000;
const IN_USE: readonly (string | undefined)[] = ['downloading', 'pending', 'set'];

interface CurrentBundle {
  currentVersion: string;
  /** Never to be deleted; empty when nobody knows which bundle is running. */
  protectedIds: ReadonlySet<string>;
}

export async function getCurrentBundle(updater: BundleUpdater): Promise<CurrentBundle> {
  try {
    // With no current bundle reported, the empty object leaves both fields undefined: the shipped
    // version is returned and nothing is protected.
    const { id, version } = (await updater.getCurrent()) ?? {};
    return { currentVersion: version || SHIPPED_VERSION, protectedIds: new Set(id ? [id] : []) };
  } catch (error) {
    console.warn('[OTA] The current bundle is unknown:', error);
    return { currentVersion: SHIPPED_VERSION, protectedIds: new Set() };
  }
}

export async function deleteBundleWithRetry(updater: BundleUpdater, id: string): Promise<true> {
  // No end condition is needed, as the loop ends by return or throw. It waits 1000 ms after the
  // first failure and 2000 ms after the second; the third is thrown.
  for (let attempt = 1; ; attempt += 1) {
    try {
      await updater.delete(id);
      return true;
    } catch (error) {
      if (attempt === OTA_DELETE_ATTEMPTS) throw error;
      await new Promise((done) => setTimeout(done, OTA_DELETE_BACKOFF_MS * attempt));
    }
  }
}

interface Cleanup {
  cleaned: number;
  failed: number;
  /** Bundles on the device; -1 when they could not be listed. */
  total: number;
}

/** Deletes the bundles that nobody needs any more. What fails is tried again at the next start. */
export async function cleanupOldBundles(updater: BundleUpdater, protectedIds: ReadonlySet<string>): Promise<Cleanup> {
  // An empty set means unknown, not that every bundle may go: without this check the running one
  // could be deleted.
  if (protectedIds.size === 0) {
    console.warn('[OTA] The current bundle cannot be determined: nothing is cleaned up');
    return { cleaned: 0, failed: 0, total: 0 };
  }
  try {
    const bundles = await updater.list();
    const unneeded = bundles.flatMap(({ id, status }) =>
      id && !protectedIds.has(id) && !IN_USE.includes(status) ? [id] : [],
    );
    const failed: string[] = [];
    for (const id of unneeded) {
      // The catch sits on each deletion, so one stubborn bundle doesn't keep the later ones from
      // being tried.
      await deleteBundleWithRetry(updater, id).catch((error) => {
        console.warn('[OTA] Bundle not deleted:', id, error);
        failed.push(id);
      });
    }
    if (failed.length > 0) {
      const share = `${failed.length}/${unneeded.length}`;
      reportWarning(`OTA_CleanupPartialFail: ${share} bundles failed to delete [${failed.join(',')}]`);
    }
    return { cleaned: unneeded.length - failed.length, failed: failed.length, total: bundles.length };
  } catch (error) {
    console.warn('[OTA] Cleaning up failed:', error);
    reportWarning(`OTA_CleanupError: ${errorMessage(error)}`);
    return { cleaned: 0, failed: 0, total: -1 };
  }
}
