import { afterEach, expect, it } from 'vitest';
import { replaceKeyValueStore } from '../../platform/storage';
import { game } from '../../testing/game';
import type { Screen } from '../screen/screen-state';
import { finishTutorial, greetPlayer } from './first-visit';

afterEach(() => replaceKeyValueStore(undefined));

it.each([
  ['who has just learnt the game', {}, []],
  ['who played an older version', { tutorial_completed: 'true', lastSeenChangelogVersion: '0.1' }, ['changelog']],
])('shows what is new to nobody but a player of before: %s', (_, stored: Record<string, string>, greeting) => {
  const kept = new Map(Object.entries(stored));
  replaceKeyValueStore({
    getItem: (key) => kept.get(key) ?? null,
    setItem: (key, value) => void kept.set(key, value),
    removeItem: (key) => void kept.delete(key),
  });
  const opened: string[] = [];
  const screen = { open: (id: string) => void opened.push(id), close: () => {} } as unknown as Screen;
  const store = game();
  finishTutorial(screen, store);
  greetPlayer(screen, store);
  expect(opened).toEqual(greeting);
});
