/*
 * Holds the moves by which the player founds, joins or leaves organizations and brings nations in
 * or sends them out. Each move pairs `refuse`, which reads the state and returns a reason or
 * undefined, with `carryOut`, which writes through a game edit. `carryOut` looks its organization
 * up anew from `edit.game` and stops quietly if there is none. Member lists change through the
 * shared membership helpers, while fees, relations and log lines are added here. Fees are worked
 * out from the silver held before the move takes anything.
 */
import { toFiniteNumber } from '../platform/numbers';
import type { GameEdit } from '../runtime/game-edit';
import {
  addMember,
  changeOrganizations,
  disband,
  findJoiningObstacle,
  findLeavingObstacle,
  removeMember,
} from '../runtime/memberships';
import { changeRelation } from '../runtime/payload';
import type { GameState } from '../state/game-state';
import { isDiplomacyUnlocked } from '../world/diplomacy/config';
import {
  createOrganization,
  findOrganizationType,
  getOrganizationCreateCost,
  getOrganizationLeaveTerms,
} from '../world/diplomacy/organizations';
import type { Organization, OrganizationType } from '../world/records';
import { type DiplomaticVerb, formatChange, getSilver, markAction, type Target } from './diplomatic-verb';

// Memberships without negotiation. The target is the player himself or a nation that is brought in or sent away.

const NAME_LENGTH = 30;
const LOCKED = '该组织尚未解锁。';

/** Relation from which a nation founds or joins an organization. */
const FOUNDING_RELATIONS = { military_alliance: 60, economic_bloc: 50 } as const;
/**
 * Five below the founding bar of the same type. The bar itself is enough: a relation of 55 joins
 * an alliance, 54 does not.
 */
const JOINING_RELATIONS = { military_alliance: 55, economic_bloc: 45 } as const;

/**
 * The player has no nation record, so his id has to be tested before the name is looked up.
 */
const nameTarget = ({ id, nation }: Target): string => (id === 'player' ? '你' : (nation?.name ?? '未知国家'));

/**
 * Membership counts here, not who founded it: a player who joined another's alliance can't found a
 * second one, and may invite to it by type alone.
 */
function findOwn({ diplomacyOrganizations }: GameState, type: OrganizationType): Organization | undefined {
  return diplomacyOrganizations.organizations.find((one) => one.type === type && one.members.includes('player'));
}

export interface FoundingPayload {
  type?: OrganizationType;
  name?: string;
}

/**
 * Trimming comes first, so a name of blanks counts as none and falls back to one made from the
 * nation's name, or to a general one when the player founds alone.
 */
function getFoundingName({ type, name }: FoundingPayload, { nation }: Target): string {
  const chosen = typeof name === 'string' ? name.trim().slice(0, NAME_LENGTH) : '';
  if (chosen) return chosen;
  const isBloc = type === 'economic_bloc';
  if (nation) return `${nation.name}${isBloc ? '经济共同体' : '军事同盟'}`;
  return isBloc ? '新经济共同体' : '新军事同盟';
}

