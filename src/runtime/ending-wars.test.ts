/*
 * Checks how wars with the player end, from the chance that terms are accepted to what changes
 * hands and what is cleared away afterwards. Most cases build a small game with atWar, run one of
 * the peace or war functions on its store and compare the state that results. Dice are fixed
 * before each test, so acceptance does not depend on luck. The last group starts real fronts
 * first, because atWar only sets the nation's own war fields.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { GameState } from '../state/game-state';
import type { GameStore } from '../state/game-store';
import { fixDice } from '../testing/dice';
import { game } from '../testing/game';
import { nation } from '../testing/nation';
import type { Engagement } from '../war/records';
import type { PeaceTermId } from '../world/diplomacy/peace-terms';
import type { Nation } from '../world/records';
import { getLoopMemory } from './current-memory';
import { editGame } from './game-edit';
import { sumUpLastingStates } from './lasting-states';
import { getPeaceAcceptance, handleEnemyPeaceAccept, handlePlayerPeaceProposal } from './peace-talks';
import { cleanupWarRuntimeState, startWarAgainstPlayer } from './war-runtime';

/**
 * The starting point for most cases: day 100, 100 silver and an enemy with a war score of 600. A
 * peace of 365 days made here therefore lasts until day 465. Both arguments override these
 * defaults, and nations given in the second replace both nations.
 */
function atWar(fields: Partial<Nation> = {}, state: Partial<Omit<GameState, 'treasuryChangeLog'>> = {}) {
  const store = game({
    daysElapsed: 100,
    resources: { silver: 100 },
    nations: [nation({ id: 'enemy', name: '敌国', isAtWar: true, warScore: 600, ...fields }), nation({ id: 'other' })],
    ...state,
  });
  // Both read and find fetch the current state at each call, so they can be used before and after
  // a change.
  return { store, read: store.getState, find: () => store.getState().nations[0] as Nation };
}

// A roll of 0 lets the proposals below be accepted. The case about a refusal sets its own roll of
// 0.99.
beforeEach(() => fixDice(0));
afterEach(() => vi.restoreAllMocks());

it.each<[PeaceTermId, number, number, number]>([
  ['demand_high', 300, 0.3, 0.8789],
  ['demand_high', 1000, 0, 0.935],
  ['demand_high', 49, 0, 0.3],
  ['demand_vassal', 49, 0, 0.5],
  ['pay_standard', -200, 0, 0.24],
  ['pay_standard', -200, 1, 0.192],
  ['peace_only', 0, 0, 0.25],
])('%s at a war score of %i is accepted by an aggression of %d in %d of cases', (term, score, aggression, chance) => {
  // By default toBeCloseTo allows a difference of just under 0.005, so the last digits in the
  // table are a guide and not an exact demand. In the two pay_standard rows, full aggression takes
  // a fifth off the chance: 0.24 times 0.8 is 0.192.
  expect(getPeaceAcceptance(term, score, aggression)).toBeCloseTo(chance);
});

