/*
 * Makes copies of nations that share one set of fields in one order. A nation that already has
 * exactly this shape is copied by a fixed object literal; any other is laid over a blank that
 * holds every usual field, with unknown fields kept behind them. A nation with usual fields only
 * thus takes the slower way once, and its copies take the fast one for as long as nobody adds or
 * deletes a field. Apart from the wars the copy is shallow: maps and lists are shared with the
 * original.
 */
import type { Nation } from './records';

/**
 * What a living nation comes to carry in the course of a game. Nations that get these fields one by one, each at its
 * own time, are all different to the engine, and both reading and copying them then take several times as long.
 */
function copyUsualFields(nation: Partial<Nation>): Partial<Nation> {
  // The order of these lines is the usual order. BLANK and FIELDS are derived from it, so a new
  // field is entered here and nowhere else. One that is left out isn't lost, but every nation that
  // carries it is then copied the slow way.
  return {
    id: nation.id,
    name: nation.name,
    type: nation.type,
    color: nation.color,
    desc: nation.desc,
    appearEpoch: nation.appearEpoch,
    expireEpoch: nation.expireEpoch,
    epoch: nation.epoch,
    discovered: nation.discovered,
    _discoveredBy: nation._discoveredBy,
    isAnnexed: nation.isAnnexed,
    visible: nation.visible,
    icon: nation.icon,
    isRebelNation: nation.isRebelNation,
    rebellionStratum: nation.rebellionStratum,
    isCoalitionRebellion: nation.isCoalitionRebellion,
    coalitionStrata: nation.coalitionStrata,
    population: nation.population,
    wealth: nation.wealth,
    budget: nation.budget,
    gdp: nation.gdp,
    wealthTemplate: nation.wealthTemplate,
    inventory: nation.inventory,
    nationInventories: nation.nationInventories,
    nationPrices: nation.nationPrices,
    market: nation.market,
    marketVolatility: nation.marketVolatility,
    economyTraits: nation.economyTraits,
    culturalTraits: nation.culturalTraits,
    specialAbilities: nation.specialAbilities,
    foreignPower: nation.foreignPower,
    aiDevelopment: nation.aiDevelopment,
    virtualLabor: nation.virtualLabor,
    virtualEconomy: nation.virtualEconomy,
    economyDirtyFlags: nation.economyDirtyFlags,
    aiEconomyMetrics: nation.aiEconomyMetrics,
    virtualBuildings: nation.virtualBuildings,
    virtualBuildingsForeign: nation.virtualBuildingsForeign,
    virtualBuildingsBaseline: nation.virtualBuildingsBaseline,
    tradeNeeds: nation.tradeNeeds,
    _scienceAccum: nation._scienceAccum,
    _cultureAccum: nation._cultureAccum,
    _lastEpochUpgradeTick: nation._lastEpochUpgradeTick,
    _economyMigrated: nation._economyMigrated,
    _investmentEffects: nation._investmentEffects,
    lastForeignInvestmentDay: nation.lastForeignInvestmentDay,
    lastForeignSampleDay: nation.lastForeignSampleDay,
    lastOutboundSampleDay: nation.lastOutboundSampleDay,
    overseasAssets: nation.overseasAssets,
    relation: nation.relation,
    foreignRelations: nation.foreignRelations,
    alliedWithPlayer: nation.alliedWithPlayer,
    treaties: nation.treaties,
    organizationMemberships: nation.organizationMemberships,
    lastAllianceCreationDay: nation.lastAllianceCreationDay,
    lastBlocCreationDay: nation.lastBlocCreationDay,
    openMarketUntil: nation.openMarketUntil,
    peaceTreatyUntil: nation.peaceTreatyUntil,
    installmentPayment: nation.installmentPayment,
    isAtWar: nation.isAtWar,
    warTarget: nation.warTarget,
    warReason: nation.warReason,
    warScore: nation.warScore,
    warStartDay: nation.warStartDay,
    warDuration: nation.warDuration,
    warTotalExpense: nation.warTotalExpense,
    enemyLosses: nation.enemyLosses,
    isPeaceRequesting: nation.isPeaceRequesting,
    peaceTribute: nation.peaceTribute,
    lastPeaceRequestDay: nation.lastPeaceRequestDay,
    isMercyPeaceOffering: nation.isMercyPeaceOffering,
    mercyPeaceOfferDay: nation.mercyPeaceOfferDay,
    lastMercyPeaceOfferDay: nation.lastMercyPeaceOfferDay,
    lastSurrenderDemandDay: nation.lastSurrenderDemandDay,
    tradeBlockadeUntil: nation.tradeBlockadeUntil,
    lastMilitaryActionDay: nation.lastMilitaryActionDay,
    lastDiplomaticActionDay: nation.lastDiplomaticActionDay,
    lastRaidDay: nation.lastRaidDay,
    lastLootDay: nation.lastLootDay,
    lootReserve: nation.lootReserve,
    foreignWars: nation.foreignWars,
    warPreparation: nation.warPreparation,
    warDeclarationPending: nation.warDeclarationPending,
    _warHomelandPressure: nation._warHomelandPressure,
    _multiWarDeployment: nation._multiWarDeployment,
    warEconomy: nation.warEconomy,
    aggression: nation.aggression,
    military: nation.military,
    militaryStrength: nation.militaryStrength,
    militaryQuality: nation.militaryQuality,
    vassalOf: nation.vassalOf,
    vassalType: nation.vassalType,
    tributeRate: nation.tributeRate,
    independencePressure: nation.independencePressure,
    unrest: nation.unrest,
    stability: nation.stability,
    stabilityLevel: nation.stabilityLevel,
    stabilityFactors: nation.stabilityFactors,
    dissidentOrganization: nation.dissidentOrganization,
    dissidentDailyChange: nation.dissidentDailyChange,
    rebellionProgress: nation.rebellionProgress,
    isInCivilWar: nation.isInCivilWar,
    civilWarStartDay: nation.civilWarStartDay,
    civilWarData: nation.civilWarData,
    economicGrowth: nation.economicGrowth,
    wealthLastYear: nation.wealthLastYear,
    recentDefeatDay: nation.recentDefeatDay,
    _needsBuildingReplan: nation._needsBuildingReplan,
    _epochJustUpgraded: nation._epochJustUpgraded,
  };
}

