import { useEffect } from 'react';
import { setCrashListener } from '../../app/crash-diagnostics';
import { reportLastSession } from '../../app/previous-session';
import { reportCritical, trackEpochStart } from '../../platform/analytics';
import { useGameStore } from '../../state/use-game-state';
import { greetPlayer } from '../guide/first-visit';
import { DIALOGS } from './dialogs';
import { holdTimeForDialogs } from './hold-time';
import { useScreen } from './screen-state';
import { writeSessionSummary } from './session-summary';

const isTyping = (target: EventTarget | null): boolean =>
  target instanceof HTMLElement &&
  (target.isContentEditable || target.matches('textarea, select, input:not([type=range], [type=checkbox])'));

/** What the screen does besides being drawn. None of it draws anything anew. */
export function useScreenSteps(): void {
  const store = useGameStore();
  const screen = useScreen();
  const { values } = screen;

  useEffect(() => {
    trackEpochStart(store.getState().epoch);
    setCrashListener(({ type, message }) => reportCritical(`[CrashReporter] ${type}: ${message}`.slice(0, 256)));
    reportLastSession();
    return () => setCrashListener(undefined);
  }, [store]);

  useEffect(() => greetPlayer(screen, store), [screen, store]);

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

  useEffect(() => {
    let stop: (() => void) | undefined;
    let isGone = false;
    void import('./country-steps').then(({ startCountrySteps }) => {
      if (!isGone) stop = startCountrySteps(store, screen);
    });
    return () => {
      isGone = true;
      stop?.();
    };
  }, [store, screen]);

  useEffect(() => {
    // Who has gone to a button with the keyboard presses it with the space bar; after a click it is the game's.
    let isOnButton = false;
    const onFocus = ({ target }: FocusEvent) => {
      isOnButton = target instanceof HTMLElement && target.matches('button:focus-visible, summary:focus-visible');
    };
    const onKeyDown = (event: KeyboardEvent) => {
      if (event.code !== 'Space' || isTyping(event.target) || isOnButton) return;
      event.preventDefault();
      if (event.repeat) return;
      if (event.target instanceof HTMLElement) event.target.blur();
      store.setIsPaused((paused) => !paused);
    };
    document.addEventListener('focusin', onFocus);
    document.addEventListener('keydown', onKeyDown);
    return () => {
      document.removeEventListener('focusin', onFocus);
      document.removeEventListener('keydown', onKeyDown);
    };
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
