/*
 * Checks how buildings are shared out over levels and that clearing forgets the day's answers.
 */
import { expect, it } from 'vitest';
import { clearTickCaches, getBuildingLevelCounts } from './tick-cache';

it('gives buildings that are left to the highest levels, and counts anew when a day is repeated', () => {
  // Of 5 farms, 4 fill level 2, leaving 1 of the 3 recorded for level 1 and none for level 0.
  expect(getBuildingLevelCounts(1, 'farm', { farm: { 2: 4, 1: 3 } }, 5).fullLevelCounts).toEqual({ 2: 4, 1: 1, 0: 0 });
  clearTickCaches();
  // Same day, kind and count as before, so without the clearing the stored answer would come back.
  expect(getBuildingLevelCounts(1, 'farm', { farm: { 1: 2 } }, 5).fullLevelCounts).toMatchObject({ 1: 2, 0: 3 });
});
