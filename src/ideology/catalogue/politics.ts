/*
 * Supplies the political ideologies as plain data, with no logic of its own, for whatever code
 * imports the array. Each row joins display text and unlock data to an effects block. Inside that
 * block, triggers that belong to the whole ideology sit beside a three-entry levels list, and an
 * entry can add its own triggers, converters, rule modifiers and event reactions. Every level
 * pairs its gains with at least one negative value, so raising a bonus without looking at its cost
 * shifts that trade-off. The import is type-only and is erased on compilation, so loading this
 * data does not load the records module.
 */
import type { IdeologyRow } from '../records';

/**
 * Ids link rows: divine_right and republicanism list each other under conflictsWith, so renaming
 * or removing one means editing both. Units differ by field: stability is in points such as 4,
 * taxIncome in fractions such as 0.02, which is why a cap covering both kinds is an object, as in
 * republicanism with stability 5 and cultureBonus 0.04. Level entries restate their numbers
 * instead of listing increments: divine_right has stability 4, 6, 9. Triggers may differ between
 * entries, so its stability_above flip is only in the second. Here no buff's duration exceeds its
 * cooldownDays: royal_touch has 90 against 120.
 */
export const POLITICS: readonly IdeologyRow[] = [
  {
    id: 'divine_right',
    name: '君权神授',
    icon: 'Crown',
    color: 'text-red-300',
    unlockEpoch: 1,
    rarity: 'common',
    desc: '国王的咳嗽也算神谕，抗税的农夫跪下时，说不清自己在拜谁。',
    lore: '"没有权柄不是出于神的，凡掌权的都是神所命的。" ——《罗马书》',
    effects: {
      triggerEffects: [
        {
          type: 'mutual_exclusion',
          conflictsWith: ['republicanism'],
          penalty: { stability: -6, taxIncome: -0.03 },
          bonusIfPure: { stability: 2 },
        },
      ],
      levels: [
        { stability: 4, taxIncome: 0.02, scienceBonus: -0.03 },
        {
          stability: 6,
          taxIncome: 0.03,
          categories: { military: 0.03 },
          scienceBonus: -0.04,
          triggerEffects: [
            {
              type: 'conditional_flip',
              condition: 'stability_above',
              threshold: 70,
              flippedBonus: { taxIncome: 0.03 },
            },
          ],
          converters: [
            { sourceType: 'population', source: 'peasant', ratio: 0.0001, target: 'stability', cap: 0.5 },
            { sourceType: 'legitimacy', source: 'legitimacy', ratio: 0.006, target: 'stability', cap: 0.5 },
            { sourceType: 'legitimacy', source: 'legitimacy', ratio: 0.0005, target: 'taxIncome', cap: 0.05 },
          ],
        },
        {
          stability: 9,
          taxIncome: 0.05,
          categories: { military: 0.05 },
          maxPop: 0.02,
          scienceBonus: -0.04,
          triggerEffects: [
            {
              type: 'resource_drain',
              resource: 'silver',
              drainPerTick: 8,
              bonus: { stability: 4 },
              penaltyIfDrained: { stability: -5 },
            },
          ],
          converters: [
            { sourceType: 'population', source: 'peasant', ratio: 0.0002, target: 'stability', cap: 0.5 },
            { sourceType: 'legitimacy', source: 'legitimacy', ratio: 0.008, target: 'stability', cap: 0.5 },
            { sourceType: 'population', source: 'peasant', ratio: 0.00001, target: 'taxIncome', cap: 0.08 },
            { sourceType: 'legitimacy', source: 'legitimacy', ratio: 0.001, target: 'taxIncome', cap: 0.1 },
          ],
          ruleMods: [{ type: 'diplomatic_influence', value: 1 }],
          onEvents: [
            {
              event: 'on_stability_crisis',
              effect: {
                action: 'addBuff',
                buffId: 'royal_touch',
                name: '国王的触摸',
                duration: 90,
                effects: { stability: 10 },
              },
              cooldownDays: 120,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'republicanism',
    name: '共和主义',
    icon: 'Landmark',
    color: 'text-red-200',
    unlockEpoch: 2,
    rarity: 'common',
    desc: '元老们吵了一整天，黄昏时通过法案，明早由吵输的那一派去执行。',
    lore: '"国家乃人民之事业，但人民不是随意聚合的人群。" ——西塞罗',
    effects: {
      triggerEffects: [
        {
          type: 'mutual_exclusion',
          conflictsWith: ['divine_right'],
          penalty: { stability: -6, cultureBonus: -0.03 },
          bonusIfPure: { cultureBonus: 0.02 },
        },
        { type: 'stratum_bonus', stratum: 'merchant', bonus: { perPopPassive: { silver: 0.001 } } },
      ],
      levels: [
        { stability: 3, categories: { civic: 0.04 }, militaryBonus: -0.03 },
        {
          stability: 5,
          categories: { civic: 0.06 },
          scienceBonus: 0.02,
          militaryBonus: -0.04,
          triggerEffects: [
            {
              type: 'coalition_diversity_bonus',
              perStratum: { stability: 0.8, cultureBonus: 0.005 },
              cap: { stability: 5, cultureBonus: 0.04 },
            },
            { type: 'approval_threshold_bonus', stratum: 'merchant', threshold: 65, bonus: { taxIncome: 0.02 } },
          ],
          converters: [
            { sourceType: 'officialCount', source: 'officials', ratio: 0.06, target: 'stability', cap: 0.5 },
            { sourceType: 'avgApproval', source: 'avgApproval', ratio: 0.0008, target: 'cultureBonus', cap: 0.06 },
          ],
        },
        {
          stability: 7,
          categories: { civic: 0.1 },
          scienceBonus: 0.04,
          cultureBonus: 0.04,
          militaryBonus: -0.04,
          triggerEffects: [
            {
              type: 'conditional_flip',
              condition: 'stability_below',
              threshold: 35,
              flippedBonus: { stability: 4, scienceBonus: -0.03 },
              normalBonus: { scienceBonus: 0.02 },
            },
            // Generals with too much glory are what a republic fears.
            { type: 'inverse_scaling', source: 'militaryBonus', threshold: 0.8, aboveBonus: { stability: -4 }, cap: 5 },
          ],
          converters: [
            { sourceType: 'officialCount', source: 'officials', ratio: 0.06, target: 'stability', cap: 0.5 },
            { sourceType: 'avgApproval', source: 'avgApproval', ratio: 0.008, target: 'stability', cap: 0.5 },
            { sourceType: 'avgApproval', source: 'avgApproval', ratio: 0.0012, target: 'cultureBonus', cap: 0.1 },
          ],
          onEvents: [
            {
              event: 'on_stability_crisis',
              effect: {
                action: 'addBuff',
                buffId: 'dictator_for_a_season',
                name: '半年独裁官',
                duration: 180,
                effects: { stability: 8, categories: { civic: -0.05 } },
              },
              cooldownDays: 360,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'nationalism',
    name: '民族主义',
    icon: 'Flag',
    color: 'text-red-400',
    unlockEpoch: 5,
    rarity: 'common',
    desc: '同一首歌、同一面旗，素未谋面的两个人，忽然愿意为对方挡下子弹。',
    lore: '"一个民族的存在，是日复一日的公民投票。" ——勒南',
    weightModifiers: [{ condition: { minEpoch: 5 }, multiplier: 1.5 }],
    effects: {
      triggerEffects: [
        { type: 'conditional_flip', condition: 'isAtWar', flippedBonus: { stability: 5, militaryBonus: 0.05 } },
      ],
      levels: [
        {
          militaryBonus: 0.05,
          stability: 3,
          cultureBonus: -0.02,
          triggerEffects: [{ type: 'pop_ratio_bonus', stratum: 'worker', ratio: 0.000004, target: 'militaryBonus' }],
        },
        {
          militaryBonus: 0.08,
          stability: 5,
          categories: { industry: 0.03 },
          cultureBonus: -0.03,
          triggerEffects: [
            { type: 'building_count_bonus', category: 'industry', per: 40, bonus: { militaryBonus: 0.01 }, cap: 0.08 },
          ],
          converters: [
            { sourceType: 'population', source: 'population', ratio: 0.000004, target: 'militaryBonus', cap: 0.12 },
          ],
        },
        {
          militaryBonus: 0.12,
          stability: 7,
          categories: { industry: 0.05 },
          maxPop: 0.02,
          cultureBonus: -0.03,
          converters: [
            { sourceType: 'population', source: 'population', ratio: 0.000006, target: 'militaryBonus', cap: 0.18 },
            { sourceType: 'buildingCount', source: 'industry', ratio: 0.0002, target: 'militaryBonus', cap: 0.12 },
          ],
          ruleMods: [{ type: 'maintenance_cost_mod', scope: 'infantry', value: -0.08 }],
          onEvents: [
            {
              event: 'on_war_start',
              effect: {
                action: 'addBuff',
                buffId: 'fatherland_in_danger',
                name: '祖国在危急中',
                duration: 180,
                effects: { militaryBonus: 0.1, stability: 8, categories: { industry: 0.05 } },
              },
              cooldownDays: 360,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'social_contract_ideology',
    name: '社会契约',
    icon: 'FileText',
    color: 'text-red-200',
    unlockEpoch: 4,
    rarity: 'common',
    desc: '权力是一张借条，出借人是每个农夫和裁缝，他们偶尔也会来查账。',
    lore: '"人是生而自由的，但却无往不在枷锁之中。" ——卢梭',
    effects: {
      triggerEffects: [
        {
          type: 'approval_threshold_bonus',
          stratum: 'peasant',
          threshold: 60,
          bonus: { stability: 3, production: 0.02 },
        },
      ],
      levels: [
        { stability: 4, categories: { civic: 0.03 }, production: -0.01 },
        {
          stability: 6,
          categories: { civic: 0.05 },
          scienceBonus: 0.03,
          production: -0.02,
          triggerEffects: [{ type: 'coalition_diversity_bonus', perStratum: { stability: 1 }, cap: { stability: 6 } }],
          converters: [
            { sourceType: 'officialCount', source: 'officials', ratio: 0.05, target: 'stability', cap: 0.5 },
          ],
        },
        {
          stability: 9,
          categories: { civic: 0.08 },
          scienceBonus: 0.05,
          cultureBonus: 0.05,
          production: -0.02,
          triggerEffects: [
            {
              type: 'resource_threshold',
              resource: 'culture',
              threshold: 5000,
              bonus: { scienceBonus: 0.04, cultureBonus: 0.04 },
            },
          ],
          converters: [
            { sourceType: 'officialCount', source: 'officials', ratio: 0.08, target: 'stability', cap: 0.5 },
          ],
          onEvents: [
            { event: 'on_stability_crisis', effect: { action: 'addStability', amount: 12 }, cooldownDays: 180 },
          ],
        },
      ],
    },
  },
  {
    id: 'feudalism_ideology',
    name: '封建主义',
    icon: 'Castle',
    color: 'text-red-400',
    unlockEpoch: 2,
    rarity: 'common',
    desc: '土地换忠诚，忠诚换城堡，城堡里的人替国王收税，也替自己留一半。',
    lore: '"溥天之下，莫非王土；率土之滨，莫非王臣。" ——《诗经·北山》',
    effects: {
      triggerEffects: [
        { type: 'stratum_bonus', stratum: 'landowner', bonus: { perPopPassive: { food: 0.015 } } },
        {
          type: 'conditional_flip',
          condition: 'epoch_above',
          threshold: 5,
          flippedBonus: { categories: { industry: -0.05 }, stability: -3 },
          normalBonus: { taxIncome: 0.02 },
        },
      ],
      levels: [
        { stability: 3, categories: { gather: 0.05 }, scienceBonus: -0.03 },
        {
          stability: 5,
          categories: { gather: 0.08 },
          taxIncome: 0.02,
          militaryBonus: 0.03,
          scienceBonus: -0.04,
          maxPop: -0.01,
        },
        {
          stability: 7,
          categories: { gather: 0.12 },
          taxIncome: 0.03,
          militaryBonus: 0.06,
          scienceBonus: -0.04,
          maxPop: -0.01,
        },
      ],
    },
  },
  {
    id: 'anarchism',
    name: '无政府主义',
    icon: 'CloudLightning',
    color: 'text-red-500',
    unlockEpoch: 6,
    rarity: 'rare',
    desc: '官署的门板被拆去搭了戏台，奇怪的是，第二天面包照样准时出炉。',
    lore: '"自由不是秩序的女儿，而是秩序的母亲。" ——蒲鲁东',
    weightModifiers: [{ condition: { stabilityBelow: 25 }, multiplier: 2 }],
    effects: {
      triggerEffects: [
        { type: 'stratum_bonus', stratum: 'worker', bonus: { perPopPassive: { culture: 0.002, food: 0.005 } } },
      ],
      levels: [
        { stability: -8, cultureBonus: 0.08, production: 0.06, scienceBonus: 0.03 },
        {
          stability: -10,
          cultureBonus: 0.14,
          production: 0.1,
          scienceBonus: 0.07,
          maxPop: 0.03,
          triggerEffects: [
            {
              type: 'inverse_scaling',
              source: 'stability',
              threshold: 50,
              belowBonus: { production: 0.004 },
              cap: 0.15,
            },
          ],
          converters: [{ sourceType: 'poorPop', source: 'poorPop', ratio: 0.00001, target: 'production', cap: 0.1 }],
        },
        {
          stability: -10,
          cultureBonus: 0.2,
          production: 0.15,
          scienceBonus: 0.12,
          maxPop: 0.05,
          converters: [{ sourceType: 'poorPop', source: 'poorPop', ratio: 0.00002, target: 'production', cap: 0.18 }],
          onEvents: [
            {
              event: 'on_stability_crisis',
              effect: {
                action: 'addBuff',
                buffId: 'free_communes',
                name: '自由公社',
                duration: 180,
                effects: { production: 0.12, cultureBonus: 0.12, organizationGrowthMod: -0.2 },
              },
              cooldownDays: 180,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'imperialism',
    name: '帝国主义',
    icon: 'Globe',
    color: 'text-red-400',
    unlockEpoch: 5,
    rarity: 'uncommon',
    desc: '太阳照到哪里，税单就跟到哪里，博物馆里摆满了别人家的神像。',
    lore: '"罗马人，你记住，你应当用你的威权统治万国。" ——《埃涅阿斯纪》',
    weightModifiers: [{ condition: { minEpoch: 5 }, multiplier: 1.5 }],
    effects: {
      triggerEffects: [{ type: 'pop_ratio_bonus', stratum: 'soldier', ratio: 0.00002, target: 'militaryBonus' }],
      levels: [
        { militaryBonus: 0.08, taxIncome: 0.03, stability: -2 },
        {
          militaryBonus: 0.12,
          taxIncome: 0.05,
          categories: { military: 0.05 },
          stability: -3,
          maxPop: -0.01,
          converters: [{ sourceType: 'vassalCount', source: 'vassals', ratio: 0.02, target: 'taxIncome', cap: 0.15 }],
        },
        {
          militaryBonus: 0.18,
          taxIncome: 0.08,
          categories: { military: 0.08 },
          stability: -3,
          maxPop: -0.01,
          triggerEffects: [
            {
              type: 'conditional_flip',
              condition: 'stability_below',
              threshold: 40,
              flippedBonus: { taxIncome: -0.05 },
              normalBonus: { taxIncome: 0.03 },
            },
          ],
          converters: [{ sourceType: 'vassalCount', source: 'vassals', ratio: 0.03, target: 'taxIncome', cap: 0.25 }],
          onEvents: [
            {
              event: 'on_war_victory',
              effect: { action: 'addResource', resource: 'silver', amount: 800 },
              cooldownDays: 90,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'federalism',
    name: '联邦主义',
    icon: 'LayoutGrid',
    color: 'text-red-200',
    unlockEpoch: 4,
    rarity: 'common',
    desc: '十三个州有十三种税则，唯一达成共识的是：首都不能建在别人家。',
    lore: '"如果人都是天使，就不需要任何政府了。" ——麦迪逊',
    effects: {
      triggerEffects: [
        {
          type: 'conditional_flip',
          condition: 'population_above',
          threshold: 1500,
          flippedBonus: { stability: 4, categories: { civic: 0.04 } },
        },
      ],
      levels: [
        { stability: 3, categories: { gather: 0.02, civic: 0.03 }, taxIncome: -0.01 },
        {
          stability: 5,
          categories: { gather: 0.03, civic: 0.05 },
          maxPop: 0.03,
          taxIncome: -0.01,
          converters: [
            { sourceType: 'legitimacy', source: 'legitimacy', ratio: 0.0006, target: 'taxIncome', cap: 0.05 },
          ],
          ruleMods: [{ type: 'official_capacity', value: 1 }],
        },
        {
          stability: 7,
          categories: { gather: 0.05, civic: 0.07 },
          maxPop: 0.05,
          taxIncome: -0.01,
          converters: [
            { sourceType: 'legitimacy', source: 'legitimacy', ratio: 0.0012, target: 'taxIncome', cap: 0.1 },
          ],
          ruleMods: [
            { type: 'official_capacity', value: 2 },
            { type: 'corruption_mod', value: -0.05 },
          ],
          onEvents: [
            {
              event: 'on_pop_milestone',
              effect: {
                action: 'addBuff',
                buffId: 'new_state_joins',
                name: '新州加入',
                duration: 180,
                effects: { maxPop: 0.02, categories: { civic: 0.05 } },
              },
              cooldownDays: 180,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'balance_of_power',
    name: '均势外交',
    icon: 'Equal',
    color: 'text-red-300',
    unlockEpoch: 3,
    rarity: 'common',
    desc: '今天扶起昨天的对手，只因明天的对手长得太快，使节的行李从不拆开。',
    lore: '"我们没有永恒的盟友，也没有永久的敌人，只有永恒的利益。" ——帕麦斯顿',
    effects: {
      levels: [
        { stability: 2, cultureBonus: 0.03, militaryBonus: -0.01, taxIncome: 0.01 },
        {
          stability: 3,
          cultureBonus: 0.04,
          taxIncome: 0.02,
          militaryBonus: -0.01,
          converters: [{ sourceType: 'friendlyCount', source: 'friends', ratio: 0.01, target: 'taxIncome', cap: 0.08 }],
          ruleMods: [
            { type: 'diplomatic_influence', value: 1.5 },
            { type: 'cooldown_mod', value: -0.1 },
          ],
        },
        {
          stability: 5,
          cultureBonus: 0.06,
          taxIncome: 0.03,
          militaryBonus: -0.01,
          converters: [
            { sourceType: 'friendlyCount', source: 'friends', ratio: 0.015, target: 'taxIncome', cap: 0.12 },
            { sourceType: 'friendlyCount', source: 'friends', ratio: 0.01, target: 'militaryBonus', cap: 0.1 },
          ],
          ruleMods: [
            { type: 'diplomatic_influence', value: 3 },
            { type: 'cooldown_mod', value: -0.2 },
          ],
          onEvents: [
            { event: 'on_treaty_sign', effect: { action: 'addStability', amount: 4 }, cooldownDays: 60 },
            {
              event: 'on_relation_hostile',
              effect: { action: 'addResource', resource: 'silver', amount: 300 },
              cooldownDays: 90,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'totalitarianism',
    name: '极权主义',
    icon: 'Eye',
    color: 'text-red-500',
    unlockEpoch: 7,
    rarity: 'rare',
    desc: '广播从不关闭，邻居从不多话，产量表上的数字比麦田里的麦子更高。',
    lore: '"谁控制过去就控制未来；谁控制现在就控制过去。" ——《一九八四》',
    weightModifiers: [{ condition: { stabilityBelow: 35 }, multiplier: 1.8 }],
    effects: {
      triggerEffects: [
        {
          type: 'resource_drain',
          resource: 'silver',
          drainPerTick: 12,
          bonus: { organizationGrowthMod: -0.2, stability: 4 },
          penaltyIfDrained: { stability: -10 },
        },
      ],
      levels: [
        { stability: 7, production: 0.04, militaryBonus: 0.04, cultureBonus: -0.08, scienceBonus: -0.03 },
        {
          stability: 12,
          production: 0.07,
          militaryBonus: 0.08,
          categories: { industry: 0.05 },
          cultureBonus: -0.1,
          scienceBonus: -0.04,
          ruleMods: [{ type: 'official_bonus', value: 0.1 }],
        },
        {
          stability: 17,
          production: 0.11,
          militaryBonus: 0.14,
          categories: { industry: 0.1 },
          cultureBonus: -0.1,
          scienceBonus: -0.04,
          ruleMods: [
            { type: 'official_bonus', value: 0.15 },
            { type: 'wages_mod', scope: 'worker', value: -0.08 },
          ],
          onEvents: [
            {
              event: 'on_class_approval_low',
              effect: {
                action: 'addBuff',
                buffId: 'midnight_knock',
                name: '午夜敲门',
                duration: 90,
                effects: { stability: 8, organizationGrowthMod: -0.25, cultureBonus: -0.05 },
              },
              cooldownDays: 120,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'philosopher_king',
    name: '哲人王',
    icon: 'GraduationCap',
    color: 'text-red-200',
    unlockEpoch: 2,
    rarity: 'rare',
    desc: '他批阅奏章时引用几何定理，税改推迟了三年，因为证明还差最后一步。',
    lore: '"除非哲学家成为国王，或国王真正研习哲学，城邦将永无宁日。" ——柏拉图',
    weightModifiers: [{ condition: { minTechs: 20 }, multiplier: 1.4 }],
    effects: {
      triggerEffects: [
        {
          type: 'building_specific_bonus',
          buildingId: 'library',
          per: 8,
          bonus: { stability: 0.6, scienceBonus: 0.01 },
          cap: { stability: 5, scienceBonus: 0.08 },
        },
      ],
      levels: [
        { scienceBonus: 0.07, stability: 4, militaryBonus: -0.04 },
        {
          scienceBonus: 0.11,
          stability: 7,
          categories: { civic: 0.05 },
          cultureBonus: 0.05,
          militaryBonus: -0.04,
          converters: [
            { sourceType: 'legitimacy', source: 'legitimacy', ratio: 0.0015, target: 'scienceBonus', cap: 0.12 },
          ],
          ruleMods: [{ type: 'official_bonus', value: 0.1 }],
        },
        {
          scienceBonus: 0.16,
          stability: 10,
          categories: { civic: 0.08 },
          cultureBonus: 0.09,
          militaryBonus: -0.04,
          converters: [
            { sourceType: 'legitimacy', source: 'legitimacy', ratio: 0.0025, target: 'scienceBonus', cap: 0.2 },
          ],
          ruleMods: [
            { type: 'official_bonus', value: 0.2 },
            { type: 'corruption_mod', value: -0.1 },
          ],
          onEvents: [
            {
              event: 'on_hire_official',
              effect: { action: 'addResource', resource: 'science', amount: 100 },
              cooldownDays: 45,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'great_unity',
    name: '天下大同',
    icon: 'HeartHandshake',
    color: 'text-red-300',
    unlockEpoch: 6,
    rarity: 'legendary',
    desc: '夜里不必闩门，路上不拾遗物，幼有所长，老有所终，连狗都懒得吠。',
    lore: '"大道之行也，天下为公。选贤与能，讲信修睦。" ——《礼记·礼运》',
    effects: {
      triggerEffects: [
        {
          type: 'coalition_diversity_bonus',
          perStratum: { stability: 1.2, maxPop: 0.005 },
          cap: { stability: 10, maxPop: 0.04 },
        },
      ],
      levels: [
        { stability: 8, maxPop: 0.04, approval: { peasant: 2, worker: 2 }, militaryBonus: -0.04 },
        {
          stability: 12,
          maxPop: 0.07,
          production: 0.04,
          cultureBonus: 0.05,
          approval: { peasant: 4, worker: 4 },
          militaryBonus: -0.05,
          converters: [
            { sourceType: 'avgApproval', source: 'avgApproval', ratio: 0.0015, target: 'production', cap: 0.12 },
          ],
        },
        {
          stability: 16,
          maxPop: 0.1,
          production: 0.06,
          cultureBonus: 0.1,
          approval: { peasant: 6, worker: 6, unemployed: 6 },
          militaryBonus: -0.05,
          converters: [
            { sourceType: 'avgApproval', source: 'avgApproval', ratio: 0.0025, target: 'production', cap: 0.2 },
            { sourceType: 'friendlyCount', source: 'friends', ratio: 0.01, target: 'cultureBonus', cap: 0.15 },
          ],
          ruleMods: [{ type: 'diplomatic_influence', value: 3 }],
          onEvents: [
            {
              event: 'on_living_standard_change',
              condition: { direction: 'up' },
              effect: { action: 'addStability', amount: 5 },
              cooldownDays: 90,
            },
          ],
        },
      ],
    },
  },
];
