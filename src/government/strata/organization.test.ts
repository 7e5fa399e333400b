/*
 * Checks the daily growth of organization in the strata, from single formulas up to 400 simulated
 * days, and the joining of strata into a rebel coalition. angryDay feeds low approvals and a food
 * shortage into updateAllOrganizations, and the tests vary it through options, promises or
 * stability. In a longer run the returned states must be passed in again, since the level builds
 * up in them. The coalition test installs an analytics service that is taken out again afterwards.
 */
import { afterEach, describe, expect, it } from 'vitest';
import type { PerStratum, StratumId } from '../../content/records';
import { setAnalyticsService } from '../../platform/analytics';
import type { OrganizationStage, OrganizationState, PromiseTask } from '../records';
import { detectRebellionCoalition } from './coalition';
import {
  computeBaseOrganizationGrowth,
  detectOrganizationThresholdCrossings,
  getDaysToUprising,
  getRebelPopulation,
  getStabilityGrowthFactor,
  type OrganizationOptions,
  updateAllOrganizations,
  updateStratumOrganization,
  withOrganization,
} from './organization';

/**
 * The extra fields are laid over last and don't recompute stage or phase, so a level belongs in
 * the first argument.
 */
const at = (organization: number, fields: Partial<OrganizationState> = {}): OrganizationState => ({
  ...withOrganization(undefined, organization),
  ...fields,
});

const PEOPLE: PerStratum = { peasant: 500, miner: 300, official: 20 };

/** A day of an angry country of peasants, miners and officials. */
function angryDay(
  states: PerStratum<OrganizationState>,
  day: number,
  options: OrganizationOptions = {},
  promises: PromiseTask[] = [],
  stability = 40,
): PerStratum<OrganizationState> {
  const approval = { peasant: 10, miner: 15, official: 0 };
  const influence = { peasant: 250, miner: 200, official: 550 };
  const shortages = { peasant: [{ resource: 'food', reason: 'outOfStock' } as const] };
  return updateAllOrganizations(states, approval, influence, 1000, stability, day, promises, shortages, {
    epoch: 2,
    difficultyLevel: 'normal',
    popStructure: PEOPLE,
    classIncome: { peasant: 400, miner: 900 },
    ...options,
  });
}

/**
 * The cast is enough because the update reads nothing of a promise but its stratumKey.
 */
const promiseTo = (stratumKey: StratumId) => ({ stratumKey }) as PromiseTask;

