/** Whether the page runs inside the phone application. This build is the browser's: there is none. */
export function isNative(): boolean {
  return false;
}

export interface SharedFile {
  name: string;
  text: string;
  title: string;
}

/** Hands a file to the phone's share sheet; false where there is none, and the caller goes another way. */
export async function shareFile(_file: SharedFile): Promise<boolean> {
  return false;
}

/** Which page is running: the one that came with the application, or a newer one that it has downloaded. */
export interface BundleInfo {
  isOTA: boolean;
  bundleId: string | null;
  bundleVersion: string;
}

const SHIPPED: BundleInfo = { isOTA: false, bundleId: null, bundleVersion: 'builtin' };
let bundle: Promise<BundleInfo> | undefined;
let known = SHIPPED;

/** What the phone application says about the page that it shows; nothing in the browser. */
async function askForBundle(): Promise<{ id?: string; version?: string } | undefined> {
  return undefined;
}

/** Asks the phone application, once. Until the answer is there the page counts as the shipped one. */
export function loadBundleInfo(): Promise<BundleInfo> {
  bundle ??= askForBundle()
    .then((answer) => {
      const { id: bundleId = null, version: bundleVersion = SHIPPED.bundleVersion } = answer ?? {};
      known = { isOTA: bundleVersion !== SHIPPED.bundleVersion && bundleId !== null, bundleId, bundleVersion };
      return known;
    })
    .catch(() => SHIPPED);
  return bundle;
}

export const getBundleInfo = (): BundleInfo => ({ ...known });

/** The game fills the phone's screen; the browser has no say in that. */
export async function hideStatusBar(): Promise<void> {}
