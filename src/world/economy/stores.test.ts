import { expect, it } from 'vitest';
import type { ResourceDefinition, ResourceId } from '../../content/records';
import { RESOURCE_IDS, RESOURCES } from '../../content/resources';
import { createStore, listStocks } from './stores';

it('writes and reads all goods that cross borders, each in its place in the table', () => {
  const crossesBorders = (id: ResourceId): boolean => {
    const { type, allowForeignTrade }: ResourceDefinition = RESOURCES[id];
    return type === undefined && allowForeignTrade !== false;
  };
  const stocks = RESOURCE_IDS.map((id, at) => (crossesBorders(id) ? at + 1 : 0));
  const store = createStore(stocks, { silver: 7 });
  const traded = RESOURCE_IDS.flatMap((id, at) => (crossesBorders(id) ? [[id, at + 1]] : []));
  expect(store).toEqual({ ...Object.fromEntries(traded), silver: 7 });
  expect(listStocks(store)).toEqual(stocks);
});
