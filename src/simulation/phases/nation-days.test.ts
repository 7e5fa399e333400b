/*
 * Runs the daily pass over the nations, mostly for several days in a row, and checks what has to
 * happen to a nation each day and what may wait for its turn. The turns come from a scheduler that
 * keeps its state outside the day, so it is told the number of nations before a run begins. Most
 * cases go through liveDays, which chains the days; those that need to set up or read single days
 * call liveNationDays themselves.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { startDay } from '../../testing/day';
import { seedDice } from '../../testing/dice';
import { game } from '../../testing/game';
import { nation } from '../../testing/nation';
import type { Nation } from '../../world/records';
import { NATION_TEMPLATES } from '../../world/templates';
import type { SimulationParams } from '../contract';
import type { Day } from '../day';
import { createDay } from '../rules/day-setup';
import { initTickScheduler } from '../tick-scheduler';
import { liveNationDays } from './nation-days';

beforeEach(() => seedDice());
afterEach(() => vi.restoreAllMocks());

const world = (): Nation[] =>
  NATION_TEMPLATES.map((template) => nation({ ...template, epoch: template.appearEpoch, population: 2000 }));

/** So many days from day 1 on, each beginning with the nations as the one before left them. */
function liveDays(count: number, nations: Nation[], fields: Partial<SimulationParams> = {}): Day {
  // Only resources and nations pass from day to day; the rest of the state is this opening one
  // each time.
  const start = game({ epoch: 9, population: 2000 }).getState();
  initTickScheduler(nations.length);
  let day: Day | undefined;
  for (let tick = 1; tick <= count; tick++) {
    const resources = day?.resources ?? start.resources;
    // The given fields come last, so they replace the opening state, and even what was carried
    // over, on each of the days.
    day = createDay({ ...start, resources, nations: day?.nations ?? nations, tick, ...fields } as SimulationParams);
    liveNationDays(day);
  }
  // A count of 0 would run no day and return undefined in spite of the type.
  return day as Day;
}

it('comes to every nation in turn, wherever it stands in the list', () => {
  const { nations } = liveDays(15, world());
  // The field is missing until a nation has had its turn, so an empty list means that 15 days were
  // enough to reach them all.
  expect(nations.filter(({ _scienceAccum }) => _scienceAccum === undefined)).toEqual([]);
});

it('counts war days and collects reparations every day, not only on the nation’s turn', () => {
  const nations = world();
  const owed = { amount: 10, remainingDays: 100, totalAmount: 1000, paidAmount: 0 };
  // Place 40 is far down the list, so the result cannot come from standing at its head.
  nations[40] = { ...nations[40]!, installmentPayment: owed, isAtWar: true, warScore: 5, warStartDay: 1 };
  // This comes from a game with default settings, so the check relies on the epoch and population
  // used in liveDays leaving the opening silver the same.
  const silver = game().getState().resources.silver ?? 0;
  const day = liveDays(3, nations);
  // Three days at 10 a day leave 97 of 100 to run and 30 paid.
  expect(day.nations[40]).toMatchObject({ warDuration: 3, installmentPayment: { remainingDays: 97, paidAmount: 30 } });
  expect(day.resources.silver).toBe(silver + 30);
  // Each day starts its own count, so this is the last day's 10 and not the sum of 30.
  expect(day.warIndemnity).toBe(10);
});

it.each([20, 90])('lets diplomats please a nation as much as they can, also at a relation of %i', (relation) => {
  const after = (diplomaticBonus: number): number => {
    // Starting the scheduler afresh gives both runs the same turn for the single nation.
    initTickScheduler(1);
    const day = startDay({ difficulty: 'normal', nations: [nation({ relation })] });
    day.bonuses.diplomaticBonus = diplomaticBonus;
    liveNationDays(day);
    return day.nations[0]?.relation ?? 0;
  };
  // Taking the difference removes whatever else moves the relation in a day. The same 0.9 is
  // expected at 20 and at 90, so the gain must not depend on where the relation stands.
  expect(after(30) - after(0)).toBeCloseTo(0.9);
});

it('changes nothing of the day before', () => {
  const enemy = { isAtWar: true, warStartDay: 1, warScore: 0 };
  // Each fifth nation gets a poor relation and a foreign war, and those at places 0, 10, 20 and so
  // on are also at war with the player. They share one enemy object, so a write into nested data
  // would show up.
  const nations = liveDays(2, world()).nations.map((one, at) =>
    at % 5 === 0 ? { ...one, relation: 1, isAtWar: at % 2 === 0, foreignWars: { stone_clan: enemy } } : one,
  );
  // A deep copy is needed: a shallow one would change together with the nested objects and hide
  // the very thing looked for.
  const before = structuredClone(nations);
  liveDays(8, nations);
  expect(nations).toEqual(before);
});

