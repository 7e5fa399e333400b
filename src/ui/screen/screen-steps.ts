import { useEffect } from 'react';
import { useGameStore } from '../../state/use-game-state';
import { DIALOGS } from './dialogs';
import { startEventDraws } from './event-draw';
import { holdTimeForDialogs } from './hold-time';
import { useScreen } from './screen-state';
import { writeSessionSummary } from './session-summary';
import { followWars, repairCorpsLinks } from './war-follow-up';

const isTyping = (target: EventTarget | null): boolean =>
  target instanceof HTMLElement &&
  (target.isContentEditable || target.matches('textarea, select, input:not([type=range], [type=checkbox])'));

/** What the screen does besides being drawn. None of it draws anything anew. */
export function useScreenSteps(): void {
  const store = useGameStore();
  const screen = useScreen();
  const { values } = screen;

  useEffect(
    () =>
      holdTimeForDialogs(store, values, (game) => {
        const { panels } = values.getState();
        return DIALOGS.some(
          (dialog) => dialog.stopsTime && ('panel' in dialog ? panels.includes(dialog.panel) : dialog.isOpen(game)),
        );
      }),
    [store, values],
  );

  useEffect(() => startEventDraws(store), [store]);
  useEffect(() => followWars(store, screen), [store, screen]);
  useEffect(
    () =>
      store.subscribe((now, before) => {
        if (now.generals !== before.generals || now.militaryCorps !== before.militaryCorps) repairCorpsLinks(store);
      }),
    [store],
  );

  useEffect(() => {
    const onKeyDown = (event: KeyboardEvent) => {
      if (event.code !== 'Space' || event.repeat || isTyping(event.target)) return;
      // Neither the page scrolls nor the focused button is pressed.
      event.preventDefault();
      store.setIsPaused((paused) => !paused);
    };
    document.addEventListener('keydown', onKeyDown);
    return () => document.removeEventListener('keydown', onKeyDown);
  }, [store]);

  useEffect(() => {
    const leave = () => writeSessionSummary(store.getState());
    const onVisibilityChange = () => {
      if (document.hidden) leave();
    };
    document.addEventListener('visibilitychange', onVisibilityChange);
    window.addEventListener('pagehide', leave);
    return () => {
      document.removeEventListener('visibilitychange', onVisibilityChange);
      window.removeEventListener('pagehide', leave);
    };
  }, [store]);
}
