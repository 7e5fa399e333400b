/*
 * Adds what equipped ideologies give to a bonus record that the caller owns and that is changed in
 * place. Fixed figures come from the current level alone. Conditional ones are looked up by type
 * in a table of handlers, which read the country from the context and mostly add through
 * applyScaledBonus. Places and drains on the stocks are returned instead, summed over all
 * ideologies. Order matters, because an inverse scaling can read the record as it stands: bonuses
 * it should see must be added before it runs.
 */
import { applyEffectsToBonuses, type BonusRecord } from '../content/effects';
import type {
  BuildingCategory,
  Effects,
  PerBuilding,
  PerResource,
  PerStratum,
  ResourceId,
  StratumId,
} from '../content/records';
import type { Official } from '../government/records';
import type { UnitCategory } from '../war/records';
import type { BonusCap, EquippedIdeology, IdeologyBonus, IdeologyLevel, TriggerEffect } from './records';
import { type IdeologyScalingContext, scaleFlatPop, scaleIdeologyAmount, scaleIdeologyThreshold } from './scaling';

/** The country as converters and conditional bonuses see it. */
export interface IdeologyEvaluationContext {
  /**
   * A stratum that is missing here counts as zero people.
   */
  popStructure: PerStratum;
  epoch: number;
  techsUnlocked: readonly string[];
  /** Stocks at the start of the day. */
  resources: PerResource;
  completedChains: number;
  /**
   * The key "all" is looked up like a category, so an effect can count all buildings without a
   * case of its own.
   */
  buildingCategoryCounts: Partial<Record<BuildingCategory | 'all', number>>;
  buildingCounts: PerBuilding;
  totalBuildings: number;
  officialCount: number;
  officials: readonly Official[];
  isAtWar: boolean;
  warCount: number;
  warScore: number;
  friendlyCount: number;
  vassalCount: number;
  /** What the merchants have under way. */
  tradeVolume: number;
  unemployment: number;
  stability: number;
  population: number;
  treasury: number;
  legitimacy: number;
  avgApproval: number;
  militarySize: number;
  unitCategoryCounts: Partial<Record<UnitCategory | 'all' | '_all', number>>;
  classLivingStandard: PerStratum<{ level?: string | number } | null>;
  /**
   * A missing stratum is read as 50 by the approval bonus.
   */
  classApproval: PerStratum;
  rulingCoalition: readonly StratumId[];
  ideologyScaling: IdeologyScalingContext;
}

/** The level whose bonuses, converters, rules and hooks count; a missing level is the first. */
export function getCurrentLevel({ level, effects }: EquippedIdeology): IdeologyLevel | undefined {
  // Level 9 of an ideology with three levels gives the third. Without any levels the index is -1
  // and the result undefined, which callers must expect.
  return effects.levels[Math.min(level || 1, effects.levels.length) - 1];
}

/** Unlike everything else, conditional bonuses of lower levels stay in force. */
export function collectLevelTriggerEffects({ level, effects }: EquippedIdeology): TriggerEffect[] {
  // A level beyond the last takes all there are, since slice stops at the end.
  return effects.levels.slice(0, level || 1).flatMap(({ triggerEffects }) => triggerEffects ?? []);
}

/**
 * Conditional bonuses that read the record see these figures only if this runs first.
 */
export function applyIdeologyLevelEffects(
  entries: readonly EquippedIdeology[] | undefined,
  bonuses: BonusRecord,
): void {
  for (const entry of entries ?? []) {
    const current = getCurrentLevel(entry);
    if (!current) continue;
    // Tax income is taken out of the rest so that it isn't added to the tax bonus as well.
    const { taxIncome, ...rest } = current;
    // It is silver on top of the taxes, not an easier collection.
    bonuses.virtualTaxIncome += taxIncome ?? 0;
    applyEffectsToBonuses(rest, bonuses);
  }
}

/**
 * A plain number bounds every key alike. In a map the key's own bound comes before _global; with
 * neither, the figure has no bound.
 */
export function resolveCapValue(cap: BonusCap | undefined, key: string): number | undefined {
  if (typeof cap !== 'object') return cap;
  return Object.hasOwn(cap, key) ? cap[key] : cap._global;
}

/** The value with its sign, no larger than the bound. */
export function capMagnitude(value: number, cap: number | undefined): number {
  if (cap === undefined || !Number.isFinite(cap)) return value;
  // A value of -0.3 with a bound of 0.1 becomes -0.1. The bound counts by its size, so its own
  // sign doesn't matter.
  return Math.sign(value) * Math.min(Math.abs(value), Math.abs(cap));
}

