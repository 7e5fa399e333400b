/*
 * Turns figures, effect records and condition records into short Chinese texts. The number
 * formatters at the top serve the functions below them: flattenEffects walks nested effect records
 * and gives one line per leaf, while the describers for events, strata and governments collect the
 * rules that are set and join them. Keys become names through the content tables and the label
 * maps here, and in most lookups a key without a name stands as it is. Nothing is kept between
 * calls, so the same input gives the same text.
 */
import { getBuilding } from '../../content/buildings';
import { EPOCHS } from '../../content/epochs';
import type { StratumId } from '../../content/records';
import { getResource } from '../../content/resources';
import { getStratum, getStratumName, STRATA } from '../../content/strata';
import type { ClassCondition, EventTriggerConditions } from '../../events/records';
import type { PolityConditions } from '../../government/records';
import { RESOURCE_TAG_LABELS } from '../economy/resource-tags';
import { SELECTOR_LABELS } from '../screen/event-badges';

// Figures, effects and conditions of the game's tables, as the encyclopedia words them.

export function formatWikiNumber(value: number): string {
  // From 100 up, in either direction, decimals are dropped: -250.4 reads "-250".
  if (Math.abs(value) >= 100) return value.toFixed(0);
  const whole = Math.round(value);
  // Anything within 0.001 of a whole number is written as that number, so 2.0004 reads "2" and the
  // rounding noise of a multiplied share doesn't show as ".00". The rest gets two decimals: 0.5
  // reads "0.50".
  return Math.abs(value - whole) < 0.001 ? String(whole || 0) : value.toFixed(2);
}

export function formatSignedWikiValue(value: number, isPercent = false): string {
  // Scaling comes before formatting, so that the limits of formatWikiNumber apply to the percent
  // figure: -0.012 becomes -1.2 and reads "-1.20%". Only the plus has to be added, since a
  // negative number brings its own sign.
  const shown = isPercent ? value * 100 : value;
  return `${shown > 0 ? '+' : ''}${formatWikiNumber(shown)}${isPercent ? '%' : ''}`;
}

/**
 * Epochs count from 0 but are shown from 1: an index of 20 without an entry in EPOCHS reads "第 21
 * 时代".
 */
export const getEpochName = (epoch: number): string => EPOCHS[epoch]?.name ?? `第 ${epoch + 1} 时代`;

/**
 * SELECTOR_LABELS is spread last, so its wording wins where both have the same key.
 */
const EFFECT_LABELS: Readonly<Record<string, string>> = {
  stability: '稳定度',
  maxPop: '人口上限',
  population: '人口',
  resources: '资源',
  resourcePercent: '资源储量变化',
  populationPercent: '人口总量变化',
  approval: '阶层好感度',
  classApproval: '阶层好感度',
  classWealth: '阶层财富',
  resourceDemandMod: '资源需求变化',
  buildingProductionMod: '建筑产出变化',
  stratumDemandMod: '阶层活动度变化',
  nationRelation: '外交关系变化',
  nationAggression: '他国侵略性变化',
  nationWealth: '他国财富变化',
  nationMarketVolatility: '他国市场波动',
  triggerWar: '发动战争',
  triggerPeace: '缔结和平',
  modifyCoalition: '执政联盟',
  addToCoalition: '加入',
  removeFromCoalition: '退出',
  exclude: '不包括',
  gather: '采集效率',
  industry: '工业效率',
  civic: '民用',
  military: '军事',
  ...SELECTOR_LABELS,
};

/** Effects that are fractions; those inside them are too. */
const SHARES: ReadonlySet<string> = new Set([
  'resourcePercent',
  'populationPercent',
  'resourceDemandMod',
  'buildingProductionMod',
  'stratumDemandMod',
  'nationAggression',
  'nationMarketVolatility',
]);

/**
 * The first table that knows the key wins, so a resource, building or stratum goes before an
 * effect label. Object.hasOwn keeps inherited properties such as "constructor" from passing for
 * labels.
 */
const nameOf = (key: string): string =>
  getResource(key)?.name ??
  getBuilding(key)?.name ??
  getStratum(key)?.name ??
  (Object.hasOwn(EFFECT_LABELS, key) ? EFFECT_LABELS[key] : undefined) ??
  key;

