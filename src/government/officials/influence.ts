/*
 * Turns a list of officials into the sums a day can apply: the effects of the officials
 * themselves, the effects of their stances, and the influence they add to the strata. Both
 * aggregates start from a fresh record of zeros and empty maps, and hand forEachEffect a local
 * `add` that books each effect under its type. Being unpaid halves the first sum and the
 * influence, but leaves stances alone. The score of a single official feeds the influence by
 * stratum, which scales, caps and shares it out. A null list counts as an empty one, and empty
 * places in a list are passed over.
 */
import type { PerBuilding, PerResource, PerStratum, StratumId } from '../../content/records';
import { sanitizeAmount, toFiniteNumber } from '../../platform/numbers';
import type { Official, OfficialEffectType, StanceContext, TargetedOfficialEffects } from '../records';
import { forEachEffect } from './effect-map';
import { FINANCIAL_SATISFACTION_LEVELS, PROPERTY_VALUE } from './finances';
import { areStanceConditionsMet } from './stances';

/** The sum of all officials' own effects, under the names by which a day adds them up. */
export interface OfficialEffects {
  buildings: PerBuilding;
  buildingProductionMod: TargetedOfficialEffects['categories'] & TargetedOfficialEffects['buildingProductionMod'];
  passiveGains: PerResource;
  passivePercentGains: PerResource;
  decreeStratumDemandMod: PerStratum;
  decreeResourceDemandMod: PerResource;
  resourceSupplyMod: PerResource;
  resourceWaste: PerResource;
  productionInputCost: PerBuilding;
  approval: PerStratum;
  wartimeProduction: number;
  tradeBonus: number;
  taxEfficiency: number;
  buildingCostMod: number;
  taxBonus: number;
  corruption: number;
  needsReduction: number;
  extraMaxPop: number;
  populationGrowth: number;
  researchSpeed: number;
  coalitionApproval: number;
  legitimacyBonus: number;
  organizationDecay: number;
  factionConflict: number;
  stability: number;
  militaryBonus: number;
  militaryUpkeep: number;
  diplomaticBonus: number;
  diplomaticCooldown: number;
  diplomaticIncident: number;
}

/**
 * Picks the keys of T whose values fit V. Splitting the sum into figures and maps this way lets
 * the compiler refuse a table entry that sends a plain figure into a map, or the reverse.
 */
type KeysOf<T, V> = { [K in keyof T]: T[K] extends V ? K : never }[keyof T];
type FigureKey = KeysOf<OfficialEffects, number>;
type MapKey = Exclude<keyof OfficialEffects, FigureKey>;

/**
 * Has to build a new object for each call, because the aggregation writes into the nested maps; a
 * shared constant would carry one day's sums into the next.
 */
const createOfficialEffects = (): OfficialEffects => ({
  buildings: {},
  buildingProductionMod: {},
  passiveGains: {},
  passivePercentGains: {},
  decreeStratumDemandMod: {},
  decreeResourceDemandMod: {},
  resourceSupplyMod: {},
  resourceWaste: {},
  productionInputCost: {},
  approval: {},
  wartimeProduction: 0,
  tradeBonus: 0,
  taxEfficiency: 0,
  buildingCostMod: 0,
  taxBonus: 0,
  corruption: 0,
  needsReduction: 0,
  extraMaxPop: 0,
  populationGrowth: 0,
  researchSpeed: 0,
  coalitionApproval: 0,
  legitimacyBonus: 0,
  organizationDecay: 0,
  factionConflict: 0,
  stability: 0,
  militaryBonus: 0,
  militaryUpkeep: 0,
  diplomaticBonus: 0,
  diplomaticCooldown: 0,
  diplomaticIncident: 0,
});

/** Effects with a target that have another name in the sum. */
const MAP_KEYS: Readonly<Partial<Record<OfficialEffectType, MapKey>>> = {
  buildings: 'buildings',
  buildingProductionMod: 'buildingProductionMod',
  categories: 'buildingProductionMod',
  passive: 'passiveGains',
  passivePercent: 'passivePercentGains',
  stratumDemandMod: 'decreeStratumDemandMod',
  resourceDemandMod: 'decreeResourceDemandMod',
  resourceSupplyMod: 'resourceSupplyMod',
  resourceWaste: 'resourceWaste',
  productionInputCost: 'productionInputCost',
  approval: 'approval',
};

