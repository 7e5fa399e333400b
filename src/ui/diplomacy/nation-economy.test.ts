/*
 * Checks the economic side of a nation's detail: trait tags, trade needs, building counts and
 * tariffs. Every rule is called directly on small hand-made records, without a store. Many of
 * these are cast from partial objects, so they hold only the fields that the rule in question
 * reads.
 */
import { expect, it } from 'vitest';
import { nation } from '../../testing/nation';
import type { Nation, Organization, OverseasInvestment, Treaty } from '../../world/records';
import { describeTariffs, getTariffDiscount } from './bilateral-taxes';
import { summarizeBuildings } from './nation-buildings';
import { listTradeNeeds, type PriceRow } from './nation-market';
import { listTraitTags } from './nation-traits';

it('names what a nation is like, and its way of trading last', () => {
  // Only a value of exactly true counts, which rules out false and 1. The key toString guards
  // against finding a tag on the prototype of the table. The trading style stands first here to
  // show that its tag still comes last.
  const traits = { tradingStyle: 'merchant', militaryFocus: true, isolationist: false, warlike: 1, toString: true };
  expect(listTraitTags(traits).map(({ label }) => label)).toEqual(['注重军事', '商业至上']);
});

it('lists the three largest price differences of more than 15% each way', () => {
  const row = (name: string, difference: number) => ({ good: { name }, difference }) as PriceRow;
  // The 0.15 of c lies on the limit and doesn't count, and a, with 0.2, is the fourth of the
  // dearer goods and falls off.
  const rows = [
    row('a', 0.2),
    row('b', 0.9),
    row('c', 0.15),
    row('d', 0.5),
    row('e', 0.3),
    row('f', -0.2),
    row('g', -0.4),
  ];
  expect(listTradeNeeds(rows)).toEqual({ imports: ['b', 'd', 'e'], exports: ['g', 'f'] });
});

it("counts the player's buildings abroad among the foreign ones", () => {
  const investment = (buildingId: string, fields: Partial<OverseasInvestment> = {}) =>
    ({ targetNationId: 'dawn_tribe', status: 'operating', buildingId, count: 2, ...fields }) as OverseasInvestment;
  const partner = nation({ virtualBuildings: { farm: 5 }, virtualBuildingsForeign: { farm: 2 } });
  // Of the farms only the first investment counts, since the others are suspended or elsewhere.
  // That gives 5 - 2 = 3 local and 2 + 2 = 4 foreign. The lumber camp is known from its investment
  // alone and brings the group to 8.
  const groups = summarizeBuildings(partner, [
    investment('farm'),
    investment('farm', { status: 'suspended' }),
    investment('farm', { targetNationId: 'elsewhere' }),
    investment('lumber_camp', { count: 1 }),
  ]);
  expect(groups?.gather).toMatchObject({
    total: 8,
    foreign: 5,
    buildings: [
      { id: 'farm', local: 3, foreign: 4 },
      { id: 'lumber_camp', local: 0, foreign: 1 },
    ],
  });
  expect(summarizeBuildings(nation(), [])).toBeUndefined();
});

it.each<[Partial<Nation>, Partial<Organization>, number, string]>([
  [{}, {}, 0.3, 'ECONOMIC_BLOC'],
  [{}, { isActive: false }, 0, 'DEFAULT'],
  [{ treaties: [{ type: 'free_trade' } as Treaty] }, { isActive: false }, 1, 'TRADE_TREATY'],
  [{ treaties: [{ type: 'free_trade', endDay: 5 } as Treaty] }, {}, 0.3, 'ECONOMIC_BLOC'],
  [{ vassalOf: 'player', vassalType: 'vassal', vassalPolicy: { tradePolicy: 'looting' } }, {}, 1, 'VASSAL_EXCLUSIVE'],
  [
    { vassalOf: 'player', vassalType: 'vassal', vassalPolicy: { tradePolicy: 'monopoly' } },
    {},
    0.5,
    'VASSAL_PREFERENTIAL',
  ],
])('%o in a bloc %o is spared %f of the tariffs: %s', (fields, bloc, discount, source) => {
  const organization = { type: 'economic_bloc', founderId: 'player', members: ['player', 'dawn_tribe'], ...bloc };
  expect(getTariffDiscount(nation(fields), [organization as Organization], 9)).toEqual({ discount, source });
});

it('tells how high tariffs are on average', () => {
  // Goods with a tariff of zero count in the average: 0.3 over three goods gives 10%. An average
  // of zero and an empty table both read as a bare 0.
  const tariffs = [{ food: 0.1, wood: 0.3 }, { food: 0.3, wood: 0, iron: 0 }, { food: 0 }, {}];
  expect(tariffs.map(describeTariffs)).toEqual(['20%', '10%', '0', '0']);
});
