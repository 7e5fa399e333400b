import { getBuildingEffectiveConfig, getMaxUpgradeLevel } from '../../content/building-upgrades';
import { getEmployers, paysBusinessTax } from '../../content/buildings';
import type {
  BuildingDefinition,
  BuildingId,
  EffectiveBuildingConfig,
  LevelCounts,
  PerResource,
  PerStratum,
  ResourceId,
  StratumId,
} from '../../content/records';
import { getResourceBasePrice, RESOURCE_IDS } from '../../content/resources';
import { isResourceUnlocked } from '../../content/unlocks';
import type { Day } from '../day';
import { getBuildingLevelCounts } from '../tick-cache';
import { isRealResource } from './goods';

// What buildings use, make and employ, as lists: a day goes through all of them many times, and lists with places in a
// table are far quicker to go through than maps. All of it follows from the tables and from how many buildings stand.

/** The state runs what no stratum owns; its purse is the treasury. */
export type OwnerKey = StratumId | 'state';

/** An amount of a good a day. */
export interface GoodFlow {
  readonly id: ResourceId;
  /** The good's place in `RESOURCE_IDS`. */
  readonly at: number;
  /** It has a market. */
  readonly isReal: boolean;
  readonly amount: number;
}

interface JobSlots {
  readonly role: StratumId;
  readonly slots: number;
}

/** One building at a level. */
export interface LevelFigures {
  readonly config: EffectiveBuildingConfig;
  readonly owner: OwnerKey;
  readonly inputs: readonly GoodFlow[];
  readonly outputs: readonly GoodFlow[];
  readonly jobs: readonly JobSlots[];
  readonly maxPop: number;
  readonly militaryCapacity: number;
}

/** A kind of building with places for a stratum. */
export interface Employer {
  readonly building: BuildingDefinition;
  /** Of one without upgrades. */
  readonly figures: LevelFigures;
  readonly slots: number;
}

const employers = new Map<StratumId, readonly Employer[]>();

export function listEmployers(role: StratumId): readonly Employer[] {
  let list = employers.get(role);
  if (!list) {
    list = getEmployers(role).flatMap((building) => {
      const figures = getLevelFigures(building);
      const slots = figures.config.jobs[role] ?? 0;
      return slots > 0 ? [{ building, figures, slots }] : [];
    });
    employers.set(role, list);
  }
  return list;
}

export interface StandingLevel {
  readonly level: number;
  readonly count: number;
  /** Of one building. */
  readonly figures: LevelFigures;
}

export interface OwnerShare {
  readonly owner: OwnerKey;
  /** Buildings that are his. */
  readonly held: number;
}

/** Buildings of a kind at their levels, and what they use and make together at full work. */
export interface BuildingsAtWork {
  readonly levels: readonly StandingLevel[];
  readonly inputs: readonly GoodFlow[];
  readonly outputs: readonly GoodFlow[];
}

/** All buildings of a kind. */
export interface StandingBuildings extends BuildingsAtWork {
  readonly count: number;
  readonly owners: readonly OwnerShare[];
  /** Some of them need goods that the plain building does without. */
  readonly hasUpgradeInputs: boolean;
  readonly jobs: Readonly<PerStratum>;
  readonly maxPop: number;
  readonly militaryCapacity: number;
  /** Besides room for people and soldiers. */
  readonly makesGoods: boolean;
  readonly paysTax: boolean;
}

function listFlows(amounts: PerResource): GoodFlow[] {
  return (Object.entries(amounts) as [ResourceId, number][]).map(([id, amount]) => ({
    id,
    at: RESOURCE_IDS.indexOf(id),
    isReal: isRealResource(id),
    amount,
  }));
}

const figures = new WeakMap<EffectiveBuildingConfig, LevelFigures>();

export function getLevelFigures(building: BuildingDefinition, level = 0): LevelFigures {
  const config = getBuildingEffectiveConfig(building, level);
  let known = figures.get(config);
  if (!known) {
    const jobs = (Object.entries(config.jobs) as [StratumId, number][]).map(([role, slots]) => ({ role, slots }));
    const { input, output, owner = 'state' } = config;
    const { maxPop = 0, militaryCapacity = 0 } = output;
    known = { config, owner, inputs: listFlows(input), outputs: listFlows(output), jobs, maxPop, militaryCapacity };
    figures.set(config, known);
  }
  return known;
}

