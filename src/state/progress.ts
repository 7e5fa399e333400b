import { FIELD_NAMES, isSavedField } from './fields';
import type { GameState } from './game-state';

/** A save carries them, but nobody would miss what has changed in them alone. */
const PASSING: readonly (keyof GameState)[] = ['lastAutoSaveTime', 'logs', 'clicks', 'isPaused'];

/** How the player likes the game: he sets these while he only looks at a country. */
const SETTINGS: readonly (keyof GameState)[] = [
  'gameSpeed',
  'isAutoSaveEnabled',
  'autoSaveInterval',
  'eventConfirmationEnabled',
  'eventEffectSettings',
];

/** The page works them out anew for every country that it shows. */
const SHOWN_ANEW: readonly (keyof GameState)[] = ['maxPop', 'classInfluence', 'totalInfluence', 'legitimacy'];

const PROGRESS = FIELD_NAMES.filter((name) => isSavedField(name) && !PASSING.includes(name));
const COUNTRY = PROGRESS.filter((name) => !SETTINGS.includes(name) && !SHOWN_ANEW.includes(name));

/** Whether a save of the one would lack something of the other. */
export const hasProgressed = (now: GameState, before: GameState): boolean =>
  PROGRESS.some((name) => now[name] !== before[name]);

/** Whether something has happened to the country itself. */
export const hasCountryChanged = (now: GameState, before: GameState): boolean =>
  COUNTRY.some((name) => now[name] !== before[name]);
