import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { simulateTick } from '../simulation/simulate-tick';
import type { GameState } from '../state/game-state';
import { seedDice } from '../testing/dice';
import { game } from '../testing/game';
import { nation } from '../testing/nation';
import type { Nation, Organization } from '../world/records';
import { applyResult } from './apply-result';
import { getLoopMemory } from './current-memory';
import { prepareDay } from './day-input';
import { handleEventOption } from './event-options';

beforeEach(() => seedDice());
afterEach(() => vi.restoreAllMocks());

const league: Organization = {
  id: 'league',
  type: 'economic_bloc',
  name: '商盟',
  founderId: 'rome',
  members: ['rome', 'troy'],
  createdDay: 0,
  isActive: true,
};

/** A day that has left these lines. */
function playDayWith(lines: string[], rome: Partial<Nation> = {}) {
  const store = game({
    nations: [nation({ id: 'rome', name: '罗马', ...rome }), nation({ id: 'troy', name: '特洛伊' })],
    diplomacyOrganizations: { organizations: [league], lastGlobalGiftToPlayerDay: 0 },
    resources: { silver: 5000 },
    pendingIdeologyEmergence: { candidates: [] },
  });
  const memory = getLoopMemory(store);
  const prepared = prepareDay(store, memory);
  applyResult(store, memory, prepared, { ...simulateTick(prepared.params), logs: lines });
  return store;
}

function read({ resources, nations, diplomacyOrganizations }: GameState) {
  const [rome, troy] = nations;
  return {
    silver: resources.silver ?? 0,
    rome: rome?.relation ?? 0,
    troy: troy?.relation ?? 0,
    isAtWar: rome?.isAtWar ?? false,
    isAlly: rome?.alliedWithPlayer ?? false,
    vassalOf: rome?.vassalOf ?? null,
    treaties: rome?.treaties?.length ?? 0,
    members: diplomacyOrganizations.organizations[0]?.members.length ?? 0,
  };
}

/** Figures by how much they changed, everything else as it is now. */
function compare(before: ReturnType<typeof read>, after: ReturnType<typeof read>) {
  const changes = Object.entries(after).flatMap(([key, now]) => {
    const old = before[key as keyof typeof before];
    if (now === old) return [];
    return [[key, typeof now === 'number' ? Math.round(now - Number(old)) : now]];
  });
  return Object.fromEntries(changes);
}

const rome = { nationId: 'rome', nationName: '罗马' };
const atWar = { isAtWar: true, warScore: -30, warDuration: 40 } as const;

it.each<[marker: string, payload: object, option: string, changes: object, rome?: Partial<Nation>]>([
  ['AI_GIFT_EVENT', { ...rome, amount: 300 }, 'accept', { silver: 300, rome: 15 }],
  ['AI_REQUEST_EVENT', { ...rome, amount: 150 }, 'accept', { silver: -150, rome: 10 }],
  ['AI_REQUEST_EVENT', { ...rome, amount: 1e9 }, 'accept', {}],
  ['AI_REQUEST_EVENT', { ...rome, amount: 150 }, 'reject', { rome: -15 }],
  ['AI_ALLIANCE_REQUEST', rome, 'accept', { rome: 20, isAlly: true, treaties: 1 }],
  ['AI_ORG_INVITE', { ...rome, orgId: 'league' }, 'accept', { rome: 8, members: 1 }],
  ['AI_TREATY_PROPOSAL', { ...rome, treaty: { type: 'open_market' } }, 'accept', { rome: 8, treaties: 1 }],
  ['AI_TREATY_BREACH', { ...rome, relationPenalty: 20 }, 'acknowledge', {}],
  ['VASSAL_INDEPENDENCE_WAR', rome, 'release', { rome: 30, isAtWar: false }, { isAtWar: true }],
  ['ALLY_COLD_EVENT', { ...rome, relation: 20 }, 'ignore', { rome: -5 }],
  ['OVERSEAS_INVESTMENT_OPPORTUNITY', { ...rome, opportunity: {} }, 'reject', {}],
  ['NATIONALIZATION_THREAT', { ...rome, investment: {} }, 'threaten', { rome: -25 }],
  ['TRADE_DISPUTE', { nation1Id: 'rome', nation2Id: 'troy' }, 'support_nation1', { rome: 10, troy: -15 }],
  [
    'MILITARY_ALLIANCE_INVITE',
    { inviterId: 'rome', targetId: 'troy' },
    'accept',
    { rome: 20, troy: -20, isAlly: true, treaties: 1 },
  ],
  ['BORDER_INCIDENT', { ...rome, isOurFault: true }, 'apologize', { silver: -500 }],
  ['VASSAL_REQUEST', { ...rome, vassalType: 'vassal' }, 'reject', {}],
  ['WAR_DECLARATION_EVENT', rome, 'acknowledge', {}, { isAtWar: true }],
  ['AI_DEMAND_SURRENDER', { ...rome, warScore: -30 }, 'pay_installment', { isAtWar: false }, atWar],
  ['AI_MERCY_PEACE_OFFER', rome, 'accept', { isAtWar: false, rome: 10 }, atWar],
])('%s %j: %s', (marker, payload, option, changes, fields) => {
  const store = playDayWith([`${marker}:${JSON.stringify(payload)}`], fields);
  const { currentEvent: event, isPaused } = store.getState();
  expect(isPaused).toBe(true);
  const before = read(store.getState());
  const chosen = event?.options.find(({ id }) => id === option);
  expect(chosen, event?.options.map(({ id }) => id).join()).toBeDefined();
  handleEventOption(store, event?.id ?? '', chosen);
  expect(compare(before, read(store.getState()))).toEqual(changes);
});

