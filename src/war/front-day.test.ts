/*
 * Runs a front through single days and checks where the line ends, which zones open, what the
 * invaded country loses and when skirmishes come. The cases share two builders: one makes an army
 * of a single corps, the other a front where the player attacks rome with full stores, unless a
 * case overrides its fields. Dice are seeded or fixed where strikes or fights must be repeatable.
 * The last case sets the tick of the analysis module, which is state outside the front.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { fixDice, seedDice } from '../testing/dice';
import { setFrontAnalysisTick } from './front-analysis';
import { advanceFrontDay, describeCrossing } from './front-day';
import { createWarFront } from './fronts';
import type { Corps, WarFront } from './records';
import { resolveFrontSkirmish } from './skirmish';

afterEach(() => vi.restoreAllMocks());

/**
 * `corps(0)` still gives a corps, but one without soldiers, so a case can tell an empty army from
 * an absent one.
 */
const corps = (count: number): Corps[] => [
  {
    id: 'corps_1',
    name: '第一军团',
    units: { spearman: count },
    generalId: null,
    assignedFrontId: null,
    frontTask: 'assault',
    status: 'deployed',
    morale: 100,
  },
];
const RICH = { food: 1e6, silver: 1e6, wood: 1e6 };
const front = (fields: Partial<WarFront> = {}): WarFront => ({
  ...createWarFront('player', 'rome', 1),
  sideResources: { attacker: RICH, defender: RICH },
  startDay: 1,
  createdDay: 1,
  ...fields,
});
const texts = ({ controlLog }: WarFront): string[] => controlLog.map(({ text }) => text);

describe('the line', () => {
  it('stays where nobody fights', () => {
    const day = advanceFrontDay(front({ linePosition: 90 }), [], corps(0), 9, 3);
    expect(day).toMatchObject({ linePosition: 90, lineVelocity: 0, controlLog: [], warEconomyDamage: null });
    expect(day.frontDailySummary).toMatchObject([{ day: 9, supplyState: '未接战', factors: [] }]);
  });

  it('moves a little each day and is pulled back from the edge', () => {
    // 900 against 100 gives a balance of 0.8 and a push of 0.96 from numbers alone, which the
    // daily limit cuts to 0.45.
    const day = advanceFrontDay(front({ linePosition: 60 }), corps(900), corps(100), 9);
    expect(day.linePosition).toBeCloseTo(60.45);
    // A stored line of 2 lies outside the limits and jumps to 5; that change of 3 earns the text
    // for a big advance.
    const stored = advanceFrontDay(front({ linePosition: 2, phase: 'collapse' }), corps(100), corps(100), 2);
    expect(stored.linePosition).toBe(5);
    expect(texts(stored)).toContain('我军夺取关键阵地，前线明显前推（态势：崩溃）');
  });

  it('gives way where the player starves, and follows battles', () => {
    const bare = { ...RICH, wood: 0 };
    const sideResources = { attacker: bare, defender: bare };
    const day = advanceFrontDay(front({ sideResources }), corps(100), corps(100), 2, 1);
    // The battle is listed with its full value of 1 though it pushes by 0.35. Hunger of 0.24 means
    // a supply ratio of about 0.7, as 1.6 × (0.85 − 0.7). Equal armies stay listed at 0.
    expect(day.lastResolvedFactors).toEqual([
      { label: '会战结果', value: 1, kind: 'positive' },
      { label: '补给不足', value: -0.24, kind: 'negative' },
      { label: '兵力对比', value: 0, kind: 'positive' },
    ]);
    expect(day.linePosition).toBeCloseTo(50 + 0.35 - 0.24);
    // With the player defending, the same hunger pushes the other way, from 50 up to 50.24.
    const defended = { ...createWarFront('rome', 'player', 1), sideResources };
    expect(advanceFrontDay(defended, corps(100), corps(100), 2).linePosition).toBeCloseTo(50.24);
  });

  it('opens the zone that it enters, whose owner loses people', () => {
    seedDice();
    // From 64.8 a gain of 0.45 ends at 65.25, just past the border at 65 where zone 4 starts.
    const start = front({ linePosition: 64.8 });
    const day = advanceFrontDay(start, corps(900), corps(100), 9, 0, {}, { market: 5, farm: 9 });
    expect(texts(day)[0]).toBe('🔥 我军突破敌方前沿，进入经济区！');
    expect(day.zones[4]?.reached).toBe(true);
    expect(day.zones[4]?.infrastructure.map(({ type, owner }) => [type, owner])).toEqual([['market', 'rome']]);
    expect(day.infrastructure).toHaveLength(3);
    expect(day.warEconomyDamage).toMatchObject({
      victimId: 'rome',
      populationLossRate: 0.04,
      zoneCategory: 'economic',
    });
    expect(day.destroyedBuildings.rome).toEqual(day.warEconomyDamage?.destroyedBuildings);
    expect(day.lastWarEconomyDamageDay).toBe(9);
    expect(start.zones[4]?.reached).toBe(false);
  });

  it('costs nobody his homes who falls back through enemy land', () => {
    // 85.2 falls to 84.75, which is still the defender's land, so the retreating attacker's own
    // markets aren't struck.
    const day = advanceFrontDay(front({ linePosition: 85.2 }), corps(100), corps(900), 3, 0, { market: 9 });
    expect(texts(day)[0]).toBe('📢 我军退出敌方核心区');
    expect(day.warEconomyDamage).toBeNull();
  });

  it.each([
    ['player', 50, 'forward', '⚔️ 我军越过中线，进入敌方领地！'],
    ['player', 85, 'backward', '📢 我军退出敌方核心区'],
    ['rome', 50, 'forward', '⚠️ 敌军越过中线，进入我方领地！'],
    ['rome', 85, 'forward', '⚠️ 敌军突入我方核心区！我方经济岌岌可危！'],
    ['rome', 65, 'backward', '📢 敌军被击退至前沿地带'],
    ['rome', 35, 'backward', '🔥 我军突破敌方前沿，进入经济区！'],
  ] as const)('crossing with attacker %s at %i %s reads "%s"', (attackerId, checkpoint, direction, text) => {
    // For rome as attacker the place and direction are mirrored: 35 backward uses the message for
    // 65 forward.
    const defenderId = attackerId === 'player' ? 'rome' : 'player';
    expect(describeCrossing({ attackerId, defenderId }, { checkpoint, direction })).toBe(text);
  });
});

