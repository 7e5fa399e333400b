interface SharedFile {
  name: string;
  /** What the file holds. */
  text: string;
  title: string;
  /** Goes along with the file. */
  message: string;
}

/** One copy of the page's files: the one that came with the application, or one that it has downloaded. */
export interface PageBundle {
  id?: string;
  version?: string;
  status?: string;
}

interface DownloadedBundle extends PageBundle {
  /** SHA-256 of the archive as it arrived, in hexadecimal digits. */
  sha256?: string;
}

interface Subscription {
  remove(): unknown;
}

/** The part of the phone application that keeps the page's bundles and starts the one that is set. */
export interface BundleUpdater {
  /** The page has started; the application would go back to the last good bundle otherwise. */
  notifyStarted(): Promise<unknown>;
  getCurrent(): Promise<PageBundle | undefined>;
  list(): Promise<readonly PageBundle[]>;
  download(offer: { url: string; version: string }): Promise<DownloadedBundle>;
  /** From the next start on. */
  set(bundle: PageBundle): Promise<unknown>;
  delete(id: string): Promise<unknown>;
  /** Back to the bundle that came with the application. */
  reset(): Promise<unknown>;
  onProgress(listener: (progress: { percent?: number }) => void): Promise<Subscription>;
  onAppState(listener: (state: { isActive: boolean }) => void): Promise<Subscription>;
}

/** What the phone application offers the page that it shows: it puts this on the window before the page starts. */
interface PhoneShell {
  bundles?: BundleUpdater;
  hideStatusBar?(): Promise<unknown>;
  shareFile?(file: SharedFile): Promise<boolean>;
}

const getShell = (): PhoneShell | undefined => (globalThis as { __QEL_PHONE__?: PhoneShell }).__QEL_PHONE__;

/** Whether the page runs inside the phone application and not in a browser. */
export const isNative = (): boolean => getShell() !== undefined;

export const getBundleUpdater = (): BundleUpdater | undefined => getShell()?.bundles;

/** Hands a file to the phone's share sheet; false where there is none, and the caller goes another way. */
export async function shareFile(file: SharedFile): Promise<boolean> {
  return (await getShell()?.shareFile?.(file)) ?? false;
}

/** The game fills the phone's screen; the browser has no say in that. */
export async function hideStatusBar(): Promise<void> {
  await getShell()?.hideStatusBar?.();
}

/** Which page is running. */
export interface BundleInfo {
  /** A newer page than the one that came with the application. */
  isOTA: boolean;
  bundleId: string | null;
  bundleVersion: string;
}

export const SHIPPED_VERSION = 'builtin';
const SHIPPED: BundleInfo = { isOTA: false, bundleId: null, bundleVersion: SHIPPED_VERSION };
let bundle: Promise<BundleInfo> | undefined;
let known = SHIPPED;

/** Asks the phone application, once. Until the answer is there the page counts as the shipped one. */
export function loadBundleInfo(): Promise<BundleInfo> {
  bundle ??= askForBundle().catch(() => SHIPPED);
  return bundle;
}

async function askForBundle(): Promise<BundleInfo> {
  const { id, version } = (await getBundleUpdater()?.getCurrent()) ?? {};
  const bundleId = id || null;
  const bundleVersion = version || SHIPPED_VERSION;
  known = { isOTA: bundleVersion !== SHIPPED_VERSION && bundleId !== null, bundleId, bundleVersion };
  return known;
}

export const getBundleInfo = (): BundleInfo => ({ ...known });
