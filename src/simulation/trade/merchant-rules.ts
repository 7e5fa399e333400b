import type { PerResource, ResourceId } from '../../content/records';
import { STRATA } from '../../content/strata';
import {
  calculateNationPrice,
  getNationShortageSurplus,
  type MarketTerms,
  readMarketTerms,
} from '../../world/economy/nation-prices';
import { getTariffShareWithNation } from '../../world/investment/tariffs';
import type { Nation, Organization } from '../../world/records';
import type { PendingTrade, RouteMode, TaxPolicies, TradeOpportunity } from '../contract';
import { isForeignTradeable, REAL_RESOURCES } from '../rules/goods';
import { PRESSED_PRICE } from './route-modes';

export interface MerchantTradeConfig {
  /** Least profit a silver piece spent. */
  minProfitMargin: number;
  /** Units a batch. */
  maxPurchaseAmount: number;
  exportProbability: number;
  /** Share of the stock that one export may take. */
  maxInventoryRatio: number;
  /** Below this wealth the merchants stop. */
  minWealthForTrade: number;
  /** Days in transit. */
  tradeDuration: number;
  tradeCooldown: number;
  enableDebugLog: boolean;
  enableMerchantAssignments: boolean;
  idleTradeEfficiency: number;
  maxPartnersPerTick: number;
  maxResourcesScoredPerPartner: number;
  shortageWeight: number;
  surplusWeight: number;
  maxTradeOpportunitiesPerPartner: number;
  maxGlobalTradeOpportunities: number;
  merchantBatchesPerCycle: number;
  opportunityRefreshInterval: number;
  /** Into how many days the list of opportunities is cut, and into how many refreshes the partners. */
  tradeSlicesPerCycle: number;
  partnerSliceCount: number;
}

export const MERCHANT_TRADE_CONFIG: Readonly<MerchantTradeConfig> = {
  minProfitMargin: 0.1,
  maxPurchaseAmount: 20,
  exportProbability: 0.5,
  maxInventoryRatio: 0.3,
  minWealthForTrade: 10,
  tradeDuration: 3,
  tradeCooldown: 0,
  enableDebugLog: false,
  enableMerchantAssignments: true,
  idleTradeEfficiency: 1,
  maxPartnersPerTick: 20,
  maxResourcesScoredPerPartner: 10,
  shortageWeight: 2.2,
  surplusWeight: 1.3,
  maxTradeOpportunitiesPerPartner: 3,
  maxGlobalTradeOpportunities: 120,
  merchantBatchesPerCycle: 3,
  opportunityRefreshInterval: 3,
  tradeSlicesPerCycle: 3,
  partnerSliceCount: 10,
};

/** The general rules with what the table of strata says of its merchants. */
export function getMerchantTradeConfig(): MerchantTradeConfig {
  return { ...MERCHANT_TRADE_CONFIG, ...STRATA.merchant.tradeConfig };
}

export const FOREIGN_TRADEABLE: readonly ResourceId[] = REAL_RESOURCES.filter(isForeignTradeable);

const clamp = (value: number, min: number, max: number): number => Math.min(max, Math.max(min, value));

export function getForeignPriceOrNull(
  id: ResourceId,
  partner: Nation,
  tick: number,
  terms?: MarketTerms,
): number | null {
  const price = calculateNationPrice(id, partner, tick, terms);
  return Number.isFinite(price) && price > 0 ? price : null;
}

export function clampTradeMultiplier(value: unknown): number {
  const figure = Number(value ?? 1);
  return Number.isFinite(figure) ? clamp(figure, 0.1, 5) : 1;
}

export function getPartnerRelation(partner: Nation): number {
  return Number.isFinite(partner.relation) ? partner.relation : 50;
}

export function isPartnerAtWar(partner: Nation): boolean {
  return partner.isAtWar === true;
}

export function topByScore<T extends { score?: number }>(list: readonly T[], count = 10): T[] {
  return [...list].sort((one, other) => (other.score ?? 0) - (one.score ?? 0)).slice(0, Math.max(0, count));
}

/** Adds to a list of the ten best, best first; of equals the first stays ahead. */
function keepBest(best: TradeOpportunity[], opportunity: TradeOpportunity): void {
  const isFull = best.length >= 10;
  if (isFull && opportunity.score <= (best[9] as TradeOpportunity).score) return;
  if (isFull) best.pop();
  let at = best.length;
  while (at > 0 && (best[at - 1] as TradeOpportunity).score < opportunity.score) at -= 1;
  best.splice(at, 0, opportunity);
}

