/*
 * Pins which amounts `createStore` takes from the listed stocks and which it keeps from the old
 * store.
 */
import { expect, it } from 'vitest';
import type { ResourceDefinition } from '../../content/records';
import { RESOURCE_IDS, RESOURCES } from '../../content/resources';
import { createStore } from './stores';

it('holds all goods that cross borders, and what else lay in the old store', () => {
  const traded = RESOURCE_IDS.flatMap((id, at) => {
    const { type, allowForeignTrade }: ResourceDefinition = RESOURCES[id];
    return type === undefined && allowForeignTrade !== false ? [[id, at + 1]] : [];
  });
  // Each good gets its own nonzero amount, so a stock read from the wrong position shows.
  const stocks = RESOURCE_IDS.map((_, at) => at + 1);
  // The old 99 food must give way to the listed stock while the 7 silver stays; `toEqual` passes
  // over goods that are undefined.
  expect(createStore(stocks, { food: 99, silver: 7 })).toEqual({ ...Object.fromEntries(traded), silver: 7 });
});
