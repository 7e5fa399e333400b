import { DAYS_PER_MONTH } from '../content/calendar';
import { debugLog, isDebugEnabled } from '../content/debug';
import type { PerStratum, StratumId } from '../content/records';
import { getOfficialCapacity } from '../government/officials/hiring';
import { sanitizeAmount } from '../platform/numbers';
import { isUserTimingOn, showTiming } from '../platform/user-timing';
import { calculateOverseasInvestmentSummary } from '../world/investment/overseas';
import type { IdeologyRuleModsSummary, SimulationModifiers, SimulationParams, SimulationResult } from './contract';
import type { Day } from './day';
import { assessLivingStandards, judgeGovernment } from './phases/approval';
import { maintainArmy } from './phases/army';
import { applyBonuses } from './phases/bonuses';
import { runCabinet } from './phases/cabinet';
import { negotiate } from './phases/diplomacy';
import { leaveOrRage } from './phases/exodus';
import { letMinistersBuild, upgradeBuildings } from './phases/expansion';
import { settleTaxes, writeCountedLogs } from './phases/fiscal';
import { runForeignInvestments, upgradeForeignInvestments } from './phases/foreign-investments';
import { driftReputation, surveyForeignMarkets, updateMemberships } from './phases/foreign-standing';
import { wageForeignWars } from './phases/foreign-wars';
import { sufferFronts } from './phases/fronts';
import { receiveIdeologyGifts } from './phases/ideology-gifts';
import { prepareJobs } from './phases/job-slots';
import { floorStocks, updateMarket } from './phases/market';
import { tradeWithNations, updateMerchantInfluence } from './phases/merchants';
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
import {
  checkTickBudget,
  clearTickCaches,
  initTickScheduler,
  recordTickTime,
  shouldRunThisTick,
  startTickBudget,
} from './tick-scheduler';

