/*
 * Adds and improves buildings in two independent ways. Ministers spend treasury silver on new
 * ones, choosing afresh after each purchase within a budget and two cooldowns. Owners pay from
 * their stratum's wealth to raise standing buildings a level, while the goods come out of the
 * country's stock; upgrades for officials are applied after theirs. Counts live in day.buildings
 * and levels above 0 in day.buildingUpgrades, so both must be kept in step.
 */
import { getBuildingLevelDistribution, getMaxUpgradeLevel, getUpgradeCost } from '../../content/building-upgrades';
import { BUILDINGS } from '../../content/buildings';
import { applyCostModifier, calculateBuildingCost } from '../../content/costs';
import { getBuildingCostBaseMultiplier, getBuildingCostGrowthFactor } from '../../content/difficulty';
import { LOG_LINES } from '../../content/log-lines';
import type { BuildingDefinition, BuildingId, PerResource, ResourceId } from '../../content/records';
import { isBuildingAvailable } from '../../content/unlocks';
import { calculateBuildingProfit } from '../../government/building-profit';
import {
  AUTO_EXPANSION_MINISTER_ROLES,
  getShortageOutputScore,
  isBuildingInMinisterDomain,
} from '../../government/officials/ministers';
import type { BuilderPost, MinisterExpansionDays } from '../../government/records';
import { toFiniteNumber } from '../../platform/numbers';
import { addTo, changeTickResource, changeTickSilver, type Day } from '../day';
import { getLevelFigures, getStandingBuildings, readGoodsMarket } from '../rules/building-figures';
import { valueAtMarket } from '../rules/goods';
import { sumWealth } from './stability';

/**
 * The smaller of the two budget limits applies: 10,000 silver allows 2000, and from 25,000 upwards
 * the cap of 5000 holds.
 */
export const MINISTER_EXPANSION_CONFIG = {
  globalCooldownDays: 5,
  ministerCooldownDays: 10,
  minStaffingRatio: 0.95,
  maxBuildsPerTrigger: 3,
  /** Share of the treasury. */
  budgetRatio: 0.2,
  maxSilverPerTrigger: 5000,
} as const;

/**
 * Rolled separately for each kind and level whose owners are rich enough.
 */
const UPGRADE_CHANCE = 0.15;

export function createMinisterCooldowns(): MinisterExpansionDays {
  return { global: 0, agriculture: 0, industry: 0, commerce: 0, civic: 0 };
}

/** Old saves hold one day for all. */
export function normalizeMinisterCooldowns(stored: unknown): MinisterExpansionDays {
  const days = createMinisterCooldowns();
  // Going by the keys of the fresh record keeps unknown keys of the stored one out. Input that is
  // neither a number nor an object leaves the zeros.
  for (const post of Object.keys(days) as (keyof MinisterExpansionDays)[]) {
    if (typeof stored === 'number') days[post] = toFiniteNumber(stored);
    else if (stored && typeof stored === 'object') days[post] = toFiniteNumber((stored as MinisterExpansionDays)[post]);
  }
  return days;
}

/**
 * A building that passed the checks of findBestBuilding, with the figures that isBetter compares.
 */
interface Candidate {
  building: BuildingDefinition;
  post: BuilderPost;
  cost: number;
  shortage: number;
  roi: number;
  profit: number;
}

