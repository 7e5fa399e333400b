import type { PerResource, PerStratum, StratumId } from '../content/records';
import { toFiniteNumber } from '../platform/numbers';
import type { SimulationResult } from '../simulation/contract';
import type { GameState } from '../state/game-state';
import type { GameStore } from '../state/game-store';
import type { Nation } from '../world/records';
import { changeStock, type DayApplication } from './application';
import { countDown } from './countdowns';
import type { PreparedDay } from './day-input';
import { keepIndicators, keepSeries } from './day-series';
import { keepNewEffects } from './event-decay';
import { triggerDiplomaticEvent } from './event-queue';
import { writeGameLog } from './game-log';
import { flushIdeologyBus, runIdeologySteps } from './ideology-steps';
import { runInvestmentCycles } from './investment-cycles';
import type { LoopMemory } from './loop-memory';
import { answerMarkers } from './marked-events';
import { recallMerchants } from './merchant-recall';
import { runOfficialsSteps } from './officials-steps';
import { measureSections } from './perf-stats';
import { rebaseAmount, rebaseAmounts, rebaseList, rebaseNestedCounts } from './player-changes';
import { musterArmy, runRecruitmentStep } from './recruitment';
import { runUnrest } from './unrest';
import { fightWars } from './war-step';

/**
 * What a result sets in motion, in order, with the names under which developers see what it costs.
 * Each step reads what those before it left in `application.next`.
 */
const STEPS: readonly (readonly [section: string, run: (application: DayApplication) => void])[] = [
  ['setState_batch_basic', takeOverResult],
  ['fiscal', musterArmy],
  ['fiscal', settleTreasury],
  ['indicators+resources', keepIndicators],
  ['ideology+investment_dispatch', runIdeologySteps],
  ['ideology+investment_dispatch', runInvestmentCycles],
  ['officials+coup+vassal_merge', runOfficialsSteps],
  ['batchedUpdates+military', fightWars],
  ['rebellion+diplomacy+vassal', runUnrest],
  ['rebellion+diplomacy+vassal', countDown],
  ['logs+events', answerMarkers],
  ['recruit+queue', runRecruitmentStep],
  ['history+ideology_events', keepSeries],
  ['history+ideology_events', flushIdeologyBus],
  ['logs+events', writeGameLog],
];

/** Takes a computed day over into the game. Nothing is written when a step fails. */
export function applySimulationResult(
  store: GameStore,
  memory: LoopMemory,
  prepared: PreparedDay,
  result: SimulationResult,
): void {
  const game = store.getState();
  const resources = { ...result.resources };
  const application: DayApplication = {
    day: prepared.day,
    store,
    prepared,
    result,
    memory,
    game,
    next: { ...game, resources },
    resources,
    owned: new WeakSet(),
    ledger: [],
    logs: [],
    dialogs: [],
  };
  const measure = measureSections();
  for (const [section, run] of STEPS) {
    run(application);
    measure?.(section);
  }
  write(application);
  measure?.('write');
  memory.appliedDays += 1;
}

function write({ store, next, prepared, result, resources, ledger, game, day, dialogs }: DayApplication): void {
  const sentStocks = prepared.sent.resources;
  const stocks = rebaseAmounts<PerResource>(resources, sentStocks, game.resources);
  const booking = {
    reason: 'tick_update',
    meta: { day, source: 'game_loop' },
    auditEntries: ledger,
    auditStartingSilver: toFiniteNumber(result._auditStartingSilver, sentStocks.silver ?? 0),
    _diag: { snapshotSilver: resources.silver, mergedSilver: sentStocks.silver },
  };
  next.daysElapsed = toFiniteNumber(Number(game.daysElapsed)) + 1;
  store.setResources(stocks, booking, getChanges(game, next));
  for (const event of dialogs) triggerDiplomaticEvent(store, event);
}

/** What the steps have changed. The stocks are written with their bookings. */
function getChanges(game: GameState, next: GameState): Partial<Omit<GameState, 'resources'>> {
  const changes: Partial<Record<string, unknown>> = {};
  for (const key in next) {
    const field = key as keyof GameState;
    if (field !== 'resources' && next[field] !== game[field]) changes[field] = next[field];
  }
  return changes as Partial<GameState>;
}

