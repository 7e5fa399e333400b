import { getBuildingEffectiveConfig } from '../../content/building-upgrades';
import { BUILDINGS, paysBusinessTax } from '../../content/buildings';
import { getBusinessTaxRate, isResourceUnlocked } from '../../content/costs';
import type { BuildingDefinition, PerResource, PerStratum, ResourceId, StratumId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { STRATUM_IDS } from '../../content/strata';
import { clampFinite } from '../../platform/numbers';
import { getWarIndustryBoost } from '../../war/damage';
import { type BuildingWork, getWagePressure, type LevelWork, type OwnerKey, type WagePlan } from '../building-work';
import type { BuildingFinancialData, MarginDetail, ReductionReason } from '../contract';
import { addCountedLog, addTo, type Day } from '../day';
import { isRealResource } from '../rules/goods';
import { getMarketWage, getTickPrice, getWageFloor } from '../rules/wages';
import { getBuildingLevelCounts } from '../tick-scheduler';
import { DEFAULT_OWNER_PROFIT_MARGIN } from './job-slots';
import { settleBuilding } from './settlement';

/** Output that a gatherer without tools still brings home. */
const BY_HAND = 0.2;
const STRIKE_FACTOR = 0.3;
const MINED: readonly ResourceId[] = ['iron', 'copper', 'coal', 'stone'];

/** What all buildings share on a day. */
interface Conditions {
  warBoost: { military: number; mining: number };
  frontline: number;
  /** Strata that have had enough. */
  striking: ReadonlySet<StratumId>;
  hasForcedLabor: boolean;
}

/** Each kind of building decides how much it can work, works, and is paid for, before the next one begins. */
export function runProduction(day: Day): void {
  const striking = new Set<StratumId>();
  for (const id of STRATUM_IDS) if (id !== 'official' && day.approval[id] <= 0) striking.add(id);
  const conditions: Conditions = {
    warBoost: getWarIndustryBoost(day.isAtWar),
    frontline: Math.max(0, 1 - day.frontlineProductionPenalty),
    striking,
    hasForcedLabor: Object.hasOwn(day.params.activeDecrees ?? {}, 'forced_labor'),
  };
  for (const building of BUILDINGS) {
    const count = day.buildings[building.id] ?? 0;
    if (count > 0) settleBuilding(day, planWork(day, building, count, conditions));
  }
  const soldierSlots = day.jobsAvailable.soldier ?? 0;
  if (soldierSlots > 0) day.jobFill._military = { soldier: Math.min(day.popStructure.soldier, soldierSlots) };
}

function splitLevels(day: Day, building: BuildingDefinition, count: number): LevelWork[] {
  const { fullLevelCounts } = getBuildingLevelCounts(day.tick, building.id, day.buildingUpgrades, count);
  const levels: LevelWork[] = [];
  for (const key in fullLevelCounts) {
    const standing = fullLevelCounts[key as unknown as number] ?? 0;
    if (standing <= 0) continue;
    const config = getBuildingEffectiveConfig(building, Number(key));
    levels.push({ config, count: standing, owner: config.owner ?? 'state' });
  }
  return levels;
}

function sumConfig(levels: readonly LevelWork[], part: 'input' | 'output'): PerResource {
  const sum: PerResource = {};
  for (const { config, count } of levels) {
    const amounts = config[part];
    for (const id in amounts) addTo(sum, id as ResourceId, (amounts[id as ResourceId] ?? 0) * count);
  }
  return sum;
}

function planWork(day: Day, building: BuildingDefinition, count: number, conditions: Conditions): BuildingWork {
  const levels = splitLevels(day, building, count);
  const owners = new Map<OwnerKey, number>();
  for (const level of levels) owners.set(level.owner, (owners.get(level.owner) ?? 0) + level.count);
  const output = sumConfig(levels, 'output');
  const jobs = day.buildingJobsRequired[building.id] ?? {};
  const books = createBooks();
  day.buildingFinancialData[building.id] = books;

  const staffing = staffBuilding(day, building, jobs, owners, books);
  const bonus = sumBonuses(day, building, conditions);
  let base = bonus * staffing.ratio * staffing.ownerPresence;
  if (conditions.hasForcedLabor && (building.jobs?.serf || building.jobs?.miner)) base *= 1.2;
  const wageBase = base > 0 ? base : bonus;

  const input = modifyInputs(day, building, sumConfig(levels, 'input'), output);
  const supply = findSupplyLimit(day, building, input, wageBase);
  const worksByHand = building.cat === 'gather' && supply.limit === 0;
  const workable = worksByHand ? BY_HAND : Math.min(1, supply.limit) * conditions.frontline;
  const target = base * workable;
  const wageTarget = wageBase * workable;

  let outputValue = 0;
  let hasValue = false;
  for (const key in output) {
    const id = key as ResourceId;
    if (!isRealResource(id)) continue;
    hasValue = true;
    outputValue += (output[id] ?? 0) * getTickPrice(day, id);
  }
  const ownerMargin = clampFinite(building.marketConfig?.wage.ownerProfitMargin, 0, 0.6, DEFAULT_OWNER_PROFIT_MARGIN);
  const inputCost = worksByHand ? 0 : supply.costPerUnit;
  const revenue = outputValue * wageTarget;
  const estimatedInput = inputCost * wageTarget;
  const wagesPerUnit = wageBase > 0 ? staffing.wageBill / wageBase : staffing.wageBill;
  const baseWages = wagesPerUnit * wageTarget;
  const forLabor = Math.max(0, (revenue - estimatedInput) * (1 - ownerMargin));
  const wagePressure = getWagePressure(baseWages > 0 ? forLabor / baseWages : 1);
  const payable = Math.min(baseWages * wagePressure, forLabor);
  const operatingCost = inputCost + (target > 0 ? payable / target : 0);

  const taxRate = paysBusinessTax(building) ? getBusinessTaxRate(building.id, day.businessTaxRates) : 0;
  const businessTax = taxRate >= 0 ? Math.max(0, revenue) * taxRate : taxRate * count;

  const margin = hasValue
    ? testMargin({ revenue, estimatedInput, payable, businessTax, count })
    : { factor: 1, ratio: undefined, detail: null };
  const affordable = findAffordableWork(day, building, count, owners, operatingCost);
  let multiplier = Math.min(target * margin.factor, Math.max(0, affordable));
  // A loss stops the work, but not what the workers are owed for coming.
  let wageMultiplier = Math.min(margin.factor > 0 ? wageTarget * margin.factor : wageTarget, Math.max(0, affordable));
  if (!(multiplier > 0) || !Number.isFinite(multiplier)) multiplier = 0;
  const isStriking = [...owners.keys(), ...(Object.keys(jobs) as StratumId[])].some(
    (id) => id !== 'state' && conditions.striking.has(id),
  );
  if (isStriking) {
    multiplier *= STRIKE_FACTOR;
    wageMultiplier *= STRIKE_FACTOR;
  }

  books.actualMultiplier = multiplier;
  books.targetMultiplier = target;
  books.baseMultiplier = base;
  books.productionEfficiency = target > 0 ? multiplier / target : 0;
  books.marginDetail = margin.detail;
  const reasons = books.reductionReasons;
  const reduce = (type: ReductionReason['type'], label: string, factor: number): void => {
    reasons.push({ type, label, factor });
  };
  if (base < 1 && staffing.ratio < 1) reduce('staffing', '人员不足', staffing.ratio);
  if (supply.limit < 1) reduce('resource', nameShortage(supply.limiting, input), supply.limit);
  if (margin.ratio !== undefined && margin.ratio < 1) reduce('margin', '利润不足', margin.ratio);
  if (affordable < target) reduce('cashflow', '现金流不足', affordable / target);
  if (isStriking) reduce('approval', '满意度不足', STRIKE_FACTOR);

  return {
    building,
    count,
    levels,
    owners,
    input,
    output,
    jobs,
    wagePlans: staffing.wagePlans,
    multiplier,
    outputShare: base > 0 ? Math.min(1, multiplier / base) : 0,
    wageShare: wageBase > 0 ? Math.min(1, wageMultiplier / wageBase) : 0,
    ownerPresence: staffing.ownerPresence,
    ownerMargin,
    outputValue,
    wagePressure,
    taxRate,
    worksByHand,
    books,
  };
}

function createBooks(): BuildingFinancialData {
  return {
    wagesByRole: {},
    paidWagePerWorkerByRole: {},
    filledByRole: {},
    wagePaidRatioByOwner: {},
    ownerRevenue: 0,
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

function sumBonuses(day: Day, building: BuildingDefinition, { warBoost }: Conditions): number {
  const { bonuses, params } = day;
  const { id, cat, owner = 'state', output } = building;
  const events = params.eventBuildingProductionModifiers ?? {};
  let sum =
    (bonuses.categoryBonuses[cat] ?? 0) + (bonuses.categoryBonuses.all ?? 0) + (bonuses.buildingBonuses[id] ?? 0);
  sum += (events[id] ?? 0) + (events[cat] ?? 0) + (events.all ?? 0);
  sum += (bonuses.ideoStratumOutputMod[owner] ?? 0) + (bonuses.ideoStratumOutputMod._global ?? 0);
  if (cat === 'gather' || cat === 'civic') sum += bonuses.productionBonus;
  else if (cat === 'industry') sum += bonuses.industryBonus;
  if (day.isAtWar) {
    sum += bonuses.wartimeProduction;
    if (cat === 'military') sum += warBoost.military;
    else if (cat === 'gather' && MINED.some((good) => output[good])) sum += warBoost.mining;
  }
  return 1 + sum;
}

interface Staffing {
  ratio: number;
  ownerPresence: number;
  /** What the filled positions ask for. */
  wageBill: number;
  wagePlans: WagePlan[];
}

function fillShare(day: Day, role: StratumId): number {
  const slots = day.jobsAvailable[role] ?? 0;
  return slots > 0 ? Math.min(1, day.popStructure[role] / slots) : 0;
}

function staffBuilding(
  day: Day,
  building: BuildingDefinition,
  jobs: PerStratum,
  owners: ReadonlyMap<OwnerKey, number>,
  books: BuildingFinancialData,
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
    const share = fillShare(day, role);
    const filled = slots * share;
    slotTotal += slots;
    filledTotal += filled;
    filledByRole[role] = filled;
    const open = slots - filled;
    if (open > 0.001) {
      const vacancies = day.buildingVacancies[role] ?? [];
      vacancies.push({
        buildingId: building.id,
        buildingName: building.name,
        availableSlots: Math.max(1, Math.floor(open)),
      });
      day.buildingVacancies[role] = vacancies;
    }
    if (owners.has(role) || slots <= 0) continue;
    hasWorkers = true;
    lowest = Math.min(lowest, share);
    if (filled <= 0) continue;
    const floor = getWageFloor(day, role);
    const modifier = (day.bonuses.ideoWagesMod[role] ?? 0) + (day.bonuses.ideoWagesMod._global ?? 0);
    const baseWage = Math.max(floor, Math.max(getMarketWage(day, role), floor) * (1 + modifier));
    wagePlans.push({ role, roleSlots: slots, filled, baseWage });
    wageBill += filled * baseWage;
  }
  books.filledByRole = filledByRole;
  day.jobFill[building.id] = { ...filledByRole };
  const ratio = hasWorkers ? lowest : slotTotal > 0 ? filledTotal / slotTotal : 1;
  if (slotTotal > 0) day.buildingStaffingRatios[building.id] = ratio;

  let ownerPresence = 1;
  for (const owner of owners.keys()) {
    if (owner === 'state') continue;
    const hasSlots = (day.jobsAvailable[owner] ?? 0) > 0;
    ownerPresence = Math.min(ownerPresence, hasSlots ? fillShare(day, owner) : day.popStructure[owner] > 0 ? 1 : 0);
  }
  return { ratio, ownerPresence, wageBill, wagePlans };
}

/** Officials and ideologies make goods go further; waste makes them go less far. */
function modifyInputs(day: Day, building: BuildingDefinition, input: PerResource, output: PerResource): PerResource {
  const { bonuses } = day;
  let makesGoods = false;
  for (const id in output) if (id !== 'maxPop' && id !== 'militaryCapacity') makesGoods = true;
  if (!makesGoods) return input;
  const costs = bonuses.ideoBuildingInputMod;
  const modifier =
    (bonuses.officialProductionInputCost[building.id] ?? 0) +
    (bonuses.stanceProductionInputCost[building.id] ?? 0) +
    (costs[building.cat] ?? 0) +
    (costs._global ?? 0);
  const factor = modifier === 0 ? 1 : Math.max(0.2, 1 + modifier);
  for (const key in input) {
    const id = key as ResourceId;
    const waste = bonuses.resourceWaste[id] ?? 0;
    input[id] = (input[id] ?? 0) * factor * Math.max(0, 1 + waste);
  }
  return input;
}

interface SupplyLimit {
  /** The share of the work for which there are goods; above 1 where there are plenty. */
  limit: number;
  limiting?: ResourceId;
  costPerUnit: number;
}

function findSupplyLimit(day: Day, building: BuildingDefinition, input: PerResource, wageBase: number): SupplyLimit {
  const supply: SupplyLimit = { limit: 1, costPerUnit: 0 };
  const missing: string[] = [];
  for (const key in input) {
    const id = key as ResourceId;
    // What the country doesn't know yet is simply not used.
    if (!isResourceUnlocked(id, day.epoch, day.techs)) continue;
    const amount = input[id] ?? 0;
    const need = amount * wageBase;
    if (!(need > 0)) continue;
    const share = Math.max(0, day.resources[id] ?? 0) / need;
    if (share === 0) missing.push(RESOURCES[id].name);
    if (share < supply.limit) {
      supply.limit = share;
      supply.limiting = id;
    }
    if (isRealResource(id))
      supply.costPerUnit += amount * getTickPrice(day, id) * (1 + (day.resourceTaxRates[id] ?? 0));
  }
  if (supply.limit === 0 && building.cat === 'gather' && day.tick % 30 === 0) {
    addCountedLog(day, `⚠️ ${building.name} 缺少 ${missing.join(', ')}，工人正在徒手作业（效率20%）`);
  }
  return supply;
}

function nameShortage(limiting: ResourceId | undefined, input: PerResource): string {
  if (limiting) return `${RESOURCES[limiting].name}不足`;
  return input.electricity ? '电力不足' : '原料不足';
}

interface Estimate {
  revenue: number;
  estimatedInput: number;
  payable: number;
  businessTax: number;
  count: number;
}

/** Nobody works at a loss: the less is left for wages, the less is made. */
function testMargin({ revenue, estimatedInput, payable, businessTax, count }: Estimate): {
  factor: number;
  ratio: number | undefined;
  detail: MarginDetail | null;
} {
  const subsidy = Math.max(0, -businessTax);
  const marginalRevenue = revenue + subsidy - estimatedInput;
  const estimatedCost = estimatedInput + payable + businessTax;
  let factor = 1;
  let ratio = estimatedCost > 0 ? revenue / estimatedCost : undefined;
  if (marginalRevenue < 0 || (revenue <= 0 && subsidy === 0)) {
    factor = 0;
    ratio = 0;
  } else if (marginalRevenue < payable / 2) {
    factor = Math.min(1, marginalRevenue / payable);
    ratio = factor;
  }
  if (ratio === undefined || ratio >= 1) return { factor, ratio, detail: null };
  const detail = {
    estimatedRevenue: revenue,
    estimatedInputCost: estimatedInput,
    estimatedWageCost: payable,
    estimatedBusinessTax: businessTax,
    estimatedCost,
    marginalRevenue,
    projectedLossPerBuilding: (revenue - estimatedCost) / count,
  };
  return { factor, ratio, detail };
}

/** How much work the poorest owner can finance out of his purse. */
function findAffordableWork(
  day: Day,
  building: BuildingDefinition,
  count: number,
  owners: ReadonlyMap<OwnerKey, number>,
  operatingCost: number,
): number {
  if (!(operatingCost > 0)) return Number.POSITIVE_INFINITY;
  const ownership = day.buildingOwnership[building.id];
  let affordable = Number.POSITIVE_INFINITY;
  for (const [owner, held] of owners) {
    let share = held / count;
    if (owner === building.owner && ownership) share *= ownership.stratumCount / Math.max(1, ownership.totalCount);
    const cash = owner === 'state' ? (day.resources.silver ?? 0) : day.wealth[owner];
    if (share > 0) affordable = Math.min(affordable, Math.max(0, cash) / (operatingCost * share));
  }
  return affordable;
}
