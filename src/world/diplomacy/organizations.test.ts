/*
 * Pins down the rules of organizations: size by era, founding, shared bonuses, break-up, leaving
 * terms, monthly fees and the lines shown to the player. Most cases start from a founder "a"
 * joined by the player and override only the fields they are about.
 */
import { describe, expect, it } from 'vitest';
import { nation } from '../../testing/nation';
import { organization } from '../../testing/organization';
import type { Organization } from '../records';
import {
  createOrganization,
  findSharedOrganization,
  getMaxOrganizationMembers,
  getOrganizationEffectLines,
  getOrganizationLeaveTerms,
  getSharedOrganizationBonus,
  processOrganizationFees,
  shouldDisbandOrganization,
} from './organizations';

const ofTwo = (fields: Partial<Organization> = {}): Organization =>
  organization({ founderId: 'a', members: ['a', 'player'], ...fields });

// Era 9 isn't listed, so the 15 of era 8 holds; a bloc in era 3 already gets the 6 of its first
// era, 5. "constructor" exists on every plain object, and only the own-property check turns it
// into an unknown type with the default of 6.
it.each([
  ['military_alliance', 2, 4],
  ['military_alliance', 9, 15],
  ['economic_bloc', 3, 6],
  ['economic_bloc', 7, 15],
  ['constructor', 5, 6],
])('%s holds in era %i at most %i members', (type, era, members) => {
  expect(getMaxOrganizationMembers(type, era)).toBe(members);
});

it('is founded from its era on', () => {
  const plan = { type: 'economic_bloc', founderId: 'a', founderName: '甲' } as const;
  expect(createOrganization({ ...plan, epoch: 4 })).toEqual({ success: false, reason: '需要 经济共同体 时代解锁' });
  expect(createOrganization({ ...plan, epoch: 5, daysElapsed: 9 })).toMatchObject({
    organization: { name: '甲主导的经济共同体', members: ['a'], createdDay: 9 },
  });
});

describe('common organizations', () => {
  it('give the best of each bonus once', () => {
    const organizations = [ofTwo(), ofTwo({ type: 'economic_bloc' })];
    // The alliance alone gives 5 points of relation; taking the maximum keeps a second membership
    // from adding to it.
    expect(getSharedOrganizationBonus({ organizations }, 'player', 'a')).toEqual({
      tariffDiscount: 0.3,
      relationBonus: 5,
    });
  });

  it('are found while active, also under the old id of the player', () => {
    const old = ofTwo({ id: 'org_2', members: ['a', '0'] });
    // The inactive one stands first and must be passed over; toBe asks for the very same object,
    // not a copy.
    expect(findSharedOrganization('a', [ofTwo({ isActive: false }), old])).toBe(old);
    expect(findSharedOrganization('b', [old])).toBeUndefined();
  });
});

it('falls apart without its founder or without company', () => {
  const living = new Set(['a', 'b', 'player']);
  expect(shouldDisbandOrganization(ofTwo(), living)).toBe(false);
  expect(shouldDisbandOrganization(ofTwo({ members: ['b', 'player'] }), living)).toBe(true);
  expect(shouldDisbandOrganization(ofTwo({ members: ['a'] }), living)).toBe(true);
  // The list still has two members here, so it is the founder's absence from the living ids that
  // decides.
  expect(shouldDisbandOrganization(ofTwo(), new Set(['player']))).toBe(true);
  // The founder pays 8% of 1000, any other member 3%, and only the founder's leaving ends the
  // organization.
  expect(getOrganizationLeaveTerms(ofTwo(), 'a', 1000)).toMatchObject({ cost: 80, willDisband: true });
  expect(getOrganizationLeaveTerms(ofTwo(), 'player', 1000)).toMatchObject({ cost: 30, willDisband: false });
});

it('charges every member once a month for each organization that has several', () => {
  const organizations = [
    ofTwo(),
    ofTwo({ members: ['player'] }),
    ofTwo({ type: 'economic_bloc', members: ['player', 'a', 'gone'] }),
    ofTwo({ isActive: false }),
  ];
  const { fees, logs } = processOrganizationFees({
    organizations,
    nations: [nation({ id: 'a', wealth: 0 })],
    playerWealth: 10_000,
  });
  // The player owes 10 for the alliance and 20 for the bloc. Nation "a" has no wealth and is
  // reckoned at 1000, so 1 + 2 = 3. "gone" matches no nation and owes nothing, and neither the
  // player's lone organization nor the inactive one charges.
  expect(fees).toEqual({ player: 30, ai: { a: 3 } });
  expect(logs).toEqual(['🏛️ 北方同盟成员费: -10银', '🏛️ 北方同盟成员费: -20银']);
});

it('explains itself', () => {
  expect(getOrganizationEffectLines('military_alliance')).toEqual(['🛡️ 共同防御', '💕 成员关系 +5', '⚔️ 军事力量 +10%']);
  expect(getOrganizationEffectLines('economic_bloc')).toHaveLength(7);
});
