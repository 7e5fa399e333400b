/*
 * Runs the weekly course of wars between computer nations and reads the outcome from the nations,
 * which are changed in place. Fixed dice push the line to a known side: 0 drives the first nation
 * back, 0.99 lets it advance. Most cases start the line just short of a border, so that one step
 * crosses it. The war of the first nation is the one whose record sets the line; the other side's
 * record is expected to mirror it.
 */
import { describe, expect, it } from 'vitest';
import { fixDice, seedDice } from '../../testing/dice';
import { nation } from '../../testing/nation';
import type { Nation } from '../../world/records';
import { createCorps } from '../corps';
import type { Corps, ForeignWarRecord } from '../records';
import { processAIAIWarProgression } from './foreign-war-progress';

const named = (id: string, fields: Partial<Nation> = {}): Nation =>
  nation({ id, name: id, budget: 5000, population: 5000, wealth: 20_000, ...fields });
const atWar = (fields: Partial<ForeignWarRecord> = {}): ForeignWarRecord => ({
  isAtWar: true,
  warStartDay: 7,
  warScore: 0,
  ...fields,
});
/**
 * The id is made of nation and size, and the tests look corps up by it; two corps of one nation
 * need different sizes or an id of their own.
 */
const corpsOf = (nationId: string, militia: number, fields: Partial<Corps> = {}): Corps => ({
  ...createCorps(),
  id: `${nationId}_${militia}`,
  units: { militia },
  isAI: true,
  nationId,
  ...fields,
});

function fight(nations: Nation[], day = 14, corps: Corps[] = []): string[] {
  const logs: string[] = [];
  processAIAIWarProgression(nations, nations, day, logs, [], 3, corps, []);
  return logs;
}

it('keeps both records in step through a whole war, and makes no silver out of nothing', () => {
  seedDice(4);
  const rome = named('rome', { foreignWars: { gaul: atWar({ warGoal: 'vassal' }) }, militaryStrength: 1.3 });
  const gaul = named('gaul', { foreignWars: { rome: atWar() } });
  let silver = rome.wealth + gaul.wealth;
  let people = rome.population + gaul.population;
  let day = 7;
  while (rome.foreignWars?.gaul?.isAtWar && day < 2000) {
    day += 7;
    fight([rome, gaul], day);
    // Silver must shrink at every step: loot moves only a part of what the loser gives up, and the
    // rest is gone. People may stay the same in a step.
    expect(rome.wealth + gaul.wealth).toBeLessThan(silver);
    expect(rome.population + gaul.population).toBeLessThanOrEqual(people);
    silver = rome.wealth + gaul.wealth;
    people = rome.population + gaul.population;
    const { gaul: near } = rome.foreignWars;
    const far = gaul.foreignWars?.rome;
    expect(far?.isAtWar).toBe(near?.isAtWar);
    // Peace strips the record of score and line, so the comparisons below hold only while the war
    // lasts.
    if (!near?.isAtWar) break;
    // The two records are views of one war from opposite ends: the scores cancel out and the
    // positions add up to 100.
    expect((near.warScore ?? 0) + (far?.warScore ?? 0)).toBe(0);
    expect((near.linePosition ?? 0) + (far?.linePosition ?? 0)).toBeCloseTo(100);
    const { checkpoint = 0, bonus = 0, occupation = 0 } = near.warScoreBreakdown ?? {};
    expect(checkpoint + bonus + occupation).toBe(near.warScore);
  }
  expect(day).toBeGreaterThan(60);
  expect(day).toBeLessThan(7 + 1095 + 20);
  // Nothing of the war itself may survive the peace, neither goal nor score nor line.
  expect(rome.foreignWars?.gaul).toEqual({ isAtWar: false, peaceTreatyUntil: expect.any(Number) });
});

