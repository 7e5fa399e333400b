import type { ResourceId } from '../../content/records';
import { RESOURCE_IDS } from '../../content/resources';
import type { ResourceAmounts } from '../records';
import type { GoodsList } from './prices';

/** What no country can sell to another. */
const NOT_FOR_SALE: ReadonlySet<ResourceId> = new Set(['electricity', 'silver', 'maxPop', 'militaryCapacity']);
const STORED = RESOURCE_IDS.flatMap((id, at) => (NOT_FOR_SALE.has(id) ? [] : [{ id, at }]));

/**
 * A store of the stocks that are listed in the order of `RESOURCE_IDS`; whatever else lay in the old one stays as it is.
 */
export function createStore(stocks: GoodsList, before: Readonly<ResourceAmounts>): ResourceAmounts {
  const store: ResourceAmounts = {};
  for (const { id, at } of STORED) store[id] = stocks[at];
  for (const id of NOT_FOR_SALE) if (before[id] !== undefined) store[id] = before[id];
  return store;
}
