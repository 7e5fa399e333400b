/*
 * Turns a game state into a flat record of statistics and unlocks the entries of the achievement
 * table whose conditions that record meets. `trackAchievements` listens to the store; a change of
 * day or battle result makes it compute the statistics, then raise the progress counters, then go
 * through the table. The statistics are taken before the counters are raised, so a counter's new
 * value reaches the conditions only at the next judged change. The listener's own writes call for
 * no second judgement, because the day and battle it has seen are recorded first.
 */
import { DAYS_PER_YEAR } from '../content/calendar';
import type { LivingLevel } from '../content/living-levels';
import type { StratumId } from '../content/records';
import * as analytics from '../platform/analytics';
import { sumValues, toFiniteNumber } from '../platform/numbers';
import { SEEN_EVENT_PREFIX } from '../runtime/event-queue';
import type { GameState } from '../state/game-state';
import type { GameStore } from '../state/game-store';
import { calculateArmyPopulation, sumUnitCounts } from '../war/units';
import { type AchievementStats, isConditionMet } from './achievement-conditions';
import { ACHIEVEMENTS } from './achievement-table';

/**
 * The element type admits undefined so that `includes` can be asked about a stratum without a
 * living standard; such a stratum is in neither list.
 */
const RICH: readonly (LivingLevel | undefined)[] = ['富裕', '奢华'];
const POOR: readonly (LivingLevel | undefined)[] = ['贫困', '赤贫'];

type StrataStats = Pick<
  AchievementStats,
  | 'approvalAllHigh'
  | 'approvalAllLow'
  | 'richAll'
  | 'luxuryAll'
  | 'luxuryGap'
  | 'povertyAll'
  | 'richStrataCount'
  | 'poorStrataCount'
>;

/**
 * Strata without people are left out first, so an empty class can neither spoil nor satisfy a test
 * about all of them.
 */
function judgeStrata({ popStructure, classLivingStandard, classApproval }: GameState): StrataStats {
  const strata = (Object.keys(popStructure) as StratumId[]).filter((id) => (popStructure[id] ?? 0) > 0);
  const levels = strata.map((id) => classLivingStandard[id]?.level);
  // `every` is true for an empty list, so the length check keeps a country without people from
  // passing.
  const all = (test: (level?: LivingLevel) => boolean): boolean => levels.length > 0 && levels.every(test);
  const isLuxurious = (level?: LivingLevel): boolean => level === '奢华';
  // A populated stratum whose approval is unknown makes both approval tests fail.
  const areAll = (test: (approval: number) => boolean): boolean =>
    strata.length > 0 && strata.every((id) => classApproval[id] !== undefined && test(classApproval[id]));
  // Levels of 奢华, 贫困 and 赤贫 give `luxuryGap`; one more stratum at 富裕 takes it away, being neither
  // luxurious nor poor.
  return {
    approvalAllHigh: areAll((approval) => approval >= 80),
    approvalAllLow: areAll((approval) => approval <= 30),
    richAll: all((level) => RICH.includes(level)),
    luxuryAll: all(isLuxurious),
    luxuryGap: levels.some(isLuxurious) && all((level) => isLuxurious(level) || POOR.includes(level)),
    povertyAll: all((level) => POOR.includes(level)),
    richStrataCount: levels.filter((level) => RICH.includes(level)).length,
    poorStrataCount: levels.filter((level) => POOR.includes(level)).length,
  };
}

/**
 * Without a battle result the defaults leave `victory` false, and with it every field returned
 * here.
 */
