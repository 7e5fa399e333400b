/*
 * Defines the conditions that a political stance can set, as a table from type to kind. Each kind
 * draws its parameters, words them for the player and later checks them against the state of the
 * nation. Small factories build the kinds that compare a figure with a threshold, and the readers
 * below them supply the figures, with a default where the context lacks one. areInConflict uses
 * the subject and direction of two kinds to keep contradictory or identical conditions apart.
 */
import { LIVING_LEVELS } from '../../content/living-levels';
import type { PerResource, ResourceId, StratumId } from '../../content/records';
import { getResource, getResourceName } from '../../content/resources';
import { getStratum } from '../../content/strata';
import { drawBetween, drawWhole } from '../../platform/dice';
import { toFiniteNumber } from '../../platform/numbers';
import type { StanceCondition, StanceConditionParams, StanceConditionType, StanceContext } from '../records';
import { pickKnown } from './era';

/** The strata that conditions name of their own accord. */
export const STANCE_CONDITION_STRATA: readonly StratumId[] = [
  'peasant',
  'worker',
  'artisan',
  'merchant',
  'landowner',
  'cleric',
  'scribe',
  'soldier',
  'official',
  'capitalist',
  'miner',
  'engineer',
  'serf',
];

/** Poorest first. */
export const STANCE_LIVING_LEVELS: readonly string[] = LIVING_LEVELS;

/** Conditions name the first five of them. */
export const STANCE_ERA_NAMES = [
  '石器时代',
  '青铜时代',
  '古典时代',
  '封建时代',
  '探索时代',
  '启蒙时代',
  '工业时代',
  '信息时代',
] as const;

export const PRICE_CONDITION_GOODS: readonly ResourceId[] = [
  'food',
  'wood',
  'stone',
  'iron',
  'cloth',
  'tools',
  'copper',
  'ale',
  'coal',
  'delicacies',
  'furniture',
  'fine_clothes',
  'spice',
];

/** The moment in which a condition is drawn. */
export interface DrawContext {
  prices?: PerResource;
  epoch?: number;
}

type Comparison = '≥' | '≤' | '<';

/**
 * The three functions share one set of parameters: what generate puts in is what check and text
 * read. The parameters are kept with the condition, so renaming one also affects conditions drawn
 * earlier.
 */
interface StanceConditionKind {
  /** Conditions on the same subject that want the opposite can't both hold. */
  subject: string;
  /**
   * The direction in which the figure must move for the condition to hold.
   */
  wants: 'more' | 'less';
  generate(context: DrawContext): StanceConditionParams;
  check(params: StanceConditionParams, context: StanceContext): boolean;
  text(params: StanceConditionParams): string;
}

const holds = (value: number, comparison: Comparison, threshold = 0): boolean => {
  if (comparison === '≥') return value >= threshold;
  return comparison === '≤' ? value <= threshold : value < threshold;
};

const wantsOf = (comparison: Comparison): 'more' | 'less' => (comparison === '≥' ? 'more' : 'less');

/**
 * Falls back to the id for a stratum without a record, and to an empty text without an id.
 */
const nameOf = (stratum: StratumId | undefined): string => getStratum(stratum ?? '')?.name ?? stratum ?? '';

const drawStratum = ({ epoch }: DrawContext): StratumId => pickKnown(STANCE_CONDITION_STRATA, epoch);

/** A figure of the nation against a whole number drawn from a range. */
function figure(
  subject: string,
  comparison: Comparison,
  [low, high]: readonly [number, number],
  label: string,
  unit: string,
  read: (context: StanceContext) => number,
): StanceConditionKind {
  // Only the threshold is drawn and stored; the figure itself is read anew at every check. The
  // label, unit and comparison are fixed by the table.
  return {
    subject,
    wants: wantsOf(comparison),
    generate: () => ({ threshold: drawWhole(low, high) }),
    check: ({ threshold }, context) => holds(read(context), comparison, threshold),
    text: ({ threshold }) => `${label} ${comparison} ${threshold}${unit}`,
  };
}

