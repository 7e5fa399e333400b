import type { GameEvent } from '../records';

/** Scenes from the history of mankind, each within its ages. */
export const EPOCH_EVENTS: readonly GameEvent[] = [
  {
    id: 'mammoth_hunt',
    name: '猛犸象狩猎',
    icon: 'Target',
    image: null,
    description: '侦察的人气喘吁吁跑回营地：北边的河滩上有一头落单的猛犸象，一条腿陷在泥里。',
    triggerConditions: { maxEpoch: 1, minPopulation: 30 },
    options: [
      {
        id: 'full_hunt',
        text: '全族出动',
        description: '带上所有长矛，还有所有胆量。',
        effects: {
          resourcePercent: { food: 0.015 },
          populationPercent: -0.015,
          approval: { soldier: 15, peasant: 10 },
          resourceDemandMod: { food: 0.05, wood: 0.03 },
          buildingProductionMod: { lumber_camp: -0.05, stone_tool_workshop: -0.05 },
        },
        randomEffects: [
          {
            chance: 0.3,
            description: '巨兽倒下了，肉够吃一整个冬天',
            effects: { resourcePercent: { food: 0.07 }, approval: { soldier: 20 } },
          },
        ],
      },
      {
        id: 'small_party',
        text: '精英小队',
        description: '几个最好的猎手就够了。',
        effects: {
          resourcePercent: { food: 0.03 },
          approval: { soldier: 10 },
          resourceDemandMod: { food: 0.02, wood: 0.01 },
          buildingProductionMod: { stone_tool_workshop: -0.02 },
        },
      },
      {
        id: 'let_it_go',
        text: '放弃狩猎',
        description: '活着的人比象牙重要。',
        effects: {
          stability: 5,
          approval: { peasant: 5, soldier: -10 },
          stratumDemandMod: { soldier: -0.05 },
        },
      },
    ],
  },
  {
    id: 'crusade_call',
    name: '十字军召唤',
    icon: 'Cross',
    image: null,
    description: '大主教在露天弥撒上高呼“这是神的旨意”，台下的人撕下布条，缝成十字。',
    triggerConditions: { minEpoch: 3, maxEpoch: 4 },
    options: [
      {
        id: 'lead_crusade',
        text: '领导十字军',
        description: '亲自扛起那面旗。',
        effects: {
          resourcePercent: { silver: -0.012, culture: 0.06 },
          populationPercent: -0.025,
          approval: { cleric: 30, soldier: 25, landowner: 15, peasant: -20 },
          resourceDemandMod: { food: 0.1, tools: 0.08 },
        },
        randomEffects: [
          {
            chance: 0.4,
            description: '圣城光复，战利品装满了船舱',
            effects: { resourcePercent: { silver: 0.08, culture: 0.05 }, approval: { soldier: 20 } },
          },
          {
            chance: 0.3,
            description: '远征军在沙漠中断了水',
            effects: { populationPercent: -0.012, stability: -15 },
          },
        ],
      },
      {
        id: 'send_army',
        text: '派遣军队',
        description: '派别人去，给自己留个席位。',
        effects: {
          resourcePercent: { silver: -0.03, culture: 0.03 },
          populationPercent: -0.012,
          approval: { cleric: 15, soldier: 10 },
          resourceDemandMod: { food: 0.05, tools: 0.03 },
        },
      },
      {
        id: 'financial_support',
        text: '只提供资金',
        description: '金币也能上战场。',
        effects: {
          resourcePercent: { silver: -0.025 },
          approval: { cleric: 10, soldier: -10, merchant: -5 },
          resourceDemandMod: { silver: 0.05 },
        },
      },
      {
        id: 'refuse_crusade',
        text: '拒绝参与',
        description: '神的旨意，请神自己去办。',
        effects: {
          approval: { cleric: -25, soldier: -15, merchant: 15, peasant: 10 },
          stratumDemandMod: { cleric: -0.1 },
        },
      },
    ],
  },
  {
    id: 'vassal_rebellion',
    name: '诸侯叛乱',
    icon: 'Swords',
    description: '削藩的诏书才到半路，几位大诸侯已经合兵一处，打出“清君侧”的旗号向都城开来。',
    triggerConditions: {
      minEpoch: 2,
      maxEpoch: 4,
      minPopulation: 200,
      classConditions: { landowner: { maxApproval: 40 } },
    },
    options: [
      {
        id: 'crush_rebellion',
        text: '派大军平叛',
        description: '天子之土，不容二主。',
        effects: {
          resourcePercent: { silver: -0.025 },
          stability: -25,
          approval: { soldier: 20, official: 15, landowner: -30 },
          resourceDemandMod: { tools: 0.15, food: 0.1 },
        },
        randomEffects: [
          {
            chance: 0.6,
            description: '叛军溃散，诸侯授首',
            effects: {
              stability: 35,
              resourcePercent: { silver: 0.012 },
              approval: { landowner: -20, official: 20 },
            },
          },
          {
            chance: 0.4,
            description: '王师大败，都城震动',
            effects: {
              stability: -40,
              populationPercent: -0.015,
              approval: { soldier: -20, peasant: -30 },
            },
          },
        ],
      },
      {
        id: 'negotiate_peace',
        text: '与叛军谈判',
        description: '诏书可以改，城墙不好修。',
        effects: {
          stability: 10,
          approval: { landowner: 25, official: -20, soldier: -15 },
          stratumDemandMod: { official: -0.1 },
        },
      },
      {
        id: 'abandon_reform',
        text: '撤回削藩政策',
        description: '起草诏书的人需要一个替罪羊。',
        effects: {
          stability: 15,
          approval: { landowner: 40, official: -30, peasant: -10 },
          stratumDemandMod: { official: -0.15 },
        },
      },
    ],
  },
  {
    id: 'black_ships',
    name: '黑船来航',
    icon: 'Ship',
    description: '四艘冒着黑烟的铁船停在港外，炮口朝着城楼。船上的人说，他们只是来做生意的。',
    triggerConditions: { minEpoch: 5, maxEpoch: 6, minPopulation: 350 },
    options: [
      {
        id: 'open_ports',
        text: '开港通商',
        description: '关了二百年的门，打开只要一天。',
        effects: {
          resourcePercent: { silver: 0.012, culture: 0.03 },
          stability: -20,
          approval: { merchant: 35, official: -20, soldier: -30, peasant: -15, landowner: -20 },
          nationRelation: { all: 20 },
          nationAggression: { all: -0.15 },
        },
        randomEffects: [
          {
            chance: 0.5,
            description: '新知识随货物一同上岸',
            effects: {
              resourcePercent: { silver: 0.012, science: 0.05 },
              stability: 15,
              nationRelation: { random: 10 },
            },
          },
          {
            chance: 0.3,
            description: '洋货冲垮了本地作坊',
            effects: { stability: -25, approval: { peasant: -20, worker: -20 } },
          },
        ],
      },
      {
        id: 'limited_trade',
        text: '限制性通商',
        description: '一个港口，一条街，一本账。',
        effects: {
          resourcePercent: { silver: 0.012 },
          stability: -5,
          approval: { merchant: 15, official: 5, soldier: -10 },
          resourceDemandMod: { silver: 0.02, tools: 0.01 },
        },
      },
      {
        id: 'resist_foreigners',
        text: '攘夷！驱逐外国人！',
        description: '把旧炮推上海岸，擦掉上面的鸟粪。',
        effects: {
          stability: -10,
          approval: { soldier: 30, peasant: 15, merchant: -30, official: 10 },
          nationRelation: { all: -30 },
          nationAggression: { all: 0.2 },
        },
        randomEffects: [
          {
            chance: 0.6,
            description: '黑船开炮了',
            effects: {
              resourcePercent: { silver: -0.025 },
              populationPercent: -0.012,
              stability: -30,
              triggerWar: 'strongest',
            },
          },
        ],
      },
    ],
  },
  {
    id: 'chariot_warfare',
    name: '战车冲锋',
    icon: 'Swords',
    description: '两匹马，一辆车，一个驭手，一个弓手。从今往后，平原属于有轮子的人。',
    triggerConditions: { minEpoch: 1, maxEpoch: 2 },
    options: [
      {
        id: 'invest_chariots',
        text: '组建战车部队',
        description: '让贵族子弟学会站着驾车。',
        effects: {
          resourcePercent: { silver: -0.04, wood: -0.03 },
          approval: { soldier: 25, landowner: 20 },
        },
      },
      {
        id: 'counter_tactics',
        text: '研究反制战术',
        description: '轮子怕什么？怕沟。',
        effects: { resourcePercent: { science: 0.03 }, approval: { soldier: 10 } },
      },
    ],
  },
  {
    id: 'steam_engine_revolution',
    name: '蒸汽机的改良',
    icon: 'Settings',
    description: '一位仪器匠给矿井的抽水机加了个独立的冷凝器。煤耗少了四分之三，世界从此不一样了。',
    triggerConditions: { minEpoch: 6 },
    options: [
      {
        id: 'industrialize_rapidly',
        text: '全面工业化',
        description: '让每条河边都立起烟囱。',
        effects: {
          buildingProductionMod: { factory: 0.5, mine: 0.3 },
          resourcePercent: { coal: -0.2 },
          approval: { capitalist: 40 },
        },
      },
      {
        id: 'regulated_adoption',
        text: '稳步推进',
        description: '先培训司炉，再点火。',
        effects: {
          resourcePercent: { coal: -0.1 },
          stability: 5,
          approval: { official: 10 },
          buildingProductionMod: { factory: 0.2 },
        },
      },
    ],
  },
];
