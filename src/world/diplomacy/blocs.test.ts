/*
 * Exercises how computer nations found and join organizations, get invited, leave and give silver
 * to each other. Most cases start from four nearly identical neighbours and change one relation,
 * era or stamp, so the result can be traced to that change. Fixed rolls open or close the chance
 * checks. Where a shuffled order decides who acts first, the assertions count results instead of
 * naming nations.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { fixDice } from '../../testing/dice';
import { nation } from '../../testing/nation';
import { organization } from '../../testing/organization';
import type { Nation, VassalDiplomacyRequest } from '../records';
import { processAIMilitaryAlliances, scoreAlliancePartner } from './blocs';
import { processAIGifts } from './gifts';
import { processAIOrganizationInvites, processAIOrganizationLeaves } from './memberships';
import { nameAlliance } from './organization-names';

afterEach(() => vi.restoreAllMocks());

const IDS = ['a', 'b', 'c', 'd'];

/** Nations that all think the same of each other. */
function neighbours(relation: number, fields: Partial<Nation> = {}): Nation[] {
  const foreignRelations = Object.fromEntries(IDS.map((id) => [id, relation]));
  // Each nation gets its own copy of the relation table, since gifts change one side's view at a
  // time. No nation offers what another wants, so trade adds nothing to a score, yet the three
  // goods are just enough to seek an economic partner.
  return IDS.map((id) =>
    nation({
      id,
      name: id.toUpperCase(),
      wealth: 9000,
      gdp: 5000,
      budget: 2000,
      foreignRelations: { ...foreignRelations },
      foreignWars: { rome: { isAtWar: true } },
      tradeNeeds: { wants: ['food', 'wood'], offers: ['iron'], urgency: 1 },
      ...fields,
    }),
  );
}

it('seeks allies among those who share its enemies and its era', () => {
  const [a, b, , d] = neighbours(70) as [Nation, Nation, Nation, Nation];
  // One shared enemy gives 25, the relation 0.4 × 70 = 28, and being at war 15.
  expect(scoreAlliancePartner(a, b, [a, b])).toBe(25 + 28 + 15);
  d.epoch = 2;
  d.foreignWars = { rome: { isAtWar: false } };
  // The shared enemy is gone, two eras of distance cost 20, and the ended war costs 3. The 15
  // stays because the first nation is still fighting.
  expect(scoreAlliancePartner(a, d, [a, d])).toBe(28 + 15 - 20 - 3);
});

describe('founding', () => {
  it('binds two nations, and later ones ask to join', () => {
    fixDice(0);
    const nations = neighbours(70);
    const logs: string[] = [];
    // Day 720 is the first on which a nation without a stamp may act. The first one founds with a
    // partner, and the other two find that partner's new organization and ask to join, which makes
    // three log lines.
    const { createdOrganizations, memberJoinRequests } = processAIMilitaryAlliances(nations, 720, logs, undefined, 3);
    expect(createdOrganizations).toHaveLength(1);
    expect(createdOrganizations[0]?.members).toHaveLength(2);
    expect(memberJoinRequests.map(({ orgId }) => orgId)).toEqual(Array(2).fill(createdOrganizations[0]?.id));
    expect(logs).toHaveLength(3);
  });

  it('waits for the era and for friends', () => {
    fixDice(0);
    // The first pair fails on the era. In the second, 64 counts as friendship for readiness but
    // misses the 65 that a partner needs.
    for (const [relation, epoch] of [
      [70, 2],
      [64, 3],
    ] as const) {
      expect(processAIMilitaryAlliances(neighbours(relation), 720, [], undefined, epoch)).toEqual({
        createdOrganizations: [],
        memberJoinRequests: [],
      });
    }
  });

  it('knows economic blocs from the fifth era on', () => {
    fixDice(0);
    // The alliance pass runs first. Its members may still found a bloc, because membership is
    // checked per kind.
    const { createdOrganizations } = processAIMilitaryAlliances(neighbours(70), 720, [], undefined, 5);
    expect(createdOrganizations.map(({ type }) => type)).toEqual(['military_alliance', 'economic_bloc']);
  });

  it("sends the player's vassals to ask first", () => {
    fixDice(0);
    // Three nations are the fewest that give the vassal the two friends it needs.
    const nations = neighbours(70).slice(0, 3);
    (nations[0] as Nation).vassalOf = 'player';
    // A founding only 20 days ago keeps the others from acting, so a request can come from the
    // vassal alone.
    const others = nations.slice(1).map((one) => ({ ...one, lastAllianceCreationDay: 700 }));
    const requests: VassalDiplomacyRequest[] = [];
    const results = processAIMilitaryAlliances([nations[0] as Nation, ...others], 720, [], undefined, 3, requests);
    expect(results.createdOrganizations).toHaveLength(0);
    expect(requests).toMatchObject([{ vassalId: 'a', actionType: 'create_alliance' }]);
  });

  it('numbers the names when all are taken', () => {
    fixDice(0.99);
    const taken = new Set(['军事协调理事会', '甲防御同盟']);
    expect(nameAlliance(taken, '甲')).toBe('甲防御同盟 2');
  });
});

describe('membership', () => {
  it('is offered to a nation that every member likes and none fights', () => {
    fixDice(0);
    const nations = neighbours(70);
    const [, , c] = nations as [Nation, Nation, Nation];
    // The war stands only in the third nation's own record, and that is enough to keep it from
    // being invited.
    c.foreignWars = { b: { isAtWar: true } };
    const invite = (members: string[]) =>
      processAIOrganizationInvites(nations, 1, [], { organizations: [organization({ members })] }, 3)
        .memberJoinRequests;
    expect(invite(['a', 'b'])).toEqual([{ orgId: 'org_1', nationId: 'd', orgName: '北方同盟' }]);
    expect(invite(['a', 'b', 'd'])).toEqual([]);
    expect(invite(['player'])).toEqual([]);
  });

  it.each([
    [0.08, {}, true],
    [0.09, {}, false],
    [0.16, { isAtWar: true }, true],
  ])('ends among people one dislikes (roll %f, %o): %s', (roll, war, leaves) => {
    // The rolls bracket the chance: at peace 0.08 still leads to leaving and 0.09 doesn't, while
    // with a war even 0.16 does.
    fixDice(roll);
    const nations = [nation({ id: 'a', relation: 20, ...war })];
    const organizations = [organization({ members: ['a', 'player'], type: 'economic_bloc' })];
    const { memberLeaveRequests } = processAIOrganizationLeaves(nations, 1, [], { organizations }, 5);
    expect(memberLeaveRequests).toHaveLength(leaves ? 1 : 0);
  });
});

it('wins friends with silver that the giver no longer has', () => {
  fixDice(0);
  const [a, b] = neighbours(76, { aggression: 0.2 }) as [Nation, Nation];
  a.wealth = b.wealth = 9000;
  // The high aggression leaves one giver, so exactly 100 changes hands, and both views of the
  // relation rise by 5.
  b.aggression = 0.9;
  const logs: string[] = [];
  processAIGifts([a, b], logs);
  expect([a.wealth, b.wealth]).toEqual([8900, 9100]);
  expect([a.foreignRelations?.b, b.foreignRelations?.a]).toEqual([81, 81]);
  expect(logs).toEqual(['🤝 国际新闻：A 与 B 达成同盟协议！']);
});
