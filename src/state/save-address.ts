import type { SaveShard } from './fields';

// Under which keys saves lie on the device.

export const SAVE_SLOT_COUNT = 10;
export const SAVE_SLOT_KEY_PREFIX = 'qel_game_save_slot_';
export const AUTOSAVE_KEY = 'qel_game_autosave_v1';
/** The one save of the oldest versions; the start-up moves it into a slot. */
export const LEGACY_SAVE_KEY = 'qel_game_save_data_v1';

/** The slot index that names the auto-save. */
export const AUTOSAVE_SLOT = -1;

export interface SaveAddress {
  source?: 'manual' | 'auto';
  /** 0 to 9; -1 names the auto-save. */
  slotIndex?: number;
}

/** The key and the name that the player sees. An index beyond the slots means the nearest one. */
export function locateSave({ source = 'manual', slotIndex = 0 }: SaveAddress): { key: string; name: string } {
  if (source === 'auto' || slotIndex === AUTOSAVE_SLOT) return { key: AUTOSAVE_KEY, name: '自动存档' };
  const slot = Math.min(SAVE_SLOT_COUNT - 1, Math.max(0, slotIndex));
  return { key: `${SAVE_SLOT_KEY_PREFIX}${slot}`, name: `存档 ${slot + 1}` };
}

/** The manual slots in order. */
export const listManualSlots = (): ReturnType<typeof locateSave>[] =>
  Array.from({ length: SAVE_SLOT_COUNT }, (_, slotIndex) => locateSave({ slotIndex }));

/**
 * Where the object database keeps what the key-value store says under the key: that one reaches the disk up to minutes
 * later. An empty text means that the save was deleted.
 */
export const getEntryKey = (saveKey: string): string => `${saveKey}:entry`;

/** Where a page that was being left has written the save in a hurry. */
export const getLeftKey = (saveKey: string): string => `${saveKey}:left`;

/** The key of one part in the object database. */
export function getShardKey(saveKey: string, shard: SaveShard): string {
  return `${saveKey}:shard:${shard}`;
}
