/*
 * Plays wars in small prepared games and checks what becomes of troops, fronts, scores, silver and
 * people. Most scenes come from atWar: one front on day 100, two corps of the player's against one
 * of Rome's, and a passDay that runs the military step alone. Tests that need the rest of the day
 * too, such as events or the armies nations raise, start from game() and use playDay. A few open a
 * war day and call a single step of it. State is read anew after each change, since changes put
 * new objects in place of the old.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { seedDice } from '../testing/dice';
import { game } from '../testing/game';
import { nation } from '../testing/nation';
import { createCorps, getCorpsUnitCount } from '../war/corps';
import { getRelativeLinePosition } from '../war/front-line';
import { createWarFront } from '../war/fronts';
import type { Army, Corps } from '../war/records';
import { sumUnitCounts } from '../war/units';
import { openBattle } from './battle-orders';
import { splitSurvivorsAmongCorps } from './corps-losses';
import { handleEventOption } from './event-options';
import { fadeAdvance, mournCivilians } from './front-day';
import { editGame } from './game-edit';
import { playDay } from './play-day';
import { settlePlunder } from './plunder';
import { createStopwatch } from './stopwatch';
import { openWarDay } from './war-day';
import { cleanupWarRuntimeState, startWarAgainstPlayer } from './war-runtime';
import { runMilitaryStep } from './war-step';

afterEach(() => vi.restoreAllMocks());

const rome = nation({ id: 'rome', name: '罗马', isAtWar: true, warScore: 0, population: 5000, wealth: 50_000 });
/**
 * The id follows the spread, so tests can find a corps by the name they gave it. The fields come
 * last and override the default of standing deployed at 'front'.
 */
const corps = (id: string, units: Army, fields: Partial<Corps> = {}): Corps => ({
  ...createCorps(id),
  id,
  units,
  status: 'deployed',
  assignedFrontId: 'front',
  ...fields,
});

/** The player attacks Rome with two corps; Rome has one. */
function atWar(enemies = 60) {
  seedDice();
  const front = {
    ...createWarFront('player', 'rome', 1),
    id: 'front',
    assignedCorps: { attacker: ['one', 'two'], defender: ['legion'] },
  };
  const store = game({
    epoch: 1,
    daysElapsed: 100,
    population: 2000,
    nations: [rome],
    activeFronts: [front],
    militaryCorps: [
      corps('one', { militia: 100 }),
      corps('two', { militia: 50 }),
      corps('legion', { militia: enemies }, { isAI: true, nationId: 'rome' }),
    ],
    resources: { silver: 1e6, food: 1e6 },
  });
  const edit = editGame(store);
  // The step is run for tomorrow, and only then does the calendar move on. edit.day follows the
  // store, so the next call plays the next day.
  const passDay = (): void => {
    runMilitaryStep(edit, edit.day + 1, { isUnderPaid: false }, createStopwatch());
    store.set({ daysElapsed: edit.day + 1 });
  };
  const countUnits = (id: string): number => getCorpsUnitCount(edit.game.militaryCorps.find((one) => one.id === id));
  return { store, edit, passDay, countUnits };
}

describe('a battle', () => {
  it('ends once: the survivors return and the gaps are noted', () => {
    const { edit, passDay, countUnits } = atWar();
    openBattle(edit, { frontId: 'front', engagementType: 'probe', day: 100 });
    expect(edit.game.militaryCorps.every(({ status }) => status === 'in_combat')).toBe(true);
    // Twenty days are only a limit; the loop stops as soon as the battle has left the list.
    for (let day = 0; day < 20 && edit.game.activeBattles.length > 0; day += 1) passDay();

    const { activeBattles, activeFronts, corpsReplenishQueue, militaryCorps, nations, logs } = edit.game;
    expect(activeBattles).toEqual([]);
    expect(activeFronts[0]).toMatchObject({ activeBattleId: null, recentBattleReports: [{ isPlayerWinner: true }] });
    // The front is still active, so settleCorps puts the corps back to 'deployed' and not to
    // 'idle'. The legion must have troops left as well, or it would have been deleted.
    expect(militaryCorps.map(({ status }) => status)).toEqual(['deployed', 'deployed', 'deployed']);
    const gaps = Object.values(corpsReplenishQueue).reduce((sum, units) => sum + sumUnitCounts(units), 0);
    expect(gaps).toBeGreaterThan(0);
    // The two corps began with 100 and 50. Whoever is missing from them must stand in the queue
    // exactly once.
    expect(countUnits('one') + countUnits('two')).toBe(150 - gaps);
    expect(corpsReplenishQueue).not.toHaveProperty('legion');
    expect(nations[0]?.warScore).toBeGreaterThan(0);
    // With a single front, the nation's score must equal that front's own; tellWarScores carries
    // it over at the end of the day.
    expect(nations[0]?.warScore).toBe(activeFronts[0]?.warScore);
    expect(nations[0]?.enemyLosses).toBeGreaterThanOrEqual(60 - countUnits('legion'));
    expect(logs.filter((line) => line.startsWith('[战斗]'))).toHaveLength(1);
  });

  it('keeps its dead when peace ends it', () => {
    const { edit, passDay, countUnits } = atWar(300);
    openBattle(edit, { frontId: 'front', engagementType: 'assault', day: 100 });
    for (let day = 0; day < 8; day += 1) passDay();
    // This is read before the peace, while the battle is still on and holds the soldiers' current
    // numbers. Afterwards the corps must have exactly these back.
    const survivors = sumUnitCounts(edit.game.activeBattles[0]?.attacker.currentUnits);
    expect(survivors).toBeLessThan(150);
    cleanupWarRuntimeState(edit, 'rome');
    expect(countUnits('one') + countUnits('two')).toBe(survivors);
  });

  it('gives the last corps whoever is left', () => {
    const three = new Map(['a', 'b', 'c'].map((id) => [id, corps(id, { militia: 40 })]));
    const shares = splitSurvivorsAmongCorps({ militia: 90 }, [...three.keys()], three);
    // 30 is a third of 90, and 20 a third of the 60 then left. The last corps takes the remaining
    // 40, so all 90 are handed out and no corps exceeds the 40 it had.
    expect(shares.map(({ units }) => units.militia)).toEqual([30, 20, 40]);
  });
});