/** Founds an organization, alone or together with a nation. The price is a share of what the player has. */
export const foundOrganization: DiplomaticVerb<FoundingPayload> = {
  // The type is settled first because the unlock check and the relation bar depend on it. Without
  // a nation the war and relation checks fall away, which is how the player founds alone.
  refuse(game, { nation }, { type }) {
    if (!type) return '无法创建组织：缺少类型。';
    if (!isDiplomacyUnlocked('organizations', type, game.epoch)) return LOCKED;
    if (nation?.isAtWar) return `无法创建组织：${nation.name} 正与你交战。`;
    if (findOwn(game, type)) return '你已拥有该类型的组织。';
    const required = FOUNDING_RELATIONS[type];
    const isCold = nation && toFiniteNumber(nation.relation) < required;
    return isCold ? `关系不足（需要${required}），无法与 ${nation.name} 共建组织。` : undefined;
  },
  carryOut(edit, target, payload) {
    const { type } = payload;
    if (!type) return;
    const name = getFoundingName(payload, target);
    const { epoch, daysElapsed } = edit.game;
    const founding = createOrganization({ type, name, founderId: 'player', founderName: '你', epoch, daysElapsed });
    // Stops before any silver is taken, so a failed founding costs nothing.
    if (!founding.success) return;
    const { organization } = founding;
    // A share of the silver at hand: 1000 silver gives 50 in the test for an alliance, an empty
    // treasury gives 0 and skips the booking.
    const cost = getOrganizationCreateCost(type, getSilver(edit.game));
    if (cost > 0) {
      edit.changeStock('silver', -cost, 'create_organization', { orgName: name });
      edit.log(`💰 创建组织花费 ${cost} 银币。`);
    }
    // The new record must be in the state before the nation is added, since `addMember` gets
    // nothing but its id.
    changeOrganizations(edit, (organizations) => [...organizations, organization]);
    const { nation } = target;
    if (nation) {
      addMember(edit, organization.id, nation.id);
      changeRelation(edit, nation.id, 5);
      markAction(edit, nation.id, 'create_org');
    }
    edit.log(nation ? `你与 ${nation.name} 建立了新的组织：${name}。` : `你建立了新的组织：${name}。`);
  },
};

export interface MembershipPayload {
  orgId?: string;
  /** In place of the id: the player's own organization of this kind. */
  type?: OrganizationType;
}

/**
 * An id wins over the type. An id that matches nothing gives undefined; the type is not tried
 * then.
 */
function findJoined(game: GameState, { orgId, type }: MembershipPayload): Organization | undefined {
  if (orgId) return game.diplomacyOrganizations.organizations.find(({ id }) => id === orgId);
  return type && findOwn(game, type);
}

export const joinOrganization: DiplomaticVerb<MembershipPayload> = {
  // Serves two cases: with a nation as target the player invites it, without one he enters
  // himself. An invited nation is measured by its relation, the player by the obstacles that the
  // members raise, such as a war with one of them.
  refuse(game, target, payload) {
    const { id, nation } = target;
    const organization = findJoined(game, payload);
    if (!organization) return nation ? '没有可邀请加入的组织。' : '找不到该组织。';
    const { type, members } = organization;
    if (!isDiplomacyUnlocked('organizations', type, game.epoch)) return LOCKED;
    if (nation?.isAtWar) return `无法邀请：${nation.name} 正与你交战。`;
    if (members.includes(id)) return `${nameTarget(target)} 已是该组织成员。`;
    if (nation) {
      const required = JOINING_RELATIONS[type];
      return toFiniteNumber(nation.relation) < required ? `关系不足（需要${required}），无法邀请加入。` : undefined;
    }
    return findJoiningObstacle(game, organization);
  },
  carryOut(edit, target, payload) {
    const organization = findJoined(edit.game, payload);
    if (!organization) return;
    addMember(edit, organization.id, target.id);
    if (target.nation) {
      changeRelation(edit, target.id, 3);
      markAction(edit, target.id, 'join_org');
    }
    edit.log(`${nameTarget(target)} 加入了 ${organization.name}。`);
  },
};

/**
 * Without an id the first organization in the list that has the target as a member is taken,
 * whatever its type.
 */
function findLeft({ diplomacyOrganizations }: GameState, { id }: Target, { orgId }: { orgId?: string }) {
  return diplomacyOrganizations.organizations.find(
    (organization) => organization.members.includes(id) && (!orgId || organization.id === orgId),
  );
}

