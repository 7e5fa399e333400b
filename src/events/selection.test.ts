/*
 * Checks the drawing of events with the dice held at known values, so that each pick can be
 * foretold. One test covers which events can come up and how the dice map onto them, the other how
 * a drawn event gets bound to a visible nation. Spies are restored after each test, so a fixed
 * roll doesn't leak into the next.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { fixDice } from '../testing/dice';
import { nation } from '../testing/nation';
import type { EventContext, GameEvent } from './records';
import { bindRandomNation, pickEventFromPool } from './selection';

afterEach(() => vi.restoreAllMocks());

const event = (id: string, fields: Partial<GameEvent> = {}): GameEvent => ({
  id,
  name: id,
  icon: '',
  description: '',
  options: [],
  ...fields,
});

describe('a draw', () => {
  const country = { population: 10, epoch: 1, resources: {} } as unknown as EventContext;

  it('gives each event that may come up the same chance', () => {
    // "late" needs epoch 2 while the country is in epoch 1, so three events share the dice: 0.34 ×
    // 3 = 1.02 lands on the second, "b".
    const pool = [event('a'), event('late', { triggerConditions: { minEpoch: 2 } }), event('b'), event('c')];
    const drawn = [0, 0.34, 0.99].map((dice) => {
      fixDice(dice);
      return pickEventFromPool(country, pool)?.id;
    });
    expect(drawn).toEqual(['a', 'b', 'c']);
    expect(pickEventFromPool(country, pool.slice(1, 2))).toBeNull();
  });

  it('settles the nation that the event speaks of', () => {
    fixDice(0);
    const nations = [nation({ id: 'unmet', discovered: false }), nation({ id: 'rome', name: '罗马' })];
    const border = event('border', {
      options: [
        {
          id: 'threaten',
          text: '威胁',
          effects: { nationRelation: { random: -10, rome: 3, all: 5 }, triggerPeace: 'hostile' },
          randomEffects: [{ chance: 0.5, effects: { triggerWar: 'random', nationWealth: { random: -200 } } }],
        },
      ],
    });
    // Kept to prove that binding leaves the pool's own event as it was.
    const before = structuredClone(border);
    const bound = pickEventFromPool({ ...country, nations }, [border]);
    expect(bound).toMatchObject({
      _resolvedRandomNation: { id: 'rome', name: '罗马' },
      options: [
        {
          effects: { nationRelation: { rome: -10, all: 5 }, triggerPeace: 'hostile' },
          randomEffects: [{ effects: { triggerWar: 'rome', nationWealth: { rome: -200 } } }],
        },
      ],
    });
    // toMatchObject lets extra keys pass, so the absence of "random" needs its own check.
    expect(bound?.options[0]?.effects.nationRelation).not.toHaveProperty('random');
    expect(border).toEqual(before);
    expect(bindRandomNation(border, nations.slice(0, 1), 1)).toBe(border);
  });
});
