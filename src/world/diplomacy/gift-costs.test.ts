/*
 * Checks gift sizes: a receiver wealth of 0 is ignored instead of counting as the poorer side,
 * while 1000 yields 20, raised to 30.
 */
import { expect, it } from 'vitest';
import { calculateAIGiftAmount, calculateGiftCost } from './gift-costs';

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
