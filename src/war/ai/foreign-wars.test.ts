/*
 * Checks how one computer nation prepares, declares or gives up a war on another, with the dice
 * fixed so that chance decides nothing. The declare helper runs a whole pass and hands back the
 * log and the vassal requests; the rest is read from the nation records, which the pass changes in
 * place. Other tests call the goal choice, the upkeep of preparations and the attack on
 * overstretched nations directly. Many cases sit right beside a threshold, so a changed constant
 * or comparison shows up here.
 */
import { expect, it } from 'vitest';
import { fixDice } from '../../testing/dice';
import { nation } from '../../testing/nation';
import type { Nation, Organization, VassalDiplomacyRequest } from '../../world/records';
import {
  checkOpportunisticWars,
  chooseWarGoal,
  processAIAIWarDeclarations,
  updateWarPreparations,
} from './foreign-wars';

const alliance = (...members: string[]) => ({ type: 'military_alliance', members }) as Organization;
/**
 * The budget of 500 clears the treasury floor of 180 that a nation must meet before it may go to
 * war.
 */
const named = (id: string, fields: Partial<Nation> = {}): Nation => nation({ id, name: id, budget: 500, ...fields });
/**
 * An army that is ready at tick 100, the default day of declare, with a relation of 30 that is low
 * enough for war. Tests that pass no fields therefore march on the first pass.
 */
const attacker = (fields: Partial<Nation> = {}): Nation =>
  named('rome', {
    population: 2000,
    foreignRelations: { gaul: 30 },
    warPreparation: { targetId: 'gaul', warGoal: 'vassal', startTick: 0, readyTick: 100 },
    ...fields,
  });

/** One pass in which every draw succeeds. */
function declare(nations: Nation[], organizations: Organization[] = [], day = 100, world = nations) {
  fixDice(0);
  const logs: string[] = [];
  const requests: VassalDiplomacyRequest[] = [];
  // No diplomats are passed, so they default to the nations of the slice. A nation found only in
  // world adds to an alliance's power but can't answer a call.
  processAIAIWarDeclarations(nations, world, day, logs, { organizations }, requests);
  return { logs, requests };
}

it('mobilises first, and declares the war for the goal of then when all is ready', () => {
  const rome = attacker({ warPreparation: undefined, aggression: 0.5 });
  const gaul = named('gaul');
  declare([rome, gaul], [], 10);
  expect(rome.warPreparation).toEqual({ targetId: 'gaul', warGoal: 'vassal', startTick: 10, readyTick: 150 });
  // With 1600 people gaul is no longer below 0.6 of rome's 2000, so a goal chosen now would not be
  // vassal. The war must still be fought for the goal stored at mobilisation.
  gaul.population = 1600;
  // One day short of readyTick nothing may happen, and the plan must survive the pass.
  declare([rome, gaul], [], 149);
  expect(rome.foreignWars).toBeUndefined();
  const { logs } = declare([rome, gaul], [], 150);
  expect(rome.foreignWars).toEqual({ gaul: { isAtWar: true, warStartDay: 150, warScore: 0, warGoal: 'vassal' } });
  expect(gaul.foreignWars).toEqual({ rome: { isAtWar: true, warStartDay: 150, warScore: 0 } });
  expect(rome.warPreparation).toBeUndefined();
  expect(logs).toEqual(['📢 国际新闻：rome 向 gaul 宣战了！']);
});

it('marches once the army stands, whatever the dice', () => {
  const [rome, gaul] = [attacker(), named('gaul')];
  // A roll of 0.99 would stop a nation without a plan. A standing plan replaces the roll with 0,
  // so the war starts all the same.
  fixDice(0.99);
  processAIAIWarDeclarations([rome], [rome, gaul], 100, []);
  expect(gaul.foreignWars).toMatchObject({ rome: { isAtWar: true } });
});

