/*
 * Lives one day for each official and carries the sums over to the day's books. Every existing
 * entry gets a household whose wealth passes in turn through salary, goods, head tax, property
 * income, investment and upgrades. The order matters: the tax is capped by what the purchases
 * left, and finances are judged before investments are paid. Loyalty follows, as it uses that
 * financial verdict. One shared totals object collects the figures, and they reach the day once
 * the last official is done.
 */
import { getHeadTaxRate } from '../../content/taxes';
import { getFinancialSatisfactionLevel } from '../../government/officials/finances';
import { DEFAULT_LOYALTY, OFFICIAL_LOYALTY_CONFIG } from '../../government/officials/loyalty';
import { normalizeOfficial } from '../../government/officials/official';
import { getPropertyPolicy, OFFICIAL_PROPERTY_POLICIES } from '../../government/officials/property-policies';
import { areStanceConditionsMet } from '../../government/officials/stances';
import type {
  FinancialSatisfaction,
  LoyaltyChangeFactor,
  LoyaltyFactor,
  Official,
  StanceContext,
} from '../../government/records';
import { sanitizeAmount, toFiniteNumber } from '../../platform/numbers';
import type { Day } from '../day';
import { type Household, type OfficialTotals, STARTING_WEALTH } from '../officials/household';
import { collectPropertyIncome, inheritExpansions, invest, upgrade } from '../officials/property';
import { buyGoods } from '../officials/purchases';

/**
 * Caps an official's wealth when his day begins and again when it ends.
 */
const MAX_WEALTH = 1e12;

/**
 * Runs from best to worst. judgeFinances compares positions in this list and keeps the later one,
 * so a new level must stand at its proper rank.
 */
const SATISFACTION_ORDER: readonly FinancialSatisfaction[] = ['satisfied', 'uncomfortable', 'struggling', 'desperate'];
const FINANCIAL_FACTORS: Readonly<Record<FinancialSatisfaction, LoyaltyFactor>> = {
  satisfied: 'financialSatisfied',
  uncomfortable: 'financialUncomfortable',
  struggling: 'financialStruggling',
  desperate: 'financialDesperate',
};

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
    // The first state_managed entry in the list inherits, and the flag falls with him. The policy
    // is read from the raw entry, before it is normalized.
    const isHeir = heirOfFreeMarket && entry.propertyPolicy === 'state_managed';
    if (isHeir) heirOfFreeMarket = false;
    return liveOneDay(day, entry, totals, context, isHeir);
  });
  day.wealth.official = totals.wealth;
  // payHeadTax has already put the head taxes into this class expense, so the line must add to it,
  // and roleOutlays must copy it only afterwards to hold both.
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
  const { id: policy } = getPropertyPolicy(official);
  // Zero is a valid purse and stays zero; negative, infinite or missing wealth starts afresh from
  // STARTING_WEALTH.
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
  const paidBack = paySalary(day, home, totals);
  const wealthAfterSalary = home.wealth;
  buyGoods(day, home, totals);
  const wealthAfterGoods = home.wealth;
  const expense = home.essentialExpense + home.luxuryExpense;
  // Runs before today's property income is collected: the tax counts lastDayPropertyIncome, which
  // still holds the figure of the day before.
  const headTax = payHeadTax(day, home, totals);
  const wealthAfterTax = home.wealth;
  const { income, fee } = collectPropertyIncome(day, home, totals);
  const wealthAfterProperty = home.wealth;
  official.financialSatisfaction = judgeFinances(home, expense, income);
  const investmentCost = invest(day, home);
  if (inheritsFreeMarket) inheritExpansions(day, official);
  const upgradeCost = upgrade(day, home);
  // A copy in which the officials' entry becomes this man's own salary and property income, so his
  // stance is not measured by his whole class. When officials go unpaid it stays 0, property
  // income included.
  const classIncome = { ...day.classIncome, official: 0 };
  if (day.params.officialsPaid ?? true) {
    classIncome.official = toFiniteNumber(official.salary) + toFiniteNumber(official.lastDayPropertyIncome);
  }
  settleLoyalty(day, official, { ...context, classIncome });

  const wealth = Number.isFinite(home.wealth) ? Math.min(MAX_WEALTH, home.wealth) : STARTING_WEALTH;
  official.wealth = wealth;
  official.lastDayExpense = expense;
  official.lastDayEssentialExpense = home.essentialExpense;
  official.lastDayLuxuryExpense = home.luxuryExpense;
  official.lastDayExpenseBreakdown = home.breakdown;
  official.lastDayHeadTaxPaid = headTax || paidBack;
  official.lastDayManagementFee = fee;
  // Under state_managed the management fee is recorded as what he earned, and payHeadTax counts it
  // the next day.
  official.lastDayPropertyIncome = policy === 'state_managed' ? fee : income;
  official.lastDayInvestmentCost = investmentCost;
  official.lastDayUpgradeCost = upgradeCost;
  official.lastDayNetChange = wealth - startWealth;
  official.lastDayCorruptionIncome = 0;
  official._debug = {
    initialWealth: startWealth,
    salaryPaid: home.paidSalary > 0,
    salaryAmount: toFiniteNumber(official.salary),
    wealthAfterSalary,
    dailyExpense: expense,
    wealthAfterGoods,
    headTaxPaid: headTax,
    wealthAfterTax,
    propertyIncome: income,
    wealthAfterProperty,
    investmentCost,
    upgradeCost,
    wealthFinal: wealth,
  };
  totals.wealth += wealth;
  totals.expense += expense;
  return official;
}

