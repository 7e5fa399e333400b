/*
 * Gives components the sound settings and the means to change them. The settings live in storage:
 * save writes them and sends the event that follow is built on, and the hook reads them again on
 * each drawing.
 */
import { useSyncExternalStore } from 'react';
import { clampFinite } from '../platform/numbers';
import {
  createSoundPlayer,
  readSoundSettings,
  SOUND_SETTINGS_KEY,
  type SoundSettings,
  type SoundType,
} from '../platform/sound';
import { readStored, writeStored } from '../platform/storage';
import { followSetting } from './follow-setting';

const CHANGED = 'soundSettingsChanged';

const follow = followSetting(CHANGED);

function save(settings: SoundSettings): void {
  if (!writeStored(SOUND_SETTINGS_KEY, JSON.stringify(settings))) console.warn('Sound settings could not be stored');
  window.dispatchEvent(new Event(CHANGED));
}

export function useSound() {
  // The snapshot is the stored text, not the parsed object: strings compare by content, while a
  // new object each time would make React draw without end.
  useSyncExternalStore(follow, () => readStored(SOUND_SETTINGS_KEY));
  const { enabled, volume } = readSoundSettings();
  return {
    enabled,
    /** 0 to 1. */
    volume,
    playSound: (type: SoundType) => createSoundPlayer(type)(),
    toggleSound: () => save({ enabled: !enabled, volume }),
    setVolume: (value: number) => save({ enabled, volume: clampFinite(value, 0, 1, volume) }),
  };
}
