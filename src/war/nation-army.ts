import { WAR_DAMAGE_CONFIG } from '../content/balance';
import { clampFinite, toFiniteNumber } from '../platform/numbers';
import type { Nation } from '../world/records';
import { calculateArmyPower } from './power';
import type { Army, UnitCategory, UnitId } from './records';
import { calculateRecruitCost, getAvailableUnits, sumUnitCounts, UNIT_TYPES } from './units';

// The army that a computer nation is taken to field: what its people, its wealth and its temper allow.

type Fielder = Pick<
  Nation,
  'population' | 'wealth' | 'aggression' | 'militaryQuality' | 'militaryStrength' | 'isAtWar' | 'nationPrices'
>;

const getQuality = ({ militaryQuality, militaryStrength }: Fielder): number =>
  clampFinite(militaryQuality ?? militaryStrength, 0.7, 1.6, 1);
/** Nobody is wholly peaceful: without a figure, or at 0, a nation is a little aggressive. */
const getAggression = ({ aggression }: Fielder): number => aggression || 0.3;

/** What an era offers. Every nation asks what it costs at home only of the units that it thinks about. */
interface Market {
  /** Infantry, shooters, cavalry and siege engines, the newest first. */
  groups: readonly (readonly UnitId[])[];
  /** In the order of the table. */
  infantry: readonly UnitId[];
}

const GROUPS: readonly (readonly UnitCategory[])[] = [['infantry'], ['archer', 'gunpowder'], ['cavalry'], ['siege']];

/** By era; null: nothing is on offer. */
const markets = new Map<number, Market | null>();

function visitMarket(epoch: number): Market | null {
  let market = markets.get(epoch);
  if (market === undefined) {
    market = createMarket(getAvailableUnits(epoch));
    markets.set(epoch, market);
  }
  return market;
}

function createMarket(offers: readonly UnitId[]): Market | null {
  if (offers.length === 0) return null;
  const [infantry = [], ...others] = GROUPS.map((categories) =>
    offers.filter((id) => categories.includes(UNIT_TYPES[id].category)),
  );
  const groups = [infantry, ...others].map((group) =>
    group.toSorted((a, b) => UNIT_TYPES[b].epoch - UNIT_TYPES[a].epoch),
  );
  return { groups, infantry };
}

/** The deployment scale is the share of the army that is met; the multiplier is the difficulty's. */
export function generateNationArmy(nation: Fielder, epoch: number, deploymentScale = 1, multiplier = 1): Army {
  const { WAR_BUDGET_RATIO, PEACE_BUDGET_RATIO } = WAR_DAMAGE_CONFIG;
  const budget = (nation.wealth || 500) * (nation.isAtWar ? WAR_BUDGET_RATIO : PEACE_BUDGET_RATIO) * multiplier;
  const cap = getUnitCap(nation, epoch);
  const market = visitMarket(epoch);
  if (!market) {
    const floor = getArmyFloor(cap);
    return floor > 0 ? { militia: Math.max(floor, Math.min(cap, Math.floor(budget / 200))) } : {};
  }
  const army = buyUnits(market.groups, getShares(getAggression(nation)), budget, nation.nationPrices);
  const bought = sumUnitCounts(army);
  if (cap > 0 && bought > cap) scaleDown(army, cap / bought);
  const missing = getStandingTarget(nation, cap) - sumUnitCounts(army);
  if (missing > 0) {
    const militia = findCheapest(market.infantry, nation.nationPrices) ?? 'militia';
    army[militia] = (army[militia] ?? 0) + missing;
  }
  if (deploymentScale < 1) scaleDown(army, deploymentScale);
  return army;
}

/** The share of its people that a nation can send to its army. */
export const getServiceShare = ({ isAtWar }: Pick<Nation, 'isAtWar'>, epoch: number): number =>
  Math.min(0.026, 0.008 + 0.0015 * epoch + (isAtWar ? 0.008 : 0));

function getUnitCap(nation: Fielder, epoch: number): number {
  const share = getServiceShare(nation, epoch);
  return Math.floor((nation.population || 100) * share * (0.9 + 0.2 * (getQuality(nation) - 1)));
}

function getArmyFloor(cap: number): number {
  return Math.max(0, Math.min(WAR_DAMAGE_CONFIG.MIN_ARMY_FLOOR, cap));
}

/** Poor or rich, a part of the men who could serve stands ready. */
function getStandingTarget(nation: Fielder, cap: number): number {
  const standing = cap * (nation.isAtWar ? 0.3 : 0.12) * Math.min(1.25, Math.max(0.8, getQuality(nation)));
  return cap > 0 ? Math.max(getArmyFloor(cap), Math.min(cap, Math.floor(standing))) : 0;
}

/** Of the budget, for each group of the market. */
const getShares = (aggression: number): number[] => [
  0.35 + 0.15 * (1 - aggression),
  0.25 + 0.1 * aggression,
  0.2 + 0.1 * aggression,
  0.05,
];

/** What a group without units would have cost goes to the others. */
function buyUnits(
  groups: Market['groups'],
  shares: readonly number[],
  budget: number,
  prices: Fielder['nationPrices'],
): Army {
  let allShares = 0;
  let activeShares = 0;
  shares.forEach((share, at) => {
    allShares += share;
    if (groups[at]?.length) activeShares += share;
  });
  const spare = budget * (allShares - activeShares);
  const army: Army = {};
  shares.forEach((share, at) => {
    const units = groups[at];
    if (units?.length) buyOneKind(army, units, budget * share + (spare * share) / activeShares, prices);
  });
  return army;
}

/** The newest that the money buys at least three of, else the cheapest. */
function buyOneKind(army: Army, newestFirst: readonly UnitId[], money: number, prices: Fielder['nationPrices']): void {
  let cheapest: UnitId | undefined;
  let least = Number.POSITIVE_INFINITY;
  for (const id of newestFirst) {
    const cost = calculateRecruitCost(id, prices);
    const count = Math.floor(money / cost);
    if (count >= 3) {
      army[id] = count;
      return;
    }
    if (cost >= least) continue;
    cheapest = id;
    least = cost;
  }
  const count = Math.floor(money / least);
  if (cheapest && count > 0) army[cheapest] = count;
}

/** Of equals the first. */
function findCheapest(offers: readonly UnitId[], prices: Fielder['nationPrices']): UnitId | undefined {
  let cheapest: UnitId | undefined;
  let least = Number.POSITIVE_INFINITY;
  for (const id of offers) {
    const cost = calculateRecruitCost(id, prices);
    if (cost >= least) continue;
    cheapest = id;
    least = cost;
  }
  return cheapest;
}

/** At least one of each kind stays. */
function scaleDown(army: Army, factor: number): void {
  for (const id in army) army[id] = Math.max(1, Math.floor((army[id] ?? 0) * factor));
}

export function estimateNationMilitaryPower(
  nation: Fielder,
  epoch: number,
  deploymentScale = 1,
  multiplier = 1,
): number {
  const bonus = Math.max(0, (getAggression(nation) - 0.3) * 0.35) + (getQuality(nation) - 1) * 0.25;
  return calculateArmyPower(generateNationArmy(nation, epoch, deploymentScale, multiplier), epoch, bonus);
}

/** A nation at peace restores its army. */
export function recoverPostWarMilitary(nation: Nation): void {
  const strength = toFiniteNumber(nation.militaryStrength, 1);
  if (nation.isAtWar || strength >= 1) return;
  nation.militaryStrength = Math.min(1, strength + 5 * WAR_DAMAGE_CONFIG.AI_POST_WAR_WEALTH_RECOVERY);
}
