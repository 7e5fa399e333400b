/*
 * Holds the rows of the aesthetics category as plain data, with no logic of its own. The catalogue
 * joins them with the other categories, adds the category, and normalizes them; triggers written
 * beside `levels` are carried into the levels on the way. A level mixes flat effects with up to
 * four lists: triggers, converters, rule changes and reactions to events. The catalogue's test
 * expects three levels per row, ids and names that occur once in the whole catalogue, and effect
 * keys that the common fold knows.
 */
import type { IdeologyRow } from '../records';

/**
 * Position counts only for rows not named in the catalogue's FIRST: 'renaissance' to
 * 'functionalism' without 'avant_garde' and 'folk_tradition' keep this order. Most effects are
 * fractions, while stability is in points, so 'baroque' caps them apart: 0.14 is seven times 0.02,
 * and 3 is seven and a half times 0.4. Caps are positive even for falling effects: 'avant_garde'
 * sets stability at -0.2 per epoch against a cap of 2. A new `buffId` must not be in use by
 * another ideology, though levels of one may share it. An omitted `weightModifiers` becomes an
 * empty list.
 */
export const AESTHETICS: readonly IdeologyRow[] = [
  {
    id: 'classicism',
    name: '古典主义',
    icon: 'Landmark',
    color: 'text-pink-200',
    unlockEpoch: 2,
    rarity: 'common',
    desc: '柱子的粗细有定数，悲剧的时长有定数，连市民散步都走成黄金分割。',
    lore: '"使我们变得伟大、甚至不可企及的唯一途径，乃是模仿古人。" ——温克尔曼',
    effects: {
      triggerEffects: [{ type: 'building_count_bonus', category: 'civic', per: 10, bonus: { cultureBonus: 0.05 } }],
      levels: [
        {
          cultureBonus: 0.08,
          stability: 3,
          scienceBonus: -0.02,
          onEvents: [
            {
              event: 'on_build',
              condition: { category: 'civic' },
              effect: {
                action: 'addBuff',
                buffId: 'classical_order',
                name: '古典秩序',
                duration: 90,
                effects: { cultureBonus: 0.06, stability: 3 },
              },
              cooldownDays: 15,
            },
          ],
        },
        {
          cultureBonus: 0.12,
          stability: 5,
          categories: { civic: 0.03 },
          scienceBonus: -0.03,
          production: -0.02,
          converters: [
            {
              sourceType: 'buildingCount',
              source: 'civic',
              ratio: 0.002,
              target: 'cultureBonus',
              targetType: 'bonus',
              cap: 0.45,
            },
          ],
          onEvents: [
            {
              event: 'on_build',
              condition: { category: 'civic' },
              effect: {
                action: 'addBuff',
                buffId: 'civic_virtue',
                name: '公共美德',
                duration: 90,
                effects: { cultureBonus: 0.08, stability: 4, categories: { civic: 0.05 } },
              },
              cooldownDays: 15,
            },
          ],
        },
        {
          cultureBonus: 0.18,
          stability: 8,
          categories: { civic: 0.06 },
          scienceBonus: -0.03,
          production: -0.02,
          converters: [
            {
              sourceType: 'buildingCount',
              source: 'civic',
              ratio: 0.0025,
              target: 'cultureBonus',
              targetType: 'bonus',
              cap: 0.55,
            },
          ],
          ruleMods: [{ type: 'building_cost_mod', scope: 'civic', value: -0.1 }],
          onEvents: [
            {
              event: 'on_build',
              condition: { category: 'civic' },
              effect: {
                action: 'addBuff',
                buffId: 'monumental_craft',
                name: '纪念性工程',
                duration: 120,
                effects: { cultureBonus: 0.1, stability: 5, categories: { civic: 0.06 } },
              },
              cooldownDays: 12,
            },
            { event: 'on_year_end', effect: { action: 'addStability', amount: 4 }, cooldownDays: 30 },
          ],
        },
      ],
    },
  },
  {
    id: 'romanticism',
    name: '浪漫主义',
    icon: 'CloudRain',
    color: 'text-pink-400',
    unlockEpoch: 5,
    rarity: 'common',
    desc: '诗人专挑暴风雨夜出门，国家越动荡，他们的诗集就卖得越好。',
    lore: '"诗是强烈情感的自然流露，它源于宁静中回忆起来的情感。" ——华兹华斯',
    effects: {
      triggerEffects: [
        { type: 'inverse_scaling', source: 'stability', threshold: 50, belowBonus: { cultureBonus: 0.005 }, cap: 0.15 },
      ],
      levels: [
        { cultureBonus: 0.11, stability: -2, scienceBonus: 0.01 },
        {
          cultureBonus: 0.18,
          scienceBonus: 0.02,
          stability: -2,
          maxPop: 0.01,
          triggerEffects: [{ type: 'epoch_scaling', perEpoch: { cultureBonus: 0.008 }, cap: 0.07 }],
          // Quiet times bore it.
          converters: [{ sourceType: 'stability', source: 'stability', ratio: -0.0008, target: 'cultureBonus' }],
        },
        {
          cultureBonus: 0.26,
          scienceBonus: 0.03,
          stability: -2,
          maxPop: 0.02,
          triggerEffects: [
            {
              type: 'conditional_flip',
              condition: 'epoch_above',
              threshold: 6,
              flippedBonus: { cultureBonus: 0.05 },
              normalBonus: { maxPop: 0.01 },
            },
          ],
          converters: [{ sourceType: 'stability', source: 'stability', ratio: -0.0006, target: 'cultureBonus' }],
          onEvents: [
            {
              event: 'on_stability_crisis',
              effect: {
                action: 'addBuff',
                buffId: 'sturm_und_drang',
                name: '狂飙突进',
                duration: 150,
                effects: { cultureBonus: 0.2, stability: 5 },
              },
              cooldownDays: 120,
            },
            {
              event: 'on_battle_defeat',
              effect: { action: 'addResource', resource: 'culture', amount: 100 },
              cooldownDays: 30,
            },
            {
              event: 'on_rebellion_start',
              effect: { action: 'addResource', resource: 'culture', amount: 100 },
              cooldownDays: 60,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'impressionism',
    name: '印象派',
    icon: 'Paintbrush',
    color: 'text-pink-300',
    unlockEpoch: 6,
    rarity: 'common',
    desc: '睡莲画了两百五十遍仍不肯停，邻居说他眼睛坏了，后来邻居也去买画。',
    lore: '"别人画桥、画房子、画船，我想画的是它们所在的空气。" ——莫奈',
    effects: {
      triggerEffects: [
        { type: 'building_count_bonus', category: 'civic', per: 30, bonus: { cultureBonus: 0.02 }, cap: 0.16 },
      ],
      levels: [
        { cultureBonus: 0.13, categories: { civic: 0.03 }, stability: -1, production: -0.01 },
        { cultureBonus: 0.2, categories: { civic: 0.05 }, stability: -1, production: -0.01 },
        { cultureBonus: 0.28, categories: { civic: 0.08 }, stability: -1, production: -0.02 },
      ],
    },
  },
  {
    id: 'baroque',
    name: '巴洛克',
    icon: 'Theater',
    color: 'text-pink-300',
    unlockEpoch: 3,
    rarity: 'uncommon',
    desc: '穹顶上的天使多到挤落了金粉，信徒仰头看得入迷，忘了手里的钱袋。',
    lore: '"人生是什么？一阵疯狂。人生是什么？一场幻影。" ——卡尔德隆',
    effects: {
      triggerEffects: [
        {
          type: 'building_count_bonus',
          category: 'civic',
          per: 20,
          bonus: { cultureBonus: 0.02, stability: 0.4 },
          cap: { cultureBonus: 0.14, stability: 3 },
        },
        {
          type: 'resource_drain',
          resource: 'silver',
          drainPerTick: 6,
          bonus: { cultureBonus: 0.1, stability: 2 },
          penaltyIfDrained: { cultureBonus: -0.08 },
        },
      ],
      levels: [
        { cultureBonus: 0.11, stability: 3, taxIncome: -0.02 },
        { cultureBonus: 0.18, stability: 5, categories: { civic: 0.05 }, taxIncome: -0.03 },
        { cultureBonus: 0.26, stability: 8, categories: { civic: 0.08 }, taxIncome: -0.03 },
      ],
    },
  },
  {
    id: 'avant_garde',
    name: '先锋派',
    icon: 'Triangle',
    color: 'text-pink-500',
    unlockEpoch: 7,
    rarity: 'rare',
    desc: '展厅中央只放了一把扫帚，评论家写了九页，清洁工把它拿去用了。',
    lore: '"时间和空间已于昨天死去。我们已经生活在绝对之中。" ——《未来主义宣言》',
    weightModifiers: [{ condition: { minEpoch: 7 }, multiplier: 1.5 }],
    effects: {
      triggerEffects: [
        {
          type: 'resource_drain',
          resource: 'culture',
          drainPerTick: 8,
          bonus: { scienceBonus: 0.08, production: 0.04 },
          penaltyIfDrained: { stability: -5 },
        },
      ],
      levels: [
        { cultureBonus: 0.16, scienceBonus: 0.04, stability: -4, taxIncome: -0.01 },
        {
          cultureBonus: 0.25,
          scienceBonus: 0.08,
          production: 0.04,
          stability: -5,
          taxIncome: -0.02,
          triggerEffects: [
            {
              type: 'epoch_scaling',
              perEpoch: { scienceBonus: 0.01, stability: -0.2 },
              cap: { scienceBonus: 0.1, stability: 2 },
            },
          ],
        },
        { cultureBonus: 0.36, scienceBonus: 0.12, production: 0.06, maxPop: 0.02, stability: -5, taxIncome: -0.02 },
      ],
    },
  },
  {
    id: 'folk_tradition',
    name: '民间传统',
    icon: 'Music',
    color: 'text-pink-200',
    unlockEpoch: 0,
    rarity: 'common',
    desc: '插秧有插秧的歌，打夯有打夯的调，唱错一句，全村人要笑到秋收。',
    lore: '"情动于中而形于言，言之不足，故嗟叹之。" ——《毛诗序》',
    effects: {
      triggerEffects: [{ type: 'epoch_scaling', perEpoch: { stability: 0.4 }, cap: 3 }],
      levels: [
        { cultureBonus: 0.05, stability: 2, scienceBonus: -0.01 },
        {
          cultureBonus: 0.08,
          stability: 3,
          categories: { gather: 0.03, industry: -0.02 },
          maxPop: 0.01,
          scienceBonus: -0.02,
        },
        {
          cultureBonus: 0.13,
          stability: 5,
          categories: { gather: 0.05, industry: -0.02 },
          maxPop: 0.02,
          scienceBonus: -0.02,
        },
      ],
    },
  },
  {
    id: 'renaissance',
    name: '复兴精神',
    icon: 'Palette',
    color: 'text-pink-300',
    unlockEpoch: 4,
    rarity: 'uncommon',
    desc: '银行家的客厅里坐着画家、解剖师和占星家，往往还是同一个人。',
    lore: '"你能堕入更低的野兽，也能凭灵魂的决断再生为神圣。" ——皮科',
    weightModifiers: [{ condition: { stratum: 'merchant', minPop: 30 }, multiplier: 1.4 }],
    effects: {
      triggerEffects: [
        {
          type: 'resource_threshold',
          resource: 'silver',
          threshold: 5000,
          bonus: { cultureBonus: 0.06, scienceBonus: 0.03 },
        },
      ],
      levels: [
        { cultureBonus: 0.08, scienceBonus: 0.04, militaryBonus: -0.02 },
        {
          cultureBonus: 0.13,
          scienceBonus: 0.07,
          stability: 1,
          militaryBonus: -0.03,
          converters: [
            { sourceType: 'wealthyPop', source: 'wealthyPop', ratio: 0.00001, target: 'cultureBonus', cap: 0.2 },
          ],
        },
        {
          cultureBonus: 0.19,
          scienceBonus: 0.11,
          stability: 2,
          militaryBonus: -0.03,
          converters: [
            { sourceType: 'wealthyPop', source: 'wealthyPop', ratio: 0.00002, target: 'cultureBonus', cap: 0.3 },
            { sourceType: 'wealthyPop', source: 'wealthyPop', ratio: 0.000005, target: 'scienceBonus', cap: 0.12 },
          ],
          onEvents: [
            {
              event: 'on_treasury_milestone',
              effect: {
                action: 'addBuff',
                buffId: 'patronage',
                name: '豪门赞助',
                duration: 120,
                effects: { cultureBonus: 0.12, taxIncome: -0.01 },
              },
              cooldownDays: 90,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'calligraphy',
    name: '书法之道',
    icon: 'Feather',
    color: 'text-pink-200',
    unlockEpoch: 1,
    rarity: 'common',
    desc: '奏折写得漂亮，灾情也能少挨半句骂，考官阅卷前先对着光看墨色。',
    lore: '"欲书先散怀抱，任情恣性，然后书之。" ——蔡邕《笔论》',
    effects: {
      triggerEffects: [
        { type: 'building_specific_bonus', buildingId: 'library', per: 6, bonus: { cultureBonus: 0.015 }, cap: 0.1 },
      ],
      levels: [
        { cultureBonus: 0.06, stability: 1, militaryBonus: -0.02 },
        {
          cultureBonus: 0.1,
          stability: 2,
          militaryBonus: -0.02,
          ruleMods: [{ type: 'official_bonus', value: 0.04 }],
        },
        {
          cultureBonus: 0.15,
          stability: 3,
          scienceBonus: 0.03,
          militaryBonus: -0.02,
          ruleMods: [
            { type: 'official_bonus', value: 0.08 },
            { type: 'resource_price_mod', scope: 'papyrus', value: 0.05 },
          ],
          onEvents: [
            {
              event: 'on_season_change',
              effect: { action: 'addResource', resource: 'culture', amount: 80 },
              cooldownDays: 80,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'deconstructionism',
    name: '解构主义',
    icon: 'Shuffle',
    color: 'text-pink-400',
    unlockEpoch: 8,
    rarity: 'uncommon',
    desc: '新落成的图书馆没有一面直墙，读者迷了路，馆长说这正是文本的意图。',
    lore: '"读者的诞生，必须以作者的死亡为代价。" ——罗兰·巴特',
    effects: {
      triggerEffects: [
        {
          type: 'diminishing_returns',
          threshold: 1,
          perExtra: { cultureBonus: 0.05, stability: -1 },
          cap: { cultureBonus: 0.15, stability: 3 },
        },
      ],
      levels: [
        { cultureBonus: 0.15, stability: -3, scienceBonus: 0.03 },
        {
          cultureBonus: 0.23,
          scienceBonus: 0.05,
          stability: -3,
          converters: [{ sourceType: 'techCount', source: 'tech', ratio: 0.001, target: 'cultureBonus', cap: 0.15 }],
        },
        {
          cultureBonus: 0.33,
          scienceBonus: 0.08,
          stability: -3,
          converters: [{ sourceType: 'techCount', source: 'tech', ratio: 0.002, target: 'cultureBonus', cap: 0.25 }],
          onEvents: [
            {
              event: 'on_legitimacy_change',
              effect: {
                action: 'addBuff',
                buffId: 'rereading_power',
                name: '重读权力',
                duration: 90,
                effects: { cultureBonus: 0.1, scienceBonus: 0.04 },
              },
              cooldownDays: 120,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'oral_tradition',
    name: '口传史诗',
    icon: 'Quote',
    color: 'text-pink-300',
    unlockEpoch: 0,
    rarity: 'common',
    desc: '没有一个字，却记得住十六代祖先和他们的牛，忘词的歌手要罚酒三碗。',
    lore: '"请为我叙说，缪斯啊，那位机敏的英雄，他到处漂泊。" ——《奥德赛》',
    effects: {
      triggerEffects: [
        {
          type: 'conditional_flip',
          condition: 'epoch_above',
          threshold: 4,
          flippedBonus: { scienceBonus: -0.02 },
          normalBonus: { cultureBonus: 0.04 },
        },
      ],
      levels: [
        { cultureBonus: 0.05, stability: 1, maxPop: 0.01, taxIncome: -0.01 },
        {
          cultureBonus: 0.09,
          stability: 2,
          maxPop: 0.01,
          taxIncome: -0.01,
          converters: [
            { sourceType: 'population', source: 'population', ratio: 0.00002, target: 'cultureBonus', cap: 0.1 },
          ],
        },
        {
          cultureBonus: 0.14,
          stability: 3,
          maxPop: 0.02,
          taxIncome: -0.01,
          converters: [
            { sourceType: 'population', source: 'population', ratio: 0.00004, target: 'cultureBonus', cap: 0.15 },
          ],
          onEvents: [
            { event: 'on_war_victory', effect: { action: 'addIdeologyScore', amount: 15 }, cooldownDays: 180 },
            {
              event: 'on_pop_milestone',
              effect: { action: 'addResource', resource: 'culture', amount: 60 },
              cooldownDays: 60,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'functionalism',
    name: '功能主义',
    icon: 'Box',
    color: 'text-pink-200',
    unlockEpoch: 7,
    rarity: 'uncommon',
    desc: '雕花被铲得干干净净，省下的石膏又盖了一栋楼，椅子终于可以坐了。',
    lore: '"生命可从其表现中辨认，形式永远追随功能。" ——路易斯·沙利文',
    effects: {
      triggerEffects: [
        { type: 'building_count_bonus', category: 'civic', per: 40, bonus: { maxPop: 0.004 }, cap: 0.03 },
      ],
      levels: [
        {
          categories: { civic: 0.05, industry: 0.03 },
          production: 0.02,
          cultureBonus: -0.02,
          ruleMods: [{ type: 'building_cost_mod', value: -0.03 }],
        },
        {
          categories: { civic: 0.08, industry: 0.05 },
          production: 0.04,
          maxPop: 0.02,
          cultureBonus: -0.02,
          ruleMods: [{ type: 'building_cost_mod', value: -0.06 }],
        },
        {
          categories: { civic: 0.12, industry: 0.08 },
          production: 0.06,
          maxPop: 0.04,
          cultureBonus: -0.02,
          ruleMods: [{ type: 'building_cost_mod', value: -0.1 }],
          onEvents: [
            {
              event: 'on_upgrade',
              effect: {
                action: 'addBuff',
                buffId: 'less_is_more',
                name: '少即是多',
                duration: 60,
                effects: { production: 0.05, categories: { civic: 0.05 } },
              },
              cooldownDays: 60,
            },
          ],
        },
      ],
    },
  },
];
