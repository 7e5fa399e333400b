/*
 * Settles one nation's treaties for a day: it logs those no longer active, keeps the rest and
 * charges the player for them. It changes the nation, the resources and the log list it is handed,
 * and returns nothing. The logging has to read the old list before the nation gets the filtered
 * one.
 */
import { LOG_LINES } from '../../content/log-lines';
import type { PerResource } from '../../content/records';
import { toFiniteNumber } from '../../platform/numbers';
import { getTreatyDailyMaintenance, TREATY_TYPE_LABELS } from '../../world/diplomacy/config';
import { isTreatyActiveOnDay } from '../../world/diplomacy/treaty-effects';
import type { Nation } from '../../world/records';

interface TreatyMaintenanceDay {
  nation: Nation;
  tick: number;
  resources?: PerResource;
  logs: string[];
  onTreasuryChange?: (amount: number, reason: string) => void;
  playerWealth?: number;
}

/** Drops a nation's treaties that have run out and pays for those that the player proposed. */
export function processTreatyMaintenance({
  nation,
  tick,
  resources,
  logs,
  onTreasuryChange,
  playerWealth = 0,
}: TreatyMaintenanceDay): void {
  const treaties = Array.isArray(nation.treaties) ? nation.treaties : [];
  if (treaties.length === 0) return;
  const active = treaties.filter((treaty) => isTreatyActiveOnDay(treaty, tick));
  const labels: Readonly<Record<string, string>> = TREATY_TYPE_LABELS;
  for (const treaty of treaties) {
    if (isTreatyActiveOnDay(treaty, tick)) continue;
    const { type } = treaty;
    const label = (Object.hasOwn(labels, type) && labels[type]) || type;
    logs.push(LOG_LINES.treatyExpired.write({ nation: nation.name, type: label }));
  }
  let due = 0;
  for (const { type, direction, maintenancePerDay } of active) {
    // Treaties proposed by the nation itself stay active but cost the player nothing here.
    if (direction !== 'player_to_ai') continue;
    const base = getTreatyDailyMaintenance(type, playerWealth, nation.wealth ?? 0);
    const agreed = toFiniteNumber(maintenancePerDay);
    // An agreed sum counts only from above 0 up to ten times the base or 10,000, whichever is
    // more. With a base of 300, an agreed 12,000 is dropped for 300; with a base of 2,000 the
    // limit is 20,000 and 12,000 stands.
    due += Math.max(0, agreed > 0 && agreed <= Math.max(10 * base, 10_000) ? agreed : base);
  }
  // Stored before the early returns, so that expired treaties go even when nothing is due or no
  // resources were passed.
  nation.treaties = active;
  if (!(due > 0) || !resources) return;
  // The treasury pays what it has: with 80 due and 50 in silver, 50 changes hands and the other 30
  // is not carried over.
  const paid = Math.min(due, Math.max(0, resources.silver ?? 0));
  if (!(paid > 0)) return;
  resources.silver = (resources.silver ?? 0) - paid;
  onTreasuryChange?.(-paid, 'treaty_maintenance');
  nation.budget = (nation.budget ?? 0) + paid;
  nation.wealth = (nation.wealth ?? 0) + paid;
}
