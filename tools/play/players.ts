import { quoteBuildings } from '../../src/actions/building-costs';
import type { GameActions } from '../../src/actions/game-actions';
import { quoteTech } from '../../src/actions/research';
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

function chooseBuilding(game: GameState): BuildingDefinition | undefined {
  const available = BUILDINGS.filter((building) => isBuildingAvailable(building, game.epoch, game.techsUnlocked));
  const idle = game.popStructure.unemployed ?? 0;
  const free = Object.entries(game.jobsAvailable).reduce(
    (sum, [role, slots]) => sum + Math.max(0, slots - (game.popStructure[role as 'peasant'] ?? 0)),
    0,
  );
  const canPay = ({ id }: BuildingDefinition): boolean => !quoteBuildings(id, 1, game)?.missing;
  const isUsable = ({ input = {} }: BuildingDefinition): boolean =>
    (Object.keys(input) as ResourceId[]).every(
      (id) => isResourceUnlocked(id, game.epoch, game.techsUnlocked) && (game.resources[id] ?? 0) > 20,
    );
  if (game.population >= game.maxPop - 2 && free >= 0) {
    const homes = available.filter(({ output }) => (output.maxPop ?? 0) > 0).filter(canPay);
    const best = homes.sort((one, other) => (other.output.maxPop ?? 0) - (one.output.maxPop ?? 0))[0];
    if (best) return best;
  }
  if (idle <= 1 || free > 3) return undefined;
  const scored = available
    .filter((building) => countJobs(building) > 0 && isUsable(building) && canPay(building))
    .map((building) => {
      let need = 0;
      for (const key in building.output) {
        const id = key as ResourceId;
        if (id === 'maxPop' || id === 'militaryCapacity') continue;
        const days = getDaysOfStock(game, id);
        const shortage = days < 20 ? 3 : days < 60 ? 1 : 0.1;
        const knowledge = id === 'science' ? 2 : id === 'culture' ? 1 : 0;
        need += shortage + knowledge;
      }
      const { profit } = calculateBuildingProfit(building, game.market, game.taxPolicies);
      return { building, score: need + Math.max(-2, Math.min(3, profit / countJobs(building))) };
    })
    .sort((one, other) => other.score - one.score);
  return scored[0] && scored[0].score > 0 ? scored[0].building : undefined;
}

function research(store: GameStore, actions: GameActions): void {
  const game = store.getState();
  const affordable = TECHS.filter(({ id, epoch }) => epoch <= game.epoch && !game.techsUnlocked.includes(id))
    .sort((one, other) => (one.cost.science ?? 0) - (other.cost.science ?? 0))
    .find(({ id }) => quoteTech(id, game).ok);
  if (affordable) actions.researchTech(affordable.id);
  if (actions.canUpgradeEpoch()) actions.upgradeEpoch();
}

const steady: Player = (store, actions) => {
  if (store.getState().daysElapsed % 3 !== 0) return;
  for (let built = 0; built < 3; built += 1) {
    const building = chooseBuilding(store.getState());
    if (!building) break;
    actions.buyBuilding(building.id);
  }
  research(store, actions);
};

const bold: Player = (store, actions) => {
  steady(store, actions);
};

export const PLAYERS: Readonly<Record<string, Player>> = { idle: () => {}, steady, bold };
