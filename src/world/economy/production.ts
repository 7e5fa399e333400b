/*
 * Works out what a nation's buildings make, need, cost and would sell for, and condenses the
 * result into a snapshot of the nation's state. The daily update first reads the kept records,
 * filled up with defaults, and has labour and production computed again where they are stale.
 * Production is one walk over the buildings that sums goods, jobs and values, followed by factors
 * for staffing, inputs and war damage that cut the output down to what is earned. The snapshot
 * comes last, since it draws on finished labour and production records. Goods are held in lists
 * indexed by resource position until the result is built. Storing the results is left to the
 * caller.
 */
import { RESOURCE_IDS } from '../../content/resources';
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import type {
  AIDevelopmentSnapshot,
  BuildingCounts,
  EconomyDirtyFlags,
  Nation,
  PerCategory,
  ResourceAmounts,
  VirtualEconomy,
  VirtualLabor,
} from '../records';
import { getProductionIntegrity } from './building-plan';
import {
  BUILDING_CATEGORIES,
  BUILDING_ECONOMIC_PROFILES,
  type BuildingProfile,
  type BuildingStock,
  type BuildingSummary,
  emptyCategoryMap,
  emptyClassGroupMap,
  listBuildings,
  toResourceAmounts,
} from './building-profiles';
import { computeVirtualLabor } from './labour';
import { type GoodsList, listGoods, listNationPrices } from './prices';
import { roundTo } from './rounding';
import { listStocks } from './stores';

// What a nation lacks of its cached records. Shared by all readers; nobody writes into them.

const NO_LABOR: VirtualLabor = {
  laborForce: 0,
  employment: 0,
  unemployment: 0,
  employmentRate: 0,
  workforceByClass: emptyClassGroupMap(),
  jobsByClass: emptyClassGroupMap(),
  wagePressure: 1,
  lastLaborTick: 0,
};

const NO_ECONOMY: VirtualEconomy = {
  buildingDemandByResource: {},
  buildingSupplyByResource: {},
  outputByCategory: emptyCategoryMap(),
  staffingFactorByCategory: emptyCategoryMap(),
  inputFactorByCategory: emptyCategoryMap(),
  warFactorByCategory: emptyCategoryMap(),
  effectiveOutput: 0,
  localValueAdded: 0,
  profitOutflow: 0,
  treasuryIncome: 0,
  maintenanceCost: 0,
  capitalAssetValue: 0,
  lastEconomicTick: 0,
  revision: 0,
};

const NO_DEVELOPMENT: AIDevelopmentSnapshot = {
  population: 0,
  laborPool: 0,
  employment: 0,
  unemployment: 0,
  unemploymentRate: 0,
  jobsByRole: {},
  jobsByCategory: emptyCategoryMap(),
  capacityByCategory: emptyCategoryMap(),
  resourceBalance: {
    supplyByResource: {},
    demandByResource: {},
    netByResource: {},
    foodBalance: 0,
    rawMaterialPressure: 0,
    processingPressure: 0,
  },
  wealthGeneration: {
    grossOutput: 0,
    localValueAdded: 0,
    maintenanceCost: 0,
    tradeIncome: 0,
    warLoss: 0,
    netWealthChange: 0,
  },
  investmentPressure: 0,
  urbanProxy: 0.25,
  warRecovery: 1,
  carryingCapacity: 0,
  foodSecurity: 1,
  populationPressure: 0,
  employmentRate: 0,
  lastUpdateTick: 0,
};

export interface EconomyCaches {
  aiDevelopment: AIDevelopmentSnapshot;
  virtualLabor: VirtualLabor;
  virtualEconomy: VirtualEconomy;
  economyDirtyFlags: EconomyDirtyFlags;
}

/** A record that carries its last field was written whole, and is taken as it is. */
function complete<T extends object>(record: Partial<T> | undefined, lastField: unknown, defaults: T): T {
  // Defaults are laid under an incomplete record, so its own fields win. A complete one is
  // returned without a copy, which means the caller then holds the very object that sits on the
  // nation.
  return lastField === undefined ? { ...defaults, ...record } : (record as T);
}