/** Adds a bonus so many times over, each of its figures held to its bound. */
export function applyScaledBonus(
  bonus: IdeologyBonus | undefined,
  factor: number,
  cap: BonusCap | undefined,
  bonuses: BonusRecord,
): void {
  // A factor of zero, NaN or infinity adds nothing, which keeps a failed division in a handler out
  // of the record.
  if (!bonus || !factor || !Number.isFinite(factor)) return;
  const scaled: Record<string, unknown> = {};
  for (const [key, value] of Object.entries(bonus)) {
    const bound = resolveCapValue(cap, key);
    // The bound is applied after multiplying, and to this effect alone: two effects bounded at 0.2
    // can still add 0.4 together. Figures in a nested record share the bound of the outer key, so
    // 0.02 times 8 with a bound of 0.1 gives 0.1 for that figure.
    const scale = (inner: unknown) => (typeof inner === 'number' ? capMagnitude(inner * factor, bound) : inner);
    if (typeof value === 'number') scaled[key] = scale(value);
    else if (typeof value === 'object' && value !== null) {
      scaled[key] = Object.fromEntries(Object.entries(value).map(([name, inner]) => [name, scale(inner)]));
    }
  }
  applyEffectsToBonuses(scaled as Effects, bonuses);
}

/** Many buildings of a kind add less and less. */
export function diminishingCount(count: number): number {
  // The result keeps growing but falls ever further behind the count: 1 gives about 0.996, 10
  // about 8.47 and 100 about 30.9. Zero, negative and NaN counts give 0.
  return count > 0 ? (count * (1 + Math.log(1 + count / 10))) / (1 + count / 10) : 0;
}

export interface IdeologyTriggerResult {
  /** Places. */
  flatPop?: number;
  /** Units to take from the stocks today. */
  resourceDrains?: PerResource;
}

/**
 * Built anew for each ideology, but bonuses and result are the same objects throughout, so what
 * handlers add builds up.
 */
interface TriggerRun {
  entry: EquippedIdeology;
  equippedIds: ReadonlySet<string>;
  /**
   * Includes the ideology whose effect is running.
   */
  equippedPerCategory: Readonly<Record<string, number>>;
  context: IdeologyEvaluationContext;
  /** As the effects before this one left it. */
  bonuses: BonusRecord;
  result: IdeologyTriggerResult;
}

/**
 * Ties each type to its own effect shape, so a new type of effect doesn't compile until it has a
 * handler.
 */
type TriggerHandlers = {
  [T in TriggerEffect['type']]: (effect: Extract<TriggerEffect, { type: T }>, run: TriggerRun) => void;
};

/** Completed chains that count. */
const MAX_COUNTED_CHAINS = 10;
/** Bounds of bonuses whose effect names none. */
const INVERSE_CAP = 0.15;
/**
 * Used for units, coalition members and officials, whose steps count in full instead of
 * diminishing.
 */
const HEADCOUNT_CAP = 0.2;

