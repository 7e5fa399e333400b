// @vitest-environment happy-dom
import { expect, it } from 'vitest';
import { GameStoreContext } from '../../state/use-game-state';
import { eventually } from '../../testing/eventually';
import { game } from '../../testing/game';
import { change, draw } from '../../testing/page';
import { Modal } from '../kit/Modal';
import { Toasts } from './Toasts';

it('keeps a notice until the dialog over it has closed', async () => {
  const store = game();
  const page = (isReading: boolean) => (
    <GameStoreContext value={store}>
      <Toasts />
      <Modal isOpen={isReading} onClose={() => {}} />
    </GameStoreContext>
  );
  await draw(page(true));
  await change(() => store.unlockAchievement({ id: 'a', name: '初次建造', description: '', icon: 'Award' }));
  expect(document.body.textContent).not.toContain('初次建造');
  // Draws the same store again with only isOpen changed: the notice was unlocked while the dialog
  // was open and must have been kept until now.
  await draw(page(false));
  expect(document.body.textContent).toContain('初次建造');
});

it('leaves none behind when many achievements go together', async () => {
  const store = game();
  const ids = Array.from({ length: 30 }, (_, at) => `a${at}`);
  await draw(
    <GameStoreContext value={store}>
      <Toasts />
    </GameStoreContext>,
  );
  // As in the page: React draws when it finds the time, and timers run in between.
  const page = globalThis as { IS_REACT_ACT_ENVIRONMENT?: boolean };
  // The store is changed outside act from here on, and React would warn about that while the flag
  // is set. It is set again at the end for the shared environment.
  page.IS_REACT_ACT_ENVIRONMENT = false;
  for (const id of ids) store.unlockAchievement({ id, name: id, description: '', icon: 'Award' });
  // Waits for the last id, a29, so that dismissing begins only after the whole batch has reached
  // the page.
  await eventually(() => expect(document.body.textContent).toContain('a29'));
  // Notice number n goes after n milliseconds, each in a timer task of its own, so that a render
  // can fall between two dismissals instead of seeing them as one change.
  for (const [at, { id }] of store.getState().achievementNotifications.entries()) {
    setTimeout(() => store.dismissAchievementNotification(id), at);
  }
  await eventually(() => expect(document.body.textContent).not.toContain('成就解锁'));
  page.IS_REACT_ACT_ENVIRONMENT = true;
});