// The rows put one obstacle each before an army that could otherwise march. Several are narrow
// misses: a treaty until 101 still binds on day 100, an aggression of 0.7 isn't above 0.7 and so
// allows one war only, and a budget of 179 is one short. In the row of the stronger side, 2000
// people face 900 + 5000, a ratio of about 0.34 where 0.7 is needed.
it.each<[string, Partial<Nation>, Partial<Nation>, Organization[]]>([
  ['friends', { foreignRelations: { gaul: 50 } }, {}, []],
  ['strangers', { foreignRelations: {} }, {}, []],
  ['allies', {}, {}, [alliance('rome', 'gaul')]],
  ['a vassal', {}, { vassalOf: 'rome' }, []],
  ['the dead', {}, { population: 0 }, []],
  ['a much stronger side', {}, { population: 900 }, [alliance('gaul', 'persia')]],
  ['anybody while a treaty holds', { foreignWars: { gaul: { isAtWar: false, peaceTreatyUntil: 101 } } }, {}, []],
  ['a second enemy', { foreignWars: { persia: { isAtWar: true } }, aggression: 0.7 }, {}, []],
  ['anybody without silver', { budget: 179 }, {}, []],
])('does not attack %s', (_, ofRome, ofGaul, organizations) => {
  const gaul = named('gaul', ofGaul);
  // Persia is present in every row but can't become the target, because a plan against gaul rules
  // out all others.
  declare([attacker(ofRome), gaul, named('persia', { population: 5000 })], organizations);
  expect(gaul.foreignWars).toBeUndefined();
});

it.each([
  ['guided', 1],
  ['puppet', 0],
] as const)('a %s vassal of the player declares no war by itself', (diplomaticControl, count) => {
  const rome = attacker({ vassalOf: 'player', vassalPolicy: { diplomaticControl } as Nation['vassalPolicy'] });
  const { requests } = declare([rome, named('gaul')]);
  // The plan is dropped before consent is sought, so it is gone even though no war follows.
  expect(rome).toMatchObject({ warPreparation: undefined });
  expect(rome.foreignWars).toBeUndefined();
  expect(requests).toHaveLength(count);
  if (count) expect(requests[0]).toMatchObject({ vassalId: 'rome', targetId: 'gaul', actionType: 'declare_war' });
});

it('makes an enemy of the player with an attack on his vassal', () => {
  const rome = attacker({ relation: 10 });
  // Deterrence lowers the chance here without reaching zero. At equal strength and aggression,
  // protection is 100 + 2 * 2100 / 2 = 2200; rome's 2000 lies between 70% of that and the whole,
  // which gives a factor of 0.3, and a roll of 0 still passes.
  const { logs } = declare([rome, named('gaul', { vassalOf: 'player', population: 100 })]);
  expect(rome).toMatchObject({ isAtWar: true, warStartDay: 100, warDeclarationPending: true });
  // The prefix is 22 characters long, colon included; what follows is the JSON payload.
  const marker = logs.find((line) => line.startsWith('WAR_DECLARATION_EVENT:'))?.slice(22) ?? '';
  expect(JSON.parse(marker)).toMatchObject({ nationId: 'rome', reason: 'vassal_protection', vassalId: 'gaul' });
});

it('calls the allies of the target, but none who is bound to both', () => {
  const nations = [attacker({ population: 9000 }), named('gaul'), named('persia'), named('egypt')];
  const organizations = [alliance('gaul', 'persia', 'egypt', 'player', 'unknown'), alliance('rome', 'egypt')];
  // The nation called unknown is in the world but not in the slice, so it must leave no trace in
  // the log although it is bound to gaul.
  const { logs } = declare(nations, organizations, 100, [...nations, named('unknown')]);
  expect(Object.keys(nations[0]?.foreignWars ?? {})).toEqual(['gaul', 'persia']);
  expect(nations[3]?.foreignWars).toBeUndefined();
  // The call to the player comes before the allies' answers, and the neutral allies are listed
  // last.
  expect(logs.slice(1)).toEqual([
    'ALLY_ATTACKED_EVENT:{"allyId":"gaul","allyName":"gaul","attackerId":"rome","attackerName":"rome","currentPlayerWars":0}',
    '⚔️ persia 响应 gaul 的军事同盟，对 rome 宣战！',
    '⚖️ egypt 同时是双方的盟友，选择保持中立。',
  ]);
});

