/*
 * Builds the encyclopedia's content out of the game's own tables. On loading, each table is mapped
 * to entries of one shape: id, name, icon, colour and summary serve the list, and the body carries
 * the source record with its type for the detail view. Polities with a negative priority are left
 * out, ideologies are sorted and the event lists merged; the remaining tables keep their order.
 * searchEntries later narrows the entries of one category without changing them.
 */
import { BUILDINGS } from '../../content/buildings';
import type { BuildingDefinition, ResourceDefinition, StratumDefinition, TechDefinition } from '../../content/records';
import { RESOURCE_IDS, RESOURCES } from '../../content/resources';
import { STRATA, STRATUM_IDS } from '../../content/strata';
import { TECHS } from '../../content/techs';
import { DIPLOMATIC_EVENTS } from '../../events/lists/diplomatic';
import { EPOCH_EVENTS } from '../../events/lists/era';
import { RANDOM_EVENTS } from '../../events/lists/random';
import type { GameEvent } from '../../events/records';
import { POLITIES } from '../../government/polities';
import type { Polity } from '../../government/records';
import { IDEOLOGIES } from '../../ideology/catalogue';
import type { IdeologyDefinition } from '../../ideology/records';
import type { MilitaryUnitType } from '../../war/records';
import { UNIT_TYPES } from '../../war/units';
import type { IconProps } from '../kit/Icon';
import { type ArticleSection, ENCYCLOPEDIA_ARTICLES } from './articles';
import { getTagName } from './wiki-text';

/**
 * An event together with the list it was taken from, which the event itself need not tell.
 */
export interface EventRecord {
  kind: 'random' | 'epoch' | 'diplomatic';
  event: GameEvent;
}

/** What each kind of entry is drawn from: the game's own records. */
interface WikiRecords {
  article: readonly ArticleSection[];
  polity: Polity;
  ideology: IdeologyDefinition;
  stratum: StratumDefinition;
  building: BuildingDefinition;
  unit: MilitaryUnitType;
  tech: TechDefinition;
  event: EventRecord;
  resource: ResourceDefinition;
}

/**
 * Turns each key of WikiRecords into a pair of type and data, then takes the union of these pairs.
 * The two thus stay tied: type 'tech' accepts only a TechDefinition as data, and a switch on type
 * narrows data. A kind added to WikiRecords joins the union by itself.
 */
export type WikiBody = { [Type in keyof WikiRecords]: { type: Type; data: WikiRecords[Type] } }[keyof WikiRecords];

export interface WikiEntry {
  /**
   * Must be unique within its category, where it is the list's key and the means to find the
   * chosen entry again. Polities use their name for it.
   */
  id: string;
  name: string;
  icon: IconProps['name'];
  /** The class of the icon's colour. */
  color: string;
  /**
   * Stands under the name in the list and is searched along with it.
   */
  summary: string;
  body: WikiBody;
}

export interface WikiCategory {
  id: string;
  label: string;
  icon: IconProps['name'];
  entries: readonly WikiEntry[];
}

/**
 * The position is the rank. A rarity missing here would get -1 from indexOf and sort before
 * legendary.
 */
const IDEOLOGY_RARITY_ORDER = ['legendary', 'rare', 'uncommon', 'common'];

/**
 * Sorts by epoch, then rarity, then name in Chinese collation; a later key counts only where the
 * earlier difference is 0. A common ideology of epoch 1 therefore comes before a legendary one of
 * epoch 2.
 */
function listIdeologiesForWiki(): IdeologyDefinition[] {
  // sort works in place, so it gets a copy and the order of the shared IDEOLOGIES stays as it is.
  return [...IDEOLOGIES].sort(
    (one, other) =>
      one.unlockEpoch - other.unlockEpoch ||
      IDEOLOGY_RARITY_ORDER.indexOf(one.rarity) - IDEOLOGY_RARITY_ORDER.indexOf(other.rarity) ||
      one.name.localeCompare(other.name, 'zh'),
  );
}

