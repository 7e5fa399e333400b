/*
 * Checks how equipped ideologies change a bonus record, with figures small enough to work out by
 * hand. The helpers build a country, an ideology and a new record, run one kind of effect and hand
 * back what was added. Where a test makes several calls on one record, the sums and the order of
 * the calls are part of what it checks. Level effects, conditional bonuses, converters, rules and
 * pairs are covered in that order.
 */
import { describe, expect, it } from 'vitest';
import { createBonusRecord } from '../content/effects';
import {
  applyIdeologyAntiSynergies,
  applyIdeologyConverters,
  applyIdeologySynergies,
  collectIdeologyRuleMods,
  mergeMechanicRuleMods,
} from './converters';
import { applyIdeologyLevelEffects, applyIdeologyTriggerEffects, type IdeologyEvaluationContext } from './effects';
import type { EquippedIdeology, IdeologyConverter, IdeologyLevel, TriggerEffect } from './records';
import { buildIdeologyScalingContext } from './scaling';

/**
 * The expected numbers below rest on these figures, such as epoch 2, 14 chains and 54 industry
 * buildings. A difference replaces a whole field: passing resources with food alone leaves no
 * silver.
 */
const context = (differences: Partial<IdeologyEvaluationContext> = {}): IdeologyEvaluationContext => ({
  popStructure: { worker: 200 },
  epoch: 2,
  techsUnlocked: ['barter', 'pottery'],
  resources: { silver: 100, food: 30 },
  completedChains: 14,
  buildingCategoryCounts: { industry: 54, all: 60 },
  buildingCounts: {},
  totalBuildings: 60,
  officialCount: 0,
  officials: [],
  isAtWar: false,
  warCount: 0,
  warScore: 0,
  friendlyCount: 0,
  vassalCount: 0,
  tradeVolume: 0,
  unemployment: 0,
  stability: 50,
  population: 500,
  treasury: 100,
  legitimacy: 50,
  avgApproval: 50,
  militarySize: 0,
  unitCategoryCounts: {},
  classLivingStandard: {},
  classApproval: {},
  rulingCoalition: [],
  ideologyScaling: buildIdeologyScalingContext({ epoch: 2 }),
  ...differences,
});

const idea = (levels: IdeologyLevel[], level = 1, id = 'idea'): EquippedIdeology => ({
  id,
  level,
  name: id,
  category: 'science',
  icon: '',
  color: '',
  unlockEpoch: 0,
  desc: '',
  lore: '',
  rarity: 'common',
  weightModifiers: [],
  effects: { levels },
});

/**
 * The other ideologies have no levels, so they add no bonus and count only by being equipped.
 */
function trigger(effects: TriggerEffect[], differences?: Partial<IdeologyEvaluationContext>, others: string[] = []) {
  const bonuses = createBonusRecord();
  const entries = [idea([{ triggerEffects: effects }]), ...others.map((id) => idea([], 1, id))];
  const result = applyIdeologyTriggerEffects(entries, context(differences), bonuses);
  return { bonuses, result };
}

describe('levels', () => {
  // Each level carries the same conditional bonus, worth 0.01 times epoch 2, so the science total
  // tells how many levels were counted.
  const levels: IdeologyLevel[] = [1, 2, 3].map((stability) => ({
    stability,
    taxIncome: stability / 100,
    triggerEffects: [{ type: 'epoch_scaling', perEpoch: { scienceBonus: 0.01 } }],
  }));

  // The outer rows test the limits: level 0 is taken for 1, and level 9 for the highest there is,
  // 3.
  it.each([
    [0, 1],
    [1, 1],
    [2, 2],
    [9, 3],
  ])('at level %d uses the figures of level %d alone and the conditional bonuses of all up to it', (level, used) => {
    const bonuses = createBonusRecord();
    const entries = [idea(levels, level)];
    applyIdeologyLevelEffects(entries, bonuses);
    applyIdeologyTriggerEffects(entries, context(), bonuses);
    // At level 2 stability is 2, not 1 + 2, while science is 0.04 from two levels. The tax income
    // must land in virtualTaxIncome and leave taxBonus at 0.
    expect(bonuses).toMatchObject({ stabilityFlat: used, taxBonus: 0, virtualTaxIncome: used / 100 });
    expect(bonuses.scienceBonus).toBeCloseTo(0.02 * used);
  });
});

