/*
 * Adds up investment records of either direction in one pass: a grand total, sums by nation and
 * sums by stratum. Each operating record goes into all three, so a breakdown's groups together
 * make up the total.
 */
import { toFiniteNumber } from '../../platform/numbers';
import { getOrCreate } from '../../platform/records';
import type { ForeignInvestment, OverseasInvestment } from '../records';
import { getInvestmentCount } from './holdings';

interface InvestmentTotals {
  count: number;
  value: number;
  /** A month. */
  profit: number;
  dailyProfit: number;
}

export interface InvestmentSummary {
  /** Buildings. */
  count: number;
  totalValue: number;
  estimatedDailyProfit: number;
  estimatedMonthlyProfit: number;
  byNation: Record<string, InvestmentTotals>;
  byStratum: Record<string, InvestmentTotals>;
}

/** Sums up what is in operation, in either direction. */
export function calculateOverseasInvestmentSummary(
  investments: readonly (OverseasInvestment | ForeignInvestment)[] | null | undefined,
): InvestmentSummary {
  const byNation = new Map<string, InvestmentTotals>();
  const byStratum = new Map<string, InvestmentTotals>();
  const total: InvestmentTotals = { count: 0, value: 0, profit: 0, dailyProfit: 0 };
  const createTotals = (): InvestmentTotals => ({ count: 0, value: 0, profit: 0, dailyProfit: 0 });
  for (const investment of Array.isArray(investments) ? investments : []) {
    // Suspended and nationalized records drop out before a group is made for them, so a nation
    // with nothing in operation has no entry at all.
    if (investment?.status !== 'operating') continue;
    // The key targetNationId tells the direction, and with it whether the nation is the host or
    // the owner.
    const isOverseas = 'targetNationId' in investment;
    const nationId = isOverseas ? investment.targetNationId : investment.ownerNationId;
    const stratum = isOverseas ? investment.ownerStratum : investment.investorStratum;
    const dailyProfit = toFiniteNumber(investment.operatingData?.profit);
    for (const sums of [
      total,
      getOrCreate(byNation, nationId, createTotals),
      getOrCreate(byStratum, stratum, createTotals),
    ]) {
      sums.count += getInvestmentCount(investment);
      sums.value += toFiniteNumber(investment.investmentAmount);
      sums.dailyProfit += dailyProfit;
      // The profit is that of the whole record, so it isn't multiplied by the count: 12 a day from
      // a record of 3 buildings adds 12 and 360.
      sums.profit += 30 * dailyProfit;
    }
  }
  return {
    count: total.count,
    totalValue: total.value,
    estimatedDailyProfit: total.dailyProfit,
    estimatedMonthlyProfit: total.profit,
    byNation: Object.fromEntries(byNation),
    byStratum: Object.fromEntries(byStratum),
  };
}
