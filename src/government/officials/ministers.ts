/*
 * Sets out what ministers bring to their posts and which buildings belong to whom. The stat that a
 * post calls for becomes a fraction from 0 to 1, and this scales the post's maxima in a straight
 * line. calculateMinisterEffects goes through the posts, finds the holder of each and turns the
 * bonuses into effect entries. Apart from that, the building helpers tell whether a building falls
 * to a post and how well it would ease shortages.
 */
import type { BuildingDefinition, BuildingId, PerResource, ResourceId } from '../../content/records';
import { getResource } from '../../content/resources';
import { clampFinite } from '../../platform/numbers';
import { indexById } from '../../platform/records';
import type {
  BuilderPost,
  EffectEntry,
  MinisterAssignments,
  MinisterPost,
  Official,
  OfficialStat,
  TargetedOfficialEffects,
} from '../records';
import { getOfficialStat } from './stats';

/**
 * calculateMinisterEffects gives out its entries in this order.
 */
export const MINISTER_ROLES: readonly MinisterPost[] = [
  'agriculture',
  'industry',
  'commerce',
  'civic',
  'military',
  'diplomacy',
];

export const MINISTER_TITLES: Readonly<Record<MinisterPost, string>> = {
  agriculture: '农业大臣',
  industry: '工业大臣',
  commerce: '商业大臣',
  civic: '市政大臣',
  military: '军事大臣',
  diplomacy: '外交大臣',
};

/** What a minister whose stat is 100 adds. */
interface MinisterRole {
  statKey: OfficialStat;
  productionMax?: number;
  tradeBonusMax?: number;
  militaryBonusMax?: number;
  trainingSpeedMax?: number;
  /** Points of relation a month. */
  diplomaticBonusMax?: number;
}

/**
 * `satisfies` checks the shape but keeps the exact fields of each post, so the bonus functions
 * below can read a maximum such as `tradeBonusMax` without allowing for undefined.
 */
export const MINISTER_ROLE_CONFIG = {
  agriculture: { statKey: 'administrative', productionMax: 0.12 },
  industry: { statKey: 'administrative', productionMax: 0.12 },
  commerce: { statKey: 'diplomacy', productionMax: 0.1, tradeBonusMax: 0.06 },
  civic: { statKey: 'administrative', productionMax: 0.1 },
  military: { statKey: 'military', militaryBonusMax: 0.15, trainingSpeedMax: 0.15 },
  diplomacy: { statKey: 'diplomacy', diplomaticBonusMax: 2 },
} as const satisfies Record<MinisterPost, MinisterRole>;

/**
 * Military and diplomacy have no category, which is why calculateMinisterEffects must deal with
 * both of them before it reads this table.
 */
export const MINISTER_ROLE_CATEGORY: Readonly<Record<BuilderPost, keyof TargetedOfficialEffects['categories']>> = {
  agriculture: 'gather',
  industry: 'industry',
  commerce: 'commerce',
  civic: 'civic',
};

/** The posts that can have buildings put up. */
export const AUTO_EXPANSION_MINISTER_ROLES: readonly BuilderPost[] = ['agriculture', 'industry', 'commerce', 'civic'];

/**
 * A list of ids, because commerce cuts across the building categories. Adding an id takes the
 * building away from the civic minister, but not from agriculture or industry.
 */
export const COMMERCE_BUILDING_IDS: readonly BuildingId[] = [
  'trading_post',
  'market',
  'trade_port',
  'stock_exchange',
  'rail_depot',
  'dockyard',
];

/**
 * The same person can suit one post and not another: commerce asks for his diplomacy, civic for
 * his administrative stat.
 */
export function getMinisterStat(official: Official | null | undefined, post: MinisterPost): number {
  return getOfficialStat(official, MINISTER_ROLE_CONFIG[post].statKey);
}

/** 0 to 1. */
export function getStatFraction(stat: number): number {
  // A stat over 100 earns no more than the full bonus, and a negative one does no harm.
  return clampFinite(stat / 100, 0, 1);
}

export function getMinisterProductionBonus(post: MinisterPost, stat: number): number {
  // Seen as a plain MinisterRole, each post may lack `productionMax`; military and diplomacy do
  // and get 0. A stat of 50 in industry gives 0.5 × 0.12 = 0.06.
  const role: MinisterRole = MINISTER_ROLE_CONFIG[post];
  return getStatFraction(stat) * (role.productionMax ?? 0);
}

