/*
 * Gathers the day's modifiers from the cabinet, officials, ministers, technologies, decrees,
 * buffs, form of government, treaties, ideologies and epoch into the one record `day.bonuses`.
 * Most steps add to it, but some fields are set outright, so the order of the steps matters.
 * Stability from several sources is split off and added as a share before the remaining effects go
 * through the common folds. Some steps also leave their own part on the day, such as
 * `ministerEffects`, `polityEffects` and `modifierSources`, apart from the sum. Ideologies can
 * take goods from the stocks as well.
 */
import { BUILDINGS } from '../../content/buildings';
import {
  addFigures,
  applyDecreeEffects,
  applyEffectsToBonuses,
  applyPolityEffects,
  applyTechEffects,
  type BonusRecord,
  scaleEffectValues,
} from '../../content/effects';
import { EPOCHS } from '../../content/epochs';
import type { ResourceId } from '../../content/records';
import { isBuildingAvailable } from '../../content/unlocks';
import { aggregateOfficialEffects, aggregateStanceEffects } from '../../government/officials/influence';
import {
  AUTO_EXPANSION_MINISTER_ROLES,
  getMinisterDiplomaticBonus,
  getMinisterMilitaryBonus,
  getMinisterProductionBonus,
  getMinisterStat,
  getMinisterTradeBonus,
  getMinisterTrainingSpeedBonus,
  isBuildingInMinisterDomain,
} from '../../government/officials/ministers';
import { determinePolity, getPolityEffects } from '../../government/polities';
import type { MinisterPost, Official } from '../../government/records';
import {
  applyIdeologyAntiSynergies,
  applyIdeologyConverters,
  applyIdeologySynergies,
  collectIdeologyRuleMods,
  mergeMechanicRuleMods,
} from '../../ideology/converters';
import { applyIdeologyLevelEffects, applyIdeologyTriggerEffects } from '../../ideology/effects';
import type { RuleModMap, RuleModType } from '../../ideology/records';
import { toFiniteNumber } from '../../platform/numbers';
import { copyLookup } from '../../platform/records';
import { aggregateTreatyEffects } from '../../world/diplomacy/treaty-effects';
import { changeTickResource, type Day } from '../day';
import { buildIdeologyContext } from '../rules/ideology-context';
import { calculateClassInfluence } from './stability';

/** Adds up everything that changes today's figures: later phases read it in `day.bonuses`. */
export function applyBonuses(day: Day): void {
  // Officials must come before ministers, treaties and ideologies: `applyOfficials` sets fields
  // such as `tradeBonusMod`, `diplomaticBonus` and `corruption` outright and would wipe out what
  // those had added.
  applyCabinet(day);
  applyOfficials(day);
  applyMinisters(day);
  applyTechEffects(day.techs, day.bonuses);
  applyDecrees(day);
  applyBuffs(day);
  applyPolity(day);
  applyTreaties(day);
  applyIdeologies(day);
  applyEffectsToBonuses(EPOCHS[day.epoch]?.bonuses, day.bonuses);
}

/** The cabinet brings the temporary decrees along. */
function applyCabinet({ params, bonuses }: Day): void {
  const { effects, decreeEffects } = params.cabinetStatus ?? {};
  // Stability is a share here, 0.15 for instance, and goes to `stabilityBonus`. It is split off so
  // that the fold doesn't count it a second time.
  const { stability, ...decreed } = decreeEffects ?? {};
  bonuses.stabilityBonus += toFiniteNumber(stability);
  applyEffectsToBonuses(decreed, bonuses);
  bonuses.stabilityBonus += toFiniteNumber(effects?.stabilityMod);
  bonuses.organizationGrowthMod += toFiniteNumber(effects?.organizationGrowthMod);
}

