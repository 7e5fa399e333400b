/*
 * Scales the amounts, thresholds, milestones and housing that ideologies state, so that they keep
 * up with a growing country. Daily figures go into the metrics, the metrics and the country's size
 * go into a context, and the scale functions read that context. They weigh recent income or
 * population against a baseline of the era and take the larger. In the early eras, without a
 * context, or for zero and negative amounts the stated value comes back, and no scaled value is
 * smaller than the stated one.
 */
import { EPOCHS } from '../content/epochs';
import { sanitizeAmount, toFiniteNumber } from '../platform/numbers';
import type { IdeologyMetric, IdeologyMetrics } from './records';

// Ideologies state their amounts once. With the country these grow, so that each keeps its weight in later eras.

export const METRIC_HISTORY_LIMIT = 30;
/**
 * The averages cover only the newest 15 of the 30 stored days, even though their field is called
 * recent30dAvg.
 */
export const METRIC_AVERAGE_WINDOW = 15;
/**
 * The limit itself still counts as early: scaling starts with epoch 3.
 */
export const EARLY_GAME_EPOCH_LIMIT = 2;

/** Upper ends of sizes, smallest first, each with what counts up to there. */
type Bands = readonly (readonly [upTo: number, value: number])[];

/**
 * Upper ends are inclusive: 250 people give 1 and 251 give 1.06. The infinite last band catches
 * every larger size, so it has to stay at the end.
 */
export const POPULATION_SCALE_BANDS: Bands = [
  [250, 1],
  [600, 1.06],
  [1200, 1.12],
  [2200, 1.2],
  [4000, 1.28],
  [Number.POSITIVE_INFINITY, 1.36],
];
export const BUILDING_SCALE_BANDS: Bands = [
  [30, 1],
  [80, 1.05],
  [160, 1.1],
  [280, 1.16],
  [450, 1.24],
  [Number.POSITIVE_INFINITY, 1.32],
];
export const MILITARY_SCALE_BANDS: Bands = [
  [30, 1],
  [100, 1.04],
  [220, 1.08],
  [420, 1.14],
  [700, 1.2],
  [Number.POSITIVE_INFINITY, 1.26],
];
export const VASSAL_SCALE_BANDS: Bands = [
  [0, 1],
  [2, 1.03],
  [4, 1.08],
  [7, 1.14],
  [Number.POSITIVE_INFINITY, 1.2],
];

/**
 * Chosen by the stated amount, so a reward written larger also gets a larger share of income: 20
 * gives 0.08 and 100 gives 0.12.
 */
const REWARD_RATIOS: Bands = [
  [20, 0.08],
  [60, 0.1],
  [120, 0.12],
  [Number.POSITIVE_INFINITY, 0.15],
];
const DRAIN_RATIOS: Bands = [
  [3, 0.03],
  [6, 0.04],
  [10, 0.06],
  [Number.POSITIVE_INFINITY, 0.08],
];
/** Days of income. */
const THRESHOLD_MULTIPLIERS: Bands = [
  [300, 4],
  [1000, 6],
  [Number.POSITIVE_INFINITY, 8],
];

/**
 * Takes the first band that reaches the value, which is why the bands must be sorted from small to
 * large.
 */
export function bandMultiplier(value: number, bands: Bands): number {
  const size = sanitizeAmount(value);
  return bands.find(([upTo]) => size <= upTo)?.[1] ?? 1;
}

export interface IdeologyEpochBaseline {
  silverReward: number;
  scienceReward: number;
  cultureReward: number;
  silverThreshold: number;
  scienceThreshold: number;
  cultureThreshold: number;
  flatPop: number;
  treasuryMilestone: number;
  populationMilestone: number;
}

export interface IdeologyScalingContext {
  epoch: number;
  earlyGame: boolean;
  recentAverages: IdeologyMetrics['recent30dAvg'];
  bands: { population: number; buildings: number; military: number; vassals: number };
  /**
   * One factor for the whole country, from 1 upwards, blended from the four bands.
   */
  compositeScale: number;
  epochBaseline: IdeologyEpochBaseline;
  population: number;
  totalBuildings: number;
  militarySize: number;
  vassalCount: number;
}

export function createIdeologyMetrics(): IdeologyMetrics {
  return {
    history: { tax: [], trade: [], science: [], culture: [] },
    recent30dAvg: { tax: 0, trade: 0, science: 0, culture: 0 },
  };
}

