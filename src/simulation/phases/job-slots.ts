/*
 * Turns the buildings and units of a day into places for each stratum, then fits the people to
 * those places. The order of steps matters: counting buildings resets `jobsAvailable`, soldiers
 * are added to it, and head counts, layoffs and hiring then read the sum. The tax modifier has to
 * be set before hiring, which passes it on and uses it in its estimates of income. Results are
 * written to the `Day` that all steps share; besides it, only the set of produced goods is
 * remembered between calls.
 */
import { BUILDINGS, getProducedResources } from '../../content/buildings';
import { type BuildingHolder, getBuildingOwnershipBreakdown, isStratumOwner } from '../../content/ownership';
import type { BuildingId, PerStratum, ResourceId, StratumId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { getBusinessTaxRate, getHeadTaxRate } from '../../content/taxes';
import { averageWage, getHeadTaxPerMember } from '../../content/wages';
import { getLegitimacyTaxModifier } from '../../government/legitimacy';
import { clampFinite, sanitizeAmount, toFiniteNumber } from '../../platform/numbers';
import { getUnitPopulationCost } from '../../war/units';
import { getResourceIndex } from '../../world/economy/prices';
import type { ForeignInvestment } from '../../world/records';
import { addTo, type BuildingOwnership, type Day, type Enterprise } from '../day';
import { type GoodsMarket, getStandingBuildings, listEmployers, readGoodsMarket } from '../rules/building-figures';
import { estimateOwnerProfit, getMarketValue, raiseWage } from '../rules/employer-income';
import { SMALL_POPULATION_THRESHOLD, STRATUM_PRIORITY_ORDER, sumPeople } from '../rules/strata-order';
import { getMarketWage, getSubsidyEfficiency } from '../rules/wages';
import { fillJobVacancies } from './job-filling';

/** People who live in the country without a single house. */
const BASE_MAX_POP = 5;
/**
 * Shared by all enterprises without jobs, so nothing may ever be written to it.
 */
const NO_JOBS: Readonly<PerStratum> = {};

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

/**
 * Adds up homes, barracks and places, and builds `day.enterprises` in the order of `BUILDINGS`.
 * Places are first added in full; those of owners are then cut by the buildings that the stratum
 * doesn't hold.
 */
function countBuildings(day: Day): void {
  const { params, bonuses, jobsAvailable } = day;
  let maxPop = BASE_MAX_POP + bonuses.extraMaxPop + toFiniteNumber(params.maxPopBonus);
  // Starts the sums at zero, so this must run before anything else adds places.
  for (const id of STRATUM_PRIORITY_ORDER) jobsAvailable[id] = 0;
  const holdings = findHoldings(day);
  const enterprises: Enterprise[] = [];
  for (const building of BUILDINGS) {
    const count = day.buildings[building.id] ?? 0;
    if (!(count > 0)) continue;
    const standing = getStandingBuildings(day, building, count);
    let required = standing.jobs;
    maxPop += standing.maxPop;
    day.militaryCapacity += standing.militaryCapacity;
    let hasJobs = false;
    for (const key in required) {
      const role = key as StratumId;
      const slots = required[role] ?? 0;
      if (slots <= 0) continue;
      hasJobs = true;
      addTo(jobsAvailable, role, slots);
    }
    if (!hasJobs) {
      // Without places there are no owners to displace, so the search for holders is skipped and
      // `ownership` stays undefined. Readers of `day.enterprises` must allow for that.
      enterprises.push({ building, standing, jobs: NO_JOBS, ownership: undefined });
      continue;
    }
    const ownership = foldOwnership(day, building.id, count, holdings);
    // Officials, the state and foreigners run their buildings themselves: no place for an owner is open there.
    const others = count - ownership.stratumCount;
    const ownerSlots = building.owner ? (required[building.owner] ?? 0) : 0;
    if (building.owner && ownerSlots > 0 && others > 0) {
      // The owners' places are spread evenly over the buildings. With 20 such places in 10
      // buildings, 4 of them the stratum's own, 20 / 10 * 6 = 12 go and 8 stay. The result may be
      // a fraction.
      const removed = (ownerSlots / count) * others;
      // A copy is changed, so `standing.jobs` keeps the full number beside the reduced `jobs` of
      // the same enterprise.
      required = { ...required, [building.owner]: Math.max(0, ownerSlots - removed) };
      jobsAvailable[building.owner] = Math.max(0, (jobsAvailable[building.owner] ?? 0) - removed);
    }
    day.buildingJobsRequired[building.id] = required;
    enterprises.push({ building, standing, jobs: required, ownership });
  }
  day.enterprises = enterprises;
  // The percentage applies to the whole sum, flat bonuses included, and rounding down comes last:
  // 105 with 0.1 gives 115. A malus beyond -1 gives 0 rather than a negative number.
  if (bonuses.maxPopPercent !== 0) maxPop = Math.max(0, maxPop * Math.max(0, 1 + bonuses.maxPopPercent));
  day.maxPop = Math.max(0, Math.floor(maxPop));
}

/** The kinds of buildings of which officials or foreigners hold some. */
interface Holdings {
  ofOfficials: ReadonlySet<string>;
  ofForeigners: ReadonlyMap<string, ForeignInvestment[]>;
}

/**
 * Gathered once per day so that `foldOwnership` can skip the full breakdown for kinds nobody else
 * holds. An official's buildings may be named in any of three places, and a kind missing here
 * would count as wholly the stratum's. Looping over an absent summary does nothing.
 */
function findHoldings({ params }: Day): Holdings {
  const ofOfficials = new Set<string>();
  const holders: readonly BuildingHolder[] = params.officials ?? [];
  for (const { _propertySummary, _managedSummary, managedBuildings = [] } of holders) {
    for (const id in _propertySummary?.byBuilding) ofOfficials.add(id);
    for (const id in _managedSummary?.byBuilding) ofOfficials.add(id);
    for (const { buildingId } of managedBuildings) if (buildingId) ofOfficials.add(buildingId);
  }
  const ofForeigners = new Map<string, ForeignInvestment[]>();
  for (const investment of params.foreignInvestments ?? []) {
    const known = ofForeigners.get(investment.buildingId);
    if (known) known.push(investment);
    else ofForeigners.set(investment.buildingId, [investment]);
  }
  return { ofOfficials, ofForeigners };
}

/**
 * Sums the shares of one kind of building by type of holder. If neither officials nor foreigners
 * hold any, the whole count goes to the stratum at once; what is none of the three named types
 * counts as the state's.
 */
function foldOwnership(day: Day, id: BuildingId, count: number, holdings: Holdings): BuildingOwnership {
  const ownership: BuildingOwnership = {
    stratumCount: 0,
    officialCount: 0,
    officialOwners: {},
    foreignCount: 0,
    stateCount: 0,
    totalCount: count,
  };
  const investments = holdings.ofForeigners.get(id);
  if (!investments && !holdings.ofOfficials.has(id)) {
    ownership.stratumCount = count;
    return ownership;
  }
  for (const share of getBuildingOwnershipBreakdown(id, count, day.params.officials, investments)) {
    if (isStratumOwner(share.ownerType)) ownership.stratumCount += share.count;
    else if (share.ownerType === 'foreign') ownership.foreignCount += share.count;
    else if (share.ownerType === 'official') {
      ownership.officialCount += share.count;
      Object.assign(ownership.officialOwners, share.details);
    } else ownership.stateCount += share.count;
  }
  return ownership;
}

/** Which kinds of buildings stood when the goods were last looked for, in the order of their table. */
const stood = BUILDINGS.map(() => false);
/**
 * Belongs together with `stood`: it starts empty as `stood` starts all false, so a first day
 * without buildings needs no search. Change one only with the other.
 */
let produced: ReadonlySet<ResourceId> = new Set();

/** The set changes only when buildings are bought or lost, so it outlives the day. */
function findProducedResources(day: Day): void {
  let hasChanged = false;
  // Goes through the whole table even after a change is found, because every entry must be up to
  // date for the next call. Going from 3 farms to 4 changes nothing here; going from 0 to 1 does.
  BUILDINGS.forEach(({ id }, at) => {
    const stands = (day.buildings[id] ?? 0) > 0;
    if (stood[at] !== stands) hasChanged = true;
    stood[at] = stands;
  });
  if (hasChanged) produced = getProducedResources(day.buildings);
  // Days with the same kinds of buildings get the very same set, so it must not be changed in
  // place. The wanted goods are filtered anew on each call.
  day.producedResources = produced;
  const { isKnown } = readGoodsMarket(day);
  day.wantedResources = new Set([...produced].filter((id) => isKnown[getResourceIndex(id)]));
}

/**
 * Counts places in people, not units, by multiplying with each unit's population cost. Units in
 * the army, in corps not marked `isAI` and in the queue all count, and the sum comes on top of
 * soldiers' places in buildings.
 */
function addSoldierSlots(day: Day): void {
  const { army = {}, militaryCorps = [], militaryQueue = [] } = day.params;
  let soldiers = 0;
  const addUnits = (units: Readonly<Record<string, number | undefined>>): void => {
    for (const id in units) soldiers += sanitizeAmount(units[id]) * getUnitPopulationCost(id);
  };
  addUnits(army);
  for (const corps of militaryCorps) if (!corps.isAI) addUnits(corps.units ?? {});
  for (const { unitId, count = 1, status } of militaryQueue) {
    // Recruits hold a place from the moment they are queued. Entries with any other status add
    // nothing, and one without a count stands for a single unit.
    if (status === 'waiting' || status === 'training')
      soldiers += getUnitPopulationCost(unitId) * sanitizeAmount(count);
  }
  if (soldiers > 0) addTo(day.jobsAvailable, 'soldier', soldiers);
}

/** Brings the strata's head counts in line with the population. */
function reconcilePeople(day: Day): void {
  const { popStructure, params, population } = day;
  const given = params.popStructure ?? {};
  // Without given head counts, people are dealt out by priority: 100 people with 60 and 70 places
  // in the first two strata give 60 and 40, and nobody is left unemployed. Otherwise the given
  // counts are kept and only the difference is corrected.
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
  // Taken from the corrected counts, before layoffs and hiring move anyone.
  day.averageWage = averageWage(popStructure, day.marketWages);
}

/**
 * Takes the unemployed first, then a share of each stratum, and in a last pass whatever rounding
 * and halving left over. The caller passes a positive count.
 */
function removePeople(day: Day, count: number): void {
  const { popStructure } = day;
  const idle = Math.min(popStructure.unemployed, count);
  popStructure.unemployed -= idle;
  const removing = count - idle;
  const employed = sumPeople(popStructure) - popStructure.unemployed;
  // Also guards the division by `employed` below.
  if (removing <= 0 || employed <= 0) return;
  const feeders = findEssentialOwners(day);
  let left = removing;
  for (const id of STRATUM_PRIORITY_ORDER) {
    const members = popStructure[id];
    if (members <= 0 || left <= 0) continue;
    // Shares are measured against the starting `employed` and `removing`, not the shrinking rest,
    // so a stratum's share doesn't depend on its turn. Each loses at least 1: 100 of 298 people
    // with 100 to go lose 33, but 1 of 298 still loses 1.
    let loss = Math.max(1, Math.floor((members / employed) * removing));
    // Owners who make food or cloth bear half their share, 16 instead of 33.
    if (feeders.has(id)) loss = Math.max(1, Math.floor(loss / 2));
    // Overrides both figures above: peasants take all that is still to go, as far as their number
    // reaches. Strata after them in the order lose people only if the peasants don't suffice.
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

/**
 * An owner counts only if the building also gives that stratum a job, since otherwise its members
 * don't work there.
 */
const ESSENTIAL_BUILDINGS = BUILDINGS.filter(
  ({ owner, output, jobs }) => owner && jobs?.[owner] && (output.food || output.cloth),
);

/** Who makes the food and the cloth of the country. */
function findEssentialOwners(day: Day): Set<StratumId> {
  const owners = new Set<StratumId>();
  for (const { id, owner } of ESSENTIAL_BUILDINGS) if (owner && (day.buildings[id] ?? 0) > 0) owners.add(owner);
  return owners;
}

function layOffSurplus(day: Day): void {
  const { popStructure, wealth, ledger } = day;
  for (const id of STRATUM_PRIORITY_ORDER) {
    if (id === 'official') continue;
    const members = popStructure[id];
    // Broken places, as buildings of several levels and owners offer them, hold nobody.
    const surplus = Math.min(members, Math.ceil(members - Math.max(0, day.jobsAvailable[id] ?? 0)));
    if (surplus <= 0) continue;
    popStructure[id] -= surplus;
    popStructure.unemployed += surplus;
    // `members` is still the count from before the layoff, so each one leaving takes an equal part
    // of the purse. It can't be zero here, as the surplus is positive and no larger.
    ledger.transfer(id, 'unemployed', (wealth[id] / members) * surplus, 'layoffTransfer');
  }
  // Officials are people with names and purses of their own.
  popStructure.official = day.params.officials?.length ?? 0;
  wealth.official = 0;
}

/** Fixed here for the whole day. */
function setTaxModifiers(day: Day): void {
  const modifier = getLegitimacyTaxModifier(day.params.previousLegitimacy ?? 0);
  // Bonuses close part of the gap between the modifier and 1. With a modifier of 0.6 and bonuses
  // of 0.25 in sum, 0.6 + 0.4 * 0.25 = 0.7.
  const closed = clampFinite(day.bonuses.taxBonus + day.bonuses.ideoTaxModifier, 0, 1, 0);
  day.legitimacyTaxModifier = modifier;
  day.effectiveTaxModifier = Math.min(1, modifier + (1 - modifier) * closed);
}

/**
 * Marks the usual producers of food and cloth before filling vacancies. Stocks below half a unit
 * per head put a producer in crisis, which affects the expected wage; fewer than 90% of places
 * filled, such as 8 of 10, locks it as a source of people.
 */
function hire(day: Day): void {
  const { popStructure, population, jobsAvailable } = day;
  const market = readGoodsMarket(day);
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
    // The costly estimate over all employers is made only for small strata and producers in
    // crisis. It can raise the expected wage but not lower it, and 0.01 keeps it above zero.
    getExpectedWage(role) {
      const wage = getMarketWage(day, role);
      const isSmall = popStructure[role] <= SMALL_POPULATION_THRESHOLD;
      return isSmall || inCrisis.has(role) ? Math.max(estimateRoleIncome(day, role, market), wage, 0.01) : wage;
    },
    getHeadTaxRate: (role) => getHeadTaxRate(role, day.headTaxRates),
    effectiveTaxModifier: day.effectiveTaxModifier,
    lockedSourceRoles: locked,
  });
}

/** What a member could earn in the buildings that employ the stratum. */
function estimateRoleIncome(day: Day, role: StratumId, { prices }: GoodsMarket): number {
  const reference = getMarketWage(day, role);
  // A last wage of 0 is treated like a missing one and replaced by the market wage.
  const previousWage = (id: StratumId): number => day.marketWages[id] || getMarketWage(day, id);
  const efficiency = getSubsidyEfficiency(day);
  const headTaxRate = getHeadTaxRate(role, day.headTaxRates);
  const headTax = getHeadTaxPerMember(day.marketWages[role] ?? 0, headTaxRate, day.effectiveTaxModifier);
  let income = 0;
  let weight = 0;
  for (const employer of listEmployers(role)) {
    const { building, figures, slots } = employer;
    const count = day.buildings[building.id] ?? 0;
    if (!(count > 0)) continue;
    const sales = getMarketValue(figures.outputs, prices);
    const added = sales - getMarketValue(figures.inputs, prices);
    const taxRate = getBusinessTaxRate(building.id, day.businessTaxRates);
    if (building.owner === role) {
      // A negative rate is a subsidy, paid as a fixed sum instead of a share of sales. At -50 and
      // an efficiency of 0.8 the tax is -40, and subtracting it adds 40 to the income.
      const tax = taxRate < 0 ? taxRate * efficiency : sales * taxRate;
      income += (estimateOwnerProfit(employer, added, previousWage) - headTax - tax) * count;
      weight += slots * count;
      continue;
    }
    let wage = previousWage(role);
    const subsidy = taxRate < 0 ? -taxRate * efficiency : 0;
    // Only wages below half the reference, or in subsidised buildings, are worked out anew. With a
    // reference of 10, a wage of 4 is, while 5 without a subsidy stays.
    if (wage < reference / 2 || subsidy > 0) wage = raiseWage(employer, wage, added + subsidy, reference);
    income += wage * slots * count;
    weight += slots * count;
  }
  // Nobody employs the stratum, so there is nothing to divide by.
  if (weight === 0) return reference;
  const subsidy = headTaxRate < 0 ? -headTaxRate * day.effectiveTaxModifier : 0;
  // An average of 10 counts as 12, against a reference of 11. A head tax rate of -2 with a
  // modifier of 0.8 then adds 1.6, which makes 13.6.
  return Math.max(reference, (income / weight) * 1.2) + subsidy;
}
