/*
 * Checks the rules behind the detail of a nation: which actions are offered, which treaties hold,
 * how many merchants may go, what is known of its wealth and army, and who would join a war. Each
 * test builds plain nations with the nation helper and calls the rule directly. Where a rule reads
 * the whole state, a store is made with the game helper first. The war test also carries out a
 * real declaration, to hold the forecast against what happens.
 */
import { describe, expect, it } from 'vitest';
import { declareWar } from '../../actions/war-declaration';
import { editGame } from '../../runtime/game-edit';
import type { GameState } from '../../state/game-state';
import { game } from '../../testing/game';
import { nation } from '../../testing/nation';
import type { Corps } from '../../war/records';
import type { Nation, Organization } from '../../world/records';
import { estimateFoggedMilitary } from './fogged-military';
import { getMerchantPlaces } from './merchant-places';
import { formatActionCost, listNationActions, type NationActionId } from './nation-actions';
import { describeNationFigures } from './nation-figures';
import { getBreachWait, listTreaties } from './treaties';
import { listAllianceThreats, listIdleCorps } from './war-choices';

/**
 * The name doubles as the id, so that expectations can tell alliances apart by it. The first
 * member is the founder.
 */
const alliance = (name: string, members: string[]): Organization => ({
  id: name,
  name,
  type: 'military_alliance',
  founderId: members[0] ?? '',
  members,
  createdDay: 0,
  isActive: true,
});

describe('the actions toward a nation', () => {
  // Gives back a lookup by action id, which yields undefined for an action that isn't offered at
  // all. The given state is spread last, so its resources replace the 5000 silver as a whole.
  const actions = (fields: Partial<Nation>, state: Partial<GameState> = {}) => {
    const target = nation(fields);
    const { treasuryChangeLog, ...rest } = state;
    const store = game({ epoch: 3, resources: { silver: 5000 }, nations: [target], ...rest });
    return (id: NationActionId) => listNationActions(store.getState(), target).find((action) => action.id === id);
  };

  it('wait for their cooldown', () => {
    // A gift on day 100 with 20 days left on day 110 means a cooldown of 30 days; on day 130
    // exactly it is over.
    const fields = { lastDiplomaticActionDay: { gift: 100 } };
    expect(actions(fields, { daysElapsed: 110 })('gift')).toMatchObject({
      disabled: true,
      desc: '冷却中，还需 20 天',
    });
    expect(actions(fields, { daysElapsed: 130 })('gift')?.disabled).toBe(false);
  });

  it('say what stands in their way', () => {
    expect(actions({}, { resources: { silver: 1 } })('gift')).toMatchObject({ disabled: true });
    expect(actions({}, { epoch: 1 })('negotiate')).toMatchObject({
      disabled: true,
      desc: '未解锁：需要进入古典时代',
    });
    expect(actions({ vassalOf: 'player' })('war')?.desc).toBe('无法宣战：该国为你的附庸。');
    // The target keeps the default id dawn_tribe, which makes it a fellow member of the player's
    // alliance.
    const organizations = [alliance('北约', ['player', 'dawn_tribe'])];
    const bound = { diplomacyOrganizations: { organizations, lastGlobalGiftToPlayerDay: 0 } };
    expect(actions({}, bound)('war')).toMatchObject({
      disabled: true,
      desc: '无法宣战：同属军事组织 北约，需先退出。',
    });
  });

  it('offer peace in a war and war in peace', () => {
    // The action that doesn't fit is missing from the list, not merely disabled, hence undefined
    // beside false.
    const atWar = actions({ isAtWar: true });
    expect([atWar('war'), atWar('peace')?.disabled]).toEqual([undefined, false]);
    expect([actions({})('peace'), actions({})('war')?.disabled]).toEqual([undefined, false]);
  });

  // Ten thousand is where the short form begins: 9999 is still written out, while 12345 is cut to
  // one decimal.
  it.each([
    [12_345, '银币 1.2万'],
    [9999, '银币 9999'],
  ])('cost %i as %s', (silver, text) => expect(formatActionCost(silver)).toBe(text));
});

it('lists what holds between two countries and how long', () => {
  // On day 100 the trade agreement has 10 + 365 - 100 = 275 days left, and the open market, ending
  // that very day, is gone already. A treaty without an end has no number of days. The military
  // alliance is left out although nothing ends it.
  const partner = nation({
    treaties: [
      { type: 'military_alliance' },
      { type: 'trade_agreement', startDay: 10, duration: 365 },
      { type: 'open_market', endDay: 100 },
      { type: 'non_aggression' },
    ],
  });
  expect(listTreaties(partner, 100)).toEqual([
    { type: 'trade_agreement', daysLeft: 275 },
    { type: 'non_aggression', daysLeft: undefined },
  ]);
});

it('lets treaties be broken only now and then', () => {
  const partner = nation({ lastTreatyBreachDay: 400 });
  // A breach on day 400 leaves 80 days to wait on day 500 and none on day 580, so the wait is 180
  // days here. A nation without any breach needs no wait, even on day 1.
  expect([getBreachWait(partner, 5, 500), getBreachWait(partner, 5, 580)]).toEqual([80, 0]);
  expect(getBreachWait(nation(), 5, 1)).toBe(0);
});

