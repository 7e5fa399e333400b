/*
 * Plays orders to corps and generals through the full set of game actions and compares the state
 * that results. `army` builds the common scene: 50 militia and 10 slingers in reserve, and a corps
 * `guard` of 20 militia listed as attacker on a front. Refusals are seen in the replaced `alert`
 * dialog, or in a null result.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { replacePlayerDialogs } from '../platform/dialogs';
import { game } from '../testing/game';
import { official } from '../testing/official';
import { createCorps } from '../war/corps';
import { createWarFront } from '../war/fronts';
import type { Corps } from '../war/records';
import { createGameActions } from './game-actions';

const alert = vi.fn(async () => {});
// Every confirmation is answered with yes, so an order is stopped only by the rules under test.
beforeEach(() => replacePlayerDialogs({ confirm: async () => true, prompt: async () => null, alert }));
afterEach(() => {
  replacePlayerDialogs(undefined);
  // Without clearing, a message from an earlier test could satisfy a later expectation.
  alert.mockClear();
});

const corps = (fields: Partial<Corps> = {}): Corps => ({
  ...createCorps('禁卫军'),
  id: 'guard',
  units: { militia: 20 },
  ...fields,
});

function army(fields: Partial<Corps> = {}) {
  const front = { ...createWarFront('player', 'dawn_tribe', 0), id: 'front' };
  // This sets only the front's side of the link; a test that needs the corps to know of it passes
  // `assignedFrontId` and a status itself.
  front.assignedCorps.attacker.push('guard');
  const store = game({ army: { militia: 50, slinger: 10 }, militaryCorps: [corps(fields)], activeFronts: [front] });
  return { store, read: store.getState, actions: createGameActions(store) };
}

describe('a corps in battle', () => {
  // Each row holds the verb expected in the message, the action to call and its arguments.
  it.each([
    ['编入部队', 'moveUnitsIntoCorps', ['guard', { militia: 5 }]],
    ['撤出部队', 'moveUnitsOutOfCorps', ['guard', { militia: 5 }]],
    ['撤回', 'removeFromFront', ['front', 'guard']],
    ['解散', 'dissolveCorps', ['guard']],
  ] as const)('refuses to be changed: %s', (order, action, args) => {
    const { read, actions } = army({ status: 'in_combat', assignedFrontId: 'front' });
    const before = read();
    // The actions take different arguments, so the cast lets one call serve all the rows.
    (actions[action] as (...list: readonly unknown[]) => void)(...args);
    expect(alert).toHaveBeenCalledWith(`该军团正在战斗中，无法${order}，请等待战斗结束。`);
    // The whole state is compared, so a refusal may not leave even a partial change behind.
    expect(read()).toEqual(before);
  });
});

describe('the troops of a corps', () => {
  it('come from the army, fill its gaps and let a destroyed one stand again', () => {
    const { store, read, actions } = army({ status: 'destroyed', units: {} });
    store.setCorpsReplenishQueue({ guard: { militia: 3, archer: 2 }, other: { militia: 1 } });
    // 99 slingers are asked for and only the 10 in reserve go, which removes their entry from the
    // army. The 5 militia more than cover the 3 queued for the corps, so that entry goes too; its
    // archers and the other corps' queue stay.
    actions.moveUnitsIntoCorps('guard', { militia: 5, slinger: 99 });
    expect(read().army).toEqual({ militia: 45 });
    expect(read().militaryCorps[0]).toMatchObject({ units: { militia: 5, slinger: 10 }, status: 'idle' });
    expect(read().corpsReplenishQueue).toEqual({ guard: { archer: 2 }, other: { militia: 1 } });
  });

  it('go back to the army when it is dissolved, and its general waits for another', () => {
    const { store, read, actions } = army();
    store.setOfficials([official({ id: 'li' })]);
    actions.raiseGeneral('li');
    // Raising the same official again must not make a second general.
    actions.raiseGeneral('li');
    expect(read().generals).toHaveLength(1);
    actions.placeGeneral(read().generals[0]!.id, 'guard');
    expect(read().militaryCorps[0]?.generalId).toBe(read().generals[0]?.id);
    actions.dissolveCorps('guard');
    // The corps' 20 militia join the 50 in reserve; the slingers were never in it.
    expect(read()).toMatchObject({ army: { militia: 70, slinger: 10 }, militaryCorps: [] });
    expect(read().generals[0]?.assignedCorpsId).toBeNull();
  });

  it('must be called back from a front first', () => {
    const { read, actions } = army({ status: 'deployed', assignedFrontId: 'front' });
    actions.dissolveCorps('guard');
    expect(alert).toHaveBeenCalledWith('该军团已部署到战线，请先从战线撤回后再解散。');
    actions.removeFromFront('front', 'guard');
    actions.dissolveCorps('guard');
    expect(read().militaryCorps).toEqual([]);
  });
});

it('forms eight corps at the most, not counting those of other nations', () => {
  // The corps from the scene is marked as another nation's, so it stays in the list without using
  // up one of the eight places.
  const { store, read, actions } = army({ isAI: true });
  expect(actions.formCorpsOfAll()).toBe(read().militaryCorps[1]?.id);
  expect(read()).toMatchObject({
    army: {},
    militaryCorps: [{}, { name: '第1军团', units: { militia: 50, slinger: 10 } }],
  });
  // The first corps was formed above, so these seven bring the number to eight; a blank name is
  // accepted.
  for (let number = 2; number <= 8; number += 1) expect(actions.formCorps(' ')).not.toBeNull();
  // With a soldier in reserve, `formCorpsOfAll` has troops to take, so the refusal comes from the
  // limit and not from an empty army.
  store.setArmy({ militia: 1 });
  expect([actions.formCorps('第九'), actions.formCorpsOfAll()]).toEqual([null, null]);
  // Eight of the player's own and one of another nation.
  expect(read().militaryCorps).toHaveLength(9);
});

it('moves a general from one corps to another', () => {
  const { store, read, actions } = army();
  store.setOfficials([official({ id: 'li' })]);
  actions.raiseGeneral('li');
  const general = read().generals[0]!.id;
  const second = actions.formCorps()!;
  actions.placeGeneral(general, 'guard');
  actions.placeGeneral(general, second);
  // The first corps must lose its general when the second receives him, or he would lead both.
  expect(read().militaryCorps.map(({ generalId }) => generalId)).toEqual([null, general]);
  actions.dismissGeneral(general);
  // Dismissing has to clear the corps' reference as well as the list of generals.
  expect(read().militaryCorps.map(({ generalId }) => generalId)).toEqual([null, null]);
  expect(read().generals).toEqual([]);
});
