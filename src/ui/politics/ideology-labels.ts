/*
 * Holds the names and colours for ideology records, and getLabel, which finds a name in them.
 * Callers pass the tables in order of preference, since the same key can read differently in each:
 * infantry is 步兵 as a kind of unit and 步兵单位 as a source of scaling. A key that no table has falls
 * through to the names of buildings, goods and strata.
 */
import { getBuilding } from '../../content/buildings';
import { getResourceName } from '../../content/resources';
import { getStratumName } from '../../content/strata';
import type { FlipCondition, IdeologyRarity, MechanicEffect, RuleModType } from '../../ideology/records';

/** What the keys of ideology records are called. A key can stand in several tables, under different names. */
type Labels = Readonly<Record<string, string>>;

/**
 * Also the default filter of listIdeologyEffects: a key missing here isn't listed there. Several
 * keys share a name on purpose of display, as militaryBonus and militaryPower do.
 */
export const IDEOLOGY_EFFECT_LABELS: Labels = {
  stability: '稳定度',
  cultureBonus: '文化产出',
  scienceBonus: '科研产出',
  militaryBonus: '全军战力',
  taxIncome: '税收加成',
  maxPop: '人口上限',
  production: '采集/市政产出',
  needsReduction: '需求减免',
  organizationGrowthMod: '组织度增长',
  organizationDecay: '组织度增长',
  flatPop: '人口',
  culture: '文化',
  science: '科研',
  silver: '银币',
  food: '粮食',
  militaryPower: '全军战力',
};

/**
 * The names end in 类 so that callers can add 产出 or 建筑.
 */
export const BUILDING_CATEGORY_LABELS: Labels = {
  gather: '采集类',
  civic: '市政类',
  industry: '工业类',
  military: '军事类',
};

export const IDEOLOGY_RESOURCE_LABELS: Labels = {
  culture: '文化',
  science: '科研',
  silver: '银币',
  food: '粮食',
  stability: '稳定度',
  militaryPower: '全军战力',
  head_tax: '人头税',
  all: '全部',
};

/**
 * Here 'all' means every kind of unit, among the goods it reads 全部; the order of the tables passed
 * to getLabel decides.
 */
export const UNIT_CATEGORY_LABELS: Labels = {
  infantry: '步兵',
  cavalry: '骑兵',
  naval: '海军',
  artillery: '炮兵',
  archer: '弓兵',
  siege: '攻城器械',
  all: '全兵种',
};

/**
 * Typed by RuleModType, so a new rule doesn't compile without a name.
 */
export const RULE_MOD_LABELS: Readonly<Record<RuleModType, string>> = {
  building_cost_mod: '建筑费用',
  official_bonus: '官员体系效率',
  official_capacity: '官员容量',
  tax_modifier: '总体税率',
  cooldown_mod: '冷却时间',
  price_volatility_mod: '价格波动',
  tech_cost_mod: '科技费用',
  stratum_output_mod: '阶层产出',
  building_input_mod: '建筑消耗',
  unit_attack_mod: '兵种攻击',
  unit_defense_mod: '兵种防御',
  recruit_cost_mod: '招募费用',
  maintenance_cost_mod: '维护费用',
  corruption_mod: '腐败',
  trade_route_mod: '贸易收益',
  resource_price_mod: '资源价格',
  wages_mod: '阶层工资',
  diplomatic_influence: '外交影响',
};

/** Rule changes that count officials or points, not shares. */
export const COUNTED_RULE_MODS: ReadonlySet<RuleModType> = new Set(['official_capacity', 'diplomatic_influence']);

/**
 * Categories already include the word 建筑 here, because they stand directly behind a quantity, as
 * in 每10座军事类建筑.
 */
export const SCALING_SOURCE_LABELS: Labels = {
  military: '军事类建筑',
  gather: '采集类建筑',
  civic: '市政类建筑',
  industry: '工业类建筑',
  silver: '银币',
  culture: '文化',
  science: '科研',
  food: '粮食',
  stability: '稳定度',
  population: '人口',
  official: '官员',
  officialCount: '官员',
  chain: '完整产业链',
  naval: '海军单位',
  infantry: '步兵单位',
  cavalry: '骑兵单位',
};

/**
 * The mechanics that aren't plain rule changes. describeSpecialMechanic has a case for each and
 * treats the rest as rules.
 */
type SpecialMechanic = Exclude<MechanicEffect['type'], RuleModType>;

export const SPECIAL_MECHANIC_LABELS: Readonly<Record<SpecialMechanic, string>> = {
  auto_build: '自动建造',
  resource_echo: '资源回声',
  crisis_immunity: '危机免疫',
  epoch_rush: '时代加速',
};

/** What has to be so before a bonus turns into its opposite; the threshold follows. */
export const FLIP_CONDITION_LABELS: Readonly<Record<FlipCondition, string>> = {
  isAtWar: '处于战争状态',
  stability_below: '稳定度低于',
  stability_above: '稳定度高于',
  epoch_above: '时代超过',
  population_above: '人口超过',
  treasury_below: '国库低于',
};

/**
 * Tailwind finds classes by scanning the source text, so each class has to stay written out in
 * full and not be put together from parts.
 */
interface RarityStyle {
  label: string;
  text: string;
  border: string;
  badge: string;
  /**
   * Empty for the two lower rarities, which have no shadow.
   */
  glow: string;
}

/** From the most common to the rarest. */
export const RARITY_STYLES: Readonly<Record<IdeologyRarity, RarityStyle>> = {
  common: {
    label: '普通',
    text: 'text-stone-300',
    border: 'border-stone-500/50!',
    badge: 'bg-stone-500/20',
    glow: '',
  },
  uncommon: {
    label: '稀有',
    text: 'text-green-300',
    border: 'border-green-500/50!',
    badge: 'bg-green-500/20',
    glow: '',
  },
  rare: {
    label: '史诗',
    text: 'text-blue-300',
    border: 'border-blue-400/60!',
    badge: 'bg-blue-500/20',
    glow: 'shadow-[0_0_12px_rgb(96_165_250/0.25)]',
  },
  legendary: {
    label: '传奇',
    text: 'text-amber-300',
    border: 'border-amber-400/70!',
    badge: 'bg-amber-500/20',
    glow: 'shadow-[0_0_20px_rgb(251_191_36/0.4)]',
  },
};

export const LEVEL_LABELS = ['1级', '2级', '3级'] as const;

/**
 * The index starts at 0, so 0 gives 1级; past the table the name is made the same way, 3 giving 4级.
 */
export const getLevelLabel = (index: number): string => LEVEL_LABELS[index] ?? `${index + 1}级`;

/** The name in the first table that has one, else the one that the good, the stratum or the building has in the game. */
export function getLabel(key: string, ...tables: readonly Labels[]): string {
  // hasOwn keeps a key such as constructor from matching what every object inherits.
  const table = tables.find((labels) => Object.hasOwn(labels, key));
  // A building's name wins over the rest. A key like worker is neither building nor good and gets
  // its name, 工人, from the strata at the end of the chain.
  return table?.[key] ?? getBuilding(key)?.name ?? getStratumName(getResourceName(key));
}
