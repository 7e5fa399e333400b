/*
 * Decides from relation, aggression, wealth and a random roll whether a nation approaches the
 * player or turns away. Conditions and day stamps are tested before the roll, and a success
 * usually stamps the nation, which holds back its next attempt; requests for silver leave no
 * stamp. Gifts also share one day across all nations, kept in the state or else recovered from the
 * nations. Withdrawal from alliances uses no roll and returns leave requests instead of editing
 * the member lists.
 */
import { getAllyColdEventChance, getAllyColdEventCooldown } from '../../content/difficulty';
import { drawWhole } from '../../platform/dice';
import { toFiniteNumber } from '../../platform/numbers';
import { getNationEconomicScale, getNationTreasury } from '../economy/metrics';
import { isAlive } from '../existence';
import type { DiplomacyOrganizationsState, Nation, OrganizationMembershipRequest } from '../records';
import { getTreatyBreachPenalty, isDiplomacyUnlocked, PEACE_TREATY_TYPES } from './config';
import { calculateAIGiftAmount } from './gift-costs';
import { hasOrganizationRoom } from './organizations';
import { hasDefensivePact, withoutDefensivePact } from './player-alliance';

// What computer nations want from the player. Each wish is a line in the day's log that the loop turns into a dialog.
// All functions change the records and append to the logs that they are given; chances are per call and nation.

type Organizations = Pick<DiplomacyOrganizationsState, 'organizations'>;

/**
 * A line is the token, a colon and one JSON object, so a reader can cut off the token and parse
 * the rest. The details are spread last and would replace the nation's id or name if they used the
 * same keys.
 */
function writeMarker(logs: string[], token: string, nation: Nation, details: Record<string, unknown> = {}): void {
  logs.push(`${token}:${JSON.stringify({ nationId: nation.id, nationName: nation.name, ...details })}`);
}

/** A nation that never did something counts as having done it on the first day of the game. */
function daysSince(stamp: number | undefined, day: number): number {
  return day - toFiniteNumber(stamp);
}

/** Allies whose relation has cooled ask for attention. */
export function checkAllyColdEvents(
  nations: readonly Nation[],
  day: number,
  logs: string[],
  difficulty = 'normal',
): void {
  const cooldown = getAllyColdEventCooldown(difficulty);
  const chance = getAllyColdEventChance(difficulty);
  for (const nation of nations) {
    const relation = toFiniteNumber(nation.relation, 50);
    if (nation.isRebelNation || !nation.alliedWithPlayer || relation >= 70) continue;
    // The stamp is written only after a successful roll, so a failed roll can be repeated on the
    // next call.
    if (daysSince(nation.lastAllyColdEventDay, day) < cooldown || Math.random() >= chance) continue;
    nation.lastAllyColdEventDay = day;
    writeMarker(logs, 'ALLY_COLD_EVENT', nation, { relation: Math.round(relation) });
  }
}

/** Torn treaties, gifts, requests and proposals of alliance. */
export function processAIPlayerDiplomacy(
  nations: readonly Nation[],
  day: number,
  epoch: number,
  logs: string[],
  visibleNations: readonly Nation[] = nations,
  state?: DiplomacyOrganizationsState,
): void {
  // A day stored in the state wins, even 0. Without a state the latest stamp among the visible
  // nations stands in for it.
  let lastGiftDay = state?.lastGlobalGiftToPlayerDay ?? findLastGiftDay(visibleNations);
  for (const nation of nations) {
    if (nation.isAtWar) continue;
    considerBreach(nation, day, epoch, logs);
    // The order of the two conditions matters, because considerGift already takes the silver. The
    // shared day moves inside the loop, so one call yields at most one gift, and nations early in
    // the list have the first chance.
    if (daysSince(lastGiftDay, day) >= 360 && considerGift(nation, day, logs)) {
      lastGiftDay = day;
      if (state) state.lastGlobalGiftToPlayerDay = day;
    }
    considerRequest(nation, epoch, logs);
    considerAlliance(nation, day, logs);
  }
}

function findLastGiftDay(nations: readonly Nation[]): number {
  return nations.reduce((last, nation) => Math.max(last, toFiniteNumber(nation.lastGiftToPlayerDay)), 0);
}

function considerBreach(nation: Nation, day: number, epoch: number, logs: string[]): void {
  const { relation, aggression = 0.3, lastTreatyBreachDay } = nation;
  if (toFiniteNumber(nation.peaceTreatyUntil) <= day || relation >= 15 || aggression <= 0.55) return;
  const { relationPenalty, cooldownDays } = getTreatyBreachPenalty(epoch);
  // Here a missing stamp means no wait at all, unlike in daysSince, where it counts as day 0.
  if (lastTreatyBreachDay !== undefined && day - lastTreatyBreachDay < cooldownDays) return;
  // With aggression 0.9 and relation 0 this gives 0.005 + 0.007 + 0.03 = 0.042. At relation 0 the
  // cap of 0.05 takes effect only for an aggression above 1.3.
  const chance = 0.005 + 0.02 * (aggression - 0.55) + (15 - relation) / 500;
  if (Math.random() >= Math.min(0.05, chance)) return;
  // The relation stops at 0, while both log lines name the full penalty: from 10 with a penalty of
  // 50 the nation ends at 0 and the log says 50.
  nation.relation = Math.max(0, relation - relationPenalty);
  nation.peaceTreatyUntil = null;
  // A non-aggression treaty falls together with the peace treaty, and other kinds such as an open
  // market stay.
  nation.treaties = nation.treaties?.filter(({ type }) => !PEACE_TREATY_TYPES.includes(type));
  nation.lastTreatyBreachDay = day;
  writeMarker(logs, 'AI_TREATY_BREACH', nation, { relationPenalty });
  logs.push(`⚠️ ${nation.name} 撕毁了与你的和平条约，关系恶化（-${relationPenalty}）。`);
}

