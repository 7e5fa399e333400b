import { getBuildingEffectiveConfig } from '../../content/building-upgrades';
import { BUILDINGS, getEmployers } from '../../content/buildings';
import { getBusinessTaxRate, getHeadTaxRate, getProducedResources, isResourceUnlocked } from '../../content/costs';
import { getBuildingOwnershipBreakdown } from '../../content/ownership';
import type { PerStratum, ResourceId, StratumId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { averageWage, getHeadTaxPerMember } from '../../content/wages';
import { getLegitimacyTaxModifier } from '../../government/legitimacy';
import { clampFinite, sanitizeAmount, toFiniteNumber } from '../../platform/numbers';
import { getUnitPopulationCost } from '../../war/units';
import { addTo, type BuildingOwnership, type Day } from '../day';
import { isRealResource } from '../rules/goods';
import { SMALL_POPULATION_THRESHOLD, STRATUM_PRIORITY_ORDER, sumPeople } from '../rules/strata-order';
import { getMarketWage, getSubsidyEfficiency, getTickPrice } from '../rules/wages';
import { getBuildingLevelCounts } from '../tick-scheduler';
import { fillJobVacancies } from './job-filling';

/** People who live in the country without a single house. */
const BASE_MAX_POP = 5;
export const DEFAULT_OWNER_PROFIT_MARGIN = 0.12;

/** Jobs, homes and barracks of all buildings, who holds them, and people in their places. */
export function prepareJobs(day: Day): void {
  countBuildings(day);
  findProducedResources(day);
  addSoldierSlots(day);
  reconcilePeople(day);
  layOffSurplus(day);
  setTaxModifiers(day);
  hire(day);
}

function countBuildings(day: Day): void {
  const { params, bonuses, jobsAvailable } = day;
  let maxPop = BASE_MAX_POP + bonuses.extraMaxPop + toFiniteNumber(params.maxPopBonus);
  for (const id of STRATUM_PRIORITY_ORDER) jobsAvailable[id] = 0;
  for (const building of BUILDINGS) {
    const count = day.buildings[building.id] ?? 0;
    if (!(count > 0)) continue;
    const { fullLevelCounts } = getBuildingLevelCounts(day.tick, building.id, day.buildingUpgrades, count);
    const required: PerStratum = {};
    let ownerSlots = 0;
    let hasJobs = false;
    for (const key in fullLevelCounts) {
      const standing = fullLevelCounts[key as unknown as number] ?? 0;
      if (standing <= 0) continue;
      const { output, jobs } = getBuildingEffectiveConfig(building, Number(key));
      maxPop += (output.maxPop ?? 0) * standing;
      day.militaryCapacity += (output.militaryCapacity ?? 0) * standing;
      for (const role in jobs) {
        const slots = (jobs[role as StratumId] ?? 0) * standing;
        if (slots <= 0) continue;
        hasJobs = true;
        addTo(required, role as StratumId, slots);
        addTo(jobsAvailable, role as StratumId, slots);
        if (role === building.owner) ownerSlots += slots;
      }
    }
    if (!hasJobs) continue;
    const ownership = foldOwnership(day, building.id, count);
    day.buildingOwnership[building.id] = ownership;
    day.buildingJobsRequired[building.id] = required;
    // Officials, the state and foreigners run their buildings themselves: no place for an owner is open there.
    const others = count - ownership.stratumCount;
    if (building.owner && ownerSlots > 0 && others > 0) {
      const removed = (ownerSlots / count) * others;
      required[building.owner] = Math.max(0, (required[building.owner] ?? 0) - removed);
      jobsAvailable[building.owner] = Math.max(0, (jobsAvailable[building.owner] ?? 0) - removed);
    }
  }
  if (bonuses.maxPopPercent !== 0) maxPop = Math.max(0, maxPop * Math.max(0, 1 + bonuses.maxPopPercent));
  day.maxPop = Math.floor(maxPop);
}

function foldOwnership(day: Day, id: (typeof BUILDINGS)[number]['id'], count: number): BuildingOwnership {
  const { officials = [], foreignInvestments = [] } = day.params;
  const ownership: BuildingOwnership = {
    stratumCount: 0,
    officialCount: 0,
    officialOwners: {},
    foreignCount: 0,
    stateCount: 0,
    stateManagedBy: {},
    totalCount: count,
  };
  if (officials.length === 0 && foreignInvestments.length === 0) {
    ownership.stratumCount = count;
    return ownership;
  }
  for (const share of getBuildingOwnershipBreakdown(id, count, officials, foreignInvestments)) {
    if (share.ownerType === 'stratum') ownership.stratumCount += share.count;
    else if (share.ownerType === 'foreign') ownership.foreignCount += share.count;
    else if (share.ownerType === 'official') {
      ownership.officialCount += share.count;
      Object.assign(ownership.officialOwners, share.details);
    } else {
      ownership.stateCount += share.count;
      Object.assign(ownership.stateManagedBy, share.details);
    }
  }
  return ownership;
}

let producedFor = '';
let produced: ReadonlySet<ResourceId> = new Set();

/** The set changes only when buildings are bought or lost, so it outlives the day. */
function findProducedResources(day: Day): void {
  let signature = '';
  for (const { id } of BUILDINGS) if ((day.buildings[id] ?? 0) > 0) signature += `${id}|`;
  if (signature !== producedFor) {
    producedFor = signature;
    produced = getProducedResources(day.buildings);
  }
  day.producedResources = produced;
  const wanted = new Set<ResourceId>();
  for (const id of produced) if (isResourceUnlocked(id, day.epoch, day.techs)) wanted.add(id);
  day.wantedResources = wanted;
}

function addSoldierSlots(day: Day): void {
  const { army = {}, militaryCorps = [], militaryQueue = [] } = day.params;
  let soldiers = 0;
  const addUnits = (units: Readonly<Record<string, number | undefined>>): void => {
    for (const id in units) soldiers += sanitizeAmount(units[id]) * getUnitPopulationCost(id);
  };
  addUnits(army);
  for (const corps of militaryCorps) if (!corps.isAI) addUnits(corps.units ?? {});
  for (const { unitId, count = 1, status } of militaryQueue) {
    if (status === 'waiting' || status === 'training')
      soldiers += getUnitPopulationCost(unitId) * sanitizeAmount(count);
  }
  if (soldiers > 0) addTo(day.jobsAvailable, 'soldier', soldiers);
}

/** Brings the strata's head counts in line with the population. */
function reconcilePeople(day: Day): void {
  const { popStructure, params, population } = day;
  const given = params.popStructure ?? {};
  if (Object.keys(given).length === 0) {
    let left = population;
    for (const id of STRATUM_PRIORITY_ORDER) {
      popStructure[id] = Math.min(left, Math.max(0, day.jobsAvailable[id] ?? 0));
      left -= popStructure[id];
    }
    popStructure.unemployed = Math.max(0, left);
  } else {
    for (const id of STRATUM_PRIORITY_ORDER) popStructure[id] = sanitizeAmount(given[id]);
    popStructure.unemployed = sanitizeAmount(given.unemployed);
    const difference = population - sumPeople(popStructure);
    if (difference > 0) popStructure.unemployed += difference;
    else if (difference < 0) removePeople(day, -difference);
  }
  day.averageWage = averageWage(popStructure, day.marketWages);
}

function removePeople(day: Day, count: number): void {
  const { popStructure } = day;
  const idle = Math.min(popStructure.unemployed, count);
  popStructure.unemployed -= idle;
  const removing = count - idle;
  const employed = sumPeople(popStructure) - popStructure.unemployed;
  if (removing <= 0 || employed <= 0) return;
  const feeders = findEssentialOwners(day);
  let left = removing;
  for (const id of STRATUM_PRIORITY_ORDER) {
    const members = popStructure[id];
    if (members <= 0 || left <= 0) continue;
    let loss = Math.max(1, Math.floor((members / employed) * removing));
    if (feeders.has(id)) loss = Math.max(1, Math.floor(loss / 2));
    if (id === 'peasant') loss = left;
    loss = Math.min(loss, members, left);
    popStructure[id] -= loss;
    left -= loss;
  }
  for (const id of STRATUM_PRIORITY_ORDER) {
    const loss = Math.min(popStructure[id], left);
    popStructure[id] -= loss;
    left -= loss;
  }
}

/** Who makes the food and the cloth of the country. */
function findEssentialOwners(day: Day): Set<StratumId> {
  const owners = new Set<StratumId>();
  for (const { id, owner, output, jobs } of BUILDINGS) {
    if (owner && jobs?.[owner] && (day.buildings[id] ?? 0) > 0 && (output.food || output.cloth)) owners.add(owner);
  }
  return owners;
}

function layOffSurplus(day: Day): void {
  const { popStructure, wealth, ledger } = day;
  for (const id of STRATUM_PRIORITY_ORDER) {
    if (id === 'official') continue;
    const members = popStructure[id];
    const surplus = members - Math.max(0, day.jobsAvailable[id] ?? 0);
    if (surplus <= 0) continue;
    popStructure[id] -= surplus;
    popStructure.unemployed += surplus;
    ledger.transfer(id, 'unemployed', (wealth[id] / members) * surplus, 'layoffTransfer');
  }
  // Officials are people with names and purses of their own.
  popStructure.official = day.params.officials?.length ?? 0;
  wealth.official = 0;
}

/** Fixed here for the whole day. */
function setTaxModifiers(day: Day): void {
  const modifier = getLegitimacyTaxModifier(day.params.previousLegitimacy ?? 0);
  const closed = clampFinite(day.bonuses.taxBonus + day.bonuses.ideoTaxModifier, 0, 1, 0);
  day.legitimacyTaxModifier = modifier;
  day.effectiveTaxModifier = Math.min(1, modifier + (1 - modifier) * closed);
}

function hire(day: Day): void {
  const { popStructure, population, jobsAvailable } = day;
  const producers = { food: RESOURCES.food.defaultOwner, cloth: RESOURCES.cloth.defaultOwner };
  const inCrisis = new Set<StratumId>();
  const locked = new Set<StratumId>();
  for (const good of ['food', 'cloth'] as const) {
    const producer = producers[good];
    if (!producer) continue;
    if ((day.resources[good] ?? 0) < population / 2) inCrisis.add(producer);
    const slots = jobsAvailable[producer] ?? 0;
    if (slots > 0 && popStructure[producer] / slots < 0.9) locked.add(producer);
  }
  fillJobVacancies({
    popStructure,
    jobsAvailable,
    wealth: day.wealth,
    getExpectedWage(role) {
      const wage = getMarketWage(day, role);
      const isSmall = popStructure[role] <= SMALL_POPULATION_THRESHOLD;
      return isSmall || inCrisis.has(role) ? Math.max(estimateRoleIncome(day, role), wage, 0.01) : wage;
    },
    getHeadTaxRate: (role) => getHeadTaxRate(role, day.headTaxRates),
    effectiveTaxModifier: day.effectiveTaxModifier,
    lockedSourceRoles: locked,
  });
}

/** What a member could earn in the buildings that employ the stratum. */
function estimateRoleIncome(day: Day, role: StratumId): number {
  const reference = getMarketWage(day, role);
  const previousWage = (id: StratumId): number => day.marketWages[id] || getMarketWage(day, id);
  const efficiency = getSubsidyEfficiency(day);
  const headTaxRate = getHeadTaxRate(role, day.headTaxRates);
  const headTax = getHeadTaxPerMember(day.marketWages[role] ?? 0, headTaxRate, day.effectiveTaxModifier);
  let income = 0;
  let weight = 0;
  for (const building of getEmployers(role)) {
    const count = day.buildings[building.id] ?? 0;
    const { jobs, owner, input = {}, output, marketConfig } = building;
    const slots = jobs?.[role] ?? 0;
    if (!(count > 0 && slots > 0) || !jobs) continue;
    let value = 0;
    for (const id in output)
      if (isRealResource(id) || id === 'silver')
        value += (output[id as ResourceId] ?? 0) * getTickPrice(day, id as ResourceId);
    let cost = 0;
    for (const id in input) cost += (input[id as ResourceId] ?? 0) * getTickPrice(day, id as ResourceId);
    const taxRate = getBusinessTaxRate(building.id, day.businessTaxRates);
    if (owner === role) {
      let wages = 0;
      for (const id in jobs) if (id !== role) wages += (jobs[id as StratumId] ?? 0) * previousWage(id as StratumId);
      const margin = clampFinite(marketConfig?.wage.ownerProfitMargin, 0, 0.6, DEFAULT_OWNER_PROFIT_MARGIN);
      const tax = taxRate < 0 ? taxRate * efficiency : Math.max(0, value) * taxRate;
      const earned = Math.max(Math.max(0, value - cost) * margin, value - cost - wages) - headTax - tax;
      income += earned * count;
      weight += slots * count;
      continue;
    }
    let estimate = previousWage(role);
    const subsidy = taxRate < 0 ? -taxRate * efficiency : 0;
    if (estimate < reference / 2 || subsidy > 0) {
      const added = value - cost + subsidy;
      let workers = 0;
      for (const id in jobs) if (id !== owner) workers += jobs[id as StratumId] ?? 0;
      if (added > 0 && workers > 0) estimate = Math.max(estimate, (added * 0.4) / workers, reference);
    }
    income += estimate * slots * count;
    weight += slots * count;
  }
  if (weight === 0) return reference;
  const subsidy = headTaxRate < 0 ? -headTaxRate * day.effectiveTaxModifier : 0;
  return Math.max(reference, (income / weight) * 1.2) + subsidy;
}