/** The records kept on a nation, completed. A flag that it doesn't carry counts as set. */
export function readEconomyCaches(nation: Nation): EconomyCaches {
  // Production is judged by its capital value and not by its tick, so a record without that value
  // is filled up even if it carries a tick.
  const { aiDevelopment, virtualLabor, virtualEconomy, economyDirtyFlags: flags } = nation;
  return {
    aiDevelopment: complete(aiDevelopment, aiDevelopment?.lastUpdateTick, NO_DEVELOPMENT),
    virtualLabor: complete(virtualLabor, virtualLabor?.lastLaborTick, NO_LABOR),
    virtualEconomy: complete(virtualEconomy, virtualEconomy?.capitalAssetValue, NO_ECONOMY),
    economyDirtyFlags: {
      buildingsDirty: flags?.buildingsDirty !== false,
      laborDirty: flags?.laborDirty !== false,
      resourcesDirty: flags?.resourcesDirty !== false,
      warDirty: flags?.warDirty !== false,
      investmentDirty: flags?.investmentDirty !== false,
    },
  };
}

/** Silver that one building cost, at the nation's prices (in the order of `RESOURCE_IDS`). */
function priceBuilding(profile: BuildingProfile, prices: GoodsList): number {
  let cost = 0;
  // A good without a price counts as 1 silver a unit.
  for (const { index, amount } of profile.baseCost) cost += amount * (prices[index] ?? 1);
  return cost;
}

/** What buildings are worth to their owners: more when they make many goods, less when they need many. */
function estimateBuildingValue(profile: BuildingProfile, count: number, prices: GoodsList): number {
  const cost = priceBuilding(profile, prices);
  // Buildings that cost nothing still get a flat 18 silver each, so they aren't worthless in the
  // capital base that upkeep is drawn from.
  if (cost <= 0) return 18 * count;
  // Two outputs and one input give 0.72 + 0.12 - 0.04 = 0.8, so three such buildings that cost 100
  // each are worth 240.
  return cost * count * clampFinite(0.72 + 0.06 * profile.outputs.length - 0.04 * profile.inputs.length, 0.48, 1.05);
}

/** How much of each category still stands after a war, 0.35 to 1. */
function getCategoryIntegrity(current: BuildingCounts | undefined, baseline: BuildingCounts | undefined): PerCategory {
  const before = emptyCategoryMap();
  const now = emptyCategoryMap();
  // Only kinds in the baseline are compared; a kind built since then doesn't count. Within a
  // category the kinds are summed, so a surplus of one can hide the loss of another.
  for (const id in baseline) {
    const profile = BUILDING_ECONOMIC_PROFILES.get(id);
    if (!profile) continue;
    before[profile.category] += Math.max(0, toFiniteNumber(baseline[profile.id]));
    now[profile.category] += Math.max(0, toFiniteNumber(current?.[profile.id]));
  }
  const factors = emptyCategoryMap();
  for (const category of BUILDING_CATEGORIES) {
    // A category with nothing in the baseline counts as whole. With 20 buildings before and 5 now
    // the share is 0.25, which the lower bound lifts to 0.35.
    const share = before[category] > 0 ? now[category] / before[category] : 1;
    factors[category] = roundTo(clampFinite(share, 0.35, 1), 3);
  }
  return factors;
}

/**
 * This one object goes into the production record of every nation without war damage, so writing
 * into such a record's war factors would change them for all.
 */
const UNDAMAGED: Readonly<PerCategory> = { gather: 1, industry: 1, civic: 1, military: 1 };

function sumFactors(factors: Readonly<PerCategory>): number {
  return factors.gather + factors.industry + factors.civic + factors.military;
}

/** What a nation's buildings would sell for: less when they stand half empty or eat up their profit in upkeep. */
function valueCapitalAssets(
  buildings: readonly BuildingStock[],
  prices: GoodsList,
  maintenanceCost: number,
  use: number,
): number {
  let value = 0;
  for (const { profile, count } of buildings) {
    const cost = priceBuilding(profile, prices);
    const unitCost = cost > 0 ? cost : 30;
    // The whole nation's upkeep is set against each kind of building in turn. For 10 buildings at
    // 100 silver and an upkeep of 400, the divisor is 4000 and the factor 0.9; the floor of 500
    // keeps a few cheap buildings from being marked down too hard.
    const upkeep = clampFinite(1 - maintenanceCost / Math.max(500, 4 * unitCost * count), 0.72, 1);
    value += 0.68 * unitCost * count * use * upkeep;
  }
  return value;
}

interface ProductionOptions {
  tick?: number;
  /** Stocks to reckon with in place of the nation's. */
  stock?: ResourceAmounts;
  virtualLabor?: VirtualLabor;
  buildings?: readonly BuildingStock[];
}

