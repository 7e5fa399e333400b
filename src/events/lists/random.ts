import type { GameEvent } from '../records';

/** What may befall any country of an age. */
export const RANDOM_EVENTS: readonly GameEvent[] = [
  {
    id: 'plague_outbreak',
    name: '瘟疫爆发',
    icon: 'AlertTriangle',
    image: null,
    description:
      '一艘靠岸的商船带来了丝绸，也带来了高烧。起初只是码头上的几个脚夫，三天后连集市的摊主也倒下了。医者们争论病因，祭司们争论罪过，而城门外已经排起了运尸的板车。百姓在等您开口：封城、祈祷，还是听天由命？每拖一天，炊烟就少几缕。',
    triggerConditions: { minPopulation: 80, minEpoch: 1 },
    options: [
      {
        id: 'quarantine',
        text: '实施严格隔离',
        description: '封锁街区，焚烧病衣。商人会骂，活人会多。',
        effects: {
          resourcePercent: { food: -0.03, silver: -0.012 },
          populationPercent: -0.015,
          stability: -5,
          approval: { peasant: -10, merchant: -15 },
          resourceDemandMod: { cloth: 0.2 },
          buildingProductionMod: { market: -0.2 },
        },
      },
      {
        id: 'pray',
        text: '组织祈祷仪式',
        description: '人群聚在一起求神，病也聚在了一起。',
        effects: {
          resourcePercent: { silver: -0.012 },
          populationPercent: -0.03,
          stability: 5,
          approval: { peasant: 10, cleric: 15 },
          resourceDemandMod: { culture: 0.15 },
        },
      },
      {
        id: 'ignore',
        text: '听天由命',
        description: '宫门紧闭，任街上自生自灭。',
        effects: {
          populationPercent: -0.1,
          stability: -15,
          approval: { peasant: -20, merchant: -15 },
          resourceDemandMod: { food: 0.15 },
          buildingProductionMod: { all: -0.25 },
        },
      },
    ],
  },
  {
    id: 'bronze_age_miner_unrest',
    name: '矿工的怨声',
    icon: 'Pickaxe',
    image: null,
    description: '又一条坑道塌了，矿工们抬着同伴堵在官署门前，不肯下井。',
    triggerConditions: { minEpoch: 1, classConditions: { miner: { minPop: 12, maxApproval: 55 } } },
    options: [
      {
        id: 'improve_safety',
        text: '投资改善矿井安全',
        description: '用木料和石块加固每一条坑道。',
        effects: {
          resourcePercent: { wood: -0.06, stone: -0.045 },
          stability: 6,
          approval: { miner: 18, worker: 5 },
          resourceDemandMod: { wood: 0.1, stone: 0.08, tools: 0.05 },
          stratumDemandMod: { miner: 0.15, worker: 0.08 },
          buildingProductionMod: { copper_mine: 0.1, quarry: 0.05 },
        },
      },
      {
        id: 'raise_wage',
        text: '提高矿工待遇',
        description: '危险照旧，至少酒钱多了些。',
        effects: {
          resourcePercent: { silver: -0.022 },
          stability: 3,
          approval: { miner: 15 },
          resourceDemandMod: { food: 0.05, tools: 0.03 },
          stratumDemandMod: { miner: 0.12 },
          buildingProductionMod: { copper_mine: 0.08 },
        },
      },
      {
        id: 'crackdown_miner',
        text: '严厉镇压闹事者',
        description: '让士兵把他们赶回井下。',
        effects: {
          stability: -10,
          approval: { miner: -20, soldier: 8 },
          resourceDemandMod: { tools: 0.1, food: 0.05 },
          stratumDemandMod: { miner: -0.2, soldier: 0.15 },
          buildingProductionMod: { copper_mine: -0.15 },
        },
      },
    ],
  },
  {
    id: 'industrial_general_strike',
    name: '总罢工风潮',
    icon: 'Hammer',
    image: null,
    description: '清晨没有一声汽笛。工人们把工具整齐地摆在厂门口，然后转身走了。',
    triggerConditions: {
      minEpoch: 6,
      classConditions: { worker: { minPop: 30, maxApproval: 50, maxWealthDelta: 5 } },
    },
    options: [
      {
        id: 'agree_partial',
        text: '部分接受诉求',
        description: '加一点工钱，减一点工时，先让机器转起来。',
        effects: {
          resourcePercent: { silver: -0.012 },
          stability: 6,
          approval: { worker: 20, capitalist: -8 },
          resourceDemandMod: { food: 0.1, cloth: 0.08, ale: 0.05 },
          stratumDemandMod: { worker: 0.15, capitalist: -0.1, official: 0.08 },
          buildingProductionMod: { textile_mill: 0.12, industry: 0.1, market: 0.05 },
        },
      },
      {
        id: 'bring_in_replacements',
        text: '从农村招募新工人',
        description: '总有人更饿。工厂主们松了一口气。',
        effects: { stability: -10, approval: { worker: -20, peasant: -6, capitalist: 10 } },
      },
      {
        id: 'negotiate_commission',
        text: '设立劳资调解委员会',
        description: '让双方坐下来，由官员记录每一句话。',
        effects: { stability: 4, approval: { worker: 12, capitalist: -4, official: 6 } },
      },
    ],
  },
  {
    id: 'classical_aqueduct_proposal',
    name: '引水渠提案',
    icon: 'Waves',
    image: null,
    description: '工程师在您面前展开一卷长图：一座石拱长桥，把三十里外的山泉送进城里的每一座喷泉。司库的脸色越来越白。',
    triggerConditions: { minEpoch: 2, maxEpoch: 2, minPopulation: 40 },
    options: [
      {
        id: 'build_aqueduct',
        text: '不惜代价，建造奇观！',
        description: '千年以后，人们仍会从它下面走过。',
        effects: {
          resourcePercent: { silver: -0.05, stone: -0.08, brick: -0.06 },
          maxPop: 25,
          stability: 15,
          approval: { peasant: 20, worker: 15, official: 10 },
        },
      },
      {
        id: 'build_smaller_version',
        text: '先修建一段试试',
        description: '先让半座城喝上干净的水。',
        effects: {
          resourcePercent: { silver: -0.025, stone: -0.08 },
          maxPop: 10,
          stability: 5,
          approval: { peasant: 8, worker: 5 },
        },
      },
      {
        id: 'dig_more_wells',
        text: '“多挖几口井不就行了？”',
        description: '工程师默默卷起了图纸。',
        effects: { resourcePercent: { wood: -0.015 }, stability: -5, approval: { peasant: -5, scribe: -8 } },
      },
    ],
  },
  {
    id: 'exploration_gunpowder_plot',
    name: '火药阴谋',
    icon: 'Bomb',
    image: null,
    description: '一封没有署名的信劝某位大臣明天不要去议事厅。信使说，写信的人手上有硝烟味。',
    triggerConditions: { minEpoch: 4, maxEpoch: 5, minStability: 0, maxStability: 40 },
    options: [
      {
        id: 'raid_hideout',
        text: '立即突袭他们的藏身处',
        description: '地窖里果然堆着三十六桶火药。',
        effects: { stability: 15, approval: { official: 15, landowner: 10 } },
      },
      {
        id: 'public_warning',
        text: '发布公开警告，加强戒备',
        description: '每个路口都设了岗，每个人都成了嫌疑人。',
        effects: {
          resourcePercent: { silver: -0.02 },
          stability: 5,
          approval: { peasant: -8, merchant: -5 },
        },
      },
      {
        id: 'ignore_threat',
        text: '“不过是些乌合之众。”',
        description: '也许信是假的。也许不是。',
        effects: {},
        randomEffects: [
          { chance: 0.25, effects: { populationPercent: -0.01, stability: -20, approval: { peasant: -10 } } },
        ],
      },
    ],
  },
];
