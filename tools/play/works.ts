import { BUILDINGS } from '../../src/content/buildings';
import type { BuildingId, PerResource, PerStratum, ResourceId } from '../../src/content/records';
import { getResourceBasePrice } from '../../src/content/resources';
import { sumValues } from '../../src/platform/numbers';
import type { GameState } from '../../src/state/game-state';
import { getNextPrice } from './learning';

// What a building or an upgrade of it brings the country, and how many of them it can use.

interface Works {
  id: BuildingId;
  input?: PerResource;
  output: PerResource;
  jobs?: PerStratum;
}

/** Nobody lives without the first two, and nobody builds without the third. */
export const BASICS = ['food', 'cloth', 'wood'] as const;
/** Who sees a store run dry within two years acts before it has: new fields need hands, and hands need time. */
export const FORESIGHT_DAYS = 720;
/** An unmade good is wanted by this share of the people, though nobody could ask for it yet. */
const FIRST_BUYERS = 0.005;
/** The country grows while a building pays itself back. */
const ROOM_TO_GROW = 1.15;
const DAYS_TO_A_GOAL = 120;
/** Of its usual price. */
const CHEAP = 0.6;
const FAIR = 0.8;
const SOME_MORE = 0.25;

/** What doesn't pay for itself in this time isn't built, unless it is badly missed. */
const LONGEST_PAYBACK_DAYS = 720;
/** Who has more silver than he can use can wait. */
const RICH_PATIENCE = 4;
/** Days of income. */
const FULL_TREASURY = 180;

/** More than the next aim and half a year ask for. */
export const isTreasuryFull = (game: GameState): boolean =>
  (game.resources.silver ?? 0) > getNextPrice(game) + Math.max(1, game.taxes.total) * FULL_TREASURY;

export const getPatience = (game: GameState): number =>
  LONGEST_PAYBACK_DAYS * (isTreasuryFull(game) ? RICH_PATIENCE : 1);

export const listGoods = (goods: PerResource = {}): ResourceId[] => Object.keys(goods) as ResourceId[];

export function countJobs({ jobs = {} }: Pick<Works, 'jobs'>): number {
  return Object.values(jobs).reduce((sum, slots) => sum + slots, 0);
}

/** Units a day, over the last days: of one day alone a ship that came in says too much. */
function averageFlow(series: readonly number[] | undefined, today = 0): number {
  return series?.length ? series.reduce((sum, amount) => sum + amount, 0) / series.length : today;
}

export const getSupply = ({ market }: GameState, id: ResourceId): number =>
  averageFlow(market.supplyHistory?.[id], market.supply[id]);
export const getDemand = ({ market }: GameState, id: ResourceId): number =>
  averageFlow(market.demandHistory?.[id], market.demand[id]);

/** Until a store that is used faster than it fills is empty. */
export function countDaysLeft(game: GameState, id: ResourceId): number {
  const loss = getDemand(game, id) - getSupply(game, id);
  return loss > 0 ? (game.resources[id] ?? 0) / loss : Number.POSITIVE_INFINITY;
}

/** Silver a day. */
export const getIncomePerHead = ({ classIncome, population }: GameState): number =>
  sumValues(classIncome) / Math.max(1, population);

export const isGood = (id: ResourceId): boolean => id !== 'silver' && id !== 'maxPop' && id !== 'militaryCapacity';

/** What a building yields for what its table says: the bonuses of its age and of knowledge. */
export function getYieldFactor({ buildingFinancialData }: GameState, id: BuildingId): number {
  const own = buildingFinancialData[id]?.baseMultiplier ?? 0;
  if (own > 0.5) return own;
  let sum = 0;
  let count = 0;
  for (const books of Object.values(buildingFinancialData)) {
    if (books.baseMultiplier <= 0.5) continue;
    sum += books.baseMultiplier;
    count += 1;
  }
  return count > 0 ? sum / count : 1;
}

/** Silver a day that one of them adds to what the country makes, whoever gets it. */
export function getAddedValue(game: GameState, { id, input, output }: Works): number {
  const value = (goods?: PerResource): number =>
    listGoods(goods).reduce((sum, good) => {
      const price = good === 'silver' ? 1 : isGood(good) ? (game.market.prices[good] ?? 0) : 0;
      return sum + (goods?.[good] ?? 0) * price;
    }, 0);
  return (value(output) - value(input)) * getYieldFactor(game, id);
}

/** Part of what a building makes, by worth: less is a by-product, for which nobody builds it. */
const MAIN_SHARE = 0.4;

/** What a building is built for. */
export function listMainProducts({ market }: GameState, { output }: Pick<Works, 'output'>): ResourceId[] {
  const value = (good: ResourceId): number =>
    (output[good] ?? 0) * (good === 'silver' ? 1 : (market.prices[good] ?? 0) || getResourceBasePrice(good));
  const total = listGoods(output).reduce((sum, good) => sum + value(good), 0);
  return listGoods(output).filter((good) => value(good) >= total * MAIN_SHARE);
}

/** Units a day that the makers of a good would yield if they all worked. */
export function getCapacity(game: GameState, good: ResourceId): number {
  let aDay = 0;
  for (const { id, output } of BUILDINGS) {
    const standing = game.buildings[id] ?? 0;
    if (standing > 0 && output[good]) aDay += output[good] * standing * getYieldFactor(game, id);
  }
  return aDay;
}

/** Whether those who make a good already will have the rest of it in time, beside what is used up meanwhile. */
export function canCatchUp(game: GameState, good: ResourceId, target: number): boolean {
  const missing = target - (game.resources[good] ?? 0);
  return missing <= 0 || missing < (getCapacity(game, good) - getDemand(game, good)) * DAYS_TO_A_GOAL;
}

/** Units a day that the country could use beyond what it makes; below 0 there is too much. */
function getGap(game: GameState, id: ResourceId, goal: PerResource): number {
  const supply = getSupply(game, id);
  const wanted = Math.max(getDemand(game, id), supply > 0 ? 0 : game.population * FIRST_BUYERS) * ROOM_TO_GROW;
  const forGoal = Math.max(0, (goal[id] ?? 0) - (game.resources[id] ?? 0)) / DAYS_TO_A_GOAL;
  return wanted + forGoal - supply;
}

/** There is more of it than anybody pays for. */
const isCheap = ({ market, resources }: GameState, id: ResourceId, goal: PerResource): boolean =>
  (resources[id] ?? 0) > (goal[id] ?? 0) && (market.prices[id] ?? 0) < getResourceBasePrice(id) * CHEAP;

/** Sells for little, and still more is made than anybody buys. */
export const isGlut = (game: GameState, id: ResourceId, goal: PerResource): boolean =>
  isGood(id) && isCheap(game, id, goal) && getGap(game, id, goal) < 0;

/** How many more of them the country can use. */
export function countUseful(game: GameState, { id, output }: Works, goal: PerResource): number {
  const made = listGoods(output).filter(isGood);
  if (made.length === 0 || (output.silver ?? 0) > 0) return Number.POSITIVE_INFINITY;
  const goods = made.filter((good) => !isCheap(game, good, goal));
  if (goods.length === 0) return 0;
  const factor = getYieldFactor(game, id);
  const missing = Math.max(...goods.map((good) => getGap(game, good, goal) / ((output[good] ?? 1) * factor)));
  // Builders use wood and bricks too, and nobody counts them: a good price says that there is room for some more.
  const isDear = goods.some((good) => (game.market.prices[good] ?? 0) > getResourceBasePrice(good) * FAIR);
  return Math.max(missing, isDear ? 1 + (game.buildings[id] ?? 0) * SOME_MORE : 0);
}
