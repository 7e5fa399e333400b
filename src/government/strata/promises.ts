/*
 * Works out which promises a government can give a social stratum, draws one, and follows it from
 * day to day until it is kept or broken. Candidates come from the stratum's state in a
 * PromiseContext, such as its taxes, prices, shortages, wealth and approval, and a weighted draw
 * picks one. The chosen goal is merged into a PromiseTask, which carries the figures it will later
 * be judged by. updatePromiseTasks then runs once a day, moving a task from achieving to
 * maintaining, or straight to completed or failed. Nothing is stored here: callers keep the
 * returned tasks and pass them in again.
 */
import type { PerStratum, ResourceId, StratumId } from '../../content/records';
import { getResourceBasePrice, getResourceName } from '../../content/resources';
import { getLuxuryTiers, STRATA } from '../../content/strata';
import { getHeadTaxRate } from '../../content/taxes';
import { isResourceUnlocked } from '../../content/unlocks';
import { getHeadTaxPerMember } from '../../content/wages';
import { now } from '../../platform/clock';
import { pickWeighted } from '../../platform/dice';
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import type { Nation } from '../../world/records';
import { isNationVisible } from '../../world/visibility';
import type { PromiseGoal, PromisePenalty, PromiseTask, PromiseType } from '../records';
import { type Shortage, type StrataConditions, sumBasicNeeds } from './conditions';

/**
 * Narrows the goal union to the member of one type, so that a description can read just the fields
 * that its own kind of goal has.
 */
type GoalOf<T extends PromiseType> = PromiseGoal & { type: T };

export interface PromiseDefinition<T extends PromiseType = PromiseType> {
  name: string;
  icon: string;
  /** Days to reach the goal, and days to hold it then. */
  achieveDeadline: number;
  maintainDuration: number;
  description(goal: GoalOf<T>): string;
  /** The same without the figures that are only drawn when it is made. */
  outline?(goal: GoalOf<T>): string;
}

/**
 * Rounds to a whole percent, so 0.437 is shown as 44% while the goal keeps the exact share.
 */
const percent = (share: number): string => `${(share * 100).toFixed(0)}%`;

/**
 * The mapped type demands one entry per promise type, so a new type won't compile until it has its
 * texts and terms here. A maintainDuration of 0 means that the promise is completed as soon as its
 * goal is met.
 */
export const PROMISE_DEFINITIONS: { readonly [T in PromiseType]: PromiseDefinition<T> } = {
  declare_war: {
    name: '宣战承诺',
    icon: 'Swords',
    achieveDeadline: 180,
    maintainDuration: 0,
    description: ({ targetNationName }) => `对 ${targetNationName || '指定国家'} 宣战`,
  },
  establish_trade: {
    name: '贸易路线承诺',
    icon: 'Ship',
    achieveDeadline: 180,
    maintainDuration: 0,
    description: ({ targetResource }) => `建立 ${getResourceName(targetResource)} 的贸易路线`,
  },
  tax_relief: {
    name: '减税承诺',
    icon: 'Percent',
    achieveDeadline: 180,
    maintainDuration: 360,
    description: ({ targetTaxRatio }) => `将税负降至原来的 ${percent(targetTaxRatio)}，并保持1年`,
    outline: () => '减轻税负',
  },
  lower_price: {
    name: '物价承诺',
    icon: 'TrendingDown',
    achieveDeadline: 180,
    maintainDuration: 180,
    description: ({ targetResource, targetPrice }) =>
      `将 ${getResourceName(targetResource)} 价格降至 ${targetPrice.toFixed(2)}`,
    outline: ({ targetResource }) => `降低 ${getResourceName(targetResource)} 的价格`,
  },
  raise_price: {
    name: '涨价承诺',
    icon: 'TrendingUp',
    achieveDeadline: 180,
    maintainDuration: 180,
    description: ({ targetResource, targetPrice }) =>
      `将 ${getResourceName(targetResource)} 价格提升至 ${targetPrice.toFixed(2)}`,
    outline: ({ targetResource }) => `提高 ${getResourceName(targetResource)} 的价格`,
  },
  wealth_boost: {
    name: '财富承诺',
    icon: 'Coins',
    achieveDeadline: 360,
    maintainDuration: 0,
    description: ({ targetWealthIncrease }) => `将阶层财富提升 ${percent(targetWealthIncrease)}`,
    outline: () => '增加阶层财富',
  },
  living_standard: {
    name: '生活水平承诺',
    icon: 'Heart',
    achieveDeadline: 180,
    maintainDuration: 180,
    description: ({ targetSatisfaction }) => `将满足率提升至 ${percent(targetSatisfaction)}`,
    outline: () => '提高需求的满足率',
  },
  approval: {
    name: '满意度承诺',
    icon: 'ThumbsUp',
    achieveDeadline: 180,
    maintainDuration: 180,
    description: ({ targetApproval }) => `将满意度提升至 ${targetApproval}%`,
    outline: () => '提高满意度',
  },
};

