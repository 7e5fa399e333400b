import { describe, expect, it } from 'vitest';
import { nation } from '../testing/nation';
import type { Nation } from './records';
import {
  calculateAIGiftAmount,
  calculateGiftCost,
  calculateWarReparation,
  createInstallmentPlan,
  estimateEnemyWealth,
  isNationVisible,
  isUndiscoveredCandidate,
} from './visibility';

describe('which nations the player sees', () => {
  it.each<[string, Partial<Nation>, number, boolean, boolean]>([
    ['before its time', { appearEpoch: 2 }, 1, false, false],
    ['after its time, even as a vassal', { expireEpoch: 4, vassalOf: 'player' }, 5, false, false],
    ['a vassal not yet met', { discovered: false, vassalOf: 'player' }, 3, true, false],
    ['met, but hidden', { visible: false }, 3, false, false],
    ['not yet met', { discovered: false }, 3, false, true],
    ['annexed', { isAnnexed: true, discovered: false }, 3, false, false],
    ['dead and never met', { population: 0, discovered: false }, 3, false, false],
  ])('%s', (_, fields, epoch, visible, candidate) => {
    expect(isNationVisible(nation(fields), epoch)).toBe(visible);
    expect(isUndiscoveredCandidate(nation(fields), epoch)).toBe(candidate);
  });
});

describe('the money of diplomacy', () => {
  it('sizes gifts by the poorer side, within bounds', () => {
    expect([
      calculateAIGiftAmount(20_000),
      calculateAIGiftAmount(20_000, 0),
      calculateAIGiftAmount(20_000, 1000),
    ]).toEqual([400, 400, 30]);
    expect([calculateGiftCost(0, 5000), calculateGiftCost(1e6, 2e6), calculateGiftCost(2e7, 2e7)]).toEqual([
      100, 50_000, 500_000,
    ]);
  });

  it.each([
    ['nothing at all', [0, 0, 0, 0], [600, 400, 200]],
    ['a lead of 100', [100, 0, 0, 0], [12_000, 8000, 5000]],
    ['a lead beyond the means', [1000, 0, 0, 0], [50_000, 50_000, 50_000]],
    ['a rich loser', [-100, 10, 50, 1_000_000], [180_000, 120_000, 60_000]],
  ] as const)('demands reparations for %s', (_, [score, losses, days, wealth], [high, standard, low]) => {
    expect(calculateWarReparation(score, losses, days, wealth)).toEqual({ high, standard, low });
  });

  it('spreads a sum over instalments', () => {
    expect(createInstallmentPlan(1000)).toEqual({ totalAmount: 3500, dailyAmount: 4, durationDays: 1095 });
    expect(estimateEnemyWealth({})).toBe(50_000);
  });
});