const average = (figures: readonly number[]): number =>
  figures.length > 0 ? figures.reduce((sum, figure) => sum + figure, 0) / figures.length : 0;

/**
 * Builds a new object and leaves the given metrics untouched; without earlier metrics the history
 * begins with today's figures.
 */
export function updateIdeologyMetrics(
  metrics: IdeologyMetrics | null | undefined,
  figures: Partial<Record<IdeologyMetric, number>>,
): IdeologyMetrics {
  const next = createIdeologyMetrics();
  for (const key of Object.keys(next.history) as IdeologyMetric[]) {
    // Today's figure goes to the end and the cut keeps the newest 30, so the oldest day drops out
    // first.
    const history = [...(metrics?.history[key] ?? []), toFiniteNumber(figures[key])].slice(-METRIC_HISTORY_LIMIT);
    next.history[key] = history;
    // In the first days the mean is taken over as many figures as there are, not over 15.
    next.recent30dAvg[key] = average(history.slice(-METRIC_AVERAGE_WINDOW));
  }
  return next;
}

/** What counts as much in an era, from what reaching that era asks for. */
export function getEpochIdeologyBaseline(epoch: number): IdeologyEpochBaseline {
  // Any number becomes a valid index: fractions are rounded down, negative epochs use the first
  // era and epochs past the table use the last.
  const step = Math.min(EPOCHS.length - 1, Math.max(0, Math.floor(toFiniteNumber(epoch))));
  const { req, cost } = EPOCHS[step]!;
  const population = Math.max(30, toFiniteNumber(req.population, 40 + 120 * step));
  const science = Math.max(600, toFiniteNumber(req.science, 600 + 5000 * step));
  const culture = Math.max(250, toFiniteNumber(req.culture, 250 + 1200 * step));
  // The fallback builds on the science figure after its own minimum, so science has to be worked
  // out first.
  const silver = Math.max(1000, toFiniteNumber(cost.silver, 2 * science));
  // Each measure is the largest of a fixed minimum and shares of the era's demands. With 900
  // people, 5 * 900 = 4500 silver is the reward base unless 1.5% of the silver price is more.
  return {
    silverReward: Math.max(50, 0.015 * silver, 5 * population),
    scienceReward: Math.max(15, 0.02 * science, 0.8 * population),
    cultureReward: Math.max(20, 0.05 * culture, 1.6 * population),
    silverThreshold: Math.max(1500, 0.25 * silver, 45 * population),
    scienceThreshold: Math.max(300, 0.65 * science),
    cultureThreshold: Math.max(300, 0.9 * culture, 6 * population),
    flatPop: Math.max(12, 0.1 * population),
    treasuryMilestone: Math.max(5000, 0.2 * silver, 60 * population),
    populationMilestone: Math.max(100, 0.25 * population),
  };
}

interface CountrySize {
  epoch?: number;
  ideologyMetrics?: IdeologyMetrics | null;
  population?: number;
  totalBuildings?: number;
  militarySize?: number;
  vassalCount?: number;
}

export function buildIdeologyScalingContext(size: CountrySize): IdeologyScalingContext {
  const epoch = toFiniteNumber(size.epoch);
  const population = sanitizeAmount(size.population);
  const totalBuildings = sanitizeAmount(size.totalBuildings);
  const militarySize = sanitizeAmount(size.militarySize);
  const vassalCount = sanitizeAmount(size.vassalCount);
  const bands = {
    population: bandMultiplier(population, POPULATION_SCALE_BANDS),
    buildings: bandMultiplier(totalBuildings, BUILDING_SCALE_BANDS),
    military: bandMultiplier(militarySize, MILITARY_SCALE_BANDS),
    vassals: bandMultiplier(vassalCount, VASSAL_SCALE_BANDS),
  };
  // The weights add up to 1 and each band counts only by what it has above 1. With all four bands
  // at their top this gives about 0.298, so the cap of 1.4 below matters only if the bands are
  // raised.
  const growth =
    0.35 * (bands.population - 1) +
    0.25 * (bands.buildings - 1) +
    0.2 * (bands.military - 1) +
    0.2 * (bands.vassals - 1);
  return {
    epoch,
    earlyGame: epoch <= EARLY_GAME_EPOCH_LIMIT,
    recentAverages: size.ideologyMetrics?.recent30dAvg ?? createIdeologyMetrics().recent30dAvg,
    bands,
    compositeScale: Math.min(1.4, 1 + growth),
    epochBaseline: getEpochIdeologyBaseline(epoch),
    population,
    totalBuildings,
    militarySize,
    vassalCount,
  };
}

