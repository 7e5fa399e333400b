import { createSoundPlayer, SOUND_TYPES } from '../platform/sound';

/** An action is never held up by a sound that can't be played. */
export function play(sound: keyof typeof SOUND_TYPES): void {
  try {
    createSoundPlayer(SOUND_TYPES[sound])();
  } catch (error) {
    console.warn('Sound failed:', error);
  }
}
