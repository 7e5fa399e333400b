/*
 * Plays wars, peace deals and vassal actions through the action creators on a store and checks the
 * state they leave behind. Each test builds a small world, sends actions by nation id and reads
 * the state afresh, because a snapshot taken earlier doesn't show later changes. The dice are
 * fixed before each test, so that outcomes left to chance come out the same every time. New log
 * lines stand first, which is why many checks look at index 0.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { GameState } from '../state/game-state';
import { fixDice } from '../testing/dice';
import { game } from '../testing/game';
import { nation } from '../testing/nation';
import { createWarFront } from '../war/fronts';
import type { Nation, Organization } from '../world/records';
import { createDiplomacyActions } from './diplomacy';
import { createMilitaryActions } from './military';
import type { AgreedPeace } from './war-peace';

/**
 * The first member doubles as the founder; the type is what makes the members allies in war.
 */
const pact = (id: string, ...members: string[]): Organization => ({
  id,
  type: 'military_alliance',
  name: id,
  founderId: members[0] ?? '',
  members,
  createdDay: 1,
  isActive: true,
});

/**
 * Names default to ids, so expected log lines can be written with ids. The other fields are spread
 * last and therefore win over epoch 5 and day 100.
 */
function world(nations: Partial<Nation>[], organizations: Organization[] = [], fields: Partial<GameState> = {}) {
  const { resources, treasuryChangeLog: _, ...others } = fields;
  const store = game({
    epoch: 5,
    daysElapsed: 100,
    nations: nations.map((one) => nation({ name: one.id, ...one })),
    diplomacyOrganizations: { organizations, lastGlobalGiftToPlayerDay: 0 },
    resources,
    ...others,
  });
  // The cast hides a miss: an id that has left the world gives undefined.
  const find = (id: string) => store.getState().nations.find((one) => one.id === id) as Nation;
  return { store, act: createDiplomacyActions(store).handleDiplomaticAction, find, read: store.getState };
}

beforeEach(() => fixDice(0));
afterEach(() => vi.restoreAllMocks());

describe('a declaration of war', () => {
  it('calls the allies of both sides, and leaves out those who are bound to both', () => {
    // Only friendOfEnemy joins the enemy. The nation vassalOfOther has an overlord, and both is
    // allied with each side. The third pact ties torn to helper, so torn won't fight the player's
    // ally and helper won't fight the enemy's.
    const { act, find, read } = world(
      [
        { id: 'enemy' },
        { id: 'friendOfEnemy', relation: 90 },
        { id: 'vassalOfOther', vassalOf: 'enemy' },
        { id: 'helper' },
        { id: 'both' },
        { id: 'torn' },
      ],
      [
        pact('theirs', 'enemy', 'friendOfEnemy', 'vassalOfOther', 'both', 'torn'),
        pact('ours', 'player', 'helper', 'both'),
        pact('third', 'torn', 'helper'),
      ],
    );
    act('enemy', 'declare_war');
    const enemies = read().nations.filter(({ isAtWar }) => isAtWar);
    expect(enemies.map(({ id }) => id)).toEqual(['enemy', 'friendOfEnemy']);
    // 90 less 40 for joining the enemy would be 50, and the cap on relations at war brings it down
    // to 15.
    expect(find('friendOfEnemy').relation).toBe(15);
    expect(read().activeFronts.map(({ warId }) => warId)).toEqual(['player_vs_enemy', 'player_vs_friendOfEnemy']);
    expect(read().logs.some((line) => line.startsWith('⚖️ both 同时是你和 enemy 的盟友'))).toBe(true);
    expect(read()).toMatchObject({ isPaused: true, diplomaticReputation: 45 });
  });

  // Nothing ties helper to the other pact, so it takes on the target and the target's ally alike,
  // and second lists the war from its own side too.
  it('sends a free ally against all enemies', () => {
    const { act, find } = world(
      [{ id: 'enemy' }, { id: 'second' }, { id: 'helper' }],
      [pact('theirs', 'enemy', 'second'), pact('ours', 'player', 'helper')],
    );
    act('enemy', 'declare_war');
    expect(find('helper').foreignWars).toMatchObject({
      enemy: { isAtWar: true, followingAlliance: true },
      second: { isAtWar: true },
    });
    expect(find('second').foreignWars?.helper).toMatchObject({ isAtWar: true, warStartDay: 100 });
  });

  // On day 100 a peace until 101 still holds. The target's relation falls by 35, from 50 to 15,
  // and everyone else's by 10, which is 35 * 0.3 rounded down. The freeze lasts 90 + 5 * 30 = 240
  // days, up to day 340. A peace until 100 is already over, so only the plain cost of a
  // declaration is left.
  it.each([
    [
      'breaks the peace on its last day',
      101,
      15,
      40,
      35,
      { frozen: true, frozenReason: 'war_breach', frozenUntil: 340 },
    ],
    ['breaks nothing when it is over', 100, 50, 50, 45, {}],
  ])('%s', (_, peaceTreatyUntil, relation, others, diplomaticReputation, frozen) => {
    const overseasInvestments = [{ id: 'oi', targetNationId: 'enemy' }] as GameState['overseasInvestments'];
    const { act, find, read } = world([{ id: 'enemy', peaceTreatyUntil }, { id: 'other' }], [], {
      overseasInvestments,
    });
    act('enemy', 'declare_war');
    expect([find('enemy').relation, find('other').relation]).toEqual([relation, others]);
    // With an empty frozen object this demands that the investment has gained no fields.
    expect(read().overseasInvestments).toEqual([{ id: 'oi', targetNationId: 'enemy', ...frozen }]);
    expect(read().diplomaticReputation).toBe(diplomaticReputation);
  });

  it('is refused against partners, vassals and present enemies', () => {
    const { act, read } = world(
      [{ id: 'partner' }, { id: 'vassal', vassalOf: 'player' }, { id: 'enemy', isAtWar: true }],
      [pact('盟约', 'player', 'partner')],
    );
    const before = read();
    for (const id of ['partner', 'vassal', 'enemy']) act(id, 'declare_war');
    // Each refusal writes a log line, so the logs are put back before the comparison; everything
    // else must be untouched.
    expect({ ...read(), logs: before.logs }).toEqual(before);
    // Three refusals came in, newest first, so index 2 holds the first one, for partner.
    expect(read().logs[2]).toBe('无法宣战：partner 与你同属军事组织 盟约。必须先退出组织才能宣战！');
  });
});

