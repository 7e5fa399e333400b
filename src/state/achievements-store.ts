/*
 * Keeps unlocked achievements and progress counters in step between the game state and the
 * device's storage. Unlocking and counting both read the stored value afresh, merge it with the
 * state, set the state and then write the result. A refused write only logs a warning: the state
 * stays ahead, and the next write that succeeds carries the difference. Notices live in the state
 * alone and are never written here.
 */
import { now } from '../platform/clock';
import { isPlainObject } from '../platform/records';
import { readStored, writeStored } from '../platform/storage';
import type { AchievementRecord, AchievementToast, GameState } from './game-state';
import type { GroupedState } from './grouped-state';

// Achievements belong to the device: no new game, load or import changes them. Other tabs add to them as well, so what
// is stored counts as much as what this page knows.

export const ACHIEVEMENTS_KEY = 'qel_game_achievements_v1';
export const ACHIEVEMENT_PROGRESS_KEY = 'qel_game_achievement_progress_v1';

export interface AchievementFunctions {
  unlockAchievement(achievement: AchievementToast): void;
  /** An amount below 0 lowers the counter. */
  incrementAchievementProgress(id: string, amount?: number): void;
  dismissAchievementNotification(id: string): void;
}

/**
 * Filters record by record, so one broken entry doesn't cost the player the rest.
 */
export function loadUnlockedAchievements(): AchievementRecord[] {
  const stored = readJson(ACHIEVEMENTS_KEY, 'Failed to load achievements:');
  return Array.isArray(stored) ? stored.filter(isAchievementRecord) : [];
}

/**
 * Drops counters that aren't finite numbers, since later sums would carry the damage on: `{ raids:
 * 3, wins: "2" }` loads as `{ raids: 3 }`.
 */
export function loadAchievementProgress(): Record<string, number> {
  const stored = readJson(ACHIEVEMENT_PROGRESS_KEY, 'Failed to load achievement progress:');
  if (!isPlainObject(stored)) return {};
  return Object.fromEntries(
    Object.entries(stored).filter((entry): entry is [string, number] => Number.isFinite(entry[1])),
  );
}

export function createAchievementFunctions(game: GroupedState<GameState>): AchievementFunctions {
  return {
    unlockAchievement(achievement) {
      const own = game.getState().unlockedAchievements;
      // What this page already knows ends here, before storage is read, so repeated calls are
      // cheap and give no second notice.
      if (!achievement?.id || isIn(own, achievement.id)) return;
      const { id, name, description, icon } = achievement;
      const stored = loadUnlockedAchievements();
      // Stored records come first, followed by those only this page has: stored farm with own farm
      // and mine gives farm, mine, without duplicates.
      const known = [...stored, ...own.filter((record) => !isIn(stored, record.id))];
      if (isIn(stored, id)) {
        // Another tab has shown the notice.
        game.setters.setUnlockedAchievements(known);
        return;
      }
      const unlockedAt = now();
      const unlocked = [...known, { id, unlockedAt }];
      game.setters.setUnlockedAchievements(unlocked);
      // Writes the merged list, not just the new record; otherwise the unlocks of other tabs would
      // be overwritten.
      write(ACHIEVEMENTS_KEY, unlocked, 'Failed to save achievements:');
      // The notice has an id of its own, made of the achievement's id and the time. Dismissing
      // needs this one, not the achievement's.
      const notice = { id: `${id}-${unlockedAt}`, name, description, icon };
      game.setters.setAchievementNotifications((notices) => [...notices, notice]);
    },

    incrementAchievementProgress(id, amount = 1) {
      // An amount of 0 or NaN ends here, so neither reaches the stored counters.
      if (!id || !amount) return;
      const progress = loadAchievementProgress();
      // Where a write has failed, this page knows of more than the device.
      for (const [counter, count] of Object.entries(game.getState().achievementProgress)) {
        // Takes the larger count, not the sum, because both sides usually include the same events:
        // 3 on the page and 5 on the device give 5.
        progress[counter] = Math.max(count, getCount(progress, counter));
      }
      progress[id] = getCount(progress, id) + amount;
      game.setters.setAchievementProgress(progress);
      write(ACHIEVEMENT_PROGRESS_KEY, progress, 'Failed to save achievement progress:');
    },

    // An unknown id returns the same array, so the list keeps its identity when nothing was
    // removed.
    dismissAchievementNotification(id) {
      game.setters.setAchievementNotifications((notices) =>
        notices.some((notice) => notice.id === id) ? notices.filter((notice) => notice.id !== id) : notices,
      );
    },
  };
}

const isIn = (list: readonly AchievementRecord[], id: string): boolean => list.some((record) => record.id === id);

/**
 * Looks at own properties only: an id such as `constructor` would otherwise yield an inherited
 * function instead of 0.
 */
const getCount = (progress: Record<string, number>, id: string): number =>
  Object.hasOwn(progress, id) ? (progress[id] ?? 0) : 0;

/**
 * Checks only the id, which is what the merging relies on; the other fields may be absent.
 */
function isAchievementRecord(value: unknown): value is AchievementRecord {
  return isPlainObject(value) && typeof value.id === 'string';
}

/**
 * Gives `undefined` for absent, empty or unreadable text alike, and the loaders turn that into an
 * empty list or record.
 */
function readJson(key: string, complaint: string): unknown {
  const text = readStored(key);
  if (!text) return undefined;
  try {
    return JSON.parse(text);
  } catch (error) {
    console.warn(complaint, error);
    return undefined;
  }
}

function write(key: string, value: unknown, complaint: string): void {
  if (!writeStored(key, JSON.stringify(value))) console.warn(complaint, key);
}