const HANDLERS: TriggerHandlers = {
  stratum_bonus({ stratum, bonus }, { context, bonuses }) {
    // One person is enough; the size of the stratum doesn't change the bonus.
    if ((context.popStructure[stratum] ?? 0) > 0) applyEffectsToBonuses(bonus, bonuses);
  },

  pop_ratio_bonus({ stratum, ratio, target }, { context, bonuses }) {
    // Grows with the headcount and has no bound: 200 people at a ratio of 0.0001 give 0.02. A
    // target not named below adds nothing.
    const gain = (context.popStructure[stratum] ?? 0) * ratio;
    if (target === 'production') bonuses.productionBonus += gain;
    else if (target === 'scienceBonus' || target === 'cultureBonus') bonuses[target] += gain;
    else if (target === 'militaryPower' || target === 'militaryBonus') bonuses.militaryBonus += gain;
  },

  chain_count_bonus({ perCount, cap }, { context, bonuses }) {
    applyScaledBonus(perCount, Math.min(context.completedChains, MAX_COUNTED_CHAINS), cap, bonuses);
  },

  tech_count_bonus({ perTech, cap }, { context, bonuses, result }) {
    const count = context.techsUnlocked.length;
    // Places aren't a bonus of the record, so they are split off, scaled on their own and
    // returned. The cap doesn't reach them.
    const { flatPop, ...rest } = perTech;
    applyScaledBonus(rest, count, cap, bonuses);
    if (flatPop && count > 0) {
      result.flatPop = (result.flatPop ?? 0) + scaleFlatPop(flatPop * count, context.ideologyScaling);
    }
  },

  resource_threshold({ resource, threshold, bonus, above, below }, { context, bonuses }) {
    const stock = context.resources[resource] ?? 0;
    const scale = (limit: number) =>
      scaleIdeologyThreshold({ threshold: limit, resource, context: context.ideologyScaling });
    // The single form excludes the pair of above and below. Comparing with undefined lets a
    // threshold of 0 count.
    if (threshold !== undefined && bonus) {
      if (stock >= scale(threshold)) applyEffectsToBonuses(bonus, bonuses);
      return;
    }
    if (above && stock >= scale(above.threshold)) applyEffectsToBonuses(above.bonus, bonuses);
    if (below && stock <= scale(below.threshold)) applyEffectsToBonuses(below.bonus, bonuses);
  },

  building_count_bonus({ category, per, bonus, cap }, { context, bonuses }) {
    // Only full steps count, so 54 buildings at 5 per step make 10. Without a usable per the
    // factor isn't finite or is zero, and nothing is added.
    const steps = Math.floor((context.buildingCategoryCounts[category] ?? 0) / per);
    applyScaledBonus(bonus, diminishingCount(steps), cap, bonuses);
  },

  epoch_scaling({ perEpoch, cap }, { context, bonuses }) {
    applyScaledBonus(perEpoch, Math.max(0, context.epoch), cap, bonuses);
  },

  inverse_scaling({ source, threshold, aboveBonus, belowBonus, cap = INVERSE_CAP }, { context, bonuses }) {
    // The gap itself is the factor. A stability of 30 against a threshold of 50 adds belowBonus 20
    // times, so 0.005 gives 0.1 and larger figures soon meet the bound. Exactly at the threshold
    // neither side applies.
    const distance = getInverseScalingSource(source, context, bonuses) - threshold;
    applyScaledBonus(distance > 0 ? aboveBonus : belowBonus, Math.abs(distance), cap, bonuses);
  },

  mutual_exclusion({ conflictsWith, penalty, bonusIfPure }, { equippedIds, bonuses }) {
    // One conflict is enough, and further ones don't raise the penalty.
    const isTorn = conflictsWith.some((id) => equippedIds.has(id));
    applyEffectsToBonuses(isTorn ? penalty : bonusIfPure, bonuses);
  },

  diminishing_returns({ category, threshold, perExtra, cap }, { entry, equippedPerCategory, bonuses }) {
    // With three ideologies of the category and no threshold, two are extra. Every equipped
    // ideology that carries such an effect applies it for itself.
    const extra = (equippedPerCategory[category ?? entry.category] ?? 0) - (threshold || 1);
    applyScaledBonus(perExtra, Math.max(0, extra), cap, bonuses);
  },

  conditional_flip(effect, { context, bonuses }) {
    applyEffectsToBonuses(isFlipped(effect, context) ? effect.flippedBonus : effect.normalBonus, bonuses);
  },

  resource_drain({ resource, drainPerTick, bonus, penaltyIfDrained }, { context, bonuses, result }) {
    const drain = scaleIdeologyAmount({
      amount: drainPerTick,
      resource,
      context: context.ideologyScaling,
      mode: 'drain',
    });
    // The stock is the one in the context, not reduced by drains already noted in the result. If
    // it falls short, the penalty applies and nothing is taken.
    if ((context.resources[resource] ?? 0) < drain) {
      applyEffectsToBonuses(penaltyIfDrained, bonuses);
      return;
    }
    applyEffectsToBonuses(bonus, bonuses);
    // A drain of zero still earns the bonus but leaves no entry in the result.
    if (drain <= 0) return;
    result.resourceDrains ??= {};
    result.resourceDrains[resource] = (result.resourceDrains[resource] ?? 0) + drain;
  },

  approval_threshold_bonus({ stratum, threshold, invert = false, bonus }, { context, bonuses }) {
    const isContent = (context.classApproval[stratum] ?? 50) >= threshold;
    // Without invert the bonus goes to approval at or above the threshold, with it to approval
    // strictly below.
    if (isContent !== invert) applyEffectsToBonuses(bonus, bonuses);
  },

  building_specific_bonus({ buildingId, per, bonus, cap }, { context, bonuses }) {
    const steps = Math.floor((context.buildingCounts[buildingId] ?? 0) / (per || 1));
    applyScaledBonus(bonus, diminishingCount(steps), cap, bonuses);
  },

  unit_count_bonus({ category, per, bonus, cap = HEADCOUNT_CAP }, { context, bonuses }) {
    applyScaledBonus(bonus, Math.floor((context.unitCategoryCounts[category] ?? 0) / (per || 1)), cap, bonuses);
  },

  coalition_diversity_bonus({ perStratum, cap = HEADCOUNT_CAP }, { context, bonuses }) {
    // The set makes a stratum that is listed twice count once.
    applyScaledBonus(perStratum, new Set(context.rulingCoalition).size, cap, bonuses);
  },

  official_faction_bonus({ faction, per, bonus, cap = HEADCOUNT_CAP }, { context, bonuses }) {
    const followers = context.officials.filter(({ politicalStance }) => politicalStance === faction).length;
    applyScaledBonus(bonus, Math.floor(followers / (per || 1)), cap, bonuses);
  },
};

