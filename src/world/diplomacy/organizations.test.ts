import { describe, expect, it } from 'vitest';
import { nation } from '../../testing/nation';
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

const organization = (fields: Partial<Organization> = {}): Organization => ({
  id: 'org_1',
  type: 'military_alliance',
  name: '北方同盟',
  founderId: 'a',
  members: ['a', 'player'],
  createdDay: 0,
  isActive: true,
  ...fields,
});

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
    const organizations = [organization(), organization({ type: 'economic_bloc' })];
    expect(getSharedOrganizationBonus({ organizations }, 'player', 'a')).toEqual({
      tariffDiscount: 0.3,
      relationBonus: 5,
    });
  });

  it('are found while active, also under the old id of the player', () => {
    const old = organization({ id: 'org_2', members: ['a', '0'] });
    expect(findSharedOrganization('a', [organization({ isActive: false }), old])).toBe(old);
    expect(findSharedOrganization('b', [old])).toBeUndefined();
  });
});

it('falls apart without its founder or without company', () => {
  const living = new Set(['a', 'b', 'player']);
  expect(shouldDisbandOrganization(organization(), living)).toBe(false);
  expect(shouldDisbandOrganization(organization({ members: ['b', 'player'] }), living)).toBe(true);
  expect(shouldDisbandOrganization(organization({ members: ['a'] }), living)).toBe(true);
  expect(shouldDisbandOrganization(organization(), new Set(['player']))).toBe(true);
  expect(getOrganizationLeaveTerms(organization(), 'a', 1000)).toMatchObject({ cost: 80, willDisband: true });
  expect(getOrganizationLeaveTerms(organization(), 'player', 1000)).toMatchObject({ cost: 30, willDisband: false });
});

it('charges every member once a month for each organization', () => {
  const organizations = [
    organization(),
    organization({ type: 'economic_bloc', members: ['player', 'a', 'gone'] }),
    organization({ isActive: false }),
  ];
  const { fees, logs } = processOrganizationFees({
    organizations,
    nations: [nation({ id: 'a', wealth: 0 })],
    playerWealth: 10_000,
  });
  expect(fees).toEqual({ player: 30, ai: { a: 3 } });
  expect(logs).toEqual(['🏛️ 北方同盟成员费: -10银', '🏛️ 北方同盟成员费: -20银']);
});

it('explains itself', () => {
  expect(getOrganizationEffectLines('military_alliance')).toEqual(['🛡️ 共同防御', '💕 成员关系 +5', '⚔️ 军事力量 +10%']);
  expect(getOrganizationEffectLines('economic_bloc')).toHaveLength(7);
});
