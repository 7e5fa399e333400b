/*
 * Turns the day's workforce, goods and money into work, one enterprise after another. Prices, fill
 * shares, base wages and strikes are taken once for all buildings; then each plan is narrowed step
 * by step by staffing, supply of goods, margin and what the owners can pay. A finished plan goes
 * to settleBuilding before the next is made, so a later building is planned on the stocks and
 * purses that `day` holds by then. Vacancies, filled places, staffing ratios and books stay on
 * `day` for later readers.
 */
import type { BuildingDefinition, PerStratum, ResourceId, StratumId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { STRATA, STRATUM_IDS } from '../../content/strata';
import { getBusinessTaxRate } from '../../content/taxes';
import { copyLookup } from '../../platform/records';
import { getFrontlinePenalty, getWarIndustryBoost } from '../../war/damage';
import { type BuildingWork, getWagePressure, type WagePlan, type WorkingDay } from '../building-work';
import type { BuildingFinancialData, MarginDetail, ReductionReason, SimulationParams } from '../contract';
import { addCountedLog, type Day, type Enterprise, type EveryStratum } from '../day';
import {
  type GoodFlow,
  type GoodsMarket,
  type OwnerShare,
  readGoodsMarket,
  type StandingBuildings,
} from '../rules/building-figures';
import { type BuildingSupply, findSupply, getStock } from '../rules/building-supply';
import { getMarketValue, getOwnerMargin, getSalesValue } from '../rules/employer-income';
import { getMarketWage, getTickPrice, getWageFloor } from '../rules/wages';
import { settleBuilding } from './settlement';

/** Output that a gatherer without tools still brings home. */
const BY_HAND = 0.2;
const STRIKE_FACTOR = 0.3;
const MINED: readonly ResourceId[] = ['iron', 'copper', 'coal', 'stone'];

interface Conditions extends WorkingDay {
  /** What events add to buildings, by kind and category. */
  events: NonNullable<SimulationParams['eventBuildingProductionModifiers']>;
  warBoost: ReturnType<typeof getWarIndustryBoost>;
  /** Strata that have had enough. */
  striking: ReadonlySet<StratumId>;
  hasForcedLabor: boolean;
}

/** Each kind of building decides how much it can work, works, and is paid for, before the next one begins. */
export function runProduction(day: Day): void {
  const striking = new Set<StratumId>();
  for (const id of STRATUM_IDS) if (id !== 'official' && day.approval[id] <= 0) striking.add(id);
  const conditions: Conditions = {
    events: copyLookup(day.params.eventBuildingProductionModifiers),
    warBoost: getWarIndustryBoost(day.isAtWar),
    striking,
    hasForcedLabor: Object.hasOwn(day.temporaryDecrees, 'forced_labor'),
    ...createWorkingDay(day),
  };
  // Planning and settling must stay paired: planning all buildings first would let several of them
  // count on the same coins and goods.
  for (const enterprise of day.enterprises) settleBuilding(day, planWork(day, enterprise, conditions), conditions);
  const soldierSlots = day.jobsAvailable.soldier ?? 0;
  if (soldierSlots > 0) day.jobFill._military = { soldier: Math.min(day.popStructure.soldier, soldierSlots) };
}

function createWorkingDay(day: Day): WorkingDay {
  const { ideoWagesMod } = day.bonuses;
  const market = readGoodsMarket(day);
  const fillShares = {} as EveryStratum;
  const baseWages = {} as EveryStratum;
  const baskets = {} as EveryStratum;
  for (const id of STRATUM_IDS) {
    const slots = day.jobsAvailable[id] ?? 0;
    // People are spread evenly over the places of their stratum: 50 for 200 slots fill a quarter
    // in each building. Surplus people do not push the share above 1.
    fillShares[id] = slots > 0 ? Math.min(1, day.popStructure[id] / slots) : 0;
    const floor = getWageFloor(day, id);
    const modifier = (ideoWagesMod[id] ?? 0) + (ideoWagesMod._global ?? 0);
    // The floor is applied before and after the modifier. With a floor of 2 and a market wage of
    // 1, a modifier of 0.5 gives 3, while one of -0.5 gives 1 and is lifted back to 2.
    baseWages[id] = Math.max(floor, Math.max(getMarketWage(day, id), floor) * (1 + modifier));
    const { needs } = STRATA[id];
    let basket = 0;
    for (const good in needs) basket += (needs[good as ResourceId] ?? 0) * getTickPrice(day, good as ResourceId);
    baskets[id] = basket;
  }
  return { market, fillShares, baseWages, baskets };
}

interface Capacity {
  supply: BuildingSupply;
  worksByHand: boolean;
  /** Multiples of the plain output: what the hands could do, and what there are goods for. */
  base: number;
  target: number;
  /** The same for those who came to work; without anybody, as if all had come. */
  wageBase: number;
  wageTarget: number;
}

/** How much hands and goods allow, whatever it pays. */
function findCapacity(
  day: Day,
  building: BuildingDefinition,
  standing: StandingBuildings,
  staffing: Staffing,
  funds: number,
  conditions: Conditions,
): Capacity {
  const bonus = sumBonuses(day, building, conditions);
  let base = bonus * staffing.ratio * staffing.ownerPresence;
  if (conditions.hasForcedLabor && (building.jobs?.serf || building.jobs?.miner)) base *= 1.2;
  // Without anybody at work `base` is 0 and would hide what goods and wages look like, so the
  // bonus alone takes its place: 1.5 instead of 0.
  const wageBase = base > 0 ? base : bonus;

  const { market } = conditions;
  // Asked for `wageBase`, not `base`, so that an empty building does not pass for one that needs
  // no goods.
  const supply = findSupply(day, { building, standing, workload: wageBase, funds, market });
  // Handwork begins at a limit of exactly 0; a gatherer with a few tools left works by what they
  // allow.
  const worksByHand = building.cat === 'gather' && supply.limit === 0;
  if (worksByHand && day.tick % 30 === 0) reportHandwork(day, building, supply, market);
  const penalty = getFrontlinePenalty(day.frontlineProductionPenalty, building);
  // A limit of 0.8 and a frontline penalty of 0.25 leave 0.6. Handwork is spared the penalty.
  const workable = worksByHand ? BY_HAND : supply.limit * (1 - penalty);
  return {
    supply,
    worksByHand,
    base,
    target: base * workable,
    wageBase,
    wageTarget: wageBase * workable,
  };
}

function planWork(day: Day, enterprise: Enterprise, conditions: Conditions): BuildingWork {
  const { building, standing, jobs, ownership } = enterprise;
  const { owners } = standing;
  // Call it once per enterprise and day: it adds to the filled places and vacancies on `day`, and
  // a second call would count them twice.
  const staffing = staffBuilding(day, enterprise, conditions);
  const books = createBooks(staffing.filledByRole);
  day.buildingFinancialData[building.id] = books;
  const funds = findFunds(day, enterprise);
  const capacity = findCapacity(day, building, standing, staffing, funds, conditions);
  const { supply, worksByHand, base, target, wageBase, wageTarget } = capacity;
  const { atWork, inputs } = supply;

  const { prices } = conditions.market;
  const outputValue = getSalesValue(atWork.outputs, prices);
  const inputCost = worksByHand ? 0 : supply.cost;
  // The wage bill belongs to `wageBase`, so it is first brought down to one unit: 30 at 0.75 is 40
  // per unit, and a target of 0.6 then asks for 24.
  const wagesPerUnit = wageBase > 0 ? staffing.wageBill / wageBase : staffing.wageBill;
  const estimate = estimateWork(day, building, standing, {
    revenue: outputValue * wageTarget,
    inputCost: inputCost * wageTarget,
    wages: wagesPerUnit * wageTarget,
  });
  // Cost of one unit of work, to be held against the funds. Dividing by `target` works because
  // above 0 it equals `wageTarget`, for which `payable` was reckoned.
  const operatingCost = inputCost + (target > 0 ? estimate.payable / target : 0);
  // Without an output marked `isReal` the test is skipped and the factor stays 1, so such a
  // building is not stopped for lack of revenue.
  const margin = atWork.outputs.some(({ isReal }) => isReal)
    ? testMargin(estimate, getMarketValue(atWork.outputs, prices) * wageTarget, standing.count)
    : { factor: 1, ratio: undefined, detail: null };
  const affordable = operatingCost > 0 ? funds / operatingCost : Number.POSITIVE_INFINITY;
  let multiplier = Math.min(target * margin.factor, affordable);
  // A loss stops the work, but not what the workers are owed for coming.
  let wageMultiplier = Math.min(margin.factor > 0 ? wageTarget * margin.factor : wageTarget, affordable);
  // The negated comparison also catches NaN, which would otherwise spread into the books and the
  // plan.
  if (!(multiplier > 0) || !Number.isFinite(multiplier)) multiplier = 0;
  const isStriking = conditions.striking.size > 0 && hasAnyOf(conditions.striking, owners, jobs);
  if (isStriking) {
    multiplier *= STRIKE_FACTOR;
    wageMultiplier *= STRIKE_FACTOR;
  }

  books.actualMultiplier = multiplier;
  books.targetMultiplier = target;
  books.baseMultiplier = base;
  books.productionEfficiency = target > 0 ? multiplier / target : 0;
  if (day.fullBreakdowns) {
    books.marginDetail = margin.detail;
    const reasons: ReductionReason[] = [
      { type: 'staffing', label: '人员不足', factor: base < 1 ? staffing.ratio : 1 },
      { type: 'resource', label: nameShortage(supply.limiting, inputs), factor: supply.limit },
      {
        type: 'resource',
        label: nameShortage(supply.missedByUpgrades, inputs),
        factor: getYield(supply, standing, prices),
      },
      { type: 'margin', label: '利润不足', factor: margin.ratio ?? 1 },
      { type: 'cashflow', label: '现金流不足', factor: affordable / target },
      { type: 'approval', label: '满意度不足', factor: isStriking ? STRIKE_FACTOR : 1 },
    ];
    // With a target of 0 the cash flow factor becomes infinite or NaN; neither is below 1, so that
    // reason drops out.
    books.reductionReasons = reasons.filter(({ factor }) => factor < 1);
  }

  // The shares turn multiples back into parts of full work: a multiplier of 0.3 on a base of 0.75
  // is 0.4. Work and wages have separate shares, as a day at a loss makes nothing and still owes
  // pay.
  return {
    building,
    standing,
    atWork,
    inputs,
    jobs,
    ownership,
    wagePlans: staffing.wagePlans,
    multiplier,
    outputShare: base > 0 ? Math.min(1, multiplier / base) : 0,
    wageShare: wageBase > 0 ? Math.min(1, wageMultiplier / wageBase) : 0,
    ownerPresence: staffing.ownerPresence,
    ownerMargin: estimate.ownerMargin,
    outputValue,
    wagePressure: estimate.wagePressure,
    taxRate: estimate.taxRate,
    worksByHand,
    books,
  };
}

function hasAnyOf(strata: ReadonlySet<string>, owners: readonly OwnerShare[], jobs: Readonly<PerStratum>): boolean {
  for (const { owner } of owners) if (strata.has(owner)) return true;
  // Keys count here, not numbers: a role listed with 0 places can still bring the strike in.
  for (const id in jobs) if (strata.has(id)) return true;
  return false;
}

/**
 * `filledByRole` is not copied; it is the object that `day.jobFill` holds for this building.
 */
function createBooks(filledByRole: PerStratum): BuildingFinancialData {
  return {
    wagesByRole: {},
    paidWagePerWorkerByRole: {},
    filledByRole,
    wagePaidRatioByOwner: {},
    ownerRevenue: 0,
    silverOutput: 0,
    productionCosts: 0,
    businessTaxPaid: 0,
    actualMultiplier: 0,
    targetMultiplier: 0,
    baseMultiplier: 0,
    productionEfficiency: 0,
    marginDetail: null,
    reductionReasons: [],
  };
}

function sumBonuses(day: Day, building: BuildingDefinition, { warBoost, events }: Conditions): number {
  const { bonuses } = day;
  const { id, cat, owner = 'state', output } = building;
  let sum =
    (bonuses.categoryBonuses[cat] ?? 0) + (bonuses.categoryBonuses.all ?? 0) + (bonuses.buildingBonuses[id] ?? 0);
  sum += (events[id] ?? 0) + (events[cat] ?? 0) + (events.all ?? 0);
  sum += (bonuses.ideoStratumOutputMod[owner] ?? 0) + (bonuses.ideoStratumOutputMod._global ?? 0);
  if (cat === 'gather' || cat === 'civic') sum += bonuses.productionBonus;
  else if (cat === 'industry') sum += bonuses.industryBonus;
  if (day.isAtWar) {
    sum += bonuses.wartimeProduction;
    if (cat === 'military') sum += warBoost.militaryBoost;
    else if (cat === 'gather' && MINED.some((good) => output[good])) sum += warBoost.miningBoost;
  }
  // Bonuses are added up, not multiplied: 0.2 and 0.1 make 1.3, not 1.32.
  return 1 + sum;
}

interface Staffing {
  ratio: number;
  ownerPresence: number;
  /** What the filled positions ask for. */
  wageBill: number;
  wagePlans: WagePlan[];
  filledByRole: PerStratum;
}

function staffBuilding(
  day: Day,
  { building, jobs, standing: { owners } }: Enterprise,
  { fillShares, baseWages }: WorkingDay,
): Staffing {
  const wagePlans: WagePlan[] = [];
  const filledByRole: PerStratum = {};
  let wageBill = 0;
  let slotTotal = 0;
  let filledTotal = 0;
  let lowest = 1;
  let hasWorkers = false;
  for (const key in jobs) {
    const role = key as StratumId;
    const slots = jobs[role] ?? 0;
    const share = fillShares[role];
    const filled = slots * share;
    slotTotal += slots;
    filledTotal += filled;
    filledByRole[role] = filled;
    day.filledPlaces[role] += filled;
    const open = slots - filled;
    // Tiny remainders of the multiplication are no vacancy. Above that, 0.4 open places are
    // offered as 1 and 3.7 as 3.
    if (open > 0.001) {
      const places = Math.max(1, Math.floor(open));
      const vacancies = day.buildingVacancies[role];
      if (vacancies) vacancies.push(places);
      else day.buildingVacancies[role] = [places];
    }
    // Owners' places were counted above, but they neither hold back the hired staff nor draw a
    // wage; their absence acts through `ownerPresence`.
    if (slots <= 0 || isOwner(owners, role)) continue;
    hasWorkers = true;
    lowest = Math.min(lowest, share);
    // Officials are on the state's payroll, wherever they serve.
    if (filled <= 0 || role === 'official') continue;
    const baseWage = baseWages[role];
    wagePlans.push({ role, roleSlots: slots, filled, baseWage, slotWage: 0 });
    wageBill += filled * baseWage;
  }
  day.jobFill[building.id] = filledByRole;
  // The scarcest hired role sets the pace: shares of 0.9 and 0.4 give 0.4. If owners alone have
  // places, the filled part of all places counts, and a building without places runs at 1.
  const ratio = hasWorkers ? lowest : slotTotal > 0 ? filledTotal / slotTotal : 1;
  if (slotTotal > 0) day.buildingStaffingRatios[building.id] = ratio;

  let ownerPresence = 1;
  for (const { owner } of owners) {
    if (owner === 'state') continue;
    const hasSlots = (day.jobsAvailable[owner] ?? 0) > 0;
    // An owner stratum without slots anywhere has no fill share to go by, so having any people at
    // all counts as being present.
    ownerPresence = Math.min(ownerPresence, hasSlots ? fillShares[owner] : day.popStructure[owner] > 0 ? 1 : 0);
  }
  return { ratio, ownerPresence, wageBill, wagePlans, filledByRole };
}

function isOwner(owners: readonly OwnerShare[], role: StratumId): boolean {
  for (const { owner } of owners) if (owner === role) return true;
  return false;
}

function reportHandwork(day: Day, { name }: BuildingDefinition, { inputs }: BuildingSupply, { isKnown }: GoodsMarket) {
  const missing = inputs.filter(({ id, at }) => isKnown[at] && getStock(day, id) === 0);
  const names = missing.map(({ id }) => RESOURCES[id].name).join(', ');
  addCountedLog(day, `⚠️ ${name} 缺少 ${names}，工人正在徒手作业（效率20%）`);
}

/** What is left of the output when upgraded buildings work below their level. */
function getYield({ atWork }: BuildingSupply, standing: StandingBuildings, prices: readonly number[]): number {
  return atWork === standing ? 1 : getMarketValue(atWork.outputs, prices) / getMarketValue(standing.outputs, prices);
}

function nameShortage(limiting: ResourceId | undefined, inputs: readonly GoodFlow[]): string {
  if (limiting) return `${RESOURCES[limiting].name}不足`;
  return inputs.some(({ id }) => id === 'electricity') ? '电力不足' : '原料不足';
}

interface Estimate {
  inputCost: number;
  /** What the workers can get of what they ask for. */
  payable: number;
  wagePressure: number;
  ownerMargin: number;
  taxRate: number;
  /** Below 0: a subsidy. */
  businessTax: number;
}

/** What a day's work would bring in and cost, had the owners money for all of it. */
function estimateWork(
  day: Day,
  building: BuildingDefinition,
  { paysTax, count }: StandingBuildings,
  { revenue, inputCost, wages }: { revenue: number; inputCost: number; wages: number },
): Estimate {
  const ownerMargin = getOwnerMargin(building);
  // With a revenue of 100, inputs of 40 and an owner margin of 0.25, 45 is left for labor; a loss
  // leaves 0, not a debt.
  const forLabor = Math.max(0, (revenue - inputCost) * (1 - ownerMargin));
  const wagePressure = getWagePressure(wages > 0 ? forLabor / wages : 1);
  const taxRate = paysTax ? getBusinessTaxRate(building.id, day.businessTaxRates) : 0;
  // `payable` stays within `forLabor` even if the pressure is above 1. A positive tax rate takes
  // its part of the revenue; a negative one is an amount per building, so -2 for 5 of them is -10.
  return {
    inputCost,
    payable: Math.min(wages * wagePressure, forLabor),
    wagePressure,
    ownerMargin,
    taxRate,
    businessTax: taxRate >= 0 ? Math.max(0, revenue) * taxRate : taxRate * count,
  };
}

interface MarginTest {
  factor: number;
  ratio: number | undefined;
  detail: MarginDetail | null;
}

/**
 * Nobody works at a loss: the less is left for wages, the less is made. The coins that a workplace takes are among its
 * `revenue` here alone: without them no office of the state would ever open.
 */
function testMargin({ inputCost, payable, businessTax }: Estimate, revenue: number, count: number): MarginTest {
  const subsidy = Math.max(0, -businessTax);
  const marginalRevenue = revenue + subsidy - inputCost;
  const estimatedCost = inputCost + payable + businessTax;
  let factor = 1;
  let ratio = estimatedCost > 0 ? revenue / estimatedCost : undefined;
  // Inputs that cost more than revenue and subsidy bring stop the work, and so does earning
  // nothing without a subsidy.
  if (marginalRevenue < 0 || (revenue <= 0 && subsidy === 0)) {
    factor = 0;
    ratio = 0;
  } else if (marginalRevenue < payable / 2) {
    // Reached when less than half of the wages is covered: with 20 payable, 8 left gives 0.4,
    // while 12 left still means full work.
    factor = Math.min(1, marginalRevenue / payable);
    ratio = factor;
  }
  // The detail can come with a factor of 1: a revenue of 100 against a cost of 110 gives a ratio
  // of 0.91, yet the work need not slow down.
  if (ratio === undefined || ratio >= 1) return { factor, ratio, detail: null };
  const detail = {
    estimatedRevenue: revenue,
    estimatedInputCost: inputCost,
    estimatedWageCost: payable,
    estimatedBusinessTax: businessTax,
    estimatedCost,
    marginalRevenue,
    projectedLossPerBuilding: (revenue - estimatedCost) / count,
  };
  return { factor, ratio, detail };
}

/** The most that a day's work may cost all owners together, so that the poorest can pay his part. */
function findFunds(day: Day, { building, standing: { count, owners }, ownership }: Enterprise): number {
  let funds = Number.POSITIVE_INFINITY;
  for (const { owner, held } of owners) {
    // The part held by the building's own stratum shrinks to what `ownership` gives it: half the
    // buildings and 3 out of 4 make 0.375.
    let share = held / count;
    if (owner === building.owner && ownership) share *= ownership.stratumCount / Math.max(1, ownership.totalCount);
    const cash = owner === 'state' ? (day.resources.silver ?? 0) : day.wealth[owner];
    // An owner who bears a quarter and has 50 can carry a cost of 200 in all; the lowest such sum
    // binds everybody. Debt counts as an empty purse.
    if (share > 0) funds = Math.min(funds, Math.max(0, cash) / share);
  }
  return funds;
}
