/*
 * Plays one day by building a Day from the parameters and sending it through a fixed list of
 * phases. The phases return nothing: they change the shared Day, and later ones work with what
 * earlier ones left there. Caches, scheduler and time budget are set up first, because the phases'
 * conditions ask the scheduler whether they are due. With debugging on, the treasury is compared
 * with the audit after each phase and once more at the end. The finished Day is then turned into
 * the result.
 */
import { DAYS_PER_MONTH } from '../content/calendar';
import { debugLog, isDebugEnabled } from '../platform/debug';
import { sanitizeAmount } from '../platform/numbers';
import { isUserTimingOn, showTiming } from '../platform/user-timing';
import { isAlive } from '../world/existence';
import type { SimulationParams, SimulationResult } from './contract';
import type { Day } from './day';
import { createResult } from './day-result';
import { runDayStep } from './day-step';
import { assessLivingStandards, judgeGovernment } from './phases/approval';
import { maintainArmy } from './phases/army';
import { applyBonuses } from './phases/bonuses';
import { runCabinet } from './phases/cabinet';
import { negotiate } from './phases/diplomacy';
import { applyExodusAndPenalties } from './phases/exodus';
import { letMinistersBuild, upgradeBuildings } from './phases/expansion';
import { settleTaxes, writeCountedLogs } from './phases/fiscal';
import { runForeignInvestments, upgradeForeignInvestments } from './phases/foreign-investments';
import { driftReputation, surveyForeignMarkets, updateMemberships } from './phases/foreign-standing';
import { wageForeignWars } from './phases/foreign-wars';
import { sufferFronts } from './phases/fronts';
import { receiveIdeologyGifts } from './phases/ideology-gifts';
import { prepareJobs } from './phases/job-slots';
import { floorStocks, updateMarket } from './phases/market';
import { simulateMerchantTrade, updateMerchantInfluence } from './phases/merchants';
import { liveNationDays } from './phases/nation-days';
import { consumeNeeds } from './phases/needs';
import { runOfficials, sumOfficialWealth } from './phases/officials';
import { runOverseasInvestments, upgradeOverseasInvestments } from './phases/overseas-investments';
import { applyPassiveGains, collectHeadTax } from './phases/passive-gains';
import { growPopulation } from './phases/population';
import { runProduction } from './phases/production';
import { moveBetweenRoles } from './phases/role-income';
import { settleInfluence, settleStability, updateBuffs } from './phases/stability';
import {
  collectOrganizationFees,
  convergePrices,
  fadeRelations,
  migrateBetweenNations,
  removeVanishedNations,
  ruleVassals,
  shakeGovernments,
  spreadNews,
} from './phases/world';
import { createDay } from './rules/day-setup';
import { clearTickCaches } from './tick-cache';
import {
  checkTickBudget,
  initTickScheduler,
  recordTickTime,
  shouldRunThisTick,
  startTickBudget,
} from './tick-scheduler';

/**
 * One step of the day. Labels must be unique, since the timings are stored under them and a second
 * phase of the same name would overwrite the first.
 */
interface Phase {
  /** Name in the day's timing. */
  label: string;
  /**
   * Changes the day in place; there is no return value to pick up.
   */
  run: (day: Day) => void;
  /** Without it the phase runs every day. */
  runsWhen?: (day: Day) => boolean;
  /** What happens instead on the other days. */
  otherwise?: (day: Day) => void;
}