/** How the country stands, as promises are chosen and judged by it. */
export interface PromiseContext
  extends Pick<StrataConditions, 'taxPolicies' | 'market' | 'classIncome' | 'popStructure'> {
  nations?: readonly Nation[];
  classWealth?: PerStratum;
  classApproval?: PerStratum;
  needsReport?: PerStratum<{ satisfactionRatio?: number }>;
  classShortages?: PerStratum<readonly Shortage[]>;
  epoch?: number;
  techsUnlocked?: readonly string[];
  merchantState?: { pendingTrades?: readonly { resource: ResourceId }[] };
}

export interface PromiseCandidate {
  type: PromiseType;
  weight: number;
  params: PromiseGoal;
}

/**
 * A price that is missing or 0 counts as 1, which keeps the ratios and targets below from being
 * built on nothing. isPromiseGoalMet reads the market directly instead, because there a missing
 * price must not fulfil a promise.
 */
const getPrice = (resource: ResourceId, { market }: PromiseContext): number => market?.prices?.[resource] || 1;
const isUnlocked = (resource: ResourceId, { epoch = 0, techsUnlocked }: PromiseContext): boolean =>
  isResourceUnlocked(resource, epoch, techsUnlocked);

/**
 * Income per head. A missing or zero headcount divides by 1, which avoids an infinite result.
 */
const getIncomeToday = (stratum: StratumId, { classIncome, popStructure }: PromiseContext): number =>
  toFiniteNumber(classIncome?.[stratum], 1) / (popStructure?.[stratum] || 1);

/** The share of its income that a stratum pays, 0 to 1, as promises measure it: goods count by amount. */
export function getStratumTaxBurden(
  stratum: StratumId,
  context: PromiseContext,
  income = getIncomeToday(stratum, context),
): number {
  // Head tax plus the taxes on basic needs, over income per head: with an income of 10, a head tax
  // of 2 and 1 in goods taxes, the burden is 0.3. The caller may pass its own income so that two
  // measurements on different days can be compared.
  const { taxPolicies = {} } = context;
  const headTax = getHeadTaxPerMember(income, Math.max(0, getHeadTaxRate(stratum, taxPolicies.headTaxRates)), 1);
  const taxes = headTax + sumBasicNeeds(stratum, (id) => taxPolicies.resourceTaxRates?.[id] ?? 0);
  // Without income there is nothing to divide by, so being taxed at all counts as a full burden of
  // 1, and not being taxed as 0.
  return income > 0 ? Math.min(1, taxes / income) : taxes > 0 ? 1 : 0;
}

/** A good that the stratum misses and trade could bring. */
export function findTradePromiseResource(stratum: StratumId, context: PromiseContext): ResourceId | null {
  // Goods that the stratum can't afford come before goods that are out of stock, wherever they
  // stand in the list. Within one reason the list's own order decides, and goods not yet unlocked
  // are passed over.
  const shortages = context.classShortages?.[stratum] ?? [];
  const first = (reason: Shortage['reason']): Shortage | undefined =>
    shortages.find((shortage) => shortage.reason === reason && isUnlocked(shortage.resource, context));
  return (first('unaffordable') ?? first('outOfStock'))?.resource ?? null;
}

