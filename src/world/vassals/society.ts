/*
 * Carries a vassal through one day: stocks move toward a target set by its wealth, prices drift
 * toward the player's market, and then the three classes shift in numbers, wealth and
 * satisfaction. The order matters, as the new stocks feed the prices and the new prices the cost
 * of living. Policies, tribute and investment set targets for the classes, and a day covers only a
 * few percent of the way. Changes go into copies, and a nation without the data that a step needs
 * is handed back as it is.
 */
import type { ResourceId } from '../../content/records';
import { getResourceBasePrice } from '../../content/resources';
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import { AI_ECONOMY_CONFIG, type SatisfactionEffect, VASSAL_POLICY_SATISFACTION_EFFECTS } from '../diplomacy/config';
import { getActiveTreaties } from '../diplomacy/treaty-effects';
import { computeNationResourcePrice, getNationInventoryTarget, getResourceIndex } from '../economy/prices';
import type { Nation, ResourceAmounts, SocialClass, SocialClassState, SocialStructure } from '../records';
import { type CompleteVassalPolicy, getVassalPolicy } from './policies';
import { calculateDynamicSatisfactionCap, type SuzerainContext } from './satisfaction-cap';
import { SOCIAL_CLASSES } from './social-classes';

// A vassal's three classes drift a little every day toward what its policies, tribute and wealth allow.

type PerClass = Readonly<Record<SocialClass, number>>;

/**
 * Adds up to 1, like the population shares below.
 */
export const DEFAULT_CLASS_WEALTH_SHARES: PerClass = { elites: 0.55, commoners: 0.35, underclass: 0.1 };
export const DEFAULT_CLASS_POPULATION_SHARES: PerClass = { elites: 0.08, commoners: 0.62, underclass: 0.3 };
/** Share of a vassal's wealth that belongs to no class. */
export const STATE_WEALTH_SHARE = 0.45;
/** Baskets of living costs a head for a full standard of living. */
export const CLASS_LIVING_COST_MULTIPLES: PerClass = { elites: 25, commoners: 8, underclass: 3 };

const perClass = (elites: number, commoners: number, underclass: number): PerClass => ({
  elites,
  commoners,
  underclass,
});
/**
 * Shared as a starting value, so it has to be copied before anything is added to it.
 */
const NOTHING = perClass(0, 0, 0);

type ShareTable = Readonly<Record<string, PerClass>>;

/**
 * What policies move between the classes' shares of the wealth; those without a row move nothing. Some rows belong to
 * policies that nobody can choose any more: a vassal of an old save may still live under them.
 */
const WEALTH_EFFECTS: Readonly<Record<'labor' | 'tradePolicy' | 'governance' | 'investmentPolicy', ShareTable>> = {
  labor: {
    corvee: perClass(0.03, 0, -0.03),
    debt_bondage: perClass(0.05, -0.02, -0.03),
    serfdom: perClass(0.08, -0.03, -0.05),
    slavery: perClass(0.12, -0.04, -0.08),
  },
  tradePolicy: {
    free_trade: perClass(-0.02, 0.02, 0),
    monopoly: perClass(0.04, -0.03, -0.01),
    plunder: perClass(0.08, -0.05, -0.03),
  },
  governance: {
    autonomous: perClass(0.02, 0, -0.02),
    direct_rule: perClass(-0.05, 0, 0.05),
  },
  investmentPolicy: {
    guided: perClass(0.02, 0.01, -0.03),
    forced: perClass(0.05, -0.02, -0.03),
  },
};

/**
 * Each row adds up to 0, as in the table above: people change class, but their number stays the
 * same.
 */
const POPULATION_EFFECTS: Readonly<Record<'labor' | 'governance', ShareTable>> = {
  labor: {
    corvee: perClass(0, 0.01, -0.01),
    debt_bondage: perClass(0, 0.02, -0.02),
    serfdom: perClass(0, 0.03, -0.03),
    slavery: perClass(0.01, 0.04, -0.05),
  },
  governance: {
    autonomous: perClass(0.01, 0, -0.01),
    direct_rule: perClass(-0.02, 0.01, 0.01),
  },
};

function sumEffects(tables: Readonly<Record<string, ShareTable>>, policy: CompleteVassalPolicy): PerClass {
  const sum: Record<SocialClass, number> = { ...NOTHING };
  for (const family in tables) {
    const table = tables[family] ?? {};
    // The population table uses some of the wealth table's families and no others, so this cast
    // holds for both.
    const id = policy[family as keyof typeof WEALTH_EFFECTS];
    const row = Object.hasOwn(table, id) ? (table[id] ?? NOTHING) : NOTHING;
    for (const socialClass of SOCIAL_CLASSES) sum[socialClass] += row[socialClass];
  }
  return sum;
}

export const getPolicyWealthEffects = (policy: CompleteVassalPolicy): PerClass => sumEffects(WEALTH_EFFECTS, policy);
export const getPolicyPopulationEffects = (policy: CompleteVassalPolicy): PerClass =>
  sumEffects(POPULATION_EFFECTS, policy);

