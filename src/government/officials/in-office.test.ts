/*
 * Follows officials through their time in office: selection and hiring, their effects on the
 * country, their posts, their removal and their growth. Most tests build officials with a helper,
 * set only the fields that matter, and compare with numbers worked out by hand. Where chance plays
 * a part the dice are fixed or seeded first.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { fixDice, seedDice } from '../../testing/dice';
import { official } from '../../testing/official';
import { calculateOfficialPrestige, disposeOfficial } from './disposal';
import { canHoldOfficialSelection, generateOfficialCandidates, getOfficialCapacity, hireOfficial } from './hiring';
import { aggregateOfficialEffects, aggregateStanceEffects, calculateOfficialInfluenceByStratum } from './influence';
import { calculateMinisterEffects } from './ministers';
import { updateAllOfficialsProgress } from './progression';

afterEach(() => vi.restoreAllMocks());

describe('selection and hiring', () => {
  it('has room by era, government, techniques and ideologies', () => {
    expect(getOfficialCapacity()).toBe(2);
    // 2 to begin with, 12 for four eras, 3 from the government, 6 from two techniques and 1 from
    // the rounded 1.7 make 24. Pottery brings no post.
    expect(getOfficialCapacity(4, { officialCapacity: 3 }, ['bureaucracy', 'civil_service', 'pottery'], 1.7)).toBe(24);
    // 2 - 9 would be below 0, but one post is always left. It also shows that a government of null
    // is accepted.
    expect(getOfficialCapacity(0, null, [], -9)).toBe(1);
  });

  it('waits half a year between two selections', () => {
    // From day 100 to day 279 are 179 days, one short of the pause.
    expect([canHoldOfficialSelection(-999, 0), canHoldOfficialSelection(100, 279)]).toEqual([true, false]);
  });

  it('finds five candidates even when every draw brings a name that is taken', () => {
    // With fixed dice each draw yields the same name. Once the first candidate is in office that
    // name is taken, and only the limit on draws lets the selection end.
    fixDice(0.4);
    const [first] = generateOfficialCandidates(3, { peasant: 10 }, {}, null, null);
    const candidates = generateOfficialCandidates(3, { peasant: 10 }, {}, null, null, first ? [first] : []);
    expect(candidates).toHaveLength(5);
  });

  it('makes an official of a candidate', () => {
    seedDice();
    const [one, other] = generateOfficialCandidates(3, { peasant: 10 }, {}, null, null);
    if (!one || !other) throw new Error('no candidates');
    const hired = hireOfficial(one.id, [one, other], [], 1, 40);
    // Loyalty and the investment profile depend on the dice and are left out of the comparison.
    expect(hired).toMatchObject({
      success: true,
      newCandidates: [other],
      newOfficials: [{ id: one.id, hireDate: 40, wealth: 400, baseSalary: one.salary, lowLoyaltyDays: 0 }],
    });
    // This candidate is unknown in both calls. With the only post filled, the lack of room is
    // reported first.
    expect(hireOfficial('nobody', [one], [official()], 1, 40)).toEqual({ success: false, error: '官员名额已满' });
    expect(hireOfficial('nobody', [one], [], 1, 40)).toEqual({ success: false, error: '未找到该候选人' });
  });
});

describe('what officials do for the country', () => {
  // The second official is short of money, so his effects count for 0.7 and he brings a corruption
  // of 0.03.
  const officials = [
    official({ effects: { categories: { gather: 0.05 } } }),
    official({ effects: { categories: { gather: 0.03 }, taxIncome: 0.1 }, financialSatisfaction: 'struggling' }),
  ];

  it('counts less when they are short of money or unpaid', () => {
    const paid = aggregateOfficialEffects(officials, true);
    // 0.05 in full and 0.03 × 0.7 = 0.021 from the one who is struggling.
    expect(paid.buildingProductionMod.gather).toBeCloseTo(0.071);
    expect(paid.taxBonus).toBeCloseTo(0.07);
    expect(paid.corruption).toBeCloseTo(0.03);
    // Without pay the 0.07 from above is halved once more.
    expect(aggregateOfficialEffects(officials, false).taxBonus).toBeCloseTo(0.035);
  });

  it('follows their convictions: yesterday’s verdict before today’s conditions', () => {
    const atPeace = [{ typeId: 'at_peace', params: {}, text: '' } as const];
    const convictions = {
      stanceConditionParams: [...atPeace],
      stanceActiveEffects: { stability: 0.1, approval: { cleric: 4 } },
      stanceUnsatisfiedPenalty: { stability: -0.02 },
    };
    // Both hold the same conviction and the country is at peace, but the second carries a verdict
    // of false, and that decides. He brings the penalty instead of the effects.
    const list = [official(convictions), official({ ...convictions, isStanceSatisfied: false })];
    const { aggregatedEffects, satisfiedCount, unsatisfiedCount } = aggregateStanceEffects(list, { atWar: false });
    expect([satisfiedCount, unsatisfiedCount]).toEqual([1, 1]);
    // 0.1 from the satisfied one less 0.02 from the other; approval comes from the first alone.
    expect(aggregatedEffects.stability).toBeCloseTo(0.08);
    expect(aggregatedEffects.approval).toEqual({ cleric: 4 });
  });

  it('lends influence to the strata they come from', () => {
    const fresh = official({ hireDate: 100 });
    // Beside his own stratum the officials as a body gain a quarter as much, 187.5 for 750.
    // Without pay both are halved.
    expect(calculateOfficialInfluenceByStratum([fresh], true, { currentDay: 100 })).toEqual({
      peasant: 750,
      official: 187.5,
    });
    expect(calculateOfficialInfluenceByStratum([fresh], false, { currentDay: 100 })).toEqual({
      peasant: 375,
      official: 93.75,
    });
    // Divided by the influence on the day of hiring, only the growth with time is left. Day 465 is
    // 365 days after he was hired.
    const lent = (day: number) => calculateOfficialInfluenceByStratum([fresh], true, { currentDay: day }).peasant ?? 0;
    // In the first year as much again, but never four times as much.
    expect([lent(465) / lent(100), lent(99_999) / lent(100)]).toEqual([1.9, 3.5]);
  });

  it('grows with the posts they hold', () => {
    const able = official({ stats: { prestige: 0, administrative: 80, military: 120, diplomacy: 50 } });
    // The holder of the second post isn't among the officials, so that post yields nothing and no
    // error. The 0.8 matches his administrative 80 out of 100.
    expect(calculateMinisterEffects({ agriculture: able.id, industry: 'somebody gone' }, [able])).toEqual([
      { type: 'categories', target: 'gather', value: 0.8 * 0.12 },
    ]);
    const values = (post: 'military' | 'commerce') =>
      calculateMinisterEffects({ [post]: able.id }, [able]).map(({ value }) => value);
    // A post can bring more than one effect; only the values are compared here, in the order in
    // which they are returned.
    expect(values('military')).toEqual([0.15, 0.15]);
    expect(values('commerce')).toEqual([0.05, 0.03]);
  });
});

describe('getting rid of officials', () => {
  // He owns four buildings of two kinds and has been in office for 730 days on day 1130, so that
  // time, wealth and property all have a part in the results.
  const owner = official({
    wealth: 9999,
    sourceStratum: 'landowner',
    hireDate: 400,
    effects: { buildings: { farm: 0.1 }, stability: 0.05 },
    _propertySummary: {
      byBuilding: { farm: 3, mine: 1 },
      byBuildingLevel: { farm: { 0: 3 }, mine: { 0: 1 } },
      totalCount: 4,
    },
  });

  it('costs the more the greater their name', () => {
    expect(calculateOfficialPrestige(owner, 1130)).toBe(28.5);
    const exile = disposeOfficial(owner.id, 'exile', [owner], 1130);
    // Half of the 9999 silver is taken, rounded down to 4999. In exile his buildings collapse,
    // while an execution hands them on.
    expect(exile).toMatchObject({
      newOfficials: [],
      wealthGained: 4999,
      effects: { approvalChange: { landowner: -14 }, stabilityChange: -0.02, organizationChange: { landowner: 6 } },
      propertyOutcome: 'collapse',
      logMessage: '流放了 李明 (小有名气)，没收财产 4999 银。地主阶层好感度 -14。',
    });
  });

  it('gives the buildings of the executed to those who own such buildings', () => {
    // Each building is valued at 100 silver, so three farms and one mine make 400.
    expect(disposeOfficial(owner.id, 'execute', [owner], 1130)).toMatchObject({
      propertyTransfer: {
        totalValue: 400,
        transfers: [
          { buildingId: 'farm', value: 300 },
          { buildingId: 'mine', value: 100 },
        ],
      },
    });
    // The name of a property that every object inherits must not pass for a kind of punishment.
    expect(disposeOfficial(owner.id, 'toString', [owner])).toEqual({ success: false, error: '无效的处置类型' });
  });
});

describe('experience', () => {
  it('brings one level at a time, better stats and higher hopes', () => {
    seedDice();
    // The corruption isn't among his rolled effects, so it has to come through the new level
    // unchanged.
    const able = official({ xp: 1000, level: 2, baseSalary: 100, effects: { corruption: 0.02 } });
    // The empty entry shows that gaps in the list do no harm.
    const { updatedOfficials, allChanges } = updateAllOfficialsProgress([able, null]);
    const [grown] = updatedOfficials;
    expect(allChanges).toMatchObject([{ type: 'level_up', officialName: '李明', newLevel: 3 }]);
    // He rises from 2 to 3 and no further, whatever experience is left. The salary he hopes for
    // goes from 100 to 124, while what he is paid stays at 50.
    expect(grown).toMatchObject({ xp: 1003, level: 3, baseSalary: 124, salary: 50, effects: { corruption: 0.02 } });
    // Stats are held twice, in the stats object and as fields of the official, and both have to
    // agree after a change.
    expect(grown?.stats.prestige).toBe(grown?.prestige);
    const sum = (one = able) => one.prestige + one.administrative + one.military + one.diplomacy;
    const gained = Object.values(allChanges[0]?.statChanges ?? {}).reduce((total, gain) => total + gain, 0);
    // The reported changes must add up to what the four stats really gained; sum without an
    // argument gives the total before the level.
    expect(sum(grown) - sum()).toBe(gained);
  });
});
