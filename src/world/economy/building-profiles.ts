import { BUILDINGS } from '../../content/buildings';
import type { BuildingDefinition, BuildingId, ResourceId, StratumId } from '../../content/records';
import { getResourceBasePrice, RESOURCE_IDS } from '../../content/resources';
import { STRATA } from '../../content/strata';
import { toFiniteNumber } from '../../platform/numbers';
import { getPrimaryOutputResource } from '../../war/damage';
import type {
  BuildingCategory,
  BuildingCounts,
  LaborClassGroup,
  PerCategory,
  PerLaborClass,
  ResourceAmounts,
  StratumCounts,
} from '../records';
import { type GoodsList, getResourceIndex, listGoods } from './prices';
import { roundTo } from './rounding';

export const BUILDING_CATEGORIES = ['gather', 'industry', 'civic', 'military'] as const satisfies BuildingCategory[];
const LABOR_CLASS_GROUPS = ['agrarian', 'worker', 'elite', 'soldier'] as const satisfies LaborClassGroup[];

export function emptyCategoryMap(): PerCategory {
  return { gather: 0, industry: 0, civic: 0, military: 0 };
}

export function emptyClassGroupMap(): PerLaborClass {
  return { agrarian: 0, worker: 0, elite: 0, soldier: 0 };
}

/** Strata that hold jobs, as a nation's labour market sees them. */
const STRATUM_CLASS_GROUP: Readonly<Partial<Record<StratumId, LaborClassGroup>>> = {
  serf: 'agrarian',
  peasant: 'agrarian',
  lumberjack: 'agrarian',
  miner: 'agrarian',
  worker: 'worker',
  artisan: 'worker',
  engineer: 'worker',
  technician: 'worker',
  merchant: 'elite',
  capitalist: 'elite',
  official: 'elite',
  scribe: 'elite',
  cleric: 'elite',
  scientist: 'elite',
  landowner: 'elite',
  navigator: 'elite',
  soldier: 'soldier',
};

const STRATUM_IDS = Object.keys(STRATA) as StratumId[];

/** An amount of a good a day; `index` is the good's place in `RESOURCE_IDS`. */
interface GoodsFlow {
  readonly id: ResourceId;
  readonly index: number;
  readonly amount: number;
}

export interface BuildingProfile {
  readonly id: BuildingId;
  readonly category: BuildingCategory;
  readonly epoch: number;
  /** `index` is the stratum's place in its table. */
  readonly jobs: readonly { readonly index: number; readonly amount: number }[];
  readonly totalJobs: number;
  readonly jobsByClass: Readonly<PerLaborClass>;
  /** Jobs of the strata that belong to a class. */
  readonly classJobs: number;
  /** Without housing and room for troops. */
  readonly outputs: readonly GoodsFlow[];
  readonly inputs: readonly GoodsFlow[];
  readonly outputValue: number;
  readonly baseCost: readonly GoodsFlow[];
  /** How much the building adds to what the land can carry. */
  readonly capacityWeight: number;
  /** The good that it makes most of. */
  readonly mainOutput: ResourceId | null;
  /** The same, with room for troops counting as a good: what is lost when the building burns. */
  readonly damagedOutput: ResourceId | null;
}

function listFlows(amounts: Readonly<ResourceAmounts> | undefined): GoodsFlow[] {
  return Object.entries(amounts ?? {}).map(([id, amount]) => ({
    id: id as ResourceId,
    index: getResourceIndex(id),
    amount: toFiniteNumber(amount),
  }));
}

function sumValue(flows: readonly GoodsFlow[]): number {
  return flows.reduce((sum, { id, amount }) => sum + amount * getResourceBasePrice(id), 0);
}

/** On equal amounts the first listed wins. */
function findLargest(flows: readonly GoodsFlow[]): ResourceId | null {
  let largest: GoodsFlow | undefined;
  for (const flow of flows) if (!largest || flow.amount > largest.amount) largest = flow;
  return largest?.id ?? null;
}