/** Points by which the policies please or anger a class. */
export function getPolicySatisfactionEffect(policy: CompleteVassalPolicy, socialClass: SocialClass): number {
  let sum = 0;
  for (const key in VASSAL_POLICY_SATISFACTION_EFFECTS) {
    const family = key as keyof typeof VASSAL_POLICY_SATISFACTION_EFFECTS;
    const rows: Readonly<Record<string, SatisfactionEffect>> = VASSAL_POLICY_SATISFACTION_EFFECTS[family];
    const id = policy[family];
    if (Object.hasOwn(rows, id)) sum += rows[id]?.[socialClass] ?? 0;
  }
  return sum;
}

/** How hard the tribute weighs on each class: the elites pass it on. */
export function getTributeExtraction(tributeRate = 0): PerClass {
  // The shift grows with the rate and stops at 0.5, from a rate of 0.625 on. At 0.1 it is 0.08, so
  // the elites bear 0.092, the commoners 0.1024 and the underclass 0.104.
  const shift = Math.min(0.5, tributeRate * 0.8);
  return perClass(tributeRate * (1 - shift), tributeRate * (1 + 0.3 * shift), tributeRate * (1 + 0.5 * shift));
}

export function getInvestmentSocialEffects(nation: Nation): {
  wealthFlow: PerClass;
  jobCreation: PerClass;
  wealthDrain: number;
} {
  const { totalWages = 0, profitsExtracted = 0, localReinvestment: gain = 0 } = nation._investmentEffects ?? {};
  // Wages are measured against the nation's wealth, taken as 100 at least, and count as 1 at most.
  // So jobs add no more than 0.005 and 0.01 to the population targets.
  const jobs = Math.min(1, totalWages / Math.max(100, nation.wealth || 1000));
  // Wages go 30 to 70 to commoners and underclass; what is reinvested goes 40, 30 and 30 to the
  // three classes.
  return {
    wealthFlow: perClass(0.4 * gain, 0.3 * totalWages + 0.3 * gain, 0.7 * totalWages + 0.3 * gain),
    jobCreation: perClass(0, 0.005 * jobs, 0.01 * jobs),
    wealthDrain: profitsExtracted,
  };
}

const BASKET = { food: 1, cloth: 0.1, wood: 0.2 } as const satisfies ResourceAmounts;

/** What a head needs to live for a day, in silver. */
export function getLivingCostBasket(prices: ResourceAmounts = {}): number {
  let cost = 0;
  for (const key in BASKET) {
    const id = key as keyof typeof BASKET;
    // A price of 0 counts as missing and gives way to the base price.
    cost += BASKET[id] * (prices[id] || getResourceBasePrice(id));
  }
  return cost;
}

function toShares(targets: PerClass): PerClass {
  // Must be more than 0; the lower bounds that updateVassalSocialStructure puts on the targets see
  // to that.
  const total = targets.elites + targets.commoners + targets.underclass;
  return perClass(targets.elites / total, targets.commoners / total, targets.underclass / total);
}

/** One day of a vassal's society. */
export function updateVassalSocialStructure(nation: Nation, context: SuzerainContext = {}): Nation {
  const { socialStructure } = nation;
  if (!socialStructure) return nation;
  const policy = getVassalPolicy(nation);
  const people = nation.population || 1000;
  const distributable = (nation.wealth || 1000) * (1 - STATE_WEALTH_SHARE);
  const basket = getLivingCostBasket(nation.nationPrices);
  const wealthEffects = getPolicyWealthEffects(policy);
  const populationEffects = getPolicyPopulationEffects(policy);
  const extraction = getTributeExtraction(nation.tributeRate);
  const { wealthFlow, jobCreation } = getInvestmentSocialEffects(nation);
  const caps = calculateDynamicSatisfactionCap(nation, context);

  const wealthTargets: Record<SocialClass, number> = { ...NOTHING };
  const populationTargets: Record<SocialClass, number> = { ...NOTHING };
  for (const id of SOCIAL_CLASSES) {
    const share = (DEFAULT_CLASS_WEALTH_SHARES[id] + wealthEffects[id]) * (1 - 0.3 * extraction[id]);
    // Policies can use a share up: slavery, autonomous rule and forced investment leave the
    // underclass 0.1 - 0.08 - 0.02 - 0.03 = -0.03, which becomes 0.01 here.
    wealthTargets[id] = Math.max(0.01, share);
    const ratio = DEFAULT_CLASS_POPULATION_SHARES[id] + populationEffects[id] + jobCreation[id];
    populationTargets[id] = Math.max(0.02, ratio);
  }
  // Tribute, jobs and the lower bounds upset the sums, so both sets of targets are scaled to add
  // up to 1 again.
  const wealthShares = toShares(wealthTargets);
  const populationShares = toShares(populationTargets);

  const next = { ...socialStructure } as SocialStructure;
  for (const id of SOCIAL_CLASSES) {
    const old: Partial<SocialClassState> = socialStructure[id] ?? {};
    // Two percent of the way a day, and three for wealth, so a gap to a steady target halves in
    // about 34 and 23 days. The new ratios add up to 1 as long as the stored ones do.
    const ratio = toFiniteNumber(old.ratio, DEFAULT_CLASS_POPULATION_SHARES[id]) * 0.98 + populationShares[id] * 0.02;
    const wealthShare =
      toFiniteNumber(old.wealthShare, DEFAULT_CLASS_WEALTH_SHARES[id]) * 0.97 + wealthShares[id] * 0.03;
    const population = Math.floor(people * ratio);
    const wealth = Math.floor(distributable * wealthShare + wealthFlow[id]);
    // How many baskets a head can afford; a class without people gets 0.
    const sol = basket > 0 ? (population > 0 ? wealth / population : 0) / basket : 1;
    const level = sol / CLASS_LIVING_COST_MULTIPLES[id];
    const cap = caps[id];
    // Up to level 1 satisfaction rises evenly toward 70. Beyond that wealth helps slowly: level 1
    // gives 73 and level 9 gives 80, if the cap allows it.
    const base = level < 1 ? 70 * level : Math.min(cap, 70 + 10 * Math.log10(level + 1));
    const effect = getPolicySatisfactionEffect(policy, id);
    // Disliked policies count twice, in the target and here in its ceiling: an effect of -20 turns
    // a cap of 90 into 60. The ceiling doesn't sink below 20.
    const effectiveCap = effect < 0 ? Math.max(20, cap + 1.5 * effect) : cap;
    const target = clampFinite(base + (nation.isAtWar ? -5 : 0) + effect, 0, effectiveCap);
    // Half of a gap to a steady target is gone after about 14 days.
    const satisfaction = toFiniteNumber(old.satisfaction, 50) * 0.95 + target * 0.05;
    next[id] = { ...old, ratio, wealthShare, population, wealth, sol, satisfaction };
  }
  return { ...nation, socialStructure: next };
}

