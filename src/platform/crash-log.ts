import { now } from './clock';
import { getBundleInfo } from './native';
import { PRODUCT_VERSION } from './product';
import { readStored, readStoredJson, removeStored, writeStored } from './storage';

/** Also written by the page itself, as a list, while the game has not started. */
export const CRASH_LOG_KEY = 'qel_crash_log';
export const CRASH_HISTORY_KEY = 'qel_crash_history';
export const CRASH_HISTORY_LIMIT = 20;

/** What is kept on the device when something fails. */
export interface CrashRecord {
  type: string;
  message: string;
  timestamp: number;
  appVersion: string;
  isOTA: boolean;
  bundleVersion: string;
}

export function describeFailure(type: string, message = type): CrashRecord {
  const { isOTA, bundleVersion } = getBundleInfo();
  return { type, message, timestamp: now(), appVersion: PRODUCT_VERSION, isOTA, bundleVersion };
}

/** The next start reads the newest record; the history keeps those before it. */
export function storeCrashRecord(record: CrashRecord): void {
  writeStored(CRASH_LOG_KEY, JSON.stringify(record));
  appendCrashHistory(record);
}

export function appendCrashHistory(record: CrashRecord): void {
  const history = readStored(CRASH_HISTORY_KEY) === null ? [] : readStoredJson(CRASH_HISTORY_KEY);
  if (!Array.isArray(history)) return;
  writeStored(CRASH_HISTORY_KEY, JSON.stringify([...history, record].slice(-CRASH_HISTORY_LIMIT)));
}

/** What the last session left behind. The page's own entries know less than a full record. */
export type PendingCrash = Partial<CrashRecord & { reason: string; memoryMB: number }>;

export function readPendingCrash(): PendingCrash | undefined {
  const log = readStoredJson(CRASH_LOG_KEY);
  const newest: unknown = Array.isArray(log) ? log.at(-1) : log;
  return typeof newest === 'object' && newest !== null ? newest : undefined;
}

export const clearPendingCrash = (): boolean => removeStored(CRASH_LOG_KEY);
