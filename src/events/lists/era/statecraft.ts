import type { GameEvent } from '../../records';
import { chance, stance } from '../choices';

/** Dilemmas of a court that rules an empire. */
export const STATECRAFT: readonly GameEvent[] = [
  {
    id: 'ritual_reform',
    name: '礼制改革',
    icon: 'Scroll',
    description: '礼官呈上三百条新礼：见您要行几步、停几步、咳嗽几声。他已经照着做了，走到您面前用了半个时辰。',
    triggerConditions: { minPopulation: 100, minEpoch: 1, maxEpoch: 3 },
    options: [
      stance('adopt_rites', '全部采用', '礼数越多，越没人敢放肆。', {
        resourcePercent: { culture: 0.1 },
        stability: 15,
        approval: { official: 20, landowner: 15, soldier: -10 },
        resourceDemandMod: { silver: 0.05, cloth: 0.05 },
      }),
      stance('simplify_rites', '三百条减到三十条', '留个样子，别误了正事。', {
        resourcePercent: { culture: 0.03 },
        stability: 8,
        approval: { official: 10, peasant: 5 },
      }),
      stance('mock_rites', '倒退着走出去', '国家大事，不在这几步路上。', {
        stability: -10,
        approval: { official: -20, soldier: 15, peasant: 10 },
        stratumDemandMod: { official: -0.08 },
      }),
    ],
  },
  {
    id: 'wandering_sage',
    name: '周游列国的圣人',
    icon: 'Route',
    description: '他带着七十二个学生和一车竹简，走过十四个国家，每一位国君都说他讲得对，然后请他去下一个国家。',
    triggerConditions: { minPopulation: 150, minEpoch: 2, maxEpoch: 4 },
    options: [
      stance('appoint_sage', '请他留下做丞相', '十四位国君不敢用的人，我来用。', {
        resourcePercent: { culture: 0.15 },
        stability: 15,
        approval: { scribe: 25, peasant: 10, merchant: -15, landowner: -10 },
        resourceDemandMod: { papyrus: 0.05 },
      }),
      stance('fund_school', '给他一座院子讲学', '道理可以留下，权柄不能给。', {
        resourcePercent: { food: -0.02, science: 0.08, culture: 0.04 },
        approval: { scribe: 20, peasant: 5 },
        resourceDemandMod: { food: 0.05, papyrus: 0.1 },
      }),
      stance('send_onward', '“先生讲得对”', '句句都对，没有一句能退敌兵。', {
        stability: -3,
        approval: { scribe: -15, soldier: 10 },
        stratumDemandMod: { scribe: -0.1 },
      }),
    ],
  },
  {
    id: 'great_wall_project',
    name: '万里长城工程',
    icon: 'Building',
    description: '将军在地图上画了一条线，从海边画到沙漠，笔都没有抬。工部尚书看着那条线，慢慢坐到了地上。',
    triggerConditions: { minPopulation: 250, minEpoch: 2, maxEpoch: 4 },
    options: [
      stance(
        'build_wall',
        '不惜代价修建长城',
        '今天流的汗，替子孙挡刀。',
        {
          resourcePercent: { silver: -0.12, stone: -0.15 },
          populationPercent: -0.03,
          stability: -15,
          approval: { soldier: 20, landowner: -10, peasant: -30 },
          resourceDemandMod: { stone: 0.2, food: 0.1, silver: 0.1 },
        },
        chance(0.4, '北方的骑兵望墙而返', { stability: 40, approval: { soldier: 15 } }),
        chance(0.3, '修墙的人推倒了墙', { populationPercent: -0.02, stability: -40, approval: { peasant: -40 } }),
      ),
      stance('limited_fortification', '只修建关键隘口', '骑兵也得走路，堵住路就行。', {
        resourcePercent: { silver: -0.04 },
        stability: 5,
        approval: { soldier: 10, artisan: 5 },
      }),
      stance(
        'reject_wall',
        '放弃修建计划',
        '这么长的一条线，百姓扛不动。',
        { stability: -5, approval: { peasant: 20, soldier: -20, merchant: 10 } },
        chance(0.3, '秋草一黄，骑兵又来了', { resourcePercent: { food: -0.08 }, stability: -20 }),
      ),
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
    id: 'frontier_general_rebellion',
    name: '边将叛乱',
    icon: 'Swords',
    description: '三镇节度使起兵，理由是清君侧。他胖得能压死一匹马，一路上却走得飞快。潼关的烽火，昨夜没有点起来。',
    triggerConditions: {
      minPopulation: 350,
      minEpoch: 3,
      maxEpoch: 5,
      classConditions: { soldier: { maxApproval: 50 } },
    },
    options: [
      stance(
        'flee_capital',
        '弃都出走',
        '人还在，都城就夺得回来。',
        {
          resourcePercent: { culture: -0.05 },
          stability: -40,
          approval: { landowner: -20, peasant: -25, soldier: -10 },
        },
        chance(0.5, '太子在北方登基，重整旗鼓', { stability: 30, approval: { soldier: 15 } }),
      ),
      stance(
        'defend_capital',
        '死守都城',
        '我一走，就没有人肯守了。',
        {
          resourcePercent: { food: -0.08 },
          stability: -20,
          approval: { soldier: 25, peasant: 10, official: 10 },
          resourceDemandMod: { food: 0.15, tools: 0.1 },
        },
        chance(0.4, '叛军内讧，胖将军死在自己儿子手里', { stability: 40, approval: { official: 20 } }),
        chance(0.4, '有人从里面打开城门，城破了', { populationPercent: -0.1, stability: -60 }),
      ),
      stance(
        'seek_foreign_aid',
        '向外族借兵',
        '请人来打虎，虎皮归他们。',
        {
          resourcePercent: { silver: -0.03 },
          stability: -10,
          approval: { peasant: -20, soldier: -15 },
          resourceDemandMod: { silver: 0.1, food: 0.1 },
        },
        chance(0.6, '借来的骑兵冲垮了叛军', { stability: 35 }),
        chance(0.3, '借来的骑兵不走了', { resourcePercent: { silver: -0.1 }, approval: { peasant: -25 } }),
      ),
    ],
  },
  {
    id: 'disarm_generals',
    name: '杯酒释兵权',
    icon: 'Wine',
    description:
      '宴席上您叹了口气，说睡不着。将军们问为什么。您说：“有一天，别人也把黄袍披在你们身上呢？”酒杯停在了半空。',
    triggerConditions: { minPopulation: 250, minEpoch: 3, maxEpoch: 5 },
    options: [
      stance('golden_retirement', '赐田宅，请去养老', '花钱把刀买回来，一把不剩。', {
        resourcePercent: { silver: -0.05 },
        stability: 25,
        approval: { soldier: -25, landowner: 15, official: 15 },
        resourceDemandMod: { silver: 0.05 },
      }),
      stance('rotate_commands', '兵不识将，将不识兵', '没有人喊得动，也就反不了。', {
        stability: 15,
        approval: { soldier: -20, official: 15 },
      }),
      stance(
        'keep_military',
        '“喝酒，喝酒”',
        '替我挡过箭的人，我信得过。',
        { approval: { soldier: 25, official: -10 }, resourceDemandMod: { food: 0.05, silver: 0.05 } },
        chance(0.25, '有人真的备好了黄袍', { stability: -40 }),
      ),
    ],
  },
  {
    id: 'radical_reform',
    name: '激进的变法',
    icon: 'Gavel',
    description:
      '宰相三天没有洗脸，他在写新法：青苗、募役、保甲、市易。反对他的人说他连自己爱吃哪道菜都不知道，怎么知道天下人要什么。',
    triggerConditions: { minPopulation: 300, minEpoch: 3, maxEpoch: 5 },
    options: [
      stance(
        'full_reform',
        '全面推行',
        '病进了骨头，只好下猛药。',
        {
          resourcePercent: { silver: 0.08 },
          stability: -25,
          approval: { peasant: 10, landowner: -35, official: -25, merchant: -20 },
          resourceDemandMod: { silver: 0.1, papyrus: 0.1 },
        },
        chance(0.4, '新法见效，仓廪充实', { resourcePercent: { silver: 0.15, food: 0.1 }, stability: 30 }),
        chance(0.35, '地方官把青苗钱强借给了每一户', { stability: -30, approval: { peasant: -30 } }),
      ),
      stance('pilot_reform', '先在三个州试行', '先看那三个州，活不活得成。', {
        resourcePercent: { silver: 0.02 },
        stability: 3,
        approval: { peasant: 10, landowner: -10 },
      }),
      stance('dismiss_minister', '请他去江南养老', '法是好法，折腾的都是人。', {
        stability: 15,
        approval: { landowner: 25, merchant: 15, peasant: -10 },
        stratumDemandMod: { peasant: -0.05 },
      }),
    ],
  },
  {
    id: 'emperor_personal_campaign',
    name: '皇帝亲征',
    icon: 'Crown',
    description: '大太监说，陛下若御驾亲征，敌人必望风而逃；顺路还可以去他老家看看。兵部尚书当场晕了过去。',
    triggerConditions: { minPopulation: 350, minEpoch: 3, maxEpoch: 5 },
    options: [
      stance(
        'personal_campaign',
        '朕意已决',
        '将士看见我，胆子就大了。',
        {
          resourcePercent: { silver: -0.05, food: -0.1 },
          stability: -10,
          approval: { soldier: 15, official: -25, peasant: -15 },
          resourceDemandMod: { food: 0.15, tools: 0.1, silver: 0.1 },
        },
        chance(0.25, '敌军真的望风而逃', { stability: 40, approval: { soldier: 30 } }),
        chance(0.5, '大军断水，被围在一座土堡', { populationPercent: -0.03, stability: -50 }),
      ),
      stance(
        'send_general',
        '派良将出征',
        '打仗的事，交给会打仗的人。',
        {
          resourcePercent: { silver: -0.03, food: -0.03 },
          approval: { soldier: 15, landowner: 5, official: 10 },
          resourceDemandMod: { food: 0.05, tools: 0.05, silver: 0.05 },
        },
        chance(0.5, '捷报连夜送进了京城', { stability: 15, approval: { soldier: 15 } }),
      ),
      stance('defend_borders', '固守不出', '城墙站着不累，马跑着会累。', {
        stability: 5,
        approval: { soldier: -15, peasant: 10, merchant: 10 },
      }),
    ],
  },
  {
    id: 'grand_secretary_reform',
    name: '首辅改革',
    icon: 'Scale',
    description: '新首辅把田重新量了一遍，把税合成一条，把官员的功过列成一张表。表上第一名和最后一名，都睡不好觉。',
    triggerConditions: { minPopulation: 350, minEpoch: 4, maxEpoch: 6 },
    options: [
      stance(
        'support_reform',
        '一条鞭到底',
        '田在谁手里，税就向谁收。',
        {
          resourcePercent: { silver: 0.1 },
          stability: -15,
          approval: { peasant: 20, landowner: -35, official: -30 },
          resourceDemandMod: { papyrus: 0.1 },
        },
        chance(0.5, '各地衙门，没有人再敢拖欠', { resourcePercent: { silver: 0.08 }, stability: 30 }),
        chance(0.3, '首辅病逝，政敌抄了他的家', { stability: -25, approval: { official: -15 } }),
      ),
      stance('keep_tables', '只留那张表', '先把混日子的官找出来。', {
        resourcePercent: { silver: 0.03 },
        stability: 5,
        approval: { official: -10, peasant: 5 },
        resourceDemandMod: { papyrus: 0.05 },
      }),
      stance('old_practice', '照旧例', '量来量去，只会量出仇人。', {
        stability: 10,
        approval: { landowner: 20, official: 20, peasant: -20 },
        stratumDemandMod: { peasant: -0.15 },
      }),
    ],
  },
  {
    id: 'universal_taxation',
    name: '官绅一体纳粮',
    icon: 'HandCoins',
    description:
      '告示只有八个字：官绅一体，当差纳粮。读书人聚在文庙前哭，说斯文扫地。扫地的老人停下来，问他们地怎么了。',
    triggerConditions: { minPopulation: 350, minEpoch: 4, maxEpoch: 6 },
    options: [
      stance(
        'enforce_universal_tax',
        '一体遵行',
        '读书人也吃粮，就也该纳粮。',
        {
          resourcePercent: { silver: 0.12 },
          stability: -20,
          approval: { peasant: 30, worker: 20, landowner: -40, scribe: -30 },
          resourceDemandMod: { silver: 0.1 },
        },
        chance(0.4, '罢考的书生回来了，账也平了', { stability: 30 }),
        chance(0.3, '士绅联名罢市，店铺全关了门', { resourcePercent: { silver: -0.05 }, approval: { merchant: -25 } }),
      ),
      stance('partial_exemption', '有功名者免一半', '给斯文留一半脸面。', {
        resourcePercent: { silver: 0.05 },
        approval: { peasant: 10, landowner: -15, scribe: -5 },
      }),
      stance('abolish_plan', '收回告示', '得罪了读书人，谁来写告示？', {
        stability: 8,
        approval: { landowner: 25, scribe: 20, peasant: -20 },
        stratumDemandMod: { peasant: -0.15 },
      }),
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
            description: '黑船向城楼开了炮',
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
    id: 'defenestration',
    name: '掷出窗外事件',
    icon: 'AlertTriangle',
    description:
      '一群愤怒的代表冲进市政厅，把两位总督和一位秘书从窗口扔了出去。三人落在粪堆上，毫发无伤。双方都说这是神迹。',
    triggerConditions: {
      minPopulation: 250,
      minEpoch: 3,
      maxEpoch: 5,
      classConditions: { cleric: { maxApproval: 50 } },
    },
    options: [
      stance(
        'punish_rebels',
        '派兵惩办',
        '今天扔的是总督，明天就是我。',
        {
          resourcePercent: { silver: -0.03 },
          populationPercent: -0.012,
          stability: -20,
          approval: { cleric: 30, soldier: 10, merchant: -20 },
          resourceDemandMod: { food: 0.05, tools: 0.05 },
        },
        chance(0.5, '战火烧过边界，收不住了', {
          resourcePercent: { silver: -0.05 },
          populationPercent: -0.05,
          stability: -30,
        }),
      ),
      stance('letter_of_majesty', '重申信仰自由', '各信各的，窗口就安全了。', {
        resourcePercent: { culture: 0.03 },
        population: 30,
        stability: 15,
        approval: { cleric: -20, merchant: 20, peasant: 10, soldier: -5 },
      }),
      stance('brick_windows', '把窗户砌小一点', '治不了心病，先治窗户。', {
        stability: 3,
        approval: { artisan: 10, official: 5 },
        resourceDemandMod: { brick: 0.05 },
      }),
    ],
  },
];