/** Salaries are credited here; the treasury pays for them when the day's result is taken over. */
function paySalary(day: Day, home: Household, totals: OfficialTotals): number {
  const { salary } = home.official;
  if (!(day.params.officialsPaid ?? true) || typeof salary !== 'number' || !Number.isFinite(salary)) return 0;
  // Rounded after the multiplier: a salary of 45 at 0.5 gives 22.5, paid as 23.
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
  // A positive salary that rounded to nothing ends here. What follows is for a negative one, which
  // the official owes without the multiplier and no further than his purse reaches: -50 with 30 in
  // hand gives 30.
  if (salary >= 0) return 0;
  const back = Math.min(-salary, home.wealth);
  home.wealth -= back;
  day.ledger.transfer('official', 'state', back, 'NEGATIVE_SALARY');
  return back;
}

function payHeadTax(day: Day, home: Household, totals: OfficialTotals): number {
  const taxable = home.paidSalary + Math.max(0, toFiniteNumber(home.official.lastDayPropertyIncome));
  const rate = getHeadTaxRate('official', day.headTaxRates);
  // A positive rate is a share of what he earned, any other a fixed sum: 0.1 on 1000 at a modifier
  // of 0.65 is 65, while -2 gives -1.3 whatever he earned.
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
  // The subsidy is paid in full or not at all. The method still returns 0 then, so the money shows
  // up as income and not as a negative tax.
  if (subsidy > 0 && (day.resources.silver ?? 0) >= subsidy) {
    day.ledger.transfer('state', 'official', subsidy, 'subsidy');
    home.wealth += subsidy;
    totals.income += subsidy;
    totals.fromState += subsidy;
    books.income.headTaxSubsidy = (books.income.headTaxSubsidy ?? 0) + subsidy;
  }
  return 0;
}

function judgeFinances(home: Household, expense: number, propertyIncome: number): FinancialSatisfaction {
  const { official, wealth } = home;
  const salary = toFiniteNumber(official.salary);
  const byWealth = getFinancialSatisfactionLevel({ ...official, wealth }, expense, salary + propertyIncome);
  // Being satisfied by wealth outweighs a cut salary; otherwise the worse of both verdicts counts.
  // A salary of 60 on a base of 100 is a ratio of 0.6, struggling, which overrides uncomfortable
  // but not desperate.
  if (byWealth === 'satisfied') return byWealth;
  const base = toFiniteNumber(official.baseSalary, salary);
  const ratio = base > 0 ? salary / base : 1;
  const bySalary =
    ratio < 0.4 ? 'desperate' : ratio < 0.7 ? 'struggling' : ratio < 0.95 ? 'uncomfortable' : 'satisfied';
  return (
    SATISFACTION_ORDER[Math.max(SATISFACTION_ORDER.indexOf(byWealth), SATISFACTION_ORDER.indexOf(bySalary))] ?? byWealth
  );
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
  // From 0.3 to 0.7, both included, stability adds no factor at all.
  if (stability > 0.7) factors.push('stabilityHigh');
  else if (stability < 0.3) factors.push('stabilityLow');
  factors.push((day.params.officialsPaid ?? true) ? 'salaryPaid' : 'salaryUnpaid');
  const changes: LoyaltyChangeFactor[] = factors.map((factor) => ({ factor, value: DAILY_CHANGES[factor] }));
  const total = changes.reduce((sum, { value }) => sum + value, 0);
  const loyalty = Math.min(MAX, Math.max(MIN, start + total));
  official.isStanceSatisfied = isSatisfied;
  // The change after clamping, while loyaltyChangeTotal keeps the plain sum: one point below MAX
  // with a total of 3, this is 1 and the total stays 3.
  official.loyaltyChange = loyalty - start;
  official.loyaltyChangeTotal = total;
  official.loyaltyChangeFactors = changes;
  official.loyalty = loyalty;
  // Counts days in a row: a single day at or above the threshold sets it back to 0.
  official.lowLoyaltyDays = loyalty < COUP_THRESHOLD ? (official.lowLoyaltyDays ?? 0) + 1 : 0;
}
