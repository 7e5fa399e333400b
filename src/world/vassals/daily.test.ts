/*
 * Checks one day of vassal processing with exact numbers: tribute paid, change in independence
 * pressure, the outbreak of a war, and the cost of control measures. The tests build a nation from
 * fixed defaults, send it through processVassalUpdates with the live helper, and read the returned
 * nation, totals and logs. The tribute and growth formulas are also called directly, so a daily
 * result can be compared with its parts. The dice are set to 0.5 before each test and restored
 * afterwards.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { fixDice } from '../../testing/dice';
import { nation } from '../../testing/nation';
import type { ControlMeasureId, Nation, SocialStructure } from '../records';
import { calculateControlMeasureCost, calculateEnhancedTribute, processVassalUpdates } from './daily';
import { calculateIndependenceGrowth, getIndependenceChangeBreakdown } from './independence';

const content: SocialStructure = {
  elites: { ratio: 0.1, satisfaction: 50 },
  commoners: { ratio: 0.6, satisfaction: 50 },
  underclass: { ratio: 0.3, satisfaction: 50 },
};

const vassal = (fields: Partial<Nation> = {}) =>
  nation({
    vassalOf: 'player',
    vassalType: 'vassal',
    tributeRate: 0.1,
    wealth: 10_000,
    population: 10_000,
    independencePressure: 0,
    socialStructure: content,
    ...fields,
  });

/**
 * ruledBy('garrison') gives { vassalPolicy: { controlMeasures: { garrison: true } } }, so a
 * measure is switched on without further settings such as a named governor.
 */
const ruledBy = (...measures: ControlMeasureId[]): Partial<Nation> => ({
  vassalPolicy: { controlMeasures: Object.fromEntries(measures.map((id) => [id, true])) },
});

/**
 * The params are spread last and can replace any default, even the nations; the vassal returned is
 * then the first of the new list.
 */
const live = (one: Nation, params = {}) => {
  const logs: string[] = [];
  const result = processVassalUpdates({
    nations: [one],
    daysElapsed: 1,
    epoch: 3,
    playerWealth: 10_000,
    playerPopulation: 1_000_000,
    difficultyLevel: 'normal',
    logs,
    ...params,
  });
  return { ...result, vassal: result.nations[0] as Nation, logs };
};

beforeEach(() => fixDice(0.5));
afterEach(() => vi.restoreAllMocks());

describe('tribute', () => {
  it('grows with wealth and shrinks with the will to be free', () => {
    const rich = vassal({
      gdp: 5000,
      wealth: 20_000,
      independencePressure: 30,
      nationInventories: { food: 500, wood: 10 },
    });
    expect(calculateEnhancedTribute(rich)).toEqual({ silver: 6, resources: { food: 3232 } });
    // The modifier multiplies and corruption takes its share: 6 × 3 × (1 − 0.5) = 9.
    expect(
      calculateEnhancedTribute({ ...rich, _governorTributeModifier: 3, _governorCorruptionRate: 0.5 }).silver,
    ).toBe(9);
    expect(calculateEnhancedTribute({ ...rich, vassalOf: null })).toEqual({ silver: 0, resources: {} });
  });

  it.each([
    ['even for a rich vassal', { gdp: 500, wealth: 1e12 }, 100_000],
    ['but none at an empty treasury', { wealth: 0, aiEconomyMetrics: { wealthStock: 1e6 } }, 200],
  ])('has a limit, %s', (_, fields, silver) => {
    // The second row has wealth 0 and still owes 200, so the amount due must not be cut to what
    // the treasury holds.
    expect(calculateEnhancedTribute(vassal(fields as Partial<Nation>)).silver).toBe(silver);
  });

  it('takes silver every day and goods every thirtieth, from both names of the stock', () => {
    const rich = vassal({ wealth: 20_000, gdp: 5000, nationInventories: { food: 500 }, inventory: { food: 500 } });
    const ordinary = live(rich);
    expect(ordinary.vassal.wealth).toBe(20_000 - ordinary.tributeIncome);
    expect(ordinary.resourceTribute).toEqual({});
    const thirtieth = live(rich, { daysElapsed: 30 });
    const gives = live({ ...rich, nationInventories: { food: 50_000 } }, { daysElapsed: 30 });
    expect(gives.vassal.nationInventories?.food).toBe(50_000 - (gives.resourceTribute.food ?? 0));
    // What is owed doesn't end with the stock.
    expect(thirtieth.resourceTribute.food).toBeGreaterThan(3000);
    // Only 500 food is in stock against more than 3000 owed, so both names of the stock must stop
    // at 0 and not go negative.
    expect(thirtieth.vassal).toMatchObject({ nationInventories: { food: 0 }, inventory: { food: 0 } });
  });
});