it('ends a civil war on the terms that the player chose, and leaves no front behind', () => {
  const demand = { ...rome, rebellionStratum: 'peasant', warAdvantage: 60, reformAmount: 400 };
  const rebels = { ...atWar, isRebelNation: true, rebellionStratum: 'peasant' } as const;
  const store = playDayWith([`REBEL_DEMAND_SURRENDER:${JSON.stringify(demand)}`], rebels);
  const { currentEvent: event, resources, classWealth, activeFronts } = store.getState();
  expect(activeFronts).toMatchObject([{ status: 'active' }]);
  const terms = event?.options.find(({ id }) => id === 'accept_reform');
  handleEventOption(store, event?.id ?? '', terms);
  const after = store.getState();
  expect(after.resources.silver).toBeCloseTo((resources.silver ?? 0) - 400);
  expect(after.classWealth.peasant).toBeCloseTo((classWealth.peasant ?? 0) + 400);
  expect(after.nations.map(({ id }) => id)).toEqual(['troy']);
  expect(after.activeFronts).toMatchObject([{ status: 'collapsed' }]);
});

it('goes to war for an ally', () => {
  const store = playDayWith(['ALLY_ATTACKED_EVENT:{"allyId":"troy","attackerId":"rome"}']);
  expect(store.getState().nations[0]).toMatchObject({ id: 'rome', isAtWar: true, relation: 10 });
  expect(store.getState().activeFronts).toMatchObject([{ attackerId: 'rome', status: 'active' }]);
});

it('takes a plea for peace at its word', () => {
  const plea = '🤝 罗马 请求和平，愿意支付 120 银币作为赔款。首都已岌岌可危，被迫求和。';
  const store = playDayWith([plea], { ...atWar, isPeaceRequesting: true });
  expect(store.getState().currentEvent?.id).toContain('rome');
  expect(store.getState().nations[0]?.isPeaceRequesting).toBe(false);
});

it('believes no mark inside a line, and none about nobody', () => {
  const gift = `AI_GIFT_EVENT:${JSON.stringify({ ...rome, amount: 300 })}`;
  const store = playDayWith([
    `📢 国际新闻：${gift}`,
    'AI_GIFT_EVENT:{"nationId":"__proto__","amount":300}',
    'AI_GIFT_EVENT:{"nationId":"rome"',
    'constructor:{"nationId":"rome"}',
    '⚠️ 罗马 对你发动了战争！',
  ]);
  expect(store.getState().currentEvent).toBeNull();
  expect(store.getState().activeFronts).toEqual([]);
});
