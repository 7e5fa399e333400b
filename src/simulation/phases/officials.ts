import { getHeadTaxRate, isResourceUnlocked } from '../../content/costs';
import type { BuildingId, PerResource, ResourceId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { getLuxuryTiers, STRATA } from '../../content/strata';
import {
  chooseOfficialInvestment,
  chooseOfficialUpgrade,
  estimatePropertyProfit,
  getFinancialSatisfactionLevel,
} from '../../government/officials/finances';
import { DEFAULT_LOYALTY, OFFICIAL_LOYALTY_CONFIG } from '../../government/officials/loyalty';
import { normalizeOfficial } from '../../government/officials/official';
import {
  chooseStateManagedInvestment,
  OFFICIAL_PROPERTY_POLICIES,
  splitStateManagedProfit,
} from '../../government/officials/property-policies';
import { areStanceConditionsMet } from '../../government/officials/stances';
import type {
  FinancialSatisfaction,
  LoyaltyChangeFactor,
  LoyaltyFactor,
  Official,
  OfficialExpense,
  PropertyPolicy,
  StanceContext,
} from '../../government/records';
import { sanitizeAmount, toFiniteNumber } from '../../platform/numbers';
import { addCountedLog, addRate, addTo, changeSilver, type Day } from '../day';
import { isRealResource } from '../rules/goods';
import { getTickPrice } from '../rules/wages';

/** What an official without a usable purse starts with. */
const STARTING_WEALTH = 400;
const MAX_WEALTH = 1e12;
/** Shares of the purse that may go into a new building or an upgrade, and of the treasury for a state building. */
const INVESTMENT_SHARE = 0.25;
const UPGRADE_SHARE = 0.2;
const STATE_INVESTMENT_SHARE = 0.02;

const SATISFACTION_ORDER: readonly FinancialSatisfaction[] = ['satisfied', 'uncomfortable', 'struggling', 'desperate'];
const FINANCIAL_FACTORS: Readonly<Record<FinancialSatisfaction, LoyaltyFactor>> = {
  satisfied: 'financialSatisfied',
  uncomfortable: 'financialUncomfortable',
  struggling: 'financialStruggling',
  desperate: 'financialDesperate',
};

/** One official's day in the making. */
interface Household {
  official: Official;
  policy: PropertyPolicy;
  wealth: number;
  paidSalary: number;
  luxuryBudget: number;
  luxuryExpense: number;
  essentialExpense: number;
  breakdown: PerResource<OfficialExpense>;
}

/** What all officials together earned and spent. */
interface OfficialTotals {
  wealth: number;
  expense: number;
  income: number;
  fromState: number;
  salaries: number;
}

/** Days on which officials rest still show what they own. */
export function sumOfficialWealth(day: Day): void {
  day.wealth.official = day.officials.reduce((sum, official) => sum + sanitizeAmount(official?.wealth), 0);
}

/** Officials are people of their own: each is paid, buys, pays taxes, invests, and thinks about his loyalty. */
export function runOfficials(day: Day): void {
  const totals: OfficialTotals = { wealth: 0, expense: 0, income: 0, fromState: 0, salaries: 0 };
  const context = createStanceContext(day);
  let heirOfFreeMarket = true;
  day.officials = day.officials.map((entry) => {
    if (!entry) return entry;
    const isHeir = heirOfFreeMarket && entry.propertyPolicy === 'state_managed';
    if (isHeir) heirOfFreeMarket = false;
    return liveOneDay(day, entry, totals, context, isHeir);
  });
  day.wealth.official = totals.wealth;
  day.classExpense.official += totals.expense;
  day.roleOutlays.official = day.classExpense.official;
  day.roleWageIncome.official = totals.fromState;
  day.officialIncome = totals.income;
  day.officialSalariesPaid = totals.salaries;
}

function createStanceContext(day: Day): StanceContext {
  const { params } = day;
  return {
    classApproval: day.approval,
    classInfluence: params.classInfluence ?? {},
    totalInfluence: params.totalInfluence || 1,
    classLivingStandard: params.classLivingStandard ?? {},
    stability: toFiniteNumber(params.currentStability, 50) / 100,
    rulingCoalition: params.rulingCoalition ?? [],
    legitimacy: toFiniteNumber(params.previousLegitimacy),
    taxPolicies: params.taxPolicies ?? {},
    prices: day.prices,
    epoch: day.epoch,
    population: Object.values(params.popStructure ?? {}).reduce((sum, count) => sum + sanitizeAmount(count), 0),
    atWar: day.isAtWar,
  };
}

function liveOneDay(
  day: Day,
  entry: Official,
  totals: OfficialTotals,
  context: StanceContext,
  inheritsFreeMarket: boolean,
): Official {
  const official = { ...normalizeOfficial(entry, day.tick) };
  const policy: PropertyPolicy = Object.hasOwn(OFFICIAL_PROPERTY_POLICIES, official.propertyPolicy)
    ? official.propertyPolicy
    : 'private';
  const startWealth =
    typeof official.wealth === 'number' && official.wealth >= 0 && Number.isFinite(official.wealth)
      ? Math.min(MAX_WEALTH, official.wealth)
      : STARTING_WEALTH;
  const home: Household = {
    official,
    policy,
    wealth: startWealth,
    paidSalary: 0,
    luxuryBudget: 0,
    luxuryExpense: 0,
    essentialExpense: 0,
    breakdown: {},
  };
  const debug: Record<string, number | boolean> = { initialWealth: startWealth };
  const paidBack = paySalary(day, home, totals);
  debug.salaryPaid = home.paidSalary > 0;
  debug.salaryAmount = toFiniteNumber(official.salary);
  debug.wealthAfterSalary = home.wealth;
  buyGoods(day, home, totals);
  const expense = home.essentialExpense + home.luxuryExpense;
  debug.dailyExpense = expense;
  debug.wealthAfterGoods = home.wealth;
  const headTax = payHeadTax(day, home, totals);
  debug.headTaxPaid = headTax;
  debug.wealthAfterTax = home.wealth;
  const { income, fee } = collectPropertyIncome(day, home, totals);
  debug.propertyIncome = income;
  debug.wealthAfterProperty = home.wealth;
  official.financialSatisfaction = judgeFinances(home, expense, income);
  official.lastDayInvestmentCost = invest(day, home);
  if (inheritsFreeMarket) {
    for (const id in day.stateManagedExpansions) {
      addManaged(official, id as BuildingId, day.stateManagedExpansions[id as BuildingId] ?? 0);
    }
  }
  official.lastDayUpgradeCost = upgrade(day, home);
  debug.investmentCost = official.lastDayInvestmentCost;
  debug.upgradeCost = official.lastDayUpgradeCost;
  const classIncome = { ...day.classIncome, official: 0 };
  if (day.params.officialsPaid ?? true) {
    classIncome.official = toFiniteNumber(official.salary) + toFiniteNumber(official.lastDayPropertyIncome);
  }
  settleLoyalty(day, official, { ...context, classIncome });

  const wealth = Number.isFinite(home.wealth) ? Math.min(MAX_WEALTH, home.wealth) : STARTING_WEALTH;
  debug.wealthFinal = wealth;
  official.wealth = wealth;
  official.lastDayExpense = expense;
  official.lastDayEssentialExpense = home.essentialExpense;
  official.lastDayLuxuryExpense = home.luxuryExpense;
  official.lastDayExpenseBreakdown = home.breakdown;
  official.lastDayHeadTaxPaid = headTax || paidBack;
  official.lastDayManagementFee = fee;
  official.lastDayPropertyIncome = policy === 'state_managed' ? fee : income;
  official.lastDayNetChange = wealth - startWealth;
  official.lastDayCorruptionIncome = 0;
  official._debug = debug;
  totals.wealth += wealth;
  totals.expense += expense;
  return official;
}

/** Salaries are credited here; the treasury pays for them when the day's result is taken over. */
function paySalary(day: Day, home: Household, totals: OfficialTotals): number {
  const { salary } = home.official;
  if (!(day.params.officialsPaid ?? true) || typeof salary !== 'number' || !Number.isFinite(salary)) return 0;
  const paid = Math.round(salary * OFFICIAL_PROPERTY_POLICIES[home.policy].salaryMultiplier);
  if (paid > 0) {
    home.wealth += paid;
    home.paidSalary = paid;
    totals.income += paid;
    totals.fromState += paid;
    totals.salaries += paid;
    day.classFinancialData.official.income.salary += paid;
    return 0;
  }
  if (salary >= 0) return 0;
  const back = Math.min(-salary, home.wealth);
  home.wealth -= back;
  day.ledger.transfer('official', 'state', back, 'NEGATIVE_SALARY');
  return back;
}

function buyGoods(day: Day, home: Household, totals: OfficialTotals): void {
  const salary = toFiniteNumber(home.official.salary);
  home.luxuryBudget = Math.max(6 * salary, 0.05 * home.wealth);
  const { needs } = STRATA.official;
  for (const key in needs) buy(day, home, totals, key as ResourceId, needs[key as ResourceId] ?? 0, false);
  const ratio = home.wealth / STARTING_WEALTH;
  if (ratio < 1) return;
  const grow = (value: number, rate: number, most: number): number =>
    Math.min(most, 1 + rate * Math.log10(Math.max(1, Math.min(value, 1e9))));
  const factor = grow(ratio, 1.6, 100) * grow(salary / STARTING_WEALTH, 1.2, 8);
  const tiers = getLuxuryTiers('official').filter(({ threshold }) => threshold <= ratio);
  for (const { needs: wishes } of tiers.reverse()) {
    for (const [resource, amount] of wishes) buy(day, home, totals, resource, amount * factor, true);
  }
}

function buy(
  day: Day,
  home: Household,
  totals: OfficialTotals,
  resource: ResourceId,
  amount: number,
  isLuxury: boolean,
): void {
  const { bonuses, params } = day;
  if (!(amount > 0) || !isResourceUnlocked(resource, day.epoch, day.techs) || !day.wantedResources.has(resource))
    return;
  let wanted = amount * day.needsMultiplier * (1 + (bonuses.resourceWaste[resource] ?? 0));
  wanted *=
    1 + (params.eventResourceDemandModifiers?.[resource] ?? 0) + (bonuses.decreeResourceDemandMod[resource] ?? 0);
  wanted *= 1 + (params.eventStratumDemandModifiers?.official ?? 0) + (bonuses.decreeStratumDemandMod.official ?? 0);
  wanted = Math.max(0, wanted);
  const stock = Math.max(0, day.resources[resource] ?? 0);
  const entry = home.breakdown[resource] ?? { amount: 0, cost: 0, tax: 0, luxuryCost: 0, essentialCost: 0 };
  home.breakdown[resource] = entry;
  if (!isRealResource(resource)) {
    const taken = Math.min(stock, wanted);
    day.resources[resource] = stock - taken;
    entry.amount += taken;
    return;
  }
  const price = getTickPrice(day, resource);
  const taxRate = day.resourceTaxRates[resource] ?? 0;
  const grossPrice = price * (1 + taxRate);
  const purse = isLuxury ? Math.min(home.wealth, home.luxuryBudget) : home.wealth;
  const bought = Math.min(wanted, stock, grossPrice > 0 ? Math.max(0, purse) / grossPrice : wanted);
  if (!(bought > 0)) return;
  day.resources[resource] = stock - bought;
  addRate(day, resource, -bought);
  addTo(day.demand, resource, bought);
  let cost = bought * price;
  const tax = cost * taxRate;
  if (tax > 0) {
    day.ledger.transfer('official', 'state', tax, 'transactionTax');
    cost += tax;
  } else if (tax < 0 && (day.resources.silver ?? 0) >= -tax) {
    day.ledger.transfer('state', 'official', -tax, 'subsidy');
    cost += tax;
    totals.income -= tax;
    totals.fromState -= tax;
  } else if (tax < 0 && day.tick % 20 === 0) {
    addCountedLog(day, `国库空虚，无法为 官员 支付 ${RESOURCES[resource].name} 消费补贴！`);
  }
  home.wealth = Math.max(0, home.wealth - cost);
  entry.amount += bought;
  entry.cost += cost;
  entry.tax += tax;
  if (isLuxury) {
    home.luxuryBudget -= cost;
    home.luxuryExpense += cost;
    entry.luxuryCost += cost;
  } else {
    home.essentialExpense += cost;
    entry.essentialCost += cost;
  }
  day.stratumConsumption.official ??= {};
  addTo(day.stratumConsumption.official, resource, bought);
  const category = isLuxury ? 'luxuryNeeds' : 'essentialNeeds';
  day.ledger.transfer('official', 'void', cost, category, { resource, quantity: bought, price });
}

function payHeadTax(day: Day, home: Household, totals: OfficialTotals): number {
  const taxable = home.paidSalary + Math.max(0, toFiniteNumber(home.official.lastDayPropertyIncome));
  const rate = getHeadTaxRate('official', day.headTaxRates);
  const planned = rate * day.effectiveTaxModifier * (rate > 0 ? taxable : 1);
  const books = day.classFinancialData.official;
  books.income.taxableIncome += taxable;
  if (planned > 0) {
    const paid = Math.min(home.wealth, planned);
    home.wealth -= paid;
    day.ledger.transfer('official', 'state', paid, 'headTax');
    day.stratumHeadTax.official += paid;
    day.classExpense.official += paid;
    return paid;
  }
  const subsidy = -planned;
  if (subsidy > 0 && (day.resources.silver ?? 0) >= subsidy) {
    day.ledger.transfer('state', 'official', subsidy, 'subsidy');
    home.wealth += subsidy;
    totals.income += subsidy;
    totals.fromState += subsidy;
    books.income.headTaxSubsidy = (books.income.headTaxSubsidy ?? 0) + subsidy;
  }
  return 0;
}

/** What the official's buildings, or those that he runs for the state, earned today. */
function collectPropertyIncome(day: Day, home: Household, totals: OfficialTotals): { income: number; fee: number } {
  const { official, policy } = home;
  const summary = policy === 'state_managed' ? official._managedSummary : official._propertySummary;
  const books = day.classFinancialData.official;
  let income = 0;
  for (const key in summary?.byBuilding) {
    const id = key as BuildingId;
    const count = summary.byBuilding[id] ?? 0;
    const standing = day.buildings[id] ?? 0;
    const result = day.buildingFinancialData[id];
    if (!(count > 0)) continue;
    if (!result || !(standing > 0)) {
      const market = { prices: day.prices, wages: day.marketWages };
      const taxes = day.params.taxPolicies ?? {};
      income +=
        count *
        estimatePropertyProfit({ buildingId: id, level: 0 }, market, taxes, day.buildingStaffingRatios, day.buildings);
      continue;
    }
    const wages = Object.values(result.wagesByRole).reduce((sum, paid) => sum + paid, 0);
    const share = count / standing;
    income += (result.ownerRevenue - result.productionCosts - result.businessTaxPaid - wages) * share;
    books.income.ownerRevenue += result.ownerRevenue * share;
    books.expense.productionCosts += result.productionCosts * share;
    books.expense.businessTax += result.businessTaxPaid * share;
    books.expense.wages += wages * share;
  }
  if (income === 0) return { income: 0, fee: 0 };
  if (policy === 'state_managed' && income > 0) {
    const { toTreasury, toOfficial } = splitStateManagedProfit(income, official);
    changeSilver(day, toTreasury, 'state_enterprise_profit');
    home.wealth += toOfficial;
    totals.income += toOfficial;
    return { income, fee: toOfficial };
  }
  home.wealth = Math.max(0, home.wealth + income);
  totals.income += income;
  return { income, fee: 0 };
}

function judgeFinances(home: Household, expense: number, propertyIncome: number): FinancialSatisfaction {
  const { official, wealth } = home;
  const salary = toFiniteNumber(official.salary);
  const byWealth = getFinancialSatisfactionLevel({ ...official, wealth }, expense, salary + propertyIncome);
  if (byWealth === 'satisfied') return byWealth;
  const base = toFiniteNumber(official.baseSalary, salary);
  const ratio = base > 0 ? salary / base : 1;
  const bySalary =
    ratio < 0.4 ? 'desperate' : ratio < 0.7 ? 'struggling' : ratio < 0.95 ? 'uncomfortable' : 'satisfied';
  return (
    SATISFACTION_ORDER[Math.max(SATISFACTION_ORDER.indexOf(byWealth), SATISFACTION_ORDER.indexOf(bySalary))] ?? byWealth
  );
}

function addManaged(official: Official, id: BuildingId, count: number): void {
  if (!(count > 0)) return;
  const old = official._managedSummary ?? { byBuilding: {}, totalCount: 0 };
  official._managedSummary = {
    byBuilding: { ...old.byBuilding, [id]: (old.byBuilding[id] ?? 0) + count },
    totalCount: old.totalCount + count,
  };
}

function invest(day: Day, home: Household): number {
  const { official, policy } = home;
  if (policy === 'high_salary') return 0;
  const { params, tick, epoch, techs, buildings } = day;
  const market = { prices: day.prices, wages: day.marketWages };
  const taxes = params.taxPolicies ?? {};
  const buyer = { ...official, wealth: home.wealth };
  const isState = policy === 'state_managed';
  const budget = isState
    ? Math.max(0, day.resources.silver ?? 0) * STATE_INVESTMENT_SHARE
    : home.wealth * INVESTMENT_SHARE;
  const choice = isState
    ? chooseStateManagedInvestment(
        buyer,
        tick,
        market,
        taxes,
        params.cabinetStatus,
        buildings,
        params.difficulty,
        epoch,
        techs,
        budget,
      )
    : chooseOfficialInvestment(
        buyer,
        tick,
        market,
        taxes,
        params.cabinetStatus,
        buildings,
        params.difficulty,
        epoch,
        techs,
        day.buildingStaffingRatios,
      );
  if (!choice || choice.cost > budget) return 0;
  const { buildingId, cost } = choice;
  if (isState) {
    changeSilver(day, -cost, 'state_managed_investment');
    addManaged(official, buildingId, 1);
  } else {
    home.wealth -= cost;
    const old = official._propertySummary ?? { byBuilding: {}, byBuildingLevel: {}, totalCount: 0 };
    const levels = old.byBuildingLevel[buildingId] ?? {};
    official._propertySummary = {
      byBuilding: { ...old.byBuilding, [buildingId]: (old.byBuilding[buildingId] ?? 0) + 1 },
      byBuildingLevel: { ...old.byBuildingLevel, [buildingId]: { ...levels, 0: (levels[0] ?? 0) + 1 } },
      totalCount: old.totalCount + 1,
    };
  }
  if (official.investmentProfile)
    official.investmentProfile = { ...official.investmentProfile, lastInvestmentDay: tick };
  addTo(buildings, buildingId, 1);
  day.buildingsChanged = true;
  return cost;
}

function upgrade(day: Day, home: Household): number {
  const { official, policy } = home;
  const summary = official._propertySummary;
  if (policy === 'high_salary' || !summary || summary.totalCount === 0) return 0;
  const { params, tick, epoch, techs } = day;
  const choice = chooseOfficialUpgrade(
    { ...official, wealth: home.wealth },
    tick,
    { prices: day.prices, wages: day.marketWages },
    params.taxPolicies ?? {},
    params.cabinetStatus,
    day.buildings,
    day.buildingUpgrades,
    params.difficulty,
    epoch,
    techs,
  );
  if (!choice || choice.cost > home.wealth * UPGRADE_SHARE) return 0;
  const { buildingId, fromLevel, toLevel, cost } = choice;
  home.wealth -= cost;
  const levels = { ...summary.byBuildingLevel[buildingId] };
  const left = (levels[fromLevel] ?? 0) - 1;
  if (left > 0) levels[fromLevel] = left;
  else delete levels[fromLevel];
  levels[toLevel] = (levels[toLevel] ?? 0) + 1;
  official._propertySummary = { ...summary, byBuildingLevel: { ...summary.byBuildingLevel, [buildingId]: levels } };
  if (official.investmentProfile) official.investmentProfile = { ...official.investmentProfile, lastUpgradeDay: tick };
  day.officialUpgrades.push({ buildingId, fromLevel, toLevel });
  return cost;
}

function settleLoyalty(day: Day, official: Official, context: StanceContext): void {
  const { DAILY_CHANGES, MIN, MAX, COUP_THRESHOLD } = OFFICIAL_LOYALTY_CONFIG;
  const start = toFiniteNumber(official.loyalty, DEFAULT_LOYALTY);
  const isSatisfied = areStanceConditionsMet(official.stanceConditionParams, context);
  const stability = context.stability ?? 0.5;
  const factors: LoyaltyFactor[] = [
    isSatisfied ? 'stanceSatisfied' : 'stanceUnsatisfied',
    FINANCIAL_FACTORS[official.financialSatisfaction ?? 'satisfied'],
  ];
  if (stability > 0.7) factors.push('stabilityHigh');
  else if (stability < 0.3) factors.push('stabilityLow');
  factors.push((day.params.officialsPaid ?? true) ? 'salaryPaid' : 'salaryUnpaid');
  const changes: LoyaltyChangeFactor[] = factors.map((factor) => ({ factor, value: DAILY_CHANGES[factor] }));
  const total = changes.reduce((sum, { value }) => sum + value, 0);
  const loyalty = Math.min(MAX, Math.max(MIN, start + total));
  official.isStanceSatisfied = isSatisfied;
  official.loyaltyChange = loyalty - start;
  official.loyaltyChangeTotal = total;
  official.loyaltyChangeFactors = changes;
  official.loyalty = loyalty;
  official.lowLoyaltyDays = loyalty < COUP_THRESHOLD ? (official.lowLoyaltyDays ?? 0) + 1 : 0;
}
