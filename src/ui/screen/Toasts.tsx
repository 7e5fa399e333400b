import { AnimatePresence, motion } from 'motion/react';
import { Suspense, useEffect, useEffectEvent, useState } from 'react';
import type { AchievementToast } from '../../state/game-state';
import { useGameStore, useGameValue } from '../../state/use-game-state';
import { Icon } from '../kit/Icon';
import { loadPart } from './load-part';
import { readGreeting } from './session-summary';

export const ACHIEVEMENT_TOAST_MS = 2500;
const GREETING_MS = 6000;

const BattleNotificationStack = loadPart(
  async () => (await import('./BattleNotificationStack')).BattleNotificationStack,
);

/** Short notices over the page that go by themselves. */
export function Toasts() {
  const hasBattles = useGameValue((game) => game.battleNotifications.length > 0);
  return (
    <>
      <Suspense>{hasBattles && <BattleNotificationStack />}</Suspense>
      <AchievementToastStack />
      <WelcomeBackToast />
    </>
  );
}

function useTimeout(callback: () => void, ms: number): void {
  const run = useEffectEvent(callback);
  useEffect(() => {
    const timer = setTimeout(run, ms);
    return () => clearTimeout(timer);
  }, [ms]);
}

function AchievementToastStack() {
  const { dismissAchievementNotification } = useGameStore();
  const notices = useGameValue((game) => game.achievementNotifications);
  return (
    <div className="layer-popover pointer-events-none fixed inset-x-0 top-16 flex flex-col items-center gap-2 max-md:top-28">
      <AnimatePresence>
        {notices.map((notice) => (
          <AchievementUnlockedToast
            key={notice.id}
            notice={notice}
            onDismiss={() => dismissAchievementNotification(notice.id)}
          />
        ))}
      </AnimatePresence>
    </div>
  );
}

function AchievementUnlockedToast({ notice, onDismiss }: { notice: AchievementToast; onDismiss(): void }) {
  useTimeout(onDismiss, ACHIEVEMENT_TOAST_MS);
  return (
    <motion.button
      type="button"
      onClick={onDismiss}
      initial={{ opacity: 0, y: -12 }}
      animate={{ opacity: 1, y: 0 }}
      exit={{ opacity: 0, y: -12 }}
      className="glass-solid pointer-events-auto flex w-72 cursor-pointer items-center gap-3 rounded-xl border border-gold/60 p-3 text-left shadow-dialog"
    >
      <Icon name={notice.icon || 'Award'} size={28} className="shrink-0 text-gold-bright" />
      <span className="min-w-0">
        <span className="block text-2xs text-gold">成就解锁</span>
        <span className="block font-display font-semibold text-gold-bright">{notice.name}</span>
        <span className="block text-xs text-parchment">{notice.description}</span>
      </span>
    </motion.button>
  );
}

function WelcomeBackToast() {
  const [greeting, setGreeting] = useState(readGreeting);
  useTimeout(() => setGreeting(null), GREETING_MS);
  if (!greeting) return null;
  return (
    <button
      type="button"
      onClick={() => setGreeting(null)}
      className="glass-solid layer-urgent fixed top-16 left-1/2 w-max max-w-[calc(100%-1.5rem)] -translate-x-1/2 animate-appear cursor-pointer rounded-full border border-gold/50 px-4 py-2 text-sm text-parchment shadow-dialog max-md:top-28"
    >
      {greeting}
    </button>
  );
}
