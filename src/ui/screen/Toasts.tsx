/*
 * Stacks the passing notices at the top of the page: battles, a greeting and unlocked
 * achievements. Battles have a stack of their own, the rest go through NoticeStack. Each toast
 * there runs its own timer and calls onDismiss, as a press does, which removes it from its source,
 * the store or the local greeting. While a dialog covers the page nothing is drawn, and so no
 * toast's timer runs.
 */
import { Suspense, useEffect, useEffectEvent, useState } from 'react';
import { useGameStore, useGameValue } from '../../state/use-game-state';
import { Icon, type IconProps } from '../kit/Icon';
import { useIsPageCovered } from '../kit/overlay-stack';
import { Presence, useIsLeaving } from '../kit/presence';
import { classNames } from '../kit/styles';
import { loadPart } from './load-part';
import { readGreeting } from './session-summary';

export const ACHIEVEMENT_TOAST_MS = 2500;
const GREETING_MS = 6000;

const BattleNotificationStack = loadPart(
  async () => (await import('./BattleNotificationStack')).BattleNotificationStack,
);

/** Short notices that go by themselves, one below the other at the top. What they don't cover themselves can be pressed. */
export function Toasts() {
  // Reduced to a boolean, so further battles don't change the value. The stack is rendered only
  // while there is something to show.
  const hasBattles = useGameValue((game) => game.battleNotifications.length > 0);
  // Under a dialog nobody would see them: their time begins when it has closed.
  const isCovered = useIsPageCovered();
  return (
    // An old country unlocks dozens on its first day here. Those that have no room in half of the page wrap out of
    // sight, for each takes the column's whole width, and come as others go.
    <div className="layer-notice pointer-events-none fixed top-16 left-1/2 flex h-[50dvh] min-h-52 w-[min(28rem,100%)] -translate-x-1/2 flex-col flex-wrap gap-y-2 overflow-hidden *:w-full *:shrink-0">
      <Suspense>{hasBattles && !isCovered && <BattleNotificationStack />}</Suspense>
      <NoticeStack isCovered={isCovered} />
    </div>
  );
}

/**
 * Calls back once, ms after mounting. The effect event always sees the latest callback, so it
 * needn't be a dependency: a new onDismiss on each render doesn't restart the clock, and a toast
 * drawn again after 2000ms still goes at 2500. Unmounting clears the timer.
 */
function useTimeout(callback: () => void, ms: number): void {
  const run = useEffectEvent(callback);
  useEffect(() => {
    const timer = setTimeout(run, ms);
    return () => clearTimeout(timer);
  }, [ms]);
}

function NoticeStack({ isCovered }: { isCovered: boolean }) {
  const { dismissAchievementNotification } = useGameStore();
  const notices = useGameValue((game) => game.achievementNotifications);
  // Kept here and not in Greeting, because this component stays mounted while covered. A greeting
  // not yet dismissed therefore comes back afterwards with its full time.
  const [greeting, setGreeting] = useState(readGreeting);
  // Must come after the hooks, which React needs in the same order on each render. Returning null
  // unmounts the toasts and so stops their timers.
  if (isCovered) return null;
  return (
    <Presence leaveMs={200}>
      {greeting && <Greeting key="greeting" text={greeting} onDismiss={() => setGreeting(null)} />}
      {notices.map(({ id, icon, name, description }) => (
        <AchievementUnlockedToast
          key={id}
          icon={icon || 'Award'}
          name={name}
          description={description}
          onDismiss={() => dismissAchievementNotification(id)}
        />
      ))}
    </Presence>
  );
}

interface AchievementUnlockedToastProps {
  icon: IconProps['name'];
  name: string;
  description: string | undefined;
  onDismiss(): void;
}

/**
 * Presence keeps a dismissed toast for 200ms to play its exit. Meanwhile useIsLeaving turns off
 * the pointer, so it can't be pressed again. The hook stands within the class list but still runs
 * on every render.
 */
function AchievementUnlockedToast({ icon, name, description, onDismiss }: AchievementUnlockedToastProps) {
  useTimeout(onDismiss, ACHIEVEMENT_TOAST_MS);
  return (
    <div className="flex justify-center">
      <button
        type="button"
        onClick={onDismiss}
        className={classNames(
          'glass-solid flex w-72 cursor-pointer items-center gap-3 rounded-xl border border-gold/60 p-3 text-left shadow-dialog',
          useIsLeaving() ? 'pointer-events-none animate-view-leave' : 'pointer-events-auto animate-drop',
        )}
      >
        <Icon name={icon} size={28} className="shrink-0 text-gold-bright" />
        <span className="min-w-0">
          <span className="block text-2xs text-gold">成就解锁</span>
          <span className="block font-display font-semibold text-gold-bright">{name}</span>
          <span className="block text-xs text-parchment">{description}</span>
        </span>
      </button>
    </div>
  );
}

/**
 * The container lets presses through to the page, and only the button itself takes them back with
 * pointer-events-auto.
 */
function Greeting({ text, onDismiss }: { text: string; onDismiss(): void }) {
  useTimeout(onDismiss, GREETING_MS);
  return (
    <div className="flex justify-center px-2">
      <button
        type="button"
        onClick={onDismiss}
        className="glass-solid pointer-events-auto animate-appear cursor-pointer rounded-xl border border-gold/50 px-4 py-2 text-sm text-parchment shadow-dialog"
      >
        {text}
      </button>
    </div>
  );
}