const NATION_AMOUNTS = { relation: { max: 100 }, wealth: {}, population: {}, budget: {}, warScore: { min: -1e9 } };

/** The day's own fields, with what the player changed meanwhile on top. */
function takeOverResult(application: DayApplication): void {
  const { result, next, game, memory, prepared } = application;
  const { sent, eventEffects } = prepared;
  const isFull = result._isFullTick !== false;
  rememberFullResult(memory, result, isFull);
  const { lastFull } = memory;

  next.popStructure = rebaseAmounts<PerStratum>(result.popStructure, sent.popStructure, game.popStructure);
  next.population = rebaseAmount(result.population, sent.population, game.population);
  next.birthAccumulator = result.birthAccumulator;
  next.maxPop = rebaseAmount(result.maxPop, sent.maxPop, game.maxPop);
  next.rates = result.rates;
  next.classApproval = rebaseAmounts<PerStratum>(result.classApproval, sent.classApproval, game.classApproval, 100);
  next.classInfluence = addInfluenceShifts(result.classInfluence, game.classInfluenceShift);
  next.totalInfluence = result.totalInfluence;
  next.classWealth = rebaseAmounts<PerStratum>(result.classWealth, sent.classWealth, game.classWealth);
  next.totalWealth = result.totalWealth;
  next.classIncome = result.classIncome;
  next.classExpense = result.classExpense;
  next.classShortages = result.needsShortages;
  next.classLivingStandard = result.classLivingStandard;
  next.livingStandardStreaks = result.livingStandardStreaks;
  next.migrationCooldowns = result.migrationCooldowns;
  next.taxShock = result.taxShock;
  next.activeBuffs = result.activeBuffs;
  next.activeDebuffs = result.activeDebuffs;
  next.effectiveTaxModifier = result.effectiveTaxModifier;
  next.legitimacyTaxModifier = result.legitimacyTaxModifier;
  next.eventApprovalModifiers = eventEffects.approvalModifiers;
  next.stability = rebaseAmount(result.stability, sent.stability, game.stability, { max: 100 });
  next.legitimacy = result.legitimacy;
  next.taxes = result.taxes;
  next.stateBuildingSilverOutput = result.stateBuildingSilverOutput;
  next.dailyMilitaryExpense = result.dailyMilitaryExpense;
  next.jobFill = result.jobFill;
  next.jobsAvailable = result.jobsAvailable;
  next.buildingJobsRequired = result.buildingJobsRequired;
  next.classFinancialData = result.classFinancialData;
  if (isFull) {
    next.approvalBreakdown = result.approvalBreakdown ?? {};
    next.buildingFinancialData = result.buildingFinancialData ?? {};
  }
  next.modifiers = { ...lastFull.modifiers, ...result.modifiers, sources: lastFull.modifiers?.sources ?? null };

  next.officials = rebaseList(result.officials, sent.officials, game.officials, { wealth: {}, loyalty: { max: 100 } });
  next.officialsSimCursor = result.officialsSimCursor;
  next.officialCapacity = result.effectiveOfficialCapacity;
  next.lastMinisterExpansionDay = result.lastMinisterExpansionDay;
  if (result.buildings) next.buildings = rebaseAmounts(result.buildings, sent.buildings, game.buildings);
  next.buildingUpgrades = rebaseNestedCounts(result.buildingUpgrades, sent.buildingUpgrades, game.buildingUpgrades);

  next.overseasInvestments = rebaseList(result.overseasInvestments, sent.overseasInvestments, game.overseasInvestments);
  next.foreignInvestments = rebaseList(result.foreignInvestments, sent.foreignInvestments, game.foreignInvestments);
  next.nations = rebaseList(result.nations, sent.nations, game.nations, NATION_AMOUNTS);
  if (next.nations !== result.nations) next.nations = ownNations(next.nations, game.nations);
  next.merchantState = recallMerchants({ ...game.merchantState, ...result.merchantState }, next.nations);
  if (result._cleanedNationIds) next.cleanedNationIds = [...game.cleanedNationIds, ...result._cleanedNationIds];
  next.diplomacyOrganizations =
    sent.diplomacyOrganizations === game.diplomacyOrganizations
      ? result.diplomacyOrganizations
      : {
          ...game.diplomacyOrganizations,
          organizations: rebaseList(
            result.diplomacyOrganizations.organizations,
            sent.diplomacyOrganizations.organizations,
            game.diplomacyOrganizations.organizations,
          ),
        };
  next.diplomaticReputation = rebaseAmount(
    result.diplomaticReputation,
    sent.diplomaticReputation,
    game.diplomaticReputation,
    { max: 100 },
  );
  next.activeEventEffects = keepNewEffects(eventEffects.nextEffects, sent.activeEventEffects, game.activeEventEffects);
}

