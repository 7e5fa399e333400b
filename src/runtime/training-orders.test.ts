/*
 * Checks that the headcount leaves out foreign corps, and that automatic replacement queues the
 * fallen and logs what was really paid.
 */
import { expect, it } from 'vitest';
import type { GameState } from '../state/game-state';
import { game } from '../testing/game';
import { editGame } from './game-edit';
import { getMilitarySize, handleAutoReplenishLosses } from './training-orders';

it('counts everybody under arms, but no foreign corps', () => {
  const forces = {
    army: { militia: 3 },
    militaryQueue: [{ unitId: 'militia', count: 2 }, { unitId: 'militia' }],
    militaryCorps: [{ units: { militia: 10 } }, { units: { militia: 100 }, isAI: true }],
  };
  // The army has 3, the queue 2 and one more for the batch without a count, the player's corps 10;
  // the foreign 100 stay out.
  expect(getMilitarySize(forces as unknown as GameState)).toBe(16);
});

it('tells how many fallen are replaced, and for how much silver', () => {
  const store = game({
    autoRecruitEnabled: true,
    army: { militia: 5 },
    buildings: { barracks: 1 },
    resources: { silver: 5000, food: 5000, wood: 5000 },
  });
  handleAutoReplenishLosses(editGame(store), { militia: 3 });
  const { logs, resources, militaryQueue } = store.getState();
  expect(militaryQueue).toMatchObject([{ count: 3, isAutoReplenish: true }]);
  // The sum is read off the stock, so the log must agree with the payment.
  expect(logs[0]).toBe(`[自动补兵] 补充 3 个单位，花费 ${Math.round(5000 - (resources.silver ?? 0))} 银币`);
});
