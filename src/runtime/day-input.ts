/*
 * Brings the store up to date before a day and gathers from it the parameters that the simulation
 * takes. prepareDay first writes to the store, opening the yearly report and ending decrees, and
 * then reads the state once, so that the parameters, the event effects and the kept state all
 * belong to the same moment. showFirstView uses the same reading for a game that has not had a day
 * yet, but writes only the resulting view. Histories and ideology metrics come from the loop
 * memory, nearly all else from the game state.
 */
import { getCalendarDate } from '../content/calendar';
import { getCabinetStatus } from '../government/cabinet';
import { getTotalOfficialSalary } from '../government/officials/salaries';
import { expireTemporaryDecrees, getTemporaryDecrees } from '../government/reform-decrees';
import { IDEOLOGY_ANTI_SYNERGIES, IDEOLOGY_SYNERGIES } from '../ideology/catalogue';
import { getEquippedIdeologyEntries } from '../ideology/collection';
import { isLowPerformanceActive } from '../platform/performance-mode';
import { buildAnnualReport } from '../report/annual-report';
import type { SimulationParams } from '../simulation/contract';
import { takeFirstView } from '../simulation/first-view';
import type { GameState } from '../state/game-state';
import type { GameStore } from '../state/game-store';
import { decayEventEffects, type EventEffectDecay } from './event-decay';
import type { LoopMemory } from './loop-memory';

/** A day that is ready to be computed. */
export interface PreparedDay {
  /** The game as it stood: what differs from it later is the player's doing. */
  sent: GameState;
  /**
   * The days elapsed when the state was read, the same number that the parameters carry as tick.
   */
  day: number;
  /**
   * Today's modifiers, which go into the parameters, together with the effects that are left for
   * tomorrow.
   */
  eventEffects: EventEffectDecay;
  params: SimulationParams;
}

/** What happens before a day is computed, and everything that the day needs to know. */
export function prepareDay(store: GameStore, memory: LoopMemory): PreparedDay {
  // Both steps write to the store and must come before the state is read. Done later, their
  // changes would be missing from the sent state and would pass for something that the player did
  // during the day.
  openAnnualReport(store);
  endTemporaryDecrees(store);
  // The store already shows what the player did last; nothing is left to add to the day's start.
  store.pendingActions.buildingDeltas = {};
  store.pendingActions.resourceDeltas = {};
  return readDay(store.getState(), memory);
}

/**
 * Writes nothing to the store, which is why the first view can use it without opening a report or
 * ending a decree.
 */
function readDay(sent: GameState, memory: LoopMemory): PreparedDay {
  const eventEffects = decayEventEffects(sent.activeEventEffects, sent.eventEffectSettings);
  return { sent, day: sent.daysElapsed, eventEffects, params: createParams(sent, memory, eventEffects) };
}

/** A game that has just begun or been loaded shows its homes, its places and what its army costs before its first day. */
export function showFirstView(store: GameStore, memory: LoopMemory): void {
  store.set(takeFirstView(readDay(store.getState(), memory).params));
}

function openAnnualReport(store: GameStore): void {
  const game = store.getState();
  const { year } = getCalendarDate(game.daysElapsed);
  // The remembered year makes this happen once a year: with year 2 and a last year of 1 the report
  // opens, and on the next day 2 is no longer greater than 2. If several years have gone by, there
  // is still just one report.
  if (year <= game.lastFestivalYear) return;
  // The pause state is noted from the game as read before this change; otherwise it would always
  // say paused.
  store.set({
    festivalModal: { reportData: buildAnnualReport(game, game.annualReportBaseline), year },
    lastFestivalYear: year,
    pausedBeforeEvent: game.isPaused,
    isPaused: true,
  });
}

function endTemporaryDecrees(store: GameStore): void {
  const { activeDecrees, daysElapsed } = store.getState();
  if (Object.keys(activeDecrees).length === 0) return;
  const { updatedDecrees, expiredDecrees } = expireTemporaryDecrees(activeDecrees, daysElapsed);
  // Nothing is written when no decree has ended, so an ordinary day leaves the store alone here.
  if (expiredDecrees.length === 0) return;
  store.setActiveDecrees(updatedDecrees);
  const table = getTemporaryDecrees();
  for (const id of expiredDecrees) {
    // A decree that the table doesn't know is logged under its id. Asking for an own key keeps an
    // id such as "toString" from finding something inherited.
    store.addLog(`法令[${Object.hasOwn(table, id) ? table[id]?.name : id}]已到期结束。`);
  }
}

