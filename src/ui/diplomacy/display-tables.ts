import type { ResourceDefinition, ResourceId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { REAL_RESOURCES } from '../../simulation/rules/goods';
import type { OrganizationType } from '../../world/records';
import type { IconProps } from '../kit/Icon';
import type { BADGE_STYLES, Tone } from '../kit/styles';

// What several diplomacy screens show in the same way.

const UNITS = [
  [100_000_000, '亿'],
  [10_000, '万'],
] as const;

/** Silver, people and output. The unit goes by the value before it is rounded; losses are written in full. */
export function formatLargeAmountCN(value: number | null | undefined, decimals: 1 | 2 = 1): string {
  const amount = value ?? 0;
  if (!Number.isFinite(amount)) return '0';
  const unit = UNITS.find(([from]) => amount >= from);
  return unit ? `${(amount / unit[0]).toFixed(decimals)}${unit[1]}` : amount.toLocaleString();
}

/** The goods that can be traded or invested in, with science and culture. */
export function getTradableResources(epoch = 0): [ResourceId, ResourceDefinition][] {
  return REAL_RESOURCES.map((id): [ResourceId, ResourceDefinition] => [id, RESOURCES[id]]).filter(
    ([, { unlockEpoch = 0 }]) => unlockEpoch <= epoch,
  );
}

export interface RelationBadge {
  label: string;
  variant: keyof typeof BADGE_STYLES.variants;
}

const RELATION_BADGES: readonly (RelationBadge & { from: number })[] = [
  { from: 80, label: '亲密', variant: 'success' },
  { from: 60, label: '友好', variant: 'info' },
  { from: 40, label: '中立', variant: 'default' },
  { from: 20, label: '冷淡', variant: 'warning' },
];

/** How nations stand to each other. The word for their relation to the player is `getRelationLabel`. */
export function getRelationBadge(relation = 0, isAllied = false): RelationBadge {
  if (isAllied) return { label: '盟友', variant: 'success' };
  return RELATION_BADGES.find(({ from }) => relation >= from) ?? { label: '敌对', variant: 'danger' };
}

export interface OrganizationTypeCard {
  type: OrganizationType;
  name: string;
  icon: IconProps['name'];
  /** From this era on; only shown: the rule is `isDiplomacyUnlocked`. */
  era: number;
  tone: Tone;
  desc: string;
}

export const ORGANIZATION_TYPE_CARDS: readonly OrganizationTypeCard[] = [
  {
    type: 'military_alliance',
    name: '军事同盟',
    icon: 'Shield',
    era: 3,
    tone: 'loss',
    desc: '共同防御与军事通行 (时代 3 封建时代解锁)',
  },
  {
    type: 'economic_bloc',
    name: '经济共同体',
    icon: 'TrendingUp',
    era: 5,
    tone: 'gold',
    desc: '关税减免、贸易加成与市场整合 (时代 5 启蒙时代解锁)',
  },
];
