import { LOG_LINES } from '../../content/log-lines';
import { now } from '../../platform/clock';
import { indexById } from '../../platform/records';
import type {
  DiplomacyOrganizationsState,
  Nation,
  Organization,
  OrganizationMembershipRequest,
  OrganizationType,
} from '../records';
import { findDiplomacyUnlock, isDiplomacyUnlocked, ORGANIZATION_EFFECTS, type OrganizationEffects } from './config';

// Standing groups of nations. The player stands among their members as "player".

interface OrganizationTypeDefinition {
  id: OrganizationType;
  name: string;
  minEra: number;
  /** With fewer members it falls apart. */
  minMembers: number;
  /** From the era on; an era that isn't listed keeps the number of the one before it. */
  maxMembersByEra: Readonly<Record<number, number>>;
  /** Share of the founder's silver. */
  createCost: number;
  /** Share of a member's wealth a month. */
  memberFee: number;
  minRelation: number;
  /** Shares of the silver of whoever leaves. */
  leaveCost: number;
  founderLeaveCost: number;
  /** Points of relation with the members who stay. */
  leaveRelationPenalty: number;
  founderLeaveRelationPenalty: number;
  founderLeaveDisbands: boolean;
  kickRelationPenalty: number;
  effects: OrganizationEffects;
  description: string;
}

export const ORGANIZATION_TYPES: Readonly<Record<OrganizationType, OrganizationTypeDefinition>> = {
  military_alliance: {
    id: 'military_alliance',
    name: '军事联盟',
    minEra: 3,
    minMembers: 2,
    maxMembersByEra: { 3: 4, 4: 6, 5: 8, 6: 10, 7: 12, 8: 15 },
    createCost: 0.05,
    memberFee: 0.001,
    minRelation: 60,
    leaveCost: 0.03,
    founderLeaveCost: 0.08,
    leaveRelationPenalty: -15,
    founderLeaveRelationPenalty: -25,
    founderLeaveDisbands: true,
    kickRelationPenalty: -20,
    effects: ORGANIZATION_EFFECTS.military_alliance,
    description: '成员国互相保护，共同对抗外敌',
  },
  economic_bloc: {
    id: 'economic_bloc',
    name: '经济共同体',
    minEra: 5,
    minMembers: 2,
    maxMembersByEra: { 5: 6, 6: 10, 7: 15, 8: 20 },
    createCost: 0.08,
    memberFee: 0.002,
    minRelation: 75,
    leaveCost: 0.05,
    founderLeaveCost: 0.12,
    leaveRelationPenalty: -10,
    founderLeaveRelationPenalty: -20,
    founderLeaveDisbands: true,
    kickRelationPenalty: -15,
    effects: ORGANIZATION_EFFECTS.economic_bloc,
    description: '成员国共享经济利益，减免关税，促进贸易自由化（加入需通过外交谈判，且通常要求与创始国关系≥75）',
  },
};

/** The kind may come from a save or a payload. */
export function findOrganizationType(type: string): OrganizationTypeDefinition | undefined {
  return Object.hasOwn(ORGANIZATION_TYPES, type) ? ORGANIZATION_TYPES[type as OrganizationType] : undefined;
}

/** Treaties of these types make members of an organization. */
export const isOrganizationTreaty = (type: string): type is OrganizationType => Object.hasOwn(ORGANIZATION_TYPES, type);

interface OrganizationPlan {
  type: OrganizationType;
  founderId: string;
  founderName: string;
  name?: string | null;
  epoch?: number;
  daysElapsed?: number;
}

type OrganizationFounding = { success: true; organization: Organization } | { success: false; reason: string };

/** The founder is the only member; whoever founds together with a partner adds it. */
export function createOrganization(plan: OrganizationPlan): OrganizationFounding {
  const { type, founderId, founderName, name, epoch = 0, daysElapsed = 0 } = plan;
  const definition = findOrganizationType(type);
  if (!definition) throw new Error(`无效的组织类型: ${type}`);
  if (!isDiplomacyUnlocked('organizations', type, epoch)) {
    return { success: false, reason: `需要 ${findDiplomacyUnlock('organizations', type)?.name} 时代解锁` };
  }
  const organization: Organization = {
    id: `org_${type}_${now()}_${Math.random().toString(36).slice(2, 10)}`,
    type,
    name: name || `${founderName}主导的${definition.name}`,
    founderId,
    members: [founderId],
    createdDay: daysElapsed,
    isActive: true,
  };
  return { success: true, organization };
}

export function getMaxOrganizationMembers(type: string, era: number): number {
  const definition = findOrganizationType(type);
  if (!definition) return 6;
  const { maxMembersByEra, minEra } = definition;
  let from = minEra;
  for (const key in maxMembersByEra) if (Number(key) <= era) from = Math.max(from, Number(key));
  return maxMembersByEra[from] ?? 6;
}

export function getOrganizationCreateCost(type: string, wealth: number): number {
  return Math.floor(wealth * (findOrganizationType(type)?.createCost ?? 0));
}

interface OrganizationLeaveTerms {
  /** Silver. */
  cost: number;
  relationPenalty: number;
  willDisband: boolean;
  isFounder?: boolean;
}

export function getOrganizationLeaveTerms(
  organization: Pick<Organization, 'type' | 'founderId'>,
  nationId: string,
  wealth: number,
): OrganizationLeaveTerms {
  const definition = findOrganizationType(organization.type);
  if (!definition) return { cost: 0, relationPenalty: 0, willDisband: false };
  const isFounder = organization.founderId === nationId;
  return {
    cost: Math.floor(wealth * (isFounder ? definition.founderLeaveCost : definition.leaveCost)),
    relationPenalty: isFounder ? definition.founderLeaveRelationPenalty : definition.leaveRelationPenalty,
    willDisband: isFounder && definition.founderLeaveDisbands,
    isFounder,
  };
}

