import type { PerResource, ResourceId } from '../../content/records';
import { getResource, getResourceBasePrice, RESOURCE_IDS, RESOURCES } from '../../content/resources';

export const DEFAULT_MIN_PRICE = 0;

/** Goods with a market, science and culture among them; neither money nor a capacity. */
export const REAL_RESOURCES: readonly ResourceId[] = RESOURCE_IDS.filter(
  (id) => id !== 'silver' && getResource(id)?.type !== 'virtual',
);

const REAL: ReadonlySet<string> = new Set(REAL_RESOURCES);

export function isRealResource(id: string): boolean {
  return REAL.has(id);
}

export function isForeignTradeable(id: string): id is ResourceId {
  return isRealResource(id) && RESOURCES[id as ResourceId].allowForeignTrade !== false;
}

export function getResourceMarketPrice(id: string, market?: { prices?: PerResource }): number {
  if (id === 'silver') return 1;
  return market?.prices?.[id as ResourceId] ?? getResourceBasePrice(id);
}

/** What a bundle of goods is worth in silver. */
export function valueAtMarket(bundle: PerResource, market?: { prices?: PerResource }): number {
  let value = 0;
  for (const id in bundle) value += (bundle[id as ResourceId] ?? 0) * getResourceMarketPrice(id, market);
  return value;
}