function judgeBattle({ battleResult }: GameState) {
  const {
    victory = false,
    losses = {},
    powerRatio = 0,
    attackerTotalUnits = 0,
    attackerAllCavalry,
  } = battleResult ?? {};
  const lost = sumUnitCounts(losses);
  // The ratio stays undefined when no attackers are recorded, which avoids dividing by zero and
  // fails both tests that use it. With 100 attackers, 5 lost give 0.05, low enough for a dominant
  // win at a power ratio of 1.6, while 60 lost give 0.6, a costly one.
  const lossRatio = attackerTotalUnits > 0 ? lost / attackerTotalUnits : undefined;
  return {
    battleCavalryWin: victory && attackerAllCavalry === true,
    battlePerfectWin: victory && lost === 0,
    battleUnderdogWin: victory && powerRatio < 1,
    battleDominantWin: victory && powerRatio >= 1.5 && lossRatio !== undefined && lossRatio <= 0.1,
    battleCostlyWin: victory && lossRatio !== undefined && lossRatio >= 0.5,
  };
}

/**
 * A missing map counts as an empty one, and values that are not finite numbers are dropped before
 * they can upset a comparison.
 */
const listNumbers = (...maps: (object | undefined)[]): number[] =>
  maps.flatMap((map) => Object.values(map ?? {}).filter((rate): rate is number => Number.isFinite(rate)));

function judgeTaxes({ taxPolicies }: GameState) {
  const { headTaxRates, resourceTaxRates, businessTaxRates } = taxPolicies;
  const { importTariffMultipliers, exportTariffMultipliers, resourceTariffMultipliers } = taxPolicies;
  const rates = listNumbers(headTaxRates, resourceTaxRates, businessTaxRates);
  const tariffs = listNumbers(importTariffMultipliers, exportTariffMultipliers, resourceTariffMultipliers);
  // The two tax tests need at least one rate, but the tariff test also holds when no tariff is set
  // at all.
  return {
    taxAllNonPositive: rates.length > 0 && rates.every((rate) => rate <= 0),
    taxAllZero: rates.length > 0 && rates.every((rate) => rate === 0),
    tariffsAllNonPositive: tariffs.every((rate) => rate <= 0),
  };
}

/** `dailyIncome`: what the treasury gains a day, as the status bar shows it. */
export function computeAchievementStats(game: GameState, dailyIncome: number): AchievementStats {
  const { turningPoints, achievementProgress, taxes } = game;
  // `Object.hasOwn` keeps an id from reaching a property inherited by the progress object; a feat
  // never counted gives 0.
  const counter = (id: string): number =>
    Object.hasOwn(achievementProgress, id) ? toFiniteNumber(achievementProgress[id]) : 0;
  // Years count from 1, so at 360 days a year day 3239 still lies in year 9 and day 3240 opens
  // year 10. An empty list of nations reports one remaining, which keeps it apart from a world
  // where all others are gone. Several pending trades in one resource make a single trade route.
  return {
    ...judgeStrata(game),
    ...judgeBattle(game),
    ...judgeTaxes(game),
    annexCount: turningPoints.nation_annexed ?? 0,
    rebellionCount: turningPoints.rebellion ?? 0,
    rebellionVictoryCount: turningPoints.rebellion_end_victory ?? 0,
    rebellionDefeatCount: turningPoints.rebellion_end_defeat ?? 0,
    coalitionRebellionCount: turningPoints.coalition_rebellion ?? 0,
    eventCount: Object.keys(achievementProgress).filter((id) => id.startsWith(SEEN_EVENT_PREFIX)).length,
    techCount: game.techsUnlocked.length,
    buildingCount: sumValues(game.buildings),
    years: Math.floor(game.daysElapsed / DAYS_PER_YEAR) + 1,
    warCount: game.nations.filter(({ isAtWar }) => isAtWar).length,
    armySize: calculateArmyPopulation(game.army),
    remainingNations:
      game.nations.length > 0
        ? game.nations.filter(({ isRebelNation, isAnnexed }) => !isRebelNation && !isAnnexed).length
        : 1,
    dailyIncome,
    taxIncome: toFiniteNumber(taxes.total),
    tradeTax: toFiniteNumber(taxes.breakdown.tariff),
    silver: game.resources.silver ?? 0,
    stability: game.stability,
    legitimacy: game.legitimacy,
    population: game.population,
    epoch: game.epoch,
    popStructure: game.popStructure,
    tradeRouteCount: new Set(game.merchantState.pendingTrades.map(({ resource }) => resource)).size,
    activeDecreeCount: game.decrees.filter(({ active }) => active).length,
    coalitionSize: game.rulingCoalition.length,
    battlePerfectWinCount: counter('battle_perfect_win'),
    battleCavalryWinCount: counter('battle_cavalry_win'),
    luxuryGapCount: counter('luxury_gap'),
    luxuryAllCount: counter('luxury_all'),
    povertyAllCount: counter('poverty_all'),
  };
}

