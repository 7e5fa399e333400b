import { expect, it } from 'vitest';
import type { ForeignInvestment, OverseasInvestment } from '../../world/records';
import { groupAssets, groupForeignCapital } from './capital-groups';

it('sums up the businesses abroad by place, kind, owner and strategy', () => {
  const venture = (fields: object) =>
    ({
      id: 'a',
      buildingId: 'farm',
      targetNationId: 'x',
      ownerStratum: 'merchant',
      strategy: 'PROFIT_MAX',
      status: 'operating',
      investmentAmount: 100,
      operatingData: { profit: 10, retainedProfit: 6, repatriatedProfit: 4 },
      ...fields,
    }) as OverseasInvestment;
  const [first, ...others] = groupAssets(
    [
      venture({ count: 2 }),
      venture({ id: 'b' }),
      venture({ id: 'c', buildingId: 'mine' }),
      venture({ status: 'suspended' }),
    ],
    [],
  );
  expect(others).toHaveLength(1);
  expect(first).toMatchObject({ count: 3, capital: 200, repatriated: 8, tax: 12, nation: '未知国家', ids: ['a', 'b'] });
});

it('sums up foreign businesses by their owners', () => {
  const business = (fields: object) =>
    ({
      buildingId: 'farm',
      ownerNationId: 'x',
      status: 'operating',
      dailyProfit: 10,
      jobsProvided: 5,
      operatingData: { taxPaid: 1 },
      ...fields,
    }) as ForeignInvestment;
  const groups = groupForeignCapital(
    [
      business({}),
      business({ count: 3 }),
      business({ ownerNationId: 'y', dailyProfit: 50 }),
      business({ status: 'nationalized' }),
    ],
    [],
  );
  expect(groups.map(({ nationId, profit }) => [nationId, profit])).toEqual([
    ['y', 50],
    ['x', 20],
  ]);
  expect(groups[1]).toMatchObject({ count: 4, tax: 2, jobs: 10, buildings: [{ id: 'farm', count: 4 }] });
});
