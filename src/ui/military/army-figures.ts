import { DAYS_PER_YEAR } from '../../content/calendar';
import { formatNumberShortCN } from '../../content/format-number';
import type { PerResource, ResourceId } from '../../content/records';
import { toFiniteNumber } from '../../platform/numbers';
import { getDailyTrainingStartLimit, getMilitaryCapacity, getMilitarySize } from '../../runtime/training-orders';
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
  WARTIME_UPKEEP_FACTOR,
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
  /** Units that may begin in a day. */
  dailyStarts: number;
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
    dailyStarts: getDailyTrainingStartLimit(buildings),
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

/** What to tell a player whose country would starve within a year of war, or does so now, because of its army. */
export function warnOfWarFamine(game: ArmyGame & Pick<GameState, 'rates'>): string | null {
  const { resources, rates, dailyMilitaryExpense } = game;
  const eaten = getUpkeep({ ...game, isAtWar: true }).food ?? 0;
  const eatenNow = dailyMilitaryExpense?.resourceConsumption.food ?? getUpkeep(game).food ?? 0;
  const loss = eaten - eatenNow - (rates.food ?? 0);
  // Others may eat more than is harvested too.
  if (loss <= 0 || eaten < loss / 2) return null;
  const days = Math.floor((resources.food ?? 0) / loss);
  if (days >= DAYS_PER_YEAR) return null;
  const when = game.isAtWar ? '' : '开战后';
  return `${when}军队每日吃掉 ${formatNumberShortCN(eaten)} 粮食，收成供不上：存粮只够 ${days} 天。`;
}

/** What the last day cost; an army that has seen none yet costs what the next one will. */
export function getArmyExpense(game: ArmyGame): Pick<ArmyExpense, 'dailyExpense' | 'epochMultiplier' | 'scalePenalty'> {
  const { dailyMilitaryExpense, market, epoch, population, militaryWageRatio } = game;
  if (dailyMilitaryExpense && dailyMilitaryExpense.dailyExpense > 0) return dailyMilitaryExpense;
  const army = mergeArmies(game);
  return calculateArmyExpense(army, market.prices, epoch, population || 100, militaryWageRatio, getUpkeep(game));
}

/** What a war would cost in silver; a scarce good in the soldiers' packs makes it many times dearer. */
export function describeWarCost(game: ArmyGame): string {
  const rule = `开战期间，全军每日的军费与补给为平时的 ${WARTIME_UPKEEP_FACTOR} 倍`;
  const cost = getArmyExpense(game).dailyExpense * (game.isAtWar ? 1 : WARTIME_UPKEEP_FACTOR);
  if (!(cost > 0)) return `${rule}。`;
  const days = Math.floor(Math.max(0, game.resources.silver ?? 0) / cost);
  return `${rule}：每日约 ${formatNumberShortCN(cost)} 银币，国库够付 ${formatNumberShortCN(days)} 天。`;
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
