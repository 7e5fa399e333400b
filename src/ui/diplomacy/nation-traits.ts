/*
 * Translates a nation's cultural traits into coloured tags. Traits that are switched on are looked
 * up by their key in one table, and the trading style by its value in another. Both lookups give a
 * list of one tag or none, so unknown entries vanish when the lists are joined.
 */
import type { CulturalTraits } from '../../world/records';
import type { RelationBadge } from './display-tables';

type Tag = RelationBadge;

/**
 * A trait without an entry here is silently left out, so a new one shows only once it has been
 * added under its exact key.
 */
const CULTURAL_TRAIT_TAGS: Readonly<Record<string, Tag>> = {
  militaryFocus: { label: '注重军事', variant: 'danger' },
  militaryTradition: { label: '军事传统', variant: 'danger' },
  militarySociety: { label: '尚武社会', variant: 'danger' },
  warlike: { label: '好战', variant: 'danger' },
  isolationist: { label: '孤立主义', variant: 'default' },
  isolationism: { label: '闭关锁国', variant: 'default' },
  religiousFocus: { label: '宗教狂热', variant: 'primary' },
  religiousFervor: { label: '宗教狂热', variant: 'primary' },
  divineKingship: { label: '神权', variant: 'primary' },
  peacefulTrade: { label: '和平贸易', variant: 'success' },
  agriculturalFocus: { label: '农业立国', variant: 'success' },
  miningExpertise: { label: '矿业专精', variant: 'warning' },
  craftExcellence: { label: '工匠精神', variant: 'warning' },
  navalSupremacy: { label: '海上霸权', variant: 'info' },
  navalTradition: { label: '航海传统', variant: 'info' },
  seafaringMastery: { label: '航海大师', variant: 'info' },
  culturalHegemony: { label: '文化霸权', variant: 'info' },
  philosophyCenter: { label: '哲学中心', variant: 'info' },
  raidingCulture: { label: '掠夺文化', variant: 'warning' },
  revolutionaryZeal: { label: '革命狂热', variant: 'danger' },
  financialExpertise: { label: '金融专精', variant: 'success' },
};

/**
 * Keyed by the value of tradingStyle, not by the name of a trait.
 */
const TRADING_STYLE_TAGS: Readonly<Record<string, Tag>> = {
  aggressive: { label: '激进贸易', variant: 'warning' },
  merchant: { label: '商业至上', variant: 'primary' },
  maritime: { label: '海上贸易', variant: 'info' },
  monopolistic: { label: '垄断经营', variant: 'info' },
  capitalist: { label: '自由资本', variant: 'success' },
};

/**
 * Only the table's own keys count: a plain lookup of a name such as toString would find an
 * inherited function and pass it off as a tag.
 */
const find = (tags: Readonly<Record<string, Tag>>, key: string | undefined): Tag[] =>
  key !== undefined && Object.hasOwn(tags, key) ? [tags[key] as Tag] : [];

/** What a nation is like; how it trades comes last. */
export function listTraitTags(traits: CulturalTraits = {}): Tag[] {
  // The strict comparison also drops tradingStyle, whose value is a string. Tags follow the order
  // of the keys in the traits, not that of the table.
  const leanings = Object.keys(traits).filter((key) => traits[key] === true);
  return [
    ...leanings.flatMap((key) => find(CULTURAL_TRAIT_TAGS, key)),
    ...find(TRADING_STYLE_TAGS, traits.tradingStyle),
  ];
}
