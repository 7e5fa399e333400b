/*
 * Supplies a static table of philosophy ideologies as plain data: display text, unlock epoch,
 * rarity, optional weight modifiers and an effects block. Nothing is computed here; conditions,
 * triggers, converters and event reactions are written as tagged objects for other code to
 * interpret, so the string tags and keys act as the contract. Within a row, effects.triggerEffects
 * sits beside the levels array, while each level carries its own bonuses and may add its own
 * triggers, converters, rule changes and event reactions. The import is type-only and erased when
 * compiled, so loading this table pulls in no runtime code from the records module.
 */
import type { IdeologyRow } from '../records';

/**
 * Each row has three levels, ordered by array position. A level does not inherit in the data:
 * humanism's civic converter is written at the second level (ratio 0.0008, cap 0.2) and again at
 * the third (0.001, cap 0.25), while its conditional_flip appears only at the second. Cap divided
 * by ratio is 250 in both cases, so retune the pair together to keep that point. Event reactions
 * appear only at third levels, each with a cooldown. Keep ids and buffIds distinct. A cap may be
 * one number or, as in middle_way, an object keyed by bonus. The readonly type blocks array edits
 * at compile time but freezes nothing at runtime.
 */
export const PHILOSOPHY: readonly IdeologyRow[] = [
  {
    id: 'humanism',
    name: '人文主义',
    icon: 'Heart',
    color: 'text-indigo-300',
    unlockEpoch: 2,
    rarity: 'common',
    desc: '学者放下经院的争论，转身打量隔壁的面包师，发现他才是最难读的书。',
    lore: '"人是万物的尺度，是存在者存在的尺度。" ——普罗泰戈拉',
    weightModifiers: [{ condition: { minTechs: 10 }, multiplier: 1.3 }],
    effects: {
      triggerEffects: [{ type: 'tech_count_bonus', perTech: { cultureBonus: 0.001 }, cap: 0.1 }],
      levels: [
        { scienceBonus: 0.03, maxPop: 0.02, cultureBonus: 0.03, militaryBonus: -0.03 },
        {
          scienceBonus: 0.05,
          maxPop: 0.03,
          cultureBonus: 0.05,
          militaryBonus: -0.04,
          triggerEffects: [
            {
              type: 'conditional_flip',
              condition: 'stability_below',
              threshold: 35,
              flippedBonus: { scienceBonus: -0.03 },
              normalBonus: { scienceBonus: 0.03 },
            },
          ],
          converters: [
            { sourceType: 'buildingCount', source: 'civic', ratio: 0.0008, target: 'cultureBonus', cap: 0.2 },
          ],
        },
        {
          scienceBonus: 0.07,
          maxPop: 0.05,
          cultureBonus: 0.08,
          militaryBonus: -0.04,
          converters: [
            { sourceType: 'buildingCount', source: 'civic', ratio: 0.001, target: 'cultureBonus', cap: 0.25 },
            { sourceType: 'techCount', source: 'tech', ratio: 0.001, target: 'scienceBonus', cap: 0.12 },
          ],
          onEvents: [
            { event: 'on_stability_crisis', effect: { action: 'addStability', amount: 8 }, cooldownDays: 120 },
          ],
        },
      ],
    },
  },
  {
    id: 'rationalism',
    name: '理性主义',
    icon: 'Triangle',
    color: 'text-indigo-200',
    unlockEpoch: 4,
    rarity: 'common',
    desc: '凡事先问证明，连皇家庆典的预算也得从公理推起，节日因此少了些热闹。',
    lore: '"凡是我没有明确地认识到的东西，我决不把它当成真的接受。" ——笛卡尔',
    weightModifiers: [{ condition: { minTechs: 20 }, multiplier: 1.5 }],
    effects: {
      triggerEffects: [{ type: 'tech_count_bonus', perTech: { scienceBonus: 0.001 }, cap: 0.12 }],
      levels: [
        { scienceBonus: 0.08, cultureBonus: -0.02, stability: -1 },
        {
          scienceBonus: 0.12,
          categories: { industry: 0.02 },
          cultureBonus: -0.03,
          stability: -1,
          triggerEffects: [
            {
              type: 'conditional_flip',
              condition: 'stability_below',
              threshold: 40,
              flippedBonus: { scienceBonus: -0.05 },
            },
          ],
          converters: [{ sourceType: 'techCount', source: 'tech', ratio: 0.001, target: 'scienceBonus', cap: 0.12 }],
        },
        {
          scienceBonus: 0.17,
          categories: { industry: 0.05 },
          cultureBonus: -0.03,
          stability: -1,
          converters: [{ sourceType: 'techCount', source: 'tech', ratio: 0.0015, target: 'scienceBonus', cap: 0.18 }],
          ruleMods: [{ type: 'tech_cost_mod', value: -0.05 }],
          onEvents: [
            {
              event: 'on_tech_unlock',
              effect: {
                action: 'addBuff',
                buffId: 'clear_and_distinct',
                name: '清楚分明',
                duration: 60,
                effects: { scienceBonus: 0.06 },
              },
              cooldownDays: 30,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'existentialism',
    name: '存在主义',
    icon: 'User',
    color: 'text-indigo-400',
    unlockEpoch: 6,
    rarity: 'common',
    desc: '咖啡馆里的青年宣布人生没有剧本，随后一口气写出了三部新戏。',
    lore: '"首先有人，人碰上自己，在世界上涌现出来，然后才给自己下定义。" ——萨特',
    weightModifiers: [{ condition: { stabilityBelow: 40 }, multiplier: 1.5 }],
    effects: {
      triggerEffects: [{ type: 'epoch_scaling', perEpoch: { cultureBonus: 0.008 }, cap: 0.08 }],
      levels: [
        { cultureBonus: 0.1, scienceBonus: 0.02, stability: -3 },
        {
          cultureBonus: 0.16,
          scienceBonus: 0.04,
          stability: -3,
          production: 0.02,
          maxPop: -0.01,
          converters: [
            { sourceType: 'buildingCount', source: 'civic', ratio: 0.0006, target: 'cultureBonus', cap: 0.25 },
          ],
        },
        {
          cultureBonus: 0.22,
          scienceBonus: 0.06,
          stability: -3,
          production: 0.04,
          maxPop: -0.01,
          converters: [
            { sourceType: 'buildingCount', source: 'civic', ratio: 0.0008, target: 'cultureBonus', cap: 0.35 },
          ],
          onEvents: [
            {
              event: 'on_stability_crisis',
              effect: {
                action: 'addBuff',
                buffId: 'leap_of_choice',
                name: '荒诞中的抉择',
                duration: 120,
                effects: { cultureBonus: 0.15, production: 0.05 },
              },
              cooldownDays: 120,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'absolute_idealism',
    name: '绝对唯心主义',
    icon: 'Layers',
    color: 'text-indigo-300',
    unlockEpoch: 4,
    rarity: 'rare',
    desc: '世界是精神写给自己的长信，书记员们日夜誊抄，唯恐漏掉一个环节。',
    lore: '"凡是合乎理性的东西都是现实的；凡是现实的东西都是合乎理性的。" ——黑格尔',
    weightModifiers: [{ condition: { minTechs: 25 }, multiplier: 1.5 }],
    effects: {
      triggerEffects: [
        { type: 'stratum_bonus', stratum: 'scribe', bonus: { perPopPassive: { science: 0.002, culture: 0.002 } } },
      ],
      levels: [
        { scienceBonus: 0.07, cultureBonus: 0.07, production: -0.03 },
        {
          scienceBonus: 0.12,
          cultureBonus: 0.12,
          categories: { civic: 0.03 },
          stability: 2,
          production: -0.03,
          converters: [
            { sourceType: 'buildingCount', source: 'civic', ratio: 0.0008, target: 'cultureBonus', cap: 0.3 },
          ],
        },
        {
          scienceBonus: 0.18,
          cultureBonus: 0.18,
          categories: { civic: 0.06 },
          stability: 4,
          production: -0.03,
          converters: [
            { sourceType: 'buildingCount', source: 'civic', ratio: 0.001, target: 'cultureBonus', cap: 0.4 },
            { sourceType: 'techCount', source: 'tech', ratio: 0.002, target: 'scienceBonus', cap: 0.25 },
          ],
        },
      ],
    },
  },
  {
    id: 'stoicism',
    name: '斯多葛主义',
    icon: 'Mountain',
    color: 'text-indigo-200',
    unlockEpoch: 2,
    rarity: 'common',
    desc: '税官来了不叹气，敌军来了不发抖，廊下的哲人教会市民只管好自己。',
    lore: '"困扰人的不是事物本身，而是人对事物的看法。" ——爱比克泰德',
    effects: {
      triggerEffects: [
        {
          type: 'resource_threshold',
          resource: 'culture',
          threshold: 1500,
          bonus: { stability: 3, militaryBonus: 0.03 },
        },
      ],
      levels: [
        { stability: 5, production: 0.01, taxIncome: -0.01 },
        { stability: 8, production: 0.02, cultureBonus: 0.02, taxIncome: -0.01 },
        { stability: 12, production: 0.03, cultureBonus: 0.03, militaryBonus: 0.04, taxIncome: -0.02 },
      ],
    },
  },
  {
    id: 'ritualism',
    name: '儒家思想',
    icon: 'BookHeart',
    color: 'text-indigo-300',
    unlockEpoch: 1,
    rarity: 'common',
    desc: '君君臣臣，父父子子，官员先学作揖再学断案，天下竟也井井有条。',
    lore: '"非礼勿视，非礼勿听，非礼勿言，非礼勿动。" ——《论语·颜渊》',
    effects: {
      triggerEffects: [{ type: 'stratum_bonus', stratum: 'official', bonus: { perPopPassive: { culture: 0.0015 } } }],
      levels: [
        {
          stability: 4,
          categories: { civic: 0.03, industry: -0.02 },
          cultureBonus: 0.03,
          militaryBonus: -0.03,
        },
        {
          stability: 6,
          categories: { civic: 0.05, industry: -0.02 },
          cultureBonus: 0.05,
          militaryBonus: -0.03,
          triggerEffects: [
            {
              type: 'inverse_scaling',
              source: 'stability',
              threshold: 60,
              aboveBonus: { cultureBonus: 0.002 },
              belowBonus: { cultureBonus: -0.002 },
              cap: 0.08,
            },
          ],
          converters: [
            { sourceType: 'officialCount', source: 'official', ratio: 0.008, target: 'cultureBonus', cap: 0.12 },
            { sourceType: 'officialCount', source: 'officials', ratio: 0.05, target: 'stability', cap: 0.5 },
          ],
          ruleMods: [{ type: 'official_bonus', scope: 'all', value: 0.05 }],
        },
        {
          stability: 8,
          categories: { civic: 0.08, industry: -0.02 },
          cultureBonus: 0.07,
          scienceBonus: 0.02,
          militaryBonus: -0.03,
          triggerEffects: [
            {
              type: 'resource_drain',
              resource: 'culture',
              drainPerTick: 5,
              bonus: { stability: 3 },
              penaltyIfDrained: { stability: -4 },
            },
          ],
          converters: [
            { sourceType: 'officialCount', source: 'official', ratio: 0.01, target: 'cultureBonus', cap: 0.15 },
            { sourceType: 'officialCount', source: 'officials', ratio: 0.05, target: 'stability', cap: 0.5 },
            { sourceType: 'avgApproval', source: 'avgApproval', ratio: 0.001, target: 'cultureBonus', cap: 0.08 },
          ],
          ruleMods: [
            { type: 'building_cost_mod', scope: 'civic', value: -0.05 },
            { type: 'official_bonus', scope: 'all', value: 0.1 },
            { type: 'official_capacity', value: 1 },
          ],
          onEvents: [
            {
              event: 'on_hire_official',
              effect: { action: 'addResource', resource: 'culture', amount: 50 },
              cooldownDays: 30,
            },
            {
              event: 'on_stability_high',
              effect: {
                action: 'addBuff',
                buffId: 'age_of_rites',
                name: '礼乐之治',
                duration: 120,
                effects: { cultureBonus: 0.06, categories: { civic: 0.04 } },
              },
              cooldownDays: 120,
            },
            { event: 'on_stability_crisis', effect: { action: 'addStability', amount: 6 }, cooldownDays: 120 },
          ],
        },
      ],
    },
  },
  {
    id: 'legalism',
    name: '法家思想',
    icon: 'Gavel',
    color: 'text-indigo-400',
    unlockEpoch: 1,
    rarity: 'common',
    desc: '城门立木，搬走者赏金，从此无人怀疑法令，也无人敢在夜里唱歌。',
    lore: '"国无常强，无常弱。奉法者强则国强，奉法者弱则国弱。" ——《韩非子·有度》',
    effects: {
      triggerEffects: [
        { type: 'building_count_bonus', category: 'industry', per: 15, bonus: { production: 0.01 }, cap: 0.08 },
      ],
      levels: [
        { stability: 3, production: 0.03, cultureBonus: -0.04 },
        {
          stability: 5,
          production: 0.04,
          categories: { industry: 0.03 },
          militaryBonus: 0.03,
          cultureBonus: -0.05,
          maxPop: -0.01,
          ruleMods: [{ type: 'official_bonus', scope: 'all', value: 0.06 }],
        },
        {
          stability: 7,
          production: 0.06,
          categories: { industry: 0.05 },
          militaryBonus: 0.06,
          cultureBonus: -0.05,
          maxPop: -0.01,
          ruleMods: [
            { type: 'official_bonus', scope: 'all', value: 0.12 },
            { type: 'official_capacity', value: 1 },
            { type: 'building_input_mod', scope: 'industry', value: -0.04 },
          ],
        },
      ],
    },
  },
  {
    id: 'pragmatism',
    name: '实用主义',
    icon: 'Wrench',
    color: 'text-indigo-200',
    unlockEpoch: 5,
    rarity: 'uncommon',
    desc: '不问主义姓什么，先看水泵转不转，转得动的那套理论今天就算对了。',
    lore: '"说它有用，因为它是真的；说它是真的，因为它有用。" ——威廉·詹姆斯',
    weightModifiers: [{ condition: { minTechs: 15 }, multiplier: 1.3 }],
    effects: {
      triggerEffects: [
        { type: 'chain_count_bonus', countType: 'complete', perCount: { production: 0.004 }, cap: 0.05 },
      ],
      levels: [
        { production: 0.04, scienceBonus: 0.03, cultureBonus: -0.02 },
        {
          production: 0.06,
          scienceBonus: 0.05,
          categories: { industry: 0.03 },
          cultureBonus: -0.03,
          stability: -1,
          triggerEffects: [
            { type: 'building_count_bonus', category: 'industry', per: 25, bonus: { scienceBonus: 0.01 }, cap: 0.1 },
          ],
          converters: [{ sourceType: 'techCount', source: 'tech', ratio: 0.0008, target: 'production', cap: 0.1 }],
        },
        {
          production: 0.09,
          scienceBonus: 0.07,
          categories: { industry: 0.06 },
          taxIncome: 0.02,
          cultureBonus: -0.03,
          stability: -1,
          converters: [
            { sourceType: 'techCount', source: 'tech', ratio: 0.001, target: 'production', cap: 0.14 },
            { sourceType: 'buildingCount', source: 'industry', ratio: 0.0003, target: 'scienceBonus', cap: 0.15 },
          ],
          onEvents: [
            {
              event: 'on_tech_unlock',
              effect: {
                action: 'addBuff',
                buffId: 'applied_at_once',
                name: '学以致用',
                duration: 90,
                effects: { production: 0.05, categories: { industry: 0.04 } },
              },
              cooldownDays: 45,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'middle_way',
    name: '中庸之道',
    icon: 'Scale',
    color: 'text-indigo-300',
    unlockEpoch: 2,
    rarity: 'common',
    desc: '酒斟七分，话留三分，朝堂上的两派各让一步，谁也没赢，谁也没走。',
    lore: '"喜怒哀乐之未发，谓之中；发而皆中节，谓之和。" ——《中庸》',
    effects: {
      triggerEffects: [
        {
          type: 'inverse_scaling',
          source: 'stability',
          threshold: 55,
          aboveBonus: { stability: -0.1, cultureBonus: 0.003 },
          belowBonus: { stability: 0.3 },
          cap: { stability: 6, cultureBonus: 0.1 },
        },
      ],
      levels: [
        { stability: 3, cultureBonus: 0.03, production: 0.01, militaryBonus: -0.02 },
        {
          stability: 4,
          cultureBonus: 0.05,
          production: 0.02,
          organizationGrowthMod: -0.05,
          militaryBonus: -0.02,
          ruleMods: [{ type: 'price_volatility_mod', value: -0.08 }],
        },
        {
          stability: 6,
          cultureBonus: 0.07,
          production: 0.03,
          organizationGrowthMod: -0.1,
          militaryBonus: -0.02,
          ruleMods: [{ type: 'price_volatility_mod', value: -0.15 }],
          onEvents: [
            { event: 'on_legitimacy_change', effect: { action: 'addStability', amount: 3 }, cooldownDays: 90 },
          ],
        },
      ],
    },
  },
  {
    id: 'nihilism',
    name: '虚无主义',
    icon: 'CircleSlash',
    color: 'text-indigo-400',
    unlockEpoch: 6,
    rarity: 'uncommon',
    desc: '旧神的祭坛被搬去当书架，人们不再相信什么，也不再为什么而起义。',
    lore: '"上帝死了！上帝真的死了！是我们杀害了他！" ——尼采',
    weightModifiers: [{ condition: { stabilityBelow: 45 }, multiplier: 1.5 }],
    effects: {
      triggerEffects: [
        { type: 'building_specific_bonus', buildingId: 'church', per: 8, bonus: { cultureBonus: -0.01 }, cap: 0.06 },
      ],
      levels: [
        { cultureBonus: 0.08, scienceBonus: 0.04, organizationGrowthMod: -0.08, stability: -3 },
        {
          cultureBonus: 0.13,
          scienceBonus: 0.07,
          organizationGrowthMod: -0.14,
          stability: -3,
          converters: [
            { sourceType: 'unemployment', source: 'unemployed', ratio: 0.0001, target: 'cultureBonus', cap: 0.12 },
          ],
        },
        {
          cultureBonus: 0.2,
          scienceBonus: 0.12,
          organizationGrowthMod: -0.2,
          stability: -4,
          converters: [
            { sourceType: 'unemployment', source: 'unemployed', ratio: 0.0002, target: 'cultureBonus', cap: 0.2 },
          ],
          onEvents: [
            {
              event: 'on_class_approval_low',
              effect: {
                action: 'addBuff',
                buffId: 'shrug_of_the_age',
                name: '时代的耸肩',
                duration: 60,
                effects: { organizationGrowthMod: -0.15 },
              },
              cooldownDays: 90,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'unity_of_heaven',
    name: '天人合一',
    icon: 'Sun',
    color: 'text-indigo-200',
    unlockEpoch: 3,
    rarity: 'legendary',
    desc: '山河是外面的身体，身体是里面的山河，砍树的人先向树道一声辛苦。',
    lore: '"为天地立心，为生民立命，为往圣继绝学，为万世开太平。" ——张载',
    weightModifiers: [{ condition: { stratum: 'cleric', minPop: 60 }, multiplier: 1.4 }],
    effects: {
      triggerEffects: [
        {
          type: 'conditional_flip',
          condition: 'stability_above',
          threshold: 65,
          flippedBonus: { maxPop: 0.03, categories: { gather: 0.05 } },
        },
      ],
      levels: [
        { stability: 5, cultureBonus: 0.06, categories: { gather: 0.05 }, militaryBonus: -0.03 },
        {
          stability: 8,
          cultureBonus: 0.11,
          scienceBonus: 0.04,
          categories: { gather: 0.09 },
          maxPop: 0.03,
          militaryBonus: -0.03,
          converters: [
            { sourceType: 'buildingCount', source: 'gather', ratio: 0.0008, target: 'cultureBonus', cap: 0.25 },
          ],
        },
        {
          stability: 12,
          cultureBonus: 0.16,
          scienceBonus: 0.08,
          categories: { gather: 0.14 },
          maxPop: 0.05,
          militaryBonus: -0.03,
          converters: [
            { sourceType: 'buildingCount', source: 'gather', ratio: 0.001, target: 'cultureBonus', cap: 0.35 },
            { sourceType: 'stability', source: 'stability', ratio: 0.0015, target: 'scienceBonus', cap: 0.15 },
          ],
          onEvents: [
            {
              event: 'on_season_change',
              effect: { action: 'addResource', resource: 'food', amount: 100 },
              cooldownDays: 80,
            },
          ],
        },
      ],
    },
  },
];
