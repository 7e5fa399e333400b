/*
 * Exercises the planning of computer armies, for one nation through planAIMilitary and for the
 * whole world through planWorldArmies. Small builders supply a rich nation and computer corps, and
 * each test overrides only the fields it is about. Longer tests feed the state that one day
 * returns into the next. Planning the world writes into the nation records it is given, so tests
 * build their own and compare with numbers noted beforehand.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { seedDice } from '../../testing/dice';
import { nation } from '../../testing/nation';
import type { Nation } from '../../world/records';
import { createCorps, getCorpsUnitCount } from '../corps';
import type { Corps, General } from '../records';
import { planAIMilitary, planWorldArmies } from './planning';

// New generals get traits by chance, so the dice are seeded anew for each test.
beforeEach(() => seedDice());
afterEach(() => vi.restoreAllMocks());

/**
 * The wealth is far above half the population in these tests, so recruiting isn't stopped by an
 * empty purse.
 */
const rome = (fields: Partial<Nation> = {}): Nation =>
  nation({ id: 'rome', name: '罗马', population: 5000, wealth: 200_000, ...fields });
/**
 * No active corps means that the army counts as home; without this 0 a peaceful nation would be
 * planned every day.
 */
const forcePool = { targetCorps: 3, reserveRatio: 0.5, readyUnits: 0, activeCorps: 0 };
const corpsOf = (nationId: string, fields: Partial<Corps> = {}): Corps => ({
  ...createCorps('第一军团'),
  isAI: true,
  nationId,
  ...fields,
});
const countAll = (corps: readonly Corps[]): number => corps.reduce((sum, one) => sum + getCorpsUnitCount(one), 0);

describe('planning an army', () => {
  it.each([
    { epoch: 0, generals: 0 },
    { epoch: 1, generals: 3 },
  ])('raises all missing corps at once in peace, with generals from the second era on', ({ epoch, generals }) => {
    // No corps are passed in, so all three of the target are missing.
    const plan = planAIMilitary({ nation: rome({ military: { forcePool } }), epoch, currentDay: 5 });
    expect(plan.corps.map(({ name }) => name)).toEqual(['罗马第1军团', '罗马第2军团', '罗马第3军团']);
    expect(plan.generals).toHaveLength(generals);
    // The link must hold both ways: the general names his corps and the corps names him.
    for (const { id, assignedCorpsId } of plan.generals) {
      expect(plan.corps.find((corps) => corps.id === assignedCorpsId)?.generalId).toBe(id);
    }
    expect(countAll(plan.corps)).toBeGreaterThan(0);
  });

  it('adds to the stores of the army, whatever they hold', () => {
    const stockpile = { food: 1e6, silver: 1e6, ammunition: 1e6 };
    const host = rome({ population: 1000, gdp: 100_000, military: { forcePool, stockpile, techLevel: 40 } });
    const { military } = planAIMilitary({ nation: host, epoch: 5 }).nation;
    // Food is 3% of 1000 people, so 30; ammunition is 15% of the 35 silver, rounded to 5. Stores
    // are filled before corps are raised, so the new ones cost no upkeep yet.
    expect(military).toMatchObject({
      techLevel: 40,
      stockpile: { food: 1e6 + 30, silver: 1e6 + 35, ammunition: 1e6 + 5 },
    });
  });

  it('raises one corps a month in war', () => {
    const military = { forcePool, _lastCorpsCreatedDay: 100 };
    const militaryCorps = [corpsOf('rome', { units: { militia: 20 } }), corpsOf('rome', { units: { militia: 20 } })];
    const plan = (currentDay: number) =>
      planAIMilitary({ nation: rome({ isAtWar: true, military }), currentDay, militaryCorps }).corps.length;
    // Day 129 is 29 days after the last corps, one too few; day 130 is the first allowed. Both
    // plans start from the same two corps, so the second doesn't build on the first.
    expect([plan(129), plan(130)]).toEqual([2, 3]);
  });

  it('leaves corps in battle alone, and recruits nobody when there are no others', () => {
    // Morale 7 lies below the 20 to which a refresh would lift it, so any touch would show.
    const fighting = corpsOf('rome', {
      status: 'in_combat',
      assignedFrontId: 'front_1',
      units: { militia: 90 },
      morale: 7,
    });
    const before = rome({
      isAtWar: true,
      population: 100_000,
      military: { forcePool: { ...forcePool, targetCorps: 1 } },
    });
    const plan = planAIMilitary({ nation: before, epoch: 2, militaryCorps: [fighting] });
    // With its only corps in battle nobody can receive recruits, and so none may be taken from the
    // people.
    expect(plan.corps).toEqual([fighting]);
    expect(plan.nation.population).toBe(100_000);

    const reserve = corpsOf('rome', { units: { militia: 5 } });
    const [first, second] = planAIMilitary({ nation: before, epoch: 2, militaryCorps: [fighting, reserve] }).corps;
    expect(first).toBe(fighting);
    expect(getCorpsUnitCount(second)).toBeGreaterThan(5);
  });

  it.each([8, 90, 500, 5000, 60_000])('takes no more people than it makes soldiers of, from %i', (population) => {
    let state = { nations: [rome({ population })], militaryCorps: [] as Corps[], generals: [] as General[] };
    state = planWorldArmies(state, 1, 0);
    // The soldiers a corps is raised with don't come out of the population, so only growth after
    // this day is set against the loss.
    const raised = countAll(state.militaryCorps);
    for (let day = 1; day < 720; day++) state = planWorldArmies(state, 1, day);
    const left = state.nations[0]?.population ?? 0;
    expect(left).toBeLessThanOrEqual(population);
    // A recruit of day 0 is already in the raised count but also in the loss, hence the one extra.
    expect(population - left).toBeLessThanOrEqual(Math.max(1, countAll(state.militaryCorps) - raised + 1));
    // Without this a world that never raised a soldier would pass as well.
    expect(countAll(state.militaryCorps)).toBeGreaterThan(0);
  });
});

