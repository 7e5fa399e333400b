/*
 * Reckons with the private money of officials: how long it lasts, what their buildings earn, and
 * what they buy or upgrade. Goods are turned into silver and profits are worked out per level in
 * one place each, so purchases and upgrades are measured alike. The investment profile made for a
 * new official carries the risk and the days that both choosers check later. The choosers only
 * return a choice. Wealth, property and the last days are left for the caller to update, and
 * without that the pauses don't start anew.
 */
import {
  countBuildingsAtOrAboveLevel,
  getBuildingEffectiveConfig,
  getBuildingLevelDistribution,
  getMaxUpgradeLevel,
  getUpgradeCost,
} from '../../content/building-upgrades';
import { BUILDINGS, getBuilding } from '../../content/buildings';
import { getBuildingCostGrowthFactor } from '../../content/difficulty';
import type {
  BuildingCategory,
  BuildingDefinition,
  BuildingId,
  LevelCounts,
  PerBuilding,
  PerResource,
  PerStratum,
  ResourceId,
  StratumId,
} from '../../content/records';
import { checkUpgradeLevelUnlocked, isBuildingAvailable } from '../../content/unlocks';
import { drawBetween, pickWeighted } from '../../platform/dice';
import { toFiniteNumber } from '../../platform/numbers';
import { calculateBuildingProfit } from '../building-profit';
import type {
  FinancialSatisfaction,
  InvestmentChoice,
  InvestmentProfile,
  MarketPrices,
  Official,
  ProfitTaxes,
  Spectrum,
  UpgradeChoice,
} from '../records';
import { getPoliticalStance } from './stances';

/** Silver that an owned building is reckoned at where only a rough figure is needed. */
export const PROPERTY_VALUE = 100;

/**
 * What a state of his finances does to an official's work; the worse it is, the less he achieves
 * and the more corruption he brings.
 */
interface FinancialLevel {
  /** Factor on all that the official does for the country. */
  effectMult: number;
  /**
   * A share added for the official himself, beside what his own effects hold.
   */
  corruption: number;
  description?: string;
}

export const FINANCIAL_SATISFACTION_LEVELS: Readonly<Record<FinancialSatisfaction, FinancialLevel>> = {
  satisfied: { effectMult: 1, corruption: 0 },
  uncomfortable: { effectMult: 0.9, corruption: 0.01, description: '生活拮据' },
  struggling: { effectMult: 0.7, corruption: 0.03, description: '入不敷出' },
  desperate: { effectMult: 0.3, corruption: 0.1, description: '濒临破产' },
};

/** How an official feels about his money: by how many days it lasts. */
export function getFinancialSatisfactionLevel(
  { wealth, salary }: Pick<Official, 'wealth' | 'salary'>,
  dailyExpense: number,
  income?: number,
): FinancialSatisfaction {
  // At least 1, so that an official without expenses doesn't cause a division by 0.
  const expense = Math.max(1, toFiniteNumber(dailyExpense));
  const reserve = toFiniteNumber(wealth) / expense;
  // The order matters: below 10 days no income helps, and from 120 days on none is needed. In
  // between, with 250 silver and expenses of 10 he has 25 days; an income of 7 makes him
  // struggling, one of 9 only uncomfortable.
  if (reserve < 10) return 'desperate';
  if (reserve >= 120) return 'satisfied';
  if (toFiniteNumber(income, toFiniteNumber(salary)) / expense < 0.8 && reserve < 30) return 'struggling';
  return reserve < 60 ? 'uncomfortable' : 'satisfied';
}

/**
 * What officials of a stratum like to buy, and the base of their willingness to take risks, which
 * is varied a little for each person.
 */
const STRATUM_INVESTMENT_PREFERENCES: PerStratum<{ categories: readonly BuildingCategory[]; risk: number }> = {
  landowner: { categories: ['gather'], risk: 0.4 },
  merchant: { categories: ['civic', 'industry'], risk: 0.7 },
  capitalist: { categories: ['industry', 'gather'], risk: 0.8 },
  scribe: { categories: ['civic'], risk: 0.3 },
  cleric: { categories: ['civic'], risk: 0.3 },
  peasant: { categories: ['gather'], risk: 0.4 },
  worker: { categories: ['industry'], risk: 0.5 },
  artisan: { categories: ['industry'], risk: 0.5 },
  engineer: { categories: ['industry'], risk: 0.6 },
  navigator: { categories: ['civic', 'gather'], risk: 0.6 },
};

