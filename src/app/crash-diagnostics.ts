import { now } from '../platform/clock';
import { CRASH_HISTORY_KEY, type CrashRecord, describeFailure, storeCrashRecord } from '../platform/crash-log';
import { readStored, readStoredJson, removeStored, writeStored } from '../platform/storage';

// Keeps just enough on the device to tell, at the next start, how this session ended.

const SESSION_KEY = 'qel_session_alive';
const MEMORY_KEY = 'qel_last_memory_mb';
const HEARTBEAT_MS = 5000;
const SAMPLE_MS = 10_000;
const MESSAGE_LIMIT = 1024;
export const CRASH_STACK_LIMIT = 2048;
/** So many failed updates, and the phone application must stop trying. */
export const OTA_ERROR_STREAK_THRESHOLD = 3;

interface CrashDetails {
  stack?: string | null;
  componentStack?: string | null;
  memoryMB?: number;
  custom?: Record<string, unknown>;
}

export interface PageCrashRecord extends CrashRecord {
  stack: string;
  componentStack: string;
  url: string;
  userAgent: string;
  memoryMB: number | undefined;
  /** Milliseconds that the page was open. */
  sessionDuration: number;
}

type CrashListener = (record: PageCrashRecord) => void;
let crashListener: CrashListener | undefined;
let sampler: ReturnType<typeof setInterval> | undefined;
let isInstalled = false;
let sessionStart = now();

export function createCrashRecord(
  type: string,
  message: string | undefined,
  { stack, componentStack, memoryMB = getLastMemoryMB(), custom }: CrashDetails = {},
): PageCrashRecord {
  const { timestamp, ...facts } = describeFailure(type, (message || 'unknown').slice(0, MESSAGE_LIMIT));
  return {
    ...facts,
    timestamp,
    stack: (stack ?? '').slice(0, CRASH_STACK_LIMIT),
    componentStack: (componentStack ?? '').slice(0, CRASH_STACK_LIMIT),
    url: location.href,
    userAgent: navigator.userAgent,
    memoryMB,
    sessionDuration: timestamp - sessionStart,
    ...custom,
  };
}

function record(...crash: Parameters<typeof createCrashRecord>): PageCrashRecord {
  const made = createCrashRecord(...crash);
  storeCrashRecord(made);
  try {
    crashListener?.(made);
  } catch {
    // Whoever listens must not cause the next crash.
  }
  return made;
}

export function setCrashListener(listener: CrashListener | undefined): void {
  crashListener = listener;
}

export function recordRenderCrash(error: unknown, componentStack?: string | null): PageCrashRecord {
  const { message, stack } = error instanceof Error ? error : { message: String(error ?? ''), stack: '' };
  return record('render_error', message || 'React render crash', { stack, componentStack });
}

/** Once a page, and only after the traces of the last session were read: they lie under the same keys. */
export function installCrashReporter(): void {
  if (isInstalled) return;
  isInstalled = true;
  sessionStart = now();
  window.addEventListener('error', ({ message, error, filename, lineno, colno }) => {
    record('uncaught_error', message, { stack: error?.stack, custom: { filename, lineno, colno } });
  });
  window.addEventListener('unhandledrejection', ({ reason }) => {
    record('unhandled_rejection', reason?.message || String(reason ?? ''), { stack: reason?.stack });
  });
  startMemorySampler();
  writeSessionHeartbeat();
  setInterval(writeSessionHeartbeat, HEARTBEAT_MS);
  window.addEventListener('pagehide', () => {
    stopMemorySampler();
    clearSessionHeartbeat();
  });
  window.addEventListener('beforeunload', clearSessionHeartbeat);
}

/** A page that ends in good order takes its heartbeat along; one that was killed leaves it behind. */
export const writeSessionHeartbeat = (): boolean => writeStored(SESSION_KEY, String(now()));
export const clearSessionHeartbeat = (): boolean => removeStored(SESSION_KEY);

export interface AbnormalExit {
  type: 'session_not_closed';
  lastAliveAt: number;
  possibleOOM: true;
}

export function detectAbnormalExit(): AbnormalExit | undefined {
  const beat = readStored(SESSION_KEY);
  return beat ? { type: 'session_not_closed', lastAliveAt: Number(beat), possibleOOM: true } : undefined;
}

interface Heap {
  usedJSHeapSize: number;
  jsHeapSizeLimit: number;
}
/** In bytes. Not every browser tells how much memory it uses. */
export const readHeap = (): Heap | undefined => (performance as { memory?: Heap }).memory;
export const toMegabytes = (bytes: number): number => Math.round(bytes / 1_048_576);

export function startMemorySampler(intervalMs = SAMPLE_MS): void {
  if (sampler !== undefined || !readHeap()) return;
  sampler = setInterval(() => {
    const heap = readHeap();
    if (heap) writeStored(MEMORY_KEY, String(toMegabytes(heap.usedJSHeapSize)));
  }, intervalMs);
}

export function stopMemorySampler(): void {
  clearInterval(sampler);
  sampler = undefined;
}

export function getLastMemoryMB(): number | undefined {
  const sample = readStored(MEMORY_KEY);
  return sample ? Number(sample) : undefined;
}

/** 3 when updates of the phone application keep failing, else 0. */
export function getOtaErrorStreak(): number {
  const history = readStoredJson(CRASH_HISTORY_KEY);
  if (!Array.isArray(history)) return 0;
  const failures = history.filter(
    (entry) => entry?.isOTA === true && (entry.type === 'ota_auto_rollback' || entry.type === 'ota_notify_fail'),
  );
  return failures.length < OTA_ERROR_STREAK_THRESHOLD ? 0 : OTA_ERROR_STREAK_THRESHOLD;
}
