/*
 * Decides which debug categories may write to the console. A raw value is parsed into either true
 * or a map of names, and the result is kept in module state until the window's value changes. The
 * two log functions ask for it on every call and drop their values when the category is off.
 */
import { isPlainObject } from './records';
import { readStored } from './storage';

/** true: every category is on. */
type DebugFlags = true | Readonly<Record<string, unknown>>;

export const DEFAULT_DEBUG_FLAGS: DebugFlags = {
  console: false,
  event: false,
  fiscal: false,
  gameLoop: false,
  mainThread: false,
  perf: false,
  simulation: false,
  trade: false,
  vassal: false,
  demands: false,
};

let resolved: DebugFlags | undefined;
let resolvedFor: unknown;

/** What a raw switch value means, or undefined when it switches nothing on. */
export function parseDebugFlags(value: unknown): DebugFlags | undefined {
  if (value === true) return true;
  if (typeof value === 'string') {
    const text = value.trim();
    if (text === 'true' || text === 'all') return true;
    if (text === '') return undefined;
    try {
      // JSON text goes round once more as the value it holds: 'false' becomes false and ends as
      // undefined. Text that is no JSON, such as 'fiscal, ,trade', throws and is split at its
      // commas instead.
      return parseDebugFlags(JSON.parse(text));
    } catch {
      const names = text.split(',').filter((name) => name.trim());
      return names.length > 0 ? toDebugFlagMap(names) : undefined;
    }
  }
  if (Array.isArray(value)) return toDebugFlagMap(value);
  return isPlainObject(value) ? value : undefined;
}

export function toDebugFlagMap(list: readonly unknown[]): Record<string, true> {
  const names = list.map((name) => String(name).trim()).filter(Boolean);
  return Object.fromEntries(names.map((name) => [name, true]));
}

/** The developer's switches: that of the window, else the stored one. Asked many times a day, so resolved once. */
export function getDebugFlags(): DebugFlags {
  const fromWindow = (globalThis as { __QEL_DEBUG__?: unknown }).__QEL_DEBUG__;
  // Compared by identity, so a new window value discards the cached flags, while a later change to
  // the stored switch alone goes unnoticed.
  if (fromWindow !== resolvedFor) {
    resolvedFor = fromWindow;
    resolved = undefined;
  }
  resolved ??= parseDebugFlags(fromWindow) ?? parseDebugFlags(readStored('qel_debug_flags')) ?? DEFAULT_DEBUG_FLAGS;
  return resolved;
}

export function isDebugEnabled(category: string): boolean {
  const flags = getDebugFlags();
  // The own-property check keeps a category named like an inherited member, such as 'toString',
  // from counting as on.
  return flags === true || (Object.hasOwn(flags, category) && Boolean(flags[category]));
}

export function debugLog(category: string, ...values: unknown[]): void {
  if (isDebugEnabled(category)) console.info(...values);
}

export function debugError(category: string, ...values: unknown[]): void {
  if (isDebugEnabled(category)) console.error(...values);
}
