/*
 * Connects the game to the telemetry client. Design events are filtered and joined with the state
 * of the country at that moment, while resources and errors go to their queues unfiltered.
 * Uncaught errors and rejections of the page are turned into critical reports. A store
 * subscription watches the difficulty and passes it on by a delayed heartbeat.
 */
import { EPOCH_KEYS, reportCritical, setAnalyticsService } from '../../platform/analytics';
import type { GameState } from '../../state/game-state';
import type { GameStore } from '../../state/game-store';
import {
  type AnalyticsContext,
  bufferDesignEvent,
  bufferErrorEvent,
  bufferResourceEvent,
  sendTelemetryHeartbeat,
  startTelemetrySession,
} from './client';
import { readEventFilter } from './event-groups';

const SEVERITIES: Record<number, string> = { 1: 'debug', 2: 'info', 3: 'warning', 4: 'error', 5: 'critical' };
const SCENARIO = 'freeplay';
/** A loading game changes its difficulty after the screen is there. */
const HEARTBEAT_DELAY_MS = 2000;
const MESSAGE_LIMIT = 256;

/**
 * Days become whole and never negative: 12.7 gives 12, -3 gives 0, and NaN gives null.
 */
function describeCountry({ epoch, daysElapsed, empireName }: GameState): AnalyticsContext {
  return {
    epoch: EPOCH_KEYS[epoch] ?? null,
    daysElapsed: Number.isFinite(daysElapsed) ? Math.max(0, Math.floor(daysElapsed)) : null,
    playerNationId: 'player',
    playerNationName: empireName || '我的帝国',
  };
}

/** Sends what the game reports, until the returned function is called. */
export function startGameTelemetry(store: GameStore): () => void {
  // Read once, so switches changed later don't count until telemetry is started again.
  const isWanted = readEventFilter();
  setAnalyticsService({
    design(id, value) {
      if (isWanted(id)) bufferDesignEvent(id, value ?? null, describeCountry(store.getState()));
    },
    resourceSink: bufferResourceEvent,
    // The eras a country reaches are among its events already.
    progression() {},
    // A severity without a name here is sent as "error".
    error: (severity, message) => bufferErrorEvent(SEVERITIES[severity] ?? 'error', message),
  });
  startTelemetrySession({ scenario: SCENARIO });

  let heartbeat: ReturnType<typeof setTimeout> | undefined;
  const announceDifficulty = () => {
    // Changes in quick succession restart the wait and end in one heartbeat, which reads the
    // difficulty only when it fires.
    clearTimeout(heartbeat);
    heartbeat = setTimeout(() => {
      sendTelemetryHeartbeat({ difficulty: store.getState().difficulty || 'easy', scenario: SCENARIO });
    }, HEARTBEAT_DELAY_MS);
  };
  // The session above starts without a difficulty, so the first one is announced even if it never
  // changes.
  announceDifficulty();
  const unsubscribe = store.subscribe(({ difficulty }, before) => {
    if (difficulty !== before.difficulty) announceDifficulty();
  });

  window.addEventListener('error', reportUncaught);
  window.addEventListener('unhandledrejection', reportRejection);
  return () => {
    clearTimeout(heartbeat);
    unsubscribe();
    window.removeEventListener('error', reportUncaught);
    window.removeEventListener('unhandledrejection', reportRejection);
    setAnalyticsService(undefined);
  };
}

function reportUncaught({ message, filename, lineno, colno }: ErrorEvent): void {
  reportCritical(`UncaughtError: ${message} at ${filename}:${lineno}:${colno}`.slice(0, MESSAGE_LIMIT));
}

function reportRejection({ reason }: PromiseRejectionEvent): void {
  // Code may reject with anything: an Error gives its message, a string itself, and nothing at all
  // "unknown".
  reportCritical(`UnhandledRejection: ${reason?.message || reason || 'unknown'}`.slice(0, MESSAGE_LIMIT));
}