function applyOfficials(day: Day): void {
  const { params, bonuses } = day;
  const { officials = [], officialsPaid = true, cabinetStatus } = params;
  const equipped = params.equippedIdeologies ?? [];
  // Only the global part of the ideologies' `official_bonus` strengthens the officials. It is
  // collected afresh because the ideologies' own step runs later and hasn't filled
  // `activeRuleMods` yet.
  const officialBonus = equipped.length > 0 ? (collectIdeologyRuleMods(equipped).official_bonus?._global ?? 0) : 0;
  const effects = scaleEffectValues(aggregateOfficialEffects(officials, officialsPaid), officialBonus);
  // The fold knows some effects under other names, hence the renaming. Stability is missing from
  // this list because it is added by hand further down, less the quarrels.
  applyEffectsToBonuses(
    {
      buildings: effects.buildings,
      buildingProductionMod: effects.buildingProductionMod,
      passive: effects.passiveGains,
      passivePercent: effects.passivePercentGains,
      stratumDemandMod: effects.decreeStratumDemandMod,
      resourceDemandMod: effects.decreeResourceDemandMod,
      resourceSupplyMod: effects.resourceSupplyMod,
      taxIncome: effects.taxBonus,
      needsReduction: effects.needsReduction,
      approval: effects.approval,
      organizationDecay: effects.organizationDecay,
      militaryBonus: effects.militaryBonus,
    },
    bonuses,
  );
  // What the common fold has counted once already counts again here: officials are worth their salary.
  day.officialApproval = effects.approval;
  bonuses.taxBonus += effects.taxBonus;
  bonuses.maxPopPercent += effects.extraMaxPop;
  bonuses.militaryBonus += effects.militaryBonus;
  // The decay is added with its sign, so a negative value lowers the growth of organization.
  bonuses.organizationGrowthMod += effects.organizationDecay;
  bonuses.scienceBonus += effects.researchSpeed;
  // Quarrels eat up stability one for one: 0.1 of stability and 0.1 of conflict leave nothing. The
  // conflict is also kept as a figure of its own.
  bonuses.stabilityBonus += effects.stability - effects.factionConflict;
  bonuses.factionConflict += effects.factionConflict;
  // From here on fields are set and not added to, which replaces whatever they held. Any other
  // contribution to them has to come after this block, as those of the stances and the cabinet do
  // below.
  bonuses.taxEfficiencyBonus = effects.taxEfficiency;
  bonuses.corruption = effects.corruption;
  bonuses.populationGrowthBonus = effects.populationGrowth;
  bonuses.militaryUpkeepMod = effects.militaryUpkeep;
  bonuses.tradeBonusMod = effects.tradeBonus;
  bonuses.buildingCostMod = effects.buildingCostMod;
  bonuses.wartimeProduction = effects.wartimeProduction;
  bonuses.resourceWaste = { ...effects.resourceWaste };
  bonuses.coalitionApproval = effects.coalitionApproval;
  bonuses.legitimacyBonus = effects.legitimacyBonus;
  bonuses.diplomaticCooldown = effects.diplomaticCooldown;
  bonuses.diplomaticIncident = effects.diplomaticIncident;
  bonuses.diplomaticBonus = effects.diplomaticBonus;
  bonuses.officialProductionInputCost = copyLookup(effects.productionInputCost);

  // The stances are judged by the state of the country. Stability comes in points from 0 to 100
  // and is handed over as a share: 50, also assumed when none is known, becomes 0.5. A total
  // influence of 0 is replaced by 1.
  const { aggregatedEffects: stance } = aggregateStanceEffects(officials, {
    classApproval: params.classApproval,
    classInfluence: params.classInfluence,
    totalInfluence: params.totalInfluence || 1,
    classLivingStandard: params.classLivingStandard ?? {},
    stability: (params.currentStability ?? 50) / 100,
    legitimacy: params.previousLegitimacy,
    taxPolicies: params.taxPolicies,
    rulingCoalition: params.rulingCoalition,
    atWar: day.isAtWar,
    population: params.population,
    epoch: day.epoch,
    prices: day.prices,
  });
  bonuses.stabilityBonus += stance.stability;
  bonuses.legitimacyBonus += stance.legitimacyBonus;
  bonuses.categoryBonuses.gather += stance.gatherBonus;
  bonuses.categoryBonuses.industry += stance.industryBonus;
  bonuses.tradeBonusMod += stance.tradeBonus;
  bonuses.scienceBonus += stance.researchSpeed;
  // Capped at 1 here and again after the cabinet's part, so the order counts: 0.9 + 0.3 is cut to
  // 1, and a cabinet that costs 0.2 then leaves 0.8, not 1.
  bonuses.taxEfficiencyBonus = Math.min(1, bonuses.taxEfficiencyBonus + stance.taxEfficiency);
  bonuses.taxBonus += stance.taxBonus;
  bonuses.buildingCostMod += stance.buildingCostMod;
  bonuses.needsReduction += stance.needsReduction;
  bonuses.populationGrowthBonus += stance.populationGrowth;
  bonuses.militaryBonus += stance.militaryBonus;
  bonuses.organizationGrowthMod += stance.organizationDecay;
  bonuses.cultureBonus += stance.cultureBonus;
  bonuses.diplomaticBonus += stance.diplomaticBonus;
  // A copy, because the cabinet's approval is added into this record below and would otherwise
  // change the stances' own result.
  bonuses.stanceApprovalEffects = { ...stance.approval };
  bonuses.stanceProductionInputCost = copyLookup(stance.productionInputCost);

  const cabinet = cabinetStatus?.effects;
  bonuses.taxEfficiencyBonus = Math.min(1, bonuses.taxEfficiencyBonus + toFiniteNumber(cabinet?.adminEfficiency));
  bonuses.tradeBonusMod += toFiniteNumber(cabinet?.tradeBonusMod);
  bonuses.diplomaticBonus += toFiniteNumber(cabinet?.diplomaticRelationsMod);
  addFigures(bonuses.stanceApprovalEffects, cabinet?.approvalBonus);
  // The fold of the decrees doesn't know this one.
  bonuses.populationGrowthBonus += toFiniteNumber(cabinetStatus?.decreeEffects?.populationGrowth);
}

