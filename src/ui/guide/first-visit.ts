import { PRODUCT_VERSION } from '../../platform/product';
import { readStored, removeStored, writeStored } from '../../platform/storage';
import type { GameStore } from '../../state/game-store';
import type { Screen } from '../screen/screen-state';

const TUTORIAL_KEY = 'tutorial_completed';
const CHANGES_KEY = 'lastSeenChangelogVersion';

/** A new player is shown around; one who knows the game sees once what a new version brings. Returns how to call it off. */
export function greetPlayer(screen: Screen, store: GameStore): () => void {
  if (readStored(TUTORIAL_KEY) === 'true') {
    if (readStored(CHANGES_KEY) !== PRODUCT_VERSION) screen.open('changelog');
    return () => {};
  }
  // Before the first day is over nobody has a home or a job yet: there is nothing to show.
  const stop = store.subscribe(({ daysElapsed }) => {
    if (daysElapsed === 0) return;
    stop();
    screen.open('tutorial');
  });
  return stop;
}

export function closeChangelog(screen: Screen): void {
  writeStored(CHANGES_KEY, PRODUCT_VERSION);
  screen.close('changelog');
}

export function finishTutorial(screen: Screen, store: GameStore): void {
  writeStored(TUTORIAL_KEY, 'true');
  // To a newcomer everything is new.
  if (readStored(CHANGES_KEY) === null) writeStored(CHANGES_KEY, PRODUCT_VERSION);
  store.addLog('🎓 交互式新手教程完成！祝你建立伟大的文明！');
  screen.close('tutorial');
}

export function restartTutorial(screen: Screen, store: GameStore): void {
  removeStored(TUTORIAL_KEY);
  store.addLog('📖 重新打开交互式教程');
  // One that is open must go first, to begin again at its first step.
  screen.close('tutorial');
  setTimeout(() => screen.open('tutorial'));
}