describe('organization of the strata', () => {
  it('climbs through all stages in an angry country, with each threshold crossed once', () => {
    let states: PerStratum<OrganizationState> = {};
    const stages = new Set<OrganizationStage>();
    const crossed: string[] = [];
    for (let day = 1; day <= 400; day++) {
      const next = angryDay(states, day);
      // Compared before states is replaced, as a crossing needs both days. On day 1 there is no
      // earlier record and nothing is reported.
      for (const { stratumKey, type } of detectOrganizationThresholdCrossings(states, next)) {
        if (stratumKey === 'peasant') crossed.push(type);
      }
      states = next;
      if (states.peasant) stages.add(states.peasant.stage);
    }
    expect([...stages]).toEqual(['peaceful', 'grumbling', 'mobilizing', 'radicalizing', 'uprising']);
    // These steps lie at 30, 70 and 100, not at the stage limits of 30, 50, 70 and 90, so five
    // stages yield three crossings.
    expect(crossed).toEqual(['brewing', 'plotting', 'uprising']);
    expect(states.peasant?.activeDemands.map(({ type }) => type)).toContain('grievance_basic_shortage');
    expect(states.official).toMatchObject({ organization: 0, phase: 'none' });
  });

  it('keeps quiet before the first era, in the grace period and where nobody lives', () => {
    const before = { peasant: at(60, { organizationPaused: 5, resistance: 20 }) };
    expect(angryDay(before, 500, { epoch: 0 }).peasant).toMatchObject({ organization: 0, organizationPaused: 0 });
    expect(angryDay(before, 10, { difficultyLevel: 'very_easy' }).peasant?.organization).toBe(0);
    const emptied = angryDay(before, 500, { popStructure: { miner: 300 } }).peasant;
    // An emptied stratum loses its level but lets the rest run down by a day, 5 to 4 and 20 to
    // 19.5, whereas before the first era the pause is wiped to 0.
    expect(emptied).toMatchObject({ organization: 0, organizationPaused: 4, resistance: 19.5 });
  });

  it('grows at half speed under a promise, not at all while paused, and fastest without any order', () => {
    const rate = (state: OrganizationState, promises: PromiseTask[] = [], stability = 40) =>
      angryDay({ peasant: state }, 200, {}, promises, stability).peasant?.growthRate ?? Number.NaN;
    const usual = rate(at(40));
    expect(rate(at(40), [promiseTo('peasant')])).toBeCloseTo(usual / 2);
    expect(rate(at(40), [promiseTo('miner')])).toBe(usual);
    // The pause drops to 9 before it is checked and is still above 0, so growth is set to 0.
    expect(rate(at(40, { organizationPaused: 10 }))).toBe(0);
    expect(rate(at(40), [], 0)).toBeGreaterThan(usual);
  });

  it.each([
    ['a handful of people', 10, 0.2, { populationCount: 5 }, 50],
    ['a stratum without influence', 10, 0.05, { populationCount: 900 }, 75],
    ['the same inside the ruling coalition', 10, 0.05, { rulingCoalition: ['peasant'] as const }, 100],
    ['a content stratum that wants for nothing', 61, 0.2, { hasBasicShortage: false }, 50],
  ])('holds %s at its limit', (_case, approval, share, options, level) => {
    // From 98.9 a record falls straight to its limit in one day. In the third row membership lifts
    // the limit of 75, and with no head count given the limit for small groups doesn't apply
    // either.
    const next = updateStratumOrganization(at(98.9), approval, share, 50, 'peasant', 1, {
      driverContext: { driverScore: 0.4 },
      difficultyLevel: 'normal',
      ...options,
    });
    expect(next.organization).toBe(level);
    if (level < 100) expect(next.growthRate).toBeLessThanOrEqual(0);
  });

  it('reports every threshold of one leap, lowest first', () => {
    // The miner leaps over 30, 70 and 100 at once; the peasant has no earlier record and is left
    // out.
    const crossings = detectOrganizationThresholdCrossings({ miner: at(25) }, { miner: at(100), peasant: at(100) });
    expect(crossings.map(({ type, stratumKey }) => `${stratumKey} ${type}`)).toEqual([
      'miner brewing',
      'miner plotting',
      'miner uprising',
    ]);
  });

  it('knows the figures of its formulas', () => {
    expect(getDaysToUprising(60, 0.7)).toBe(58);
    expect(getDaysToUprising(60, 0)).toBeNull();
    expect(getDaysToUprising(100, 1)).toBe(0);
    expect([0, 1, 9, 100].map(getRebelPopulation)).toEqual([0, 1, 7, 80]);
    expect(getStabilityGrowthFactor(100, 'normal')).toBeCloseTo(0.35);
    expect(getStabilityGrowthFactor(0, 'normal')).toBeCloseTo(1.65);
    // The threshold of the easy level is 35.
    const growth = (approval: number) => computeBaseOrganizationGrowth(approval, 0, 50, 'miner', 'easy');
    // At approval 0 and stability 50 a miner of weight 1 gains 1 × 0.6. From 35 to 38 nothing
    // moves; above that 0.3 is lost, and 0.6 above 80.
    expect([0, 35, 38, 38.1, 81].map(growth)).toEqual([0.6, 0, 0, -0.3, -0.6]);
  });
});

describe('coalitions of rebels', () => {
  afterEach(() => setAnalyticsService(undefined));

  it('unites the riser with every populated stratum close to revolt', () => {
    const sent: string[] = [];
    const ignore = () => {};
    setAnalyticsService({ design: (id) => sent.push(id), resourceSink: ignore, progression: ignore, error: ignore });
    const people = { peasant: 100, miner: 3, soldier: 0, worker: 50, cleric: 40 };
    // The limit is 70 inclusive: the miner's 70 joins though just 3 live there, the worker's 69.9
    // doesn't, and the soldier's 95 fails for want of people.
    const states = { peasant: at(75), worker: at(69.9), miner: at(70), soldier: at(95), cleric: at(100) };
    expect(detectRebellionCoalition('cleric', states, {}, 0, people)).toEqual({
      isCoalition: true,
      coalitionStrata: ['cleric', 'peasant', 'miner'],
    });
    expect(detectRebellionCoalition('cleric', { worker: at(69.9), cleric: at(100) }, {}, 0, people)).toEqual({
      isCoalition: false,
      coalitionStrata: ['cleric'],
    });
    // The service was installed during both calls, yet just the one that found allies was
    // reported.
    expect(sent).toEqual(['Rebellion:Coalition:cleric']);
  });
});