/** An event that stands in several lists is told once. */
function listEvents(): WikiEntry[] {
  // The order decides: an event found in both the random and the epoch list is told as a random
  // one, with that kind and colour.
  const lists = [
    { kind: 'random', color: 'text-amber-300', events: RANDOM_EVENTS },
    { kind: 'epoch', color: 'text-sky-300', events: EPOCH_EVENTS },
    { kind: 'diplomatic', color: 'text-emerald-300', events: DIPLOMATIC_EVENTS },
  ] as const;
  // Keyed by id to notice repeats. A Map gives its values back in the order of insertion, so the
  // entries follow the lists.
  const entries = new Map<string, WikiEntry>();
  for (const { kind, color, events } of lists) {
    for (const event of events) {
      const { id, name, icon, description } = event;
      // Without this the later list would replace the entry's content, though it would keep its
      // earlier position.
      if (entries.has(id)) continue;
      const body: WikiBody = { type: 'event', data: { kind, event } };
      // Epoch events share one clock icon; the others show their own.
      entries.set(id, { id, name, icon: kind === 'epoch' ? 'Clock' : icon, color, summary: description, body });
    }
  }
  return [...entries.values()];
}

/** The game's own tables, as the player reads them. They never change: one list serves the whole visit. */
export const ENCYCLOPEDIA_CATEGORIES: readonly WikiCategory[] = [
  {
    id: 'mechanics',
    label: '核心机制',
    icon: 'BookOpen',
    entries: ENCYCLOPEDIA_ARTICLES.map(({ sections, ...article }) => ({
      ...article,
      color: 'text-gold',
      body: { type: 'article', data: sections },
    })),
  },
  {
    id: 'polities',
    label: '政体系统',
    icon: 'Crown',
    entries: POLITIES.filter(({ priority }) => priority >= 0).map((polity) => ({
      id: polity.name,
      name: polity.name,
      icon: polity.icon,
      color: polity.color,
      summary: polity.description,
      body: { type: 'polity', data: polity },
    })),
  },
  {
    id: 'ideologies',
    label: '理念体系',
    icon: 'Sparkles',
    entries: listIdeologiesForWiki().map((ideology) => ({
      id: ideology.id,
      name: ideology.name,
      icon: ideology.icon,
      color: ideology.color,
      summary: ideology.desc,
      body: { type: 'ideology', data: ideology },
    })),
  },
  {
    id: 'economy',
    label: '社会阶层',
    icon: 'Users',
    entries: STRATUM_IDS.map((id) => {
      // STRATUM_IDS gives the order, STRATA the record for each id.
      const { name, icon, desc } = STRATA[id];
      return { id, name, icon, color: 'text-accent', summary: desc, body: { type: 'stratum', data: STRATA[id] } };
    }),
  },
  {
    id: 'buildings',
    label: '建筑设施',
    icon: 'Home',
    entries: BUILDINGS.map((building) => ({
      id: building.id,
      name: building.name,
      icon: building.visual.icon,
      color: building.visual.text,
      summary: building.desc,
      body: { type: 'building', data: building },
    })),
  },
  {
    id: 'military',
    label: '军事单位',
    icon: 'Shield',
    entries: Object.values(UNIT_TYPES).map((unit) => ({
      id: unit.id,
      name: unit.name,
      icon: unit.icon,
      color: 'text-red-300',
      summary: unit.desc,
      body: { type: 'unit', data: unit },
    })),
  },
  {
    id: 'technologies',
    label: '科技研究',
    icon: 'Cpu',
    entries: TECHS.map((tech) => ({
      id: tech.id,
      name: tech.name,
      icon: 'Cpu',
      color: 'text-cyan-300',
      summary: tech.desc,
      body: { type: 'tech', data: tech },
    })),
  },
  { id: 'events', label: '事件列表', icon: 'Zap', entries: listEvents() },
  {
    id: 'resources',
    label: '物资资源',
    icon: 'Package',
    entries: RESOURCE_IDS.map((id) => {
      // A resource's summary is made of its tag names, so a search finds it by tag as well.
      // Without tags the summary is empty.
      const { name, icon, color, tags } = RESOURCES[id];
      const summary = tags.map(getTagName).join(' · ');
      return { id, name, icon, color, summary, body: { type: 'resource', data: RESOURCES[id] } };
    }),
  },
];

/** By name and text; blanks and the size of letters don't matter. */
export function searchEntries(entries: readonly WikiEntry[], search: string): readonly WikiEntry[] {
  // Only blanks at the ends are dropped; one inside the text has to match.
  const text = search.trim().toLowerCase();
  // Gives back the given array itself, not a copy.
  if (!text) return entries;
  // Name and summary are tested as one text joined by a space, so a match may run from the end of
  // the name into the summary.
  return entries.filter(({ name, summary }) => `${name} ${summary}`.toLowerCase().includes(text));
}
