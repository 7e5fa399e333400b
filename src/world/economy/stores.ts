import type { ResourceId } from '../../content/records';
import { RESOURCE_IDS } from '../../content/resources';
import type { ResourceAmounts } from '../records';
import { type GoodsList, getResourceIndex, listGoods } from './prices';

/** What no country can sell to another. */
const NOT_FOR_SALE: ReadonlySet<ResourceId> = new Set(['electricity', 'silver', 'maxPop', 'militaryCapacity']);
const STORED = RESOURCE_IDS.flatMap((id, at) => (NOT_FOR_SALE.has(id) ? [] : [{ id, at }]));
/** A store that gets its entries one by one takes twice the time and room, and so does every reader of unlike ones. */
const EMPTY: Readonly<ResourceAmounts> = {
  ...Object.fromEntries([...STORED.map(({ id }) => id), ...NOT_FOR_SALE].map((id) => [id, 0.5])),
};

/** What lies in a store, in the order of `RESOURCE_IDS`. Asking it for one good after another takes ten times as long. */
export function listStocks(store: Readonly<ResourceAmounts>): GoodsList {
  const stocks = listGoods(0);
  let next = 0;
  for (const id in store) {
    // Most stores are in that order themselves.
    const index = id === RESOURCE_IDS[next] ? next : getResourceIndex(id);
    if (index >= 0) stocks[index] = store[id as ResourceId] ?? 0;
    next = index + 1;
  }
  return stocks;
}

/**
 * A store of the stocks that are listed in the order of `RESOURCE_IDS`; whatever else lay in the old one stays as it is.
 * All stores name all goods: one that the nation has never had is undefined.
 */
export function createStore(stocks: GoodsList, before: Readonly<ResourceAmounts>): ResourceAmounts {
  const store = { ...EMPTY };
  for (const { id, at } of STORED) store[id] = stocks[at];
  for (const id of NOT_FOR_SALE) store[id] = before[id];
  return store;
}
