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
  warmRelation,
  warnOfEndingPeace,
} from './relations';

afterEach(() => vi.restoreAllMocks());

it('reads relations from whatever a payload holds', () => {
  expect(['no number', Number.POSITIVE_INFINITY, -5, 140, '72'].map(clampRelation)).toEqual([0, 0, 0, 100, 72]);
  expect([capRelationAtWar(40), capRelationAtWar(40, false), capRelationAtWar(40, true, -3)]).toEqual([15, 40, 0]);
});

it('names relations and eras', () => {
  expect([80, 79.9, 10, 0].map(getRelationLabel)).toEqual(['亲密', '友好', '中立', '冷淡']);
  expect(['economic_bloc', 'vassal'].map(getUnlockEraLabel)).toEqual(['启蒙时代', '未知时代']);
});

describe('relations among computer nations', () => {
  it('begin when one has discovered the other, and keep a 0', () => {
    vi.spyOn(Math, 'random').mockReturnValue(0.5);
    const a = nation({ id: 'a', aggression: 0.9, _discoveredBy: { b: true }, foreignRelations: { b: 0 } });
    const b = nation({ id: 'b', aggression: 0.9 });
    const c = nation({ id: 'c' });
    initForeignRelations([a, b, c]);
    expect(a.foreignRelations).toEqual({ b: 0 });
    expect(b.foreignRelations).toEqual({ a: 23 });
    expect(c.foreignRelations).toEqual({});
  });
});

it('pulls relations toward neutral once a month, without passing it', () => {
  const nations = [
    nation({ relation: 50.3 }),
    nation({ relation: 90, alliedWithPlayer: true }),
    nation({ relation: 0, isRebelNation: true }),
    nation({ relation: 20 }),
    nation({ relation: 90, treaties: [{ type: 'non_aggression' }] }),
  ];
  expect(applyMonthlyRelationDecay(nations, 29)).toBe(nations);
  expect(applyMonthlyRelationDecay(nations, 30).map(({ relation }) => relation)).toEqual([50, 89.9, 0, 20.5, 89.75]);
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

it('heals a grudge within the year of a peace, and hardly at all without one', () => {
  let nations = [nation({ relation: 10, peaceTreatyUntil: 365 }), nation({ relation: 10 })];
  for (let day = 30; day <= 360; day += 30) nations = applyMonthlyRelationDecay(nations, day);
  expect(nations.map(({ relation }) => relation)).toEqual([40, 16]);
});

it.each([
  ['a peaceful nation', 0.2, 4, 'normal', 78],
  ['a warlike one', 0.8, 4, 'normal', 60],
  ['a warlike one, however good they are', 0.8, 12, 'normal', 60],
  ['anybody in a hostile world', 0.8, 4, 'hard', 100],
])('diplomats end the grudge of %s, and win so much', (_, aggression, monthly, difficulty, expected) => {
  let host = nation({ relation: 10, aggression });
  for (let day = 1; day <= 3600; day += 1) {
    host = { ...host, relation: warmRelation(host, monthly, day, difficulty) };
    host = applyMonthlyRelationDecay([host], day)[0] ?? host;
  }
  expect(Math.round(host.relation)).toBe(expected);
});

it('lets nobody listen to diplomats in the year after a quarrel', () => {
  const rome = nation({ relation: 30, quarrelDay: 1000 });
  expect([1359, 1360].map((day) => warmRelation(rome, 3, day, 'normal'))).toEqual([30, 30.09]);
});

it('warns once, a month ahead, when the peace with somebody hostile runs out', () => {
  const rome = nation({ name: '罗马', relation: 22, population: 100, peaceTreatyUntil: 365 });
  const logs: string[] = [];
  for (let day = 300; day <= 420; day += 30) warnOfEndingPeace([rome, { ...rome, relation: 60 }], day, logs);
  expect(logs).toEqual(['⏳ 与 罗马 的和约 5 天后到期，对方仍有敌意（关系 22）。']);
});
