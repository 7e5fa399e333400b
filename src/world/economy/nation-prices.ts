import type { ResourceId } from '../../content/records';
import { RESOURCE_IDS } from '../../content/resources';
import type { Nation, ResourceAmounts } from '../records';
import {
  BASE_PRICES,
  type GoodsList,
  getResourceIndex,
  getStockFactor,
  listResourceBias,
  listRichness,
} from './prices';

// What a good costs in a nation, and whether the nation has too much or too little of it.

/** Sets each good's place in the slow swing of the foreign markets. */
export function hashResourceId(id = ''): number {
  let sum = 0;
  for (let index = 0; index < id.length; index += 1) sum += id.charCodeAt(index);
  return sum;
}

type TradingNation = Partial<Nation>;

/** What all prices of a nation have in common. Whoever asks for many goods reads it once. */
export interface MarketTerms {
  /** How rich the nation is in each good, and what that makes of its usual stock, by the good's place in its table. */
  biases: Readonly<GoodsList>;
  richnesses: Readonly<GoodsList>;
  wealthFactor: number;
  epochFactor: number;
  warFactor: number;
  volatility: number;
}

const NO_BIAS: Readonly<ResourceAmounts> = {};
const HASHES = RESOURCE_IDS.map(hashResourceId);

export function readMarketTerms(nation: TradingNation): MarketTerms {
  const { epoch = 0, foreignWars, marketVolatility } = nation;
  const biases = listResourceBias(nation.economyTraits?.resourceBias ?? NO_BIAS);
  let wars = nation.isAtWar ? 1 : 0;
  for (const enemy in foreignWars) if (foreignWars[enemy]?.isAtWar) wars += 1;
  return {
    biases,
    richnesses: listRichness(biases),
    wealthFactor: Math.min(1.5, Math.max(0.8, (nation.wealth || 1000) / 1000)),
    epochFactor: getStockFactor(epoch),
    warFactor: 1 + Math.min(0.75, 0.15 * wars),
    volatility: typeof marketVolatility === 'number' ? marketVolatility : 0.3,
  };
}

function getTargetStock(at: number, { richnesses, wealthFactor, epochFactor }: MarketTerms): number {
  return Math.round(500 * (richnesses[at] ?? 1)) * wealthFactor * epochFactor;
}

export function calculateNationPrice(id: ResourceId, nation?: TradingNation | null, _day?: number): number {
  const at = getResourceIndex(id);
  return nation ? priceGood(at, nation.inventory?.[id] ?? 0, readMarketTerms(nation)) : (BASE_PRICES[at] ?? 1);
}

/** The price of the good at a place in `RESOURCE_IDS` where so much of it lies in store. */
export function priceGood(at: number, stock: number, terms: MarketTerms): number {
  const basePrice = BASE_PRICES[at] ?? 1;
  const target = getTargetStock(at, terms);
  const fill = target > 0 ? stock / target : 1;
  const shortage = Math.max(0, 1 - fill);
  const surplus = Math.max(0, fill - 1);
  const stockFactor = (1 + Math.min(2.5, 0.9 * shortage)) * (1 - Math.min(0.95, 0.6 * surplus));
  const biasFactor = 1 + (Math.min(1.6, Math.max(0.6, terms.biases[at] ?? 1)) - 1) * 0.25;
  const price = basePrice * biasFactor * stockFactor * terms.warFactor;
  return Math.max(0.5, Math.round(Math.min(4 * basePrice, Math.max(0.25 * basePrice, price)) * 100) / 100);
}

interface NationStockState {
  isShortage: boolean;
  isSurplus: boolean;
  shortageAmount: number;
  surplusAmount: number;
  target: number;
}

export function getNationShortageSurplus(id: ResourceId, nation: TradingNation = {}, tick = 0): NationStockState {
  return assessStock(getResourceIndex(id), nation.inventory?.[id] ?? 0, readMarketTerms(nation), tick);
}

/** Whether a nation has too much or too little of the good at a place in `RESOURCE_IDS`. */
export function assessStock(at: number, stock: number, terms: MarketTerms, tick: number): NationStockState {
  const target = getTargetStock(at, terms) * (1 + terms.volatility * Math.sin(0.015 * tick + (HASHES[at] ?? 0)));
  const bias = terms.biases[at] ?? 1;
  // A nation rich in a good sells early; a poor one hoards it.
  const shortageLine = bias > 1 ? 0.3 : bias < 1 ? 1.5 : 0.8;
  const surplusLine = bias > 1 ? 0.4 : bias < 1 ? 2 : 1.2;
  const shortageAmount = Math.max(0, shortageLine * target - stock);
  const surplusAmount = Math.max(0, stock - surplusLine * target);
  return { isShortage: shortageAmount > 0, isSurplus: surplusAmount > 0, shortageAmount, surplusAmount, target };
}