/**
 * Pairs the statistic that tells whether a feat holds today with the id of the counter that
 * `countFeats` raises for it.
 */
const LASTING_FEATS = [
  ['luxuryGap', 'luxury_gap'],
  ['povertyAll', 'poverty_all'],
  ['luxuryAll', 'luxury_all'],
] as const;

/** Unlocks everything whose condition holds now. */
function evaluateAchievements(store: GameStore, stats: AchievementStats): void {
  const { unlockedAchievements, daysElapsed } = store.getState();
  // Built once before the loop: each table entry is looked up by id, and those already unlocked
  // are neither tested nor reported again.
  const unlocked = new Set(unlockedAchievements.map(({ id }) => id));
  for (const achievement of ACHIEVEMENTS) {
    if (unlocked.has(achievement.id) || !isConditionMet(achievement.condition, stats)) continue;
    store.unlockAchievement(achievement);
    analytics.trackAchievementUnlock(achievement.id, daysElapsed);
  }
}

/**
 * Looks at the country after every day and every battle. A loaded country is first judged after a day of its own,
 * which brings the figures that no save holds. Returns how to stop.
 */
export function trackAchievements(store: GameStore, getDailyIncome: (game: GameState) => number): () => void {
  let lastBattleId: string | undefined;
  // Counters of the feats that hold at present. A feat is counted when it begins, not on each day
  // it lasts: held for three days, lost for one and regained, it counts twice.
  const lasting = new Set<string>();
  const countFeats = (game: GameState, stats: AchievementStats): void => {
    const { battleResult } = game;
    // The same result stays in the state on later days, so its id decides whether the battle is
    // new.
    if (battleResult?.id && battleResult.id !== lastBattleId) {
      lastBattleId = battleResult.id;
      if (stats.battlePerfectWin) store.incrementAchievementProgress('battle_perfect_win');
      if (stats.battleCavalryWin) store.incrementAchievementProgress('battle_cavalry_win');
    }
    for (const [field, counter] of LASTING_FEATS) {
      if (!stats[field]) lasting.delete(counter);
      else if (!lasting.has(counter)) {
        lasting.add(counter);
        store.incrementAchievementProgress(counter);
      }
    }
  };
  let seenLoad = store.loadCount;
  // The starting values serve as the baseline, so subscribing judges nothing until one of them
  // changes.
  let { daysElapsed: seenDay, battleResult: seenBattle } = store.getState();
  // Called at every change of the store: nothing is made before there is something to judge.
  return store.subscribe(() => {
    const game = store.getState();
    const isSame = game.daysElapsed === seenDay && game.battleResult === seenBattle;
    // Must come before any return or write below: raising a counter or unlocking changes the
    // store, and a renewed call then finds the same day and battle and stops.
    seenDay = game.daysElapsed;
    seenBattle = game.battleResult;
    // A load only moves the baseline; judging waits for the next change of day or battle.
    if (store.loadCount !== seenLoad) {
      seenLoad = store.loadCount;
      return;
    }
    if (isSame) return;
    const stats = computeAchievementStats(game, getDailyIncome(game));
    countFeats(game, stats);
    evaluateAchievements(store, stats);
  });
}