/** Of nations "all" means every nation, of production every building. */
const nameWithin = (prefix: string, key: string): string =>
  key === 'all' && prefix.endsWith('建筑产出变化') ? '所有建筑' : nameOf(key);

/** A line for each figure of an effect record, with the way to it: 阶层好感度 › 自耕农: -10. */
export function flattenEffects(effects: object, prefix = '', isPercent = false): string[] {
  // Goes depth first in the order of the record's keys. { approval: { peasant: -10 } } calls
  // itself with the prefix "阶层好感度" and returns "阶层好感度 › 自耕农: -10".
  return Object.entries(effects).flatMap(([key, value]: [string, unknown]) => {
    const path = prefix ? `${prefix} › ${nameWithin(prefix, key)}` : nameOf(key);
    // Once a key in SHARES is met, the flag is handed down to all levels below it: food: -0.03
    // inside resourcePercent reads "-3%", though "food" itself isn't in the set.
    const isShare = isPercent || SHARES.has(key);
    // Must stay ahead of the object case: typeof null is "object" too, and Object.entries throws
    // on null.
    if (value === undefined || value === null) return [];
    if (typeof value === 'number') return [`${path}: ${formatSignedWikiValue(value, isShare)}`];
    // Each item gets a line of its own with the same path; an empty array gives none.
    if (Array.isArray(value)) return value.map((item) => `${path}: ${nameOf(String(item))}`);
    // What is left besides objects is mostly a selector word, such as triggerWar: 'random', which
    // is looked up like a key.
    return typeof value === 'object' ? flattenEffects(value, path, isShare) : [`${path}: ${nameOf(String(value))}`];
  });
}

/**
 * Unsigned, as a threshold and not a change: 0.1 reads "10%".
 */
const formatShare = (share: number): string => `${formatWikiNumber(share * 100)}%`;

/**
 * Ties a label to the two ClassCondition fields that bound it, so that a new measure needs only
 * another row in MEASURES.
 */
interface Measure {
  label: string;
  min: keyof ClassCondition;
  max: keyof ClassCondition;
  format(value: number): string;
}

/** What can be asked of a stratum. */
const MEASURES: readonly Measure[] = [
  { label: '人口', min: 'minPop', max: 'maxPop', format: String },
  { label: '好感度', min: 'minApproval', max: 'maxApproval', format: String },
  { label: '影响力占比', min: 'minInfluenceShare', max: 'maxInfluenceShare', format: formatShare },
  { label: '人均财富', min: 'minWealth', max: 'maxWealth', format: formatWikiNumber },
  { label: '财富占比', min: 'minWealthShare', max: 'maxWealthShare', format: formatShare },
  { label: '近期财富变动', min: 'minWealthDelta', max: 'maxWealthDelta', format: formatWikiNumber },
  { label: '人均收入', min: 'minIncome', max: 'maxIncome', format: formatWikiNumber },
];

/**
 * Gives one line or none, so that the caller can flatten the results of several strata into its
 * list.
 */
function describeClassCondition(stratum: string, condition: ClassCondition): string[] {
  const parts = MEASURES.flatMap(({ label, min, max, format }) => {
    const [low, high] = [condition[min], condition[max]];
    // Bounds are compared with undefined because 0 is a real bound. A minWealth of 5 and a
    // maxWealth of 9 read "人均财富在 5–9 之间".
    if (low !== undefined && high !== undefined) return `${label}在 ${format(low)}–${format(high)} 之间`;
    if (low !== undefined) return `${label}≥${format(low)}`;
    return high === undefined ? [] : `${label}≤${format(high)}`;
  });
  // Without a single bound there is no line, instead of a stratum's name with nothing after it.
  return parts.length > 0 ? [`${getStratumName(stratum)}：${parts.join('，')}`] : [];
}

