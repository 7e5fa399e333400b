/*
 * Shows the oldest battle notification as a toast, with the number of those waiting behind it. The
 * list lives in the game state; viewing, closing or running out removes the shown entry there, and
 * the next drawing brings up the one after it. The toast is keyed by the notification's id, so
 * each new one starts with a full countdown and isn't held. The countdown is the CSS animation of
 * the strip at its lower edge, not a timer.
 */
import { useState } from 'react';
import { useGameActions } from '../../actions/use-game-actions';
import { useGameStore, useGameValue } from '../../state/use-game-state';
import type { BattleNotification } from '../../war/records';
import { Badge } from '../kit/Badge';
import { Button } from '../kit/Button';
import { Icon } from '../kit/Icon';
import { IconButton } from '../kit/IconButton';
import { classNames } from '../kit/styles';
import { describeBattle } from './battle-notice';

/**
 * The duration of the strip's animation. Time spent with the pointer on the toast comes on top.
 */
export const BATTLE_NOTIFICATION_DISMISS_MS = 5000;

/** Battles that have ended, one at a time and the oldest first. */
export function BattleNotificationStack() {
  const store = useGameStore();
  const notifications = useGameValue((game) => game.battleNotifications);
  const { dismissBattleNotification, dismissAllBattleNotifications } = useGameActions();
  // The first entry is the one shown. With three in the list, the line above the toast says 2 are
  // waiting, while the button to close all says 3, as it counts the shown one too.
  const [shown, ...waiting] = notifications;
  if (!shown) return null;

  // Hands the result to the store and then removes the notification, so a battle that has been
  // viewed doesn't come up again. Both calls use the entry of this drawing, even if the list has
  // changed since.
  const view = () => {
    store.setBattleResult(shown.result);
    dismissBattleNotification(shown.id);
  };
  return (
    <div className="flex flex-col items-center gap-2 px-2">
      {waiting.length > 0 && (
        <p className="glass-solid rounded-full px-3 py-1 text-xs text-caption shadow-card">
          还有 {waiting.length} 条通知等待显示
        </p>
      )}
      <BattleNotificationToast
        key={shown.id}
        notification={shown}
        onView={view}
        onDismiss={() => dismissBattleNotification(shown.id)}
      />
      {waiting.length > 0 && (
        <div className="glass-solid pointer-events-auto rounded-lg shadow-card">
          <Button size="xs" variant="secondary" onClick={dismissAllBattleNotifications}>
            全部关闭 ({notifications.length})
          </Button>
        </div>
      )}
    </div>
  );
}

interface BattleNotificationToastProps {
  notification: BattleNotification;
  /**
   * Called by the large button and by the eye.
   */
  onView(): void;
  /**
   * Called by the cross and when the strip has run out, so it must suit both a click and the
   * passing of time.
   */
  onDismiss(): void;
}

/**
 * The end of the strip's animation dismisses the notice, so the strip must stay animated for that
 * to happen. The listener sits on the strip itself: animation events travel outwards, and one from
 * the surrounding box doesn't end the notice early. The score appears only for battles that aren't
 * raids and have a finite score.
 */
function BattleNotificationToast({ notification: { result }, onView, onDismiss }: BattleNotificationToastProps) {
  const { headline, text, icon } = describeBattle(result);
  // Pauses the animation rather than restarting it: held after 2 s, the notice has 3 s left once
  // the pointer leaves.
  const [isHeld, setIsHeld] = useState(false);
  return (
    <div
      role="status"
      onPointerEnter={() => setIsHeld(true)}
      onPointerLeave={() => setIsHeld(false)}
      className={classNames(
        'glass-solid pointer-events-auto relative flex w-full animate-drop items-center gap-1 overflow-hidden rounded-xl border pr-1 shadow-dialog transition hover:scale-102',
        result.victory ? 'border-gain/50' : 'border-loss/50',
      )}
    >
      <button
        type="button"
        onClick={onView}
        className="flex min-w-0 flex-1 cursor-pointer items-center gap-3 p-3 text-left"
      >
        <Icon name={icon} size={24} className={classNames('shrink-0', result.victory ? 'text-gain' : 'text-loss')} />
        <span className="min-w-0 flex-1">
          <span className="flex items-center gap-2 font-semibold text-white">
            {headline}
            {!result.isRaid && Number.isFinite(result.score) && <Badge>评分 {Math.round(result.score)}</Badge>}
          </span>
          <span className="block truncate text-xs text-parchment">{text}</span>
        </span>
      </button>
      <IconButton icon="Eye" label="查看详情" size={18} onClick={onView} />
      <IconButton icon="X" label="关闭" size={18} onClick={onDismiss} />
      {/* Runs out while nobody holds the notice. */}
      <span
        onAnimationEnd={onDismiss}
        className={classNames(
          'absolute inset-x-0 bottom-0 h-0.5 origin-left animate-run-out',
          result.victory ? 'bg-gain' : 'bg-loss',
        )}
        style={{
          animationDuration: `${BATTLE_NOTIFICATION_DISMISS_MS}ms`,
          animationPlayState: isHeld ? 'paused' : 'running',
        }}
      />
    </div>
  );
}