/** Whoever leaves angers those who stay. Without its founder an organization falls apart. */
export const leaveOrganization: DiplomaticVerb<{ orgId?: string }> = {
  refuse(game, target, payload) {
    const organization = findLeft(game, target, payload);
    if (!organization) return `${nameTarget(target)} 当前不在任何可移除的组织中。`;
    // A nation leaves without a fee. The player's fee is handed on because leaving may also call
    // for refunds out of the same treasury.
    const fee = target.id === 'player' ? getOrganizationLeaveTerms(organization, 'player', getSilver(game)).cost : 0;
    return findLeavingObstacle(game, organization, target.id, fee);
  },
  carryOut(edit, target, payload) {
    const organization = findLeft(edit.game, target, payload);
    if (!organization) return;
    const { id, name, members } = organization;
    const isPlayer = target.id === 'player';
    // Must come before any payment, since the fee depends on the silver held. With 4650 silver and
    // a refund of 2000 due, a founder pays 372; worked out after the refund it would be a share of
    // 2650.
    const terms = getOrganizationLeaveTerms(organization, target.id, getSilver(edit.game));
    const change = formatChange(terms.relationPenalty);
    if (isPlayer && terms.cost > 0) {
      edit.changeStock('silver', -terms.cost, 'leave_organization', { orgId: id });
      edit.log(`💰 退出组织支付违约金 ${terms.cost} 银币。`);
    }
    // Uses the member list read at the start, so it still reaches the members after the
    // organization is gone.
    const anger = (memberId: string): void => changeRelation(edit, memberId, terms.relationPenalty);
    if (terms.willDisband) {
      disband(edit, organization);
      members.forEach(anger);
      edit.log(`⚠️ ${nameTarget(target)}（创始国）退出了 ${name}，组织已解散！所有成员关系 ${change}。`);
      return;
    }
    // The organization goes on. If the player walks out, the relation with its members suffers; if
    // a nation does, its own relation alone changes.
    removeMember(edit, organization, target.id);
    if (isPlayer) {
      members.forEach(anger);
      edit.log(`${nameTarget(target)} 已退出 ${name}。与组织成员关系 ${change}。`);
    } else {
      anger(target.id);
      markAction(edit, target.id, 'leave_org');
      edit.log(`${nameTarget(target)} 已退出 ${name}。关系 ${change}。`);
    }
  },
};

export interface ExpulsionPayload {
  orgId?: string;
  /** The move's target, when missing. */
  targetMemberId?: string;
}

export const expelMember: DiplomaticVerb<ExpulsionPayload> = {
  // A missing `targetMemberId` falls back to the move's target. The test for the player stands
  // before the one for the founder, so a player who founded the organization is told to leave it
  // instead.
  refuse(game, { id }, { orgId, targetMemberId: memberId = id }) {
    const organization = game.diplomacyOrganizations.organizations.find((one) => one.id === orgId);
    if (!organization) return '找不到指定的组织。';
    const { members, founderId } = organization;
    if (!members.includes('player')) return '你不是该组织的成员，无权移除其他成员。';
    if (!members.includes(memberId)) return '目标国家不是该组织的成员。';
    if (memberId === 'player') return '无法移除自己，请使用退出组织功能。';
    // Even a plain member can be held back here, for example when the player can't return what it
    // paid for its place.
    return memberId === founderId ? '无法移除组织的创始国。' : findLeavingObstacle(game, organization, memberId);
  },
  carryOut(edit, { id }, { orgId, targetMemberId: memberId = id }) {
    const organization = edit.game.diplomacyOrganizations.organizations.find((one) => one.id === orgId);
    if (!organization) return;
    const penalty = expel(edit, organization, memberId);
    markAction(edit, memberId, 'kicked_from_org');
    const member = edit.game.nations.find((nation) => nation.id === memberId)?.name ?? '未知国家';
    edit.log(`⚠️ ${member} 已被移除出 ${organization.name}！与其关系 ${formatChange(penalty)}。`);
  },
};

/** Takes a member out against its will. Returns what that does to the relation. */
export function expel(edit: GameEdit, organization: Organization, memberId: string): number {
  const penalty = findOrganizationType(organization.type)?.kickRelationPenalty ?? -20;
  removeMember(edit, organization, memberId);
  changeRelation(edit, memberId, penalty);
  return penalty;
}
