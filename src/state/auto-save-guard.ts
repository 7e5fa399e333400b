import { getCalendarDate } from '../content/calendar';
import { askPlayer } from '../platform/dialogs';
import { toFiniteNumber } from '../platform/numbers';
import { isPlainObject } from '../platform/records';
import { readStored, readStoredJson } from '../platform/storage';
import type { GameState } from './game-state';
import type { GameStore } from './game-store';
import { AUTOSAVE_KEY, listManualSlots } from './save-address';
import { copySave } from './save-records';
import type { GameSaves } from './saves';

// There is one auto-save for all countries and all tabs: it may be the only copy of what it holds.

/** Whether there is nothing to save: no country, or one that is only being looked at. */
export const isAutoSaveHeld = ({ autoSaveHold }: Pick<GameStore, 'autoSaveHold'>): boolean =>
  autoSaveHold.noCountry || autoSaveHold.untilResumed;

interface AutoSaveGuard {
  /** Whether there is one that the running country doesn't go on from. */
  isOfAnother(): boolean;
  /** Whether it may be overwritten as it stands, with nothing to be kept or asked first. */
  isFree(): boolean;
  /** Whether the running country may be written over the stored auto-save. Belongs to the save that follows. */
  protectAutoSave(): Promise<boolean>;
  /** Asks when it may not. Nobody else can save while a save runs: ask between two of them. */
  askToReplace(): Promise<boolean>;
}

export function guardAutoSave(store: Omit<GameStore, keyof GameSaves>): AutoSaveGuard {
  /** The one that may go, whatever it holds. */
  let expendable: string | null = null;
  // Any other was written by another tab.
  const isKnown = (stored: string | null): boolean => stored === store.autoSaveHold.known;
  const isContinued = (): boolean =>
    isKnown(readStored(AUTOSAVE_KEY)) && isPartOf(readStoredJson(AUTOSAVE_KEY), store.getState());

  function isFree(): boolean {
    const stored = readStored(AUTOSAVE_KEY);
    if (stored === null || stored === expendable || isContinued()) return true;
    return isKnown(stored) && isHardlyBegun(readStoredJson(AUTOSAVE_KEY));
  }

  return {
    isOfAnother: () => readStored(AUTOSAVE_KEY) !== null && !isContinued(),
    isFree,

    async protectAutoSave() {
      if (isFree()) return true;
      const stored = readStored(AUTOSAVE_KEY);
      if (!isKnown(stored) || !(await keepAutoSave(store))) return false;
      expendable = stored;
      return true;
    },

    async askToReplace() {
      const summary = readStoredJson(AUTOSAVE_KEY);
      const year = isPlainObject(summary) ? getCalendarDate(toFiniteNumber(summary.daysElapsed)).year : 1;
      const isAgreed = await askPlayer(`自动存档中还保留着另一段进度（第${year}年）。要用当前游戏覆盖它吗？`);
      if (isAgreed) expendable = readStored(AUTOSAVE_KEY);
      return isAgreed;
    },
  };
}

type Origin = Partial<Record<'foundedAt' | 'empireName' | 'difficulty', unknown>>;

/** Countries from before the time of their founding was kept are told apart by the rest. */
function isOfCountry(save: unknown, country: Origin): save is Record<string, unknown> {
  if (!isPlainObject(save)) return false;
  const foundedAt = toFiniteNumber(save.foundedAt);
  if (foundedAt !== toFiniteNumber(country.foundedAt)) return false;
  return foundedAt > 0 || (save.empireName === country.empireName && save.difficulty === country.difficulty);
}

/** Who tries a battle again and again would else fill all slots with his attempts. */
const WORTH_A_SLOT_DAYS = 90;

/** Whether the running game holds all that the save does. After an older save was loaded it may lack years. */
const isPartOf = (save: unknown, game: GameState): boolean =>
  isOfCountry(save, game) && toFiniteNumber(save.daysElapsed) < game.daysElapsed + WORTH_A_SLOT_DAYS;

/** Every new game is saved at once: who begins again until he likes his neighbours would else fill all slots, too. */
const isHardlyBegun = (save: unknown): boolean =>
  isPlainObject(save) && typeof save.daysElapsed === 'number' && save.daysElapsed < 30;

/** Copies the auto-save to an empty manual slot and says so, unless its country was saved by hand since. */
async function keepAutoSave(store: Omit<GameStore, keyof GameSaves>): Promise<boolean> {
  const autoSave = readStoredJson(AUTOSAVE_KEY);
  if (!isPlainObject(autoSave)) return false;
  const slots = listManualSlots();
  const isSavedSince = slots.some(({ key }) => {
    const save = readStoredJson(key);
    return (
      isOfCountry(save, autoSave) &&
      toFiniteNumber(save.updatedAt) >= Number(autoSave.updatedAt) &&
      toFiniteNumber(save.daysElapsed) >= toFiniteNumber(autoSave.daysElapsed)
    );
  });
  if (isSavedSince) return true;
  const empty = slots.find(({ key }) => readStored(key) === null);
  if (!empty || !(await copySave(AUTOSAVE_KEY, empty.key).catch(() => false))) return false;
  store.addLog(`💾 原有的自动存档已保留到${empty.name}。`);
  return true;
}
