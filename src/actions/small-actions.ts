/*
 * Small direct changes to the game that need no rules of their own: gathering by hand, disbanding
 * units, naming and paying officials, and keeping the list of battle reports. Each function checks
 * its input, then writes through the store's setters. Input that can't be used ends the call
 * before anything is written, logged or tracked.
 */
import type { PointerEvent } from 'react';
import * as analytics from '../platform/analytics';
import { now } from '../platform/clock';
import type { GameStore } from '../state/game-store';
import type { BattleResult } from '../war/records';
import { getUnitType } from '../war/units';

const NOTIFICATIONS_KEPT = 20;
const NAME_LENGTH = 30;

export function createSmallActions(store: GameStore) {
  function manualGather({ clientX: x, clientY: y }: Pick<PointerEvent, 'clientX' | 'clientY'>): void {
    analytics.trackManualGather(1);
    store.setClicks((clicks) => [...clicks, { id: now(), x, y, text: '+1', color: 'text-white' }]);
    store.setResources((stocks) => ({ ...stocks, food: (stocks.food ?? 0) + 1, wood: (stocks.wood ?? 0) + 1 }), {
      reason: 'manual_gather',
    });
  }

  function disbandUnit(unitId: string, count = 1): void {
    const held = store.getState().army[unitId] ?? 0;
    // At least one is asked for and no more than are held: with 3 held, a count of 0 disbands 1
    // and a count of 10 disbands 3.
    const number = Math.min(held, Math.max(1, count));
    // Put as a negation so that NaN stops here too; a count of NaN passes through both Math.max
    // and Math.min.
    if (!(number > 0)) return;
    store.setArmy((army) => ({ ...army, [unitId]: Math.max(0, (army[unitId] ?? 0) - number) }));
    const name = getUnitType(unitId)?.name ?? unitId;
    store.addLog(number === 1 ? `解散了 ${name}` : `解散了 ${number} 个 ${name}`);
    analytics.trackDisband(unitId, number);
  }

  function disbandAllUnits(unitId: string): void {
    const number = store.getState().army[unitId] ?? 0;
    if (!(number > 0)) return;
    analytics.trackDisbandAll(number);
    store.setArmy((army) => ({ ...army, [unitId]: 0 }));
    store.addLog(`解散了全部 ${number} 个 ${getUnitType(unitId)?.name ?? unitId}`);
  }

  function updateOfficialName(officialId: string, name: string): void {
    // Blanks are trimmed before the cut, so leading ones don't use up the 30 places. A name of
    // blanks alone ends up empty and the old name stays.
    const trimmed = typeof name === 'string' ? name.trim().slice(0, NAME_LENGTH) : '';
    if (!trimmed) return;
    store.setOfficials((officials) =>
      officials.map((official) => (official.id === officialId ? { ...official, name: trimmed } : official)),
    );
  }

  function updateOfficialSalary(officialId: string, salary: number): void {
    if (!officialId || !Number.isFinite(salary)) return;
    // Rounds down, so 12.9 is tracked and stored as 12.
    const whole = Math.floor(salary);
    analytics.trackOfficialSalary(whole);
    store.setOfficials((officials) =>
      officials.map((official) => (official.id === officialId ? { ...official, salary: whole } : official)),
    );
  }

  function addBattleNotification(result: BattleResult): void {
    const timestamp = now();
    // The random part tells apart two battles with the same timestamp; dismissing goes by id and
    // would otherwise remove both.
    const id = `battle_${timestamp}_${Math.random().toString(36).slice(2, 11)}`;
    // New reports go to the end, so the cut from the end drops the oldest: a 21st pushes out the
    // first.
    store.setBattleNotifications((list) => [...list, { id, result, timestamp }].slice(-NOTIFICATIONS_KEPT));
  }

  return {
    manualGather,
    disbandUnit,
    disbandAllUnits,
    updateOfficialName,
    updateOfficialSalary,
    addBattleNotification,
    dismissBattleNotification: (id: string) =>
      store.setBattleNotifications((list) => list.filter((notification) => notification.id !== id)),
    dismissAllBattleNotifications: () => store.setBattleNotifications([]),
    setBattleResult: store.setBattleResult,
    setBattleNotifications: store.setBattleNotifications,
  };
}