interface OverpricedNeed {
  resource: ResourceId;
  price: number;
  basePrice: number;
  ratio: number;
}

/** Of what the stratum can't afford, else of all that it wants, the good that is dearest for its kind. */
export function findOverpricedNeed(stratum: StratumId, context: PromiseContext): OverpricedNeed | null {
  // Finds the highest price relative to the base price. The floor in `above` counts until
  // something is found, and from then on the best ratio so far does. The comparison is strict, so
  // of two equally dear goods the earlier one stays.
  const dearest = (resources: Iterable<ResourceId>, above: number): OverpricedNeed | null => {
    let found: OverpricedNeed | null = null;
    for (const resource of resources) {
      if (!isUnlocked(resource, context)) continue;
      const price = getPrice(resource, context);
      const basePrice = getResourceBasePrice(resource);
      const ratio = price / basePrice;
      if (ratio > (found?.ratio ?? above)) found = { resource, price, basePrice, ratio };
    }
    return found;
  };
  const tooDear = (context.classShortages?.[stratum] ?? []).filter(({ reason }) => reason === 'unaffordable');
  // Basic and luxury needs can name the same good, and the set keeps it from being looked at
  // twice.
  const wanted = new Set(Object.keys(STRATA[stratum].needs) as ResourceId[]);
  for (const { needs } of getLuxuryTiers(stratum)) for (const [resource] of needs) wanted.add(resource);
  // A good that the stratum already fails to afford qualifies at whatever positive ratio, even
  // below its base price. Where that yields nothing, a wanted good must cost more than 1.3 times
  // its base price: at a base of 10, a price of 13 isn't enough but 14 is.
  return (
    dearest(
      tooDear.map(({ resource }) => resource),
      0,
    ) ?? dearest(wanted, 1.3)
  );
}

const PRIMARY_RESOURCES: Readonly<PerStratum<ResourceId>> = {
  peasant: 'food',
  serf: 'food',
  artisan: 'tools',
  worker: 'plank',
  miner: 'stone',
  lumberjack: 'wood',
};

/** What the stratum lives on selling. */
export function getStratumPrimaryResource(stratum: StratumId): ResourceId | null {
  return PRIMARY_RESOURCES[stratum] ?? null;
}

export function getAverageStratumWealth({ classWealth, popStructure }: PromiseContext): number {
  // With no figures to compare, or nobody living in the country, 100 serves as the average, which
  // puts the threshold for a wealth promise at 50.
  if (!classWealth || !popStructure) return 100;
  const strata = Object.keys(popStructure) as StratumId[];
  const populated = strata.filter((id) => (popStructure[id] ?? 0) > 0);
  if (populated.length === 0) return 100;
  return populated.reduce((sum, id) => sum + toFiniteNumber(classWealth[id]), 0) / strata.length;
}

export function pickWeightedOption<T extends { weight?: number }>(options: readonly T[]): T | null {
  // An option without a weight counts as 1, and null means that nothing could be drawn.
  return pickWeighted(options, ({ weight = 1 }) => weight) ?? null;
}

