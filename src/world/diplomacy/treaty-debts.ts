import { clampFinite, sanitizeAmount } from '../../platform/numbers';
import type { Organization, Treaty } from '../records';

// A nation that pays for a treaty, or for a membership, pays for all of its days: a player who ends it early owes the
// rest. In whole silver.

/** Days that are paid for with an entry into an organization. */
const ENTRY_DAYS = 365;

function getRest(received: number | undefined, startDay: number, endDay: number, day: number): number {
  const days = endDay - startDay;
  return days > 0 ? Math.ceil(sanitizeAmount(received) * clampFinite((endDay - day) / days, 0, 1)) : 0;
}

/** What the player owes when he ends these treaties. */
export function getTreatyDebt(treaties: readonly Treaty[], day: number): number {
  return treaties.reduce(
    (sum, { received, startDay, endDay }) => sum + getRest(received, startDay ?? day, endDay ?? day, day),
    0,
  );
}

interface EntryDebt {
  nationId: string;
  silver: number;
}

/** What the player owes when he sends a member away; when he leaves himself, everybody who paid to be with him. */
export function listEntryDebts(
  { paidEntries = {}, members }: Pick<Organization, 'paidEntries' | 'members'>,
  leaverId: string,
  day: number,
): EntryDebt[] {
  return Object.entries(paidEntries)
    .filter(([nationId]) => members.includes(nationId) && (leaverId === 'player' || leaverId === nationId))
    .map(([nationId, entry]) => ({
      nationId,
      silver: getRest(entry.silver, entry.day, entry.day + ENTRY_DAYS, day),
    }));
}

export const sumDebts = (debts: readonly EntryDebt[]): number => debts.reduce((sum, { silver }) => sum + silver, 0);
