import { quoteBuildings } from '../../src/actions/building-costs';
import type { GameActions } from '../../src/actions/game-actions';
import { getEpochTechRequirement, quoteEpoch } from '../../src/actions/research';
import { BUILDINGS } from '../../src/content/buildings';
import { isResourceUnlocked } from '../../src/content/costs';
import { EPOCHS } from '../../src/content/epochs';
import type { BuildingDefinition, PerResource, ResourceId, StratumId } from '../../src/content/records';
import { getResource } from '../../src/content/resources';
import { calculateBuildingProfit } from '../../src/government/economic-systems';
import { isBuildingAvailable } from '../../src/government/officials/ministers';
import type { GameState } from '../../src/state/game-state';
import type { GameStore } from '../../src/state/game-store';

/** What the player puts aside: goods and silver that he doesn't build with. */
export type Savings = PerResource;

const PURCHASES_A_ROUND = 5;
const PEOPLE_A_STEP = 300;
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

function scoreBuilding(game: GameState, building: BuildingDefinition, goal: PerResource): number {
  const jobs = countJobs(building);
  let need = 0;
  for (const id of listGoods(building.output)) {
    if (id === 'maxPop' || id === 'militaryCapacity' || id === 'silver') continue;
    need = Math.max(need, getUrgency(game, id, goal));
  }
  const { profit } = calculateBuildingProfit(building, game.market, game.taxPolicies);
  const people = (game.buildings[building.id] ?? 0) * jobs;
  return need + Math.max(-1, Math.min(1, profit / jobs / 4)) - (3 * people) / Math.max(20, game.population);
}

/** Homes while everybody has work, work while somebody has none. */
function rankBuildings(game: GameState, goal: PerResource): BuildingDefinition[] {
  const available = BUILDINGS.filter((building) => isBuildingAvailable(building, game.epoch, game.techsUnlocked));
  const vacancies = countVacancies(game);
  const wanted = Math.max(1, Math.ceil(game.population * 0.03));
  if (vacancies >= wanted) {
    if (game.maxPop - game.population > wanted) return [];
    const price = (building: BuildingDefinition): number =>
      (quoteBuildings(building.id, 1, game)?.silver ?? 0) / (building.output.maxPop ?? 1);
    return available
      .filter(({ output }) => (output.maxPop ?? 0) > 0)
      .map((building) => ({ building, price: price(building) }))
      .sort((one, other) => one.price - other.price)
      .map(({ building }) => building);
  }
  const canWork = ({ input }: BuildingDefinition): boolean =>
    listGoods(input).every(
      (id) =>
        !isResourceUnlocked(id, game.epoch, game.techsUnlocked) ||
        (game.resources[id] ?? 0) > 20 ||
        // Electricity can't be stored.
        (game.market.supply[id] ?? 0) > (game.market.demand[id] ?? 0),
    );
  return available
    .filter((building) => countJobs(building) > 0 && canWork(building))
    .map((building) => ({ building, score: scoreBuilding(game, building, goal) }))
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
  return {
    goal: { ...price.cost, silver: price.silver, culture: next.req.culture ?? 0 },
    isNear:
      isKnown && game.population >= (next.req.population ?? 0) && missing < game.taxes.total * LONGEST_SAVING_DAYS,
  };
}

/** Builds what the country lacks most, as far as the savings allow. */
export function buildWhatIsShort(store: GameStore, actions: GameActions, savings: Savings): void {
  for (let built = 0; built < PURCHASES_A_ROUND; built += 1) {
    const game = store.getState();
    const { goal } = getNextEra(game);
    // A larger country is built in larger steps.
    const step = Math.max(1, Math.floor(game.population / PEOPLE_A_STEP));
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
    const choices = rankBuildings(game, goal).slice(0, CHOICES);
    const steps = [step, Math.ceil(step / 10), 1];
    // What is most wanted comes first, however few can be paid; then whatever can be built in number.
    const orders =
      built === 0
        ? choices.flatMap((building) => steps.map((count) => ({ building, count })))
        : steps.flatMap((count) => choices.map((building) => ({ building, count })));
    const order = orders.find(({ building, count }) => isAffordable(building, count));
    if (!order) return;
    actions.buyBuilding(order.building.id, order.count);
  }
}