/** The same for one stratum. */
function stratumFigure(
  subject: string,
  comparison: Comparison,
  [low, high]: readonly [number, number],
  label: string,
  unit: string,
  read: (context: StanceContext, stratum: StratumId) => number,
): StanceConditionKind {
  return {
    subject,
    wants: wantsOf(comparison),
    // The stratum is drawn too, but the caller may replace it before the text is made, so nothing
    // else in the parameters may depend on it.
    generate: (context) => ({ stratum: drawStratum(context), threshold: drawWhole(low, high) }),
    // Without a stratum the condition fails, rather than falling back on a default figure.
    check: ({ stratum, threshold }, context) =>
      stratum !== undefined && holds(read(context, stratum), comparison, threshold),
    text: ({ stratum, threshold }) => `${nameOf(stratum)}${label} ${comparison} ${threshold}${unit}`,
  };
}

/** A good that the market has no price for yet will start at its usual one. */
const priceOf = (prices: PerResource | undefined, good: ResourceId): number =>
  toFiniteNumber(prices?.[good], getResource(good)?.basePrice ?? 1);

/** Never 0: no price lies below that. */
const drawPrice = (price: number, [low, high]: readonly [number, number]): number =>
  Math.max(0.1, Math.round(price * drawBetween(low, high) * 10) / 10);

/** The price of one good against a threshold around the price of the day on which the condition was drawn. */
function price(comparison: Comparison, factors: readonly [number, number]): StanceConditionKind {
  return {
    subject: 'price',
    wants: wantsOf(comparison),
    // The price of the day is frozen into the threshold, and later checks compare the current
    // price with it. A price of 2 and a factor of 1.23 give 2.46, rounded to 2.5.
    generate: ({ prices, epoch }) => {
      const resource = pickKnown(PRICE_CONDITION_GOODS, epoch);
      const threshold = drawPrice(priceOf(prices, resource), factors);
      // The name is stored so that the text can be made from the parameters alone.
      return { resource, threshold, resourceName: getResourceName(resource) };
    },
    // Uses the same fallback to the usual price as the draw, so a good without a market price is
    // judged alike on both occasions.
    check: ({ resource, threshold }, { prices }) =>
      resource !== undefined && holds(priceOf(prices, resource), comparison, threshold),
    text: ({ resourceName, threshold }) => `${resourceName}物价 ${comparison} ${threshold}`,
  };
}

function foodPrice(comparison: Comparison, factors: readonly [number, number]): StanceConditionKind {
  // The parameters don't name the good. That is why goodOf has to supply it, so that these
  // conditions can clash with general price conditions that happen to be on food.
  return {
    subject: 'price',
    wants: wantsOf(comparison),
    generate: ({ prices }) => ({ threshold: drawPrice(priceOf(prices, 'food'), factors) }),
    check: ({ threshold }, { prices }) => holds(priceOf(prices, 'food'), comparison, threshold),
    text: ({ threshold }) => `粮价 ${comparison} ${threshold}`,
  };
}

/**
 * A stratum without a recorded approval counts as neutral at 50, so it meets demands up to 50.
 */
const approvalOf = ({ classApproval }: StanceContext, stratum: StratumId): number =>
  toFiniteNumber(classApproval?.[stratum], 50);

/** Percent. */
const influenceOf = ({ classInfluence, totalInfluence }: StanceContext, stratum: StratumId): number =>
  (100 * toFiniteNumber(classInfluence?.[stratum])) / (toFiniteNumber(totalInfluence) || 1);

/**
 * The context holds a fraction and the thresholds are percentages: 0.65 becomes 65. An unknown
 * stability counts as 50.
 */
const stabilityOf = ({ stability }: StanceContext): number => 100 * toFiniteNumber(stability, 0.5);

/** Percent. */
function averageHeadTax({ taxPolicies }: StanceContext): number {
  const rates = taxPolicies?.headTaxRates;
  let sum = 0;
  let count = 0;
  // A plain mean over the strata listed, not weighted by their size: 0.05, 0.1 and 0.15 give 10. A
  // missing table runs the loop zero times and ends at the default of 10 percent.
  for (const stratum in rates) {
    sum += toFiniteNumber(rates[stratum as StratumId]);
    count += 1;
  }
  // Rates such as 0.07 would miss their own percentage by a hair.
  return count > 0 ? Number(((100 * sum) / count).toFixed(6)) : 10;
}

