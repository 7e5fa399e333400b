/*
 * Moves the result of a simulated day into the next state without losing what the player did while
 * it was computed. Three versions meet here: what was sent to the simulation, what it returned,
 * and what the store holds now; the difference between the first and the last is the player's.
 * Full results are also kept in the loop's memory, from which light days are completed. That
 * memory has to be updated before the modifiers are put together, and the nations settled before
 * the merchants are recalled.
 */
import type { PerStratum, StratumId } from '../content/records';
import type { SimulationResult } from '../simulation/contract';
import type { Nation } from '../world/records';
import type { DayApplication } from './application';
import { keepNewEffects } from './event-decay';
import type { LoopMemory } from './loop-memory';
import { recallMerchants } from './merchant-recall';
import { keepAdded, rebaseAmount, rebaseAmounts, rebaseList, rebaseNestedCounts } from './player-changes';

/**
 * Limits for the nation fields that both the day and the player can change. The floor of warScore
 * lies far below zero, so that a negative score can stand.
 */
const NATION_AMOUNTS = {
  relation: { max: 100 },
  wealth: {},
  population: {},
  budget: {},
  warScore: { min: -1e9 },
  inventory: {},
  foreignRelations: { max: 100 },
};

/** The day's own fields, with what the player changed meanwhile on top. */
export function takeOverResult(application: DayApplication): void {
  const { result, next, game, memory, prepared } = application;
  const { sent, eventEffects } = prepared;
  // Only an explicit false makes a light day; a result without the flag counts as full.
  const isFull = result._isFullTick !== false;
  // This has to come first: lastFull is replaced by a new object in there, and the modifiers below
  // are read from it.
  rememberFullResult(memory, result, isFull);
  const { lastFull } = memory;

  // Rebased fields take the result, the value sent and the value in the store. A field assigned
  // straight from the result replaces whatever the store holds, so one that the player can change
  // during the day must not be handled that way.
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
  next.taxShock = rebaseAmounts<PerStratum>(result.taxShock, sent.taxShock, game.taxShock);
  next.activeBuffs = keepAdded(result.activeBuffs, sent.activeBuffs, game.activeBuffs);
  next.activeDebuffs = result.activeDebuffs;
  next.effectiveTaxModifier = result.effectiveTaxModifier;
  next.legitimacyTaxModifier = result.legitimacyTaxModifier;
  // These come from the effects prepared before the simulation, not from its result.
  next.eventApprovalModifiers = eventEffects.approvalModifiers;
  next.stability = rebaseAmount(result.stability, sent.stability, game.stability, { max: 100 });
  next.legitimacy = result.legitimacy;
  next.taxes = result.taxes;
  next.stateBuildingSilverOutput = result.stateBuildingSilverOutput;
  next.dailyMilitaryExpense = result.dailyMilitaryExpense;
  next.jobFill = result.jobFill;
  next.jobsAvailable = result.jobsAvailable;
  next.buildingJobsRequired = result.buildingJobsRequired;
  // A day that brings no figures leaves the former ones standing.
  next.classFinancialData = result.classFinancialData ?? game.classFinancialData;
  // A light day doesn't touch these two fields. On a full day a missing breakdown becomes empty
  // instead of keeping old figures.
  if (isFull) {
    next.approvalBreakdown = result.approvalBreakdown ?? {};
    next.buildingFinancialData = result.buildingFinancialData ?? {};
  }
  // Later spreads win: what a light day brings lies over the last full modifiers, and what it
  // leaves out is filled from them. The sources are those of the last full day, which on a full
  // day is this one, or null if there are none.
  next.modifiers = { ...lastFull.modifiers, ...result.modifiers, sources: lastFull.modifiers?.sources ?? null };

  next.officials = rebaseList(result.officials, sent.officials, game.officials, { wealth: {}, loyalty: { max: 100 } });
  next.officialsSimCursor = result.officialsSimCursor;
  next.officialCapacity = result.effectiveOfficialCapacity;
  next.lastMinisterExpansionDay = result.lastMinisterExpansionDay;
  // Without buildings in the result, next keeps what it has.
  if (result.buildings) next.buildings = rebaseAmounts(result.buildings, sent.buildings, game.buildings);
  next.buildingUpgrades = rebaseNestedCounts(result.buildingUpgrades, sent.buildingUpgrades, game.buildingUpgrades);

  next.overseasInvestments = rebaseList(result.overseasInvestments, sent.overseasInvestments, game.overseasInvestments);
  next.foreignInvestments = rebaseList(result.foreignInvestments, sent.foreignInvestments, game.foreignInvestments);
  next.nations = rebaseList(result.nations, sent.nations, game.nations, NATION_AMOUNTS);
  // The copying is needed only when rebasing has made a new list; the result's own list is left as
  // it is.
  if (next.nations !== result.nations) next.nations = ownNations(next.nations, game.nations);
  // Fields of the result win over those in the store. The recall gets the rebased nations, so it
  // has to follow them.
  next.merchantState = recallMerchants({ ...game.merchantState, ...result.merchantState }, next.nations);
  if (result._cleanedNationIds) next.cleanedNationIds = [...game.cleanedNationIds, ...result._cleanedNationIds];
  // The comparison is by identity: an untouched object means that the player changed nothing, and
  // the result is taken whole. Otherwise the organizations are rebased one by one, while the other
  // fields still come from the result.
  next.diplomacyOrganizations =
    sent.diplomacyOrganizations === game.diplomacyOrganizations
      ? result.diplomacyOrganizations
      : {
          ...result.diplomacyOrganizations,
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
  // The set finds the very objects of the store, not equal ones. Of three nations, one of them
  // added by the player, just that one is copied.
  const before = new Set(stored);
  return nations.map((nation) => (before.has(nation) ? { ...nation } : nation));
}

/**
 * Works on a copy, so the result keeps its own influence. A shift of -3 turns 12 into 9; a stratum
 * without influence starts from 0, and shifts of 0 add no entry.
 */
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
  // Missing market figures are dropped, so that they can't overwrite remembered ones in the merge
  // below; 0 and false are figures and stay. This holds on light days too.
  const seen = Object.fromEntries(Object.entries(market).filter(([, value]) => value != null));
  memory.lastFull = { ...memory.lastFull, ...seen };
  if (!isFull) return;
  const { rates, buildingFinancialData, approvalBreakdown, modifiers, foreignInvestmentStats } = result;
  // On a full day these five are replaced as they are, even by undefined, unlike the market
  // figures above.
  Object.assign(memory.lastFull, {
    rates,
    buildingFinancialData,
    approvalBreakdown,
    modifiers,
    foreignInvestmentStats,
  });
}