/** The chance that an official of a stance thinks of private property at all. */
const STANCE_INVESTMENT_PROPENSITY: Readonly<Record<string, number>> = {
  scientific_socialism: 0,
  primitive_communism: 0.05,
  peasant_revolt: 0.1,
  utopian_socialism: 0.2,
  social_democracy: 0.4,
  legalism: 0.6,
  conservatism: 0.7,
  absolutism: 0.7,
  aristocratic_oligarchy: 0.8,
  feudalism: 0.8,
  mercantilism: 0.9,
  classical_liberalism: 1,
};

export const OFFICIAL_INVESTMENT_COOLDOWN_DAYS = 90;
export const OFFICIAL_UPGRADE_COOLDOWN_DAYS = 60;
export const OFFICIAL_MIN_INVESTMENT_WEALTH = 500;
const MIN_UPGRADE_WEALTH = 200;
/**
 * The share of his wealth that an official would spend at most, before his risk tolerance and the
 * factor for wealth are applied.
 */
const OFFICIAL_INVESTMENT_WEALTH_FRACTION = 0.4;

export function createInvestmentProfile(sourceStratum: StratumId, stanceId: string, day: number): InvestmentProfile {
  const { categories, risk } = STRATUM_INVESTMENT_PREFERENCES[sourceStratum] ?? { categories: ['gather'], risk: 0.5 };
  // A set of his own, because the lists in the table are shared by all officials of a stratum.
  const preferred = new Set(categories);
  const spectrum = getPoliticalStance(stanceId)?.spectrum;
  // Adding the second kind keeps the set from running empty: a worker of the left who starts with
  // industry alone ends up with gather.
  if (spectrum === 'left') preferred.delete('industry');
  if (spectrum === 'left') preferred.add('gather');
  if (spectrum === 'right') preferred.add('industry');
  // A risk of 0.5 becomes something from 0.4 to 0.6. Someone hired on day 100 can invest from day
  // 145 and upgrade from day 130.
  return {
    preferredCategories: [...preferred],
    riskTolerance: risk * drawBetween(0.8, 1.2),
    // Half of each pause lies behind a new official.
    lastInvestmentDay: day - OFFICIAL_INVESTMENT_COOLDOWN_DAYS / 2,
    lastUpgradeDay: day - OFFICIAL_UPGRADE_COOLDOWN_DAYS / 2,
  };
}

/**
 * Silver counts as itself and a good without a usable price as 1. Ten of a good at 2 and 5 silver
 * make 25; an empty cost makes 0.
 */
export function getCostInSilver(cost: PerResource, { prices }: MarketPrices): number {
  let sum = 0;
  for (const key in cost) {
    const good = key as ResourceId;
    sum += (cost[good] ?? 0) * (good === 'silver' ? 1 : toFiniteNumber(prices?.[good], 1));
  }
  return sum;
}

/** The filled share of a building's jobs, from how well each stratum fills its jobs. */
export function getBuildingStaffingRatio(
  buildingId: BuildingId,
  roleFill: PerStratum = {},
  buildingCounts: PerBuilding = {},
): number {
  // The count cancels out of the ratio, but with 0 there would be no slots at all, and a building
  // that doesn't stand yet would pass as fully staffed.
  const count = Math.max(1, buildingCounts[buildingId] ?? 0);
  const jobs = getBuilding(buildingId)?.jobs ?? {};
  let total = 0;
  let filled = 0;
  for (const key in jobs) {
    const role = key as StratumId;
    const slots = count * (jobs[role] ?? 0);
    total += slots;
    // A stratum with more people than jobs can't make up for another that is short. Three slots
    // half filled and one overfilled give 2.5 / 4 = 0.625.
    filled += slots * Math.min(1, toFiniteNumber(roleFill[role]));
  }
  // A building without jobs needs nobody and so works in full.
  return total > 0 ? filled / total : 1;
}

/** What one such building earns a day at a level. */
function profitAtLevel(building: BuildingDefinition, level: number, market: MarketPrices, taxes: ProfitTaxes): number {
  const config = getBuildingEffectiveConfig(building, level);
  // The id is put back in, and the owner of the base building stands in where the level names
  // none.
  const atLevel = { ...config, id: building.id, owner: config.owner ?? building.owner };
  return calculateBuildingProfit(atLevel, market, taxes).profit;
}

/** What one owned building earns a day with the people it has. */
export function estimatePropertyProfit(
  { buildingId, level = 0 }: { buildingId: BuildingId; level?: number },
  market: MarketPrices,
  taxPolicies: ProfitTaxes,
  staffingRatios: PerBuilding = {},
  buildingCounts: PerBuilding = {},
  roleFill: PerStratum = {},
): number {
  const building = getBuilding(buildingId);
  if (!building) return 0;
  // A ratio already worked out goes before one derived from the filled jobs; one that isn't a
  // finite number is passed over.
  const ratio = staffingRatios[buildingId];
  const staffing =
    ratio !== undefined && Number.isFinite(ratio)
      ? ratio
      : getBuildingStaffingRatio(buildingId, roleFill, buildingCounts);
  // Staffing scales a loss just as it does a gain, so a half-empty building also loses only half.
  return profitAtLevel(building, level, market, taxPolicies) * staffing;
}

