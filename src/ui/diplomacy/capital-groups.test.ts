/*
 * Checks how investment records are folded into groups and totals, with sums small enough to redo
 * by hand. Each test takes records from a helper with defaults and overrides just the fields that
 * matter to it. No nation records are passed in, so groups are known by their ids alone.
 */
import { expect, it } from 'vitest';
import { BUILDING_UPGRADES } from '../../content/building-upgrades';
import type { ForeignInvestment, OverseasInvestment } from '../../world/records';
import { groupAssets, groupForeignCapital, groupVentures, sumProfitTax } from './capital-groups';

const venture = (fields: object = {}) =>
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

it('sums up the businesses abroad by place, kind, owner and strategy', () => {
  // The first two records fall into one group, the third into its own, and the suspended one into
  // none.
  const [first, ...others] = groupAssets(
    [
      venture({ count: 2 }),
      venture({ operatingData: { profit: 20 } }),
      venture({ upgradeLevel: 1, strategy: 'MARKET_DUMPING' }),
      venture({ status: 'suspended' }),
    ],
    [],
  );
  expect(others.map(({ marks }) => marks)).toEqual([['市场倾销', BUILDING_UPGRADES.farm?.[0]?.name]]);
  // Amounts are per record, not per business: capital is 100 + 100 although the count is 2 + 1.
  // The second record has no `repatriatedProfit`, so its whole profit counts as brought home: 4 +
  // 20 = 24.
  expect(first).toMatchObject({ count: 3, capital: 200, profit: 30, repatriated: 24, tax: 6, owner: '商人' });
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
      business({ buildingId: 'mine', dailyProfit: 30 }),
      business({ ownerNationId: 'y', dailyProfit: 90 }),
      business({ status: 'nationalized' }),
    ],
    [],
  );
  // Nation x earns 10 + 10 + 30 = 50, so y comes first; the nationalized business adds nothing.
  expect(groups.map(({ nationId, profit }) => [nationId, profit])).toEqual([
    ['y', 90],
    ['x', 50],
  ]);
  // The mine with 30 stands before the farms with 20. `dailyProfit` is not multiplied by `count`,
  // or the farms would show 40.
  expect(groups[1]).toMatchObject({
    count: 5,
    tax: 3,
    buildings: [{ id: 'mine' }, { id: 'farm', count: 4, profit: 20, jobs: 10 }],
  });
});

it('shows the ventures in a nation by building, and what its taxes leave of them', () => {
  const groups = groupVentures(
    [venture(), venture({ strategy: 'MARKET_DUMPING', count: 2 }), venture({ targetNationId: 'y' })],
    'x',
  );
  expect(groups).toMatchObject([{ buildingId: 'farm', count: 3, profit: 20, capital: 200 }]);
  // No record carries `effectiveTaxRate`, so the rate is worked out: 12 withheld of a profit of
  // 20.
  expect(sumProfitTax(groups[0]?.ventures ?? [])).toEqual({ rate: 0.6, withheld: 12, repatriated: 8 });
  expect(sumProfitTax([venture({ operatingData: { profit: 5 } })])).toBeUndefined();
});
