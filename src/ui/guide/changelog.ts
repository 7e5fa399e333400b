/*
 * Holds the release notes as plain data, with the badge for each kind of change; the entry's
 * version comes from PRODUCT_VERSION.
 */
import { PRODUCT_VERSION } from '../../platform/product';
import type { BADGE_STYLES } from '../kit/styles';

/**
 * The keys are the kinds a change may have. Through satisfies each variant is checked against the
 * badge styles while the literal keys survive, and ChangelogEntry takes its union from them.
 */
export const CHANGELOG_TYPE_BADGES = {
  new: { label: '新增', variant: 'success' },
  fix: { label: '修复', variant: 'info' },
  balance: { label: '平衡', variant: 'warning' },
  remove: { label: '移除', variant: 'danger' },
  improve: { label: '优化', variant: 'primary' },
} as const satisfies Record<string, { label: string; variant: keyof typeof BADGE_STYLES.variants }>;

export interface ChangelogEntry {
  version: string;
  date: string;
  highlights: readonly string[];
  /**
   * A type without a badge above doesn't compile, so a new kind begins there.
   */
  changes: readonly { type: keyof typeof CHANGELOG_TYPE_BADGES; text: string }[];
}

/** What each release brought, newest first. */
export const CHANGELOG: readonly ChangelogEntry[] = [
  {
    version: PRODUCT_VERSION,
    date: '2026-12-23',
    highlights: ['从石器时代走到信息时代', '由供需决定价格的市场', '十八个阶层与五十七个邻国'],
    changes: [
      { type: 'new', text: '建设：建筑在市场上采购材料、雇用工人，并随科技逐级升级。' },
      { type: 'new', text: '阶层：每个阶层都有自己的收入、开销和立场；不满会组织起来，直至起义。' },
      { type: 'new', text: '行政：税收、执政联盟、官员与法令共同决定国家的走向。' },
      { type: 'new', text: '外交与战争：与各国贸易、谈判、结盟，或让军团走上前线。' },
      { type: 'new', text: '知识：研发科技、迈入新时代，并收集、装备塑造国家的理念。' },
      { type: 'new', text: '十个存档槽位、自动存档，以及用文件在设备间传输存档。' },
    ],
  },
];
