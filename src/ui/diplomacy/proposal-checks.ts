import { isOrganizationTreaty } from '../../actions/negotiation';
import { toFiniteNumber } from '../../platform/numbers';
import {
  findDiplomacyUnlock,
  NEGOTIABLE_TREATY_TYPES,
  OPEN_MARKET_TREATY_TYPES,
  TREATY_CONFIGS,
} from '../../world/diplomacy/config';
import { getUnlockEraLabel } from '../../world/diplomacy/relations';
import type { Nation } from '../../world/records';
import { isTreatyUnlocked, type NegotiationDraft } from './negotiation-draft';
import { getTreatyEndDay } from './treaties';

/** What keeps the player from sending a proposal at all. */
export function findObstacle(
  nation: Pick<Nation, 'isAtWar' | 'relation'> | null,
  { type, targetOrganizationId, organizationMode }: NegotiationDraft,
  epoch: number,
): string | undefined {
  if (!nation) return '未选择国家';
  if (nation.isAtWar) return '对方正在战争中，无法谈判';
  const isMembership = isOrganizationTreaty(type);
  // What the draft holds while every kind is locked.
  if (!NEGOTIABLE_TREATY_TYPES.includes(type)) return '当前时代还没有可以谈判的条约';
  if (!isTreatyUnlocked(type, epoch)) {
    const unlock = findDiplomacyUnlock(isMembership ? 'organizations' : 'treaties', type);
    return unlock ? `未解锁：需要 ${unlock.name}（${getUnlockEraLabel(type)}起）。` : '条约未解锁';
  }
  if (isMembership && !(targetOrganizationId && organizationMode)) return '请选择组织选项';
  const relation = toFiniteNumber(nation.relation);
  const { minRelation } = TREATY_CONFIGS[type];
  return relation < minRelation ? `关系不足，需要达到 ${minRelation}（当前 ${Math.round(relation)}）` : undefined;
}

/** Two countries have one trade treaty at a time: a new one takes the old one's place. */
export function replacesTradeTreaty(
  { treaties }: Pick<Nation, 'treaties'>,
  type: NegotiationDraft['type'],
  day: number,
): boolean {
  if (!OPEN_MARKET_TREATY_TYPES.includes(type) || !Array.isArray(treaties)) return false;
  return treaties.some(
    (treaty) =>
      OPEN_MARKET_TREATY_TYPES.includes(treaty.type) && day < (getTreatyEndDay(treaty) ?? Number.POSITIVE_INFINITY),
  );
}
