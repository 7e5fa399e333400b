/*
 * Runs the tracker on prepared games and reads back what was unlocked or announced. Each test
 * subscribes the tracker first and then changes the day, because the tracker judges changes and
 * not the state it starts with.
 */
import { expect, it } from 'vitest';
import { ALL_EVENTS } from '../events/all-events';
import { triggerDiplomaticEvent } from '../runtime/event-queue';
import type { GameState } from '../state/game-state';
import { game } from '../testing/game';
import { createCorps } from '../war/corps';
import { ACHIEVEMENTS } from './achievement-table';
import { trackAchievements } from './achievement-tracker';

/**
 * The fields describe the country one day before it is judged, so ages passed in must be a day
 * short.
 */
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
  // After the added day this country is at day 3239, in year 9; the next line reaches 3240, the
  // first day of year 10.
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
  // 5 lost of 100 is 5 percent at odds of 1.6; the 60 lost below are over half. The last case
  // keeps those good figures and shows that without victory they earn nothing.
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
  // With the history emptied, the ten events can only be counted from the achievement progress.
  store.setEventHistory([]);
  // The population condition holds on all three days, yet must give one notification.
  for (let day = 0; day < 3; day += 1) store.setDaysElapsed((today) => today + 1);
  const names = store.getState().achievementNotifications.map(({ name }) => name);
  expect(names.filter((name) => name === '生齿日繁')).toHaveLength(1);
  expect(names).toContain('初涉世事');
});

it('announces what a loaded country has long earned, in the order of the table', () => {
  const store = game();
  trackAchievements(store, () => 0);
  store.replaceGame({ population: 2500, epoch: 3, daysElapsed: 4000, stability: 50 });
  // The load itself must unlock nothing; the day that follows does.
  expect(store.getState().unlockedAchievements).toEqual([]);
  store.setDaysElapsed((today) => today + 1);
  const names = store.getState().achievementNotifications.map(({ name }) => name);
  const { length } = names;
  expect(length).toBeGreaterThan(4);
  // Filtering the table by the announced names keeps the table's order, so equality proves the
  // order of the notices.
  expect(names).toEqual(ACHIEVEMENTS.map(({ name }) => name).filter((name) => names.includes(name)));
  expect(names).toContain('城堡与誓言');
});

it('counts the reserve as the army, without the corps', () => {
  const corps = { ...createCorps(), units: { militia: 300 } };
  // Counted together these would be 450 militia, well over 200; the reserve alone has 150.
  expect(unlockedBy({ army: { militia: 150 }, militaryCorps: [corps] })).not.toContain('army_200');
  expect(unlockedBy({ army: { militia: 200 } })).toContain('army_200');
});