/**
 * Gives nothing when the post is vacant, and also when the assigned id belongs to nobody among the
 * current officials.
 */
function findMinister({ params }: Day, post: MinisterPost): Official | undefined {
  const id = params.ministerAssignments?.[post];
  return id ? params.officials?.find((official) => official?.id === id) : undefined;
}

function applyMinisters(day: Day): void {
  const { bonuses } = day;
  // The ministers' part is collected on its own first, because it is needed twice: added to the
  // bonuses, and reported by itself in `day.ministerEffects`.
  const buildingBonuses: BonusRecord['buildingBonuses'] = {};
  const effects = { tradeBonusMod: 0, militaryBonus: 0, militaryTrainingSpeed: 0, diplomaticBonus: 0 };
  for (const post of AUTO_EXPANSION_MINISTER_ROLES) {
    const minister = findMinister(day, post);
    if (!minister) continue;
    const stat = getMinisterStat(minister, post);
    const bonus = getMinisterProductionBonus(post, stat);
    // A bonus of 0 would change no building, so the walk through all of them is spared.
    if (bonus !== 0) {
      for (const building of BUILDINGS) {
        // Buildings that the country can't put up yet get no entry, even if they lie in the
        // minister's domain.
        if (!isBuildingAvailable(building, day.epoch, day.techs) || !isBuildingInMinisterDomain(building, post))
          continue;
        // Domains may overlap: a building under two ministers who bring 0.1 and 0.05 gets 0.15.
        buildingBonuses[building.id] = (buildingBonuses[building.id] ?? 0) + bonus;
      }
    }
    // Commerce works twice, through the buildings of its domain and through trade as a whole.
    if (post === 'commerce') effects.tradeBonusMod += getMinisterTradeBonus(stat);
  }
  const general = findMinister(day, 'military');
  if (general) {
    const stat = getMinisterStat(general, 'military');
    effects.militaryBonus += getMinisterMilitaryBonus(stat);
    effects.militaryTrainingSpeed = getMinisterTrainingSpeedBonus(stat);
  }
  const diplomat = findMinister(day, 'diplomacy');
  if (diplomat) effects.diplomaticBonus += getMinisterDiplomaticBonus(getMinisterStat(diplomat, 'diplomacy'));

  // Adds to the figures building by building, so that what officials have brought to the same
  // building stays.
  addFigures(bonuses.buildingBonuses, buildingBonuses);
  bonuses.tradeBonusMod += effects.tradeBonusMod;
  bonuses.militaryBonus += effects.militaryBonus;
  bonuses.diplomaticBonus += effects.diplomaticBonus;
  // Set and not added: without a general it is 0.
  bonuses.militaryTrainingSpeed = effects.militaryTrainingSpeed;
  day.ministerEffects = { buildingBonuses, ...effects };
}

