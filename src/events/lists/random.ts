import type { GameEvent } from '../records';
import { stance } from './choices';

/** Whatever may happen to a country, some of it only in its own era. */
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
    id: 'merchant_caravan',
    name: '商队来访',
    icon: 'Briefcase',
    description:
      '驼铃响到城门口，停了。领队是个晒得发黑的女人，掀开油布给您看：染成海水颜色的布，闻了想打喷嚏的香料，还有一只会用三种话骂人的鸟。她说山口就要封雪，他们只歇三晚。集市上已经有人在腾摊位，守门的官吏伸着手，等您说该收多少。',
    triggerConditions: { minEpoch: 1 },
    options: [
      stance('trade_goods', '敞开集市，与他们交易', '粮食换银子。三晚够做很多买卖。', {
        resourcePercent: { silver: 0.03, food: -0.02 },
        approval: { merchant: 15, peasant: 5 },
        resourceDemandMod: { cloth: 0.2, spice: 0.25, delicacies: 0.12 },
        stratumDemandMod: { peasant: 0.05, merchant: 0.15 },
        buildingProductionMod: { market: 0.15 },
      }),
      stance('buy_rarities', '买下那只鸟，和几样稀罕物', '价钱不便宜。全城的人都会来听它骂人。', {
        resourcePercent: { silver: -0.025, culture: 0.1 },
        approval: { merchant: 10, scribe: 5 },
        resourceDemandMod: { delicacies: 0.2, culture: 0.05, spice: 0.15 },
        buildingProductionMod: { market: 0.05 },
      }),
      stance('turn_away', '收过路钱，请他们上路', '钱今天到手，明年的驼铃会绕开这里。', {
        resourcePercent: { silver: 0.012 },
        stability: -3,
        approval: { merchant: -15 },
        buildingProductionMod: { market: -0.1 },
      }),
    ],
  },
  {
    id: 'good_harvest',
    name: '丰收之年',
    icon: 'Wheat',
    description:
      '雨来得正是时候，日头也走得恰到好处。老农蹲在田头搓开一穗，数了一遍，又数了一遍，然后一声不响地坐在地上笑。谷子堆得比孩子高，鸟落在上面，赶也赶不走。可老人们记得，上一回堆得这么高，后一年地里什么也没长。他们都看着您，等您发话。',
    triggerConditions: { minEpoch: 0 },
    options: [
      stance('store_grain', '修仓囤粮', '多砍些木头，少喝几顿酒，把丰年留给荒年。', {
        resourcePercent: { food: 0.05, wood: -0.012 },
        stability: 5,
        approval: { peasant: 10, merchant: -5 },
        resourceDemandMod: { food: -0.1, wood: 0.12 },
        buildingProductionMod: { lumber_camp: 0.08, farm: 0.05 },
      }),
      stance('celebrate', '摆开酒肉，吃个痛快', '累了一年，该有这么几天。谷堆会矮下去一截。', {
        resourcePercent: { food: -0.03 },
        stability: 8,
        approval: { peasant: 20, cleric: 5 },
        resourceDemandMod: { ale: 0.4, food: 0.15, culture: 0.08 },
        stratumDemandMod: { peasant: 0.15 },
      }),
      stance('lower_price', '趁便宜，多卖些出去', '买的人高兴，流汗的人觉得不值。', {
        resourcePercent: { silver: 0.02, food: -0.03 },
        stability: 3,
        approval: { peasant: -5, merchant: 10, worker: 10 },
        resourceDemandMod: { food: 0.1 },
        buildingProductionMod: { farm: 0.05, market: 0.15 },
      }),
    ],
  },
  {
    id: 'technological_breakthrough',
    name: '技术突破',
    icon: 'Lightbulb',
    description:
      '院子里一声闷响，瓦片飞了半条街。人们赶到时，三位学者正站在黑烟里抱成一团，眉毛都烧没了。他们说，试了十一年，那东西终于自己动了一下。商人在门口问价，将军问能不能再响一些，邻居只想知道屋顶谁来赔。学者们什么也没听见，又在添火。',
    triggerConditions: { minEpoch: 2, minScience: 100 },
    options: [
      stance('invest', '倾力资助', '给他们钱，再给他们一座离街坊远些的院子。', {
        resourcePercent: { silver: -0.025, science: 0.05 },
        stability: 3,
        approval: { scribe: 15, artisan: 5 },
        resourceDemandMod: { science: 0.2, tools: 0.15 },
        buildingProductionMod: { industry: 0.15, library: 0.15 },
      }),
      stance('gradual', '一步一步来', '先弄明白它为什么会动，再说有什么用。', {
        resourcePercent: { science: 0.02 },
        approval: { scribe: 10 },
        resourceDemandMod: { science: 0.05 },
        buildingProductionMod: { industry: 0.05 },
      }),
      stance('monopoly', '收为官方机密', '官府替他们保管图纸，也替他们闭上嘴。', {
        resourcePercent: { silver: 0.02, science: 0.01 },
        stability: -3,
        approval: { scribe: -10, official: 10, merchant: -5 },
      }),
    ],
  },
  {
    id: 'natural_disaster',
    name: '自然灾害',
    icon: 'CloudRain',
    description:
      '夜里，大地翻了个身。天亮时桥在河里，井在路上，半个村子的人赤着脚站在瓦砾边，一个一个喊家里人的名字。有的名字有人应，有的没有。山坡还在往下掉石头，粮仓的墙裂开一道缝，伸得进一条胳膊。人手只够顾一头，先挖哪里，他们等您指。',
    triggerConditions: { minPopulation: 60 },
    options: [
      stance('full_relief', '全力救灾', '哪里有人应，就往哪里挖。吃的用的都搬出来。', {
        resourcePercent: { silver: -0.04, food: -0.04, wood: -0.02 },
        stability: 5,
        approval: { peasant: 20, worker: 10 },
        resourceDemandMod: { food: 0.15, cloth: 0.12 },
        stratumDemandMod: { peasant: 0.1, worker: 0.08 },
        buildingProductionMod: { farm: -0.05 },
      }),
      stance('rebuild_key', '先修桥和粮仓', '活着的人要过冬。底下的声音，会越来越小。', {
        resourcePercent: { wood: -0.02, tools: -0.03 },
        populationPercent: -0.015,
        approval: { peasant: -5 },
        resourceDemandMod: { tools: 0.1, wood: 0.25 },
        buildingProductionMod: { farm: -0.1, lumber_camp: 0.05 },
      }),
      stance('leave_to_fate', '各家自己想办法', '有的人家，已经没有人能想办法。', {
        populationPercent: -0.03,
        stability: -20,
        approval: { peasant: -20, cleric: -10 },
        resourceDemandMod: { food: 0.2 },
        buildingProductionMod: { farm: -0.4, lumber_camp: -0.1 },
      }),
    ],
  },
  {
    id: 'stone_age_hungry_peasants',
    name: '饥饿的部落农民',
    icon: 'Frown',
    description: '陶罐刮得见了底。孩子们不哭也不闹，只盯着别人的嘴看。',
    triggerConditions: {
      minEpoch: 0,
      maxEpoch: 0,
      classConditions: { peasant: { minPop: 15, maxWealth: 250, minApproval: 0, maxApproval: 55 } },
    },
    options: [
      stance('share_food', '把存粮分给各家', '罐子空了，火边满了。', {
        resourcePercent: { food: -0.05 },
        stability: 6,
        approval: { peasant: 20 },
        resourceDemandMod: { food: 0.1 },
        stratumDemandMod: { peasant: 0.15 },
        buildingProductionMod: { farm: 0.08 },
      }),
      stance('hunting_party', '组织大家去打猎', '林子里有鹿，也有等着吃鹿的东西。', {
        resourcePercent: { food: 0.03 },
        populationPercent: -0.012,
        approval: { peasant: 10, soldier: 10 },
        resourceDemandMod: { food: 0.05, tools: 0.1 },
        buildingProductionMod: { stone_tool_workshop: 0.1, farm: -0.05 },
      }),
      stance('tighten_belts', '“再忍一个月亮”', '夜里，肚子叫得比狼还响。', {
        populationPercent: -0.015,
        stability: -8,
        approval: { peasant: -15 },
        resourceDemandMod: { food: -0.15 },
        stratumDemandMod: { peasant: -0.15 },
        buildingProductionMod: { farm: -0.1 },
      }),
    ],
  },
  {
    id: 'stone_age_elder_council',
    name: '长老之议',
    icon: 'Users',
    description: '老人们围着火坐了一夜，问您：往后的事，谁说了算？',
    triggerConditions: {
      minEpoch: 0,
      classConditions: { peasant: { minPop: 10 }, cleric: { maxPop: 2, maxApproval: 70 } },
    },
    options: [
      stance('honor_elders', '请长老共商大事', '每个决定都要先听一个故事，急不来。', {
        stability: 8,
        approval: { peasant: 10, cleric: 15 },
        resourceDemandMod: { culture: 0.08 },
        stratumDemandMod: { cleric: 0.1, peasant: 0.05 },
        buildingProductionMod: { farm: 0.05 },
      }),
      stance('rule_alone', '“火是我生的”', '省了口舌，火边会空出几个位置。', {
        stability: -6,
        approval: { peasant: -5, cleric: -15 },
        stratumDemandMod: { cleric: -0.1, peasant: -0.05 },
      }),
      stance('rotate_fire', '轮流守火，轮到谁听谁的', '轮到那个九岁的孩子时，也得听他的。', {
        stability: 3,
        approval: { peasant: 12, cleric: 5 },
      }),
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
    id: 'bronze_age_merchant_boom',
    name: '商路初兴',
    icon: 'Coins',
    description: '来往的脚步把草踩成了路，路边长出了第一间客栈。',
    triggerConditions: {
      minEpoch: 1,
      classConditions: { merchant: { minPop: 3, minInfluenceShare: 0.18, minWealthShare: 0.18 } },
    },
    options: [
      stance('pave_road', '铺石立碑，保护商旅', '石料得从别处省。走的人多了，强盗也会来。', {
        resourcePercent: { stone: -0.015, silver: -0.012 },
        stability: 5,
        approval: { merchant: 15 },
        resourceDemandMod: { cloth: 0.1, tools: 0.08, delicacies: 0.08 },
        stratumDemandMod: { merchant: 0.15, official: 0.05 },
        buildingProductionMod: { market: 0.2, quarry: 0.05 },
      }),
      stance('toll_gate', '设卡收费', '每辆车都留下几个钱，也留下几句骂。', {
        resourcePercent: { silver: 0.045 },
        stability: -3,
        approval: { merchant: -10, official: 8 },
        resourceDemandMod: { silver: 0.05, spice: -0.05, cloth: -0.05 },
        stratumDemandMod: { merchant: -0.1, official: 0.08 },
        buildingProductionMod: { market: -0.05 },
      }),
      stance('limit_traders', '商人不得议政', '钱可以赚，话不能多。他们会低声算这笔账。', {
        stability: -5,
        approval: { merchant: -20, peasant: 8, landowner: 10 },
        stratumDemandMod: { merchant: -0.25, landowner: 0.08, peasant: 0.05 },
        buildingProductionMod: { market: -0.1 },
      }),
    ],
  },
  {
    id: 'classical_scribe_salon',
    name: '学者沙龙',
    icon: 'BookOpen',
    description: '每逢满月，学者们聚在葡萄架下争论：世界到底是什么做的？',
    triggerConditions: {
      minEpoch: 2,
      minScience: 800,
      classConditions: { scribe: { minInfluenceShare: 0.12, minApproval: 60 } },
    },
    options: [
      stance('fund_academy', '资助他们建一所学园', '他们会问得更多，有些连祭司也答不上。', {
        resourcePercent: { silver: -0.025, science: 0.2 },
        stability: 3,
        approval: { scribe: 20, cleric: -5 },
        resourceDemandMod: { papyrus: 0.2, science: 0.1, culture: 0.05 },
        stratumDemandMod: { scribe: 0.18 },
        buildingProductionMod: { library: 0.15 },
      }),
      stance('attend_debates', '亲自去听一晚', '听不懂也不要紧，您坐在那里就够了。', {
        stability: 5,
        approval: { scribe: 15 },
        resourceDemandMod: { culture: 0.1 },
      }),
      stance('curb_questions', '“有些问题不必问”', '祭司们放心了。葡萄架下只剩下葡萄。', {
        stability: -4,
        approval: { scribe: -15, cleric: 12 },
        resourceDemandMod: { science: -0.15 },
        stratumDemandMod: { scribe: -0.15, cleric: 0.08 },
        buildingProductionMod: { church: 0.08 },
      }),
    ],
  },
  {
    id: 'classical_landowner_pressure',
    name: '庄园贵族施压',
    icon: 'Crown',
    description: '大地主们联名上书，求准他们加租。纸很薄，跟来的礼箱要四个人抬。',
    triggerConditions: {
      minEpoch: 2,
      classConditions: { landowner: { minWealthShare: 0.25, minInfluenceShare: 0.2 }, peasant: { maxApproval: 55 } },
    },
    options: [
      stance('accept_terms', '准其所请', '礼箱留下。佃户的租子再涨一斗。', {
        resourcePercent: { silver: 0.045 },
        stability: -6,
        approval: { landowner: 15, peasant: -20 },
        resourceDemandMod: { delicacies: 0.25, fine_clothes: 0.1, spice: 0.05 },
        stratumDemandMod: { landowner: 0.2, peasant: -0.15 },
        buildingProductionMod: { farm: -0.08 },
      }),
      stance('protect_tenants', '退回礼物，立法护佃', '佃户保住了口粮。大地主们会另找人说话。', {
        stability: 4,
        approval: { peasant: 20, landowner: -15, serf: 10 },
        resourceDemandMod: { food: 0.08, delicacies: -0.05 },
        stratumDemandMod: { peasant: 0.12, landowner: -0.15, serf: 0.1 },
        buildingProductionMod: { farm: 0.1 },
      }),
      stance('long_banquet', '摆宴，不谈正事', '菜上得慢一点，话说得远一点，谁也不得罪。', {
        resourcePercent: { silver: -0.012, food: -0.012, delicacies: -0.04 },
        stability: 3,
        approval: { landowner: 5 },
        resourceDemandMod: { delicacies: 0.1, spice: 0.08 },
      }),
    ],
  },
  {
    id: 'feudal_knight_parade',
    name: '骑士炫耀武力',
    icon: 'Swords',
    description: '靴子擦得能照见人影的队伍，要求在市集中央走三圈。',
    triggerConditions: { minEpoch: 3, classConditions: { soldier: { maxApproval: 70 } } },
    options: [
      stance('hold_tournament', '索性办一场比武大会', '有力气到场上去使，百姓也看个热闹。', {
        resourcePercent: { silver: -0.03, food: -0.012 },
        stability: 6,
        approval: { soldier: 18, peasant: 10, artisan: 10 },
        resourceDemandMod: { tools: 0.08, fine_clothes: 0.12, food: 0.12 },
        stratumDemandMod: { soldier: 0.15, peasant: 0.08, merchant: 0.08 },
        buildingProductionMod: { training_ground: 0.15, bronze_foundry: 0.08, market: 0.05 },
      }),
      stance('praise_soldiers', '登台致辞，赏酒', '几桶酒，几句好话，队伍走得更直。', {
        resourcePercent: { silver: -0.012, food: -0.012 },
        stability: 3,
        approval: { soldier: 12 },
        stratumDemandMod: { soldier: 0.08 },
      }),
      stance('limit_knight_power', '市集是卖菜的地方', '卖菜的松了口气。那些靴子会绕着城走。', {
        stability: -5,
        approval: { soldier: -15, merchant: 10, peasant: 5 },
        stratumDemandMod: { soldier: -0.1, merchant: 0.05 },
        buildingProductionMod: { training_ground: -0.1, bronze_foundry: -0.05, market: 0.08 },
      }),
    ],
  },
  {
    id: 'feudal_cleric_scandal',
    name: '修道院丑闻',
    icon: 'Church',
    description: '修道院的地窖里，圣水没有几桶，葡萄酒有四百桶。',
    triggerConditions: { minEpoch: 3, classConditions: { cleric: { minWealthShare: 0.15, maxApproval: 80 } } },
    options: [
      stance('confiscate_wine', '查封酒窖，充公', '四百桶酒换成银子，钟楼会哑上几天。', {
        resourcePercent: { silver: 0.045 },
        stability: -4,
        approval: { cleric: -20, peasant: 12, soldier: 5 },
        stratumDemandMod: { cleric: -0.2, peasant: 0.05 },
        buildingProductionMod: { church: -0.1 },
      }),
      stance('quiet_reform', '私下整顿，不予声张', '面子留给他们，酒窖的钥匙交给我们。', {
        stability: 4,
        approval: { cleric: 5 },
        buildingProductionMod: { church: 0.05 },
      }),
      stance('license_brewery', '发一张酿酒执照', '反正酿得好，不如光明正大地收税。', {
        resourcePercent: { silver: 0.02 },
        stability: 3,
        approval: { cleric: 12, merchant: -5 },
        resourceDemandMod: { ale: 0.3, delicacies: 0.05 },
        buildingProductionMod: { brewery: 0.15, market: 0.05 },
      }),
    ],
  },
  {
    id: 'age_of_exploration_merchant_monopoly',
    name: '远洋垄断公司',
    icon: 'Ship',
    description: '一家公司买光了港里的胡椒，今天一早，又派人来打听盐。',
    triggerConditions: {
      minEpoch: 4,
      classConditions: { merchant: { minInfluenceShare: 0.25, minWealthShare: 0.25 } },
    },
    options: [
      stance('grant_monopoly', '准其专营，按年分红', '从此胡椒按粒卖，下一样就是盐。', {
        resourcePercent: { silver: 0.045 },
        stability: -6,
        approval: { merchant: 15, peasant: -10 },
        resourceDemandMod: { spice: 0.3, delicacies: 0.1 },
        stratumDemandMod: { merchant: 0.2, peasant: -0.1 },
        buildingProductionMod: { trade_port: 0.1, market: -0.05 },
      }),
      stance('break_company', '拆分公司，开放航线', '谁有船谁就能去。买光胡椒的人会记仇。', {
        stability: 4,
        approval: { merchant: -15, navigator: 15, peasant: 8 },
        resourceDemandMod: { spice: 0.2, cloth: 0.05 },
        stratumDemandMod: { merchant: -0.1, peasant: 0.05 },
        buildingProductionMod: { trade_port: 0.08, market: 0.08 },
      }),
      stance('tax_pepper', '专营可以，加税', '胡椒照样贵，国库也跟着闻点香味。', {
        resourcePercent: { silver: 0.03 },
        approval: { merchant: -10, official: 10 },
        resourceDemandMod: { spice: -0.05, delicacies: -0.05 },
        buildingProductionMod: { trade_port: -0.05 },
      }),
    ],
  },
  {
    id: 'age_of_exploration_colonial_unrest',
    name: '殖民地骚动',
    icon: 'Flag',
    description: '海外矿场停了工，寄回来的不是银锭，是一封很长的信。',
    triggerConditions: {
      minEpoch: 4,
      classConditions: { worker: { minPop: 20, maxApproval: 55 }, miner: { maxApproval: 55 } },
    },
    options: [
      stance('answer_letter', '逐条答复，改善待遇', '回信更长，后面跟着一船粮食。', {
        resourcePercent: { silver: -0.025, food: -0.02 },
        stability: 6,
        approval: { worker: 12, miner: 15, capitalist: -10 },
        resourceDemandMod: { food: 0.08, tools: 0.05 },
        stratumDemandMod: { miner: 0.15, worker: 0.1, merchant: 0.05 },
        buildingProductionMod: { mine: 0.1 },
      }),
      stance('send_troops', '派一船士兵代替回信', '兵到了，信就不用回了。矿还是没人挖。', {
        resourcePercent: { silver: -0.012, food: -0.012 },
        populationPercent: -0.01,
        stability: -8,
        approval: { miner: -20, worker: -10, soldier: 8, capitalist: 10 },
        stratumDemandMod: { miner: -0.2, worker: -0.1 },
        buildingProductionMod: { mine: -0.1 },
      }),
      stance('new_overseer', '换一位总督', '旧的得罪了两边，新的先去学那里的话。', {
        stability: 3,
        approval: { miner: 10, worker: 5 },
        stratumDemandMod: { official: 0.08, miner: 0.05, worker: 0.05, scribe: 0.05 },
        buildingProductionMod: { mine: 0.05 },
      }),
    ],
  },
  {
    id: 'enlightenment_pamphlet_storm',
    name: '小册子风暴',
    icon: 'ScrollText',
    description: '一夜之间，满城都是没有署名的小册子，署名的人都说不是自己写的。',
    triggerConditions: { minEpoch: 5, classConditions: { scribe: { minInfluenceShare: 0.18, minApproval: 70 } } },
    options: [
      stance('allow_debate', '让他们写，让人们读', '骂您的、夸您的都会有，纸会先涨价。', {
        resourcePercent: { science: 0.08 },
        stability: -5,
        approval: { scribe: 20, cleric: -10, landowner: -10 },
        resourceDemandMod: { papyrus: 0.2, culture: 0.1, science: 0.05 },
        stratumDemandMod: { scribe: 0.2, landowner: -0.05, cleric: -0.08 },
        buildingProductionMod: { library: 0.12 },
      }),
      stance('answer_pamphlets', '也印一本小册子回敬', '他们会写，我们也会，看谁写得好。', {
        resourcePercent: { silver: -0.012, papyrus: -0.02 },
        stability: 3,
        approval: { scribe: 5, official: 10 },
        resourceDemandMod: { papyrus: 0.1 },
      }),
      stance('burn_pamphlets', '在广场上烧掉', '灰烬好扫。读过的人，已经背下来了。', {
        stability: -8,
        approval: { scribe: -25, cleric: 15, landowner: 12 },
        resourceDemandMod: { culture: -0.15 },
        stratumDemandMod: { scribe: -0.2, landowner: 0.05, cleric: 0.1 },
      }),
    ],
  },
  {
    id: 'enlightenment_coffeehouse_circle',
    name: '咖啡馆圈子',
    icon: 'Coffee',
    description: '商人、工程师和一位破产的诗人，在咖啡馆里合伙画了一台机器。',
    triggerConditions: {
      minEpoch: 5,
      classConditions: { merchant: { minInfluenceShare: 0.18 }, engineer: { minInfluenceShare: 0.12 } },
    },
    options: [
      stance('support_innovation_club', '资助这张桌子', '机器也许会动。诗人坚持由他来起名。', {
        resourcePercent: { silver: -0.025, science: 0.15 },
        stability: 4,
        approval: { merchant: 10, engineer: 18 },
        resourceDemandMod: { coffee: 0.3, tools: 0.1 },
        stratumDemandMod: { engineer: 0.15, merchant: 0.08 },
        buildingProductionMod: { coffee_house: 0.2, industry: 0.08 },
      }),
      stance('buy_design', '买断图纸', '图纸归官府，三个人拿钱散伙。', {
        resourcePercent: { silver: -0.02, science: 0.08 },
        approval: { merchant: 10, capitalist: -5 },
        stratumDemandMod: { merchant: 0.08 },
      }),
      stance('ignore_circle', '咖啡凉了，主意也就散了', '省一笔钱，也许也省掉了一台好机器。', {
        stability: -2,
        approval: { engineer: -10, merchant: -5 },
        resourceDemandMod: { coffee: -0.05, tools: -0.05 },
        stratumDemandMod: { merchant: -0.05 },
        buildingProductionMod: { coffee_house: -0.05 },
      }),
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
    id: 'industrial_capitalist_boom',
    name: '资本狂欢',
    icon: 'TrendingUp',
    description: '交易所门口有人撒钞票，说是为了腾出口袋装明天的。',
    triggerConditions: {
      minEpoch: 6,
      classConditions: { capitalist: { minWealthShare: 0.3, minInfluenceShare: 0.22, minWealthDelta: 40 } },
    },
    options: [
      stance('let_it_roll', '机器不要停', '日夜开工。烟囱越来越高，工钱没有动。', {
        stability: -6,
        approval: { capitalist: 18, worker: -10, artisan: -10 },
        resourceDemandMod: { steel: 0.25, fine_clothes: 0.2, furniture: 0.1, delicacies: 0.1 },
        stratumDemandMod: { capitalist: 0.22, worker: -0.1, engineer: 0.1, merchant: 0.12 },
        buildingProductionMod: { industry: 0.2, steel_foundry: 0.1, market: 0.1 },
      }),
      stance('wealth_levy', '开征暴利税', '他们撒在地上的，捡一些回国库来。', {
        resourcePercent: { silver: 0.045 },
        stability: 5,
        approval: { capitalist: -20, worker: 15 },
        resourceDemandMod: { fine_clothes: -0.05, furniture: -0.05, delicacies: -0.12 },
        stratumDemandMod: { worker: 0.08, official: 0.05 },
      }),
      stance('build_hospitals', '请他们捐几所医院', '每张病床上，都会刻一个名字。', {
        resourcePercent: { furniture: -0.02 },
        stability: 6,
        approval: { capitalist: 5, worker: 12, cleric: 5 },
        resourceDemandMod: { furniture: 0.12, cloth: 0.08 },
      }),
    ],
  },
  {
    id: 'comet_sighted',
    name: '彗星划过',
    icon: 'Sparkles',
    description: '一颗拖着尾巴的星星在天上停了七夜。祭司说是凶兆，孩子们说是扫帚，学者们吵着要一架更高的梯子。',
    triggerConditions: { minEpoch: 1 },
    options: [
      stance('hold_ritual', '设坛祭天', '香火旺三天，人心安三天。学者们会撇嘴。', {
        resourcePercent: { silver: -0.012, culture: 0.08 },
        stability: 8,
        approval: { cleric: 15, peasant: 10, scribe: -10 },
      }),
      stance('study_comet', '给学者搭一架梯子', '也许算得出它几时再来。祭司们不爱听。', {
        resourcePercent: { wood: -0.02, science: 0.15 },
        stability: -3,
        approval: { scribe: 18, cleric: -10 },
      }),
      stance('sleep_well', '“一把扫帚而已”', '您睡得着，城里别人可睡不着。', {
        stability: -5,
        approval: { cleric: -10, peasant: -5 },
      }),
    ],
  },
  {
    id: 'inventor_plea',
    name: '发明家的请求',
    icon: 'Cpu',
    description: '一位头发竖着的工程师推开门，带来一只冒烟的箱子。他说只差一点钱，箱子就会自己走路。箱子又冒了一次烟。',
    triggerConditions: { minEpoch: 5, classConditions: { engineer: { minPop: 5 }, capitalist: { minPop: 2 } } },
    options: [
      stance('fund_inventor', '给他钱，也给他一桶水', '箱子也许会走路，也许会上屋顶。', {
        resourcePercent: { silver: -0.025, science: 0.25 },
        approval: { engineer: 20, capitalist: 5 },
      }),
      stance('find_investor', '介绍给资本家', '钱由别人出，箱子也就姓了别人的姓。', {
        resourcePercent: { silver: 0.012, science: 0.1 },
        approval: { capitalist: 15, engineer: 5 },
      }),
      stance('reject_invention', '“请把它带出去，快”', '省下一笔钱，也许还省下一面墙。', {
        approval: { engineer: -15 },
      }),
    ],
  },
  {
    id: 'great_flood',
    name: '大洪水',
    icon: 'Waves',
    description: '河水漫过第三级台阶时，人们还在打赌；漫过第七级时，没有人再下注。牛站在屋顶上，神情平静。',
    triggerConditions: { minPopulation: 30 },
    options: [
      stance('save_people', '船只全部用来救人', '牛也救。粮食只好随水去了。', {
        resourcePercent: { food: -0.05, wood: -0.05 },
        stability: 8,
        approval: { peasant: 20 },
      }),
      stance('save_granaries', '先抢救粮仓', '粮食会是干的。屋顶上的人喊不了太久。', {
        populationPercent: -0.03,
        stability: -8,
        approval: { peasant: -15, landowner: 8 },
      }),
      stance('build_dikes', '就地取材，筑堤挡水', '石头和木头都往水里扔，人也得站进水里。', {
        resourcePercent: { stone: -0.06, wood: -0.04 },
        populationPercent: -0.012,
        approval: { peasant: 8 },
      }),
    ],
  },
  {
    id: 'stone_age_new_water',
    name: '发现新水源',
    icon: 'Waves',
    description: '追一只受伤的羚羊，追到了一汪从石缝里冒出来的泉水。羚羊喝饱了，跑了。没有人再追。',
    triggerConditions: { minEpoch: 0, maxEpoch: 0, resourcePercent: { food: { max: 100 } } },
    options: [
      stance('develop_water_source', '迁一半人到泉边', '有水喝，就养得活更多人。这边的火要冷清些。', {
        resourcePercent: { wood: -0.02 },
        maxPop: 8,
        stability: 5,
        approval: { peasant: 12 },
      }),
      stance('guard_spring', '派人守着，别处的人不许喝', '水是我们先看见的。渴着的人会记得这句话。', {
        stability: -3,
        approval: { peasant: 5, soldier: 5 },
      }),
      stance('keep_moving', '做个记号，接着往前走', '羚羊往哪里去，我们就往哪里去。', {
        resourcePercent: { food: 0.03 },
        stability: -2,
        approval: { peasant: -5 },
      }),
    ],
  },
  {
    id: 'stone_age_stranger_footprints',
    name: '陌生人的足迹',
    icon: 'Target',
    description: '营地外的泥地上多了一圈脚印，比我们的脚宽，绕着火堆走了一圈，又走了。',
    triggerConditions: { minPopulation: 15, minEpoch: 0, maxEpoch: 0 },
    options: [
      stance('leave_gifts', '在脚印旁放一块熏肉', '只要是人，就懂得这是什么意思。', {
        resourcePercent: { food: -0.02, culture: 0.02 },
        stability: 5,
        approval: { peasant: 8, cleric: 5 },
      }),
      stance(
        'ambush_expel',
        '埋伏起来，赶走他们',
        '不知道他们有几个人，也不知道哪夜再来。',
        { stability: 3, approval: { peasant: 5, soldier: 5 } },
        { chance: 0.25, effects: { populationPercent: -0.01, stability: -5, approval: { peasant: -5 } } },
      ),
      stance('move_camp', '连夜搬走', '丢下搭好的棚子，抱着孩子摸黑走。', {
        resourcePercent: { food: -0.02, wood: -0.03 },
        populationPercent: -0.012,
        stability: -3,
        approval: { peasant: -10 },
      }),
    ],
  },
  {
    id: 'stone_age_harsh_winter',
    name: '恶劣的冬季',
    icon: 'Snowflake',
    description: '雪封住了洞口，风在外面学狼叫，狼在外面学风叫。柴只够烧三夜。',
    triggerConditions: { minPopulation: 20, minEpoch: 0, maxEpoch: 0, resourcePercent: { food: { max: 150 } } },
    options: [
      stance('burn_reserves', '把备用的木料都烧了', '先熬过这几夜，春天再去砍。', {
        resourcePercent: { wood: -0.06 },
        stability: 6,
        approval: { peasant: 12 },
      }),
      stance('huddle_together', '全族挤在一个洞里', '人挤着人，暖和些，吃得也快些。', {
        resourcePercent: { food: -0.04 },
        approval: { peasant: 5 },
      }),
      stance('send_out_hunters', '让猎手冒雪出去', '雪里有肉。回来的人，也许比出去的少。', {
        resourcePercent: { food: 0.04 },
        populationPercent: -0.03,
        stability: -6,
        approval: { peasant: -10 },
      }),
    ],
  },
  {
    id: 'stone_age_unexpected_discovery',
    name: '意外的发现',
    icon: 'Lightbulb',
    description: '一个孩子把黑石头扔进火里，第二天，灰里躺着一滴硬邦邦的、发红的东西。',
    triggerConditions: { minEpoch: 0, maxEpoch: 0, resourcePercent: { science: { max: 50 } } },
    options: [
      stance('try_again', '再扔几块试试', '多费几堆柴，看看还能滴出什么来。', {
        resourcePercent: { wood: -0.02, science: 0.3 },
        approval: { peasant: 8, cleric: -5 },
      }),
      stance('worship_stones', '供在最高的石台上', '谁也不许再烧它，也不许再问它。', {
        resourcePercent: { science: 0.05, culture: 0.08 },
        stability: 6,
        approval: { cleric: 15, peasant: 5 },
      }),
      stance('scold_child', '“不许玩火！”', '火会咬人。剩下的黑石头，他早就藏好了。', { approval: { peasant: -3 } }),
    ],
  },
  {
    id: 'stone_age_tribal_legend',
    name: '部落的传说',
    icon: 'Moon',
    description: '老人说，翻过那座山，有一条会发光的河。他的祖父见过，他祖父的祖父也是听说的。',
    triggerConditions: {
      minPopulation: 25,
      minEpoch: 0,
      maxEpoch: 0,
      minStability: 50,
      resourcePercent: { science: { max: 100 } },
    },
    options: [
      stance('send_explorers', '派年轻人去看看', '路上要带吃的，带回来的也许只有故事。', {
        resourcePercent: { food: -0.02, science: 0.2, culture: 0.05 },
        approval: { peasant: 15 },
      }),
      stance('paint_legend', '把故事画在洞壁上', '谁也不用去，谁都看得见那条河。', {
        resourcePercent: { science: 0.08, culture: 0.15 },
        stability: 8,
        approval: { peasant: 5, cleric: 10 },
      }),
      stance('forbid_exploration', '“山那边什么也没有”', '人留得住，心可不一定。', {
        resourcePercent: { culture: -0.1 },
        stability: -4,
        approval: { peasant: -10 },
      }),
    ],
  },
  {
    id: 'bronze_age_bronze_vein',
    name: '青铜矿脉的发现',
    icon: 'Pickaxe',
    description: '雨冲塌了半面山坡，露出一道绿莹莹的石头。三个部落的人同时赶到，谁都说是自己先看见的雨。',
    triggerConditions: { minPopulation: 30, minEpoch: 1, maxEpoch: 1 },
    options: [
      stance('immediate_mine', '马上开采', '谁先挖到就归谁，吵架的事以后再说。', {
        resourcePercent: { copper: 0.15, wood: -0.02, tools: -0.02, iron: 0.05 },
        approval: { miner: 12, peasant: -5 },
      }),
      stance('secret_mine', '夜里挖，白天盖上树枝', '少挖一点，别让另外两家看见。', {
        resourcePercent: { copper: 0.05, silver: -0.012, iron: 0.02 },
        stability: 3,
        approval: { miner: 5 },
      }),
      stance('share_hill', '按人头分山坡', '家家都有一块，家家都嫌自己的小。', {
        stability: 6,
        approval: { peasant: 10, merchant: 5 },
      }),
    ],
  },
  {
    id: 'bronze_age_merchant_plea',
    name: '远方商人的求助',
    icon: 'Briefcase',
    description: '商人跪在堂前：强盗抢走了他的驴、他的货和他的鞋。他最心疼的是驴。',
    triggerConditions: { minPopulation: 40, minEpoch: 1, maxEpoch: 1, classConditions: { merchant: { minPop: 1 } } },
    options: [
      stance('hunt_bandits', '派兵追回货物', '要走三天山路。驴也许还认得他。', {
        resourcePercent: { food: -0.02 },
        stability: 8,
        approval: { merchant: 18, soldier: 5 },
      }),
      stance('lend_money', '借他一笔本钱', '让他买头新驴，重新上路。', {
        resourcePercent: { silver: -0.02 },
        approval: { merchant: 12 },
      }),
      stance('not_our_problem', '“路上的事，路上了”', '旁边的商人都听见了，下回会绕着走。', {
        stability: -5,
        approval: { merchant: -15, peasant: 3 },
      }),
    ],
  },
  {
    id: 'bronze_age_drought',
    name: '干旱危机',
    icon: 'Sun',
    description: '河床裂成了一张旧脸。人们把最后一只水罐放在神像前，神像也渴。',
    triggerConditions: { minPopulation: 50, minEpoch: 1, maxEpoch: 1, resourcePercent: { food: { max: 200 } } },
    options: [
      stance('dig_canals', '挖渠引远水', '铜铲磨短一寸，水才肯拐一个弯。', {
        resourcePercent: { silver: -0.025, tools: -0.05, wood: -0.012 },
        stability: 8,
        approval: { peasant: 15, artisan: 5 },
      }),
      stance('rain_dance', '祭司求雨七日', '粮食先献给神。第八日还不下，就再求七日。', {
        resourcePercent: { culture: 0.08, food: -0.02 },
        stability: 5,
        approval: { cleric: 15, peasant: 5 },
      }),
      stance('ration_water', '按户分水，官家双份', '会有人站在路边，数官家的水罐。', {
        populationPercent: -0.015,
        stability: -10,
        approval: { peasant: -15, official: 8 },
      }),
    ],
  },
  {
    id: 'bronze_age_new_priest',
    name: '新祭司的崛起',
    icon: 'Church',
    description: '新来的祭司说得出每个人昨夜的梦。老祭司说那是因为他挨家挨户问过。',
    triggerConditions: { minPopulation: 35, minEpoch: 1, maxEpoch: 1, classConditions: { cleric: { minPop: 1 } } },
    options: [
      stance('support_priest', '为他建一座神坛', '百姓爱听他说梦，梦会越来越长。', {
        resourcePercent: { stone: -0.015, culture: 0.15 },
        stability: 6,
        approval: { cleric: 18, peasant: 5, artisan: 10 },
      }),
      stance('limit_power', '祭司只管天上的事', '田里的事归种田的人，他不会高兴。', {
        approval: { cleric: -15, landowner: 5 },
      }),
      stance('dream_contest', '让两位祭司当众比试', '说错的那一个，以后就没人送饭了。', {
        resourcePercent: { culture: 0.08 },
        approval: { peasant: 12, cleric: -3 },
      }),
    ],
  },
  {
    id: 'bronze_age_skirmish',
    name: '部落间的冲突',
    icon: 'Swords',
    description: '为了一口井，两边的人扔了一下午石头。天黑时，双方借着同一口井喝了水。',
    triggerConditions: { minPopulation: 60, minEpoch: 1, maxEpoch: 1, classConditions: { soldier: { minPop: 2 } } },
    options: [
      stance('fight_for_well', '明天带矛去', '抢下来就是我们的，井水会红几天。', {
        populationPercent: -0.015,
        stability: -5,
        approval: { soldier: 15, peasant: -10 },
      }),
      stance('share_well', '单日归他们，双日归我们', '少喝一点，少死几个，就怕有人记错日子。', {
        stability: 8,
        approval: { peasant: 12, soldier: -5 },
      }),
      stance('dig_new_well', '再挖一口', '多流几天汗，往后不用看别人的脸。', {
        resourcePercent: { wood: -0.02, tools: -0.02 },
        stability: 5,
        approval: { peasant: 15 },
      }),
    ],
  },
  {
    id: 'classical_philosopher_challenge',
    name: '哲学家的挑战',
    icon: 'Scroll',
    description: '一位赤脚老人在广场上拦住路人，问他们什么是勇敢、什么是正义、什么是鞋。祭司们告他带坏了年轻人。',
    triggerConditions: {
      minPopulation: 80,
      minEpoch: 2,
      maxEpoch: 2,
      classConditions: { scribe: { minPop: 2 }, cleric: { minPop: 2 } },
    },
    options: [
      stance('protect_philosopher', '“让他问”', '问到谁，谁难堪。下一个也许就是您。', {
        resourcePercent: { science: 0.15, culture: 0.15 },
        stability: -5,
        approval: { scribe: 20, cleric: -15 },
      }),
      stance('exile_philosopher', '送他一双鞋，请他远行', '城里清静了，他会到别处去问。', {
        resourcePercent: { culture: -0.1 },
        stability: 3,
        approval: { cleric: 12, scribe: -15 },
      }),
      stance('trial', '依法审判', '照律法，是一杯毒酒。他的学生会把这天写下来。', {
        resourcePercent: { culture: -0.5 },
        stability: 6,
        approval: { cleric: 18, scribe: -30 },
      }),
    ],
  },
  {
    id: 'classical_written_law',
    name: '成文法的呼声',
    icon: 'Gavel',
    description: '同一桩偷羊案，去年罚一只羊，今年罚一只手。人们请求把法律刻在石头上，好让它别再变。',
    triggerConditions: {
      minPopulation: 35,
      minEpoch: 2,
      maxEpoch: 2,
      classConditions: { official: { minPop: 3 }, merchant: { minPop: 5 } },
    },
    options: [
      stance('carve_laws', '刻十二块石板立在广场', '从此判轻判重，都有人指着石头讲理。', {
        resourcePercent: { stone: -0.05, silver: -0.012 },
        stability: 12,
        approval: { peasant: 15, merchant: 15, official: -10, landowner: -5 },
      }),
      stance('draft_quietly', '先写在蜡板上试用一年', '先看哪几条行不通，再去请石匠。', {
        resourcePercent: { papyrus: -0.03 },
        approval: { official: 5, merchant: 5, scribe: 5 },
      }),
      stance('judge_by_heart', '“法在人心”', '法官想罚什么罚什么，百姓只好碰运气。', {
        stability: -8,
        approval: { official: 12, peasant: -10, merchant: -10, landowner: 10 },
      }),
    ],
  },
  {
    id: 'classical_artistic_patronage',
    name: '艺术家的请求',
    icon: 'Sparkles',
    description: '剧作家想借圆形剧场三天，演一出讲国王的戏。他保证国王很英明，只是在第二幕瞎了眼睛。',
    triggerConditions: { minEpoch: 2, maxEpoch: 2, buildingConditions: { amphitheater: { min: 1 } } },
    options: [
      stance('sponsor_play', '准演，赐酒赐灯', '台下的人会哭，也会朝您的座位看一眼。', {
        resourcePercent: { silver: -0.025, culture: 0.35, food: -0.012 },
        stability: 5,
        approval: { peasant: 12, scribe: 10, artisan: 8 },
      }),
      stance('change_ending', '请把眼睛还给国王', '国王不瞎了，戏也就没人记得了。', {
        resourcePercent: { silver: -0.012 },
        stability: 3,
        approval: { scribe: -10, official: 10 },
      }),
      stance('rent_stage', '可以，付租金', '三天的租金，一文也不能少。', {
        resourcePercent: { silver: 0.012 },
        approval: { scribe: -3, merchant: 5 },
      }),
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
    id: 'feudal_guild_charter',
    name: '行会的崛起',
    icon: 'Hammer',
    description: '面包师、铁匠和制桶匠抬着各自的旗帜来到市政厅，请求一张盖印的纸，好决定谁有资格烤面包。',
    triggerConditions: {
      minEpoch: 3,
      maxEpoch: 3,
      classConditions: { artisan: { minPop: 10, minInfluenceShare: 0.1 }, merchant: { minPop: 5 } },
    },
    options: [
      stance('grant_charter', '盖印，准他们立会', '面包的分量有人管了，价钱也由他们管。', {
        resourcePercent: { silver: 0.03 },
        stability: 8,
        approval: { artisan: 20, merchant: -10 },
      }),
      stance('charter_with_duty', '盖印，附带守城的义务', '享了特权，就得轮流上城墙。', {
        stability: 10,
        approval: { artisan: 10, soldier: 8 },
      }),
      stance('free_baking', '谁都可以烤面包', '面包会便宜，也有几家实在不该烤。', {
        stability: -4,
        approval: { artisan: -20, merchant: 12, peasant: 5 },
      }),
    ],
  },
  {
    id: 'feudal_crusade_call',
    name: '十字军的召唤',
    icon: 'Flag',
    description: '大主教的信使在每座教堂门口宣读：谁去远方，谁的债就一笔勾销。欠债的人都很虔诚。',
    triggerConditions: { minEpoch: 3, maxEpoch: 3, classConditions: { cleric: { minPop: 3 } } },
    options: [
      stance('fund_crusade', '出钱出人', '走一批人，少一批债，放债的要哭。', {
        resourcePercent: { silver: -0.05, food: -0.03 },
        populationPercent: -0.02,
        stability: 8,
        approval: { cleric: 25, soldier: 10, merchant: -10 },
      }),
      stance('offer_prayers', '为远征者日夜祈祷', '祈祷不花钱，远行的人也知道。', {
        stability: 3,
        approval: { cleric: 8, peasant: 3 },
      }),
      stance('denounce_call', '债要还，仗不打', '人都留在家里。信使会记下您的名字。', {
        stability: -8,
        approval: { cleric: -25, merchant: 15, peasant: 8, landowner: 10 },
      }),
    ],
  },
  {
    id: 'feudal_levy_dispute',
    name: '封建征召争端',
    icon: 'Shield',
    description: '领主们该带兵来服役四十天。今年来的是四十个牧童，和一封说“今年情况特殊”的信。',
    triggerConditions: {
      minEpoch: 3,
      maxEpoch: 3,
      classConditions: { landowner: { minPop: 3, minInfluenceShare: 0.15 } },
    },
    options: [
      stance('accept_scutage', '改收代役金', '拿钱来抵，牧童们今晚就能回家。', {
        resourcePercent: { silver: 0.045 },
        approval: { landowner: 10, soldier: -5 },
      }),
      stance('forgive_levy', '“明年记得带矛”', '卖他们一个人情，明年多半还是“特殊”。', {
        stability: -5,
        approval: { landowner: 15, official: -10 },
      }),
      stance('hire_mercenaries', '扣押封地，雇佣兵顶上', '佣兵从不说情况特殊，只问几时发钱。', {
        resourcePercent: { silver: -0.025, food: -0.012 },
        stability: -3,
        approval: { landowner: -20, soldier: 12 },
      }),
    ],
  },
  {
    id: 'feudal_university_founding',
    name: '大学的诞生',
    icon: 'BookOpen',
    description: '一群学生凑钱雇了几位教师，规定教师迟到要罚款。教师们也组织起来，规定学生必须听得懂。',
    triggerConditions: {
      minPopulation: 50,
      minEpoch: 3,
      maxEpoch: 3,
      classConditions: { scribe: { minPop: 5 }, cleric: { minPop: 5 } },
    },
    options: [
      stance('royal_charter', '颁发特许状，赐予自治', '给他们自己的规矩，由他们自己去吵。', {
        resourcePercent: { silver: -0.04, science: 0.25 },
        stability: 5,
        approval: { scribe: 20, cleric: 8 },
      }),
      stance('church_oversight', '交由教会监管', '教士来排课，迟到的改为忏悔。', {
        resourcePercent: { science: 0.08, culture: 0.08 },
        stability: 5,
        approval: { cleric: 20, scribe: -5 },
      }),
      stance('disperse_students', '喝酒闹事的，统统回家', '街上安静了，书也没有人念了。', {
        stability: 3,
        approval: { scribe: -20, merchant: -5 },
      }),
    ],
  },
  {
    id: 'feudal_plague_doctor',
    name: '鸟嘴医生',
    icon: 'Skull',
    description: '他戴着一张长长的鸟嘴，里面塞满香草，手里拿一根棍子，免得碰到病人。他开的方子是：别碰病人。',
    triggerConditions: { minPopulation: 40, minEpoch: 3, maxEpoch: 4 },
    options: [
      stance('hire_doctors', '每座城雇一位', '孩子们会少病几场，也会多做几场噩梦。', {
        resourcePercent: { silver: -0.03 },
        populationPercent: 0.03,
        stability: 5,
        approval: { peasant: 15, cleric: -5, scribe: 8 },
      }),
      stance('clean_streets', '按他说的，先扫街', '扫帚比香草便宜，先清掉沟里的死老鼠。', {
        populationPercent: 0.015,
        approval: { worker: 8, peasant: 8 },
      }),
      stance('expel_doctor', '赶走那只大鸟', '孩子们不再害怕，病人也没有人来看。', {
        populationPercent: -0.01,
        stability: -3,
        approval: { cleric: 10, peasant: -10, scribe: -5 },
      }),
    ],
  },
  {
    id: 'exploration_new_world',
    name: '新大陆的发现',
    icon: 'Compass',
    description: '航海家坚称自己到了东方。当地人坚称自己一直在这里。带回来的果子，一种很辣，一种会让人上瘾。',
    triggerConditions: { minEpoch: 4, maxEpoch: 4, classConditions: { navigator: { minPop: 3 } } },
    options: [
      stance('fund_colonial_expedition', '派出大船队', '要砍掉半座林子。去的人，不一定都回来。', {
        resources: { plank: -200 },
        resourcePercent: { silver: -0.05, food: -0.03 },
        populationPercent: -0.015,
        stability: 5,
        approval: { navigator: 25, merchant: 15 },
      }),
      stance('establish_trading_post', '建一座货栈，慢慢来', '先学会说“多少钱”，别的慢慢来。', {
        resources: { plank: -80 },
        resourcePercent: { silver: -0.025 },
        approval: { merchant: 15 },
      }),
      stance('sell_maps', '把海图卖给别国', '现钱到手。下一面插上岸的，是别人的旗。', {
        resourcePercent: { silver: 0.045 },
        approval: { navigator: -15, merchant: -5 },
        nationRelation: { random: 15 },
        nationWealth: { random: 200 },
      }),
    ],
  },
  {
    id: 'exploration_renaissance_artist',
    name: '文艺复兴巨匠',
    icon: 'Sparkles',
    description: '他画了四年，画的是一个微笑。他还画了飞行器、心脏和一把没人敢坐的椅子。账单也有四年那么长。',
    triggerConditions: {
      minEpoch: 4,
      maxEpoch: 5,
      classConditions: { scribe: { minPop: 8 }, artisan: { minPop: 10 } },
    },
    options: [
      stance('pay_everything', '付清账单，请他继续', '再等四年，也许还有另一个微笑。', {
        resourcePercent: { silver: -0.05, culture: 0.35, science: 0.1 },
        stability: 5,
        approval: { scribe: 15, artisan: 18 },
      }),
      stance('war_machines', '请他改画攻城器', '他画得出来，动不动得了是另一回事。', {
        resourcePercent: { silver: -0.02, science: 0.15, iron: -0.02 },
        approval: { soldier: 12, artisan: 5, scribe: -10 },
      }),
      stance('dismiss_artist', '四年，一个微笑？', '省下一大笔，邻国的马车已经在路上。', {
        resourcePercent: { culture: -0.1 },
        approval: { artisan: -15, scribe: -10 },
      }),
    ],
  },
  {
    id: 'exploration_banking_family',
    name: '银行家族的崛起',
    icon: 'Coins',
    description: '他们从三个球的招牌起家，如今三位国王欠着他们的钱。族长彬彬有礼地问：您是否也想成为第四位？',
    triggerConditions: {
      minEpoch: 4,
      maxEpoch: 5,
      classConditions: { merchant: { minPop: 10, minWealthShare: 0.2 }, capitalist: { minPop: 1 } },
    },
    options: [
      stance('borrow_freely', '借，先借了再说', '笔很沉，墨很黑。还钱的是后来的人。', {
        resourcePercent: { silver: 0.045 },
        stability: -5,
        approval: { merchant: 15, capitalist: 15, peasant: -10 },
      }),
      stance('marry_family', '把侄女嫁给他们家', '家里多了个钱袋，老贵族们会背过身去。', {
        resourcePercent: { silver: 0.02, fine_clothes: -0.03 },
        stability: 5,
        approval: { merchant: 10, landowner: -15 },
      }),
      stance('cap_interest', '利息不得过二分', '欠债的人念您的好。族长会客客气气地关门。', {
        stability: 3,
        approval: { merchant: -10, capitalist: -15, peasant: 15, landowner: 8 },
      }),
    ],
  },
  {
    id: 'exploration_mercenary_offer',
    name: '佣兵队长的合约',
    icon: 'Briefcase',
    description: '合约共十一页：打赢加钱，打输退一半，遇上老乡不打。队长补充说，对面也请了他，他更喜欢您。',
    triggerConditions: { minEpoch: 4, maxEpoch: 5, classConditions: { soldier: { minPop: 10 } } },
    options: [
      stance('sign_contract', '签字，预付三成', '钱先给他。对面也正在给他加价。', {
        resourcePercent: { silver: -0.045 },
        stability: 5,
        approval: { soldier: -10, peasant: -5 },
      }),
      stance('hire_for_training', '只雇他来练兵', '学他打仗的本事，别学他讨价还价。', {
        resourcePercent: { silver: -0.02 },
        approval: { soldier: 15 },
      }),
      stance('reject_offer', '“我们有自己的士兵”', '自己的士兵们问：那笔钱，给谁？', {
        approval: { soldier: 10, merchant: -3 },
      }),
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
        description: '趁天没亮动手。去晚一步，全城都会听见。',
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
