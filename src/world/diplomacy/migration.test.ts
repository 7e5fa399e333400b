/*
 * Checks how people move between nations and the player's land, from the flow of a single cause to
 * a whole month. The month cases go through migrate, whose result carries head counts, signed
 * changes by stratum and events; formatMigrationLogs turns those events into text.
 */
import { describe, expect, it } from 'vitest';
import { nation } from '../../testing/nation';
import type { Nation } from '../records';
import {
  applyStratumPopulationDeltas,
  calculateMigrationFlow,
  formatMigrationLogs,
  type MigrationMonth,
  processMonthlyMigration,
} from './migration';

const atWarWithRome: Partial<Nation> = {
  population: 10_000,
  wealth: 100_000,
  foreignWars: { rome: { isAtWar: true } },
};

function migrate(nations: Nation[], fields: Partial<MigrationMonth> = {}) {
  // The fields come last so that a case can override the defaults; era 4 lies past the thresholds
  // tested below for refugees and workers.
  return processMonthlyMigration({
    nations,
    epoch: 4,
    playerPopulation: 1000,
    playerResources: { silver: 1000 },
    daysElapsed: 30,
    ...fields,
  });
}

const sum = (counts: object): number =>
  Object.values(counts).reduce((total: number, count: number) => total + count, 0);

it('shares refugees out, the rest to the peasants', () => {
  // The other four strata take 29, and peasants get the remaining 21, so rounding loses nobody.
  expect(calculateMigrationFlow('war_refugees', { population: 10_000 }, 0.5)).toEqual({
    totalMigrants: 50,
    byStratum: { peasant: 21, worker: 15, artisan: 7, merchant: 5, capitalist: 2 },
  });
  // A name that plain objects inherit must count as an unknown cause.
  expect(calculateMigrationFlow('toString', { population: 10_000 })).toEqual({ totalMigrants: 0, byStratum: {} });
});

describe('immigration', () => {
  const poor: Partial<Nation> = { population: 10_000, wealth: 1000 };
  const rich = { playerResources: { silver: 1_000_000 } };

  // In the vassal row the later spread lowers wealth to 1000 but keeps the war; 50 instead of 90
  // shows that the 40 workers stay away.
  it.each<[string, Partial<Nation>, Partial<MigrationMonth>, number]>([
    ['no refugees in era 1', atWarWithRome, { epoch: 1 }, 0],
    ['refugees from era 2 on', atWarWithRome, { epoch: 2 }, 50],
    ['no workers in era 2', poor, { ...rich, epoch: 2 }, 0],
    ['workers from a poor nation from era 3 on', poor, { ...rich, epoch: 3 }, 40],
    ['no workers from an enemy', { ...poor, isAtWar: true }, rich, 0],
    ['no workers from a vassal, but its refugees', { ...atWarWithRome, ...poor, vassalOf: 'player' }, rich, 50],
    ['nobody from an unknown nation', { ...poor, discovered: false }, rich, 0],
    [
      'oppressed elites',
      {
        population: 10_000,
        wealth: 100_000,
        socialStructure: { elites: { ratio: 1, satisfaction: 39 } } as Nation['socialStructure'],
      },
      {},
      9,
    ],
  ])('%s', (_, fields, month, count) => {
    const { immigrantsIn, byStratum } = migrate([nation(fields)], month);
    expect(immigrantsIn).toBe(count);
    expect(sum(byStratum)).toBe(count);
  });

  it('stops at the room that is left', () => {
    // Room for 12.5 of 50 quarters each share and rounds down: 21 becomes 5, 15 becomes 3, 7 and 5
    // become 1, and 2 drops out, so 10 arrive.
    const quarter = migrate([nation(atWarWithRome)], { maxPop: 1012.5 });
    expect(quarter.byStratum).toEqual({ peasant: 5, worker: 3, artisan: 1, merchant: 1 });
    const full = migrate([nation(atWarWithRome)], { maxPop: 900 });
    expect(full.immigrantsIn).toBe(0);
    expect(formatMigrationLogs(full.events)).toEqual(['🚧 人口已达上限，边境暂时关闭']);
  });
});

it('tells of each country from which people came', () => {
  const neighbours = ['甲', '乙'].map((name, at) =>
    nation({ id: name, name, ...atWarWithRome, population: 5000 * (at + 1) }),
  );
  expect(formatMigrationLogs(migrate(neighbours).events)).toEqual([
    '📥 战争难民：25人从甲移入',
    '📥 战争难民：50人从乙移入',
  ]);
});

it('sends the first discontented stratum abroad', () => {
  // Peasants are less content here, yet merchants alone leave, shown as a negative count.
  const month = migrate([], { playerPopulation: 10_000, classApproval: { merchant: 20, peasant: 10 } });
  expect(month).toMatchObject({ emigrantsOut: 2, byStratum: { merchant: -2 } });
  const [line] = formatMigrationLogs(month.events);
  expect(line).toBe('📤 政治流亡：2名商人人口移居海外');
  expect(migrate([], { playerPopulation: 10_000, classApproval: { merchant: 0 } }).emigrantsOut).toBe(10);
});

it('moves people in and out of strata by whole heads', () => {
  const before = { peasant: 3, worker: 10, merchant: 4 };
  // Losses stop at 0, a fraction of a head moves nobody, a missing stratum starts from 0, and NaN
  // changes nothing.
  const after = applyStratumPopulationDeltas(before, { peasant: -5, worker: 0.7, scribe: 2, merchant: Number.NaN });
  expect(after).toEqual({ peasant: 0, worker: 10, merchant: 4, scribe: 2 });
  expect(before.peasant).toBe(3);
});