it.each([
  [90, 0.002],
  [200, 0.05],
  [1000, 0.09],
])('tires a nation the sooner the more it sends: a strength of %i', (strength, fatigue) => {
  fixDice(0.5);
  // A people without corps fights with its strength times the root of its number.
  const people = { population: strength ** 2, militaryStrength: 1, aggression: 1e-9, budget: 1e7 };
  // The population is the square of the wanted strength, so 8,100 people fight with 90. The
  // aggression is tiny rather than 0, because 0 would be read as the default of 0.3 and raise 90
  // to 117.
  const rome = named('rome', { ...people, foreignWars: { gaul: atWar() } });
  fight([rome, named('gaul', { foreignWars: { rome: atWar() } })]);
  expect(rome.foreignWars?.gaul?.warFatigue).toBeCloseTo(fatigue, 3);
});

describe('borders', () => {
  const cross = (fields: Partial<ForeignWarRecord>, dice: number, day = 14) => {
    fixDice(dice);
    const rome = named('rome', { foreignWars: { gaul: atWar(fields) } });
    const gaul = named('gaul', { foreignWars: { rome: atWar() }, virtualBuildings: { farm: 9 } });
    const logs = fight([rome, gaul], day);
    return { rome, gaul, logs, war: rome.foreignWars?.gaul };
  };

  it('the middle is crossed by the first step back, not by the first one forward', () => {
    const { war, logs } = cross({}, 0);
    // Negative because Rome is the one pushed back; it holds the points of the border and the
    // bonus for the lead.
    expect(war?.warScore).toBe(-4);
    expect(logs).toEqual(['⚔️ gaul 战线推进至 rome 的边境（战线位置: 49）']);
    expect(cross({}, 0.99).war?.warScore).toBe(0);
  });

  it('the fall of the capital costs people, silver and buildings', () => {
    const { gaul, logs, war } = cross({ linePosition: 84.9 }, 0.99);
    expect(gaul.population).toBeLessThan(4710);
    // The capital's share of 8% alone would leave 18,400, so further losses must come on top of
    // it.
    expect(gaul.wealth).toBeLessThan(18_000);
    expect(war?.warScoreBreakdown).toMatchObject({ checkpoint: 15, bonus: 1 });
    expect(war?.warEvents).toEqual([{ day: 14, text: 'rome推进至gaul的核心区（+16分）', score: 16 }]);
    expect(logs[0]).toBe('⚔️ rome 战线推进至 gaul 的核心区（战线位置: 85）');
  });

  // Forward over 65 is 35 for the loser, its economic zone with 10 points. Halved that is 5, a
  // quarter is 2.5 and rounds to 3, and counts past the end of the factors give a tenth. One day
  // beyond the window of 30 the full 10 return.
  it.each([
    [1, 30, 5],
    [2, 30, 3],
    [9, 30, 1],
    [9, 31, 10],
  ])('after %d crossings, the last one %d days ago, a border counts %d points', (count, pause, points) => {
    // The counter is kept under the position as Rome sees it, not under the mirrored 35.
    const _checkpointCrossCount = { 65: { count, lastDay: 70 - pause } };
    const { war, logs } = cross({ linePosition: 64.9, _checkpointCrossCount }, 0.99, 70);
    expect(war?.warScoreBreakdown?.checkpoint).toBe(points);
    expect(logs).toHaveLength(1);
  });

  it('the investors lose their share of the buildings', () => {
    fixDice(0);
    const rome = named('rome', { foreignWars: { gaul: atWar({ linePosition: 15.1 }) } });
    const buildings = { virtualBuildings: { farm: 100 }, virtualBuildingsForeign: { farm: 50 } };
    const before = structuredClone(buildings);
    // Rome gets these very objects, so the comparison with `before` shows that the losses were
    // written into copies.
    Object.assign(rome, buildings);
    fight([rome, named('gaul', { foreignWars: { rome: atWar() } })]);
    expect(buildings).toEqual(before);
    const lost = 100 - (rome.virtualBuildings?.farm ?? 0);
    const { destroyedBuildings, foreignBuildingsDamaged } = rome.foreignWars?.gaul ?? {};
    // Without this the checks below could pass with nothing destroyed.
    expect(lost).toBeGreaterThan(0);
    expect(destroyedBuildings).toEqual({ rome: { farm: lost } });
    expect(foreignBuildingsDamaged).toEqual({ rome: { farm: 50 - (rome.virtualBuildingsForeign?.farm ?? 0) } });
  });
});

