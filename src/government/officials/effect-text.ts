/*
 * Turns effects into the Chinese phrases that the player reads, and gathers the effects of a whole
 * government into sorted groups. A single effect goes through a table of wordings by type, with a
 * makeshift phrase for types that have none. The summary flattens three sources, officials,
 * stances and ministers, into entries of type, target and value, brings their type names in line,
 * adds up equal ones and spreads them over categories. The tables are constants, and the source
 * entries are not changed.
 */
import { getBuilding } from '../../content/buildings';
import { getResource } from '../../content/resources';
import { getStratum } from '../../content/strata';
import type { EffectEntry, MinisterAssignments, Official, OfficialEffectType, StanceContext } from '../records';
import { forEachEffect } from './effect-map';
import { aggregateOfficialEffects, aggregateStanceEffects } from './influence';
import { calculateMinisterEffects } from './ministers';

/**
 * Building categories are looked up here because they are no buildings, strata or resources.
 */
const CATEGORY_NAMES: Readonly<Record<string, string>> = {
  gather: '采集',
  industry: '工业',
  civic: '民用',
  military: '军事',
  commerce: '商业',
};

/**
 * The first table that knows the id wins: building, stratum, resource, then category. An unknown
 * id is returned as it stands. The hasOwn check keeps an id such as "constructor" from reaching
 * what objects inherit.
 */
export function getEffectTargetName(target: string): string {
  const record = getBuilding(target) ?? getStratum(target) ?? getResource(target);
  return record?.name ?? (Object.hasOwn(CATEGORY_NAMES, target) ? (CATEGORY_NAMES[target] ?? target) : target);
}

// A figure that rounds to 0 must not read "-0".
const round = (value: number, digits: number): string => value.toFixed(digits).replace(/^-(?=[0.]+$)/, '');
/**
 * Adds only the plus, since a negative number brings its own minus; 0 gets no sign.
 */
const plus = (value: number): string => (value > 0 ? '+' : '');

const percent = (value: number): string => `${plus(value)}${round(value * 100, 0)}%`;
/** For what counts against the country: a positive value is shown as taken away. */
const reversedPercent = (value: number): string => `${value > 0 ? '-' : '+'}${round(Math.abs(value) * 100, 0)}%`;

/**
 * Small figures get more digits: 0.5 reads +0.50, 3 reads +3.0 and 250 reads +250. The digits are
 * chosen before rounding, so 9.96 reads +10.0.
 */
function signed(value: number): string {
  if (!Number.isFinite(value)) return `${value}`;
  const size = Math.abs(value);
  return `${plus(value)}${round(value, size >= 10 ? 0 : size >= 1 ? 1 : 2)}`;
}

/**
 * The target arrives as a translated name, not as an id, and is empty when the effect has none.
 */
type Wording = (value: number, target: string) => string;

const inPercent =
  (label: string): Wording =>
  (value) =>
    `${label} ${percent(value)}`;
/**
 * The name stands before the label; `withoutTarget` fills its place when there is none, so
 * resourceWaste then speaks of resources in general.
 */
const ofTarget =
  (label: string, withoutTarget = ''): Wording =>
  (value, target) =>
    `${target || withoutTarget}${label} ${percent(value)}`;

/** These last words belong to the panels of other sources of effects. */
type WordedType = OfficialEffectType | 'influenceBonus' | 'wageModifier' | 'corruptionMod';

/**
 * Partial on purpose of the type: a type without an entry, such as buildingProductionMod, is
 * worded by describeUnknown.
 */
const WORDINGS: Readonly<Partial<Record<WordedType, Wording>>> = {
  buildings: ofTarget('产出'),
  categories: ofTarget('类产出'),
  tradeBonus: inPercent('贸易利润'),
  taxEfficiency: inPercent('税收效率'),
  taxIncome: inPercent('税收加成'),
  taxBonus: inPercent('税收加成'),
  gatherBonus: inPercent('采集产出'),
  industryBonus: inPercent('工业产出'),
  buildingCostMod: inPercent('建筑成本'),
  passive: (value, target) => `每日${target || '产出'} ${signed(value)}`,
  // Compares with the name of silver because the id has been translated by then; the id itself
  // would not match.
  passivePercent: (value, target) =>
    target === getEffectTargetName('silver')
      ? `银币收入 ${percent(value)}`
      : `${target || '资源'}产出 ${percent(value)}`,
  stratumDemandMod: ofTarget('消耗'),
  resourceDemandMod: ofTarget('需求'),
  resourceSupplyMod: ofTarget('供给'),
  // A positive figure lowers consumption, so the sign is turned: -0.05 reads +5%.
  needsReduction: (value) => `全民消耗 ${reversedPercent(value)}`,
  maxPop: inPercent('人口上限'),
  populationGrowth: inPercent('人口增长'),
  researchSpeed: inPercent('科研产出'),
  cultureBonus: inPercent('文化产出'),
  approval: (value, target) => `${target || '全体'}满意度 ${signed(value)}`,
  coalitionApproval: (value) => `联盟满意度 ${signed(value)}`,
  legitimacyBonus: inPercent('合法性'),
  stability: inPercent('稳定度'),
  militaryBonus: inPercent('军队战力'),
  militaryUpkeep: inPercent('军事维护'),
  wartimeProduction: inPercent('战时生产'),
  trainingSpeed: inPercent('训练速度'),
  organizationDecay: inPercent('组织度增速'),
  diplomaticBonus: (value) => `外交关系 ${signed(value)}/月`,
  resourceWaste: ofTarget('浪费', '资源'),
  factionConflict: (value) => `派系冲突 ${reversedPercent(value)}稳定`,
  // The figure is what corruption takes from taxes, so 0.02 reads -2%.
  corruption: (value) => `腐败 ${reversedPercent(value)}税收`,
  diplomaticIncident: (value) => `外交关系衰减 +${round(value, 1)}/月`,
  diplomaticCooldown: inPercent('外交冷却'),
  productionInputCost: ofTarget('原料消耗', '建筑'),
  influenceBonus: inPercent('影响力'),
  wageModifier: inPercent('薪俸成本'),
  corruptionMod: inPercent('腐败程度'),
};

