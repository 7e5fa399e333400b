/*
 * Random candidates are drawn in bulk, and what must hold for each of them is checked: bounds,
 * finite effects, and nothing from a later era. Their stance conditions are tried against a row of
 * made-up countries, to show that no two of them shut each other out. Further tests count from
 * which strata candidates come, and try single conditions at the edges of their thresholds.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import type { PerResource, PerStratum, ResourceId, StratumId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { STRATUM_IDS } from '../../content/strata';
import { seedDice } from '../../testing/dice';
import type { Official, StanceCondition, StanceContext } from '../records';
import { generateOfficialCandidate } from './candidates';
import { forEachEffect } from './effect-map';
import { isKnownInEra } from './era';
import { STANCE_CONDITION_TYPES, STANCE_LIVING_LEVELS } from './stance-conditions';
import { areStanceConditionsMet, POLITICAL_STANCES_BY_ID } from './stances';

afterEach(() => vi.restoreAllMocks());

const everyStratum = (value: number): PerStratum => Object.fromEntries(STRATUM_IDS.map((id) => [id, value]));
const pricesAt = (factor: number): PerResource =>
  Object.fromEntries(Object.entries(RESOURCES).map(([id, { basePrice = 1 }]) => [id, basePrice * factor]));

/** A country that has more or less of everything. */
function countryAt(level: number): StanceContext {
  // The level from 0 to 1 becomes a place in STANCE_LIVING_LEVELS, from its first entry to its
  // last.
  const position = Math.round(level * (STANCE_LIVING_LEVELS.length - 1));
  return {
    classApproval: everyStratum(100 * level),
    classInfluence: everyStratum(level),
    totalInfluence: 1,
    classIncome: everyStratum(300 * level),
    classLivingStandard: Object.fromEntries(STRATUM_IDS.map((id) => [id, { level: STANCE_LIVING_LEVELS[position] }])),
    stability: level,
    legitimacy: 100 * level,
    taxPolicies: { headTaxRates: everyStratum(0.3 * level) },
    rulingCoalition: STRATUM_IDS.slice(0, Math.round(level * STRATUM_IDS.length)),
    atWar: level > 0.5,
    population: 3000 * level,
    epoch: 9 * level,
    prices: pricesAt(2 * level),
  };
}
/**
 * The countries lie 0.025 apart, so approval climbs in steps of 2.5 points and prices in steps of
 * 5 % of the usual. A pair of conditions with a narrower gap between them could fall between two
 * countries and look impossible.
 */
const COUNTRIES = Array.from({ length: 41 }, (_, step) => countryAt(step / 40));

/** Conditions that speak about the same thing must leave room for each other. */
function canAllBeMet(conditions: readonly StanceCondition[]): boolean {
  // Conditions are grouped by what they speak of, since only those about one subject and one
  // stratum or good can contradict each other.
  const groups = new Map<string, StanceCondition[]>();
  for (const condition of conditions) {
    const { stratum, resource } = condition.params;
    const { subject } = STANCE_CONDITION_TYPES[condition.typeId];
    // A price condition that names no good is put with those about food.
    const key = `${subject} ${stratum ?? resource ?? (subject === 'price' ? 'food' : '')}`;
    groups.set(key, [...(groups.get(key) ?? []), condition]);
  }
  // One country must meet a whole group, but each group may find its own. Approval above 40 and
  // below 60 fits the country at level 0.5; above 60 and below 40 would fit none.
  return [...groups.values()].every((group) => COUNTRIES.some((country) => areStanceConditionsMet(group, country)));
}

function draw(epoch: number, count: number): Official[] {
  // Each stratum the era knows has 50 people, and the same record serves as influence, so no
  // stratum is ahead before the draw.
  const popStructure = Object.fromEntries(
    STRATUM_IDS.filter((id) => isKnownInEra(id, epoch)).map((id) => [id, 50]),
  ) as PerStratum;
  const market = { prices: pricesAt(1) };
  return Array.from({ length: count }, (_, index) =>
    generateOfficialCandidate(epoch, popStructure, popStructure, market, { silver: 50 }, index),
  );
}

