import type { GameEvent } from '../../records';
import { chance, stance } from '../choices';

/** From the first fire to the first union: what every people has to decide once. */
export const WORLD_HISTORY: readonly GameEvent[] = [
  {
    id: 'fire_discovery',
    name: '火的秘密',
    icon: 'Flame',
    description: '雷劈中了一棵枯树，树在雨里烧了一夜。有人想把它带回家，有人说那是天的舌头，碰不得。',
    triggerConditions: { maxEpoch: 0 },
    options: [
      stance('tend_fire', '派人日夜看守火种', '从此夜里也能看见彼此的脸。', {
        resourcePercent: { food: 0.03, wood: -0.02 },
        stability: 8,
        approval: { peasant: 15 },
      }),
      stance('sacred_fire', '把火供在洞中央', '谁也不许用它烤肉。', {
        resourcePercent: { culture: 0.03 },
        approval: { cleric: 20, peasant: -5 },
        stratumDemandMod: { cleric: -0.05 },
      }),
      stance('fear_fire', '让雨浇灭它', '夜还是夜。', { stability: -5, approval: { peasant: -10, cleric: 5 } }),
    ],
  },
  {
    id: 'cave_dispute',
    name: '洞穴争端',
    icon: 'Users',
    description: '最好的洞朝南，干燥，有两个出口。两家人同时在洞口画了自己的手印，一家用红土，一家用炭。',
    triggerConditions: { minPopulation: 40, maxEpoch: 0 },
    options: [
      stance('share_cave', '一家一个出口', '中间挂一张兽皮。', { stability: 8, approval: { peasant: 10 } }),
      stance('strongest_wins', '摔一跤，赢的住', '输的一家后来发现了更大的洞。', {
        stability: -8,
        approval: { soldier: 15, peasant: -10 },
      }),
      stance('store_cave', '谁也不住，拿来存粮', '粮食住得很舒服。', {
        resourcePercent: { food: 0.05 },
        approval: { peasant: -5 },
        resourceDemandMod: { food: 0.03 },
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
      stance('teach_all', '让他教会每一个人', '没有人再笑他的手。', {
        resourcePercent: { science: 0.05, food: -0.01 },
        approval: { peasant: 15, artisan: 10 },
        buildingProductionMod: { stone_tool_workshop: 0.2 },
      }),
      stance('keep_craft', '只传给他的儿子', '儿子手更笨。', {
        resourcePercent: { science: 0.02 },
        approval: { artisan: 15, peasant: -5 },
        buildingProductionMod: { stone_tool_workshop: 0.05 },
      }),
      stance('old_ways', '祖先不用木柄', '祖先也没有这么多树要砍。', {
        stability: 5,
        approval: { cleric: 10, peasant: -5 },
      }),
    ],
  },
  {
    id: 'shaman_ritual',
    name: '萨满仪式',
    icon: 'Moon',
    description: '萨满要求整整一夜的鼓、三只羊，和绝对的安静。鼓手们为此讨论了很久。',
    triggerConditions: { maxEpoch: 1 },
    options: [
      stance(
        'grand_ritual',
        '都给他',
        '鼓声传到了三座山外。',
        { resourcePercent: { food: -0.04, culture: 0.03 }, stability: 5, approval: { cleric: 20 } },
        chance(0.4, '病人们都站了起来', { stability: 10, approval: { peasant: 15 } }),
      ),
      stance('modest_ritual', '一只羊，半夜', '神应该也能理解。', {
        resourcePercent: { food: -0.01 },
        stability: 3,
        approval: { cleric: 5 },
      }),
      stance('ban_ritual', '明天还要干活', '萨满对着您的帐篷唱了一夜。', {
        stability: -8,
        approval: { cleric: -25, peasant: 5 },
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
        '先养大的，是它们的牙。',
        { resourcePercent: { food: -0.03 }, approval: { peasant: 10 } },
        chance(0.4, '长大的幼崽学会了看守营地', { resourcePercent: { food: 0.05 }, stability: 8 }),
      ),
      stance('eat_cubs', '冬天快到了', '孩子三天没有说话。', {
        resourcePercent: { food: 0.03 },
        stability: -3,
        approval: { peasant: -8 },
      }),
      stance('release_cubs', '放回林子里', '有一只频频回头。', { stability: 3, approval: { cleric: 5, peasant: 5 } }),
    ],
  },
  {
    id: 'tribal_marriage',
    name: '部落联姻',
    icon: 'Heart',
    description: '河对岸的部落想娶走酋长的女儿，带来二十张皮子。女儿说，她想看看那个人会不会游泳。',
    triggerConditions: { minPopulation: 25, maxEpoch: 1 },
    options: [
      stance('accept_marriage', '让他游过来', '他游过来了，很狼狈。', {
        resourcePercent: { food: 0.03 },
        population: 2,
        stability: 5,
        approval: { peasant: 10 },
      }),
      stance(
        'demand_more',
        '要四十张皮子',
        '对岸沉默了一会儿。',
        { approval: { landowner: 5, peasant: -3 } },
        chance(0.4, '他们送来了四十张，还有一条船', { resourcePercent: { food: 0.07 }, stability: 5 }),
        chance(0.3, '他们收回皮子，拿起了矛', { stability: -10 }),
      ),
      stance('refuse_marriage', '女儿不换皮子', '她自己学会了游泳。', { stability: -3, approval: { peasant: 5 } }),
    ],
  },
  {
    id: 'sacred_cave_paintings',
    name: '神圣壁画',
    icon: 'Sparkles',
    description: '洞的深处，有人用指头画满了牛。火把一晃，牛就跑了起来。画的人已经不在了，手印还在。',
    triggerConditions: { maxEpoch: 0 },
    options: [
      stance('sacred_site', '封作圣地，只许祭祀时进入', '牛在黑暗里继续跑。', {
        resourcePercent: { culture: 0.05 },
        stability: 8,
        approval: { cleric: 15, peasant: 5 },
      }),
      stance('paint_more', '让每个人都留下一只手印', '最小的那只离地一尺。', {
        resourcePercent: { culture: 0.03 },
        approval: { peasant: 15 },
      }),
      stance('live_there', '洞很干燥，住进去', '炊烟把牛熏成了黑牛。', {
        resourcePercent: { food: 0.02 },
        approval: { peasant: 5, cleric: -20 },
      }),
    ],
  },
  {
    id: 'star_reader',
    name: '观星者',
    icon: 'Sparkles',
    description: '有个人白天睡觉，夜里数星星。他说，等那三颗排成一线，河就要涨了。',
    triggerConditions: { maxEpoch: 1 },
    options: [
      stance('feed_star_reader', '养着他，让他数', '三颗星排成一线，河涨了。', {
        resourcePercent: { food: -0.01, science: 0.05 },
        approval: { scribe: 10, peasant: 5 },
        buildingProductionMod: { farm: 0.05 },
      }),
      stance('make_him_priest', '封他做祭司', '他开始收礼，数得少了。', {
        resourcePercent: { culture: 0.04 },
        approval: { cleric: 10, scribe: -5 },
      }),
      stance('make_him_work', '白天也得干活', '他在田里睡着了。', {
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
      stance('build_high', '把粮食搬到高处', '搬的人抱怨了一路。', {
        resourcePercent: { food: -0.01 },
        stability: 8,
        approval: { peasant: 5 },
        buildingProductionMod: { farm: -0.05 },
      }),
      stance('tell_story', '每年讲一遍，谁也不许忘', '每年水都高一点。', {
        resourcePercent: { culture: 0.04 },
        approval: { cleric: 10, peasant: 5 },
      }),
      stance('laugh', '“那是一座很高的山”', '老女人只是看着天。', { stability: -3, approval: { cleric: -10 } }),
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
        '鹿被踩进了泥里。',
        { stability: -5, approval: { soldier: 20, peasant: -10 } },
        chance(0.5, '白泥人丢下武器跑了', { resourcePercent: { food: 0.05 }, approval: { soldier: 15 } }),
        chance(0.3, '他们的人藏在草丛里', { populationPercent: -0.03, stability: -10 }),
      ),
      stance('share_deer', '一人一半，从中间切开', '为了头归谁，又谈了一会儿。', {
        resourcePercent: { food: 0.02 },
        stability: 5,
        approval: { peasant: 10, soldier: -5 },
      }),
      stance('walk_away', '慢慢后退，不要跑', '鹿留给了他们。', {
        resourcePercent: { food: -0.01 },
        approval: { soldier: -15, peasant: 5 },
      }),
    ],
  },
  {
    id: 'first_pottery',
    name: '第一件陶器',
    icon: 'Package',
    description: '湿泥巴在火边待了一夜，硬得能装水。它长得很丑，所有人都想要一个。',
    triggerConditions: { maxEpoch: 0 },
    options: [
      stance('make_many', '多做，家家一个', '丑得各有千秋。', {
        resourcePercent: { food: 0.03, wood: -0.02 },
        approval: { peasant: 10, artisan: 15 },
        buildingProductionMod: { stone_tool_workshop: 0.05 },
      }),
      stance('trade_pots', '拿去和别的部落换东西', '他们也觉得丑，也都想要。', {
        resourcePercent: { food: 0.05 },
        approval: { artisan: 10, merchant: 5 },
      }),
      stance('ritual_vessels', '只用来盛祭酒', '神不在乎好不好看。', {
        resourcePercent: { culture: 0.05 },
        approval: { cleric: 15, peasant: -5 },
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
        '祭司闭着眼睛带路。',
        { approval: { cleric: 15 } },
        chance(0.5, '真的有鹿', { resourcePercent: { food: 0.07 }, stability: 5 }),
      ),
      stance('ask_hunters', '问问猎人', '猎人说，先把骨头上的肉吃了。', {
        resourcePercent: { food: 0.02 },
        approval: { soldier: 10, cleric: -10 },
      }),
      stance('burn_again', '再烧一块', '这回裂成了一个圆。', {
        resourcePercent: { food: -0.01 },
        stability: 3,
        approval: { cleric: 5, peasant: -3 },
      }),
    ],
  },
  {
    id: 'bronze_secret',
    name: '青铜秘方',
    icon: 'FlaskConical',
    description: '老铸匠只剩一口气。他说，铜里要加一样东西，但他只告诉一个人。屋里站着四个人。',
    triggerConditions: { minEpoch: 1, maxEpoch: 2 },
    options: [
      stance('tell_ruler', '“告诉我”', '您成了全国最忙的铸匠。', {
        resourcePercent: { science: 0.05, silver: 0.02 },
        approval: { artisan: -10, official: 10 },
      }),
      stance('tell_apprentice', '“告诉他的徒弟”', '徒弟哭着记了下来。', {
        resourcePercent: { science: 0.04 },
        approval: { artisan: 25 },
        buildingProductionMod: { industry: 0.05 },
      }),
      stance('tell_general', '“告诉将军”', '剑先有了，犁以后再说。', {
        resourcePercent: { copper: -0.05 },
        approval: { soldier: 20, peasant: -10 },
      }),
      stance('write_it_down', '“大声说，让书吏刻下来”', '邻国的剑，第二年也硬了。', {
        resourcePercent: { science: 0.1 },
        approval: { scribe: 20, artisan: 5, soldier: -10 },
      }),
    ],
  },
  {
    id: 'writing_invention',
    name: '文字的诞生',
    icon: 'Scroll',
    description: '管仓库的人记不清借出去几只羊，于是在泥板上按了几个印子。借羊的人说，印子不会说话。它刚刚说了。',
    triggerConditions: { minEpoch: 1, maxEpoch: 2 },
    options: [
      stance('schools_of_clay', '办一间学堂，教人按印子', '第一篇作文是欠条。', {
        resourcePercent: { silver: -0.03, science: 0.1, culture: 0.05 },
        approval: { scribe: 30, merchant: 10 },
        resourceDemandMod: { papyrus: 0.05 },
      }),
      stance('temple_secret', '只许祭司学', '神的话从此有了存货清单。', {
        resourcePercent: { culture: 0.05 },
        stability: 5,
        approval: { cleric: 25, scribe: -15, merchant: -10 },
      }),
      stance('memory_enough', '记性好的人用不着', '谁也记不清借了几只羊。', {
        stability: -5,
        approval: { merchant: -15, peasant: 5, scribe: -20 },
      }),
    ],
  },
  {
    id: 'irrigation_project',
    name: '灌溉工程',
    icon: 'Waves',
    description: '河里的水往低处流，田在高处。一个驼背的老头画了一条线，说：只要挖三年。',
    triggerConditions: { minEpoch: 1, maxEpoch: 3 },
    options: [
      stance('dig_it_all', '挖三年', '第三年，驼背老头站在渠边，直起了腰。', {
        resourcePercent: { silver: -0.05, food: -0.03 },
        stability: -5,
        approval: { peasant: 10, official: 10 },
        buildingProductionMod: { farm: 0.15 },
      }),
      stance('dig_half', '先挖一半', '水走到一半，也停了。', {
        resourcePercent: { silver: -0.02 },
        approval: { peasant: 5 },
        buildingProductionMod: { farm: 0.05 },
      }),
      stance('corvee_labour', '征役来挖', '渠边多了许多小坟。', {
        populationPercent: -0.03,
        stability: -15,
        approval: { peasant: -25, official: 5 },
        buildingProductionMod: { farm: 0.15 },
      }),
      stance('pray_for_rain', '下雨更省事', '老头把线擦掉了。', {
        resourcePercent: { culture: 0.03 },
        approval: { cleric: 15, peasant: -10 },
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
      stance('hunt_them', '追进山里', '山里也有石头。', {
        resourcePercent: { silver: -0.03 },
        populationPercent: -0.03,
        stability: 5,
        approval: { soldier: 15, landowner: 15, peasant: -10 },
      }),
      stance('offer_freedom', '回来的，给自由和工钱', '石锤又响了，节奏不一样。', {
        resourcePercent: { silver: -0.04, stone: 0.05 },
        stability: 10,
        approval: { peasant: 20, landowner: -25 },
      }),
      stance('forget_them', '就当没有过', '采石场长出了草。', {
        resourcePercent: { stone: -0.1 },
        stability: -5,
        approval: { landowner: -15, cleric: 5 },
      }),
    ],
  },
  {
    id: 'city_state_alliance',
    name: '城邦联盟',
    icon: 'Handshake',
    description: '七座城的使者为一张圆桌吵了三天：圆桌没有首位，那谁先坐下？',
    triggerConditions: { minEpoch: 1, maxEpoch: 3 },
    options: [
      stance('lead_alliance', '您先坐下', '六双眼睛看着您。', {
        resourcePercent: { silver: -0.04 },
        stability: 5,
        approval: { soldier: 15, merchant: 10 },
        nationRelation: { all: 10 },
      }),
      stance('equal_members', '一起坐下', '椅子响成一片。', {
        resourcePercent: { silver: -0.02 },
        approval: { merchant: 15, official: 5 },
        nationRelation: { all: 15 },
      }),
      stance('stay_out', '不坐，站着听', '站着的人，走得也快。', {
        stability: 5,
        approval: { peasant: 5, merchant: -10 },
        nationRelation: { all: -10 },
      }),
    ],
  },
  {
    id: 'philosophy_school',
    name: '哲学学派之争',
    icon: 'BookOpen',
    description: '一派说万事有定数，一派说万事靠自己，一派说万事皆空，还有一派请大家先吃午饭。四派都来请您题匾。',
    triggerConditions: { minEpoch: 2, maxEpoch: 4 },
    options: [
      stance('school_of_order', '题给讲秩序的', '他们把匾挂得笔直。', {
        resourcePercent: { culture: 0.04 },
        stability: 12,
        approval: { official: 20, scribe: 5, merchant: -10 },
      }),
      stance('school_of_reason', '题给讲道理的', '他们指出匾上有一处逻辑错误。', {
        resourcePercent: { science: 0.1 },
        stability: -5,
        approval: { scribe: 25, cleric: -20 },
      }),
      stance('school_of_emptiness', '题给讲虚空的', '送来一块空匾，他们很满意。', {
        resourcePercent: { culture: 0.08 },
        approval: { cleric: 20, official: -15, peasant: 10 },
      }),
      stance('school_of_lunch', '和最后一派吃午饭', '菜不错。', {
        resourcePercent: { food: -0.02 },
        stability: 5,
        approval: { peasant: 15, scribe: -5 },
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
      stance('host_games', '由我们主办', '冠军得到一圈树叶，哭得像得了一座城。', {
        resourcePercent: { silver: -0.05, culture: 0.08 },
        stability: 10,
        approval: { soldier: 15, peasant: 20, merchant: 10 },
        nationRelation: { all: 15 },
      }),
      stance('send_athletes', '派人参加就好', '我们的人跑错了方向，但跑得最快。', {
        resourcePercent: { silver: -0.012, culture: 0.03 },
        approval: { soldier: 10, peasant: 5 },
        nationRelation: { all: 5 },
      }),
      stance('train_army_instead', '跑步？跑去边境', '热完身的将军们很失望。', {
        approval: { soldier: 5, peasant: -10, scribe: -5 },
        nationRelation: { all: -5 },
      }),
    ],
  },
  {
    id: 'democratic_reform',
    name: '民主改革呼声',
    icon: 'Gavel',
    description: '广场上，人们把名字写在碎陶片上，投进罐子里。罐子满了，上面写得最多的，是现任税务官的名字。',
    triggerConditions: { minEpoch: 2, maxEpoch: 4 },
    options: [
      stance('citizens_assembly', '设公民大会', '第一项决议：换一个更大的罐子。', {
        resourcePercent: { culture: 0.08 },
        stability: -10,
        approval: { peasant: 30, artisan: 20, landowner: -30, official: -15 },
      }),
      stance('council_of_wealthy', '有产者才有票', '陶片涨价了。', {
        resourcePercent: { silver: 0.03 },
        stability: 5,
        approval: { merchant: 20, landowner: 15, peasant: -20 },
      }),
      stance('smash_jar', '砸碎罐子', '现在到处都是陶片。', {
        stability: -15,
        approval: { peasant: -25, official: 15, landowner: 10 },
      }),
    ],
  },
  {
    id: 'theatrical_competition',
    name: '戏剧竞赛',
    icon: 'Sparkles',
    description: '三位诗人各写了一部悲剧，评委们哭湿了三条披肩。第四位写了喜剧，主角是一只青蛙，长得有点像您。',
    triggerConditions: { minEpoch: 2, maxEpoch: 4 },
    options: [
      stance('award_comedy', '奖给青蛙', '“他笑得比谁都大声。”', {
        resourcePercent: { silver: -0.012, culture: 0.1 },
        stability: 5,
        approval: { peasant: 25, scribe: 15, official: -10 },
      }),
      stance('award_tragedy', '奖给悲剧', '青蛙在后台呱了一声。', {
        resourcePercent: { silver: -0.012, culture: 0.06 },
        approval: { scribe: 15, cleric: 10 },
      }),
      stance('ban_satire', '青蛙不得上台', '此后每只池塘都很安静，安静得好笑。', {
        resourcePercent: { culture: -0.03 },
        stability: -5,
        approval: { scribe: -25, peasant: -10, official: 10 },
      }),
    ],
  },
  {
    id: 'gladiator_question',
    name: '角斗士制度',
    icon: 'Swords',
    description: '沙地上的血用新沙子盖住，每天要用四车沙。一位哲人请求废止；一位承包商请求把运沙的生意包给他。',
    triggerConditions: { minEpoch: 2, maxEpoch: 4 },
    options: [
      stance('expand_games', '再修一座更大的', '承包商买了新车。', {
        resourcePercent: { silver: -0.04 },
        stability: 15,
        approval: { peasant: 20, soldier: 5, cleric: -25, scribe: -20 },
      }),
      stance('regulate_games', '只许点到为止', '沙子省下了三车。', {
        stability: 5,
        approval: { peasant: 5, cleric: 10, scribe: 5 },
      }),
      stance('abolish_games', '关门，散场', '看客们开始看戏，抱怨没有人真死。', {
        resourcePercent: { culture: 0.05 },
        stability: -10,
        approval: { peasant: -20, cleric: 25, scribe: 20 },
      }),
    ],
  },
  {
    id: 'crusade_call',
    name: '十字军召唤',
    icon: 'Cross',
    image: null,
    description: '大主教在露天弥撒上高呼“这是神的旨意”，台下的人撕下布条，缝成十字。',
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
      stance('quarantine_city', '封城四十天', '四十天，后来成了一个词。', {
        resourcePercent: { silver: -0.05, food: -0.05 },
        populationPercent: -0.02,
        stability: -10,
        approval: { merchant: -25, peasant: 5, official: 10 },
        buildingProductionMod: { market: -0.5 },
      }),
      stance('flee_to_country', '宫廷迁往乡间', '十位贵人，讲了一百个故事。', {
        populationPercent: -0.025,
        stability: -20,
        approval: { landowner: 10, peasant: -30, cleric: -15 },
      }),
      stance('processions', '举行赎罪游行', '队伍一天比一天短。', {
        resourcePercent: { culture: 0.03 },
        populationPercent: -0.025,
        stability: 5,
        approval: { cleric: 25, scribe: -15, peasant: 5 },
      }),
      stance('burn_goods', '焚烧一切来历不明的货物', '火光里，老鼠先跑了。', {
        resourcePercent: { silver: -0.08, food: -0.05 },
        populationPercent: -0.012,
        approval: { merchant: -30, peasant: 10 },
        buildingProductionMod: { market: -0.2 },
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
        '先让他们回家收麦子。',
        { stability: 15, approval: { peasant: 25, landowner: -25 } },
        chance(0.5, '麦子收完，他们发现诺言还在田里', { stability: -20, approval: { peasant: -30 } }),
      ),
      stance('ride_them_down', '骑士出城', '麦子没有人收。', {
        populationPercent: -0.025,
        stability: -10,
        approval: { peasant: -40, landowner: 30, soldier: 10 },
        resourceDemandMod: { food: 0.1 },
      }),
      stance('end_serfdom', '废除农奴制', '“人人都是绅士”——至少在星期天。', {
        resourcePercent: { silver: -0.05 },
        stability: 5,
        approval: { peasant: 40, landowner: -40, cleric: -10 },
        buildingProductionMod: { farm: 0.1 },
      }),
    ],
  },
  {
    id: 'cathedral_construction',
    name: '大教堂工程',
    icon: 'Church',
    description: '主教摊开图纸：塔尖要高过云，工期八十年。他今年七十九岁。',
    triggerConditions: { minEpoch: 3, maxEpoch: 5 },
    options: [
      stance('fund_cathedral', '开工', '石匠的孙子会看见它。', {
        resourcePercent: { silver: -0.05, stone: -0.1, culture: 0.1 },
        stability: 10,
        approval: { cleric: 35, artisan: 20, peasant: -5 },
        resourceDemandMod: { stone: 0.2 },
      }),
      stance('modest_church', '矮一点，先有屋顶', '主教等到了屋顶。', {
        resourcePercent: { silver: -0.02, culture: 0.04 },
        approval: { cleric: 15, peasant: 5 },
      }),
      stance('build_bridge', '修一座桥吧', '神也许也要过河。', {
        resourcePercent: { silver: -0.03 },
        approval: { cleric: -20, merchant: 25, peasant: 15 },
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
      stance('grant_privilege', '准了', '本地的头，戴本地的帽。', {
        resourcePercent: { silver: 0.03 },
        approval: { artisan: 25, merchant: -20, peasant: -5 },
        resourceDemandMod: { cloth: 0.05 },
      }),
      stance('open_market', '谁好看谁卖', '第十二条是真的。', {
        approval: { merchant: 20, artisan: -20, peasant: 10 },
        buildingProductionMod: { market: 0.1 },
      }),
      stance('quality_seal', '合格的都盖章', '帽子里多了一枚小小的王冠。', {
        resourcePercent: { silver: -0.012 },
        stability: 5,
        approval: { artisan: 10, merchant: 5, official: 5 },
      }),
    ],
  },
  {
    id: 'witch_trials',
    name: '女巫审判',
    icon: 'Flame',
    description: '七个女孩同时学会了狗叫。医生找不到病，牧师找到了：村尾那个寡妇，有一块很好的地。',
    triggerConditions: { minEpoch: 4, maxEpoch: 5 },
    options: [
      stance('stop_trials', '没有证据，就没有女巫', '女孩们渐渐叫累了。', {
        resourcePercent: { science: 0.05 },
        stability: -5,
        approval: { scribe: 20, cleric: -25, peasant: -5 },
      }),
      stance('allow_trials', '交给教会处理', '那块地后来归了原告。', {
        stability: 5,
        approval: { cleric: 20, scribe: -25, peasant: 5 },
      }),
      stance('send_physician', '派御医去，先查黑麦', '麦子发了霉，霉会做梦。', {
        resourcePercent: { silver: -0.02, science: 0.08 },
        approval: { scribe: 15, cleric: -10, peasant: 10 },
      }),
    ],
  },
  {
    id: 'new_world_discovery',
    name: '新大陆发现',
    icon: 'Compass',
    description: '海图的左边原来不是海怪，是一整块大陆。画海怪的制图师请求赔偿名誉。',
    triggerConditions: { minEpoch: 4, maxEpoch: 6 },
    options: [
      stance('colonize', '派船，派人，派犁', '那里的人问：你们家没有地吗？', {
        resourcePercent: { silver: -0.05 },
        populationPercent: -0.012,
        approval: { merchant: 25, soldier: 15, cleric: 10 },
        resourceDemandMod: { tools: 0.15, food: 0.1 },
      }),
      stance('trade_only', '只做生意', '一把刀换一船羽毛，双方都觉得赚了。', {
        resourcePercent: { silver: 0.03 },
        approval: { merchant: 20, soldier: -10 },
        resourceDemandMod: { spice: 0.1 },
      }),
      stance('missionaries', '先派传教士', '他们学会了十种语言的“不”。', {
        resourcePercent: { silver: -0.02, culture: 0.1 },
        approval: { cleric: 30, merchant: -5 },
      }),
      stance('scholars_first', '先派学者，画清楚', '海怪搬到了地图右边。', {
        resourcePercent: { silver: -0.03, science: 0.15 },
        approval: { scribe: 25, merchant: -10 },
      }),
    ],
  },
  {
    id: 'printing_revolution',
    name: '印刷革命',
    icon: 'ScrollText',
    description: '一台改装过的榨酒机，一天印出了抄写员一年的活。抄写员们站在窗外，看得手指发凉。',
    triggerConditions: { minEpoch: 4, maxEpoch: 6 },
    options: [
      stance('free_presses', '随便印', '第一年印经书，第二年印笑话。', {
        resourcePercent: { science: 0.15, culture: 0.15 },
        stability: -10,
        approval: { scribe: 25, cleric: -25, merchant: 10 },
        resourceDemandMod: { papyrus: 0.15 },
      }),
      stance('licensed_presses', '印前盖章', '盖章的人成了全国读书最多的人。', {
        resourcePercent: { silver: 0.03, science: 0.05 },
        stability: 5,
        approval: { official: 15, scribe: 5, cleric: 5 },
      }),
      stance('protect_copyists', '保住抄写员的饭碗', '榨酒机继续榨酒。', {
        resourcePercent: { culture: -0.03 },
        approval: { cleric: 20, scribe: -20 },
      }),
    ],
  },
  {
    id: 'reformation_movement',
    name: '宗教改革',
    icon: 'Church',
    description: '“得救为什么要买票？”问这话的修士被请去解释。他带着行李去的，说自己站在这里，别无他法。',
    triggerConditions: { minEpoch: 4, maxEpoch: 6 },
    options: [
      stance('embrace_reform', '站到他那边', '修道院的地契，现在在国库里。', {
        resourcePercent: { silver: 0.1, culture: 0.05 },
        stability: -20,
        approval: { cleric: -40, peasant: 20, merchant: 20, scribe: 15 },
      }),
      stance('defend_church', '驳斥异端', '票价没有变。', {
        stability: 5,
        approval: { cleric: 30, scribe: -20, peasant: -10 },
      }),
      stance('religious_peace', '谁的地，信谁的', '有些人的床，正好在边界上。', {
        resourcePercent: { silver: -0.02 },
        stability: 10,
        approval: { cleric: -10, merchant: 15, peasant: 5 },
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
        '渔夫躲进了树里。',
        { resourcePercent: { silver: -0.05 }, approval: { soldier: 20, merchant: 10 } },
        chance(0.5, '岛归了我们，连同那位渔夫', { resourcePercent: { silver: 0.12 }, approval: { merchant: 20 } }),
      ),
      stance('swap_islands', '用另一座岛跟他们换', '换来的那座岛，后来盖满了高楼。', {
        resourcePercent: { silver: -0.02 },
        stability: 5,
        approval: { merchant: 15, soldier: -10 },
        nationRelation: { all: 10 },
      }),
      stance('smuggle_seedlings', '偷几株树苗回家种', '温室里飘出了岛的味道。', {
        resourcePercent: { silver: -0.012, science: 0.05 },
        approval: { merchant: 5, peasant: 10 },
        resourceDemandMod: { spice: 0.05 },
        nationRelation: { all: -5 },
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
      stance('sponsor_encyclopedia', '资助到最后一个字母', '“国王”写了两行，“磨坊”写了二十页。', {
        resourcePercent: { silver: -0.05, science: 0.25, culture: 0.1 },
        stability: -8,
        approval: { scribe: 35, cleric: -25, artisan: 10 },
        resourceDemandMod: { papyrus: 0.15 },
      }),
      stance('censor_entries', '可以出版，删去七十二条', '读者们专门去找那七十二条。', {
        resourcePercent: { science: 0.1 },
        approval: { scribe: -5, official: 10, cleric: 5 },
      }),
      stance('forbid_encyclopedia', '“有些事不必按字母排”', '印版藏进了面包房。', {
        stability: 5,
        approval: { scribe: -35, cleric: 25 },
      }),
    ],
  },
  {
    id: 'salon_culture',
    name: '沙龙文化',
    icon: 'Wine',
    description: '每个星期四，一位夫人的客厅里，大臣、诗人和裁缝坐在一样高的椅子上。夫人只有一条规矩：不许说无聊的话。',
    triggerConditions: { minEpoch: 5, maxEpoch: 6 },
    options: [
      stance('attend_salon', '匿名前往', '您因为说了天气，被请到了角落。', {
        resourcePercent: { culture: 0.1 },
        stability: 5,
        approval: { scribe: 20, merchant: 10, landowner: -5 },
        resourceDemandMod: { delicacies: 0.05 },
      }),
      stance('royal_salon', '在宫里也办一个', '大家都同意您的看法，很无聊。', {
        resourcePercent: { silver: -0.03, culture: 0.05 },
        approval: { landowner: 15, official: 10 },
      }),
      stance('close_salons', '星期四宵禁', '改到了星期五。', {
        stability: -5,
        approval: { scribe: -25, cleric: 10, official: 5 },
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
      stance('read_aloud', '在议会里朗读', '有人鼓掌，有人摸了摸脖子。', {
        resourcePercent: { culture: 0.15 },
        stability: -15,
        approval: { scribe: 30, peasant: 25, landowner: -35 },
      }),
      stance('invite_author', '请作者来谈谈', '他来了，和所有人都吵了一架。', {
        resourcePercent: { silver: -0.012, culture: 0.08 },
        approval: { scribe: 15, official: -10 },
      }),
      stance('burn_book', '当众焚毁', '薄书，烧得快，印得也快。', {
        stability: 5,
        approval: { cleric: 20, landowner: 15, scribe: -30, peasant: -10 },
      }),
    ],
  },
  {
    id: 'scientific_academy',
    name: '皇家科学院',
    icon: 'Atom',
    description: '院士们请求一笔经费，用来称一称地球。财政大臣问：称完之后，放回哪里？',
    triggerConditions: { minEpoch: 5, maxEpoch: 6 },
    options: [
      stance('fund_academy', '批准，称吧', '比想象的重。', {
        resourcePercent: { silver: -0.08, science: 0.3 },
        approval: { scribe: 35, cleric: -15, official: -5 },
      }),
      stance('useful_science', '先称炮弹', '落点准了许多。', {
        resourcePercent: { silver: -0.03, science: 0.1 },
        approval: { soldier: 20, scribe: -5, artisan: 10 },
      }),
      stance('honorary_titles', '给头衔，不给钱', '地球暂时没有重量。', {
        resourcePercent: { science: 0.05 },
        approval: { scribe: 5, official: 10 },
      }),
    ],
  },
  {
    id: 'vaccination_debate',
    name: '疫苗争议',
    icon: 'Heart',
    description: '乡村医生说，挤奶的姑娘不长麻子，所以他想给孩子们种一点牛的病。报纸画了一个长出牛角的男孩。',
    triggerConditions: { minEpoch: 5, maxEpoch: 6 },
    options: [
      stance('mandatory_vaccine', '人人都种，从您开始', '您没有长出牛角。', {
        resourcePercent: { silver: -0.04 },
        populationPercent: 0.1,
        stability: -8,
        approval: { scribe: 20, peasant: -15, cleric: -20 },
      }),
      stance('voluntary_vaccine', '自愿接种，送一杯牛奶', '孩子们为了牛奶来了两次。', {
        resourcePercent: { silver: -0.02 },
        populationPercent: 0.05,
        approval: { scribe: 10, peasant: 10 },
      }),
      stance('ban_vaccine', '人是人，牛是牛', '麻子继续讲究出身。', {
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
      stance('factory_act', '禁用童工，限制工时', '孩子们第一次在白天看见了太阳。', {
        resourcePercent: { silver: -0.05 },
        stability: 10,
        approval: { worker: 40, capitalist: -30, peasant: 10 },
        buildingProductionMod: { factory: -0.2 },
      }),
      stance('inspections', '先派更多的巡视员', '报告增加到八百页。', {
        resourcePercent: { silver: -0.02 },
        approval: { worker: 15, official: 10, merchant: -10 },
      }),
      stance('free_contract', '这是自由的契约', '签字的人还不会写字。', {
        resourcePercent: { silver: 0.05 },
        stability: -15,
        approval: { worker: -40, merchant: 25, landowner: 10 },
        buildingProductionMod: { factory: 0.2 },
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
        '花园里现在有一座车站。',
        { approval: { merchant: 30, worker: 15, landowner: -10 }, resourceDemandMod: { steel: 0.35, coal: 0.2 } },
        chance(0.4, '一半的铁路通向没有人的地方', { resourcePercent: { silver: -0.2 }, stability: -20 }),
      ),
      stance('state_railways', '收归国有，统一轨距', '火车终于能开进隔壁的郡。', {
        resourcePercent: { silver: -0.12 },
        stability: 5,
        approval: { official: 25, worker: 10, merchant: -20 },
        buildingProductionMod: { industry: 0.15 },
      }),
      stance('limit_lines', '只批准十条', '花园的主人很失望。', {
        resourcePercent: { silver: -0.03 },
        stability: 8,
        approval: { landowner: 15, merchant: -10 },
        resourceDemandMod: { steel: 0.1 },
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
      stance('recognize_unions', '承认他们', '后屋坐不下了，换到了前厅。', {
        stability: 10,
        approval: { worker: 50, merchant: -25, landowner: -10 },
        stratumDemandMod: { worker: 0.1 },
      }),
      stance('company_unions', '工会可以有，主席由厂长任命', '主席总是投弃权票。', {
        stability: 3,
        approval: { worker: -10, merchant: 15 },
      }),
      stance('ban_combinations', '禁止结社', '他们改名叫“互助读书会”，读得很认真。', {
        stability: -20,
        approval: { worker: -45, merchant: 25, official: 10 },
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
      stance('sewers', '拆掉水泵，修下水道', '地下的城市，比地上的干净。', {
        resourcePercent: { silver: -0.1, stone: -0.05 },
        populationPercent: 0.05,
        stability: 10,
        approval: { worker: 30, merchant: -15, scribe: 10 },
        resourceDemandMod: { brick: 0.2 },
      }),
      stance('charity', '鼓励慈善', '每碗汤都附一段训话。', {
        resourcePercent: { silver: -0.02 },
        approval: { cleric: 25, worker: 5 },
      }),
      stance('workhouses', '让他们去济贫院', '有个男孩举起碗，还要一点。', {
        resourcePercent: { silver: 0.03 },
        populationPercent: -0.035,
        stability: -15,
        approval: { worker: -35, merchant: 15 },
      }),
    ],
  },
  {
    id: 'communist_manifesto',
    name: '共产主义宣言',
    icon: 'Flag',
    description: '一本二十三页的小册子，开头是一个幽灵，结尾是一声号召。印刷工人一边排字，一边放慢了速度。',
    triggerConditions: { minEpoch: 6 },
    options: [
      stance('social_reforms', '抢先改革：养老金、病假、星期天', '幽灵在门口犹豫了一下。', {
        resourcePercent: { silver: -0.1 },
        stability: 15,
        approval: { worker: 35, merchant: -25, landowner: -20 },
      }),
      stance('ban_manifesto', '查禁，驱逐作者', '他去了图书馆，坐在七号座位。', {
        stability: -10,
        approval: { worker: -30, merchant: 20, landowner: 20, scribe: -15 },
      }),
      stance('debate_publicly', '请经济学家公开反驳', '反驳有八百页。', {
        resourcePercent: { science: 0.05 },
        stability: -5,
        approval: { scribe: 20, worker: 5, official: -5 },
      }),
    ],
  },
];