it('looks after an army at peace now and then, and one at war every day', () => {
  const military = { forcePool: { ...forcePool, targetCorps: 1 } };
  // The second nation fights only another computer nation; that alone must keep it on daily plans.
  let state = {
    nations: [rome({ military }), rome({ id: 'gaul', military, foreignWars: { rome: { isAtWar: true } } })],
    militaryCorps: [corpsOf('rome', { units: { militia: 5 } }), corpsOf('gaul', { units: { militia: 5 } })],
    generals: [] as General[],
  };
  // A set tells objects apart by identity, and each plan gives the nation a new profile, so its
  // size counts the plans.
  const profiles = new Set<unknown>();
  for (let day = 1; day <= 100; day++) {
    state = planWorldArmies(state, 5, day);
    for (const nation of state.nations) profiles.add(nation.military);
  }
  // One for the first look at a peaceful army, and one for each of its ten turns.
  expect(profiles.size).toBe(100 + 11);
});

it('survives a world full of generals, and lets two governments with one id lead their corps once', () => {
  // Enough to overflow the call stack if a list were spread into the arguments of a single push.
  const count = 150_000;
  const militaryCorps = [corpsOf('rome', { id: 'legion', status: 'in_combat', units: { militia: 9 } })];
  // They lack the mark of the computer, so the prefix of their ids must tell whose they are.
  const generals = Array.from({ length: count }, (_, index) => ({
    id: `ai_gen_${index}`,
    name: '',
    level: 1,
    experience: 0,
    traits: [],
    assignedCorpsId: 'legion',
    nationId: 'rome',
  }));
  const military = { forcePool: { ...forcePool, targetCorps: 1 } };
  // Were the second government planned too, there would be two corps and twice the generals.
  const planned = planWorldArmies({ nations: [rome({ military }), rome({ military })], militaryCorps, generals }, 1, 1);
  expect([planned.militaryCorps.length, planned.generals.length]).toEqual([1, count]);
});

it('keeps armies only for living nations that the player knows or fights', () => {
  const nations = [
    rome(),
    rome({ id: 'hidden', discovered: false }),
    rome({ id: 'hidden_enemy', discovered: false, isAtWar: true }),
    rome({ id: 'annexed', isAnnexed: true }),
    rome({ id: 'dead', population: 0 }),
    rome({ id: 'coming', appearEpoch: 5 }),
  ];
  const own = createCorps('近卫军');
  const militaryCorps = [own, ...nations.map(({ id }) => corpsOf(id, { id: `corps_${id}`, units: { militia: 9 } }))];
  const general = (fields: Partial<General>): General => ({
    id: 'ai_gen_1',
    name: '将军',
    level: 1,
    experience: 0,
    traits: [],
    assignedCorpsId: null,
    ...fields,
  });
  // The first is the player's. The others name no nation, so they are placed through their corps:
  // one serves Rome, one a dead nation, and the last has no corps and is dropped.
  const generals = [
    general({ id: 'gen_1', officialId: 'off_1' }),
    general({ id: 'ai_gen_2', assignedCorpsId: 'corps_rome' }),
    general({ id: 'ai_gen_3', assignedCorpsId: 'corps_dead' }),
    general({ id: 'ai_gen_4' }),
  ];
  // In era 0 new corps come without generals, so none can join the expected list.
  const planned = planWorldArmies({ nations, militaryCorps, generals }, 0, 10);
  // Compared as a set because Rome may raise more corps; undefined stands for the player's own.
  expect(new Set(planned.militaryCorps.map(({ nationId }) => nationId))).toEqual(
    new Set([undefined, 'rome', 'hidden_enemy']),
  );
  expect(planned.militaryCorps[0]).toBe(own);
  expect(planned.generals.map(({ id }) => id)).toEqual(['gen_1', 'ai_gen_2']);
});
