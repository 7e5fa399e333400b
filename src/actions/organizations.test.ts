/*
 * Plays founding, joining, leaving and expulsion through the diplomatic action handler and reads
 * the outcome back from the store. `country` lays the common ground: era 5, day 10, three nations
 * that share one relation, and a given treasury. The tests compare members, relations, silver and
 * the newest log line, so a refusal is told by its text at `logs[0]`. The last group first lets a
 * nation pay for its place through a negotiation, then checks what it gets back when that place
 * ends early.
 */
import { describe, expect, it } from 'vitest';
import { game } from '../testing/game';
import { nation } from '../testing/nation';
import { organization } from '../testing/organization';
import type { Organization } from '../world/records';
import { createDiplomacyActions } from './diplomacy';

const alliance = (fields: Partial<Organization> = {}): Organization =>
  organization({ members: ['player', 'a', 'b'], ...fields });

/**
 * By default a nation stands exactly at the 60 an alliance asks for, and with 1000 silver a share
 * of 5 percent is 50.
 */
function country(organizations: Organization[] = [], relation = 60, silver = 1000) {
  const store = game({
    epoch: 5,
    daysElapsed: 10,
    nations: ['a', 'b', 'c'].map((id) => nation({ id, name: `${id}国`, relation })),
    diplomacyOrganizations: { organizations, lastGlobalGiftToPlayerDay: 0 },
    resources: { silver },
  });
  const read = () => store.getState();
  return {
    store,
    act: createDiplomacyActions(store).handleDiplomaticAction,
    read,
    relations: () => read().nations.map((one) => one.relation),
    organizations: () => read().diplomacyOrganizations.organizations,
  };
}

it('founds an alliance with a friend for a share of the silver', () => {
  const { act, organizations, read } = country();
  // Blanks are trimmed before the cut, so 40 characters behind two blanks leave 30.
  act('a', 'create_org', { type: 'military_alliance', name: `  ${'长'.repeat(40)}` });
  expect(organizations()).toMatchObject([{ founderId: 'player', members: ['player', 'a'], name: '长'.repeat(30) }]);
  expect(read().resources.silver).toBe(950);
  expect(read().nations[0]).toMatchObject({ relation: 65, organizationMemberships: [organizations()[0]?.id] });
  // With the player as target no nation takes part; this is refused since he already sits in an
  // alliance.
  act('player', 'create_org', { type: 'military_alliance' });
  expect(read().logs[0]).toBe('你已拥有该类型的组织。');
});

// 59 is one short for an alliance but clears the 50 of a bloc. A share of an empty treasury is 0,
// so nothing is booked and the founding still goes through.
it('founds for nothing who has nothing, with whom likes him enough', () => {
  const { act, organizations, read } = country([], 59, 0);
  act('a', 'create_org', { type: 'military_alliance' });
  expect(read().logs[0]).toBe('关系不足（需要60），无法与 a国 共建组织。');
  act('a', 'create_org', { type: 'economic_bloc' });
  expect(organizations()[0]?.name).toBe('a国经济共同体');
});

it.each([
  ['falls apart when its founder leaves', 'player', {}, [], [35, 35, 60], 920],
  ['goes on when the player was a member only', 'player', { founderId: 'a' }, ['a', 'b'], [45, 45, 60], 970],
  ['lets a nation go without a fee', 'b', {}, ['player', 'a'], [60, 45, 60], 1000],
])('an organization %s', (_, leaver, fields, members, relations, silver) => {
  // As founder the player pays 80 of 1000 and both partners drop by 25; as a plain member he pays
  // 30 and they drop by 15. When b goes, b's own relation alone falls. Nation c is outside and
  // stays at 60.
  const country1 = country([alliance(fields)]);
  country1.act(leaver, 'leave_org');
  // A disbanded organization is gone from the list, which reads as no members here.
  expect(country1.organizations()[0]?.members ?? []).toEqual(members);
  expect(country1.relations()).toEqual(relations);
  expect(country1.read().resources.silver).toBe(silver);
});

