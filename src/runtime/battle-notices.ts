import { now } from '../platform/clock';
import type { BattleResult } from '../war/records';
import type { GameEdit } from './game-edit';

const NOTIFICATIONS_KEPT = 20;

/** Tells the player of a battle; he may look at the newest ones until he puts them away. */
export function addBattleNotification(edit: GameEdit, result: BattleResult): void {
  const timestamp = now();
  const id = `battle_${timestamp}_${Math.random().toString(36).slice(2, 11)}`;
  const notifications = [...edit.game.battleNotifications, { id, result, timestamp }];
  edit.set({ battleNotifications: notifications.slice(-NOTIFICATIONS_KEPT) });
}