it('moves the line past soldiers without orders', () => {
  const { store, edit, passDay } = atWar(46);
  const guard = corps('one', { militia: 100 }, { status: 'idle', assignedFrontId: null });
  // The slice drops both of the player's corps and keeps the legion. The player still has 370
  // militia and an idle corps, but nobody assigned to the front, so the legion's 46 must push the
  // line below 50, towards him.
  store.set({ army: { militia: 370 }, militaryCorps: [guard, ...edit.game.militaryCorps.slice(2)] });
  for (let day = 0; day < 10; day += 1) passDay();
  expect(edit.game.activeFronts[0]?.linePosition).toBeLessThan(50);
});

it('lets corps rest at home, and an unpaid army grumble', () => {
  const { store, edit } = atWar();
  const home = { status: 'idle', assignedFrontId: null, morale: 50 } as const;
  store.set({ activeFronts: [], militaryCorps: [corps('one', { militia: 5 }, home), corps('new', {}, home)] });
  runMilitaryStep(edit, 101, { isUnderPaid: true, payRatio: 0.5 }, createStopwatch());
  // Half pay costs ceil(0.5 * 6) = 3 morale and rest without a front gives 2, so 50 becomes 49.
  // The corps without troops is skipped before either applies, and being idle it isn't marked as
  // destroyed.
  expect(edit.game.militaryCorps.map(({ morale, status }) => [morale, status])).toEqual([
    [49, 'idle'],
    [50, 'idle'],
  ]);
});

it('leaves a fifth of the silver to the treasury and takes the rest of the plunder in goods', () => {
  const { store, edit } = atWar();
  store.setResources({ silver: 1000, food: 10_000 });
  const war = openWarDay(edit, 101);
  // The loss is entered by hand, so that settlePlunder is tested without a front having to move.
  war.lost.push({ enemyId: 'rome', wealthPlundered: 900, wealthGained: 540, zoneType: 'economic', narrative: '' });
  settlePlunder(war);
  const { resources, nations } = edit.game;
  // Of the 900 plundered, 800 can be had in silver before only a fifth of the 1000 is left. The
  // rest is taken in food.
  expect(resources.silver).toBeCloseTo(200);
  expect(resources.food).toBe(10_000 - 120);
  // The enemy gains at the same rate on both parts: 540 is 0.6 of 900, and 72 is 0.6 of the 120
  // food.
  expect(nations[0]?.wealth).toBe(50_000 + 540 + 72);
});

// Each row holds the points, the line and what is left. The four lose 1, 0.5, 1.6 and nothing:
// points shrink towards zero whatever their sign, and a small score on the right side of the line
// stays whole.
it.each([
  [40, 40, 39],
  [40, 55, 39.5],
  [-40, 70, -38.4],
  [3, 60, 3],
])('lets %d points fade to the right side at line %d', (points, line, left) => {
  expect(fadeAdvance(points, line)).toBeCloseTo(left);
});

