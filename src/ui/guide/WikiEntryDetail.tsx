/*
 * Draws the text of one encyclopedia entry. WikiEntryDetail switches on the entry's type and hands
 * its data to the component for that kind; events and ideologies have theirs in modules of their
 * own, the others stand below. Most of them follow one pattern: an introduction, rows of label and
 * value, then blocks of chips or bullets, all read straight from the game's definitions. The
 * components declared here hold no state, so what they show follows from their props alone.
 */
import type { BuildingDefinition, ResourceDefinition, StratumDefinition, TechDefinition } from '../../content/records';
import { getResource } from '../../content/resources';
import { getStratumName } from '../../content/strata';
import { BUILDINGS_BY_TECH } from '../../content/tech-unlocks';
import { getTechName } from '../../content/techs';
import { describeDecreeEffects } from '../../government/decree-text';
import { describePolityEffects } from '../../government/polity-text';
import type { Polity } from '../../government/records';
import type { MilitaryUnitType } from '../../war/records';
import { UNIT_CATEGORIES } from '../../war/units';
import { Badge } from '../kit/Badge';
import { formatRate } from '../kit/format';
import { IconLabel } from '../kit/IconLabel';
import type { ArticleSection } from './articles';
import { EventWikiDetail } from './EventWikiDetail';
import { IdeologyWikiDetail } from './IdeologyWikiDetail';
import {
  JobSlotChips,
  ResourceAmountChips,
  StratumBuffCards,
  TitledBulletList,
  WikiHeading,
  WikiInfoRows,
  WikiIntroduction,
} from './WikiBlocks';
import type { WikiBody } from './wiki-entries';
import { describePolityConditions, formatWikiNumber, getEpochName, getTagName } from './wiki-text';

/** What the encyclopedia tells of one entry. */
export function WikiEntryDetail({ type, data }: WikiBody) {
  // WikiBody is a union told apart by type, so type and data narrow together even though they are
  // destructured, and each case gets the right record without a cast. There is no default: a kind
  // added to the union without a case here would fall out of the switch and return undefined.
  switch (type) {
    case 'article':
      return <ArticleContent sections={data} />;
    case 'polity':
      return <PolityWikiDetail polity={data} />;
    case 'ideology':
      return <IdeologyWikiDetail ideology={data} />;
    case 'stratum':
      return <StratumWikiDetail stratum={data} />;
    case 'building':
      return <BuildingWikiDetail building={data} />;
    case 'unit':
      return <UnitWikiDetail unit={data} />;
    case 'tech':
      return <TechWikiDetail tech={data} />;
    case 'event':
      // Spread, because an event's data is itself a pair of kind and event, and the component
      // takes these as separate props.
      return <EventWikiDetail {...data} />;
    case 'resource':
      return <ResourceWikiDetail resource={data} />;
  }
}

/**
 * Returns an array without a wrapper, so each section needs a key. Titles and paragraphs serve as
 * their own keys, which means that no title may repeat within an article and no paragraph within a
 * section.
 */
function ArticleContent({ sections }: { sections: readonly ArticleSection[] }) {
  // The empty defaults let one layout serve sections of any make-up: a missing text or groups maps
  // to nothing, and missing points make Points return null.
  return sections.map(({ title, text = [], points = [], groups = [] }) => (
    <section key={title} className="flex flex-col gap-2 text-sm leading-relaxed text-parchment">
      <WikiHeading>{title}</WikiHeading>
      {text.map((paragraph) => (
        <p key={paragraph}>{paragraph}</p>
      ))}
      <Points points={points} />
      {groups.map((group) => (
        <div key={group.title}>
          <h5 className="mb-1 font-semibold text-white">{group.title}</h5>
          <Points points={group.points} />
        </div>
      ))}
    </section>
  ));
}

/**
 * Used for a section's own points and for those of each group. A point's text is its key, so equal
 * points in one list would clash.
 */
function Points({ points }: { points: readonly string[] }) {
  // Without this an empty list would still draw its bordered, padded box.
  if (points.length === 0) return null;
  return (
    <ul className="list-disc rounded-lg border border-white/10 bg-ink/35 py-2 pr-3 pl-7">
      {points.map((point) => (
        <li key={point}>{point}</li>
      ))}
    </ul>
  );
}

/**
 * A missing id passes through as undefined and never reaches the lookup, so the rows below can
 * take optional fields as they come.
 */
