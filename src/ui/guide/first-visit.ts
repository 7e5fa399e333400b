import { PRODUCT_VERSION } from '../../platform/product';
import { readStored, removeStored, writeStored } from '../../platform/storage';
import type { GameStore } from '../../state/game-store';
import type { Screen } from '../screen/screen-state';

const TUTORIAL_KEY = 'tutorial_completed';
const CHANGES_KEY = 'lastSeenChangelogVersion';

/** When the page has loaded: a new player is shown around, one who has been sees once what each version brings. */
export function greetPlayer(screen: Screen): void {
  const shownAround = readStored(TUTORIAL_KEY);
  if (shownAround !== 'true') screen.open('tutorial');
  if (shownAround && readStored(CHANGES_KEY) !== PRODUCT_VERSION) screen.open('changelog');
}

export function closeChangelog(screen: Screen): void {
  writeStored(CHANGES_KEY, PRODUCT_VERSION);
  screen.close('changelog');
}

export function finishTutorial(screen: Screen, store: GameStore): void {
  writeStored(TUTORIAL_KEY, 'true');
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
