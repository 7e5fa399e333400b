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

type PaidOrganization = Pick<Organization, 'paidEntries' | 'members'>;

/** What the player owes when he sends a member away; when he leaves himself, to everybody who paid to be with him. */
export function listEntryDebts(
  { paidEntries = {}, members }: PaidOrganization,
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

export const getEntryDebt = (organization: PaidOrganization, leaverId: string, day: number): number =>
  listEntryDebts(organization, leaverId, day).reduce((sum, { silver }) => sum + silver, 0);
