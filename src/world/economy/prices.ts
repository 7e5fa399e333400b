import { EPOCHS } from '../../content/epochs';
import type { ResourceDefinition, ResourceId } from '../../content/records';
import { getResourceBasePrice, RESOURCE_IDS, RESOURCES } from '../../content/resources';
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import { AI_ECONOMY_CONFIG } from '../diplomacy/config';
import type { Nation, ResourceAmounts } from '../records';
import { roundTo } from './rounding';

const DEFINITIONS: Readonly<Record<ResourceId, ResourceDefinition>> = RESOURCES;

/**
 * A figure for each good, in the order of `RESOURCE_IDS`: daily sums over buildings work on such lists.
 * Plain arrays, as small typed ones are slow to make.
 */
export type GoodsList = number[];

// Lists that have once held a fraction don't have to be rebuilt when they get the first one.
const NOTHING: GoodsList = RESOURCE_IDS.map(() => 0.5).fill(0);
const NEUTRAL: GoodsList = RESOURCE_IDS.map(() => 0.5).fill(1);

export function listGoods(value: 0 | 1): GoodsList {
  return (value === 0 ? NOTHING : NEUTRAL).slice();
}

const INDEXES = new Map<string, number>(RESOURCE_IDS.map((id, index) => [id, index]));
export const BASE_PRICES: Readonly<GoodsList> = RESOURCE_IDS.map(getResourceBasePrice);

/** -1 for an id that is no good. */
export function getResourceIndex(id: string): number {
  return INDEXES.get(id) ?? -1;
}

/** The nation's prices of all goods, in the order of `RESOURCE_IDS`. */
export function listNationPrices(nation: Nation): GoodsList {
  const prices = BASE_PRICES.slice();
  const own = nation.nationPrices ?? nation.market?.prices;
  if (own) {
    // Most nations have prices of their own for a few goods only.
    for (const id in own) {
      const index = getResourceIndex(id);
      const price = own[id as ResourceId];
      if (index >= 0 && price !== undefined && Number.isFinite(price)) prices[index] = price;
    }
  }
  return prices;
}

/** What a nation is rich in never changes, and every price asks for it. */
const biasLists = new WeakMap<Readonly<ResourceAmounts>, Readonly<GoodsList>>();

/** How rich a nation is in each good, in the order of `RESOURCE_IDS`; 1 where nothing is said. */
export function listResourceBias(resourceBias: Readonly<ResourceAmounts>): Readonly<GoodsList> {
  const known = biasLists.get(resourceBias);
  if (known) return known;
  const list = listGoods(1);
  for (const id in resourceBias) {
    const index = getResourceIndex(id);
    if (index >= 0) list[index] = toFiniteNumber(resourceBias[id as ResourceId], 1);
  }
  biasLists.set(resourceBias, list);
  return list;
}

/** Powers are dear, and every day asks for them. */
function rememberPowers(calculate: (bias: number) => number): (biases: Readonly<GoodsList>) => Readonly<GoodsList> {
  const lists = new WeakMap<Readonly<GoodsList>, Readonly<GoodsList>>();
  return (biases) => {
    let list = lists.get(biases);
    if (!list) {
      list = biases.map(calculate);
      lists.set(biases, list);
    }
    return list;
  };
}

/** How much more (or less) of each good a nation has in store by its biases. */
export const listRichness = rememberPowers((bias) => Math.max(0, bias) ** 1.2);

/** How much more (or less) of each good it uses. */
export const listThirst = rememberPowers((bias) => (1 / bias) ** 0.8);

const calculateStockFactor = (epoch: number): number => 1 + 0.5 * epoch + 0.1 * epoch ** 1.3;
/** Merchants ask for thousands of prices a day, and powers are dear. */
const STOCK_FACTORS = EPOCHS.map((_, epoch) => calculateStockFactor(epoch));

/** How much larger the usual stocks of a nation are than in era 0. */
export function getStockFactor(epoch: number): number {
  return STOCK_FACTORS[epoch] ?? calculateStockFactor(epoch);
}

function getResourceInventoryWeight(id: ResourceId): number {
  const weights: Partial<Record<ResourceId | 'default', number>> = AI_ECONOMY_CONFIG.inventory.resourceWeights;
  return weights[id] ?? AI_ECONOMY_CONFIG.inventory.resourceWeights.default;
}

/** The stock at which a nation of this wealth neither lacks a good nor wants to be rid of it. */
export function getNationInventoryTarget(id: ResourceId, wealth = 1000): number {
  return Math.max(5, 50 * (Math.max(100, wealth) / 1000) ** 0.7 * getResourceInventoryWeight(id));
}

interface NationPriceQuestion {
  resourceKey: ResourceId;
  nation: Nation;
  marketPrice?: number;
  currentPrice?: number;
  /** Stock and wealth to reckon with in place of the nation's. */
  inventoryOverride?: number;
  wealthOverride?: number;
  /** Passing rise or fall, as a fraction; held between -0.12 and 0.3. */
  shock?: number;
}

/** Share of the way back to the market's price that a local price takes with every change. */
const HOMING = 0.5;

/** Moves a nation's price of a good: up when it runs short or fights the player, down when it has plenty. */
export function computeNationResourcePrice(question: NationPriceQuestion): number {
  const { resourceKey: id, nation, marketPrice, currentPrice, inventoryOverride, wealthOverride, shock } = question;
  const definition = getResourceIndex(id) < 0 ? undefined : DEFINITIONS[id];
  const listPrice = toFiniteNumber(marketPrice, definition?.basePrice ?? 1);
  if (!definition || definition.type === 'currency') return Math.max(0.1, toFiniteNumber(currentPrice, listPrice));

  const wealth = Math.max(100, toFiniteNumber(wealthOverride, toFiniteNumber(nation.wealth, 1000)));
  const ownStock = toFiniteNumber(nation.nationInventories?.[id] ?? nation.inventory?.[id]);
  const stock = Math.max(0, toFiniteNumber(inventoryOverride, ownStock));
  const fill = stock / getNationInventoryTarget(id, wealth);
  const shortage = Math.max(0, 1 - fill);
  const surplus = Math.max(0, fill - 1);

  // Each change builds on the last price: without a way back to the usual one every good ends at its ceiling.
  const last = toFiniteNumber(currentPrice, toFiniteNumber(nation.nationPrices?.[id], listPrice));
  const start = last + (listPrice - last) * HOMING;
  const rise = 0.45 * shortage + (nation.isAtWar ? 0.08 : 0) + clampFinite(shock, -0.12, 0.3, 0);
  const price = start * (1 + rise) * (1 - Math.min(0.35, 0.18 * surplus));
  const held = clampFinite(price, definition.minPrice ?? 0.1, definition.maxPrice ?? 100);
  return roundTo(held, 2);
}