const nameStratum = (id: string | undefined): string | undefined => id && getStratumName(id);
const nameTech = (id: string | undefined): string | undefined => id && getTechName(id);
/**
 * Compared with undefined, not tested with && as above: 0 is falsy, and an epoch of 0 would come
 * out as the number instead of its name.
 */
const nameEpoch = (epoch: number | undefined): string | undefined =>
  epoch === undefined ? undefined : getEpochName(epoch);

/**
 * Head tax and starting wealth are put into a text with their unit, so these two rows always have
 * a value, while a missing unlock epoch or resource leaves undefined in its row.
 */
function StratumWikiDetail({ stratum }: { stratum: StratumDefinition }) {
  // A stratum may have no defaultResource. The row tests it before calling getResource and reads
  // the name with ?., so neither a missing id nor an unfound resource throws.
  const { desc, weight, tax, headTaxBase, wealthWeight, influenceBase, startingWealth, defaultResource } = stratum;
  return (
    <>
      <WikiIntroduction>{desc}</WikiIntroduction>
      <WikiInfoRows
        rows={[
          ['出现时代', nameEpoch(stratum.unlockEpoch)],
          ['分配权重', formatWikiNumber(weight)],
          ['税收贡献 (每人)', formatWikiNumber(tax)],
          ['人头税基准', `${formatWikiNumber(headTaxBase)} 银币/日`],
          ['财富系数', formatWikiNumber(wealthWeight)],
          ['基础影响力', formatWikiNumber(influenceBase)],
          ['初始财富', `${formatWikiNumber(startingWealth)} 银币`],
          ['生产资源', defaultResource && getResource(defaultResource)?.name],
        ]}
      />
      <ResourceAmountChips title="日常物资需求" amounts={stratum.needs} />
      <StratumBuffCards buffs={stratum.buffs} />
    </>
  );
}

/**
 * Indexed directly by a building's cat, with no fallback, so a category added to the definitions
 * needs its label here too.
 */
const WIKI_BUILDING_CATEGORY_LABELS = {
  gather: '采集与农业',
  industry: '工业生产',
  civic: '民生建筑',
  military: '军事设施',
} as const;

/**
 * A building whose owner is missing is shown as run by the state, since nameStratum then gives
 * undefined and ?? puts 国家 in its place. The epoch is named directly, whereas requiresTech goes
 * through nameTech because it may be missing.
 */
function BuildingWikiDetail({ building }: { building: BuildingDefinition }) {
  const { desc, cat, owner, epoch, requiresTech, baseCost, output, input, jobs } = building;
  return (
    <>
      <WikiIntroduction>{desc}</WikiIntroduction>
      <WikiInfoRows
        rows={[
          ['建筑类别', WIKI_BUILDING_CATEGORY_LABELS[cat]],
          ['运营阶层', nameStratum(owner) ?? '国家'],
          ['解锁时代', getEpochName(epoch)],
          ['前置科技', nameTech(requiresTech)],
        ]}
      />
      <div className="grid gap-4 sm:grid-cols-2">
        <ResourceAmountChips title="建造成本" amounts={baseCost} />
        <ResourceAmountChips title="产出资源" amounts={output} />
        <ResourceAmountChips title="消耗原料" amounts={input} />
        <JobSlotChips jobs={jobs} />
      </div>
    </>
  );
}

/**
 * The counters become bullets that show how far each factor lies from 1: a factor of 1.5 gives 0.5
 * and one of 0.8 gives about -0.2, which formatRate is asked to word with a sign. A missing value
 * counts as 1 and so gives 0. Object.keys returns plain strings, hence the cast back to the keys
 * that index UNIT_CATEGORIES.
 */
function UnitWikiDetail({ unit }: { unit: MilitaryUnitType }) {
  const { desc, category, epoch, populationCost, trainingTime, attack, defense, range, counters } = unit;
  return (
    <>
      <WikiIntroduction>{desc}</WikiIntroduction>
      <WikiInfoRows
        rows={[
          ['兵种类别', UNIT_CATEGORIES[category].name],
          ['解锁时代', getEpochName(epoch)],
          ['人口占用', formatWikiNumber(populationCost)],
          ['训练时间', `${trainingTime} 天`],
          ['攻击力', formatWikiNumber(attack)],
          ['防御力', formatWikiNumber(defense)],
          ['射程', formatWikiNumber(range)],
        ]}
      />
      <div className="grid gap-4 sm:grid-cols-2">
        <ResourceAmountChips title="征召成本" amounts={unit.recruitCost} />
        <ResourceAmountChips title="每日维护" amounts={unit.maintenanceCost} />
        <TitledBulletList title="特殊能力" items={unit.abilities} />
        <TitledBulletList
          title="克制对象"
          items={(Object.keys(counters) as (keyof typeof counters)[]).map(
            (target) => `${UNIT_CATEGORIES[target].name}: ${formatRate((counters[target] ?? 1) - 1, { sign: true })}`,
          )}
        />
      </div>
    </>
  );
}

