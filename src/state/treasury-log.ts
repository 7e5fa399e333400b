import type { PerResource } from '../content/records';
import { now } from '../platform/clock';
import { toFiniteNumber } from '../platform/numbers';
import type { TreasuryAuditEntry } from './game-state';

const LOG_LENGTH = 300;
/** Silver is a float: what is smaller than this is rounding. */
const SMALLEST_AMOUNT = 0.01;

/** One movement of silver that a day or an action has booked itself. */
export interface TreasuryLedgerEntry {
  amount: number;
  reason?: string;
  meta?: Readonly<Record<string, unknown>>;
}

export interface ResourceChangeOptions {
  /** Snake case, such as "build_purchase". */
  reason?: string;
  /** Details; `day` dates the entries, `source` names the origin ("action", "game_loop"). */
  meta?: Readonly<Record<string, unknown>>;
  /** false: change the stocks and keep no record. */
  audit?: boolean;
  /** What explains the change; the rest is booked as "untracked_delta". */
  auditEntries?: readonly TreasuryLedgerEntry[];
  /** The treasury at which these entries start. */
  auditStartingSilver?: number;
  /** `mergedSilver`: the treasury that the computed day started from. */
  _diag?: { mergedSilver?: number; snapshotSilver?: number };
}

/** The entries that explain how the treasury went from the current stocks to the next. */
export function auditTreasury(
  current: PerResource,
  next: PerResource,
  today: number,
  options: ResourceChangeOptions = {},
): TreasuryAuditEntry[] {
  const { reason = 'unknown', meta, auditEntries = [] } = options;
  const before = current.silver ?? 0;
  const after = next.silver ?? 0;
  if (options.audit === false || !Number.isFinite(after)) return [];

  const day = toFiniteNumber(meta?.day, today);
  const timestamp = now();
  if (auditEntries.length === 0) {
    return after === before ? [] : [{ timestamp, day, amount: after - before, before, after, reason, meta }];
  }

  const start = toFiniteNumber(options.auditStartingSilver, before);
  let balance = start;
  const entries: TreasuryAuditEntry[] = [];
  const book = (amount: number, why: string, details: TreasuryAuditEntry['meta']): void => {
    const then = balance;
    balance += amount;
    entries.push({ timestamp, day, amount, before: then, after: balance, reason: why, meta: details });
  };
  for (const entry of auditEntries) {
    const amount = toFiniteNumber(entry.amount);
    if (Math.abs(amount) >= SMALLEST_AMOUNT) book(amount, entry.reason ?? reason, entry.meta ?? meta);
  }
  // What the player earned and spent while the day was computed has its own entries already.
  const meanwhile = options._diag ? before - toFiniteNumber(options._diag.mergedSilver, before) : 0;
  const rest = after - balance - meanwhile;
  if (Math.abs(rest) > SMALLEST_AMOUNT) {
    const source = meta?.source;
    book(rest, 'untracked_delta', { reason, meta, ...(source === undefined ? {} : { source }) });
  }
  return entries;
}

export function appendTreasuryLog(
  log: TreasuryAuditEntry[],
  entries: readonly TreasuryAuditEntry[],
): TreasuryAuditEntry[] {
  return entries.length === 0 ? log : [...log, ...entries].slice(-LOG_LENGTH);
}
