/*
 * Turns the equipped ideologies into changes of a country's bonuses and rules. Converters read
 * figures from the evaluation context and add capped amounts to the shared bonus record, which is
 * altered in place. Rule changes are instead summed into a separate map by rule type and scope.
 * Synergies and anti-synergies write their plain effects into the same bonus record, while the
 * special effects of synergies are gathered and returned, so the caller has to merge their rule
 * changes into the map afterwards.
 */
import { applyEffectsToBonuses, type BonusRecord } from '../content/effects';
import { LIVING_LEVELS } from '../content/living-levels';
import type { StratumId } from '../content/records';
import { capMagnitude, getCurrentLevel, type IdeologyEvaluationContext } from './effects';
import type {
  ConverterTarget,
  EquippedIdeology,
  IdeologyAntiSynergy,
  IdeologyConverter,
  IdeologySynergy,
  MechanicEffect,
  MechanicEffects,
  RuleModMap,
  RuleModType,
} from './records';

/** The most that one converter, and all together, add to one bonus. It binds points of stability as well. */
export const CONVERTER_CAP_PER_ENTRY = 0.5;
export const CONVERTER_CAP_PER_TARGET = 1;

/**
 * Maps each target to the field it raises, and satisfies makes the compiler demand an entry for
 * every new target. The two organization targets share one field but keep separate totals, so each
 * has its own limit.
 */
const TARGET_FIELDS = {
  militaryBonus: 'militaryBonus',
  scienceBonus: 'scienceBonus',
  cultureBonus: 'cultureBonus',
  production: 'productionBonus',
  stability: 'stabilityFlat',
  maxPop: 'maxPopPercent',
  taxIncome: 'virtualTaxIncome',
  organizationGrowthMod: 'organizationGrowthMod',
  organizationDecay: 'organizationGrowthMod',
} as const satisfies Record<ConverterTarget, keyof BonusRecord>;

export function applyIdeologyConverters(
  entries: readonly EquippedIdeology[] | undefined,
  context: IdeologyEvaluationContext,
  bonuses: BonusRecord,
): void {
  // Tracks what converters alone have added to each target in this call. Bonuses from other
  // sources already in the record do not count towards the limit.
  const totals: Partial<Record<ConverterTarget, number>> = {};
  for (const entry of entries ?? []) {
    for (const converter of getCurrentLevel(entry)?.converters ?? []) {
      const { ratio, target, cap } = converter;
      const value = getConverterSourceValue(converter, context);
      // Written as a negated comparison so that NaN is skipped along with zero and negative
      // figures; one NaN would otherwise spoil the bonus for good.
      if (!(value > 0)) continue;
      // The converter's own cap comes first, then the general one. A million clerics at 0.000005
      // make 5, which passes a cap of 15 but ends as 0.5.
      const output = capMagnitude(capMagnitude(value * ratio, cap), CONVERTER_CAP_PER_ENTRY);
      const before = totals[target] ?? 0;
      // Converters that cost something may lower a bonus no further than one of them could raise it.
      const total = Math.min(CONVERTER_CAP_PER_TARGET, Math.max(-CONVERTER_CAP_PER_ENTRY, before + output));
      totals[target] = total;
      // Only the change of the capped total is added. Outputs of 0.4, 0.5 and 0.3 for one target
      // move the total to 0.4, 0.9 and 1, so the last adds just 0.1. Because the limit applies at
      // each step, the order of entries matters once negative outputs are mixed in.
      bonuses[TARGET_FIELDS[target]] += total - before;
    }
  }
}

