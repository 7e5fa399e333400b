/*
 * Pins down the figures of treaties, era locks and class satisfaction with small worked cases.
 * Besides normal values it passes missing data, keys without a row and names that every object
 * inherits, because the lookups take plain strings.
 */
import { describe, expect, it } from 'vitest';
import {
  calculateAverageSatisfaction,
  calculateTreatySigningCost,
  getTreatyBreachPenalty,
  getTreatyDailyMaintenance,
  getTreatyDuration,
  isDiplomacyUnlocked,
} from './config';

describe('treaties', () => {
  it.each([
    ['free_trade', 6, 2190],
    ['free_trade', 3, 1095],
    ['military_alliance', 5, 6387],
    ['constructor', 5, 365],
  ])('%s signed in era %i lasts %i days', (type, era, days) => {
    // Free trade unlocks in era 4, so era 6 gives 1095 × 2 = 2190. The alliance has no unlock
    // among the treaties and counts from era 0: 1825 × 3.5, rounded down.
    expect(getTreatyDuration(type, era)).toBe(days);
  });

  it('costs a share of both countries, and something in any case', () => {
    // The shared wealth is 60,000 + 20,000 = 80,000, of which 8% is 6400. With no wealth the
    // minimum of era 3 applies.
    expect(calculateTreatySigningCost('trade_agreement', 100_000, 50_000, 3)).toBe(6400);
    expect(calculateTreatySigningCost('trade_agreement', 0, 0, 3)).toBe(2000);
    expect(calculateTreatySigningCost('military_alliance', 100_000, 50_000, 3)).toBe(0);
    // The share is 1,400,000 × 0.00004 = 56, on top of the base of 300.
    expect(getTreatyDailyMaintenance('open_market', 1_000_000, 2_000_000)).toBe(356);
    expect(getTreatyDailyMaintenance('open_market')).toBe(300);
    expect(getTreatyDailyMaintenance('peace_treaty', 1e9, 1e9)).toBe(0);
  });

  it('is dearer to break in later eras', () => {
    expect([3, 5, 6].map((era) => getTreatyBreachPenalty(era).relationPenalty)).toEqual([20, 35, 50]);
  });
});

it.each([
  ['sovereignty', 'vassal', 3, true],
  ['sovereignty', 'vassal', 2, false],
  ['sovereignty', 'colony', 9, false],
  ['treaties', 'constructor', 9, false],
  ['toString', 'name', 9, false],
])('unlocks %s.%s in era %i: %s', (group, key, era, unlocked) => {
  expect(isDiplomacyUnlocked(group, key, era)).toBe(unlocked);
});

it('weighs the satisfaction of the classes by their influence', () => {
  const structure = {
    elites: { ratio: 0.1, satisfaction: 80 },
    commoners: { ratio: 0.6, satisfaction: 40 },
    underclass: { ratio: 0.3, satisfaction: 20 },
  };
  // No influence is given, so the default weights apply: 32 + 14 + 5 = 51. The ratios play no
  // part.
  expect(calculateAverageSatisfaction(structure)).toBeCloseTo(51);
  expect(calculateAverageSatisfaction(null)).toBe(50);
});
