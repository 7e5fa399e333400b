/*
 * Runs one execution against a prepared game and compares the state left behind.
 */
import { expect, it } from 'vitest';
import { game } from '../testing/game';
import { official } from '../testing/official';
import { createOfficialActions } from './officials';

// Approval and stability start at the bottom of their range, so a gain would show, while a further
// loss would be cut off at 0.
it('calms nobody by an execution, least of all a country in chaos', () => {
  const store = game({
    officials: [official({ wealth: 1000 })],
    popStructure: { official: 1, peasant: 50 },
    classApproval: { peasant: 0 },
    stability: 0,
    resources: { silver: 0 },
  });
  createOfficialActions(store).disposeExistingOfficial('off_1', 'execute');
  expect(store.getState()).toMatchObject({
    officials: [],
    popStructure: { official: 0, peasant: 51 },
    classApproval: { peasant: 0 },
    stability: 0,
    resources: { silver: 1000 },
  });
});
