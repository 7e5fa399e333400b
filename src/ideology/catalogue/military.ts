/*
 * Declares a constant table of war-related ideologies as plain data, with nothing computed here.
 * Each row joins display text, an unlock epoch and a rarity to an effects block, and some rows
 * also carry weight modifiers with a condition and a multiplier. Within effects, the outer
 * triggerEffects sit beside levels, a list of three entries that hold flat bonuses plus optional
 * triggers, converters, rule modifiers and event reactions. Rows refer to each other, and to
 * resources, unit categories and events, purely by string. The type import is erased at compile
 * time, so it adds no runtime dependency.
 */
import type { IdeologyRow } from '../records';

/**
 * The annotation checks each literal against IdeologyRow, while readonly blocks push and index
 * assignment at compile time only; nothing is frozen at runtime. Rows are not sorted by
 * unlockEpoch (1, 3, 2, 4 to begin with). Renaming 'militarism' or 'pacifism' means editing the
 * other's conflictsWith too: militarism names its rival at the second level, pacifism at the
 * third. Level entries restate figures, so the same converter recurs with its own ratio and cap.
 * Tune those two together: militarism's military building converter has cap over ratio of 0.12 /
 * 0.001 = 120, then 0.18 / 0.0015 = 120, so both levels keep one quotient.
 */
