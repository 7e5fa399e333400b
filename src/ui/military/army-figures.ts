import { getBuilding } from '../../content/buildings';
import type { BuildingId, PerBuilding, PerResource, ResourceId } from '../../content/records';
import { toFiniteNumber } from '../../platform/numbers';
import { getMilitaryCapacity, getMilitarySize } from '../../runtime/training-orders';
import type { GameState } from '../../state/game-state';
import { calculateDailyUpkeep } from '../../war/army-upkeep';
import { mergeArmies } from '../../war/player-army';
import type { Army, MilitaryQueueEntry } from '../../war/records';
import {
  type ArmyExpense,
  calculateArmyExpense,
  calculateArmyPopulation,
  calculateArmyResourceCost,
  getUnitPopulationCost,
  sumUnitCounts,
} from '../../war/units';

export type ArmyGame = Pick<
  GameState,
  | 'army'
  | 'militaryCorps'
  | 'militaryQueue'
  | 'buildings'
  | 'resources'
  | 'market'
  | 'epoch'
  | 'population'
  | 'militaryWageRatio'
  | 'dailyMilitaryExpense'
  | 'modifiers'
  | 'difficulty'
> & { isAtWar: boolean };

export const getBatchSize = ({ count }: Pick<MilitaryQueueEntry, 'count'>): number => toFiniteNumber(count, 1);

const countQueued = (queue: readonly MilitaryQueueEntry[]): number =>
  queue.reduce((sum, entry) => sum + getBatchSize(entry), 0);

interface ArmyFigures {
  units: number;
  /** Of them, those who serve in corps. */
  inCorps: number;
  /** People under arms, and those who will be. */
  activePeople: number;
  queuedPeople: number;
  /** Units that need a place, whether they serve or train. */
  placesUsed: number;
  places: number;
  queued: number;
  training: number;
  /** Units a day, as the barracks are counted; the day itself may let more begin. */
  trainingCapacity: number;
}

function getTrainingCapacity(buildings: PerBuilding): number {
  const barracks = (Object.entries(buildings) as [BuildingId, number][]).reduce(
    (sum, [id, count]) => (getBuilding(id)?.output.militaryCapacity ? sum + count : sum),
    0,
  );
  return barracks > 0 ? Math.min(50, Math.floor(5 * (1 + Math.log2(barracks) * 0.5))) : 5;
}

export function summarizeArmy(game: ArmyGame): ArmyFigures {
  const { militaryQueue, buildings } = game;
  const army = mergeArmies(game);
  return {
    units: sumUnitCounts(army),
    inCorps: sumUnitCounts(army) - sumUnitCounts(game.army),
    activePeople: calculateArmyPopulation(army),
    queuedPeople: militaryQueue.reduce(
      (sum, entry) => sum + getUnitPopulationCost(entry.unitId) * getBatchSize(entry),
      0,
    ),
    placesUsed: getMilitarySize(game),
    places: getMilitaryCapacity(buildings),
    queued: countQueued(militaryQueue),
    training: countQueued(militaryQueue.filter(({ status }) => status === 'training')),
    trainingCapacity: getTrainingCapacity(buildings),
  };
}

interface UpkeepRow {
  resource: ResourceId;
  /** Goods a day. */
  amount: number;
  /** Silver a day. */
  value: number;
  isCovered: boolean;
}

/** The goods that the army as it stands takes in a day. */
function getUpkeep(game: ArmyGame): PerResource {
  const { difficulty, isAtWar, dailyMilitaryExpense } = game;
  return calculateDailyUpkeep(mergeArmies(game), { difficulty, isAtWar, factor: dailyMilitaryExpense?.upkeepFactor });
}

/** Also goods that the country doesn't know yet: it pays for them all the same. */
export function listUpkeep(game: ArmyGame): UpkeepRow[] {
  const { market, resources, epoch } = game;
  const upkeep = getUpkeep(game);
  const { breakdown } = calculateArmyResourceCost(mergeArmies(game), market.prices, epoch, upkeep);
  return (Object.entries(upkeep) as [ResourceId, number][]).map(([resource, amount]) => ({
    resource,
    amount,
    value: breakdown[resource] ?? 0,
    isCovered: (resources[resource] ?? 0) >= amount,
  }));
}

/** What the last day cost; an army that has seen none yet costs what the next one will. */
export function getArmyExpense(game: ArmyGame): Pick<ArmyExpense, 'dailyExpense' | 'epochMultiplier' | 'scalePenalty'> {
  const { dailyMilitaryExpense, market, epoch, population, militaryWageRatio } = game;
  if (dailyMilitaryExpense && dailyMilitaryExpense.dailyExpense > 0) return dailyMilitaryExpense;
  const army = mergeArmies(game);
  return calculateArmyExpense(army, market.prices, epoch, population || 100, militaryWageRatio, getUpkeep(game));
}

/** Rows that the queue shows when it is too long to show them all. */
const FIRST_ROWS = 5;
const MOST_ROWS = 20;

interface QueueSummary {
  /** They stand at the head of the queue, so a row's place is its place there. */
  shown: readonly MilitaryQueueEntry[];
  laterUnits: number;
  /** By unit, in the order in which they come. */
  later: Army;
}

export function summarizeQueue(queue: readonly MilitaryQueueEntry[]): QueueSummary {
  if (queue.length <= MOST_ROWS) return { shown: queue, laterUnits: 0, later: {} };
  const rest = queue.slice(FIRST_ROWS);
  const later: Army = {};
  for (const entry of rest) later[entry.unitId] = (later[entry.unitId] ?? 0) + getBatchSize(entry);
  return { shown: queue.slice(0, FIRST_ROWS), laterUnits: countQueued(rest), later };
}
