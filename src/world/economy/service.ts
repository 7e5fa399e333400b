import { RESEARCH_CONFIG } from '../../content/balance';
import { debugError } from '../../platform/debug';
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import { spansMultipleOf } from '../day-span';
import type { AIDevelopmentSnapshot, EconomyDirtyFlags, Nation, VirtualEconomy, VirtualLabor } from '../records';
import { listBuildings } from './building-profiles';
import { AI_NATION_CONFIG, AIEconomyState, type EconomySurroundings } from './economy-state';
import { readEpochProgress } from './epoch-progress';
import { computeGrowthStep, type GrowthResult } from './growth';
import { updateBudget, updateInventory } from './inventory';
import { computeVirtualLabor } from './labour';
import { getAIBudgetRatio, normalizeLegacyOutliers } from './legacy';
import { buildEconomyMetrics } from './metrics';
import { computeVirtualEconomy, type EconomyCaches, readEconomyCaches } from './production';

interface NationEconomyDay extends EconomySurroundings {
  nation: Nation;
  tick: number;
  /** Wealth a head in the player's country. */
  playerPerCapitaWealth?: number;
  gameSpeed?: number;
  /** The nation's turn in the rotation: its buildings may be counted anew. */
  allowHeavyUpdate?: boolean;
  /** Day of its last turn. This turn stands for all days since. */
  previousSliceDay?: number;
  /** The record belongs to the caller, who wants it changed instead of a new one. */
  inPlace?: boolean;
}

const ALL_CLEAN: Readonly<EconomyDirtyFlags> = {
  buildingsDirty: false,
  laborDirty: false,
  resourcesDirty: false,
  warDirty: false,
  investmentDirty: false,
};

/** One day of a computer nation's economy. */
export const AIEconomyService = { update };

/** Returns a new record unless told otherwise; a nation whose figures make no sense comes back as it is. */
function update(day: NationEconomyDay): Nation {
  const { nation, tick, epoch, gameSpeed = 1, allowHeavyUpdate = true } = day;
  const state = AIEconomyState.fromLegacyFormat(nation);
  const { isValid, errors } = state.validate();
  if (!isValid) {
    console.error(`[AI Economy] Invalid state for ${nation.name}:`, errors);
    return nation;
  }

  const capacity = normalizeLegacyOutliers(state, nation, day);
  const { updateInterval } = AI_NATION_CONFIG.growth;
  if (state.lastGrowthTick < 0) state.lastGrowthTick = Math.max(0, tick - updateInterval);
  const caches = readEconomyCaches(nation);
  const flags = caches.economyDirtyFlags;

  const growth = tick - state.lastGrowthTick >= updateInterval ? grow(day, state, capacity) : undefined;

  const { inventory, stocks } = updateInventory({
    inventory: state.inventory,
    biases: state.biases,
    resourceBalance: growth?.aiDevelopment.resourceBalance,
    epoch: state.epoch,
    wealth: state.wealth,
    isAtWar: state.isAtWar,
    tick,
    gameSpeed,
    aggression: nation.aggression,
    integrity: caches.virtualEconomy.integrityByResource,
  });
  state.inventory = inventory;
  const budgetRatio = getAIBudgetRatio({
    wealth: state.wealth,
    population: state.population,
    epoch: state.epoch,
    isAtWar: state.isAtWar,
    aggression: nation.aggression,
    capacityUsage: capacity > 0 ? state.population / capacity : 0.6,
    developmentRate: state.developmentRate,
  });
  state.budget = updateBudget(state.budget, state.wealth, gameSpeed, budgetRatio);

  const { virtualLabor, virtualEconomy } = growth ?? recount(day, state, caches);
  const aiDevelopment =
    growth?.aiDevelopment ??
    refreshDevelopment(caches.aiDevelopment, virtualLabor, virtualEconomy, state.population, capacity, tick);

  const aiEconomyMetrics = buildEconomyMetrics(nation, state, epoch, {
    carryingCapacity: capacity,
    stocks,
    virtualLabor,
    virtualEconomy,
    aiDevelopment,
  });
  const next = state.writeTo(day.inPlace ? nation : { ...nation });
  // Stocks are replaced, never written into: both names may stand for one record.
  next.nationInventories = state.inventory;
  next.gdp = aiEconomyMetrics.annualOutput;
  next.aiDevelopment = aiDevelopment;
  next.virtualLabor = virtualLabor;
  next.virtualEconomy = virtualEconomy;
  next.aiEconomyMetrics = aiEconomyMetrics;
  // What has changed is counted anew every day until the nation's turn.
  next.economyDirtyFlags = allowHeavyUpdate ? { ...ALL_CLEAN } : flags;
  if (allowHeavyUpdate) accumulateResearch(next, virtualEconomy);
  return next;
}

/** Between two growth steps labour and production are worked out anew only where something changed, or once in a while. */
function recount(
  { nation, tick, epoch, allowHeavyUpdate = true, previousSliceDay = tick - 1 }: NationEconomyDay,
  { population, inventory }: AIEconomyState,
  { virtualLabor: labor, virtualEconomy, economyDirtyFlags: flags }: EconomyCaches,
): Pick<EconomyCaches, 'virtualLabor' | 'virtualEconomy'> {
  const isLaborStale =
    (allowHeavyUpdate && spansMultipleOf(30, previousSliceDay, tick)) ||
    flags.buildingsDirty ||
    flags.laborDirty ||
    !nation.virtualLabor;
  const isProductionStale =
    isLaborStale ||
    (allowHeavyUpdate && spansMultipleOf(60, previousSliceDay, tick)) ||
    flags.resourcesDirty ||
    flags.warDirty ||
    flags.investmentDirty ||
    nation.virtualEconomy?.capitalAssetValue === undefined;
  if (!isProductionStale) return { virtualLabor: labor, virtualEconomy };
  const buildings = listBuildings(nation.virtualBuildings);
  const virtualLabor = isLaborStale ? computeVirtualLabor(nation, { tick, epoch, population, buildings }) : labor;
  return {
    virtualLabor,
    virtualEconomy: computeVirtualEconomy(nation, { tick, stock: inventory, virtualLabor, buildings }),
  };
}

