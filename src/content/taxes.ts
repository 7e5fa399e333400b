import { TAX_LIMITS, TAX_RATIOS } from './balance';
import type { TaxBreakdown } from './records';

export function createFiscalBreakdown(): TaxBreakdown {
  return {
    headTax: 0,
    industryTax: 0,
    businessTax: 0,
    tariff: 0,
    tariffSubsidy: 0,
    subsidy: 0,
    policyIncome: 0,
    policyExpense: 0,
    priceControlIncome: 0,
    priceControlExpense: 0,
  };
}

const DEFAULT_HEAD_TAX_RATE = 0.05;

/** A share of the daily income; below 0 it is a subsidy. */
export function getHeadTaxRate(stratum: string, rates: Readonly<Record<string, number | undefined>> = {}): number {
  return rates[stratum] ?? DEFAULT_HEAD_TAX_RATE;
}

/** A share of the output's value; below 0 a daily subsidy in silver for each building. */
export function getBusinessTaxRate(building: string, rates: Readonly<Record<string, number | undefined>> = {}): number {
  return Math.min(TAX_LIMITS.MAX_BUSINESS_TAX, rates[building] ?? TAX_RATIOS.BUSINESS_TAX_REVENUE_RATIO);
}