/**
 * Holds every usual field with the value undefined, to fix the order of a copy before its values
 * arrive.
 */
const BLANK = copyUsualFields({});
const FIELDS = Object.keys(BLANK);

/** All usual fields in their order, and no others: what such a copy doesn't name it would lose. */
function isUsual(nation: Nation): boolean {
  let at = 0;
  // Past the end of the list FIELDS[at] is undefined, so an extra field fails here just as one in
  // the wrong place does.
  for (const field in nation) if (field !== FIELDS[at++]) return false;
  // Catches a nation whose fields agree as far as they go but stop short of the last ones.
  return at === FIELDS.length;
}

function copyAllFields(nation: Nation): Nation {
  // Usual fields that the nation lacks stay in the copy as keys with the value undefined, so test
  // their values rather than their presence.
  const copy: Record<string, unknown> = { ...BLANK };
  // Writing to a key that the blank has keeps its place, and an unknown key goes to the end: a
  // nation with wealth, id and an unknown field, in that order, comes out with id first, wealth
  // further down and the unknown field last.
  for (const field in nation) copy[field] = nation[field as keyof Nation];
  return copy as unknown as Nation;
}

/**
 * A copy for the day to write into, its fields in the usual order. Other maps are replaced by whoever changes them;
 * into wars the rules write.
 */
export function copyNation(nation: Nation): Nation {
  const copy = isUsual(nation) ? (copyUsualFields(nation) as Nation) : copyAllFields(nation);
  if (!nation.foreignWars) return copy;
  // Up to here the copy points to the original's own map. It needs a new one before the records go
  // in, or they would replace those of the day before.
  copy.foreignWars = {};
  // One level deep: a score written into the copy's record leaves the original's alone, while
  // objects inside a record are still shared.
  for (const id in nation.foreignWars) copy.foreignWars[id] = { ...nation.foreignWars[id]! };
  return copy;
}
