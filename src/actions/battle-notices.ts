import { now } from '../platform/clock';
import type { GameStore } from '../state/game-store';
import type { BattleResult } from '../war/records';

const NOTIFICATIONS_KEPT = 20;

/** What the screen tells of battles, until the player has seen it. */
export function createBattleNoticeActions(store: GameStore) {
  function addBattleNotification(result: BattleResult): void {
    const timestamp = now();
    const id = `battle_${timestamp}_${Math.random().toString(36).slice(2, 11)}`;
    store.setBattleNotifications((list) => [...list, { id, result, timestamp }].slice(-NOTIFICATIONS_KEPT));
  }

  return {
    addBattleNotification,
    dismissBattleNotification: (id: string) =>
      store.setBattleNotifications((list) => list.filter((notification) => notification.id !== id)),
    dismissAllBattleNotifications: () => store.setBattleNotifications([]),
    setBattleResult: store.setBattleResult,
    setBattleNotifications: store.setBattleNotifications,
  };
}