describe('corps', () => {
  it('most of them go where the enemy stands deepest; those at the player’s front stay there', () => {
    fixDice(0.5);
    const rome = named('rome', { foreignWars: { gaul: atWar(), persia: atWar({ linePosition: 5 }) } });
    const enemies = ['gaul', 'persia'].map((id) => named(id, { foreignWars: { rome: atWar() } }));
    const corps = [10, 20, 30, 40].map((units) => corpsOf('rome', units));
    fight([rome, ...enemies], 14, [...corps, corpsOf('rome', 90, { assignedFrontId: 'front' }), corpsOf('gaul', 5)]);
    // With the line at 5 Persia has a priority of 3.7, Gaul at the middle has 1. The corps of 40
    // and 30 go one to each; Persia's coverage is then -0.85 against 0.5, and after the next corps
    // 0.15, so it gets the last two. The corps of 90 has a front and is left out; as one corps is
    // already facing the player, none is held back as a guard.
    expect(rome.foreignWars?.persia?.assignedCorpsIds).toEqual(['rome_40', 'rome_20', 'rome_10']);
    expect(rome.foreignWars?.gaul?.assignedCorpsIds).toEqual(['rome_30']);
    expect(enemies[0]?.foreignWars?.rome).toMatchObject({
      assignedCorpsIds: ['gaul_5'],
      assignedEnemyCorpsIds: ['rome_30'],
    });
  });

  it('count only against corps, not against a people whose army nobody knows', () => {
    fixDice(0.5);
    const strengths = (corps: Corps[]) => {
      const rome = named('rome', { foreignWars: { gaul: atWar() } });
      fight([rome, named('gaul', { foreignWars: { rome: atWar() } })], 14, corps);
      return [rome.foreignWars?.gaul?.nationEffStr, rome.foreignWars?.gaul?.enemyEffStr];
    };
    const [known, unknown] = strengths([corpsOf('rome', 500)]);
    // Gaul has no corps, so both sides are estimated by their people, who are alike; Rome's 500
    // men don't count.
    expect(known).toBe(unknown);
    const [strong = 0, weak = 0] = strengths([corpsOf('rome', 500), corpsOf('gaul', 50)]);
    expect(strong / weak).toBeCloseTo(10, 0);
  });
});

describe('wars without an enemy', () => {
  it('end, with a line only when he was known', () => {
    // Four odd enemies: the nation itself, one that isn't in the list, one that is annexed, and
    // the player, whose war is not handled here and must stay as it was.
    const foreignWars = { rome: atWar(), gone: atWar(), gaul: atWar(), player: atWar() };
    const rome = named('rome', { foreignWars });
    expect(fight([rome, named('gaul', { isAnnexed: true, population: 0 })])).toEqual([
      '⚔️ rome 与 gaul 的战争因对方势力消亡而结束。',
    ]);
    expect(rome.foreignWars).toEqual({ gone: { isAtWar: false }, gaul: { isAtWar: false }, player: atWar() });
  });

  it('a fallen nation fights no more: its enemies find out in the same pass', () => {
    // The fallen nation comes first in the list and still has a war on record; it must neither
    // lose anything below zero nor keep Gaul at war.
    const rome = named('rome', { isAnnexed: true, population: 0, wealth: 0, foreignWars: { gaul: atWar() } });
    const gaul = named('gaul', { foreignWars: { rome: atWar() } });
    fight([rome, gaul]);
    expect(rome).toMatchObject({ population: 0, wealth: 0 });
    expect(gaul.foreignWars).toEqual({ rome: { isAtWar: false } });
  });
});
