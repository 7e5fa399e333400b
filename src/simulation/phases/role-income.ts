/*
 * Weighs what each stratum but the officials earns per head against what open places would pay,
 * and passes the figures to migrateJobs. It reads the filled places, vacancies and books that the
 * production phase leaves on `day`, so it has to run after that phase. Migration takes vacancies
 * through a callback; afterwards total wealth and wealth per head are brought up to date.
 * Estimates for open places are kept in the tick's cache and shared by later calls.
 */
import { BUILDINGS } from '../../content/buildings';
import type { ResourceId, StratumId } from '../../content/records';
import { RESOURCE_IDS } from '../../content/resources';
import { STRATA, STRATUM_IDS } from '../../content/strata';
import { getBusinessTaxRate, getHeadTaxRate } from '../../content/taxes';
import { getHeadTaxPerMember } from '../../content/wages';
import { clampFinite, sanitizeAmount } from '../../platform/numbers';
import type { Day, EveryStratum } from '../day';
import { type GoodsMarket, listEmployers, readGoodsMarket } from '../rules/building-figures';
import { estimateOwnerProfit, getMarketValue, raiseWage } from '../rules/employer-income';
import { STRATUM_PRIORITY_ORDER } from '../rules/strata-order';
import { getMarketWage } from '../rules/wages';
import { tickCache } from '../tick-cache';
import { migrateJobs, type RoleMetric } from './job-migration';
import { sumWealth } from './stability';

/** Compares what people earn with what they could earn elsewhere, and lets some of them go there. */
export function moveBetweenRoles(day: Day): void {
  const estimates = tickCache.getOrCompute(day.tick, 'vacantRoleIncomeCache', () => new Map<StratumId, number>());
  const market = readGoodsMarket(day);
  const estimateVacant = (role: StratumId): number => {
    const known = estimates.get(role);
    // Compared with undefined because 0 is a valid estimate that need not be worked out again.
    if (known !== undefined) return known;
    const estimate = estimateVacantRoleIncome(day, role, market);
    estimates.set(role, estimate);
    return estimate;
  };
  day.supplyDemandRatio = getSupplyDemandRatios(day);
  const { migrationCooldowns } = migrateJobs({
    popStructure: day.popStructure,
    wealth: day.wealth,
    roleMetrics: measureRoles(day, estimateVacant),
    hasBuildingVacancyForRole: (role) => (day.buildingVacancies[role]?.length ?? 0) > 0,
    // Reserving changes the vacancies on `day` at once, so a later move on the same day finds what
    // is left.
    reserveBuildingVacancyForRole: (role, count) => reserveVacancy(day, role, count),
    migrationCooldowns: day.params.migrationCooldowns,
    supplyDemandRatio: day.supplyDemandRatio,
    daysInStore: { food: countDaysInStore(day, 'food'), cloth: countDaysInStore(day, 'cloth') },
    socialMobility: day.params.cabinetStatus?.effects?.socialMobilityMod,
  });
  day.migrationCooldowns = migrationCooldowns;
  sumWealth(day);
  refreshWealthPerHead(day);
}

/** Trade and migration have moved people and silver since the standard of living was taken. */
function refreshWealthPerHead({ livingStandards, popStructure, wealth }: Day): void {
  for (const id of STRATUM_IDS) {
    const standard = livingStandards[id];
    if (!standard || id === 'official') continue;
    standard.wealthPerCapita = popStructure[id] > 0 ? wealth[id] / popStructure[id] : 0;
    standard.wealthRatio = standard.wealthPerCapita / STRATA[id].startingWealth;
  }
}

/** Takes places where most are open. */
function reserveVacancy({ buildingVacancies }: Day, role: StratumId, count: number): { count: number } | undefined {
  const vacancies = buildingVacancies[role];
  if (!vacancies || vacancies.length === 0 || count <= 0) return undefined;
  // With vacancies of 3, 8 and 5, a wish for 6 leaves 3, 2 and 5; a wish for 10 gets 8 and the
  // entry goes. The returned count can thus be lower than the one asked for, since one entry
  // serves each call.
  const most = Math.max(...vacancies);
  const at = vacancies.indexOf(most);
  const taken = Math.min(count, most);
  if (taken === most) vacancies.splice(at, 1);
  else vacancies[at] = most - taken;
  return { count: taken };
}

function countDaysInStore({ resources, demand }: Day, good: ResourceId): number {
  return (resources[good] ?? 0) / Math.max(1, demand[good] ?? 0);
}

function getSupplyDemandRatios(day: Day): Day['supplyDemandRatio'] {
  const ratios: Day['supplyDemandRatio'] = {};
  for (const id of RESOURCE_IDS) {
    const demand = day.demand[id] ?? 0;
    const supply = day.supply[id] ?? 0;
    // Without demand there is no ratio: 999 marks supply that nobody asks for, 1 a good that has
    // neither.
    ratios[id] = demand > 0 ? supply / demand : supply > 0 ? 999 : 1;
  }
  return ratios;
}