function applyDecrees({ params, temporaryDecrees, bonuses }: Day): void {
  for (const effects of Object.values(temporaryDecrees)) {
    // As with the cabinet's decrees, stability is a share and is kept away from the fold.
    const { stability, ...modifiers } = effects;
    bonuses.stabilityBonus += toFiniteNumber(stability);
    // Each temporary decree is dressed up as a list with one active decree, so that it takes the
    // same road as the permanent ones.
    applyDecreeEffects([{ active: true, modifiers }], bonuses);
  }
  // Anything but a list counts as no decrees at all.
  applyDecreeEffects(Array.isArray(params.decrees) ? params.decrees : [], bonuses);
}

function applyBuffs({ params, bonuses }: Day): void {
  for (const buff of params.activeBuffs ?? []) {
    // Tax income from an ideology's buff is booked as `virtualTaxIncome`, apart from the ordinary
    // tax bonus. Other buffs, and ideological ones without such a number, go through the fold
    // whole.
    if (buff.source !== 'ideology' || typeof buff.taxIncome !== 'number') {
      applyEffectsToBonuses(buff, bonuses);
      continue;
    }
    // The fold gets the buff without its tax income, which would otherwise count in both places.
    const { taxIncome, ...rest } = buff;
    bonuses.virtualTaxIncome += toFiniteNumber(taxIncome);
    applyEffectsToBonuses(rest, bonuses);
  }
  for (const debuff of params.activeDebuffs ?? []) applyEffectsToBonuses(debuff, bonuses);
}

function applyPolity(day: Day): void {
  const { params } = day;
  const coalition = params.rulingCoalition ?? [];
  // Where nobody governs, no form of government does anything.
  if (coalition.length === 0) return;
  // Influence is reckoned from the people and wealth in the params, so changes made to the day so
  // far don't alter the form of government.
  const { classInfluence } = calculateClassInfluence({
    popStructure: params.popStructure ?? {},
    classWealthResult: params.classWealth ?? {},
  });
  const effects = getPolityEffects(determinePolity(coalition, classInfluence).name);
  if (!effects) return;
  const { stability, ...rest } = effects;
  day.bonuses.stabilityBonus += toFiniteNumber(stability);
  applyPolityEffects(rest, day.bonuses);
  // The day keeps the full effects, stability included, while the fold above got only the rest.
  day.polityEffects = effects;
}

/** Scholars travel to the partners of an academic exchange, and come back wiser. */
function applyTreaties({ nations, tick, bonuses }: Day): void {
  // Only the `techBonus` of the treaties counts here, and it adds up over the nations: two
  // partners at 0.05 each bring 0.1. Military help from an ally doesn't enter the country's own
  // bonuses.
  for (const nation of nations) {
    if (nation.treaties?.length) bonuses.scienceBonus += aggregateTreatyEffects(nation, tick).techBonus;
  }
}