/** The promises that would answer what the stratum complains about. */
function listPromiseCandidates(
  stratum: StratumId,
  context: PromiseContext,
  roll: () => number = Math.random,
): PromiseCandidate[] {
  const candidates: PromiseCandidate[] = [];
  // The type is taken from the goal itself, so a candidate's type and its params can't disagree.
  const offer = (weight: number, params: PromiseGoal): void => {
    candidates.push({ type: params.type, weight, params });
  };

  if (stratum === 'soldier') {
    // The first visible nation at peace with a relation below 30. An unknown relation counts as 50
    // and so makes no enemy.
    const enemy = context.nations?.find(
      (nation) =>
        toFiniteNumber(nation.relation, 50) < 30 && !nation.isAtWar && isNationVisible(nation, context.epoch ?? 0),
    );
    if (enemy) offer(3, { type: 'declare_war', targetNation: { id: enemy.id }, targetNationName: enemy.name });
  }
  if (stratum === 'merchant' || stratum === 'navigator') {
    const targetResource = findTradePromiseResource(stratum, context);
    if (targetResource) offer(3, { type: 'establish_trade', targetResource });
  }
  // Merchants earn much on one day and nothing on the next. Only the taxes may keep or break the promise, so it is made
  // and judged by one income; on a day without any, by what living costs.
  const livingCosts = sumBasicNeeds(stratum, (id) => getPrice(id, context));
  const income = Math.max(getIncomeToday(stratum, context), livingCosts);
  const currentTaxBurden = getStratumTaxBurden(stratum, context, income);
  // The target is a share of today's burden, from 0.2 up to just under 0.6. A burden of 0.5 and a
  // roll of 0.5 give a ratio of 0.4, so the burden must fall to 0.2. The income goes into the goal
  // because isPromiseGoalMet has to measure with the same one.
  if (currentTaxBurden > 0.3) {
    offer(4, { type: 'tax_relief', currentTaxBurden, targetTaxRatio: 0.2 + roll() * 0.4, income });
  }
  const dear = findOverpricedNeed(stratum, context);
  if (dear) {
    // Between 50% and 80% of today's price, not of the base price: a price of 10 and a roll of 0.5
    // make the target 6.5.
    const targetPrice = dear.price * (0.5 + roll() * 0.3);
    offer(3, { type: 'lower_price', targetResource: dear.resource, targetPrice, currentPrice: dear.price });
  }
  const product = getStratumPrimaryResource(stratum);
  if (product) {
    const currentPrice = getPrice(product, context);
    const basePrice = getResourceBasePrice(product);
    // Offered when the product sells below 80% of its base price. The target is at least the base
    // price, so the goal can't be met already when it is made: with a base of 10, a price of 7 and
    // a roll of 0.5, the target is 11.5.
    if (currentPrice < 0.8 * basePrice) {
      const targetPrice = basePrice * (1 + roll() * 0.3);
      offer(2, { type: 'raise_price', targetResource: product, targetPrice, currentPrice });
    }
  }
  const currentWealth = toFiniteNumber(context.classWealth?.[stratum]);
  if (currentWealth < 0.5 * getAverageStratumWealth(context)) {
    offer(2, { type: 'wealth_boost', currentWealth, targetWealthIncrease: 0.2 + roll() * 0.3 });
  }
  // A stratum without a report counts as fully supplied here, so missing data doesn't lead to this
  // promise.
  const currentSatisfaction = toFiniteNumber(context.needsReport?.[stratum]?.satisfactionRatio, 1);
  if (currentSatisfaction < 0.6) {
    const targetSatisfaction = Math.min(0.9, currentSatisfaction + 0.2);
    offer(3, { type: 'living_standard', currentSatisfaction, targetSatisfaction });
  }
  const currentApproval = toFiniteNumber(context.classApproval?.[stratum], 50);
  // Ten points more, held between 50 and 80: 62 becomes 72, 30 becomes 50 and 75 becomes 80. At 85
  // the target is still 80, so the goal is met from the start and just has to be held.
  const targetApproval = clampFinite(Math.round(currentApproval + 10), 50, 80);
  // This offer has no condition, so the list of candidates is never empty. Its low weight lets a
  // specific complaint win more often.
  offer(1, { type: 'approval', currentApproval, targetApproval });
  return candidates;
}

export const selectPromiseType = (stratum: StratumId, context: PromiseContext = {}): PromiseCandidate | null =>
  pickWeightedOption(listPromiseCandidates(stratum, context));

// The table pairs each definition with its own goal, which the compiler can't follow through a lookup.
const getDefinition = (type: PromiseType): PromiseDefinition => PROMISE_DEFINITIONS[type] as PromiseDefinition;

/** What the player may have to do if he gives a promise now, each in a line. */
export function listPossiblePromises(stratum: StratumId, context: PromiseContext): string[] {
  // A roll fixed at 0 makes the list repeatable, since the true figures aren't drawn until the
  // promise is made. Kinds with drawn figures have an outline that leaves them out, and the others
  // fall back on their description.
  return listPromiseCandidates(stratum, context, () => 0).map(({ type, params }) => {
    const { description, outline = description, achieveDeadline, maintainDuration } = getDefinition(type);
    const hold = maintainDuration > 0 ? `，再保持${maintainDuration}天` : '';
    return `${outline(params)}（${achieveDeadline}天内达成${hold}）`;
  });
}