function measureRoles(day: Day, estimateVacant: (role: StratumId) => number): RoleMetric[] {
  const { params, wealth, popStructure } = day;
  const efficiency = getNetEfficiency(day);
  const businessSubsidy = {} as EveryStratum;
  for (const id of STRATUM_PRIORITY_ORDER) businessSubsidy[id] = 0;
  for (const { id, owner } of BUILDINGS) {
    const rate = getBusinessTaxRate(id, day.businessTaxRates);
    if (owner && rate < 0 && day.buildingFinancialData[id]) {
      // A rate of -2 for 5 buildings at an efficiency of 0.8 brings their owners 8.
      businessSubsidy[owner] += -rate * (day.buildings[id] ?? 0) * efficiency;
    }
  }
  const lockedBefore = params.merchantState?.lockedCapital ?? 0;
  const lockedNow = day.merchantState.lockedCapital ?? 0;

  return STRATUM_PRIORITY_ORDER.filter((role) => role !== 'official').map((role) => {
    const isMerchant = role === 'merchant';
    const pop = popStructure[role];
    // Silver tied up in trade still belongs to the merchants; leaving it out would make locking it
    // up look like a loss.
    const owned = sanitizeAmount(wealth[role]) + (isMerchant ? lockedNow : 0);
    const before = (params.classWealth?.[role] ?? owned) + (isMerchant ? lockedBefore : 0);
    const perCap = pop > 0 ? owned / pop : 0;
    const change = pop > 0 ? (owned - before) / pop : 0;
    const net = day.classIncome[role] - day.classExpense[role] + (isMerchant ? day.merchantCapitalInvested : 0);
    const slots = Math.floor(day.jobsAvailable[role] ?? 0);
    // A 0 is passed over, from filled places to offered slots to heads, so the net income is not
    // divided by 0.
    const workers = isMerchant ? Math.max(1, pop) : Math.floor(day.filledPlaces[role]) || slots || Math.max(1, pop);
    const netPerWorker = net / workers;

    const rate = getHeadTaxRate(role, day.headTaxRates);
    const wage = day.newWages[role] || getMarketWage(day, role);
    const headTax = getHeadTaxPerMember(wage, rate, day.effectiveTaxModifier);
    // Each 0 hands over to the next source: net income per worker, yesterday's gain, today's
    // change in wealth, and last the wage after head tax. Merchants skip the two in the middle.
    let income = netPerWorker || (isMerchant ? 0 : getYesterdaysGain(day, role) || change) || wage - headTax;
    // An empty stratum has no income of its own to show, so it is judged by its open places.
    // Outside trade, one with 20 people for 50 slots takes the better of both figures.
    if (pop <= 0) income = estimateVacant(role);
    else if (!isMerchant && slots > 0 && pop < slots / 2) income = Math.max(income, estimateVacant(role));
    const headSubsidy = rate < 0 && pop > 0 ? -headTax : 0;
    // Wealth adds a little to the potential income: 500 per head count as 1 more.
    return {
      role,
      pop,
      perCap,
      perCapDelta: isMerchant ? netPerWorker : change,
      potentialIncome: income + Math.max(0, perCap) * 0.002 + headSubsidy,
      vacancy: Math.max(0, slots - pop),
      subsidyPerCapita: headSubsidy + businessSubsidy[role] / workers,
    };
  });
}

function getNetEfficiency(day: Day): number {
  const { taxEfficiencyBonus, corruption } = day.bonuses;
  return clampFinite(day.efficiency * (1 + taxEfficiencyBonus - corruption), 0, 1, 1);
}

function getYesterdaysGain(day: Day, role: StratumId): number {
  const history = day.params.classWealthHistory?.[role] ?? [];
  const last = history[history.length - 1];
  const before = history[history.length - 2];
  // A gain needs two recorded days; with fewer, 0 sends the caller on to its next source.
  if (last === undefined || before === undefined) return 0;
  return (last - before) / Math.max(1, day.params.popStructure?.[role] ?? 0);
}

/** What a newcomer could earn in the buildings that look for somebody like him. */
function estimateVacantRoleIncome(day: Day, role: StratumId, { prices }: GoodsMarket): number {
  const wageOf = (id: StratumId): number => day.newWages[id] ?? day.marketWages[id] ?? getMarketWage(day, id);
  const rate = getHeadTaxRate(role, day.headTaxRates);
  const headTaxAt = (wage: number): number => getHeadTaxPerMember(wage, rate, day.effectiveTaxModifier);
  const efficiency = getNetEfficiency(day);
  let sum = 0;
  let slots = 0;
  for (const employer of listEmployers(role)) {
    const { building, figures, slots: offered } = employer;
    const count = day.buildings[building.id] ?? 0;
    if (!(count > 0)) continue;
    const sales = getMarketValue(figures.outputs, prices);
    const added = sales - getMarketValue(figures.inputs, prices);
    if (building.owner === role) {
      const taxRate = getBusinessTaxRate(building.id, day.businessTaxRates);
      // A subsidy is an amount per building, cut by the efficiency; a tax is a part of the sales.
      // Being negative, the subsidy raises the sum when it is subtracted below.
      const tax = taxRate < 0 ? taxRate * efficiency : sales * taxRate;
      const headTax = headTaxAt(day.newWages[role] || (day.marketWages[role] ?? 0));
      sum += (estimateOwnerProfit(employer, added, wageOf) - headTax - tax) * count;
    } else {
      let wage = wageOf(role);
      const reference = getMarketWage(day, role);
      if (wage < reference / 2) wage = raiseWage(employer, wage, added, reference);
      sum += (wage - headTaxAt(wage || (day.marketWages[role] ?? 0))) * offered * count;
    }
    slots += offered * count;
  }
  // The mean is weighted by places: 10 at 3 and 30 at 1 make 1.5, and 1.2 times that is 1.8. A
  // mean below 0 becomes 0; without any places to go by, the role's wage is raised by the same
  // fifth.
  return slots > 0 ? Math.max(0, (sum / slots) * 1.2) : wageOf(role) * 1.2;
}