export function mergePendingTrade(pending: PendingTrade[], trade: PendingTrade): void {
  const same = pending.find(
    ({ partnerId, resource, type, daysRemaining }) =>
      partnerId === trade.partnerId &&
      resource === trade.resource &&
      type === trade.type &&
      daysRemaining === trade.daysRemaining,
  );
  if (!same) {
    pending.push(trade);
    return;
  }
  same.amount += trade.amount;
  same.revenue += trade.revenue;
  same.profit += trade.profit;
  same.capitalLocked += trade.capitalLocked;
  same.count += 1;
}

/** How much the country wants a good: from eight days of stock on not at all. */
export function scoreImportNeed(stock: number, demand: number, price: number): number {
  if (demand <= 0) return 0;
  return clamp(1 - Math.max(stock, 0) / demand / 8, 0, 1) * clamp(price / 3, 0.7, 1.5);
}

/** How easily it can do without a good: from twelve days of stock on, fully from 36. */
export function scoreExportSurplus(stock: number, supply: number, price: number): number {
  if (supply <= 0) return 0;
  return clamp((Math.max(stock, 0) / supply / 12 - 1) / 2, 0, 1) * clamp(2.2 / Math.max(0.5, price), 0.6, 1.6);
}

/** How many merchants a nation lets in. */
export function getMerchantSlotCapacity(relation: number, isAllied: boolean, merchants: number): number {
  const factor = isAllied ? 2 : relation >= 80 ? 1.5 : relation >= 20 ? 1 : relation >= 0 ? 0.5 : 0;
  return Math.min(200, Math.floor((2 + Math.floor(merchants / 5)) * factor));
}

export type TradeDirection = 'import' | 'export';

/**
 * Fractions; below 0 the state pays. Friends of the country pay only their share of a tariff; what the state adds to a
 * trade it adds in full.
 */
export function getTariffRate(
  policies: Partial<TaxPolicies> | undefined,
  id: ResourceId,
  way: TradeDirection,
  share = 1,
): number {
  const rates = way === 'import' ? policies?.importTariffMultipliers : policies?.exportTariffMultipliers;
  const rate = rates?.[id] ?? policies?.resourceTariffMultipliers?.[id] ?? 0;
  return rate > 0 ? rate * share : rate;
}

export interface OpportunityQuestion {
  resourceKey: ResourceId;
  partner: Nation;
  tick: number;
  getLocalPrice: (id: ResourceId) => number | undefined;
  /** Stocks. */
  res: PerResource;
  /** The day's demand for an import, the day's supply for an export. */
  flow: PerResource;
  tradeConfig: MerchantTradeConfig;
  merchantTradePreferences?: Partial<Record<TradeDirection, PerResource>>;
  tradeEfficiencyMultiplier?: number;
  taxPolicies?: Partial<TaxPolicies>;
  /** What treaties with the partner leave of the tariffs. */
  tariffShare?: number;
  /** How the partner is dealt with; without it fairly. */
  routeMode?: RouteMode;
  /** The partner's market and his price of the good, when the caller has already asked for them. */
  terms?: MarketTerms;
  foreignPrice?: number | null;
}

/**
 * Both ways to trade a good with a partner. A survey tries thousands of pairs a day: it passes the same record each
 * time, and the partner's price is worked out once.
 */
export function scoreBothWays(
  question: OpportunityQuestion,
  demand: PerResource,
  supply: PerResource,
): { incoming: TradeOpportunity | null; outgoing: TradeOpportunity | null } {
  const { resourceKey, partner, tick, terms } = question;
  question.foreignPrice = getForeignPriceOrNull(resourceKey, partner, tick, terms);
  question.flow = demand;
  const incoming = scoreImportOpportunity(question);
  question.flow = supply;
  return { incoming, outgoing: scoreExportOpportunity(question) };
}

function getQuestionPrice({ resourceKey, partner, tick, terms, foreignPrice }: OpportunityQuestion): number | null {
  return foreignPrice === undefined ? getForeignPriceOrNull(resourceKey, partner, tick, terms) : foreignPrice;
}

