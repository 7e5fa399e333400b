import { describe, expect, it } from 'vitest';
import { seedDice } from '../../testing/dice';
import { nation } from '../../testing/nation';
import { advanceNationEpoch, findKnownEpoch, findsWayToEpoch } from './epoch-progress';

it('half the world shows the way where the player lags behind; strangers and the fallen count for nothing', () => {
  const met = (epoch: number) => nation({ epoch, foreignPower: { initializedAtTick: 1 } });
  const world = [met(5), met(5), met(4), met(2), nation({ epoch: 0 }), { ...met(0), isAnnexed: true }];
  expect([0, 4, 6].map((player) => findKnownEpoch(world, player))).toEqual([4, 4, 6]);
  expect(findKnownEpoch([], 3)).toBe(3);
});

it('a known era is followed within years, the next one found within decades, and no one runs away with them all', () => {
  seedDice();
  const countArrivals = (epoch: number, years: number) => {
    const turns = (years * 360) / 15;
    const spread = { knownEpoch: 4, days: 15 };
    return Array.from({ length: 200 }, () =>
      Array.from({ length: turns }).some(() => findsWayToEpoch(epoch, spread)),
    ).filter(Boolean).length;
  };
  expect(countArrivals(4, 10)).toBeGreaterThan(180);
  const pioneers = countArrivals(5, 10);
  expect(pioneers).toBeGreaterThan(20);
  expect(pioneers).toBeLessThan(100);
  expect(countArrivals(6, 10)).toBeLessThan(20);
});

describe('a new era', () => {
  const ready = { population: 1000, wealth: 2000, _scienceAccum: 400, _cultureAccum: 5 };

  it.each([
    ['before day 600', {}, 599, 0],
    ['on day 600', {}, 600, 1],
    ['on day 0, when nothing has to be waited for', {}, 0, 1],
    ['too soon after the last one', { _lastEpochUpgradeTick: 500 }, 1000, 0],
    ['without the knowledge', { _scienceAccum: 300 }, 600, 0],
    ['without the people', { population: 14 }, 600, 0],
    ['without the silver', { wealth: 499 }, 600, 0],
    ['as a rebel government', { isRebelNation: true }, 600, 0],
  ])('%s', (_, fields, tick, epoch) => {
    const host = nation({ ...ready, ...fields });
    advanceNationEpoch(host, [], tick);
    expect(host.epoch).toBe(epoch);
  });

  it('is paid for and announced, and calls for new buildings', () => {
    const host = nation(ready);
    const logs: string[] = [];
    advanceNationEpoch(host, logs, 600);
    expect(host).toMatchObject({ wealth: 1750, _scienceAccum: 64, _cultureAccum: 5, _needsBuildingReplan: true });
    expect(logs).toEqual(['🚀 曙光部落 迈入了新的时代：青铜时代！']);
  });

  it('is never left behind the last one', () => {
    const host = nation({ epoch: 9, population: 1e6, wealth: 1e9, _scienceAccum: 1e9, _cultureAccum: 1e9 });
    advanceNationEpoch(host, [], 5000);
    expect(host.epoch).toBe(9);
  });
});
