/*
 * Runs several game stores over one simulated device, the way several tabs share one browser. A
 * store created later shows what really reached the storage, while `getState` on an older one
 * shows what that page believes. The cases cover merging between pages and a storage that refuses
 * to write.
 */
import { expect, it } from 'vitest';
import { device } from '../testing/device';
import { createGameStore } from './game-store';

const achievement = (id: string) => ({ id, name: id, description: '', icon: '' });

it('adds to what other tabs have stored since', () => {
  device();
  const [one, other] = [createGameStore(), createGameStore()];
  one.unlockAchievement(achievement('farm'));
  one.incrementAchievementProgress('raids', 3);
  other.unlockAchievement(achievement('mine'));
  // This page has no raids of its own yet, so it starts from the stored 3 and writes 4. Counting
  // from its own state would store 1.
  other.incrementAchievementProgress('raids');
  other.incrementAchievementProgress('wins');
  // It was told of in the other tab.
  one.unlockAchievement(achievement('mine'));
  // The one notice is that of the farm; the mine was found in storage and only joined the list.
  expect(one.getState().achievementNotifications).toHaveLength(1);
  const { unlockedAchievements, achievementProgress } = createGameStore().getState();
  expect(unlockedAchievements.map(({ id }) => id)).toEqual(['farm', 'mine']);
  expect(achievementProgress).toEqual({ raids: 4, wins: 1 });
});

it('keeps on the page what a full device refuses, and stores it as soon as there is room', () => {
  device({}, 20);
  const store = createGameStore();
  // Nothing gets stored, so each call reads an empty record, and the page's own count carries it
  // from 1 to 2 to 3.
  for (let i = 0; i < 3; i += 1) store.incrementAchievementProgress('a_long_name_for_raids');
  expect(store.getState().achievementProgress).toEqual({ a_long_name_for_raids: 3 });
  device();
  // The new device starts empty; the page's 3 is merged in before 1 is added, so 4 is written.
  store.incrementAchievementProgress('a_long_name_for_raids');
  expect(createGameStore().getState().achievementProgress).toEqual({ a_long_name_for_raids: 4 });
});