/**
 * Effects that are plain figures. A type that stands in neither table is dropped without a word by
 * `add`, so a new effect type needs an entry here or above before it counts.
 */
const FIGURE_KEYS: Readonly<Partial<Record<OfficialEffectType, FigureKey>>> = {
  taxIncome: 'taxBonus',
  maxPop: 'extraMaxPop',
  wartimeProduction: 'wartimeProduction',
  tradeBonus: 'tradeBonus',
  taxEfficiency: 'taxEfficiency',
  buildingCostMod: 'buildingCostMod',
  corruption: 'corruption',
  needsReduction: 'needsReduction',
  populationGrowth: 'populationGrowth',
  researchSpeed: 'researchSpeed',
  coalitionApproval: 'coalitionApproval',
  legitimacyBonus: 'legitimacyBonus',
  organizationDecay: 'organizationDecay',
  factionConflict: 'factionConflict',
  stability: 'stability',
  militaryBonus: 'militaryBonus',
  militaryUpkeep: 'militaryUpkeep',
  diplomaticBonus: 'diplomaticBonus',
  diplomaticCooldown: 'diplomaticCooldown',
  diplomaticIncident: 'diplomaticIncident',
};

/**
 * Looks at own keys only, so a type such as 'constructor' gives undefined and not something
 * inherited from Object.prototype.
 */
const lookUp = <T>(table: Readonly<Record<string, T>>, key: string): T | undefined =>
  Object.hasOwn(table, key) ? table[key] : undefined;

/** Who isn't paid does half the work, who is short of money does less and takes his part elsewhere. */
export function aggregateOfficialEffects(
  officials: readonly Official[] | null | undefined,
  officialsPaid: boolean,
): OfficialEffects {
  const sum = createOfficialEffects();
  const paidFactor = officialsPaid ? 1 : 0.5;
  for (const official of officials ?? []) {
    if (!official) continue;
    // A missing or unknown level counts as satisfied, so such a record still has a multiplier.
    const level =
      lookUp(FINANCIAL_SATISFACTION_LEVELS, official.financialSatisfaction ?? '') ??
      FINANCIAL_SATISFACTION_LEVELS.satisfied;
    // Pay and satisfaction multiply. With an effectMult of 0.8, an unpaid official's effect of 0.1
    // would add 0.1 × 0.5 × 0.8 = 0.04.
    const factor = paidFactor * level.effectMult;
    // Scaled by pay but not by effectMult, and booked once per official even if he has no effects.
    // Effects of the type 'corruption' add to the same figure.
    sum.corruption += paidFactor * level.corruption;
    const add = (type: string, target: string | null, value: number): void => {
      const mapKey = lookUp(MAP_KEYS, type);
      const figureKey = lookUp(FIGURE_KEYS, type);
      // A map effect without a target ends up nowhere, since its type has no figure key either. A
      // figure effect that carries a target is still added, and the target is ignored.
      if (mapKey && target !== null) {
        // 'categories' and 'buildingProductionMod' lead to the same map, so category ids and
        // building ids stand side by side in it as keys.
        const map = sum[mapKey] as Record<string, number>;
        map[target] = (map[target] ?? 0) + value * factor;
      } else if (figureKey) {
        sum[figureKey] += value * factor;
      }
    };
    forEachEffect(official.effects, add);
    // Drawbacks take the same path as effects: nothing changes their sign here, and a factor below
    // 1 shrinks them just as it shrinks the benefits.
    forEachEffect(official.drawbacks, add);
  }
  return sum;
}