interface Remembered extends StandingBuildings {
  /** The record of levels that this follows from. Records are replaced, never written into. */
  recorded: LevelCounts | undefined;
}

/** On most days most kinds of buildings stand as they stood the day before. */
const remembered = new Map<BuildingId, Remembered>();

/** A day computed in a worker gets a new copy of each record, mostly with the same content. */
function haveSameLevels(id: BuildingId, one: LevelCounts | undefined, other: LevelCounts | undefined): boolean {
  for (let level = getMaxUpgradeLevel(id); level > 0; level--) if (one?.[level] !== other?.[level]) return false;
  return true;
}

export function getStandingBuildings(day: Day, building: BuildingDefinition, count: number): StandingBuildings {
  const { id } = building;
  const last = remembered.get(id);
  const recorded = day.buildingUpgrades[id];
  if (last?.count === count) {
    if (last.recorded === recorded) return last;
    if (haveSameLevels(id, last.recorded, recorded)) {
      last.recorded = recorded;
      return last;
    }
  }

  const { fullLevelCounts } = getBuildingLevelCounts(day.tick, id, day.buildingUpgrades, count);
  const levels = Object.entries(fullLevelCounts)
    .filter(([, standing]) => standing > 0)
    .map(([level, standing]) => ({
      level: Number(level),
      count: standing,
      figures: getLevelFigures(building, Number(level)),
    }));
  const owners = new Map<OwnerKey, number>();
  for (const { count, figures } of levels) owners.set(figures.owner, (owners.get(figures.owner) ?? 0) + count);
  const atWork = sumWork(levels);
  const standing = {
    count,
    levels,
    owners: Array.from(owners, ([owner, held]) => ({ owner, held })),
    inputs: atWork.inputs,
    outputs: atWork.outputs,
    hasUpgradeInputs: atWork.inputs.some((flow) => building.input?.[flow.id] === undefined),
    jobs: sumJobs(levels),
    maxPop: levels.reduce((sum, { count, figures }) => sum + figures.maxPop * count, 0),
    militaryCapacity: levels.reduce((sum, { count, figures }) => sum + figures.militaryCapacity * count, 0),
    makesGoods: atWork.outputs.some(({ id }) => id !== 'maxPop' && id !== 'militaryCapacity'),
    paysTax: paysBusinessTax(building),
    recorded,
  };
  remembered.set(id, standing);
  return standing;
}

export function sumWork(levels: readonly StandingLevel[]): BuildingsAtWork {
  return {
    levels,
    inputs: sumFlows(levels, ({ inputs }) => inputs),
    outputs: sumFlows(levels, ({ outputs }) => outputs),
  };
}

function sumFlows(
  levels: readonly StandingLevel[],
  flowsOf: (figures: LevelFigures) => readonly GoodFlow[],
): readonly GoodFlow[] {
  const sums: { -readonly [K in keyof GoodFlow]: GoodFlow[K] }[] = [];
  for (const { count, figures } of levels) {
    for (const { id, at, isReal, amount } of flowsOf(figures)) {
      const sum = sums.find((flow) => flow.at === at);
      if (sum) sum.amount += amount * count;
      else sums.push({ id, at, isReal, amount: amount * count });
    }
  }
  return sums;
}

function sumJobs(levels: readonly StandingLevel[]): PerStratum {
  const sum: PerStratum = {};
  for (const { count, figures } of levels) {
    for (const { role, slots } of figures.jobs) sum[role] = (sum[role] ?? 0) + slots * count;
  }
  return sum;
}

/** The market that buildings see, each figure in the order of `RESOURCE_IDS`. It stands still for the whole day. */
export interface GoodsMarket {
  readonly prices: readonly number[];
  /** Shares of the price that are due on what is used. */
  readonly taxRates: readonly number[];
  /** Whether the country knows the good. */
  readonly isKnown: readonly boolean[];
}

const markets = new WeakMap<Day, GoodsMarket>();

export function readGoodsMarket(day: Day): GoodsMarket {
  let market = markets.get(day);
  if (!market) {
    market = {
      prices: RESOURCE_IDS.map((id) => Math.max(0, day.prices[id] || getResourceBasePrice(id))),
      taxRates: RESOURCE_IDS.map((id) => day.resourceTaxRates[id] ?? 0),
      isKnown: RESOURCE_IDS.map((id) => isResourceUnlocked(id, day.epoch, day.techs)),
    };
    markets.set(day, market);
  }
  return market;
}