export function getConverterSourceValue(converter: IdeologyConverter, context: IdeologyEvaluationContext): number {
  const { buildingCategoryCounts, totalBuildings } = context;
  switch (converter.sourceType) {
    case 'resource':
      return context.resources[converter.source] ?? 0;
    case 'buildingCount':
      // A category that is missing or has no buildings falls back to the number of all buildings.
      // The case below gives 0 instead, so the two source types are not interchangeable.
      return buildingCategoryCounts[converter.source] || totalBuildings;
    case 'buildingCategoryCount':
      return buildingCategoryCounts[converter.source] ?? 0;
    case 'specificBuilding':
      return context.buildingCounts[converter.source] ?? 0;
    case 'population':
      // The source "population" means everyone. A stratum missing from the structure also falls
      // back to everyone, while one recorded with 0 people stays 0.
      return converter.source === 'population'
        ? context.population
        : (context.popStructure[converter.source] ?? context.population);
    case 'unitCategory':
      return context.unitCategoryCounts[converter.source] ?? 0;
    case 'wealthyPop':
      return countPopByLivingTier(context, 'wealthy');
    case 'poorPop':
      return countPopByLivingTier(context, 'poor');
    case 'techCount':
      return context.techsUnlocked.length;
    case 'chainCount':
      return context.completedChains;
    case 'officialCount':
    case 'stability':
    case 'legitimacy':
    case 'avgApproval':
    case 'unemployment':
    case 'warCount':
    case 'friendlyCount':
    case 'vassalCount':
    case 'tradeVolume':
    case 'militarySize':
      // These source types are named exactly like the context fields they read, so the converter's
      // source plays no part. An approval of 60 with a ratio of 0.005 gives 0.3.
      return context[converter.sourceType];
    default:
      return 0;
  }
}

/**
 * The rank is the position in LIVING_LEVELS, so reordering that list changes who counts as wealthy
 * or poor.
 */
const LIVING_TIERS: Readonly<Record<string, number>> = Object.fromEntries(
  LIVING_LEVELS.map((level, rank) => [level, rank]),
);

export function countPopByLivingTier(
  { popStructure, classLivingStandard }: Pick<IdeologyEvaluationContext, 'popStructure' | 'classLivingStandard'>,
  tier: 'wealthy' | 'poor',
): number {
  let count = 0;
  for (const [stratum, standard] of Object.entries(classLivingStandard)) {
    const level = standard?.level ?? 0;
    // A level may be a number or a name. An unknown name gets rank 2, which is neither wealthy nor
    // poor, while a missing level becomes 0 and counts as poor.
    const rank = typeof level === 'number' ? level : (LIVING_TIERS[level] ?? 2);
    if (tier === 'wealthy' ? rank >= 3 : rank <= 1) count += popStructure[stratum as StratumId] ?? 0;
  }
  return count;
}

/**
 * A new rule type must be added here as well: satisfies checks that the listed names are valid,
 * not that the list is complete, and addRuleMod drops a type without a table in the map.
 */
const RULE_MOD_TYPES = [
  'building_cost_mod',
  'official_bonus',
  'official_capacity',
  'tax_modifier',
  'cooldown_mod',
  'price_volatility_mod',
  'tech_cost_mod',
  'stratum_output_mod',
  'building_input_mod',
  'unit_attack_mod',
  'unit_defense_mod',
  'recruit_cost_mod',
  'maintenance_cost_mod',
  'corruption_mod',
  'wages_mod',
  'trade_route_mod',
  'resource_price_mod',
  'diplomatic_influence',
] as const satisfies readonly RuleModType[];

export const VALID_RULE_MOD_TYPES: readonly RuleModType[] = RULE_MOD_TYPES;

type AllRuleMods = Record<RuleModType, Record<string, number>>;

interface AppliedRuleMod {
  type: RuleModType;
  scope?: string;
  value?: number;
}

function addRuleMod(map: AllRuleMods, { type, scope = '_global', value }: AppliedRuleMod): void {
  // Level data can carry rule types that nobody knows, and these end here. The own-property test
  // also keeps inherited names such as "toString" from passing as rules.
  if (value === undefined || !Object.hasOwn(map, type)) return;
  // Some rules say "all" for everything.
  const key = scope === 'all' ? '_global' : scope;
  // Changes to the same rule and scope add up: -0.1 for "all" and -0.05 without a scope leave
  // -0.15 under _global.
  map[type][key] = (map[type][key] ?? 0) + value;
}

