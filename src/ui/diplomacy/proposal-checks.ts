import { toFiniteNumber } from '../../platform/numbers';
import { findDiplomacyUnlock, OPEN_MARKET_TREATY_TYPES, TREATY_CONFIGS } from '../../world/diplomacy/config';
import { findProposalGate } from '../../world/diplomacy/negotiation-gate';
import { getUnlockEraLabel } from '../../world/diplomacy/relations';
import type { Nation } from '../../world/records';
import { type NegotiationDraft, toProposal } from './negotiation-draft';
import { getTreatyEndDay } from './treaties';

/** What keeps the player from sending a proposal at all. */
export function findObstacle(
  nation: Pick<Nation, 'isAtWar' | 'relation'> | null,
  draft: NegotiationDraft,
  epoch: number,
): string | undefined {
  if (!nation) return '未选择国家';
  const { type } = draft;
  const explainLock = (group: string): string => {
    const unlock = findDiplomacyUnlock(group, type);
    return unlock ? `未解锁：需要 ${unlock.name}（${getUnlockEraLabel(type)}起）。` : '条约未解锁';
  };
  switch (findProposalGate(nation, toProposal(draft), epoch)) {
    case 'war':
      return '对方正在战争中，无法谈判';
    case 'era':
      return '当前时代还没有可以谈判的条约';
    case 'treaty_locked':
      return explainLock('treaties');
    case 'org_locked':
      return explainLock('organizations');
    case 'organization':
      return '请选择组织选项';
    case 'relation_gate': {
      // Rounded down: what still falls short must not read as enough.
      const relation = Math.floor(toFiniteNumber(nation.relation));
      return `关系不足，需要达到 ${TREATY_CONFIGS[type].minRelation}（当前 ${relation}）`;
    }
    default:
      return undefined;
  }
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