/** What a day does, in order. */
const PHASES: readonly Phase[] = [
  { label: 'overseasInvestments', run: runOverseasInvestments },
  {
    label: 'overseasUpgrades',
    run: upgradeOverseasInvestments,
    runsWhen: ({ tick }) => shouldRunThisTick(tick, 'overseasInvestment'),
  },
  { label: 'bonusesApply', run: applyBonuses },
  { label: 'fronts', run: sufferFronts },
  { label: 'preProduction', run: prepareJobs },
  { label: 'passiveGains', run: applyPassiveGains },
  { label: 'productionLoop', run: runProduction },
  { label: 'headTax', run: collectHeadTax },
  { label: 'armyMaintenance', run: maintainArmy, runsWhen: hasArmy },
  { label: 'needsConsumption', run: consumeNeeds },
  { label: 'cabinetMechanics', run: runCabinet, runsWhen: ({ tick }) => shouldRunThisTick(tick, 'cabinet') },
  {
    label: 'officialsSim',
    run: runOfficials,
    // On days without the full run, the otherwise step still adds up the officials' wealth, so the
    // day does not go without that figure.
    runsWhen: ({ tick }) => shouldRunThisTick(tick, 'officialSim'),
    otherwise: sumOfficialWealth,
  },
  { label: 'livingStandards', run: assessLivingStandards },
  { label: 'approvalCalc', run: judgeGovernment },
  { label: 'influenceCalc', run: settleInfluence },
  {
    label: 'exodusAndPenalties',
    run: applyExodusAndPenalties,
    runsWhen: ({ tick }) => shouldRunThisTick(tick, 'exodus'),
  },
  { label: 'buffsDebuffs', run: updateBuffs },
  { label: 'stabilityCalc', run: settleStability },
  { label: 'budgetCheck', run: checkTickBudget },
  { label: 'aiNationUpdate', run: liveNationDays },
  { label: 'newsOfNations', run: spreadNews },
  {
    label: 'monthlyRelationDecay',
    run: fadeRelations,
    // Both must hold, so a month whose first day is not a diplomacy day is passed over entirely
    // and not made up for later.
    runsWhen: (day) => isMonthly(day) && shouldRunThisTick(day.tick, 'diplomacyUpdate'),
  },
  { label: 'vanishedNations', run: removeVanishedNations, runsWhen: ({ tick }) => tick % 100 === 0 },
  { label: 'orgMonthly', run: collectOrganizationFees, runsWhen: isMonthly },
  { label: 'migrationMonthly', run: migrateBetweenNations, runsWhen: isMonthly },
  { label: 'rebellionDaily', run: shakeGovernments, runsWhen: ({ tick }) => shouldRunThisTick(tick, 'rebellion') },
  { label: 'vassalUpdates', run: ruleVassals },
  {
    label: 'priceConvergence',
    run: convergePrices,
    runsWhen: ({ tick }) => shouldRunThisTick(tick, 'priceConvergence'),
  },
  { label: 'diplomacyAI', run: negotiate },
  { label: 'foreignWars', run: wageForeignWars },
  { label: 'births', run: growPopulation },
  { label: 'floorStocks', run: floorStocks },
  { label: 'marketUpdate', run: updateMarket },
  { label: 'merchantTrade', run: simulateMerchantTrade },
  { label: 'roleIncome', run: moveBetweenRoles },
  { label: 'ministerExpansion', run: letMinistersBuild },
  { label: 'merchantInfluence', run: updateMerchantInfluence },
  { label: 'buildingUpgrades', run: upgradeBuildings },
  { label: 'ideologyGifts', run: receiveIdeologyGifts },
  { label: 'fiscal', run: settleTaxes },
  { label: 'countedLogs', run: writeCountedLogs },
  { label: 'foreignInvestments', run: runForeignInvestments },
  {
    label: 'foreignUpgrades',
    run: upgradeForeignInvestments,
    runsWhen: ({ tick }) => shouldRunThisTick(tick, 'foreignInvestment'),
  },
  { label: 'tradeOpportunities', run: surveyForeignMarkets, runsWhen: ({ tick }) => tick % 10 === 0 },
  { label: 'memberships', run: updateMemberships },
  { label: 'reputation', run: driftReputation },
];

/**
 * Day 0 counts as monthly too, as its remainder is 0. This and hasArmy must stay function
 * declarations: the list above refers to them while the module loads, when a const further down
 * could not be read yet.
 */
function isMonthly({ tick }: Day): boolean {
  return tick % DAYS_PER_MONTH === 0;
}

/**
 * Units in training or waiting count as well, so upkeep also runs for a country whose first
 * soldiers are still in the queue. Corps marked as AI do not count.
 */
function hasArmy({ params }: Day): boolean {
  const hasUnits = (units: Readonly<Record<string, number | undefined>> | undefined): boolean => {
    // A missing record simply gives no rounds. Counts are sanitized first, and a unit type listed
    // with 0 does not make an army.
    for (const id in units) if (sanitizeAmount(units[id]) > 0) return true;
    return false;
  };
  return (
    hasUnits(params.army) ||
    (params.militaryCorps ?? []).some(({ isAI, units }) => !isAI && hasUnits(units)) ||
    (params.militaryQueue ?? []).some(({ status }) => status === 'waiting' || status === 'training')
  );
}

