/*
 * Checks what the player is told of wars between other nations: which ones are listed and from
 * whose side, how long they have lasted, how well they are supplied and which corps fight in them.
 */
import { expect, it } from 'vitest';
import { nation } from '../../testing/nation';
import type { Corps, ForeignWarRecord } from '../../war/records';
import { countWarDays, estimateSupply, listForeignWars, listWarCorps } from './foreign-wars';

it('tells a war that only the enemy has recorded from the other side', () => {
  const record: ForeignWarRecord = {
    isAtWar: true,
    warStartDay: 3,
    warScore: 40,
    linePosition: 30,
    warScoreBreakdown: { checkpoint: 10, bonus: 20, occupation: 10 },
    nationEffStr: 7,
    enemyEffStr: 9,
  };
  // `gone` is not among the nations, `hidden` is undiscovered and `ended` is over, so none of the
  // three may be listed.
  const one = nation({
    id: 'a',
    foreignWars: { gone: { isAtWar: true }, hidden: { isAtWar: true }, ended: { isAtWar: false } },
  });
  const others = [
    nation({ id: 'b', foreignWars: { a: record } }),
    nation({ id: 'hidden', discovered: false }),
    nation({ id: 'ended' }),
  ];
  const wars = listForeignWars(one, [one, ...others], 3);
  expect(wars.map(({ enemy }) => enemy.id)).toEqual(['b']);
  // Seen from the other side the scores change sign, the line is mirrored (100 - 30 = 70) and the
  // strengths swap; the start day stays.
  expect(wars[0]?.record).toMatchObject({
    warStartDay: 3,
    warScore: -40,
    linePosition: 70,
    warScoreBreakdown: { checkpoint: -10, bonus: -20, occupation: -10 },
    nationEffStr: 9,
    enemyEffStr: 7,
  });
});

it('takes a start on day 0 for an unknown one', () => {
  // Taken literally, a start on day 0 would give 90 days.
  expect([countWarDays(0, 90), countWarDays(undefined, 90), countWarDays(50, 90)]).toEqual([0, 0, 40]);
});

it('estimates how long the stock feeds a war', () => {
  const supply = (stock: number) =>
    estimateSupply(nation({ population: 1000, wealth: 10_000, military: { stockpile: { food: stock } } }));
  // A day costs 1000 * 0.005 + 10,000 * 0.0003 = 8. The stock lasts 2800 / 8 = 350 days of the 400
  // that count as full, hence 0.875.
  expect(supply(2800)).toMatchObject({ supplyRate: 0.875, label: '充裕', dailyCost: 8 });
  expect(supply(0)).toMatchObject({ supplyRate: 0, label: '崩溃' });
});

it('counts the corps sent to a war, or all while none is', () => {
  const corps = (id: string, units: number, fields: Partial<Corps> = {}) =>
    ({ id, units: { militia: units }, isAI: true, nationId: 'a', ...fields }) as Corps;
  // `empty` has no units and `theirs` belongs to another nation, so both are left out whichever
  // ids are asked for.
  const all = [corps('x', 5), corps('y', 3), corps('empty', 0), corps('theirs', 4, { nationId: 'b' })];
  const list = (ids?: string[]) => listWarCorps(all, 'a', ids).map(({ id }) => id);
  expect([list(), list([]), list(['y'])]).toEqual([['x', 'y'], ['x', 'y'], ['y']]);
});
