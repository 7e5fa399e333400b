/*
 * Builds a nation from a few overriding fields for each row of a table and asks both visibility
 * rules about it at the row's epoch, so that the two are held against the same case.
 */
import { expect, it } from 'vitest';
import { nation } from '../testing/nation';
import type { Nation } from './records';
import { isNationVisible, isUndiscoveredCandidate } from './visibility';

// After the epoch come the answers expected of isNationVisible and isUndiscoveredCandidate, in
// that order.
it.each<[string, Partial<Nation>, number, boolean, boolean]>([
  ['before its time', { appearEpoch: 2 }, 1, false, false],
  ['after its time, even as a vassal', { expireEpoch: 4, vassalOf: 'player' }, 5, false, false],
  ['a vassal not yet met', { discovered: false, vassalOf: 'player' }, 3, true, false],
  ['met, but hidden', { visible: false }, 3, false, false],
  ['not yet met', { discovered: false }, 3, false, true],
  ['annexed', { isAnnexed: true, discovered: false }, 3, false, false],
  ['dead and never met', { population: 0, discovered: false }, 3, false, false],
])('tells whether the player sees a nation: %s', (_, fields, epoch, visible, candidate) => {
  expect(isNationVisible(nation(fields), epoch)).toBe(visible);
  expect(isUndiscoveredCandidate(nation(fields), epoch)).toBe(candidate);
});
