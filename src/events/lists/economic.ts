import type { GameEvent } from '../records';
import { chance, choice } from './choices';

/** Harvests, crazes and crises: what they change in demand and production fades within weeks. */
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
    id: 'silk_road_revival',
    name: '丝路复兴',
    icon: 'Map',
    description: '沉寂了三十年的驼铃又响了。领头的骆驼认得路，领队的人却要重新学。',
    triggerConditions: { minPopulation: 120, minEpoch: 2, maxEpoch: 4 },
    options: [
      choice('build_caravanserai', '沿途修建驿站', {
        resourcePercent: { silver: -0.06 },
        approval: { merchant: 20 },
        resourceDemandMod: { cloth: 0.3, spice: 0.2 },
        buildingProductionMod: { loom_house: 0.1 },
        nationRelation: { all: 10 },
      }),
      choice('tax_caravans', '每头骆驼收一枚银币', {
        resourcePercent: { silver: 0.05 },
        approval: { merchant: -15, official: 10 },
        resourceDemandMod: { spice: -0.15, cloth: -0.1 },
      }),
      choice(
        'escort_caravans',
        '派兵护送商队',
        { approval: { merchant: 15, soldier: 5 }, stability: 3 },
        chance(0.5, '商队满载而归！', {
          resourcePercent: { silver: 0.06 },
          approval: { merchant: 10 },
          resourceDemandMod: { spice: 0.3 },
        }),
      ),
    ],
  },
  {
    id: 'harvest_festival',
    name: '丰收庆典',
    icon: 'Wheat',
    description: '谷仓的门关不上了。孩子们在麦堆上打滚，老人们争论该先敬天还是先喝酒。',
    triggerConditions: { minPopulation: 50 },
    options: [
      choice('hold_feast', '大宴三日', {
        resourcePercent: { food: -0.1 },
        approval: { peasant: 20, serf: 10 },
        resourceDemandMod: { ale: 0.3, food: 0.15 },
        stratumDemandMod: { peasant: 0.15 },
        stability: 5,
      }),
      choice('store_surplus', '喝一口就好，粮食入库', {
        resourcePercent: { food: 0.05 },
        approval: { peasant: -5, official: 5 },
        resourceDemandMod: { food: -0.2 },
      }),
      choice('sell_surplus', '趁高价卖给商队', {
        resourcePercent: { silver: 0.05 },
        approval: { merchant: 15, peasant: -10 },
        stability: -2,
      }),
    ],
  },
  {
    id: 'locust_plague',
    name: '蝗灾来袭',
    icon: 'AlertTriangle',
    description: '正午忽然黑了。等天亮起来，田里只剩下麦秆，和一片咀嚼的声音。',
    triggerConditions: { minPopulation: 80 },
    options: [
      choice('hunt_locusts', '男女老少都去捉，一筐换一份粮', {
        resourcePercent: { silver: -0.04 },
        approval: { peasant: 15 },
        buildingProductionMod: { farm: -0.1 },
        stability: 3,
      }),
      choice(
        'pray_for_wind',
        '请祭司祈风',
        { approval: { cleric: 15 }, buildingProductionMod: { farm: -0.25 } },
        chance(0.3, '风真的来了！', { approval: { cleric: 20, peasant: 10 }, buildingProductionMod: { farm: 0.2 } }),
      ),
      choice('abandon_fields', '放弃今季，另种豆子', {
        approval: { peasant: -20, landowner: -10 },
        resourceDemandMod: { food: 0.2 },
        stratumDemandMod: { peasant: -0.15 },
        buildingProductionMod: { farm: -0.3 },
        stability: -10,
      }),
    ],
  },
  {
    id: 'new_technology',
    name: '技术革新',
    icon: 'Lightbulb',
    description: '一个磨坊学徒把水轮装反了，结果转得比原来快一倍。',
    triggerConditions: { minPopulation: 80, minEpoch: 2, maxEpoch: 5 },
    options: [
      choice('spread_invention', '把图样抄送各地', {
        resourcePercent: { silver: -0.03, science: 0.05 },
        approval: { artisan: 15, engineer: 10 },
        buildingProductionMod: { industry: 0.15 },
      }),
      choice('grant_patent', '准他独家制造十年', {
        approval: { capitalist: 15, artisan: -10 },
        buildingProductionMod: { industry: 0.05 },
      }),
      choice('protect_jobs', '拆掉水轮，保住饭碗', {
        resourcePercent: { science: -0.03 },
        approval: { worker: 15, capitalist: -10 },
        buildingProductionMod: { industry: -0.1 },
        stability: 2,
      }),
    ],
  },
  {
    id: 'mining_discovery',
    name: '矿脉发现',
    icon: 'Pickaxe',
    description: '牧羊人用一块发亮的石头压住帐篷角。收税的人蹲下来，看了很久。',
    triggerConditions: { minPopulation: 70, minEpoch: 1, maxEpoch: 5 },
    options: [
      choice('open_state_mine', '封山，由官府开采', {
        resourcePercent: { silver: -0.04 },
        approval: { official: 10, miner: 10 },
        buildingProductionMod: { mine: 0.3 },
      }),
      choice('sell_rights', '拍卖采矿权', {
        resourcePercent: { silver: 0.08 },
        approval: { capitalist: 15, miner: -5 },
        buildingProductionMod: { mine: 0.1 },
      }),
      choice('reward_shepherd', '矿归牧羊人的村子', {
        approval: { peasant: 20, miner: 5, official: -10 },
        resourceDemandMod: { tools: 0.2 },
        stratumDemandMod: { miner: 0.15 },
        buildingProductionMod: { quarry: 0.2 },
      }),
    ],
  },
  {
    id: 'luxury_craze',
    name: '奢侈风潮',
    icon: 'Gem',
    description: '宫里一位夫人戴了一支蓝羽毛。三天后，全城再也买不到一只蓝鸟。',
    triggerConditions: { minPopulation: 100, minEpoch: 2, maxEpoch: 5 },
    options: [
      choice('let_fashion_run', '由着他们去', {
        approval: { merchant: 15, landowner: 10, cleric: -10 },
        resourceDemandMod: { fine_clothes: 0.4, spice: 0.25 },
        stratumDemandMod: { landowner: 0.3, merchant: 0.15 },
        buildingProductionMod: { dye_works: 0.15 },
      }),
      choice('luxury_tax', '羽毛税，每支一银', {
        resourcePercent: { silver: 0.06 },
        approval: { landowner: -15, peasant: 5 },
        resourceDemandMod: { fine_clothes: -0.1 },
        stratumDemandMod: { landowner: -0.15, official: -0.1 },
      }),
      choice('sumptuary_law', '颁布节俭令', {
        approval: { cleric: 15, merchant: -15 },
        resourceDemandMod: { fine_clothes: -0.3, cloth: -0.1 },
        stratumDemandMod: { landowner: -0.2, official: -0.1 },
        stability: 2,
      }),
    ],
  },
  {
    id: 'tea_coffee_introduction',
    name: '茶与咖啡',
    icon: 'Coffee',
    description: '黑色的苦水让学者们整夜不睡，祭司们说那是魔鬼的墨汁，然后要了第二杯。',
    triggerConditions: { minPopulation: 100, minEpoch: 3, maxEpoch: 6 },
    options: [
      choice('license_houses', '发放茶馆与咖啡馆执照', {
        resourcePercent: { science: 0.03 },
        approval: { merchant: 10, cleric: -10 },
        resourceDemandMod: { coffee: 0.4 },
        stratumDemandMod: { scribe: 0.2 },
      }),
      choice('ban_dark_drink', '禁止黑色饮料', {
        approval: { cleric: 15, scribe: -20, merchant: -10 },
        resourceDemandMod: { coffee: -0.3, ale: 0.2 },
        stratumDemandMod: { scribe: -0.1 },
      }),
      choice('plant_our_own', '自己试种几株', {
        resourcePercent: { silver: -0.04 },
        approval: { peasant: 10 },
        buildingProductionMod: { coffee_plantation: 0.25 },
      }),
    ],
  },
  {
    id: 'currency_crisis',
    name: '货币危机',
    icon: 'Coins',
    description: '一筐银币换不到一筐面包。卖面包的人说：筐可以留下。',
    triggerConditions: { minPopulation: 80, minEpoch: 2, maxEpoch: 5 },
    options: [
      choice('recall_coins', '收回旧币，重铸新钱', {
        resourcePercent: { silver: -0.08 },
        approval: { merchant: 15, peasant: 10 },
        stability: 8,
      }),
      choice(
        'fix_prices',
        '面包限价，违者罚没',
        { approval: { peasant: 15, merchant: -20 }, stability: -3 },
        chance(0.4, '面包从货架上消失了！', {
          approval: { peasant: -20 },
          resourceDemandMod: { food: 0.15 },
          stability: -10,
        }),
      ),
      choice('barter_decree', '税可以用粮食缴', {
        resourcePercent: { silver: -0.03 },
        approval: { peasant: 10, official: -10 },
        stability: 3,
      }),
    ],
  },
  {
    id: 'banking_emergence',
    name: '钱庄兴起',
    icon: 'Briefcase',
    description: '一位金匠发现，没有人会在同一天来取回所有的金子。',
    triggerConditions: { minPopulation: 150, minEpoch: 3, maxEpoch: 5 },
    options: [
      choice('charter_banks', '立章程，准其放贷', {
        approval: { merchant: 20, capitalist: 15, cleric: -10 },
        buildingProductionMod: { industry: 0.1 },
      }),
      choice('state_bank', '官府自己开一家', {
        resourcePercent: { silver: -0.06 },
        approval: { official: 15 },
        stability: 5,
      }),
      choice('forbid_usury', '取利者，逐出城外', {
        approval: { cleric: 20, merchant: -20, capitalist: -10 },
        buildingProductionMod: { industry: -0.1 },
      }),
    ],
  },
  {
    id: 'labor_shortage',
    name: '劳工短缺',
    icon: 'Users',
    description: '工头在路口喊了一上午，只招到两个聋子和一个逃婚的新郎。',
    triggerConditions: { minPopulation: 100 },
    options: [
      choice('raise_wages', '提高工钱', {
        resourcePercent: { silver: -0.05 },
        approval: { worker: 15, peasant: 10, landowner: -10 },
        resourceDemandMod: { food: 0.1 },
        stratumDemandMod: { worker: 0.2, peasant: 0.1 },
        stability: 5,
      }),
      choice('invite_migrants', '招徕外乡人', {
        populationPercent: 0.05,
        approval: { worker: -15, merchant: 10 },
        resourceDemandMod: { food: 0.15, cloth: 0.1 },
        buildingProductionMod: { industry: 0.1 },
        stability: -3,
      }),
      choice('forced_corvee', '每家抽一个人，白干一个月', {
        approval: { peasant: -25, serf: -15 },
        buildingProductionMod: { all: 0.15 },
        stability: -10,
      }),
    ],
  },
  {
    id: 'guild_conflict',
    name: '行会纷争',
    icon: 'Hammer',
    description: '铁匠行会说钉子归他们，木匠行会说钉进木头的归他们。桥，停在了河中间。',
    triggerConditions: { minPopulation: 100, minEpoch: 2, maxEpoch: 4 },
    options: [
      choice('mediate_guilds', '划一条线：钉子归铁匠，洞归木匠', {
        approval: { artisan: 10, official: 10 },
        buildingProductionMod: { industry: 0.05 },
        stability: 3,
      }),
      choice('break_monopoly', '废除行会特权', {
        approval: { artisan: -25, merchant: 15 },
        buildingProductionMod: { industry: 0.2 },
        stability: -5,
      }),
      choice('sell_privilege', '谁出钱多，钉子归谁', {
        resourcePercent: { silver: 0.06 },
        approval: { artisan: -15 },
        buildingProductionMod: { industry: -0.05 },
      }),
    ],
  },
  {
    id: 'forest_depletion',
    name: '森林枯竭',
    icon: 'Trees',
    description: '伐木人要走半天才听得见第一声斧响。鸟都搬到屋檐下来了。',
    triggerConditions: { minPopulation: 100, minEpoch: 2, maxEpoch: 5 },
    options: [
      choice('plant_trees', '砍一棵，种三棵', {
        approval: { lumberjack: -10, peasant: 5 },
        resourceDemandMod: { wood: -0.15 },
        buildingProductionMod: { lumber_camp: -0.1 },
      }),
      choice('import_timber', '向外国买木头', { resourcePercent: { silver: -0.06 }, approval: { merchant: 15 } }),
      choice('cut_deeper', '往更深的山里去', {
        approval: { peasant: -10, artisan: 5 },
        resourceDemandMod: { wood: 0.1, plank: 0.15 },
        buildingProductionMod: { lumber_camp: 0.2 },
      }),
    ],
  },
  {
    id: 'salt_shortage',
    name: '盐荒',
    icon: 'Package',
    description: '汤里没有味道。人们先抱怨煮汤的，后来就抱怨起您来。',
    triggerConditions: { minPopulation: 100 },
    options: [
      choice('open_reserves', '把存着的盐都拿出来', {
        resourcePercent: { silver: -0.04 },
        approval: { peasant: 15, merchant: -10 },
        stability: 5,
      }),
      choice('reward_salt_makers', '重赏煮盐人家', {
        resourcePercent: { silver: -0.02 },
        approval: { worker: 10 },
        buildingProductionMod: { gather: 0.1 },
      }),
      choice('ration_salt', '每家一小撮，排队来领', {
        approval: { official: 5, landowner: -15 },
        resourceDemandMod: { food: -0.1, delicacies: -0.25 },
        stratumDemandMod: { landowner: -0.1 },
      }),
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
    id: 'trade_route_discovery',
    name: '新航路发现',
    icon: 'Compass',
    description: '失踪三年的船长回来了，晒得像一块腊肉，手里攥着一颗没人见过的果子。',
    triggerConditions: { minPopulation: 250, minEpoch: 4, maxEpoch: 5 },
    options: [
      choice('fund_fleet', '再给他十条船', {
        resourcePercent: { silver: -0.1 },
        approval: { navigator: 25, merchant: 15 },
        resourceDemandMod: { spice: 0.4, wood: 0.2 },
        stratumDemandMod: { navigator: 0.2 },
        buildingProductionMod: { dockyard: 0.3 },
      }),
      choice('sell_charts', '把海图拍卖给商会', {
        resourcePercent: { silver: 0.08 },
        approval: { merchant: 20, navigator: -10 },
      }),
      choice('keep_secret', '烧掉海图，只留船长的记忆', {
        approval: { official: 10, merchant: -15 },
        nationRelation: { all: -5 },
      }),
    ],
  },
  {
    id: 'bubble_economy',
    name: '投机泡沫',
    icon: 'TrendingUp',
    description: '理发师在谈行情，马夫在谈行情，祭司布道到一半，停下来问了问行情。',
    triggerConditions: { minPopulation: 130, minEpoch: 3, maxEpoch: 6 },
    options: [
      choice('cool_market', '提高保证金，慢慢放气', {
        approval: { merchant: -15, capitalist: -10, official: 10 },
        stratumDemandMod: { merchant: -0.15, capitalist: -0.1 },
        stability: 5,
      }),
      choice(
        'ride_bubble',
        '国库也买一点',
        {
          resourcePercent: { silver: -0.05 },
          approval: { merchant: 20, capitalist: 15 },
          resourceDemandMod: { spice: 0.15 },
          stratumDemandMod: { merchant: 0.35, capitalist: 0.3 },
        },
        chance(0.5, '赶在最高点脱了手！', { resourcePercent: { silver: 0.12 }, approval: { merchant: 10 } }),
        chance(0.5, '泡沫在我们手里破了！', {
          resourcePercent: { silver: -0.08 },
          approval: { merchant: -30, capitalist: -20 },
          stability: -15,
        }),
      ),
      choice('warn_people', '张榜警告百姓', { approval: { peasant: 5, merchant: -10 }, stability: 2 }),
    ],
  },
  {
    id: 'counterfeiting_ring',
    name: '伪币集团',
    icon: 'Coins',
    description: '酒馆老板咬了一口银币，银币弯了。他又咬了一口自己的，也弯了。',
    triggerConditions: { minPopulation: 80, minEpoch: 2, maxEpoch: 5 },
    options: [
      choice('hunt_forgers', '悬赏追捕', {
        resourcePercent: { silver: -0.03 },
        approval: { merchant: 15, soldier: 5 },
        stability: 5,
      }),
      choice('hire_forgers', '手艺不错，招进铸币厂', { approval: { artisan: 10, official: -15 }, stability: -2 }),
      choice('accept_bad_coin', '装作没看见', { approval: { merchant: -20, peasant: -10 }, stability: -8 }),
    ],
  },
  {
    id: 'tulip_mania',
    name: '郁金香狂热',
    icon: 'Flower',
    description: '一颗洋葱大小的球茎换了一栋临河的房子。新主人的仆人把它当洋葱吃了。',
    triggerConditions: { minPopulation: 120, minEpoch: 4, maxEpoch: 5 },
    options: [
      choice('tax_bulbs', '按球茎征税', { resourcePercent: { silver: 0.07 }, approval: { merchant: -15 } }),
      choice('ban_futures', '禁止买卖还没发芽的花', { approval: { merchant: -20, cleric: 10 }, stability: 5 }),
      choice(
        'join_craze',
        '在御花园里种满它',
        {
          resourcePercent: { silver: -0.05 },
          approval: { merchant: 15, landowner: 15 },
          stratumDemandMod: { landowner: 0.25, merchant: 0.2 },
        },
        { chance: 0.3, effects: { resourcePercent: { silver: 0.1 }, approval: { landowner: 10 } } },
        chance(0.6, '一夜之间，没人再要花了！', {
          resourcePercent: { silver: -0.05 },
          approval: { merchant: -25, landowner: -10 },
          stability: -10,
        }),
      ),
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
            effects: { resourcePercent: { silver: 0.15 }, approval: { capitalist: 20 } },
          },
          {
            chance: 0.6,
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
            effects: { stability: -15, approval: { merchant: -20, capitalist: -20 } },
          },
        ],
      },
    ],
  },
  {
    id: 'merchant_league',
    name: '商人同盟',
    icon: 'Handshake',
    description: '七座城的商人签了一份盟约，盟约里提到了君主两次，都是在谈折扣。',
    triggerConditions: { minPopulation: 120, minEpoch: 3, maxEpoch: 5 },
    options: [
      choice('join_league', '以君主之名加入', {
        approval: { merchant: 30, official: -10 },
        resourceDemandMod: { cloth: 0.2, spice: 0.2 },
        stratumDemandMod: { merchant: 0.1 },
      }),
      choice('restrict_league', '同盟可以有，军队不可以有', {
        approval: { merchant: -10, official: 10 },
        stability: 3,
      }),
      choice('outlaw_league', '解散同盟，查封仓库', {
        resourcePercent: { silver: 0.08 },
        approval: { merchant: -30, artisan: -10 },
        resourceDemandMod: { cloth: -0.15 },
        stratumDemandMod: { merchant: -0.3 },
        buildingProductionMod: { industry: -0.1 },
        stability: -8,
      }),
    ],
  },
  {
    id: 'trading_company',
    name: '特许贸易公司',
    icon: 'Ship',
    description: '十二位绅士请求一张特许状：去往日出之地的贸易，以及“必要时”开战的权利。',
    triggerConditions: { minPopulation: 150, minEpoch: 4, maxEpoch: 6 },
    options: [
      choice('grant_charter', '盖印，收取年金', {
        resourcePercent: { silver: 0.07 },
        approval: { capitalist: 20 },
        resourceDemandMod: { spice: 0.3, coffee: 0.2 },
      }),
      choice('trade_only', '贸易可以，大炮留下', { approval: { capitalist: 5, official: 10 }, stability: 2 }),
      choice('open_to_all', '海洋不属于十二个人', {
        approval: { merchant: 20, capitalist: -15, navigator: 15 },
        buildingProductionMod: { dockyard: 0.15 },
      }),
    ],
  },
  {
    id: 'great_famine',
    name: '大饥荒',
    icon: 'Skull',
    description: '北边几个县连着两季没有收成，粮车陷在半路的泥里。赶车的人说，一路上已经没有人来讨饭了。',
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
    id: 'salt_tax_rebellion',
    name: '盐税暴动',
    icon: 'Flame',
    description: '她们抬着空锅来到税务所门前。锅底朝天，敲起来比鼓还响。',
    triggerConditions: { minPopulation: 150, minEpoch: 2, maxEpoch: 5 },
    options: [
      choice('repeal_tax', '废除盐税', {
        resourcePercent: { silver: -0.06 },
        approval: { peasant: 25, official: -10 },
        stability: 10,
      }),
      choice('disperse_crowd', '驱散人群，没收铁锅', {
        approval: { peasant: -25, serf: -15, soldier: -10 },
        stability: -15,
      }),
      choice('tax_the_rich', '改向庄园收税', { approval: { peasant: 15, landowner: -25 }, stability: 3 }),
    ],
  },
  {
    id: 'coin_debasement',
    name: '铸币减重',
    icon: 'Scale',
    description: '铸币大臣的提议写在一张很薄的纸上：每枚银币，也可以同样薄一些。',
    triggerConditions: { minPopulation: 150, minEpoch: 2, maxEpoch: 5 },
    options: [
      choice('debase_coin', '薄一点，看不出来', {
        resourcePercent: { silver: 0.08 },
        approval: { merchant: -20, soldier: -10 },
        stability: -8,
      }),
      choice('keep_standard', '一分也不许少', { approval: { merchant: 15 }, stability: 5 }),
      choice('debase_openly', '公告天下，战后补足', {
        resourcePercent: { silver: 0.05 },
        approval: { merchant: -5, official: 5 },
        stability: -2,
      }),
    ],
  },
  {
    id: 'enclosure_movement',
    name: '圈地运动',
    icon: 'Map',
    description: '篱笆沿着公地长起来，一夜一里。羊在里面，人在外面。',
    triggerConditions: { minPopulation: 200, minEpoch: 4, maxEpoch: 6 },
    options: [
      choice('allow_enclosure', '产权神圣', {
        populationPercent: -0.02,
        approval: { landowner: 20, peasant: -30, serf: -20 },
        buildingProductionMod: { loom_house: 0.35, farm: -0.15 },
        stability: -12,
      }),
      choice('protect_commons', '拆掉篱笆', {
        approval: { peasant: 25, landowner: -25 },
        buildingProductionMod: { farm: 0.1, loom_house: -0.1 },
        stability: 5,
      }),
      choice('compensate_peasants', '可以圈，官府安顿失地的人', {
        resourcePercent: { silver: -0.05 },
        approval: { peasant: 10 },
        buildingProductionMod: { loom_house: 0.15 },
      }),
    ],
  },
  {
    id: 'railroad_mania',
    name: '铁路狂热',
    icon: 'Train',
    description: '三家公司宣布修建同一条铁路。三条铁轨在沼泽里并排前进。',
    triggerConditions: { minPopulation: 180, minEpoch: 6, maxEpoch: 7 },
    options: [
      choice('subsidize_rails', '每里补贴，先通者得', {
        resourcePercent: { silver: -0.1 },
        approval: { capitalist: 20, engineer: 20, worker: 10 },
        resourceDemandMod: { iron: 0.5, wood: 0.3, tools: 0.15 },
        stratumDemandMod: { worker: 0.15 },
        buildingProductionMod: { industry: 0.15 },
      }),
      choice('plan_network', '由工程师画一张总图', {
        resourcePercent: { science: 0.02 },
        approval: { engineer: 25, capitalist: -10 },
        resourceDemandMod: { iron: 0.25, stone: 0.2 },
        buildingProductionMod: { quarry: 0.1 },
      }),
      choice(
        'let_them_race',
        '让沼泽来决定',
        {
          approval: { capitalist: 10, landowner: -10 },
          resourceDemandMod: { iron: 0.35, wood: 0.25 },
          buildingProductionMod: { mine: 0.1 },
          stability: -3,
        },
        chance(0.6, '两家公司在沼泽里破产了！', { approval: { capitalist: -20, worker: -10 }, stability: -8 }),
      ),
    ],
  },
  {
    id: 'bank_run',
    name: '银行挤兑',
    icon: 'AlertTriangle',
    description: '队伍从柜台排到河边。有人只想取钱，有人只想看看还有没有钱。',
    triggerConditions: { minPopulation: 150, minEpoch: 4, maxEpoch: 6 },
    options: [
      choice('guarantee_deposits', '国库担保每一枚银币', {
        resourcePercent: { silver: -0.08 },
        approval: { merchant: 15, capitalist: 15 },
        stability: 8,
      }),
      choice(
        'bank_holiday',
        '银行放假三天',
        { approval: { merchant: -15, capitalist: -10 }, stratumDemandMod: { merchant: -0.2 }, stability: -3 },
        { chance: 0.5, effects: { approval: { merchant: 10 }, stability: 5 } },
      ),
      choice(
        'let_bank_fail',
        '倒了才会长记性',
        { approval: { capitalist: -25, merchant: -20 }, buildingProductionMod: { industry: -0.2 }, stability: -15 },
        { chance: 0.5, effects: { resourcePercent: { silver: -0.04 }, approval: { worker: -15 }, stability: -25 } },
      ),
    ],
  },
  {
    id: 'winter_preparation',
    name: '寒冬将至',
    icon: 'Snowflake',
    description: '大雁走得比往年早，松鼠藏的果子比往年多。老人们说：“今年的雪会比人高。”',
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
  {
    id: 'festival_season',
    name: '节庆旺季',
    icon: 'PartyPopper',
    description: '路上全是往这边来的人，背着酒，牵着孩子。天还没黑，最好的位置已经有人铺开毯子占住了。',
    triggerConditions: { minPopulation: 80 },
    options: [
      choice('fund_festival', '酒钱由您出，闹到天亮', {
        resourcePercent: { silver: -0.04 },
        approval: { peasant: 15, serf: 10 },
        resourceDemandMod: { ale: 0.35, delicacies: 0.2, cloth: 0.15 },
        stratumDemandMod: { serf: 0.15 },
        stability: 5,
      }),
      choice('sell_stalls', '占地方的，先交钱', {
        resourcePercent: { silver: 0.05 },
        approval: { merchant: 10, peasant: -5 },
        resourceDemandMod: { food: 0.15 },
      }),
      choice('early_curfew', '天黑以后，各回各家', {
        approval: { cleric: 10, peasant: -10 },
        resourceDemandMod: { ale: -0.2, culture: -0.15 },
        stratumDemandMod: { worker: -0.1 },
        stability: -3,
      }),
    ],
  },
  {
    id: 'fashion_trend',
    name: '时尚风潮',
    icon: 'Shirt',
    description: '今年的袖子要宽到能藏一只鹅。裁缝们说，明年要藏两只。',
    triggerConditions: { minPopulation: 100, minEpoch: 1 },
    options: [
      choice('promote_weavers', '扶持本地织坊', {
        approval: { artisan: 20 },
        resourceDemandMod: { cloth: 0.3 },
        stratumDemandMod: { artisan: 0.15 },
        buildingProductionMod: { loom_house: 0.25, dye_works: 0.2 },
      }),
      choice('follow_trend', '宫廷带头穿', {
        approval: { landowner: 10, merchant: 10 },
        resourceDemandMod: { fine_clothes: 0.35, cloth: 0.25 },
        stratumDemandMod: { landowner: 0.2, official: 0.15 },
        buildingProductionMod: { dye_works: 0.1 },
      }),
      choice('mock_trend', '让小丑先穿上', {
        approval: { peasant: 10, artisan: -5 },
        resourceDemandMod: { cloth: -0.2 },
        stratumDemandMod: { landowner: -0.15 },
        buildingProductionMod: { loom_house: -0.1, dye_works: -0.1 },
      }),
    ],
  },
  {
    id: 'construction_boom',
    name: '建筑热潮',
    icon: 'Building',
    description: '站在塔楼上数，城里有一百一十二个脚手架。昨天是九十八个。',
    triggerConditions: { minPopulation: 120, minEpoch: 1 },
    options: [
      choice('support_builders', '开放官窑与石场', {
        approval: { worker: 15, artisan: 10 },
        resourceDemandMod: { brick: 0.4, stone: 0.35, wood: 0.3 },
        stratumDemandMod: { worker: 0.15 },
        buildingProductionMod: { brickworks: 0.25, quarry: 0.2 },
      }),
      choice('building_permits', '盖房先领牌照', {
        resourcePercent: { silver: 0.05 },
        approval: { official: 10, artisan: -10 },
        resourceDemandMod: { brick: -0.1, wood: -0.1 },
        stratumDemandMod: { landowner: -0.1 },
        buildingProductionMod: { brickworks: -0.1 },
      }),
      choice('reserve_stone', '石料先修城墙', {
        approval: { soldier: 15, landowner: -10 },
        resourceDemandMod: { stone: 0.4, brick: 0.2 },
        stratumDemandMod: { soldier: 0.1, landowner: -0.1 },
        buildingProductionMod: { quarry: 0.15, brickworks: 0.1 },
        stability: 3,
      }),
    ],
  },
  {
    id: 'arms_race',
    name: '军备竞赛',
    icon: 'Swords',
    description: '每个男孩都想要一把木剑，每个国王都想要一把真的。铁价涨了三成。',
    triggerConditions: { minPopulation: 100, minEpoch: 1 },
    options: [
      choice('militarize', '铸剑！', {
        resourcePercent: { silver: -0.06 },
        approval: { soldier: 25, peasant: -10 },
        resourceDemandMod: { iron: 0.5, copper: 0.3, wood: 0.15 },
        stratumDemandMod: { soldier: 0.2 },
        buildingProductionMod: { military: 0.3, mine: 0.15 },
      }),
      choice('arms_exports', '替邻居铸剑', {
        resourcePercent: { silver: 0.07 },
        approval: { merchant: 15, capitalist: 10, cleric: -10 },
        resourceDemandMod: { iron: 0.35, copper: 0.2 },
        buildingProductionMod: { industry: 0.1 },
      }),
      choice('plowshares', '铸犁', {
        approval: { peasant: 15, soldier: -15 },
        resourceDemandMod: { tools: 0.25, iron: 0.1 },
        stratumDemandMod: { soldier: -0.15 },
        buildingProductionMod: { farm: 0.1, iron_tool_workshop: 0.15 },
        stability: 3,
      }),
    ],
  },
  {
    id: 'academic_boom',
    name: '学术繁荣',
    icon: 'BookOpen',
    description: '写书人的手指都磨出了茧。最畅销的一本书，讲的是怎样写一本畅销书。',
    triggerConditions: { minPopulation: 80, minEpoch: 1 },
    options: [
      choice('found_chairs', '设立讲席，招揽名师', {
        resourcePercent: { silver: -0.05, science: 0.08 },
        approval: { scribe: 20 },
        resourceDemandMod: { papyrus: 0.35 },
        stratumDemandMod: { scribe: 0.2 },
        buildingProductionMod: { library: 0.25, university: 0.2 },
      }),
      choice('practical_studies', '只资助有用的学问', {
        resourcePercent: { science: 0.04 },
        approval: { engineer: 15, artisan: 10 },
        resourceDemandMod: { tools: 0.15, copper: 0.1 },
        buildingProductionMod: { iron_tool_workshop: 0.1, industry: 0.05 },
      }),
      choice('censor_books', '先审后抄', {
        resourcePercent: { science: -0.04 },
        approval: { cleric: 15, scribe: -25 },
        resourceDemandMod: { papyrus: -0.2 },
        stratumDemandMod: { scribe: -0.2 },
        buildingProductionMod: { library: -0.15, university: -0.1 },
        stability: 3,
      }),
    ],
  },
  {
    id: 'brewing_prosperity',
    name: '酿酒业繁荣',
    icon: 'Wine',
    description: '新酿的酒香飘过城墙，守夜的士兵今晚都格外精神，站得也格外歪。',
    triggerConditions: { minPopulation: 60, minEpoch: 1 },
    options: [
      choice('brewers_festival', '举办品酒会', {
        approval: { peasant: 15, merchant: 10 },
        resourceDemandMod: { ale: 0.5, food: 0.15 },
        buildingProductionMod: { brewery: 0.3 },
      }),
      choice('tax_ale', '酒税翻倍', {
        resourcePercent: { silver: 0.06 },
        approval: { peasant: -15, official: 5 },
        resourceDemandMod: { ale: -0.15 },
        stability: -3,
      }),
      choice('save_grain', '限制用粮酿酒', {
        approval: { cleric: 10, merchant: -10 },
        resourceDemandMod: { ale: -0.3, food: -0.1 },
        buildingProductionMod: { brewery: -0.2 },
      }),
    ],
  },
  {
    id: 'raw_material_shortage',
    name: '原材料短缺',
    icon: 'Package',
    description: '作坊里一点声音也没有。做工具的在等木头，砍木头的在等工具。',
    triggerConditions: { minPopulation: 80 },
    options: [
      choice('emergency_purchase', '先出钱，把料买进来', {
        resourcePercent: { silver: -0.05 },
        approval: { artisan: 15, miner: 5 },
        resourceDemandMod: { wood: 0.2, stone: 0.2, iron: 0.15 },
        buildingProductionMod: { industry: 0.05 },
      }),
      choice('allocate_materials', '按轻重缓急分配', {
        approval: { official: 10, artisan: -10 },
        resourceDemandMod: { wood: -0.1, stone: -0.1, iron: -0.1 },
        buildingProductionMod: { industry: -0.05 },
        stability: 2,
      }),
      choice('let_shops_close', '等不起的先关门', {
        approval: { artisan: -20, worker: -15, capitalist: -10 },
        resourceDemandMod: { wood: -0.2, stone: -0.2 },
        stratumDemandMod: { artisan: -0.2 },
        buildingProductionMod: { industry: -0.3 },
        stability: -8,
      }),
    ],
  },
  {
    id: 'noble_extravagance',
    name: '贵族奢靡',
    icon: 'Wine',
    description: '一场婚宴用了四百只孔雀。据说味道不好，所以又叫了四百只鸡。',
    triggerConditions: { minPopulation: 120, minEpoch: 2 },
    options: [
      choice('let_them_spend', '花吧，花掉的都是别人的工钱', {
        approval: { landowner: 15, peasant: -10 },
        resourceDemandMod: { delicacies: 0.4, spice: 0.3 },
        stratumDemandMod: { landowner: 0.4, official: 0.15 },
        stability: -5,
      }),
      choice('banquet_tax', '每只孔雀一枚金币', {
        resourcePercent: { silver: 0.07 },
        approval: { landowner: -20, peasant: 10 },
        resourceDemandMod: { delicacies: -0.15 },
        stratumDemandMod: { landowner: -0.15 },
      }),
      choice('royal_example', '君主带头吃粥', {
        approval: { peasant: 15, cleric: 10 },
        resourceDemandMod: { delicacies: -0.25, spice: -0.2 },
        stratumDemandMod: { landowner: -0.2, official: -0.15, cleric: -0.1 },
        stability: 3,
      }),
    ],
  },
  {
    id: 'wage_demands',
    name: '涨薪诉求',
    icon: 'Briefcase',
    description: '工匠们放下工具，坐在各自的凳子上。他们不吵，只是坐着。',
    triggerConditions: { minPopulation: 100, minEpoch: 2 },
    options: [
      choice('grant_raise', '涨。活儿不能停', {
        approval: { worker: 20, artisan: 15, capitalist: -15 },
        resourceDemandMod: { cloth: 0.15, food: 0.1 },
        stratumDemandMod: { worker: 0.25 },
        buildingProductionMod: { industry: 0.05 },
        stability: 5,
      }),
      choice('arbitrate_wages', '请三方坐下来谈', {
        approval: { worker: 5, official: 10, capitalist: -5 },
        stratumDemandMod: { worker: 0.1 },
        stability: 3,
      }),
      choice('hire_others', '门外还有人排队', {
        approval: { worker: -20, capitalist: 15 },
        stratumDemandMod: { worker: -0.2 },
        buildingProductionMod: { industry: -0.1 },
        stability: -8,
      }),
    ],
  },
  {
    id: 'coffee_craze',
    name: '咖啡热潮',
    icon: 'Coffee',
    description: '议员们在咖啡馆辩论，商人们在咖啡馆签约，警察们在咖啡馆听着。',
    triggerConditions: { minPopulation: 150, minEpoch: 4 },
    options: [
      choice('coffee_houses', '一条街开一家', {
        approval: { merchant: 15, scribe: 10 },
        resourceDemandMod: { coffee: 0.5, spice: 0.15 },
        stratumDemandMod: { scribe: 0.15, merchant: 0.1 },
        buildingProductionMod: { coffee_house: 0.25 },
      }),
      choice('coffee_duty', '进口税加三成', {
        resourcePercent: { silver: 0.05 },
        approval: { merchant: -15 },
        resourceDemandMod: { coffee: -0.15, spice: -0.1 },
      }),
      choice('watch_houses', '多派几个人去听', {
        approval: { official: 10, scribe: -15 },
        resourceDemandMod: { coffee: 0.2 },
        stratumDemandMod: { official: 0.1, scribe: -0.1 },
        stability: 3,
      }),
    ],
  },
  {
    id: 'furniture_fashion',
    name: '家具风尚',
    icon: 'Armchair',
    description: '有椅子坐已经不够了。如今人人都要一把新的，而且要比邻居的高一寸。',
    triggerConditions: { minPopulation: 100, minEpoch: 2 },
    options: [
      choice('support_joiners', '为木匠减税', {
        approval: { artisan: 20 },
        resourceDemandMod: { furniture: 0.4, plank: 0.25, wood: 0.2 },
        buildingProductionMod: { furniture_workshop: 0.3 },
      }),
      choice('export_chairs', '先卖给外国人坐', {
        resourcePercent: { silver: 0.05 },
        approval: { merchant: 15 },
        resourceDemandMod: { furniture: 0.2 },
        nationRelation: { random: 15 },
      }),
      choice('height_limit', '规定各阶层椅子的高度', {
        approval: { landowner: 10, artisan: -15, peasant: -10 },
        resourceDemandMod: { furniture: -0.2 },
        stratumDemandMod: { landowner: 0.15, serf: -0.1 },
        buildingProductionMod: { furniture_workshop: -0.15 },
      }),
    ],
  },
  {
    id: 'deflation_crisis',
    name: '通缩螺旋',
    icon: 'TrendingDown',
    description: '每样东西明天都会更便宜，所以今天没人买。明天也是。',
    triggerConditions: { minPopulation: 50, minEpoch: 1 },
    options: [
      choice('stimulus_spending', '官府先花钱', {
        resourcePercent: { silver: -0.08 },
        approval: { worker: 15, merchant: 10 },
        resourceDemandMod: { cloth: 0.2, tools: 0.2, stone: 0.15, brick: 0.15 },
        buildingProductionMod: { industry: 0.1, farm: 0.1 },
        stability: 5,
      }),
      choice('cut_taxes', '减税，让百姓有钱可花', {
        resourcePercent: { silver: -0.05 },
        approval: { peasant: 15, merchant: 15, official: -10 },
        resourceDemandMod: { cloth: 0.15 },
        stratumDemandMod: { peasant: 0.15, merchant: 0.15 },
      }),
      choice('wait_it_out', '等价格自己回头', {
        approval: { merchant: -20, artisan: -10, capitalist: -10 },
        resourceDemandMod: { cloth: -0.25, furniture: -0.2 },
        stratumDemandMod: { capitalist: -0.2 },
        buildingProductionMod: { industry: -0.15 },
        stability: -5,
      }),
    ],
  },
];
