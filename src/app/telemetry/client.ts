import { now } from '../../platform/clock';
import { errorMessage } from '../../platform/errors';
import { PRODUCT_VERSION } from '../../platform/product';
import { readStored, writeStored } from '../../platform/storage';
import { TELEMETRY_API_KEY, TELEMETRY_BASE_URL } from '../deployment';

// Sends what the game reports to the publisher's own server: in batches, without waiting for an answer and without
// trying again. It works only where a server was named, and only with the player's consent.

const CONSENT_KEY = 'qel_analytics_consent';
const USER_KEY = 'qel_analytics_uid';
const TELEMETRY_FLUSH_INTERVAL_MS = 30_000;
const TELEMETRY_HEARTBEAT_INTERVAL_MS = 120_000;
/** A queue of this length is sent at once. */
const TELEMETRY_QUEUE_FLUSH_SIZE = 200;
/** Browsers refuse requests that outlive the page above 64 KiB, all of them together. */
const KEEPALIVE_BYTES = 48_000;
const DIMENSION_LIMIT = 64;
const MESSAGE_LIMIT = 1024;

type Text = string | null;

interface Dimensions {
  difficulty: Text;
  scenario: Text;
}

/** The country that an event is about. */
export interface AnalyticsContext {
  epoch: Text;
  daysElapsed: number | null;
  playerNationId: Text;
  playerNationName: Text;
}

interface Sender {
  userId: string;
  sessionId: string;
}
interface TelemetryDesignRecord extends Sender, AnalyticsContext {
  eventId: string;
  value: number | null;
  timestamp: number;
}
interface TelemetryResourceRecord extends Sender {
  flowType: 'sink';
  currency: string;
  amount: number;
  itemType: Text;
  itemId: Text;
  timestamp: number;
}
interface TelemetryErrorRecord extends Sender {
  severity: string;
  message: string;
  timestamp: number;
}
interface TelemetryEventBatch {
  design: TelemetryDesignRecord[];
  resource: TelemetryResourceRecord[];
  errors: TelemetryErrorRecord[];
}

const createEventBatch = (): TelemetryEventBatch => ({ design: [], resource: [], errors: [] });

const startedAt = now();
const sessionId = createId('s-');
let state: 'closed' | 'open' | 'ended' = 'closed';
let queued = createEventBatch();
let dimensions: Dimensions = { difficulty: null, scenario: null };
let flushTimer: ReturnType<typeof setInterval> | undefined;
let heartbeatTimer: ReturnType<typeof setInterval> | undefined;

function createId(prefix = ''): string {
  // Pages without encryption have no random UUIDs.
  return crypto.randomUUID?.() ?? `${prefix}${now()}-${Math.random().toString(36).slice(2)}`;
}

/** Made on first use and kept on this device; it says nothing about the player. */
export function getAnalyticsUserId(): string {
  const stored = readStored(USER_KEY);
  if (stored) return stored;
  const made = createId();
  return writeStored(USER_KEY, made) ? made : 'unknown';
}

export const getAnalyticsConsent = (): boolean => readStored(CONSENT_KEY) !== 'false';

/** Takes effect at once: what was queued before a refusal is never sent. */
export function setAnalyticsConsent(isAllowed: boolean): void {
  writeStored(CONSENT_KEY, String(isAllowed));
  if (isAllowed) startTelemetrySession(dimensions);
  else stopTelemetry();
}

export function normalizeDimension(value: unknown): Text {
  return (typeof value === 'string' && value.trim().slice(0, DIMENSION_LIMIT)) || null;
}

export function startTelemetrySession({ difficulty, scenario }: Partial<Dimensions> = {}): void {
  stopTelemetry();
  dimensions = { difficulty: normalizeDimension(difficulty), scenario: normalizeDimension(scenario) };
  if (!TELEMETRY_BASE_URL || !getAnalyticsConsent()) return;
  state = 'open';
  postTelemetry('/api/session/start', {
    userId: getAnalyticsUserId(),
    sessionId,
    appVersion: PRODUCT_VERSION,
    ...dimensions,
    userAgent: navigator.userAgent,
  });
  flushTimer = setInterval(flushTelemetry, TELEMETRY_FLUSH_INTERVAL_MS);
  heartbeatTimer = setInterval(postHeartbeat, TELEMETRY_HEARTBEAT_INTERVAL_MS);
  window.addEventListener('visibilitychange', flushWhenHidden);
  window.addEventListener('pagehide', endTelemetrySession);
  window.addEventListener('beforeunload', endTelemetrySession);
}

