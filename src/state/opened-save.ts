import { now, toPastTime } from '../platform/clock';
import { isPlainObject } from '../platform/records';
import { readStoredJson, writeStored } from '../platform/storage';

// The next visit goes on with the save that was opened last, however old it is, until a newer one is written.

const OPENED_KEY = 'qel_opened_save';

export function rememberOpenedSave(key: string): void {
  writeStored(OPENED_KEY, JSON.stringify({ key, openedAt: now() }));
}

/** Wall clock, in milliseconds; 0 for all saves but the one that was opened last. */
export function getOpeningTime(key: string): number {
  const opened = readStoredJson(OPENED_KEY);
  return isPlainObject(opened) && opened.key === key ? toPastTime(opened.openedAt) : 0;
}
