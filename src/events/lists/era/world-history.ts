import type { GameEvent } from '../../records';
import { chance, stance } from '../choices';

/** From the first fire to the first union: what every people has to decide once. */
export const WORLD_HISTORY: readonly GameEvent[] = [
  {
    id: 'fire_discovery',
    name: '火的秘密',
    icon: 'CloudLightning',
    description: '雷劈中了一棵枯树，树在雨里烧了一夜。有人想把它带回家，有人说那是天的舌头，碰不得。',
    triggerConditions: { maxEpoch: 0 },
    options: [
      stance('tend_fire', '派人日夜看守火种', '夜里再也不怕黑，只是柴要一直添。', {
        resourcePercent: { food: 0.03, science: 0.02 },
        stability: 8,
        approval: { peasant: 15 },
        resourceDemandMod: { wood: 0.05 },
      }),
      stance('sacred_fire', '把火供在洞中央', '天给的东西，不能拿来烤肉。', {
        resourcePercent: { culture: 0.03 },
        approval: { cleric: 20, peasant: -5 },
      }),
      stance('fear_fire', '让雨浇灭它', '舔过树的舌头，也会来舔人。', {
        stability: -5,
        approval: { peasant: -10, cleric: 5 },
        stratumDemandMod: { peasant: -0.05 },
      }),
    ],
  },
  {
    id: 'cave_dispute',
    name: '洞穴争端',
    icon: 'Mountain',
    description: '最好的洞朝南，干燥，有两个出口。两家人同时在洞口画了自己的手印，一家用红土，一家用炭。',
    triggerConditions: { minPopulation: 40, maxEpoch: 0 },
    options: [
      stance('share_cave', '一家一个出口', '中间挂一张兽皮，谁也别掀。', {
        resourcePercent: { culture: 0.02 },
        populationPercent: 0.02,
        stability: 15,
        approval: { peasant: 10, cleric: 5 },
      }),
      stance('strongest_wins', '摔一跤，赢的住', '守得住洞的人，才配睡在里面。', {
        stability: -8,
        approval: { soldier: 15, peasant: -10 },
        stratumDemandMod: { peasant: -0.05 },
      }),
      stance('store_cave', '谁也不住，拿来存粮', '人能淋雨，粮食不能。', {
        resourcePercent: { food: 0.1 },
        approval: { peasant: -5 },
      }),
    ],
  },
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
    id: 'stone_tool_innovation',
    name: '石器革新',
    icon: 'Hammer',
    description: '一个总被嘲笑手笨的年轻人，把石片绑在木柄上。他轻轻一挥，砍倒了嘲笑他的人正靠着的树。',
    triggerConditions: { maxEpoch: 0 },
    options: [
      stance('teach_all', '让他教会每一个人', '少打几天猎，换一辈子省力。', {
        resourcePercent: { science: 0.05 },
        approval: { peasant: 15, artisan: 10, soldier: 5 },
        resourceDemandMod: { tools: 0.05, wood: 0.02 },
        buildingProductionMod: { stone_tool_workshop: 0.2, lumber_camp: 0.1 },
      }),
      stance('keep_craft', '只传给他的儿子', '人人都会的手艺，就不值钱了。', {
        resourcePercent: { science: 0.02 },
        approval: { artisan: 15, peasant: -5 },
        buildingProductionMod: { stone_tool_workshop: 0.05 },
      }),
      stance('old_ways', '祖先不用木柄', '祖先怎么活，我们就怎么活。', {
        resourcePercent: { culture: 0.02 },
        stability: 5,
        approval: { cleric: 10, artisan: -10 },
      }),
    ],
  },
  {
    id: 'shaman_ritual',
    name: '萨满仪式',
    icon: 'Moon',
    description: '病倒的人躺满了半个洞。萨满要整整一夜的鼓、三只肥羊，还有一句话：天亮以前，谁也不许出声。',
    triggerConditions: { maxEpoch: 1 },
    options: [
      stance(
        'grand_ritual',
        '都给他',
        '鼓声够响，病才会怕。',
        {
          resourcePercent: { food: -0.04, culture: 0.03 },
          stability: 5,
          approval: { cleric: 20 },
          resourceDemandMod: { food: 0.03, culture: 0.03 },
        },
        chance(0.4, '病人们都站了起来', { stability: 10, approval: { peasant: 15 } }),
      ),
      stance('modest_ritual', '一只羊，半夜', '剩下两只，留给病好的人吃。', {
        resourcePercent: { food: -0.01 },
        stability: 3,
        approval: { cleric: 5, peasant: 5 },
        resourceDemandMod: { culture: 0.02 },
      }),
      stance('ban_ritual', '明天还要干活', '鼓声治不好病，喝口热汤去睡。', {
        populationPercent: -0.02,
        stability: -8,
        approval: { cleric: -25, peasant: 5 },
        stratumDemandMod: { cleric: -0.1 },
      }),
    ],
  },
  {
    id: 'wild_beast_taming',
    name: '驯服野兽',
    icon: 'Target',
    description: '猎人带回三只没了母亲的幼崽。它们咬了所有人的手指，然后在孩子的怀里睡着了。',
    triggerConditions: { minPopulation: 20, maxEpoch: 0 },
    options: [
      stance(
        'adopt_cubs',
        '养大它们',
        '现在喂它们，将来靠它们。',
        { approval: { peasant: 10 }, resourceDemandMod: { food: 0.03 } },
        chance(0.4, '长大的幼崽学会了看守营地', { resourcePercent: { food: 0.05 }, stability: 8 }),
      ),
      stance('eat_cubs', '冬天快到了', '三张要吃的嘴，也是三顿肉。', {
        resourcePercent: { food: 0.02 },
        stability: -3,
        approval: { peasant: -8, cleric: -5 },
      }),
      stance('release_cubs', '放回林子里', '没断奶的，不该由我们拿走。', { stability: 3, approval: { cleric: 5 } }),
    ],
  },
  {
    id: 'tribal_marriage',
    name: '部落联姻',
    icon: 'Heart',
    description: '河对岸的部落想娶走酋长的女儿，带来二十张皮子。女儿说，她想看看那个人会不会游泳。',
    triggerConditions: { minPopulation: 25, maxEpoch: 1 },
    options: [
      stance('accept_marriage', '让他游过来', '敢下水的人，才配做女婿。', {
        resourcePercent: { food: 0.02, culture: 0.02 },
        population: 2,
        stability: 5,
        approval: { peasant: 10, merchant: 5 },
      }),
      stance(
        'demand_more',
        '要四十张皮子',
        '她值这么多，就看他们翻不翻脸。',
        { approval: { merchant: 5, peasant: -3 } },
        chance(0.4, '他们送来了四十张，还有一条船', { resourcePercent: { food: 0.07 }, stability: 5 }),
        chance(0.3, '他们收回皮子，拿起了矛', { stability: -10, approval: { peasant: -10 } }),
      ),
      stance('refuse_marriage', '女儿不换皮子', '今天换一个，明天就要换一群。', {
        stability: -3,
        approval: { peasant: 5, merchant: -5 },
      }),
    ],
  },
  {
    id: 'sacred_cave_paintings',
    name: '神圣壁画',
    icon: 'Sparkles',
    description: '洞的深处，有人用指头画满了牛。火把一晃，牛就跑了起来。画的人已经不在了，手印还在。',
    triggerConditions: { maxEpoch: 0 },
    options: [
      stance('sacred_site', '封起来，当作圣地', '牛在里面睡着，别去吵它们。', {
        resourcePercent: { culture: 0.05 },
        stability: 8,
        approval: { cleric: 15, peasant: 5 },
        resourceDemandMod: { culture: 0.03 },
      }),
      stance('paint_more', '人人留一只手印', '以后来的人，会知道我们住过。', {
        resourcePercent: { culture: 0.02 },
        approval: { peasant: 15, artisan: 5 },
      }),
      stance('live_there', '洞很干燥，住进去', '画上的牛，挡不了外面的雨。', {
        populationPercent: 0.03,
        approval: { peasant: 5, cleric: -20 },
      }),
    ],
  },
  {
    id: 'star_reader',
    name: '观星者',
    icon: 'Sparkles',
    description: '有个人白天睡觉，夜里数星星，谁都说他懒。他说，等那三颗排成一线，河就要涨了。今晚只差一点点。',
    triggerConditions: { maxEpoch: 1 },
    options: [
      stance('feed_star_reader', '养着他，让他数', '少一双干活的手，多一双看天的眼。', {
        resourcePercent: { food: -0.01, science: 0.05 },
        approval: { scribe: 10, peasant: 5 },
      }),
      stance('make_him_priest', '封他做祭司', '看得懂天的人，就该替天说话。', {
        resourcePercent: { culture: 0.04 },
        approval: { cleric: 10, scribe: -5 },
        resourceDemandMod: { culture: 0.03 },
      }),
      stance('make_him_work', '白天也得干活', '星星不会替他下地。', {
        resourcePercent: { food: 0.02 },
        approval: { peasant: 5, scribe: -15 },
      }),
    ],
  },
  {
    id: 'great_flood_legend',
    name: '洪水传说',
    icon: 'Waves',
    description: '最老的女人说，她小时候，水漫过了那座山。她指着山，手很稳，孩子们都往山上看。',
    triggerConditions: { maxEpoch: 0 },
    options: [
      stance('build_high', '把粮食搬到高处', '宁可白搬一回，不能白等一回。', {
        resourcePercent: { food: -0.01, science: 0.01 },
        stability: 8,
        approval: { peasant: 5 },
      }),
      stance('tell_story', '每年讲给孩子们听', '水会忘记路，人不能忘记水。', {
        resourcePercent: { culture: 0.04 },
        approval: { cleric: 10, peasant: 5 },
      }),
      stance('laugh', '“山哪有那么矮”', '老人夜里多梦，当不得真。', { stability: -3, approval: { cleric: -10 } }),
    ],
  },
  {
    id: 'first_pottery',
    name: '第一件陶器',
    icon: 'Package',
    description: '湿泥巴在火边忘了一夜，硬得能装水。它歪着嘴，长得很丑，可是全族的人都伸手来抢。',
    triggerConditions: { maxEpoch: 0 },
    options: [
      stance('make_many', '多做，家家一个', '烧泥费柴，总比半夜去河边喝水好。', {
        resourcePercent: { food: 0.02, science: 0.02 },
        populationPercent: 0.02,
        approval: { peasant: 10, artisan: 15 },
        resourceDemandMod: { wood: 0.05 },
      }),
      stance('trade_pots', '拿去跟别族换肉', '他们也只会用手捧水。', {
        resourcePercent: { food: 0.05 },
        approval: { artisan: 10, merchant: 10 },
      }),
      stance('ritual_vessels', '只用来盛祭酒', '头一个好东西，先给神用。', {
        resourcePercent: { culture: 0.05 },
        approval: { cleric: 15, artisan: 5 },
        resourceDemandMod: { culture: 0.03 },
      }),
    ],
  },
  {
    id: 'bone_oracle',
    name: '骨卜占卜',
    icon: 'Moon',
    description: '祭司把肩胛骨放进火里，骨头裂成一个叉。他说向左是鹿，向右是雪。裂纹往两边都走了。',
    triggerConditions: { maxEpoch: 0 },
    options: [
      stance(
        'follow_oracle',
        '向左',
        '祭司闭着眼带路，没有人敢问。',
        { approval: { cleric: 15 }, resourceDemandMod: { culture: 0.03 } },
        chance(0.5, '林子后面，真的有一群鹿', { resourcePercent: { food: 0.07 }, stability: 5 }),
      ),
      stance('ask_hunters', '问问猎人', '骨头不会跑，鹿会留下脚印。', {
        resourcePercent: { food: 0.02, science: 0.01 },
        approval: { soldier: 10, cleric: -10 },
      }),
      stance('burn_again', '再烧一块', '神也许没听清，再问一遍。', {
        stability: 3,
        approval: { cleric: 5 },
        resourceDemandMod: { culture: 0.02 },
      }),
    ],
  },
  {
    id: 'rival_tribe_encounter',
    name: '遭遇敌对部落',
    icon: 'Swords',
    description: '两队人在同一头死鹿旁碰面。对方脸上涂着白泥，数了数我们的人，我们也数了数他们的。',
    triggerConditions: { minPopulation: 30, maxEpoch: 1 },
    options: [
      stance(
        'attack_rivals',
        '先动手',
        '他们也在数人，数完就晚了。',
        { stability: -5, approval: { soldier: 20, peasant: -10 }, resourceDemandMod: { tools: 0.05 } },
        chance(0.5, '白泥人丢下武器跑了', { resourcePercent: { food: 0.05 }, approval: { soldier: 15 } }),
        chance(0.3, '他们的人藏在草丛里', { populationPercent: -0.03, stability: -10 }),
      ),
      stance('share_deer', '切开，一边一半', '半头鹿，换今晚睡个好觉。', {
        resourcePercent: { food: 0.02 },
        stability: 5,
        approval: { peasant: 10, soldier: -5 },
      }),
      stance('walk_away', '慢慢后退，不要跑', '为一头死鹿，不值得再死人。', {
        resourcePercent: { food: -0.01 },
        approval: { soldier: -15, peasant: 5 },
        stratumDemandMod: { soldier: -0.05 },
      }),
    ],
  },
  {
    id: 'bronze_secret',
    name: '青铜秘方',
    icon: 'Anvil',
    description: '老铸匠只剩一口气。他说，铜里要加一样东西，但他只告诉一个人。屋里站着四个人。',
    triggerConditions: { minEpoch: 1, maxEpoch: 2 },
    options: [
      stance('tell_ruler', '“告诉我”', '这种话，只能装在一个人肚子里。', {
        resourcePercent: { science: 0.05 },
        approval: { artisan: -15, official: 10 },
      }),
      stance('tell_apprentice', '“告诉他的徒弟”', '手艺该留给拿锤子的人。', {
        resourcePercent: { science: 0.03 },
        approval: { artisan: 25 },
        buildingProductionMod: { industry: 0.05 },
      }),
      stance('tell_general', '“告诉将军”', '先有好剑，再谈别的。', {
        resourcePercent: { copper: -0.05 },
        approval: { soldier: 20, peasant: -10 },
        resourceDemandMod: { copper: 0.1, tools: 0.05 },
      }),
      stance('write_it_down', '“说出来，刻下来”', '人会死，泥板不会。别人也会来看。', {
        resourcePercent: { science: 0.1 },
        approval: { scribe: 20, artisan: -15 },
        resourceDemandMod: { papyrus: 0.05 },
      }),
    ],
  },
  {
    id: 'writing_invention',
    name: '文字的诞生',
    icon: 'Pencil',
    description: '管仓库的人记不清借出去几只羊，于是在泥板上按了几个印子。借羊的人说，印子不会说话。它刚刚说了。',
    triggerConditions: { minEpoch: 1, maxEpoch: 2 },
    options: [
      stance('schools_of_clay', '办学堂，教人按印', '人人都认得印子，就没人赖得掉账。', {
        resourcePercent: { silver: -0.03, science: 0.1, culture: 0.05 },
        approval: { scribe: 30, merchant: 10 },
        resourceDemandMod: { papyrus: 0.1 },
      }),
      stance('temple_secret', '只许祭司学', '神的话，不能谁都看得懂。', {
        resourcePercent: { culture: 0.05 },
        stability: 5,
        approval: { cleric: 25, scribe: -15, merchant: -10 },
        resourceDemandMod: { culture: 0.05 },
      }),
      stance('memory_enough', '记性好的人用不着', '借了几只羊，人心里都有数。', {
        stability: -5,
        approval: { merchant: -15, peasant: 5, scribe: -20 },
        stratumDemandMod: { scribe: -0.05 },
      }),
    ],
  },
  {
    id: 'irrigation_project',
    name: '灌溉工程',
    icon: 'Waves',
    description: '河水往低处流，田在高处干着。一个驼背老头在沙上画了一条线，说：“挖三年，孙子就不用挑水了。”',
    triggerConditions: { minEpoch: 1, maxEpoch: 3 },
    options: [
      stance('dig_it_all', '挖三年', '苦三年，往后一百年都有水。', {
        resourcePercent: { silver: -0.05, food: -0.03, science: 0.03 },
        stability: -5,
        approval: { peasant: 10, landowner: 10, official: 10 },
        resourceDemandMod: { food: 0.1, tools: 0.1 },
        buildingProductionMod: { farm: 0.15 },
      }),
      stance('dig_half', '先挖一半', '先让近处的田喝上水。', {
        resourcePercent: { silver: -0.02 },
        approval: { peasant: 5 },
        stratumDemandMod: { peasant: 0.05 },
        buildingProductionMod: { farm: 0.05 },
      }),
      stance('corvee_labour', '征役来挖', '每家出一个人，病了也得来。', {
        populationPercent: -0.05,
        stability: -15,
        approval: { peasant: -25, landowner: 10 },
        resourceDemandMod: { food: 0.05, tools: 0.05 },
        buildingProductionMod: { farm: 0.1, all: -0.05 },
      }),
      stance('pray_for_rain', '下雨更省事', '天上的水，不用人挑。', {
        resourcePercent: { culture: 0.03 },
        approval: { cleric: 15, peasant: -10 },
        resourceDemandMod: { culture: 0.05 },
      }),
    ],
  },
  {
    id: 'slave_rebellion_bronze',
    name: '奴隶起义',
    icon: 'Flame',
    description: '采石场的工头早上点名，没有人应。石锤整整齐齐摆成一排，排成了一个箭头，指向山里。',
    triggerConditions: { minEpoch: 1, maxEpoch: 3 },
    options: [
      stance('hunt_them', '追进山里', '今天跑掉一个，明天就跑一百个。', {
        populationPercent: -0.03,
        stability: 10,
        approval: { soldier: 15, landowner: 15, peasant: -15 },
        resourceDemandMod: { food: 0.05 },
      }),
      stance('offer_freedom', '回来的，给自由', '会凿石头的手，值得付工钱。', {
        resourcePercent: { silver: -0.03, stone: 0.05 },
        populationPercent: 0.03,
        stability: 10,
        approval: { worker: 20, peasant: 10, landowner: -25 },
        resourceDemandMod: { silver: 0.05 },
      }),
      stance('forget_them', '就当没有过', '山里的事，让山去管。', {
        resourcePercent: { stone: -0.1 },
        stability: -5,
        approval: { landowner: -15, merchant: -10 },
      }),
    ],
  },
  {
    id: 'city_state_alliance',
    name: '城邦联盟',
    icon: 'Handshake',
    description: '海那边的船队一年比一年多，七座城的使者终于坐到一起。为了谁坐首位，他们又站着吵了三天，酒都放酸了。',
    triggerConditions: { minEpoch: 1, maxEpoch: 3 },
    options: [
      stance('lead_alliance', '您先坐下', '坐首位的，也要头一个出兵。', {
        resourcePercent: { silver: -0.03 },
        stability: 10,
        approval: { soldier: 15, merchant: 10 },
        nationRelation: { all: 10 },
      }),
      stance('equal_members', '一起坐下', '谁也不听谁的，谁也不怕谁。', {
        resourcePercent: { culture: 0.03 },
        approval: { merchant: 15, artisan: 5 },
        nationRelation: { all: 15 },
      }),
      stance('stay_out', '不坐，站着听', '盟约绑得住别人，也绑得住我们。', {
        stability: 5,
        approval: { peasant: 5, merchant: -10, soldier: -5 },
        nationRelation: { all: -10 },
      }),
    ],
  },
  {
    id: 'philosophy_school',
    name: '哲学学派之争',
    icon: 'MessageCircle',
    description: '一派说万事有定数，一派说万事靠自己，一派说万事皆空，还有一派请大家先吃午饭。四派都来请您题匾。',
    triggerConditions: { minEpoch: 2, maxEpoch: 4 },
    options: [
      stance('school_of_order', '题给讲秩序的', '人人守规矩，天下就不会乱。', {
        resourcePercent: { culture: 0.04 },
        stability: 12,
        approval: { official: 20, landowner: 10, merchant: -10 },
      }),
      stance('school_of_reason', '题给讲道理的', '道理讲得通，神也得听着。', {
        resourcePercent: { science: 0.1 },
        stability: -5,
        approval: { scribe: 25, cleric: -20 },
      }),
      stance('school_of_emptiness', '题给讲虚空的', '什么都看得开，就没什么好争。', {
        resourcePercent: { culture: 0.08 },
        approval: { cleric: 20, soldier: -10, peasant: 10 },
      }),
      stance('school_of_lunch', '和最后一派吃午饭', '饿着肚子，什么道理都听不进。', {
        stability: 5,
        approval: { peasant: 15, artisan: 10 },
        resourceDemandMod: { food: 0.1 },
      }),
    ],
  },
  {
    id: 'olympic_games',
    name: '运动会提案',
    icon: 'Trophy',
    description: '有人提议：每隔四年，停战一个月，大家比谁跑得快，而不是谁砍得准。将军们笑了，然后开始热身。',
    triggerConditions: { minEpoch: 2, maxEpoch: 4 },
    options: [
      stance('host_games', '由我们主办', '花一座城的钱，买一个月的太平。', {
        resourcePercent: { silver: -0.04, culture: 0.08 },
        stability: 10,
        approval: { soldier: 15, peasant: 20, merchant: 10 },
        nationRelation: { all: 15 },
        resourceDemandMod: { food: 0.1, silver: 0.05 },
      }),
      stance('send_athletes', '派人参加就好', '赢了光彩，输了也花不了多少。', {
        resourcePercent: { culture: 0.03 },
        approval: { soldier: 10, merchant: 5 },
      }),
      stance('train_army_instead', '跑步？跑去边境', '我们停战，别人可不一定停。', {
        approval: { soldier: 10, peasant: -10, merchant: -5 },
        resourceDemandMod: { food: 0.1, tools: 0.1 },
      }),
    ],
  },
  {
    id: 'democratic_reform',
    name: '民主改革呼声',
    icon: 'Vote',
    description: '广场上，人们把名字写在碎陶片上，投进罐子里。罐子满了，上面写得最多的，是现任税务官的名字。',
    triggerConditions: { minEpoch: 2, maxEpoch: 4 },
    options: [
      stance('citizens_assembly', '设公民大会', '种地的、打铁的，一人一块陶片。', {
        resourcePercent: { culture: 0.08 },
        stability: -10,
        approval: { peasant: 30, artisan: 20, landowner: -30 },
      }),
      stance('council_of_wealthy', '有产者才有票', '交钱多的人，才肯替国家算账。', {
        resourcePercent: { silver: 0.03 },
        stability: 5,
        approval: { merchant: 20, landowner: 15, peasant: -20 },
        stratumDemandMod: { peasant: -0.1 },
      }),
      stance('smash_jar', '砸碎罐子', '国家大事，轮不到陶片来管。', {
        stability: -15,
        approval: { peasant: -25, artisan: -15, official: 15 },
      }),
    ],
  },
  {
    id: 'theatrical_competition',
    name: '戏剧竞赛',
    icon: 'Theater',
    description: '三位诗人各写了一部悲剧，评委们哭湿了三条披肩。第四位写了喜剧，主角是一只青蛙，长得有点像您。',
    triggerConditions: { minEpoch: 2, maxEpoch: 4 },
    options: [
      stance('award_comedy', '奖给青蛙', '笑得出来的城，才算太平。', {
        resourcePercent: { culture: 0.1 },
        stability: 5,
        approval: { peasant: 25, scribe: 15, official: -10 },
        resourceDemandMod: { silver: 0.05, papyrus: 0.05 },
      }),
      stance('award_tragedy', '奖给悲剧', '眼泪总比笑声体面。', {
        resourcePercent: { culture: 0.06 },
        approval: { scribe: 15, cleric: 10 },
      }),
      stance('ban_satire', '青蛙不得上台', '今天笑青蛙，明天就笑国法。', {
        resourcePercent: { culture: -0.03 },
        stability: -5,
        approval: { scribe: -25, peasant: -10, landowner: 10 },
        stratumDemandMod: { scribe: -0.1 },
      }),
    ],
  },
  {
    id: 'gladiator_question',
    name: '角斗士制度',
    icon: 'Sword',
    description: '沙地上的血用新沙子盖住，每天要用四车沙。一位哲人请求废止；一位承包商请求把运沙的生意包给他。',
    triggerConditions: { minEpoch: 2, maxEpoch: 4 },
    options: [
      stance('expand_games', '再修一座更大的', '看台坐满了，街上就没人闹事。', {
        resourcePercent: { silver: -0.04, culture: 0.03 },
        stability: 15,
        approval: { peasant: 20, merchant: 10, cleric: -25, scribe: -20 },
        resourceDemandMod: { stone: 0.1, food: 0.05, silver: 0.05 },
      }),
      stance('regulate_games', '只许点到为止', '要看的是本事，不是死人。', {
        stability: 5,
        approval: { peasant: 5, cleric: 10, soldier: 5 },
      }),
      stance('abolish_games', '关门，散场', '沙子盖得住血，盖不住叫声。', {
        resourcePercent: { culture: 0.04 },
        stability: -10,
        approval: { peasant: -20, merchant: -10, cleric: 25, scribe: 20 },
      }),
    ],
  },
  {
    id: 'crusade_call',
    name: '十字军召唤',
    icon: 'Cross',
    image: null,
    description:
      '大主教在露天弥撒上高呼“这是神的旨意”，台下的人撕下衣襟，缝成十字。一个铁匠的妻子问：他走了，炉子谁看？',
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
    id: 'black_death',
    name: '黑死病',
    icon: 'Skull',
    description: '船靠岸时，没有人抛缆绳。三天后，城里的钟就没有停过；七天后，敲钟的人也停了。',
    triggerConditions: { minEpoch: 3, maxEpoch: 5 },
    options: [
      stance('quarantine_city', '封城四十天', '谁也不许进出，自己人也不行。', {
        resourcePercent: { silver: -0.05, food: -0.05, science: 0.02 },
        populationPercent: -0.015,
        stability: -10,
        approval: { merchant: -25, peasant: 5, cleric: -10 },
        buildingProductionMod: { market: -0.5, all: -0.2 },
      }),
      stance('flee_to_country', '宫廷迁往乡间', '宫里的人先活下来，再管别人。', {
        populationPercent: -0.02,
        stability: -20,
        approval: { landowner: 10, peasant: -30, cleric: -15 },
      }),
      stance('processions', '举行赎罪游行', '灾从罪来，先求神饶恕。', {
        resourcePercent: { culture: 0.03 },
        populationPercent: -0.025,
        stability: 5,
        approval: { cleric: 25, scribe: -15, peasant: 5 },
        resourceDemandMod: { culture: 0.05 },
      }),
      stance('burn_goods', '烧掉所有外来的货', '货没了能再买，人没了不能。', {
        resourcePercent: { silver: -0.03 },
        populationPercent: -0.012,
        approval: { merchant: -30, peasant: 10, artisan: 10 },
        stratumDemandMod: { merchant: -0.05 },
      }),
    ],
  },
  {
    id: 'peasant_revolt_feudal',
    name: '农民起义',
    icon: 'Flame',
    description: '“亚当耕田、夏娃织布的时候，谁是绅士？”这句话一夜之间传遍三个郡，第二天，三个郡都在路上。',
    triggerConditions: { minEpoch: 3, maxEpoch: 5, classConditions: { peasant: { maxApproval: 30 } } },
    options: [
      stance(
        'promise_reforms',
        '答应所有条件',
        '先让他们回家，别的以后再说。',
        { stability: 15, approval: { peasant: 25, landowner: -25, soldier: -10 } },
        chance(0.5, '麦子收完，他们发现诺言还在田里', { stability: -20, approval: { peasant: -30 } }),
      ),
      stance('ride_them_down', '骑士出城', '跟举着草叉的人，没什么可谈。', {
        populationPercent: -0.025,
        stability: -10,
        approval: { peasant: -40, landowner: 30, soldier: 10 },
        stratumDemandMod: { peasant: -0.1 },
      }),
      stance('end_serfdom', '废除农奴制', '没有农奴，就没有下一回。', {
        resourcePercent: { food: 0.05 },
        stability: 5,
        approval: { serf: 40, peasant: 30, landowner: -40 },
        resourceDemandMod: { silver: 0.1 },
      }),
    ],
  },
  {
    id: 'cathedral_construction',
    name: '大教堂工程',
    icon: 'Church',
    description: '主教在桌上摊开图纸：塔尖要高过云，工期八十年。他今年七十九岁，手指按着那扇圆窗，很久没有挪开。',
    triggerConditions: { minEpoch: 3, maxEpoch: 5 },
    options: [
      stance('fund_cathedral', '开工', '我们看不见的，孙子会看见。', {
        resourcePercent: { silver: -0.05, stone: -0.1, culture: 0.1 },
        stability: 10,
        approval: { cleric: 35, artisan: 20, peasant: -5 },
        resourceDemandMod: { stone: 0.2, silver: 0.05 },
      }),
      stance('modest_church', '矮一点，先有屋顶', '神不在乎高矮，淋雨的人在乎。', {
        resourcePercent: { silver: -0.02, culture: 0.03 },
        approval: { cleric: 15, peasant: 5 },
      }),
      stance('build_bridge', '修一座桥吧', '每天要过河的人，比祈祷的多。', {
        resourcePercent: { silver: -0.03, science: 0.02 },
        approval: { cleric: -20, merchant: 25, peasant: 15, worker: 10 },
        buildingProductionMod: { market: 0.15 },
      }),
    ],
  },
  {
    id: 'guild_monopoly',
    name: '行会特权',
    icon: 'Hammer',
    description: '帽匠行会请求禁止外地帽子进城。理由有十二条，第十二条是：外地帽子好看得不公平。',
    triggerConditions: { minEpoch: 3, maxEpoch: 5 },
    options: [
      stance('grant_privilege', '准了', '本地的头，该戴本地的帽。', {
        resourcePercent: { silver: 0.03 },
        approval: { artisan: 25, merchant: -20 },
        resourceDemandMod: { cloth: 0.05 },
        stratumDemandMod: { artisan: 0.05 },
      }),
      stance('open_market', '谁好看谁卖', '戴帽子的人，自己会挑。', {
        approval: { merchant: 20, artisan: -20, peasant: 10 },
        stratumDemandMod: { artisan: -0.05 },
        buildingProductionMod: { market: 0.1 },
      }),
      stance('quality_seal', '合格的都盖章', '外地帽也行，先过我们的眼。', {
        stability: 5,
        approval: { artisan: 10, merchant: 5 },
      }),
    ],
  },
  {
    id: 'witch_trials',
    name: '女巫审判',
    icon: 'Eye',
    description: '七个女孩同时学会了狗叫。医生找不到病，牧师找到了：村尾那个寡妇，有一块很好的地。',
    triggerConditions: { minEpoch: 4, maxEpoch: 5 },
    options: [
      stance('stop_trials', '没有证据，放人', '狗叫不是证据，那块好地才是。', {
        resourcePercent: { science: 0.05 },
        stability: -5,
        approval: { scribe: 20, cleric: -25, peasant: -5, landowner: -5 },
        stratumDemandMod: { cleric: -0.15 },
      }),
      stance('allow_trials', '交给教会处理', '村里要一个说法，教会给得出。', {
        populationPercent: -0.012,
        stability: 10,
        approval: { cleric: 20, scribe: -25, peasant: 5, landowner: 10 },
      }),
      stance('send_physician', '派御医去，先查黑麦', '先问吃了什么，再问见了什么。', {
        resourcePercent: { silver: -0.02, science: 0.08 },
        approval: { scribe: 15, cleric: -10, peasant: 10 },
      }),
    ],
  },
  {
    id: 'new_world_discovery',
    name: '新大陆发现',
    icon: 'Compass',
    description: '海图左边原来不是海怪，是一整块大陆。船长带回一捧黑土和一个陌生人，那人望着码头问：“你们家没有地吗？”',
    triggerConditions: { minEpoch: 4, maxEpoch: 6 },
    options: [
      stance('colonize', '派船，派人，派犁', '那么大的地方，先到的先种。', {
        resourcePercent: { silver: -0.05 },
        populationPercent: -0.012,
        approval: { merchant: 25, soldier: 20, cleric: 10, landowner: 10 },
        resourceDemandMod: { tools: 0.15, food: 0.1, silver: 0.05 },
      }),
      stance('trade_only', '只做生意', '买得到的东西，用不着抢。', {
        resourcePercent: { silver: 0.03 },
        approval: { merchant: 20, soldier: -10, artisan: 5 },
        resourceDemandMod: { spice: 0.1 },
      }),
      stance('missionaries', '先派传教士', '地可以慢慢要，先救灵魂。', {
        resourcePercent: { silver: -0.02, culture: 0.1 },
        approval: { cleric: 30, scribe: 5 },
        resourceDemandMod: { culture: 0.05, silver: 0.05 },
      }),
      stance('scholars_first', '先派学者，画清楚', '没看明白以前，别急着上岸。', {
        resourcePercent: { silver: -0.03, science: 0.15 },
        approval: { scribe: 25, merchant: -10 },
      }),
    ],
  },
  {
    id: 'printing_revolution',
    name: '印刷革命',
    icon: 'Printer',
    description: '一台改装过的榨酒机，一天印出了抄写员一年的活。抄写员们站在窗外，看得手指发凉。',
    triggerConditions: { minEpoch: 4, maxEpoch: 6 },
    options: [
      stance('free_presses', '随便印', '书便宜了，谁都能读，谁都能骂。', {
        resourcePercent: { science: 0.15, culture: 0.15 },
        stability: -10,
        approval: { scribe: 25, cleric: -25, merchant: 10 },
        resourceDemandMod: { papyrus: 0.15 },
        buildingProductionMod: { industry: 0.15 },
      }),
      stance('licensed_presses', '印前盖章', '印什么都行，先让我们看一遍。', {
        resourcePercent: { silver: 0.03, science: 0.05 },
        stability: 5,
        approval: { official: 20, cleric: 10, merchant: 5 },
        resourceDemandMod: { papyrus: 0.05 },
      }),
      stance('protect_copyists', '保住抄写员的饭碗', '抄了一辈子的手，不能说停就停。', {
        resourcePercent: { science: -0.03 },
        approval: { scribe: 20, cleric: 15, merchant: -20 },
      }),
    ],
  },
  {
    id: 'reformation_movement',
    name: '宗教改革',
    icon: 'ScrollText',
    description: '“得救为什么要买票？”问这话的修士被请去解释。他带着行李去的，说自己站在这里，别无他法。',
    triggerConditions: { minEpoch: 4, maxEpoch: 6 },
    options: [
      stance('embrace_reform', '站到他那边', '修道院占着的田，正好收回来。', {
        resourcePercent: { silver: 0.1, culture: 0.03 },
        stability: -20,
        approval: { cleric: -40, peasant: 20, merchant: 20, landowner: 20 },
        stratumDemandMod: { cleric: -0.15 },
      }),
      stance('defend_church', '驳斥异端', '拆了教堂，拿什么管人心？', {
        stability: 5,
        approval: { cleric: 30, scribe: -20, peasant: -10 },
      }),
      stance('religious_peace', '谁的地，信谁的', '各念各的经，别再死人。', {
        resourcePercent: { culture: 0.03 },
        populationPercent: 0.012,
        stability: 10,
        approval: { cleric: -10, merchant: 15, peasant: 5, soldier: -5 },
      }),
    ],
  },
  {
    id: 'spice_trade_war',
    name: '香料战争',
    icon: 'Ship',
    description: '为了一座比澡堂大不了多少的岛，三支舰队对峙了一个月。岛上只有一种树，和一位不明所以的渔夫。',
    triggerConditions: { minEpoch: 4, maxEpoch: 6 },
    options: [
      stance(
        'naval_war',
        '开炮',
        '小小一座岛，装得下满船金子。',
        {
          resourcePercent: { silver: -0.03 },
          populationPercent: -0.012,
          approval: { soldier: 20, merchant: 10 },
          resourceDemandMod: { spice: 0.05, silver: 0.05, food: 0.05 },
        },
        chance(0.5, '岛归了我们，连同那位渔夫', { resourcePercent: { silver: 0.12 }, approval: { merchant: 20 } }),
      ),
      stance('swap_islands', '用另一座岛跟他们换', '能换来的东西，不用拿命去换。', {
        stability: 5,
        approval: { merchant: 20, soldier: -10 },
        nationRelation: { all: 10 },
        resourceDemandMod: { spice: 0.05 },
      }),
      stance('smuggle_seedlings', '偷几株树苗回家种', '树种到了自家，岛就不值钱了。', {
        resourcePercent: { silver: -0.012, science: 0.03 },
        approval: { landowner: 10, peasant: 10, merchant: 5 },
      }),
    ],
  },
  {
    id: 'encyclopedie',
    name: '百科全书计划',
    icon: 'BookOpen',
    description: '他们要把人类知道的一切按字母写下来。写到“国王”时，编者停了笔，问您想要长一点还是短一点。',
    triggerConditions: { minEpoch: 5, maxEpoch: 6 },
    options: [
      stance('sponsor_encyclopedia', '资助到最后一个字母', '要写就写全，一个字母也别漏。', {
        resourcePercent: { silver: -0.05, science: 0.25, culture: 0.1 },
        stability: -10,
        approval: { scribe: 35, cleric: -25, artisan: 10 },
        resourceDemandMod: { papyrus: 0.15, science: 0.05 },
      }),
      stance('censor_entries', '删七十二条再出版', '能说的先说，不能说的等等。', {
        resourcePercent: { science: 0.1, culture: 0.05 },
        approval: { official: 10, cleric: 10 },
      }),
      stance('forbid_encyclopedia', '“有些事不必写下”', '人人都懂一点，就没人肯听话。', {
        stability: 8,
        approval: { scribe: -35, cleric: 25, artisan: -10, landowner: 10 },
        stratumDemandMod: { scribe: -0.2 },
      }),
    ],
  },
  {
    id: 'salon_culture',
    name: '沙龙文化',
    icon: 'Sofa',
    description: '每个星期四，一位夫人的客厅里，大臣、诗人和裁缝坐在一样高的椅子上。夫人只有一条规矩：不许说无聊的话。',
    triggerConditions: { minEpoch: 5, maxEpoch: 6 },
    options: [
      stance('attend_salon', '匿名前往', '换件旧外套，去听几句真话。', {
        resourcePercent: { culture: 0.1 },
        stability: 5,
        approval: { scribe: 20, merchant: 10, artisan: 10 },
        resourceDemandMod: { culture: 0.05 },
      }),
      stance('royal_salon', '在宫里也办一个', '要聊，最好当着我的面聊。', {
        resourcePercent: { silver: -0.03, culture: 0.05 },
        approval: { landowner: 15, artisan: 5 },
      }),
      stance('close_salons', '星期四宵禁', '大臣和裁缝平起平坐，不成体统。', {
        resourcePercent: { culture: -0.05 },
        stability: -5,
        approval: { scribe: -25, artisan: -10, cleric: 10 },
      }),
    ],
  },
  {
    id: 'social_contract',
    name: '社会契约论',
    icon: 'Scroll',
    description: '一本薄薄的书说：人生而自由，却无往不在枷锁之中。铁匠读了，觉得枷锁的生意要黄。',
    triggerConditions: { minEpoch: 5, maxEpoch: 6 },
    options: [
      stance('read_aloud', '在议会里朗读', '与其让人偷着读，不如念出来。', {
        resourcePercent: { culture: 0.15 },
        stability: -15,
        approval: { scribe: 30, peasant: 25, landowner: -35, cleric: -15 },
        resourceDemandMod: { papyrus: 0.05 },
      }),
      stance('invite_author', '请作者来谈谈', '写得出这种话的人，值得见一见。', {
        resourcePercent: { culture: 0.08 },
        approval: { scribe: 15, landowner: -10, cleric: -10 },
      }),
      stance('burn_book', '当众焚毁', '今天谈枷锁，明天就要砸枷锁。', {
        resourcePercent: { culture: -0.05 },
        stability: 5,
        approval: { cleric: 20, landowner: 15, scribe: -30, peasant: -10 },
        stratumDemandMod: { scribe: -0.1 },
      }),
    ],
  },
  {
    id: 'scientific_academy',
    name: '皇家科学院',
    icon: 'Atom',
    description: '院士们请求一笔经费，用来称一称地球。财政大臣翻了半天账本，抬起头问：“称它做什么？它又不卖。”',
    triggerConditions: { minEpoch: 5, maxEpoch: 6 },
    options: [
      stance('fund_academy', '批准，称吧', '今天没用的学问，明天最值钱。', {
        resourcePercent: { silver: -0.08, science: 0.3 },
        approval: { scribe: 35, cleric: -15 },
        resourceDemandMod: { silver: 0.1, science: 0.05 },
      }),
      stance('useful_science', '先称炮弹', '炮弹落在哪里，比地球多重要紧。', {
        resourcePercent: { silver: -0.03, science: 0.1 },
        approval: { soldier: 20, artisan: 10, merchant: 5 },
        resourceDemandMod: { iron: 0.05 },
      }),
      stance('honorary_titles', '给头衔，不给钱', '名片上多一行字，他们也高兴。', {
        resourcePercent: { science: 0.05 },
        approval: { scribe: 5, official: 5 },
      }),
    ],
  },
  {
    id: 'vaccination_debate',
    name: '疫苗争议',
    icon: 'Syringe',
    description: '乡村医生说，挤奶的姑娘不长麻子，所以他想给孩子们种一点牛的病。报纸画了一个长出牛角的男孩。',
    triggerConditions: { minEpoch: 5, maxEpoch: 6 },
    options: [
      stance('mandatory_vaccine', '人人都种，从您开始', '您先伸胳膊，看谁还敢躲。', {
        resourcePercent: { silver: -0.04, science: 0.1 },
        populationPercent: 0.1,
        stability: -10,
        approval: { scribe: 20, peasant: -15, cleric: -20 },
      }),
      stance('voluntary_vaccine', '自愿，种了送牛奶', '不逼人，只拿好处去劝。', {
        resourcePercent: { silver: -0.02, science: 0.05 },
        populationPercent: 0.05,
        approval: { peasant: 10, landowner: 5 },
      }),
      stance('ban_vaccine', '人是人，牛是牛', '把牛的病放进孩子身上，谁敢？', {
        populationPercent: -0.05,
        approval: { cleric: 20, peasant: 5, scribe: -30 },
      }),
    ],
  },
  {
    id: 'factory_conditions',
    name: '工厂劳动条件',
    icon: 'Factory',
    description: '巡视员的报告有四百页，第一页写着：机器下面有孩子。大臣们传阅时，谁也没有翻到第二页。',
    triggerConditions: { minEpoch: 6 },
    options: [
      stance('factory_act', '禁用童工，限制工时', '布可以贵一点，手指长不回来。', {
        resourcePercent: { silver: -0.05 },
        populationPercent: 0.035,
        stability: 10,
        approval: { worker: 40, capitalist: -30, peasant: 10, cleric: 10 },
        resourceDemandMod: { cloth: 0.1 },
      }),
      stance('inspections', '先派更多的巡视员', '先看个清楚，再谈改不改。', {
        resourcePercent: { silver: -0.02 },
        approval: { worker: 20, official: 10, merchant: -10, scribe: 10 },
        resourceDemandMod: { papyrus: 0.1 },
      }),
      stance('free_contract', '这是自由的契约', '没有人逼他们签字，除了饿。', {
        resourcePercent: { silver: 0.05 },
        stability: -15,
        approval: { worker: -40, merchant: 25, landowner: 10 },
        resourceDemandMod: { food: -0.1 },
      }),
    ],
  },
  {
    id: 'railway_mania',
    name: '铁路狂热',
    icon: 'Train',
    description: '议会一天之内批准了二百七十二条铁路，其中三条经过同一个人的花园。他买了三家公司的股票。',
    triggerConditions: { minEpoch: 6 },
    options: [
      stance(
        'laissez_faire',
        '让他们修',
        '修错几条，也比没有强。',
        {
          approval: { merchant: 30, worker: 20, landowner: -10 },
          resourceDemandMod: { steel: 0.35, coal: 0.2, silver: 0.15 },
        },
        chance(0.4, '一半的铁路通向没有人的地方', { resourcePercent: { silver: -0.2 }, stability: -20 }),
      ),
      stance('state_railways', '收归国有，统一轨距', '铁轨一样宽，车才开得到隔壁。', {
        resourcePercent: { silver: -0.2, science: 0.05 },
        stability: 5,
        approval: { official: 25, worker: 10, merchant: -20, landowner: -10 },
        resourceDemandMod: { steel: 0.2, coal: 0.1 },
        buildingProductionMod: { industry: 0.15 },
      }),
      stance('limit_lines', '只批准十条', '先看看有没有人坐。', {
        stability: 8,
        approval: { landowner: 15, merchant: -10, worker: -5 },
        resourceDemandMod: { steel: 0.1, coal: 0.05 },
      }),
    ],
  },
  {
    id: 'labor_union_formation',
    name: '工会运动',
    icon: 'Users',
    description: '十二个人在酒馆的后屋发誓：一个人受欺负，就是十二个人受欺负。酒馆老板是第十三个。',
    triggerConditions: { minEpoch: 6 },
    options: [
      stance('recognize_unions', '承认他们', '肯坐下来谈的人，不会去砸厂。', {
        stability: 10,
        approval: { worker: 50, merchant: -25, landowner: -10 },
        stratumDemandMod: { worker: 0.1 },
      }),
      stance('company_unions', '主席由厂长任命', '会可以开，调子由厂里定。', {
        stability: 3,
        approval: { worker: -10, merchant: 15 },
      }),
      stance('ban_combinations', '禁止结社', '今天十二个人，明天就是一万二。', {
        stability: -30,
        approval: { worker: -45, merchant: 25, landowner: 10 },
        stratumDemandMod: { worker: -0.15 },
      }),
    ],
  },
  {
    id: 'urban_poverty',
    name: '城市贫民窟',
    icon: 'Building',
    description: '一张床，三班人轮流睡，床从来没有凉过。医生在墙上画了一张图：死人的点，围着一口井。',
    triggerConditions: { minEpoch: 6 },
    options: [
      stance('sewers', '拆掉水泵，修下水道', '毒在井里，再贵也得换掉。', {
        resourcePercent: { silver: -0.05, science: 0.05 },
        populationPercent: 0.05,
        stability: 10,
        approval: { worker: 30, merchant: -20, scribe: 10, landowner: -10 },
        resourceDemandMod: { brick: 0.2, steel: 0.05, silver: 0.1 },
      }),
      stance('charity', '鼓励慈善', '富人出汤，穷人听几句训话。', {
        approval: { cleric: 25, worker: 5, landowner: 10 },
        resourceDemandMod: { food: 0.1, silver: 0.05 },
      }),
      stance('workhouses', '让他们去济贫院', '想吃饭，就得进去干活。', {
        resourcePercent: { silver: 0.03 },
        populationPercent: -0.035,
        stability: -15,
        approval: { worker: -35, merchant: 15, landowner: 10 },
        resourceDemandMod: { food: -0.1 },
      }),
    ],
  },
  {
    id: 'communist_manifesto',
    name: '共产主义宣言',
    icon: 'Newspaper',
    description: '一本二十三页的小册子，开头是一个幽灵，结尾是一声号召。印刷工人一边排字，一边放慢了速度。',
    triggerConditions: { minEpoch: 6 },
    options: [
      stance('social_reforms', '给养老金和星期天', '日子过得下去，谁还要造反？', {
        resourcePercent: { silver: -0.05 },
        stability: 15,
        approval: { worker: 35, merchant: -25, landowner: -20, peasant: 10 },
        resourceDemandMod: { silver: 0.2 },
        buildingProductionMod: { all: -0.1 },
      }),
      stance('ban_manifesto', '查禁，驱逐作者', '书烧得掉，人也赶得走。', {
        stability: -10,
        approval: { worker: -30, merchant: 20, landowner: 20, scribe: -15, cleric: 10 },
      }),
      stance('debate_publicly', '请经济学家公开反驳', '道理要用道理打，别用警棍。', {
        resourcePercent: { science: 0.05 },
        stability: -5,
        approval: { scribe: 20, worker: 5, landowner: -5, merchant: 5 },
        resourceDemandMod: { papyrus: 0.1 },
      }),
    ],
  },
];