interface Phase {
  /** Name in the day's timing. */
  label: string;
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
  { label: 'productionLoop', run: runProduction },
  { label: 'passiveGains', run: applyPassiveGains },
  { label: 'headTax', run: collectHeadTax },
  { label: 'armyMaintenance', run: maintainArmy, runsWhen: hasArmy },
  { label: 'needsConsumption', run: consumeNeeds },
  { label: 'cabinetMechanics', run: runCabinet, runsWhen: ({ tick }) => shouldRunThisTick(tick, 'cabinet') },
  {
    label: 'officialsSim',
    run: runOfficials,
    runsWhen: ({ tick }) => shouldRunThisTick(tick, 'officialSim'),
    otherwise: sumOfficialWealth,
  },
  { label: 'livingStandards', run: assessLivingStandards },
  { label: 'approvalCalc', run: judgeGovernment },
  { label: 'influenceCalc', run: settleInfluence },
  { label: 'exodusAndPenalties', run: leaveOrRage, runsWhen: ({ tick }) => shouldRunThisTick(tick, 'exodus') },
  { label: 'buffsDebuffs', run: updateBuffs },
  { label: 'stabilityCalc', run: settleStability },
  { label: 'budgetCheck', run: checkTickBudget },
  { label: 'aiNationUpdate', run: liveNationDays },
  { label: 'newsOfNations', run: spreadNews },
  { label: 'monthlyRelationDecay', run: fadeRelations, runsWhen: isMonthly },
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
  { label: 'merchantTrade', run: tradeWithNations },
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

function isMonthly({ tick }: Day): boolean {
  return tick % DAYS_PER_MONTH === 0;
}

function hasArmy({ params }: Day): boolean {
  const hasUnits = (units: Readonly<Record<string, number | undefined>> = {}): boolean =>
    Object.values(units).some((count) => sanitizeAmount(count) > 0);
  return (
    hasUnits(params.army) ||
    (params.militaryCorps ?? []).some(({ isAI, units }) => !isAI && hasUnits(units)) ||
    (params.militaryQueue ?? []).some(({ status }) => status === 'waiting' || status === 'training')
  );
}

/** One day of the country and of the world around it. */
export function simulateTick(params: SimulationParams): SimulationResult {
  clearTickCaches();
  const started = performance.now();
  const nations = params.nations ?? [];
  const living = nations.filter(({ id, isAnnexed, population }) => id !== 'player' && !isAnnexed && population > 0);
  initTickScheduler(living.length, params._isLowPerformance);
  startTickBudget();
  const day = createDay(params);

  const isProfiled = isUserTimingOn();
  const sections: Record<string, number> = {};
  const checkpoint = { silver: day.startingSilver, audited: 0 };
  let last = performance.now();
  for (const { label, run, runsWhen, otherwise } of PHASES) {
    if (runsWhen && !runsWhen(day)) otherwise?.(day);
    else run(day);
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
  const change = silver - last.silver;
  const booked = audited - last.audited;
  if (Math.abs(change - booked) > 0.1) {
    debugLog(
      'simulation',
      `🟡 [SIM检查点:${label}] 阶段差异: ${(change - booked).toFixed(2)} | silver变化: ${change.toFixed(2)} | 审计变化: ${booked.toFixed(2)}`,
    );
  }
  last.silver = silver;
  last.audited = audited;
}

/** Lists all that was booked if it doesn't explain the day's change of the treasury. */
function reportAudit({ startingSilver, resources, audit }: Day): void {
  const ending = resources.silver ?? 0;
  const change = ending - startingSilver;
  const difference = change - audit.total;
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

function createResult(day: Day, _perf: SimulationResult['_perf']): SimulationResult {
  const { params, fullBreakdowns: isFull, bonuses } = day;
  return {
    resources: day.resources,
    rates: day.rates,
    population: day.population,
    popStructure: day.popStructure,
    birthAccumulator: day.birthAccumulator,
    maxPop: day.maxPop,
    militaryCapacity: day.militaryCapacity,
    classApproval: day.approval,
    approvalBreakdown: isFull ? day.approvalBreakdown : null,
    classInfluence: day.influence,
    totalInfluence: day.totalInfluence,
    classWealth: day.wealth,
    totalWealth: day.totalWealth,
    classLivingStandard: day.livingStandards,
    livingStandardStreaks: day.livingStandardStreaks,
    classIncome: day.classIncome,
    classExpense: day.classExpense,
    stability: day.stability,
    legitimacy: day.legitimacy,
    legitimacyTaxModifier: day.legitimacyTaxModifier,
    effectiveTaxModifier: day.effectiveTaxModifier,
    activeBuffs: day.activeBuffs,
    activeDebuffs: day.activeDebuffs,
    taxShock: day.taxShock,
    logs: day.logs,
    vassalDiplomacyRequests: day.vassalRequests,
    market: {
      prices: day.newPrices,
      wages: getPaidWages(day),
      demand: day.demand,
      supply: day.supply,
      needsShortages: isFull ? day.needsShortages : null,
      stratumConsumption: isFull ? day.stratumConsumption : null,
      supplyBreakdown: isFull ? day.supplyBreakdown : null,
      demandBreakdown: isFull ? day.demandBreakdown : null,
      resourceLossBreakdown: isFull ? day.resourceLoss : null,
    },
    needsShortages: day.needsShortages,
    needsReport: day.needsReport,
    starvationDeaths: day.starvationDeaths,
    jobsAvailable: day.jobsAvailable,
    jobFill: day.jobFill,
    buildingJobsRequired: day.buildingJobsRequired,
    taxes: day.taxes,
    classFinancialData: isFull ? day.classFinancialData : null,
    buildingFinancialData: isFull ? day.buildingFinancialData : null,
    dailyMilitaryExpense: day.dailyMilitaryExpense,
    dailyInvestment: day.ledger.dailyInvestment,
    dailyOwnerRevenue: day.ledger.dailyOwnerRevenue,
    stateBuildingSilverOutput: day.stateBuildingSilverOutput,
    officialSalariesPaid: day.officialSalariesPaid,
    nations: day.nations,
    _cleanedNationIds: day.cleanedNationIds,
    diplomacyOrganizations: {
      ...params.diplomacyOrganizations,
      organizations: day.organizations,
      lastGlobalGiftToPlayerDay: day.lastGiftToPlayerDay,
    },
    merchantState: day.merchantState,
    tradeOpportunities: day.tradeOpportunities,
    overseasInvestments: day.overseasInvestments,
    foreignInvestments: day.foreignInvestments,
    foreignInvestmentStats: calculateOverseasInvestmentSummary(day.foreignInvestments),
    buildingUpgrades: day.buildingUpgrades,
    buildings: day.buildingsChanged ? day.buildings : null,
    migrationCooldowns: day.migrationCooldowns,
    lastMinisterExpansionDay: day.ministerExpansionDays,
    officials: day.officials,
    officialsSimCursor: 0,
    effectiveOfficialCapacity: getOfficialCapacity(
      day.epoch,
      day.polityEffects,
      day.techs,
      bonuses.ideoOfficialCapacityBonus,
    ),
    diplomaticReputation: day.diplomaticReputation,
    modifiers: describeModifiers(day),
    activeRuleMods: day.activeRuleMods,
    mechanicEffects: day.mechanicEffects,
    army: day.army,
    militaryCorps: params.militaryCorps ?? [],
    generals: params.generals ?? [],
    activeFronts: params.activeFronts ?? [],
    activeBattles: params.activeBattles ?? [],
    _perf,
    _auditLog: day.audit.toArray(),
    _auditStartingSilver: day.startingSilver,
    _auditEndingSilver: day.resources.silver ?? 0,
  };
}

/** What was really paid; a stratum nobody employed keeps the market's figure. */
function getPaidWages(day: Day): PerStratum {
  const paid: PerStratum = {};
  const filled: PerStratum = {};
  const add = (sums: PerStratum, more: PerStratum): void => {
    for (const key in more) {
      const id = key as StratumId;
      const value = more[id] ?? 0;
      if (value > 0 && value < Number.POSITIVE_INFINITY) sums[id] = (sums[id] ?? 0) + value;
    }
  };
  for (const id in day.buildingFinancialData) {
    const books = day.buildingFinancialData[id as keyof typeof day.buildingFinancialData];
    if (!books) continue;
    add(paid, books.wagesByRole);
    add(filled, books.filledByRole);
  }
  const wages: PerStratum = { ...day.newWages };
  for (const key in filled) {
    const id = key as StratumId;
    const workers = filled[id] ?? 0;
    if (workers > 0) wages[id] = Math.round(((paid[id] ?? 0) / workers) * 100) / 100;
  }
  return wages;
}

function addMaps<T extends object>(one: T, other: T | undefined): T {
  const sum: Record<string, number> = {};
  for (const map of [one, other ?? {}] as Record<string, number>[]) {
    for (const key in map) sum[key] = (sum[key] ?? 0) + (map[key] ?? 0);
  }
  return sum as T;
}

function describeModifiers(day: Day): SimulationModifiers {
  const { bonuses, params } = day;
  const ideologyRuleMods: IdeologyRuleModsSummary = {
    buildingCostMod: bonuses.ideoBuildingCostMod,
    recruitCostMod: bonuses.ideoRecruitCostMod,
    techCostMod: bonuses.ideoTechCostMod,
    taxModifier: bonuses.ideoTaxModifier,
    cooldownMod: bonuses.ideoCooldownMod,
    officialBonus: bonuses.ideoOfficialBonusMod,
    unitAttackMod: bonuses.ideoUnitAttackMod,
    unitDefenseMod: bonuses.ideoUnitDefenseMod,
    epochRush: day.mechanicEffects.epochRush,
  };
  return {
    resourceDemand: addMaps(bonuses.decreeResourceDemandMod, params.eventResourceDemandModifiers),
    stratumDemand: addMaps(bonuses.decreeStratumDemandMod, params.eventStratumDemandModifiers),
    resourceSupply: bonuses.decreeResourceSupplyMod,
    buildingProduction: addMaps<object>(bonuses.buildingBonuses, params.eventBuildingProductionModifiers) as Record<
      string,
      number
    >,
    categoryProduction: bonuses.categoryBonuses,
    sources: day.fullBreakdowns
      ? {
          decreeResourceDemand: bonuses.decreeResourceDemandMod,
          decreeStratumDemand: bonuses.decreeStratumDemandMod,
          decreeResourceSupply: bonuses.decreeResourceSupplyMod,
          eventResourceDemand: params.eventResourceDemandModifiers ?? {},
          eventStratumDemand: params.eventStratumDemandModifiers ?? {},
          eventBuildingProduction: params.eventBuildingProductionModifiers ?? {},
          techBuildingBonus: bonuses.buildingBonuses,
          techCategoryBonus: bonuses.categoryBonuses,
          productionBonus: bonuses.productionBonus,
          industryBonus: bonuses.industryBonus,
          militaryBonus: bonuses.militaryBonus,
          stratumWealthMultiplier: day.stratumWealthMultiplier,
          productionInputCost: addMaps(bonuses.officialProductionInputCost, bonuses.stanceProductionInputCost),
          warDamagedBuildings: day.warDamagedBuildings,
          frontlineProductionPenalty: day.frontlineProductionPenalty,
          ...day.modifierSources,
        }
      : null,
    ideologyRuleMods,
    officialEffects: {
      buildingCostMod: bonuses.buildingCostMod,
      militaryUpkeepMod: bonuses.militaryUpkeepMod,
      taxEfficiencyBonus: bonuses.taxEfficiencyBonus,
      corruption: bonuses.corruption,
      populationGrowthBonus: bonuses.populationGrowthBonus,
      tradeBonusMod: bonuses.tradeBonusMod,
      organizationGrowthMod: bonuses.organizationGrowthMod,
      wartimeProduction: bonuses.wartimeProduction,
      resourceWaste: bonuses.resourceWaste,
      coalitionApproval: bonuses.coalitionApproval,
      legitimacyBonus: bonuses.legitimacyBonus,
      factionConflict: bonuses.factionConflict,
      diplomaticCooldown: bonuses.diplomaticCooldown,
      diplomaticIncident: bonuses.diplomaticIncident,
    },
    ministerEffects: day.ministerEffects,
  };
}