/**
 * Both levels are reckoned as fully staffed. The result is below 0 where the higher level earns
 * less.
 */
export function estimateUpgradeProfitGain(
  building: BuildingDefinition,
  fromLevel: number,
  toLevel: number,
  market: MarketPrices,
  taxPolicies: ProfitTaxes,
): number {
  return (
    profitAtLevel(building, toLevel, market, taxPolicies) - profitAtLevel(building, fromLevel, market, taxPolicies)
  );
}

/** What the choices read of the cabinet: under the left, officials are careful with their money. */
type CabinetLeaning = { dominance?: { faction: Spectrum } | null } | null | undefined;

/**
 * All that a search needs to know; it says nothing of the buyer himself, whose means and taste
 * come in as maxCost and preferredCategories.
 */
interface InvestmentSearch {
  market: MarketPrices;
  taxPolicies: ProfitTaxes;
  buildingCounts: PerBuilding;
  epoch: number;
  techsUnlocked: readonly string[];
  preferredCategories: readonly BuildingCategory[];
  /**
   * In silver; a building that costs exactly this much is still allowed.
   */
  maxCost: number;
  /** Without it staffing doesn't matter. */
  staffingRatios?: PerBuilding;
}

/**
 * Below this share of filled jobs another building of the kind would only compete for people who
 * are lacking already.
 */
const MIN_INVESTMENT_STAFFING = 0.85;

/** A profitable building of a kind that the country has, with jobs for others than its owner; the better the likelier. */
export function drawInvestment(search: InvestmentSearch): InvestmentChoice | null {
  const { market, taxPolicies, buildingCounts, epoch, techsUnlocked, preferredCategories, maxCost } = search;
  const choices: (InvestmentChoice & { weight: number })[] = [];
  for (const building of BUILDINGS) {
    const { id, owner, baseCost, jobs = {}, cat } = building;
    if (!owner || !((buildingCounts[id] ?? 0) > 0) || !isBuildingAvailable(building, epoch, techsUnlocked)) continue;
    // A building without a figure counts as fully staffed.
    if (search.staffingRatios && toFiniteNumber(search.staffingRatios[id], 1) < MIN_INVESTMENT_STAFFING) continue;
    if (!Object.keys(jobs).some((role) => role !== owner)) continue;
    const cost = getCostInSilver(baseCost, market);
    if (cost > maxCost) continue;
    const profit = profitAtLevel(building, 0, market, taxPolicies);
    // Written as a negation so that a profit of NaN is dropped as well.
    if (!(profit > 0)) continue;
    // Preferred kinds count double: one that earns 10 is as likely as another that earns 20. The
    // lower bound keeps tiny profits in the draw.
    const weight = Math.max(0.01, preferredCategories.includes(cat) ? profit * 2 : profit);
    choices.push({ buildingId: id, cost, profit, weight });
  }
  const choice = pickWeighted(choices, ({ weight }) => weight);
  return choice ? { buildingId: choice.buildingId, cost: choice.cost, profit: choice.profit } : null;
}