/** Runs the growth step that is due and takes its results into the state, within limits. */
function grow(day: NationEconomyDay, state: AIEconomyState, capacity: number): GrowthResult {
  const { nation, tick, allowHeavyUpdate = true, playerPerCapitaWealth = 0 } = day;
  const ticksSinceUpdate = Math.max(1, tick - state.lastGrowthTick);
  const caches = readEconomyCaches(nation);
  const result = computeGrowthStep({
    nation,
    tick,
    epoch: day.epoch,
    difficulty: day.difficulty,
    playerPopulation: day.playerPopulation,
    state,
    allowHeavyUpdate,
    playerPerCapitaWealth,
    ticksSinceUpdate,
    cachedVirtualLabor: nation.virtualLabor && caches.virtualLabor,
    cachedVirtualEconomy: nation.virtualEconomy && caches.virtualEconomy,
    hardCapacityLimit: capacity,
  });

  const before = state.population;
  const largestChange = Math.max(50, Math.round(0.2 * before));
  const population = Math.max(1, clampFinite(result.population, before - largestChange, before + largestChange));
  if (population !== result.population) {
    debugError('simulation', '[POP JUMP]', nation.name, before, result.population, ticksSinceUpdate, capacity);
    debugError('simulation', '[POP CLAMP]', nation.name, result.population, population, before, largestChange);
  }
  state.population = population;
  state.wealth = result.wealth;
  state.basePopulation = moveBasePopulation(nation, state, capacity);
  state.baseWealth = Math.max(120, Math.round(0.955 * state.baseWealth + 0.045 * state.wealth));
  state.growthRemainders = result.growthRemainders;
  state.lastGrowthTick = tick;
  return result;
}

/** What the land supports follows a growing people slowly, and shrinks when enemies stand deep in it. */
function moveBasePopulation(nation: Nation, state: AIEconomyState, capacity: number): number {
  const pressure = nation.isAtWar ? toFiniteNumber(nation._warHomelandPressure) : 0;
  let rate = state.population > state.basePopulation ? 0.015 : 0;
  if (pressure > 0.78) rate = -(0.005 + (pressure - 0.78) * 0.045);
  else if (pressure > 0.33) rate = 0;
  const moved = Math.max(20, Math.round(state.basePopulation * (1 + rate)));
  return Math.min(moved, Math.round(Math.max(state.basePopulation, 0.8 * capacity)));
}

/** Between two growth steps only the figures that follow the labour and production records move. */
function refreshDevelopment(
  cached: AIDevelopmentSnapshot,
  labor: VirtualLabor,
  economy: VirtualEconomy,
  population: number,
  capacity: number,
  tick: number,
): AIDevelopmentSnapshot {
  return {
    unemploymentRate: cached.unemploymentRate,
    populationChange: cached.populationChange,
    growthRemainders: cached.growthRemainders,
    wealthDeltaBreakdown: cached.wealthDeltaBreakdown,
    population,
    laborPool: labor.laborForce,
    employment: labor.employment,
    unemployment: labor.unemployment,
    jobsByRole: labor.jobsByRole ?? {},
    jobsByCategory: {},
    capacityByCategory: {},
    resourceBalance: {
      supplyByResource: economy.buildingSupplyByResource,
      demandByResource: economy.buildingDemandByResource,
      netByResource: {},
      foodBalance: 0,
      rawMaterialPressure: 0,
      processingPressure: 0,
    },
    wealthGeneration: {
      grossOutput: economy.effectiveOutput,
      localValueAdded: economy.localValueAdded,
      maintenanceCost: economy.maintenanceCost,
      tradeIncome: 0,
      warLoss: 0,
      netWealthChange: 0,
    },
    investmentPressure: 0,
    urbanProxy: 0.25,
    warRecovery: 1,
    carryingCapacity: capacity,
    foodSecurity: 1,
    populationPressure: population / Math.max(1, capacity),
    employmentRate: labor.employmentRate,
    lastUpdateTick: tick,
  };
}

/** A nation's turn in the rotation adds one day's worth of science and culture toward its next era. */
function accumulateResearch(nation: Nation, { buildingSupplyByResource }: VirtualEconomy): void {
  const science = toFiniteNumber(buildingSupplyByResource.science);
  const culture = toFiniteNumber(buildingSupplyByResource.culture);
  if (science <= 0 && culture <= 0) return;
  const { ACCUM_TICK_SCALE, WAR_SCIENCE_PENALTY, WAR_CULTURE_PENALTY } = RESEARCH_CONFIG;
  const progress = readEpochProgress(nation);
  const kept = (penalty: number) => ACCUM_TICK_SCALE * (nation.isAtWar ? 1 - penalty : 1);
  nation._scienceAccum = progress.science + science * kept(WAR_SCIENCE_PENALTY);
  nation._cultureAccum = progress.culture + culture * kept(WAR_CULTURE_PENALTY);
}