/** The steps of the day write into its nations, never into those of the store, which the player has added meanwhile. */
function ownNations(nations: readonly Nation[], stored: readonly Nation[]): Nation[] {
  const before = new Set(stored);
  return nations.map((nation) => (before.has(nation) ? { ...nation } : nation));
}

function addInfluenceShifts(influence: PerStratum, shifts: PerStratum): PerStratum {
  const shifted = { ...influence };
  for (const key in shifts) {
    const id = key as StratumId;
    if (shifts[id]) shifted[id] = (shifted[id] ?? 0) + (shifts[id] ?? 0);
  }
  return shifted;
}

/** Light days leave out what is heavy; the screens go on showing the last full figures. */
function rememberFullResult(memory: LoopMemory, result: SimulationResult, isFull: boolean): void {
  const { prices: _prices, wages: _wages, ...market } = result.market;
  const seen = Object.fromEntries(Object.entries(market).filter(([, value]) => value != null));
  memory.lastFull = { ...memory.lastFull, ...seen };
  if (!isFull) return;
  const { buildingFinancialData, approvalBreakdown, modifiers, foreignInvestmentStats } = result;
  Object.assign(memory.lastFull, {
    buildingFinancialData,
    approvalBreakdown,
    modifiers,
    foreignInvestmentStats,
  });
}

const UPKEEP_REASONS = new Set([
  '军队维护支出',
  '军队维护支出（部分支付）',
  'militaryPay',
  'expense_army_maintenance',
  'expense_army_maintenance_partial',
]);

/** Salaries and promised subsidies leave the treasury; the day's own movements are booked under their reasons. */
function settleTreasury(application: DayApplication): void {
  const { result, ledger, next, resources, prepared } = application;
  for (const { amount, reason } of result._auditLog) {
    const isUpkeep = UPKEEP_REASONS.has(reason);
    ledger.push({ amount, reason: isUpkeep ? 'expense_army_maintenance' : reason, meta: { source: 'simulation' } });
  }
  const salaries = -changeStock(application, 'silver', -result.officialSalariesPaid, 'official_salary');

  let paid = 0;
  let unpaid = 0;
  const subsidies = application.next.activeEventEffects.forcedSubsidy ?? [];
  const wealth = { ...next.classWealth };
  for (const { stratumKey, dailyAmount, remainingDays } of subsidies) {
    const due = toFiniteNumber(dailyAmount);
    if (!(remainingDays > 0) || !(due > 0)) continue;
    const given = -changeStock(application, 'silver', -due, 'forced_subsidy');
    paid += given;
    unpaid += due - given;
    if (stratumKey) wealth[stratumKey] = (wealth[stratumKey] ?? 0) + given;
  }
  if (subsidies.length > 0) {
    next.classWealth = wealth;
    next.totalWealth = toFiniteNumber(next.totalWealth) + paid;
    next.activeEventEffects = {
      ...application.next.activeEventEffects,
      forcedSubsidy: subsidies
        .map((subsidy) => ({ ...subsidy, remainingDays: subsidy.remainingDays - 1 }))
        .filter(({ remainingDays }) => remainingDays > 0),
    };
  }
  next.fiscalActual = {
    silverDelta: (resources.silver ?? 0) - (prepared.sent.resources.silver ?? 0),
    officialSalaryPaid: salaries,
    forcedSubsidyPaid: paid,
    forcedSubsidyUnpaid: unpaid,
  };
}