// The most that can be here is those already here plus the idle ones, capped by the limit. In the
// first row all ten are busy, so 4 stays 4; in the second, 3 elsewhere leave 7; in the third, the
// limit of 2 holds although 8 are idle; without a limit, 2 + 8 makes 10.
it.each([
  [{ dawn_tribe: 4, other: 6 }, 50, { assigned: 4, canAdd: false, most: 4 }],
  [{ other: 3 }, 50, { assigned: 0, canAdd: true, most: 7 }],
  [{ dawn_tribe: 2 }, 2, { assigned: 2, canAdd: false, most: 2 }],
  [{ dawn_tribe: 2 }, Number.POSITIVE_INFINITY, { assigned: 2, canAdd: true, most: 10 }],
])('of ten merchants, %j being sent and %f let in', (assignments, limit, places) => {
  expect(getMerchantPlaces('dawn_tribe', assignments, 10, limit)).toEqual(places);
});

it('shows the figures of a nation without accounts as far as they are known', () => {
  // The rows come as population, output, treasury and worth. Without accounts, worth falls back to
  // wealth alone, and 20000 shared by 100 people gives 200.0 each.
  const figures = describeNationFigures(nation({ wealth: 20_000, population: 100 }));
  expect(Object.values(figures).map(({ value, note }) => [value, note])).toEqual([
    ['100', undefined],
    ['未知', undefined],
    ['未知', undefined],
    ['2.0万', '人均 200.0'],
  ]);
});

it('hides the armies of strangers, and errs less about those of friends', () => {
  const guess = (relation: number, day = 0) =>
    estimateFoggedMilitary(nation({ relation, military: { fieldedPower: 1000 } }), 3, day).label;
  // Knowledge grows with the relation: nothing at 10, a hint at 30, a range at 50 and nearly the
  // true 1000 at 100.
  expect([guess(10), guess(30)]).toEqual(['未知', '情报不足']);
  expect(guess(50)).toMatch(/^\d.* - \d/);
  expect(guess(100)).toBe('约 1千');
  // The guess must not flicker from day to day, so days 0 and 29 agree. Over longer spans it has
  // to move, but neighbouring periods may happen to match, so two different guesses among four are
  // enough.
  expect(guess(45, 0)).toBe(guess(45, 29));
  expect(new Set([0, 30, 60, 90].map((day) => guess(45, day))).size).toBeGreaterThan(1);
});

it('names everybody whom a declaration of war will bring, each once', () => {
  const ids = ['target', 'a', 'b', 'c', 'friend'];
  const nations = [
    ...ids.map((id) => nation({ id })),
    nation({ id: 'ours', vassalOf: 'player' }),
    nation({ id: 'theirs', vassalOf: 'c' }),
    nation({ id: 'fighting', isAtWar: true }),
  ];
  // The first alliance brings only a and b: ours and theirs are vassals, and fighting is at war
  // already. The second adds c alone, since b has been named and friend shares an alliance with
  // the player. The last has nobody left to bring and is not listed.
  const organizations = [
    alliance('one', ['target', 'a', 'b', 'ours', 'theirs', 'fighting']),
    alliance('two', ['target', 'b', 'c', 'friend']),
    alliance('ours', ['player', 'friend']),
    alliance('idle', ['target', 'fighting']),
  ];
  const store = game({ nations, diplomacyOrganizations: { organizations, lastGlobalGiftToPlayerDay: 0 } });
  const threats = listAllianceThreats(nations[0] as Nation, store.getState());
  expect(threats.map(({ id, members }) => [id, members.map((member) => member.id)])).toEqual([
    ['one', ['a', 'b']],
    ['two', ['c']],
  ]);
  // The declaration must put exactly the nations of the forecast at war, beside the target and the
  // one that was fighting before. The forecast is taken first, because this changes the state it
  // reads.
  declareWar.carryOut(editGame(store), { id: 'target', nation: nations[0] }, undefined);
  const fighting = store.getState().nations.filter(({ isAtWar }) => isAtWar);
  expect(fighting.map(({ id }) => id)).toEqual(['target', 'a', 'b', 'c', 'fighting']);
});

it('recommends the largest idle corps, then the bravest', () => {
  // The defaults describe a corps that may be chosen, so each row names only what sets it apart.
  const corps = (id: string, units: number, morale: number, fields: Partial<Corps> = {}) =>
    ({ id, units: { militia: units }, morale, status: 'idle', assignedFrontId: null, ...fields }) as Corps;
  // The deployed corps and the foreign one have 9 units and would lead the list if they were let
  // in. Morale decides only between the two of 5 units; the small one stays last in spite of its
  // 100.
  const list = listIdleCorps([
    corps('small', 1, 100),
    corps('tired', 5, 60),
    corps('fresh', 5, 90),
    corps('away', 9, 90, { status: 'deployed', assignedFrontId: 'front' }),
    corps('theirs', 9, 90, { isAI: true }),
    corps('empty', 0, 90),
  ]);
  expect(list.map(({ id }) => id)).toEqual(['fresh', 'tired', 'small']);
});
