/*
 * Checks how corps, generals and the replenishment queue work together, with plain objects built
 * by small helpers. The cases cover moving units between army and corps, the effect of leadership
 * and morale on power, how officials become generals and gain levels, and which corps gets a
 * recruit. The last one checks that links between generals and corps are repaired on both sides.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import type { Official } from '../government/records';
import { calculateCorpsPower, createCorps, transferUnitsToCorps, withdrawUnitsFromCorps } from './corps';
import {
  addGeneralExperience,
  assignGeneralToCorps,
  createGeneralFromOfficial,
  getGeneralBonuses,
  repairCorpsLinks,
} from './generals';
import type { General } from './records';
import { pickReplenishTarget } from './replenishment';

// One case pins Math.random; without this the fixed draw would leak into later cases.
afterEach(() => vi.restoreAllMocks());

/**
 * Level 1 without traits is the neutral general: the power test below expects him to add no bonus.
 */
const general = (fields: Partial<General> = {}): General => ({
  id: 'gen_1',
  name: '李牧',
  level: 1,
  experience: 0,
  traits: [],
  assignedCorpsId: null,
  ...fields,
});

function official(fields: Partial<Official> = {}): Official {
  const stats = { military: 30, administrative: 30, diplomacy: 30, prestige: 30 };
  return {
    id: 'off_1',
    name: '李牧',
    sourceStratum: 'official',
    stats,
    ambition: 50,
    greed: 1,
    effects: {},
    ...fields,
  } as Official;
}

describe('corps', () => {
  it('take no more than the army has, and give it back', () => {
    const army = { militia: 5, archer: 3 };
    // Asks for too many militia, for a unit the army lacks and for a negative number. Only five
    // militia and one archer may move.
    const filled = transferUnitsToCorps(createCorps(), army, { militia: 9, archer: 1, tank: 4, spearman: -2 });
    // Militia has no entry left, not even a zero.
    expect(filled.army).toEqual({ archer: 2 });
    expect(filled.corps.units).toEqual({ militia: 5, archer: 1 });
    expect(withdrawUnitsFromCorps(filled.corps, filled.army, { militia: 5, archer: 1 })).toMatchObject({ army });
    // The army passed in must stay as it was, since both moves work on copies.
    expect(army).toEqual({ militia: 5, archer: 3 });
  });

  it('fight worse without a general or heart', () => {
    const corps = { ...createCorps(), units: { militia: 10 } };
    // All three results rest on a strength of 100: times 0.85 without a general, times 1 with one,
    // and times 0.5 at morale 0.
    expect(calculateCorpsPower(corps)).toBe(85);
    expect(calculateCorpsPower(corps, general())).toBe(100);
    expect(calculateCorpsPower({ ...corps, morale: 0 }, general())).toBe(50);
  });
});

describe('generals', () => {
  // A late era lifts even a skill of 30 to level 3, while the last row, with more skill and a
  // later era than the second, starts no higher than level 5.
  it.each([
    [90, {}, 0, 4, 2],
    [90, { militaryBonus: 0.25 }, 0, 5, 3],
    [30, {}, 9, 3, 2],
    [95, { militaryBonus: 0.25 }, 9, 5, 3],
  ])('of skill %i with effects %o made in era %i start at level %i', (military, effects, epoch, level, traits) => {
    const skilled = { military, administrative: 70, diplomacy: 70, prestige: 75 };
    const made = createGeneralFromOfficial(official({ stats: skilled, effects }), epoch);
    expect(made).toMatchObject({ level, officialId: 'off_1' });
    expect(made?.traits).toHaveLength(traits);
  });

  it('are never both rash and careful', () => {
    // A fixed draw makes the traits repeatable, so the exact list can be compared.
    vi.spyOn(Math, 'random').mockReturnValue(0.1);
    const ambitious = official({ sourceStratum: 'landowner', ambition: 85 });
    expect(createGeneralFromOfficial(ambitious, 9)?.traits).toEqual(['aggressive']);
  });

  it('grow with experience up to level 7', () => {
    // Two levels cost 350 together, and the remaining 10 are kept.
    expect(addGeneralExperience(general(), 360)).toMatchObject({ level: 3, experience: 10 });
    // Going from level 6 to 7 uses up 4,000. The rest stays as experience but buys no further
    // level.
    expect(addGeneralExperience(general({ level: 6 }), 1e6)).toMatchObject({ level: 7, experience: 996_000 });
    const { attackBonus, defenseBonus, moraleBonus } = getGeneralBonuses(
      general({ level: 4, traits: ['aggressive', 'veteran'] }),
    );
    // Rounded to two decimals so that floating-point noise in the sums can't fail the comparison.
    expect([attackBonus, defenseBonus, moraleBonus].map((bonus) => bonus.toFixed(2))).toEqual(['0.23', '0.06', '0.13']);
  });

  it('lead a corps alone', () => {
    const list = [general({ assignedCorpsId: 'corps_1' }), general({ id: 'gen_2' })];
    // Giving the corps to the second general must also free the first.
    expect(assignGeneralToCorps(list, 'gen_2', 'corps_1').map((one) => one.assignedCorpsId)).toEqual([null, 'corps_1']);
  });
});

it('recruits go to the front first, and never to corps that want none', () => {
  const corps = (id: string, fields = {}) => ({ ...createCorps(), id, units: { militia: 10 }, ...fields });
  // The two corps that must never be picked have the largest queues, so a choice by number alone
  // would fail.
  const queue = { idle: { militia: 90 }, front: { militia: 1 }, closed: { militia: 99 }, foreign: { militia: 99 } };
  const list = [
    corps('idle'),
    corps('front', { assignedFrontId: 'f' }),
    corps('closed', { autoReplenish: false }),
    corps('foreign', { isAI: true }),
  ];
  const pick = (status: 'active' | 'collapsed') => pickReplenishTarget('militia', queue, list, [{ id: 'f', status }]);
  // One missing man at an active front outranks ninety in an idle corps.
  expect(pick('active')).toMatchObject({ corpsId: 'front', deficit: 1 });
  // A collapsed front gives no precedence, so the larger of the two permitted queues wins.
  expect(pick('collapsed')).toMatchObject({ corpsId: 'idle', deficit: 90 });
  expect(pickReplenishTarget('archer', queue, list)).toBeNull();
});

it('takes off the names of generals and corps that are gone', () => {
  const named = { ...createCorps(), generalId: 'gone' };
  const led = { ...createCorps(), id: 'led', generalId: 'gen_1' };
  const generals = [general({ assignedCorpsId: 'led' }), general({ id: 'gen_2', assignedCorpsId: 'gone' })];
  // Each list holds one broken link and one sound pair, which must survive.
  const repaired = repairCorpsLinks({ generals, militaryCorps: [named, led] });
  expect(repaired.militaryCorps.map(({ generalId }) => generalId)).toEqual([null, 'gen_1']);
  expect(repaired.generals.map(({ assignedCorpsId }) => assignedCorpsId)).toEqual(['led', null]);
  // A second repair finds nothing more to change.
  expect(repairCorpsLinks(repaired)).toEqual(repaired);
});
