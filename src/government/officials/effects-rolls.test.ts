/*
 * Checks how officials' effects are rolled from their stats, rescaled when the stats change, and
 * burdened with drawbacks. Tests about chance either fix or seed the dice first, then look at many
 * rolls where one would prove little. The expected numbers follow from the strength curve and from
 * the value ranges in the templates.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { fixDice, seedDice } from '../../testing/dice';
import type { OfficialRawEffect } from '../records';
import { OFFICIAL_EFFECT_TEMPLATES } from './effect-templates';
import {
  getStatStrengthFactor,
  rescaleOfficialEffects,
  rollEffectsFromStats,
  rollOfficialTrait,
} from './effects-rolls';

// Spied functions are put back after each test, so that one test's replacements don't reach the
// next.
afterEach(() => vi.restoreAllMocks());

it.each([
  [0, 0.3],
  [45, 0.8],
  [60, 1],
  [80, 1.2],
  [100, 1.5],
])('a stat of %i has the strength %d', (stat, strength) => {
  expect(getStatStrengthFactor(stat)).toBeCloseTo(strength);
});

it('gives able officials the stronger effects, also where less is better', () => {
  // Walks through all templates, so a new one is covered as soon as it is added. Sizes are
  // compared without their sign, because some ranges lie below 0.
  for (const [effectKey, { type, valueRange }] of Object.entries(OFFICIAL_EFFECT_TEMPLATES)) {
    const raw: OfficialRawEffect = {
      effectKey,
      type,
      value: 0,
      sourcestat: 'military',
      strengthFactor: 1,
      baseRatio: 0.5,
    };
    const sizeAt = (military: number) =>
      Math.abs(rescaleOfficialEffects([raw], { military }).rawEffects[0]?.value ?? 0);
    expect(sizeAt(90), effectKey).toBeGreaterThan(sizeAt(10));
    expect(sizeAt(90), effectKey).toBeLessThanOrEqual(Math.max(...valueRange.map(Math.abs)));
  }
});

it('lets an official do first what he is best at', () => {
  seedDice();
  // The mean is 37.5, which would allow two effects, but maxEffects of 1 wins. Only the first roll
  // is left, and that one takes the highest stat.
  const stats = { prestige: 20, administrative: 20, military: 90, diplomacy: 20 };
  const first = Array.from({ length: 20 }, () => rollEffectsFromStats(stats, 3, { maxEffects: 1 }).rawEffects[0]);
  expect(new Set(first.map((effect) => effect?.sourcestat))).toEqual(new Set(['military']));
});

it('rolls no kind of effect twice and keeps to the number asked for', () => {
  seedDice();
  for (let i = 0; i < 300; i += 1) {
    const stats = { prestige: 100, administrative: 100, military: 100, diplomacy: 100 };
    const { rawEffects, effects } = rollEffectsFromStats(stats, 6, { minEffects: 3, maxEffects: 5 });
    expect(rawEffects).toHaveLength(5);
    expect(Object.keys(effects)).toHaveLength(5);
  }
});

it('keeps drawbacks when the stats grow, also where they lie on top of a rolled effect', () => {
  fixDice(0.5);
  const raw: OfficialRawEffect = {
    effectKey: 'research_speed',
    type: 'researchSpeed',
    value: 0.2,
    sourcestat: 'prestige',
    strengthFactor: 1,
    baseRatio: 0.5,
  };
  // The 0.15 is the rolled 0.2 with a drawback of 0.05 on top. Prestige 60 has strength 1, so the
  // new roll is 0.26, and 0.21 remains after the drawback.
  const present = { researchSpeed: 0.2 - 0.05, corruption: 0.04, approval: { peasant: -3 } };
  const { effects } = rescaleOfficialEffects([raw], { prestige: 60 }, present);
  expect(effects.corruption).toBe(0.04);
  expect(effects.approval).toEqual({ peasant: -3 });
  expect(effects.researchSpeed).toBeCloseTo(0.12 + 0.28 * 0.5 - 0.05);
});

it('makes the faults of the first era small ones', () => {
  seedDice();
  const faults = Array.from({ length: 500 }, () => rollOfficialTrait('peasant', 0));
  const grudges = faults.filter(({ type }) => type === 'approval').map(({ value }) => value);
  expect(new Set(grudges)).toEqual(new Set([-1, -2]));
  expect(faults.every(({ type, value }) => type === 'approval' || Math.abs(value) <= 0.1)).toBe(true);
});
