/*
 * Checks the event bus alone, without a game around it. One group registers a single made-up
 * ideology, emits events by hand and flushes the queues to see when a hook fires and what it
 * leaves behind. The table at the end feeds oversized effects straight to the resolver and checks
 * both the capped values and the log text made from them.
 */
import { describe, expect, it } from 'vitest';
import { describeIdeologyEffectResult, IdeologyEventBus, resolveIdeologyEventEffect } from './event-bus';
import type { EquippedIdeology, IdeologyOnEvent } from './records';

/**
 * The entry has only the fields that registration reads, hence the cast. It is returned too, so
 * that a test can register it again.
 */
function listen(...onEvents: IdeologyOnEvent[]) {
  const bus = new IdeologyEventBus();
  const entry = {
    id: 'idea',
    name: '理念',
    level: 1,
    effects: { levels: [{ onEvents }] },
  } as unknown as EquippedIdeology;
  bus.registerIdeologyEvents([entry]);
  return { bus, entry };
}

const reward: IdeologyOnEvent['effect'] = { action: 'addResource', resource: 'silver', amount: 50 };

describe('a hook', () => {
  it('rests for its days, and starts anew with every registration', () => {
    const { bus, entry } = listen({ event: 'on_build', effect: reward, cooldownDays: 60, maxTriggers: 2 });
    const fired = (day: number) => {
      bus.emit('on_build', {}, day);
      return bus.flushEffects().length;
    };
    // Day 59 is still within the 60 days after day 0, while day 60 is exactly far enough. By day
    // 200 the rest is over, but both triggers are spent.
    expect([0, 59, 60, 200].map(fired)).toEqual([1, 0, 1, 0]);
    bus.registerIdeologyEvents([entry]);
    expect(fired(201)).toBe(1);
  });

  it('answers only what it asks for', () => {
    const { bus } = listen({ event: 'on_starvation', effect: reward, condition: { severity: ['severe'], deaths: 12 } });
    bus.emit('on_starvation', { severity: 'minor', deaths: 12 });
    // A number must match exactly: 11 deaths do not meet a condition of 12, and neither would 13.
    bus.emit('on_starvation', { severity: 'severe', deaths: 11 });
    expect(bus.flushEffects()).toEqual([]);
    bus.emit('on_starvation', { severity: 'severe', deaths: 12 }, 7);
    expect(bus.flushEffects()).toEqual([{ ideologyId: 'idea', eventId: 'on_starvation', result: reward, tick: 7 }]);
    expect(bus.flushLogs()).toEqual(['🔮 [理念] 发生饥荒触发：获得银币奖励']);
    expect(bus.flushLogs()).toEqual([]);
  });
});

it.each([
  [{ action: 'addResource', resource: 'silver', amount: 5000 } as const, { amount: 1000 }, '获得银币奖励'],
  [{ action: 'addResource', resource: 'wood', amount: -300 } as const, { amount: -100 }, '获得木材奖励'],
  [{ action: 'addStability', amount: -50 } as const, { amount: -20 }, '稳定度 -20'],
  [
    { action: 'addBuff', buffId: 'b', name: '盛世', duration: 900, effects: {} } as const,
    { duration: 720 },
    '获得增益「盛世」(720天)',
  ],
  [
    { action: 'modifyBonus', bonusKey: 'production', amount: 0.8, durationDays: 1000 } as const,
    { amount: 0.5, duration: 720 },
    'production +50%',
  ],
])('holds %j to what one event may give', (effect, limited, text) => {
  // The described text comes from the limited result, so it shows 1000 days of a bonus as 720 and
  // 0.8 as +50%.
  const result = resolveIdeologyEventEffect(effect);
  expect(result).toMatchObject(limited);
  expect(result && describeIdeologyEffectResult(result)).toBe(text);
});
