import {
  DEFAULT_DIFFICULTY,
  DIFFICULTY_CONFIG,
  getInitialBuildings,
  getStartingSilverMultiplier,
} from '../content/difficulty';
import type { DifficultyId } from '../content/records';
import { trackGameReset, trackNewGame } from '../platform/analytics';
import { toPastTime } from '../platform/clock';
import { toFiniteNumber } from '../platform/numbers';
import { isPlainObject } from '../platform/records';
import { readStored, removeStored, writeStored } from '../platform/storage';
import { DEFAULT_RESOURCES } from './defaults';
import type { GameStore } from './game-store';
import { getOpeningTime } from './opened-save';
import {
  AUTOSAVE_KEY,
  AUTOSAVE_SLOT,
  LEGACY_SAVE_KEY,
  listManualSlots,
  locateSave,
  type SaveAddress,
} from './save-address';
import type { GameSaves } from './saves';
import { applyStartScenario } from './scenarios';

export interface NewGameChoices {
  difficulty?: string;
  scenarioId?: string;
  empireName?: string;
}

interface SaveCandidate extends Required<SaveAddress> {
  /** When it was written, or opened if it was the last one opened. */
  time: number;
  /** As it says itself: saves from a time when the clock was ahead are told apart by it. */
  updatedAt: number;
}

/** They live from the player's wish for a new game to the next start of the page. */
const NEW_GAME_KEY = 'start_new_game';
const CHOICE_KEYS = {
  difficulty: 'new_game_difficulty',
  scenarioId: 'new_game_scenario',
  empireName: 'new_game_empire_name',
} as const satisfies Record<keyof NewGameChoices, string>;

const started = new WeakSet<GameStore>();

/** Leaves the player's choices on the device and loads the page anew, which then starts the game. */
export function resetGame(store: Omit<GameStore, keyof GameSaves>, choices: NewGameChoices | string = {}): void {
  if (typeof location === 'undefined') return;
  const chosen = typeof choices === 'string' ? { difficulty: choices } : choices;
  trackGameReset(store.getState().daysElapsed);
  let stored = writeStored(NEW_GAME_KEY, 'true');
  for (const choice of Object.keys(CHOICE_KEYS) as (keyof NewGameChoices)[]) {
    const value = chosen[choice];
    // A choice left over from a start that never came must not slip into this game.
    if (value) stored = writeStored(CHOICE_KEYS[choice], value) && stored;
    else removeStored(CHOICE_KEYS[choice]);
  }
  if (stored) {
    location.reload();
    return;
  }
  // No room for the flags: the page would come back with the old game.
  takeNewGameChoices();
  startNewGame(store, chosen);
}

/** Whether the player seems to have a country already, and will see another one until it is loaded. */
export const hasSaves = (): boolean =>
  [AUTOSAVE_KEY, LEGACY_SAVE_KEY, ...listManualSlots().map(({ key }) => key)].some((key) => readStored(key) !== null);

/**
 * Decides once what the player sees: the new game that was asked for, the newest save that can be read,
 * or a fresh game on a device without saves.
 */
export async function initializeGameOnMount(store: GameStore): Promise<void> {
  if (started.has(store)) return;
  started.add(store);
  try {
    if (readStored(NEW_GAME_KEY) === 'true') {
      startNewGame(store, takeNewGameChoices());
      trackNewGame(store.getState().difficulty);
      saveNewGame(store);
      return;
    }
    let saves = findSaves();
    const isFresh = saves.candidates.length === 0;
    if (isFresh) {
      startNewGame(store, takeNewGameChoices());
      // The database may still know a country that the browser has forgotten: who leaves now must not write over it.
      store.autoSaveHold.noCountry = true;
    } else holdTime(store);
    const { loadCount } = store;
    if (await store.recoverSaves()) saves = findSaves();
    // The player has meanwhile chosen a game by hand.
    if (store.loadCount !== loadCount) return;
    if (saves.unreadable.includes(AUTOSAVE_SLOT)) store.autoSaveHold.known = null;
    if (saves.candidates.length > 0) {
      await loadNewest(store, saves.candidates);
      return;
    }
    // What seemed to be saves had been deleted.
    if (!isFresh) startNewGame(store, takeNewGameChoices());
    store.autoSaveHold.noCountry = false;
    saveNewGame(store);
  } catch (error) {
    console.warn('Auto-load failed:', error);
  }
}

/** At once: who leaves in the first minute comes back to it, though another country's auto-save has to give way. */
const saveNewGame = (store: GameStore): void => void store.saveGame({ source: 'auto' });

/** Until a country is there. */
function holdTime(store: GameStore): void {
  store.setIsPaused(true);
  store.autoSaveHold.noCountry = true;
}

/** Puts a new game of this difficulty or scenario into the store. */
export function startNewGame(store: Omit<GameStore, keyof GameSaves>, choices: NewGameChoices = {}): void {
  const difficulty = isDifficulty(choices.difficulty) ? choices.difficulty : DEFAULT_DIFFICULTY;
  store.replaceGame({
    difficulty,
    buildings: { ...getInitialBuildings(difficulty) },
    ...(choices.empireName ? { empireName: choices.empireName } : {}),
  });
  applyStartScenario(store, choices.scenarioId);

  const multiplier = getStartingSilverMultiplier(difficulty);
  if (multiplier !== 1) {
    store.setResources(
      (stocks) => ({ ...stocks, silver: Math.floor((stocks.silver ?? DEFAULT_RESOURCES.silver ?? 0) * multiplier) }),
      { reason: 'difficulty_starting_silver', meta: { source: 'action' } },
    );
  }
}

