/*
 * Follows temporary decrees through enactment, the question whether one may be enacted, expiry and
 * the sum of effects. Setup enacts without asking first, so each test picks its own day and
 * silver. State passes between the calls as plain records.
 */
import { expect, it } from 'vitest';
import type { ActiveTemporaryDecree } from './records';
import {
  canEnactTemporaryDecree,
  enactTemporaryDecree,
  expireTemporaryDecrees,
  sumTemporaryDecreeEffects,
} from './reform-decrees';

function enactAll(ids: string[], day: number) {
  let active: Record<string, ActiveTemporaryDecree> = {};
  let cooldowns: Record<string, number> = {};
  // Each enactment returns new records, so they are handed on to the next one; otherwise only the
  // last decree would remain.
  for (const id of ids) {
    const result = enactTemporaryDecree(id, active, cooldowns, day);
    if (!result.success) throw new Error(`${id} was refused`);
    active = result.newActiveDecrees;
    cooldowns = result.newCooldowns;
  }
  return { active, cooldowns };
}

it('lets a decree run, rest and be enacted again', () => {
  const { active, cooldowns } = enactAll(['emergencyGrain'], 100);
  const ask = (day: number, silver = 300) => {
    const { updatedDecrees } = expireTemporaryDecrees(active, day);
    return canEnactTemporaryDecree('emergencyGrain', updatedDecrees, cooldowns, day, silver).reason;
  };
  // Enacted on day 100, the decree runs until 130 (100 + 30) and rests until 310 (130 + 180).
  expect([120, 129, 130, 200, 309].map((day) => ask(day))).toEqual([
    '生效中，剩余 10 天',
    '生效中，剩余 1 天',
    '冷却中，剩余 180 天',
    '冷却中，剩余 110 天',
    '冷却中，剩余 1 天',
  ]);
  expect(ask(310)).toBeNull();
  expect(ask(310, 299)).toBe('需要 300 银');
});

it('refuses what it does not know', () => {
  // Plain objects inherit `constructor`, so a bare lookup in the table would find something.
  expect(canEnactTemporaryDecree('constructor').reason).toBe('未知法令');
  expect(enactTemporaryDecree('constructor')).toEqual({ success: false, cost: 0 });
});

it('adds up what runs together', () => {
  const { active } = enactAll(['forced_labor', 'tithe', 'emergencyGrain'], 0);
  const totals = sumTemporaryDecreeEffects(active);
  expect(totals.approval).toEqual({ peasant: -30, worker: -15, serf: -20, cleric: 15, merchant: -5 });
  expect(totals.categories?.gather).toBeCloseTo(0.5);
  expect(totals.stability).toBeCloseTo(-0.15);
  // The decrees themselves stay as they are.
  expect(enactAll(['tithe'], 0).active.tithe?.effects.approval).toEqual({ cleric: 15, peasant: -10, merchant: -5 });
});
