/*
 * Plays single days on a small world whose log lines the tests write themselves, and checks which
 * dialogs, notices and changes come of them. Control goes from playDayWith, which runs the whole
 * path of a day, to the current event, and from there through handleEventOption back into the same
 * store. Snapshots are taken after the day and again after the answer, so a difference belongs to
 * the answer alone.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { formatNumberShortCN } from '../content/format-number';
import { ideologyEventBus } from '../ideology/event-bus';
import { simulateTick } from '../simulation/simulate-tick';
import type { GameState } from '../state/game-state';
import { seedDice } from '../testing/dice';
import { game } from '../testing/game';
import { nation } from '../testing/nation';
import { createWarFront } from '../war/fronts';
import type { Nation, Organization } from '../world/records';
import { applySimulationResult } from './apply-result';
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
function playDayWith(lines: string[], rome: Partial<Nation> = {}, battleScore = 0) {
  // The front enters the game only with a battle score above 0; otherwise the game starts without
  // fronts, and one that a test finds afterwards was opened during the day.
  const front = createWarFront('player', 'rome', 3);
  front.warScoreBreakdown.battle = battleScore;
  const store = game({
    epoch: 3,
    activeFronts: battleScore > 0 ? [front] : [],
    population: 100,
    popStructure: { peasant: 100 },
    nations: [nation({ id: 'rome', name: '罗马', ...rome }), nation({ id: 'troy', name: '特洛伊' })],
    diplomacyOrganizations: { organizations: [league], lastGlobalGiftToPlayerDay: 0 },
    resources: { silver: 5000 },
    pendingIdeologyEmergence: { candidates: [] },
  });
  const memory = getLoopMemory(store);
  const prepared = prepareDay(store, memory);
  // The day is simulated in earnest, but its own lines are replaced: logs stands after the spread,
  // so only the lines of the test reach the handlers.
  applySimulationResult(store, memory, prepared, { ...simulateTick(prepared.params), logs: lines });
  return store;
}

/**
 * Missing values become 0, false or null, so that a field which appears or vanishes still compares
 * as a change. Both stabilities are read because an answer may move the figure at once, as crush
 * does, or only add an effect, as the acknowledged declaration of war does.
 */
function read({ resources, nations, diplomacyOrganizations, activeEventEffects, ...game }: GameState) {
  const [rome, troy] = nations;
  return {
    silver: resources.silver ?? 0,
    population: game.population,
    stabilityNow: game.stability,
    stability: (activeEventEffects.stability ?? []).reduce((sum, { currentValue }) => sum + currentValue, 0),
    debt: game.playerInstallmentPayment?.remainingDays ?? 0,
    foreignFarms: game.foreignInvestments.length,
    rome: rome?.relation ?? 0,
    troy: troy?.relation ?? 0,
    strain: rome?.allianceStrain ?? 0,
    isAtWar: rome?.isAtWar ?? false,
    isAlly: rome?.alliedWithPlayer ?? false,
    vassalOf: rome?.vassalOf ?? null,
    treaties: rome?.treaties?.length ?? 0,
    members: diplomacyOrganizations.organizations[0]?.members.length ?? 0,
  };
}

/** Figures by how much they changed, everything else as it is now. */
function compare(before: ReturnType<typeof read>, after: ReturnType<typeof read>) {
  // Unchanged keys are left out, so an expected {} means that none of these figures moved. Silver
  // from 5000 to 4850 becomes -150; vassalOf from 'player' to null becomes null. Rounding comes
  // after the test for equality, so a change of 0.2 would appear as 0 and not vanish.
  const changes = Object.entries(after).flatMap(([key, now]) => {
    const old = before[key as keyof typeof before];
    if (now === old) return [];
    return [[key, typeof now === 'number' ? Math.round(now - Number(old)) : now]];
  });
  return Object.fromEntries(changes);
}