interface PromiseRequest {
  stratumKey: StratumId;
  stratumName: string;
  currentDay?: number;
  failurePenalty?: PromisePenalty;
  context?: PromiseContext;
}

export function createPromiseTask({
  stratumKey,
  stratumName,
  currentDay = 0,
  failurePenalty = { organization: 50 },
  context = {},
}: PromiseRequest): PromiseTask | null {
  // Unlike listPossiblePromises, this draws real random figures, so calling it twice can give
  // different promises for the same context.
  const choice = selectPromiseType(stratumKey, context);
  if (!choice) return null;
  const definition = getDefinition(choice.type);
  // The definition's deadline is a number of days, the task's is a calendar day: made on day 100
  // with 180 days, it is due on day 280. The end of the holding phase stays null until the goal is
  // first met. Goal fields are spread flat into the task, which is how isPromiseGoalMet finds
  // them, and the sentence is written once, so it keeps the figures first promised.
  return {
    id: `promise_${stratumKey}_${now()}`,
    stratumKey,
    stratumName,
    phase: 'achieving',
    createdDay: currentDay,
    achieveDeadline: currentDay + definition.achieveDeadline,
    maintainDuration: definition.maintainDuration,
    maintainEndDay: null,
    failurePenalty,
    ...choice.params,
    description: definition.description(choice.params),
  };
}

/**
 * Judges the present moment alone, without regard to phase or deadline. Both phases use it: to see
 * whether the goal is reached, and then whether it still holds.
 */
export function isPromiseGoalMet(task: PromiseTask, context: PromiseContext): boolean {
  const stratum = task.stratumKey;
  switch (task.type) {
    case 'declare_war':
      // A match on id or on name is enough, and the war may have been started by either side.
      return (context.nations ?? []).some(
        ({ id, name, isAtWar }) => isAtWar === true && (id === task.targetNation?.id || name === task.targetNationName),
      );
    case 'establish_trade':
      // One pending trade in the promised good fulfils this, whatever its amount or partner.
      return (context.merchantState?.pendingTrades ?? []).some(({ resource }) => resource === task.targetResource);
    case 'tax_relief':
      // Measured with the income stored when the promise was made, so a rise or fall in earnings
      // can't decide it, just the taxes can. Hitting the limit exactly counts as met.
      return getStratumTaxBurden(stratum, context, task.income) <= task.currentTaxBurden * task.targetTaxRatio;
    case 'lower_price':
      // A good without a price isn't on the market: that is no cheaper for anybody.
      return (context.market?.prices?.[task.targetResource] || Number.POSITIVE_INFINITY) <= task.targetPrice;
    case 'raise_price':
      // A missing price counts as 0 here and so fails, the mirror image of the infinite price
      // above.
      return (context.market?.prices?.[task.targetResource] ?? 0) >= task.targetPrice;
    case 'wealth_boost':
      // A stratum that started with nothing is measured from 1, as otherwise a goal of 0 would be
      // met at once. From 200 with an increase of 0.25, the goal is 250.
      return (
        toFiniteNumber(context.classWealth?.[stratum]) >= (task.currentWealth || 1) * (1 + task.targetWealthIncrease)
      );
    case 'living_standard':
      return toFiniteNumber(context.needsReport?.[stratum]?.satisfactionRatio) >= task.targetSatisfaction;
    case 'approval':
      return toFiniteNumber(context.classApproval?.[stratum]) >= task.targetApproval;
    default:
      // An unknown type is never met, so such a task fails at its deadline.
      return false;
  }
}

/** How far a promise is, and what is still asked where its sentence doesn't say so. */
export function describePromiseState(task: PromiseTask, context: PromiseContext): string {
  const state = task.phase === 'maintaining' ? '已达成，须保持到期满' : '尚未达成';
  const figure = describePromiseFigure(task, context);
  return figure ? `${state} · ${figure}` : state;
}