it('keeps an ally by treaty until war breaks out', () => {
  const ally = nation({ treaties: [{ type: 'defensive_pact', direction: 'ai_to_player' }] });
  // The ally is not marked as allied beforehand; the mark has to follow from the treaty. The empty
  // object stands for one treaty with any content.
  expect(liveDays(3, [ally]).nations[0]).toMatchObject({ alliedWithPlayer: true, treaties: [{}] });
  // A single day of war is enough to end both the treaty and the alliance.
  expect(liveDays(1, [{ ...ally, isAtWar: true }]).nations[0]).toMatchObject({ alliedWithPlayer: false, treaties: [] });
});

it('lets nations end: annexed, past their time, or not yet begun', () => {
  const fallen = nation({ id: 'fallen', isAnnexed: true, annexedBy: 'player', population: 0, virtualBuildings: {} });
  const old = nation({ id: 'old', expireEpoch: 3, isAtWar: true, warScore: 50, warDuration: 9 });
  const later = nation({ id: 'later', appearEpoch: 8 });
  // In epoch 4 the second nation is past its last epoch, 3, and the third is still before its
  // first, 8.
  const { nations } = liveDays(1, [fallen, old, later], { epoch: 4 });
  expect(nations[0]).toMatchObject({ isDefeated: true, annexedBy: 'player', wealth: 0 });
  expect(nations[0]).not.toHaveProperty('virtualBuildings');
  expect(nations[1]).toMatchObject({ isAtWar: false, warScore: 0, warDuration: 0 });
  // A nation that has not begun must come through the day without a single changed field.
  expect(nations[2]).toEqual(later);
});

it('begins with a nation in the nation’s own era, also in a game loaded before the two had met', () => {
  // Neither an epoch of 0 nor a missing one may stand: both nations are brought to 5, where they
  // appear.
  const met = liveDays(1, [nation({ appearEpoch: 5, epoch: 0 }), nation({ appearEpoch: 5, epoch: undefined })]);
  expect(met.nations.map(({ epoch }) => epoch)).toEqual([5, 5]);
  // The noted tick marks a nation that has already begun, so its epoch of 3 is kept and not set
  // back to 1.
  const old = nation({ appearEpoch: 1, epoch: 3, foreignPower: { initializedAtTick: 1 } });
  expect(liveDays(1, [old]).nations[0]?.epoch).toBe(3);
});

it('ends a rebellion that drags on: beaten rebels give up, others name their terms', () => {
  // Both fights have the same people, wealth and front line, so the war score alone tells them
  // apart. A high score is good for the player, and the front carries the same one as the nation.
  const fight = (warScore: number): Nation | undefined => {
    const rebels = nation({
      isRebelNation: true,
      isAtWar: true,
      warScore,
      population: 500,
      wealth: 5000,
      economyTraits: { basePopulation: 500, baseWealth: 5000 },
    });
    const front = { status: 'active', attackerId: 'player', defenderId: rebels.id, warScore, linePosition: 60 };
    const activeFronts = [front] as unknown as SimulationParams['activeFronts'];
    // The front is handed in again on each of the 95 days, while the rebels carry over what has
    // happened to them.
    return liveDays(95, [rebels], { activeFronts }).nations[0];
  };
  expect(fight(70)).toMatchObject({ isPeaceRequesting: true });
  // The demand must come from a war that has lasted, not from its first days.
  expect(fight(-70)?.lastSurrenderDemandDay).toBeGreaterThan(20);
});

it('lets a nation whose capital is about to fall plead once on each day of decision, whenever its turn is', () => {
  const front = { status: 'active', attackerId: 'player', defenderId: 'doomed', warScore: 300, linePosition: 90 };
  const activeFronts = [front] as unknown as SimulationParams['activeFronts'];
  // Twelve nations share the turns, so the doomed one is not served on each day.
  const nations = [nation({ id: 'doomed', isAtWar: true, wealth: 50_000 }), ...world().slice(0, 11)];
  initTickScheduler(nations.length);
  let doomed: Nation | undefined;
  // Each day starts from the same list, so nothing carries over and only the tick and the
  // scheduler tell the days apart.
  const pleas = Array.from({ length: 28 }, (_, at) => {
    const day = startDay({ epoch: 1, tick: at + 1, nations, activeFronts });
    liveNationDays(day);
    doomed = day.nations[0];
    // Each matching line yields the tick once, so two pleas on one day would show as a repeated
    // number below.
    return day.logs.filter((line) => line.includes('首都已岌岌可危')).map(() => day.tick);
  });
  expect(pleas.flat()).toEqual([7, 14, 21, 28]);
  // The last day is its turn too: it sees how badly the war goes, and offers all it has.
  expect(doomed?.peaceTribute).toBe(doomed?.wealth);
});
