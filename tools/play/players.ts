import { quoteBuildings } from '../../src/actions/building-costs';
import type { GameActions } from '../../src/actions/game-actions';
import { getEpochTechRequirement, quoteEpoch, quoteTech } from '../../src/actions/research';
import { BUILDINGS } from '../../src/content/buildings';
import { isResourceUnlocked } from '../../src/content/costs';
import type { BuildingDefinition, ResourceId } from '../../src/content/records';
import { TECHS } from '../../src/content/techs';
import { calculateBuildingProfit } from '../../src/government/economic-systems';
import { isBuildingAvailable } from '../../src/government/officials/ministers';
import type { GameState } from '../../src/state/game-state';
import type { GameStore } from '../../src/state/game-store';

/** Somebody who plays with the player's own actions and nothing else. */
export type Player = (store: GameStore, actions: GameActions) => void;

function countJobs({ jobs = {} }: BuildingDefinition): number {
  return Object.values(jobs).reduce((sum, slots) => sum + slots, 0);
}

/** How many days the goods that the country uses will last. */
function getDaysOfStock(game: GameState, id: ResourceId): number {
  const demand = game.market.demand[id] ?? 0;
  return demand > 0 ? (game.resources[id] ?? 0) / demand : Number.POSITIVE_INFINITY;
}

/** Positions that nobody fills. */
function countVacancies(game: GameState): number {
  return Object.entries(game.jobsAvailable).reduce(
    (sum, [role, slots]) => sum + Math.max(0, slots - (game.popStructure[role as 'peasant'] ?? 0)),
    0,
  );
}

/** Homes while everybody has work, work while somebody has none: whatever the country lacks most. */
function chooseBuilding(game: GameState): BuildingDefinition | undefined {
  const available = BUILDINGS.filter(
    (building) =>
      isBuildingAvailable(building, game.epoch, game.techsUnlocked) && !quoteBuildings(building.id, 1, game)?.missing,
  );
  const room = game.maxPop - game.population;
  const vacancies = countVacancies(game);
  const wanted = Math.max(1, Math.ceil(game.population * 0.03));
  if (vacancies >= wanted) {
    if (room > wanted) return undefined;
    const price = (building: BuildingDefinition): number =>
      (quoteBuildings(building.id, 1, game)?.silver ?? 0) / (building.output.maxPop ?? 1);
    return available
      .filter(({ output }) => (output.maxPop ?? 0) > 0)
      .sort((one, other) => price(one) - price(other))[0];
  }
  const isUsable = ({ input = {} }: BuildingDefinition): boolean =>
    (Object.keys(input) as ResourceId[]).every(
      (id) => isResourceUnlocked(id, game.epoch, game.techsUnlocked) && getDaysOfStock(game, id) > 10,
    );
  const scored = available
    .filter((building) => countJobs(building) > 0 && isUsable(building))
    .map((building) => ({ building, score: scoreBuilding(game, building) }))
    .sort((one, other) => other.score - one.score);
  return scored[0] && scored[0].score > 0 ? scored[0].building : undefined;
}

function scoreBuilding(game: GameState, building: BuildingDefinition): number {
  let need = 0;
  for (const key in building.output) {
    const id = key as ResourceId;
    if (id === 'science') need += (game.resources.science ?? 0) < 200 * (game.epoch + 1) ** 2 ? 2 : 0.5;
    else if (id !== 'maxPop' && id !== 'militaryCapacity') {
      const days = getDaysOfStock(game, id);
      need += days < 30 ? 3 : days < 90 ? 1 : 0;
    }
  }
  const { profit } = calculateBuildingProfit(building, game.market, game.taxPolicies);
  const standing = game.buildings[building.id] ?? 0;
  return need + Math.max(-2, Math.min(2, profit / countJobs(building))) - standing / (10 + game.population / 20);
}

/** Learns what it can pay. Returns the silver to be saved for what only silver is missing for. */
function research(store: GameStore, actions: GameActions): number {
  const game = store.getState();
  const { techsUnlocked } = game;
  const [next] = TECHS.filter(
    ({ id, epoch, prerequisites = [] }) =>
      epoch <= game.epoch &&
      !techsUnlocked.includes(id) &&
      prerequisites.every((other) => techsUnlocked.includes(other)),
  ).sort((one, other) => (one.cost.science ?? 0) - (other.cost.science ?? 0));
  const answer = next && quoteTech(next.id, game);
  if (next && answer?.ok) actions.researchTech(next.id);
  if (actions.canUpgradeEpoch()) actions.upgradeEpoch();
  const price = quoteEpoch(game);
  if (price?.missing === 'silver' && getEpochTechRequirement(game.epoch, game.techsUnlocked).isTechRequirementMet) {
    return price.silver;
  }
  return answer && !answer.ok && answer.quote?.missing === 'silver' ? answer.quote.silver : 0;
}

const steady: Player = (store, actions) => {
  if (store.getState().daysElapsed % 3 !== 0) return;
  const reserve = research(store, actions);
  for (let built = 0; built < 5; built += 1) {
    const game = store.getState();
    const building = chooseBuilding(game);
    const silver = game.resources.silver ?? 0;
    if (!building || silver - (quoteBuildings(building.id, 1, game)?.silver ?? 0) < reserve * 0.8) break;
    actions.buyBuilding(building.id);
  }
};

const bold: Player = (store, actions) => {
  steady(store, actions);
};

export const PLAYERS: Readonly<Record<string, Player>> = { idle: () => {}, steady, bold };
