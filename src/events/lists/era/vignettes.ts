import type { GameEvent } from '../../records';
import { chance, stance } from '../choices';

/** One discovery or custom each, told in a few words. */
export const VIGNETTES: readonly GameEvent[] = [
  {
    id: 'cave_painting_masterpiece',
    name: '洞穴壁画杰作',
    icon: 'Palette',
    description: '她用赭石画了一匹马，又用手指抹出了马的呼吸。猎人们放下肉，看了很久，肉凉了。',
    triggerConditions: { minPopulation: 40, maxEpoch: 0 },
    options: [
      stance('honor_painter', '免她劳作，专心作画', '肉会吃完，马会留在墙上。', {
        resourcePercent: { culture: 0.05 },
        approval: { artisan: 10, cleric: 10 },
      }),
      stance('back_to_work', '马不能吃', '多一双手画画，就少一双手打猎。', {
        resourcePercent: { food: 0.02 },
        approval: { artisan: -10, soldier: 5 },
        stratumDemandMod: { artisan: -0.05 },
      }),
    ],
  },
  {
    id: 'wolf_domestication',
    name: '狼群驯化',
    icon: 'Target',
    description: '有一只狼，每晚都离火堆近一步，肋骨一根根数得清。昨夜它趴下来，打了个哈欠，孩子们都不敢出声。',
    triggerConditions: { minPopulation: 20, maxEpoch: 0 },
    options: [
      stance(
        'tame_wolves',
        '扔给它一块骨头',
        '吃过我们的，也许就不咬我们。',
        { approval: { peasant: 10, soldier: 5 }, resourceDemandMod: { food: 0.03 } },
        chance(0.5, '它叫来了全家，守住了营地', { resourcePercent: { food: 0.05 }, stability: 10 }),
      ),
      stance('drive_away', '扔给它一根火把', '今天来一只，明天就来一群。', { stability: 5, approval: { soldier: 10 } }),
    ],
  },
  {
    id: 'star_gazer',
    name: '仰望星空者',
    icon: 'Sparkles',
    description: '“那些是什么？”孩子指着天问。大人们抬头看了很久，火都快灭了，才发现自己从来没有问过。',
    triggerConditions: { maxEpoch: 0 },
    options: [
      stance('name_stars', '给它们起名字', '叫得出名字，夜里就不会迷路。', {
        resourcePercent: { science: 0.03, culture: 0.03 },
        approval: { cleric: 10, peasant: 5 },
      }),
      stance('go_to_sleep', '“睡觉”', '明天还要早起找吃的。', { stability: 3, approval: { peasant: 3 } }),
    ],
  },
  {
    id: 'first_fermentation',
    name: '发酵的奇迹',
    icon: 'Wine',
    description: '忘在罐子里的果子冒起了泡。胆子最大的人喝了一口，脸红了，开始唱歌。他以前连话都很少说。',
    triggerConditions: { maxEpoch: 0 },
    options: [
      stance(
        'celebrate_discovery',
        '每人一口',
        '这么高兴的东西，不能一个人喝。',
        {
          resourcePercent: { culture: 0.03 },
          stability: 8,
          approval: { peasant: 20 },
          resourceDemandMod: { food: 0.1 },
        },
        chance(0.3, '第二天谁也没有去打猎', { resourcePercent: { food: -0.03 }, stability: -3 }),
      ),
      stance('pour_it_out', '倒掉，它有毒', '好好的人唱起歌来，准是中了邪。', {
        stability: 3,
        approval: { peasant: -10, cleric: 5 },
      }),
    ],
  },
  {
    id: 'obsidian_trade',
    name: '黑曜石贸易',
    icon: 'Gem',
    description: '外乡人从皮袋里摸出一块黑石头，薄得透光，轻轻一划，皮绳就断了。他要换的肉，有三个孩子那么重。',
    triggerConditions: { maxEpoch: 0 },
    options: [
      stance('trade_meat', '换，肉给他背走', '肉三天吃完，好刀能用三年。', {
        resourcePercent: { food: -0.04 },
        approval: { soldier: 10, merchant: 10, artisan: 5 },
        buildingProductionMod: { stone_tool_workshop: 0.1 },
      }),
      stance('find_source', '悄悄跟在他后面', '找到那座山，就不用拿肉去换。', {
        resourcePercent: { science: 0.02 },
        approval: { soldier: 5, peasant: 5 },
      }),
    ],
  },
  {
    id: 'burial_rites',
    name: '丧葬仪式',
    icon: 'Flower2',
    description: '老猎人死了。女儿把矛放在他手边，又放了一束花。围着的人都没有走开，谁也说不清自己在等什么。',
    triggerConditions: { maxEpoch: 0 },
    options: [
      stance('bury_honor', '连矛一起埋，立石', '他要走远路，手里不能空着。', {
        resourcePercent: { culture: 0.04 },
        stability: 8,
        approval: { cleric: 15, peasant: 10, soldier: 10 },
      }),
      stance('keep_spear', '矛还能用', '死人不打猎，活人还要吃。', {
        resourcePercent: { tools: 0.05 },
        approval: { soldier: 5, cleric: -10 },
      }),
    ],
  },
  {
    id: 'code_of_law',
    name: '法典石柱',
    icon: 'Gavel',
    description: '二百八十二条法律刻满了一根黑石柱。第一条很严，最后一条更严，中间有一条关于理发师。',
    triggerConditions: { minEpoch: 1, maxEpoch: 2 },
    options: [
      stance('erect_stele', '立在城门口', '犯什么，罚什么，人人先看清楚。', {
        resourcePercent: { culture: 0.05 },
        stability: 25,
        approval: { peasant: 10, merchant: 10, landowner: -10, scribe: 10 },
        resourceDemandMod: { stone: 0.1 },
      }),
      stance('judges_discretion', '法官心中自有石柱', '石头不会看人，法官会。', {
        stability: -10,
        approval: { official: 20, peasant: -15 },
      }),
    ],
  },
  {
    id: 'flood_myth',
    name: '大洪水传说',
    icon: 'CloudRain',
    description: '船匠说神在梦里告诉他要造一艘方船，尺寸很具体。他的邻居们每天来看笑话，带着椅子。',
    triggerConditions: { minEpoch: 1, maxEpoch: 2 },
    options: [
      stance('help_build', '给他木料', '万一他的梦是真的呢？', {
        resourcePercent: { wood: -0.05, culture: 0.05 },
        stability: 5,
        approval: { cleric: 20, artisan: 10 },
        resourceDemandMod: { wood: 0.1, plank: 0.05 },
      }),
      stance('tax_boat', '船停在街上，要交税', '梦归神管，街归我管。', {
        resourcePercent: { silver: 0.03 },
        approval: { cleric: -15, official: 5 },
      }),
    ],
  },
  {
    id: 'standardized_weights',
    name: '度量衡统一',
    icon: 'Scale',
    description: '城东的一尺比城西的长两指。布商早上在东边买，走到西边卖，农妇捧着短了一截的布，不知道该骂谁。',
    triggerConditions: { minEpoch: 1, maxEpoch: 2 },
    options: [
      stance('unify_measures', '铸铜尺，全国通用', '一尺就是一尺，走到哪里都一样。', {
        resourcePercent: { silver: -0.03, science: 0.03 },
        stability: 10,
        approval: { merchant: -5, peasant: 20, artisan: 10 },
        resourceDemandMod: { copper: 0.05 },
        buildingProductionMod: { market: 0.05 },
      }),
      stance('local_customs', '各地自有各地的尺', '用惯了的尺，改了反而要吵架。', {
        approval: { merchant: 15, peasant: -10 },
      }),
    ],
  },
  {
    id: 'oracle_bones',
    name: '甲骨占卜',
    icon: 'Moon',
    description: '每件事都要先问龟甲：打仗吗？下雨吗？王后牙疼是谁的错？捕龟的人说，河里已经捞不到大的了。',
    triggerConditions: { minEpoch: 1, maxEpoch: 2 },
    options: [
      stance('keep_records', '问和答都刻下来', '准不准，后来的人一看就知道。', {
        resourcePercent: { culture: 0.1, science: 0.03 },
        approval: { scribe: 20, cleric: 15 },
        resourceDemandMod: { culture: 0.05 },
      }),
      stance('fewer_questions', '小事不必问', '牙疼该找草药，别找祖宗。', {
        resourcePercent: { food: 0.03 },
        approval: { cleric: -20, soldier: 10 },
      }),
    ],
  },
  {
    id: 'bronze_collapse_fear',
    name: '海上民族的阴影',
    icon: 'Ship',
    description: '北边的港口不再回信了。接着是东边的。昨天漂来一块泥板，上面写着：“父亲，敌船已至，我的城市……”',
    triggerConditions: { minEpoch: 1, maxEpoch: 2 },
    options: [
      stance('fortify_coast', '全力加固海岸', '下一块漂走的泥板，不能是我们的。', {
        resourcePercent: { silver: -0.05, stone: -0.05 },
        stability: 10,
        approval: { soldier: 25, merchant: -10 },
        resourceDemandMod: { stone: 0.2, tools: 0.1, food: 0.05 },
      }),
      stance('move_inland', '把粮食和书搬进山里', '城可以丢，人和书要留下。', {
        resourcePercent: { food: -0.03, culture: 0.03 },
        stability: -10,
        approval: { scribe: 15, peasant: 5, merchant: -20 },
        resourceDemandMod: { food: 0.1, papyrus: 0.05 },
      }),
    ],
  },
  {
    id: 'chariot_warfare',
    name: '战车冲锋',
    icon: 'Swords',
    description:
      '两匹马，一辆车，一个驭手，一个弓手，从晨雾里一冲而过。校场上摆好的三排步兵散了，老兵们捡起盾牌，没有说话。',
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
    id: 'great_library',
    name: '万卷书馆',
    icon: 'Library',
    description: '馆长有一个大胆的计划：凡是进港的船，书都借来抄一份，把抄本还给他们，原本留下。',
    triggerConditions: { minEpoch: 2, maxEpoch: 3 },
    options: [
      stance('build_library', '准了，再盖一间', '天下的书，这里都该有一本。', {
        resourcePercent: { silver: -0.05, science: 0.15, culture: 0.1 },
        approval: { scribe: 35, merchant: -10 },
        resourceDemandMod: { papyrus: 0.2, silver: 0.05 },
      }),
      stance('return_originals', '原本还人家', '借书不还，以后没有船敢进港。', {
        resourcePercent: { science: 0.04 },
        approval: { scribe: 10, merchant: 10 },
      }),
    ],
  },
  {
    id: 'academy_founding',
    name: '讲学之风',
    icon: 'Trees',
    description: '橄榄林里，老师一边散步一边讲课，跟得最紧的那个学生专爱反驳。榨油的商人靠在树上，等他们讲完好摘果子。',
    triggerConditions: { minEpoch: 2, maxEpoch: 3 },
    options: [
      stance('found_academy', '把林子赐给他们', '国家不缺油，缺爱反驳的人。', {
        resourcePercent: { science: 0.1 },
        approval: { scribe: 30, cleric: -10 },
      }),
      stance('olive_oil', '林子是用来榨油的', '道理可以换个地方讲。', {
        resourcePercent: { silver: 0.03 },
        approval: { merchant: 15, landowner: 10, scribe: -20 },
        buildingProductionMod: { industry: 0.02 },
      }),
    ],
  },
  {
    id: 'silk_road_opening',
    name: '丝路凿空',
    icon: 'Map',
    description: '使者出关十三年，被俘两次，回来时只剩一个随从、一根光秃秃的节杖，和几粒葡萄籽。',
    triggerConditions: { minEpoch: 2 },
    options: [
      stance('send_caravans', '派商队沿他的脚印走', '他走得通的路，骆驼也走得通。', {
        resourcePercent: { silver: -0.04, culture: 0.03 },
        approval: { merchant: 30, soldier: 5 },
        nationRelation: { all: 10 },
        resourceDemandMod: { cloth: 0.15, spice: 0.1, silver: 0.05 },
      }),
      stance('reward_envoy', '封侯，让他歇歇', '十三年够了，别再派人去送命。', {
        resourcePercent: { silver: -0.012, culture: 0.03, science: 0.02 },
        approval: { official: 15, soldier: 10 },
      }),
    ],
  },
  {
    id: 'roman_roads',
    name: '条条大路',
    icon: 'Map',
    description: '工程师拿尺子在地图上画了一条直线，线上压着一座山。他看了看山，又看了看您，没有把线擦掉。',
    triggerConditions: { minEpoch: 2 },
    options: [
      stance('build_roads', '照着线修', '路弯一里，救兵就晚到一刻。', {
        resourcePercent: { silver: -0.05, science: 0.03 },
        stability: 10,
        approval: { merchant: 20, soldier: 20, official: 10 },
        resourceDemandMod: { stone: 0.15, tools: 0.1, food: 0.05 },
        buildingProductionMod: { market: 0.1 },
      }),
      stance('go_around', '绕过去', '山站了那么久，别去惹它。', {
        resourcePercent: { silver: -0.02 },
        approval: { peasant: 10, merchant: 5, cleric: 5 },
      }),
    ],
  },
  {
    id: 'census_taking',
    name: '大普查',
    icon: 'Clipboard',
    description: '官员挨家挨户敲门，问几口人、几头牛。敲到村尾，家家都说没有牛，牛棚里却有什么东西叫了一声。',
    triggerConditions: { minEpoch: 2 },
    options: [
      stance('full_census', '人人回乡登记', '不知道有多少人，税就收不准。', {
        resourcePercent: { silver: 0.05, science: 0.02 },
        stability: -5,
        approval: { official: 15, landowner: -15, peasant: -15, merchant: -5 },
        resourceDemandMod: { papyrus: 0.1 },
      }),
      stance('rough_count', '数烟囱就够了', '差不多就行，别折腾人。', {
        resourcePercent: { silver: 0.012 },
        stability: 3,
        approval: { peasant: 5, landowner: 10 },
      }),
    ],
  },
  {
    id: 'aqueduct_project',
    name: '引水渠工程',
    icon: 'Waves',
    description: '泉水在六十里外，城里的孩子排着队，等打水的人漏下几滴。工程师指着两座山谷说：“让水从天上走过来。”',
    triggerConditions: { minPopulation: 300, minEpoch: 2 },
    options: [
      stance('build_aqueduct', '让水从天上来', '一次修好，几辈人不渴。', {
        resourcePercent: { silver: -0.05, stone: -0.08, science: 0.03 },
        populationPercent: 0.05,
        stability: 15,
        approval: { peasant: 20, worker: 20, artisan: 10 },
        resourceDemandMod: { brick: 0.15, silver: 0.05, food: 0.05 },
      }),
      stance('dig_wells', '先挖井', '井水咸一点，也能救急。', {
        populationPercent: 0.02,
        approval: { peasant: 10, worker: 5 },
      }),
    ],
  },
  {
    id: 'magna_carta_demand',
    name: '大宪章的呼声',
    icon: 'Scroll',
    description: '贵族们把羊皮纸铺在草地上，风很大，他们拔出剑来压住四角。请您过目的时候，剑尖都朝着您。',
    triggerConditions: { minEpoch: 3, maxEpoch: 4 },
    options: [
      stance('sign_charter', '盖上大印', '让一步，也给自己留条路。', {
        resourcePercent: { culture: 0.03 },
        stability: 15,
        approval: { landowner: 35, merchant: 15, official: -20, cleric: 10 },
      }),
      stance(
        'reject_charter',
        '“朕即是法”',
        '今天盖了一张，明天就有十张。',
        {
          stability: -10,
          approval: { landowner: -40, soldier: 10, merchant: -10 },
          stratumDemandMod: { landowner: -0.1 },
        },
        chance(0.6, '他们打开了首都的城门——从里面', { resourcePercent: { silver: -0.08 }, stability: -40 }),
      ),
    ],
  },
  {
    id: 'knightly_tournament',
    name: '比武大会',
    icon: 'Trophy',
    description: '三百名骑士报了名，彩旗插满河滩，教士们却拦在路口。去年的比武死了六个，最小的那个才十七岁。',
    triggerConditions: { minEpoch: 3, maxEpoch: 4 },
    options: [
      stance('host_grand_tournament', '办得盛大些', '没有仗打的骑士，最会惹事。', {
        resourcePercent: { silver: -0.03, food: -0.02, culture: 0.05 },
        stability: 5,
        approval: { soldier: 25, landowner: 20, peasant: 10 },
        resourceDemandMod: { food: 0.05, silver: 0.05 },
      }),
      stance('ban_tournament', '太费骑士', '要死，也该死在战场上。', {
        resourcePercent: { silver: 0.012 },
        approval: { soldier: -20, landowner: -10, cleric: 20, merchant: -5 },
      }),
    ],
  },
  {
    id: 'university_founding',
    name: '古老大学',
    icon: 'BookOpen',
    description: '学生和镇民为了一壶酒打了三天，学生们一怒之下搬到邻镇，顺便在那里又办了一所大学。',
    triggerConditions: { minEpoch: 3, maxEpoch: 4 },
    options: [
      stance('support_university', '给学生们特许状', '书念得好的人，脾气都大。', {
        resourcePercent: { silver: -0.04, science: 0.1 },
        approval: { scribe: 35, peasant: -10, cleric: 10 },
        resourceDemandMod: { papyrus: 0.1, silver: 0.05 },
      }),
      stance('side_with_town', '站在镇民一边', '打人就是打人，管他念不念书。', {
        stability: 8,
        approval: { peasant: 15, merchant: 10, scribe: -20 },
      }),
    ],
  },
  {
    id: 'alchemist_discovery',
    name: '炼金术士的实验',
    icon: 'FlaskConical',
    description: '他想把铅变成金子，结果把屋顶变没了。硫磺、木炭和硝石，几成几两，他还记得。将军和做烟花的都来敲门。',
    triggerConditions: { minEpoch: 3, maxEpoch: 4 },
    options: [
      stance(
        'weaponize',
        '“再做一次，朝外”',
        '掀得掉屋顶，就掀得掉城门。',
        {
          resourcePercent: { science: 0.03 },
          approval: { soldier: 30, cleric: -15 },
          resourceDemandMod: { wood: 0.05, iron: 0.05 },
        },
        chance(0.3, '第二次也没有朝外', { resourcePercent: { science: -0.05 }, stability: -5 }),
      ),
      stance('fireworks', '让他做烟花', '往天上放，别落在人头上。', {
        resourcePercent: { culture: 0.08, science: 0.02 },
        stability: 8,
        approval: { peasant: 20, artisan: 10, merchant: 5 },
      }),
    ],
  },
  {
    id: 'hanseatic_league',
    name: '商业同盟',
    icon: 'Anchor',
    description: '鲱鱼、木材、蜂蜡和一份盟约，从一个港口运到另一个港口。税务官发现盟约不用交税。',
    triggerConditions: { minEpoch: 3, maxEpoch: 4 },
    options: [
      stance('join_trade_league', '加入同盟', '船走得快，钱就来得快。', {
        resourcePercent: { silver: 0.05, food: 0.03 },
        approval: { merchant: 30, landowner: -10, artisan: 10 },
        nationRelation: { all: 10 },
        resourceDemandMod: { food: 0.05, wood: 0.1 },
      }),
      stance('royal_tariffs', '照收王室关税', '进我的港，交我的税。', {
        resourcePercent: { silver: 0.03 },
        approval: { official: 20, merchant: -25 },
        stratumDemandMod: { merchant: -0.05 },
      }),
    ],
  },
  {
    id: 'chivalric_romance',
    name: '骑士文学',
    icon: 'Feather',
    description: '诗人写了一位为爱情打败四十个巨人的骑士。现在每个骑士都在找巨人，风车的主人很担心。',
    triggerConditions: { minEpoch: 3, maxEpoch: 4 },
    options: [
      stance('patronize_poets', '再写一本', '骑士爱学书里的人，就写好一点。', {
        resourcePercent: { culture: 0.1 },
        approval: { scribe: 20, landowner: 15, soldier: 10 },
        resourceDemandMod: { papyrus: 0.05 },
        stratumDemandMod: { scribe: 0.05 },
      }),
      stance('warn_readers', '书前加印：纯属虚构', '总有人会把风车当真。', {
        resourcePercent: { culture: 0.03 },
        approval: { cleric: 15, landowner: 5 },
      }),
    ],
  },
  {
    id: 'potato_introduction',
    name: '神奇作物的传入',
    icon: 'Sprout',
    description: '它长得像石头，开的花倒很好看。王后把花戴在头上，农民把根喂了猪，猪胖得惊人。',
    triggerConditions: { minEpoch: 4 },
    options: [
      stance('royal_field', '种进御田，夜里撤岗', '叫人种没人种，让人偷就都种了。', {
        resourcePercent: { food: 0.2 },
        populationPercent: 0.05,
        approval: { peasant: 25, landowner: 10 },
      }),
      stance('cautious_testing', '先让学者研究十年', '来路不明的东西，不能乱吃。', {
        resourcePercent: { science: 0.03, food: 0.03 },
      }),
    ],
  },
  {
    id: 'heliocentrism',
    name: '天体运行论',
    icon: 'Sun',
    description: '一位教士临终前收到自己刚印好的书，书上说：大地在转。他摸了摸书，安详地停了下来，大地没有。',
    triggerConditions: { minEpoch: 4 },
    options: [
      stance('support_science', '让书流传', '对不对，让星星来说。', {
        resourcePercent: { science: 0.2 },
        stability: -10,
        approval: { scribe: 30, cleric: -35 },
      }),
      stance('forbid_book', '列入禁书', '大地要是会转，人还怎么站得住？', {
        resourcePercent: { science: -0.03 },
        stability: 8,
        approval: { cleric: 30, scribe: -30 },
        stratumDemandMod: { scribe: -0.15 },
      }),
    ],
  },
  {
    id: 'privateer_commission',
    name: '私掠许可证',
    icon: 'Ship',
    description: '一位独眼船长请求一张证书，证明他抢劫的时候是在为国效力。他以前也抢，只是没有证书。',
    triggerConditions: { minEpoch: 4 },
    options: [
      stance('issue_letters', '发证，三七分成', '他反正要抢，不如去抢别人。', {
        resourcePercent: { silver: 0.08 },
        approval: { soldier: 20, merchant: -10 },
        nationRelation: { all: -40 },
        nationAggression: { all: 0.1 },
      }),
      stance('hang_pirate', '绞死他', '盖了印的强盗，还是强盗。', {
        stability: 10,
        approval: { merchant: 25, official: 10 },
        nationRelation: { all: 10 },
      }),
    ],
  },
  {
    id: 'tulip_mania',
    name: '郁金香狂热',
    icon: 'Flower',
    description: '花还在地里，已经换了十个主人。第十一个人出价一座房子、两头奶牛和一张双人床。',
    triggerConditions: { minEpoch: 4 },
    options: [
      stance(
        'join_speculation',
        '国库也买一颗',
        '人人都在赚，国库也想试试。',
        {
          resourcePercent: { silver: -0.05 },
          approval: { merchant: 20, landowner: 10 },
          resourceDemandMod: { silver: 0.15 },
        },
        chance(0.5, '趁高卖出，买花的人送来双人床', { resourcePercent: { silver: 0.15 } }),
      ),
      stance('cool_heads', '没交割的买卖作废', '花还没开，先把梦叫醒。', {
        stability: 10,
        approval: { merchant: -20, peasant: 10, cleric: 10 },
      }),
    ],
  },
  {
    id: 'kabuki_plays',
    name: '浮世绘与歌舞伎',
    icon: 'Drama',
    description: '演员一亮相，台下扔上来三百双木屐。画师当晚就刻好了他的脸，天亮前卖出一千张。',
    triggerConditions: { minEpoch: 4 },
    options: [
      stance('license_theatres', '发执照，设剧场街', '拦不住他们看，不如收点税。', {
        resourcePercent: { silver: 0.03, culture: 0.15 },
        approval: { artisan: 20, merchant: 20, cleric: -10 },
        resourceDemandMod: { culture: 0.1 },
      }),
      stance('restrict_theatres', '三日一场，天黑散戏', '夜夜有戏，明天谁来干活？', {
        resourcePercent: { culture: 0.03 },
        stability: 5,
        approval: { landowner: 10, artisan: -20, cleric: 10, merchant: -10 },
        buildingProductionMod: { all: 0.05 },
      }),
    ],
  },
  {
    id: 'tea_trade_boom',
    name: '茶叶贸易',
    icon: 'Coffee',
    description: '快船抢运头一批春茶，绕过半个地球，两条船进港只差十分钟。码头上的人全停了工，个个都押了钱。',
    triggerConditions: { minEpoch: 4 },
    options: [
      stance('tea_clippers', '奖励最快的船', '跑得最快的船，将来还有别的用处。', {
        resourcePercent: { silver: 0.03, science: 0.02 },
        approval: { merchant: 25, worker: 5 },
        resourceDemandMod: { delicacies: 0.1, silver: 0.05 },
      }),
      stance('tea_duty', '茶税加倍', '戒不掉的东西，最好收税。', {
        resourcePercent: { silver: 0.08 },
        stability: -5,
        approval: { merchant: -20, worker: -10, official: 10, peasant: -10 },
      }),
    ],
  },
  {
    id: 'hot_air_balloon',
    name: '热气球升空',
    icon: 'Cloud',
    description: '一只羊、一只鸭、一只鸡坐在篮子里升上了天。羊看起来最镇定，后来它住进了御苑。',
    triggerConditions: { minEpoch: 5 },
    options: [
      stance('fund_aeronautics', '下一个，人', '羊上得去，人也上得去。', {
        resourcePercent: { silver: -0.04, science: 0.15, culture: 0.05 },
        approval: { artisan: 15, peasant: 10, scribe: 10 },
        resourceDemandMod: { cloth: 0.1 },
      }),
      stance('military_scout', '用它侦察敌营', '站得高，才看得见炮藏在哪里。', {
        resourcePercent: { silver: -0.03, science: 0.03 },
        approval: { soldier: 25, official: 5 },
      }),
    ],
  },
  {
    id: 'prodigy_concert',
    name: '神童的音乐会',
    icon: 'Music',
    description: '六岁的孩子蒙着眼睛弹完了一首奏鸣曲，跳下凳子，滑了一跤，对扶起他的公主说：我长大要娶你。',
    triggerConditions: { minEpoch: 5 },
    options: [
      stance('royal_patronage', '留在宫廷，赐银赐糖', '这样的孩子，一百年才有一个。', {
        resourcePercent: { silver: -0.03, culture: 0.3 },
        approval: { landowner: 15, cleric: 5 },
        resourceDemandMod: { culture: 0.1, silver: 0.05 },
      }),
      stance('let_him_tour', '让他去巡演', '关在宫里，琴声传不出去。', {
        resourcePercent: { culture: 0.1 },
        stability: 3,
        approval: { merchant: 10, peasant: 10 },
      }),
    ],
  },
  {
    id: 'lightning_rod',
    name: '捕捉雷电',
    icon: 'Zap',
    description: '他在雷雨天放风筝，风筝上拴着一把钥匙。钥匙冒了火花，他高兴得忘了自己差点没命。',
    triggerConditions: { minEpoch: 5 },
    options: [
      stance('install_rods', '给钟楼装上铁杆', '雷要打，就让它打铁杆。', {
        resourcePercent: { silver: -0.03, science: 0.1 },
        stability: 5,
        approval: { cleric: -15, merchant: 10 },
        resourceDemandMod: { iron: 0.05 },
      }),
      stance('study_electricity', '再放几次风筝', '火花里还有没看懂的东西。', { resourcePercent: { science: 0.25 } }),
    ],
  },
  {
    id: 'taxation_representation',
    name: '无代表不纳税',
    icon: 'Flag',
    description:
      '“没有代表，就不纳税。”海外的人们说得很客气，署名有五十六个，其中一个签得特别大，好让您不戴眼镜也看得见。',
    triggerConditions: { minEpoch: 5 },
    options: [
      stance('grant_seats', '给他们席位', '要人家的钱，就得听人家说话。', {
        resourcePercent: { silver: -0.03 },
        stability: 15,
        approval: { merchant: 30, landowner: -15, scribe: 10 },
      }),
      stance('send_redcoats', '派兵收税', '今天不交茶税，明天就不认我们。', {
        resourcePercent: { silver: -0.05 },
        stability: -25,
        approval: { merchant: -50, soldier: -10, official: 15, landowner: 10 },
        resourceDemandMod: { food: 0.1 },
      }),
    ],
  },
  {
    id: 'agricultural_revolution',
    name: '农业革命',
    icon: 'Tractor',
    description: '一位绅士发明了一种机器，把种子一粒一粒排成直线。农民们说，庄稼又不是军队。秋天，军队赢了。',
    triggerConditions: { minEpoch: 5 },
    options: [
      stance('promote_new_methods', '推广播种机与轮作', '多打的粮食，总有人吃得到。', {
        resourcePercent: { silver: -0.04, food: 0.3 },
        populationPercent: 0.05,
        approval: { landowner: 25, peasant: -10, artisan: 10 },
        resourceDemandMod: { tools: 0.1 },
        buildingProductionMod: { farm: 0.2 },
      }),
      stance('protect_small_farms', '补贴小农，慢慢学', '买不起机器的人，也得有地种。', {
        resourcePercent: { silver: -0.03, food: 0.08 },
        approval: { peasant: 25, landowner: -10 },
      }),
    ],
  },
  {
    id: 'romanticism_movement',
    name: '浪漫主义运动',
    icon: 'Umbrella',
    description: '年轻人不再歌颂理性，改去废墟上淋雨，一边淋一边写诗。药铺的咳嗽糖浆，这个月卖断了货。',
    triggerConditions: { minEpoch: 5 },
    options: [
      stance('embrace_romanticism', '建一座假的废墟', '爱淋雨，就给他们一个好地方。', {
        resourcePercent: { culture: 0.25 },
        approval: { scribe: 25, landowner: 10, artisan: 15 },
        resourceDemandMod: { stone: 0.05, papyrus: 0.05 },
      }),
      stance('uphold_rationalism', '送他们每人一把伞', '先别着凉，再谈灵魂。', {
        resourcePercent: { science: 0.1 },
        stability: 5,
        approval: { scribe: -10 },
      }),
    ],
  },
  {
    id: 'public_library_movement',
    name: '公共图书馆运动',
    icon: 'BookOpen',
    description: '一位老人把毕生的藏书捐给城市，只提了一个条件：不识字的人也可以进来坐坐，里面暖和。',
    triggerConditions: { minEpoch: 5, maxEpoch: 6 },
    options: [
      stance('free_libraries', '每城一座，免费借阅', '坐得久了，就会有人想识字。', {
        resourcePercent: { silver: -0.05, science: 0.1, culture: 0.15 },
        stability: 10,
        approval: { worker: 25, scribe: 25, peasant: 15 },
        resourceDemandMod: { papyrus: 0.1 },
        buildingProductionMod: { library: 0.05 },
      }),
      stance('subscription', '收会费，保安静', '真爱书的人，不在乎几个钱。', {
        resourcePercent: { silver: 0.012, science: 0.05, culture: 0.03 },
        approval: { landowner: 10, worker: -10 },
      }),
      stance('sell_books', '书很值钱', '一屋子旧书，够修一条新路。', {
        resourcePercent: { culture: -0.05, silver: 0.05 },
        approval: { scribe: -25, merchant: 10 },
      }),
    ],
  },
  {
    id: 'scientific_expedition',
    name: '科学考察远征',
    icon: 'Compass',
    description: '一艘小船准备绕地球一周。船上缺一位陪船长吃饭的绅士，一个爱捉甲虫的年轻人报了名。',
    triggerConditions: { minEpoch: 5, maxEpoch: 7 },
    options: [
      stance('full_voyage', '五年，慢慢走', '看得够久，才看得出门道。', {
        resourcePercent: { silver: -0.05, science: 0.3 },
        stability: -5,
        approval: { scribe: 35, cleric: -20 },
        resourceDemandMod: { food: 0.05, science: 0.05, silver: 0.05 },
      }),
      stance('survey_coasts', '两年，只测海岸', '海图能救船，甲虫不能。', {
        resourcePercent: { silver: -0.03, science: 0.1 },
        approval: { merchant: 20, soldier: 10 },
      }),
      stance('cancel_voyage', '甲虫家里也有', '花国库的钱看鸟，说不过去。', {
        stability: 3,
        approval: { scribe: -20, landowner: 10, cleric: 10 },
      }),
    ],
  },
  {
    id: 'coffeehouse_debate_craze',
    name: '咖啡馆辩论热',
    icon: 'Coffee',
    description: '一便士一杯，附赠一场辩论。今天的题目是：国王该不该先付咖啡钱。赞成的一方声音很大。',
    triggerConditions: { minEpoch: 5, maxEpoch: 6 },
    options: [
      stance('pay_for_coffee', '派人送去一便士', '自己欠着账，怎么好意思收税？', {
        resourcePercent: { culture: 0.08 },
        stability: 10,
        approval: { merchant: 15, scribe: 20, cleric: -5 },
        resourceDemandMod: { coffee: 0.1 },
      }),
      stance('hire_speakers', '也派几位会说话的去', '要吵，也得有人替我们吵。', {
        resourcePercent: { culture: 0.05 },
        approval: { official: 10, merchant: -5 },
      }),
      stance('close_coffeehouses', '关掉咖啡馆', '咖啡喝多了，人就爱管闲事。', {
        resourcePercent: { culture: -0.03 },
        stability: -15,
        approval: { merchant: -25, scribe: -30, cleric: 10, landowner: 10 },
      }),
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
  {
    id: 'telephone_patent',
    name: '电话的诞生',
    icon: 'Phone',
    description: '“沃森先生，过来，我要见你。”隔壁的沃森真的来了。两小时后，另一位发明家走进了专利局。',
    triggerConditions: { minEpoch: 6 },
    options: [
      stance('public_network', '铺设全国线路', '隔着三百里说句话，不用等三天。', {
        resourcePercent: { silver: -0.05, science: 0.1 },
        approval: { merchant: 35, worker: 20, official: 10 },
        resourceDemandMod: { copper: 0.2 },
      }),
      stance('exclusive_use', '先归军队使用', '军令早到一刻，少死一千人。', {
        resourcePercent: { silver: -0.03 },
        approval: { soldier: 30, merchant: -20, official: 10 },
      }),
    ],
  },
  {
    id: 'impressionist_exhibition',
    name: '落选者沙龙',
    icon: 'Palette',
    description: '评委们说那不是画，是没有画完的印象。落选的画家们租了个照相馆，把“印象”两个字写在了门上。',
    triggerConditions: { minEpoch: 6 },
    options: [
      stance('visit_exhibition', '去看看，买幅日出', '没画完的画，也许才刚刚开始。', {
        resourcePercent: { silver: -0.012, culture: 0.3 },
        approval: { artisan: 25, scribe: 20, landowner: -10 },
        resourceDemandMod: { culture: 0.1 },
      }),
      stance('academic_taste', '维护学院的标准', '画得不像，怎么好挂上墙？', {
        resourcePercent: { culture: 0.03 },
        stability: 5,
        approval: { landowner: 20, artisan: -20, cleric: 10 },
      }),
    ],
  },
  {
    id: 'world_fair',
    name: '万国博览会',
    icon: 'Globe',
    description: '一座全是玻璃的宫殿，里面有一棵没来得及砍的大树，十万件展品，和一台据说会下棋的机器。它输了三盘。',
    triggerConditions: { minEpoch: 6 },
    options: [
      stance('host_fair', '本国来办，玻璃管够', '让全世界看看，我们造得出什么。', {
        resourcePercent: { silver: -0.1, culture: 0.2, science: 0.1 },
        stability: 10,
        approval: { merchant: 35, worker: 20, artisan: 20 },
        nationRelation: { all: 30 },
        resourceDemandMod: { steel: 0.1, food: 0.05 },
      }),
      stance('send_exhibits', '送几件展品去', '去看别人的，花不了几个钱。', {
        resourcePercent: { silver: -0.02, science: 0.05, culture: 0.03 },
        approval: { merchant: 15, artisan: 10, worker: 5 },
        nationRelation: { all: 10 },
      }),
    ],
  },
  {
    id: 'x_ray_discovery',
    name: '透视之光',
    icon: 'Microscope',
    description: '他用一种看不见的光，拍下了妻子的手：骨头清清楚楚，戒指松松地套着。她说，我看见了自己的死亡。',
    triggerConditions: { minEpoch: 6 },
    options: [
      stance('medical_use', '送进每一家医院', '骨头断在哪里，不用再靠猜。', {
        resourcePercent: { silver: -0.05, science: 0.1 },
        populationPercent: 0.035,
        approval: { worker: 20, peasant: 15, soldier: 15, scribe: 10 },
      }),
      stance('pure_research', '继续研究那道光', '还不知道它是什么，别急着照人。', {
        resourcePercent: { science: 0.25 },
      }),
    ],
  },
  {
    id: 'suffrage_march',
    name: '争取投票权',
    icon: 'Users',
    description: '她们穿着白裙走过议会大厦，队伍一眼望不到头。有人把自己锁在栏杆上，钥匙，她说，在宪法里。',
    triggerConditions: { minEpoch: 6 },
    options: [
      stance('universal_suffrage', '一人一票', '一样交税守法，就该一样投票。', {
        resourcePercent: { culture: 0.1 },
        stability: 15,
        approval: { worker: 45, peasant: 25, soldier: 20, landowner: -30, cleric: -10 },
        resourceDemandMod: { papyrus: 0.1 },
        stratumDemandMod: { landowner: -0.15 },
      }),
      stance(
        'suppress_movement',
        '剪断锁链，带走',
        '法律没改以前，这就是犯法。',
        { stability: -15, approval: { worker: -35, landowner: 20, official: 10, cleric: 10 } },
        chance(0.4, '狱中的人开始绝食，全城都在数日子', { stability: -20, approval: { peasant: -20 } }),
      ),
    ],
  },
];