/** The nation's production of one day, from its buildings. */
export function computeVirtualEconomy(nation: Nation, options: ProductionOptions = {}): VirtualEconomy {
  const { tick = 0 } = options;
  const stocks = listStocks(options.stock ?? nation.nationInventories ?? nation.inventory ?? {});
  const buildings = options.buildings ?? listBuildings(nation.virtualBuildings);
  // The labour computation gets the same building list, so both records rest on one count.
  const labor = options.virtualLabor ?? computeVirtualLabor(nation, { tick, buildings });
  const prices = listNationPrices(nation);
  const supply = listGoods(0);
  const demand = listGoods(0);
  const jobs = emptyCategoryMap();
  const outputByCategory = emptyCategoryMap();
  const inputFactorByCategory: PerCategory = { gather: 1, industry: 1, civic: 1, military: 1 };
  let totalBuildings = 0;
  let capitalBaseValue = 0;

  for (const { profile, count } of buildings) {
    const { category } = profile;
    totalBuildings += count;
    jobs[category] += profile.classJobs * count;
    capitalBaseValue += estimateBuildingValue(profile, count, prices);
    for (const { index, amount } of profile.outputs) {
      // Supply and demand are recorded at full capacity. Staffing, missing inputs and war damage
      // lower only the output value further down, not these amounts.
      supply[index]! += amount * count;
      outputByCategory[category] += amount * count * (prices[index] ?? 1);
    }
    // Each kind of building is set against the whole stock on its own.
    for (const { index, amount } of profile.inputs) {
      const need = amount * count;
      demand[index]! += need;
      // A need of zero would make the division below meaningless, and it can't hold anything up.
      if (need <= 0) continue;
      const cover = clampFinite((stocks[index] as number) / need, 0.25, 1);
      // The scarcest input sets the pace for its whole category. With a need of 40 and a stock of
      // 20 the cover is 0.5; another building of the category with full stocks doesn't raise it
      // again.
      if (cover < inputFactorByCategory[category]) inputFactorByCategory[category] = cover;
    }
  }

  const totalJobs = jobs.gather + jobs.industry + jobs.civic + jobs.military;
  // One rate serves all categories: 60 employed for 100 jobs give 0.6. It never falls below 0.2,
  // and a nation without any jobs counts as fully staffed.
  const staffing = totalJobs > 0 ? roundTo(clampFinite(labor.employment / totalJobs, 0.2, 1), 3) : 1;
  const staffingFactorByCategory = emptyCategoryMap();
  const integrity = getProductionIntegrity(nation);
  const warFactorByCategory = integrity
    ? getCategoryIntegrity(nation.virtualBuildings, nation.virtualBuildingsBaseline)
    : UNDAMAGED;
  let effectiveOutput = 0;
  for (const category of BUILDING_CATEGORIES) {
    // Categories that offer no jobs must not suffer from a lack of workers elsewhere.
    staffingFactorByCategory[category] = jobs[category] > 0 ? staffing : 1;
    inputFactorByCategory[category] = roundTo(inputFactorByCategory[category], 3);
    effectiveOutput +=
      outputByCategory[category] *
      staffingFactorByCategory[category] *
      inputFactorByCategory[category] *
      warFactorByCategory[category];
  }

  let inputCost = 0;
  // Inputs are charged at full need, even where the stocks cover only part of it.
  for (let index = 0; index < demand.length; index++) inputCost += demand[index]! * prices[index]!;
  // Fifty buildings with a base value of 10,000 cost 4 + 9 = 13 silver in upkeep.
  const maintenanceCost = 0.08 * totalBuildings + 0.0009 * capitalBaseValue;
  // An output of 100 with inputs worth 60 and an upkeep of 5 leaves 100 - 27 - 5 = 68. A loss is
  // cut off at zero, so the outflow and the treasury's share, both taken from this value, can't
  // turn negative.
  const localValueAdded = Math.max(0, effectiveOutput - 0.45 * inputCost - maintenanceCost);
  let foreignBuildings = 0;
  for (const { count } of listBuildings(nation.virtualBuildingsForeign)) foreignBuildings += count;
  // The mean of eight factors, four for staffing and four for inputs. War damage has no part in
  // it.
  const use = clampFinite((sumFactors(staffingFactorByCategory) + sumFactors(inputFactorByCategory)) / 8, 0.55, 1);
  // If 20 of 80 buildings are foreign, the share is 0.25 and 3 percent of the value added flows
  // out; at the cap of 0.75 it is 9 percent.
  const foreignShare = clampFinite(foreignBuildings / totalBuildings, 0, 0.75);
  return {
    buildingDemandByResource: toResourceAmounts(demand),
    buildingSupplyByResource: toResourceAmounts(supply),
    outputByCategory,
    staffingFactorByCategory,
    inputFactorByCategory,
    warFactorByCategory,
    effectiveOutput: roundTo(effectiveOutput, 2),
    localValueAdded: roundTo(localValueAdded, 2),
    profitOutflow: roundTo(localValueAdded * foreignShare * 0.12, 2),
    treasuryIncome: roundTo(localValueAdded * (nation.vassalOf === 'player' ? 0.1 : 0.08), 2),
    maintenanceCost: roundTo(maintenanceCost, 2),
    capitalBaseValue: roundTo(capitalBaseValue, 2),
    capitalAssetValue: Math.round(valueCapitalAssets(buildings, prices, maintenanceCost, use)),
    ...(integrity ? { integrityByResource: integrity } : undefined),
    lastEconomicTick: tick,
    revision: tick,
  };
}

