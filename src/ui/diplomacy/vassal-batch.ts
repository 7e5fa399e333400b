/*
 * Lists the policies that can be set for all vassals in one go, as a table that ties each policy
 * field to a label, an icon and its options. Four of the six take their options from the shared
 * definitions; diplomatic control and investment have theirs written out here. `labelBatchKey`
 * reads the same table.
 */
import {
  GOVERNANCE_POLICY_DEFINITIONS,
  LABOR_POLICY_DEFINITIONS,
  MILITARY_POLICY_DEFINITIONS,
  TRADE_POLICY_DEFINITIONS,
} from '../../world/diplomacy/config';
import type { IconProps } from '../kit/Icon';
import type { PolicyFamily } from './vassal-policy-options';

// The same terms for all vassals at once.

interface BatchOption {
  id: string;
  name: string;
  description: string;
}

interface BatchDimension {
  /**
   * Typed by the policy field, so a key that is no such field doesn't compile.
   */
  key: PolicyFamily['field'];
  label: string;
  icon: IconProps['name'];
  options: readonly BatchOption[];
}

/**
 * The ids are the same as in `POLICY_FAMILIES`, and so are those of the investment options; only
 * the wording differs. Change them together.
 */
const BATCH_DIPLOMATIC_CONTROL_DEFS: readonly BatchOption[] = [
  { id: 'autonomous', name: '自治', description: '附庸可自主开展外交' },
  { id: 'guided', name: '引导', description: '宗主指导外交方向' },
  { id: 'puppet', name: '傀儡', description: '完全服从宗主外交意志' },
];

const BATCH_INVESTMENT_POLICY_DEFS: readonly BatchOption[] = [
  { id: 'autonomous', name: '自主投资', description: '附庸自主决定投资方向' },
  { id: 'guided', name: '引导投资', description: '宗主提供投资建议' },
  { id: 'forced', name: '强制投资', description: '宗主指令投资项目' },
];

export const BATCH_POLICY_DIMENSIONS: readonly BatchDimension[] = [
  { key: 'diplomaticControl', label: '外交控制', icon: 'Globe', options: BATCH_DIPLOMATIC_CONTROL_DEFS },
  { key: 'tradePolicy', label: '贸易政策', icon: 'TrendingUp', options: Object.values(TRADE_POLICY_DEFINITIONS) },
  { key: 'labor', label: '劳工政策', icon: 'Hammer', options: Object.values(LABOR_POLICY_DEFINITIONS) },
  { key: 'governance', label: '治理政策', icon: 'Landmark', options: Object.values(GOVERNANCE_POLICY_DEFINITIONS) },
  { key: 'military', label: '军事政策', icon: 'Sword', options: Object.values(MILITARY_POLICY_DEFINITIONS) },
  { key: 'investmentPolicy', label: '投资政策', icon: 'BarChart2', options: BATCH_INVESTMENT_POLICY_DEFS },
];

export type BatchKey = BatchDimension['key'] | 'tributeRate';

/**
 * The tribute rate has no row in the table, so the fallback is its label.
 */
export const labelBatchKey = (key: BatchKey): string =>
  BATCH_POLICY_DIMENSIONS.find((dimension) => dimension.key === key)?.label ?? '朝贡率';