describe("the player's terms", () => {
  // The enemy begins with a wealth of 1000, as the rows show. Asking for 700 leaves 300 and lifts
  // the player's silver from 100 to 800, while asking for 7000 brings only the 1000 there is.
  // Instalments of 5 over 1095 days make 5475, and an open market of 1095 days counted from day
  // 100 ends on day 1195.
  it.each<[string, PeaceTermId, number | string, Partial<Nation>, Partial<GameState>]>([
    ['silver', 'demand_high', 700, { wealth: 300 }, { resources: { silver: 800 } }],
    ['all the silver there is', 'demand_high', 7000, { wealth: 0 }, { resources: { silver: 1100 } }],
    [
      'reparations day by day',
      'demand_installment',
      5,
      { installmentPayment: { amount: 5, remainingDays: 1095, totalAmount: 5475, paidAmount: 0 } },
      {},
    ],
    [
      'an open market',
      'demand_open_market',
      1095,
      { openMarketUntil: 1195, treaties: [expect.objectContaining({ direction: 'war_forced', endDay: 1195 })] },
      {},
    ],
    ['a vassal', 'demand_vassal', 'vassal', { vassalOf: 'player', tributeRate: 0.1 }, {}],
    ['people', 'demand_population', 300, { population: 700 }, { maxPopBonus: 300 }],
    ['payments of his own', 'pay_high', 60, { wealth: 1060 }, { resources: { silver: 40 } }],
  ])('bring %s and peace', (_, term, value, after, country) => {
    const { store, find, read } = atWar();
    handlePlayerPeaceProposal(store, 'enemy', term, value);
    expect(find()).toMatchObject({ isAtWar: false, warScore: 0, peaceTreatyUntil: 465, ...after });
    expect(read()).toMatchObject(country);
  });

  it.each<[string, PeaceTermId, number, string]>([
    ['no silver', 'pay_high', 150, '银币不足，无法支付赔款（需要 150）。'],
    ['no people', 'offer_population', 30, '人口不足，无法割让（需要 30）。'],
    ['too little success', 'demand_annex', 0, '战争分数不足，无法提出吞并要求。'],
  ])('change nothing with %s', (_, term, value, line) => {
    // Each row fails on one limit of this setup: 100 silver against 150, a war score of 400 that
    // is too low for annexing, and 30 people out of 35. The last shows that having more people
    // than the offer is not enough.
    const { store, read } = atWar({ warScore: 400 }, { population: 35 });
    const before = read();
    handlePlayerPeaceProposal(store, 'enemy', term, value);
    expect(read().logs[0]).toBe(line);
    // The logs are put back before comparing because the refusal itself adds a line; everything
    // else must be unchanged.
    expect({ ...read(), logs: before.logs }).toEqual(before);
  });

  it('cost goodwill when they are refused', () => {
    fixDice(0.99);
    const { store, find, read } = atWar();
    handlePlayerPeaceProposal(store, 'enemy', 'demand_high', 10);
    // The war goes on and the relation falls to 45, and the player is told through an event.
    expect(find()).toMatchObject({ isAtWar: true, relation: 45 });
    expect(read().currentEvent).toBeTruthy();
  });
});

// The relation starts at 50 in all three cases. Only accepting the enemy's offer of plain peace
// adds 10; taking silver, or proposing plain peace oneself, adds nothing.
it.each<[string, (store: GameStore) => void, number]>([
  ['an offer of plain peace', (store) => handleEnemyPeaceAccept(store, 'enemy', 'peace_only'), 60],
  ['an offer of silver', (store) => handleEnemyPeaceAccept(store, 'enemy', 'standard', 10), 50],
  ["the player's own plain peace", (store) => handlePlayerPeaceProposal(store, 'enemy', 'peace_only'), 50],
])('after %s the relation is as it has to be', (_, end, relation) => {
  const { store, find } = atWar({ relation: 50 });
  end(store);
  expect(find()).toMatchObject({ isAtWar: false, relation });
});

it('leaves no report of the war for the days after the peace', () => {
  const { store, read } = atWar();
  // This memory belongs to the store, so the peace works on the same lasting states that the test
  // fills. A separate object would not show whether they are cleared.
  const { lastingStates } = getLoopMemory(store);
  for (const day of [98, 99, 100]) sumUpLastingStates(lastingStates, ['💸 敌军掠夺了我方 500 银币'], day);
  handlePlayerPeaceProposal(store, 'enemy', 'peace_only', 0);
  // The newest line comes first. The plunder still held back is written out as one line of 1000
  // when peace is made, and the empty result for day 110 proves that nothing is left to report
  // later.
  expect(read().logs.slice(0, 2)).toEqual(['🕊️ 与 敌国 签署和平协议，战争结束。', '💸 敌军掠夺了我方 1000 银币']);
  expect(sumUpLastingStates(lastingStates, [], 110)).toEqual([]);
});

// An answer can arrive after the war is over. Even annexing must then leave the whole state alone,
// logs included.
it('takes and gives nothing for a peace that has been made already', () => {
  const { store, read } = atWar({ isAtWar: false });
  const before = read();
  handleEnemyPeaceAccept(store, 'enemy', 'annex');
  expect(read()).toEqual(before);
});

