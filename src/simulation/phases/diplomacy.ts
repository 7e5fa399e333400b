/*
 * Runs the day's dealings between nations, with trade and diplomacy due on separate schedules and
 * both drawing on one list of visible, non-rebel nations. Trade works on prices and resources.
 * Diplomacy goes on to organizations, which are handled on a copy that replaces day.organizations
 * at the end. Within that copy, joining comes before leaving, then dead members are removed, and
 * the test for dissolution comes last because it depends on who remains.
 */
import {
  checkAIOrganizationInvitesToPlayer,
  checkAllyColdEvents,
  processAIPlayerDiplomacy,
} from '../../world/diplomacy/ai-diplomacy';
import { processAIMilitaryAlliances } from '../../world/diplomacy/blocs';
import { processAIGifts } from '../../world/diplomacy/gifts';
import { processAIOrganizationInvites, processAIOrganizationLeaves } from '../../world/diplomacy/memberships';
import {
  findOrganizationType,
  getMaxOrganizationMembers,
  shouldDisbandOrganization,
} from '../../world/diplomacy/organizations';
import { processAIPlayerTrade } from '../../world/diplomacy/player-trade';
import { processAITrade } from '../../world/diplomacy/trade';
import { isAlive } from '../../world/existence';
import type { Nation, Organization, OrganizationMembershipRequest } from '../../world/records';
import { isNationVisible } from '../../world/visibility';
import type { Day } from '../day';
import { getStepPeriod, shouldRunThisTick } from '../tick-scheduler';

/**
 * Whoever the player has heard of takes part in the world's affairs, all on the same day: a nation finds its allies,
 * partners and rivals only among those who are there.
 */
export function listDiplomats({ nations, epoch }: Day): Nation[] {
  return nations.filter((nation) => !nation.isRebelNation && isNationVisible(nation, epoch));
}

/** Nations deal with each other and with the player. */
export function negotiate(day: Day): void {
  const { tick, epoch, logs, params, resources, organizations } = day;
  const diplomacyIsDue = shouldRunThisTick(tick, 'diplomacyUpdate');
  const tradeIsDue = shouldRunThisTick(tick, 'tradeUpdate');
  if (!diplomacyIsDue && !tradeIsDue) return;
  const nations = listDiplomats(day);
  // The gift day is copied in as a plain value, so whatever the calls write to it reaches the day
  // through the assignment after the invitations.
  const state = { organizations, lastGlobalGiftToPlayerDay: day.lastGiftToPlayerDay };
  if (diplomacyIsDue) {
    checkAllyColdEvents(nations, tick, logs, params.difficulty);
    processAIGifts(nations, logs);
  }
  if (tradeIsDue) {
    // The last argument is the tick one trade period ago: with a period of 3, tick 30 gives 27.
    processAITrade(nations, state, day.vassalRequests, tick, tick - getStepPeriod('tradeUpdate'));
    processAIPlayerTrade(
      nations,
      tick,
      resources,
      { prices: day.foreignTradePrices },
      logs,
      params.taxPolicies,
      state,
      (change, reason) => day.audit.record(change, reason),
      day.demandBreakdown,
      day.supplyBreakdown,
    );
  }
  // A day on which trade alone is due ends here, without organizeNations.
  if (!diplomacyIsDue) return;
  processAIPlayerDiplomacy(nations, tick, epoch, logs, nations, state);
  checkAIOrganizationInvitesToPlayer(nations, tick, logs, state, epoch);
  day.lastGiftToPlayerDay = state.lastGlobalGiftToPlayerDay;
  organizeNations(day, nations);
}

const describe = ({ name }: Organization, ending: string): string => `🏛️ "${name}"${ending}`;

