/*
 * Gathers the figures behind an official's details: what moves his loyalty, how long his property
 * policy is fixed, and what he earned and spent yesterday. The functions stand alone and only read
 * the record. Yesterday's sums pass through a number check, as a record may lack them.
 */
import { getResourceName } from '../../content/resources';
import { OFFICIAL_LOYALTY_CONFIG } from '../../government/officials/loyalty';
import { getPropertyPolicy } from '../../government/officials/property-policies';
import type { FinancialSatisfaction, LoyaltyChangeFactor, LoyaltyFactor, Official } from '../../government/records';
import { toFiniteNumber } from '../../platform/numbers';

export const LOYALTY_FACTOR_LABELS: Readonly<Record<LoyaltyFactor, string>> = {
  stanceSatisfied: '政治诉求满足',
  stanceUnsatisfied: '政治诉求未满足',
  financialSatisfied: '财务状况良好',
  financialUncomfortable: '生活拮据',
  financialStruggling: '入不敷出',
  financialDesperate: '濒临破产',
  stabilityHigh: '国家稳定',
  stabilityLow: '国家动荡',
  salaryPaid: '薪资按时发放',
  salaryUnpaid: '薪资未发放',
};

/**
 * The key type makes the compiler ask for an entry here when a new state of finances is added.
 */
const FINANCES: Readonly<Record<FinancialSatisfaction, LoyaltyFactor>> = {
  satisfied: 'financialSatisfied',
  uncomfortable: 'financialUncomfortable',
  struggling: 'financialStruggling',
  desperate: 'financialDesperate',
};

interface Mood {
  /**
   * Null leaves the stance out of the factors altogether.
   */
  isSatisfied: boolean | null;
  /** 0 to 100. */
  stability: number;
  isPaid: boolean;
}

/** What moves an official's loyalty: as the day noted it, or, on his first day, as it will be. */
export function listLoyaltyFactors(
  official: Official,
  { isSatisfied, stability, isPaid }: Mood,
): LoyaltyChangeFactor[] {
  // A noted list is taken even when it is empty; the forecast below is only for a record without
  // one.
  if (official.loyaltyChangeFactors) return official.loyaltyChangeFactors;
  const factors: LoyaltyFactor[] = [];
  if (isSatisfied !== null) factors.push(isSatisfied ? 'stanceSatisfied' : 'stanceUnsatisfied');
  if (official.financialSatisfaction) factors.push(FINANCES[official.financialSatisfaction]);
  // Both bounds are strict: from 30 to 70 stability adds no factor.
  if (stability > 70) factors.push('stabilityHigh');
  else if (stability < 30) factors.push('stabilityLow');
  factors.push(isPaid ? 'salaryPaid' : 'salaryUnpaid');
  return factors.map((factor) => ({ factor, value: OFFICIAL_LOYALTY_CONFIG.DAILY_CHANGES[factor] }));
}

/** Days until the official may be put under another property policy. */
export function getPolicyPause(official: Official, day: number): number {
  // With a pause of 30 days and a change on day 100, day 110 leaves 20 and day 140 leaves 0.
  // Without a noted change, -999 puts it so far back that ordinary pauses are over.
  const { switchCooldown } = getPropertyPolicy(official);
  return Math.max(0, switchCooldown - (day - toFiniteNumber(official.lastPolicyChangeDay, -999)));
}

/** Yesterday's purse, in silver. */
export function readOfficialBudget(official: Official) {
  const propertyIncome = toFiniteNumber(official.lastDayPropertyIncome);
  const expense = toFiniteNumber(official.lastDayExpense);
  // What he pays is entered as negative, so a plain sum gives the net. The first four parts are
  // listed even at zero, the last three only when there was something.
  const parts = [
    { label: '薪俸', value: official.salary },
    { label: '产业', value: propertyIncome },
    { label: '消费', value: -expense },
    { label: '税', value: -toFiniteNumber(official.lastDayHeadTaxPaid) },
    ...[
      { label: '投资', value: -toFiniteNumber(official.lastDayInvestmentCost) },
      { label: '升级', value: -toFiniteNumber(official.lastDayUpgradeCost) },
      { label: '腐败', value: toFiniteNumber(official.lastDayCorruptionIncome) },
    ].filter(({ value }) => value !== 0),
  ];
  // The noted net change goes before the sum of the parts, which only stands in for it: 50 salary,
  // 20 property, 30 spent and 5 tax make 35. `income` counts salary and property alone.
  return {
    income: official.salary + propertyIncome,
    propertyIncome,
    expense,
    parts,
    net: toFiniteNumber(
      official.lastDayNetChange,
      parts.reduce((sum, { value }) => sum + value, 0),
    ),
  };
}

/** What an official's household bought yesterday, the dearest first. */
export const listOfficialPurchases = ({ lastDayExpenseBreakdown = {} }: Official) =>
  Object.entries(lastDayExpenseBreakdown)
    .map(([id, { amount, cost }]) => ({ id, name: getResourceName(id), amount, cost }))
    .filter(({ amount, cost }) => amount > 0 || cost > 0)
    .sort((one, other) => other.cost - one.cost);