describe('a thousand candidates of each era', () => {
  it.each([0, 1, 2, 3, 4, 5, 6, 7, 8, 9])('era %i', (epoch) => {
    // Each era has a seed of its own, so that a failure can be repeated.
    seedDice(epoch + 1);
    for (const candidate of draw(epoch, 1000)) {
      const { stanceConditionParams: conditions, politicalStance, effects, salary, greed, ambition } = candidate;
      // The whole candidate goes along as the message of each check, so a failure shows who broke
      // the rule.
      const text = JSON.stringify(candidate);
      const stance = POLITICAL_STANCES_BY_ID[politicalStance];
      // A stance that is not in the table gives undefined and fails here, before the next line
      // lets a missing maxEpoch count as 9.
      expect(stance?.unlockEpoch, text).toBeLessThanOrEqual(epoch);
      expect(stance?.maxEpoch ?? 9, text).toBeGreaterThanOrEqual(epoch);
      expect(conditions.length, text).toBeGreaterThanOrEqual(2);
      expect(conditions.length, text).toBeLessThanOrEqual(5);
      expect(canAllBeMet(conditions), text).toBe(true);
      for (const { params } of conditions) {
        // Where a condition names neither stratum nor good, food stands in so that the check
        // passes.
        expect(isKnownInEra(params.stratum ?? params.resource ?? 'food', epoch), text).toBe(true);
      }
      forEachEffect(effects, (_type, target, value) => {
        expect(Number.isFinite(value), text).toBe(true);
        expect(isKnownInEra(target ?? 'food', epoch), text).toBe(true);
      });
      // The lowest base salary is 15, and ambition lowers it to 0.8 of that at most: 12.
      expect(salary, text).toBeGreaterThanOrEqual(12);
      expect(greed, text).toBeGreaterThanOrEqual(0.3);
      expect(ambition, text).toBeLessThanOrEqual(100);
      // JSON leaves out undefined fields and writes NaN as null, so this finds such words only
      // inside strings, as in the text of a condition.
      expect(text).not.toMatch(/undefined|NaN|null null/);
    }
  });
});

it('takes candidates from where people and influence are, as the form of government likes it', () => {
  seedDice();
  const sources = (popStructure: PerStratum, stratumWeights?: PerStratum): Record<string, number> => {
    const count: Partial<Record<StratumId, number>> = {};
    for (let i = 0; i < 400; i += 1) {
      const { sourceStratum } = generateOfficialCandidate(3, popStructure, {}, null, null, i, { stratumWeights });
      count[sourceStratum] = (count[sourceStratum] ?? 0) + 1;
    }
    return count;
  };
  // Neither serfs nor the unemployed send officials, so nobody is left to draw from and each
  // candidate is a scribe.
  expect(sources({ serf: 100, unemployed: 50 })).toEqual({ scribe: 400 });
  // Without influence only people count: the weights are 0.4 × 0.9 = 0.36 and 0.4 × 0.1 = 0.04, so
  // about 360 of 400 should be peasants.
  const plain = sources({ peasant: 90, soldier: 10 });
  // A weight of 3 lifts the soldiers from 0.04 to 0.12, a quarter of the total: about 100 of 400
  // instead of 40.
  const martial = sources({ peasant: 90, soldier: 10 }, { soldier: 3 });
  expect(plain.peasant).toBeGreaterThan(320);
  expect(martial.soldier).toBeGreaterThan(2 * (plain.soldier ?? 0));
});

describe('conditions', () => {
  const check = (typeId: StanceCondition['typeId'], params: StanceCondition['params'], context: StanceContext) =>
    areStanceConditionsMet([{ typeId, params, text: '' }], context);
  // Prices are given as multiples of the base price, so 1 is the usual price of any good.
  const prices = (factors: Partial<Record<ResourceId, number>>): PerResource =>
    Object.fromEntries(
      Object.entries(factors).map(([id, factor]) => [id, (RESOURCES[id as ResourceId].basePrice ?? 1) * factor]),
    );

  // The rows hold thresholds to be inclusive: a coalition of 2 meets "below 2", and taxes of 8 %
  // meet "above 8". The first two rows keep 0 apart from unknown: an approval of 0 fails at 40,
  // while a missing one is enough even for 50.
  it.each([
    [
      'angry people are not lukewarm',
      'stratum_approval_above',
      { stratum: 'peasant', threshold: 40 },
      { classApproval: { peasant: 0 } },
      false,
    ],
    ['what is unknown counts as lukewarm', 'stratum_approval_above', { stratum: 'peasant', threshold: 50 }, {}, true],
    ['chaos is chaos', 'stability_below', { threshold: 20 }, { stability: 0 }, true],
    [
      'a coalition of two is small',
      'coalition_size_below',
      { threshold: 2 },
      { rulingCoalition: ['peasant', 'cleric'] },
      true,
    ],
    [
      'usual taxes of 8 %',
      'avg_tax_above',
      { threshold: 8 },
      { taxPolicies: { headTaxRates: { peasant: 0.08, worker: 0.08 } } },
      true,
    ],
    [
      'dear and cheap goods at their usual prices',
      'price_stability',
      { threshold: 0.3 },
      { prices: prices({ food: 1, tools: 1.1, coal: 0.9 }) },
      true,
    ],
    [
      'prices in turmoil',
      'price_stability',
      { threshold: 0.7 },
      { prices: prices({ food: 3, tools: 1, coal: 0.4 }) },
      false,
    ],
  ] as const)('%s', (_name, typeId, params, context, expected) => {
    expect(check(typeId, params, context as StanceContext)).toBe(expected);
  });

  it('are never met when there are none, or when one is unknown', () => {
    expect(areStanceConditionsMet([], {})).toBe(false);
    // Every plain object inherits toString, so a lookup that did not ask for own keys would take
    // it for a known type.
    expect(areStanceConditionsMet([{ typeId: 'toString' as never, params: {}, text: '' }], {})).toBe(false);
  });
});