it('lets nobody join the allies of his enemy', () => {
  const { store, act, read } = country([alliance({ founderId: 'a', members: ['a', 'b'] })]);
  store.setNations((nations) => nations.map((one) => ({ ...one, isAtWar: one.id === 'b' })));
  act('player', 'join_org', { orgId: 'org_1' });
  expect(read().logs[0]).toBe('无法加入：该组织成员 b国 正与你交战。');
  const proposal = { type: 'military_alliance', targetOrganizationId: 'org_1', organizationMode: 'join' } as const;
  // Forced acceptance settles the nation's answer, not the obstacle: the war with b still blocks
  // the treaty.
  act('a', 'negotiate_treaty', { proposal, forceAccept: true });
  expect(read().logs[0]).toBe('无法加入：该组织成员 b国 正与你交战。');
});

it('brings nations in and sends them away, but never the founder', () => {
  const { act, organizations, relations, read } = country([alliance({ founderId: 'a' })]);
  act('c', 'join_org', { type: 'military_alliance' });
  expect(organizations()[0]?.members).toEqual(['player', 'a', 'b', 'c']);
  act('b', 'kick_member', { orgId: 'org_1' });
  act('a', 'kick_member', { orgId: 'org_1' });
  expect(read().logs[0]).toBe('无法移除组织的创始国。');
  expect(organizations()[0]?.members).toEqual(['player', 'a', 'c']);
  // The expelled b falls from 60 by 20, the invited c gains 3, and a keeps its 60 because its
  // expulsion was refused.
  expect(relations()).toEqual([60, 40, 63]);
});

describe('a nation that has paid for a place beside the player', () => {
  /** Era 5: a third of the year that was paid for is over. */
  function pay(organizationMode: 'invite' | 'join') {
    const founders = { invite: ['player', 'b'], join: ['a', 'b'] };
    const sides = country(
      [alliance({ founderId: founders[organizationMode][0], members: founders[organizationMode] })],
      90,
    );
    sides.store.setNations((nations) => nations.map((one) => ({ ...one, wealth: 9000, budget: 3650 })));
    const proposal = { type: 'military_alliance', targetOrganizationId: 'org_1', organizationMode } as const;
    sides.act('a', 'negotiate_treaty', { proposal: { ...proposal, demandSilver: 3650 }, forceAccept: true });
    expect(sides.read().resources.silver).toBe(4650);
    // 3650 silver less 165 days at 10 each leaves the 2000 that the cases below expect back.
    sides.store.set({ daysElapsed: 10 + 165 });
    return sides;
  }

  // The fee is taken from the full 4650: 8 percent is 372 for a founder, 3 percent is 139 after
  // rounding down. The refund of 2000 comes on top. Sending b away owes nothing to a, so the
  // silver stays as it was.
  it.each([
    ['it is sent away', 'invite', 'a', 'kick_member', 2650],
    ['he dissolves the organization', 'invite', 'player', 'leave_org', 4650 - 372 - 2000],
    ['he leaves its organization', 'join', 'player', 'leave_org', 4650 - 139 - 2000],
    ['another one is sent away', 'invite', 'b', 'kick_member', 4650],
  ] as const)('gets back the rest when %s', (_, mode, target, verb, silver) => {
    const { store, act, read } = pay(mode);
    // One silver short of the debt the move must be refused and the player remain a member. The
    // treasury is then filled again, so the same move can succeed.
    if (silver < 4650) {
      store.setResources({ ...read().resources, silver: 1999 }, { audit: false });
      act(target, verb, { orgId: 'org_1' });
      expect(read().logs[0]).toContain('需退还对方已付的 2000 银币');
      expect(read().diplomacyOrganizations.organizations[0]?.members).toContain('player');
      store.setResources({ ...read().resources, silver: 4650 }, { audit: false });
    }
    act(target, verb, { orgId: 'org_1' });
    expect(read().resources.silver).toBe(silver);
    expect(read().nations[0]?.wealth).toBe(silver < 4650 ? 5350 + 2000 : 5350);
  });
});