describe('the will to be free', () => {
  it('grows under foreign rule, and shows the same items that it adds up', () => {
    const change = calculateIndependenceGrowth(vassal(), 3, 0, 10_000, 1_000_000, 'normal');
    expect(change).toBeCloseTo(0.2225, 3);
    const breakdown = getIndependenceChangeBreakdown(vassal(), 3, [], 10_000, 1_000_000, 'normal');
    expect(breakdown.dailyChange).toBeCloseTo(change);
    // From 0 to 100 at about 0.2225 a day takes some 449.4 days, which is expected as 450.
    expect(breakdown.daysToMax).toBe(450);
    expect(breakdown.decreaseFactors.map(({ name }) => name)).toEqual(['治理政策']);
  });

  it.each<[string, Partial<Nation>, object, number]>([
    ['a garrison', ruledBy('garrison'), { playerMilitary: 2 }, -0.3288],
    ['a weak garrison', ruledBy('garrison'), { playerMilitary: 0.1 }, 0.0925],
    ['an empty governor post', ruledBy('governor'), {}, 0.2224],
    ['aid and schools', ruledBy('economicAid', 'assimilation'), {}, -0.179],
  ])('is held down by %s', (_, fields, params, change) => {
    const { vassal: after } = live(vassal({ independencePressure: 50, ...fields }), params);
    // The change is kept on the nation as well as applied: with the strong garrison, 50 − 0.3288
    // gives 49.6712.
    expect(after._lastIndependenceChange).toBeCloseTo(change, 3);
    expect(after.independencePressure).toBeCloseTo(50 + change, 3);
  });

  it('leads to war on the day after it is complete', () => {
    const { vassal: ready, vassalEvents } = live(vassal({ independencePressure: 99.9 }));
    // 99.9 plus about 0.22 would pass 100, so the pressure is capped, and the nation stays a
    // vassal for this run.
    expect([ready.independencePressure, ready.vassalOf, vassalEvents.length]).toEqual([100, 'player', 0]);
    // The result of the first run is the input of the second. daysElapsed is the current day, not
    // a step length, as warStartDay becomes 2.
    const next = live(ready, { daysElapsed: 2 });
    expect(next.vassalEvents).toMatchObject([{ type: 'independence_war', nationId: 'dawn_tribe' }]);
    expect(next.vassal).toMatchObject({ vassalOf: null, isAtWar: true, warStartDay: 2, warScore: 0 });
  });
});

it('warns of a garrison that is too weak and charges it all the same', () => {
  const { controlWarnings, totalControlCost, logs } = live(vassal({ ...ruledBy('garrison'), militaryStrength: 4 }), {
    playerMilitary: 1.5,
  });
  expect(controlWarnings).toMatchObject([{ type: 'garrison_insufficient_military', required: 2, current: 1.5 }]);
  expect(logs).toContain('⚠️ 驻军曙光部落需要军力2.0，当前1.5');
  expect(totalControlCost).toBe(0.5 * calculateControlMeasureCost('garrison', 10_000));
  // Every plain object inherits a property named constructor, so a bare lookup would find
  // something; an id that is no measure must cost 0.
  expect(calculateControlMeasureCost('constructor', 10_000)).toBe(0);
});

it('leaves other nations and those whose turn it is not as they are', () => {
  const free = nation();
  const waiting = vassal({ id: 'waiting' });
  const { nations } = live(free, { nations: [free, waiting, vassal({ id: 'due' })], updateIds: ['due'] });
  // toBe compares identity: a skipped nation must come back as the same object, at its old place
  // in the list.
  expect(nations[0]).toBe(free);
  expect(nations[1]).toBe(waiting);
  expect(nations[2]?._lastIndependenceChange).toBeDefined();
});
