/*
 * Checks the logic behind the negotiation view without drawing a page: how a draft is made and
 * changed, what blocks it, which organizations it can name, and how scores and ties are put into
 * words. Small builders supply complete records, and each case overrides just the fields that it
 * is about. The cases share no changing state, so they can run in any order.
 */
import { describe, expect, it } from 'vitest';
import { nation } from '../../testing/nation';
import type { Nation, Organization, Treaty } from '../../world/records';
import { judgeDealScore } from './deal-words';
import { describeTie } from './nation-ties';
import { changeType, createDraft, type NegotiationDraft, readDuration, toProposal } from './negotiation-draft';
import { listOrganizationGroups } from './organization-choices';
import { findObstacle, replacesTradeTreaty } from './proposal-checks';

/**
 * The fields are laid over a finished trade agreement of era 5. Overriding `type` alone therefore
 * leaves the other terms as they were, unlike `changeType`.
 */
const draft = (fields: Partial<NegotiationDraft> = {}): NegotiationDraft => ({
  ...createDraft(5, 1000, nation(), 'trade_agreement'),
  ...fields,
});

describe('what keeps a proposal from being sent', () => {
  // Names both an organization and a mode, so that the check gets past "请选择组织选项" and reaches the
  // relation.
  const alliance: Partial<NegotiationDraft> = {
    type: 'military_alliance',
    targetOrganizationId: 'o',
    organizationMode: 'invite',
  };
  // The order of the checks matters: free trade is locked in era 3, yet a nation at war is told of
  // the war first. The relation limit is inclusive, so 80 passes where 80 is needed. 44.6 must
  // read as 44, because rounding it to 45 would seem to meet the demand for 45.
  it.each<[Partial<Nation> | null, Partial<NegotiationDraft>, number, string | undefined]>([
    [null, {}, 5, '未选择国家'],
    [{ isAtWar: true }, { type: 'free_trade' }, 3, '对方正在战争中，无法谈判'],
    [{}, { type: 'free_trade' }, 3, '未解锁：需要 自由贸易协定（探索时代起）。'],
    [{}, createDraft(1, 1000, null), 1, '当前时代还没有可以谈判的条约'],
    [{}, { type: 'economic_bloc', targetOrganizationId: 'o' }, 5, '请选择组织选项'],
    [{ relation: 70 }, alliance, 5, '关系不足，需要达到 80（当前 70）'],
    [{ relation: 80 }, alliance, 5, undefined],
    [{ relation: 44.6 }, {}, 5, '关系不足，需要达到 45（当前 44）'],
  ])('%o, %o in era %i: %s', (fields, terms, epoch, reason) => {
    // A null row is handed on as null; otherwise the `nation` builder would turn it into a real
    // partner.
    expect(findObstacle(fields && nation(fields), draft(terms), epoch)).toBe(reason);
  });
});

// A treaty without an end still stands, one with end day 100 is over on day 100, and 50 + 51 = 101
// leaves one more day. The investment pact is no trade treaty, so it neither replaces one nor is
// replaced.
it.each<[NegotiationDraft['type'], Treaty, boolean]>([
  ['trade_agreement', { type: 'open_market' }, true],
  ['trade_agreement', { type: 'open_market', endDay: 100 }, false],
  ['trade_agreement', { type: 'free_trade', startDay: 50, duration: 51 }, true],
  ['investment_pact', { type: 'open_market' }, false],
  ['open_market', { type: 'investment_pact' }, false],
])('on day 100 %s replaces %o: %s', (type, treaty, replaced) => {
  expect(replacesTradeTreaty({ treaties: [treaty] }, type, 100)).toBe(replaced);
});

it('reads typed days within reason', () => {
  // A trade agreement of era 2 lasts 365 days.
  const days = ['', 'x', '1e999', '5', '400', '99999'].map((typed) => readDuration(typed, 'trade_agreement', 2));
  // "x" is no number and "1e999" overflows to infinity, so both fall back to the usual 365. Finite
  // input is clamped instead: 5 rises to 30 and 99999 drops to 1095.
  expect(days).toEqual([365, 365, 365, 30, 400, 1095]);
});

