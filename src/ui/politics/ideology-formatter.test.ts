/*
 * Pins the exact wording of the ideology texts, from single figures up to whole sentences, and the
 * comparison of levels. The first tests use small made-up records whose results can be worked out
 * by hand. One test then runs the real catalogue through the same functions and looks for signs of
 * a missing name or an empty figure, so new content is covered without a new case.
 */
import { describe, expect, it } from 'vitest';
import { IDEOLOGIES, IDEOLOGY_SYNERGIES } from '../../ideology/catalogue';
import type { IdeologyConverter, IdeologyLevel, TriggerEffect } from '../../ideology/records';
import { describeSpecialEffects, formatCompactEffect } from './ideology-conditions';
import {
  describeConverters,
  describeEventTriggers,
  describeRuleMods,
  describeScalingEffect,
  describeSpecialMechanic,
  formatDuration,
  formatEffectValue,
  formatSignedNumber,
  formatSignedPercent,
  listIdeologyEffects,
} from './ideology-formatter';
import { diffLevelEffects, getAggregatedTriggerEffects, getLevelInheritedItems } from './ideology-levels';
import { describePairMechanic, describeSynergyEffects } from './ideology-pairs';

describe('figures', () => {
  // The calls run while the table is built, so a row holds two finished strings and the title
  // shows the first. 0.0004 gets a second decimal because one would show it as nothing, and 400
  // days stay in days because they aren't whole years.
  it.each([
    [formatSignedNumber(5), '+5'],
    [formatSignedNumber(0.125), '+0.13'],
    [formatSignedNumber(-1.5), '-1.5'],
    [formatSignedNumber(0), '0'],
    [formatSignedPercent(0.02), '+2.0%'],
    [formatSignedPercent(0.0004), '+0.04%'],
    [formatSignedPercent(0), '0.0%'],
    [formatEffectValue('cultureBonus', -0.145), '-15%'],
    [formatEffectValue('approval_worker', 4), '+4'],
    [formatDuration(720), '2年'],
    [formatDuration(400), '400天'],
    [formatDuration(0), ''],
  ])('%s', (shown, text) => {
    expect(shown).toBe(text);
  });
});

describe('a converter', () => {
  // The rows cover the ways to a step. 0.000002 × 10000 gives 2% at once. 0.0004 for stability
  // gives too little even at 20, so the largest step stays. A cleric's 0.02 goes down from 10000
  // to 1, since 10 clerics would give 20% against a cap of 15%.
  it.each<[IdeologyConverter, string]>([
    [
      { sourceType: 'resource', source: 'science', ratio: 0.000002, target: 'scienceBonus', cap: 0.15 },
      '每10000单位科研储备: 科研产出+2.0%（上限15%）',
    ],
    [
      { sourceType: 'population', source: 'population', ratio: 0.001, target: 'stability', cap: 10 },
      '每10000总人口: 稳定度+10（上限+10）',
    ],
    [
      { sourceType: 'stability', source: 'stability', ratio: 0.0004, target: 'cultureBonus' },
      '每20点稳定度: 文化产出+0.8%',
    ],
    [
      { sourceType: 'resource', source: 'silver', ratio: 0, target: 'production' },
      '每1单位银币储备: 采集/市政产出0.0%',
    ],
    [{ sourceType: 'buildingCount', source: 'all', ratio: 0.001, target: 'maxPop' }, '每10座建筑: 人口上限+1.0%'],
    [
      { sourceType: 'population', source: 'cleric', ratio: 0.02, target: 'militaryBonus', cap: 0.15 },
      '每1神职人员人口: 全军战力+2.0%（上限15%）',
    ],
    [
      { sourceType: 'population', source: 'population', ratio: 0.00004, target: 'cultureBonus', cap: 0.15 },
      '每1000总人口: 文化产出+4.0%（上限15%）',
    ],
    [
      { sourceType: 'unitCategory', source: 'all', ratio: 0.0002, target: 'militaryBonus' },
      '每50个全兵种: 全军战力+1.0%',
    ],
  ])('%o', (converter, text) => {
    expect(describeScalingEffect(converter)).toBe(text);
  });
});

// The second answer has a cooldown of 0 and no maximum, so its line must end without any limits.
it('explains answers to events with their limits', () => {
  const effect = { action: 'addResource', resource: 'silver', amount: 50 } as const;
  expect(
    describeEventTriggers([
      { event: 'on_build', effect, cooldownDays: 30, maxTriggers: 5 },
      {
        event: 'on_build',
        effect: { action: 'addBuff', buffId: 'a', name: '集会', duration: 30, effects: { cultureBonus: 0.1 } },
        cooldownDays: 0,
      },
    ]),
  ).toEqual(['⚡ 每次建造建筑：获得银币+50；冷却30天；最多触发5次', '⚡ 每次建造建筑：获得「集会」30天：文化产出+10%']);
});

