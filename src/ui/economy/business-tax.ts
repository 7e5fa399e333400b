import { TAX_LIMITS, TAX_RATIOS } from '../../content/balance';
import type { BuildingId } from '../../content/records';
import type { TaxPolicies } from '../../simulation/contract';

// The player reads and writes a tax in percent of the output's value, and a subsidy as negative silver a building.
// It is stored as a fraction, or as that negative silver.

const clampRate = (rate: number): number => (Number.isFinite(rate) ? Math.min(TAX_LIMITS.MAX_BUSINESS_TAX, rate) : 1);

export const getStoredRate = (id: BuildingId, { businessTaxRates }: Pick<TaxPolicies, 'businessTaxRates'>): number =>
  clampRate(businessTaxRates[id] ?? TAX_RATIOS.BUSINESS_TAX_REVENUE_RATIO);

/** Rounded, so that 0.07 isn't read as 7.000000000000001. */
export const toShownRate = (rate: number): number => (rate < 0 ? rate : Number((rate * 100).toFixed(6)));

export const toStoredRate = (shown: number): number => clampRate(shown < 0 ? shown : shown / 100);

/** Whether a text may stand in the field: a number, or the beginning of one. */
export const isRateText = (text: string): boolean => /^-?\d*\.?\d*$/.test(text) || Number.isFinite(Number(text));

/** What was typed; nothing when it makes no number. An emptied field means 0. */
export function readRateText(text: string): number | undefined {
  const value = Number(text);
  return Number.isFinite(value) ? value : undefined;
}

export function formatShownRate(shown: number): string {
  return Number.isInteger(shown) ? String(shown) : shown.toFixed(1);
}
