/*
 * Covers the tiers at their edges, single deeds, the daily fading and the monthly judgement of
 * vassal policies. Console and random mocks are undone after each test.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { nation } from '../../testing/nation';
import {
  applyReputationEvent,
  applyReputationRecovery,
  calculatePolicyReputationDrift,
  getReputationClass,
  getReputationTier,
} from './reputation';

afterEach(() => vi.restoreAllMocks());

it.each([
  [0, 'notorious', 'bad'],
  [20, 'notorious', 'bad'],
  [20.5, 'bad', 'bad'],
  [60, 'neutral', 'neutral'],
  [undefined, 'neutral', 'neutral'],
  [80, 'good', 'good'],
  [100, 'excellent', 'good'],
])('%s is %s', (value, tier, kind) => {
  expect(getReputationTier(value)).toBe(tier);
  expect(getReputationClass(value)).toBe(kind);
});

it('remembers deeds, within bounds', () => {
  // The change reports the full -15 although only 10 points were left to lose.
  expect(applyReputationEvent(10, 'breakPeaceTreaty', false)).toEqual({
    newReputation: 0,
    change: -15,
    description: '撕毁和平条约',
  });
  const warned = vi.spyOn(console, 'warn').mockImplementation(() => {});
  // Every plain object inherits this key, so it would be found if the lookup did not insist on own
  // properties.
  expect(applyReputationEvent(10, 'constructor', true)).toMatchObject({ newReputation: 10, change: 0 });
  expect(warned).toHaveBeenCalledOnce();
});

// The first two lie within 0.1 of neutral and stay put; the others move by 0.05.
it.each([
  [50.05, 50.05],
  [49.97, 49.97],
  [52, 51.95],
  [49.8, 49.85],
])('lets %f fade to %f', (before, after) => {
  expect(applyReputationRecovery(before)).toBeCloseTo(after);
});

it('suffers from harsh rule over vassals', () => {
  const harsh = nation({ vassalPolicy: { labor: 'exploitation', tradePolicy: 'looting', governance: 'direct_rule' } });
  const { change, breakdown } = calculatePolicyReputationDrift([harsh, harsh, nation()]);
  // Each harsh vassal costs 0.5 + 1 + 0.5, and the default nation adds nothing.
  expect(change).toBeCloseTo(-4);
  expect(breakdown).toHaveLength(6);
  expect(breakdown[1]).toEqual({ name: '曙光部落', effect: -1, policy: 'trade:looting' });
});
