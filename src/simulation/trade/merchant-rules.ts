import type { PerResource, ResourceId, StratumTradeConfig } from '../../content/records';
import { STRATA } from '../../content/strata';
import { assessStock, type MarketTerms, priceGood, readMarketTerms } from '../../world/economy/nation-prices';
import { type GoodsList, getResourceIndex } from '../../world/economy/prices';
import { listStocks } from '../../world/economy/stores';
import { getTariffShareWithNation } from '../../world/investment/tariffs';
import type { Nation, Organization } from '../../world/records';
import type { PendingTrade, RouteMode, TaxPolicies, TradeOpportunity } from '../contract';
import { isForeignTradeable, REAL_RESOURCES } from '../rules/goods';
import { PEACEFUL, PRESSED_PRICE } from './route-modes';

export interface MerchantTradeConfig extends StratumTradeConfig {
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

const TOP_TRADES = 10;

/** Adds to the best trades, best first; of equals the first stays ahead. */
function keepBest(best: TradeOpportunity[], opportunity: TradeOpportunity): void {
  if (best.length >= TOP_TRADES) best.pop();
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

/** Fractions; below 0 the state pays. */
export function getTariffRate(
  policies: Partial<TaxPolicies> | undefined,
  id: ResourceId,
  way: TradeDirection,
  share = 1,
): number {
  const rates = way === 'import' ? policies?.importTariffMultipliers : policies?.exportTariffMultipliers;
  return takeShare(rates?.[id] ?? policies?.resourceTariffMultipliers?.[id] ?? 0, share);
}

/** Friends of the country pay only their share of a tariff; what the state adds to a trade it adds in full. */
export const takeShare = (tariff: number, share: number): number => (tariff > 0 ? tariff * share : tariff);

export interface HomeMarket {
  getLocalPrice: (id: ResourceId) => number | undefined;
  /** Stocks. */
  res: PerResource;
  supply: PerResource;
  demand: PerResource;
  taxPolicies?: Partial<TaxPolicies>;
  merchantTradePreferences?: Partial<Record<TradeDirection, PerResource>>;
}

/** A good as the country trades it, whoever the partner is. */
export interface HomeGood {
  resourceKey: ResourceId;
  /** Its place in `RESOURCE_IDS`. */
  at: number;
  localPrice: number;
  stock: number;
  /** How much the country wants the good, and how easily it can do without. */
  need: number;
  surplus: number;
  taxRate: number;
  importTariff: number;
  exportTariff: number;
  importPreference: number;
  exportPreference: number;
}

/** Whoever compares partners reads the home market once for all of them. */
export function readHomeGoods(ids: readonly ResourceId[], market: HomeMarket): HomeGood[] {
  const { res, supply, demand, taxPolicies, merchantTradePreferences } = market;
  return ids.map((id) => {
    const localPrice = market.getLocalPrice(id) ?? 0;
    const stock = res[id] ?? 0;
    return {
      resourceKey: id,
      at: getResourceIndex(id),
      localPrice,
      stock,
      need: scoreImportNeed(stock, demand[id] ?? 0, localPrice),
      surplus: scoreExportSurplus(stock, supply[id] ?? 0, localPrice),
      taxRate: taxPolicies?.resourceTaxRates?.[id] ?? 0,
      importTariff: getTariffRate(taxPolicies, id, 'import'),
      exportTariff: getTariffRate(taxPolicies, id, 'export'),
      importPreference: clampTradeMultiplier(merchantTradePreferences?.import?.[id]),
      exportPreference: clampTradeMultiplier(merchantTradePreferences?.export?.[id]),
    };
  });
}

/** A trade with a partner. Whoever tries many goods with him asks with the same record each time. */
interface OpportunityQuestion {
  tick: number;
  tradeConfig: MerchantTradeConfig;
  tradeEfficiencyMultiplier: number;
  terms: MarketTerms;
  /** The partner's, in the order of `RESOURCE_IDS`. */
  stocks: GoodsList;
  /** What treaties with the partner leave of the tariffs. */
  tariffShare: number;
  /** How the partner is dealt with. */
  routeMode: RouteMode;
  good: HomeGood | null;
  /** The partner's; 0: he doesn't trade the good. */
  foreignPrice: number;
  /** Only a trade that scores more is of interest. */
  leastScore: number;
}

/** Nothing is asked for yet. */
export function askPartner(
  partner: Nation,
  tick: number,
  tradeConfig: MerchantTradeConfig,
  organizations: readonly Organization[] | undefined,
): OpportunityQuestion {
  return {
    tick,
    tradeConfig,
    tradeEfficiencyMultiplier: 1,
    terms: readMarketTerms(partner),
    stocks: listStocks(partner.inventory ?? {}),
    tariffShare: getTariffShareWithNation(partner, organizations, tick),
    routeMode: PEACEFUL,
    good: null,
    foreignPrice: 0,
    leastScore: Number.NEGATIVE_INFINITY,
  };
}

export function askFor(good: HomeGood, question: OpportunityQuestion): void {
  const price = priceGood(good.at, question.stocks[good.at] as number, question.terms);
  question.good = good;
  question.foreignPrice = Number.isFinite(price) ? price : 0;
}

export function scoreImportOpportunity(question: OpportunityQuestion): TradeOpportunity | null {
  const { good, foreignPrice: askedPrice, stocks, tick, terms, tradeConfig, leastScore } = question;
  if (!good?.localPrice || askedPrice === 0) return null;
  const { resourceKey, localPrice, need: shortage, importPreference: prefMultiplier } = good;
  const isPressed = question.routeMode.forceBuy;
  const foreignPrice = isPressed ? askedPrice * PRESSED_PRICE.import : askedPrice;
  const landed = foreignPrice * (1 + takeShare(good.importTariff, question.tariffShare));
  const margin = ((localPrice - landed) / Math.max(0.1, landed)) * question.tradeEfficiencyMultiplier;
  if (margin <= -0.1) return null;
  const worth = tradeConfig.shortageWeight * shortage + 2 * Math.max(0, margin);
  // Not even a partner who wants to be rid of the good would make it one of the best.
  if ((worth + 0.6) * prefMultiplier <= leastScore) return null;
  const { surplusAmount, target } = assessStock(good.at, stocks[good.at] as number, terms, tick);
  const partnerSurplus = isPressed ? 1 : Math.min(1, surplusAmount / Math.max(50, target || 1));
  const score = (worth + 0.6 * partnerSurplus) * prefMultiplier;
  if (score <= leastScore) return null;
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
  const { good, foreignPrice: askedPrice, stocks, tick, terms, tradeConfig, leastScore } = question;
  if (!good?.localPrice || askedPrice === 0 || good.stock <= 0) return null;
  const { resourceKey, localPrice, surplus, exportPreference: prefMultiplier } = good;
  const isPressed = question.routeMode.dumping;
  const foreignPrice = isPressed ? askedPrice * PRESSED_PRICE.export : askedPrice;
  const cost = localPrice * (1 + good.taxRate + takeShare(good.exportTariff, question.tariffShare));
  const margin = ((foreignPrice - cost) / Math.max(0.0001, cost)) * question.tradeEfficiencyMultiplier;
  if (margin <= -0.1) return null;
  const worth = tradeConfig.surplusWeight * surplus + 2 * Math.max(0, margin);
  if ((worth + 0.6) * prefMultiplier <= leastScore) return null;
  const { shortageAmount, target } = assessStock(good.at, stocks[good.at] as number, terms, tick);
  const partnerShortage = isPressed ? 1 : Math.min(1, shortageAmount / Math.max(50, target || 1));
  const score = (worth + 0.6 * partnerShortage) * prefMultiplier;
  if (score <= leastScore) return null;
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

interface TopOpportunitiesQuestion extends Omit<HomeMarket, 'getLocalPrice'> {
  nations: readonly Nation[];
  market: { prices?: PerResource };
  tick: number;
  tradeConfig?: MerchantTradeConfig;
  organizations?: readonly Organization[];
}

/** The best trades of the day, as the trade screens show them. */
export function findTopTradeOpportunities({
  nations,
  market,
  tick,
  tradeConfig = MERCHANT_TRADE_CONFIG,
  organizations,
  ...home
}: TopOpportunitiesQuestion): { exports: TradeOpportunity[]; imports: TradeOpportunity[] } {
  const exports: TradeOpportunity[] = [];
  const imports: TradeOpportunity[] = [];
  const getLeastScore = (best: readonly TradeOpportunity[]): number => best[TOP_TRADES - 1]?.score ?? 0;
  const goods = readHomeGoods(FOREIGN_TRADEABLE, { ...home, getLocalPrice: (id) => market.prices?.[id] });
  for (const partner of nations) {
    if (isPartnerAtWar(partner) || partner.relation === undefined) continue;
    const question = askPartner(partner, tick, tradeConfig, organizations);
    for (const good of goods) {
      askFor(good, question);
      question.leastScore = getLeastScore(imports);
      const incoming = scoreImportOpportunity(question);
      if (incoming) keepBest(imports, incoming);
      question.leastScore = getLeastScore(exports);
      const outgoing = scoreExportOpportunity(question);
      if (outgoing) keepBest(exports, outgoing);
    }
  }
  return { exports, imports };
}
