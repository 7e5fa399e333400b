/*
 * Supplies the science ideologies as plain data in the same row type as the political ones, so
 * both arrays can be handled by the same code. A row's shared trigger sits beside its levels and
 * ties the ideology to something measurable, such as technologies, buildings, the epoch or a
 * stored resource, while the three level entries carry growing flat bonuses and their costs.
 * Converters name a source, a ratio, a target and a cap, and event entries name a one-off grant or
 * a timed buff. Nothing is computed here, so a balance change is an edit to these literals.
 */
import type { IdeologyRow } from '../records';

/**
 * Rows are not sorted by unlockEpoch: stargazing, at 0, comes near the end, so position says
 * nothing about availability. A cap is in its target's unit, so change it together with the ratio:
 * for empiricism's second level, 0.12 / 0.0004 is 300 gather buildings, and for the third 0.18 /
 * 0.0006 is again 300. Event entries may omit cooldownDays, as both on_epoch_advance buffs do, so
 * readers must accept its absence. Buffs can also outlast their cooldown: one_small_step has 120
 * days against 90. The readonly type stops array edits at compile time but freezes nothing at run
 * time, and importers share these objects.
 */
export const SCIENCE: readonly IdeologyRow[] = [
  {
    id: 'empiricism',
    name: '经验主义',
    icon: 'Microscope',
    color: 'text-cyan-300',
    unlockEpoch: 3,
    rarity: 'common',
    desc: '先去田里数豌豆，再回来谈天意，没有亲手称过的鱼不许写进书里。',
    lore: '"我们的一切知识都建立在经验之上，并且归根到底由此导源。" ——洛克',
    weightModifiers: [{ condition: { minTechs: 15 }, multiplier: 1.3 }],
    effects: {
      triggerEffects: [
        { type: 'tech_count_bonus', perTech: { categories: { gather: 0.0008 }, scienceBonus: 0.0005 }, cap: 0.08 },
      ],
      levels: [
        { scienceBonus: 0.07, categories: { gather: 0.03 }, cultureBonus: -0.02 },
        {
          scienceBonus: 0.1,
          categories: { gather: 0.04 },
          cultureBonus: -0.03,
          stability: -1,
          converters: [
            { sourceType: 'buildingCount', source: 'gather', ratio: 0.0004, target: 'scienceBonus', cap: 0.12 },
          ],
        },
        {
          scienceBonus: 0.15,
          categories: { gather: 0.07 },
          cultureBonus: -0.03,
          stability: -1,
          converters: [
            { sourceType: 'buildingCount', source: 'gather', ratio: 0.0006, target: 'scienceBonus', cap: 0.18 },
          ],
          ruleMods: [{ type: 'tech_cost_mod', value: -0.04 }],
          onEvents: [
            {
              event: 'on_tech_unlock',
              effect: { action: 'addResource', resource: 'science', amount: 80 },
              cooldownDays: 30,
            },
            {
              event: 'on_season_change',
              effect: { action: 'addResource', resource: 'science', amount: 60 },
              cooldownDays: 80,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'scientific_method',
    name: '科学方法',
    icon: 'FlaskConical',
    color: 'text-cyan-300',
    unlockEpoch: 4,
    rarity: 'common',
    desc: '假说排队上场，实验负责枪毙，侥幸活下来的那一条，被尊称为暂时正确。',
    lore: '"人的知识和力量合而为一；要支配自然，就须服从自然。" ——培根',
    effects: {
      triggerEffects: [
        { type: 'tech_count_bonus', perTech: { production: 0.0005 }, cap: 0.05 },
        { type: 'diminishing_returns', threshold: 2, perExtra: { scienceBonus: -0.02 }, cap: 0.06 },
      ],
      levels: [
        { scienceBonus: 0.08, production: 0.01, cultureBonus: -0.03 },
        {
          scienceBonus: 0.11,
          production: 0.02,
          categories: { industry: 0.02 },
          cultureBonus: -0.03,
          stability: -1,
          triggerEffects: [
            {
              type: 'resource_drain',
              resource: 'culture',
              drainPerTick: 4,
              bonus: { scienceBonus: 0.06 },
              penaltyIfDrained: { scienceBonus: -0.03 },
            },
          ],
          converters: [
            { sourceType: 'buildingCount', source: 'industry', ratio: 0.0003, target: 'scienceBonus', cap: 0.12 },
          ],
        },
        {
          scienceBonus: 0.16,
          production: 0.03,
          categories: { industry: 0.04 },
          cultureBonus: -0.03,
          stability: -1,
          converters: [
            { sourceType: 'buildingCount', source: 'industry', ratio: 0.0004, target: 'scienceBonus', cap: 0.18 },
          ],
          ruleMods: [{ type: 'tech_cost_mod', value: -0.08 }],
          onEvents: [
            {
              event: 'on_epoch_advance',
              effect: {
                action: 'addBuff',
                buffId: 'new_paradigm',
                name: '新范式',
                duration: 360,
                effects: { scienceBonus: 0.15 },
              },
            },
          ],
        },
      ],
    },
  },
  {
    id: 'tech_optimism',
    name: '技术乐观主义',
    icon: 'Rocket',
    color: 'text-cyan-200',
    unlockEpoch: 6,
    rarity: 'common',
    desc: '雾霾会有机器吸走，失业会有机器安慰，下一届博览会将解决上一届的问题。',
    lore: '"任何足够先进的技术，都与魔法无异。" ——克拉克',
    effects: {
      triggerEffects: [
        { type: 'epoch_scaling', perEpoch: { scienceBonus: 0.008, categories: { industry: 0.006 } }, cap: 0.08 },
      ],
      levels: [
        { scienceBonus: 0.06, categories: { industry: 0.05 }, cultureBonus: -0.02, stability: -1 },
        { scienceBonus: 0.1, categories: { industry: 0.08 }, production: 0.02, cultureBonus: -0.03, stability: -2 },
        { scienceBonus: 0.14, categories: { industry: 0.12 }, production: 0.04, cultureBonus: -0.03, stability: -2 },
      ],
    },
  },
  {
    id: 'positivism',
    name: '实证主义',
    icon: 'BarChart2',
    color: 'text-cyan-300',
    unlockEpoch: 5,
    rarity: 'uncommon',
    desc: '社会也被放上天平，学者宣布幸福有了单位，只是刻度仍在争论当中。',
    lore: '"爱为原则，秩序为基础，进步为目的。" ——孔德',
    effects: {
      triggerEffects: [{ type: 'tech_count_bonus', perTech: { scienceBonus: 0.0008, production: 0.0003 }, cap: 0.1 }],
      levels: [
        { scienceBonus: 0.08, production: 0.02, stability: -1 },
        {
          scienceBonus: 0.12,
          production: 0.03,
          categories: { industry: 0.03 },
          stability: -1,
          triggerEffects: [
            {
              type: 'conditional_flip',
              condition: 'stability_above',
              threshold: 60,
              flippedBonus: { scienceBonus: 0.05, production: 0.02 },
            },
          ],
          converters: [{ sourceType: 'techCount', source: 'tech', ratio: 0.0005, target: 'production', cap: 0.08 }],
        },
        {
          scienceBonus: 0.17,
          production: 0.04,
          categories: { industry: 0.06 },
          stability: -1,
          converters: [
            { sourceType: 'techCount', source: 'tech', ratio: 0.0008, target: 'production', cap: 0.12 },
            { sourceType: 'techCount', source: 'tech', ratio: 0.001, target: 'scienceBonus', cap: 0.15 },
          ],
          onEvents: [{ event: 'on_tech_unlock', effect: { action: 'addStability', amount: 3 }, cooldownDays: 45 }],
        },
      ],
    },
  },
  {
    id: 'natural_philosophy',
    name: '自然哲学',
    icon: 'Leaf',
    color: 'text-cyan-200',
    unlockEpoch: 1,
    rarity: 'common',
    desc: '有人说万物是水，有人说是火，争到深夜，谁都没有注意灯油已经烧干。',
    lore: '"天行有常，不为尧存，不为桀亡。应之以治则吉。" ——《荀子·天论》',
    effects: {
      triggerEffects: [
        { type: 'tech_count_bonus', perTech: { cultureBonus: 0.0008, scienceBonus: 0.0004 }, cap: 0.06 },
      ],
      levels: [
        { scienceBonus: 0.05, categories: { gather: 0.02 }, cultureBonus: 0.02, militaryBonus: -0.02 },
        { scienceBonus: 0.08, categories: { gather: 0.03 }, cultureBonus: 0.03, stability: 1, militaryBonus: -0.03 },
        { scienceBonus: 0.11, categories: { gather: 0.05 }, cultureBonus: 0.05, stability: 2, militaryBonus: -0.03 },
      ],
    },
  },
  {
    id: 'mechanization',
    name: '机械化思维',
    icon: 'Cog',
    color: 'text-cyan-400',
    unlockEpoch: 5,
    rarity: 'uncommon',
    desc: '他看见瀑布想到水轮，看见马想到马力，看见妻子时忘了她说过什么。',
    lore: '"人体是一架会自己发动自己的机器。" ——拉美特利',
    effects: {
      triggerEffects: [
        {
          type: 'building_specific_bonus',
          buildingId: 'factory',
          per: 10,
          bonus: { categories: { industry: 0.01 } },
          cap: 0.08,
        },
      ],
      levels: [
        { categories: { industry: 0.09 }, scienceBonus: 0.03, cultureBonus: -0.03, stability: -1 },
        {
          categories: { industry: 0.15 },
          scienceBonus: 0.05,
          production: 0.02,
          cultureBonus: -0.04,
          stability: -2,
          triggerEffects: [
            { type: 'building_count_bonus', category: 'industry', per: 30, bonus: { production: 0.006 }, cap: 0.05 },
            {
              type: 'conditional_flip',
              condition: 'stability_above',
              threshold: 55,
              flippedBonus: { categories: { industry: 0.05 } },
            },
          ],
          converters: [
            { sourceType: 'buildingCount', source: 'industry', ratio: 0.0002, target: 'scienceBonus', cap: 0.1 },
          ],
        },
        {
          categories: { industry: 0.22 },
          scienceBonus: 0.08,
          production: 0.04,
          cultureBonus: -0.04,
          stability: -2,
          maxPop: -0.01,
          triggerEffects: [
            // Where machines already do everything, the next one leaves people idle.
            {
              type: 'inverse_scaling',
              source: 'categories.industry',
              threshold: 1,
              aboveBonus: { stability: -2 },
              cap: 4,
            },
          ],
          converters: [
            { sourceType: 'buildingCount', source: 'industry', ratio: 0.0003, target: 'scienceBonus', cap: 0.14 },
            { sourceType: 'buildingCount', source: 'industry', ratio: 0.0002, target: 'production', cap: 0.12 },
          ],
          onEvents: [
            {
              event: 'on_epoch_advance',
              effect: {
                action: 'addBuff',
                buffId: 'refitted_works',
                name: '全厂换机',
                duration: 300,
                effects: { categories: { industry: 0.15 }, production: 0.04 },
              },
            },
          ],
        },
      ],
    },
  },
  {
    id: 'materials_science',
    name: '材料科学',
    icon: 'Hexagon',
    color: 'text-cyan-200',
    unlockEpoch: 5,
    rarity: 'common',
    desc: '炉温差了半度，钢轨便短命十年，化验员从此比厂长更让工人害怕。',
    lore: '"天有时，地有气，材有美，工有巧，合此四者，然后可以为良。" ——《考工记》',
    effects: {
      triggerEffects: [
        { type: 'resource_threshold', resource: 'iron', threshold: 3000, bonus: { categories: { industry: 0.05 } } },
      ],
      levels: [
        {
          categories: { industry: 0.04 },
          scienceBonus: 0.04,
          cultureBonus: -0.02,
          ruleMods: [{ type: 'building_input_mod', value: -0.02 }],
        },
        {
          categories: { industry: 0.06 },
          scienceBonus: 0.06,
          cultureBonus: -0.02,
          converters: [
            { sourceType: 'techCount', source: 'techCount', ratio: 0.0015, target: 'scienceBonus', cap: 0.2 },
          ],
          ruleMods: [{ type: 'building_input_mod', value: -0.05 }],
        },
        {
          categories: { industry: 0.1 },
          scienceBonus: 0.08,
          cultureBonus: -0.02,
          converters: [
            { sourceType: 'techCount', source: 'techCount', ratio: 0.0025, target: 'scienceBonus', cap: 0.3 },
          ],
          ruleMods: [
            { type: 'building_input_mod', value: -0.08 },
            { type: 'building_cost_mod', scope: 'industry', value: -0.04 },
          ],
          onEvents: [
            {
              event: 'on_upgrade',
              effect: { action: 'addResource', resource: 'science', amount: 50 },
              cooldownDays: 20,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'natural_history',
    name: '博物学',
    icon: 'Flower',
    color: 'text-cyan-200',
    unlockEpoch: 4,
    rarity: 'common',
    desc: '一箱甲虫标本换来一张教席，远航归来的水手学会了说十七种蕨的学名。',
    lore: '"若不知道名称，对事物的认识也随之消亡。" ——林奈',
    effects: {
      triggerEffects: [
        {
          type: 'building_count_bonus',
          category: 'gather',
          per: 30,
          bonus: { scienceBonus: 0.01, cultureBonus: 0.005 },
          cap: 0.08,
        },
      ],
      levels: [
        { scienceBonus: 0.05, cultureBonus: 0.04, taxIncome: -0.01 },
        {
          scienceBonus: 0.08,
          cultureBonus: 0.06,
          taxIncome: -0.01,
          converters: [
            { sourceType: 'friendlyCount', source: 'friends', ratio: 0.008, target: 'scienceBonus', cap: 0.08 },
          ],
        },
        {
          scienceBonus: 0.11,
          cultureBonus: 0.09,
          categories: { gather: 0.03 },
          taxIncome: -0.01,
          converters: [
            { sourceType: 'friendlyCount', source: 'friends', ratio: 0.012, target: 'scienceBonus', cap: 0.14 },
          ],
          onEvents: [
            {
              event: 'on_relation_improve',
              effect: { action: 'addResource', resource: 'science', amount: 80 },
              cooldownDays: 45,
            },
            {
              event: 'on_treaty_sign',
              effect: {
                action: 'addBuff',
                buffId: 'exchange_of_specimens',
                name: '互换标本',
                duration: 120,
                effects: { scienceBonus: 0.08 },
              },
              cooldownDays: 90,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'information_theory',
    name: '信息论',
    icon: 'Wifi',
    color: 'text-cyan-300',
    unlockEpoch: 8,
    rarity: 'uncommon',
    desc: '情书与股价在电缆里重量相等，他把世间一切犹豫都换算成是或否。',
    lore: '"通信的基本问题，是在一点复现另一点所选取的信息。" ——香农',
    weightModifiers: [{ condition: { minTechs: 90 }, multiplier: 1.5 }],
    effects: {
      triggerEffects: [
        {
          type: 'inverse_scaling',
          source: 'techCount',
          threshold: 90,
          aboveBonus: { scienceBonus: 0.003 },
          cap: 0.12,
        },
      ],
      levels: [
        { scienceBonus: 0.12, cultureBonus: 0.02, stability: -1 },
        {
          scienceBonus: 0.18,
          cultureBonus: 0.04,
          taxIncome: 0.02,
          stability: -2,
          ruleMods: [{ type: 'cooldown_mod', value: -0.1 }],
        },
        {
          scienceBonus: 0.25,
          cultureBonus: 0.06,
          taxIncome: 0.03,
          stability: -2,
          ruleMods: [
            { type: 'cooldown_mod', value: -0.2 },
            { type: 'tech_cost_mod', value: -0.08 },
            { type: 'official_bonus', value: 0.05 },
          ],
          onEvents: [
            {
              event: 'on_tax_collect',
              effect: { action: 'addResource', resource: 'science', amount: 100 },
              cooldownDays: 30,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'cartography',
    name: '制图学',
    icon: 'Map',
    color: 'text-cyan-300',
    unlockEpoch: 4,
    rarity: 'common',
    desc: '海岸线每年都在变长，不是陆地长大了，而是有人沿着它又走远了一程。',
    lore: '"制图之体有六焉：一曰分率，所以辨广轮之度也。" ——裴秀',
    weightModifiers: [{ condition: { stratum: 'navigator', minPop: 5 }, multiplier: 1.4 }],
    effects: {
      triggerEffects: [
        { type: 'building_specific_bonus', buildingId: 'harbor', per: 10, bonus: { scienceBonus: 0.012 }, cap: 0.1 },
      ],
      levels: [
        { scienceBonus: 0.04, taxIncome: 0.01, militaryBonus: 0.02, stability: -1 },
        {
          scienceBonus: 0.06,
          taxIncome: 0.02,
          militaryBonus: 0.03,
          categories: { gather: 0.03 },
          stability: -1,
          ruleMods: [{ type: 'trade_route_mod', value: 0.12 }],
        },
        {
          scienceBonus: 0.09,
          taxIncome: 0.03,
          militaryBonus: 0.05,
          categories: { gather: 0.05 },
          stability: -1,
          ruleMods: [
            { type: 'trade_route_mod', value: 0.2 },
            { type: 'unit_attack_mod', scope: 'siege', value: 0.1 },
          ],
          onEvents: [
            {
              event: 'on_trade_complete',
              effect: { action: 'addResource', resource: 'science', amount: 40 },
              cooldownDays: 20,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'stargazing',
    name: '观象授时',
    icon: 'Star',
    color: 'text-cyan-200',
    unlockEpoch: 0,
    rarity: 'common',
    desc: '石柱的影子落在第七道刻痕上，老人说可以下种了，没有人问为什么。',
    lore: '"乃命羲和，钦若昊天，历象日月星辰，敬授人时。" ——《尚书·尧典》',
    effects: {
      triggerEffects: [
        { type: 'building_specific_bonus', buildingId: 'farm', per: 12, bonus: { scienceBonus: 0.012 }, cap: 0.08 },
      ],
      levels: [
        {
          scienceBonus: 0.04,
          categories: { gather: 0.03 },
          militaryBonus: -0.02,
          onEvents: [
            {
              event: 'on_season_change',
              effect: { action: 'addResource', resource: 'food', amount: 40 },
              cooldownDays: 80,
            },
          ],
        },
        {
          scienceBonus: 0.06,
          categories: { gather: 0.05 },
          stability: 1,
          militaryBonus: -0.02,
          onEvents: [
            {
              event: 'on_season_change',
              effect: { action: 'addResource', resource: 'food', amount: 70 },
              cooldownDays: 80,
            },
          ],
        },
        {
          scienceBonus: 0.09,
          categories: { gather: 0.08 },
          stability: 2,
          militaryBonus: -0.02,
          onEvents: [
            {
              event: 'on_season_change',
              effect: {
                action: 'addBuff',
                buffId: 'right_day_to_sow',
                name: '不误农时',
                duration: 45,
                effects: { categories: { gather: 0.08 } },
              },
              cooldownDays: 80,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'cosmism',
    name: '星辰大海',
    icon: 'Globe2',
    color: 'text-cyan-300',
    unlockEpoch: 9,
    rarity: 'legendary',
    desc: '孩子们把月亮画成下一站，建筑师开始为没有重力的厨房挑选窗帘。',
    lore: '"地球是人类的摇篮，但人类不可能永远被束缚在摇篮里。" ——齐奥尔科夫斯基',
    effects: {
      triggerEffects: [
        {
          type: 'resource_drain',
          resource: 'silver',
          drainPerTick: 12,
          bonus: { scienceBonus: 0.3, cultureBonus: 0.2, stability: 6 },
          penaltyIfDrained: { scienceBonus: -0.05 },
        },
      ],
      levels: [
        { scienceBonus: 0.15, categories: { industry: 0.05 }, taxIncome: -0.02 },
        {
          scienceBonus: 0.25,
          categories: { industry: 0.1 },
          cultureBonus: 0.05,
          taxIncome: -0.03,
          ruleMods: [{ type: 'tech_cost_mod', value: -0.1 }],
        },
        {
          scienceBonus: 0.34,
          categories: { industry: 0.15 },
          cultureBonus: 0.1,
          maxPop: 0.04,
          taxIncome: -0.03,
          converters: [{ sourceType: 'chainCount', source: 'chain', ratio: 0.006, target: 'scienceBonus', cap: 0.2 }],
          ruleMods: [{ type: 'tech_cost_mod', value: -0.18 }],
          onEvents: [
            {
              event: 'on_tech_unlock',
              effect: {
                action: 'addBuff',
                buffId: 'one_small_step',
                name: '一小步',
                duration: 120,
                effects: { scienceBonus: 0.1, cultureBonus: 0.1, stability: 4 },
              },
              cooldownDays: 90,
            },
          ],
        },
      ],
    },
  },
];
