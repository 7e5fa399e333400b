import { WAR_DAMAGE_CONFIG } from '../content/balance';
import { clampFinite } from '../platform/numbers';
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

interface UnitGroup {
  units: Offer[];
  /** Of the budget. */
  share: number;
}

interface Offer {
  id: UnitId;
  cost: number;
}

/** The deployment scale is the share of the army that is met; the multiplier is the difficulty's. */
export function generateNationArmy(nation: Fielder, epoch: number, deploymentScale = 1, multiplier = 1): Army {
  const { WAR_BUDGET_RATIO, PEACE_BUDGET_RATIO } = WAR_DAMAGE_CONFIG;
  const budget = (nation.wealth || 500) * (nation.isAtWar ? WAR_BUDGET_RATIO : PEACE_BUDGET_RATIO) * multiplier;
  const cap = getUnitCap(nation, epoch);
  const offers = getAvailableUnits(epoch).map((id) => ({ id, cost: calculateRecruitCost(id, nation.nationPrices) }));
  if (offers.length === 0) {
    const floor = getArmyFloor(cap);
    return floor > 0 ? { militia: Math.max(floor, Math.min(cap, Math.floor(budget / 200))) } : {};
  }
  const army = buyUnits(groupOffers(offers, getAggression(nation)), budget);
  const bought = sumUnitCounts(army);
  if (cap > 0 && bought > cap) scaleDown(army, cap / bought);
  addMilitia(army, offers, getStandingTarget(nation, cap));
  if (deploymentScale < 1) scaleDown(army, deploymentScale);
  return army;
}

function getUnitCap(nation: Fielder, epoch: number): number {
  const share = Math.min(0.026, 0.008 + 0.0015 * epoch + (nation.isAtWar ? 0.008 : 0));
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

function groupOffers(offers: readonly Offer[], aggression: number): UnitGroup[] {
  const group = (share: number, ...categories: UnitCategory[]): UnitGroup => ({
    units: offers.filter(({ id }) => categories.includes(UNIT_TYPES[id].category)),
    share,
  });
  return [
    group(0.35 + 0.15 * (1 - aggression), 'infantry'),
    group(0.25 + 0.1 * aggression, 'archer', 'gunpowder'),
    group(0.2 + 0.1 * aggression, 'cavalry'),
    group(0.05, 'siege'),
  ];
}

/** What a group without units would have cost goes to the others. */
function buyUnits(groups: readonly UnitGroup[], budget: number): Army {
  const active = groups.filter(({ units }) => units.length > 0);
  const sumShares = (list: readonly UnitGroup[]): number => list.reduce((sum, { share }) => sum + share, 0);
  const activeShares = sumShares(active);
  const spare = budget * (sumShares(groups) - activeShares);
  const army: Army = {};
  for (const { units, share } of active) {
    const money = budget * share + (spare * share) / activeShares;
    const { id, cost } = chooseUnit(units, money);
    const count = Math.floor(money / cost);
    if (count > 0) army[id] = count;
  }
  return army;
}

/** The newest that the money buys at least three of, else the cheapest. */
function chooseUnit(units: readonly Offer[], money: number): Offer {
  const newestFirst = [...units].sort((a, b) => UNIT_TYPES[b.id].epoch - UNIT_TYPES[a.id].epoch);
  return newestFirst.find(({ cost }) => money / cost >= 3) ?? findCheapest(newestFirst)!;
}

function findCheapest(offers: readonly Offer[]): Offer | undefined {
  return offers.reduce<Offer | undefined>((best, offer) => (best && best.cost <= offer.cost ? best : offer), undefined);
}

function addMilitia(army: Army, offers: readonly Offer[], target: number): void {
  const missing = target - sumUnitCounts(army);
  if (missing <= 0) return;
  const id = findCheapest(offers.filter((offer) => UNIT_TYPES[offer.id].category === 'infantry'))?.id ?? 'militia';
  army[id] = (army[id] ?? 0) + missing;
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
