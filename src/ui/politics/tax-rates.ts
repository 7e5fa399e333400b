import { TAX_LIMITS, TAX_RATIOS } from '../../content/balance';
import type { BuildingId, ResourceId, StratumId } from '../../content/records';
import type { TaxPolicies } from '../../simulation/contract';

// How every tax editor reads, shows and stores a tax. The player sees percentages; rates are stored as fractions.
// Below 0 the state pays: a share of the value for traded goods, but plain silver a head or a building for the others.

/** The kinds of tax, and what each is levied on. */
export interface TaxedIds {
  head: StratumId;
  trade: ResourceId;
  importTariff: ResourceId;
  exportTariff: ResourceId;
  business: BuildingId;
}
export type TaxKind = keyof TaxedIds;

interface TaxRule {
  field: keyof TaxPolicies;
  /** The rate of whatever has none of its own. */
  usualRate: number;
  /** What the player reads at a rate of 1. */
  percent: number;
  paysSilver?: boolean;
  maxRate?: number;
}

const TAXES = {
  head: {
    field: 'headTaxRates',
    usualRate: 0.05,
    percent: TAX_RATIOS.HEAD_TAX_INCOME_RATIO * 100,
    paysSilver: true,
  },
  trade: { field: 'resourceTaxRates', usualRate: 0, percent: 100, maxRate: TAX_LIMITS.MAX_RESOURCE_TAX },
  importTariff: { field: 'importTariffMultipliers', usualRate: 0, percent: 100 },
  exportTariff: { field: 'exportTariffMultipliers', usualRate: 0, percent: 100 },
  business: {
    field: 'businessTaxRates',
    usualRate: TAX_RATIOS.BUSINESS_TAX_REVENUE_RATIO,
    percent: 100,
    paysSilver: true,
    maxRate: TAX_LIMITS.MAX_BUSINESS_TAX,
  },
} as const satisfies Record<TaxKind, TaxRule>;

const ruleOf = (kind: TaxKind): TaxRule => TAXES[kind];

export const getUsualRate = (kind: TaxKind): number => TAXES[kind].usualRate;

export function getRate<Kind extends TaxKind>(policies: TaxPolicies, kind: Kind, id: TaxedIds[Kind]): number {
  const rates: Readonly<Record<string, number | undefined>> = policies[TAXES[kind].field];
  return rates[id] ?? TAXES[kind].usualRate;
}

export function setRates<Kind extends TaxKind>(
  policies: TaxPolicies,
  kind: Kind,
  ids: readonly TaxedIds[Kind][],
  rate: number,
): TaxPolicies {
  const { field } = TAXES[kind];
  return { ...policies, [field]: { ...policies[field], ...Object.fromEntries(ids.map((id) => [id, rate])) } };
}

/** A subsidy of nothing is kept as negative zero, so that its editor doesn't turn into one for taxes. */
export const isSubsidy = (rate: number): boolean => rate < 0 || Object.is(rate, -0);

/** Rounded, so that 0.07 isn't read as 7.000000000000001. */
export function toShownRate(kind: TaxKind, rate: number): number {
  const { paysSilver, percent } = ruleOf(kind);
  return paysSilver && rate < 0 ? rate : Number((rate * percent).toFixed(6));
}

export function toStoredRate(kind: TaxKind, shown: number): number {
  const { paysSilver, percent, maxRate = Number.POSITIVE_INFINITY } = ruleOf(kind);
  if (paysSilver && shown < 0) return shown;
  return Math.max(-maxRate, Math.min(maxRate, shown / percent));
}

export const formatShownRate = (shown: number): string =>
  Number.isInteger(shown) ? String(shown) : shown.toFixed(1).replace(/^-0\.0$/, '0');

/** The figure with which a text begins; nothing when there is none, or none that money could be counted in. */
export function readFigure(text: string): number | undefined {
  const figure = Number.parseFloat(text);
  return Number.isFinite(figure) ? figure : undefined;
}

/** What a text in the field of a tax makes of its rate. Words leave some taxes as they are and end the others. */
export function readRate(kind: TaxKind, text: string, current: number): number {
  const figure = readFigure(text);
  if (figure === undefined) return ruleOf(kind).paysSilver ? current : 0;
  // Who edits a head's subsidy writes its size.
  if (kind === 'head' && isSubsidy(current)) return -Math.abs(figure);
  return toStoredRate(kind, figure);
}

const SMALL_HEAD_SUBSIDY = -0.05;

/** A tax turned into a subsidy, or back. A text that waits in its field counts in place of the rate. */
export function switchSign(kind: TaxKind, current: number, text?: string): number {
  if (kind === 'head') return isSubsidy(current) ? TAXES.head.usualRate : SMALL_HEAD_SUBSIDY;
  const usual = ruleOf(kind).paysSilver ? 1 : 10;
  const shown = text === undefined ? toShownRate(kind, current) : (readFigure(text) ?? usual);
  return toStoredRate(kind, shown === 0 ? 0 : -shown);
}
