import type { GameEvent } from '../records';
import { chance, choice } from './choices';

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
    id: 'diplomatic_incident',
    name: '外交风波',
    icon: 'AlertTriangle',
    description: '宴席上，外国使节的座位被安排在了马厩旁边。没人承认这是谁的主意。',
    triggerConditions: { minPopulation: 150, minEpoch: 2, maxEpoch: 5 },
    options: [
      choice('apologize', '公开道歉，撤换礼官', {
        resourcePercent: { silver: -0.02 },
        approval: { official: -10 },
        nationRelation: { random: 15 },
      }),
      choice('deny_fault', '坚称这是古老的礼节', { approval: { official: 10 }, nationRelation: { random: -15 } }),
      choice('blame_scapegoat', '把罪名推给一个仆人', {
        approval: { peasant: -10, official: 5 },
        nationRelation: { random: 5 },
        stability: -3,
      }),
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
    id: 'trade_delegation',
    name: '贸易使团来访',
    icon: 'Briefcase',
    description: '二十头骡子驮着香料与玻璃停在城门外，领队的商人只问一件事：关税多少？',
    triggerConditions: { minPopulation: 150, minEpoch: 2, maxEpoch: 6 },
    options: [
      choice('grand_reception', '盛大接待，敞开市场', {
        resourcePercent: { silver: -0.03 },
        approval: { merchant: 20, official: 5 },
        nationRelation: { random: 15 },
        resourceDemandMod: { spice: -0.2 },
      }),
      choice('strict_customs', '照章征税，一枚不少', {
        resourcePercent: { silver: 0.04 },
        approval: { merchant: -10, official: 10 },
        nationRelation: { random: -5 },
        resourceDemandMod: { spice: -0.15 },
      }),
      choice(
        'buy_their_secrets',
        '请他们喝酒，套取航路',
        { resourcePercent: { silver: -0.02 }, approval: { merchant: 10, navigator: 10 } },
        chance(0.5, '醉酒的向导画出了整条航线', { resourcePercent: { silver: 0.05 } }),
        chance(0.3, '领队识破了酒局', { nationRelation: { random: -15 } }),
      ),
    ],
  },
  {
    id: 'trade_war',
    name: '贸易战',
    icon: 'Scale',
    description: '一夜之间，邻国港口对我们的货物加了三倍的税。码头上，布匹堆得比桅杆还高。',
    triggerConditions: { minPopulation: 200, minEpoch: 3, maxEpoch: 6 },
    options: [
      choice(
        'retaliate_tariffs',
        '以牙还牙，加征关税',
        {
          approval: { merchant: -10, artisan: 10 },
          nationRelation: { random: -20 },
          nationMarketVolatility: { random: 0.1 },
          resourceDemandMod: { spice: -0.3 },
        },
        chance(0.4, '对方先撑不住了', {
          resourcePercent: { silver: 0.03 },
          nationRelation: { random: 10 },
          resourceDemandMod: { cloth: 0.1 },
        }),
        chance(0.3, '对方又加了一道税', { resourcePercent: { silver: -0.03 }, nationRelation: { random: -10 } }),
      ),
      choice('seek_new_markets', '把船队派往别处', {
        resourcePercent: { silver: -0.03 },
        approval: { merchant: 15 },
        nationRelation: { all: 5, exclude: ['hostile'] },
      }),
      choice('subsidize_merchants', '由国库收购积压的货物', {
        resourcePercent: { silver: -0.07 },
        approval: { merchant: 20 },
        resourceDemandMod: { cloth: -0.15 },
      }),
    ],
  },
  {
    id: 'resource_competition',
    name: '资源争夺',
    icon: 'Pickaxe',
    description: '两国的勘探队在同一座山的两侧挖洞，昨天，他们在山腹里面对面碰上了。',
    triggerConditions: { minPopulation: 180, minEpoch: 2, maxEpoch: 5 },
    options: [
      choice('share_vein', '共同开采，平分矿脉', {
        approval: { official: 5, miner: 10 },
        nationRelation: { random: 15 },
        buildingProductionMod: { mine: 0.1 },
      }),
      choice(
        'claim_territory',
        '插上旗帜，宣布主权',
        {
          approval: { soldier: 15, miner: 15 },
          nationRelation: { random: -25 },
          nationAggression: { random: 0.15 },
          buildingProductionMod: { mine: 0.3 },
        },
        chance(0.3, '对方的矿工换上了军装', { nationRelation: { random: -20 }, triggerWar: 'random' }),
      ),
      choice('sell_claim', '把这一侧的矿权卖给他们', {
        resourcePercent: { silver: 0.06 },
        approval: { soldier: -10, official: -5 },
        nationRelation: { random: 10 },
        nationWealth: { random: 200 },
      }),
    ],
  },
  {
    id: 'military_alliance_offer',
    name: '同盟邀请',
    icon: 'Handshake',
    description: '使者带来一对玉环：“分则各守一半，合则共饮一杯。”他们的边境上正冒着烟。',
    triggerConditions: { minPopulation: 200, minEpoch: 2, maxEpoch: 5 },
    options: [
      choice(
        'accept_alliance',
        '收下玉环，歃血为盟',
        {
          approval: { soldier: 15, merchant: 5 },
          nationRelation: { random: 30, hostile: -10 },
          nationAggression: { random: -0.1 },
        },
        chance(0.3, '盟友的敌人把我们也记在了账上', { nationRelation: { hostile: -15 } }),
      ),
      choice('limited_pact', '只谈互不侵犯', { approval: { official: 10 }, nationAggression: { random: -0.15 } }),
      choice('decline_alliance', '婉拒，保持中立', {
        approval: { soldier: -5 },
        nationRelation: { random: -10 },
        stability: 3,
      }),
    ],
  },
  {
    id: 'arms_race',
    name: '军备竞赛',
    icon: 'Swords',
    description: '探子数过了：邻国的铁匠铺夜里也亮着灯，一共四十七座。',
    triggerConditions: { minPopulation: 200, minEpoch: 2, maxEpoch: 6 },
    options: [
      choice(
        'match_them',
        '他们打多少，我们打多少',
        {
          resourcePercent: { silver: -0.08 },
          approval: { soldier: 25, peasant: -10 },
          nationAggression: { random: -0.1 },
        },
        chance(0.4, '双方都看清了代价，停了炉火', {
          nationRelation: { random: 15 },
          nationAggression: { random: -0.1 },
        }),
      ),
      choice(
        'propose_limits',
        '提议双方裁减军备',
        { approval: { official: 10, soldier: -15 }, nationAggression: { random: -0.1 } },
        chance(0.3, '对方签了字，却没有停工', { nationRelation: { random: -10 }, nationAggression: { random: 0.15 } }),
      ),
      choice('ignore_race', '修我们的水渠去', {
        approval: { peasant: 10, soldier: -20 },
        nationAggression: { random: 0.2 },
      }),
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
    id: 'cultural_exchange',
    name: '文化交流',
    icon: 'BookOpen',
    description: '外国学者在城中住了一个月，临走时想用三车书换一把本地的七弦琴。',
    triggerConditions: { minPopulation: 150, minEpoch: 2, maxEpoch: 6 },
    options: [
      choice('open_academies', '互派学子，敞开书库', {
        resourcePercent: { silver: -0.02, science: 0.05 },
        approval: { scribe: 20 },
        nationRelation: { random: 15 },
      }),
      choice('trade_books', '换。再添一个琴师', {
        resourcePercent: { culture: 0.05 },
        approval: { scribe: 10 },
        nationRelation: { random: 10 },
      }),
      choice('guard_knowledge', '书可以看，不可以带走', {
        approval: { cleric: 10, scribe: -10 },
        nationRelation: { random: -10 },
      }),
    ],
  },
  {
    id: 'religious_mission',
    name: '宗教传教',
    icon: 'Church',
    description: '三个赤脚的异国僧侣在集市上讲经，听的人比买菜的还多。',
    triggerConditions: { minPopulation: 150, minEpoch: 2, maxEpoch: 5 },
    options: [
      choice('welcome_preachers', '准许他们建一座小庙', {
        approval: { cleric: -25, peasant: 10 },
        nationRelation: { random: 20 },
        stability: -3,
      }),
      choice('public_debate', '请他们与本地祭司当众辩论', {
        resourcePercent: { culture: 0.04 },
        approval: { cleric: 10, scribe: 10 },
        nationRelation: { random: 5 },
      }),
      choice('expel_preachers', '礼送出境', {
        approval: { cleric: 20 },
        nationRelation: { random: -20 },
        stability: 2,
      }),
    ],
  },
  {
    id: 'refugee_crisis',
    name: '难民潮',
    icon: 'Users',
    description: '城外的篝火一夜多了三百堆。他们说着邻国的话，怀里抱着种子和孩子。',
    triggerConditions: { minPopulation: 150, minEpoch: 1, maxEpoch: 6 },
    options: [
      choice('welcome_refugees', '打开城门，分给荒地', {
        populationPercent: 0.05,
        resourcePercent: { food: -0.08 },
        approval: { cleric: 15, peasant: -10, landowner: -10 },
        nationRelation: { random: 5 },
        stability: -8,
      }),
      choice('selective_entry', '只收工匠和壮丁', {
        populationPercent: 0.02,
        approval: { official: 5, merchant: 5 },
        nationRelation: { random: -5 },
      }),
      choice('close_gates', '关上城门，送些干粮', {
        resourcePercent: { food: -0.02 },
        approval: { peasant: 5, cleric: -15 },
        nationRelation: { random: -10 },
        stability: -3,
      }),
    ],
  },
  {
    id: 'plague_spread',
    name: '瘟疫蔓延',
    icon: 'Skull',
    description: '邻国的边境村落已经三天没有炊烟。风，正从那边吹来。',
    triggerConditions: { minPopulation: 150, minEpoch: 1, maxEpoch: 5 },
    options: [
      choice('quarantine_border', '封锁边境，一只鸟也不许过', {
        resourcePercent: { silver: -0.03 },
        approval: { merchant: -20 },
        nationRelation: { random: -15 },
        stability: 3,
      }),
      choice(
        'send_healers',
        '派出医者与草药',
        { resourcePercent: { silver: -0.04 }, approval: { cleric: 15 }, nationRelation: { random: 25, all: 5 } },
        chance(0.4, '有医者带着病回到了家乡', { populationPercent: -0.02 }),
      ),
      choice(
        'trust_fate',
        '祈祷，然后照常开市',
        { populationPercent: -0.01, approval: { merchant: 10 } },
        chance(0.6, '瘟疫随着商队进了城', { populationPercent: -0.05, stability: -10 }),
      ),
    ],
  },
  {
    id: 'natural_disaster_aid',
    name: '邻国受灾',
    icon: 'CloudRain',
    description: '洪水退去后，邻国的国王亲自写信来，信纸还是湿的。',
    triggerConditions: { minPopulation: 150, minEpoch: 1, maxEpoch: 6 },
    options: [
      choice('generous_aid', '送去粮食与帐篷', {
        resourcePercent: { food: -0.06, silver: -0.03 },
        approval: { cleric: 15 },
        nationRelation: { random: 35, all: 5 },
        nationWealth: { random: 300 },
      }),
      choice('sell_relief', '按平价卖给他们', {
        resourcePercent: { silver: 0.03 },
        approval: { merchant: 15, cleric: -10 },
        nationWealth: { random: -200 },
      }),
      choice(
        'exploit_weakness',
        '趁机推进界碑',
        {
          populationPercent: 0.02,
          approval: { soldier: 15, cleric: -20 },
          nationRelation: { random: -40 },
          nationAggression: { random: 0.2 },
          stability: -3,
        },
        chance(0.2, '泥泞中的人们拿起了武器', { nationRelation: { random: -20 }, triggerWar: 'random' }),
      ),
    ],
  },
  {
    id: 'royal_marriage',
    name: '联姻提议',
    icon: 'Heart',
    description: '画像里的公主眉眼温和。媒人说，真人还要好看些；探子说，嫁妆里有一支军队。',
    triggerConditions: { minPopulation: 200, minEpoch: 2, maxEpoch: 5 },
    options: [
      choice(
        'accept_marriage',
        '择吉日，备红妆',
        {
          resourcePercent: { silver: -0.05 },
          approval: { official: 10, peasant: 15 },
          nationRelation: { random: 50 },
          nationAggression: { random: -0.3 },
          stability: 5,
        },
        chance(0.3, '嫁来的不只是公主，还有对方的幕僚', { stability: -5 }),
      ),
      choice(
        'offer_cousin',
        '由一位远房堂弟代劳',
        { approval: { official: 5, landowner: 10 }, nationAggression: { random: -0.1 } },
        chance(0.4, '对方觉得受了轻慢', { nationRelation: { random: -20 }, nationAggression: { random: 0.1 } }),
      ),
      choice('refuse_marriage', '婚姻不该写进条约', {
        approval: { official: -10 },
        nationRelation: { random: -20 },
        nationAggression: { random: 0.1 },
      }),
    ],
  },
  {
    id: 'succession_crisis',
    name: '邻国内乱',
    icon: 'Crown',
    description: '老王咽气那天，两个儿子同时给我们送来了加冕的请柬。',
    triggerConditions: { minPopulation: 200, minEpoch: 2, maxEpoch: 5 },
    options: [
      choice(
        'back_elder',
        '赴长子的宴',
        { resourcePercent: { silver: -0.04 }, approval: { official: 10 }, nationRelation: { random: 15 } },
        chance(0.5, '他坐稳了王位，没有忘记朋友', {
          nationRelation: { random: 40 },
          nationAggression: { random: -0.1 },
        }),
        chance(0.3, '次子赢了，也没有忘记', { nationRelation: { random: -40 }, nationAggression: { random: 0.2 } }),
      ),
      choice(
        'seize_opportunity',
        '两边都不去，派军队去',
        {
          approval: { soldier: 20, official: -5 },
          nationRelation: { random: -30 },
          nationAggression: { random: 0.2 },
          nationWealth: { random: -500 },
          stability: -5,
        },
        chance(0.4, '兄弟俩握手言和，一致对外', { nationRelation: { random: -20 }, triggerWar: 'random' }),
      ),
      choice('stay_neutral', '两份贺礼，一样重', {
        resourcePercent: { silver: -0.02 },
        approval: { official: 5 },
        stability: 2,
      }),
    ],
  },
  {
    id: 'intelligence_opportunity',
    name: '情报机会',
    icon: 'Eye',
    description: '一位失宠的外国侍卫长愿意出卖地图，只要一座带葡萄园的小院。',
    triggerConditions: { minPopulation: 200, minEpoch: 3, maxEpoch: 6 },
    options: [
      choice(
        'plant_agent',
        '让他留在原处，当我们的眼睛',
        { resourcePercent: { silver: -0.03 }, approval: { official: 15 }, nationWealth: { random: -100 } },
        chance(0.2, '眼睛被挖了出来，附着一封战书', { nationRelation: { random: -30 }, triggerWar: 'random' }),
        chance(0.5, '第一份密报就值回了葡萄园', { resourcePercent: { silver: 0.05 } }),
      ),
      choice('buy_maps', '买下地图，送他上路', { resourcePercent: { silver: -0.02 }, approval: { soldier: 10 } }),
      choice('inform_rival', '把他交还他的主人', {
        approval: { official: 5, soldier: -5 },
        nationRelation: { random: 30 },
      }),
    ],
  },
  {
    id: 'sabotage_discovered',
    name: '破坏行动',
    icon: 'Bomb',
    description: '粮仓的看守打翻了灯油，却在灰烬里捡到一枚外国军靴上的铜扣。',
    triggerConditions: { minPopulation: 200, minEpoch: 3, maxEpoch: 6 },
    options: [
      choice(
        'retaliate_sabotage',
        '他们的粮仓也该着火了',
        {
          approval: { soldier: 20, official: -5 },
          nationRelation: { random: -30 },
          nationAggression: { random: 0.1 },
          nationWealth: { random: -400 },
        },
        chance(0.4, '纵火者在城墙下被抓个正着', { nationRelation: { random: -20 }, triggerWar: 'random' }),
        chance(0.3, '大火烧掉了他们一冬的军粮', { nationAggression: { random: -0.2 } }),
      ),
      choice('expose_publicly', '把铜扣送给每一国的使节看', {
        approval: { official: 15 },
        nationRelation: { random: -20, all: 5 },
        nationAggression: { random: -0.1 },
      }),
      choice('tighten_guard', '加派岗哨，不动声色', {
        resourcePercent: { silver: -0.03 },
        approval: { soldier: 5, official: 5 },
        stability: 3,
      }),
    ],
  },
  {
    id: 'tribute_demand',
    name: '朝贡要求',
    icon: 'Coins',
    description: '邻国的使者铺开一张长卷，上面写着我们“自愿”进献的礼物，共一百二十样。',
    triggerConditions: { minPopulation: 150, minEpoch: 2, maxEpoch: 5 },
    options: [
      choice(
        'refuse_proudly',
        '把长卷原样退回，缺一个角',
        {
          approval: { soldier: 25, peasant: 15, merchant: -10 },
          nationRelation: { random: -30 },
          nationAggression: { random: 0.15 },
          stability: 5,
        },
        chance(0.5, '对方的大军开始渡河', { nationRelation: { random: -20 }, triggerWar: 'random' }),
      ),
      choice(
        'pay_partial',
        '送上十二样，附一首诗',
        {
          resourcePercent: { silver: -0.05 },
          approval: { official: 10, soldier: -10 },
          nationRelation: { random: 5 },
          nationWealth: { random: 200 },
        },
        chance(0.4, '诗写得太好，对方不再追究', { nationRelation: { random: 15 } }),
      ),
      choice('pay_in_full', '照单全给', {
        resourcePercent: { silver: -0.1 },
        approval: { soldier: -30, peasant: -20 },
        nationRelation: { random: 30 },
        nationAggression: { random: -0.2 },
        nationWealth: { random: 500 },
        stability: -15,
      }),
    ],
  },
  {
    id: 'vassal_rebellion',
    name: '属国叛变',
    icon: 'Flag',
    description: '受我们庇护的小国烧掉了纳贡的账册，又派人来问：今年的援粮什么时候到？',
    triggerConditions: { minPopulation: 250, minEpoch: 3, maxEpoch: 6, hasVassal: true },
    options: [
      choice(
        'punitive_expedition',
        '派兵讨还账册',
        {
          resourcePercent: { silver: -0.06 },
          approval: { soldier: 20 },
          nationRelation: { poorestVassal: -40 },
          nationWealth: { poorestVassal: -300 },
        },
        chance(0.3, '山城开了门，欠下的贡赋装满了车', {
          resourcePercent: { silver: 0.08 },
          nationAggression: { poorestVassal: -0.1 },
        }),
        chance(0.4, '小国的山路吞掉了半支军队', { nationRelation: { poorestVassal: -10 }, stability: -10 }),
      ),
      choice('renegotiate_terms', '减免贡赋，重订盟约', {
        approval: { official: 10, soldier: -15 },
        nationRelation: { poorestVassal: 30 },
        nationAggression: { poorestVassal: -0.2 },
      }),
      choice('let_them_go', '今年不收贡，也不给援粮', {
        resourcePercent: { silver: -0.03 },
        approval: { soldier: -20 },
        nationRelation: { poorestVassal: 10 },
        stability: -5,
      }),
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
    id: 'secret_alliance',
    name: '秘密同盟',
    icon: 'Lock',
    description: '密室里只点了一支蜡烛。对方说：“公开的盟约给百姓看，这一份给我们自己看。”',
    triggerConditions: { minPopulation: 200, minEpoch: 4, maxEpoch: 6 },
    options: [
      choice(
        'sign_secretly',
        '在烛光下签字',
        { approval: { official: 10 }, nationRelation: { random: 35 }, nationAggression: { random: -0.15 } },
        chance(0.4, '誊抄的书吏把副本卖给了报馆', { nationRelation: { friendly: -15 }, stability: -10 }),
      ),
      choice('demand_openness', '要签，就在广场上签', {
        approval: { peasant: 10, official: -5 },
        nationRelation: { random: -10, all: 5 },
        stability: 3,
      }),
      choice('leak_to_rival', '把密约透露给它的对手', {
        resourcePercent: { silver: 0.08 },
        approval: { official: -10, merchant: 5 },
        nationRelation: { random: -40, strongest: 20 },
      }),
    ],
  },
  {
    id: 'intercepted_telegram',
    name: '截获密电',
    icon: 'Radio',
    description: '译电员把纸条推过桌面，手有些抖：第三方提议瓜分的那片土地，是我们的。',
    triggerConditions: { minPopulation: 250, minEpoch: 5, maxEpoch: 6 },
    options: [
      choice(
        'publish_telegram',
        '明早登在头版',
        {
          approval: { soldier: 20, peasant: 15 },
          nationRelation: { hostile: -35 },
          nationAggression: { hostile: 0.1 },
          stability: 5,
        },
        chance(0.3, '对方宣称电报是伪造的', { stability: -5 }),
      ),
      choice('quiet_pressure', '请他们的大使来喝杯茶', {
        approval: { official: 20 },
        nationRelation: { hostile: -5 },
        nationAggression: { hostile: -0.2 },
      }),
      choice(
        'feed_false_reply',
        '以对方盟友的名义回电',
        { approval: { official: 10 }, nationRelation: { hostile: -10 }, nationAggression: { hostile: -0.1 } },
        chance(0.5, '两个密谋者彼此猜忌起来', { nationAggression: { hostile: -0.2 } }),
        chance(0.3, '假电报露了马脚', { nationRelation: { random: -30 } }),
      ),
    ],
  },
  {
    id: 'colonial_standoff',
    name: '殖民地对峙',
    icon: 'MapPin',
    description: '一支探险队升起我们的旗，三百步外，另一支探险队升起了他们的。两位队长正在互赠饼干。',
    triggerConditions: { minPopulation: 250, minEpoch: 5, maxEpoch: 6 },
    options: [
      choice(
        'stand_firm',
        '不许降旗',
        {
          approval: { soldier: 20, capitalist: 10 },
          nationRelation: { random: -30 },
          nationAggression: { random: 0.1 },
          stability: -3,
        },
        chance(0.4, '一声走火，引来了舰队', { triggerWar: 'random' }),
        chance(0.3, '对方先降下了旗', { nationAggression: { random: -0.1 }, stability: 10 }),
      ),
      choice('arbitrate', '请第三国仲裁', {
        resourcePercent: { silver: -0.03 },
        approval: { official: 10 },
        nationRelation: { random: 10 },
      }),
      choice('trade_claims', '用这片沙漠换一座海港', {
        approval: { merchant: 20, soldier: -15 },
        nationRelation: { random: 15 },
        buildingProductionMod: { dockyard: 0.1 },
      }),
    ],
  },
  {
    id: 'diplomatic_insult',
    name: '外交羞辱',
    icon: 'Frown',
    description: '外国君主在阅兵时让乐队奏了我们的国歌——用玩具喇叭。',
    triggerConditions: { minPopulation: 200, minEpoch: 4, maxEpoch: 6 },
    options: [
      choice('declare_war', '"这笔账，到战场上算！"', {
        approval: { soldier: 30, merchant: -25 },
        nationRelation: { random: -50 },
        triggerWar: 'random',
        stability: -10,
      }),
      choice('recall_envoy', '召回大使，断绝宴饮', { approval: { official: 10 }, nationRelation: { random: -20 } }),
      choice('laugh_it_off', '让宫廷乐队也学几支喇叭曲', {
        approval: { peasant: 15, soldier: -15 },
        nationRelation: { random: 5 },
      }),
    ],
  },
  {
    id: 'assassination_abroad',
    name: '海外暗杀',
    icon: 'Skull',
    description: '我国皇储的马车在异国的桥头停下了，再也没有往前走。刺客只有十九岁。',
    triggerConditions: { minPopulation: 250, minEpoch: 5, maxEpoch: 6 },
    options: [
      choice(
        'ultimatum',
        '四十八小时，十条要求',
        {
          approval: { soldier: 30, official: 10 },
          nationRelation: { random: -40 },
          nationAggression: { random: 0.15 },
          stability: -5,
        },
        chance(0.5, '时限在沉默中过去了', { triggerWar: 'random' }),
        chance(0.4, '最后一刻，对方交出了主谋', { nationRelation: { random: 10 }, nationAggression: { random: -0.1 } }),
      ),
      choice(
        'joint_inquiry',
        '要求共同调查',
        { approval: { official: 10, soldier: -15 }, nationAggression: { random: -0.05 } },
        chance(0.4, '调查牵出了对方的高官，他们答应赔偿', {
          resourcePercent: { silver: 0.05 },
          nationRelation: { random: 10 },
        }),
      ),
      choice('mourn_quietly', '让死者安息，不再添新坟', {
        approval: { cleric: 20, soldier: -25 },
        nationRelation: { random: 20 },
        stability: -8,
      }),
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
  {
    id: 'appeasement_demand',
    name: '绥靖要求',
    icon: 'Handshake',
    description: '强国的首相带着雨伞下了马车，他只想要我们邻居的一小块地，并保证这是最后一次。',
    triggerConditions: { minPopulation: 250, minEpoch: 5, maxEpoch: 6 },
    options: [
      choice('accept_demand', '"为了我们这一代的和平！"', {
        approval: { peasant: 15, soldier: -25 },
        nationRelation: { strongest: 30, weakest: -30 },
        nationAggression: { strongest: 0.3 },
        stability: -5,
      }),
      choice(
        'stand_against',
        '"让了这一次，就有下一次！"',
        {
          resourcePercent: { silver: -0.04 },
          approval: { soldier: 20 },
          nationRelation: { strongest: -30, weakest: 30 },
          nationAggression: { strongest: -0.1 },
        },
        chance(0.1, '雨伞收起，战书展开', { triggerWar: 'strongest' }),
      ),
      choice(
        'guarantee_independence',
        '为小国的独立作保',
        {
          approval: { official: 15 },
          nationRelation: { weakest: 40, strongest: -15 },
          nationAggression: { hostile: -0.1 },
        },
        chance(0.4, '保书被撕碎，我们被迫兑现诺言', { nationRelation: { weakest: 10 }, triggerWar: 'hostile' }),
      ),
    ],
  },
  {
    id: 'strategic_canal',
    name: '运河危机',
    icon: 'Ship',
    description: '一名上校在演说里念出暗号，两小时后，运河换了主人。股票比船沉得还快。',
    triggerConditions: { minPopulation: 250, minEpoch: 5, maxEpoch: 6 },
    options: [
      choice(
        'join_intervention',
        '与股东国一同出兵',
        {
          resourcePercent: { silver: -0.06 },
          approval: { soldier: 15, merchant: 15 },
          nationRelation: { strongest: 15, hostile: -25 },
          nationAggression: { hostile: 0.15 },
          nationWealth: { hostile: -300 },
          stability: -5,
        },
        chance(0.4, '登陆变成了战争', { triggerWar: 'hostile' }),
      ),
      choice('recognize_owner', '承认新主人，照付过路费', {
        approval: { official: 10, merchant: -5 },
        nationRelation: { random: 25, strongest: -10 },
        nationWealth: { random: 200 },
      }),
      choice('build_railway', '绕开它：我们修铁路', {
        resourcePercent: { silver: -0.08 },
        approval: { engineer: 20, worker: 15 },
      }),
    ],
  },
  {
    id: 'weapons_deployment',
    name: '边境部署',
    icon: 'Bomb',
    description: '侦察兵数着对岸的炮口。最大的那一门，正对着我们的议会钟楼。',
    triggerConditions: { minPopulation: 200, minEpoch: 4, maxEpoch: 6 },
    options: [
      choice(
        'demand_removal',
        '限期撤走，否则封锁',
        { approval: { soldier: 20, official: 5 }, nationRelation: { random: -25 }, nationAggression: { random: 0.1 } },
        chance(0.3, '对方用炮声作了回答', { triggerWar: 'random' }),
        chance(0.5, '炮口在最后一天转了向', { nationRelation: { random: 10 }, nationAggression: { random: -0.1 } }),
      ),
      choice('deploy_own', '也让他们的钟楼看看炮口', {
        resourcePercent: { silver: -0.05 },
        approval: { soldier: 15, peasant: -10 },
        nationAggression: { random: -0.1 },
        stability: -5,
      }),
      choice('mutual_withdrawal', '提议各退三十里', {
        approval: { official: 10, soldier: -10 },
        nationAggression: { random: -0.2 },
      }),
    ],
  },
  {
    id: 'colonial_conference',
    name: '瓜分会议',
    icon: 'Map',
    description: '十四国代表围着一张空白的地图，用尺子画线。画线的人，没有一个去过那里。',
    triggerConditions: { minPopulation: 250, minEpoch: 5, maxEpoch: 6 },
    options: [
      choice('claim_share', '也要一把尺子', {
        resourcePercent: { silver: 0.08 },
        approval: { merchant: 20, cleric: -20 },
        nationRelation: { strongest: -10 },
      }),
      choice('moderate_lines', '要求在条约里写进禁止奴役', {
        approval: { cleric: 20, official: 5 },
        nationRelation: { all: 5 },
      }),
      choice('walk_out', '退席抗议', { approval: { merchant: -20, peasant: 10 }, nationRelation: { all: -10 } }),
    ],
  },
  {
    id: 'naval_arms_race',
    name: '海军军备竞赛',
    icon: 'Anchor',
    description: '对手的新战舰下水了，报纸按吨位排出了列强的座次。我们在第五。',
    triggerConditions: { minPopulation: 250, minEpoch: 5, maxEpoch: 6 },
    options: [
      choice('build_dreadnoughts', '造更大的，造两艘', {
        resourcePercent: { silver: -0.1 },
        approval: { soldier: 25, worker: 15 },
        nationRelation: { strongest: -15 },
        nationAggression: { strongest: 0.1 },
      }),
      choice(
        'propose_treaty',
        '提议按比例限制吨位',
        {
          approval: { official: 15, soldier: -15 },
          nationRelation: { all: 10 },
          nationAggression: { strongest: -0.1 },
        },
        chance(0.4, '大国们签了字，也松了口气', { stability: 5 }),
      ),
      choice('invest_submarines', '钱花在看不见的船上', {
        resourcePercent: { silver: -0.05 },
        approval: { soldier: 10 },
      }),
    ],
  },
];