const rome = { nationId: 'rome', nationName: '罗马' };
const atWar = { isAtWar: true, warScore: -30, warDuration: 40 } as const;
/**
 * This nation becomes a vassal when VASSAL_REQUEST is accepted; the row with a strength of 9
 * expects no change from the same answer.
 */
const weak = { militaryStrength: 0.1, relation: 80 };
const peace = { isAtWar: false };
/**
 * For sums that the game reckons: the key must be among the changes, but its size is left open.
 */
const someNumber: unknown = expect.any(Number);
const farm = { buildingId: 'farm', ownerStratum: 'merchant', requiredInvestment: 5000 };

/** Each mark with all answers that its dialog offers, and what becomes of each. */
it.each<[marker: string, payload: object, answers: Record<string, object>, rome?: Partial<Nation>]>([
  ['AI_GIFT_EVENT', { ...rome, amount: 300 }, { accept: { silver: 300, rome: 15 } }],
  ['AI_REQUEST_EVENT', { ...rome, amount: 150 }, { accept: { silver: -150, rome: 10 }, reject: { rome: -15 } }],
  ['AI_REQUEST_EVENT', { ...rome, amount: 1e9 }, { accept: {}, reject: { rome: -15 } }],
  ['AI_ALLIANCE_REQUEST', rome, { accept: { rome: 20, isAlly: true, treaties: 1 }, reject: { rome: -10 } }],
  ['AI_ORG_INVITE', { ...rome, orgId: 'league' }, { accept: { rome: 8, members: 1 }, reject: { rome: -6 } }],
  [
    'AI_TREATY_PROPOSAL',
    { ...rome, treaty: { type: 'open_market' } },
    { accept: { rome: 8, treaties: 1 }, reject: { rome: -8 } },
  ],
  ['AI_TREATY_BREACH', { ...rome, relationPenalty: 20 }, { acknowledge: {} }],
  [
    'VASSAL_INDEPENDENCE_WAR',
    rome,
    { crush: { stabilityNow: -10, stability: -10 }, release: { rome: 30, ...peace, vassalOf: null } },
    { isAtWar: true, vassalOf: 'player' },
  ],
  [
    'ALLY_COLD_EVENT',
    { ...rome, relation: 20 },
    { gift: { silver: someNumber, rome: 15 }, ignore: { rome: -5, strain: 1 } },
  ],
  [
    'OVERSEAS_INVESTMENT_OPPORTUNITY',
    { ...rome, opportunity: farm },
    { accept_local: { foreignFarms: 1, rome: 5 }, accept_buyback: { foreignFarms: 1, rome: 5 }, reject: {} },
  ],
  [
    'NATIONALIZATION_THREAT',
    { ...rome, investment: { investmentAmount: 1000 } },
    { accept_compensation: { silver: 300 }, negotiate: { rome: -10 }, threaten: { rome: -25 } },
  ],
  [
    'TRADE_DISPUTE',
    { nation1Id: 'rome', nation2Id: 'troy' },
    {
      support_nation1: { rome: 10, troy: -15 },
      support_nation2: { rome: -15, troy: 10 },
      mediate: { rome: 5, troy: 5 },
      ignore: {},
    },
  ],
  [
    'MILITARY_ALLIANCE_INVITE',
    { inviterId: 'rome', targetId: 'troy' },
    {
      accept: { rome: 20, troy: -20, isAlly: true, treaties: 1 },
      reject_friendly: {},
      reject_warn_target: { rome: -25, troy: 15 },
    },
  ],
  ['BORDER_INCIDENT', { ...rome, isOurFault: true }, { apologize: { silver: -500 }, deny: { rome: -15 } }],
  ['BORDER_INCIDENT', rome, { demand_apology: {}, retaliate: { rome: -30 }, protest: {} }],
  ['VASSAL_REQUEST', { ...rome, vassalType: 'vassal' }, { accept: { vassalOf: 'player' }, reject: {} }, weak],
  ['VASSAL_REQUEST', { ...rome, vassalType: 'vassal' }, { accept: {}, reject: {} }, { militaryStrength: 9 }],
  ['WAR_DECLARATION_EVENT', rome, { acknowledge: { stability: -5 } }, { isAtWar: true }],
  ['ALLY_ATTACKED_EVENT', { allyId: 'troy', attackerId: 'rome' }, { acknowledge: { stability: -5 } }],
  [
    'AI_DEMAND_SURRENDER',
    { ...rome, warScore: -30 },
    { pay_moderate: { silver: someNumber, ...peace }, pay_installment: { debt: 1095, ...peace }, reject: {} },
    atWar,
  ],
  [
    'AI_DEMAND_SURRENDER',
    { ...rome, warScore: -100 },
    {
      pay_standard: { silver: someNumber, ...peace },
      pay_installment: { debt: 1095, ...peace },
      offer_population: { population: someNumber, ...peace },
      reject: {},
    },
    atWar,
  ],
  ['AI_MERCY_PEACE_OFFER', rome, { accept: { rome: 10, ...peace }, reject: {} }, atWar],
])('%s %j', (marker, payload, answers, fields) => {
  const line = `${marker}:${JSON.stringify(payload)}`;
  const offered = playDayWith([line], fields)
    .getState()
    .currentEvent?.options.map(({ id }) => id);
  // Ids must match in number and order, so an answer added to a dialog or taken from it fails here
  // until the table knows of it.
  expect(offered).toEqual(Object.keys(answers));
  for (const [option, changes] of Object.entries(answers)) {
    // The day that offered the answers may have used up dice; seeding again gives each answer the
    // same start.
    seedDice();
    const store = playDayWith([line], fields);
    const { currentEvent: event, isPaused } = store.getState();
    expect(isPaused).toBe(true);
    const before = read(store.getState());
    handleEventOption(
      store,
      event?.id ?? '',
      event?.options.find(({ id }) => id === option),
    );
    expect([option, compare(before, read(store.getState()))]).toEqual([option, changes]);
  }
});

