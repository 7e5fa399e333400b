/*
 * Checks the governors' daily figures and chance events against sums worked out by hand, with the
 * dice fixed so that each outcome is known.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { fixDice } from '../../testing/dice';
import { nation } from '../../testing/nation';
import type { GovernorMandate } from '../records';
import { calculateGovernorEffects, GOVERNOR_MANDATES, type GovernorOfficial, rollGovernorEvent } from './governors';

// 0.5 lies above the 0.02 that an event needs, so none occurs unless a test sets the dice lower.
beforeEach(() => fixDice(0.5));
afterEach(() => vi.restoreAllMocks());

const merchantPrince: GovernorOfficial = {
  id: 'off_1',
  name: '范蠡',
  sourceStratum: 'capitalist',
  stats: { prestige: 60, administrative: 70, military: 40, diplomacy: 50 },
  loyalty: 30,
};

const ruled = (mandate: GovernorMandate) =>
  nation({ gdp: 100_000, vassalPolicy: { controlMeasures: { governor: { mandate } } } });

it('squeezes a vassal under one mandate and calms it under another', () => {
  // Administrative 70 counts as 105 here and its bonus stops at 2, so tribute is 3 * 1.5 * 1.3 =
  // 5.85. Of the 601.5 silver, 600 comes from prestige 60.
  const exploit = calculateGovernorEffects(merchantPrince, ruled('exploit'));
  expect(exploit.independenceReduction).toBeCloseTo(0.06);
  expect(exploit.tributeModifier).toBeCloseTo(5.85);
  expect(exploit).toMatchObject({ stabilityBonus: 2, unrestSuppression: 1.9, corruptionRate: 0, dailyCost: 601.5 });
  expect(exploit.eliteSatisfactionBonus).toBeCloseTo(0.3);

  // Now the military skill has the focus: 40 * 1.5 * 0.05 = 3, and tribute is 2.4 * 0.8 * 1.3 =
  // 2.496.
  const pacify = calculateGovernorEffects(merchantPrince, ruled('pacify'));
  expect(pacify.independenceReduction).toBeCloseTo(0.18);
  expect(pacify.tributeModifier).toBeCloseTo(2.496);
  expect(pacify).toMatchObject({ stabilityBonus: 3, unrestSuppression: 3 });
});

it('finds the inept and disloyal corrupt, and an empty post useless', () => {
  const rogue = { stats: { prestige: 50, administrative: 0, military: 0, diplomacy: 50 }, loyalty: 0 };
  // 0.05 to begin with, plus 40 missing points of loyalty at 0.002 each, makes 0.13.
  expect(calculateGovernorEffects(rogue, ruled('pacify')).corruptionRate).toBeCloseTo(0.13);
  expect(calculateGovernorEffects(null, nation())).toMatchObject({
    hasGovernor: false,
    tributeModifier: 1,
    warnings: ['no_governor_assigned'],
  });
});

// The pairs of 61 and 60 pin the bound as exclusive.
it.each<[GovernorMandate, GovernorOfficial, object | null]>([
  ['exploit', { administrative: 61 }, { silver: 50 }],
  ['exploit', { administrative: 60 }, { unrest: 5 }],
  ['pacify', { military: 61 }, { independence: -5 }],
  ['pacify', { military: 60 }, null],
  ['develop', { administrative: 99, military: 99 }, null],
])('%s by %o may bring %o', (mandate, official, effect) => {
  expect(rollGovernorEvent(official, GOVERNOR_MANDATES[mandate])).toBeNull();
  fixDice(0.01);
  expect(rollGovernorEvent(official, GOVERNOR_MANDATES[mandate])?.effect ?? null).toEqual(effect);
});