function applyIdeologies(day: Day): void {
  const { params, bonuses } = day;
  const equipped = params.equippedIdeologies ?? [];
  // Without ideologies the day keeps the `mechanicEffects`, `activeRuleMods` and `modifierSources`
  // it started with.
  if (equipped.length === 0) return;
  // The figures are copied before the ideologies change them, since the differences at the end
  // would otherwise all be 0. `industryBonus` is saved as `industryTotal` because the categories
  // have an `industry` of their own.
  const before = {
    ...bonuses.categoryBonuses,
    production: bonuses.productionBonus,
    industryTotal: bonuses.industryBonus,
  };
  applyIdeologyLevelEffects(equipped, bonuses);
  const context = buildIdeologyContext(params, day.isAtWar);
  applyIdeologyConverters(equipped, context, bonuses);
  const { resourceDrains, flatPop } = applyIdeologyTriggerEffects(equipped, context, bonuses);
  for (const key in resourceDrains) {
    const id = key as ResourceId;
    // Goods that the params don't list are passed over.
    if (!Object.hasOwn(params.resources, id)) continue;
    // A drain can't push a stock below zero: of 5 wanted with 3 in store only 3 go, and a stock
    // already below zero gives nothing.
    const taken = Math.min(resourceDrains[id] ?? 0, Math.max(0, day.resources[id] ?? 0));
    changeTickResource(day, id, -taken, 'resource_drain');
  }
  bonuses.extraMaxPop += toFiniteNumber(flatPop);

  const ids = equipped.map(({ id }) => id);
  // Synergies may bring rules of their own, so they must be settled before the rules are merged
  // and applied.
  const { mechanicEffects } = applyIdeologySynergies(ids, params.ideologySynergies ?? [], bonuses);
  applyIdeologyAntiSynergies(ids, params.antiSynergies ?? [], bonuses);
  day.mechanicEffects = mechanicEffects;
  day.activeRuleMods = mergeMechanicRuleMods(collectIdeologyRuleMods(equipped), mechanicEffects.ruleMods);
  applyRuleMods(day.activeRuleMods, bonuses);

  const { categoryBonuses } = bonuses;
  // What the ideologies alone have changed: a category that stood at 0.2 and now stands at 0.35
  // shows 0.15. Measured after synergies and anti-synergies, so both are included.
  day.modifierSources.ideologyCategoryBonus = {
    gather: categoryBonuses.gather - before.gather,
    industry: categoryBonuses.industry - before.industry,
    civic: categoryBonuses.civic - before.civic,
    military: categoryBonuses.military - before.military,
  };
  day.modifierSources.ideologyProductionBonus = bonuses.productionBonus - before.production;
  day.modifierSources.ideologyIndustryBonus = bonuses.industryBonus - before.industryTotal;
}

function applyRuleMods(mods: RuleModMap, bonuses: BonusRecord): void {
  // Two ways to read a rule: `everywhere` takes its global number, or 0 if there is none, and
  // `scopes` hands over the whole record, the `_global` entry included.
  const everywhere = (type: RuleModType): number => toFiniteNumber(mods[type]?._global);
  const scopes = (type: RuleModType): Record<string, number> => mods[type] ?? {};
  if (everywhere('corruption_mod') !== 0) {
    // Corruption of 0.1 with a rule of -0.25 ends at 0, not at -0.15. It needs the officials'
    // corruption to be set already.
    bonuses.corruption = Math.max(0, bonuses.corruption + everywhere('corruption_mod'));
  }
  bonuses.tradeBonusMod += everywhere('trade_route_mod');
  bonuses.ideoOfficialBonusMod = everywhere('official_bonus');
  // Capacity counts in whole numbers and rounds down: 2.7 gives 2, and -0.5 gives -1.
  bonuses.ideoOfficialCapacityBonus = Math.floor(everywhere('official_capacity'));
  bonuses.ideoTaxModifier = everywhere('tax_modifier');
  bonuses.ideoCooldownMod = everywhere('cooldown_mod');
  bonuses.ideoTechCostMod = everywhere('tech_cost_mod');
  bonuses.ideoPriceVolatilityMod = everywhere('price_volatility_mod');
  bonuses.ideoDiplomaticInfluence = everywhere('diplomatic_influence');
  bonuses.ideoBuildingCostMod = scopes('building_cost_mod');
  bonuses.ideoRecruitCostMod = scopes('recruit_cost_mod');
  // Whoever reads such a record has to add `_global` and the scope together, as the army's upkeep
  // does: -0.1 for all and -0.2 for a unit's category make -0.3.
  bonuses.ideoMaintenanceCostMod = scopes('maintenance_cost_mod');
  bonuses.ideoResourcePriceMod = scopes('resource_price_mod');
  bonuses.ideoWagesMod = scopes('wages_mod');
  bonuses.ideoStratumOutputMod = scopes('stratum_output_mod');
  bonuses.ideoBuildingInputMod = scopes('building_input_mod');
  bonuses.ideoUnitAttackMod = scopes('unit_attack_mod');
  bonuses.ideoUnitDefenseMod = scopes('unit_defense_mod');
}
