import { useEffect } from 'react';
import { setCrashListener } from '../../app/crash-diagnostics';
import { TELEMETRY_BASE_URL } from '../../app/deployment';
import { keepPulsesInStep } from '../../app/endless-animations';
import { reportLastSession } from '../../app/previous-session';
import { EPOCH_KEYS, reportCritical, setAnalyticsDimensions, trackEpochStart } from '../../platform/analytics';
import { loadLater } from '../../platform/load-ahead';
import { getBundleUpdater } from '../../platform/native';
import { whenPageIsLeft } from '../../platform/page-leaving';
import type { GameStore } from '../../state/game-store';
import { useGameStore } from '../../state/use-game-state';
import { greetPlayer } from '../guide/first-visit';
import { useQuestions } from '../kit/dialogs';
import { DIALOGS } from './dialogs';
import { holdTimeForDialogs } from './hold-time';
import { useScreen } from './screen-state';
import { writeSessionSummary } from './session-summary';

const loadCountrySteps = loadLater(() => import('./country-steps'));

const isTyping = (target: EventTarget | null): boolean =>
  target instanceof HTMLElement &&
  (target.isContentEditable || target.matches('textarea, input:not([type=range], [type=checkbox])'));

/** Starts what has to be loaded first; the returned function ends it, or keeps it from starting. */
function startLater(load: () => Promise<(() => void) | undefined>): () => void {
  let stop: (() => void) | undefined;
  let isGone = false;
  void load().then((started) => {
    stop = started;
    if (isGone) stop?.();
  });
  return () => {
    isGone = true;
    stop?.();
  };
}

/**
 * A new country stands still before its first day, while the player is shown around: there is nothing to follow yet,
 * unless he declares a war at once.
 */
const untilSomethingHappens = (store: GameStore): Promise<void> =>
  new Promise((resolve) => {
    const check = () => {
      const { daysElapsed, activeFronts } = store.getState();
      if (daysElapsed === 0 && activeFronts.length === 0) return;
      stop();
      resolve();
    };
    const stop = store.subscribe(check);
    check();
  });

/** What the screen does besides being drawn. None of it draws anything anew. */
export function useScreenSteps(): void {
  const store = useGameStore();
  const screen = useScreen();
  const { values } = screen;

  useEffect(() => {
    setCrashListener(({ type, message }) => reportCritical(`[CrashReporter] ${type}: ${message}`.slice(0, 256)));
    const stopTelemetry = startLater(async () => {
      // Only a page whose publisher has named a server loads more than this line.
      const telemetry = TELEMETRY_BASE_URL ? await import('../../app/telemetry/game-telemetry') : undefined;
      const stop = telemetry?.startGameTelemetry(store);
      const { difficulty, epoch } = store.getState();
      setAnalyticsDimensions({
        difficulty: difficulty || 'easy',
        scenario: 'freeplay',
        epoch: EPOCH_KEYS[epoch] ?? EPOCH_KEYS[0],
      });
      trackEpochStart(epoch);
      reportLastSession();
      return stop;
    });
    return () => {
      stopTelemetry();
      setCrashListener(undefined);
    };
  }, [store]);

  useEffect(() => {
    const updater = getBundleUpdater();
    if (!updater) return;
    return startLater(async () => (await import('../../app/updates/updater')).startUpdates(updater));
  }, []);

  useEffect(keepPulsesInStep, []);

  useEffect(() => greetPlayer(screen), [screen]);

  // The player is shown around a country at rest; whoever wants to see days pass meanwhile can let them.
  useEffect(
    () => holdTimeForDialogs(store, [values], () => values.getState().panels.includes('tutorial'), true),
    [store, values],
  );

  useEffect(
    () =>
      holdTimeForDialogs(store, [values, useQuestions], (game) => {
        const { panels } = values.getState();
        return (
          useQuestions.getState().length > 0 ||
          DIALOGS.some(
            (dialog) => dialog.stopsTime && ('panel' in dialog ? panels.includes(dialog.panel) : dialog.isOpen(game)),
          )
        );
      }),
    [store, values],
  );

  useEffect(
    () =>
      startLater(async () => {
        await untilSomethingHappens(store);
        return (await loadCountrySteps()).startCountrySteps(store, screen);
      }),
    [store, screen],
  );

  useEffect(() => {
    // The space bar belongs to the game, whatever has the focus: buttons are pressed with Enter.
    const onKeyDown = (event: KeyboardEvent) => {
      if (event.code !== 'Space' || isTyping(event.target)) return;
      event.preventDefault();
      if (event.repeat) return;
      // A clicked button would light up now, and some browsers would press it once the key is let go.
      if (event.target instanceof HTMLElement) event.target.blur();
      store.setIsPaused((paused) => !paused);
    };
    document.addEventListener('keydown', onKeyDown);
    return () => document.removeEventListener('keydown', onKeyDown);
  }, [store]);

  useEffect(() => whenPageIsLeft(() => writeSessionSummary(store.getState())), [store]);
}