interface DevelopmentFigures {
  tick: number;
  population: number;
  carryingCapacity: number;
  foodSecurity: number;
  warRecovery: number;
  tradeIncome: number;
  warLoss: number;
  netWealthChange: number;
  virtualLabor: VirtualLabor;
  virtualEconomy: VirtualEconomy;
  summary: BuildingSummary;
}

/** How the nation stands, for its building plan and the next growth step. */
export function buildDevelopmentSnapshot(figures: DevelopmentFigures): AIDevelopmentSnapshot {
  const { tick, population, virtualLabor, virtualEconomy, summary } = figures;
  const { resourceSupply: supply, resourceDemand: demand } = summary;
  const net: ResourceAmounts = {};
  for (const id of RESOURCE_IDS) {
    // A good that is neither made nor needed gets no entry, which keeps it apart from one whose
    // supply and demand balance at zero.
    if (supply[id] !== undefined || demand[id] !== undefined) net[id] = (supply[id] ?? 0) - (demand[id] ?? 0);
  }
  // Spread over the buildings so that large and small nations compare. A negative amount, that is
  // no pressure, becomes 0.
  const perBuilding = (amount: number) =>
    roundTo(clampFinite(amount, 0, 999_999) / Math.max(1, summary.totalBuildings), 3);
  // Positive when more is needed than made. With wood 30 short, stone 10 over and the metals even,
  // the raw material lack is 20, or 0.4 a building for 50 buildings. Processing pressure turns the
  // sign round and so measures a surplus.
  const lack = (id: 'wood' | 'stone' | 'copper' | 'iron' | 'food') => -(net[id] ?? 0);

  const laborPool = virtualLabor.laborForce;
  // At least 1, because the population is divided by it below.
  const carryingCapacity = Math.max(1, figures.carryingCapacity);
  const { localValueAdded, profitOutflow } = virtualEconomy;
  return {
    population,
    laborPool,
    employment: virtualLabor.employment,
    unemployment: virtualLabor.unemployment,
    unemploymentRate: laborPool > 0 ? roundTo(clampFinite(virtualLabor.unemployment / laborPool, 0, 1), 3) : 0,
    jobsByRole: summary.jobsByRole,
    jobsByCategory: summary.jobsByCategory,
    capacityByCategory: summary.capacityByCategory,
    resourceBalance: {
      supplyByResource: supply,
      demandByResource: demand,
      netByResource: net,
      foodBalance: roundTo(net.food ?? 0, 3),
      rawMaterialPressure: perBuilding(lack('wood') + lack('stone') + lack('copper') + lack('iron')),
      processingPressure: perBuilding(-lack('wood') - lack('stone') - lack('food')),
    },
    wealthGeneration: {
      grossOutput: virtualEconomy.effectiveOutput,
      localValueAdded,
      maintenanceCost: virtualEconomy.maintenanceCost,
      tradeIncome: figures.tradeIncome,
      warLoss: figures.warLoss,
      netWealthChange: figures.netWealthChange,
    },
    investmentPressure: roundTo(clampFinite(profitOutflow / (localValueAdded || 1), 0, 1), 3),
    urbanProxy: summary.urbanProxy,
    warRecovery: figures.warRecovery,
    carryingCapacity,
    foodSecurity: figures.foodSecurity,
    populationPressure: roundTo(clampFinite(population / carryingCapacity, 0, 3), 3),
    employmentRate: virtualLabor.employmentRate,
    lastUpdateTick: tick,
  };
}
