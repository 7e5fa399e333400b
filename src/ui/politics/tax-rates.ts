import { TAX_FIELDS, type TaxedIds, type TaxKind } from '../../actions/taxes';
import { TAX_LIMITS, TAX_RATIOS } from '../../content/balance';
import type { TaxPolicies } from '../../simulation/contract';

// How every tax editor reads, shows and stores a tax. The player sees percentages; rates are stored as fractions.
// Below 0 the state pays: a share of the value for traded goods, but plain silver a head or a building for the others.

interface TaxRule {
  /** The rate of whatever has none of its own. */
  usualRate: number;
  /** What the player reads at a rate of 1. */
  percent: number;
  paysSilver?: boolean;
  maxRate?: number;
}

const TAXES = {
  head: { usualRate: 0.05, percent: TAX_RATIOS.HEAD_TAX_INCOME_RATIO * 100, paysSilver: true },
  trade: { usualRate: 0, percent: 100, maxRate: TAX_LIMITS.MAX_RESOURCE_TAX },
  importTariff: { usualRate: 0, percent: 100 },
  exportTariff: { usualRate: 0, percent: 100 },
  business: {
    usualRate: TAX_RATIOS.BUSINESS_TAX_REVENUE_RATIO,
    percent: 100,
    paysSilver: true,
    maxRate: TAX_LIMITS.MAX_BUSINESS_TAX,
  },
} as const satisfies Record<TaxKind, TaxRule>;

const ruleOf = (kind: TaxKind): TaxRule => TAXES[kind];

export const getUsualRate = (kind: TaxKind): number => TAXES[kind].usualRate;

export function getRate<Kind extends TaxKind>(policies: TaxPolicies, kind: Kind, id: TaxedIds[Kind]): number {
  const rates: Readonly<Record<string, number | undefined>> = policies[TAX_FIELDS[kind]];
  return rates[id] ?? TAXES[kind].usualRate;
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

/**
 * The unit of the figure in the field of a tax: what is typed decides, since the same 8 may be percent or silver.
 * An empty field names its unit itself.
 */
export function getFigureUnit(kind: TaxKind, current: number, text = String(current)): '银币' | '%' | undefined {
  const typed = text.trim();
  if (!typed) return undefined;
  const isSilver = typed.startsWith('-') || (kind === 'head' && isSubsidy(current));
  return ruleOf(kind).paysSilver && isSilver ? '银币' : '%';
}

const SMALL_HEAD_SUBSIDY = -0.05;

/** A tax turned into a subsidy, or back. A text that waits in its field counts in place of the rate. */
export function switchSign(kind: TaxKind, current: number, text?: string): number {
  if (kind === 'head') return isSubsidy(current) ? TAXES.head.usualRate : SMALL_HEAD_SUBSIDY;
  const usual = ruleOf(kind).paysSilver ? 1 : 10;
  const shown = text === undefined ? toShownRate(kind, current) : (readFigure(text) ?? usual);
  return toStoredRate(kind, shown === 0 ? 0 : -shown);
}