it('annexes people and buildings, and what the two owned in each other', () => {
  const { store, find, read } = atWar(
    { population: 523.7, virtualBuildings: { farm: 2.9 } },
    {
      population: 100,
      popStructure: { peasant: 100 },
      buildings: { farm: 1 },
      overseasInvestments: [{ id: 'a', targetNationId: 'enemy' }] as GameState['overseasInvestments'],
      foreignInvestments: [{ id: 'b', ownerNationId: 'enemy' }] as GameState['foreignInvestments'],
    },
  );
  handleEnemyPeaceAccept(store, 'enemy', 'annex');
  // Fractions are dropped before adding: 523.7 people count as 523 and make 623 in all, listed as
  // unemployed, and 2.9 farms count as 2 and make 3 with the player's own.
  expect(read()).toMatchObject({
    population: 623,
    popStructure: { peasant: 100, unemployed: 523 },
    buildings: { farm: 3 },
    overseasInvestments: [],
    foreignInvestments: [],
    diplomaticReputation: 40,
  });
  expect(find()).toMatchObject({ isAnnexed: true, annexedBy: 'player', annexedAt: 100, population: 0, wealth: 0 });
});

it("ends a new vassal's wars with the player's friends", () => {
  const war = { isAtWar: true, warScore: 5 };
  const { store, read } = atWar({ foreignWars: { other: war, third: war } });
  // The other nation becomes the player's vassal and so counts as a friend, while the third has no
  // tie to the player. Both ends of each war are recorded, because peace has to be entered on both
  // sides.
  store.setNations(([enemy, other]) => [
    enemy as Nation,
    { ...(other as Nation), vassalOf: 'player', foreignWars: { enemy: war } },
    nation({ id: 'third', foreignWars: { enemy: war } }),
  ]);
  handleEnemyPeaceAccept(store, 'enemy', 'vassal');
  const [enemy, vassal, third] = read().nations;
  // Only the war with the player's vassal ends, with the same 365 days of peace. The war with the
  // third nation must stay exactly as it was, on both sides.
  expect(enemy?.foreignWars).toMatchObject({ other: { isAtWar: false, peaceTreatyUntil: 465 }, third: war });
  expect(vassal?.foreignWars?.enemy?.isAtWar).toBe(false);
  expect(third?.foreignWars?.enemy).toEqual(war);
});

describe('the war on the ground', () => {
  it('starts once, with the enemy attacking', () => {
    const { store, read, find } = atWar({ isAtWar: false });
    startWarAgainstPlayer(editGame(store), 'enemy');
    startWarAgainstPlayer(editGame(store), 'enemy', { showEvent: false, logMessage: '再战' });
    // Matching against an array also checks its length, so a second front from the repeated start
    // would fail here. The second call still writes its log message.
    expect(read().activeFronts).toMatchObject([{ warId: 'enemy_vs_player', startDay: 100, status: 'active' }]);
    expect(find()).toMatchObject({ isAtWar: true, warStartDay: 100, warScore: 600, warReason: 'normal' });
    expect(read().logs[0]).toBe('再战');
  });

  it('ends with its battles, and frees the corps of the player', () => {
    const { store, read } = atWar();
    startWarAgainstPlayer(editGame(store), 'enemy');
    // The second war is there to show that ending the first leaves its front and its corps alone.
    startWarAgainstPlayer(editGame(store), 'other');
    const [front, otherFront] = read().activeFronts.map(({ id }) => id);
    const side = { currentUnits: {}, corpsIds: [], morale: 50 };
    const battle = { id: 'b', frontId: front, status: 'active', currentRound: 3, attacker: side, defender: side };
    const corps = { name: '', units: {}, status: 'deployed', assignedFrontId: front };
    // The records hold just the fields this case needs, hence the casts. The three corps differ in
    // one point each: the player's own, one marked as AI on the same front, and one on the other
    // front.
    store.set({
      activeBattles: [battle as unknown as Engagement],
      militaryCorps: [
        { ...corps, id: 'own' },
        { ...corps, id: 'theirs', isAI: true },
        { ...corps, id: 'elsewhere', assignedFrontId: otherFront },
      ] as GameState['militaryCorps'],
    });
    cleanupWarRuntimeState(editGame(store), 'enemy');
    expect(read().activeFronts.map(({ status }) => status)).toEqual(['collapsed', 'active']);
    expect(read().activeBattles[0]).toMatchObject({
      status: 'ended',
      result: { reason: 'peace_treaty', winner: 'attacker', totalRounds: 3, finalized: true },
    });
    // Only the player's corps on the collapsed front is freed; the AI's corps there stays
    // deployed.
    expect(read().militaryCorps.map(({ status }) => status)).toEqual(['idle', 'deployed', 'deployed']);
  });
});