/**
 * Effects come from two fields: effects is a table worded pair by pair, effect an optional text
 * that is put after those lines. For a technology without an entry in BUILDINGS_BY_TECH the last
 * list is handed undefined.
 */
function TechWikiDetail({ tech }: { tech: TechDefinition }) {
  // The row of prerequisites gives undefined for an empty list, because joining no names would
  // give an empty text instead of no value.
  const { id, desc, epoch, cost, prerequisites = [], effects, effect } = tech;
  const worded = Object.entries(effects).map(([key, value]) => describeDecreeEffects(key, value));
  return (
    <>
      <WikiIntroduction>{desc}</WikiIntroduction>
      <WikiInfoRows
        rows={[
          ['所属时代', getEpochName(epoch)],
          ['前置科技', prerequisites.length > 0 ? prerequisites.map(nameTech).join('、') : undefined],
        ]}
      />
      <ResourceAmountChips title="科研成本" amounts={cost} />
      <TitledBulletList title="科技效果" items={effect ? [...worded, effect] : worded} />
      <TitledBulletList title="解锁建筑" items={BUILDINGS_BY_TECH.get(id)} />
    </>
  );
}

/**
 * Names only the special types. A resource without a type is labelled 实物 in the row below.
 */
const RESOURCE_TYPES = { currency: '货币', virtual: '概念' } as const;

/**
 * The price is compared with undefined, so a price of 0 is still shown as one. The paragraph of
 * tags is hidden by empty:hidden when there are none, and then takes no room in the layout.
 */
function ResourceWikiDetail({ resource }: { resource: ResourceDefinition }) {
  const { basePrice, type, unlockEpoch, unlockTech, defaultOwner, tags } = resource;
  return (
    <>
      <WikiIntroduction>基础资源信息</WikiIntroduction>
      <WikiInfoRows
        rows={[
          ['基础价格', basePrice === undefined ? undefined : `${formatWikiNumber(basePrice)} 银币`],
          ['资源类型', type ? RESOURCE_TYPES[type] : '实物'],
          ['解锁时代', nameEpoch(unlockEpoch)],
          ['解锁科技', nameTech(unlockTech)],
          ['主要生产者', nameStratum(defaultOwner)],
        ]}
      />
      <p className="flex flex-wrap gap-1.5 empty:hidden">
        {tags.map((tag) => (
          <Badge key={tag}>{getTagName(tag)}</Badge>
        ))}
      </p>
    </>
  );
}

/**
 * The badge's variant follows the priority, tested from the top: 950 gives warning, 750 info and
 * 300 default. The limits belong to the upper step, so exactly 900 is a warning and exactly 700 an
 * info.
 */
function PolityWikiDetail({ polity: { description, conditions, priority, effects } }: { polity: Polity }) {
  // Worded before the markup, because the heading for the effects may appear only if there is at
  // least one line. Each line's text is its key, and positive picks the colour of gain or loss.
  const lines = describePolityEffects(effects);
  return (
    <>
      <WikiIntroduction>{description}</WikiIntroduction>
      <WikiHeading>触发条件</WikiHeading>
      <WikiIntroduction>{describePolityConditions(conditions)}</WikiIntroduction>
      <p className="flex flex-wrap items-center gap-2 text-sm text-parchment">
        优先级：
        <Badge variant={priority >= 900 ? 'warning' : priority >= 700 ? 'info' : 'default'}>{priority}</Badge>
        <span className="text-xs text-caption">（优先级越高越优先匹配）</span>
      </p>
      {lines.length > 0 && (
        <>
          <WikiHeading>政体效果</WikiHeading>
          <div className="grid gap-x-4 gap-y-1 text-sm sm:grid-cols-2">
            {lines.map(({ text, positive }) => (
              <IconLabel key={text} icon="Circle" size={7} className={positive ? 'text-gain' : 'text-loss'}>
                {text}
              </IconLabel>
            ))}
          </div>
        </>
      )}
    </>
  );
}