describe('conditional bonuses', () => {
  it('see what those before them have added', () => {
    const boost: TriggerEffect = { type: 'epoch_scaling', perEpoch: { militaryBonus: 0.2 } };
    const restraint: TriggerEffect = {
      type: 'inverse_scaling',
      source: 'militaryBonus',
      threshold: 0.3,
      aboveBonus: { production: -0.5 },
    };
    // The boost brings the military bonus to 0.4, which is 0.1 above the threshold, and 0.1 times
    // -0.5 is -0.05. In the other order the restraint still sees 0, lies below the threshold and
    // has no bonus for that side.
    expect(trigger([boost, restraint]).bonuses.productionBonus).toBeCloseTo(-0.05);
    expect(trigger([restraint, boost]).bonuses.productionBonus).toBe(0);
  });

  // The figure for buildings comes from 54 / 5, rounded down to 10 steps. These count as 10 * (1 +
  // ln 2) / 2, about 8.4657, and at 0.01 each give 0.084657. The loss would be -0.3 at epoch 2 and
  // is held to -0.1. Production has no bound of its own in the fourth row, so 2 falls to the
  // common 0.3.
  it.each<[string, TriggerEffect, number]>([
    ['counts ten chains at most', { type: 'chain_count_bonus', perCount: { production: 0.01 } }, 0.1],
    ['holds a loss to its bound', { type: 'epoch_scaling', perEpoch: { production: -0.15 }, cap: 0.1 }, -0.1],
    [
      'gives many buildings less and less',
      { type: 'building_count_bonus', category: 'industry', per: 5, bonus: { production: 0.01 } },
      0.084657,
    ],
    [
      'bounds by key and else by the common bound',
      { type: 'epoch_scaling', perEpoch: { production: 1 }, cap: { stability: 9, _global: 0.3 } },
      0.3,
    ],
    [
      'takes an unknown approval for 50',
      { type: 'approval_threshold_bonus', stratum: 'worker', threshold: 51, invert: true, bonus: { production: 0.02 } },
      0.02,
    ],
    [
      'punishes a contradiction',
      {
        type: 'mutual_exclusion',
        conflictsWith: ['rival'],
        penalty: { production: -0.3 },
        bonusIfPure: { production: 1 },
      },
      -0.3,
    ],
  ])('%s', (_, effect, production) => {
    // The rival is equipped in every row, but only the contradiction looks for it.
    expect(trigger([effect], {}, ['rival']).bonuses.productionBonus).toBeCloseTo(production, 5);
  });

  it('look at the stocks from above and from below', () => {
    const moderation: TriggerEffect = {
      type: 'resource_threshold',
      resource: 'food',
      above: { threshold: 40, bonus: { production: 0.2 } },
      below: { threshold: 20, bonus: { production: -0.1 } },
    };
    const production = (food: number) => trigger([moderation], { resources: { food } }).bonuses.productionBonus;
    // Both limits include their own value: 20 already counts as low and 40 as high, while 30 lies
    // between them and adds nothing.
    expect([20, 30, 40].map(production)).toEqual([-0.1, 0, 0.2]);
  });

  it('drains what is there, and only then rewards', () => {
    const drain = (drainPerTick: number): TriggerEffect => ({
      type: 'resource_drain',
      resource: 'food',
      drainPerTick,
      bonus: { stability: 5 },
      penaltyIfDrained: { stability: -8 },
    });
    // Both drains are measured against the 30 food at the start, so each passes by itself and the
    // request adds up to 40.
    expect(trigger([drain(20), drain(20)])).toMatchObject({
      bonuses: { stabilityFlat: 10 },
      result: { resourceDrains: { food: 40 } },
    });
    // One unit more than the stock is enough for the penalty to replace the bonus.
    expect(trigger([drain(31)])).toMatchObject({ bonuses: { stabilityFlat: -8 }, result: {} });
  });
});

