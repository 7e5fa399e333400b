import type { BuildingDefinition, ResourceId } from '../../content/records';
import type { Day } from '../day';
import {
  type BuildingsAtWork,
  type GoodFlow,
  type GoodsMarket,
  getLevelFigures,
  type StandingBuildings,
  type StandingLevel,
  sumWork,
} from './building-figures';

// The goods that the buildings of a kind find today, and how much work these allow.

export interface Workplace {
  building: BuildingDefinition;
  standing: StandingBuildings;
  /** The multiple of the plain work that the hands could do. */
  workload: number;
  /** What the owners can spend on a day's work. */
  funds: number;
  market: GoodsMarket;
}

export interface BuildingSupply {
  /** What the buildings do today: upgraded ones that lack their goods work like those of a level below. */
  atWork: BuildingsAtWork;
  /** What that takes at full work, savings and waste included. */
  inputs: readonly GoodFlow[];
  /** The share of the work for which there are goods: 0 to 1. */
  limit: number;
  limiting: ResourceId | undefined;
  /** What upgraded buildings miss most, when some work below their level. Silver: their owners can't pay for the rest. */
  missedByUpgrades: ResourceId | undefined;
  /** Silver for each unit of the multiplier, taxes included. */
  cost: number;
}

export function findSupply(day: Day, place: Workplace): BuildingSupply {
  const { building, standing, workload, market } = place;
  const { prices, taxRates, isKnown } = market;
  let atWork: BuildingsAtWork = standing;
  let inputs = modifyInputs(day, place, standing.inputs);
  const missedByUpgrades = standing.hasUpgradeInputs ? findMissed(day, place, inputs) : undefined;
  if (missedByUpgrades) {
    atWork = restUpgrades(day, place);
    inputs = modifyInputs(day, place, atWork.inputs);
  }
  let limit = 1;
  let limiting: ResourceId | undefined;
  let cost = 0;
  for (const { id, at, isReal, amount } of inputs) {
    const need = amount * workload;
    // What the country doesn't know yet is simply not used.
    if (!isKnown[at] || !(need > 0)) continue;
    if (isReal) cost += amount * (prices[at] as number) * (1 + (taxRates[at] as number));
    const share = getStock(day, id) / need;
    if (share >= limit || isUpgradeInput(building, id)) continue;
    limit = share;
    limiting = id;
  }
  return { atWork, inputs, limit, limiting, missedByUpgrades, cost };
}

export const getStock = (day: Day, good: ResourceId): number => Math.max(0, day.resources[good] ?? 0);

/** Officials and ideologies make goods go further; waste makes them go less far. */
function modifyInputs(
  { bonuses }: Day,
  { building: { id: buildingId, cat }, standing }: Workplace,
  inputs: readonly GoodFlow[],
): readonly GoodFlow[] {
  const { resourceWaste, ideoBuildingInputMod: costs } = bonuses;
  const modifier =
    (bonuses.officialProductionInputCost[buildingId] ?? 0) +
    (bonuses.stanceProductionInputCost[buildingId] ?? 0) +
    (costs[cat] ?? 0) +
    (costs._global ?? 0);
  if (!standing.makesGoods || (modifier === 0 && !hasEntries(resourceWaste))) return inputs;
  const factor = Math.max(0.2, 1 + modifier);
  return inputs.map(({ id, at, isReal, amount }) => ({
    id,
    at,
    isReal,
    amount: amount * factor * Math.max(0, 1 + (resourceWaste[id] ?? 0)),
  }));
}

function hasEntries(map: object): boolean {
  for (const _ in map) return true;
  return false;
}

/** Whether only upgraded buildings need a good. */
const isUpgradeInput = ({ input }: BuildingDefinition, good: ResourceId): boolean => input?.[good] === undefined;

type Need = readonly [good: ResourceId, amount: number];

/** What only upgraded buildings need for the day, and the silver that it costs. */
function listUpgradeNeeds({ building, workload, market }: Workplace, inputs: readonly GoodFlow[]): Need[] {
  const needs: Need[] = [];
  let cost = 0;
  for (const { id, at, isReal, amount } of inputs) {
    const need = amount * workload;
    if (!market.isKnown[at] || !(need > 0) || !isUpgradeInput(building, id)) continue;
    needs.push([id, need]);
    if (isReal) cost += need * (market.prices[at] as number) * (1 + (market.taxRates[at] as number));
  }
  if (cost > 0) needs.push(['silver', cost]);
  return needs;
}

function findMissed(day: Day, place: Workplace, inputs: readonly GoodFlow[]): ResourceId | undefined {
  let missed: ResourceId | undefined;
  let lowest = 1;
  for (const [good, need] of listUpgradeNeeds(place, inputs)) {
    const share = (good === 'silver' ? place.funds : getStock(day, good)) / need;
    if (share >= lowest) continue;
    lowest = share;
    missed = good;
  }
  return missed;
}

/**
 * A good that only upgraded buildings need holds back these alone: those that it doesn't reach, or whose owners can't
 * pay for it, do the work of the level below. The highest levels are served first.
 */
function restUpgrades(day: Day, place: Workplace): BuildingsAtWork {
  const { building, standing, workload, funds, market } = place;
  const levels: StandingLevel[] = [];
  const work = (level: number, count: number): void => {
    if (count > 0) levels.push({ level, count, figures: getLevelFigures(building, level) });
  };
  const countAt = (level: number): number => standing.levels.find((entry) => entry.level === level)?.count ?? 0;
  // To the last coin, rounding would make the day's work look too dear.
  const left = new Map<ResourceId, number>([['silver', funds * (1 - 1e-9)]]);
  const getLeft = (good: ResourceId): number => left.get(good) ?? getStock(day, good);

  let resting = 0;
  for (let level = standing.levels[standing.levels.length - 1]?.level ?? 0; level > 0; level -= 1) {
    const needs = listUpgradeNeeds(place, modifyInputs(day, place, getLevelFigures(building, level).inputs));
    const willing = countAt(level) + resting;
    const served = needs.reduce((count, [good, need]) => Math.min(count, getLeft(good) / need), willing);
    for (const [good, need] of needs) left.set(good, getLeft(good) - served * need);
    work(level, served);
    resting = willing - served;
  }
  // Some upgrades do away with an input. Whoever falls back on it takes what the others leave, and never stops them.
  const plain = countAt(0);
  const upgraded = getLevelFigures(building, 1).config;
  for (const { id, at, amount } of modifyInputs(day, place, getLevelFigures(building).inputs)) {
    const need = amount * workload;
    if (!market.isKnown[at] || !(need > 0) || upgraded.input[id] !== undefined) continue;
    resting = Math.min(resting, Math.max(0, getStock(day, id) / need - plain));
  }
  work(0, plain + resting);
  return sumWork(levels);
}