// The payload names 111350, yet the player may be asked for another sum: the log line and the
// first option must agree on the one that counts.
it('demands in the log what the dialog demands, not what the day has reckoned', () => {
  const demand = { ...rome, warScore: -300, demandType: 'tribute', demandAmount: 111_350 };
  const { currentEvent, logs } = playDayWith([`AI_DEMAND_SURRENDER:${JSON.stringify(demand)}`], atWar).getState();
  const told = logs.flatMap((line) => /劝降通牒：罗马 要求你支付 (\d+) 银币/.exec(line)?.[1] ?? []);
  expect(told).toHaveLength(1);
  // The log has plain digits and the dialog the short form, so the told sum is formatted before
  // the two are compared.
  expect(currentEvent?.options[0]?.description).toContain(formatNumberShortCN(Number(told[0])));
  expect(logs.join()).not.toContain('111350');
});

const civilWar = { ...atWar, isRebelNation: true, rebellionStratum: 'peasant', population: 40 } as const;
/**
 * The amounts differ so that each answer shows its own: 20 people lost, 400 silver moved, or 730
 * of subsidy, which must appear as 2 a day, that is 730 / 365.
 */
const demand = { ...rome, rebellionStratum: 'peasant', massacreAmount: 20, reformAmount: 400, subsidyTotalAmount: 730 };