/** Runs the conditional bonuses of every equipped ideology, in order: later ones see what earlier ones added. */
export function applyIdeologyTriggerEffects(
  entries: readonly EquippedIdeology[] | undefined,
  context: IdeologyEvaluationContext,
  bonuses: BonusRecord,
): IdeologyTriggerResult {
  const result: IdeologyTriggerResult = {};
  if (!entries?.length) return result;
  // Ids and category counts are gathered before the first effect runs, so those two don't depend
  // on the order of the ideologies.
  const equippedIds = new Set(entries.map(({ id }) => id));
  const equippedPerCategory: Record<string, number> = {};
  for (const { category } of entries) equippedPerCategory[category] = (equippedPerCategory[category] ?? 0) + 1;
  for (const entry of entries) {
    const run: TriggerRun = { entry, equippedIds, equippedPerCategory, context, bonuses, result };
    for (const effect of collectLevelTriggerEffects(entry)) {
      // The catalogue may hold types that have no handler; these are passed over. The cast below
      // is needed because the compiler can't match a looked-up handler to its effect.
      if (!Object.hasOwn(HANDLERS, effect.type)) continue;
      const handle = HANDLERS[effect.type] as (effect: TriggerEffect, run: TriggerRun) => void;
      handle(effect, run);
    }
  }
  return result;
}

/**
 * Comparisons are strict, so a figure exactly at its threshold keeps the normal bonus, as does an
 * unknown condition. Population and treasury limits are scaled first; stability and epoch are
 * compared as written.
 */
function isFlipped(
  { condition, threshold = 0 }: Extract<TriggerEffect, { type: 'conditional_flip' }>,
  context: IdeologyEvaluationContext,
): boolean {
  const { ideologyScaling } = context;
  switch (condition) {
    case 'isAtWar':
      return context.isAtWar;
    case 'stability_below':
      return context.stability < threshold;
    case 'stability_above':
      return context.stability > threshold;
    case 'epoch_above':
      return context.epoch > threshold;
    case 'population_above':
      return context.population > scaleFlatPop(threshold, ideologyScaling);
    case 'treasury_below':
      return context.treasury < scaleIdeologyThreshold({ threshold, context: ideologyScaling });
    default:
      return false;
  }
}

const CATEGORY_PREFIX = 'categories.';

/** What an inverse scaling measures: a figure of the country, a bonus as it stands now, or else a stock. */
export function getInverseScalingSource(
  source: string,
  context: IdeologyEvaluationContext,
  bonuses: BonusRecord,
): number {
  switch (source) {
    case 'stability':
    case 'population':
    case 'epoch':
    case 'treasury':
    case 'totalBuildings':
      return context[source];
    case 'techCount':
      return context.techsUnlocked.length;
    case 'militaryBonus':
    case 'productionBonus':
    case 'scienceBonus':
    case 'cultureBonus':
      // Read live, so the answer depends on which effects have run before.
      return bonuses[source];
  }
  // Must come before the dotted path below, which would look for a field called categories in the
  // context and end at 0.
  if (source.startsWith(CATEGORY_PREFIX)) {
    const category = source.slice(CATEGORY_PREFIX.length) as BuildingCategory;
    // A category bonus of 0 still counts as present; the number of buildings is used only when
    // there is no entry.
    return bonuses.categoryBonuses[category] ?? context.buildingCategoryCounts[category] ?? 0;
  }
  if (!source.includes('.')) return context.resources[source as ResourceId] ?? 0;
  let value: unknown = context;
  // Follows the path through the context, so popStructure.worker gives the number of workers. A
  // step that doesn't exist, or an end that isn't a number, gives 0.
  for (const step of source.split('.')) {
    if (typeof value !== 'object' || value === null || !Object.hasOwn(value, step)) return 0;
    value = (value as Record<string, unknown>)[step];
  }
  return typeof value === 'number' ? value : 0;
}