// The worker stands in none of the tables for scopes, so this row also checks that names are taken
// from the game's own content.
it('explains changed rules: shares in percent, officials by number', () => {
  expect(
    describeRuleMods([
      { type: 'building_cost_mod', scope: '_global', value: -0.1 },
      { type: 'unit_attack_mod', scope: 'cavalry', value: 0.1 },
      { type: 'wages_mod', scope: 'worker', value: 0.05 },
      { type: 'official_capacity', value: 1 },
    ]),
  ).toEqual(['⚙️ 建筑费用: -10%', '⚙️ 兵种攻击(骑兵): +10%', '⚙️ 阶层工资(工人): +5%', '⚙️ 官员容量: +1']);
});

it('lists the bonuses that have a name and aren’t zero', () => {
  // industryBonus has no name among the effect labels and gather is zero: the list must drop both
  // for different reasons.
  const bonus = { stability: -2, industryBonus: 0.1, categories: { civic: 0.05, gather: 0 }, approval: { worker: 3 } };
  expect(listIdeologyEffects(bonus).map(({ label, value }) => [label, value])).toEqual([
    ['稳定度', -2],
    ['市政类产出', 0.05],
    ['工人满意度', 3],
  ]);
  // The text for pairs does show industryBonus, unlike the list above.
  expect(describeSynergyEffects(bonus)).toBe('稳定度-2 / 工业产出+10% / 市政类产出+5% / 工人满意度+3');
  // The compact phrase keeps a zero share, and 0.4 stability remains points, not 40%.
  expect(formatCompactEffect({ categories: { gather: 0 }, stability: 0.4 })).toBe('采集类建筑产出0.0%、稳定度+0.4');
});

it('has a text in Chinese, with a figure that says something, for everything in the catalogue', () => {
  // Conditional bonuses are gathered over the levels, as a level may repeat one of an earlier
  // level.
  const texts = IDEOLOGIES.flatMap((ideology) => [
    ...ideology.effects.levels.flatMap(({ converters, ruleMods, onEvents }) => [
      ...describeConverters(converters),
      ...describeRuleMods(ruleMods),
      ...describeEventTriggers(onEvents),
    ]),
    ...getAggregatedTriggerEffects(ideology, 3).map(describeSpecialEffects),
  ]);
  const mechanics = IDEOLOGY_SYNERGIES.flatMap(({ mechanicEffect }) =>
    mechanicEffect ? [describeSpecialMechanic(mechanicEffect), describePairMechanic(mechanicEffect)] : [],
  );
  // A Latin letter betrays a key that found no name. The last part finds 0% and 0.0% but spares
  // 10% and 10.0%, because no digit or point may stand before the zero. Comparing the offenders
  // with an empty list prints them when the test fails.
  expect([...texts, ...mechanics].filter((text) => /[a-z]|undefined|NaN|[^\d.]0(\.0)?%/i.test(text))).toEqual([]);
});

describe('levels', () => {
  const kept: IdeologyConverter = { sourceType: 'techCount', source: 'tech', ratio: 0.001, target: 'scienceBonus' };
  const once: TriggerEffect = { type: 'epoch_scaling', perEpoch: { stability: 1 } };
  // The second level repeats the converter and the trigger as copies, so they have to be matched
  // by content and not by identity. It also lacks maxPop, which the first level has.
  const levels: IdeologyLevel[] = [
    { stability: 5, maxPop: 0.1, categories: { civic: 0.12 }, converters: [kept], triggerEffects: [once] },
    {
      stability: 8,
      categories: { civic: 0.18 },
      converters: [{ ...kept }, { ...kept, ratio: 0.002 }],
      triggerEffects: [{ ...once }],
    },
  ];

  it('name what a level adds, and nothing that it has lost or kept', () => {
    // toBe asks for the very same object: with no level before it, the first is returned as it is.
    expect(diffLevelEffects(levels, 0)).toBe(levels[0]);
    // Numbers appear as differences, 8 − 5 and 0.18 − 0.12. The lost maxPop and the repeated
    // trigger are absent.
    expect(diffLevelEffects(levels, 1)).toEqual({
      stability: 3,
      categories: { civic: 0.06 },
      converters: [{ ...kept, ratio: 0.002 }],
    });
    expect(getLevelInheritedItems(levels, 1, 'converters')).toEqual([kept]);
    expect(getLevelInheritedItems(levels, 0, 'converters')).toEqual([]);
  });

  it('name a conditional bonus once, though two levels write it', () => {
    // A real ideology lends the remaining fields, and just its levels are replaced.
    const [ideology] = IDEOLOGIES;
    if (!ideology) throw new Error('no ideologies');
    expect(getAggregatedTriggerEffects({ ...ideology, effects: { levels } }, 2)).toEqual([once]);
  });
});
