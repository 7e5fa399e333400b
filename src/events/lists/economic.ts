import type { GameEvent } from '../records';

/** Harvests, fashions, shortages and bubbles: mostly felt on the market for some weeks. */
export const ECONOMIC_EVENTS: readonly GameEvent[] = [
  {
    id: 'trade_boom',
    name: '贸易繁荣',
    icon: 'Coins',
    description: '今年的商队比往年早到了一个月，骆驼的铃声一直响到半夜。',
    triggerConditions: { minPopulation: 60, minEpoch: 1, maxEpoch: 5 },
    options: [
      {
        id: 'encourage_trade',
        text: '鼓励贸易，减免商税',
        effects: {
          approval: { merchant: 15, capitalist: 10 },
          resourceDemandMod: { cloth: 0.25, spice: 0.3 },
          buildingProductionMod: { industry: 0.1 },
        },
      },
      {
        id: 'regulate_trade',
        text: '规范市场，征收关税',
        effects: {
          resourcePercent: { silver: 0.05 },
          approval: { merchant: -10, official: 5 },
          resourceDemandMod: { cloth: -0.1 },
        },
      },
      {
        id: 'monopolize',
        text: '国家专营，垄断贸易',
        effects: {
          resourcePercent: { silver: 0.08 },
          approval: { merchant: -20, capitalist: -15 },
          buildingProductionMod: { industry: -0.15 },
          stability: -5,
        },
      },
    ],
  },
  {
    id: 'foreign_embargo',
    name: '外国禁运',
    icon: 'Globe',
    description: '邻国的港口一夜之间对我们的船只关上了闸门，仓库里的香料开始论两卖。',
    triggerConditions: { minPopulation: 100, minEpoch: 2, maxEpoch: 5 },
    options: [
      {
        id: 'develop_domestic',
        text: '发展国内替代产业',
        effects: {
          resourcePercent: { silver: -0.05 },
          buildingProductionMod: { industry: 0.2 },
          resourceDemandMod: { spice: -0.3, cloth: -0.2 },
          approval: { artisan: 15, capitalist: 10 },
          stability: -3,
          nationRelation: { hostile: -10 },
        },
      },
      {
        id: 'smuggling',
        text: '默许走私活动',
        effects: {
          approval: { merchant: 10, official: -10 },
          resourceDemandMod: { spice: 0.1 },
          stability: -5,
          nationRelation: { hostile: -15 },
        },
      },
      {
        id: 'negotiate',
        text: '外交斡旋，寻求解禁',
        effects: {
          resourcePercent: { silver: -0.03 },
          approval: { official: 5 },
          nationRelation: { hostile: 5 },
        },
        randomEffects: [
          {
            chance: 0.4,
            description: '禁令解除了！',
            effects: {
              resourceDemandMod: { spice: 0.2, cloth: 0.15 },
              stability: 5,
              nationRelation: { hostile: 20 },
            },
          },
        ],
      },
    ],
  },
  {
    id: 'south_sea_bubble',
    name: '南海泡沫',
    icon: 'Ship',
    description: '一家公司宣布要“从事一项极有利可图、但暂不公开内容的事业”，股票当天售罄。',
    triggerConditions: { minPopulation: 150, minEpoch: 5, maxEpoch: 6 },
    options: [
      {
        id: 'invest_heavily',
        text: '大量购入股票',
        effects: { resourcePercent: { silver: -0.08 } },
        randomEffects: [
          {
            chance: 0.25,
            description: '在最高点卖出了！',
            effects: { resourcePercent: { silver: 0.15 }, approval: { capitalist: 20 } },
          },
          {
            chance: 0.6,
            description: '泡沫破裂！',
            effects: {
              resourcePercent: { silver: -0.12 },
              stability: -20,
              approval: { capitalist: -25, merchant: -15 },
            },
          },
        ],
      },
      {
        id: 'regulate_market',
        text: '加强市场监管',
        effects: { resourcePercent: { silver: -0.02 }, approval: { capitalist: -15, official: 10 }, stability: 8 },
      },
      {
        id: 'let_it_crash',
        text: '静观其变',
        effects: {},
        randomEffects: [
          {
            chance: 0.7,
            description: '市场一夜崩盘！',
            effects: { stability: -15, approval: { merchant: -20, capitalist: -20 } },
          },
        ],
      },
    ],
  },
  {
    id: 'great_famine',
    name: '大饥荒',
    icon: 'Skull',
    description: '连续两季颗粒无收。村口的榆树皮被剥到了一人高，再往上就够不着了。',
    triggerConditions: { minPopulation: 150, minEpoch: 2, maxEpoch: 5 },
    options: [
      {
        id: 'free_distribution',
        text: '开仓放粮，赈济灾民',
        effects: {
          resourcePercent: { food: -0.1, silver: -0.03 },
          populationPercent: -0.02,
          approval: { peasant: 25, serf: 20, merchant: -15 },
          stability: 10,
        },
      },
      {
        id: 'import_grain',
        text: '紧急进口粮食',
        effects: {
          resourcePercent: { silver: -0.08 },
          populationPercent: -0.015,
          approval: { merchant: 10, peasant: 10 },
          nationRelation: { friendly: 10 },
          nationWealth: { friendly: 200 },
        },
      },
      {
        id: 'let_market_handle',
        text: '让市场自行调节',
        effects: {
          populationPercent: -0.05,
          stability: -20,
          approval: { peasant: -30, serf: -25, merchant: 10 },
        },
      },
    ],
  },
  {
    id: 'winter_preparation',
    name: '寒冬将至',
    icon: 'Snowflake',
    description: '大雁走得比往年早，松鼠藏的果子比往年多。老人们说：“今年的雪会埋到窗沿。”',
    triggerConditions: { minPopulation: 50 },
    options: [
      {
        id: 'encourage_stockpiling',
        text: '鼓励民众储备物资',
        effects: {
          resourceDemandMod: { food: 0.25, cloth: 0.3, wood: 0.2 },
          stratumDemandMod: { peasant: 0.15, worker: 0.12 },
          approval: { peasant: 10 },
          stability: 3,
        },
      },
      {
        id: 'price_control',
        text: '实施物价管控',
        effects: {
          resourceDemandMod: { food: 0.1, cloth: 0.15 },
          approval: { merchant: -15, peasant: 15 },
          stability: 5,
        },
      },
      {
        id: 'do_nothing',
        text: '任由市场调节',
        effects: {
          resourceDemandMod: { food: 0.35, cloth: 0.4 },
          stratumDemandMod: { landowner: 0.2, merchant: 0.15 },
          approval: { peasant: -10 },
          stability: -5,
        },
      },
    ],
  },
];