export const getMinisterTradeBonus = (stat: number): number =>
  getStatFraction(stat) * MINISTER_ROLE_CONFIG.commerce.tradeBonusMax;
export const getMinisterMilitaryBonus = (stat: number): number =>
  getStatFraction(stat) * MINISTER_ROLE_CONFIG.military.militaryBonusMax;
export const getMinisterTrainingSpeedBonus = (stat: number): number =>
  getStatFraction(stat) * MINISTER_ROLE_CONFIG.military.trainingSpeedMax;
export const getMinisterDiplomaticBonus = (stat: number): number =>
  getStatFraction(stat) * MINISTER_ROLE_CONFIG.diplomacy.diplomaticBonusMax;

export function isCommerceBuilding({ id }: Pick<BuildingDefinition, 'id'>): boolean {
  return COMMERCE_BUILDING_IDS.includes(id);
}

/** A dockyard is both industry and commerce; what is commerce is no longer civic. */
export function isBuildingInMinisterDomain(building: BuildingDefinition | undefined, post: MinisterPost): boolean {
  if (!building) return false;
  if (post === 'commerce') return isCommerceBuilding(building);
  if (post === 'agriculture') return building.cat === 'gather';
  if (post === 'industry') return building.cat === 'industry';
  // Military and diplomacy end here with false: they have no buildings.
  return post === 'civic' && building.cat === 'civic' && !isCommerceBuilding(building);
}

/** The goods that a building makes: no silver, no places, no capacities. */
export function getGoodsOutputs({ output }: Pick<BuildingDefinition, 'output'>): ResourceId[] {
  return (Object.keys(output) as ResourceId[]).filter((id) => {
    const resource = getResource(id);
    // Ordinary goods are the resources that carry no `type`. Output keys that aren't known as
    // resources drop out as well.
    return resource !== undefined && resource.type === undefined;
  });
}

/** How much of what the country lacks a building would make; ratios are supply by demand. */
export function getShortageOutputScore(building: BuildingDefinition, supplyRatios: PerResource): number {
  return getGoodsOutputs(building).reduce((score, good) => {
    const ratio = supplyRatios[good];
    // A good without a known ratio, or with an infinite one, counts as not lacking.
    if (ratio === undefined || !Number.isFinite(ratio)) return score;
    // A ratio of 0.6 and an output of 5 score 0.4 × 5 = 2. A surplus scores 0 instead of a
    // negative number, so it can't hide the lack of another good.
    return score + Math.max(0, 1 - ratio) * Math.max(0, building.output[good] ?? 0);
  }, 0);
}

/** What the ministers do for the country, post after post. */
export function calculateMinisterEffects(
  assignments: Partial<MinisterAssignments> | null = {},
  officials: readonly Official[] = [],
): EffectEntry[] {
  const index = indexById(officials);
  const entries = MINISTER_ROLES.flatMap((post): EffectEntry[] => {
    // An assigned id that matches no official yields nothing, so an assignment may outlast its
    // holder without causing an error here.
    const minister = index.get(assignments?.[post] ?? '');
    if (!minister) return [];
    const stat = getMinisterStat(minister, post);
    if (post === 'military') {
      return [
        { type: 'militaryBonus', target: null, value: getMinisterMilitaryBonus(stat) },
        { type: 'trainingSpeed', target: null, value: getMinisterTrainingSpeedBonus(stat) },
      ];
    }
    if (post === 'diplomacy') {
      return [{ type: 'diplomaticBonus', target: null, value: getMinisterDiplomaticBonus(stat) }];
    }
    const production = {
      type: 'categories',
      target: MINISTER_ROLE_CATEGORY[post],
      value: getMinisterProductionBonus(post, stat),
    };
    // Commerce alone has two effects from one stat: at 100 it gives 0.1 to the production of its
    // category and 0.06 to trade.
    if (post !== 'commerce') return [production];
    return [production, { type: 'tradeBonus', target: null, value: getMinisterTradeBonus(stat) }];
  });
  // Bonuses of zero are left out, so a minister whose stat is 0 adds no entries at all.
  return entries.filter(({ value }) => value !== 0);
}