/** The silver leaves the nation at once; the player gets it with the dialog. */
function considerGift(nation: Nation, day: number, logs: string[]): boolean {
  const { relation, aggression = 0.3 } = nation;
  if (relation < 70 || aggression >= 0.4 || daysSince(nation.lastGiftToPlayerDay, day) < 2520) return false;
  const scale = getNationEconomicScale(nation, 500);
  // A relation of 75 and a scale of 1800 give 0.000015 + 0.00005 + 0.00001 = 0.000075 per call.
  const chance = 0.000015 + relation / 1_500_000 + scale / 180_000_000;
  if (getNationTreasury(nation, 200) <= 300 || Math.random() >= chance) return false;
  const amount = calculateAIGiftAmount(scale);
  nation.wealth = Math.max(0, nation.wealth - amount);
  nation.lastGiftToPlayerDay = day;
  writeMarker(logs, 'AI_GIFT_EVENT', nation, { amount });
  return true;
}

function considerRequest(nation: Nation, epoch: number, logs: string[]): void {
  if (epoch < 1 || getNationTreasury(nation, 200) >= 180) return;
  // Only a scale below 450 raises the chance: at 250 the poverty is 200 and the chance 0.00005 +
  // 0.0002 = 0.00025.
  const poverty = Math.max(0, 450 - getNationEconomicScale(nation, 500));
  if (Math.random() >= 0.00005 + poverty / 1_000_000) return;
  const wish = { resourceKey: 'silver', resourceName: '银币', amount: drawWhole(80, 199) };
  writeMarker(logs, 'AI_REQUEST_EVENT', nation, wish);
}

function considerAlliance(nation: Nation, day: number, logs: string[]): void {
  const { relation, aggression = 0.3 } = nation;
  if (nation.alliedWithPlayer || relation < 70 || aggression >= 0.5) return;
  if (daysSince(nation.lastAllianceRequestDay, day) < 1095) return;
  const scale = getNationEconomicScale(nation, 500);
  // Relation 80 and scale 5000 give 0.00005 + 0.0001 + 0.00002 = 0.00017. The part for scale stops
  // growing at 10,000.
  if (Math.random() >= 0.00005 + (relation - 70) / 100_000 + Math.min(0.00004, scale / 250_000_000)) return;
  // The proposal alone starts the wait of 1095 days; alliedWithPlayer isn't touched here.
  nation.lastAllianceRequestDay = day;
  writeMarker(logs, 'AI_ALLIANCE_REQUEST', nation);
}

/** Any member may invite the player, not only the founder. */
export function checkAIOrganizationInvitesToPlayer(
  nations: readonly Nation[],
  day: number,
  logs: string[],
  state: Organizations | undefined,
  epoch: number,
): void {
  if (!state?.organizations.length) return;
  for (const nation of nations) {
    const relation = toFiniteNumber(nation.relation, 50);
    if (nation.isRebelNation || nation.isAtWar || relation < 60) continue;
    if (daysSince(nation.lastOrgInviteDay, day) < 360) continue;
    // Only the first organization that fits is looked at. If it turns out to be full, the nation
    // sends no invitation in this call. A missing isActive counts as active.
    const organization = state.organizations.find(
      ({ isActive, type, members }) =>
        isActive !== false &&
        members.includes(nation.id) &&
        !members.includes('player') &&
        isDiplomacyUnlocked('organizations', type, epoch),
    );
    if (!organization || !hasOrganizationRoom(organization, epoch)) continue;
    if (Math.random() >= 0.001 + (relation - 60) / 50_000) continue;
    nation.lastOrgInviteDay = day;
    const { id: orgId, name: orgName, type: orgType } = organization;
    writeMarker(logs, 'AI_ORG_INVITE', nation, { orgId, orgName, orgType });
  }
}

/**
 * An estranged ally ends every alliance with the player: the pact of the two at once, the organizations by requests
 * that the caller carries out. Null when it stays.
 */
export function checkAllianceWithdrawal(
  nation: Nation,
  logs: string[],
  state: Organizations | undefined,
  day: number,
): { memberLeaveRequests: OrganizationMembershipRequest[] } | null {
  if (!isAlive(nation)) return null;
  // Either reason is enough to leave: relation 45 with strain 3 does it, and so does relation 29
  // with strain 0. A nation without a relation figure counts as 50.
  if (toFiniteNumber(nation.relation, 50) >= 30 && toFiniteNumber(nation.allianceStrain) < 3) return null;
  const alliances = (state?.organizations ?? []).filter(
    ({ type, members }) => type === 'military_alliance' && members.includes(nation.id) && members.includes('player'),
  );
  // The answer is kept because the treaties are replaced below, and the day is needed since a pact
  // may have run out.
  const hasPact = hasDefensivePact(nation, day);
  if (alliances.length === 0 && !hasPact) return null;

  // The strain is cleared only when something really ends; the early return above leaves it as it
  // was.
  nation.allianceStrain = 0;
  if (hasPact) {
    nation.treaties = withoutDefensivePact(nation.treaties);
    logs.push(`💔 ${nation.name} 由于与你的关系恶化，废除了与你的共同防御条约。`);
  }
  const memberLeaveRequests = alliances.map(({ id: orgId, name: orgName }) => {
    logs.push(`💔 ${nation.name} 由于与你的关系恶化，退出了 "${orgName}"。`);
    return { orgId, nationId: nation.id, orgName };
  });
  // The list is empty, not null, when the pact was the only tie, so the caller can tell leaving
  // from staying.
  return { memberLeaveRequests };
}
