/*
 * Checks each gate that a nation must pass to enter the next era, then the price it pays and the
 * flags and log line that follow. The cases start from one nation that meets the needs and spoil a
 * single condition at a time.
 */
import { describe, expect, it } from 'vitest';
import { nation } from '../../testing/nation';
import { advanceNationEpoch } from './epoch-progress';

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

  // The price shows in the differences: 2000 − 1750 is 250 silver and 400 − 64 is 336 science.
  // Surplus knowledge is kept.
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
