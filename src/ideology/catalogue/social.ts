/*
 * Declares one constant array of ideology rows as plain data; nothing here computes or applies an
 * effect. Each row pairs display fields and an unlock epoch with an effects object, which holds a
 * triggerEffects list beside a three-entry levels array. Entries inside levels can carry their own
 * triggers, converters, rule modifiers and event reactions, so an ideology's behaviour is spread
 * over both places. Rows refer to each other, and to strata, resources and stats, by plain string
 * keys. The import is type-only, so it is erased on compile and adds no runtime dependency on the
 * records module.
 */
import type { IdeologyRow } from '../records';

/**
 * Conflicts are matched by id text, so renaming caste_system, egalitarianism, collectivism or
 * individualism means editing the conflictsWith lists too. A later level restates what it keeps:
 * the egalitarianism population converter appears at level two with ratio 0.000002 and cap 0.05,
 * then again at level three with 0.000003 and 0.08. Ratio times source meets those caps near
 * 25,000 and 26,667, so tune the pair together. Caps are positive magnitudes even beside negative
 * steps: stability -2 per extra reaches 6 after three. A cap may be one number or one per stat.
 * The readonly modifier binds at compile time only; nothing is frozen.
 */
export const SOCIAL: readonly IdeologyRow[] = [
  {
    id: 'caste_system',
    name: '种姓制度',
    icon: 'Layers',
    color: 'text-purple-400',
    unlockEpoch: 0,
    rarity: 'common',
    desc: '陶匠的儿子生来就会做陶罐，也生来就不许碰书，村里因此格外安静。',
    lore: '"婆罗门是他的嘴，两臂成为刹帝利，两腿是吠舍。" ——《原人歌》',
    effects: {
      triggerEffects: [
        { type: 'stratum_bonus', stratum: 'peasant', bonus: { perPopPassive: { food: 0.01 } } },
        {
          type: 'mutual_exclusion',
          conflictsWith: ['egalitarianism'],
          penalty: { stability: -8, production: -0.04 },
          bonusIfPure: { stability: 1 },
        },
      ],
      levels: [
        { stability: 3, production: 0.03, cultureBonus: -0.02, scienceBonus: -0.02 },
        {
          stability: 5,
          production: 0.05,
          categories: { gather: 0.04 },
          maxPop: -0.01,
          cultureBonus: -0.03,
          scienceBonus: -0.03,
        },
        {
          stability: 8,
          production: 0.08,
          categories: { gather: 0.06 },
          maxPop: -0.01,
          cultureBonus: -0.03,
          scienceBonus: -0.03,
        },
      ],
    },
  },
  {
    id: 'egalitarianism',
    name: '平等主义',
    icon: 'Equal',
    color: 'text-purple-300',
    unlockEpoch: 4,
    rarity: 'common',
    desc: '伯爵和马夫同坐一条长凳，起初两人都不自在，后来聊起了同一匹马。',
    lore: '"法分贵贱贫富，非善法也。我行法，当等贵贱，均贫富。" ——钟相',
    effects: {
      triggerEffects: [
        {
          type: 'mutual_exclusion',
          conflictsWith: ['caste_system'],
          penalty: { stability: -8, cultureBonus: -0.04 },
          bonusIfPure: { maxPop: 0.01 },
        },
        { type: 'diminishing_returns', threshold: 2, perExtra: { stability: -2 }, cap: 6 },
      ],
      levels: [
        { stability: 4, maxPop: 0.02, taxIncome: -0.01 },
        {
          stability: 6,
          maxPop: 0.04,
          cultureBonus: 0.03,
          production: -0.01,
          taxIncome: -0.02,
          triggerEffects: [
            { type: 'resource_threshold', resource: 'culture', threshold: 4000, bonus: { stability: 3, maxPop: 0.02 } },
          ],
          converters: [
            { sourceType: 'population', source: 'population', ratio: 0.000002, target: 'maxPop', cap: 0.05 },
          ],
        },
        {
          stability: 9,
          maxPop: 0.06,
          cultureBonus: 0.05,
          scienceBonus: 0.03,
          production: -0.01,
          taxIncome: -0.02,
          triggerEffects: [
            {
              type: 'conditional_flip',
              condition: 'stability_below',
              threshold: 40,
              flippedBonus: { stability: 6 },
              normalBonus: { cultureBonus: 0.03 },
            },
          ],
          converters: [
            { sourceType: 'population', source: 'population', ratio: 0.000003, target: 'maxPop', cap: 0.08 },
          ],
          onEvents: [
            { event: 'on_stability_crisis', effect: { action: 'addStability', amount: 10 }, cooldownDays: 150 },
            {
              event: 'on_pop_milestone',
              effect: { action: 'addResource', resource: 'food', amount: 100 },
              cooldownDays: 30,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'elitism',
    name: '精英主义',
    icon: 'Gem',
    color: 'text-purple-200',
    unlockEpoch: 2,
    rarity: 'common',
    desc: '图书馆只有三把椅子，坐在上面的人一致认为，这座城市阅读氛围极佳。',
    lore: '"一个人如果最优秀，在我看来就抵得上一万人。" ——赫拉克利特',
    effects: {
      triggerEffects: [
        { type: 'stratum_bonus', stratum: 'landowner', bonus: { perPopPassive: { science: 0.001, culture: 0.001 } } },
      ],
      levels: [
        { scienceBonus: 0.06, taxIncome: 0.01, maxPop: -0.01, stability: -1 },
        {
          scienceBonus: 0.09,
          taxIncome: 0.03,
          categories: { industry: 0.02 },
          maxPop: -0.01,
          stability: -2,
          triggerEffects: [
            {
              type: 'resource_drain',
              resource: 'silver',
              drainPerTick: 5,
              bonus: { scienceBonus: 0.05 },
              penaltyIfDrained: { stability: -3 },
            },
          ],
          converters: [
            { sourceType: 'wealthyPop', source: 'wealthyPop', ratio: 0.00001, target: 'scienceBonus', cap: 0.12 },
          ],
        },
        {
          scienceBonus: 0.14,
          taxIncome: 0.05,
          categories: { industry: 0.04 },
          maxPop: -0.02,
          stability: -2,
          converters: [
            { sourceType: 'wealthyPop', source: 'wealthyPop', ratio: 0.000015, target: 'scienceBonus', cap: 0.18 },
            { sourceType: 'wealthyPop', source: 'wealthyPop', ratio: 0.000004, target: 'taxIncome', cap: 0.1 },
          ],
        },
      ],
    },
  },
  {
    id: 'civic_society',
    name: '公民社会',
    icon: 'MessageCircle',
    color: 'text-purple-300',
    unlockEpoch: 5,
    rarity: 'common',
    desc: '修桥有修桥会，养鸽有养鸽会，人们忙着开会，便没有空去筑街垒。',
    lore: '"美国人不论年龄多大，处于什么地位，无不时时在组织社团。" ——托克维尔',
    effects: {
      triggerEffects: [
        { type: 'stratum_bonus', stratum: 'merchant', bonus: { perPopPassive: { culture: 0.0015 } } },
        {
          type: 'resource_drain',
          resource: 'silver',
          drainPerTick: 4,
          bonus: { stability: 2 },
          penaltyIfDrained: { stability: -2 },
        },
      ],
      levels: [
        {
          stability: 3,
          categories: { civic: 0.03 },
          militaryBonus: -0.03,
          approval: { artisan: 1, merchant: 1, worker: 1 },
        },
        {
          stability: 5,
          categories: { civic: 0.05 },
          cultureBonus: 0.04,
          militaryBonus: -0.04,
          production: -0.01,
          approval: { artisan: 2, merchant: 2, worker: 2 },
          organizationGrowthMod: -0.05,
        },
        {
          stability: 7,
          categories: { civic: 0.08 },
          cultureBonus: 0.06,
          scienceBonus: 0.03,
          maxPop: 0.02,
          militaryBonus: -0.04,
          production: -0.01,
          approval: { artisan: 4, merchant: 4, worker: 4 },
          organizationGrowthMod: -0.1,
        },
      ],
    },
  },
  {
    id: 'collectivism',
    name: '集体主义',
    icon: 'Users',
    color: 'text-purple-400',
    unlockEpoch: 3,
    rarity: 'common',
    desc: '全村共用一口井、一头牛和一个意见，渠修得很直，只是没人提议拐弯。',
    lore: '"对蜂群无益的东西，对蜜蜂也无益。" ——马可·奥勒留',
    effects: {
      triggerEffects: [
        { type: 'pop_ratio_bonus', stratum: 'worker', ratio: 0.000008, target: 'production' },
        {
          type: 'mutual_exclusion',
          conflictsWith: ['individualism'],
          penalty: { stability: -6, production: -0.04 },
          bonusIfPure: { production: 0.02 },
        },
      ],
      levels: [
        { stability: 3, production: 0.03, scienceBonus: -0.02 },
        { stability: 5, production: 0.05, maxPop: 0.02, militaryBonus: 0.02, scienceBonus: -0.04 },
        { stability: 7, production: 0.08, maxPop: 0.03, militaryBonus: 0.04, scienceBonus: -0.05 },
      ],
    },
  },
  {
    id: 'individualism',
    name: '个人主义',
    icon: 'UserCircle',
    color: 'text-purple-200',
    unlockEpoch: 4,
    rarity: 'uncommon',
    desc: '他在湖边盖了间木屋，宣布与世界两清，周末照例回家让母亲洗衣服。',
    lore: '"谁要做一个真正的人，就必须做一个不肯随俗的人。" ——爱默生',
    effects: {
      triggerEffects: [
        { type: 'stratum_bonus', stratum: 'merchant', bonus: { perPopPassive: { silver: 0.002 } } },
        {
          type: 'diminishing_returns',
          threshold: 1,
          perExtra: { stability: -2, taxIncome: -0.01 },
          cap: { stability: 6, taxIncome: 0.03 },
        },
      ],
      levels: [
        { scienceBonus: 0.06, taxIncome: 0.03, stability: -1, militaryBonus: -0.02 },
        {
          scienceBonus: 0.1,
          taxIncome: 0.04,
          cultureBonus: 0.04,
          stability: -2,
          militaryBonus: -0.03,
          triggerEffects: [
            {
              type: 'mutual_exclusion',
              conflictsWith: ['collectivism'],
              penalty: { stability: -6, scienceBonus: -0.04 },
              bonusIfPure: { scienceBonus: 0.03 },
            },
          ],
        },
        {
          scienceBonus: 0.14,
          taxIncome: 0.06,
          cultureBonus: 0.07,
          production: 0.03,
          stability: -2,
          militaryBonus: -0.04,
          triggerEffects: [
            {
              type: 'resource_drain',
              resource: 'silver',
              drainPerTick: 6,
              bonus: { cultureBonus: 0.06, production: 0.03 },
              penaltyIfDrained: { stability: -4 },
            },
          ],
        },
      ],
    },
  },
  {
    id: 'meritocracy',
    name: '贤能主义',
    icon: 'Award',
    color: 'text-purple-300',
    unlockEpoch: 2,
    rarity: 'common',
    desc: '尚书的侄子落了榜，豆腐坊的女儿当了县令，上任先重修豆腐坊的门槛。',
    lore: '"官无常贵，而民无终贱，有能则举之，无能则下之。" ——《墨子·尚贤》',
    effects: {
      triggerEffects: [{ type: 'stratum_bonus', stratum: 'official', bonus: { perPopPassive: { science: 0.001 } } }],
      levels: [
        { scienceBonus: 0.04, stability: 2, categories: { civic: 0.03 }, cultureBonus: -0.01 },
        {
          scienceBonus: 0.06,
          stability: 3,
          categories: { civic: 0.05 },
          production: 0.01,
          cultureBonus: -0.02,
          converters: [
            { sourceType: 'officialCount', source: 'officials', ratio: 0.01, target: 'scienceBonus', cap: 0.12 },
          ],
          ruleMods: [{ type: 'official_bonus', scope: 'all', value: 0.08 }],
        },
        {
          scienceBonus: 0.09,
          stability: 4,
          categories: { civic: 0.08 },
          production: 0.02,
          cultureBonus: -0.02,
          triggerEffects: [
            {
              type: 'conditional_flip',
              condition: 'stability_below',
              threshold: 45,
              flippedBonus: { stability: 3, scienceBonus: -0.02 },
              normalBonus: { production: 0.02 },
            },
          ],
          converters: [
            { sourceType: 'officialCount', source: 'officials', ratio: 0.015, target: 'scienceBonus', cap: 0.18 },
          ],
          ruleMods: [{ type: 'official_bonus', scope: 'all', value: 0.15 }],
          onEvents: [
            {
              event: 'on_stability_crisis',
              effect: {
                action: 'addBuff',
                buffId: 'able_hands',
                name: '破格用人',
                duration: 150,
                effects: { stability: 8, categories: { civic: 0.05 } },
              },
              cooldownDays: 180,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'labor_movement',
    name: '劳工运动',
    icon: 'Hand',
    color: 'text-purple-400',
    unlockEpoch: 6,
    rarity: 'common',
    desc: '汽笛响过，机器没有动，工头这才发现自己从来不知道开关在哪里。',
    lore: '"八小时劳动，八小时休息，八小时归我们自己。" ——《八小时之歌》',
    weightModifiers: [{ condition: { stratum: 'worker', minPop: 500 }, multiplier: 1.5 }],
    effects: {
      triggerEffects: [
        {
          type: 'approval_threshold_bonus',
          stratum: 'worker',
          threshold: 45,
          invert: true,
          bonus: { stability: -4, production: -0.03 },
        },
      ],
      levels: [
        {
          production: 0.04,
          stability: 1,
          taxIncome: -0.01,
          approval: { worker: 4, miner: 2 },
          ruleMods: [{ type: 'wages_mod', scope: 'worker', value: 0.04 }],
        },
        {
          production: 0.06,
          stability: 2,
          maxPop: 0.01,
          taxIncome: -0.02,
          approval: { worker: 6, miner: 4 },
          converters: [
            { sourceType: 'population', source: 'worker', ratio: 0.000006, target: 'production', cap: 0.25 },
          ],
          ruleMods: [{ type: 'wages_mod', scope: 'worker', value: 0.08 }],
        },
        {
          production: 0.1,
          stability: 4,
          maxPop: 0.02,
          taxIncome: -0.02,
          approval: { worker: 9, miner: 6, capitalist: -4 },
          converters: [
            { sourceType: 'population', source: 'worker', ratio: 0.000012, target: 'production', cap: 0.45 },
          ],
          ruleMods: [{ type: 'wages_mod', scope: 'worker', value: 0.12 }],
          onEvents: [
            {
              event: 'on_living_standard_change',
              condition: { stratumKey: 'worker', direction: 'up' },
              effect: {
                action: 'addBuff',
                buffId: 'bread_and_roses',
                name: '面包与玫瑰',
                duration: 150,
                effects: { production: 0.06, cultureBonus: 0.05, stability: 4 },
              },
              cooldownDays: 180,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'survival_doctrine',
    name: '生存竞争论',
    icon: 'Dna',
    color: 'text-purple-400',
    unlockEpoch: 6,
    rarity: 'uncommon',
    desc: '他从雀鸟的喙里读出自己该当厂长，至于落败的人，书里恰好没有提到。',
    lore: '"物竞者，物争自存也；天择者，存其宜种也。" ——严复《原强》',
    effects: {
      triggerEffects: [
        {
          type: 'approval_threshold_bonus',
          stratum: 'unemployed',
          threshold: 40,
          invert: true,
          bonus: { production: 0.04, stability: -3 },
        },
      ],
      levels: [
        { production: 0.06, militaryBonus: 0.05, stability: -3 },
        {
          production: 0.09,
          militaryBonus: 0.08,
          scienceBonus: 0.04,
          stability: -4,
          converters: [{ sourceType: 'warCount', source: 'wars', ratio: 0.04, target: 'production', cap: 0.1 }],
        },
        {
          production: 0.14,
          militaryBonus: 0.13,
          scienceBonus: 0.07,
          stability: -5,
          converters: [
            { sourceType: 'warCount', source: 'wars', ratio: 0.05, target: 'production', cap: 0.15 },
            { sourceType: 'unemployment', source: 'unemployed', ratio: 0.0001, target: 'militaryBonus', cap: 0.1 },
          ],
          onEvents: [
            {
              event: 'on_starvation',
              effect: { action: 'addResource', resource: 'silver', amount: 500 },
              cooldownDays: 60,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'cypherpunk',
    name: '密码朋克',
    icon: 'Lock',
    color: 'text-purple-300',
    unlockEpoch: 9,
    rarity: 'rare',
    desc: '她给冰箱也设了两道密钥，税务局发来的信，被退回时附着一行代码。',
    lore: '"在电子时代，隐私是开放社会的必要条件。" ——《密码朋克宣言》',
    effects: {
      triggerEffects: [
        {
          type: 'building_count_bonus',
          category: 'industry',
          per: 60,
          bonus: { scienceBonus: 0.012, taxIncome: -0.001 },
          cap: 0.12,
        },
      ],
      levels: [
        { scienceBonus: 0.13, cultureBonus: 0.06, taxIncome: -0.03, stability: -2 },
        {
          scienceBonus: 0.21,
          cultureBonus: 0.1,
          production: 0.03,
          taxIncome: -0.04,
          stability: -3,
          ruleMods: [{ type: 'corruption_mod', value: -0.12 }],
        },
        {
          scienceBonus: 0.3,
          cultureBonus: 0.16,
          production: 0.06,
          taxIncome: -0.05,
          stability: -3,
          converters: [
            { sourceType: 'wealthyPop', source: 'wealthyPop', ratio: 0.000008, target: 'scienceBonus', cap: 0.2 },
          ],
          ruleMods: [
            { type: 'corruption_mod', value: -0.25 },
            { type: 'trade_route_mod', value: 0.15 },
          ],
          onEvents: [
            {
              event: 'on_class_approval_low',
              effect: {
                action: 'addBuff',
                buffId: 'anonymous_forum',
                name: '匿名论坛',
                duration: 120,
                effects: { cultureBonus: 0.12, organizationGrowthMod: 0.1 },
              },
              cooldownDays: 150,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'apartheid',
    name: '种族隔离',
    icon: 'Fence',
    color: 'text-purple-500',
    unlockEpoch: 6,
    rarity: 'common',
    desc: '长椅钉上木牌，海滩拉起绳索，账面省下的工钱，迟早连本带利讨回来。',
    lore: '"我怀有一个理想：建立民主自由的社会，人人和睦相处。" ——曼德拉',
    effects: {
      triggerEffects: [
        {
          type: 'inverse_scaling',
          source: 'stability',
          threshold: 60,
          belowBonus: { stability: -0.2, production: -0.002 },
          cap: { stability: 8, production: 0.06 },
        },
      ],
      levels: [
        {
          production: 0.06,
          taxIncome: 0.03,
          cultureBonus: -0.06,
          stability: -1,
          approval: { worker: -3, miner: -3 },
          ruleMods: [{ type: 'wages_mod', scope: 'miner', value: -0.08 }],
        },
        {
          production: 0.09,
          taxIncome: 0.05,
          cultureBonus: -0.08,
          stability: -2,
          approval: { worker: -4, miner: -5 },
          ruleMods: [{ type: 'wages_mod', scope: 'miner', value: -0.14 }],
        },
        {
          production: 0.13,
          taxIncome: 0.08,
          cultureBonus: -0.08,
          stability: -3,
          approval: { worker: -5, miner: -6 },
          ruleMods: [
            { type: 'wages_mod', scope: 'miner', value: -0.2 },
            { type: 'diplomatic_influence', value: -3 },
          ],
          onEvents: [
            { event: 'on_relation_hostile', effect: { action: 'addStability', amount: -4 }, cooldownDays: 60 },
          ],
        },
      ],
    },
  },
  {
    id: 'environmentalism',
    name: '环保主义',
    icon: 'Sprout',
    color: 'text-purple-200',
    unlockEpoch: 8,
    rarity: 'common',
    desc: '河里重新有了鱼，钓鱼的人把它放回去，还向它道了歉，鱼没有表态。',
    lore: '"数罟不入洿池，鱼鳖不可胜食也；斧斤以时入山林，材木不可胜用也。" ——《孟子》',
    effects: {
      triggerEffects: [
        {
          type: 'building_count_bonus',
          category: 'gather',
          per: 40,
          bonus: { maxPop: 0.004, stability: 0.3 },
          cap: { maxPop: 0.03, stability: 3 },
        },
      ],
      levels: [
        { stability: 4, maxPop: 0.03, categories: { gather: 0.05, industry: -0.05 } },
        {
          stability: 6,
          maxPop: 0.05,
          cultureBonus: 0.04,
          categories: { gather: 0.08, industry: -0.06 },
          ruleMods: [{ type: 'building_input_mod', scope: 'industry', value: -0.06 }],
        },
        {
          stability: 8,
          maxPop: 0.07,
          cultureBonus: 0.06,
          categories: { gather: 0.12, industry: -0.06 },
          ruleMods: [
            { type: 'building_input_mod', scope: 'industry', value: -0.12 },
            { type: 'resource_price_mod', scope: 'coal', value: 0.1 },
          ],
          onEvents: [
            {
              event: 'on_year_end',
              effect: {
                action: 'addBuff',
                buffId: 'closed_season',
                name: '封山休渔',
                duration: 90,
                effects: { stability: 4, categories: { gather: -0.04 }, maxPop: 0.03 },
              },
              cooldownDays: 300,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'pluralism',
    name: '和而不同',
    icon: 'HeartHandshake',
    color: 'text-purple-200',
    unlockEpoch: 7,
    rarity: 'uncommon',
    desc: '一条街上五种节日、七种面条，唯一的公敌，是那家给什么都加糖的店。',
    lore: '"声一无听，物一无文，味一无果，物一不讲。" ——《国语·郑语》',
    effects: {
      triggerEffects: [
        {
          type: 'coalition_diversity_bonus',
          perStratum: { cultureBonus: 0.02, scienceBonus: 0.01 },
          cap: { cultureBonus: 0.14, scienceBonus: 0.07 },
        },
      ],
      levels: [
        { cultureBonus: 0.08, stability: 3, maxPop: 0.01, militaryBonus: -0.02 },
        {
          cultureBonus: 0.13,
          scienceBonus: 0.03,
          stability: 4,
          maxPop: 0.02,
          militaryBonus: -0.03,
          converters: [{ sourceType: 'friendlyCount', source: 'friends', ratio: 0.003, target: 'maxPop', cap: 0.05 }],
        },
        {
          cultureBonus: 0.18,
          scienceBonus: 0.05,
          stability: 6,
          maxPop: 0.04,
          militaryBonus: -0.03,
          converters: [{ sourceType: 'friendlyCount', source: 'friends', ratio: 0.005, target: 'maxPop', cap: 0.08 }],
          ruleMods: [{ type: 'diplomatic_influence', value: 2 }],
          onEvents: [
            {
              event: 'on_treaty_sign',
              effect: { action: 'addResource', resource: 'culture', amount: 100 },
              cooldownDays: 45,
            },
          ],
        },
      ],
    },
  },
];