/**
 * Without a coalition the size is 0, which meets the conditions that ask for a small one.
 */
const coalitionSize = ({ rulingCoalition }: StanceContext): number => rulingCoalition?.length ?? 0;
const populationOf = ({ population }: StanceContext): number => toFiniteNumber(population);

/** How far prices stray from what the goods usually cost, as a fraction; undefined without prices. */
function priceSpread(prices: PerResource | undefined): number | undefined {
  // Gathers count, sum and sum of squares in one pass for the standard deviation of the ratios of
  // current to usual price. Ratios of 0.5 and 1.5 have a mean of 1 and a mean square of 1.25,
  // which gives √0.25 = 0.5. If all prices double, the spread is 0: a common rise doesn't count.
  let count = 0;
  let sum = 0;
  let squares = 0;
  for (const good in prices) {
    const base = getResource(good)?.basePrice;
    const current = prices[good as ResourceId];
    // A base price of 0 or none can't be divided by, and one price that isn't finite would spoil
    // the whole sum.
    if (!base || current === undefined || !Number.isFinite(current)) continue;
    const ratio = current / base;
    count += 1;
    sum += ratio;
    squares += ratio * ratio;
  }
  // Rounding can push the difference a hair below 0 when the ratios are alike, and the root would
  // then be NaN.
  return count > 0 ? Math.sqrt(Math.max(0, squares / count - (sum / count) ** 2)) : undefined;
}

/**
 * The keys are stored in conditions as typeId, so they must stay stable. The pairs in brackets are
 * the bounds of the drawn threshold, or for prices the bounds of the factor on the current price.
 * Several types may share a subject and a direction, such as a dear good and inflation; these can
 * stand side by side.
 */
