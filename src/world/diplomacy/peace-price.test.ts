/*
 * Checks reparation levels and the wealth estimate behind them at their floors and caps.
 */
import { expect, it } from 'vitest';
import { calculateWarReparation, estimateEnemyWealth } from './peace-price';

// For the rich loser the sign of the score is dropped: 12,000 + 800 + 1250 = 14,050 earned, less
// than 18% of a million, so 180,000 wins.
it.each([
  ['nothing at all', [0, 0, 0, 0], [600, 400, 200]],
  ['a lead of 100', [100, 0, 0, 0], [12_000, 8000, 5000]],
  ['a lead beyond the means', [1000, 0, 0, 0], [50_000, 50_000, 50_000]],
  ['a rich loser', [-100, 10, 50, 1_000_000], [180_000, 120_000, 60_000]],
] as const)('demands reparations for %s', (_, [score, losses, days, wealth], [high, standard, low]) => {
  expect(calculateWarReparation(score, losses, days, wealth)).toEqual({ high, standard, low });
});

it('takes every enemy for somewhat rich', () => {
  expect([{}, { wealth: 60_000 }, { wealth: 100, wealthTemplate: 300_001 }].map(estimateEnemyWealth)).toEqual([
    50_000, 60_000, 150_000,
  ]);
});
