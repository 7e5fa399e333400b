import type { GameEvent } from '../../records';
import { chance, stance } from '../choices';

/** Quarrels over what the state forbids, builds and pays with. */
export const POLICIES: readonly GameEvent[] = [
  {
    id: 'burning_books',
    name: '焚书禁学',
    icon: 'Flame',
    description: '丞相说，百姓读了古书，就会拿古人来骂今人。他建议只留三种书：看病的、算命的、种树的。',
    triggerConditions: { minPopulation: 100, minEpoch: 2, maxEpoch: 4 },
    options: [
      stance('burn_books', '烧，一本也不留', '没有古人撑腰，就没人敢骂。', {
        resourcePercent: { culture: -0.15, science: -0.1 },
        stability: 20,
        approval: { official: 20, scribe: -50 },
        stratumDemandMod: { scribe: -0.15 },
      }),
      stance('imperial_library', '不烧，全部收进宫里', '书可以留，看书的人要少。', {
        resourcePercent: { culture: -0.05, science: 0.03 },
        stability: 10,
        approval: { scribe: -20, official: 10 },
        resourceDemandMod: { papyrus: 0.1 },
      }),
      stance('let_them_speak', '让他们骂', '骂得有理就改，没理就当听曲。', {
        resourcePercent: { culture: 0.1 },
        stability: -10,
        approval: { scribe: 35, official: -15, peasant: 10 },
        resourceDemandMod: { papyrus: 0.1 },
      }),
    ],
  },
  {
    id: 'maritime_ban',
    name: '海禁之争',
    icon: 'Anchor',
    description: '一派说片板不许下海，一派说海边的人除了海什么也没有。倭寇的船队里，有一半人说着本地口音。',
    triggerConditions: { minPopulation: 150, minEpoch: 3, maxEpoch: 5 },
    options: [
      stance('strict_ban', '片板不许下海', '海上没有船，就没有倭寇。', {
        resourcePercent: { silver: -0.03 },
        stability: -10,
        approval: { landowner: 20, merchant: -40, peasant: -15 },
        stratumDemandMod: { merchant: -0.1 },
        buildingProductionMod: { dockyard: -0.5 },
      }),
      stance('licensed_trade', '发船引，开一口通商', '堵不住的，不如收税。', {
        resourcePercent: { silver: 0.08 },
        stability: 10,
        approval: { merchant: 20, artisan: 10 },
        resourceDemandMod: { cloth: 0.1, papyrus: 0.05 },
      }),
      stance('treasure_fleet', '造宝船，下西洋', '要走就走远，让海那边都看见。', {
        resourcePercent: { silver: -0.05, culture: 0.1, science: 0.03 },
        approval: { merchant: 25, soldier: 15, official: -20 },
        resourceDemandMod: { wood: 0.2, silver: 0.1, food: 0.1 },
        buildingProductionMod: { dockyard: 0.15 },
      }),
    ],
  },
  {
    id: 'exam_scandal',
    name: '科场舞弊',
    icon: 'GraduationCap',
    description: '放榜那天，十个名字里有九个姓同一个姓。落第的书生们抬着财神像进了文庙，把孔子请到了门口透气。',
    triggerConditions: { minPopulation: 100, minEpoch: 2, maxEpoch: 5 },
    options: [
      stance('strict_investigation', '彻查，重考', '十年寒窗，不能输给一个姓。', {
        resourcePercent: { silver: -0.03 },
        stability: 10,
        approval: { scribe: 35, official: -30, landowner: -15, peasant: 10 },
        resourceDemandMod: { papyrus: 0.1 },
      }),
      stance(
        'quiet_resolution',
        '悄悄换掉六个名字',
        '给考官留几分脸，大家好过。',
        { stability: 3, approval: { scribe: -5, landowner: 10 } },
        chance(0.4, '换下来的六个人也闹了起来', { stability: -15, approval: { official: -15 } }),
      ),
      stance('sell_degrees', '官府明码标价来卖', '反正有人要买，钱该进国库。', {
        resourcePercent: { culture: -0.03, silver: 0.12 },
        stability: -15,
        approval: { merchant: 20, scribe: -40, landowner: 10, peasant: -10 },
      }),
    ],
  },
  {
    id: 'great_wall_project',
    name: '长城工程',
    icon: 'Building',
    description: '草原上的风带来马蹄声，一年比一年近。太后说和亲，将军说打仗，工部尚书说：“又要修墙？”',
    triggerConditions: { minPopulation: 150, minEpoch: 2, maxEpoch: 4 },
    options: [
      stance(
        'build_wall',
        '倾全国之力修筑',
        '一次修完，省得年年挨打。',
        {
          resourcePercent: { silver: -0.05, stone: -0.1, food: -0.05 },
          populationPercent: -0.03,
          stability: -15,
          approval: { soldier: 20, peasant: -35 },
          resourceDemandMod: { stone: 0.2, food: 0.15, silver: 0.1 },
        },
        chance(0.5, '边关十年无战事', { stability: 35, approval: { peasant: 15 } }),
      ),
      stance('partial_fortification', '修建关键要塞', '守住几处要命的口子。', {
        resourcePercent: { silver: -0.03 },
        stability: 8,
        approval: { soldier: 15, merchant: 10 },
        resourceDemandMod: { brick: 0.1 },
      }),
      stance('diplomatic_approach', '和亲贸易', '一匹丝绸换一匹马，不用死人。', {
        stability: 5,
        approval: { merchant: 20, soldier: -15 },
        nationRelation: { all: 15 },
        nationAggression: { all: -0.1 },
        resourceDemandMod: { cloth: 0.15 },
      }),
    ],
  },
  {
    id: 'paper_money_crisis',
    name: '纸币危机',
    icon: 'Banknote',
    description: '纸币越印越大，字越印越小。上个月一张能买一斗米，今天米铺老板拿它糊了窗户，说这样至少还能挡风。',
    triggerConditions: { minPopulation: 120, minEpoch: 3, maxEpoch: 5 },
    options: [
      stance('redeem_notes', '用白银兑回旧钞', '纸上写过的数，官府得认。', {
        resourcePercent: { silver: -0.1 },
        stability: 20,
        approval: { merchant: 30, peasant: 15, artisan: 10 },
        resourceDemandMod: { silver: 0.2 },
      }),
      stance(
        'force_acceptance',
        '拒收者杖八十',
        '官府说它值钱，它就值钱。',
        {
          resourcePercent: { silver: 0.05 },
          stability: -15,
          approval: { merchant: -35, official: 10, peasant: -15, soldier: -10 },
          resourceDemandMod: { silver: 0.1 },
        },
        chance(0.4, '集市上只剩以物易物', { resourcePercent: { silver: -0.08 }, approval: { merchant: -20 } }),
      ),
      stance('print_more', '再印一种更大的', '先过了这个月，再想下个月。', {
        resourcePercent: { silver: 0.1 },
        stability: -25,
        approval: { merchant: -25, soldier: -15, peasant: -20 },
        resourceDemandMod: { silver: 0.1, papyrus: 0.1 },
      }),
    ],
  },
];