export function scoreImportOpportunity(question: OpportunityQuestion): TradeOpportunity | null {
  const { resourceKey, partner, tick, tradeConfig, tradeEfficiencyMultiplier = 1 } = question;
  const localPrice = question.getLocalPrice(resourceKey);
  const askedPrice = getQuestionPrice(question);
  if (!localPrice || askedPrice === null) return null;
  const isPressed = question.routeMode?.forceBuy === true;
  const foreignPrice = isPressed ? askedPrice * PRESSED_PRICE.import : askedPrice;
  const landed = foreignPrice * (1 + getTariffRate(question.taxPolicies, resourceKey, 'import', question.tariffShare));
  const margin = ((localPrice - landed) / Math.max(0.1, landed)) * tradeEfficiencyMultiplier;
  if (margin <= -0.1) return null;
  const shortage = scoreImportNeed(question.res[resourceKey] ?? 0, question.flow[resourceKey] ?? 0, localPrice);
  const { surplusAmount, target } = getNationShortageSurplus(resourceKey, partner, tick, question.terms);
  const partnerSurplus = isPressed ? 1 : Math.min(1, surplusAmount / Math.max(50, target || 1));
  const prefMultiplier = clampTradeMultiplier(question.merchantTradePreferences?.import?.[resourceKey]);
  const score =
    (tradeConfig.shortageWeight * shortage + 2 * Math.max(0, margin) + 0.6 * partnerSurplus) * prefMultiplier;
  return {
    type: 'import',
    resourceKey,
    localPrice,
    foreignPrice,
    score,
    prefMultiplier,
    isPressed,
    partnerSurplus,
    shortage,
  };
}

export function scoreExportOpportunity(question: OpportunityQuestion): TradeOpportunity | null {
  const { resourceKey, partner, tick, tradeConfig, tradeEfficiencyMultiplier = 1, taxPolicies } = question;
  const localPrice = question.getLocalPrice(resourceKey);
  const askedPrice = getQuestionPrice(question);
  const stock = question.res[resourceKey] ?? 0;
  if (!localPrice || askedPrice === null || stock <= 0) return null;
  const isPressed = question.routeMode?.dumping === true;
  const foreignPrice = isPressed ? askedPrice * PRESSED_PRICE.export : askedPrice;
  const cost =
    localPrice *
    (1 +
      (taxPolicies?.resourceTaxRates?.[resourceKey] ?? 0) +
      getTariffRate(taxPolicies, resourceKey, 'export', question.tariffShare));
  const margin = ((foreignPrice - cost) / Math.max(0.0001, cost)) * tradeEfficiencyMultiplier;
  if (margin <= -0.1) return null;
  const surplus = scoreExportSurplus(stock, question.flow[resourceKey] ?? 0, localPrice);
  const { shortageAmount, target } = getNationShortageSurplus(resourceKey, partner, tick, question.terms);
  const partnerShortage = isPressed ? 1 : Math.min(1, shortageAmount / Math.max(50, target || 1));
  const prefMultiplier = clampTradeMultiplier(question.merchantTradePreferences?.export?.[resourceKey]);
  const score =
    (tradeConfig.surplusWeight * surplus + 2 * Math.max(0, margin) + 0.6 * partnerShortage) * prefMultiplier;
  return {
    type: 'export',
    resourceKey,
    localPrice,
    foreignPrice,
    score,
    prefMultiplier,
    isPressed,
    partnerShortage,
    surplus,
  };
}

interface TopOpportunitiesQuestion {
  nations: readonly Nation[];
  res: PerResource;
  supply: PerResource;
  demand: PerResource;
  market: { prices?: PerResource };
  tick: number;
  taxPolicies?: Partial<TaxPolicies>;
  tradeConfig?: MerchantTradeConfig;
  merchantTradePreferences?: OpportunityQuestion['merchantTradePreferences'];
  organizations?: readonly Organization[];
}

/** The best trades of the day, as the trade screens show them. */
export function findTopTradeOpportunities({
  nations,
  supply,
  demand,
  market,
  tradeConfig = MERCHANT_TRADE_CONFIG,
  ...question
}: TopOpportunitiesQuestion): { exports: TradeOpportunity[]; imports: TradeOpportunity[] } {
  const exports: TradeOpportunity[] = [];
  const imports: TradeOpportunity[] = [];
  const getLocalPrice = (id: ResourceId): number | undefined => market.prices?.[id];
  for (const partner of nations) {
    if (isPartnerAtWar(partner) || partner.relation === undefined) continue;
    const pair: OpportunityQuestion = {
      partner,
      terms: readMarketTerms(partner),
      foreignPrice: undefined,
      getLocalPrice,
      res: question.res,
      tick: question.tick,
      taxPolicies: question.taxPolicies,
      tariffShare: getTariffShareWithNation(partner, question.organizations, question.tick),
      merchantTradePreferences: question.merchantTradePreferences,
      tradeConfig,
      resourceKey: 'food',
      flow: demand,
    };
    for (const resourceKey of FOREIGN_TRADEABLE) {
      pair.resourceKey = resourceKey;
      const { incoming, outgoing } = scoreBothWays(pair, demand, supply);
      if (incoming && incoming.score > 0) keepBest(imports, incoming);
      if (outgoing && outgoing.score > 0) keepBest(exports, outgoing);
    }
  }
  return { exports, imports };
}
