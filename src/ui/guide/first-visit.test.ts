/*
 * Plays a player's visits in order against a store in memory: the tutorial until it is finished,
 * the changelog until it is closed, then nothing until the stored version differs.
 */
import { afterEach, expect, it } from 'vitest';
import { PRODUCT_VERSION } from '../../platform/product';
import { replaceKeyValueStore } from '../../platform/storage';
import { game } from '../../testing/game';
import type { Screen } from '../screen/screen-state';
import { closeChangelog, finishTutorial, greetPlayer } from './first-visit';

// Takes the map away again, so that later tests don't read this one's values.
afterEach(() => replaceKeyValueStore(undefined));

it('shows a new player around, then once what is new', () => {
  const kept = new Map<string, string>();
  replaceKeyValueStore({
    getItem: (key) => kept.get(key) ?? null,
    setItem: (key, value) => void kept.set(key, value),
    removeItem: (key) => void kept.delete(key),
  });
  const opened: string[] = [];
  const screen = { open: (id: string) => void opened.push(id), close: () => {} } as unknown as Screen;
  // Returns a copy, because the next visit empties the same array.
  const visit = () => {
    opened.length = 0;
    greetPlayer(screen);
    return [...opened];
  };

  expect(visit()).toEqual(['tutorial']);
  // A visit by itself stores nothing, so the tutorial opens again.
  expect(visit()).toEqual(['tutorial']);
  finishTutorial(screen, game());
  expect(visit()).toEqual(['changelog']);
  closeChangelog(screen);
  expect(kept.get('lastSeenChangelogVersion')).toBe(PRODUCT_VERSION);
  expect(visit()).toEqual([]);
  kept.set('lastSeenChangelogVersion', '0.1');
  expect(visit()).toEqual(['changelog']);
});
