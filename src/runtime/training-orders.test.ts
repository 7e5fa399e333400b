import { expect, it } from 'vitest';
import type { GameState } from '../state/game-state';
import { getMilitarySize } from './training-orders';

it('counts everybody under arms, but no foreign corps', () => {
  const game = {
    army: { militia: 3 },
    militaryQueue: [{ unitId: 'militia', count: 2 }, { unitId: 'militia' }],
    militaryCorps: [{ units: { militia: 10 } }, { units: { militia: 100 }, isAI: true }],
  };
  expect(getMilitarySize(game as unknown as GameState)).toBe(16);
});
