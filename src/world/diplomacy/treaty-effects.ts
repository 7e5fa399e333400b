/*
 * Holds what each kind of treaty grants and turns a nation's list of treaties into one set of
 * effects. getActiveTreaties drops the treaties that are over or not with the player, and
 * aggregateTreatyEffects merges the table entries of the rest. describeTreatyEffects reads the
 * same table for a single kind and returns labels for the player. Both look entries up through
 * getTreatyEffect, so a kind that is not in the table adds no effect and no label.
 */
import type { Nation, Treaty, TreatyType } from '../records';

/**
 * An omitted field means no effect: 1 for the tariff multiplier, 0 for amounts, false for
 * permissions.
 */
interface TreatyEffect {
  name: string;
  /**
   * A factor on the tariff, so smaller is better: 0.85 takes off 15%, and 0 waives it.
   */
  tariffMultiplier?: number;
  /**
   * A plain number of places; infinity stands for no limit.
   */
  extraMerchantSlots?: number;
  /** Share of the ordinary places for merchants. */
  extraMerchantSlotsPercent?: number;
  tradeEfficiencyBonus?: number;
  relationDecayReduction?: number;
  techBonus?: number;
  profitRepatriationRate?: number;
  allowForceTrade?: boolean;
  bypassRelationCap?: boolean;
  overseasBuildingAccess?: boolean;
  mutualDefense?: boolean;
  priceConvergence?: boolean;
}

/**
 * The Record type demands an entry for every TreatyType, so a new kind does not compile until its
 * effects are given here.
 */
export const TREATY_EFFECTS: Readonly<Record<TreatyType, TreatyEffect>> = {
  trade_agreement: {
    name: '贸易协定',
    tariffMultiplier: 0.85,
    extraMerchantSlotsPercent: 0.2,
    tradeEfficiencyBonus: 0.08,
    relationDecayReduction: 0.1,
  },
  open_market: {
    name: '开放市场',
    tariffMultiplier: 0.9,
    extraMerchantSlots: Number.POSITIVE_INFINITY,
    tradeEfficiencyBonus: 0,
    allowForceTrade: true,
    bypassRelationCap: true,
  },
  free_trade: {
    name: '自由贸易协定',
    tariffMultiplier: 0,
    extraMerchantSlotsPercent: 0.5,
    relationDecayReduction: 0.3,
  },
  investment_pact: {
    name: '投资协议',
    tariffMultiplier: 0.9,
    extraMerchantSlots: 1,
    overseasBuildingAccess: true,
    profitRepatriationRate: 1,
  },
  non_aggression: { name: '互不侵犯条约', tariffMultiplier: 1, extraMerchantSlots: 0, relationDecayReduction: 0.5 },
  peace_treaty: { name: '和平条约', tariffMultiplier: 1, extraMerchantSlots: 0 },
  academic_exchange: { name: '学术交流', tariffMultiplier: 1, extraMerchantSlots: 0, techBonus: 0.05 },
  defensive_pact: { name: '共同防御', tariffMultiplier: 0.9, extraMerchantSlots: 1, mutualDefense: true },
  military_alliance: {
    name: '军事同盟',
    tariffMultiplier: 0.85,
    extraMerchantSlots: 2,
    relationDecayReduction: 0.8,
    mutualDefense: true,
  },
  economic_bloc: {
    name: '经济共同体',
    tariffMultiplier: 0.6,
    extraMerchantSlots: 5,
    tradeEfficiencyBonus: 0.4,
    overseasBuildingAccess: true,
  },
};

/**
 * Unlike TreatyEffect, every field is filled, so readers need no defaults of their own.
 */
export interface TreatyEffectSummary {
  tariffMultiplier: number;
  extraMerchantSlots: number;
  extraMerchantSlotsPercent: number;
  tradeEfficiencyBonus: number;
  hasOverseasAccess: boolean;
  hasMutualDefense: boolean;
  relationDecayReduction: number;
  techBonus: number;
  hasPriceConvergence: boolean;
  allowForceTrade: boolean;
  bypassRelationCap: boolean;
  activeTreatyTypes: string[];
}

/**
 * Entries must be lower case, because the status is lowered before the lookup.
 */
const ENDED = new Set(['expired', 'terminated', 'cancelled']);

function getTreatyEffect(type: string): TreatyEffect | undefined {
  // Without the check for an own key, a type such as "constructor" would find a member that the
  // table inherits from Object.
  return Object.hasOwn(TREATY_EFFECTS, type) ? TREATY_EFFECTS[type as TreatyType] : undefined;
}

/** A treaty without a last day runs until somebody ends it. */
export function isTreatyActiveOnDay({ endDay }: Pick<Treaty, 'endDay'>, day: number): boolean {
  return !(typeof endDay === 'number' && Number.isFinite(endDay)) || day < endDay;
}