function isDifficulty(id: string | undefined): id is DifficultyId {
  return id !== undefined && Object.hasOwn(DIFFICULTY_CONFIG, id);
}

/** Reads the flags and clears them all, so that they count for one start only. */
function takeNewGameChoices(): NewGameChoices {
  removeStored(NEW_GAME_KEY);
  const take = (key: string): string | undefined => {
    const value = readStored(key);
    removeStored(key);
    return value || undefined;
  };
  return {
    difficulty: take(CHOICE_KEYS.difficulty),
    scenarioId: take(CHOICE_KEYS.scenarioId),
    empireName: take(CHOICE_KEYS.empireName),
  };
}

/** The saves that can be loaded, the newest or the last opened first; of equal age a manual one and the lower slot come first. */
function findSaves(): { candidates: SaveCandidate[]; unreadable: number[] } {
  const candidates: SaveCandidate[] = [];
  const unreadable: number[] = [];
  for (const slotIndex of [...listManualSlots().keys(), AUTOSAVE_SLOT]) {
    const { key } = locateSave({ slotIndex });
    const text = readStored(key);
    if (!text) continue;
    const complaint = slotIndex === AUTOSAVE_SLOT ? 'Failed to parse auto-save:' : `Failed to parse slot ${slotIndex}:`;
    const updatedAt = readSaveTime(text, complaint);
    const source = slotIndex === AUTOSAVE_SLOT ? 'auto' : 'manual';
    const time = Math.max(toPastTime(updatedAt), getOpeningTime(key));
    if (updatedAt) candidates.push({ slotIndex, source, time, updatedAt });
    else unreadable.push(slotIndex);
  }
  if (!candidates.some(({ source }) => source === 'manual')) {
    const slotIndex = moveLegacySave();
    const text = slotIndex === undefined ? null : readStored(locateSave({ slotIndex }).key);
    const updatedAt = text ? readSaveTime(text, 'Failed to migrate legacy save:') : 0;
    if (slotIndex !== undefined && updatedAt) {
      candidates.unshift({ slotIndex, source: 'manual', time: toPastTime(updatedAt), updatedAt });
    }
  }
  candidates.sort((one, other) => other.time - one.time || other.updatedAt - one.updatedAt);
  return { candidates, unreadable };
}

/** 0: no save that could be loaded. */
function readSaveTime(text: string, complaint: string): number {
  try {
    const save: unknown = JSON.parse(text);
    return isPlainObject(save) ? toFiniteNumber(Number(save.updatedAt)) : 0;
  } catch (error) {
    console.warn(complaint, error);
    return 0;
  }
}

/** Moves the one save of the oldest versions to the first empty slot and names that slot. */
function moveLegacySave(): number | undefined {
  const text = readStored(LEGACY_SAVE_KEY);
  if (!text) return undefined;
  for (const [slotIndex, { key }] of listManualSlots().entries()) {
    if (readStored(key)) continue;
    if (writeStored(key, text)) {
      removeStored(LEGACY_SAVE_KEY);
      return slotIndex;
    }
    // The device may have room for one copy only.
    removeStored(LEGACY_SAVE_KEY);
    if (writeStored(key, text)) return slotIndex;
    writeStored(LEGACY_SAVE_KEY, text);
    break;
  }
  console.warn('Failed to migrate legacy save:', 'no room');
  return undefined;
}

/** Loads the newest save; one that cannot be read is tried again, then passed over and named. */
async function loadNewest(store: GameStore, candidates: readonly SaveCandidate[]): Promise<void> {
  holdTime(store);
  // The screens' own first steps come before the load.
  await new Promise((done) => setTimeout(done));

  const skipped: string[] = [];
  /** Said once, however often the save was tried, and also in the log of the country that opens instead. */
  const reasons = new Set<string>();
  const { logs } = store.getState();
  const loadsBefore = store.loadCount;
  for (const candidate of candidates) {
    const { key, name } = locateSave(candidate);
    for (let attempt = 0; attempt < 2; attempt += 1) {
      // The player has meanwhile chosen a game by hand.
      if (store.loadCount !== loadsBefore) return;
      if (await store.loadGame(candidate)) {
        for (const reason of reasons) store.addLog(reason);
        if (skipped.length > 0) store.addLog(`⚠️ ${skipped.join('、')}无法读取，已改为载入${name}。`);
        return;
      }
    }
    if (store.loadCount !== loadsBefore) return;
    skipped.push(name);
    const [reason] = store.getState().logs;
    if (reason !== undefined && reason !== logs[0]) reasons.add(reason);
    store.setLogs(logs);
    if (key === AUTOSAVE_KEY) store.autoSaveHold.known = null;
  }
  for (const reason of reasons) store.addLog(reason);
  store.addLog(`❌ ${skipped.join('、')}无法读取。游戏已暂停，载入存档或开始新游戏之前不会自动存档。`);
}