it('spares the player a call to attack while three others fight him', () => {
  // A set isAtWar flag means a war with the player, so these three make up his count of wars.
  const enemies = ['a', 'b', 'c'].map((id) => named(id, { isAtWar: true }));
  const { logs } = declare([attacker(), named('gaul'), ...enemies], [alliance('rome', 'player')]);
  expect(logs[1]).toBe('⚖️ 你的盟友 rome 向 gaul 宣战！但你已陷入多场战争，选择不介入。');
});

it.each([
  [0.8, 14, {}, 'revenge'],
  [1.8, 45, { population: 500 }, 'vassal'],
  [1.5, 39, {}, 'annex_border'],
  [1.5, 40, {}, 'tribute'],
  [1, 40, { foreignWars: { persia: { isAtWar: true } } }, 'preemptive'],
  [1.2, 40, {}, undefined],
] as const)('power ratio %d and relation %d: fights for %s', (ratio, relation, target, goal) => {
  expect(chooseWarGoal(named('rome'), named('gaul', target), ratio, relation)?.id).toBe(goal);
});

// Revenge survives even 10 people against 1000, since it skips the comparison of strength. The
// other rows fall on either side of the goal's floor.
it.each([
  ['vassal', 1000, true],
  ['vassal', 1300, false],
  ['revenge', 10, false],
  ['defense', 690, true],
] as const)('a mobilisation for %s with %d people against 1000', (warGoal, population, isCancelled) => {
  const rome = attacker({ population, warPreparation: { targetId: 'gaul', warGoal, startTick: 0, readyTick: 100 } });
  const logs: string[] = [];
  updateWarPreparations([rome], 50, logs, [rome, named('gaul')]);
  expect(rome.warPreparation === undefined).toBe(isCancelled);
  expect(logs).toHaveLength(isCancelled ? 1 : 0);
});

it('forgets a war against somebody who has become a friend', () => {
  const rome = attacker({ foreignRelations: { gaul: 50 } });
  updateWarPreparations([rome], 50, [], [rome, named('gaul')]);
  expect(rome.warPreparation).toBeUndefined();
});

it('turns neighbours against whoever fights three wars, unless two of them do already', () => {
  fixDice(0);
  const wars = { x: { isAtWar: true }, y: { isAtWar: true }, z: { isAtWar: true } };
  const hostile = (id: string, fields?: Partial<Nation>) => named(id, { foreignRelations: { rome: 39 }, ...fields });
  const attack = (nations: Nation[]) => {
    const logs: string[] = [];
    checkOpportunisticWars(nations, 7, logs, {});
    return logs.length;
  };
  // Each of the first three calls fails for a different reason: only two wars, only one free rival
  // because the other is the player's vassal, and two nations already fighting rome. The last call
  // removes all three obstacles.
  expect(attack([named('rome', { foreignWars: { x: wars.x, y: wars.y } }), hostile('a'), hostile('b')])).toBe(0);
  expect(attack([named('rome', { foreignWars: wars }), hostile('a'), hostile('b', { vassalOf: 'player' })])).toBe(0);
  const fighting = { foreignWars: { rome: { isAtWar: true } } };
  const busy = [hostile('x', fighting), hostile('y', fighting)];
  expect(attack([named('rome', { foreignWars: wars }), hostile('a'), hostile('b'), ...busy])).toBe(0);
  expect(attack([named('rome', { foreignWars: wars }), hostile('a'), hostile('b')])).toBe(1);
});