describe('an occupied land', () => {
  /** Days from the last strike to the next. */
  const countDays = (linePosition: number, own: number, enemy: number): number => {
    // Each day is tried on a new front last struck on day 10, so the days don't build on one
    // another. The lines used lie farther than 0.45 from a border, so damage can't come from a
    // conquest.
    for (let day = 11; day < 20; day += 1) {
      const start = front({ linePosition, lastWarEconomyDamageDay: 10 });
      const { warEconomyDamage } = advanceFrontDay(start, corps(own), corps(enemy), day, 0, {}, { market: 9 });
      if (warEconomyDamage) return day - 10;
    }
    return Number.POSITIVE_INFINITY;
  };

  it('is struck the more often the stronger the occupier is, and not by nobody', () => {
    fixDice(0);
    expect(countDays(90, 600, 100)).toBe(1);
    expect(countDays(70, 150, 100)).toBe(5);
    expect(countDays(70, 0, 100)).toBe(Number.POSITIVE_INFINITY);
    expect(countDays(60, 600, 100)).toBe(Number.POSITIVE_INFINITY);
  });
});

describe('a skirmish', () => {
  const findDays = (posture: string, own: number, enemy: number): number[] => {
    const days = Array.from({ length: 40 }, (_, index) => index + 1);
    return days.filter((day) => resolveFrontSkirmish(front({ id: 'front_1' }), corps(own), corps(enemy), day, posture));
  };

  it.each([
    ['balanced', 100, 4],
    ['balanced', 300, 3],
    ['offensive', 100, 2],
    ['attrition', 100, 5],
    ['attrition', 250, 4],
    ['raid', 100, 3],
  ])('comes with posture %s and %i against 100 every %i days', (posture, own, interval) => {
    const days = findDays(posture, own, 100);
    expect(days[0]).toBeGreaterThanOrEqual(4);
    // `slice(1)` shifts the index by one, so a day is compared with the one before it: 4, 8, 12
    // gives a set holding just 4.
    expect(new Set(days.slice(1).map((day, index) => day - days[index]!))).toEqual(new Set([interval]));
  });

  it('favours the larger army and never kills more than there are', () => {
    seedDice();
    let lead = 0;
    const start = front();
    for (let day = 4; day < 2000; day += 1) {
      const fight = resolveFrontSkirmish(start, corps(20_000), corps(3000), day);
      if (fight) lead += fight.casualties.enemy - fight.casualties.player;
      const ghosts = resolveFrontSkirmish(start, corps(100), corps(0), day, 'offensive');
      expect(ghosts?.casualties.enemy ?? 0).toBe(0);
    }
    expect(lead).toBeGreaterThan(0);
  });

  it('without losses decides nothing, yet finds stores in enemy land', () => {
    fixDice(0.01);
    const start = front({ id: 'front_1', linePosition: 55 });
    // The day is found with ten against ten and then used for empty armies, on a front with the
    // same id.
    const day = findDays('balanced', 10, 10)[0]!;
    const fight = resolveFrontSkirmish(start, corps(0), corps(0), day);
    expect(fight).toMatchObject({ casualties: { player: 0, enemy: 0 }, warScoreDelta: 0, advanceDelta: 0 });
    expect(fight?.factors[0]).toEqual({ label: '边境摩擦', value: -0.6, kind: 'neutral' });
    expect(fight?.autoPlunderNodeId).toBe(start.zones[3]?.resourceNodes[0]?.id);
    expect(fight?.reverseAutoPlunderNodeId).toBeNull();
  });
});

it('the analysis of a front holds for the whole day', () => {
  const start = front();
  const measure = (own: number): number =>
    advanceFrontDay(start, corps(own), corps(100), 2).sideState.attacker.deployedUnits;
  // The second call brings 500 men to the same front and still reads 100, since the analysis is
  // kept until the tick changes.
  expect([measure(100), measure(500)]).toEqual([100, 100]);
  setFrontAnalysisTick(77);
  expect(measure(500)).toBe(500);
});
