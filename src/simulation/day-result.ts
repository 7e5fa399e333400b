/*
 * Turns a finished day into the result that the simulation hands over. Most fields pass straight
 * from the day, while helpers derive the stock changes, the wages really paid and the summary of
 * modifiers. It has to run after every phase that still changes the day, because it compares
 * closing stocks with opening ones and divides the wages paid by the places filled. Little is
 * copied: the result mostly shares its objects with the day, so a later write to one shows in the
 * other.
 */
import type { PerResource, PerStratum } from '../content/records';
import { STRATUM_IDS } from '../content/strata';
import { getOfficialCapacity } from '../government/officials/hiring';
import { toFiniteNumber } from '../platform/numbers';
import { calculateOverseasInvestmentSummary } from '../world/investment/summary';
import type { IdeologyRuleModsSummary, SimulationModifiers, SimulationResult } from './contract';
import type { Day } from './day';
import { REAL_RESOURCES } from './rules/goods';

/** What a finished day hands over. The costly breakdowns are there only on the days that want them. */
export function createResult(day: Day, _perf: SimulationResult['_perf']): SimulationResult {
  // On days without full breakdowns the costly fields are null, not empty, so a reader can tell
  // "not worked out today" from "nothing happened". The shortages of needs appear twice for this
  // reason: the copy under `market` follows the flag, the one at the top level is there on all
  // days.
  const { params, fullBreakdowns: isFull, bonuses } = day;
  // For `buildings`, null means that the day did not mark them as changed, and a reader has to
  // keep the map it already has. Corps, generals, fronts and battles come from the parameters and
  // not from the day, with an empty list where the parameters have none.
  return {
    resources: day.resources,
    rates: sumStockChanges(day),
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
    // Whoever gets them goes through them often.
    buildings: day.buildingsChanged ? { ...day.buildings } : null,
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

/**
 * What each stock won or lost, merchants' loads and builders' purchases included; the treasury has its own books.
 * Nobody reads the day's own rates any more.
 */
function sumStockChanges({ params, resources, rates }: Day): PerResource {
  // The opening stock is still in the parameters, since the day works on copies. This overwrites
  // whatever the phases booked as a rate: a stock that opens at 40 and closes at 55 gets 15, even
  // if the phases had noted 20. A good missing from the closing stocks counts as 0 there. Ids
  // outside `REAL_RESOURCES` keep the rate they had.
  for (const id of REAL_RESOURCES) rates[id] = (resources[id] ?? 0) - toFiniteNumber(params.resources[id]);
  // This is the day's own map, changed in place and not a copy.
  return rates;
}

/** What was really paid; a stratum nobody employed keeps the market's figure. */
function getPaidWages({ newWages, filledPlaces, paidWages }: Day): PerStratum {
  // The copy keeps `day.newWages` as the market left it, as the loop below replaces single
  // entries.
  const wages: PerStratum = { ...newWages };
  for (const id of STRATUM_IDS) {
    // With no filled places the division would give no usable wage, which is why the market's
    // figure stays. Otherwise the wage is the average per place, rounded to hundredths: 100 silver
    // paid for 3 places gives 33.33.
    const workers = filledPlaces[id];
    // No building pays officials: the market's figure follows from their salaries.
    if (workers > 0 && id !== 'official') wages[id] = Math.round((paidWages[id] / workers) * 100) / 100;
  }
  return wages;
}

/** On most days there is nothing to add, and the first map stands for both. */
function addMaps<T extends object>(one: T, other: T | undefined): T {
  // Both names point to the same object until there is something to add. A caller may therefore
  // get its own first map back and must not write into the result.
  let sum = one as Record<string, number>;
  const more = (other ?? {}) as Record<string, number>;
  // The first key makes the copy, later keys write into that copy, and `one` is never touched.
  // Adding { a: 0.5, b: 0.1 } to { a: 0.25 } gives { a: 0.75, b: 0.1 }. Without the copy the
  // events' share would end up in the day's bonuses, and `sources` would then show it as part of
  // the decrees or techs.
  for (const key in more) {
    if (sum === one) sum = { ...sum };
    sum[key] = (sum[key] ?? 0) + (more[key] ?? 0);
  }
  return sum as T;
}

/**
 * Gives the modifiers twice: summed up for use, and on days with full breakdowns also split by
 * origin.
 */
function describeModifiers(day: Day): SimulationModifiers {
  const { bonuses, params } = day;
  // All of these come from the bonuses except `epochRush`, which the day keeps among its mechanic
  // effects.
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
  // Only demand and building production have a share from events to add; supply and category
  // production pass on as the bonuses hold them. In `sources` the entries of `day.modifierSources`
  // are spread last, so one of them replaces an entry of the same name above it.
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