/** The stores under both names that they go by. */
export function mergeNationInventories(nation: Nation): Nation {
  // Where both hold a resource, the amount in nationInventories wins.
  return { ...nation, inventory: { ...nation.inventory, ...nation.nationInventories } };
}

/** Share of the way to the player's prices that a vassal's go in a day; free trade speeds it up. */
const CONVERGENCE = 0.003;
/**
 * Random drift aside, a gap to the market price halves in about 69 days instead of 231.
 */
const FREE_TRADE_CONVERGENCE = 0.01;

/** One day of a vassal's stores, prices and classes. */
export function updateVassalNationDaily(
  nation: Nation,
  marketPrices: ResourceAmounts = {},
  context: SuzerainContext & { day?: number } = {},
): Nation {
  if (!nation.nationPrices) return nation;
  const wealth = Math.max(100, nation.wealth || 1000);
  const stocks: ResourceAmounts = { ...nation.nationInventories };
  for (const key in stocks) {
    const id = key as ResourceId;
    // Entries that aren't known resources stay as they are.
    if (stocks[id] === undefined || getResourceIndex(id) < 0) continue;
    const target = getNationInventoryTarget(id, wealth);
    // Goes 5% of the way to a target that itself varies by a tenth either way.
    const restocked = (stocks[id] ?? 0) * 0.95 + target * (0.9 + 0.2 * Math.random()) * 0.05;
    // Adds chance of up to 5% of the target either way; war then takes 2% of the whole.
    const stock = (restocked + target * 0.05 * (Math.random() - 0.5) * 2) * (nation.isAtWar ? 0.98 : 1);
    // The upper limit is applied last, so it wins over the minimum of 5 where three times the
    // target is less than that.
    stocks[id] = Math.min(3 * target, Math.max(5, 0.1 * target, Math.floor(stock)));
  }
  const isFreeTrade = getActiveTreaties(nation, context.day ?? 0).some(({ type }) => type === 'free_trade');
  const pull = isFreeTrade ? FREE_TRADE_CONVERGENCE : CONVERGENCE;
  const prices: ResourceAmounts = { ...nation.nationPrices };
  for (const key in prices) {
    const id = key as ResourceId;
    if (getResourceIndex(id) < 0) continue;
    const variation = (Math.random() * 2 - 1) * AI_ECONOMY_CONFIG.prices.dailyVariation;
    const marketPrice = marketPrices[id];
    const drifted = (prices[id] ?? 0) * (1 + variation);
    // Uses the new stocks, not those still on the nation. A drifted price of 10 against a market
    // price of 20 goes in as 10.03, or as 10.1 under free trade; without a market price it goes in
    // as drifted.
    prices[id] = computeNationResourcePrice({
      resourceKey: id,
      nation,
      marketPrice,
      currentPrice: marketPrice ? drifted * (1 - pull) + marketPrice * pull : drifted,
      inventoryOverride: stocks[id],
      wealthOverride: wealth,
      shock: nation.isAtWar ? 0.03 : 0,
    });
  }
  // The new prices have to be on the nation before its classes are updated, since the cost of
  // living is read from them.
  const updated = mergeNationInventories({ ...nation, nationInventories: stocks, nationPrices: prices });
  return updateVassalSocialStructure(updated, context);
}
