/*
 * Goes through the strata once a day and punishes approval below 25 in one of two ways. Weak
 * strata lose people and wealth, strong ones add to the stability penalty. Those between the
 * limits, such as a share of 0.1, see neither.
 */
import { LOG_LINES } from '../../content/log-lines';
import { STRATA, STRATUM_IDS } from '../../content/strata';
import type { Day } from '../day';
import { listShortages } from '../rules/shortages';

/** The unhappy and powerless leave with what they own; the unhappy and powerful stay and are heard. */
export function applyExodusAndPenalties(day: Day): void {
  for (const id of STRATUM_IDS) {
    const members = day.popStructure[id];
    const approval = day.approval[id];
    if (!(members > 0) || approval >= 25) continue;
    const share = day.totalInfluence > 0 ? (day.influence[id] ?? 0) / day.totalInfluence : 0;
    const shortages = listShortages(day.needsShortages[id]);
    if (approval < 20 && share < 0.07) {
      // Approval 10 gives 0.05, so 5 of 100 leave; from 14 upwards the floor of 0.03 holds.
      const rate = Math.max(0.03, (20 - approval) / 200);
      const leavers = Math.min(members, Math.max(1, Math.floor(members * rate)));
      const carried = (day.wealth[id] / members) * leavers;
      day.ledger.transfer(id, 'void', carried, 'capitalFlight');
      day.popStructure[id] = members - leavers;
      day.logs.push(
        LOG_LINES.exodus.write({
          stratum: STRATA[id].name,
          people: leavers,
          silver: carried.toFixed(1),
          shortages: shortages && `，短缺资源：${shortages}`,
        }),
      );
    } else if (share >= 0.12) {
      // A share of 0.12 adds 0.068, and several angry strata add up.
      day.extraStabilityPenalty += Math.min(0.2, 0.05 + share * 0.15);
      day.logs.push(
        LOG_LINES.anger.write({ stratum: STRATA[id].name, shortages: shortages && `（短缺：${shortages}）` }),
      );
    }
  }
}