// Each accepted term removes rome, the rebel nation; the reform also moves 400 silver from the
// treasury into the peasants' wealth.
it.each([
  ['accept_massacre', { population: -20, nations: ['troy'] }],
  ['accept_subsidy', { subsidy: 2, nations: ['troy'] }],
  ['accept_reform', { silver: -400, peasants: 400, nations: ['troy'] }],
  ['reject', {}],
])('ends a civil war on the terms that the player chose, and leaves no front behind: %s', (option, expected) => {
  const store = playDayWith([`REBEL_DEMAND_SURRENDER:${JSON.stringify(demand)}`], civilWar);
  const look = () => {
    const { population, resources, classWealth, activeEventEffects, nations } = store.getState();
    return {
      population,
      silver: resources.silver ?? 0,
      peasants: classWealth.peasant ?? 0,
      subsidy: activeEventEffects.forcedSubsidy?.[0]?.dailyAmount ?? 0,
      nations: nations.map(({ id }) => id),
    };
  };
  const before = look();
  const { currentEvent: event, activeFronts } = store.getState();
  // The game was given no front, so the day has opened this one for the rebels' war.
  expect(activeFronts).toMatchObject([{ status: 'active' }]);
  expect(event?.options).toHaveLength(4);
  const answer = event?.options.find(({ id }) => id === option);
  handleEventOption(store, event?.id ?? '', answer);
  const after = look();
  // The defaults say that nothing happened, and expected is spread over them: accept_massacre thus
  // also demands that silver, peasants and subsidy stay as they were.
  expect({
    population: after.population - before.population,
    silver: Math.round(after.silver - before.silver),
    peasants: Math.round(after.peasants - before.peasants),
    subsidy: after.subsidy,
    nations: after.nations,
  }).toEqual({ population: 0, silver: 0, peasants: 0, subsidy: 0, nations: ['rome', 'troy'], ...expected });
  expect(store.getState().activeFronts).toMatchObject([{ status: option === 'reject' ? 'active' : 'collapsed' }]);
});

// The rebels ask for peace and present their demand on the same day; whatever the player picks in
// that demand, nobody may die for it.
it.each(['accept_massacre', 'reject'])('lets rebels who gave up that day dictate nothing: %s', (answer) => {
  const surrendered = { ...civilWar, isPeaceRequesting: true };
  const store = playDayWith([`REBEL_DEMAND_SURRENDER:${JSON.stringify(demand)}`], surrendered);
  const { population } = store.getState();
  const chosen: (string | undefined)[] = [];
  // More than one dialog can wait. The loop ends only because handleEventOption closes the current
  // one; a dialog without the wanted id gets its first option.
  for (let event = store.getState().currentEvent; event; event = store.getState().currentEvent) {
    const option = event.options.find(({ id }) => id === answer) ?? event.options[0];
    chosen.push(option?.id);
    handleEventOption(store, event.id, option);
  }
  // Without this the test would pass even if the demand had never been shown.
  expect(chosen).toContain(answer);
  expect(store.getState().population).toBe(population);
  expect(store.getState().logs.join()).not.toContain('内战继续');
});

// The option stays in the dialog but is disabled, hence the filter; the three answers that take no
// silver at once remain open.
it('closes the reform that rebels ask for while the treasury cannot pay it', () => {
  const reform = { ...demand, reformAmount: 1e9 };
  const store = playDayWith([`REBEL_DEMAND_SURRENDER:${JSON.stringify(reform)}`], civilWar);
  const open = store.getState().currentEvent?.options.filter(({ disabled }) => !disabled);
  expect(open?.map(({ id }) => id)).toEqual(['accept_massacre', 'accept_subsidy', 'reject']);
});

// No line is needed: isPeaceRequesting on a rebel nation is enough to end the war. Of its 40
// people, 20 come back.
it('takes rebels who give up back into the country', () => {
  const store = playDayWith([], { ...civilWar, isPeaceRequesting: true });
  const { currentEvent, nations, activeFronts, logs } = store.getState();
  expect(currentEvent?.id).toMatch(/^rebellion_end_victory_/);
  expect(nations.map(({ id }) => id)).toEqual(['troy']);
  expect(activeFronts.filter(({ status }) => status === 'active')).toEqual([]);
  expect(logs).toContain('20名自耕农回归了你的统治。');
});