/** One day of the country and of the world around it. */
export function simulateTick(params: SimulationParams): SimulationResult {
  // Comes first because the caches go by day number alone. Playing the same day again with other
  // parameters would otherwise return the answers of the earlier call.
  clearTickCaches();
  const started = performance.now();
  const nations = params.nations ?? [];
  const living = nations.filter((nation) => nation.id !== 'player' && isAlive(nation));
  // The player and dead nations are left out, so that only nations that still live count towards
  // the pace. This must precede the phases, whose conditions rely on it.
  initTickScheduler(living.length, params._isLowPerformance);
  startTickBudget();
  // There is no Day to read the number from yet, so it is taken from the parameters, with 0 where
  // it is absent. Going through runDayStep means that a failure here is reported with day and
  // step, just like one in a phase.
  const day = runDayStep(params.tick ?? 0, 'createDay', () => createDay(params));

  const isProfiled = isUserTimingOn();
  const sections: Record<string, number> = {};
  // Carried from phase to phase and updated by reportCheckpoint. The books start at 0, so the
  // first phase is measured against the silver at the start of the day.
  const checkpoint = { silver: day.startingSilver, audited: 0 };
  let last = performance.now();
  for (const { label, run, runsWhen, otherwise } of PHASES) {
    runDayStep(day.tick, label, () => {
      if (runsWhen && !runsWhen(day)) otherwise?.(day);
      else run(day);
    });
    // Each phase is timed from the end of the one before, so the sections add up to the whole
    // loop. A skipped phase gets an entry too, and the time spent on a debug report falls to the
    // phase that follows.
    const now = performance.now();
    sections[label] = now - last;
    if (isProfiled) showTiming(`sim:${label}`, last, now);
    last = now;
    if (isDebugEnabled('simulation')) reportCheckpoint(day, label, checkpoint);
  }
  if (isDebugEnabled('simulation')) reportAudit(day);
  recordTickTime();
  if (isProfiled) showTiming('sim:simulateTick', started, last);
  return createResult(day, { totalMs: last - started, sections });
}

/** Finds the phase that moved silver past the books. */
function reportCheckpoint(day: Day, label: string, last: { silver: number; audited: number }): void {
  const silver = day.resources.silver ?? 0;
  const audited = day.audit.total;
  // The two differences should match. If floorStocks lifts silver from -4,995 to 0 and books
  // nothing, the change is 4,995 against 0 booked, and the phase is named.
  const change = silver - last.silver;
  const booked = audited - last.audited;
  if (Math.abs(change - booked) > 0.1) {
    debugLog(
      'simulation',
      `🟡 [SIM检查点:${label}] 阶段差异: ${(change - booked).toFixed(2)} | silver变化: ${change.toFixed(2)} | 审计变化: ${booked.toFixed(2)}`,
    );
  }
  // Moves on even after a mismatch, so that a gap is blamed on one phase only and not repeated for
  // all that follow.
  last.silver = silver;
  last.audited = audited;
}

/** Lists all that was booked if it doesn't explain the day's change of the treasury. */
function reportAudit({ startingSilver, resources, audit }: Day): void {
  const ending = resources.silver ?? 0;
  const change = ending - startingSilver;
  // Looks at the day as a whole: 5 silver unbooked in one phase and -5 in another cancel out here,
  // though the checkpoints report both. Many gaps too small for a checkpoint can in turn add up to
  // a report here.
  const difference = change - audit.total;
  // A difference of NaN does not pass this comparison and is therefore reported.
  if (Math.abs(difference) <= 0.1) return;
  debugLog(
    'simulation',
    `🔴 [SIM内部审计] 差异: ${difference.toFixed(2)} | 实际Δ: ${change.toFixed(2)} | 审计Σ: ${audit.total.toFixed(2)} | 起始: ${startingSilver.toFixed(2)} | 结束: ${ending.toFixed(2)}`,
  );
  debugLog(
    'simulation',
    '🔴 [SIM内部审计] 各通道明细:',
    audit.toArray().map(({ reason, amount }) => `${reason}: ${amount.toFixed(2)}`),
  );
}
