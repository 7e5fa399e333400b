import type { GameEvent } from '../records';

/** Most speak of one foreign nation, which is settled when the event comes up. */
export const DIPLOMATIC_EVENTS: readonly GameEvent[] = [
  {
    id: 'border_dispute',
    name: '边境争端',
    icon: 'MapPin',
    description: '邻国的牧人把羊群赶过了界河，说那条河“去年不在这里”。',
    triggerConditions: { minPopulation: 100, minEpoch: 1, maxEpoch: 5 },
    options: [
      {
        id: 'negotiate',
        text: '通过外交谈判解决',
        effects: {
          resourcePercent: { silver: -0.03 },
          approval: { official: 10 },
          nationRelation: { random: 10 },
          stability: 3,
        },
      },
      {
        id: 'military_posturing',
        text: '陈兵边境，展示武力',
        effects: {
          approval: { soldier: 15, peasant: -5 },
          nationRelation: { random: -15 },
          nationAggression: { random: 0.1 },
          stability: -5,
        },
      },
      {
        id: 'concede_territory',
        text: '做出让步，换取和平',
        effects: {
          populationPercent: -0.02,
          approval: { soldier: -20, peasant: 5 },
          nationRelation: { random: 20 },
          nationAggression: { random: -0.1 },
          stability: -3,
        },
      },
    ],
  },
  {
    id: 'spy_discovered',
    name: '间谍案',
    icon: 'Eye',
    description: '宫廷抄写员的鞋跟里藏着一份城防图，落款是外国的火漆。',
    triggerConditions: { minPopulation: 200, minEpoch: 2, maxEpoch: 6 },
    options: [
      {
        id: 'public_trial',
        text: '公开审判，杀一儆百',
        effects: {
          approval: { soldier: 15, official: 10 },
          nationRelation: { random: -30 },
          nationAggression: { random: 0.15 },
          stability: 5,
        },
      },
      {
        id: 'exchange_prisoners',
        text: '秘密交换囚犯',
        effects: { approval: { official: 5 }, nationRelation: { random: -5 } },
      },
      {
        id: 'turn_double_agent',
        text: '策反为双面间谍',
        effects: {
          resourcePercent: { silver: -0.02 },
          approval: { official: 15 },
          nationWealth: { random: -200 },
        },
        randomEffects: [
          {
            chance: 0.3,
            description: '他的身份暴露了，对方以此为由宣战',
            effects: { nationRelation: { random: -40 }, triggerWar: 'random' },
          },
        ],
      },
    ],
  },
  {
    id: 'war_threat',
    name: '战争威胁',
    icon: 'Flame',
    description: '敌国使者没有坐下，也没有喝茶，只放下一支折断的箭。',
    triggerConditions: { minPopulation: 150, minEpoch: 2, maxEpoch: 5 },
    options: [
      {
        id: 'refuse_and_prepare',
        text: '断然拒绝，准备迎战',
        effects: { approval: { soldier: 30, peasant: 10 }, nationRelation: { hostile: -20 }, stability: -5 },
        randomEffects: [
          { chance: 0.6, description: '敌军越过了边境', effects: { triggerWar: 'hostile' } },
          {
            chance: 0.4,
            description: '对方被我们的决心震慑',
            effects: { nationAggression: { hostile: -0.1 }, stability: 10 },
          },
        ],
      },
      {
        id: 'pay_tribute',
        text: '支付贡金，避免战争',
        effects: {
          resourcePercent: { silver: -0.1 },
          approval: { soldier: -25, peasant: -10 },
          nationRelation: { hostile: 10 },
          nationAggression: { hostile: 0.1 },
          stability: -10,
        },
      },
      {
        id: 'stall_for_time',
        text: '拖延谈判，争取时间',
        effects: { approval: { official: 10 } },
        randomEffects: [
          { chance: 0.5, description: '对方识破了拖延之计', effects: { triggerWar: 'hostile' } },
          { chance: 0.3, description: '使者被您的诚意打动', effects: { nationRelation: { hostile: 5 } } },
        ],
      },
    ],
  },
  {
    id: 'great_congress',
    name: '列强会议',
    icon: 'Users',
    description: '各国君主与使节齐聚一城，白天瓜分地图，晚上跳舞。',
    triggerConditions: { minPopulation: 250, minEpoch: 5, maxEpoch: 6 },
    options: [
      {
        id: 'active_participation',
        text: '积极参与，争取利益',
        effects: {
          resourcePercent: { silver: -0.04 },
          approval: { official: 15, soldier: 10 },
          nationRelation: { all: 10 },
          stability: 5,
        },
      },
      {
        id: 'defensive_stance',
        text: '维护现状，防止损失',
        effects: { approval: { official: 5 }, nationRelation: { strongest: 5 } },
      },
      {
        id: 'boycott_congress',
        text: '抵制会议',
        effects: {
          approval: { soldier: 10, official: -10 },
          nationRelation: { all: -15 },
          nationAggression: { all: 0.05 },
        },
      },
    ],
  },
  {
    id: 'forced_trade',
    name: '强制通商',
    icon: 'Ship',
    description: '舰队司令递来一份条约和一块怀表：“签字的时间，到正午为止。”',
    triggerConditions: { minPopulation: 250, minEpoch: 5, maxEpoch: 6 },
    options: [
      {
        id: 'resist_invasion',
        text: '坚决抵抗！',
        effects: {
          approval: { soldier: 30, peasant: 20, merchant: -20 },
          nationRelation: { strongest: -50 },
        },
        randomEffects: [
          {
            chance: 0.7,
            description: '舰炮在正午准时开火',
            effects: {
              populationPercent: -0.02,
              stability: -30,
              resourcePercent: { silver: -0.08 },
              triggerWar: 'strongest',
            },
          },
          {
            chance: 0.2,
            description: '舰队调头离去，敬佩我们的勇气',
            effects: { nationRelation: { strongest: 20 }, nationAggression: { strongest: -0.2 } },
          },
        ],
      },
      {
        id: 'sign_treaty',
        text: '签订条约',
        effects: {
          resourcePercent: { silver: 0.03 },
          stability: -20,
          approval: { merchant: 15, soldier: -30, peasant: -15 },
          nationRelation: { strongest: 30 },
          nationAggression: { strongest: -0.2 },
        },
      },
      {
        id: 'delay_tactics',
        text: '拖延周旋',
        effects: { approval: { official: 5 }, nationRelation: { strongest: -15 } },
        randomEffects: [
          {
            chance: 0.5,
            description: '对方失去了耐心',
            effects: { nationAggression: { strongest: 0.15 }, triggerWar: 'strongest' },
          },
        ],
      },
    ],
  },
];