/** Organizations are founded, joined, left and dissolved. */
function organizeNations(day: Day, nations: readonly Nation[]): void {
  const { tick, epoch, logs, vassalRequests } = day;
  // Records of the parameters are never changed.
  let organizations = day.organizations.map((organization) => ({
    ...organization,
    members: [...organization.members],
  }));
  // New organizations are pushed before the join requests are read, since requests find their
  // organization by id in this list.
  const founding = processAIMilitaryAlliances(nations, tick, logs, { organizations }, epoch, vassalRequests);
  organizations.push(...founding.createdOrganizations);
  const invited = processAIOrganizationInvites(nations, tick, logs, { organizations }, epoch, vassalRequests);
  // Founding requests go first and so get the free places first.
  for (const request of [...founding.memberJoinRequests, ...invited.memberJoinRequests]) {
    const organization = organizations.find(({ id }) => id === request.orgId);
    // A request for an unknown organization or from a present member is skipped, so a duplicate
    // does no harm.
    if (!organization || organization.members.includes(request.nationId)) continue;
    // The limit is tested again at each request: with room for 5 and 4 members, the first of two
    // applicants gets in and the second is dropped.
    if (organization.members.length < getMaxOrganizationMembers(organization.type, epoch)) {
      organization.members.push(request.nationId);
    }
  }
  const left = processAIOrganizationLeaves(nations, tick, logs, { organizations }, epoch, vassalRequests);
  for (const request of left.memberLeaveRequests) leave(organizations, request, logs);

  const living = new Set(['player']);
  // This reads day.nations and not the filtered list; otherwise living members whom the player
  // can't see would be cleared out as dead.
  for (const nation of day.nations) if (isAlive(nation)) living.add(nation.id);
  for (const organization of organizations) {
    const members = organization.members.filter((id) => living.has(id));
    const gone = organization.members.length - members.length;
    organization.members = members;
    if (gone > 0) logs.push(describe(organization, ` 清理了${gone} 个已消失的成员国。`));
  }
  organizations = organizations.filter((organization) => {
    const { members, founderId, isActive, disbandReason = '未知原因' } = organization;
    // The player's own waits for its first members. In another's he could neither invite any nor leave for nothing.
    if (founderId === 'player' && members.length === 1 && members[0] === 'player') return true;
    // For a founder's departure leave() has already written the log line, so the removal itself is
    // silent.
    if (isActive === false) {
      if (disbandReason !== 'founder_left') logs.push(describe(organization, ` 因${disbandReason}而解散。`));
      return false;
    }
    // The members were reduced to the living above, so the dead no longer keep an organization
    // going.
    if (!shouldDisbandOrganization(organization, living)) return true;
    logs.push(describe(organization, ` 因${explainDisbanding(organization, living)}而解散。`));
    return false;
  });
  day.organizations = organizations;
  dropDeadTreaties(day, living);
}

function leave(organizations: readonly Organization[], request: OrganizationMembershipRequest, logs: string[]): void {
  const organization = organizations.find(({ id }) => id === request.orgId);
  if (!organization?.members.includes(request.nationId)) return;
  organization.members = organization.members.filter((id) => id !== request.nationId);
  const isFounder = organization.founderId === request.nationId;
  // An explicit false alone lets an organization outlive its founder's departure; an unknown type
  // or an unset field dissolves it.
  if (!isFounder || findOrganizationType(organization.type)?.founderLeaveDisbands === false) return;
  // This is just a mark. The filter in organizeNations does the removing, so leaving has to be
  // handled before it.
  organization.isActive = false;
  organization.disbandReason = 'founder_left';
  logs.push(describe(organization, ' 因创始国退出而解散。'));
}

function explainDisbanding({ type, founderId, members }: Organization, living: ReadonlySet<string>): string {
  // A dead founder is named first, even if members are short as well.
  if (founderId && !living.has(founderId)) return '创始国已消亡';
  return members.length < (findOrganizationType(type)?.minMembers ?? 2) ? '成员不足' : '未知原因';
}

/** The player keeps no treaty of its own with a nation that is gone. */
function dropDeadTreaties({ nations, logs }: Day, living: ReadonlySet<string>): void {
  // Treaties are stored on the nation's record, so it is the dead nation's list that shrinks. With
  // three treaties, two of them player_to_ai, one stays and the log says 2.
  for (const nation of nations) {
    if (!nation.treaties?.length || living.has(nation.id)) continue;
    const kept = nation.treaties.filter(({ direction }) => direction !== 'player_to_ai');
    const dropped = nation.treaties.length - kept.length;
    if (dropped === 0) continue;
    nation.treaties = kept;
    logs.push(`📜 ${nation.name} 因条约对方消亡，清理了${dropped} 个条约。`);
  }
}
