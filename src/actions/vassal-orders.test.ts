/*
 * Checks the vassal actions against a small world with one vassal, one neighbour and one full
 * organization. Most steps go through the public actions and then read the store again, so queue,
 * history, log and nations are judged together. Requests are put into the queue by the ask helper,
 * while direct orders skip the queue.
 */
import { expect, it } from 'vitest';
import { game } from '../testing/game';
import { nation } from '../testing/nation';
import type { Nation, Organization, VassalActionPayload, VassalActionType } from '../world/records';
import { createVassalOrderActions } from './vassal-orders';

/**
 * Its four members leave no room at epoch 3, which the join test relies on. It also sits at index
 * 0, so a newly founded organization appears at index 1.
 */
const full: Organization = {
  id: 'full',
  type: 'military_alliance',
  name: '满员同盟',
  founderId: 'x',
  members: ['x', 'y', 'z', 'w'],
  createdDay: 1,
  isActive: true,
};

/**
 * War is recorded on both nations, each under the other's id, as the code under test expects. The
 * overrides are spread last, so a foreignWars passed in replaces the whole record.
 */
function empire(vassal: Partial<Nation> = {}) {
  const war = { isAtWar: true, pendingPeaceApproval: true };
  const store = game({
    epoch: 3,
    daysElapsed: 50,
    nations: [
      nation({ id: 'v', name: '附庸', vassalOf: 'player', foreignWars: { t: war }, ...vassal }),
      nation({ id: 't', name: '邻国', foreignWars: { v: war } }),
    ],
    diplomacyOrganizations: { organizations: [full], lastGlobalGiftToPlayerDay: 0 },
  });
  // Replaces the entire queue with one request, which is why the id r can be used again within a
  // test.
  const ask = (actionType: VassalActionType, payload: VassalActionPayload = {}) =>
    store.setVassalDiplomacyQueue([
      {
        id: 'r',
        vassalId: 'v',
        vassalName: '附庸',
        targetId: 't',
        targetName: '邻国',
        actionType,
        payload,
        createdDay: 1,
        source: 'ai',
        status: 'pending',
      },
    ]);
  return { ...createVassalOrderActions(store), ask, read: store.getState };
}

// The numbers follow from the steps: a trade of 100 adds 100 * 0.05 = 5 wealth and 1 relation, and
// peace made on day 50 runs to 50 + 365 = 415.
it.each<[VassalActionType, VassalActionPayload, object]>([
  ['trade', { tradeValue: 100 }, { wealth: 1005, foreignRelations: { t: 51 } }],
  ['propose_peace', {}, { foreignWars: { t: { isAtWar: false, pendingPeaceApproval: false, peaceTreatyUntil: 415 } } }],
  ['declare_war', {}, { foreignWars: { t: { isAtWar: true, warStartDay: 50, warScore: 0 } } }],
])('lets a vassal %s', (actionType, payload, after) => {
  // The war case must start without wars, or the step would fail because the two are fighting
  // already.
  const { ask, approveVassalDiplomacyAction, read } = empire(actionType === 'declare_war' ? { foreignWars: {} } : {});
  ask(actionType, payload);
  approveVassalDiplomacyAction('r');
  expect(read().nations[0]).toMatchObject(after);
  expect(read().vassalDiplomacyQueue).toEqual([]);
  expect(read().vassalDiplomacyHistory).toMatchObject([{ id: 'r', status: 'approved', resolvedDay: 50 }]);
});

it('says so when there is no room, and when it is refused', () => {
  const { ask, approveVassalDiplomacyAction, rejectVassalDiplomacyAction, read } = empire();
  ask('join_org', { orgId: 'full' });
  approveVassalDiplomacyAction('r');
  // An approval that cannot be carried out still leaves the queue and is kept as rejected, with
  // the reason.
  expect(read().vassalDiplomacyHistory[0]).toMatchObject({ status: 'rejected', failureReason: '组织已满员' });
  ask('propose_peace');
  rejectVassalDiplomacyAction('r', '');
  // Turning down a peace request lets the war go on but clears the pending flag on both sides.
  expect(read().nations.map(({ foreignWars }) => Object.values(foreignWars ?? {})[0])).toEqual([
    { isAtWar: true, pendingPeaceApproval: false },
    { isAtWar: true, pendingPeaceApproval: false },
  ]);
  expect(read().logs.filter((line) => line.startsWith('🛑'))).toEqual([]);
});

it.each([
  ['a free nation', { vassalOf: null }, '附庸 不是你的附庸国。'],
  [
    'a vassal with a foreign policy of its own',
    { vassalPolicy: { diplomaticControl: 'autonomous' } as const },
    '附庸 处于自主外交，无法直接下达指令。',
  ],
  ['an annexed one', { isAnnexed: true }, '无法下达指令：附庸已被吞并'],
])('gives no orders to %s', (_, fields, line) => {
  const { issueVassalDiplomacyOrder, read } = empire(fields);
  const before = read();
  issueVassalDiplomacyOrder('v', 'create_alliance');
  expect(read().logs[0]).toBe(line);
  // Logs are taken out of the comparison, so a refused order may add its line and change nothing
  // else.
  expect({ ...read(), logs: before.logs }).toEqual(before);
});

it('sends no vassal into a war that he fights already', () => {
  const { issueVassalDiplomacyOrder, read } = empire();
  const { nations } = read();
  issueVassalDiplomacyOrder('v', 'declare_war', { targetId: 't' });
  expect(read().logs[0]).toBe('⚠️ 附庸指令失败：附庸 与 邻国 已在交战');
  // Compares by identity: a failed order must not even write an equal copy of the nations.
  expect(read().nations).toBe(nations);
});

it('has a vassal found an alliance, and remembers the last 120 orders', () => {
  const { issueVassalDiplomacyOrder, read } = empire();
  issueVassalDiplomacyOrder('v', 'create_alliance', { targetId: 't' });
  expect(read().diplomacyOrganizations.organizations[1]).toMatchObject({ name: '附庸同盟', members: ['v', 't'] });
  // With the founding order this makes 121 entries, so the oldest one, the founding, has to drop
  // off the end.
  for (let order = 0; order < 120; order += 1) issueVassalDiplomacyOrder('v', 'trade', { targetId: 't' });
  expect(read().vassalDiplomacyHistory).toHaveLength(120);
  expect(read().vassalDiplomacyHistory.every(({ actionType }) => actionType === 'trade')).toBe(true);
});