export interface StanceEffects {
  stability: number;
  legitimacyBonus: number;
  gatherBonus: number;
  industryBonus: number;
  tradeBonus: number;
  researchSpeed: number;
  cultureBonus: number;
  taxEfficiency: number;
  taxBonus: number;
  buildingCostMod: number;
  needsReduction: number;
  productionInputCost: PerBuilding;
  populationGrowth: number;
  militaryBonus: number;
  organizationDecay: number;
  /** Points. */
  approval: PerStratum;
  diplomaticBonus: number;
}

/**
 * The fields set here also decide which effect types are accepted, because aggregateStanceEffects
 * looks the type up in this very object. A new field has to start as 0 or as an empty map to be
 * filled.
 */
const createStanceEffects = (): StanceEffects => ({
  stability: 0,
  legitimacyBonus: 0,
  gatherBonus: 0,
  industryBonus: 0,
  tradeBonus: 0,
  researchSpeed: 0,
  cultureBonus: 0,
  taxEfficiency: 0,
  taxBonus: 0,
  buildingCostMod: 0,
  needsReduction: 0,
  productionInputCost: {},
  populationGrowth: 0,
  militaryBonus: 0,
  organizationDecay: 0,
  approval: {},
  diplomaticBonus: 0,
});

interface StanceSummary {
  aggregatedEffects: StanceEffects;
  satisfiedCount: number;
  unsatisfiedCount: number;
}

/** Whether an official is content with the country: the last day's verdict, or today's before he had one. */
export function isStanceSatisfied(official: Official, context: StanceContext): boolean {
  // With `??` a stored false stands as a verdict; only null or undefined leads to a fresh check of
  // the conditions.
  return official.isStanceSatisfied ?? areStanceConditionsMet(official.stanceConditionParams, context);
}

/** Contented officials help by their convictions, the others do harm by them. Their pay doesn't matter here. */
export function aggregateStanceEffects(
  officials: readonly Official[] | null | undefined,
  context: StanceContext,
): StanceSummary {
  const sum = createStanceEffects();
  // The same object seen by string keys, so what `add` writes here lands in `sum`. No table of
  // names is needed, as effect types and field names are the same for stances.
  const figures = sum as unknown as Record<string, number | Record<string, number>>;
  let satisfiedCount = 0;
  let unsatisfiedCount = 0;
  const add = (type: string, target: string | null, value: number): void => {
    // The kind of field and the presence of a target must agree: a figure with a target, a map
    // without one, or an unknown type changes nothing. This is stricter than the sum of the
    // officials' own effects, which overlooks a target on a figure.
    const current = lookUp(figures, type);
    if (target === null && typeof current === 'number') figures[type] = current + value;
    if (target !== null && typeof current === 'object') current[target] = (current[target] ?? 0) + value;
  };
  for (const official of officials ?? []) {
    if (!official) continue;
    const isSatisfied = isStanceSatisfied(official, context);
    if (isSatisfied) satisfiedCount += 1;
    else unsatisfiedCount += 1;
    // Penalties are added as they stand, so the data itself must carry the minus sign where one is
    // meant.
    forEachEffect(isSatisfied ? official.stanceActiveEffects : official.stanceUnsatisfiedPenalty, add);
  }
  return { aggregatedEffects: sum, satisfiedCount, unsatisfiedCount };
}

const OFFICIAL_INFLUENCE_BASE: PerStratum = {
  capitalist: 260,
  landowner: 240,
  official: 200,
  engineer: 180,
  merchant: 170,
  scribe: 140,
  cleric: 140,
  artisan: 120,
  navigator: 120,
  soldier: 110,
  worker: 90,
  miner: 85,
  lumberjack: 80,
  peasant: 75,
  serf: 65,
  unemployed: 60,
};

/**
 * The cap for one official, applied before pay is considered: an unpaid one brings his stratum at
 * most 10,000. The quarter for the officials' own stratum comes on top.
 */
const MAX_INFLUENCE = 20_000;

/**
 * The score reads the day, the polity and the class influence; `totalInfluence` matters only when
 * influence is shared out by stratum.
 */
interface InfluenceContext {
  currentDay?: number;
  polityEffects?: { officialCapacity?: unknown } | null;
  classInfluence?: PerStratum;
  totalInfluence?: number;
}

