/*
 * Gives the screen its actions on battle notices: adding goes through a game edit, dismissing goes
 * straight to the store's list.
 */
import { addBattleNotification } from '../runtime/battle-notices';
import { editGame } from '../runtime/game-edit';
import type { GameStore } from '../state/game-store';
import type { BattleResult } from '../war/records';

/** What the screen tells of battles, until the player has seen it. */
export function createBattleNoticeActions(store: GameStore) {
  return {
    addBattleNotification: (result: BattleResult) => addBattleNotification(editGame(store), result),
    // Filtering by an id that is no longer listed removes nothing, so dismissing twice does no
    // harm.
    dismissBattleNotification: (id: string) =>
      store.setBattleNotifications((list) => list.filter((notification) => notification.id !== id)),
    dismissAllBattleNotifications: () => store.setBattleNotifications([]),
    setBattleResult: store.setBattleResult,
    setBattleNotifications: store.setBattleNotifications,
  };
}