function createParams(game: GameState, memory: LoopMemory, effects: EventEffectDecay): SimulationParams {
  const officialJobs = game.jobsAvailable.official ?? 0;
  // Jobs limit the capacity only if there are any: 5 jobs and a capacity of 8 give 5, but no jobs
  // at all leave the 8.
  const capacity = officialJobs > 0 ? Math.min(officialJobs, game.officialCapacity) : game.officialCapacity;
  // The values are handed over as they are, not copied, and the two class histories are the very
  // records to which the loop adds after each day. Officials count as paid if the silver covers
  // their whole salary, exactly enough included. The gameSpeed is fixed at 1, so a computed day is
  // one day whatever speed the player has chosen; that speed travels separately as _gameSpeed.
  return {
    resources: game.resources,
    market: game.market,
    buildings: game.buildings,
    buildingUpgrades: game.buildingUpgrades,
    taxPolicies: game.taxPolicies,
    priceControls: game.priceControls,
    merchantState: game.merchantState,
    epoch: game.epoch,
    techsUnlocked: game.techsUnlocked,
    decrees: game.decrees,
    difficulty: game.difficulty,
    population: game.population,
    popStructure: game.popStructure,
    birthAccumulator: game.birthAccumulator,
    maxPopBonus: game.maxPopBonus,
    classWealth: game.classWealth,
    classApproval: game.classApproval,
    classInfluence: game.classInfluence,
    totalInfluence: game.totalInfluence,
    classLivingStandard: game.classLivingStandard,
    livingStandardStreaks: game.livingStandardStreaks,
    classWealthHistory: memory.classWealthHistory,
    classNeedsHistory: memory.classNeedsHistory,
    migrationCooldowns: game.migrationCooldowns,
    previousTaxShock: game.taxShock,
    officials: game.officials,
    officialsPaid: (game.resources.silver ?? 0) >= getTotalOfficialSalary(game.officials),
    cabinetStatus: getCabinetStatus(game.officials, game.activeDecrees, capacity, game.epoch),
    quotaTargets: game.quotaTargets,
    expansionSettings: game.expansionSettings,
    ministerAssignments: game.ministerAssignments,
    ministerAutoExpansion: game.ministerAutoExpansion,
    lastMinisterExpansionDay: game.lastMinisterExpansionDay,
    rulingCoalition: game.rulingCoalition,
    previousLegitimacy: game.legitimacy,
    currentStability: game.stability,
    activeBuffs: game.activeBuffs,
    activeDebuffs: game.activeDebuffs,
    eventApprovalModifiers: effects.approvalModifiers,
    eventStabilityModifier: effects.stabilityModifier,
    eventResourceDemandModifiers: effects.resourceDemandModifiers,
    eventStratumDemandModifiers: effects.stratumDemandModifiers,
    eventBuildingProductionModifiers: effects.buildingProductionModifiers,
    eventEffectSettings: game.eventEffectSettings,
    nations: game.nations,
    diplomacyOrganizations: game.diplomacyOrganizations,
    overseasInvestments: game.overseasInvestments,
    foreignInvestments: game.foreignInvestments,
    foreignInvestmentPolicy: game.foreignInvestmentPolicy,
    foreignInvestmentPolicyOverrides: game.foreignInvestmentPolicyOverrides,
    diplomaticReputation: game.diplomaticReputation,
    army: game.army,
    militaryQueue: game.militaryQueue,
    militaryWageRatio: game.militaryWageRatio,
    militaryCorps: game.militaryCorps,
    generals: game.generals,
    activeFronts: game.activeFronts,
    activeBattles: game.activeBattles,
    equippedIdeologies: getEquippedIdeologyEntries(game.equippedIdeologies, game.ideologyCollection),
    ideologySynergies: IDEOLOGY_SYNERGIES as SimulationParams['ideologySynergies'],
    antiSynergies: IDEOLOGY_ANTI_SYNERGIES as SimulationParams['antiSynergies'],
    ideologyMetrics: memory.ideologyMetrics,
    tick: game.daysElapsed,
    gameSpeed: 1,
    _gameSpeed: game.gameSpeed,
    _isLowPerformance: isLowPerformanceActive(),
  };
}