/** Effects of which less is better. */
const COST_TYPES: ReadonlySet<string> = new Set<WordedType>([
  'buildingCostMod',
  'stratumDemandMod',
  'resourceDemandMod',
  'militaryUpkeep',
  'organizationDecay',
  'resourceWaste',
  'factionConflict',
  'corruption',
  'diplomaticIncident',
  'diplomaticCooldown',
  'productionInputCost',
  'wageModifier',
  'corruptionMod',
]);

/**
 * Matched in any case and anywhere in the type name, which catches the capitalised parts of camel
 * case: scienceBonus becomes science加成.
 */
const WORDS = [
  ['production', '生产'],
  ['bonus', '加成'],
  ['penalty', '惩罚'],
  ['mod', '调整'],
  ['rate', '速率'],
  ['cost', '成本'],
] as const;

/**
 * Below 10 in size the value gets two decimals, above that it is printed unrounded. Without a
 * target the brackets are left out.
 */
function describeUnknown(type: string, target: string, value: number): string {
  const name = WORDS.reduce((text, [word, translation]) => text.replace(new RegExp(word, 'gi'), translation), type);
  return `${name}${target && ` (${target})`}: ${Math.abs(value) < 10 ? value.toFixed(2) : value}`;
}

export interface EffectText {
  description: string;
  isGood: boolean;
}

/** One effect as every screen words it. */
export function formatEffectText(type: string, target: string | null | undefined, value: number): EffectText {
  const name = target ? getEffectTargetName(target) : '';
  // Without hasOwn a type such as "toString" would find an inherited function and call it as a
  // wording.
  const wording = Object.hasOwn(WORDINGS, type) ? WORDINGS[type as WordedType] : undefined;
  // An effect of exactly 0 is not good under either rule.
  return {
    description: wording ? wording(value, name) : describeUnknown(type, name, value),
    isGood: COST_TYPES.has(type) ? value < 0 : value > 0,
  };
}

type EffectCategory =
  'production' | 'economy' | 'demand' | 'population' | 'politics' | 'military' | 'diplomacy' | 'other';

/**
 * Complete by type: a new OfficialEffectType does not compile until it has a category here.
 */
export const EFFECT_TYPE_CATEGORIES: Readonly<Record<OfficialEffectType, EffectCategory>> = {
  buildings: 'production',
  buildingProductionMod: 'production',
  categories: 'production',
  passive: 'production',
  passivePercent: 'production',
  wartimeProduction: 'production',
  productionInputCost: 'production',
  resourceWaste: 'production',
  gatherBonus: 'production',
  industryBonus: 'production',
  tradeBonus: 'economy',
  taxEfficiency: 'economy',
  taxIncome: 'economy',
  taxBonus: 'economy',
  buildingCostMod: 'economy',
  corruption: 'economy',
  stratumDemandMod: 'demand',
  resourceDemandMod: 'demand',
  resourceSupplyMod: 'demand',
  needsReduction: 'demand',
  maxPop: 'population',
  populationGrowth: 'population',
  researchSpeed: 'population',
  cultureBonus: 'population',
  approval: 'politics',
  coalitionApproval: 'politics',
  legitimacyBonus: 'politics',
  stability: 'politics',
  organizationDecay: 'politics',
  factionConflict: 'politics',
  militaryBonus: 'military',
  militaryUpkeep: 'military',
  trainingSpeed: 'military',
  diplomaticBonus: 'diplomacy',
  diplomaticCooldown: 'diplomacy',
  diplomaticIncident: 'diplomacy',
};

