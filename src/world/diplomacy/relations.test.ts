/*
 * Pins down the arithmetic of relations: reading odd values, labels, first contact between
 * computer nations, the monthly pull and the daily drift. Random numbers are fixed where first
 * contact would roll them, and mocks are restored after each test.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { nation } from '../../testing/nation';
import {
  applyMonthlyRelationDecay,
  capRelationAtWar,
  clampRelation,
  driftRelations,
  getRelationLabel,
  getUnlockEraLabel,
  initForeignRelations,
} from './relations';

afterEach(() => vi.restoreAllMocks());

it('reads relations from whatever a payload holds', () => {
  // Text that is no number and infinity both end at 0, while a numeric text is read as its number.
  expect(['no number', Number.POSITIVE_INFINITY, -5, 140, '72'].map(clampRelation)).toEqual([0, 0, 0, 100, 72]);
  // A cap below 0 is raised to 0, so the result never turns negative.
  expect([capRelationAtWar(40), capRelationAtWar(40, false), capRelationAtWar(40, true, -3)]).toEqual([15, 40, 0]);
});

it('names relations and eras', () => {
  expect([80, 79.9, 10, 0].map(getRelationLabel)).toEqual(['亲密', '友好', '中立', '冷淡']);
  // The second key has no unlock entry and gets the fallback name.
  expect(['economic_bloc', 'vassal'].map(getUnlockEraLabel)).toEqual(['启蒙时代', '未知时代']);
});

describe('relations among computer nations', () => {
  it('begin when one has discovered the other, and keep a 0', () => {
    // At 0.5 the random spread of a first relation is zero, and the daily jolt, which needs less
    // than 0.05, never comes.
    vi.spyOn(Math, 'random').mockReturnValue(0.5);
    const a = nation({ id: 'a', aggression: 0.9, _discoveredBy: { b: true }, foreignRelations: { b: 0 } });
    const b = nation({ id: 'b', aggression: 0.9 });
    const c = nation({ id: 'c' });
    initForeignRelations([a, b, c]);
    expect(a.foreignRelations).toEqual({ b: 0 });
    // Only one side has discovered the other, yet both are acquainted: 50 - 0.9 * 30 gives 23.
    expect(b.foreignRelations).toEqual({ a: 23 });
    expect(c.foreignRelations).toEqual({});
  });
});

it('pulls relations toward neutral once a month, without passing it', () => {
  const nations = [
    nation({ relation: 50.3 }),
    nation({ relation: 90, alliedWithPlayer: true }),
    nation({ relation: 0, isRebelNation: true }),
    nation({ relation: 20, peaceTreatyUntil: 365 }),
    nation({ relation: 90, treaties: [{ type: 'non_aggression' }] }),
    nation({ relation: 49.8, aggression: 0.9 }),
  ];
  // Off the thirtieth day the very same array comes back, not a copy.
  expect(applyMonthlyRelationDecay(nations, 29)).toBe(nations);
  // In order: 50.3 stops at neutral, an ally loses only 0.1, a rebel is skipped, 20 gains 0.5, the
  // treaty halves the loss to 0.25, and 49.8 stops at neutral from below.
  expect(applyMonthlyRelationDecay(nations, 30).map(({ relation }) => relation)).toEqual([
    50, 89.9, 0, 20.5, 89.75, 50,
  ]);
});

it.each([
  ['falls toward neutral', 60, false, 'extreme', 59.76],
  ['falls slowly in an easy game', 60, false, 'very_easy', 59.9847],
  ['rises toward neutral', 40, false, 'normal', 40.0225],
  ['stays at neutral', 50, false, 'extreme', 50],
  ['keeps 0 as a value', 0, false, 'normal', 0.0225],
  ['drops to the cap of war at once', 40, true, 'normal', 15],
  ['keeps an enmity below that cap', 10, true, 'normal', 10],
])('a relation %s, toward the player and among nations', (_, relation, isAtWar, difficulty, expected) => {
  // One value is set both toward the player and toward Rome, with the same state of war, because
  // both must drift alike.
  const host = nation({
    relation,
    isAtWar,
    foreignRelations: { rome: relation },
    foreignWars: { rome: { isAtWar } },
  });
  driftRelations(host, difficulty);
  expect(host.relation).toBeCloseTo(expected, 6);
  expect(host.foreignRelations?.rome).toBeCloseTo(expected, 6);
});