export function getOrganizationMembers(organization: Partial<Organization> | null | undefined): string[] {
  return Array.isArray(organization?.members) ? organization.members : [];
}

export function getNationOrganizations(nationId: string, organizations: readonly Organization[] = []): Organization[] {
  return organizations.filter((one) => one.isActive !== false && getOrganizationMembers(one).includes(nationId));
}

/** The living ids must hold "player" too, or whatever the player has founded falls apart. */
export function shouldDisbandOrganization(organization: Organization, livingIds?: ReadonlySet<string>): boolean {
  const definition = findOrganizationType(organization.type);
  const members = getOrganizationMembers(organization);
  if (!definition || members.length < definition.minMembers) return true;
  const { founderId } = organization;
  return Boolean(founderId) && (livingIds?.has(founderId) === false || !members.includes(founderId));
}

/** The first organization, of a type, that the nation shares with the player, who is "0" in some old saves. */
export function findSharedOrganization(
  nationId: string | null | undefined,
  organizations: readonly Organization[] | null | undefined,
  type?: Organization['type'],
): Organization | undefined {
  if (!nationId) return undefined;
  return organizations?.find((one) => {
    if (type && one.type !== type) return false;
    const members = getOrganizationMembers(one).map(String);
    const hasPlayer = members.includes('player') || members.includes('0');
    return one.isActive !== false && hasPlayer && members.includes(String(nationId));
  });
}

interface SharedOrganizationBonus {
  tariffDiscount: number;
  relationBonus: number;
}

/** What two nations gain by common organizations: the best of each kind, not the sum. */
export function getSharedOrganizationBonus(
  state: Pick<DiplomacyOrganizationsState, 'organizations'> | null | undefined,
  nationId: string,
  otherId: string,
): SharedOrganizationBonus {
  const bonus = { tariffDiscount: 0, relationBonus: 0 };
  for (const organization of state?.organizations ?? []) {
    const members = getOrganizationMembers(organization);
    if (!members.includes(nationId) || !members.includes(otherId)) continue;
    const effects = findOrganizationType(organization.type)?.effects;
    bonus.tariffDiscount = Math.max(bonus.tariffDiscount, effects?.tariffDiscount ?? 0);
    bonus.relationBonus = Math.max(bonus.relationBonus, effects?.relationBonus ?? 0);
  }
  return bonus;
}

interface OrganizationFees {
  updatedOrganizations: Organization[];
  /** Silver; the caller takes it. */
  fees: { player: number; ai: Record<string, number> };
  logs: string[];
}

/** What the members owe for a month. A nation without wealth owes as if it had a little. */
export function processOrganizationFees(month: {
  organizations: Organization[];
  nations: readonly Nation[];
  playerWealth: number;
}): OrganizationFees {
  const { organizations, nations, playerWealth } = month;
  const nationsById = indexById(nations);
  const ai = new Map<string, number>();
  const logs: string[] = [];
  let player = 0;
  for (const organization of organizations) {
    const definition = findOrganizationType(organization.type);
    if (!definition || organization.isActive === false) continue;
    const members = getOrganizationMembers(organization);
    // A founder who still looks for company owes himself nothing.
    if (members.length === 1 && members[0] === 'player') continue;
    for (const id of members) {
      const nation = nationsById.get(id);
      if (id === 'player') {
        const fee = Math.floor(playerWealth * definition.memberFee);
        if (fee <= 0) continue;
        player += fee;
        logs.push(LOG_LINES.memberFee.write({ organization: organization.name, silver: fee.toLocaleString() }));
      } else if (nation) {
        ai.set(id, (ai.get(id) ?? 0) + Math.floor((nation.wealth || 1000) * definition.memberFee));
      }
    }
  }
  return { updatedOrganizations: organizations, fees: { player, ai: Object.fromEntries(ai) }, logs };
}

const BLOC_LINES = [
  '✅ 加入方式：需通过外交谈判向创始国申请加入（关系门槛以谈判界面显示为准）',
  '📌 申请加入硬门槛：与创始国关系需达到 75（未达标将直接被阻止/极低通过率）',
  '🏦 成员国互相开放海外投资（允许彼此建立海外资产/外资项目）',
  '💸 海外投资利润汇回税率降至 10%（替代无条约时的惩罚性税率）',
];

/** What a kind of organization does for its members, as the player reads it. */
export function getOrganizationEffectLines(type: string): string[] {
  const effects = findOrganizationType(type)?.effects;
  if (!effects) return [];
  const percent = (fraction: number) => Math.round(fraction * 100);
  const lines: string[] = [];
  if (effects.mutualDefense) lines.push('🛡️ 共同防御');
  if (type === 'economic_bloc') lines.push(...BLOC_LINES);
  if (effects.tariffDiscount) lines.push(`📉 成员间关税 -${percent(effects.tariffDiscount)}%`);
  if (effects.relationBonus) lines.push(`💕 成员关系 +${effects.relationBonus}`);
  if (effects.militaryBonus) lines.push(`⚔️ 军事力量 +${percent(effects.militaryBonus)}%`);
  if (effects.tradeEfficiency) {
    lines.push(`📈 贸易效率 +${percent(effects.tradeEfficiency)}%（同等贸易量下结算收益更高）`);
  }
  return lines;
}

/** Whether one more nation fits, with those that have already asked. */
export function hasOrganizationRoom(
  organization: Organization,
  era: number,
  requests: readonly OrganizationMembershipRequest[] = [],
): boolean {
  const waiting = requests.filter(({ orgId }) => orgId === organization.id).length;
  return organization.members.length + waiting < getMaxOrganizationMembers(organization.type, era);
}