export const EFFECT_CATEGORY_META: Readonly<Record<EffectCategory, { name: string; icon: string; color: string }>> = {
  production: { name: '生产产出', icon: 'Factory', color: 'text-emerald-300' },
  economy: { name: '经济财政', icon: 'Coins', color: 'text-yellow-300' },
  demand: { name: '需求资源', icon: 'Package', color: 'text-cyan-300' },
  population: { name: '人口科研', icon: 'Users', color: 'text-sky-300' },
  politics: { name: '政治稳定', icon: 'Landmark', color: 'text-purple-300' },
  military: { name: '军事', icon: 'Sword', color: 'text-red-300' },
  diplomacy: { name: '外交', icon: 'Globe', color: 'text-green-300' },
  other: { name: '其他', icon: 'Sparkles', color: 'text-gray-300' },
};

/**
 * Object.keys keeps the order of writing for such names, so moving an entry in
 * EFFECT_CATEGORY_META moves its group on screen.
 */
export const EFFECT_CATEGORY_ORDER = Object.keys(EFFECT_CATEGORY_META) as readonly EffectCategory[];

/**
 * Unknown types land in 'other' and so are still shown.
 */
const categoryOf = (type: string): EffectCategory =>
  Object.hasOwn(EFFECT_TYPE_CATEGORIES, type) ? EFFECT_TYPE_CATEGORIES[type as OfficialEffectType] : 'other';

export function flattenEffectMap(effects: object | null | undefined): EffectEntry[] {
  const entries: EffectEntry[] = [];
  forEachEffect(effects, (type, target, value) => entries.push({ type, target, value }));
  return entries;
}

/** Names that the sum of the officials' effects has of its own. */
const SUMMED_TYPES: Readonly<Record<string, OfficialEffectType>> = {
  buildingProductionMod: 'categories',
  passiveGains: 'passive',
  passivePercentGains: 'passivePercent',
  decreeStratumDemandMod: 'stratumDemandMod',
  decreeResourceDemandMod: 'resourceDemandMod',
  extraMaxPop: 'maxPop',
};

export interface OfficialEffectsSummary {
  groups: { category: EffectCategory; items: EffectEntry[] }[];
  officialCount: number;
  stanceSatisfied: number;
  stanceUnsatisfied: number;
  /**
   * Counts the items after merging, not the effects that went into them.
   */
  totalItems: number;
}

/** All that officials, their stances and the ministers do together, sorted for the eye. */
export function summarizeOfficialEffects({
  officials = [],
  officialsPaid = true,
  stanceContext = {},
  ministerAssignments = {},
}: {
  officials?: readonly Official[];
  /**
   * Reaches just the officials' own effects; stances and ministers are reckoned without it.
   */
  officialsPaid?: boolean;
  stanceContext?: StanceContext;
  ministerAssignments?: Partial<MinisterAssignments>;
}): OfficialEffectsSummary {
  const stances = aggregateStanceEffects(officials, stanceContext);
  // Renaming comes before merging. Otherwise passiveGains and passive for the same food would be
  // two items, the first without proper wording.
  const own = flattenEffectMap(aggregateOfficialEffects(officials, officialsPaid)).map((entry) => ({
    ...entry,
    type: Object.hasOwn(SUMMED_TYPES, entry.type) ? (SUMMED_TYPES[entry.type] ?? entry.type) : entry.type,
  }));
  const merged = new Map<string, EffectEntry>();
  for (const entry of [
    ...own,
    ...flattenEffectMap(stances.aggregatedEffects),
    ...calculateMinisterEffects(ministerAssignments, officials),
  ]) {
    // One NaN or infinite figure would spoil the whole sum of its key.
    if (!Number.isFinite(entry.value)) continue;
    // A missing target becomes the text "null", which keeps a general effect apart from those with
    // a target.
    const key = `${entry.type} ${entry.target}`;
    // Builds a new entry with the earlier sum added: 0.05 and then 0.06 under one key leave 0.11.
    merged.set(key, { ...entry, value: entry.value + (merged.get(key)?.value ?? 0) });
  }
  // Opposite effects can leave a tiny rest, as 0.1 + 0.2 - 0.3 does in floating point, so a plain
  // test against 0 would let it through.
  const items = [...merged.values()].filter(({ value }) => Math.abs(value) > 1e-6);
  // Positive figures come first, then the larger size: 0.2, 0.05, -0.3, -0.1. Sorting works on the
  // array that filter has just made, so `items` keeps its order.
  const groups = EFFECT_CATEGORY_ORDER.map((category) => ({
    category,
    items: items
      .filter(({ type }) => categoryOf(type) === category)
      .sort(
        (one, other) => Number(other.value > 0) - Number(one.value > 0) || Math.abs(other.value) - Math.abs(one.value),
      ),
  }));
  return {
    groups: groups.filter((group) => group.items.length > 0),
    officialCount: officials.length,
    stanceSatisfied: stances.satisfiedCount,
    stanceUnsatisfied: stances.unsatisfiedCount,
    totalItems: items.length,
  };
}
