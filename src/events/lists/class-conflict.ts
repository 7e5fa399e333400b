import type { GameEvent } from '../records';

/** Two sides want opposite things, and both are looking at the ruler. */
export const CLASS_CONFLICT_EVENTS: readonly GameEvent[] = [
  {
    id: 'progressive_tax_debate',
    name: '累进税制之争',
    icon: 'Coins',
    image: null,
    description:
      '国库见底，两份奏章同时送到案头。一份写着“有十金者纳一金，有千金者纳三百金”；另一份写着“人皆一命，税亦均等”。两派的支持者已经在街上对骂了。',
    triggerConditions: {
      minEpoch: 4,
      minPopulation: 100,
      classConditions: { capitalist: { minWealthShare: 0.2 }, merchant: { minWealthShare: 0.15 } },
    },
    options: [
      {
        id: 'progressive_tax',
        text: '实施累进税制',
        description: '富人多出，穷人少出。富人记性都很好。',
        effects: {
          resourcePercent: { silver: 0.05 },
          stability: -8,
          approval: { peasant: 20, worker: 18, merchant: -20, capitalist: -30, landowner: -15 },
          stratumDemandMod: { peasant: 0.1, worker: 0.08, capitalist: -0.15, landowner: -0.1 },
        },
      },
      {
        id: 'poll_tax',
        text: '实施人头税',
        description: '一人一份，童叟无欺，也童叟无免。',
        effects: {
          resourcePercent: { silver: 0.012 },
          stability: -15,
          approval: { peasant: -25, worker: -20, merchant: 15, capitalist: 20 },
        },
      },
      {
        id: 'tax_compromise',
        text: '混合税制',
        description: '谁都不满意，谁都能接受。',
        effects: {
          resourcePercent: { silver: 0.045 },
          stability: -3,
          approval: { peasant: 5, worker: 5, merchant: -8, capitalist: -10 },
          stratumDemandMod: { peasant: 0.05, worker: 0.04, capitalist: -0.08, landowner: -0.05 },
        },
      },
    ],
  },
  {
    id: 'foreign_drug_trade',
    name: '鸦片贸易危机',
    icon: 'AlertTriangle',
    image: null,
    description:
      '外国商船卸下一箱箱黑色的膏药，运走一箱箱白银。御史上书说，再过十年，“几无可以御敌之兵，且无可以充饷之银”。商人们则说，这只是生意。',
    triggerConditions: { minEpoch: 5, classConditions: { merchant: { minPop: 15 } } },
    options: [
      {
        id: 'strict_prohibition',
        text: '严禁鸦片，销毁存货',
        description: '石灰池里烧了二十多天，远处有炮舰在看。',
        effects: {
          resourcePercent: { silver: -0.02 },
          stability: 10,
          approval: { peasant: 20, official: 15, soldier: 10, merchant: -25 },
          nationRelation: { strongest: -40 },
          nationAggression: { strongest: 0.25 },
        },
        randomEffects: [
          {
            chance: 0.4,
            description: '炮舰驶入内河，战争爆发了',
            effects: { stability: -30, populationPercent: -0.012, triggerWar: 'strongest' },
          },
        ],
      },
      {
        id: 'legalize_and_tax',
        text: '合法化并征税',
        description: '国库多了一项收入，街上多了许多空洞的眼睛。',
        effects: {
          resourcePercent: { silver: 0.012 },
          stability: -10,
          approval: { peasant: -25, cleric: -20, merchant: 20, official: -10 },
        },
      },
      {
        id: 'diplomatic_negotiation',
        text: '外交谈判',
        description: '派最有耐心的使节，带上最厚的条约草稿。',
        effects: {
          resourcePercent: { silver: -0.012 },
          stability: 3,
          approval: { official: 10, merchant: 5 },
          nationRelation: { strongest: -5 },
        },
        randomEffects: [
          {
            chance: 0.4,
            description: '对方同意限制贸易数量',
            effects: { nationRelation: { strongest: 10 }, stability: 5 },
          },
        ],
      },
    ],
  },
  {
    id: 'currency_crisis',
    name: '货币贬值危机',
    icon: 'Coins',
    image: null,
    description: '国库里能听见自己的脚步声。铸币局长悄悄递上一枚新币样：一样的大小，一样的头像，只是银子少了三成。',
    triggerConditions: { minEpoch: 2, resourcePercent: { silver: { max: 150 } } },
    options: [
      {
        id: 'debase_currency',
        text: '批准货币减值计划',
        description: '第一个花出去的人不会吃亏。',
        effects: {
          resourcePercent: { silver: 0.05 },
          stability: -8,
          approval: { merchant: -20, capitalist: -25, peasant: -10, official: 10 },
          buildingProductionMod: { barracks: -0.15, training_ground: -0.1 },
        },
        randomEffects: [{ chance: 0.5, effects: { stability: -15, approval: { merchant: -20, peasant: -15 } } }],
      },
      {
        id: 'raise_taxes',
        text: '老实加税',
        description: '至少每个人都知道自己为什么生气。',
        effects: {
          resourcePercent: { silver: 0.03 },
          stability: -5,
          approval: { peasant: -15, merchant: -10, landowner: -10 },
        },
      },
      {
        id: 'cut_spending',
        text: '削减开支',
        description: '宫里的蜡烛减半，军官的俸禄也减半。',
        effects: {
          resourcePercent: { silver: 0.02 },
          stability: -3,
          approval: { official: -20, soldier: -15, peasant: 5 },
        },
      },
    ],
  },
  {
    id: 'succession_dispute',
    name: '继承权之争',
    icon: 'Crown',
    image: null,
    description:
      '老领主咽气前只说了一句“交给最合适的那个”。长子有族谱，幼子有才名，两人的随从已经在同一座宅子里各占了一半的走廊。',
    triggerConditions: {
      minEpoch: 2,
      minStability: 40,
      classConditions: { landowner: { minInfluenceShare: 0.15 }, official: { minPop: 5 } },
    },
    options: [
      {
        id: 'support_eldest',
        text: '支持长子',
        description: '规矩就是规矩，祠堂里的牌位都点头了。',
        effects: { stability: 5, approval: { landowner: 15, cleric: 10, official: -10, peasant: -5 } },
      },
      {
        id: 'support_younger',
        text: '支持幼子',
        description: '能者居之。老人们把家谱锁了起来。',
        effects: {
          resourcePercent: { culture: -0.3 },
          stability: -10,
          approval: { landowner: -20, cleric: -15, official: 15, peasant: 10 },
        },
      },
      {
        id: 'split_inheritance',
        text: '分割领土',
        description: '一块好地变成了两块小地，界碑立在麦田中央。',
        effects: { maxPop: -20, stability: -5, approval: { landowner: 5, official: 5 } },
      },
    ],
  },
  {
    id: 'union_recognition_fight',
    name: '工会承认之战',
    icon: 'Users',
    image: null,
    description:
      '工人们选出了自己的代表，工厂主们拒绝和“没有名片的人”谈判。厂门外烧着火桶，厂门内站着雇来的打手，报纸两边都在煽风。',
    triggerConditions: {
      minEpoch: 6,
      classConditions: { worker: { minPop: 50, maxApproval: 55 }, capitalist: { minWealthShare: 0.3 } },
    },
    options: [
      {
        id: 'legalize_unions',
        text: '承认工会合法地位',
        description: '从此每份合同上都有两个签名。',
        effects: {
          stability: -10,
          approval: { worker: 35, peasant: 15, capitalist: -35, merchant: -15 },
          buildingProductionMod: { factory: -0.1, steel_works: -0.1 },
        },
      },
      {
        id: 'ban_unions',
        text: '宣布工会非法',
        description: '会费账本被烧掉了，名单还在人们心里。',
        effects: { stability: -20, approval: { worker: -40, peasant: -20, capitalist: 30, soldier: 10 } },
        randomEffects: [{ chance: 0.4, effects: { populationPercent: -0.012, stability: -25 } }],
      },
      {
        id: 'regulated_unions',
        text: '有条件承认',
        description: '可以集会，但要先登记，还要有官员旁听。',
        effects: {
          stability: 0,
          approval: { worker: 10, capitalist: -10, official: 10 },
          buildingProductionMod: { factory: -0.05, steel_works: -0.05 },
        },
      },
    ],
  },
];