it('scores occupied land, and tells when the line reaches new ground', () => {
  const occupy = (linePosition: number) => {
    const { edit, passDay } = atWar(0);
    const [front] = edit.game.activeFronts;
    if (!front) throw new Error('no front');
    // The points already favour the side that is advancing: above 50 the player, who attacks on
    // this front, and below it Rome.
    const warScoreBreakdown = { ...front.warScoreBreakdown, advance: linePosition > 50 ? 40 : -40 };
    // Whoever is about to lose ground has nobody there.
    const garrison = linePosition > 50 ? { isAI: false } : { isAI: true, nationId: 'rome' };
    edit.set({
      activeFronts: [{ ...front, linePosition, warScoreBreakdown, lastOccupationScoreDay: 101 }],
      militaryCorps: [corps(linePosition > 50 ? 'one' : 'legion', { militia: 100 }, garrison)],
    });
    passDay();
    const [after] = edit.game.activeFronts;
    const { isPaused, logs } = edit.game;
    return { advance: after?.warScoreBreakdown.advance, logs: logs.map(String).join(), isPaused };
  };
  const isPaused = false;
  // Both lines start just short of a core and cross into it within the one day played. Only the
  // enemy's arrival in the player's core pauses the game.
  expect(occupy(84.9)).toMatchObject({ advance: 40, logs: expect.stringContaining('突入敌方核心区'), isPaused });
  expect(occupy(15.1)).toMatchObject({
    advance: -39,
    logs: expect.stringContaining('敌军突入我方核心区'),
    isPaused: true,
  });
});

// 6 of 2000 is 0.3 percent. The same share of 100 would be less than one person, yet one still
// dies.
it.each([
  [2000, 6],
  [100, 1],
])('kills of %i people %i a day while the line is deep in their core', (population, dead) => {
  const { edit } = atWar();
  edit.set({ population, activeFronts: edit.game.activeFronts.map((front) => ({ ...front, linePosition: 5 })) });
  mournCivilians(openWarDay(edit, 1));
  expect(edit.game.population).toBe(population - dead);
});

it("takes no more of the player's people for two armies in his country than for the deeper one", () => {
  // Plays one day in a fresh game with a front for each given line, and returns how many of the
  // player's 2000 people are gone.
  const invade = (lines: readonly number[]): number => {
    const { edit, passDay } = atWar(0);
    const [front] = edit.game.activeFronts;
    if (!front) throw new Error('no front');
    // Each front needs an enemy of its own, with matching ids in the nation, the front and the
    // legion; otherwise endFinishedWars or releaseCorps would have grounds to undo the link.
    const enemies = lines.map((_, index) => ({ ...rome, id: `enemy${index}` }));
    edit.set({
      nations: enemies,
      activeFronts: lines.map((linePosition, index) => ({
        ...front,
        id: `front${index}`,
        defenderId: `enemy${index}`,
        linePosition,
        assignedCorps: { attacker: [], defender: [`legion${index}`] },
      })),
      militaryCorps: enemies.map(({ id }, index) =>
        corps(`legion${index}`, { militia: 100 }, { isAI: true, nationId: id, assignedFrontId: `front${index}` }),
      ),
    });
    passDay();
    return 2000 - edit.game.population;
  };
  const inCore = invade([5]);
  expect(inCore).toBeGreaterThan(0);
  // The deepest line sets the toll, and further fronts may add one person at most. Added up, three
  // fronts would cost far more.
  expect(invade([5, 5, 10])).toBeLessThanOrEqual(inCore + 1);
  // Both reach the core today: the land is overrun once.
  expect(invade([15.1, 15.1])).toBe(invade([15.1]));
  expect(invade([15.1, 5])).toBeLessThanOrEqual(inCore + 1);
});

it('opens missing fronts, closes those of finished wars, and forgets them later', () => {
  seedDice();
  const store = game({ daysElapsed: 100 });
  const [enemy, friend, attacker, ...others] = store.getState().nations;
  if (!enemy || !friend || !attacker) throw new Error('no nations');
  // The day played is 101. This front last moved on day 80, 21 days ago, so it is closed but kept;
  // the one called 'gone' last moved on day 60, and 41 days exceed the 30 for which old fronts are
  // kept.
  const old = { createdDay: 60, _lastAdvanceDay: 80, id: 'old' };
  store.set({
    nations: [
      { ...enemy, isAtWar: true, warStartDay: 60 },
      { ...friend, isAtWar: false },
      { ...attacker, isAtWar: true, warStartDay: 100 },
      ...others,
    ],
    activeFronts: [
      { ...createWarFront(friend.id, 'player', 0), ...old },
      { ...createWarFront('gone', 'player', 0), id: 'gone', createdDay: 60, _lastAdvanceDay: 60 },
    ],
  });
  playDay(store);
  const { activeFronts, logs } = store.getState();
  expect(activeFronts.map(({ attackerId, status }) => [attackerId, status])).toEqual([
    [friend.id, 'collapsed'],
    [enemy.id, 'active'],
    [attacker.id, 'active'],
  ]);
  // The front dates from the day being played, not from the war's start on day 60. Only that war
  // began before day 100, so it alone is logged as a repair.
  expect(activeFronts[1]?.startDay).toBe(101);
  // That a new war opens its front is no repair.
  expect(logs.filter((line) => line.includes('战线修复'))).toEqual([`[战线修复] 已为 ${enemy.name} 自动补建战线。`]);
});

