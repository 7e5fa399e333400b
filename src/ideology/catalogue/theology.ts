/*
 * Holds the religious ideologies as plain data: display text, the epoch and rarity for unlocking,
 * and the effects of three levels. A row works on a country through its effects. Flat bonuses and
 * converters sit in the level lists, while conditional bonuses may sit either on one level or
 * beside the levels for the whole ideology. Converters turn a figure of the country, such as its
 * clerics or civic buildings, into a bonus by way of a ratio and a cap. Nothing is computed here,
 * so a changed number takes effect only where the rows are evaluated.
 */
import type { IdeologyRow } from '../records';

/**
 * Each id is the key that collections, equipped lists and cooldowns carry, so renaming one cuts
 * saved entries off from their row. Levels state full figures and not increments: stability in
 * monotheism reads 4, 6, 9, and its level 3 repeats the level 2 converters with a new ratio or
 * cap. With 40 civic buildings at level 2 the culture converter gives 40 × 0.001 = 0.04, and its
 * cap of 0.2 is reached at 200. Converter output is also held to 0.5 per converter, stability
 * included, so a larger cap written here does not lift that limit.
 */
export const THEOLOGY: readonly IdeologyRow[] = [
  {
    id: 'monotheism',
    name: '一神教',
    icon: 'Church',
    color: 'text-yellow-300',
    unlockEpoch: 1,
    rarity: 'common',
    desc: '天上只剩一位神，地上便只剩一种对错，人心因此齐整，疑问因此沉默。',
    lore: '"以色列啊，你要听！耶和华我们神是独一的主。" ——《申命记》',
    weightModifiers: [{ condition: { stratum: 'cleric', minPop: 10 }, multiplier: 1.5 }],
    effects: {
      triggerEffects: [{ type: 'stratum_bonus', stratum: 'cleric', bonus: { perPopPassive: { culture: 0.002 } } }],
      levels: [
        {
          stability: 4,
          cultureBonus: 0.05,
          scienceBonus: -0.03,
          triggerEffects: [{ type: 'pop_ratio_bonus', stratum: 'cleric', ratio: 0.00004, target: 'cultureBonus' }],
        },
        {
          stability: 6,
          cultureBonus: 0.08,
          categories: { civic: 0.03 },
          scienceBonus: -0.03,
          triggerEffects: [
            { type: 'resource_threshold', resource: 'culture', threshold: 2000, bonus: { stability: 3 } },
          ],
          converters: [
            { sourceType: 'buildingCount', source: 'civic', ratio: 0.001, target: 'cultureBonus', cap: 0.2 },
            { sourceType: 'population', source: 'cleric', ratio: 0.0005, target: 'stability', cap: 0.5 },
          ],
        },
        {
          stability: 9,
          cultureBonus: 0.12,
          categories: { civic: 0.05 },
          maxPop: 0.03,
          scienceBonus: -0.02,
          triggerEffects: [
            {
              type: 'conditional_flip',
              condition: 'stability_above',
              threshold: 70,
              flippedBonus: { cultureBonus: 0.06 },
            },
          ],
          converters: [
            { sourceType: 'buildingCount', source: 'civic', ratio: 0.0015, target: 'cultureBonus', cap: 0.3 },
            { sourceType: 'population', source: 'cleric', ratio: 0.001, target: 'stability', cap: 0.5 },
            { sourceType: 'avgApproval', source: 'avgApproval', ratio: 0.001, target: 'cultureBonus', cap: 0.1 },
            { sourceType: 'avgApproval', source: 'avgApproval', ratio: 0.005, target: 'stability', cap: 0.5 },
          ],
          onEvents: [
            {
              event: 'on_stability_crisis',
              effect: {
                action: 'addBuff',
                buffId: 'common_prayer',
                name: '万众同祷',
                duration: 90,
                effects: { stability: 12 },
              },
              cooldownDays: 90,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'polytheism',
    name: '多神教',
    icon: 'Sparkles',
    color: 'text-yellow-200',
    unlockEpoch: 0,
    rarity: 'common',
    desc: '每条河、每棵老树都住着一位神，想在林中多采一篮果子，先得问候一声。',
    lore: '"山林川谷丘陵，能出云，为风雨，见怪物，皆曰神。" ——《礼记·祭法》',
    effects: {
      triggerEffects: [
        { type: 'building_count_bonus', category: 'gather', per: 12, bonus: { cultureBonus: 0.02 }, cap: 0.12 },
      ],
      levels: [
        { cultureBonus: 0.04, categories: { gather: 0.03 }, stability: 2 },
        {
          cultureBonus: 0.07,
          categories: { gather: 0.05 },
          stability: 3,
          maxPop: 0.01,
          converters: [
            { sourceType: 'avgApproval', source: 'avgApproval', ratio: 0.001, target: 'cultureBonus', cap: 0.1 },
          ],
        },
        {
          cultureBonus: 0.1,
          categories: { gather: 0.08 },
          stability: 4,
          maxPop: 0.02,
          converters: [
            { sourceType: 'avgApproval', source: 'avgApproval', ratio: 0.002, target: 'cultureBonus', cap: 0.16 },
            { sourceType: 'avgApproval', source: 'avgApproval', ratio: 0.008, target: 'stability', cap: 0.5 },
          ],
        },
      ],
    },
  },
  {
    id: 'ancestor_worship',
    name: '祖先崇拜',
    icon: 'ScrollText',
    color: 'text-yellow-400',
    unlockEpoch: 0,
    rarity: 'common',
    desc: '逝者仍坐在饭桌的上首，没有人敢当着祖父母的面，把这个家拆散。',
    lore: '"生，事之以礼；死，葬之以礼，祭之以礼。" ——《论语·为政》',
    effects: {
      triggerEffects: [{ type: 'epoch_scaling', perEpoch: { cultureBonus: 0.01 }, cap: 0.08 }],
      levels: [
        { stability: 4, maxPop: 0.02, scienceBonus: -0.02 },
        {
          stability: 6,
          maxPop: 0.03,
          categories: { civic: 0.02 },
          scienceBonus: -0.03,
          triggerEffects: [
            {
              type: 'building_specific_bonus',
              buildingId: 'church',
              per: 10,
              bonus: { cultureBonus: 0.02 },
              cap: 0.12,
            },
          ],
          converters: [{ sourceType: 'legitimacy', source: 'legitimacy', ratio: 0.005, target: 'stability', cap: 0.5 }],
        },
        {
          stability: 9,
          maxPop: 0.05,
          categories: { civic: 0.04 },
          cultureBonus: 0.04,
          scienceBonus: -0.03,
          converters: [
            { sourceType: 'legitimacy', source: 'legitimacy', ratio: 0.008, target: 'stability', cap: 0.5 },
            { sourceType: 'legitimacy', source: 'legitimacy', ratio: 0.0015, target: 'cultureBonus', cap: 0.15 },
          ],
        },
      ],
    },
  },
  {
    id: 'messianic_faith',
    name: '弥赛亚信仰',
    icon: 'Sun',
    color: 'text-yellow-300',
    unlockEpoch: 2,
    rarity: 'rare',
    desc: '日子越苦，人们越确信救主已在路上，于是咬牙再撑一季，再捐一回。',
    lore: '"在黑暗中行走的百姓看见了大光；住在死荫之地的人有光照耀他们。" ——《以赛亚书》',
    weightModifiers: [{ condition: { stabilityBelow: 30 }, multiplier: 2 }],
    effects: {
      levels: [
        {
          stability: 6,
          cultureBonus: 0.04,
          production: -0.03,
          triggerEffects: [
            {
              type: 'resource_threshold',
              resource: 'culture',
              threshold: 3000,
              bonus: { stability: 4, cultureBonus: 0.04 },
            },
          ],
        },
        {
          stability: 10,
          cultureBonus: 0.08,
          maxPop: 0.05,
          production: -0.03,
          triggerEffects: [
            {
              type: 'resource_threshold',
              resource: 'culture',
              threshold: 8000,
              bonus: { stability: 6, cultureBonus: 0.06 },
            },
          ],
          converters: [{ sourceType: 'population', source: 'cleric', ratio: 0.000003, target: 'stability', cap: 10 }],
        },
        {
          stability: 15,
          cultureBonus: 0.12,
          maxPop: 0.08,
          categories: { civic: 0.06 },
          production: -0.02,
          triggerEffects: [
            {
              type: 'resource_threshold',
              resource: 'culture',
              threshold: 20000,
              bonus: { stability: 8, cultureBonus: 0.08, maxPop: 0.03 },
            },
            {
              type: 'resource_drain',
              resource: 'culture',
              drainPerTick: 50,
              bonus: { stability: 5, maxPop: 0.03 },
              penaltyIfDrained: { stability: -8, cultureBonus: -0.05 },
            },
          ],
          converters: [
            { sourceType: 'population', source: 'cleric', ratio: 0.000005, target: 'stability', cap: 15 },
            { sourceType: 'buildingCount', source: 'civic', ratio: 0.001, target: 'cultureBonus', cap: 0.5 },
          ],
          onEvents: [
            {
              event: 'on_stability_crisis',
              effect: {
                action: 'addBuff',
                buffId: 'messianic_fervor',
                name: '末世狂热',
                duration: 150,
                effects: { stability: 15, cultureBonus: 0.12, production: -0.05 },
              },
              cooldownDays: 45,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'shamanism',
    name: '萨满信仰',
    icon: 'Flame',
    color: 'text-yellow-500',
    unlockEpoch: 0,
    rarity: 'common',
    desc: '鼓声一停，萨满便说出鹿群的去向，猎人从不追问他是怎么知道的。',
    lore: '"如是则明神降之，在男曰觋，在女曰巫。" ——《国语·楚语》',
    effects: {
      triggerEffects: [
        { type: 'epoch_scaling', perEpoch: { categories: { gather: -0.005 }, cultureBonus: 0.008 }, cap: 0.05 },
      ],
      levels: [
        { categories: { gather: 0.06, industry: -0.03 }, stability: 1 },
        { categories: { gather: 0.1, industry: -0.04 }, stability: 2, cultureBonus: 0.03, maxPop: 0.01 },
        { categories: { gather: 0.15, industry: -0.04 }, stability: 3, cultureBonus: 0.05, maxPop: 0.02 },
      ],
    },
  },
  {
    id: 'mysticism',
    name: '神秘主义',
    icon: 'Moon',
    color: 'text-yellow-200',
    unlockEpoch: 1,
    rarity: 'common',
    desc: '有人在沙漠里静坐三年，带回一句谁也听不懂、却人人都在传抄的话。',
    lore: '"有物混成，先天地生。寂兮寥兮，独立而不改。" ——《道德经》',
    effects: {
      triggerEffects: [
        { type: 'stratum_bonus', stratum: 'cleric', bonus: { perPopPassive: { culture: 0.001, science: 0.001 } } },
      ],
      levels: [
        { cultureBonus: 0.07, stability: 2, production: -0.02 },
        { cultureBonus: 0.12, stability: 3, scienceBonus: 0.02, production: -0.02, taxIncome: -0.01 },
        { cultureBonus: 0.18, stability: 5, scienceBonus: 0.04, maxPop: 0.02, production: -0.02, taxIncome: -0.01 },
      ],
    },
  },
  {
    id: 'jihad_doctrine',
    name: '圣战教义',
    icon: 'Flag',
    color: 'text-yellow-400',
    unlockEpoch: 2,
    rarity: 'uncommon',
    desc: '教法学家写明何时可以拔刀、何时必须收刀，信众因此敢战，也知止步。',
    lore: '"你们当为主道而抵抗进攻你们的人，你们不要过分。" ——《古兰经》',
    weightModifiers: [{ condition: { recentWar: true }, multiplier: 1.5 }],
    effects: {
      triggerEffects: [
        {
          type: 'conditional_flip',
          condition: 'isAtWar',
          flippedBonus: { militaryBonus: 0.06, stability: 4 },
          normalBonus: { cultureBonus: 0.04 },
        },
      ],
      levels: [
        { militaryBonus: 0.06, stability: 3, scienceBonus: -0.02 },
        {
          militaryBonus: 0.1,
          stability: 5,
          cultureBonus: 0.03,
          scienceBonus: -0.03,
          converters: [
            { sourceType: 'population', source: 'cleric', ratio: 0.0002, target: 'militaryBonus', cap: 0.15 },
          ],
        },
        {
          militaryBonus: 0.15,
          stability: 8,
          cultureBonus: 0.06,
          scienceBonus: -0.03,
          converters: [
            { sourceType: 'population', source: 'cleric', ratio: 0.0003, target: 'militaryBonus', cap: 0.25 },
          ],
          onEvents: [
            {
              event: 'on_battle_victory',
              effect: { action: 'addResource', resource: 'culture', amount: 60 },
              cooldownDays: 20,
            },
            {
              event: 'on_war_start',
              effect: {
                action: 'addBuff',
                buffId: 'defence_of_faith',
                name: '护教之誓',
                duration: 180,
                effects: { militaryBonus: 0.1, stability: 6 },
              },
              cooldownDays: 180,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'deism',
    name: '自然神论',
    icon: 'Clock',
    color: 'text-yellow-200',
    unlockEpoch: 5,
    rarity: 'common',
    desc: '造物主上紧发条便退了场，教堂渐空，人们改去天文台里听他的心跳。',
    lore: '"如果上帝不存在，也应该创造一个出来。" ——伏尔泰',
    effects: {
      triggerEffects: [
        { type: 'building_specific_bonus', buildingId: 'church', per: 12, bonus: { scienceBonus: 0.015 }, cap: 0.1 },
      ],
      levels: [
        { scienceBonus: 0.05, cultureBonus: 0.03, stability: -1 },
        {
          scienceBonus: 0.08,
          cultureBonus: 0.05,
          stability: -1,
          converters: [
            { sourceType: 'resource', source: 'culture', ratio: 0.000004, target: 'scienceBonus', cap: 0.12 },
          ],
        },
        {
          scienceBonus: 0.12,
          cultureBonus: 0.08,
          stability: -1,
          maxPop: 0.01,
          converters: [
            { sourceType: 'resource', source: 'culture', ratio: 0.000006, target: 'scienceBonus', cap: 0.18 },
          ],
          onEvents: [
            {
              event: 'on_tech_unlock',
              effect: { action: 'addResource', resource: 'culture', amount: 80 },
              cooldownDays: 15,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'eschatology',
    name: '末世论',
    icon: 'CloudLightning',
    color: 'text-yellow-500',
    unlockEpoch: 3,
    rarity: 'uncommon',
    desc: '既然审判将至，灾年便不再可怕，越是风雨飘摇，信众越是挺直腰背。',
    lore: '"我又看见一个新天新地，因为先前的天地已经过去了。" ——《启示录》',
    weightModifiers: [{ condition: { stabilityBelow: 40 }, multiplier: 1.8 }],
    effects: {
      triggerEffects: [
        {
          type: 'inverse_scaling',
          source: 'stability',
          threshold: 45,
          belowBonus: { stability: 0.4, cultureBonus: 0.006 },
          cap: { stability: 10, cultureBonus: 0.15 },
        },
      ],
      levels: [
        { cultureBonus: 0.06, maxPop: 0.02, scienceBonus: -0.03 },
        {
          cultureBonus: 0.1,
          maxPop: 0.03,
          militaryBonus: 0.03,
          scienceBonus: -0.04,
          onEvents: [
            {
              event: 'on_starvation',
              effect: {
                action: 'addBuff',
                buffId: 'fourth_horseman',
                name: '灰马过境',
                duration: 60,
                effects: { stability: 8, maxPop: 0.03 },
              },
              cooldownDays: 120,
            },
          ],
        },
        {
          cultureBonus: 0.16,
          maxPop: 0.05,
          militaryBonus: 0.06,
          scienceBonus: -0.04,
          onEvents: [
            {
              event: 'on_starvation',
              effect: {
                action: 'addBuff',
                buffId: 'fourth_horseman',
                name: '灰马过境',
                duration: 90,
                effects: { stability: 12, maxPop: 0.05 },
              },
              cooldownDays: 120,
            },
            { event: 'on_rebellion_start', effect: { action: 'addStability', amount: 10 }, cooldownDays: 120 },
          ],
        },
      ],
    },
  },
];
