/*
 * Holds the rows of the economy category, data that the catalogue joins, orders and normalizes as
 * it loads. Triggers that hold for the whole ideology stand beside `levels`; those that change
 * from level to level stand inside them, as in 'mercantilism', whose harbor bonus goes from one
 * per 30 to one per 15. Many rows refer to things defined elsewhere: other ideologies in
 * `conflictsWith`, resources, strata and unit categories in rule scopes. The catalogue's test
 * checks these names, so renaming one there means changing it here too.
 */
import type { IdeologyRow } from '../records';

/**
 * 'laissez_faire' and 'communism' name each other as conflicts, each with its own penalty, so a
 * change to that rivalry touches both rows. Ratios are tiny because their sources are large: at
 * 0.000001 per silver, 'finance_capitalism' needs 250000 silver to multiply up to its cap of 0.25.
 * 'planned_economy' uses the two-sided threshold, and food between 2000 and 20000 has no bonus of
 * its own there. Only `on_epoch_advance` reactions go without `cooldownDays`. From
 * 'maritime_trade' on, rows are not in FIRST, so their order here is the order in which they
 * follow.
 */
export const ECONOMY: readonly IdeologyRow[] = [
  {
    id: 'mercantilism',
    name: '重商主义',
    icon: 'Ship',
    color: 'text-green-300',
    unlockEpoch: 3,
    rarity: 'common',
    desc: '货物尽管出海，银子只许回家，港务官每晚枕着海关账簿才睡得着。',
    lore: '"每年卖给外国人的货物，必须比我们消费他们的更多。" ——托马斯·孟',
    weightModifiers: [{ condition: { stratum: 'merchant', minPop: 10 }, multiplier: 1.3 }],
    effects: {
      levels: [
        {
          taxIncome: 0.03,
          categories: { gather: -0.03 },
          triggerEffects: [
            { type: 'resource_threshold', resource: 'silver', threshold: 2000, bonus: { taxIncome: 0.01 } },
            { type: 'chain_count_bonus', countType: 'complete', perCount: { taxIncome: 0.008 }, cap: 0.12 },
            { type: 'building_specific_bonus', buildingId: 'harbor', per: 30, bonus: { taxIncome: 0.009 }, cap: 0.15 },
          ],
        },
        {
          taxIncome: 0.05,
          categories: { industry: 0.04, gather: -0.04 },
          triggerEffects: [
            { type: 'chain_count_bonus', countType: 'complete', perCount: { taxIncome: 0.01 }, cap: 0.15 },
            {
              type: 'building_specific_bonus',
              buildingId: 'harbor',
              per: 20,
              bonus: { taxIncome: 0.011, categories: { industry: 0.008 } },
              cap: 0.2,
            },
          ],
          converters: [
            { sourceType: 'tradeVolume', source: 'trade', ratio: 0.0001, target: 'taxIncome', cap: 0.25 },
            { sourceType: 'avgApproval', source: 'avgApproval', ratio: 0.003, target: 'taxIncome', cap: 0.12 },
            { sourceType: 'wealthyPop', source: 'wealthyPop', ratio: 0.000004, target: 'taxIncome', cap: 0.12 },
          ],
          ruleMods: [{ type: 'trade_route_mod', value: 0.15 }],
        },
        {
          taxIncome: 0.08,
          categories: { industry: 0.06, gather: -0.05 },
          stability: 3,
          triggerEffects: [
            { type: 'chain_count_bonus', countType: 'complete', perCount: { taxIncome: 0.012 }, cap: 0.18 },
            {
              type: 'building_specific_bonus',
              buildingId: 'harbor',
              per: 15,
              bonus: { taxIncome: 0.012, production: 0.01, stability: 0.5 },
              cap: 0.28,
            },
            {
              type: 'mutual_exclusion',
              conflictsWith: ['laissez_faire'],
              penalty: { taxIncome: -0.05, stability: -5 },
              bonusIfPure: { taxIncome: 0.03, production: 0.03 },
            },
          ],
          converters: [
            { sourceType: 'tradeVolume', source: 'trade', ratio: 0.00015, target: 'taxIncome', cap: 0.35 },
            { sourceType: 'resource', source: 'silver', ratio: 0.00001, target: 'production', cap: 0.3 },
            { sourceType: 'avgApproval', source: 'avgApproval', ratio: 0.005, target: 'taxIncome', cap: 0.18 },
          ],
          ruleMods: [{ type: 'trade_route_mod', value: 0.25 }],
          onEvents: [
            {
              event: 'on_trade_complete',
              effect: {
                action: 'addBuff',
                buffId: 'customs_drive',
                name: '关税整编',
                duration: 90,
                effects: { taxIncome: 0.06, stability: 5 },
              },
              cooldownDays: 20,
            },
            { event: 'on_treasury_milestone', effect: { action: 'addStability', amount: 8 }, cooldownDays: 45 },
          ],
        },
      ],
    },
  },
  {
    id: 'laissez_faire',
    name: '自由放任',
    icon: 'Wind',
    color: 'text-green-200',
    unlockEpoch: 5,
    rarity: 'common',
    desc: '大臣问商人需要国家做些什么，商人答：请您往旁边站，别挡着阳光。',
    lore: '"我们期望的晚餐，不是出自屠夫或面包师的恩惠，而是出自他们的自利。" ——亚当·斯密',
    effects: {
      triggerEffects: [
        { type: 'chain_count_bonus', countType: 'complete', perCount: { production: 0.004 }, cap: 0.05 },
        {
          type: 'mutual_exclusion',
          conflictsWith: ['communism'],
          penalty: { production: -0.06, stability: -6 },
          bonusIfPure: { production: 0.02 },
        },
      ],
      levels: [
        { categories: { industry: 0.05 }, taxIncome: 0.02, stability: -3 },
        {
          categories: { industry: 0.08 },
          taxIncome: 0.04,
          production: 0.03,
          stability: -4,
          triggerEffects: [
            {
              type: 'inverse_scaling',
              source: 'stability',
              threshold: 50,
              aboveBonus: { production: 0.001 },
              belowBonus: { production: -0.002 },
              cap: 0.05,
            },
          ],
          converters: [
            { sourceType: 'buildingCount', source: 'industry', ratio: 0.0003, target: 'taxIncome', cap: 0.12 },
            { sourceType: 'chainCount', source: 'chain', ratio: 0.004, target: 'production', cap: 0.1 },
          ],
        },
        {
          categories: { industry: 0.12 },
          taxIncome: 0.06,
          production: 0.05,
          stability: -4,
          triggerEffects: [
            {
              type: 'conditional_flip',
              condition: 'stability_above',
              threshold: 60,
              flippedBonus: { taxIncome: 0.03 },
            },
          ],
          converters: [
            { sourceType: 'buildingCount', source: 'industry', ratio: 0.0004, target: 'taxIncome', cap: 0.18 },
            { sourceType: 'chainCount', source: 'chain', ratio: 0.006, target: 'production', cap: 0.16 },
            { sourceType: 'wealthyPop', source: 'wealthyPop', ratio: 0.000005, target: 'taxIncome', cap: 0.12 },
          ],
          // Prices left alone find back to their level.
          ruleMods: [{ type: 'price_volatility_mod', value: -0.12 }],
          onEvents: [
            {
              event: 'on_chain_complete',
              effect: { action: 'addResource', resource: 'silver', amount: 500 },
              cooldownDays: 30,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'physiocracy',
    name: '重农主义',
    icon: 'Wheat',
    color: 'text-green-400',
    unlockEpoch: 3,
    rarity: 'common',
    desc: '御医出身的学者说，财富像血液，从田里流出来，工坊只负责把它染色。',
    lore: '"土地是财富的唯一源泉，只有农业能够增加财富。" ——魁奈',
    effects: {
      triggerEffects: [
        { type: 'stratum_bonus', stratum: 'peasant', bonus: { perPopPassive: { food: 0.02 } } },
        { type: 'building_specific_bonus', buildingId: 'farm', per: 25, bonus: { maxPop: 0.004 }, cap: 0.03 },
      ],
      levels: [
        { categories: { gather: 0.06, industry: -0.03 }, maxPop: 0.01 },
        {
          categories: { gather: 0.1, industry: -0.04 },
          maxPop: 0.02,
          stability: 2,
          scienceBonus: -0.02,
          triggerEffects: [
            { type: 'building_count_bonus', category: 'gather', per: 25, bonus: { taxIncome: 0.005 }, cap: 0.05 },
          ],
          converters: [
            { sourceType: 'population', source: 'peasant', ratio: 0.00001, target: 'production', cap: 0.08 },
          ],
        },
        {
          categories: { gather: 0.15, industry: -0.05 },
          maxPop: 0.03,
          stability: 3,
          taxIncome: 0.02,
          scienceBonus: -0.02,
          triggerEffects: [
            {
              type: 'conditional_flip',
              condition: 'stability_above',
              threshold: 65,
              flippedBonus: { categories: { gather: 0.05 } },
            },
          ],
          converters: [
            { sourceType: 'population', source: 'peasant', ratio: 0.00002, target: 'production', cap: 0.12 },
            { sourceType: 'buildingCount', source: 'gather', ratio: 0.0003, target: 'taxIncome', cap: 0.12 },
          ],
          onEvents: [
            {
              event: 'on_epoch_advance',
              effect: {
                action: 'addBuff',
                buffId: 'bumper_years',
                name: '连年丰收',
                duration: 360,
                effects: { categories: { gather: 0.1 }, maxPop: 0.03 },
              },
            },
          ],
        },
      ],
    },
  },
  {
    id: 'state_capitalism',
    name: '国家资本主义',
    icon: 'Building2',
    color: 'text-green-300',
    unlockEpoch: 6,
    rarity: 'common',
    desc: '董事长由部长兼任，年终分红直接记入国库，亏损则另立一个科目。',
    lore: '"盐铁之利，所以佐百姓之急，足军旅之费。" ——《盐铁论》',
    effects: {
      triggerEffects: [
        { type: 'building_count_bonus', category: 'industry', per: 30, bonus: { taxIncome: 0.005 }, cap: 0.04 },
      ],
      levels: [
        { categories: { industry: 0.06 }, production: 0.02, cultureBonus: -0.03 },
        {
          categories: { industry: 0.1 },
          production: 0.03,
          taxIncome: 0.02,
          cultureBonus: -0.04,
          stability: -1,
          triggerEffects: [
            {
              type: 'resource_drain',
              resource: 'silver',
              drainPerTick: 10,
              bonus: { categories: { industry: 0.08 } },
              penaltyIfDrained: { categories: { industry: -0.04 } },
            },
          ],
          converters: [
            { sourceType: 'buildingCount', source: 'industry', ratio: 0.0002, target: 'production', cap: 0.1 },
          ],
        },
        {
          categories: { industry: 0.15 },
          production: 0.05,
          taxIncome: 0.03,
          cultureBonus: -0.04,
          stability: -1,
          converters: [
            { sourceType: 'buildingCount', source: 'industry', ratio: 0.0003, target: 'production', cap: 0.16 },
          ],
          ruleMods: [{ type: 'building_cost_mod', scope: 'industry', value: -0.08 }],
          onEvents: [
            {
              event: 'on_stability_crisis',
              effect: { action: 'addResource', resource: 'silver', amount: 600 },
              cooldownDays: 180,
            },
            {
              event: 'on_epoch_advance',
              effect: {
                action: 'addBuff',
                buffId: 'key_projects',
                name: '重点工程',
                duration: 360,
                effects: { categories: { industry: 0.12 } },
              },
            },
          ],
        },
      ],
    },
  },
  {
    id: 'communism',
    name: '共产主义',
    icon: 'Hammer',
    color: 'text-green-400',
    unlockEpoch: 6,
    rarity: 'rare',
    desc: '机器归了拧螺丝的人，老板的办公室改成托儿所，账房先生改教算术。',
    lore: '"无产者在这个革命中失去的只是锁链。他们获得的将是整个世界。" ——《共产党宣言》',
    weightModifiers: [{ condition: { minEpoch: 6 }, multiplier: 1.5 }],
    effects: {
      triggerEffects: [
        { type: 'stratum_bonus', stratum: 'worker', bonus: { perPopPassive: { food: 0.01 } } },
        {
          type: 'mutual_exclusion',
          conflictsWith: ['laissez_faire'],
          penalty: { production: -0.08, stability: -8 },
          bonusIfPure: { production: 0.03 },
        },
        { type: 'diminishing_returns', threshold: 1, perExtra: { production: -0.03 }, cap: 0.09 },
      ],
      levels: [
        { production: 0.07, maxPop: 0.03, taxIncome: -0.03, scienceBonus: -0.01 },
        {
          production: 0.12,
          maxPop: 0.05,
          categories: { industry: 0.05 },
          militaryBonus: 0.03,
          taxIncome: -0.04,
          scienceBonus: -0.02,
          triggerEffects: [
            {
              type: 'approval_threshold_bonus',
              stratum: 'worker',
              threshold: 60,
              bonus: { production: 0.05, stability: 4 },
            },
          ],
          converters: [
            { sourceType: 'buildingCount', source: 'industry', ratio: 0.0002, target: 'production', cap: 0.12 },
            { sourceType: 'population', source: 'worker', ratio: 0.000008, target: 'production', cap: 0.12 },
          ],
        },
        {
          production: 0.17,
          maxPop: 0.08,
          categories: { industry: 0.09 },
          militaryBonus: 0.06,
          taxIncome: -0.04,
          scienceBonus: -0.02,
          triggerEffects: [
            {
              type: 'conditional_flip',
              condition: 'stability_below',
              threshold: 40,
              flippedBonus: { militaryBonus: 0.08, stability: 5 },
              normalBonus: { maxPop: 0.02 },
            },
          ],
          converters: [
            { sourceType: 'buildingCount', source: 'industry', ratio: 0.0003, target: 'production', cap: 0.18 },
            { sourceType: 'population', source: 'worker', ratio: 0.00001, target: 'production', cap: 0.18 },
            { sourceType: 'unemployment', source: 'unemployed', ratio: 0.0001, target: 'production', cap: 0.08 },
          ],
          ruleMods: [
            { type: 'building_cost_mod', scope: 'industry', value: -0.12 },
            { type: 'maintenance_cost_mod', scope: 'infantry', value: -0.12 },
          ],
          onEvents: [
            {
              event: 'on_epoch_advance',
              effect: {
                action: 'addBuff',
                buffId: 'great_construction',
                name: '建设高潮',
                duration: 360,
                effects: { production: 0.1, maxPop: 0.05 },
              },
            },
          ],
        },
      ],
    },
  },
  {
    id: 'guild_economy',
    name: '行会制度',
    icon: 'Anvil',
    color: 'text-green-200',
    unlockEpoch: 2,
    rarity: 'common',
    desc: '学徒七年才许碰钥匙，做坏一只靴子要赔三双，可那靴子传了三代人。',
    lore: '"少而习焉，其心安焉，不见异物而迁焉。" ——《国语·齐语》',
    effects: {
      triggerEffects: [{ type: 'stratum_bonus', stratum: 'artisan', bonus: { perPopPassive: { silver: 0.0015 } } }],
      levels: [
        { categories: { industry: 0.06 }, stability: 2, scienceBonus: -0.03 },
        {
          categories: { industry: 0.1 },
          stability: 3,
          production: 0.02,
          scienceBonus: -0.04,
          maxPop: -0.01,
          ruleMods: [{ type: 'building_input_mod', scope: 'industry', value: -0.04 }],
        },
        {
          categories: { industry: 0.14 },
          stability: 5,
          production: 0.03,
          cultureBonus: 0.04,
          scienceBonus: -0.04,
          maxPop: -0.01,
          ruleMods: [{ type: 'building_input_mod', scope: 'industry', value: -0.08 }],
        },
      ],
    },
  },
  {
    id: 'welfare_state',
    name: '福利国家',
    icon: 'HandHeart',
    color: 'text-green-300',
    unlockEpoch: 7,
    rarity: 'uncommon',
    desc: '从摇篮到坟墓都有窗口办理，队伍虽长，却没有人因为生病而丢掉房子。',
    lore: '"匮乏只是五大巨人之一，还有疾病、愚昧、肮脏与怠惰。" ——《贝弗里奇报告》',
    effects: {
      triggerEffects: [
        {
          type: 'resource_drain',
          resource: 'silver',
          drainPerTick: 8,
          bonus: { stability: 4, approval: { worker: 4, unemployed: 8 } },
          penaltyIfDrained: { stability: -6 },
        },
      ],
      levels: [
        { stability: 6, maxPop: 0.03, taxIncome: -0.02 },
        {
          stability: 9,
          maxPop: 0.05,
          cultureBonus: 0.03,
          taxIncome: -0.03,
          production: -0.01,
          triggerEffects: [
            { type: 'approval_threshold_bonus', stratum: 'worker', threshold: 65, bonus: { scienceBonus: 0.04 } },
            { type: 'approval_threshold_bonus', stratum: 'peasant', threshold: 65, bonus: { maxPop: 0.02 } },
          ],
          converters: [
            { sourceType: 'population', source: 'population', ratio: 0.00005, target: 'stability', cap: 0.5 },
          ],
        },
        {
          stability: 13,
          maxPop: 0.08,
          cultureBonus: 0.06,
          scienceBonus: 0.04,
          taxIncome: -0.03,
          production: -0.01,
          converters: [
            { sourceType: 'population', source: 'population', ratio: 0.00005, target: 'stability', cap: 0.5 },
            { sourceType: 'unemployment', source: 'unemployed', ratio: 0.001, target: 'stability', cap: 0.5 },
          ],
          onEvents: [
            {
              event: 'on_stability_crisis',
              effect: {
                action: 'addBuff',
                buffId: 'safety_net',
                name: '社会安全网',
                duration: 180,
                effects: { stability: 12, taxIncome: -0.02 },
              },
              cooldownDays: 240,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'maritime_trade',
    name: '海洋贸易',
    icon: 'Anchor',
    color: 'text-green-200',
    unlockEpoch: 2,
    rarity: 'common',
    desc: '船长不识几个字，却能用六种语言讨价还价，并记得每个码头欠他的酒钱。',
    lore: '"每个国家都可自由地航行至他国，并与之贸易。" ——格劳秀斯',
    weightModifiers: [{ condition: { stratum: 'merchant', minPop: 20 }, multiplier: 1.3 }],
    effects: {
      triggerEffects: [
        { type: 'building_specific_bonus', buildingId: 'harbor', per: 6, bonus: { cultureBonus: 0.01 }, cap: 0.08 },
      ],
      levels: [
        {
          taxIncome: 0.02,
          cultureBonus: 0.03,
          stability: -1,
          ruleMods: [{ type: 'trade_route_mod', value: 0.1 }],
        },
        {
          taxIncome: 0.04,
          cultureBonus: 0.04,
          stability: -1,
          converters: [
            { sourceType: 'tradeVolume', source: 'trade', ratio: 0.00005, target: 'cultureBonus', cap: 0.15 },
          ],
          ruleMods: [{ type: 'trade_route_mod', value: 0.2 }],
        },
        {
          taxIncome: 0.06,
          cultureBonus: 0.06,
          maxPop: 0.02,
          stability: -1,
          converters: [{ sourceType: 'tradeVolume', source: 'trade', ratio: 0.0001, target: 'cultureBonus', cap: 0.2 }],
          ruleMods: [
            { type: 'trade_route_mod', value: 0.35 },
            { type: 'resource_price_mod', scope: 'spice', value: -0.08 },
          ],
          onEvents: [
            {
              event: 'on_trade_complete',
              effect: { action: 'addResource', resource: 'silver', amount: 200 },
              cooldownDays: 30,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'planned_economy',
    name: '计划经济',
    icon: 'Clipboard',
    color: 'text-green-400',
    unlockEpoch: 7,
    rarity: 'uncommon',
    desc: '五年后的螺丝钉数量已经精确到个位，只是没有人算过需要几把螺丝刀。',
    lore: '"共产主义就是苏维埃政权加全国电气化。" ——列宁',
    effects: {
      triggerEffects: [
        {
          type: 'resource_threshold',
          resource: 'food',
          above: { threshold: 20000, bonus: { production: 0.03 } },
          below: { threshold: 2000, bonus: { production: -0.04 } },
        },
      ],
      levels: [
        {
          categories: { industry: 0.08 },
          stability: 2,
          cultureBonus: -0.03,
          taxIncome: -0.01,
          ruleMods: [{ type: 'price_volatility_mod', value: -0.2 }],
        },
        {
          categories: { industry: 0.13 },
          production: 0.04,
          stability: 3,
          cultureBonus: -0.04,
          taxIncome: -0.01,
          ruleMods: [
            { type: 'price_volatility_mod', value: -0.35 },
            { type: 'resource_price_mod', scope: 'food', value: -0.06 },
          ],
        },
        {
          categories: { industry: 0.2 },
          production: 0.07,
          stability: 4,
          cultureBonus: -0.04,
          taxIncome: -0.01,
          ruleMods: [
            { type: 'price_volatility_mod', value: -0.5 },
            { type: 'resource_price_mod', scope: 'food', value: -0.1 },
            { type: 'building_cost_mod', scope: 'industry', value: -0.05 },
          ],
          onEvents: [
            {
              event: 'on_year_end',
              effect: {
                action: 'addBuff',
                buffId: 'plan_fulfilled',
                name: '超额完成',
                duration: 120,
                effects: { categories: { industry: 0.08 } },
              },
              cooldownDays: 300,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'finance_capitalism',
    name: '金融资本主义',
    icon: 'TrendingUp',
    color: 'text-green-300',
    unlockEpoch: 7,
    rarity: 'uncommon',
    desc: '他卖掉一座不存在的矿，买下一条尚未修的铁路，晚餐时已是慈善家。',
    lore: '"首先是品格，先于金钱，先于一切；金钱买不到它。" ——J.P.摩根',
    weightModifiers: [{ condition: { stratum: 'capitalist', minPop: 50 }, multiplier: 1.4 }],
    effects: {
      triggerEffects: [
        {
          type: 'conditional_flip',
          condition: 'treasury_below',
          threshold: 1500,
          flippedBonus: { taxIncome: -0.04, stability: -4 },
          normalBonus: { production: 0.02 },
        },
      ],
      levels: [
        { taxIncome: 0.07, stability: -3 },
        {
          taxIncome: 0.11,
          production: 0.03,
          stability: -4,
          converters: [{ sourceType: 'resource', source: 'silver', ratio: 0.0000005, target: 'taxIncome', cap: 0.15 }],
        },
        {
          taxIncome: 0.17,
          production: 0.05,
          cultureBonus: 0.04,
          stability: -5,
          converters: [
            { sourceType: 'resource', source: 'silver', ratio: 0.000001, target: 'taxIncome', cap: 0.25 },
            { sourceType: 'wealthyPop', source: 'wealthyPop', ratio: 0.000006, target: 'taxIncome', cap: 0.15 },
          ],
          ruleMods: [{ type: 'corruption_mod', value: 0.04 }],
          onEvents: [
            {
              event: 'on_treasury_milestone',
              effect: { action: 'addResource', resource: 'silver', amount: 1000 },
              cooldownDays: 60,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'cooperative_movement',
    name: '合作社运动',
    icon: 'Handshake',
    color: 'text-green-200',
    unlockEpoch: 6,
    rarity: 'common',
    desc: '二十八个织工凑钱开了间小店，卖不掺沙的面粉，年底人人分到红利。',
    lore: '"二人同心，其利断金；同心之言，其臭如兰。" ——《周易·系辞》',
    effects: {
      triggerEffects: [
        { type: 'building_specific_bonus', buildingId: 'market', per: 10, bonus: { production: 0.008 }, cap: 0.06 },
      ],
      levels: [
        { production: 0.03, stability: 3, taxIncome: -0.02, approval: { worker: 2, peasant: 2 } },
        {
          production: 0.05,
          stability: 4,
          taxIncome: -0.02,
          approval: { worker: 3, peasant: 3 },
          converters: [
            { sourceType: 'poorPop', source: 'poorPop', ratio: 0.00001, target: 'maxPop', cap: 0.05 },
            { sourceType: 'avgApproval', source: 'avgApproval', ratio: 0.003, target: 'production', cap: 0.25 },
          ],
        },
        {
          production: 0.08,
          stability: 6,
          maxPop: 0.02,
          taxIncome: -0.02,
          approval: { worker: 5, peasant: 5, artisan: 3 },
          converters: [
            { sourceType: 'poorPop', source: 'poorPop', ratio: 0.00002, target: 'maxPop', cap: 0.08 },
            { sourceType: 'avgApproval', source: 'avgApproval', ratio: 0.005, target: 'production', cap: 0.4 },
          ],
          ruleMods: [{ type: 'resource_price_mod', scope: 'cloth', value: -0.05 }],
          onEvents: [
            {
              event: 'on_subsidy_paid',
              effect: { action: 'addResource', resource: 'food', amount: 100 },
              cooldownDays: 30,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'gift_economy',
    name: '礼尚往来',
    icon: 'Gift',
    color: 'text-green-200',
    unlockEpoch: 0,
    rarity: 'common',
    desc: '送出一头猪，来年收回一头牛和一门亲事，谁都不记账，谁都记得清楚。',
    lore: '"投我以木瓜，报之以琼琚。匪报也，永以为好也。" ——《诗经·木瓜》',
    effects: {
      triggerEffects: [
        {
          type: 'conditional_flip',
          condition: 'treasury_below',
          threshold: 500,
          flippedBonus: { stability: 3, categories: { gather: 0.03 } },
        },
      ],
      levels: [
        { stability: 2, cultureBonus: 0.02, maxPop: 0.01, taxIncome: -0.01 },
        {
          stability: 3,
          cultureBonus: 0.04,
          maxPop: 0.02,
          taxIncome: -0.01,
          converters: [{ sourceType: 'resource', source: 'food', ratio: 0.000005, target: 'cultureBonus', cap: 0.08 }],
        },
        {
          stability: 5,
          cultureBonus: 0.06,
          maxPop: 0.04,
          production: 0.02,
          taxIncome: -0.01,
          converters: [{ sourceType: 'resource', source: 'food', ratio: 0.00001, target: 'cultureBonus', cap: 0.12 }],
          ruleMods: [{ type: 'diplomatic_influence', value: 1.5 }],
          onEvents: [
            {
              event: 'on_relation_improve',
              effect: { action: 'addResource', resource: 'culture', amount: 60 },
              cooldownDays: 60,
            },
          ],
        },
      ],
    },
  },
];