function createProfile(building: BuildingDefinition): BuildingProfile {
  const category = building.cat;
  const jobs = Object.entries(building.jobs ?? {}).map(([stratum, amount]) => ({
    index: STRATUM_IDS.indexOf(stratum as StratumId),
    amount: toFiniteNumber(amount),
  }));
  const jobsByClass = emptyClassGroupMap();
  for (const { index, amount } of jobs) {
    const group = STRATUM_CLASS_GROUP[STRATUM_IDS[index] as StratumId];
    if (group) jobsByClass[group] += amount;
  }
  const totalJobs = jobs.reduce((sum, { amount }) => sum + amount, 0);
  const everything = listFlows(building.output);
  const outputs = everything.filter(({ id }) => id !== 'maxPop' && id !== 'militaryCapacity');
  const outputValue = sumValue(outputs);

  const made = (id: ResourceId) => everything.find((flow) => flow.id === id)?.amount ?? 0;
  const extra = {
    gather: 1.8 * made('food'),
    industry: 0,
    civic: 0.8 * totalJobs + 0.2 * made('maxPop'),
    military: 0.2 * made('militaryCapacity') + totalJobs,
  };
  return {
    id: building.id as BuildingId,
    category,
    epoch: building.epoch ?? 0,
    jobs,
    totalJobs,
    jobsByClass,
    classJobs: LABOR_CLASS_GROUPS.reduce((sum, group) => sum + jobsByClass[group], 0),
    outputs,
    inputs: listFlows(building.input),
    outputValue,
    baseCost: listFlows(building.baseCost),
    capacityWeight: Math.max(1, 0.9 * totalJobs + 0.35 * outputValue) + extra[category],
    mainOutput: findLargest(outputs),
    damagedOutput: getPrimaryOutputResource(building.output),
  };
}

/** Every building as the computer nations' economy sees it, in table order. */
export const BUILDING_ECONOMIC_PROFILES: ReadonlyMap<string, BuildingProfile> = new Map(
  BUILDINGS.map((building: BuildingDefinition) => [building.id, createProfile(building)]),
);

export interface BuildingStock {
  readonly profile: BuildingProfile;
  readonly count: number;
}

/** The buildings that a nation has, for rules that go through them more than once. */
export function listBuildings(counts: BuildingCounts | undefined): BuildingStock[] {
  const list: BuildingStock[] = [];
  for (const id in counts) {
    const count = toFiniteNumber(counts[id as BuildingId]);
    const profile = count > 0 ? BUILDING_ECONOMIC_PROFILES.get(id) : undefined;
    if (profile) list.push({ profile, count });
  }
  return list;
}

/** Turns a list in the order of `RESOURCE_IDS` into a map of the goods that occur in it. */
export function toResourceAmounts(amounts: GoodsList): ResourceAmounts {
  const map: ResourceAmounts = {};
  for (let index = 0; index < amounts.length; index++) {
    const amount = amounts[index] as number;
    if (amount !== 0) map[RESOURCE_IDS[index] as ResourceId] = amount;
  }
  return map;
}

/** The jobs that buildings offer each stratum. */
export function sumJobsByRole(buildings: readonly BuildingStock[]): StratumCounts {
  const sums = STRATUM_IDS.map(() => 0);
  for (const { profile, count } of buildings) {
    for (const { index, amount } of profile.jobs) sums[index]! += amount * count;
  }
  const jobs: StratumCounts = {};
  sums.forEach((sum, index) => {
    if (sum > 0) jobs[STRATUM_IDS[index] as StratumId] = sum;
  });
  return jobs;
}

export interface BuildingSummary {
  jobsByRole: StratumCounts;
  jobsByCategory: PerCategory;
  capacityByCategory: PerCategory;
  /** Goods a day. */
  resourceSupply: ResourceAmounts;
  resourceDemand: ResourceAmounts;
  totalJobs: number;
  totalBuildings: number;
  foodSupply: number;
  civicSupport: number;
  /** Share of the capacity that industry and civic buildings give, 0 to 1. */
  urbanProxy: number;
}

/** What a nation's buildings offer in all: jobs, room and goods. */
export function summarizeVirtualBuildings(buildings: readonly BuildingStock[]): BuildingSummary {
  const jobsByCategory = emptyCategoryMap();
  const capacityByCategory = emptyCategoryMap();
  const supply = listGoods(0);
  const demand = listGoods(0);
  let totalJobs = 0;
  let totalBuildings = 0;
  for (const { profile, count } of buildings) {
    totalBuildings += count;
    totalJobs += profile.totalJobs * count;
    jobsByCategory[profile.category] += profile.totalJobs * count;
    capacityByCategory[profile.category] += profile.capacityWeight * count;
    for (const { index, amount } of profile.outputs) supply[index]! += amount * count;
    for (const { index, amount } of profile.inputs) demand[index]! += amount * count;
  }
  const { gather, industry, civic, military } = capacityByCategory;
  const totalCapacity = gather + industry + civic + military;
  const resourceSupply = toResourceAmounts(supply);
  return {
    jobsByRole: sumJobsByRole(buildings),
    jobsByCategory,
    capacityByCategory,
    resourceSupply,
    resourceDemand: toResourceAmounts(demand),
    totalJobs,
    totalBuildings,
    foodSupply: resourceSupply.food ?? 0,
    civicSupport: civic,
    urbanProxy: totalCapacity > 0 ? roundTo((industry + civic) / totalCapacity, 3) : 0.25,
  };
}
