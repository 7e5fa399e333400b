import { createSoundPlayer, SOUND_TYPES } from '../platform/sound';

/** After the page has shown what the press did: the first sound of a visit takes the device a while. */
export function play(sound: keyof typeof SOUND_TYPES): void {
  setTimeout(createSoundPlayer(SOUND_TYPES[sound]));
}