export const STANCE_CONDITION_TYPES: Readonly<Record<StanceConditionType, StanceConditionKind>> = {
  stratum_approval_above: stratumFigure('approval', '≥', [40, 79], '满意度', '', approvalOf),
  stratum_approval_below: stratumFigure('approval', '<', [20, 49], '满意度', '', approvalOf),
  stratum_influence_above: stratumFigure('influence', '≥', [10, 34], '影响力', '%', influenceOf),
  stratum_influence_below: stratumFigure('influence', '<', [5, 19], '影响力', '%', influenceOf),
  stratum_living_standard: {
    subject: 'living',
    wants: 'more',
    generate: (context) => {
      // Draws a position in the list of living levels and stores its name beside it for the text.
      // The check uses the position.
      const minLevel = drawWhole(0, 3);
      return { stratum: drawStratum(context), minLevel, levelName: STANCE_LIVING_LEVELS[minLevel] };
    },
    check: ({ stratum, minLevel = 0 }, { classLivingStandard }) => {
      // A stratum without a recorded level is taken to live at this one.
      const level = (stratum && classLivingStandard?.[stratum]?.level) || '温饱';
      const position = STANCE_LIVING_LEVELS.indexOf(level);
      // A level that the list doesn't know has position −1 and fails, even where the lowest level
      // would do.
      return position >= 0 && position >= minLevel;
    },
    text: ({ stratum, levelName }) => `${nameOf(stratum)}生活水平 ≥ ${levelName}`,
  },
  stratum_income_above: stratumFigure('income', '≥', [50, 249], '日均收入', '', ({ classIncome }, stratum) =>
    toFiniteNumber(classIncome?.[stratum]),
  ),
  stability_above: figure('stability', '≥', [50, 89], '稳定度', '%', stabilityOf),
  stability_below: figure('stability', '<', [20, 59], '稳定度', '%', stabilityOf),
  avg_tax_above: figure('tax', '≥', [8, 22], '平均税率', '%', averageHeadTax),
  avg_tax_below: figure('tax', '<', [5, 14], '平均税率', '%', averageHeadTax),
  coalition_size_above: figure('coalition', '≥', [2, 4], '执政联盟', '个阶层', coalitionSize),
  coalition_size_below: figure('coalition', '≤', [2, 3], '执政联盟', '个阶层', coalitionSize),
  coalition_includes: {
    subject: 'member',
    wants: 'more',
    generate: (context) => ({ stratum: drawStratum(context) }),
    // The comparison with true makes a missing coalition fail.
    check: ({ stratum }, { rulingCoalition }) => stratum !== undefined && rulingCoalition?.includes(stratum) === true,
    text: ({ stratum }) => `${nameOf(stratum)}参与执政`,
  },
  legitimacy_above: figure('legitimacy', '≥', [40, 79], '合法性', '', ({ legitimacy }) =>
    toFiniteNumber(legitimacy, 50),
  ),
  at_war: {
    subject: 'war',
    wants: 'more',
    generate: () => ({}),
    check: (_, { atWar }) => atWar === true,
    text: () => '处于战争状态',
  },
  at_peace: {
    subject: 'war',
    wants: 'less',
    generate: () => ({}),
    // Anything but true counts as peace, so with an unknown state of war this condition holds and
    // at_war doesn't.
    check: (_, { atWar }) => atWar !== true,
    text: () => '处于和平状态',
  },
  population_above: figure('population', '≥', [500, 2499], '人口', '', populationOf),
  population_below: figure('population', '<', [200, 699], '人口', '', populationOf),
  epoch_at_least: {
    subject: 'epoch',
    wants: 'more',
    generate: () => ({ epoch: drawWhole(0, 4) }),
    check: ({ epoch = 0 }, context) => toFiniteNumber(context.epoch) >= epoch,
    text: ({ epoch = 0 }) => `达到${STANCE_ERA_NAMES[epoch] ?? `时代${epoch}`}`,
  },
  resource_price_above: price('≥', [1.1, 1.5]),
  resource_price_below: price('<', [0.7, 0.95]),
  price_stability: {
    subject: 'spread',
    wants: 'less',
    // Kept to two decimals, so that the text can show a whole percentage: 0.45 reads as 45%.
    generate: () => ({ threshold: Math.round(drawBetween(0.3, 0.7) * 100) / 100 }),
    // Without usable prices the spread counts as 0 and the condition holds.
    check: ({ threshold = 0 }, { prices }) => (priceSpread(prices) ?? 0) <= threshold,
    text: ({ threshold = 0 }) => `物价波动 ≤ ${Math.round(100 * threshold)}%`,
  },
  food_affordable: foodPrice('≤', [0.75, 0.95]),
  food_scarce: foodPrice('≥', [1.1, 1.4]),
  inflation_above: price('≥', [1.15, 1.5]),
  deflation_below: price('<', [0.65, 0.9]),
};

/** What a condition speaks about: the price conditions on food don't name it. */
const goodOf = ({ typeId, params }: StanceCondition): string | undefined =>
  params.stratum ?? params.resource ?? (STANCE_CONDITION_TYPES[typeId].subject === 'price' ? 'food' : undefined);

/** Whether two conditions can't both be met, or are one and the same. */
export function areInConflict(one: StanceCondition, other: StanceCondition): boolean {
  // Both types must be in the table; an unknown one has no subject to read.
  const kind = STANCE_CONDITION_TYPES[one.typeId];
  const otherKind = STANCE_CONDITION_TYPES[other.typeId];
  // Figures of the nation have neither stratum nor good, so both sides are undefined and the
  // subject alone decides. Approval of peasants and approval of workers never clash.
  if (kind.subject !== otherKind.subject || goodOf(one) !== goodOf(other)) return false;
  // The direction settles it and thresholds aren't compared: peasant approval ≥ 40 and < 45 clash,
  // although 42 would meet both.
  if (kind.wants !== otherKind.wants) return true;
  // Same direction is fine unless type and parameters are equal: ≥ 50 and ≥ 60 on one stratum may
  // stand together as far as this method goes. The comparison as text relies on both having their
  // keys in the same order.
  return one.typeId === other.typeId && JSON.stringify(one.params) === JSON.stringify(other.params);
}