describe('converters', () => {
  const convert = (converters: IdeologyConverter[], differences?: Partial<IdeologyEvaluationContext>) => {
    const bonuses = createBonusRecord();
    applyIdeologyConverters([idea([{ converters }])], context(differences), bonuses);
    return bonuses;
  };
  const strong: IdeologyConverter = {
    sourceType: 'buildingCount',
    source: 'industry',
    ratio: 0.1,
    target: 'production',
    cap: 0.8,
  };

  it('add half at most, and together no more than one', () => {
    // 54 buildings at 0.1 come to 5.4, and even the converter's own cap of 0.8 lies above the
    // common limit of 0.5.
    expect(convert([strong]).productionBonus).toBe(0.5);
    // Three times 0.5 would be 1.5; the sum stops at 1.
    expect(convert([strong, strong, strong]).productionBonus).toBe(1);
  });

  it('may cost something, but never more than half', () => {
    const burden: IdeologyConverter = {
      sourceType: 'stability',
      source: 'stability',
      ratio: -0.004,
      target: 'cultureBonus',
    };
    // Stability 50 times -0.004 is -0.2. Three of them would cost 0.6 and are held to 0.5, a
    // tighter limit than the one for gains.
    expect(convert([burden]).cultureBonus).toBeCloseTo(-0.2);
    expect(convert([burden, burden, burden]).cultureBonus).toBe(-0.5);
  });

  it('count the rich by how they live', () => {
    const rich: IdeologyConverter = {
      sourceType: 'wealthyPop',
      source: 'wealthyPop',
      ratio: 0.001,
      target: 'taxIncome',
    };
    const society = { popStructure: { merchant: 40, worker: 200, cleric: 60 } };
    const classLivingStandard = { merchant: { level: '奢华' }, worker: { level: '贫困' }, cleric: { level: 3 } };
    // The 40 merchants and 60 clerics count, the 200 poor workers don't: 100 * 0.001 is 0.1. A
    // living standard may be given as a word or as a number, and both forms appear here.
    expect(convert([rich], { ...society, classLivingStandard }).virtualTaxIncome).toBeCloseTo(0.1);
  });
});

it('adds up rules by scope, "all" meaning everywhere, and the pairs on top', () => {
  const own = collectIdeologyRuleMods([
    idea([{ ruleMods: [{ type: 'official_bonus', scope: 'all', value: 0.1 }] }], 1),
    idea([{ ruleMods: [{ type: 'official_bonus', value: 0.05 }] }], 1),
  ]);
  // A rule without a scope lands in the same place as one for "all", so 0.1 and 0.05 meet.
  expect(own.official_bonus._global).toBeCloseTo(0.15);
  const merged = mergeMechanicRuleMods(own, [{ type: 'wages_mod', scope: 'worker', value: -0.1 }]);
  expect(merged.wages_mod).toEqual({ worker: -0.1 });
  // Merging must leave the collected rules as they were. A rule type that nobody uses is still
  // there as an empty record.
  expect(own.wages_mod).toEqual({});
});

it('folds a pair only while both of its ideologies are equipped', () => {
  const pair = { id: 'pair', name: '', desc: '', required: ['a', 'b'], effects: { taxIncome: 0.1 } };
  const synergy = { ...pair, mechanicEffect: { type: 'epoch_rush', costReduction: 0.15 } as const };
  // One record runs through all the calls, so the tax figures at the end are sums over them.
  const bonuses = createBonusRecord();
  expect(applyIdeologySynergies(['a'], [synergy], bonuses).activeSynergies).toEqual([]);
  // The order of the equipped ids doesn't matter. The same pair is given twice to show that cost
  // reductions add up: 0.15 + 0.15.
  expect(applyIdeologySynergies(['b', 'a'], [synergy, synergy], bonuses).mechanicEffects.epochRush).toBe(0.3);
  expect(applyIdeologyAntiSynergies(['a', 'b'], [pair], bonuses).activeAntiSynergies).toEqual([pair]);
  // Unlike a level's, the tax income of a pair eases collection.
  expect(bonuses.taxBonus).toBeCloseTo(0.6);
  expect(bonuses.virtualTaxIncome).toBe(0);
});
