/*
 * Calls the rules of ideology pairs as plain functions, with a hand-made set of rules and an empty
 * one. The empty set shows that the values pass through unchanged when no pair is active.
 */
import { describe, expect, it } from 'vitest';
import {
  getEpochRushFactor,
  getFreeBuildings,
  getResourceEchoes,
  holdLegitimacy,
  holdOrganization,
  holdStability,
} from './mechanics';

describe('special rules of pairs', () => {
  const none = { autoBuilds: [], resourceEchoes: [], crisisImmunities: [], epochRush: 0, ruleMods: [] };
  const rules = {
    ...none,
    autoBuilds: [{ buildingId: 'barracks' as const, intervalDays: 120 }],
    resourceEchoes: [
      { sourceResource: 'silver' as const, echoResource: 'culture' as const, ratio: 0.1 },
      { sourceResource: 'food' as const, echoResource: 'culture' as const, ratio: 0.1 },
    ],
    crisisImmunities: (['on_stability_crisis', 'legitimacy_crisis', 'class_rebellion'] as const).map((immuneTo) => ({
      immuneTo,
    })),
  };

  it('give a building on its day once it is known, and an echo of gains alone', () => {
    // Day 0 gives nothing although 0 is divisible by 120; the first barracks come on day 120.
    expect([0, 119, 120].map((day) => getFreeBuildings(rules, day, () => true))).toEqual([[], [], ['barracks']]);
    expect(getFreeBuildings(rules, 120, () => false)).toEqual([]);
    // A tenth of 50 silver makes 5 culture; the loss of 20 food is left out, not subtracted.
    expect(getResourceEchoes(rules, { silver: 50, food: -20 })).toEqual({ culture: 5 });
  });

  it('stop a crisis short', () => {
    // Stability and legitimacy are raised to their floors, while organization is lowered to its
    // ceiling.
    expect([holdStability(rules, 3), holdLegitimacy(rules, 3), holdOrganization(rules, 100)]).toEqual([26, 40, 99]);
    expect([holdStability(none, 3), holdLegitimacy(none, 3), holdOrganization(none, 100)]).toEqual([3, 3, 100]);
    // A rush of 0.9 is cut to 0.5, so the price never falls below half.
    expect([getEpochRushFactor(0.15), getEpochRushFactor(0.9), getEpochRushFactor()]).toEqual([0.85, 0.5, 1]);
  });
});
