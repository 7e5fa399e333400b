/*
 * Checks that a loop memory made right after a load sees what changes next, and that settling the
 * store hands out queued ideology effects.
 */
import { expect, it } from 'vitest';
import { ideologyEventBus } from '../ideology/event-bus';
import { game } from '../testing/game';
import { nation } from '../testing/nation';
import { getLoopMemory } from './current-memory';
import { playDay } from './play-day';

it('counts a war that ends on the first day after a load', () => {
  const store = game({ nations: [nation({ isAtWar: true, warStartDay: 3, warScore: 9 })] });
  // Called while the war still stands, so that the memory starts from it.
  getLoopMemory(store);
  store.setNations([nation()]);
  playDay(store);
  expect(store.getState().ideologyMilestones).toContain('war_result_dawn_tribe_3');
});

it('gives what ideologies have promised before the country is written down, and only once', () => {
  const store = game({ stability: 50 });
  // This call also registers the settle hook that applies the effect.
  getLoopMemory(store);
  ideologyEventBus.queueDirectEffect({ action: 'addStability', amount: 5 });
  expect(store.settle().stability).toBe(55);
  expect(store.settle().stability).toBe(55);
});
