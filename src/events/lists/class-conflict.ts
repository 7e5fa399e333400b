import type { GameEvent } from '../records';
import { chance, stance } from './choices';

/** Strata against each other: every choice pleases some and angers others. */
export const CLASS_CONFLICT_EVENTS: readonly GameEvent[] = [
  {
    id: 'bread_price_crisis',
    name: '面包价格暴涨',
    icon: 'Wheat',
    description:
      '天没亮，面包铺前的队已经拐过三个街口。昨天一天的工钱能买一整条，今天只够半条。粮商说是年成不好，排队的女人指着他的仓库：“那你夜里点着灯，数的是什么？”',
    triggerConditions: {
      minPopulation: 50,
      minEpoch: 3,
      classConditions: { peasant: { maxApproval: 50 }, merchant: { minWealthShare: 0.2 } },
    },
    options: [
      stance('price_control', '“面包只许卖这个价！”', '价牌钉在铺门上。粮商宁可关门，也不肯赔本。', {
        stability: 3,
        approval: { peasant: 20, worker: 15, merchant: -25 },
        resourceDemandMod: { food: -0.1 },
        buildingProductionMod: { market: -0.1, farm: -0.05 },
      }),
      stance('open_granary', '打开官仓平抑粮价', '今天人人买得起。明年若再歉收，仓里就是空的。', {
        resourcePercent: { food: -0.05 },
        stability: 10,
        approval: { peasant: 25, merchant: -15, worker: 15 },
        resourceDemandMod: { food: -0.15 },
      }),
      stance(
        'let_them_eat_cake',
        '“没有面包，吃点心嘛”',
        '粮商们举杯称是。这句话天黑前就会传遍全城。',
        { stability: -10, approval: { merchant: 15, peasant: -30, worker: -20 } },
        { chance: 0.4, effects: { populationPercent: -0.01, stability: -25 } },
      ),
    ],
  },
  {
    id: 'worker_peasant_alliance',
    name: '工农联盟的萌芽',
    icon: 'Handshake',
    description:
      '酒馆的墙上，矿灯和镰刀挂在了同一根钉子上。工人和佃户昨夜头一回坐到一桌，约好工钱不涨就不开工，租子不减就不下地。厂主劝您赶在他们人多之前动手。',
    triggerConditions: {
      minEpoch: 5,
      classConditions: {
        worker: { minPop: 20, maxApproval: 55 },
        peasant: { maxApproval: 55 },
        capitalist: { minWealthShare: 0.25 },
      },
    },
    options: [
      stance('negotiate_alliance', '请他们派代表来谈', '工钱涨一点，租子减一点，由有钱的人家来付。', {
        resourcePercent: { silver: -0.02 },
        stability: 5,
        approval: { worker: 20, peasant: 15, capitalist: -15, landowner: -15 },
        stratumDemandMod: { peasant: 0.05, worker: 0.08, capitalist: -0.05 },
      }),
      stance('divide_alliance', '降粮价，不降租子', '工人吃得便宜，农民卖得便宜，两边就坐不到一桌了。', {
        resourcePercent: { food: -0.03 },
        stability: -5,
        approval: { worker: 15, peasant: -20, landowner: 10 },
        buildingProductionMod: { farm: -0.05 },
      }),
      stance('arrest_leaders', '连夜抓走领头的人', '桌子空了。昨夜坐过那张桌子的人，都看在眼里。', {
        stability: -12,
        approval: { worker: -25, peasant: -20, capitalist: 20, landowner: 10 },
        buildingProductionMod: { factory: -0.1, mine: -0.1, quarry: -0.1 },
      }),
    ],
  },
  {
    id: 'land_reform_proposal',
    name: '土地改革的呼声',
    icon: 'Map',
    description:
      '老测量官走遍全国，把地契抄成一册，翻到底只有九个姓。佃户跪在官署门外：“三代人种的地，埋人还得另租一块。”九家的管事也到了，话说得很轻：“动地契，就是动您的椅子。”',
    triggerConditions: {
      minEpoch: 2,
      classConditions: {
        landowner: { minWealthShare: 0.3, minInfluenceShare: 0.25 },
        peasant: { maxApproval: 50, maxWealthShare: 0.1 },
      },
    },
    options: [
      stance('support_reform', '“耕者有其田”', '按人头分田。九大家族不会坐着看界石被拔走。', {
        stability: -10,
        approval: { peasant: 35, landowner: -40, worker: 8 },
        stratumDemandMod: { peasant: 0.2, landowner: -0.3 },
        buildingProductionMod: { farm: 0.15, large_estate: -0.3 },
      }),
      stance(
        'reject_reform',
        '烧掉册子，产权不容置疑',
        '九个姓都记您的情。跪着的人也会站起来。',
        {
          resourcePercent: { silver: 0.02 },
          stability: -8,
          approval: { landowner: 25, peasant: -30 },
          buildingProductionMod: { large_estate: 0.05, farm: -0.05 },
        },
        { chance: 0.3, effects: { populationPercent: -0.03, stability: -15, approval: { peasant: -20 } } },
      ),
      stance('rent_ceiling', '只限地租，不动地契', '佃户少交一斗，地主少收一斗，官吏多跑几趟。', {
        resourcePercent: { silver: -0.012 },
        stability: 8,
        approval: { peasant: 15, landowner: -15, official: 10 },
        buildingProductionMod: { farm: 0.05, large_estate: -0.05 },
      }),
    ],
  },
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
    id: 'slave_gladiator_revolt',
    name: '角斗场的怒火',
    icon: 'Swords',
    description:
      '厨房里先丢了几把铁叉，接着少了七十八个角斗士。他们占住一座火山口，山下庄园的奴工夜夜往上逃。地主们求您立刻发兵，说再等十天，就没有人收葡萄了。',
    triggerConditions: {
      minPopulation: 40,
      minEpoch: 2,
      maxEpoch: 3,
      classConditions: { serf: { minPop: 30, maxApproval: 40 }, peasant: { maxApproval: 50 } },
    },
    options: [
      stance('crush_revolt', '派军团围死火山', '俘虏会钉在大道两旁，让每个奴工都看见。', {
        resourcePercent: { silver: -0.02, food: -0.02 },
        populationPercent: -0.01,
        stability: 5,
        approval: { serf: -30, landowner: 20, soldier: 10 },
      }),
      stance('grant_freedom', '赐予自由，编进军团', '他们本来就会打仗。地主白白丢了人，不会甘心。', {
        stability: -5,
        approval: { serf: 30, soldier: 10, landowner: -25 },
        buildingProductionMod: { barracks: 0.1, training_ground: 0.1 },
      }),
      stance('close_arena', '关闭角斗场，既往不咎', '逃走的人可以回家。看惯厮杀的百姓要骂您扫兴。', {
        stability: 3,
        approval: { serf: 20, peasant: -10, cleric: 15, landowner: -10 },
      }),
    ],
  },
  {
    id: 'assassination_plot',
    name: '刺杀阴谋',
    icon: 'Eye',
    description:
      '厨子跪着说，今晚您面前的那只杯子，有人出过一百枚银币。他不敢讲是谁，只往上席瞟了一眼。那里坐着去年被您收走田庄的几家，正笑着朝您举杯。',
    triggerConditions: { minEpoch: 2, classConditions: { landowner: { maxApproval: 35, minInfluenceShare: 0.2 } } },
    options: [
      stance('preemptive_purge', '今晚就动手', '关上大门，按座次抓人。抓错了，也没法再赔礼。', {
        resourcePercent: { silver: 0.03 },
        stability: -10,
        approval: { landowner: -35, peasant: 10, soldier: 15, official: -10 },
      }),
      stance('offer_reconciliation', '换一只杯子，当众归还田庄', '他们会收起毒药。往后人人都知道，您会让步。', {
        resourcePercent: { silver: -0.02 },
        stability: 10,
        approval: { landowner: 25, official: 5, peasant: -10 },
      }),
      stance('double_guard', '加双岗，装作不知', '先保住命。从此每道菜送到嘴边，都是凉的。', {
        resourcePercent: { silver: -0.012 },
        stability: -5,
        approval: { soldier: 15, landowner: -5 },
      }),
    ],
  },
  {
    id: 'bank_run_panic',
    name: '银行挤兑风暴',
    icon: 'Coins',
    description:
      '谣言是中午传开的，说行长昨夜带着箱子上了船。到傍晚，取钱的人已经排过三条街，最前头的老太太攥着存折不肯松手。金库里的现银，只够付到明天中午。',
    triggerConditions: { minEpoch: 5, classConditions: { merchant: { minPop: 10 }, capitalist: { minPop: 5 } } },
    options: [
      stance('bail_out', '运一车银币停在门口', '人人看见有钱，就没人急着取。那车钱是全国交的税。', {
        resourcePercent: { silver: -0.05 },
        stability: 10,
        approval: { merchant: 20, capitalist: 25, worker: -10 },
      }),
      stance('nationalize_bank', '把银行收归国有', '存款一分不少。股东们一夜之间什么也不剩。', {
        resourcePercent: { silver: 0.03 },
        stability: -5,
        approval: { capitalist: -30, merchant: -15, worker: 15, official: 10, peasant: 8 },
        buildingProductionMod: { market: -0.05 },
      }),
      stance('let_it_fall', '让它倒，风暴总会过去', '国库一文不出。老太太的存折成了一张纸。', {
        stability: -18,
        approval: { merchant: -25, capitalist: -20, worker: -15, peasant: -15 },
        buildingProductionMod: { factory: -0.1, market: -0.1, all: -0.05 },
      }),
    ],
  },
  {
    id: 'colonial_tea_protest',
    name: '茶叶倾倒事件',
    icon: 'Ship',
    description:
      '港里的水是褐色的，闻着发香。昨夜三十来个抹黑了脸的人爬上货船，把三百箱茶叶一箱箱劈开，倒进了海里。码头墙上刷着一行字：“税是你们定的，茶你们自己喝。”',
    triggerConditions: { minEpoch: 4, classConditions: { merchant: { maxApproval: 45, minInfluenceShare: 0.15 } } },
    options: [
      stance('close_harbour', '封港，直到赔清茶钱', '一条船也不许进出。挨饿的不止那三十来个人。', {
        resourcePercent: { silver: -0.02, food: -0.03 },
        stability: -12,
        approval: { merchant: -25, soldier: 10, official: 10, peasant: -10, worker: -15 },
        buildingProductionMod: { trade_port: -0.2, market: -0.1 },
      }),
      stance('repeal_duty', '取消茶税', '货船明天就能卸货。下一条税，也会有人想往海里倒。', {
        resourcePercent: { silver: -0.025 },
        stability: 10,
        approval: { merchant: 25, worker: 10, official: -10, peasant: 8 },
        buildingProductionMod: { trade_port: 0.1, market: 0.05 },
      }),
      stance('give_seats', '让商人代表进议会', '交税的人从此能说话。地主们得把椅子挪一挪。', {
        stability: 3,
        approval: { merchant: 20, landowner: -15, capitalist: 12 },
      }),
    ],
  },
  {
    id: 'machine_breakers',
    name: '捣毁机器运动',
    icon: 'Hammer',
    description:
      '下游的孩子从河里捞上来一筐齿轮。夜里有人砸了四家织厂，门上钉着信，落款是谁也没见过的“将军”。抓来的老织工说：“我学了七年，它只学了一个早晨。”',
    triggerConditions: {
      minEpoch: 6,
      classConditions: { artisan: { minPop: 15, maxApproval: 50 }, capitalist: { minPop: 5 } },
    },
    options: [
      stance('protect_machines', '砸机器的，流放海外', '机器照转，布价照跌。押上船的都是好手艺。', {
        resourcePercent: { silver: -0.012 },
        stability: -10,
        approval: { artisan: -30, worker: -15, capitalist: 25, engineer: 10 },
        buildingProductionMod: { factory: 0.1, textile_mill: 0.1 },
      }),
      stance('retraining_program', '出钱教织工开机器', '国库付学费。老师傅得跟着娃娃们从头学起。', {
        resourcePercent: { silver: -0.012, science: 0.03 },
        stability: 8,
        approval: { artisan: 15, worker: 10, capitalist: 5 },
      }),
      stance('slow_machines', '限制每年添置的机器', '老手艺还能再撑几年。厂主说，外国可不会等。', {
        stability: 3,
        approval: { artisan: 25, capitalist: -25, engineer: -10, worker: 5 },
        buildingProductionMod: { factory: -0.15, textile_mill: -0.15 },
      }),
    ],
  },
  {
    id: 'constitutional_crisis',
    name: '宪政危机',
    icon: 'Scroll',
    description:
      '议会的大门被人上了锁。代表们冒雨找到一座空球场，几百只手举起来发誓：宪法不写成，谁也不回家。老臣们劝您：“今天让他们写一个字，明天就没有您的字了。”',
    triggerConditions: {
      minEpoch: 5,
      classConditions: {
        capitalist: { minInfluenceShare: 0.2, minApproval: 40 },
        scribe: { minInfluenceShare: 0.1 },
        landowner: { minInfluenceShare: 0.2 },
      },
    },
    options: [
      stance('grant_constitution', '打开大门，送去纸墨', '您能做什么，从此写在纸上。不能做的，也写在纸上。', {
        resourcePercent: { culture: 0.05 },
        stability: 10,
        approval: { capitalist: 25, scribe: 25, landowner: -25, worker: 10, peasant: 8, official: -10 },
        buildingProductionMod: { library: 0.1, university: 0.1 },
      }),
      stance(
        'crack_down',
        '派兵清场',
        '一个时辰就能清空球场。消息传遍全城，用不了半个时辰。',
        {
          resourcePercent: { science: -0.05 },
          stability: -15,
          approval: { capitalist: -25, scribe: -30, landowner: 20, soldier: -5, peasant: -15, merchant: -10 },
        },
        { chance: 0.35, effects: { populationPercent: -0.012, stability: -25 } },
      ),
      stance('advisory_council', '设一个只提建议的议院', '他们可以说，您可以不听。老臣们最喜欢这个办法。', {
        stability: -3,
        approval: { capitalist: -5, scribe: -10, landowner: 10, official: 10 },
      }),
    ],
  },
  {
    id: 'spy_scandal',
    name: '间谍丑闻',
    icon: 'Eye',
    description:
      '一名军官为半张字条被判终身流放。五年后有人查出，字条是另一个人写的，参谋部早就知道。作家把这件事登上了报纸，将军们来见您，只说一句：“军队不能认错。”',
    triggerConditions: {
      minEpoch: 5,
      classConditions: { soldier: { minInfluenceShare: 0.15 }, scribe: { minInfluenceShare: 0.1 } },
    },
    options: [
      stance('support_military', '“军队的判决不容置疑”', '军心稳住了。那个人还在荒岛上数日子。', {
        stability: -5,
        approval: { soldier: 20, scribe: -30, cleric: 10, worker: -5 },
      }),
      stance('reopen_case', '重审此案', '为了一个人的清白，得罪整个参谋部。', {
        resourcePercent: { culture: 0.05 },
        stability: -10,
        approval: { scribe: 30, soldier: -25, worker: 10, peasant: 5 },
      }),
      stance('quiet_pardon', '悄悄特赦，不提对错', '他能回家了，罪名还留在档案里。', {
        stability: 5,
        approval: { scribe: -5, soldier: -5, official: 10 },
      }),
    ],
  },
  {
    id: 'robber_baron_monopoly',
    name: '巨头垄断危机',
    icon: 'Factory',
    description:
      '灯油是他的，运油的铁路也是他的。不肯卖铺子的小油商，第二天就发现运费涨了三倍。他刚给首都捐了一座图书馆，请您去剪彩，顺便谈谈新税法。',
    triggerConditions: {
      minEpoch: 6,
      classConditions: { capitalist: { minWealthShare: 0.35, minInfluenceShare: 0.25 }, merchant: { maxApproval: 55 } },
    },
    options: [
      stance('break_trust', '把公司拆成三十四家', '小商人能喘口气。拆散的厂子要乱上好一阵。', {
        resourcePercent: { silver: -0.012 },
        stability: -5,
        approval: { capitalist: -35, merchant: 25, worker: 15, peasant: 12 },
        buildingProductionMod: { factory: -0.05, steel_works: -0.05 },
      }),
      stance('regulate_rates', '由官府定运价', '他照样发财，只是不能想涨就涨。', {
        resourcePercent: { silver: 0.02 },
        stability: 8,
        approval: { capitalist: -15, merchant: 15, official: 15, worker: 8 },
      }),
      stance('embrace_baron', '请他当财政大臣', '没有人比他更会弄钱，包括从别人口袋里。', {
        resourcePercent: { silver: 0.05 },
        stability: -10,
        approval: { capitalist: 25, merchant: -25, worker: -20, peasant: -15 },
        buildingProductionMod: { factory: 0.1, steel_works: 0.1 },
      }),
    ],
  },
  {
    id: 'three_estates_assembly',
    name: '三级会议风波',
    icon: 'Users',
    description:
      '国库空了，三个等级被召进同一座大厅。教士和贵族坐着，平民代表在雨里等了一个时辰才许进门。一位律师拧着帽子上的水问：“钱是我们出，投起票来，为什么总是一比二？”',
    triggerConditions: {
      minEpoch: 4,
      resourcePercent: { silver: { max: 200 } },
      classConditions: {
        landowner: { minInfluenceShare: 0.2 },
        cleric: { minInfluenceShare: 0.1 },
        merchant: { minPop: 10 },
      },
    },
    options: [
      stance('support_third_estate', '改按人头投票', '他们人最多，也肯出钱。另外两级从此说了不算。', {
        resourcePercent: { silver: 0.03 },
        stability: -10,
        approval: { merchant: 30, peasant: 20, landowner: -30, cleric: -25, worker: 15 },
      }),
      stance(
        'maintain_tradition',
        '“一级一票，自古如此”',
        '贵族和教士替您撑腰。国库还是空的。',
        { stability: -10, approval: { landowner: 20, cleric: 20, merchant: -25, peasant: -15, worker: -12 } },
        { chance: 0.4, effects: { stability: -20, approval: { peasant: -15 } } },
      ),
      stance('double_third', '席位加倍，票数再议', '先把人稳住，把难题留给下一次会。', {
        resourcePercent: { silver: 0.012 },
        stability: 3,
        approval: { merchant: 10, landowner: -10, cleric: -5, peasant: 5 },
      }),
    ],
  },
  {
    id: 'salt_tax_protest',
    name: '盐税抗议',
    icon: 'Flame',
    description:
      '老人拄着竹杖走了二十四天，到海边弯下腰，抓起一把盐。照法律，这是偷税。身后几万人跟着弯下腰去，税警站在沙滩上，谁也不敢先动手，都在等您一句话。',
    triggerConditions: {
      minEpoch: 5,
      classConditions: { peasant: { minPop: 100, maxApproval: 50 }, cleric: { minApproval: 50 } },
    },
    options: [
      stance('abolish_salt_tax', '废除盐税，盐归众人', '穷人的汤有了味道，国库少了一条老财路。', {
        resourcePercent: { silver: -0.025 },
        stability: 10,
        approval: { peasant: 30, cleric: 15, official: -15, worker: 15 },
      }),
      stance('arrest_marchers', '逮捕每一个手里有盐的人', '法律写得明白。可牢房装不下几万人。', {
        resourcePercent: { silver: -0.012 },
        stability: -18,
        approval: { peasant: -35, cleric: -25, soldier: -10, official: 10, worker: -15 },
        buildingProductionMod: { all: -0.05 },
      }),
      stance('invite_old_man', '请老人来喝一杯茶', '不抓人，也不改税。您得坐下来听他讲完。', {
        resourcePercent: { culture: 0.05 },
        stability: 8,
        approval: { peasant: 15, cleric: 20, landowner: -10 },
      }),
    ],
  },
  {
    id: 'merchant_scholar_alliance',
    name: '商学联盟',
    icon: 'BookOpen',
    description:
      '一支船队算错了方位，撞沉在自家门口。商人们凑出一大笔赏金，学者们搬来钟表和星图，两拨人在沙龙里吵到天亮。主教提醒您，他们昨夜把教义也验算了一遍。',
    triggerConditions: {
      minEpoch: 5,
      classConditions: {
        merchant: { minWealthShare: 0.2, minApproval: 55 },
        scribe: { minInfluenceShare: 0.12, minApproval: 55 },
      },
    },
    options: [
      stance('royal_academy', '赐名皇家学会，拨给经费', '船会走得更准。往后他们要算什么，您就拦不住了。', {
        resourcePercent: { silver: -0.02, science: 0.08 },
        stability: 5,
        approval: { merchant: 15, scribe: 25, cleric: -15 },
        buildingProductionMod: { library: 0.1, university: 0.15 },
      }),
      stance('trade_patents', '谁出钱，成果归谁', '商人肯下本钱。学者和匠人觉得，被人买走了脑袋。', {
        resourcePercent: { silver: 0.03, science: 0.03 },
        stability: -5,
        approval: { merchant: 25, scribe: -10, artisan: -10 },
        buildingProductionMod: { market: 0.1, library: -0.05 },
      }),
      stance('watch_salons', '派人去沙龙里听着', '每句话都听得见。有些话，他们从此就不说了。', {
        resourcePercent: { science: -0.03 },
        stability: 3,
        approval: { merchant: -10, scribe: -20, official: 15 },
        buildingProductionMod: { library: -0.05, university: -0.05 },
      }),
    ],
  },
  {
    id: 'military_coup_threat',
    name: '将军的野心',
    icon: 'Swords',
    description:
      '将军打了胜仗回来，士兵沿路喊他的名字，喊得比喊您的整齐。他在城外扎了营，说马要歇几天。三天过去，马早就歇够了，营里的灶却一天比一天多。',
    triggerConditions: { minEpoch: 3, classConditions: { soldier: { minInfluenceShare: 0.2, maxApproval: 60 } } },
    options: [
      stance(
        'preemptive_dismissal',
        '深夜送去免职令',
        '趁他还没拿定主意。送信的人先写好了遗书。',
        { stability: -5, approval: { soldier: -30, official: 15, landowner: 10 } },
        { chance: 0.3, effects: { populationPercent: -0.01, stability: -30 } },
      ),
      stance('appease_general', '封侯，赐田，赐宅', '给得够多，他也许就不想要更多。', {
        resourcePercent: { silver: -0.03 },
        stability: 5,
        approval: { soldier: 25, official: -15, peasant: -5, landowner: -10 },
        buildingProductionMod: { barracks: 0.05, training_ground: 0.05 },
      }),
      stance('new_campaign', '请他去更远的地方打仗', '远到喊声传不回来。粮草得一路跟过去。', {
        resourcePercent: { silver: -0.02, food: -0.03 },
        stability: 3,
        approval: { soldier: 10, peasant: -15, merchant: -5, worker: -10 },
      }),
    ],
  },
  {
    id: 'great_famine',
    name: '大饥荒',
    icon: 'Skull',
    description:
      '村口的榆树，从根到一人高都是白的。村长来报人数，报到一半停住了：上个月三百口，这个月他没敢再数。城里的存粮还能吃四十天，城外的人已经在路上。',
    triggerConditions: { minPopulation: 50, minEpoch: 2, resourcePercent: { food: { max: 100 } } },
    options: [
      stance('ration_everything', '全国配给，从您的饭桌开始', '人人半碗。有粮不交的大户，砸锁也要打开。', {
        populationPercent: -0.01,
        stability: 10,
        approval: { peasant: 25, worker: 20, landowner: -20, merchant: -15 },
        stratumDemandMod: { peasant: -0.1, worker: -0.12 },
      }),
      stance('buy_foreign_grain', '倾尽所有，买外国粮', '粮船靠岸还赶得上，价钱由船主说了算。', {
        resourcePercent: { silver: -0.05, food: 0.05 },
        stability: 5,
        approval: { peasant: 15, merchant: 20, worker: 15 },
      }),
      stance('protect_cities', '关上城门，先保城里人', '四十天能撑成八十天。城外的人听得见关门声。', {
        resourcePercent: { food: 0.03 },
        populationPercent: -0.03,
        stability: -15,
        approval: { peasant: -40, worker: 10, official: 10, merchant: -15 },
        buildingProductionMod: { farm: -0.2 },
      }),
    ],
  },
  {
    id: 'peasant_crusade',
    name: '农民十字军',
    icon: 'Church',
    description:
      '骑驴的隐士说，圣城就在山那边。几万人扔下锄头跟着他走，抱着孩子，赶着鹅，每过一座城就问：“到了吗？”麦子熟在地里没人割，地主们急得来敲您的门。',
    triggerConditions: {
      minEpoch: 3,
      maxEpoch: 4,
      classConditions: { peasant: { minPop: 80 }, cleric: { minInfluenceShare: 0.15, minApproval: 60 } },
    },
    options: [
      stance('bless_crusade', '为他们祈福，送些干粮', '山那边还是山，再过去，是别人的马刀。', {
        resourcePercent: { food: -0.03 },
        populationPercent: -0.02,
        stability: 3,
        approval: { cleric: 25, peasant: 10, landowner: -20 },
        buildingProductionMod: { farm: -0.1 },
      }),
      stance('turn_them_back', '在桥头拦住他们', '麦子有人割了。教士会说，您挡了神的路。', {
        resourcePercent: { food: 0.03 },
        stability: -8,
        approval: { cleric: -25, peasant: -15, landowner: 20 },
        buildingProductionMod: { farm: 0.05, large_estate: 0.05 },
      }),
      stance('lead_pilgrimage', '改成近处的朝圣', '修一座走得到的圣殿，让他们去得了，也回得来。', {
        resourcePercent: { silver: -0.02, culture: 0.05 },
        stability: 6,
        approval: { cleric: 15, peasant: 15, merchant: 10 },
      }),
    ],
  },
  {
    id: 'urban_rural_tension',
    name: '城乡对立',
    icon: 'Building',
    description:
      '集市散得很早。农民嫌钉子贵，把鸡蛋又挑了回去；工人嫌鸡蛋贵，空着肚子去上夜班。城里骂乡下人囤粮，乡下骂城里人光会冒烟，两边都说您偏心。',
    triggerConditions: {
      minEpoch: 4,
      classConditions: { worker: { minPop: 30, maxApproval: 55 }, peasant: { minPop: 50, maxApproval: 55 } },
    },
    options: [
      stance('favor_cities', '压低粮价，工厂不能停', '工人吃得起饭。明年肯下地的人会更少。', {
        resourcePercent: { food: 0.03 },
        stability: -5,
        approval: { worker: 20, capitalist: 15, peasant: -25, merchant: -10 },
        buildingProductionMod: { factory: 0.1, farm: -0.1 },
      }),
      stance('favor_farms', '抬高粮价，土地不能荒', '农民肯多种两垄。工人家的锅先空下来。', {
        stability: -5,
        approval: { peasant: 25, landowner: 15, worker: -25 },
        buildingProductionMod: { farm: 0.1, factory: -0.1 },
      }),
      stance('build_roads', '修路进村，让货自己跑', '钉子下乡，鸡蛋进城。修路的钱，没有人肯先掏。', {
        resourcePercent: { silver: -0.025 },
        stability: 10,
        approval: { worker: 10, peasant: 10, merchant: 15, capitalist: 8 },
        buildingProductionMod: { market: 0.1 },
      }),
    ],
  },
  {
    id: 'foreign_drug_trade',
    name: '鸦片贸易危机',
    icon: 'AlertTriangle',
    image: null,
    description:
      '外国商船卸下一箱箱黑色的膏药，运走一箱箱白银。大臣们说，再过十年，既没有能打仗的兵，也没有能发饷的银子。商人们则说，这只是生意。',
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
        description: '派最有耐心的使节去谈。船照来，一船少装几箱。',
        effects: {
          resourcePercent: { silver: -0.012 },
          stability: 3,
          approval: { official: 10, merchant: 5 },
          nationRelation: { strongest: -5 },
        },
        randomEffects: [
          {
            chance: 0.4,
            description: '对方答应每年少运一半的货',
            effects: { nationRelation: { strongest: 10 }, stability: 5 },
          },
        ],
      },
    ],
  },
  {
    id: 'guild_monopoly_crisis',
    name: '行会垄断危机',
    icon: 'Hammer',
    description:
      '城里一半的人光着脚，另一半在排队。鞋匠行会只准十二家开铺，学徒要熬九年。有个工人自己缝了双鞋穿上街，被行会告到官府。鞋摆在堂上，针脚很结实。',
    triggerConditions: {
      minEpoch: 4,
      classConditions: { artisan: { minPop: 20, minInfluenceShare: 0.1 }, worker: { minPop: 15, maxApproval: 55 } },
    },
    options: [
      stance('abolish_guilds', '谁会做鞋，谁就可以做鞋', '鞋价明天就跌。十二家老铺几代人的饭碗，也一起砸了。', {
        stability: -10,
        approval: { artisan: -35, worker: 25, merchant: 15, peasant: 15, capitalist: 15 },
        buildingProductionMod: { factory: 0.1, market: 0.1 },
      }),
      stance('strengthen_guilds', '手艺要紧，规矩不能破', '鞋能穿一辈子，只要买得到。新法子一样也不许试。', {
        resources: { science: -30 },
        stability: 5,
        approval: { artisan: 25, worker: -20, merchant: -10, peasant: -8 },
      }),
      stance('open_guilds', '三年学徒，会费减半', '门开大一点。老师傅嫌太快，小学徒嫌太慢。', {
        stability: 3,
        approval: { artisan: -10, worker: 15, official: 10, merchant: 5 },
        buildingProductionMod: { factory: 0.05 },
      }),
    ],
  },
  {
    id: 'court_faction_war',
    name: '朝廷党争',
    icon: 'Gavel',
    description:
      '革新派弹劾守旧派贪墨，守旧派弹劾革新派不敬祖宗，两边的奏折在案头堆得比您还高。压在最底下的是一封边关急报，日期是上个月，写着：“粮只够十日。”',
    triggerConditions: {
      minEpoch: 5,
      classConditions: { official: { minPop: 10 }, scribe: { minInfluenceShare: 0.1 } },
    },
    options: [
      stance('support_reformers', '起用革新一派', '旧账要翻，旧人要走，衙门里半年办不成事。', {
        resourcePercent: { science: 0.03 },
        stability: -10,
        approval: { scribe: 25, official: -20, landowner: -15, merchant: 10, capitalist: 8 },
        buildingProductionMod: { university: 0.05, library: 0.05 },
      }),
      stance('support_conservatives', '起用守成一派', '衙门安静了，能干的年轻人也散了。', {
        stability: 5,
        approval: { official: 20, landowner: 15, scribe: -25, cleric: 10 },
      }),
      stance('balance_factions', '两党各罚俸一年', '罚来的钱送去边关。挨罚的两派，头一回意见一致。', {
        resourcePercent: { silver: 0.012 },
        stability: 3,
        approval: { official: -15, scribe: -10, soldier: 15, peasant: 5 },
      }),
    ],
  },
  {
    id: 'eight_hour_day_movement',
    name: '八小时工作制运动',
    icon: 'Clock',
    description:
      '纺织女工站了十四个钟头，头发卷进皮带时，没有人来得及停下机器。第二天，整条街的工人举着三行字走来：八小时做工，八小时睡觉，八小时归自己。厂主们锁上了大门。',
    triggerConditions: {
      minEpoch: 6,
      classConditions: { worker: { minPop: 40, maxApproval: 55 }, capitalist: { minWealthShare: 0.25 } },
    },
    options: [
      stance('pass_labor_law', '把八小时写进法律', '她们能看见太阳了。厂里少出的布，外国人会补上。', {
        resources: { science: -30 },
        stability: 10,
        approval: { worker: 30, capitalist: -30, peasant: 5 },
        buildingProductionMod: { factory: -0.1, steel_works: -0.1 },
      }),
      stance(
        'crush_movement',
        '“十二小时，一分钟也不能少”',
        '机器一刻不停。从今天起，巡警带着枪上街。',
        {
          stability: -15,
          approval: { worker: -35, capitalist: 25 },
          buildingProductionMod: { factory: 0.05, mine: 0.05, quarry: 0.05 },
        },
        { chance: 0.3, effects: { populationPercent: -0.01, stability: -20 } },
      ),
      stance('ten_hour_compromise', '先减到十小时', '工人多睡一会儿，厂主少赚一点，都不肯说谢谢。', {
        stability: 3,
        approval: { worker: 15, capitalist: -10 },
        buildingProductionMod: { factory: -0.05, steel_works: -0.05 },
      }),
    ],
  },
  {
    id: 'anti_foreign_movement',
    name: '排外运动',
    icon: 'Flag',
    description:
      '拳师们在村口练功，说喝下符水便刀枪不入。铁轨撬了三十里，洋货铺的玻璃碎了一街，使馆的窗帘全拉上了。他们跪在您门外喊：“给句话，我们替您赶人！”',
    triggerConditions: {
      minEpoch: 5,
      classConditions: { peasant: { minPop: 60, maxApproval: 50 }, cleric: { maxApproval: 60 } },
    },
    options: [
      stance(
        'support_movement',
        '民气可用，准他们动手',
        '您白得一支大军，也得罪了每一个有军舰的国家。',
        {
          stability: 8,
          approval: { peasant: 25, cleric: 10, merchant: -30 },
          nationRelation: { all: -35 },
          nationAggression: { all: 0.25 },
          buildingProductionMod: { trade_port: -0.2 },
        },
        chance(0.5, '符纸没有挡住子弹，联军登陆了', {
          populationPercent: -0.015,
          stability: -30,
          resourcePercent: { silver: -0.04 },
          triggerWar: 'strongest',
        }),
      ),
      stance('suppress_movement', '保护使馆，解散拳坛', '外国人会道谢，百姓会说您的膝盖软。', {
        stability: -12,
        approval: { peasant: -25, cleric: -10, merchant: 20 },
        nationRelation: { all: 25 },
        nationAggression: { all: -0.15 },
        buildingProductionMod: { trade_port: 0.1 },
      }),
      stance('redirect_anger', '雇他们把铁路修回去', '有饭吃，火气就小。先得拿得出这笔工钱。', {
        resourcePercent: { silver: -0.012, food: -0.012 },
        stability: 3,
        approval: { peasant: 10, worker: 10, merchant: 5 },
      }),
    ],
  },
  {
    id: 'bread_and_circuses',
    name: '面包与马戏',
    icon: 'Wine',
    description:
      '四十天没有赛会，广场上的闲人开始算账：一年交了多少税，修了几条路，您的新花园占了几成。总管小声说：“再不给他们看点热闹，他们就要来看您了。”',
    triggerConditions: { minEpoch: 2, classConditions: { peasant: { maxApproval: 50 }, worker: { maxApproval: 50 } } },
    options: [
      stance('grand_games', '连办百日赛会，免费入场', '面包从看台上撒下去。算账的事，散场再说。', {
        resourcePercent: { silver: -0.04, food: -0.03, culture: 0.05 },
        stability: 12,
        approval: { peasant: 25, worker: 20, merchant: 12 },
        stratumDemandMod: { peasant: 0.1, worker: 0.1 },
      }),
      stance('cut_tax_instead', '不办赛会，减税', '他们的账没有算错。收税的人要少养几个。', {
        resourcePercent: { silver: -0.025 },
        stability: 5,
        approval: { peasant: 20, worker: 15, official: -10, merchant: 8 },
        stratumDemandMod: { peasant: 0.05, worker: 0.05 },
      }),
      stance('let_them_talk', '“让他们算，让他们说”', '话不好听。听到后来，也许有几句用得上。', {
        resourcePercent: { culture: 0.05 },
        stability: -8,
        approval: { scribe: 20, peasant: 5, landowner: -10, official: -10 },
      }),
    ],
  },
  {
    id: 'palace_guard_demands',
    name: '禁卫军的要求',
    icon: 'Shield',
    description:
      '半夜，禁卫军统领把一本花名册放在您床头，每个名字后面都写好了赏钱。“弟兄们守了您三年，门外风大。”他出去时带上了门，您听见锁从外面转了一圈。',
    triggerConditions: { minEpoch: 2, classConditions: { soldier: { minInfluenceShare: 0.18, maxApproval: 55 } } },
    options: [
      stance('pay_demands', '照册发赏', '今夜能睡着。明年，这本册子会更厚。', {
        resourcePercent: { silver: -0.05 },
        stability: 3,
        approval: { soldier: 30, peasant: -10, official: -10, merchant: -8 },
      }),
      stance(
        'face_them_down',
        '“开门，我要点名”',
        '隔着门，一个一个念他们的名字，看谁敢不应。',
        { stability: 10, approval: { soldier: -10, official: 15, landowner: 10 } },
        {
          chance: 0.25,
          effects: {
            populationPercent: -0.015,
            stability: -25,
            approval: { soldier: -20 },
          },
        },
      ),
      stance('recruit_new_guard', '调一支边军进京换防', '换一批人看门。换下来的那批，手里还有刀。', {
        resourcePercent: { silver: -0.012, food: -0.012 },
        stability: -5,
        approval: { soldier: -15, landowner: 5 },
        buildingProductionMod: { barracks: 0.1, training_ground: 0.1 },
      }),
    ],
  },
  {
    id: 'nobles_charter_demand',
    name: '贵族的宪章',
    icon: 'Scroll',
    description:
      '二十五位领主在河边草地上等您，文书已经写好，只差一枚印：不经审判，不得抓人；不经同意，不得加税。领头的说话很客气，他们的马都没有卸鞍。',
    triggerConditions: { minEpoch: 3, classConditions: { landowner: { minInfluenceShare: 0.25, maxApproval: 45 } } },
    options: [
      stance('sign_charter', '在草地上盖印', '不能再随意抓人，包括您最讨厌的那几个。', {
        resourcePercent: { silver: -0.012 },
        stability: 10,
        approval: { landowner: 30, merchant: 10, official: -15, peasant: 5 },
      }),
      stance('reject_and_fight', '撕掉文书，回去调兵', '输的一边没有草地可站。田里会多出许多新坟。', {
        resourcePercent: { silver: -0.025, food: -0.03 },
        populationPercent: -0.012,
        stability: -20,
        approval: { landowner: -35, soldier: 15, peasant: 5, merchant: -15 },
        buildingProductionMod: { all: -0.1 },
      }),
      stance('delay_and_divide', '逐条商议，逐个宴请', '拖到秋天，总有几位要先回家收租。', {
        resourcePercent: { silver: -0.012 },
        stability: -5,
        approval: { landowner: -10, official: 15, peasant: -5 },
      }),
    ],
  },
  {
    id: 'tenant_strike',
    name: '佃农罢耕',
    icon: 'Wheat',
    description:
      '布谷鸟叫了半个月，田里一把犁也没有。佃户们坐在田埂上，锄头横在膝头：“去年交完租，剩下的不够做种。”地主的账房在一旁喊：“不种就滚，有的是人种！”',
    triggerConditions: {
      minEpoch: 3,
      classConditions: {
        peasant: { minPop: 50, maxApproval: 45 },
        landowner: { minWealthShare: 0.25 },
        serf: { minPop: 20, maxApproval: 45 },
      },
    },
    options: [
      stance('force_rent_reduction', '强令减租三成', '种子省得出来了。东家们会记着这三成。', {
        stability: 5,
        approval: { peasant: 25, serf: 20, landowner: -30 },
        stratumDemandMod: { peasant: 0.1, landowner: -0.1 },
        buildingProductionMod: { farm: 0.1, large_estate: -0.1 },
      }),
      stance('force_them_to_work', '派兵押着下田', '地是能犁完的。押人的兵，多半也是佃户的儿子。', {
        populationPercent: -0.012,
        stability: -12,
        approval: { peasant: -30, serf: -25, landowner: 20, soldier: -10 },
        buildingProductionMod: { farm: -0.1, large_estate: 0.05 },
      }),
      stance('lend_seed', '官府借给种子，秋后再算', '赶得上这场雨。秋后要是收不回来，亏的是您。', {
        resourcePercent: { food: -0.03 },
        stability: 5,
        approval: { peasant: 15, serf: 10, landowner: 5 },
      }),
    ],
  },
  {
    id: 'currency_crisis',
    name: '货币贬值危机',
    icon: 'Coins',
    image: null,
    description:
      '国库里能听见自己的脚步声。铸币局长从袖子里摸出一枚样币：大小一样，头像一样，银子少了三成。“头一个月没人看得出来，”他说，“第二个月，卖菜的就会用牙咬了。”',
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
    id: 'witch_hunt_hysteria',
    name: '女巫审判',
    icon: 'Flame',
    description:
      '三家的牛同一天断了奶，村里人想起，草药婆养着一只黑猫。这村里一半的人是她接生的。审判官连夜赶到，自己带了柴火；学者也赶来了，求您先看看牛吃了什么。',
    triggerConditions: {
      minEpoch: 3,
      maxEpoch: 5,
      classConditions: { cleric: { minInfluenceShare: 0.15 }, peasant: { maxApproval: 55 } },
    },
    options: [
      stance(
        'allow_trial',
        '准许审判',
        '村里今晚能睡着。下回牛再断奶，就得再找一个人。',
        {
          resourcePercent: { culture: -0.2, science: -0.05 },
          stability: -5,
          approval: { cleric: 20, peasant: 5, scribe: -30 },
          buildingProductionMod: { library: -0.1, university: -0.1 },
        },
        { chance: 0.4, effects: { populationPercent: -0.015, stability: -10 } },
      ),
      stance('ban_trials', '没收柴火，放她回家', '救下一条命。村里人会说，您护着女巫。', {
        resourcePercent: { science: 0.03 },
        stability: 3,
        approval: { cleric: -25, scribe: 25, peasant: -10 },
      }),
      stance('royal_inquiry', '派医官去查牛草', '查清楚要半个月。审判官不肯白跑一趟。', {
        resourcePercent: { science: 0.05 },
        stability: 5,
        approval: { cleric: -10, scribe: 15, official: 10 },
      }),
    ],
  },
  {
    id: 'church_noble_alliance',
    name: '教会与贵族联盟',
    icon: 'Church',
    description:
      '主教替领主的剑祝了圣，领主替主教的钟楼镀了金。今天两人一同来见您，带着写好的文书：教会与庄园，永不纳税。“您若不签，”主教说，“下一回讲道，我就难开口了。”',
    triggerConditions: {
      minEpoch: 3,
      classConditions: {
        cleric: { minInfluenceShare: 0.15, minWealthShare: 0.1 },
        landowner: { minInfluenceShare: 0.2, minWealthShare: 0.25 },
      },
    },
    options: [
      stance('grant_exemption', '照签，免税', '钟声会替您说好话。少收的税，得从集市和田里补。', {
        resourcePercent: { silver: -0.03 },
        stability: 10,
        approval: { cleric: 25, landowner: 25, peasant: -20, merchant: -20 },
      }),
      stance('tax_both', '两家都照章交税', '国库一下子宽裕了。每个讲坛上，都会有人骂您。', {
        resourcePercent: { silver: 0.04 },
        stability: -12,
        approval: { cleric: -30, landowner: -25, peasant: 20, merchant: 15 },
      }),
      stance('split_allies', '只免教会，不免庄园', '两位盟友回去的路上，就不会再同坐一辆车。', {
        resourcePercent: { silver: -0.012 },
        stability: -5,
        approval: { cleric: 20, landowner: -20, peasant: 5 },
      }),
    ],
  },
  {
    id: 'succession_dispute',
    name: '继承权之争',
    icon: 'Crown',
    image: null,
    description:
      '老领主咽气前只说了一句：“交给合适的那个。”长子捧着族谱，幼子管了十年的账，两人的随从各占半条走廊，夜里抱着刀睡。灵柩停在厅里，等您来断给谁。',
    triggerConditions: {
      minEpoch: 2,
      minStability: 40,
      classConditions: { landowner: { minInfluenceShare: 0.15 }, official: { minPop: 5 } },
    },
    options: [
      {
        id: 'support_eldest',
        text: '支持长子',
        description: '规矩就是规矩，祠堂里的牌位排得清清楚楚。',
        effects: { stability: 5, approval: { landowner: 15, cleric: 10, official: -10, peasant: -5 } },
      },
      {
        id: 'support_younger',
        text: '支持幼子',
        description: '谁能干谁当家。老人们会把家谱锁起来。',
        effects: {
          resourcePercent: { culture: -0.3 },
          stability: -10,
          approval: { landowner: -20, cleric: -15, official: 15, peasant: 10 },
        },
      },
      {
        id: 'split_inheritance',
        text: '分割领土',
        description: '一块好地变成两块小地，界碑立在麦田中央。',
        effects: { maxPop: -20, stability: -5, approval: { landowner: 5, official: 5 } },
      },
    ],
  },
  {
    id: 'bread_riot',
    name: '面包暴动',
    icon: 'AlertTriangle',
    description:
      '第一块石头砸了面包铺，第二块砸了税务所。第三块攥在一个孩子手里，他正望着您的窗户。卫队长问：“动手吗？”管粮的人也来了，说官仓里剩的，还够全城吃九天。',
    triggerConditions: {
      minPopulation: 40,
      minEpoch: 3,
      resourcePercent: { food: { max: 80 } },
      classConditions: { peasant: { maxApproval: 40 }, worker: { maxApproval: 40 } },
    },
    options: [
      stance('throw_open_stores', '打开官仓，当街分粮', '石头会落到地上。九天以后，您得另想办法。', {
        resourcePercent: { food: -0.05 },
        stability: 10,
        approval: { peasant: 25, worker: 25, landowner: -10, merchant: -15 },
      }),
      stance('read_riot_act', '宣读禁令，一个时辰后动手', '读得再慢，也有读完的时候。兵也认得出邻居。', {
        populationPercent: -0.01,
        stability: -25,
        approval: { peasant: -35, worker: -35, soldier: -10, merchant: 10 },
        buildingProductionMod: { all: -0.1 },
      }),
      stance('blame_speculators', '查抄粮商，把粮分掉', '百姓叫好。囤粮的和本分的，一起遭殃。', {
        resourcePercent: { food: 0.03 },
        stability: 3,
        approval: { peasant: 20, worker: 15, merchant: -35 },
      }),
    ],
  },
  {
    id: 'guild_master_corruption',
    name: '行会腐败案',
    icon: 'Scale',
    description:
      '想当师傅，得先在会首家的门槛上“掉”一袋银子。三个学徒写了状纸来告，第二天撤回去两个。剩下的那个左手缠着布，说是自己不小心，怀里揣着一本收钱的账。',
    triggerConditions: { minEpoch: 3, classConditions: { artisan: { minPop: 15 }, official: { minPop: 5 } } },
    options: [
      stance('public_prosecution', '公开审理，账本当堂念', '账上也有官员的名字，念到一半就会有人咳嗽。', {
        resourcePercent: { silver: 0.012 },
        stability: 5,
        approval: { artisan: 20, official: -20, worker: 10, peasant: 12 },
      }),
      stance('ignore_accusations', '“学徒的话，不足为凭”', '官场上没有人难堪。那个年轻人不会再学这门手艺。', {
        stability: -5,
        approval: { artisan: -25, official: 15, worker: -5, peasant: -5 },
      }),
      stance('quiet_fine', '罚他修一座桥', '城里多一座桥，碑上不写缘由。', {
        resourcePercent: { silver: 0.02 },
        stability: 3,
        approval: { artisan: -5, official: 5, merchant: 10, peasant: 5 },
        buildingProductionMod: { market: 0.05 },
      }),
    ],
  },
  {
    id: 'peasant_jacquerie',
    name: '农民起义',
    icon: 'Flame',
    description:
      '他们举着草叉，旗子是一条旧床单，已经烧了十一座庄园。领头的铁匠站在磨盘上喊：“税是人定的，人也能改！”骑兵披好了甲，只等您点头；也有人劝您，先出城听听。',
    triggerConditions: {
      minEpoch: 3,
      maxEpoch: 5,
      classConditions: {
        peasant: { minPop: 80, maxApproval: 35 },
        serf: { minPop: 30, maxApproval: 35 },
        landowner: { minWealthShare: 0.3 },
      },
    },
    options: [
      stance('brutal_suppression', '重甲骑兵出城', '草叉挡不住战马。明年，这一片没有人种麦。', {
        resourcePercent: { food: -0.05 },
        populationPercent: -0.03,
        stability: -10,
        approval: { peasant: -40, serf: -30, landowner: 25, soldier: -5 },
        buildingProductionMod: { farm: -0.2, all: -0.05 },
      }),
      stance('negotiate_grievances', '您一个人骑马去见他们', '听他们说完，当场答应减租。地主们会觉得被您卖了。', {
        resourcePercent: { silver: -0.03 },
        stability: 10,
        approval: { peasant: 30, serf: 25, landowner: -25 },
      }),
      stance('divide_rebels', '赦免自耕农，只究领头人', '有地的回家，没地的顶罪。人群会散掉一半。', {
        stability: 0,
        approval: { peasant: 10, serf: -20, landowner: 10, official: 5 },
      }),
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
  {
    id: 'enclosure_movement',
    name: '圈地运动',
    icon: 'Fence',
    description:
      '公地上一夜之间立起了篱笆，木牌写着“私产”。爷爷和爹都在这里放过羊，如今孙子站在外头，羊在里头叫。庄园主抖开新盖印的地契：“羊毛比麦子值钱，就这么简单。”',
    triggerConditions: {
      minEpoch: 4,
      classConditions: { landowner: { minWealthShare: 0.25, minInfluenceShare: 0.2 }, peasant: { minPop: 60 } },
    },
    options: [
      stance('legalize_fences', '承认篱笆和地契', '羊毛会堆满仓库。没了地的人，只好朝烟囱走。', {
        resourcePercent: { food: -0.03 },
        stability: -12,
        approval: { landowner: 30, capitalist: 15, peasant: -35, worker: -15 },
        buildingProductionMod: { large_estate: 0.15, farm: -0.1, factory: 0.05 },
      }),
      stance('restore_commons', '拆掉篱笆，公地归公', '村里照旧放羊。庄园主的新地契，成了引火的纸。', {
        stability: 5,
        approval: { peasant: 30, landowner: -30, capitalist: -10, merchant: -5 },
        buildingProductionMod: { farm: 0.1, large_estate: -0.1 },
      }),
      stance('fair_shares', '圈一亩，补一亩', '补的地在山那边，石头多。总好过没有。', {
        resourcePercent: { silver: -0.012 },
        stability: 3,
        approval: { peasant: 5, landowner: 5, official: 15 },
      }),
    ],
  },
  {
    id: 'press_freedom_debate',
    name: '新闻自由之争',
    icon: 'ScrollText',
    description:
      '报纸头版画了一只戴王冠的梨，全城都说像一个人。法官问画家，画的是不是您。画家当堂又画了一遍：“您看，梨就是长这样。”旁听席笑成一片，几位大臣没有笑。',
    triggerConditions: {
      minEpoch: 5,
      classConditions: { scribe: { minInfluenceShare: 0.12 }, official: { minPop: 10 } },
    },
    options: [
      stance('free_press', '“让他们画吧”', '您得学会在早饭时看见自己。下一个就轮到大臣们。', {
        resourcePercent: { culture: 0.08, science: 0.03 },
        stability: -5,
        approval: { scribe: 30, official: -20, merchant: 10, cleric: -15, worker: 5 },
        buildingProductionMod: { library: 0.1, university: 0.05 },
      }),
      stance('censorship_law', '先送审，再印刷', '报上只剩下天气。酒馆里的笑话会更难听。', {
        resourcePercent: { culture: -0.2 },
        stability: 5,
        approval: { scribe: -35, official: 20, cleric: 15, peasant: -5 },
        buildingProductionMod: { library: -0.1, university: -0.05 },
      }),
      stance('own_newspaper', '官府也办一份报', '纸张很好，话很稳妥，不一定有人买。', {
        resourcePercent: { silver: -0.012, culture: 0.03 },
        stability: 3,
        approval: { scribe: -5, official: 10 },
        buildingProductionMod: { library: 0.05 },
      }),
    ],
  },
  {
    id: 'tax_farmer_abuse',
    name: '包税人之祸',
    icon: 'HandCoins',
    description:
      '包税人向国库交一百，向百姓收三百。他说那两百是“路上的损耗”，他的新宅子就盖在这条路上。昨天，一个寡妇把自家的门板抬到了您面前：“他说，还差这个。”',
    triggerConditions: {
      minEpoch: 3,
      classConditions: { merchant: { minWealthShare: 0.2 }, peasant: { maxApproval: 50 } },
    },
    options: [
      stance('end_tax_farming', '收回税权，官府自己收', '头一年会少收许多，也没有人再拆门板。', {
        resourcePercent: { silver: -0.025 },
        stability: 10,
        approval: { peasant: 25, merchant: -20, official: 20, worker: 12 },
      }),
      stance('squeeze_farmers', '他收三百，我们要两百', '国库立刻见钱。他会再去找两百回来。', {
        resourcePercent: { silver: 0.04 },
        stability: -10,
        approval: { merchant: -15, peasant: -25, worker: -15 },
      }),
      stance('publish_rates', '把税率刻在每座村口', '多收一文，人人都看得见，只要村里有人识字。', {
        resourcePercent: { silver: -0.012 },
        stability: 6,
        approval: { peasant: 15, merchant: -10, scribe: 15, worker: 10 },
      }),
    ],
  },
  {
    id: 'reign_of_terror',
    name: '恐怖时期',
    icon: 'Skull',
    description:
      '委员会每天早上贴出一张名单。昨天贴名单的人，今天自己在上面。广场上的妇人们带着毛线来占位子，刀落下时，手里的针都不停。等您签字的，是第四十一张。',
    triggerConditions: {
      minEpoch: 5,
      minStability: 20,
      maxStability: 45,
      classConditions: { peasant: { minApproval: 55 }, landowner: { maxApproval: 35 } },
    },
    options: [
      stance('end_terror', '撕下名单，解散委员会', '活着的人能睡个整觉。喊着报仇的人不会答应。', {
        stability: 15,
        approval: { landowner: 20, merchant: 20, scribe: 15, peasant: -15 },
      }),
      stance('continue_terror', '签字，一个也不放过', '广场上一片叫好。名单迟早会写到您认识的人。', {
        populationPercent: -0.02,
        stability: -10,
        approval: { peasant: 15, landowner: -40, cleric: -30, scribe: -20, merchant: -20 },
        buildingProductionMod: { all: -0.1 },
      }),
      stance('limited_tribunals', '只审叛国者，准许辩护', '死的人少了。案子要审上几个月，妇人们会收起毛线。', {
        stability: 5,
        approval: { peasant: 5, landowner: -10, official: 15 },
      }),
    ],
  },
  {
    id: 'stock_market_crash',
    name: '股市崩盘',
    icon: 'TrendingDown',
    description:
      '擦鞋匠上周还给您推荐过一只股票。今天交易所门口满地是纸，有人蹲着一张张捡，看背面还能不能写字。三家银行关了门，厂里的工人还不知道，下周没有工钱。',
    triggerConditions: {
      minEpoch: 6,
      classConditions: { capitalist: { minPop: 8, minWealthShare: 0.25 }, merchant: { minPop: 15 } },
    },
    options: [
      stance('buy_the_fall', '国库入场托市', '也许接得住。接不住，国库就跟着一起往下掉。', {
        resourcePercent: { silver: -0.05 },
        stability: 5,
        approval: { capitalist: 25, merchant: 20, worker: -15, peasant: -15 },
        buildingProductionMod: { factory: 0.05, market: 0.05 },
      }),
      stance('public_works', '不救股票，救工人', '修坝，修路，天天有工钱。股东们恨得牙痒。', {
        resourcePercent: { silver: -0.04 },
        stability: 10,
        approval: { worker: 30, capitalist: -20, peasant: 15 },
        buildingProductionMod: { all: 0.05, mine: 0.1, quarry: 0.1 },
      }),
      stance('wait_for_bottom', '市场会自己找到底', '国库一文不花。底下还有多深，没有人知道。', {
        populationPercent: -0.012,
        stability: -20,
        approval: { capitalist: -25, merchant: -25, worker: -25, peasant: -15 },
        buildingProductionMod: { factory: -0.2, all: -0.1 },
      }),
    ],
  },
  {
    id: 'education_reform_debate',
    name: '教育改革之争',
    icon: 'GraduationCap',
    description:
      '村学只有一间屋、一块黑板。神父说，孩子先得学会做人；新来的老师说，不会算账，进厂头一天就要被骗。两人各攥着半截粉笔，家长们在窗外问，中午管不管饭。',
    triggerConditions: {
      minEpoch: 5,
      classConditions: { scribe: { minInfluenceShare: 0.1 }, cleric: { minInfluenceShare: 0.1 } },
    },
    options: [
      stance('secular_schools', '国立学校，算术在先', '孩子们会算自己的工钱了。神父说，您抢走了他的学生。', {
        resourcePercent: { silver: -0.02, science: 0.05 },
        stability: -5,
        approval: { scribe: 30, cleric: -30, worker: 15, merchant: 5 },
        buildingProductionMod: { university: 0.1, library: 0.1 },
      }),
      stance('church_schools', '学校仍由教会办', '书背得熟，字写得端正。机器怎么转，没有人教。', {
        resourcePercent: { science: -0.05, culture: 0.05 },
        stability: 5,
        approval: { cleric: 25, scribe: -25, peasant: 5, landowner: 10, worker: -15 },
        buildingProductionMod: { library: -0.05, university: -0.1 },
      }),
      stance('both_subjects', '上午祷词，下午算术', '两位老师都嫌时间短，孩子们都嫌时间长。', {
        resourcePercent: { silver: -0.012, culture: 0.03 },
        stability: 5,
        approval: { scribe: 5, cleric: 5, peasant: 10, worker: 8 },
        buildingProductionMod: { library: 0.05, university: 0.05 },
      }),
    ],
  },
  {
    id: 'religious_schism',
    name: '宗教分裂',
    icon: 'Cross',
    description:
      '修士把九十五条意见钉在教堂门上，头一条就问：罪，怎么能拿钱买掉？主教要您交人，柴堆已经架好。可是来抄那张纸的人，从教堂门口排到了河边。',
    triggerConditions: {
      minEpoch: 3,
      classConditions: { cleric: { minInfluenceShare: 0.15 }, peasant: { minPop: 50 } },
    },
    options: [
      stance('support_reformers', '护住修士，让百姓自己读经', '修道院的田产能归国库。教会不会原谅您。', {
        resourcePercent: { silver: 0.04, culture: 0.05 },
        stability: -12,
        approval: { cleric: -35, peasant: 15, merchant: 15, scribe: 20 },
        buildingProductionMod: { library: 0.1 },
      }),
      stance('defend_orthodoxy', '宣布他为异端', '主教满意了。今晚，有许多书要扔进火里。', {
        resourcePercent: { culture: -0.4 },
        stability: -5,
        approval: { cleric: 30, scribe: -20, peasant: -10, merchant: -15 },
        buildingProductionMod: { library: -0.15, university: -0.1 },
      }),
      stance('tolerate_both', '准两座教堂，各敲各的钟', '谁也不必逃走。两边都说，您站在对面。', {
        resourcePercent: { culture: 0.05 },
        stability: 3,
        approval: { cleric: -15, merchant: 15, peasant: 10 },
      }),
    ],
  },
];
