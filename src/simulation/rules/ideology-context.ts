/*
 * Boils the parameters down to the counts and averages by which ideologies are judged and their
 * rewards scaled. `buildIdeologyContext` counts buildings and units first and passes its building
 * total on to `getIdeologyScaling`, which can also be called alone and then adds up the buildings
 * itself. Nothing here writes to the parameters, though the context carries several of their maps
 * and lists as they are, not as copies.
 */
import { BUILDINGS } from '../../content/buildings';
import { getCompletedProductionChains } from '../../content/production-chains';
import type { PerBuilding } from '../../content/records';
import type { IdeologyEvaluationContext } from '../../ideology/effects';
import { buildIdeologyScalingContext, type IdeologyScalingContext } from '../../ideology/scaling';
import { sanitizeAmount, toFiniteNumber } from '../../platform/numbers';
import { getUnitType } from '../../war/units';
import type { SimulationParams } from '../contract';

/** Mean approval of the strata that have one; 50 when none has. */
export function averageApproval(classApproval: SimulationParams['classApproval'] = {}): number {
  // An approval of 0 counts; what is no finite number does not. 80, 30 and NaN give 55.
  const values = Object.values(classApproval).filter((value) => typeof value === 'number' && Number.isFinite(value));
  return values.length > 0 ? values.reduce((sum, value) => sum + value, 0) / values.length : 50;
}

/**
 * A nation that is both a vassal and annexed counts once.
 */
const isSubject = ({ vassalOf, isAnnexed }: { vassalOf?: string | null; isAnnexed?: boolean }): boolean =>
  vassalOf === 'player' || isAnnexed === true;

/** How large the country is, as ideologies scale their rewards. */
export function getIdeologyScaling(
  params: SimulationParams,
  population = params.population,
  totalBuildings = Object.values(params.buildings).reduce((sum, count) => sum + sanitizeAmount(count), 0),
): IdeologyScalingContext {
  // The default total adds up every entry of `params.buildings`, while the one from
  // `buildIdeologyContext` covers the ids in the table of buildings.
  return buildIdeologyScalingContext({
    epoch: params.epoch,
    ideologyMetrics: params.ideologyMetrics,
    population,
    totalBuildings,
    militarySize: Object.values(params.army ?? {}).reduce<number>((sum, count) => sum + sanitizeAmount(count), 0),
    vassalCount: (params.nations ?? []).filter(isSubject).length,
  });
}

/** The country as converters and conditional bonuses see it. */
export function buildIdeologyContext(params: SimulationParams, isAtWar: boolean): IdeologyEvaluationContext {
  const { nations = [], officials = [], merchantState, army = {}, popStructure = {} } = params;
  const buildingCounts: PerBuilding = {};
  const buildingCategoryCounts: Record<string, number> = { all: 0 };
  let totalBuildings = 0;
  // Goes by the table, which supplies the category. Buildings with a count of 0 get no entry, so a
  // missing key means none.
  for (const { id, cat } of BUILDINGS) {
    const count = sanitizeAmount(params.buildings[id]);
    if (count <= 0) continue;
    buildingCounts[id] = count;
    buildingCategoryCounts[cat] = (buildingCategoryCounts[cat] ?? 0) + count;
    totalBuildings += count;
  }
  // Written after the loop, so that `all` is the sum over all categories.
  buildingCategoryCounts.all = totalBuildings;

  const unitCategoryCounts: Record<string, number> = { all: 0, _all: 0 };
  let militarySize = 0;
  for (const id in army) {
    const count = sanitizeAmount(army[id]);
    militarySize += count;
    // A unit without a known category still adds to the size of the army, so the categories can
    // sum to less than `all`.
    const category = getUnitType(id)?.category;
    if (category) unitCategoryCounts[category] = (unitCategoryCounts[category] ?? 0) + count;
  }
  // Both spellings carry the same total and have to be kept equal.
  unitCategoryCounts.all = militarySize;
  unitCategoryCounts._all = militarySize;

  // The war score in the context is that of the first enemy in the list, not a sum over all wars.
  const enemies = nations.filter((nation) => nation.isAtWar);
  // Friendly nations are those with a relation of at least 50 that are neither annexed nor at war.
  return {
    popStructure,
    epoch: params.epoch,
    techsUnlocked: params.techsUnlocked ?? [],
    resources: params.resources,
    completedChains: getCompletedProductionChains(params.buildings).length,
    buildingCategoryCounts,
    buildingCounts,
    totalBuildings,
    officialCount: officials.length,
    officials,
    isAtWar,
    warCount: enemies.length,
    warScore: toFiniteNumber(enemies[0]?.warScore),
    stability: params.currentStability || 50,
    population: toFiniteNumber(params.population),
    treasury: toFiniteNumber(params.resources.silver),
    unemployment: toFiniteNumber(popStructure.unemployed),
    friendlyCount: nations.filter((nation) => !nation.isAnnexed && !nation.isAtWar && nation.relation >= 50).length,
    vassalCount: nations.filter(isSubject).length,
    tradeVolume: (merchantState?.pendingTrades ?? []).reduce((sum, { amount }) => sum + toFiniteNumber(amount), 0),
    legitimacy: params.previousLegitimacy ?? 50,
    avgApproval: averageApproval(params.classApproval),
    militarySize,
    unitCategoryCounts,
    classLivingStandard: params.classLivingStandard ?? {},
    classApproval: params.classApproval ?? {},
    rulingCoalition: params.rulingCoalition ?? [],
    ideologyScaling: getIdeologyScaling(params, params.population, totalBuildings),
  };
}
