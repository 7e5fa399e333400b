import { quoteBuildings } from '../../src/actions/building-costs';
import type { GameActions } from '../../src/actions/game-actions';
import { getEpochTechRequirement, quoteEpoch } from '../../src/actions/research';
import { BUILDINGS } from '../../src/content/buildings';
import { EPOCHS } from '../../src/content/epochs';
import type { BuildingDefinition, PerResource, ResourceId, StratumId } from '../../src/content/records';
import { getResource } from '../../src/content/resources';
import { isResourceUnlocked } from '../../src/content/unlocks';
import { calculateBuildingProfit } from '../../src/government/economic-systems';
import { isBuildingAvailable } from '../../src/government/officials/ministers';
import type { GameState } from '../../src/state/game-state';
import type { GameStore } from '../../src/state/game-store';

/** What the player puts aside: goods and silver that he doesn't build with. */
export type Savings = PerResource;

const PURCHASES_A_ROUND = 5;
/** Nobody orders ten farms for a village. */
const PEOPLE_A_BUILDING = 20;
/** Share of the people who are sent elsewhere at once. */
const LARGEST_CLOSURE = 0.03;
/** Share of the people for whom homes are built at once. */
const LARGEST_GROWTH = 0.15;
const CHOICES = 8;
const DAYS_IN_STORE = 40;
const BASICS = ['food', 'cloth'] as const;
/** An era that would take longer to save for waits until the country has grown. */
const LONGEST_SAVING_DAYS = 240;

const listGoods = (goods: PerResource = {}): ResourceId[] => Object.keys(goods) as ResourceId[];

function countJobs({ jobs = {} }: BuildingDefinition): number {
  return Object.values(jobs).reduce((sum, slots) => sum + slots, 0);
}

/** Positions that nobody fills. */
function countVacancies({ jobsAvailable, popStructure }: GameState): number {
  return Object.entries(jobsAvailable).reduce(
    (sum, [role, slots]) => sum + Math.max(0, slots - (popStructure[role as StratumId] ?? 0)),
    0,
  );
}

/** 0: there is plenty; 3: there is none. */
function getUrgency(game: GameState, id: ResourceId, goal: PerResource): number {
  const stock = game.resources[id] ?? 0;
  const use = (game.market.demand[id] ?? 0) * DAYS_IN_STORE;
  const forUse = use > 0 ? Math.max(0, 1 - stock / use) * 3 : 0;
  // The last part of a goal is as dear as the first: a stock that nobody adds to shrinks again.
  const target = (goal[id] ?? 0) * 1.1;
  const forGoal = stock < target ? 2 + (1 - stock / target) : 0;
  // Nobody uses a good that nobody makes: its price tells how much it is wanted.
  const dearness = (game.market.prices[id] ?? 0) / (getResource(id)?.basePrice || 1);
  const isMissing = !(game.market.supply[id] ?? 0);
  return Math.max(forUse, forGoal, isMissing ? 1.5 : 0, dearness > 3 ? Math.min(2, dearness / 6) : 0);
}

/** Whether a building would find what it works with. */
const hasInput = (game: GameState, id: ResourceId): boolean =>
  !isResourceUnlocked(id, game.epoch, game.techsUnlocked) ||
  (game.resources[id] ?? 0) > 20 ||
  // Electricity can't be stored.
  (game.market.supply[id] ?? 0) > (game.market.demand[id] ?? 0);

const LONGEST_CHAIN = 5;

/** How much each good is wanted; what a workshop lacks is wanted as much as its products. */
function weighGoods(game: GameState, goal: PerResource, available: readonly BuildingDefinition[]): PerResource {
  const urgencies: PerResource = {};
  for (const { output } of available) {
    for (const id of listGoods(output)) {
      if (id !== 'maxPop' && id !== 'militaryCapacity' && id !== 'silver') urgencies[id] ??= getUrgency(game, id, goal);
    }
  }
  for (let step = 0; step < LONGEST_CHAIN; step += 1) {
    for (const { input, output } of available) {
      const need = Math.max(0, ...listGoods(output).map((id) => urgencies[id] ?? 0));
      for (const id of listGoods(input)) {
        if (!hasInput(game, id)) urgencies[id] = Math.max(urgencies[id] ?? 0, need);
      }
    }
  }
  return urgencies;
}

function scoreBuilding(game: GameState, building: BuildingDefinition, urgencies: PerResource): number {
  const jobs = countJobs(building);
  const need = Math.max(0, ...listGoods(building.output).map((id) => urgencies[id] ?? 0));
  const { profit } = calculateBuildingProfit(building, game.market, game.taxPolicies);
  const people = (game.buildings[building.id] ?? 0) * jobs;
  // What the next age can't begin without is made at any price.
  const worst = need > 2 ? 0 : -1;
  return need + Math.max(worst, Math.min(1, profit / jobs / 4)) - (3 * people) / Math.max(20, game.population);
}

type Choice = readonly BuildingDefinition[];

const listAvailable = ({ epoch, techsUnlocked }: GameState): Choice =>
  BUILDINGS.filter((building) => isBuildingAvailable(building, epoch, techsUnlocked));

/** The cheapest homes first. */
function rankHomes(game: GameState): Choice {
  const price = ({ id, output }: BuildingDefinition): number =>
    (quoteBuildings(id, 1, game)?.silver ?? 0) / (output.maxPop ?? 1);
  return listAvailable(game)
    .filter(({ output }) => (output.maxPop ?? 0) > 0)
    .map((building) => ({ building, price: price(building) }))
    .sort((one, other) => one.price - other.price)
    .map(({ building }) => building);
}