type MeasuredResource = 'silver' | 'science' | 'culture';

/** Goods are weighed like silver. */
const measuredAs = (resource: string): MeasuredResource =>
  resource === 'science' || resource === 'culture' ? resource : 'silver';

function recentAverageFor(
  resource: MeasuredResource,
  { tax, trade, science, culture }: Record<IdeologyMetric, number>,
) {
  // Silver income is tax and trade together, so a trade loss lowers it; a total below zero counts
  // as no income.
  return Math.max(0, { silver: tax + trade, science, culture }[resource]);
}

type Context = IdeologyScalingContext | null | undefined;

/** Early on, and for amounts that are none, everything stays as it is written. */
const isScaled = (amount: number, context: Context): context is IdeologyScalingContext =>
  Boolean(context) && !context?.earlyGame && amount > 0;

/**
 * Turns a stated amount into a share of daily income. At a base of 4500 and a composite scale of
 * 1, 100 silver becomes 4500 * 0.12 = 540.
 */
export function scaleIdeologyAmount(request: {
  amount: number;
  resource?: string;
  context: Context;
  mode?: 'reward' | 'drain';
}): number {
  const { context, mode = 'reward' } = request;
  const amount = toFiniteNumber(request.amount);
  if (!isScaled(amount, context)) return amount;
  const resource = measuredAs(request.resource ?? 'silver');
  // Drains take a smaller share than rewards of the same size: a stated 10 means 6% of income as a
  // drain and 8% as a reward.
  const ratio = bandMultiplier(amount, mode === 'drain' ? DRAIN_RATIOS : REWARD_RATIOS);
  // The era's baseline stands in for a country with little or no income, so its scaled amounts do
  // not collapse to the stated ones.
  const income = Math.max(
    recentAverageFor(resource, context.recentAverages),
    context.epochBaseline[`${resource}Reward`],
  );
  // Rounding comes before the comparison, so a stated fraction that wins is returned unrounded.
  return Math.max(amount, Math.round(income * ratio * context.compositeScale));
}

export function scaleIdeologyThreshold(request: { threshold: number; resource?: string; context: Context }): number {
  const { context } = request;
  const threshold = toFiniteNumber(request.threshold);
  if (!isScaled(threshold, context)) return threshold;
  const resource = measuredAs(request.resource ?? 'silver');
  // The multiplier also follows the stated size: 300 asks for 4 days of income, 301 for 6.
  const days = bandMultiplier(threshold, THRESHOLD_MULTIPLIERS);
  const income = recentAverageFor(resource, context.recentAverages) * days;
  // The composite scale applies to the baseline alone, as recent income already reflects the size
  // of the country. With no culture income, a stated 300 rises to a baseline of 5400.
  return Math.max(
    threshold,
    Math.round(Math.max(income, context.epochBaseline[`${resource}Threshold`] * context.compositeScale)),
  );
}

/** The distance between two milestones of the treasury or the population. */
export function scaleIdeologyMilestone(request: {
  threshold: number;
  type?: 'treasury' | 'population';
  context: Context;
}): number {
  const { context, type = 'treasury' } = request;
  const threshold = toFiniteNumber(request.threshold);
  if (!isScaled(threshold, context)) return threshold;
  const { epochBaseline, bands, compositeScale, population, recentAverages } = context;
  // For 900 people in an era that asks for 900, the population step is 0.25 * 900 * 1.12 = 252,
  // well above 8% of the population. The treasury step compares ten days of silver income with the
  // era's milestone.
  const step =
    type === 'population'
      ? Math.max(epochBaseline.populationMilestone * bands.population, 0.08 * population)
      : Math.max(10 * recentAverageFor('silver', recentAverages), epochBaseline.treasuryMilestone * compositeScale);
  return Math.max(threshold, Math.round(step));
}

/**
 * Scales with people instead of income. Under a flatPop baseline of 90, 10 places in a country of
 * 1000 become 1000 * 0.08 * 1.12, rounded to 90.
 */
export function scaleFlatPop(places: number, context: Context): number {
  const amount = toFiniteNumber(places);
  if (!isScaled(amount, context)) return amount;
  // A small country is treated as having at least eight times the era's flat places, here 720
  // people.
  const base = Math.max(context.population, 8 * context.epochBaseline.flatPop);
  return Math.max(amount, Math.round(base * bandMultiplier(amount, REWARD_RATIOS) * context.bands.population));
}