it('keeps what is paid when the kind of treaty changes, but not the organization', () => {
  const before = draft({ signingGift: 7, stance: 'friendly', targetOrganizationId: 'o', organizationMode: 'join' });
  // The choices on offer are filtered by treaty type, so an organization picked for the old type
  // could be one that the new type doesn't list.
  expect(changeType(before, 'military_alliance', 5, 1000, nation())).toMatchObject({
    type: 'military_alliance',
    signingGift: 7,
    stance: 'friendly',
    maintenancePerDay: 0,
    targetOrganizationId: undefined,
    organizationMode: undefined,
  });
});

it('shows the other side no rows without a good', () => {
  const food = { key: 'food', amount: 5 } as const;
  // A row is dropped for its missing good, whatever its amount: the 9 goes just as the 0 does.
  const { resources, demandResources } = toProposal(
    draft({ resources: [{ key: '', amount: 9 }, food], demandResources: [{ key: '', amount: 0 }] }),
  );
  expect([resources, demandResources]).toEqual([[food], []]);
});

describe('the organizations to agree on', () => {
  // No `leaderId` is set by default, and the cases below count on the founder being the leader
  // then.
  const organization = (id: string, founderId: string, members: string[], fields: Partial<Organization> = {}) =>
    ({
      id,
      name: id,
      type: 'military_alliance',
      founderId,
      members,
      isActive: true,
      createdDay: 0,
      ...fields,
    }) as const;
  // Cuts each group down to its mode followed by id, note and refusal, so that the member counts
  // don't matter here. Only nation "b" can be looked up by name.
  const list = (organizations: Organization[], partner: Nation | null = nation({ id: 'a' })) =>
    listOrganizationGroups({
      type: 'military_alliance',
      nation: partner,
      organizations,
      nations: [nation({ id: 'b', name: '乙国' })],
      epoch: 3,
      empireName: '我的帝国',
      day: 10,
    }).map(({ mode, choices }) => [mode, ...choices.map(({ id, note, refusal }) => [id, note, refusal])]);
  // Ten members, enough to reach the cap of an alliance in era 3.
  const full = ['player', 'b', 'c', 'd', 'e', 'f', 'g', 'h', 'i', 'j'];

  it('offers to expel, to invite and to join', () => {
    // Each entry stands for one rule. "led by others" must turn up nowhere: the player doesn't
    // lead it and is in it already. "bloc" has the wrong type, and "gone" is no longer active.
    const organizations = [
      organization('shared', 'player', ['player', 'a']),
      organization('full', 'player', full),
      organization('theirs', 'b', ['b', 'a']),
      organization('led by others', 'b', ['b', 'a', 'player']),
      organization('bloc', 'player', ['player'], { type: 'economic_bloc' }),
      organization('gone', 'player', ['player'], { isActive: false }),
    ];
    expect(list(organizations)).toEqual([
      ['kick', ['shared', '移除后关系将大幅下降', undefined]],
      ['invite', ['shared', undefined, '对方已是成员'], ['full', undefined, '组织已满员']],
      ['join', ['theirs', '创始国: 乙国', undefined]],
    ]);
    expect(list(organizations, null).map(([mode]) => mode)).toEqual(['invite']);
  });

  it('never expels a founder', () => {
    // The player leads here although "a" founded it, so leadership alone would allow the
    // expulsion. The invitation stays listed.
    const handedOver = organization('o', 'a', ['a', 'player'], { leaderId: 'player' });
    expect(list([handedOver]).map(([mode]) => mode)).toEqual(['invite']);
  });
});

it('finds good words only for what the nation signs', () => {
  // Zero is the edge that counts: it warns, while -1 is already a loss. 1000 and 1001 share a
  // tone.
  const tones = [1001, 1000, 0, -1].map((score) => judgeDealScore(score)?.tone);
  expect(tones).toEqual(['gain', 'gain', 'warn', 'loss']);
});

// Without a record the relation is 50, but a recorded 0 must stay 0 and not be taken for missing.
// An alliance that only the other side lists still counts, and it outweighs the low figure of 10.
it.each<[Partial<Nation>, Partial<Nation>, string]>([
  [{}, {}, '中立 50'],
  [{ foreignRelations: { b: 0 } }, {}, '敌对 0'],
  [{ foreignRelations: { b: 10 } }, { allies: ['a'] }, '盟友 10'],
])('%o and %o are %s to each other', (one, other, words) => {
  const { label, relation } = describeTie(nation({ id: 'a', ...one }), nation({ id: 'b', ...other }));
  expect(`${label} ${relation}`).toBe(words);
});
