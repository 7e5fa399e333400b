import { BUILDINGS } from '../../content/buildings';
import { EPOCHS } from '../../content/epochs';
import type { PerResource, StratumId } from '../../content/records';
import { RESOURCE_IDS, RESOURCES } from '../../content/resources';
import { STRATA, STRATUM_IDS } from '../../content/strata';
import { BUILDINGS_BY_TECH } from '../../content/tech-unlocks';
import { getTech, TECHS } from '../../content/techs';
import { ALL_EVENTS } from '../../events/all-events';
import { CLASS_GROUPS, POLITIES } from '../../government/polities';
import { describePolityEffects } from '../../government/polity-display';
import type { PolityConditions } from '../../government/records';
import { IDEOLOGIES } from '../../ideology/catalogue';
import type { IdeologyDefinition } from '../../ideology/records';
import { UNIT_CATEGORIES, UNIT_TYPES } from '../../war/units';
import type { IconProps } from '../kit/Icon';
import { ARTICLES, type ArticleSection } from './articles';

/** What an entry tells besides its text; only what it has is shown. */
export interface WikiBody {
  facts?: readonly { label: string; value: string | number }[];
  goods?: readonly { title: string; amounts: PerResource }[];
  sections?: readonly ArticleSection[];
  ideology?: IdeologyDefinition;
}

export interface WikiEntry extends WikiBody {
  id: string;
  name: string;
  icon: IconProps['name'];
  summary: string;
}

export interface WikiCategory {
  id: string;
  label: string;
  icon: IconProps['name'];
  entries: readonly WikiEntry[];
}

const nameEpoch = (epoch = 0): string => EPOCHS[epoch]?.name ?? `第 ${epoch + 1} 时代`;
const nameStrata = (ids: readonly StratumId[], separator: string): string =>
  ids.map((id) => STRATA[id].name).join(separator);
const hasGoods = ({ amounts }: { amounts: PerResource }): boolean => Object.keys(amounts).length > 0;

const POWER_NAMES: Readonly<Record<string, string>> = {
  aristocracy: '贵族',
  bourgeoisie: '资产阶级',
  proletariat: '无产阶级',
  military: '军事',
  agrarian: '农业',
  industrial: '工业',
  commercial: '商业',
};

/** Which coalitions bring a form of government about. */
export function describePolityConditions(conditions: PolityConditions): string {
  const { exactCoalition, maxSize, exactSize, minSize, includes, includesAny, excludes } = conditions;
  if (exactCoalition) return `仅选择【${nameStrata(exactCoalition, '、')}】`;
  if (maxSize === 1) return '只选择1个阶层';
  if (exactSize) return `选择${exactSize}个阶层`;
  if (minSize) return `选择≥${minSize}个阶层`;
  const parts = [
    includes && `包含${nameStrata(includes, '、')}`,
    includesAny && `包含${nameStrata(includesAny, '/')}其一`,
    excludes && `排除${nameStrata(excludes, '、')}`,
    ...Object.entries(conditions.minCategoryShare ?? {}).map(
      ([id, share]) => share > 0.001 && `${POWER_NAMES[id] ?? id}≥${(share * 100).toFixed(0)}%`,
    ),
    conditions.includesGroup &&
      `包含${conditions.includesGroup.map((id) => CLASS_GROUPS[id]?.name ?? id).join('/')}阶层`,
  ];
  return parts.filter(Boolean).join('，') || '默认';
}

const RARITIES = ['legendary', 'rare', 'uncommon', 'common'];

function listIdeologies(): IdeologyDefinition[] {
  return [...IDEOLOGIES].sort(
    (one, other) =>
      one.unlockEpoch - other.unlockEpoch ||
      RARITIES.indexOf(one.rarity) - RARITIES.indexOf(other.rarity) ||
      one.name.localeCompare(other.name, 'zh'),
  );
}

const TAG_NAMES: Readonly<Record<string, string>> = {
  raw_material: '原料',
  manufactured: '加工品',
  luxury: '奢侈品',
  essential: '必需品',
  special: '特殊',
  virtual: '虚拟',
  currency: '货币',
  industrial: '工业品',
};

function listEvents(): WikiEntry[] {
  const seen = new Set<string>();
  return ALL_EVENTS.flatMap(({ id, name, icon, description, options }) => {
    if (seen.has(id)) return [];
    seen.add(id);
    return {
      id,
      name,
      icon,
      summary: description,
      sections: [{ title: '选择', points: options.map(({ text }) => text) }],
    };
  });
}