/** The workplaces that the country misses most first. */
function rankWork(game: GameState, goal: PerResource): Choice {
  const available = listAvailable(game);
  const urgencies = weighGoods(game, goal, available);
  return available
    .filter((building) => countJobs(building) > 0 && listGoods(building.input).every((id) => hasInput(game, id)))
    .map((building) => ({ building, score: scoreBuilding(game, building, urgencies) }))
    .filter(({ score }) => score > 0)
    .sort((one, other) => other.score - one.score)
    .map(({ building }) => building);
}

/** The price of the next era, which the stocks grow toward, and whether it is time to save for it. */
export function getNextEra(game: GameState): { goal: PerResource; isNear: boolean } {
  const price = quoteEpoch(game);
  const next = EPOCHS[game.epoch + 1];
  if (!price || !next) return { goal: {}, isNear: false };
  const isKnown = getEpochTechRequirement(game.epoch, game.techsUnlocked).isTechRequirementMet;
  const missing = price.silver - (game.resources.silver ?? 0);
  // Who pays with the last grain enters the new age hungry.
  const food = (price.cost.food ?? 0) + (game.market.demand.food ?? 0) * DAYS_IN_STORE;
  const goal = { ...price.cost, ...(price.cost.food ? { food } : {}), culture: next.req.culture ?? 0 };
  return {
    goal: { ...goal, silver: price.silver },
    isNear:
      isKnown && game.population >= (next.req.population ?? 0) && missing < game.taxes.total * LONGEST_SAVING_DAYS,
  };
}

/** As many as a person orders at once: the buttons of the page, and a number typed in when the country is large. */
function listBatches(population: number): number[] {
  return [100, 10, 1].filter((count) => count === 1 || count * PEOPLE_A_BUILDING <= population);
}

/** Builds homes for those who will come and work for those who have none, as far as the savings allow. */
export function buildWhatIsShort(store: GameStore, actions: GameActions, savings: Savings): void {
  const { maxPop, population, popStructure } = store.getState();
  // What is built today changes these figures only tomorrow.
  let room = Math.max(0, maxPop - population);
  let vacancies = countVacancies(store.getState());
  for (let built = 0; built < PURCHASES_A_ROUND; built += 1) {
    const game = store.getState();
    const { goal } = getNextEra(game);
    const isAffordable = ({ id, output }: BuildingDefinition, count: number): boolean => {
      const price = quoteBuildings(id, count, game);
      if (!price || price.missing) return false;
      // Nobody saves while the country goes hungry or in rags.
      if (BASICS.some((good) => (output[good] ?? 0) > 0 && getUrgency(game, good, {}) > 1.5)) return true;
      if ((game.resources.silver ?? 0) - price.silver < (savings.silver ?? 0)) return false;
      // What lies far below its goal needs growth, not thrift.
      return listGoods(price.cost).every((good) => {
        const stock = game.resources[good] ?? 0;
        const goalAmount = savings[good] ?? 0;
        return good === 'silver' || stock < goalAmount / 2 || stock - (price.cost[good] ?? 0) >= goalAmount;
      });
    };
    const find = (choices: Choice): { building: BuildingDefinition; count: number } | undefined => {
      const best = choices.slice(0, CHOICES);
      const counts = listBatches(population);
      // What is most wanted comes first, however few can be paid; then whatever can be built in number.
      const orders =
        built % 2 === 0
          ? best.flatMap((building) => counts.map((count) => ({ building, count })))
          : counts.flatMap((count) => best.map((building) => ({ building, count })));
      return orders.find(({ building, count }) => isAffordable(building, count));
    };
    const needsWork = vacancies < room + (popStructure.unemployed ?? 0) + 1;
    if (!needsWork && room > population * LARGEST_GROWTH) return;
    const order = find(needsWork ? rankWork(game, goal) : rankHomes(game));
    if (!order) return;
    actions.buyBuilding(order.building.id, order.count);
    room += (order.building.output.maxPop ?? 0) * order.count;
    vacancies += countJobs(order.building) * order.count;
  }
}

/**
 * Farmers don't leave a farm that looks for more of them, even while nobody cuts wood: where the makers of something
 * badly missed are gone, some of the work that the country needs least is closed.
 */
export function closeIdleWork(store: GameStore, actions: GameActions): void {
  const game = store.getState();
  const { buildings, population, jobsAvailable, popStructure } = game;
  const standing = listAvailable(game).filter(({ id, owner }) => owner && (buildings[id] ?? 0) > 1);
  const urgencies = weighGoods(game, getNextEra(game).goal, standing);
  const getNeed = ({ output }: BuildingDefinition): number =>
    Math.max(...listGoods(output).map((id) => (id === 'silver' || id === 'maxPop' ? 1 : (urgencies[id] ?? 0))));
  const isDeserted = ({ owner = 'peasant' }: BuildingDefinition): boolean =>
    (popStructure[owner] ?? 0) < (jobsAvailable[owner] ?? 0) / 2;
  if (!standing.some((building) => getNeed(building) > 2 && isDeserted(building))) return;
  const countPlaces = (building: BuildingDefinition): number => (buildings[building.id] ?? 0) * countJobs(building);
  const [least] = standing
    .filter((building) => getNeed(building) === 0 && !isDeserted(building))
    .sort((one, other) => countPlaces(other) - countPlaces(one));
  if (!least?.owner) return;
  // Empty places close first: only what is closed beyond them sends anybody elsewhere.
  const empty = Math.max(0, (jobsAvailable[least.owner] ?? 0) - (popStructure[least.owner] ?? 0));
  const count = Math.ceil((empty + population * LARGEST_CLOSURE) / countJobs(least));
  actions.sellBuilding(least.id, Math.min(count, (buildings[least.id] ?? 0) - 1));
}