/** The building that an official buys today, or null. */
export function chooseOfficialInvestment(
  official: Official,
  day: number,
  market: MarketPrices,
  taxPolicies: ProfitTaxes,
  cabinetStatus: CabinetLeaning,
  buildingCounts: PerBuilding,
  _difficulty?: string,
  epoch = 0,
  techsUnlocked: readonly string[] = [],
  staffingRatios: PerBuilding = {},
): InvestmentChoice | null {
  const { investmentProfile: profile, politicalStance, _propertySummary } = official;
  if (!profile) return null;
  // Only own keys count, so a stance named like a built-in object property doesn't find a function
  // here. A stance without an entry gets an even chance.
  const propensity = Object.hasOwn(STANCE_INVESTMENT_PROPENSITY, politicalStance)
    ? (STANCE_INVESTMENT_PROPENSITY[politicalStance] ?? 0)
    : 0.5;
  // Math.random stays below 1, so with this comparison a propensity of 0 always stops him and one
  // of 1 never does.
  if (Math.random() >= propensity) return null;
  const wealth = toFiniteNumber(official.wealth);
  if (day - profile.lastInvestmentDay < OFFICIAL_INVESTMENT_COOLDOWN_DAYS) return null;
  // The number of buildings he may own grows with the era: 3 in era 0, 5 in era 2.
  if (wealth < OFFICIAL_MIN_INVESTMENT_WEALTH || (_propertySummary?.totalCount ?? 0) >= 3 + epoch) return null;

  const { riskTolerance, preferredCategories } = profile;
  // Up to 400 silver the factor is 1, at 4000 it is 1.6, and from 40000 on it stays at 2.2.
  const wealthFactor = Math.min(2.2, 1 + Math.log10(Math.max(1, wealth / 400)) * 0.6);
  const caution = cabinetStatus?.dominance?.faction === 'left' ? 0.5 : 1;
  if (Math.random() > riskTolerance * caution * wealthFactor) return null;
  // With 4000 silver and a tolerance of 0.5 he spends up to 4000 × 0.4 × 0.5 × 1.6 = 1280. A
  // cautious cabinet lowers the chance of buying, not this limit.
  const maxCost = wealth * OFFICIAL_INVESTMENT_WEALTH_FRACTION * riskTolerance * wealthFactor;
  return drawInvestment({
    market,
    taxPolicies,
    buildingCounts,
    epoch,
    techsUnlocked,
    preferredCategories,
    maxCost,
    staffingRatios,
  });
}

/** The upgrade of an own building that pays off best, or null. */
export function chooseOfficialUpgrade(
  official: Official,
  day: number,
  market: MarketPrices,
  taxPolicies: ProfitTaxes,
  cabinetStatus: CabinetLeaning,
  buildingCounts: PerBuilding,
  buildingUpgrades: PerBuilding<LevelCounts>,
  difficulty?: string,
  epoch = 0,
  techsUnlocked: readonly string[] = [],
): UpgradeChoice | null {
  const { investmentProfile: profile, _propertySummary: owned } = official;
  const wealth = toFiniteNumber(official.wealth);
  if (!owned || !(owned.totalCount > 0) || wealth < MIN_UPGRADE_WEALTH) return null;
  // Without a profile the last upgrade counts as made on day 0, and the tolerance below as 0.5.
  if (day - toFiniteNumber(profile?.lastUpgradeDay) < OFFICIAL_UPGRADE_COOLDOWN_DAYS) return null;
  const caution = cabinetStatus?.dominance?.faction === 'left' ? 0.7 : 1;
  if (Math.random() > toFiniteNumber(profile?.riskTolerance, 0.5) * caution) return null;

  const growthFactor = getBuildingCostGrowthFactor(difficulty);
  let best: UpgradeChoice | null = null;
  for (const key in owned.byBuildingLevel) {
    const buildingId = key as BuildingId;
    const building = getBuilding(buildingId);
    const levels = owned.byBuildingLevel[buildingId] ?? {};
    const standing = buildingCounts[buildingId] ?? 0;
    for (const levelKey in levels) {
      const fromLevel = Number(levelKey);
      const toLevel = fromLevel + 1;
      if (!building || !((levels[fromLevel] ?? 0) > 0) || toLevel > getMaxUpgradeLevel(buildingId)) continue;
      if (!checkUpgradeLevelUnlocked(buildingId, toLevel, epoch, techsUnlocked).unlocked) continue;
      // How many already stand at the new level or above goes into the price, together with the
      // growth factor of the difficulty.
      const upgraded = countBuildingsAtOrAboveLevel(toLevel, standing, buildingUpgrades[buildingId]);
      const goods = getUpgradeCost(buildingId, toLevel, upgraded, growthFactor) ?? {};
      const cost = getCostInSilver(goods, market);
      // An upgrade without a known cost adds up to 0 and is left out here, which also keeps the
      // division below sound. He spends at most half his wealth.
      if (!(cost > 0) || cost > wealth / 2) continue;
      const profitGain = estimateUpgradeProfitGain(building, fromLevel, toLevel, market, taxPolicies);
      const roi = profitGain / cost;
      // What counts is the gain per silver: 10 for 200 (0.05) beats 30 for 1000 (0.03). Of two
      // equal ones the first stays.
      if (!(profitGain > 0 && roi > (best?.roi ?? 0))) continue;
      // Wars and old saves may have left him what stands no more.
      const standingLevels = getBuildingLevelDistribution(buildingId, standing, buildingUpgrades[buildingId]);
      // His summary must be matched by a building that really stands at this level. A choice that
      // fails here leaves the best one so far in place.
      if ((standingLevels[fromLevel] ?? 0) > 0) best = { buildingId, fromLevel, toLevel, cost, profitGain, roi };
    }
  }
  return best;
}