/** The game's own tables, as the player reads them. They never change: one list serves the whole visit. */
export const WIKI: readonly WikiCategory[] = [
  { id: 'mechanics', label: '核心机制', icon: 'BookOpen', entries: ARTICLES },
  {
    id: 'polities',
    label: '政体系统',
    icon: 'Crown',
    entries: POLITIES.filter(({ priority }) => priority >= 0).map(
      ({ name, icon, description, conditions, effects }) => ({
        id: name,
        name,
        icon,
        summary: description,
        facts: [{ label: '形成条件', value: describePolityConditions(conditions) }],
        sections: [{ title: '政体效果', points: describePolityEffects(effects).map(({ text }) => text) }],
      }),
    ),
  },
  {
    id: 'ideologies',
    label: '理念体系',
    icon: 'Sparkles',
    entries: listIdeologies().map((ideology) => ({
      id: ideology.id,
      name: ideology.name,
      icon: ideology.icon,
      summary: ideology.desc,
      facts: [{ label: '解锁时代', value: nameEpoch(ideology.unlockEpoch) }],
      ideology,
    })),
  },
  {
    id: 'economy',
    label: '社会阶层',
    icon: 'Users',
    entries: STRATUM_IDS.map((id) => {
      const { name, icon, desc, influenceBase, startingWealth, unlockEpoch, needs, buffs } = STRATA[id];
      return {
        id,
        name,
        icon,
        summary: desc,
        facts: [
          { label: '出现时代', value: nameEpoch(unlockEpoch) },
          { label: '基础影响力', value: influenceBase },
          { label: '初始财富', value: `${startingWealth} 银币` },
        ],
        goods: [{ title: '日常物资需求', amounts: needs }].filter(hasGoods),
        sections: [
          { title: '满意效果', points: [buffs.satisfied.desc] },
          { title: '不满后果', points: [buffs.dissatisfied.desc] },
        ],
      };
    }),
  },
  {
    id: 'buildings',
    label: '建筑设施',
    icon: 'Home',
    entries: BUILDINGS.map(
      ({ id, name, visual, desc, owner, epoch, requiresTech, baseCost, output, input = {}, jobs = {} }) => ({
        id,
        name,
        icon: visual.icon,
        summary: desc,
        facts: [
          { label: '解锁时代', value: nameEpoch(epoch) },
          { label: '运营阶层', value: owner ? STRATA[owner].name : '国家' },
          ...(requiresTech ? [{ label: '前置科技', value: getTech(requiresTech)?.name ?? requiresTech }] : []),
          ...Object.entries(jobs).map(([role, count]) => ({
            label: `${STRATA[role as StratumId].name}岗位`,
            value: count,
          })),
        ],
        goods: [
          { title: '建造成本', amounts: baseCost },
          { title: '消耗原料', amounts: input },
          { title: '产出资源', amounts: output },
        ].filter(hasGoods),
      }),
    ),
  },
  {
    id: 'military',
    label: '军事单位',
    icon: 'Shield',
    entries: Object.values(UNIT_TYPES).map((unit) => ({
      id: unit.id,
      name: unit.name,
      icon: unit.icon,
      summary: unit.desc,
      facts: [
        { label: '兵种类别', value: UNIT_CATEGORIES[unit.category].name },
        { label: '解锁时代', value: nameEpoch(unit.epoch) },
        { label: '攻击力', value: unit.attack },
        { label: '防御力', value: unit.defense },
        { label: '训练时间', value: `${unit.trainingTime} 天` },
        { label: '人口占用', value: unit.populationCost },
      ],
      goods: [
        { title: '征召成本', amounts: unit.recruitCost },
        { title: '每日维护', amounts: unit.maintenanceCost },
      ].filter(hasGoods),
    })),
  },
  {
    id: 'technologies',
    label: '科技研究',
    icon: 'Cpu',
    entries: TECHS.map(({ id, name, desc, cost, epoch, prerequisites = [] }) => ({
      id,
      name,
      icon: 'Cpu',
      summary: desc,
      facts: [
        { label: '所属时代', value: nameEpoch(epoch) },
        { label: '研究成本', value: `${cost.science} 学识` },
        ...(prerequisites.length > 0
          ? [{ label: '前置科技', value: prerequisites.map((one) => getTech(one)?.name ?? one).join('、') }]
          : []),
      ],
      sections: (BUILDINGS_BY_TECH.get(id) ?? []).length
        ? [{ title: '解锁建筑', points: BUILDINGS_BY_TECH.get(id) ?? [] }]
        : [],
    })),
  },
  { id: 'events', label: '事件列表', icon: 'Zap', entries: listEvents() },
  {
    id: 'resources',
    label: '物资资源',
    icon: 'Package',
    entries: RESOURCE_IDS.map((id) => {
      const { name, icon, tags = [], basePrice, unlockEpoch, unlockTech } = RESOURCES[id];
      return {
        id,
        name,
        icon,
        summary: tags.map((tag) => TAG_NAMES[tag] ?? tag).join(' · '),
        facts: [
          { label: '解锁时代', value: nameEpoch(unlockEpoch) },
          ...(basePrice ? [{ label: '基础价格', value: `${basePrice} 银币` }] : []),
          ...(unlockTech ? [{ label: '前置科技', value: getTech(unlockTech)?.name ?? unlockTech }] : []),
        ],
      };
    }),
  },
];

/** By name and text; blanks and the size of letters don't matter. */
export function searchEntries(entries: readonly WikiEntry[], search: string): readonly WikiEntry[] {
  const text = search.trim().toLowerCase();
  if (!text) return entries;
  return entries.filter(({ name, summary }) => `${name} ${summary}`.toLowerCase().includes(text));
}