// The second line has broken JSON and must stay silent, so one call remains. It comes during the
// day, before the dialog has an answer.
it('tells the ideologies of each declaration of war once', () => {
  const emit = vi.spyOn(ideologyEventBus, 'emit');
  playDayWith([`WAR_DECLARATION_EVENT:${JSON.stringify(rome)}`, 'WAR_DECLARATION_EVENT:{'], { isAtWar: true });
  const told = emit.mock.calls.filter(([event]) => event === 'on_war_start');
  expect(told).toEqual([['on_war_start', { nationId: 'rome', nationName: '罗马' }, 0]]);
});

// No answer is given: the attack on troy brings the war with rome by itself, and acknowledging the
// dialog afterwards only costs stability, as the table shows.
it('goes to war for an ally', () => {
  const store = playDayWith(['ALLY_ATTACKED_EVENT:{"allyId":"troy","attackerId":"rome"}']);
  expect(store.getState().nations[0]).toMatchObject({ id: 'rome', isAtWar: true, relation: 10 });
  expect(store.getState().activeFronts).toMatchObject([{ attackerId: 'rome', status: 'active' }]);
});

// A higher score opens more answers, up to 7 in these rows, and every open answer except reject
// must end the war.
it.each([
  [480, 7],
  [400, 7],
  [100, 4],
  [10, 2],
])('takes a plea for peace at its word: with a war score of %d there are %d answers', (warScore, count) => {
  // A plain sentence with no token at its start: it is for answerPeaceSentences to pick up, while
  // the search for marks passes over it.
  const plea = '🤝 罗马 请求和平，愿意支付 120 银币作为赔款。首都已岌岌可危，被迫求和。';
  const ask = () => playDayWith([plea], { ...atWar, isPeaceRequesting: true }, warScore);
  const { currentEvent, nations } = ask().getState();
  expect(nations[0]?.isPeaceRequesting).toBe(false);
  const options = currentEvent?.options.filter(({ disabled }) => !disabled) ?? [];
  expect(options).toHaveLength(count);
  for (const { id } of options) {
    const store = ask();
    const event = store.getState().currentEvent;
    handleEventOption(
      store,
      event?.id ?? '',
      event?.options.find((option) => option.id === id),
    );
    expect([id, store.getState().nations[0]?.isAtWar]).toEqual([id, id === 'reject']);
  }
});

it('tells of raids, trade and broken alliances without a question', () => {
  // Two raids are in the log, but one notice is expected, that of the first. Its powerRatio is 40
  // / 80 = 0.5.
  const raid = { nationName: '罗马', actionName: '围城', ourPower: 40, enemyPower: 80, foodLoss: 30, silverLoss: 0 };
  const { battleNotifications, tradeStats, logs, currentEvent } = playDayWith([
    `❗RAID_EVENT❗${JSON.stringify(raid)}`,
    '❗RAID_EVENT❗{"nationName":"高卢"}',
    'AI_TRADE_EVENT:{"nationName":"罗马","tradeType":"export","resourceKey":"food","quantity":5,"tariff":12}',
    'AI_BREAK_ALLIANCE:{"nationName":"罗马","reason":"relation_low"}',
  ]).getState();
  expect(currentEvent).toBeNull();
  expect(battleNotifications).toHaveLength(1);
  // Only the end of description is fixed: food alone is listed there, since a silverLoss of 0 gets
  // no entry.
  const { description, ...result } = battleNotifications[0]?.result ?? {};
  expect(result).toMatchObject({
    missionName: '罗马 的围城',
    victory: false,
    powerRatio: 0.5,
    isRaid: true,
    foodLoss: 30,
  });
  expect(description).toMatch(/围城损失：\n粮食 -30$/);
  expect(tradeStats.tradeTax).toBe(12);
  expect(logs).toContain('[联盟破裂] 由于双方关系恶化，罗马 决定解除与你的同盟关系。');
});

it('believes no mark inside a line, and none about nobody', () => {
  // Each line fails in its own way: a mark after other words, an id that no nation has, broken
  // JSON, a token in small letters, and news of a war that rome's own fields do not show.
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