export const MILITARY: readonly IdeologyRow[] = [
  {
    id: 'militarism',
    name: '军国主义',
    icon: 'Swords',
    color: 'text-orange-400',
    unlockEpoch: 1,
    rarity: 'common',
    desc: '孩子先学列队再学走路，粮仓的钥匙挂在将军腰间，和平被称作休整。',
    lore: '"国虽大，好战必亡；天下虽安，忘战必危。" ——《司马法》',
    weightModifiers: [{ condition: { recentWar: true }, multiplier: 1.8 }],
    effects: {
      triggerEffects: [
        { type: 'pop_ratio_bonus', stratum: 'soldier', ratio: 0.00002, target: 'militaryBonus' },
        { type: 'diminishing_returns', threshold: 2, perExtra: { production: -0.02 }, cap: 0.06 },
      ],
      levels: [
        {
          militaryBonus: 0.08,
          stability: 1,
          production: -0.02,
          cultureBonus: -0.03,
          triggerEffects: [
            { type: 'unit_count_bonus', category: 'infantry', per: 50, bonus: { militaryBonus: 0.01 }, cap: 0.06 },
          ],
        },
        {
          militaryBonus: 0.12,
          stability: 2,
          categories: { military: 0.05 },
          production: -0.03,
          cultureBonus: -0.04,
          triggerEffects: [
            { type: 'unit_count_bonus', category: 'cavalry', per: 40, bonus: { militaryBonus: 0.01 }, cap: 0.06 },
            {
              type: 'conditional_flip',
              condition: 'isAtWar',
              flippedBonus: { stability: 4, militaryBonus: 0.04 },
              normalBonus: { stability: -1 },
            },
            {
              type: 'mutual_exclusion',
              conflictsWith: ['pacifism'],
              penalty: { militaryBonus: -0.1, stability: -6 },
              bonusIfPure: { militaryBonus: 0.03 },
            },
          ],
          converters: [
            { sourceType: 'buildingCount', source: 'military', ratio: 0.001, target: 'militaryBonus', cap: 0.12 },
            { sourceType: 'militarySize', source: 'army', ratio: 0.002, target: 'stability', cap: 0.5 },
          ],
        },
        {
          militaryBonus: 0.18,
          stability: 3,
          categories: { military: 0.08 },
          production: -0.03,
          cultureBonus: -0.04,
          maxPop: -0.01,
          triggerEffects: [
            // An army that has outgrown its country eats it.
            {
              type: 'inverse_scaling',
              source: 'militaryBonus',
              threshold: 1.5,
              aboveBonus: { production: -0.05 },
              cap: 0.08,
            },
            { type: 'unit_count_bonus', category: 'all', per: 100, bonus: { stability: 0.5 }, cap: 4 },
            {
              type: 'resource_drain',
              resource: 'food',
              drainPerTick: 10,
              bonus: { militaryBonus: 0.06 },
              penaltyIfDrained: { militaryBonus: -0.08 },
            },
          ],
          converters: [
            { sourceType: 'buildingCount', source: 'military', ratio: 0.0015, target: 'militaryBonus', cap: 0.18 },
            { sourceType: 'militarySize', source: 'army', ratio: 0.002, target: 'stability', cap: 0.5 },
            { sourceType: 'militarySize', source: 'army', ratio: 0.0002, target: 'militaryBonus', cap: 0.15 },
          ],
          ruleMods: [{ type: 'building_cost_mod', scope: 'military', value: -0.1 }],
          onEvents: [
            {
              event: 'on_war_victory',
              effect: {
                action: 'addBuff',
                buffId: 'triumph',
                name: '凯旋式',
                duration: 180,
                effects: { stability: 8, militaryBonus: 0.06, taxIncome: 0.03 },
              },
              cooldownDays: 90,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'pacifism',
    name: '和平主义',
    icon: 'Bird',
    color: 'text-orange-200',
    unlockEpoch: 3,
    rarity: 'common',
    desc: '剑被打成犁头，军营改作学堂，将军的遗孀在门口教孩子们种豆。',
    lore: '"兵者不祥之器，非君子之器，不得已而用之。" ——《道德经》',
    weightModifiers: [{ condition: { noPeacefulYears: 10 }, multiplier: 0.5 }],
    effects: {
      triggerEffects: [
        {
          type: 'conditional_flip',
          condition: 'isAtWar',
          flippedBonus: { stability: -8, cultureBonus: -0.05 },
          normalBonus: { production: 0.02, stability: 2 },
        },
      ],
      levels: [
        {
          stability: 4,
          cultureBonus: 0.04,
          militaryBonus: -0.08,
          triggerEffects: [
            { type: 'building_count_bonus', category: 'civic', per: 25, bonus: { cultureBonus: 0.01 }, cap: 0.08 },
          ],
        },
        {
          stability: 7,
          cultureBonus: 0.06,
          scienceBonus: 0.04,
          militaryBonus: -0.1,
          triggerEffects: [{ type: 'epoch_scaling', perEpoch: { scienceBonus: 0.006 }, cap: 0.05 }],
          converters: [
            { sourceType: 'buildingCount', source: 'civic', ratio: 0.0005, target: 'scienceBonus', cap: 0.12 },
          ],
        },
        {
          stability: 10,
          cultureBonus: 0.1,
          scienceBonus: 0.06,
          militaryBonus: -0.12,
          production: 0.02,
          triggerEffects: [
            {
              type: 'mutual_exclusion',
              conflictsWith: ['militarism'],
              penalty: { stability: -8 },
              bonusIfPure: { cultureBonus: 0.03 },
            },
          ],
          converters: [
            { sourceType: 'buildingCount', source: 'civic', ratio: 0.0006, target: 'scienceBonus', cap: 0.16 },
            { sourceType: 'buildingCount', source: 'civic', ratio: 0.0008, target: 'cultureBonus', cap: 0.2 },
          ],
          onEvents: [
            {
              event: 'on_epoch_advance',
              effect: {
                action: 'addBuff',
                buffId: 'generation_without_war',
                name: '不识干戈的一代',
                duration: 360,
                effects: { stability: 8, scienceBonus: 0.08 },
              },
            },
          ],
        },
      ],
    },
  },
  {
    id: 'levee_en_masse',
    name: '全民皆兵',
    icon: 'Users',
    color: 'text-orange-300',
    unlockEpoch: 2,
    rarity: 'common',
    desc: '青年去打仗，老人去广场演说，连教堂的钟也被熔掉，铸成了炮。',
    lore: '"直到敌人被逐出共和国领土，全体法国人始终处于征召之中。" ——《全民动员令》',
    weightModifiers: [{ condition: { recentWar: true }, multiplier: 1.5 }],
    effects: {
      triggerEffects: [
        { type: 'pop_ratio_bonus', stratum: 'peasant', ratio: 0.00001, target: 'militaryBonus' },
        {
          type: 'conditional_flip',
          condition: 'isAtWar',
          flippedBonus: { militaryBonus: 0.06 },
          normalBonus: { maxPop: 0.01 },
        },
      ],
      levels: [
        { militaryBonus: 0.09, stability: 1, production: -0.02, scienceBonus: -0.01 },
        {
          militaryBonus: 0.14,
          stability: 3,
          maxPop: -0.01,
          production: -0.03,
          scienceBonus: -0.02,
          triggerEffects: [
            { type: 'pop_ratio_bonus', stratum: 'worker', ratio: 0.000005, target: 'militaryBonus' },
            { type: 'unit_count_bonus', category: 'infantry', per: 80, bonus: { militaryBonus: 0.015 }, cap: 0.1 },
          ],
          converters: [
            { sourceType: 'population', source: 'population', ratio: 0.000005, target: 'militaryBonus', cap: 0.15 },
            { sourceType: 'militarySize', source: 'army', ratio: 0.001, target: 'stability', cap: 0.5 },
          ],
        },
        {
          militaryBonus: 0.2,
          stability: 5,
          maxPop: -0.01,
          production: -0.03,
          scienceBonus: -0.02,
          triggerEffects: [{ type: 'unit_count_bonus', category: 'all', per: 150, bonus: { stability: 0.6 }, cap: 4 }],
          converters: [
            { sourceType: 'population', source: 'population', ratio: 0.000008, target: 'militaryBonus', cap: 0.22 },
            { sourceType: 'militarySize', source: 'army', ratio: 0.002, target: 'stability', cap: 0.5 },
            { sourceType: 'militarySize', source: 'army', ratio: 0.0001, target: 'militaryBonus', cap: 0.12 },
          ],
          onEvents: [
            {
              event: 'on_war_start',
              effect: {
                action: 'addBuff',
                buffId: 'to_arms_citizens',
                name: '公民们，武装起来',
                duration: 120,
                effects: { militaryBonus: 0.15, production: -0.03 },
              },
              cooldownDays: 240,
            },
            { event: 'on_battle_defeat', effect: { action: 'addStability', amount: 6 }, cooldownDays: 60 },
          ],
        },
      ],
    },
  },
  {
    id: 'sea_power',
    name: '海权论',
    icon: 'Anchor',
    color: 'text-orange-200',
    unlockEpoch: 4,
    rarity: 'common',
    desc: '谁的灯塔照亮航道，谁就替全世界的货物定价，顺便给炮台刷上新漆。',
    lore: '"海洋像一片宽广的公地，人们可以由此通向四面八方。" ——马汉',
    effects: {
      triggerEffects: [
        { type: 'building_count_bonus', category: 'military', per: 10, bonus: { taxIncome: 0.004 }, cap: 0.04 },
      ],
      levels: [
        { taxIncome: 0.03, militaryBonus: 0.04, categories: { gather: -0.02 }, stability: -1 },
        {
          taxIncome: 0.05,
          militaryBonus: 0.06,
          categories: { industry: 0.03, gather: -0.03 },
          stability: -1,
          converters: [{ sourceType: 'tradeVolume', source: 'trade', ratio: 0.00005, target: 'taxIncome', cap: 0.15 }],
          ruleMods: [{ type: 'trade_route_mod', value: 0.1 }],
        },
        {
          taxIncome: 0.08,
          militaryBonus: 0.1,
          categories: { industry: 0.05, gather: -0.03 },
          production: 0.02,
          stability: -1,
          triggerEffects: [
            {
              type: 'conditional_flip',
              condition: 'isAtWar',
              flippedBonus: { militaryBonus: 0.08 },
              normalBonus: { production: 0.02 },
            },
          ],
          converters: [
            { sourceType: 'tradeVolume', source: 'trade', ratio: 0.0001, target: 'taxIncome', cap: 0.22 },
            { sourceType: 'buildingCount', source: 'military', ratio: 0.0008, target: 'militaryBonus', cap: 0.15 },
          ],
          ruleMods: [
            { type: 'building_cost_mod', scope: 'military', value: -0.06 },
            { type: 'trade_route_mod', value: 0.15 },
          ],
          onEvents: [
            {
              event: 'on_treaty_sign',
              effect: { action: 'addResource', resource: 'silver', amount: 500 },
              cooldownDays: 60,
            },
            {
              event: 'on_war_start',
              effect: {
                action: 'addBuff',
                buffId: 'naval_blockade',
                name: '海上封锁',
                duration: 150,
                effects: { militaryBonus: 0.08, taxIncome: 0.04 },
              },
              cooldownDays: 240,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'guerrilla_warfare',
    name: '游击战术',
    icon: 'Trees',
    color: 'text-orange-300',
    unlockEpoch: 3,
    rarity: 'uncommon',
    desc: '敌军占领了每一座村庄，却始终找不到村民，只在夜里听见牛铃响。',
    lore: '"敌进我退，敌驻我扰，敌疲我打，敌退我追。" ——毛泽东',
    weightModifiers: [{ condition: { stabilityBelow: 40 }, multiplier: 1.5 }],
    effects: {
      triggerEffects: [{ type: 'pop_ratio_bonus', stratum: 'peasant', ratio: 0.00002, target: 'militaryBonus' }],
      levels: [
        { militaryBonus: 0.1, categories: { gather: 0.04, industry: -0.02 }, stability: 1, taxIncome: -0.01 },
        {
          militaryBonus: 0.16,
          categories: { gather: 0.06, industry: -0.03 },
          stability: 3,
          maxPop: 0.01,
          taxIncome: -0.01,
        },
        {
          militaryBonus: 0.24,
          categories: { gather: 0.1, industry: -0.03 },
          stability: 5,
          maxPop: 0.02,
          taxIncome: -0.01,
        },
      ],
    },
  },
  {
    id: 'professional_army',
    name: '职业军队',
    icon: 'Shield',
    color: 'text-orange-300',
    unlockEpoch: 4,
    rarity: 'uncommon',
    desc: '军饷每月一号准时发放，于是再没有人临阵脱逃，也再没有人便宜。',
    lore: '"一人学战，教成十人；十人学战，教成百人。" ——《吴子·治兵》',
    effects: {
      triggerEffects: [
        { type: 'stratum_bonus', stratum: 'soldier', bonus: { perPopPassive: { science: 0.0005 } } },
        {
          type: 'resource_drain',
          resource: 'silver',
          drainPerTick: 10,
          bonus: { militaryBonus: 0.08 },
          penaltyIfDrained: { militaryBonus: -0.1, stability: -4 },
        },
      ],
      levels: [
        { militaryBonus: 0.1, categories: { military: 0.05 }, taxIncome: -0.01 },
        {
          militaryBonus: 0.16,
          categories: { military: 0.08 },
          stability: 2,
          taxIncome: -0.02,
          maxPop: -0.01,
          triggerEffects: [
            { type: 'diminishing_returns', threshold: 2, perExtra: { militaryBonus: -0.03 }, cap: 0.09 },
          ],
          converters: [
            { sourceType: 'buildingCount', source: 'military', ratio: 0.001, target: 'militaryBonus', cap: 0.15 },
            { sourceType: 'unitCategory', source: 'infantry', ratio: 0.0002, target: 'militaryBonus', cap: 0.1 },
          ],
        },
        {
          militaryBonus: 0.24,
          categories: { military: 0.12 },
          stability: 4,
          taxIncome: -0.02,
          maxPop: -0.01,
          converters: [
            { sourceType: 'buildingCount', source: 'military', ratio: 0.0015, target: 'militaryBonus', cap: 0.2 },
            { sourceType: 'unitCategory', source: 'infantry', ratio: 0.0003, target: 'militaryBonus', cap: 0.14 },
            { sourceType: 'unitCategory', source: 'cavalry', ratio: 0.0005, target: 'militaryBonus', cap: 0.14 },
          ],
          ruleMods: [{ type: 'building_cost_mod', scope: 'military', value: -0.12 }],
          onEvents: [
            {
              event: 'on_battle_defeat',
              effect: {
                action: 'addBuff',
                buffId: 'lessons_learned',
                name: '战后检讨',
                duration: 120,
                effects: { militaryBonus: 0.1 },
              },
              cooldownDays: 90,
            },
            { event: 'on_war_start', effect: { action: 'addStability', amount: 5 }, cooldownDays: 180 },
          ],
        },
      ],
    },
  },
  {
    id: 'total_war',
    name: '总体战',
    icon: 'Bomb',
    color: 'text-orange-500',
    unlockEpoch: 6,
    rarity: 'rare',
    desc: '缝纫机改缝降落伞，口红外壳改装子弹，前线从此开在每个人的厨房里。',
    lore: '"战争是迫使敌人服从我们意志的一种暴力行为。" ——《战争论》',
    weightModifiers: [{ condition: { recentWar: true }, multiplier: 2 }],
    effects: {
      triggerEffects: [
        {
          type: 'conditional_flip',
          condition: 'isAtWar',
          flippedBonus: { militaryBonus: 0.12, categories: { industry: 0.1 } },
          normalBonus: { stability: -2 },
        },
      ],
      levels: [
        { militaryBonus: 0.13, categories: { industry: 0.06 }, stability: -3, cultureBonus: -0.04 },
        {
          militaryBonus: 0.22,
          categories: { industry: 0.1 },
          stability: -4,
          cultureBonus: -0.05,
          production: 0.04,
          triggerEffects: [
            { type: 'building_count_bonus', category: 'industry', per: 30, bonus: { militaryBonus: 0.015 }, cap: 0.12 },
          ],
          converters: [
            { sourceType: 'buildingCount', source: 'industry', ratio: 0.0004, target: 'militaryBonus', cap: 0.2 },
          ],
          ruleMods: [{ type: 'building_cost_mod', scope: 'military', value: -0.1 }],
        },
        {
          militaryBonus: 0.32,
          categories: { industry: 0.16 },
          stability: -4,
          cultureBonus: -0.05,
          production: 0.07,
          triggerEffects: [
            {
              type: 'resource_drain',
              resource: 'iron',
              drainPerTick: 6,
              bonus: { militaryBonus: 0.1 },
              penaltyIfDrained: { militaryBonus: -0.06 },
            },
          ],
          converters: [
            { sourceType: 'buildingCount', source: 'industry', ratio: 0.0005, target: 'militaryBonus', cap: 0.3 },
            { sourceType: 'unitCategory', source: 'all', ratio: 0.0002, target: 'militaryBonus', cap: 0.2 },
          ],
          ruleMods: [
            { type: 'building_cost_mod', scope: 'military', value: -0.15 },
            { type: 'building_cost_mod', scope: 'industry', value: -0.05 },
          ],
          onEvents: [
            {
              event: 'on_war_start',
              effect: {
                action: 'addBuff',
                buffId: 'war_economy',
                name: '战时经济',
                duration: 240,
                effects: { categories: { industry: 0.12, military: 0.2 }, cultureBonus: -0.06 },
              },
              cooldownDays: 300,
            },
            { event: 'on_war_victory', effect: { action: 'addStability', amount: 15 }, cooldownDays: 120 },
          ],
        },
      ],
    },
  },
  {
    id: 'chivalry',
    name: '骑士精神',
    icon: 'Horse',
    color: 'text-orange-200',
    unlockEpoch: 3,
    rarity: 'common',
    desc: '他向敌人鞠躬，替寡妇出头，为一条手帕决斗，只是从不自己洗马。',
    lore: '"骑士的职责，是扶助妇女、孤寡与无力自卫的人。" ——拉蒙·柳利',
    effects: {
      triggerEffects: [
        {
          type: 'unit_count_bonus',
          category: 'cavalry',
          per: 30,
          bonus: { cultureBonus: 0.01, militaryBonus: 0.01 },
          cap: 0.08,
        },
      ],
      levels: [
        { militaryBonus: 0.05, stability: 2, cultureBonus: 0.02, production: -0.01 },
        {
          militaryBonus: 0.08,
          stability: 3,
          cultureBonus: 0.04,
          production: -0.01,
          ruleMods: [{ type: 'unit_attack_mod', scope: 'cavalry', value: 0.08 }],
        },
        {
          militaryBonus: 0.12,
          stability: 5,
          cultureBonus: 0.07,
          production: -0.01,
          ruleMods: [
            { type: 'unit_attack_mod', scope: 'cavalry', value: 0.15 },
            { type: 'maintenance_cost_mod', scope: 'cavalry', value: -0.1 },
          ],
          onEvents: [
            {
              event: 'on_battle_victory',
              effect: { action: 'addResource', resource: 'culture', amount: 80 },
              cooldownDays: 30,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'blitzkrieg',
    name: '闪电战',
    icon: 'Zap',
    color: 'text-orange-400',
    unlockEpoch: 7,
    rarity: 'uncommon',
    desc: '捷报比电报先到，参谋部还没画完箭头，前锋已在敌都的咖啡馆点单。',
    lore: '"兵之情主速，乘人之不及，由不虞之道，攻其所不戒也。" ——《孙子·九地》',
    weightModifiers: [{ condition: { recentWar: true }, multiplier: 1.6 }],
    effects: {
      triggerEffects: [
        {
          type: 'conditional_flip',
          condition: 'isAtWar',
          flippedBonus: { production: -0.02 },
          normalBonus: { categories: { industry: 0.03 } },
        },
      ],
      levels: [
        {
          militaryBonus: 0.12,
          stability: -2,
          taxIncome: -0.01,
          ruleMods: [{ type: 'unit_attack_mod', value: 0.05 }],
        },
        {
          militaryBonus: 0.18,
          categories: { industry: 0.03 },
          stability: -2,
          taxIncome: -0.01,
          ruleMods: [
            { type: 'unit_attack_mod', value: 0.1 },
            { type: 'unit_defense_mod', value: -0.05 },
            { type: 'cooldown_mod', value: -0.15 },
          ],
        },
        {
          militaryBonus: 0.27,
          categories: { industry: 0.06 },
          stability: -2,
          taxIncome: -0.01,
          ruleMods: [
            { type: 'unit_attack_mod', value: 0.18 },
            { type: 'unit_defense_mod', value: -0.06 },
            { type: 'cooldown_mod', value: -0.3 },
          ],
          onEvents: [
            {
              event: 'on_declare_war',
              effect: {
                action: 'addBuff',
                buffId: 'first_six_weeks',
                name: '最初的六周',
                duration: 45,
                effects: { militaryBonus: 0.3 },
              },
              cooldownDays: 360,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'military_industrial_complex',
    name: '军工复合体',
    icon: 'Factory',
    color: 'text-orange-300',
    unlockEpoch: 8,
    rarity: 'uncommon',
    desc: '每个选区都生产一颗螺丝，所以没有哪位议员敢说这架飞机飞不起来。',
    lore: '"我们必须警惕军工复合体取得不应有的影响力。" ——艾森豪威尔',
    effects: {
      triggerEffects: [
        {
          type: 'building_count_bonus',
          category: 'military',
          per: 15,
          bonus: { categories: { industry: 0.01 }, taxIncome: -0.002 },
          cap: 0.1,
        },
      ],
      levels: [
        { militaryBonus: 0.08, categories: { industry: 0.04, military: 0.08 }, taxIncome: -0.02 },
        {
          militaryBonus: 0.13,
          categories: { industry: 0.07, military: 0.12 },
          scienceBonus: 0.03,
          taxIncome: -0.02,
          converters: [
            { sourceType: 'buildingCount', source: 'military', ratio: 0.0008, target: 'scienceBonus', cap: 0.12 },
          ],
        },
        {
          militaryBonus: 0.2,
          categories: { industry: 0.1, military: 0.2 },
          scienceBonus: 0.05,
          taxIncome: -0.02,
          converters: [
            { sourceType: 'buildingCount', source: 'military', ratio: 0.001, target: 'scienceBonus', cap: 0.2 },
            { sourceType: 'militarySize', source: 'army', ratio: 0.0001, target: 'production', cap: 0.1 },
          ],
          ruleMods: [
            { type: 'recruit_cost_mod', value: -0.15 },
            { type: 'corruption_mod', value: 0.03 },
          ],
          onEvents: [
            { event: 'on_upgrade', effect: { action: 'addResource', resource: 'steel', amount: 60 }, cooldownDays: 30 },
          ],
        },
      ],
    },
  },
  {
    id: 'peoples_war',
    name: '人民战争',
    icon: 'Pitchfork',
    color: 'text-orange-400',
    unlockEpoch: 6,
    rarity: 'common',
    desc: '独轮车推来的粮食养活了一支大军，担架上躺着的，是推车人的儿子。',
    lore: '"战争的伟力之最深厚的根源，存在于民众之中。" ——《论持久战》',
    weightModifiers: [{ condition: { stratum: 'peasant', minPop: 500 }, multiplier: 1.4 }],
    effects: {
      triggerEffects: [
        { type: 'approval_threshold_bonus', stratum: 'peasant', threshold: 55, bonus: { militaryBonus: 0.08 } },
      ],
      levels: [
        {
          militaryBonus: 0.06,
          stability: 2,
          taxIncome: -0.01,
          ruleMods: [{ type: 'recruit_cost_mod', scope: 'infantry', value: -0.1 }],
        },
        {
          militaryBonus: 0.09,
          stability: 4,
          production: 0.01,
          taxIncome: -0.01,
          ruleMods: [
            { type: 'recruit_cost_mod', scope: 'infantry', value: -0.18 },
            { type: 'unit_defense_mod', scope: 'infantry', value: 0.08 },
          ],
        },
        {
          militaryBonus: 0.13,
          stability: 6,
          production: 0.02,
          taxIncome: -0.01,
          approval: { peasant: 4 },
          ruleMods: [
            { type: 'recruit_cost_mod', scope: 'infantry', value: -0.25 },
            { type: 'unit_defense_mod', scope: 'infantry', value: 0.15 },
          ],
          onEvents: [
            {
              event: 'on_battle_defeat',
              effect: {
                action: 'addBuff',
                buffId: 'protracted_war',
                name: '持久抗战',
                duration: 180,
                effects: { militaryBonus: 0.08, stability: 6, categories: { gather: 0.06 } },
              },
              cooldownDays: 120,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'thalassocracy',
    name: '海上霸权',
    icon: 'Waves',
    color: 'text-orange-200',
    unlockEpoch: 3,
    rarity: 'uncommon',
    desc: '王宫没有城墙，因为城墙漂在海上，每块船板都刻着属岛的贡赋。',
    lore: '"谁控制了海洋，谁就控制了贸易；谁控制了贸易，谁就控制了财富。" ——沃尔特·雷利',
    weightModifiers: [{ condition: { stratum: 'navigator', minPop: 5 }, multiplier: 1.5 }],
    effects: {
      triggerEffects: [
        {
          type: 'building_specific_bonus',
          buildingId: 'harbor',
          per: 8,
          bonus: { militaryBonus: 0.012, taxIncome: 0.005 },
          cap: { militaryBonus: 0.12, taxIncome: 0.05 },
        },
      ],
      levels: [
        { taxIncome: 0.04, militaryBonus: 0.05, categories: { gather: -0.02 } },
        {
          taxIncome: 0.07,
          militaryBonus: 0.08,
          categories: { gather: -0.03 },
          cultureBonus: 0.03,
          converters: [{ sourceType: 'vassalCount', source: 'vassals', ratio: 0.02, target: 'cultureBonus', cap: 0.1 }],
        },
        {
          taxIncome: 0.11,
          militaryBonus: 0.12,
          categories: { gather: -0.03 },
          cultureBonus: 0.05,
          maxPop: 0.02,
          converters: [
            { sourceType: 'vassalCount', source: 'vassals', ratio: 0.03, target: 'cultureBonus', cap: 0.15 },
            { sourceType: 'tradeVolume', source: 'trade', ratio: 0.00005, target: 'militaryBonus', cap: 0.2 },
          ],
          onEvents: [
            {
              event: 'on_vassal_gain',
              effect: { action: 'addResource', resource: 'silver', amount: 1000 },
              cooldownDays: 60,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'warrior_clan',
    name: '部落武士',
    icon: 'Axe',
    color: 'text-orange-400',
    unlockEpoch: 0,
    rarity: 'common',
    desc: '狼牙挂得最多的人先分肉，也得第一个迎向黑暗里的那双绿眼睛。',
    lore: '"岂曰无衣？与子同袍。王于兴师，修我戈矛。" ——《诗经·无衣》',
    effects: {
      triggerEffects: [
        { type: 'unit_count_bonus', category: 'all', per: 10, bonus: { categories: { gather: 0.01 } }, cap: 0.05 },
      ],
      levels: [
        { militaryBonus: 0.07, categories: { gather: 0.03 }, scienceBonus: -0.02 },
        {
          militaryBonus: 0.11,
          categories: { gather: 0.05 },
          stability: 1,
          scienceBonus: -0.02,
          ruleMods: [{ type: 'maintenance_cost_mod', value: -0.06 }],
        },
        {
          militaryBonus: 0.16,
          categories: { gather: 0.07 },
          stability: 2,
          scienceBonus: -0.02,
          ruleMods: [{ type: 'maintenance_cost_mod', value: -0.12 }],
          onEvents: [
            {
              event: 'on_battle_victory',
              effect: { action: 'addResource', resource: 'food', amount: 100 },
              cooldownDays: 15,
            },
          ],
        },
      ],
    },
  },
  {
    id: 'supreme_strategy',
    name: '不战而胜',
    icon: 'Scroll',
    color: 'text-orange-300',
    unlockEpoch: 2,
    rarity: 'legendary',
    desc: '使者只带去一盘残局，对方国君看了半日，第二天便派人送来城门钥匙。',
    lore: '"百战百胜，非善之善者也；不战而屈人之兵，善之善者也。" ——《孙子·谋攻》',
    effects: {
      triggerEffects: [
        {
          type: 'conditional_flip',
          condition: 'isAtWar',
          flippedBonus: { militaryBonus: 0.05 },
          normalBonus: { stability: 4, taxIncome: 0.03 },
        },
      ],
      levels: [
        {
          militaryBonus: 0.1,
          stability: 4,
          taxIncome: 0.02,
          ruleMods: [{ type: 'unit_defense_mod', value: 0.06 }],
        },
        {
          militaryBonus: 0.17,
          stability: 7,
          taxIncome: 0.04,
          scienceBonus: 0.03,
          converters: [
            { sourceType: 'officialCount', source: 'official', ratio: 0.015, target: 'militaryBonus', cap: 0.15 },
          ],
          ruleMods: [
            { type: 'unit_defense_mod', value: 0.12 },
            { type: 'diplomatic_influence', value: 2 },
          ],
        },
        {
          militaryBonus: 0.25,
          stability: 10,
          taxIncome: 0.06,
          scienceBonus: 0.05,
          converters: [
            { sourceType: 'officialCount', source: 'official', ratio: 0.02, target: 'militaryBonus', cap: 0.25 },
            { sourceType: 'friendlyCount', source: 'friends', ratio: 0.01, target: 'production', cap: 0.12 },
          ],
          ruleMods: [
            { type: 'unit_defense_mod', value: 0.2 },
            { type: 'diplomatic_influence', value: 4 },
            { type: 'cooldown_mod', value: -0.2 },
          ],
          onEvents: [{ event: 'on_relation_improve', effect: { action: 'addStability', amount: 4 }, cooldownDays: 60 }],
        },
      ],
    },
  },
  {
    id: 'deterrence',
    name: '核威慑',
    icon: 'Atom',
    color: 'text-orange-500',
    unlockEpoch: 8,
    rarity: 'rare',
    desc: '世上最贵的武器，唯一的用途是永远不用，值班员的咖啡凉了四十年。',
    lore: '"瓶中的两只蝎子都能杀死对方，但都要赔上自己的性命。" ——奥本海默',
    effects: {
      triggerEffects: [
        {
          type: 'resource_threshold',
          resource: 'science',
          threshold: 8000,
          bonus: { stability: 5, militaryBonus: 0.08 },
        },
      ],
      levels: [
        {
          militaryBonus: 0.14,
          stability: 2,
          taxIncome: -0.02,
          ruleMods: [{ type: 'unit_defense_mod', value: 0.1 }],
        },
        {
          militaryBonus: 0.22,
          stability: 4,
          scienceBonus: 0.05,
          taxIncome: -0.02,
          converters: [{ sourceType: 'techCount', source: 'tech', ratio: 0.001, target: 'militaryBonus', cap: 0.15 }],
          ruleMods: [{ type: 'unit_defense_mod', value: 0.18 }],
        },
        {
          militaryBonus: 0.32,
          stability: 7,
          scienceBonus: 0.08,
          taxIncome: -0.02,
          converters: [{ sourceType: 'techCount', source: 'tech', ratio: 0.0015, target: 'militaryBonus', cap: 0.22 }],
          ruleMods: [
            { type: 'unit_defense_mod', value: 0.28 },
            { type: 'maintenance_cost_mod', value: -0.15 },
            { type: 'diplomatic_influence', value: 2 },
          ],
          onEvents: [
            {
              event: 'on_relation_hostile',
              effect: {
                action: 'addBuff',
                buffId: 'second_strike',
                name: '二次打击',
                duration: 120,
                effects: { militaryBonus: 0.12, stability: 5 },
              },
              cooldownDays: 180,
            },
          ],
        },
      ],
    },
  },
];
