/*
 * Puts a worth on a single effect entry, as a plain number without sign. The figure is first
 * brought to a common scale, then multiplied by a weight for its type, a factor for the price of
 * its target and a factor for the silver flow. Market and rates are passed in and may be missing,
 * in which case their factors fall back to defaults. Nothing is stored between calls.
 */
import type { PerResource } from '../../content/records';
import { getResource } from '../../content/resources';
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import type { EffectEntry, OfficialEffectType } from '../records';

// What the effects of an official are worth: it decides the salary that he asks.

/** What a unit of an effect is worth; without an entry 1. */
export const EFFECT_VALUE_WEIGHTS: Readonly<Partial<Record<OfficialEffectType, number>>> = {
  taxIncome: 1.4,
  taxEfficiency: 1.3,
  tradeBonus: 1.2,
  buildingCostMod: 1.1,
  productionInputCost: 1.3,
  buildings: 1.2,
  categories: 1.4,
  passive: 0.8,
  passivePercent: 1.1,
  resourceSupplyMod: 1.1,
  needsReduction: 1.2,
  maxPop: 0.9,
  researchSpeed: 1.2,
  approval: 0.8,
  coalitionApproval: 0.9,
  stability: 1.1,
  organizationDecay: 0.9,
  diplomaticBonus: 0.8,
  diplomaticIncident: 0.7,
  diplomaticCooldown: 0.8,
  factionConflict: 0.9,
  resourceWaste: 0.9,
};

/** Effects that are fractions: their figures are small. */
export const VALUED_EFFECT_TYPES: ReadonlySet<string> = new Set<OfficialEffectType>([
  'buildings',
  'categories',
  'wartimeProduction',
  'tradeBonus',
  'taxEfficiency',
  'buildingCostMod',
  'productionInputCost',
  'taxIncome',
  'passivePercent',
  'stratumDemandMod',
  'resourceDemandMod',
  'resourceSupplyMod',
  'needsReduction',
  'maxPop',
  'populationGrowth',
  'researchSpeed',
  'organizationDecay',
  'stability',
  'militaryBonus',
  'militaryUpkeep',
  'diplomaticBonus',
  'diplomaticCooldown',
  'corruption',
  'factionConflict',
  'resourceWaste',
  'diplomaticIncident',
]);

/**
 * A resource with several tags takes the product: luxury and industrial give 1.3 * 1.15 = 1.495. A
 * tag without an entry counts as 1.
 */
const TAG_FACTORS: Readonly<Record<string, number>> = {
  currency: 2,
  essential: 0.7,
  luxury: 1.3,
  industrial: 1.15,
  raw_material: 0.9,
  special: 1.1,
};

export type PriceList = { prices?: PerResource } | null | undefined;

/** 0.4 to 3: how much more an effect on a dear good is worth. */
export function getResourceValueFactor(resourceId: string, market: PriceList): number {
  const resource = getResource(resourceId);
  if (!resource) return 1;
  const price = toFiniteNumber(market?.prices?.[resourceId as keyof PerResource], resource.basePrice ?? 1);
  const tags = resource.tags.reduce((factor, tag) => factor * (TAG_FACTORS[tag] ?? 1), 1);
  // The price is bounded before the tags apply, and the product again: a luxury at price 20 gives
  // 4, cut to 2.5, times 1.3 = 3.25, cut to 3.
  return clampFinite(clampFinite(price / 5, 0.4, 2.5) * tags, 0.4, 3);
}

/** Effects whose worth grows with the silver that flows through the country. */
const FISCAL_TYPES: ReadonlySet<string> = new Set<OfficialEffectType>([
  'taxIncome',
  'taxEfficiency',
  'tradeBonus',
  'categories',
]);

/**
 * Example: taxIncome of 0.1 without target at 320 silver gives 0.1 * 12 = 1.2, times 1.4, times
 * about 1.05, so about 1.76.
 */
export function estimateEffectCost(
  { type, target, value }: EffectEntry,
  market: PriceList,
  rates?: PerResource | null,
): number {
  let size = Math.abs(value);
  let weight = EFFECT_VALUE_WEIGHTS[type as OfficialEffectType] ?? 1;
  // Brings fractions near the scale of the absolute figures: 0.1 becomes 1.2, while an approval of
  // 15 becomes 0.5.
  if (VALUED_EFFECT_TYPES.has(type)) size *= 12;
  if (type === 'approval') size /= 30;
  if (type === 'passive') size /= 45;
  if (type === 'buildings' || type === 'productionInputCost') weight *= 0.7;
  if (type === 'wartimeProduction') weight *= 0.6;
  const targetFactor = target && getResource(target) ? Math.min(1.5, getResourceValueFactor(target, market)) : 1;
  const flow = FISCAL_TYPES.has(type) ? Math.abs(toFiniteNumber(rates?.silver)) : 0;
  // Grows by the logarithm, so riches count ever less: 2880 silver gives 0.9 + 0.5 * log10(10) =
  // 1.4, the cap. Without a flow the factor is neutral.
  const flowFactor = flow > 0 ? clampFinite(0.9 + 0.5 * Math.log10(1 + flow / 320), 0.85, 1.4) : 1;
  return size * weight * targetFactor * flowFactor;
}