// The columns are the men sent, the points for the front and the men left afterwards. A lost
// strike counts against the player, hence -6 for the single man who doesn't return.
it.each([
  [300, 8, 300],
  [1, -6, 0],
])('a strike with %i men counts among the battles of its front: %i points, and %i return', (militia, points, left) => {
  const { store, find, read } = world([{ id: 'enemy', isAtWar: true, population: 3000 }], [], { army: { militia } });
  const front = createWarFront('enemy', 'player', 0);
  // The front has to be in the store before the strike, or there would be none here to take the
  // points.
  store.setActiveFronts([front]);
  createMilitaryActions(store).launchBattle('raid', 'enemy');
  expect(read().activeFronts[0]).toMatchObject({ warScoreBreakdown: { battle: points }, warScore: points });
  expect(find('enemy').warScore).toBe(points);
  expect(read().army).toEqual({ militia: left });
});

describe('peace', () => {
  it('takes its terms from the war and settles them as agreed', () => {
    const { act, find, read } = world([{ id: 'enemy', isAtWar: true, warScore: 600, population: 5000 }]);
    act('enemy', 'peace');
    const annexation = read().currentEvent?.options?.find(({ id }) => id === 'demand_annex');
    // Read before the callback, because the annexation adds the 5000 to this very number.
    const { population } = read();
    // If the war score didn't offer annexation, the optional calls would do nothing and the checks
    // below would fail.
    annexation?.callback?.();
    expect(find('enemy')).toMatchObject({ isAnnexed: true, population: 0, isAtWar: false });
    expect(read().population).toBe(population + 5000);
  });

  // The action finalize_peace skips the dialog, so terms that the dialog wouldn't offer get this
  // far and must be stopped by the settlement itself.
  it.each<[string, AgreedPeace, string]>([
    ['an annexation that the war does not allow', { type: 'demand_annex' }, '战争分数不足，无法提出吞并要求。'],
    ['more silver than there is', { type: 'pay_high', value: 1e6 }, '银币不足，无法支付赔款（需要 1000000）。'],
  ])('refuses %s', (_, terms, line) => {
    const { act, find, read } = world([{ id: 'enemy', isAtWar: true, warScore: 100 }]);
    act('enemy', 'finalize_peace', terms);
    expect(read().logs[0]).toBe(line);
    expect(find('enemy').isAtWar).toBe(true);
  });

  // The value is the daily amount. Signing takes no silver yet, and the plan is accepted although
  // 20 * 1095 = 21900 is far more than the 500 at hand.
  it('pays an instalment plan day by day', () => {
    const { act, find, read } = world([{ id: 'enemy', isAtWar: true }], [], { resources: { silver: 500 } });
    act('enemy', 'finalize_peace', { type: 'pay_installment', value: 20 });
    expect(find('enemy')).toMatchObject({ isAtWar: false, relation: 60 });
    expect(read().resources.silver).toBe(500);
    expect(read().playerInstallmentPayment).toMatchObject({ nationId: 'enemy', amount: 20, remainingDays: 1095 });
    expect(read().logs[0]).toBe('与 enemy 达成和平协议。');
  });

  // Paying 200 leaves 300 silver, the rebels vanish and no peasants come back. If the rebels pay,
  // half of their 301 people, rounded down to 150, rejoin the 100 peasants.
  it('ends a rebellion: whoever pays has lost', () => {
    vi.useFakeTimers();
    const rebels = {
      id: 'rebels',
      isRebelNation: true,
      isAtWar: true,
      rebellionStratum: 'peasant',
      population: 301,
    } as const;
    const fields = { popStructure: { peasant: 100 }, resources: { silver: 500 } };
    const defeat = world([rebels], [], fields);
    defeat.act('rebels', 'finalize_peace', { type: 'pay_high', value: 200 });
    expect(defeat.read()).toMatchObject({ nations: [], popStructure: { peasant: 100 }, resources: { silver: 300 } });
    // The first world has lost its rebels, so the opposite outcome needs a new one.
    const victory = world([rebels], [], fields);
    victory.act('rebels', 'finalize_peace', { type: 'demand_high', value: 200 });
    expect(victory.read().popStructure.peasant).toBe(250);
    vi.useRealTimers();
  });
});