/** The treaties in force between a nation and the player. */
export function getActiveTreaties(nation: Partial<Nation> | null | undefined, day: number): Treaty[] {
  const treaties = nation?.treaties;
  // A missing nation, or one whose treaties are not a list, has none in force.
  if (!Array.isArray(treaties)) return [];
  return treaties.filter((treaty) => {
    // Only an explicit false marks a treaty as not with the player; one without the field counts
    // as his.
    if (!treaty || treaty.withPlayer === false || ENDED.has(String(treaty.status ?? '').toLowerCase())) return false;
    // The last day itself is no longer covered: with an endDay of 100 a treaty holds on day 99 and
    // is over on day 100.
    return isTreatyActiveOnDay(treaty, day);
  });
}

/** What all treaties in force with a nation come to together. */
export function aggregateTreatyEffects(nation: Partial<Nation> | null | undefined, day: number): TreatyEffectSummary {
  const treaties = getActiveTreaties(nation, day);
  // These are the neutral values, which a nation without treaties keeps. The list of types is
  // taken before the table is consulted, so it also holds unknown kinds, and a kind twice if two
  // such treaties run.
  const summary: TreatyEffectSummary = {
    tariffMultiplier: 1,
    extraMerchantSlots: 0,
    extraMerchantSlotsPercent: 0,
    tradeEfficiencyBonus: 0,
    hasOverseasAccess: false,
    hasMutualDefense: false,
    relationDecayReduction: 0,
    techBonus: 0,
    hasPriceConvergence: false,
    allowForceTrade: false,
    bypassRelationCap: false,
    activeTreatyTypes: treaties.map(({ type }) => type),
  };
  for (const { type } of treaties) {
    const effect = getTreatyEffect(type);
    if (!effect) continue;
    // Discounts do not multiply; the best one wins. A trade agreement at 0.85 beside an economic
    // bloc at 0.6 gives 0.6, not 0.51.
    summary.tariffMultiplier = Math.min(summary.tariffMultiplier, effect.tariffMultiplier ?? 1);
    // Places add up: an investment pact and a military alliance give 1 + 2 = 3. Once an open
    // market has added infinity, the sum stays infinite.
    summary.extraMerchantSlots += effect.extraMerchantSlots ?? 0;
    summary.extraMerchantSlotsPercent += effect.extraMerchantSlotsPercent ?? 0;
    // The largest bonus counts, as does the largest reduction of decay below: 0.5 and 0.8 give
    // 0.8, so the sum cannot pass what a single treaty grants.
    summary.tradeEfficiencyBonus = Math.max(summary.tradeEfficiencyBonus, effect.tradeEfficiencyBonus ?? 0);
    summary.relationDecayReduction = Math.max(summary.relationDecayReduction, effect.relationDecayReduction ?? 0);
    // Adds up without a cap, so two academic exchanges give 0.1.
    summary.techBonus += effect.techBonus ?? 0;
    // One treaty that grants a permission is enough, and no other treaty can take it back.
    summary.hasOverseasAccess ||= effect.overseasBuildingAccess === true;
    summary.hasMutualDefense ||= effect.mutualDefense === true;
    summary.hasPriceConvergence ||= effect.priceConvergence === true;
    summary.allowForceTrade ||= effect.allowForceTrade === true;
    summary.bypassRelationCap ||= effect.bypassRelationCap === true;
  }
  return summary;
}

/**
 * Rounding also hides binary fractions: 1 - 0.85 is slightly more than 0.15, yet reads as 15.
 */
const percent = (fraction: number): number => Math.round(fraction * 100);

/** The effects of a kind of treaty, as the player reads them. */
export function describeTreatyEffects(type: string): string[] {
  const effect = getTreatyEffect(type);
  if (!effect) return [];
  const labels: string[] = [];
  // The tariff multiplier gets no default, since a missing one and a 1 both lead to no label.
  const { tariffMultiplier, extraMerchantSlots = 0, extraMerchantSlotsPercent = 0 } = effect;
  if (effect.bypassRelationCap) labels.push('绕过关系限制');
  if (effect.allowForceTrade) labels.push('允许强制贸易');
  // Infinity is tested first, or the label would read "+Infinity". The branches give at most one
  // label about places, and a fixed number goes before a share.
  if (extraMerchantSlots === Number.POSITIVE_INFINITY) labels.push('商人槽位无限');
  else if (extraMerchantSlots > 0) labels.push(`商人槽位 +${extraMerchantSlots}`);
  else if (extraMerchantSlotsPercent > 0) labels.push(`商人槽位 +${percent(extraMerchantSlotsPercent)}%`);
  // Zero has wording of its own, so it must be caught before the general discount, which would
  // show 100%.
  if (tariffMultiplier === 0) labels.push('关税免除');
  else if (tariffMultiplier !== undefined && tariffMultiplier < 1)
    labels.push(`关税 -${percent(1 - tariffMultiplier)}%`);
  // A bonus of 0, as an open market has, is falsy and gives no label.
  if (effect.tradeEfficiencyBonus) labels.push(`利润 +${percent(effect.tradeEfficiencyBonus)}%`);
  if (effect.priceConvergence) labels.push('价格联动');
  if (effect.overseasBuildingAccess) labels.push('可建海外设施');
  if (effect.mutualDefense) labels.push('共同防御');
  if (effect.relationDecayReduction) labels.push(`关系衰减 -${percent(effect.relationDecayReduction)}%`);
  if (effect.techBonus) labels.push(`科技 +${percent(effect.techBonus)}%`);
  return labels;
}
