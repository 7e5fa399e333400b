/*
 * Checks the choice of a form of government, the effects in the table and the text that describes
 * them. The first block feeds coalitions and influence to determinePolity and compares names, then
 * sends the table's effects one at a time through applyPolityEffects. The second block hands
 * made-up effects to describePolityEffects, so its expected lines don't depend on the table.
 */
import { describe, expect, it } from 'vitest';
import { applyPolityEffects, createBonusRecord } from '../content/effects';
import type { PerStratum, StratumId } from '../content/records';
import { determinePolity, POLITIES } from './polities';
import { describePolityEffects } from './polity-text';

/**
 * Gives each stratum the same weight, so that a case without figures turns on membership and equal
 * shares.
 */
const even = (strata: readonly StratumId[]): PerStratum => Object.fromEntries(strata.map((id) => [id, 1]));

describe('the form of government', () => {
  // An omitted third element means equal weights, while an explicit {} means that nobody weighs
  // anything and every share is 0. That is why worker and peasant appear twice with different
  // results.
  const cases: [name: string, coalition: StratumId[], influence?: PerStratum][] = [
    ['无执政联盟', []],
    ['农民专政', ['peasant']],
    ['独裁政体', ['unemployed']],
    ['工农联合政府', ['worker', 'peasant']],
    ['双头政治', ['worker', 'peasant'], {}],
    // Both hold with the same priority: the order of the table decides.
    ['封建神权联盟', ['landowner', 'cleric'], { landowner: 6, cleric: 4 }],
    ['神权封建王国', ['landowner', 'cleric'], { landowner: 5, cleric: 5 }],
    ['军事-精英联盟', ['capitalist', 'soldier'], { capitalist: 5, soldier: 5 }],
    ['军国主义帝国', ['capitalist', 'soldier'], { capitalist: 6, soldier: 4 }],
    ['贵族寡头政治', ['landowner', 'peasant'], { landowner: 0.9, peasant: 0.6 }],
    ['地主-农民联盟', ['landowner', 'peasant'], { landowner: 0.6, peasant: 0.9 }],
    ['贵族寡头政治', ['landowner', 'peasant'], { landowner: 1 }],
    ['全民联合政府', ['peasant', 'worker', 'miner', 'serf', 'merchant', 'official', 'cleric', 'soldier']],
    [
      '人民民主专政',
      ['peasant', 'worker', 'miner', 'serf', 'merchant', 'official', 'cleric', 'soldier'],
      { peasant: 10, worker: 10, miner: 10, serf: 10, merchant: 1, official: 1, cleric: 1, soldier: 1 },
    ],
    ['民族团结政府', ['peasant', 'merchant', 'cleric', 'official', 'soldier']],
  ];
  it.each(cases)('%s follows from who rules and what they weigh', (name, coalition, influence = even(coalition)) => {
    // Strata outside the coalition don't count.
    expect(determinePolity(coalition, { scribe: 1000, ...influence }).name).toBe(name);
  });

  it('has no effect that the day passes over', () => {
    const untouched = createBonusRecord();
    // Polities are looked up by name, so a repeated name would hide the later entry. A new form of
    // government changes this count.
    expect(new Set(POLITIES.map(({ name }) => name)).size).toBe(52);
    for (const { name, effects } of POLITIES) {
      for (const [key, value] of Object.entries(effects ?? {})) {
        if (key === 'officialCapacity') continue;
        // A fresh record for each key: in a shared one, an earlier effect would hide a later key
        // that changes nothing.
        const bonuses = createBonusRecord();
        applyPolityEffects({ [key]: value }, bonuses);
        expect(bonuses, `${name}: ${key}`).not.toEqual(untouched);
      }
    }
  });
});

describe('what the player reads of it', () => {
  it('puts equal figures on one line and knows which way is good', () => {
    // The keys stand in another order than the expected lines, because the function sets the order
    // itself. Farm and large_estate share a line although market stands between them, and -0.125
    // reads as -13%.
    const lines = describePolityEffects({
      officialCapacity: 2,
      stratumDemandMod: { peasant: -0.08, worker: -0.08 },
      resourceDemandMod: { food: 0.1 },
      maxPop: 15,
      taxIncome: -0.125,
      buildingProductionMod: { farm: 0.2, market: 0.1, large_estate: 0.2 },
    });
    expect(lines.map(({ text, positive }) => `${positive ? '好' : '坏'} ${text}`)).toEqual([
      '好 农田、庄园产出 +20%',
      '好 市场产出 +10%',
      '坏 税收收入 -13%',
      '好 人口上限 +15',
      '坏 食物需求 +10%',
      '好 自耕农、工人消费 -8%',
      '好 官员容量 +2',
    ]);
    expect(describePolityEffects(null)).toEqual([]);
  });
});
