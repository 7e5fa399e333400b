import { expect, it } from 'vitest';
import { seedDice } from '../../testing/dice';
import { nation } from '../../testing/nation';
import { findKnownEpoch, findsWayToEpoch } from './epoch-progress';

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