/** The rules that the equipped ideologies change at their current levels. */
export function collectIdeologyRuleMods(entries: readonly EquippedIdeology[] | undefined): AllRuleMods {
  // Every rule type gets its own empty table up front, so readers can look up a scope without
  // checking that the type exists.
  const map = Object.fromEntries(RULE_MOD_TYPES.map((type) => [type, {}])) as AllRuleMods;
  for (const entry of entries ?? []) {
    for (const ruleMod of getCurrentLevel(entry)?.ruleMods ?? []) addRuleMod(map, ruleMod);
  }
  return map;
}

/** The same with what the active synergies change; the first map stays as it is. */
export function mergeMechanicRuleMods(ruleMods: RuleModMap, mechanicRuleMods: readonly AppliedRuleMod[]): AllRuleMods {
  // The inner tables are copied too, because addRuleMod writes into them and would otherwise
  // change the caller's map.
  const map = Object.fromEntries(RULE_MOD_TYPES.map((type) => [type, { ...ruleMods[type] }])) as AllRuleMods;
  for (const ruleMod of mechanicRuleMods) addRuleMod(map, ruleMod);
  return map;
}

/**
 * Builds new lists on each call, since collectMechanicEffect pushes into them and a shared object
 * would carry effects from one evaluation to the next.
 */
export function createMechanicEffects(): MechanicEffects {
  return { autoBuilds: [], resourceEchoes: [], crisisImmunities: [], epochRush: 0, ruleMods: [] };
}

export function collectMechanicEffect(effect: MechanicEffect, sum: MechanicEffects): void {
  switch (effect.type) {
    case 'auto_build':
      sum.autoBuilds.push({ buildingId: effect.buildingId, intervalDays: effect.intervalDays ?? 60 });
      break;
    case 'resource_echo': {
      const { sourceResource, echoResource, ratio = 0.1 } = effect;
      sum.resourceEchoes.push({ sourceResource, echoResource, ratio });
      break;
    }
    case 'crisis_immunity':
      sum.crisisImmunities.push({ immuneTo: effect.immuneTo });
      break;
    case 'epoch_rush':
      sum.epochRush += effect.costReduction ?? 0;
      break;
    default:
      // A synergy may name a rule change directly as its special effect. Types that are neither
      // handled above nor listed as rules add nothing.
      if (!VALID_RULE_MOD_TYPES.includes(effect.type)) break;
      sum.ruleMods.push({ type: effect.type, scope: effect.scope ?? '_global', value: effect.value ?? 0 });
  }
}

/** The pairs of which the country has both equipped; levels play no part. */
function foldActivePairs<T extends IdeologyAntiSynergy>(
  equippedIds: readonly string[] | undefined,
  pairs: readonly T[] | undefined,
  bonuses: BonusRecord,
): T[] {
  // Needed because every() is true for an empty list: a pair that requires nothing would otherwise
  // be active for a country with no ideologies.
  if (!equippedIds?.length) return [];
  const active = (pairs ?? []).filter(({ required }) => required.every((id) => equippedIds.includes(id)));
  for (const { effects } of active) applyEffectsToBonuses(effects, bonuses);
  return active;
}

export function applyIdeologySynergies(
  equippedIds: readonly string[] | undefined,
  synergies: readonly IdeologySynergy[] | undefined,
  bonuses: BonusRecord,
): { activeSynergies: IdeologySynergy[]; mechanicEffects: MechanicEffects } {
  // This call already writes the plain effects into bonuses, so calling the function twice on one
  // record counts them twice.
  const activeSynergies = foldActivePairs(equippedIds, synergies, bonuses);
  const mechanicEffects = createMechanicEffects();
  for (const { mechanicEffect } of activeSynergies) {
    if (mechanicEffect) collectMechanicEffect(mechanicEffect, mechanicEffects);
  }
  return { activeSynergies, mechanicEffects };
}

export function applyIdeologyAntiSynergies(
  equippedIds: readonly string[] | undefined,
  antiSynergies: readonly IdeologyAntiSynergy[] | undefined,
  bonuses: BonusRecord,
): { activeAntiSynergies: IdeologyAntiSynergy[] } {
  return { activeAntiSynergies: foldActivePairs(equippedIds, antiSynergies, bonuses) };
}
