import type { GameEvent } from '../records';
import { chance, stance } from './choices';

/** Strata against each other: every choice pleases some and angers others. */
export const CLASS_CONFLICT_EVENTS: readonly GameEvent[] = [
  {
    id: 'bread_price_crisis',
    name: '面包价格暴涨',
    icon: 'Wheat',
    description: '一条面包的价钱，昨天是一天的工钱，今天是两天的。粮商的仓库里灯火通明，有人在数麻袋，有人在数石头。',
    triggerConditions: {
      minPopulation: 50,
      minEpoch: 3,
      classConditions: { peasant: { maxApproval: 50 }, merchant: { minWealthShare: 0.2 } },
    },
    options: [
      stance('price_control', '“面包只许卖这个价！”', '限定粮价，派兵丁站在面包铺门口。', {
        stability: 5,
        approval: { peasant: 20, worker: 15, merchant: -25 },
        resourceDemandMod: { food: -0.1 },
        buildingProductionMod: { market: -0.1 },
      }),
      stance('open_granary', '打开官仓平抑粮价', '用自己的存粮，压别人的价钱。', {
        resourcePercent: { food: -0.05, silver: -0.012 },
        stability: 10,
        approval: { peasant: 25, merchant: -10, official: 5 },
        resourceDemandMod: { food: -0.15 },
      }),
      stance(
        'let_them_eat_cake',
        '“没有面包，吃点心嘛”',
        '市场自有它的道理，饥饿也有。',
        { stability: -10, approval: { merchant: 15, peasant: -30, worker: -20 } },
        chance(0.4, '人群冲向了面包铺，然后是宫门', { populationPercent: -0.01, stability: -25 }),
      ),
    ],
  },
  {
    id: 'worker_peasant_alliance',
    name: '工农联盟的萌芽',
    icon: 'Handshake',
    description: '矿灯和镰刀并排挂在酒馆的墙上。工人教农民唱歌，农民告诉工人，庄园主和工厂主原来是表兄弟。',
    triggerConditions: {
      minEpoch: 5,
      classConditions: {
        worker: { minPop: 20, maxApproval: 55 },
        peasant: { maxApproval: 55 },
        capitalist: { minWealthShare: 0.25 },
      },
    },
    options: [
      stance('negotiate_alliance', '请他们派代表来谈', '让一部分利，换一段安宁。', {
        resourcePercent: { silver: -0.02 },
        stability: 5,
        approval: { worker: 20, peasant: 15, capitalist: -15, landowner: -15 },
      }),
      stance('divide_alliance', '降粮价，不降租子', '工人高兴了，农民就会算账。', {
        stability: -3,
        approval: { worker: 15, peasant: -20, landowner: 10 },
        buildingProductionMod: { farm: -0.05 },
      }),
      stance('arrest_leaders', '连夜抓走唱歌的人', '歌声停了，调子还在。', {
        stability: -12,
        approval: { worker: -25, peasant: -20, capitalist: 20, landowner: 10 },
        buildingProductionMod: { factory: -0.1 },
      }),
    ],
  },
  {
    id: 'land_reform_proposal',
    name: '土地改革的呼声',
    icon: 'Map',
    description: '一位退休的测量官算出：全国的地契装订成册，只有九个名字。他把这本册子留在了每一家酒馆。',
    triggerConditions: {
      minEpoch: 2,
      classConditions: {
        landowner: { minWealthShare: 0.3, minInfluenceShare: 0.25 },
        peasant: { maxApproval: 50, maxWealthShare: 0.1 },
      },
    },
    options: [
      stance('support_reform', '“耕者有其田”', '按人头分田，庄园的围墙拆去修路。', {
        stability: -10,
        approval: { peasant: 35, landowner: -40, official: -5 },
        buildingProductionMod: { farm: 0.15, large_estate: -0.3 },
      }),
      stance(
        'reject_reform',
        '烧掉册子，产权不容置疑',
        '九个名字都送来了感谢信。',
        { stability: -8, approval: { landowner: 25, peasant: -30 }, buildingProductionMod: { large_estate: 0.05 } },
        chance(0.3, '农民们背下了那九个名字', { populationPercent: -0.03, stability: -15, approval: { peasant: -20 } }),
      ),
      stance('rent_ceiling', '只限地租，不动地契', '谁也不满意，但谁也没动手。', {
        resourcePercent: { silver: -0.012 },
        stability: 5,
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
    description: '厨房的铁叉先不见了，接着不见的是七十八个角斗士。他们占了一座火山口，种起了葡萄。',
    triggerConditions: {
      minPopulation: 40,
      minEpoch: 2,
      maxEpoch: 3,
      classConditions: { serf: { minPop: 30, maxApproval: 40 }, peasant: { maxApproval: 50 } },
    },
    options: [
      stance('crush_revolt', '派军团包围火山', '让大道两旁立满警告。', {
        resourcePercent: { silver: -0.03 },
        populationPercent: -0.01,
        stability: 5,
        approval: { serf: -30, landowner: 20, soldier: 10 },
      }),
      stance('grant_freedom', '赐予自由，收编入伍', '最好的剑客，最好站在我们这边。', {
        stability: -5,
        approval: { serf: 30, soldier: 10, landowner: -25 },
        buildingProductionMod: { barracks: 0.1, training_ground: 0.1 },
      }),
      stance('close_arena', '关闭角斗场，既往不咎', '观众散了，葡萄熟了。', {
        stability: 3,
        approval: { serf: 20, peasant: -10, cleric: 15, landowner: -10 },
      }),
    ],
  },
  {
    id: 'assassination_plot',
    name: '刺杀阴谋',
    icon: 'Eye',
    description: '宴会的座次表上，您的杯子旁边被人点了一个小黑点。总管说那是油渍。总管的手在抖。',
    triggerConditions: { minEpoch: 2, classConditions: { landowner: { maxApproval: 35, minInfluenceShare: 0.2 } } },
    options: [
      stance('preemptive_purge', '今晚就动手', '把请柬变成传票。', {
        stability: -10,
        approval: { landowner: -35, peasant: 10, soldier: 15, official: -10 },
      }),
      stance('offer_reconciliation', '换杯子，然后举杯', '当众敬主谋一杯，归还他的庄园。', {
        resourcePercent: { silver: -0.03 },
        stability: 8,
        approval: { landowner: 25, official: 5, peasant: -10 },
      }),
      stance('double_guard', '加双岗，装作不知', '从此每道菜都是凉的。', {
        resourcePercent: { silver: -0.02 },
        stability: -3,
        approval: { soldier: 15, landowner: -5 },
      }),
    ],
  },
  {
    id: 'bank_run_panic',
    name: '银行挤兑风暴',
    icon: 'Coins',
    description: '一只鸽子撞碎了银行的窗户。到了中午，传言说是行长跳了出去。队伍已经排过三个街口。',
    triggerConditions: { minEpoch: 5, classConditions: { merchant: { minPop: 10 }, capitalist: { minPop: 5 } } },
    options: [
      stance('bail_out', '运一车银币停在门口', '让每个人都看见，就没人需要取了。', {
        resourcePercent: { silver: -0.05 },
        stability: 10,
        approval: { merchant: 20, capitalist: 25, worker: -10 },
      }),
      stance('nationalize_bank', '银行归国家', '行长这回真的想跳了。', {
        resourcePercent: { silver: 0.03 },
        stability: -5,
        approval: { capitalist: -30, merchant: -15, worker: 15, official: 10 },
        buildingProductionMod: { market: -0.05 },
      }),
      stance('let_it_fall', '风暴总会过去', '有些人的积蓄也会。', {
        stability: -18,
        approval: { merchant: -25, capitalist: -20, worker: -15 },
        buildingProductionMod: { factory: -0.1, market: -0.1 },
      }),
    ],
  },
  {
    id: 'colonial_tea_protest',
    name: '茶叶倾倒事件',
    icon: 'Ship',
    description: '港口的水今天是褐色的，还有点香。三百箱茶叶沉在底下，岸上的人化着妆，假装不认识彼此。',
    triggerConditions: { minEpoch: 4, classConditions: { merchant: { maxApproval: 45, minInfluenceShare: 0.15 } } },
    options: [
      stance('close_harbour', '封港，直到赔清茶钱', '让他们闻着茶香挨饿。', {
        resourcePercent: { silver: -0.02 },
        stability: -12,
        approval: { merchant: -25, soldier: 10, official: 10 },
        buildingProductionMod: { trade_port: -0.2 },
      }),
      stance('repeal_duty', '取消茶税', '一箱茶换一座港口，不亏。', {
        resourcePercent: { silver: -0.025 },
        stability: 8,
        approval: { merchant: 25, worker: 10, official: -10 },
        buildingProductionMod: { trade_port: 0.1 },
      }),
      stance('give_seats', '让商人代表进议会', '要纳税，也要说话。', {
        stability: 3,
        approval: { merchant: 20, landowner: -15, scribe: 10 },
      }),
    ],
  },
  {
    id: 'machine_breakers',
    name: '捣毁机器运动',
    icon: 'Hammer',
    description: '织机的零件在河里一路漂到下游。抓来的人说是“将军”下的令，可谁也没见过这位将军。',
    triggerConditions: {
      minEpoch: 6,
      classConditions: { artisan: { minPop: 15, maxApproval: 50 }, capitalist: { minPop: 5 } },
    },
    options: [
      stance('protect_machines', '砸机器者，流放', '铁比手艺贵。', {
        stability: -8,
        approval: { artisan: -30, worker: -15, capitalist: 25, engineer: 10 },
        buildingProductionMod: { factory: 0.1, textile_mill: 0.1 },
      }),
      stance('retraining_program', '教他们操作织机', '昨天的匠人，明天的技工。', {
        resourcePercent: { silver: -0.03 },
        stability: 5,
        approval: { artisan: 15, worker: 10, capitalist: -5, scribe: 10 },
      }),
      stance('slow_machines', '限制新机器的数量', '让时间走慢一点。', {
        stability: 3,
        approval: { artisan: 25, capitalist: -25, engineer: -10 },
        buildingProductionMod: { factory: -0.15, textile_mill: -0.15 },
      }),
    ],
  },
  {
    id: 'constitutional_crisis',
    name: '宪政危机',
    icon: 'Scroll',
    description: '议会的门被锁了，代表们找到一座网球场，在发球线上立下誓言：不写出宪法，就不散场。',
    triggerConditions: {
      minEpoch: 5,
      classConditions: {
        capitalist: { minInfluenceShare: 0.2, minApproval: 40 },
        scribe: { minInfluenceShare: 0.1 },
        landowner: { minInfluenceShare: 0.2 },
      },
    },
    options: [
      stance('grant_constitution', '送去纸、墨和晚餐', '王冠以后要戴得端正些。', {
        stability: 10,
        approval: { capitalist: 25, scribe: 25, landowner: -25, worker: 10 },
        buildingProductionMod: { library: 0.1, university: 0.1 },
      }),
      stance(
        'crack_down',
        '派兵清场',
        '网球场上，军靴踩着发球线。',
        { stability: -15, approval: { capitalist: -25, scribe: -30, landowner: 20, soldier: -5 } },
        chance(0.35, '士兵放下枪，加入了誓言', { populationPercent: -0.012, stability: -25 }),
      ),
      stance('advisory_council', '设一个只提建议的议院', '他们可以说，您可以不听。', {
        stability: -3,
        approval: { capitalist: -5, scribe: -10, landowner: 10, official: 10 },
      }),
    ],
  },
  {
    id: 'spy_scandal',
    name: '间谍丑闻',
    icon: 'Eye',
    description: '废纸篓里拼出一份情报清单，字迹像极了一位军官。半个首都相信他有罪，半个首都相信字迹不会说话。',
    triggerConditions: {
      minEpoch: 5,
      classConditions: { soldier: { minInfluenceShare: 0.15 }, scribe: { minInfluenceShare: 0.1 } },
    },
    options: [
      stance('support_military', '军队的判决不容置疑', '荣誉有时比真相整洁。', {
        stability: -5,
        approval: { soldier: 20, scribe: -30, cleric: 10, worker: -5 },
      }),
      stance('reopen_case', '重审此案', '一个人的清白，值得一场风波。', {
        resourcePercent: { culture: 0.05 },
        stability: -8,
        approval: { scribe: 30, soldier: -25, worker: 10 },
      }),
      stance('quiet_pardon', '悄悄特赦', '没有人道歉，也没有人再提。', {
        stability: 5,
        approval: { scribe: -5, soldier: -5, official: 10 },
      }),
    ],
  },
  {
    id: 'robber_baron_monopoly',
    name: '巨头垄断危机',
    icon: 'Factory',
    description: '灯油、铁轨、运煤的驳船，连驳船上的灯油，都姓同一个姓。他捐了一座图书馆，以自己的名字命名。',
    triggerConditions: {
      minEpoch: 6,
      classConditions: { capitalist: { minWealthShare: 0.35, minInfluenceShare: 0.25 }, merchant: { maxApproval: 55 } },
    },
    options: [
      stance('break_trust', '拆成三十四家', '每一家都还姓那个姓，但已经不说话了。', {
        stability: -3,
        approval: { capitalist: -35, merchant: 25, worker: 15 },
        buildingProductionMod: { factory: -0.05, steel_works: -0.05 },
      }),
      stance('regulate_rates', '由官府定运价', '可以富，不可以什么都富。', {
        resourcePercent: { silver: 0.02 },
        stability: 5,
        approval: { capitalist: -15, merchant: 15, official: 15 },
      }),
      stance('embrace_baron', '请他当财政大臣', '让会算账的人算账。', {
        resourcePercent: { silver: 0.05 },
        stability: -10,
        approval: { capitalist: 25, merchant: -25, worker: -20, scribe: -10 },
        buildingProductionMod: { factory: 0.1, steel_works: 0.1 },
      }),
    ],
  },
  {
    id: 'three_estates_assembly',
    name: '三级会议风波',
    icon: 'Users',
    description: '第一级祈祷，第二级打仗，第三级付钱。付钱的那一级今天问：为什么三票里，我们总是一比二？',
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
      stance('support_third_estate', '按人头投票', '一夜之间，多数真的成了多数。', {
        resourcePercent: { silver: 0.03 },
        stability: -10,
        approval: { merchant: 30, peasant: 20, landowner: -30, cleric: -25 },
      }),
      stance(
        'maintain_tradition',
        '一级一票，自古如此',
        '自古以来，国库也总是空的。',
        { stability: -8, approval: { landowner: 20, cleric: 20, merchant: -25, peasant: -15 } },
        chance(0.4, '第三级离开会场，带走了旗帜', { stability: -20, approval: { peasant: -15 } }),
      ),
      stance('double_third', '席位加倍，票数再议', '拖到下一次会议去。', {
        resourcePercent: { silver: 0.012 },
        stability: 3,
        approval: { merchant: 10, landowner: -10, cleric: -5 },
      }),
    ],
  },
  {
    id: 'salt_tax_protest',
    name: '盐税抗议',
    icon: 'Flame',
    description: '一位瘦小的老人走了二十四天，走到海边，弯腰抓起一把盐。身后跟着的人，已经望不到头。',
    triggerConditions: {
      minEpoch: 5,
      classConditions: { peasant: { minPop: 100, maxApproval: 50 }, cleric: { minApproval: 50 } },
    },
    options: [
      stance('abolish_salt_tax', '盐归大海，大海归众人', '税吏改行去晒盐。', {
        resourcePercent: { silver: -0.025 },
        stability: 10,
        approval: { peasant: 30, cleric: 15, official: -15 },
      }),
      stance('arrest_marchers', '逮捕每一个手里有盐的人', '监狱很快就咸了。', {
        resourcePercent: { silver: -0.012 },
        stability: -18,
        approval: { peasant: -35, cleric: -25, soldier: -10, official: 10 },
      }),
      stance('invite_old_man', '请老人来喝一杯茶', '不放糖，也不放盐。', {
        stability: 5,
        approval: { peasant: 15, cleric: 20, landowner: -10 },
      }),
    ],
  },
  {
    id: 'merchant_scholar_alliance',
    name: '商学联盟',
    icon: 'BookOpen',
    description: '商人出钱，学者出题：怎样造一只走得准的海钟？沙龙的烛光亮到天明，桌上的账本和草稿混成了一堆。',
    triggerConditions: {
      minEpoch: 5,
      classConditions: {
        merchant: { minWealthShare: 0.2, minApproval: 55 },
        scribe: { minInfluenceShare: 0.12, minApproval: 55 },
      },
    },
    options: [
      stance('royal_academy', '赐名皇家学会', '给他们一枚印章和一间漏雨的房子。', {
        resourcePercent: { silver: -0.03, science: 0.08 },
        stability: 5,
        approval: { merchant: 15, scribe: 25, cleric: -15 },
        buildingProductionMod: { library: 0.1, university: 0.15 },
      }),
      stance('trade_patents', '成果归出资者', '学问也该有个价钱。', {
        resourcePercent: { silver: 0.03, science: 0.03 },
        stability: -3,
        approval: { merchant: 25, scribe: -10, artisan: -10 },
        buildingProductionMod: { market: 0.1 },
      }),
      stance('watch_salons', '派人去沙龙里听听', '听的人后来也写起了论文。', {
        resourcePercent: { science: -0.03 },
        stability: 3,
        approval: { merchant: -10, scribe: -20, official: 15 },
      }),
    ],
  },
  {
    id: 'military_coup_threat',
    name: '将军的野心',
    icon: 'Swords',
    description: '将军凯旋，士兵们沿途喊他的名字，喊得比喊万岁还整齐。他在城外扎营，说马需要休息。',
    triggerConditions: { minEpoch: 3, classConditions: { soldier: { minInfluenceShare: 0.2, maxApproval: 60 } } },
    options: [
      stance(
        'preemptive_dismissal',
        '深夜送去免职令',
        '信使骑得很快，马也很紧张。',
        { stability: -5, approval: { soldier: -30, official: 15, landowner: 10 } },
        chance(0.3, '营火全灭，军队连夜进城', { populationPercent: -0.01, stability: -30 }),
      ),
      stance('appease_general', '封侯，赐田，赐宅', '还有一位很会说话的总管。', {
        resourcePercent: { silver: -0.04 },
        stability: 5,
        approval: { soldier: 25, official: -15, peasant: -5 },
        buildingProductionMod: { barracks: 0.05, training_ground: 0.05 },
      }),
      stance('new_campaign', '请他去更远的地方打仗', '远到喊声传不回来。', {
        resourcePercent: { silver: -0.03, food: -0.03 },
        stability: 3,
        approval: { soldier: 10, peasant: -15, merchant: -5 },
      }),
    ],
  },
  {
    id: 'great_famine',
    name: '大饥荒',
    icon: 'Skull',
    description: '树皮被剥到了一人多高。村口的狗不见了，后来，数狗的人也不说话了。',
    triggerConditions: { minPopulation: 50, minEpoch: 2, resourcePercent: { food: { max: 100 } } },
    options: [
      stance('ration_everything', '全国配给，从宫廷开始', '您的早餐也是半碗。', {
        resourcePercent: { silver: -0.02 },
        populationPercent: -0.01,
        stability: 8,
        approval: { peasant: 25, worker: 20, landowner: -20 },
      }),
      stance('buy_foreign_grain', '倾尽所有，买外国粮', '粮船靠岸时，没有人问价钱。', {
        resourcePercent: { silver: -0.05, food: 0.05 },
        stability: 5,
        approval: { peasant: 15, merchant: 20, official: 5 },
      }),
      stance('protect_cities', '先保城市，乡村自救', '城门关上，炊烟留在里面。', {
        populationPercent: -0.03,
        stability: -15,
        approval: { peasant: -40, worker: 10, official: 10 },
        buildingProductionMod: { farm: -0.2 },
      }),
    ],
  },
  {
    id: 'peasant_crusade',
    name: '农民十字军',
    icon: 'Church',
    description: '一位骑驴的隐士说圣城就在山的那边。四万人扔下锄头跟着他走，每过一座城都问：“到了吗？”',
    triggerConditions: {
      minEpoch: 3,
      maxEpoch: 4,
      classConditions: { peasant: { minPop: 80 }, cleric: { minInfluenceShare: 0.15, minApproval: 60 } },
    },
    options: [
      stance('bless_crusade', '为他们祈福，送些干粮', '山的那边，还是山。', {
        resourcePercent: { food: -0.03 },
        populationPercent: -0.02,
        stability: 5,
        approval: { cleric: 25, peasant: 10, landowner: -20 },
        buildingProductionMod: { farm: -0.1 },
      }),
      stance('turn_them_back', '在桥头拦住他们', '告诉他们，田里的麦子也是圣的。', {
        stability: -8,
        approval: { cleric: -25, peasant: -15, landowner: 20 },
        buildingProductionMod: { farm: 0.05 },
      }),
      stance('lead_pilgrimage', '改成一次朝圣', '修一座近一点的圣殿。', {
        resourcePercent: { silver: -0.03, culture: 0.05 },
        stability: 5,
        approval: { cleric: 15, peasant: 15, merchant: 10 },
      }),
    ],
  },
  {
    id: 'urban_rural_tension',
    name: '城乡对立',
    icon: 'Building',
    description: '城里人说乡下人藏粮，乡下人说城里人什么也不种。集市上，鸡蛋和钉子互相不肯降价。',
    triggerConditions: {
      minEpoch: 4,
      classConditions: { worker: { minPop: 30, maxApproval: 55 }, peasant: { minPop: 50, maxApproval: 55 } },
    },
    options: [
      stance('favor_cities', '压低粮价，工厂不能停', '烟囱冒着烟，谷仓锁着门。', {
        stability: -5,
        approval: { worker: 20, capitalist: 15, peasant: -25 },
        buildingProductionMod: { factory: 0.1, farm: -0.1 },
      }),
      stance('favor_farms', '抬高粮价，土地不能荒', '面包贵了，田埂直了。', {
        stability: -5,
        approval: { peasant: 25, landowner: 15, worker: -25 },
        buildingProductionMod: { farm: 0.1, factory: -0.1 },
      }),
      stance('build_roads', '修一条路，让他们见见面', '钉子下乡，鸡蛋进城。', {
        resourcePercent: { silver: -0.03 },
        stability: 8,
        approval: { worker: 10, peasant: 10, merchant: 15 },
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
    id: 'guild_monopoly_crisis',
    name: '行会垄断危机',
    icon: 'Hammer',
    description: '做一只鞋要九年学徒，做两只鞋要再交一次会费。城里一半人光着脚，另一半人在排队。',
    triggerConditions: {
      minEpoch: 4,
      classConditions: { artisan: { minPop: 20, minInfluenceShare: 0.1 }, worker: { minPop: 15, maxApproval: 55 } },
    },
    options: [
      stance('abolish_guilds', '谁会做鞋，谁就可以做鞋', '街上一夜之间全是脚步声。', {
        stability: -8,
        approval: { artisan: -35, worker: 25, merchant: 15 },
        buildingProductionMod: { factory: 0.1 },
      }),
      stance('strengthen_guilds', '手艺要紧，宁缺毋滥', '鞋很好，穿一辈子——如果买得到。', {
        resourcePercent: { science: -0.03 },
        stability: 5,
        approval: { artisan: 25, worker: -20, merchant: -10 },
      }),
      stance('open_guilds', '三年学徒，会费减半', '行会还在，门开大了些。', {
        stability: 3,
        approval: { artisan: -10, worker: 15, official: 10 },
        buildingProductionMod: { factory: 0.05 },
      }),
    ],
  },
  {
    id: 'court_faction_war',
    name: '朝廷党争',
    icon: 'Gavel',
    description: '甲党弹劾乙党贪墨，乙党弹劾甲党错用典故。奏折堆到御案齐高，边关的急报垫在最底下。',
    triggerConditions: {
      minEpoch: 5,
      classConditions: { official: { minPop: 10 }, scribe: { minInfluenceShare: 0.1 } },
    },
    options: [
      stance('support_reformers', '起用革新一派', '新官上任，火不止三把。', {
        stability: -8,
        approval: { scribe: 25, official: -20, landowner: -15, merchant: 10 },
        buildingProductionMod: { university: 0.05, library: 0.05 },
      }),
      stance('support_conservatives', '起用守成一派', '天下无事，庸人可用。', {
        stability: 5,
        approval: { official: 20, landowner: 15, scribe: -25 },
      }),
      stance('balance_factions', '两党各罚俸一年', '先看垫在最底下的那一份。', {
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
    description: '标语只有三行：八小时工作，八小时休息，八小时归自己。工厂主问：归自己的那八小时，谁来付钱？',
    triggerConditions: {
      minEpoch: 6,
      classConditions: { worker: { minPop: 40, maxApproval: 55 }, capitalist: { minWealthShare: 0.25 } },
    },
    options: [
      stance('pass_labor_law', '写进法律', '汽笛一天只响两次。', {
        resourcePercent: { science: -0.03 },
        stability: 8,
        approval: { worker: 35, capitalist: -30, peasant: 5 },
        buildingProductionMod: { factory: -0.1, steel_works: -0.1 },
      }),
      stance(
        'crush_movement',
        '十二小时，一分钟也不能少',
        '警棍比汽笛早起。',
        {
          stability: -15,
          approval: { worker: -35, capitalist: 25, soldier: -5 },
          buildingProductionMod: { factory: 0.05 },
        },
        chance(0.3, '广场上响起一声爆炸，然后是枪声', { populationPercent: -0.01, stability: -20 }),
      ),
      stance('ten_hour_compromise', '先减到十小时', '数学家说，这叫收敛。', {
        stability: 3,
        approval: { worker: 15, capitalist: -10, official: 5 },
        buildingProductionMod: { factory: -0.05, steel_works: -0.05 },
      }),
    ],
  },
  {
    id: 'anti_foreign_movement',
    name: '排外运动',
    icon: 'Flag',
    description: '拳师们相信符纸能挡子弹。他们拆了铁路，说铁轨压住了龙脉；使馆区的窗帘，今夜都拉上了。',
    triggerConditions: {
      minEpoch: 5,
      classConditions: { peasant: { minPop: 60, maxApproval: 50 }, cleric: { maxApproval: 60 } },
    },
    options: [
      stance(
        'support_movement',
        '民气可用',
        '把符纸也送一张进宫。',
        {
          stability: 5,
          approval: { peasant: 25, cleric: 10, merchant: -30, scribe: -15 },
          nationRelation: { all: -35 },
          nationAggression: { all: 0.25 },
        },
        chance(0.5, '符纸没有挡住子弹，联军登陆了', {
          populationPercent: -0.015,
          stability: -30,
          resourcePercent: { silver: -0.04 },
          triggerWar: 'strongest',
        }),
      ),
      stance('suppress_movement', '保护使馆，解散拳坛', '外国人送来感谢，百姓送来沉默。', {
        stability: -12,
        approval: { peasant: -25, cleric: -10, merchant: 20, scribe: 10 },
        nationRelation: { all: 25 },
        nationAggression: { all: -0.15 },
      }),
      stance('redirect_anger', '请他们去修铁路', '龙脉从此有了时刻表。', {
        resourcePercent: { silver: -0.03 },
        stability: 3,
        approval: { peasant: 10, worker: 10, merchant: 5 },
      }),
    ],
  },
  {
    id: 'bread_and_circuses',
    name: '面包与马戏',
    icon: 'Wine',
    description: '连续四十天没有赛会，广场上开始有人讨论政治。总管忧心忡忡：“陛下，他们连税率都知道了。”',
    triggerConditions: { minEpoch: 2, classConditions: { peasant: { maxApproval: 50 }, worker: { maxApproval: 50 } } },
    options: [
      stance('grand_games', '百日赛会，免费入场', '面包从看台上方撒下来。', {
        resourcePercent: { silver: -0.04, food: -0.03 },
        stability: 12,
        approval: { peasant: 25, worker: 20, scribe: -15 },
      }),
      stance('cut_tax_instead', '不办赛会，减税', '有人怀念马戏，没人怀念税吏。', {
        resourcePercent: { silver: -0.03 },
        stability: 5,
        approval: { peasant: 20, worker: 15, official: -10 },
      }),
      stance('let_them_talk', '让他们谈', '谈政治的人，总比不谈的人多交一点税。', {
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
    description: '禁卫军统领把花名册放在您床头，上面写着每个人应得的赏金。他离开时，把门带上了，又从外面锁好。',
    triggerConditions: { minEpoch: 2, classConditions: { soldier: { minInfluenceShare: 0.18, maxApproval: 55 } } },
    options: [
      stance('pay_demands', '照册发赏', '明年这个时候，册子会更厚。', {
        resourcePercent: { silver: -0.05 },
        stability: 3,
        approval: { soldier: 30, peasant: -10, official: -10 },
      }),
      stance(
        'face_them_down',
        '“开门，我要点名”',
        '一个一个念出他们的名字。',
        { stability: 10, approval: { soldier: -10, official: 15, landowner: 10 } },
        chance(0.25, '点到统领的名字时，没有人应声', {
          populationPercent: -0.015,
          stability: -25,
          approval: { soldier: -20 },
        }),
      ),
      stance('recruit_new_guard', '从边疆调一支新军来', '语言不通，也是一种忠诚。', {
        resourcePercent: { silver: -0.03 },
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
    description: '二十五位领主在河边草地上搭起帐篷，羊皮纸已经写好，只差您的印章。他们的马都没有卸鞍。',
    triggerConditions: { minEpoch: 3, classConditions: { landowner: { minInfluenceShare: 0.25, maxApproval: 45 } } },
    options: [
      stance('sign_charter', '在草地上盖印', '“非经审判，不得拘捕”——包括您不喜欢的人。', {
        resourcePercent: { silver: -0.02 },
        stability: 10,
        approval: { landowner: 30, merchant: 10, official: -15 },
      }),
      stance('reject_and_fight', '把羊皮纸还给羊', '那就马背上见。', {
        resourcePercent: { silver: -0.03 },
        populationPercent: -0.012,
        stability: -20,
        approval: { landowner: -35, soldier: 15, peasant: 5 },
      }),
      stance('delay_and_divide', '逐条商议，逐个宴请', '到第十七条时，只剩下九位领主。', {
        resourcePercent: { silver: -0.025 },
        stability: -3,
        approval: { landowner: -10, official: 15 },
      }),
    ],
  },
  {
    id: 'tenant_strike',
    name: '佃农罢耕',
    icon: 'Wheat',
    description: '春耕的日子，田里只有乌鸦。佃农们坐在田埂上，说地是老爷的，那就请老爷来耕。',
    triggerConditions: {
      minEpoch: 3,
      classConditions: {
        peasant: { minPop: 50, maxApproval: 45 },
        landowner: { minWealthShare: 0.25 },
        serf: { minPop: 20, maxApproval: 45 },
      },
    },
    options: [
      stance('force_rent_reduction', '强令减租三成', '老爷们没有来耕，也没有来谢。', {
        stability: 5,
        approval: { peasant: 25, serf: 20, landowner: -30 },
        buildingProductionMod: { farm: 0.1, large_estate: -0.1 },
      }),
      stance('force_them_to_work', '派兵押着下田', '犁沟歪歪扭扭，像一句骂人的话。', {
        stability: -12,
        approval: { peasant: -30, serf: -25, landowner: 20, soldier: -10 },
        buildingProductionMod: { farm: -0.1 },
      }),
      stance('lend_seed', '官府借给种子，秋后再算', '先把乌鸦赶走。', {
        resourcePercent: { food: -0.03, silver: -0.012 },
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
    id: 'witch_hunt_hysteria',
    name: '女巫审判',
    icon: 'Flame',
    description: '牛奶酸了，邻居的孩子做了噩梦，而草药婆恰好养着一只黑猫。审判官带来了自己的柴火。',
    triggerConditions: {
      minEpoch: 3,
      maxEpoch: 5,
      classConditions: { cleric: { minInfluenceShare: 0.15 }, peasant: { maxApproval: 55 } },
    },
    options: [
      stance(
        'allow_trial',
        '准许审判',
        '柴火湿了，他们等它晾干。',
        {
          resourcePercent: { culture: -0.2, science: -0.05 },
          stability: -5,
          approval: { cleric: 20, peasant: 5, scribe: -30 },
        },
        chance(0.4, '每个人都指认了另一个人', { populationPercent: -0.015, stability: -10 }),
      ),
      stance('ban_trials', '没收柴火，释放黑猫', '做噩梦的孩子，早些睡觉就好。', {
        resourcePercent: { science: 0.03 },
        stability: 3,
        approval: { cleric: -25, scribe: 25, peasant: -10 },
      }),
      stance('royal_inquiry', '派医官去查牛奶', '原来是桶没有洗。', {
        resourcePercent: { silver: -0.012, science: 0.05 },
        stability: 5,
        approval: { cleric: -10, scribe: 15, official: 10 },
      }),
    ],
  },
  {
    id: 'church_noble_alliance',
    name: '教会与贵族联盟',
    icon: 'Church',
    description: '主教替领主的剑祝圣，领主替主教的钟楼镀金。他们共同的请求只有一条：免税，永远。',
    triggerConditions: {
      minEpoch: 3,
      classConditions: {
        cleric: { minInfluenceShare: 0.15, minWealthShare: 0.1 },
        landowner: { minInfluenceShare: 0.2, minWealthShare: 0.25 },
      },
    },
    options: [
      stance('grant_exemption', '免。钟声替我们祈祷', '账房先生听着钟声，数着空箱。', {
        resourcePercent: { silver: -0.04 },
        stability: 8,
        approval: { cleric: 25, landowner: 25, peasant: -20, merchant: -20 },
      }),
      stance('tax_both', '天上的归天上，地上的交税', '钟楼今年只镀一半。', {
        resourcePercent: { silver: 0.04 },
        stability: -12,
        approval: { cleric: -30, landowner: -25, peasant: 20, merchant: 15 },
      }),
      stance('split_allies', '只免教会，不免庄园', '祝圣的剑忽然生了锈。', {
        resourcePercent: { silver: -0.012 },
        stability: -3,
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
    id: 'bread_riot',
    name: '面包暴动',
    icon: 'AlertTriangle',
    description: '第一块石头砸的是面包铺，第二块砸的是税务所。第三块还攥在一个孩子手里，他正看着您的窗户。',
    triggerConditions: {
      minPopulation: 40,
      minEpoch: 3,
      resourcePercent: { food: { max: 80 } },
      classConditions: { peasant: { maxApproval: 40 }, worker: { maxApproval: 40 } },
    },
    options: [
      stance('throw_open_stores', '打开所有粮仓，包括御仓', '石头落在地上，换成了面包。', {
        resourcePercent: { food: -0.05, silver: -0.02 },
        stability: 10,
        approval: { peasant: 25, worker: 25, landowner: -10 },
      }),
      stance('read_riot_act', '宣读禁令，一个时辰后开枪', '读得很慢，也还是读完了。', {
        populationPercent: -0.01,
        stability: -20,
        approval: { peasant: -35, worker: -35, soldier: -10, merchant: 10 },
      }),
      stance('blame_speculators', '查抄粮商，当街分粮', '有几位粮商，昨天刚交过税。', {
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
    description: '会首家的门槛是银的，因为来的人总会“不小心”掉东西。三个学徒联名告状，其中两个已经撤了回去。',
    triggerConditions: { minEpoch: 3, classConditions: { artisan: { minPop: 15 }, official: { minPop: 5 } } },
    options: [
      stance('public_prosecution', '公开审理，银门槛入库', '第三个学徒后来当了会首。', {
        resourcePercent: { silver: 0.012 },
        stability: 5,
        approval: { artisan: 20, official: -20, worker: 10 },
      }),
      stance('ignore_accusations', '学徒懂什么', '钱花在别处更好听。', {
        stability: -5,
        approval: { artisan: -25, official: 15, worker: -5 },
      }),
      stance('quiet_fine', '罚他修一座桥', '桥很结实，碑上没有提原因。', {
        resourcePercent: { silver: 0.02 },
        stability: 3,
        approval: { artisan: -5, official: 5, merchant: 10 },
        buildingProductionMod: { market: 0.05 },
      }),
    ],
  },
  {
    id: 'peasant_jacquerie',
    name: '农民起义',
    icon: 'Flame',
    description: '他们举着草叉和一面用床单做的旗。问为什么造反，领头的想了想，说：“因为今年的草叉还没有卖掉。”',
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
      stance('brutal_suppression', '重甲骑兵出城', '麦田要明年才会重新长高。', {
        populationPercent: -0.03,
        stability: -10,
        approval: { peasant: -40, serf: -30, landowner: 25, soldier: -5 },
        buildingProductionMod: { farm: -0.2 },
      }),
      stance('negotiate_grievances', '您一个人骑马去见他们', '“我来做你们的头领。”', {
        resourcePercent: { silver: -0.03 },
        stability: 10,
        approval: { peasant: 30, serf: 25, landowner: -25 },
      }),
      stance('divide_rebels', '赦免自耕农，只究领头人', '床单旗被撕成了两半。', {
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
    icon: 'Map',
    description: '祖父在这里放过羊，父亲在这里放过羊。今天来了一道篱笆，和一张写着“私有”的木牌。羊不识字。',
    triggerConditions: {
      minEpoch: 4,
      classConditions: { landowner: { minWealthShare: 0.25, minInfluenceShare: 0.2 }, peasant: { minPop: 60 } },
    },
    options: [
      stance('legalize_fences', '承认篱笆', '失地的人向着烟囱走去。', {
        stability: -12,
        approval: { landowner: 30, capitalist: 15, peasant: -35 },
        buildingProductionMod: { large_estate: 0.15, farm: -0.1, factory: 0.05 },
      }),
      stance('restore_commons', '公地归公', '木牌当柴烧，烤了一只羊。', {
        stability: 5,
        approval: { peasant: 30, landowner: -30, capitalist: -10 },
        buildingProductionMod: { farm: 0.1, large_estate: -0.1 },
      }),
      stance('fair_shares', '圈一亩，补一亩', '测量官忙了整整三年。', {
        resourcePercent: { silver: -0.03 },
        stability: 3,
        approval: { peasant: 5, landowner: 5, official: 15 },
      }),
    ],
  },
  {
    id: 'press_freedom_debate',
    name: '新闻自由之争',
    icon: 'ScrollText',
    description: '报上画了一幅漫画：一只戴王冠的梨。法官问画家这是不是国王，画家说，您看，是您先说的。',
    triggerConditions: {
      minEpoch: 5,
      classConditions: { scribe: { minInfluenceShare: 0.12 }, official: { minPop: 10 } },
    },
    options: [
      stance('free_press', '“让他们画吧”', '第二天，宫廷果盘里多了一只梨。', {
        resourcePercent: { culture: 0.08, science: 0.03 },
        stability: -5,
        approval: { scribe: 30, official: -20, merchant: 10 },
        buildingProductionMod: { library: 0.1 },
      }),
      stance('censorship_law', '先送审，再印刷', '报纸上只剩下天气，而且总是晴。', {
        resourcePercent: { culture: -0.2 },
        stability: 5,
        approval: { scribe: -35, official: 20, cleric: 15 },
        buildingProductionMod: { library: -0.1, university: -0.05 },
      }),
      stance('own_newspaper', '我们也办一份报', '标题朴素，纸张很好，没有人看。', {
        resourcePercent: { silver: -0.02 },
        stability: 3,
        approval: { scribe: -5, official: 10 },
      }),
    ],
  },
  {
    id: 'tax_farmer_abuse',
    name: '包税人之祸',
    icon: 'Coins',
    description: '包税人向国库交一百，向百姓收三百。他说多出的两百是“路上的损耗”。他的新宅子就在路上。',
    triggerConditions: {
      minEpoch: 3,
      classConditions: { merchant: { minWealthShare: 0.2 }, peasant: { maxApproval: 50 } },
    },
    options: [
      stance('end_tax_farming', '收回税权，官府自己收', '第一年少收了许多，路上也不损耗了。', {
        resourcePercent: { silver: -0.025 },
        stability: 8,
        approval: { peasant: 25, merchant: -20, official: 20 },
      }),
      stance('squeeze_farmers', '他收三百，我们要两百', '他的新宅子停了工。', {
        resourcePercent: { silver: 0.04 },
        stability: -8,
        approval: { merchant: -15, peasant: -25 },
      }),
      stance('publish_rates', '把税率刻在每座村口', '识字的人，忽然很受欢迎。', {
        resourcePercent: { silver: -0.012 },
        stability: 5,
        approval: { peasant: 15, merchant: -10, scribe: 15 },
      }),
    ],
  },
  {
    id: 'reign_of_terror',
    name: '恐怖时期',
    icon: 'Skull',
    description: '委员会每天早上贴出一张名单。昨天贴名单的人，今天在名单上。编织的妇人们说，毛线快不够了。',
    triggerConditions: {
      minEpoch: 5,
      minStability: 20,
      maxStability: 45,
      classConditions: { peasant: { minApproval: 55 }, landowner: { maxApproval: 35 } },
    },
    options: [
      stance('end_terror', '撕下名单，解散委员会', '广场上第一次听见鸟叫。', {
        stability: 15,
        approval: { landowner: 20, merchant: 20, scribe: 15, peasant: -15 },
      }),
      stance('continue_terror', '革命不是请客吃饭', '名单改成了双面印刷。', {
        populationPercent: -0.02,
        stability: -10,
        approval: { peasant: 15, landowner: -40, cleric: -30, scribe: -20 },
      }),
      stance('limited_tribunals', '只审叛国者，准许辩护', '毛线的销路慢慢回落。', {
        stability: 5,
        approval: { peasant: 5, landowner: -10, official: 15 },
      }),
    ],
  },
  {
    id: 'stock_market_crash',
    name: '股市崩盘',
    icon: 'TrendingDown',
    description: '擦鞋匠上周给您推荐了一支股票。今天，推荐股票的人都来擦鞋了，没有人付得起钱。',
    triggerConditions: {
      minEpoch: 6,
      classConditions: { capitalist: { minPop: 8, minWealthShare: 0.25 }, merchant: { minPop: 15 } },
    },
    options: [
      stance('buy_the_fall', '国库入场托市', '底下还有地下室。', {
        resourcePercent: { silver: -0.05 },
        stability: 5,
        approval: { capitalist: 25, merchant: 20, worker: -15 },
        buildingProductionMod: { factory: 0.05 },
      }),
      stance('public_works', '不救股票，救工人', '修水坝，修公路，修信心。', {
        resourcePercent: { silver: -0.04 },
        stability: 8,
        approval: { worker: 30, capitalist: -20, engineer: 10 },
        buildingProductionMod: { all: 0.05 },
      }),
      stance('wait_for_bottom', '市场会自己找到底', '它找了很久。', {
        stability: -20,
        approval: { capitalist: -25, merchant: -25, worker: -25 },
        buildingProductionMod: { factory: -0.2, steel_works: -0.2 },
      }),
    ],
  },
  {
    id: 'education_reform_debate',
    name: '教育改革之争',
    icon: 'BookOpen',
    description: '一派说孩子应该先学祷词，另一派说应该先学算术。孩子们趁大人吵架，学会了翻墙。',
    triggerConditions: {
      minEpoch: 5,
      classConditions: { scribe: { minInfluenceShare: 0.1 }, cleric: { minInfluenceShare: 0.1 } },
    },
    options: [
      stance('secular_schools', '国立学校，算术在先', '祷词改在星期天。', {
        resourcePercent: { silver: -0.03, science: 0.05 },
        stability: -5,
        approval: { scribe: 30, cleric: -30, worker: 15 },
        buildingProductionMod: { university: 0.1, library: 0.1 },
      }),
      stance('church_schools', '学校仍由教会办', '字写得端正，题算得随缘。', {
        resourcePercent: { science: -0.05, culture: 0.05 },
        stability: 5,
        approval: { cleric: 25, scribe: -25, peasant: 5 },
      }),
      stance('both_subjects', '上午祷词，下午算术', '翻墙的时间改在中午。', {
        resourcePercent: { silver: -0.02 },
        stability: 5,
        approval: { scribe: 5, cleric: 5, peasant: 10 },
      }),
    ],
  },
  {
    id: 'religious_schism',
    name: '宗教分裂',
    icon: 'Church',
    description: '一位修士把九十五条意见钉在教堂门上。门房数了数，抱怨钉子太多；主教数了数，一夜没睡。',
    triggerConditions: {
      minEpoch: 3,
      classConditions: { cleric: { minInfluenceShare: 0.15 }, peasant: { minPop: 50 } },
    },
    options: [
      stance('support_reformers', '把那扇门收藏起来', '以后经书用百姓的话念。', {
        resourcePercent: { silver: 0.04, culture: 0.05 },
        stability: -12,
        approval: { cleric: -35, peasant: 15, merchant: 15, scribe: 20 },
      }),
      stance('defend_orthodoxy', '宣布他为异端', '钉子可以拔，洞补不上。', {
        resourcePercent: { culture: -0.2 },
        stability: -5,
        approval: { cleric: 30, scribe: -20, peasant: -10 },
      }),
      stance('tolerate_both', '两座教堂，两口钟', '星期天早上谁也睡不好。', {
        stability: 3,
        approval: { cleric: -15, merchant: 15, peasant: 10, scribe: 10 },
      }),
    ],
  },
];
