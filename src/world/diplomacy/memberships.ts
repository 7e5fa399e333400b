import { toFiniteNumber } from '../../platform/numbers';
import type {
  DiplomacyOrganizationsState,
  Nation,
  Organization,
  OrganizationMembershipRequest,
  OrganizationType,
  VassalDiplomacyRequest,
} from '../records';
import { isDiplomacyUnlocked } from './config';
import { hasOrganizationRoom } from './organizations';
import { areAtWar, getForeignRelation } from './relations';
import { seekConsent } from './vassal-consent';

// How the organizations of the world gain and lose members. Only nations of the given list act or are asked; the
// caller carries the requests out.

type Organizations = Pick<DiplomacyOrganizationsState, 'organizations'>;

interface Customs {
  /** Relation between a newcomer and each member. */
  minWelcome: number;
  inviteChance: number;
  /** Mean relation toward the others below which a member thinks of leaving. */
  leaveBelow: number;
}

const CUSTOMS: Readonly<Record<OrganizationType, Customs>> = {
  military_alliance: { minWelcome: 60, inviteChance: 0.04, leaveBelow: 40 },
  economic_bloc: { minWelcome: 50, inviteChance: 0.05, leaveBelow: 35 },
};

function listOpenOrganizations(state: Organizations | undefined, epoch: number): Organization[] {
  return (state?.organizations ?? []).filter(
    ({ isActive, type }) => isActive !== false && isDiplomacyUnlocked('organizations', type, epoch),
  );
}

function describe({ id: orgId, name: orgName, type: orgType }: Organization) {
  return { orgId, orgName, orgType };
}

/** Each organization with room may invite the nation that its members like best. */
export function processAIOrganizationInvites(
  nations: readonly Nation[],
  day: number,
  logs: string[],
  state: Organizations | undefined,
  epoch: number,
  vassalRequests?: VassalDiplomacyRequest[],
): { memberJoinRequests: OrganizationMembershipRequest[] } {
  const memberJoinRequests: OrganizationMembershipRequest[] = [];
  for (const organization of listOpenOrganizations(state, epoch)) {
    if (!hasOrganizationRoom(organization, epoch)) continue;
    const { minWelcome, inviteChance } = CUSTOMS[organization.type];
    const members = nations.filter(({ id }) => organization.members.includes(id));
    let nation: Nation | undefined;
    let best = 0;
    for (const candidate of nations) {
      if (candidate.isRebelNation || members.includes(candidate)) continue;
      const liking = rateNewcomer(candidate, members, minWelcome);
      if (liking > best) {
        nation = candidate;
        best = liking;
      }
    }
    if (!nation || Math.random() >= inviteChance + Math.max(0, (best - 60) / 800)) continue;
    const payload = describe(organization);
    if (seekConsent({ nation, actionType: 'join_org', payload, day }, vassalRequests) !== 'free') continue;
    memberJoinRequests.push({ orgId: organization.id, nationId: nation.id, orgName: organization.name });
    logs.push(`🏛️ ${nation.name} 受邀加入 "${organization.name}"。`);
  }
  return { memberJoinRequests };
}

/** Mean relation between a nation and the members; 0 when one of them won't have it. */
function rateNewcomer(candidate: Nation, members: readonly Nation[], minimum: number): number {
  let sum = 0;
  for (const member of members) {
    const there = getForeignRelation(candidate, member.id);
    const back = getForeignRelation(member, candidate.id);
    if (there < minimum || back < minimum || areAtWar(candidate, member)) return 0;
    sum += there + back;
  }
  return members.length > 0 ? sum / (2 * members.length) : 0;
}

/** Members who have come to dislike the others may leave. */
export function processAIOrganizationLeaves(
  nations: readonly Nation[],
  day: number,
  logs: string[],
  state: Organizations | undefined,
  epoch: number,
  vassalRequests?: VassalDiplomacyRequest[],
): { memberLeaveRequests: OrganizationMembershipRequest[] } {
  const memberLeaveRequests: OrganizationMembershipRequest[] = [];
  for (const organization of listOpenOrganizations(state, epoch)) {
    const { leaveBelow } = CUSTOMS[organization.type];
    for (const nation of nations) {
      if (!organization.members.includes(nation.id)) continue;
      const { liking, isFighting } = lookAround(nation, organization);
      if (liking >= leaveBelow) continue;
      if (Math.random() >= 0.01 + (leaveBelow - liking) / 200 + (isFighting ? 0.08 : 0)) continue;
      const wish = { nation, actionType: 'leave_org', payload: describe(organization), day } as const;
      const consent = seekConsent(wish, vassalRequests);
      if (consent === 'asked') break;
      if (consent === 'silent') continue;
      memberLeaveRequests.push({ orgId: organization.id, nationId: nation.id, orgName: organization.name });
      logs.push(`💔 ${nation.name} 退出了 "${organization.name}"。`);
    }
  }
  return { memberLeaveRequests };
}

/** What a member thinks of the others on average, and whether it is at war with one of them. */
function lookAround(nation: Nation, { members }: Organization): { liking: number; isFighting: boolean } {
  let sum = 0;
  let others = 0;
  let isFighting = false;
  for (const id of members) {
    if (id === nation.id) continue;
    others++;
    sum += id === 'player' ? toFiniteNumber(nation.relation, 50) : getForeignRelation(nation, id);
    isFighting ||= id === 'player' ? nation.isAtWar === true : nation.foreignWars?.[id]?.isAtWar === true;
  }
  return { liking: others > 0 ? sum / others : 50, isFighting };
}
