/*
 * Checks the store from outside: each test makes its own store, calls its methods and reads the
 * result from `getState`. Many expected figures rest on the defaults in `fields.ts`, such as 5
 * people and 600 silver, so a change there shifts them.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { device } from '../testing/device';
import { createGameStore } from './game-store';

// Runs even when a test fails halfway, so fake timers cannot leak into the tests after it.
afterEach(() => vi.useRealTimers());

describe('changing fields', () => {
  it('works on the newest value, so that two clicks before a redraw both count', () => {
    const store = createGameStore();
    store.setPopulation((people) => people + 1);
    store.setPopulation((people) => people + 1);
    // 5 + 1 + 1; an updater that was handed a stale 5 the second time would end at 6.
    expect(store.getState().population).toBe(7);
  });

  it('tells nobody about a change that changes nothing', () => {
    const store = createGameStore();
    const listener = vi.fn();
    store.subscribe(listener);
    const before = store.getState();
    // Three ways to change nothing: an equal value, an updater that returns what it got, and a
    // batch of values equal to the defaults.
    store.setPopulation(5);
    store.setLogs((logs) => logs);
    store.set({ epoch: 0, stability: 50 });
    expect(store.getState()).toBe(before);
    expect(listener).not.toHaveBeenCalled();
  });

  // `typeof` calls null and an empty array objects too, so a check by `typeof` alone would let
  // both through.
  it.each([undefined, null, 7, 'silver', []])('keeps stocks and wealth when the result is %j', (result) => {
    const store = createGameStore();
    const { resources, classWealth } = store.getState();
    store.setResources(() => result as never);
    store.setClassWealth(() => result as never);
    expect(store.getState()).toMatchObject({ resources, classWealth });
  });

  it('books what happened to the treasury, and the newest 300 changes of it', () => {
    const store = createGameStore();
    store.setResources((stocks) => ({ ...stocks, silver: 480 }), { reason: 'build_purchase', meta: { id: 'farm' } });
    expect(store.getState().treasuryChangeLog).toMatchObject([
      { amount: -120, before: 600, after: 480, day: 0, reason: 'build_purchase', meta: { id: 'farm' } },
    ]);
    // With the purchase above this makes 350 changes. The oldest 50 go, namely 480 and 1 to 49, so
    // the log starts at 50.
    for (let silver = 1; silver <= 349; silver += 1) store.setResources((stocks) => ({ ...stocks, silver }));
    const log = store.getState().treasuryChangeLog;
    expect([log.length, log[0]?.after, log.at(-1)?.after]).toEqual([300, 50, 349]);
  });
});

describe('the game log', () => {
  it('keeps its newest 64 lines', () => {
    const store = createGameStore();
    for (let day = 0; day < 80; day += 1) store.addLog(`day ${day}`);
    expect(store.getState().logs).toHaveLength(64);
    expect(store.getState().logs.slice(0, 2)).toEqual(['day 79', 'day 78']);
  });
});

describe('the saving indicator', () => {
  it('stays on for a second after the last save', () => {
    vi.useFakeTimers();
    const store = createGameStore();
    store.markSaving();
    vi.advanceTimersByTime(600);
    // Restarts the second at 600 ms. The first call alone would have ended at 1000, but the check
    // below stands at 1599 and the light goes out at 1600.
    store.markSaving();
    vi.advanceTimersByTime(999);
    expect(store.getState().isSaving).toBe(true);
    vi.advanceTimersByTime(1);
    expect(store.getState().isSaving).toBe(false);
  });
});

describe('another country', () => {
  it('takes nothing over from the one before it, and leaves the device its own', () => {
    device();
    const store = createGameStore();
    store.unlockAchievement({ id: 'first_farm', name: '', description: '', icon: '' });
    store.set({ lastBattleDay: 900, battleNotifications: [], daysElapsed: 900, taxShock: { peasant: 3 } });
    store.setResources((stocks) => ({ ...stocks, silver: 1 }));
    store.pendingActions.buildingDeltas.farm = 2;
    const { loadCount } = store;

    store.replaceGame({ daysElapsed: 12 });

    expect(store.loadCount).toBe(loadCount + 1);
    expect(store.pendingActions).toEqual({ buildingDeltas: {}, resourceDeltas: {} });
    expect(store.getState()).toMatchObject({ daysElapsed: 12, lastBattleDay: -999, taxShock: {} });
    expect(store.getState().resources.silver).toBe(600);
    // The drop from 600 to 1 is still booked, as the log has the life "keep", and the new game's
    // return to 600 adds no entry.
    expect(store.getState().treasuryChangeLog).toHaveLength(1);
    expect(store.getState().unlockedAchievements).toHaveLength(1);
  });
});
