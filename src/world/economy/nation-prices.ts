import { EPOCHS } from '../../content/epochs';
import type { ResourceId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import type { Nation } from '../records';
import { getResourceIndex, listResourceBias } from './prices';

/** What a good costs in a nation, and whether the nation has too much or too little of it. */

export function getResourceBasePrice(id: ResourceId): number {
  return RESOURCES[id]?.basePrice || 1;
}

/** Sets each good's place in the slow swing of the foreign markets. */
export function hashResourceId(id = ''): number {
  let sum = 0;
  for (let index = 0; index < id.length; index += 1) sum += id.charCodeAt(index);
  return sum;
}

type TradingNation = Partial<Nation>;

function getBias(id: ResourceId, nation: TradingNation): number {
  const resourceBias = nation.economyTraits?.resourceBias;
  return resourceBias ? (listResourceBias(resourceBias)[getResourceIndex(id)] ?? 1) : 1;
}

const getEpochFactor = (epoch: number): number => 1 + 0.5 * epoch + 0.1 * epoch ** 1.3;
/** Merchants ask for thousands of prices a day, and powers are dear. */
const EPOCH_FACTORS = EPOCHS.map((_, epoch) => getEpochFactor(epoch));

function getTargetStock(id: ResourceId, nation: TradingNation): number {
  const bias = getBias(id, nation);
  const base = bias === 1 ? 500 : Math.round(500 * Math.max(0, bias) ** 1.2);
  const wealthFactor = Math.min(1.5, Math.max(0.8, (nation.wealth || 1000) / 1000));
  const epoch = nation.epoch ?? 0;
  return base * wealthFactor * (EPOCH_FACTORS[epoch] ?? getEpochFactor(epoch));
}

export function calculateNationPrice(id: ResourceId, nation?: TradingNation | null, _day?: number): number {
  const basePrice = getResourceBasePrice(id);
  if (!nation) return basePrice;
  const target = getTargetStock(id, nation);
  const fill = target > 0 ? (nation.inventory?.[id] ?? 0) / target : 1;
  const shortage = Math.max(0, 1 - fill);
  const surplus = Math.max(0, fill - 1);
  const stockFactor = (1 + Math.min(2.5, 0.9 * shortage)) * (1 - Math.min(0.95, 0.6 * surplus));
  const biasFactor = 1 + (Math.min(1.6, Math.max(0.6, getBias(id, nation))) - 1) * 0.25;
  let wars = nation.isAtWar ? 1 : 0;
  for (const enemy in nation.foreignWars) if (nation.foreignWars[enemy]?.isAtWar) wars += 1;
  const warFactor = 1 + Math.min(0.75, 0.15 * wars);
  const price = basePrice * biasFactor * stockFactor * warFactor;
  return Math.max(0.5, Math.round(Math.min(4 * basePrice, Math.max(0.25 * basePrice, price)) * 100) / 100);
}

export interface NationStockState {
  isShortage: boolean;
  isSurplus: boolean;
  shortageAmount: number;
  surplusAmount: number;
  target: number;
}

export function getNationShortageSurplus(id: ResourceId, nation: TradingNation = {}, tick = 0): NationStockState {
  const volatility = typeof nation.marketVolatility === 'number' ? nation.marketVolatility : 0.3;
  const stock = nation.inventory?.[id] ?? 0;
  const target = getTargetStock(id, nation) * (1 + volatility * Math.sin(0.015 * tick + hashResourceId(id)));
  const bias = getBias(id, nation);
  // A nation rich in a good sells early; a poor one hoards it.
  const [shortageLine, surplusLine] = bias > 1 ? [0.3, 0.4] : bias < 1 ? [1.5, 2] : [0.8, 1.2];
  const shortageAmount = Math.max(0, shortageLine * target - stock);
  const surplusAmount = Math.max(0, stock - surplusLine * target);
  return { isShortage: shortageAmount > 0, isSurplus: surplusAmount > 0, shortageAmount, surplusAmount, target };
}