/** When an event can come up, a text for each condition. */
export function describeTriggerConditions(conditions: EventTriggerConditions = {}): string[] {
  const {
    minEpoch,
    maxEpoch,
    minPopulation,
    minStability,
    maxStability,
    minScience,
    classConditions = {},
  } = conditions;
  const texts: string[] = [];
  // Two epoch bounds share one line; a single one gets its own wording. Epoch 0 is a valid bound,
  // hence the comparison with undefined.
  if (minEpoch !== undefined && maxEpoch !== undefined) {
    texts.push(`时代范围：${getEpochName(minEpoch)} 至 ${getEpochName(maxEpoch)}`);
  } else if (minEpoch !== undefined) {
    texts.push(`最低时代：${getEpochName(minEpoch)}`);
  } else if (maxEpoch !== undefined) {
    texts.push(`最高时代：${getEpochName(maxEpoch)}`);
  }
  if (minPopulation !== undefined) texts.push(`总人口：≥ ${minPopulation}`);
  // Collects zero, one or two bounds for a single line: 0 and 40 read "稳定度：≥ 0，≤ 40".
  const stability = [
    ...(minStability === undefined ? [] : [`≥ ${minStability}`]),
    ...(maxStability === undefined ? [] : [`≤ ${maxStability}`]),
  ];
  if (stability.length > 0) texts.push(`稳定度：${stability.join('，')}`);
  if (minScience !== undefined) texts.push(`科研储备：≥ ${formatWikiNumber(minScience)}`);
  // Lines about strata come last, in the order of the record.
  return [
    ...texts,
    ...Object.entries(classConditions).flatMap(([stratum, condition]) => describeClassCondition(stratum, condition)),
  ];
}

const POWER_NAMES: Readonly<Record<string, string>> = {
  aristocracy: '贵族',
  bourgeoisie: '资产阶级',
  proletariat: '无产阶级',
  military: '军事',
  agrarian: '农业',
  industrial: '工业',
  commercial: '商业',
  intellectual: '知识阶层',
};
const GROUP_NAMES: Readonly<Record<string, string>> = { upper: '上层', middle: '中层', lower: '下层' };

/**
 * Has no fallback: each id must be a key of STRATA.
 */
const nameStrata = (ids: readonly StratumId[], separator: string): string =>
  ids.map((id) => STRATA[id].name).join(separator);

/**
 * Several powers are measured together: intellectual and industrial with 0.7 read "知识阶层与工业≥70%".
 */
const askShare = (powers: readonly string[], share: number): string =>
  `${powers.map((id) => POWER_NAMES[id] ?? id).join('与')}≥${(share * 100).toFixed(0)}%`;

/** Which coalitions bring a form of government about. */
export function describePolityConditions(conditions: PolityConditions): string {
  const { exactCoalition, maxSize, exactSize, minSize, includes, includesAny, excludes } = conditions;
  // From here to minSize the first rule that applies is the whole answer, and the others go
  // unsaid: minSize: 8 with includesGroup reads only "选择≥8个阶层".
  if (exactCoalition) return `仅选择【${nameStrata(exactCoalition, '、')}】`;
  // A maxSize other than 1 isn't mentioned.
  if (maxSize === 1) return '只选择1个阶层';
  if (exactSize) return `选择${exactSize}个阶层`;
  if (minSize) return `选择≥${minSize}个阶层`;
  // A rule that isn't set leaves undefined or false in the list, which the filter below removes.
  // Category shares of 0.001 or less are left out the same way.
  const parts = [
    includes && `包含${nameStrata(includes, '、')}`,
    includesAny && `包含${nameStrata(includesAny, '/')}其一`,
    excludes && `排除${nameStrata(excludes, '、')}`,
    ...Object.entries(conditions.minCategoryShare ?? {}).map(([id, share]) => share > 0.001 && askShare([id], share)),
    ...(conditions.minTotalShare ?? []).map(({ categories, threshold }) => askShare(categories, threshold)),
    conditions.includesGroup && `包含${conditions.includesGroup.map((id) => GROUP_NAMES[id] ?? id).join('/')}阶层`,
  ];
  return parts.filter(Boolean).join('，') || '默认';
}

/** Where the encyclopedia is briefer than the market. */
const TAG_NAMES: Readonly<Record<string, string>> = {
  ...RESOURCE_TAG_LABELS,
  raw_material: '原料',
  manufactured: '加工品',
  luxury: '奢侈品',
  essential: '必需品',
  special: '特殊',
  virtual: '虚拟',
  currency: '货币',
  industrial: '工业品',
};

/**
 * A tag without a name is shown as it is.
 */
export const getTagName = (tag: string): string => TAG_NAMES[tag] ?? tag;