function stopTelemetry(): void {
  clearInterval(flushTimer);
  clearInterval(heartbeatTimer);
  state = 'closed';
  queued = createEventBatch();
}

const postHeartbeat = (): void => postTelemetry('/api/session/heartbeat', { sessionId, ...dimensions });

const flushWhenHidden = (): void => {
  if (document.visibilityState === 'hidden') flushTelemetry();
};

/** Tells the server at once what has changed about the game; what is left out stays as it was. */
export function sendTelemetryHeartbeat(changed: Partial<Dimensions> = {}): void {
  if (changed.difficulty !== undefined) dimensions.difficulty = normalizeDimension(changed.difficulty);
  if (changed.scenario !== undefined) dimensions.scenario = normalizeDimension(changed.scenario);
  if (state === 'open') postHeartbeat();
}

/** A page that has said goodbye may come back: its events still go out. */
function enqueue<Kind extends keyof TelemetryEventBatch>(
  kind: Kind,
  create: (sender: Sender) => TelemetryEventBatch[Kind][number],
): void {
  if (state === 'closed') return;
  const queue: TelemetryEventBatch[Kind][number][] = queued[kind];
  queue.push(create({ userId: getAnalyticsUserId(), sessionId }));
  if (queue.length >= TELEMETRY_QUEUE_FLUSH_SIZE) flushTelemetry();
}

export function bufferDesignEvent(eventId: string, value: number | null, context: AnalyticsContext): void {
  enqueue('design', (sender) => ({ ...sender, eventId, value, ...context, timestamp: now() }));
}

export function bufferResourceEvent(currency: string, amount: number, itemType: Text, itemId: Text): void {
  const flow = { flowType: 'sink', currency, amount: Math.round(amount), itemType, itemId } as const;
  enqueue('resource', (sender) => ({ ...sender, ...flow, timestamp: now() }));
}

export function bufferErrorEvent(severity: string, message = ''): void {
  enqueue('errors', (sender) => ({
    ...sender,
    severity,
    message: message.slice(0, MESSAGE_LIMIT),
    timestamp: now(),
  }));
}

export function flushTelemetry(): void {
  const { design, resource, errors } = queued;
  if (design.length + resource.length + errors.length === 0) return;
  const batch = queued;
  queued = createEventBatch();
  postTelemetry('/api/events', batch);
}

export function endTelemetrySession(): void {
  if (state !== 'open') return;
  state = 'ended';
  flushTelemetry();
  const path = '/api/session/end';
  const end = { sessionId, durationMs: now() - startedAt };
  postTelemetry(path, end);
  // The last request of a page may get lost; the server knows that the same end can come twice.
  const key = encodeURIComponent(TELEMETRY_API_KEY);
  navigator.sendBeacon?.(`${TELEMETRY_BASE_URL}${path}?key=${key}`, JSON.stringify(end));
}

function postTelemetry(path: string, body: unknown): void {
  const address = TELEMETRY_BASE_URL + path;
  const text = JSON.stringify(body);
  const headers: Record<string, string> = { 'Content-Type': 'application/json' };
  if (TELEMETRY_API_KEY) headers['X-API-Key'] = TELEMETRY_API_KEY;
  const keepalive = new Blob([text]).size <= KEEPALIVE_BYTES;
  fetch(address, { method: 'POST', headers, body: text, keepalive }).then(
    ({ ok, status }) => {
      if (!ok) console.warn('[Analytics] POST failed:', status, address);
    },
    (error) => console.warn('[Analytics] Network error:', errorMessage(error), address),
  );
}