it('brings nobody back to life in a long war', () => {
  seedDice();
  // Who goes in rags revolts, and the troops turn back from the enemy.
  const resources = { silver: 1e7, food: 1e7, cloth: 1e7 };
  const store = game({ epoch: 1, daysElapsed: 400, population: 3000, resources });
  // One day has to pass first, so that the computer nations have corps and one of them can be
  // chosen as the enemy.
  playDay(store);
  const { nations, militaryCorps } = store.getState();
  const enemy = nations.find(({ id }) => militaryCorps.some(({ nationId }) => nationId === id));
  if (!enemy) throw new Error('nobody has an army');
  const front = {
    ...createWarFront('player', enemy.id, 1),
    id: 'front',
    createdDay: 401,
    startDay: 401,
    _battleCooldown: 10,
  };
  front.assignedCorps.attacker = ['one', 'two'];
  store.set({
    nations: nations.map((one) => (one === enemy ? { ...one, isAtWar: true, warStartDay: 401 } : one)),
    activeFronts: [front],
    militaryCorps: [...militaryCorps, corps('one', { militia: 40 }), corps('two', { militia: 20 })],
  });
  const countPlayer = (): number =>
    store.getState().militaryCorps.reduce((sum, one) => sum + (one.isAI ? 0 : getCorpsUnitCount(one)), 0);
  let units = countPlayer();
  let battles = 0;
  for (let day = 0; day < 200; day += 1) {
    playDay(store);
    const { activeBattles, militaryCorps: now, activeFronts } = store.getState();
    // The queue of gaps isn't counted here, and nothing in this test refills a corps, so the
    // number may only fall or stay the same from one day to the next.
    expect(countPlayer()).toBeLessThanOrEqual(units);
    units = countPlayer();
    // This holds the day of the latest battle, not a number of battles. The last check needs it:
    // without a battle after day 401 the others would prove little.
    battles = Math.max(battles, activeFronts[0]?._lastBattleDay ?? 0);
    const fighting = activeBattles.flatMap(({ attacker, defender }) => [...attacker.corpsIds, ...defender.corpsIds]);
    // A corps listed in two battles would make the set smaller than the list.
    expect(new Set(fighting).size).toBe(fighting.length);
    expect(
      now
        .filter(({ status }) => status === 'in_combat')
        .map(({ id }) => id)
        .sort(),
    ).toEqual(fighting.sort());
  }
  expect(battles).toBeGreaterThan(401);
});

it('fights a war to its end: the line reaches the enemy, who asks for peace, and the troops are free', () => {
  seedDice();
  // Who goes in rags revolts, and the troops turn back from the enemy.
  const resources = { silver: 1e7, food: 1e7, cloth: 1e7 };
  const store = game({ epoch: 1, daysElapsed: 400, population: 3000, resources });
  playDay(store);
  const enemy = store.getState().nations.find(({ discovered, isAtWar }) => discovered && !isAtWar);
  if (!enemy) throw new Error('nobody is known');
  // Without the event, no declaration of war waits for an answer when the loop begins.
  startWarAgainstPlayer(editGame(store), enemy.id, { showEvent: false });
  const [front] = store.getState().activeFronts;
  if (!front) throw new Error('no front');
  // The nation opened this front as the attacker, so the player's corps belongs on the defending
  // side.
  store.set({
    activeFronts: [{ ...front, assignedCorps: { ...front.assignedCorps, defender: ['one'] } }],
    militaryCorps: [...store.getState().militaryCorps, corps('one', { militia: 400 }, { assignedFrontId: front.id })],
  });
  const isOver = (): boolean => !store.getState().nations.find(({ id }) => id === enemy.id)?.isAtWar;
  for (let day = 0; day < 200 && !isOver(); day += 1) {
    playDay(store);
    const { currentEvent: event } = store.getState();
    // Each event gets its first enabled option, which is also how the enemy's request for peace is
    // answered.
    if (event)
      handleEventOption(
        store,
        event.id,
        event.options.find(({ disabled }) => !disabled),
      );
  }
  expect(isOver()).toBe(true);
  const { activeFronts, militaryCorps } = store.getState();
  expect(activeFronts.find(({ id }) => id === front.id)).toMatchObject({ status: 'collapsed' });
  // The position is taken from the player's side, the defender here, so above 60 means that he has
  // pushed the line towards the enemy.
  expect(getRelativeLinePosition(activeFronts[0]?.linePosition ?? 0, 'defender')).toBeGreaterThan(60);
  expect(militaryCorps.find(({ id }) => id === 'one')).toMatchObject({ status: 'idle', assignedFrontId: null });
});