/** The ministers build with the treasury's silver what the country lacks most. */
export function letMinistersBuild(day: Day): void {
  const { params, tick } = day;
  const cooldowns = normalizeMinisterCooldowns(params.lastMinisterExpansionDay);
  // Set before the early returns, so the day has its cooldowns even if nothing is built. The loop
  // below changes this same object.
  day.ministerExpansionDays = cooldowns;
  // A post counts only while its assigned official is still among the officials.
  const officialIds = new Set(params.officials?.map((official) => official?.id));
  const posts = AUTO_EXPANSION_MINISTER_ROLES.filter((post) => {
    const id = params.ministerAssignments?.[post];
    return id && officialIds.has(id) && params.ministerAutoExpansion?.[post];
  });
  const hasRoom = day.popStructure.unemployed > 0 || day.population < day.maxPop;
  if (posts.length === 0 || !hasRoom || tick - cooldowns.global < MINISTER_EXPANSION_CONFIG.globalCooldownDays) return;

  const treasury = Math.max(0, day.resources.silver ?? 0);
  const { budgetRatio, maxSilverPerTrigger, maxBuildsPerTrigger } = MINISTER_EXPANSION_CONFIG;
  // Reckoned once from the treasury before the first purchase; later purchases are taken off it
  // and don't reduce the share.
  let budget = Math.min(treasury * budgetRatio, maxSilverPerTrigger);
  const builtToday = new Set<BuilderPost>();
  for (let built = 0; built < maxBuildsPerTrigger && budget > 0; built += 1) {
    // A minister who built today stays free, though his cooldown was just set to this tick.
    // Without builtToday he would stop after one building.
    const free = posts.filter(
      (post) => builtToday.has(post) || tick - cooldowns[post] >= MINISTER_EXPANSION_CONFIG.ministerCooldownDays,
    );
    // Searched again each round, because the last purchase changed the silver, the budget and the
    // number of buildings that the price depends on.
    const best = findBestBuilding(day, free, budget);
    if (!best) return;
    changeTickSilver(day, -best.cost, 'minister_expansion');
    addTo(day.buildings, best.building.id, 1);
    day.buildingsChanged = true;
    budget -= best.cost;
    cooldowns.global = tick;
    cooldowns[best.post] = tick;
    builtToday.add(best.post);
    // The treasury shrinks by it: the player should know by whose hand.
    day.logs.push(LOG_LINES.builtByMinisters.write({ buildings: `${best.building.name} ×1` }));
  }
}

function findBestBuilding(day: Day, posts: readonly BuilderPost[], budget: number): Candidate | null {
  const { params } = day;
  let best: Candidate | null = null;
  for (const post of posts) {
    for (const building of BUILDINGS) {
      if (!isBuildingAvailable(building, day.epoch, day.techs) || !isBuildingInMinisterDomain(building, post)) continue;
      // A kind without a staffing figure counts as fully staffed, so a first building isn't ruled
      // out.
      if ((day.buildingStaffingRatios[building.id] ?? 1) < MINISTER_EXPANSION_CONFIG.minStaffingRatio) continue;
      const shortage = getShortageOutputScore(building, day.supplyDemandRatio);
      // Written as a negation so that NaN is turned away too; the cost test below does the same.
      if (!(shortage > 0)) continue;
      const cost = getBuildingPrice(day, building);
      if (!(cost > 0) || cost > budget || cost > (day.resources.silver ?? 0)) continue;
      const estimate = calculateBuildingProfit(
        building,
        { prices: day.prices, wages: day.marketWages },
        params.taxPolicies ?? {},
      );
      // A profit of 30 on inputs of 40, wages of 15 and a tax of 5 gives a return of 0.5. Where
      // nothing is spent the return is set to 0 to avoid dividing by zero.
      const spent = estimate.inputValue + estimate.wageCost + estimate.businessTax;
      const candidate = {
        building,
        post,
        cost,
        shortage,
        profit: estimate.profit,
        roi: spent > 0 ? estimate.profit / spent : 0,
      };
      // A full tie keeps the earlier find, so the order of posts and of BUILDINGS decides.
      if (!best || isBetter(candidate, best)) best = candidate;
    }
  }
  return best;
}

function isBetter(one: Candidate, other: Candidate): boolean {
  // The criteria are strictly ranked: a slightly greater shortage beats a much better return, and
  // the lower cost matters only when the rest is equal.
  if (one.shortage !== other.shortage) return one.shortage > other.shortage;
  if (one.roi !== other.roi) return one.roi > other.roi;
  if (one.profit !== other.profit) return one.profit > other.profit;
  return one.cost < other.cost;
}