/**
 * Gives a current figure for the kinds that have one to show. For the rest it returns undefined,
 * and the caller shows the phase alone.
 */
function describePromiseFigure(task: PromiseTask, context: PromiseContext): string | undefined {
  const stratum = task.stratumKey;
  switch (task.type) {
    case 'tax_relief': {
      const burden = getStratumTaxBurden(stratum, context, task.income);
      // Must stay the same product that isPromiseGoalMet compares with, or the player would be
      // shown a limit that doesn't decide the promise.
      const goal = task.currentTaxBurden * task.targetTaxRatio;
      return `当前税负 ${(burden * 100).toFixed(1)}%，须不高于 ${(goal * 100).toFixed(1)}%`;
    }
    case 'lower_price':
    case 'raise_price':
      return `当前价格 ${getPrice(task.targetResource, context).toFixed(2)}`;
    case 'wealth_boost': {
      const goal = (task.currentWealth || 1) * (1 + task.targetWealthIncrease);
      return `当前财富 ${toFiniteNumber(context.classWealth?.[stratum]).toFixed(0)}，须达到 ${goal.toFixed(0)}`;
    }
    case 'approval':
      return `当前满意度 ${toFiniteNumber(context.classApproval?.[stratum]).toFixed(0)}%`;
    default:
      return undefined;
  }
}

export interface PromiseUpdateResult {
  completed: PromiseTask[];
  failed: PromiseTask[];
  /** Those that are still open. */
  remaining: PromiseTask[];
  /** Those of the open ones that now have to be held. */
  updated: PromiseTask[];
}

/** One day of all promises. */
export function updatePromiseTasks(
  tasks: readonly PromiseTask[],
  context: PromiseContext & { currentDay?: number },
): PromiseUpdateResult {
  const { currentDay = 0 } = context;
  const result: PromiseUpdateResult = { completed: [], failed: [], remaining: [], updated: [] };
  for (const task of tasks) {
    // Empty entries and tasks already completed or failed end up in none of the four lists, so a
    // caller that keeps `remaining` drops them.
    if (task?.phase !== 'achieving' && task?.phase !== 'maintaining') continue;
    const isMet = isPromiseGoalMet(task, context);
    if (task.phase === 'maintaining') {
      // The goal is tested before the end day, so a promise that is broken on its very last day
      // still fails.
      if (!isMet) result.failed.push({ ...task, phase: 'failed', failReason: 'maintain_broken' });
      else if (currentDay >= (task.maintainEndDay ?? 0)) result.completed.push({ ...task, phase: 'completed' });
      else result.remaining.push(task);
    } else if (isMet && task.maintainDuration > 0) {
      // The holding time runs from the day the goal is met, not from the deadline: met on day 40
      // with 180 days to hold, it ends on day 220.
      const maintainEndDay = currentDay + task.maintainDuration;
      // A new object, so the task passed in stays as it was. It goes into both `updated` and
      // `remaining`, and adding the two together would double it.
      const held: PromiseTask = { ...task, phase: 'maintaining', maintainEndDay, achievedDay: currentDay };
      result.updated.push(held);
      result.remaining.push(held);
    } else if (isMet) {
      result.completed.push({ ...task, phase: 'completed' });
    } else if (currentDay >= task.achieveDeadline) {
      // Reached just when the goal isn't met, so success on the deadline day itself still counts.
      // No failReason is set, which tells a missed deadline from a promise broken while it was
      // held.
      result.failed.push({ ...task, phase: 'failed' });
    } else {
      result.remaining.push(task);
    }
  }
  return result;
}

/** Days left in the phase that a promise is in. */
export function getPromiseRemainingDays(task: PromiseTask | null | undefined, day: number): number {
  // An overdue task shows 0 rather than a negative number, and so does a missing or finished one.
  if (task?.phase === 'achieving') return Math.max(0, task.achieveDeadline - day);
  return task?.phase === 'maintaining' ? Math.max(0, (task.maintainEndDay ?? 0) - day) : 0;
}