/** The political weight of one official: his people, his fortune and his years in office. */
export function calculateOfficialInfluenceScore(
  official: Official | null | undefined,
  { currentDay = 0, polityEffects, classInfluence = {} }: InfluenceContext = {},
): number {
  if (!official) return 0;
  const { sourceStratum, hireDate, _propertySummary: owned } = official;
  const properties = sanitizeAmount(owned?.totalCount);
  let levels = 0;
  // Adds up levels, not buildings: { 0: 2, 1: 1, 3: 2 } gives 0 + 1 + 6 = 7. Buildings at level 0
  // count through `totalCount` alone.
  for (const byLevel of Object.values(owned?.byBuildingLevel ?? {})) {
    for (const level in byLevel) levels += Number(level) * (byLevel[level as unknown as number] ?? 0);
  }
  // Without a hire date he counts as hired today. A hire date in the future gives 0 as well, which
  // keeps the logarithm below from going negative.
  const years = Math.max(0, currentDay - (hireDate ?? currentDay)) / 365;
  // The factor is 1 at first, 1.9 after one year and 2.8 after three; it stops at 3.5, a little
  // before the sixth year is over.
  const tenure = 1 + Math.min(2.5, Math.log2(years + 1) * 0.9);
  // A stratum missing from the table weighs 100. A peasant whose class has an influence of 999
  // gives 75 + 3 × 70 = 285.
  const stratumWeight =
    (OFFICIAL_INFLUENCE_BASE[sourceStratum] ?? 100) +
    Math.log10(sanitizeAmount(classInfluence[sourceStratum]) + 1) * 70;
  // Logarithms and roots flatten great fortunes: 9,999 silver gives 4 × 60 = 240, and four
  // buildings give 2 × 55 = 110 by their number. The + 1 keeps log10 from yielding -Infinity at
  // zero.
  const personalWeight =
    Math.log10(sanitizeAmount(official.wealth) + 1) * 60 +
    Math.sqrt(properties) * 55 +
    Math.sqrt(levels) * 45 +
    Math.log10(properties * PROPERTY_VALUE + 1) * 40 +
    sanitizeAmount(official.stratumInfluenceBonus) * 120;
  // Each point of capacity adds 5%, up to a factor of 2.2 from 24 points on.
  const capacity = 1 + Math.min(1.2, sanitizeAmount(polityEffects?.officialCapacity) * 0.05);
  return Math.max(0, (stratumWeight + personalWeight) * tenure * capacity);
}

/** What officials add to the influence of the strata they came from, and a quarter of it to their own. */
export function calculateOfficialInfluenceByStratum(
  officials: readonly Official[] | null | undefined,
  officialsPaid = true,
  context: InfluenceContext = {},
): PerStratum {
  const { classInfluence = {}, totalInfluence = 0 } = context;
  const added: PerStratum = {};
  const add = (id: StratumId, amount: number): void => {
    added[id] = (added[id] ?? 0) + amount;
  };
  for (const official of officials ?? []) {
    const source = official?.sourceStratum;
    if (!source) continue;
    // Without a total there is no share, which also avoids dividing by zero.
    const share = totalInfluence > 0 ? toFiniteNumber(classInfluence[source]) / totalInfluence : 0;
    // The bonus for a strong stratum peaks at 35%, reached at half of all influence. A score of
    // 300 with a share of 0.2 gives 300 × 10 × 1.14 = 3,420, and 855 of that again for the
    // officials' stratum.
    const weight = calculateOfficialInfluenceScore(official, context) * 10 * (1 + Math.min(0.35, share * 0.7));
    const amount = Math.min(MAX_INFLUENCE, weight) * (officialsPaid ? 1 : 0.5);
    // Written as a negation so that NaN is left out too; `amount <= 0` would let it through.
    if (!(amount > 0)) continue;
    add(source, amount);
    // One who comes from the officials' own stratum has already brought it the full amount, so the
    // quarter isn't added again.
    if (source !== 'official') add('official', amount / 4);
  }
  return added;
}