/** The next building of a kind in silver, its goods at market prices. */
function getBuildingPrice(day: Day, building: BuildingDefinition): number {
  const { difficulty } = day.params;
  const cost = calculateBuildingCost(
    building.baseCost,
    day.buildings[building.id] ?? 0,
    getBuildingCostGrowthFactor(difficulty),
    getBuildingCostBaseMultiplier(difficulty),
  );
  return valueAtMarket(applyCostModifier(cost, day.bonuses.buildingCostMod, building.baseCost), { prices: day.prices });
}

/** Owners put their wealth into better buildings, of each kind and level one a day. */
export function upgradeBuildings(day: Day): void {
  const { isKnown } = readGoodsMarket(day);
  for (const building of BUILDINGS) {
    const { id, owner } = building;
    const count = day.buildings[id] ?? 0;
    if (!(count > 0) || !owner) continue;
    const maxLevel = getMaxUpgradeLevel(id);
    const members = day.popStructure[owner];
    if (!(members > 0)) continue;
    const wealthPerHead = day.wealth[owner] / members;
    // Read once before the loop, so a building raised to a level where none stood isn't raised
    // again the same day.
    const { levels } = getStandingBuildings(day, building, count);
    for (let level = 0; level < maxLevel; level += 1) {
      if (!levels.some((standing) => standing.level === level)) continue;
      // The next level must not need goods that are still unknown.
      if (!getLevelFigures(building, level + 1).inputs.every(({ at }) => isKnown[at])) continue;
      const cost = getUpgradeCost(id, level + 1, 0);
      if (!cost) continue;
      const price = valueAtMarket(cost, { prices: day.prices });
      // A price of 540 asks for 810 a head. The stratum's wealth is read anew because an upgrade
      // from a lower level may just have reduced it, while wealthPerHead stays as it was.
      if (wealthPerHead < 1.5 * price || Math.random() > UPGRADE_CHANCE || day.wealth[owner] < price) continue;
      // The whole stock is tested before the first good is taken, so no upgrade is left half paid.
      if (!holds(day.resources, cost)) continue;
      for (const key in cost) {
        const good = key as ResourceId;
        // The silver part is already in the price that the owners pay below; the treasury doesn't
        // pay it.
        if (good === 'silver') continue;
        changeTickResource(day, good, -(cost[good] ?? 0), 'building_construction_cost');
      }
      day.ledger.transfer(owner, 'void', price, 'buildingCost');
      moveLevel(day, id, level, level + 1);
    }
  }
  for (const { buildingId, fromLevel, toLevel } of day.officialUpgrades) {
    const count = day.buildings[buildingId] ?? 0;
    const levels = getBuildingLevelDistribution(buildingId, count, day.buildingUpgrades[buildingId]);
    // The owners may have improved the very same building today.
    if ((levels[fromLevel] ?? 0) > 0) moveLevel(day, buildingId, fromLevel, toLevel);
  }
  sumWealth(day);
}

function holds(stock: PerResource, cost: PerResource): boolean {
  for (const key in cost) {
    const good = key as ResourceId;
    if (good !== 'silver' && (stock[good] ?? 0) < (cost[good] ?? 0)) return false;
  }
  return true;
}

/** Level 0 isn't counted: what stands at no higher level stands there. */
function moveLevel(day: Day, id: BuildingId, from: number, to: number): void {
  // A copy is changed and then stored, so the former record stays as it was. Moving the last
  // building from 1 to 2 turns {1: 1} into {2: 1}, leaving no zero entry.
  const levels = { ...day.buildingUpgrades[id] };
  if (from > 0) {
    const left = (levels[from] ?? 0) - 1;
    if (left > 0) levels[from] = left;
    else delete levels[from];
  }
  levels[to] = (levels[to] ?? 0) + 1;
  day.buildingUpgrades[id] = levels;
}