describe('vassals', () => {
  it('are taken from a beaten enemy, not from a victor', () => {
    // A positive war score favours the player, so -900 is far from the 800 needed.
    const enemy = { id: 'enemy', isAtWar: true, warScore: -900 };
    const losing = world([enemy]);
    losing.act('enemy', 'establish_vassal', { vassalType: 'vassal' });
    expect(losing.read().logs[0]).toContain('战争分数不足（需要 800）');
    const winning = world([{ id: 'enemy' }]);
    // War is declared through the action rather than set in the fixture, so that there is a front
    // whose collapse can be checked.
    winning.act('enemy', 'declare_war');
    winning.store.setNations((nations) => nations.map((one) => ({ ...one, warScore: 900 })));
    winning.act('enemy', 'establish_vassal', { vassalType: 'vassal' });
    expect(winning.find('enemy')).toMatchObject({ vassalOf: 'player', isAtWar: false });
    expect(winning.read().activeFronts[0]?.status).toBe('collapsed');
  });

  it('join the wars that they do not fight yet, for silver', () => {
    const vassal = { id: 'vassal', vassalOf: 'player', wealth: 12_345 };
    const { act, find, read } = world([vassal, { id: 'enemy', isAtWar: true }], [], { resources: { silver: 4000 } });
    act('vassal', 'call_to_arms');
    act('vassal', 'call_to_arms');
    // The price of 1734 is taken once: the second call finds no enemy to add and is refused before
    // any silver moves.
    expect(read().resources.silver).toBe(4000 - 1734);
    expect(find('vassal').foreignWars?.enemy).toMatchObject({ isAtWar: true, suzerainTarget: 'player' });
    // The exact match also proves that the enemy's record carries no mark of following a suzerain.
    expect(find('enemy').foreignWars?.vassal).toEqual({ isAtWar: true, warStartDay: 100, warScore: 0 });
    expect(read().logs[0]).toBe('⚠️ vassal 已经在与你的所有敌人交战中。');
  });

  it('are let go in peace', () => {
    const { act, find, read } = world([{ id: 'vassal', vassalOf: 'player', relation: 90 }]);
    act('vassal', 'release_vassal');
    // By now the nation is no vassal, so this is refused. Otherwise the bonus of 15 would count
    // twice and the reputation would pass 65.
    act('vassal', 'release_vassal');
    expect(find('vassal')).toMatchObject({ vassalOf: null, relation: 100 });
    expect(read().diplomaticReputation).toBe(65);
  });
});
