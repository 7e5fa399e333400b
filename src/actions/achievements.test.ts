import { expect, it } from 'vitest';
import { ALL_EVENTS } from '../events/all-events';
import { triggerDiplomaticEvent } from '../runtime/event-queue';
import type { GameState } from '../state/game-state';
import { game } from '../testing/game';
import { ACHIEVEMENTS } from './achievement-table';
import { trackAchievements } from './achievement-tracker';

const unlockedBy = (fields: Partial<GameState>, income = 0): string[] => {
  const store = game(fields);
  trackAchievements(store, () => income);
  store.setDaysElapsed((day) => day + 1);
  return store.getState().unlockedAchievements.map(({ id }) => id);
};

it('lists eighty achievements with ids and texts of their own', () => {
  expect(new Set(ACHIEVEMENTS.map(({ id }) => id)).size).toBe(80);
  expect(new Set(ACHIEVEMENTS.map(({ description }) => description)).size).toBe(80);
});

it('gives a new country nothing, and a decade of rule its due', () => {
  expect(unlockedBy({ daysElapsed: 0 })).toEqual([]);
  expect(unlockedBy({ daysElapsed: 9 * 360 - 2 })).not.toContain('rule_decade');
  expect(unlockedBy({ daysElapsed: 9 * 360 - 1 })).toContain('rule_decade');
});

it('judges a battle by its losses and its odds', () => {
  const battle = {
    id: 'battle_1',
    victory: true,
    losses: { spearman: 5 },
    powerRatio: 1.6,
    attackerTotalUnits: 100,
  } as unknown as GameState['battleResult'];
  expect(unlockedBy({ battleResult: battle })).toContain('veni_vidi_vici');
  expect(unlockedBy({ battleResult: { ...battle, losses: { spearman: 60 } } as typeof battle })).toEqual(
    expect.arrayContaining(['costly_victory']),
  );
  expect(unlockedBy({ battleResult: { ...battle, victory: false } as typeof battle })).toEqual([]);
});

it('announces each achievement once, and remembers events beyond the history of a game', () => {
  const store = game({ population: 2500 });
  trackAchievements(store, () => 0);
  for (const { id } of ALL_EVENTS.slice(0, 10)) {
    const event = ALL_EVENTS.find((candidate) => candidate.id === id);
    store.setCurrentEvent(null);
    triggerDiplomaticEvent(store, event);
  }
  store.setEventHistory([]);
  for (let day = 0; day < 3; day += 1) store.setDaysElapsed((today) => today + 1);
  const names = store.getState().achievementNotifications.map(({ name }) => name);
  expect(names.filter((name) => name === '生齿日繁')).toHaveLength(1);
  expect(names).toContain('初涉世事');
});

it('tells in one line what a loaded country has long earned, and announces what comes after', () => {
  const store = game();
  trackAchievements(store, () => 0);
  const passDay = () => store.setDaysElapsed((today) => today + 1);
  const read = () => store.getState();
  const countLines = () => read().logs.filter((line) => line.includes('项成就')).length;
  passDay();

  store.replaceGame({ population: 2500, epoch: 3, daysElapsed: 4000, stability: 50 });
  passDay();
  expect(read().unlockedAchievements.map(({ id }) => id)).toEqual(expect.arrayContaining(['epoch_1', 'epoch_3']));
  expect([read().achievementNotifications, countLines()]).toEqual([[], 1]);

  store.setEpoch(4);
  passDay();
  expect(read().achievementNotifications.map(({ name }) => name)).toEqual(['星辰指引远帆']);
  store.replaceGame({ epoch: 4, daysElapsed: 4000 });
  passDay();
  expect([read().achievementNotifications.length, countLines()]).toEqual([1, 0]);
});
