import { quoteBuildings } from '../../src/actions/building-costs';
import { getDiplomaticRefusal } from '../../src/actions/diplomacy';
import type { GameActions } from '../../src/actions/game-actions';
import { RESOURCE_IDS } from '../../src/content/resources';
import { getMilitaryCapacity, getMilitarySize, quoteRecruits } from '../../src/runtime/training-orders';
import type { GameStore } from '../../src/state/game-store';
import { getPlayerFrontSide } from '../../src/war/front-line';
import { getAvailableUnits, sumUnitCounts } from '../../src/war/units';

export interface ArmyPlan {
  /** Of the people. */
  shareUnderArms: number;
  /** Share of the taxes that may go to the soldiers before more of them are hired. */
  shareForPay: number;
}

/** What even a single soldier may cost a day. */
const LEAST_PAY = 10;
const YEARS_BETWEEN_WARS = 3;
const LONGEST_WAR_DAYS = 400;

/** Keeps an army of the best units that the country can pay. */
export function raiseArmy(store: GameStore, actions: GameActions, { shareUnderArms, shareForPay }: ArmyPlan): void {
  const game = store.getState();
  const missing = Math.floor(game.population * shareUnderArms) - getMilitarySize(game);
  // A village that spends all it has on its first soldier never grows.
  const pay = Math.max(LEAST_PAY, game.dailyMilitaryExpense?.dailyExpense ?? 0);
  if (missing <= 0 || pay > game.taxes.total * shareForPay) return;
  // A larger army grows in larger steps.
  const count = Math.max(1, Math.ceil(missing / 5));
  const places = getMilitaryCapacity(game.buildings) - getMilitarySize(game);
  if (places < count) {
    const barracks = Math.ceil((count - places) / 10);
    if (!quoteBuildings('barracks', barracks, game)?.missing) actions.buyBuilding('barracks', barracks);
    return;
  }
  const unit = getAvailableUnits(game.epoch)
    .toReversed()
    .find((id) => {
      const answer = quoteRecruits(id, count, game);
      return answer.ok && answer.price.silver < (game.resources.silver ?? 0) * 0.1;
    });
  if (unit) actions.recruitUnit(unit, { count, silent: true });
}

/** Asks for terms where a war drags on; which ones he takes is decided at the dialog. */
export function seekPeace(store: GameStore, actions: GameActions, patience: number): void {
  const { nations, currentEvent } = store.getState();
  const enemy = nations.find(({ isAtWar, warDuration = 0 }) => isAtWar && warDuration > patience);
  if (enemy && !currentEvent) actions.handleDiplomaticAction(enemy.id, 'peace');
}

/** Sends everybody who is free to the fronts. */
export function defend(store: GameStore, actions: GameActions): void {
  if (sumUnitCounts(store.getState().army) >= 10) actions.formCorpsOfAll();
  const { activeFronts, militaryCorps } = store.getState();
  const fronts = activeFronts.filter((front) => front.status === 'active' && getPlayerFrontSide(front));
  const idle = militaryCorps.filter(({ isAI, status }) => !isAI && status === 'idle');
  idle.forEach(({ id }, index) => {
    const front = fronts[index % Math.max(1, fronts.length)];
    if (front) actions.assignToFront(front.id, id);
  });
}

/** A war against the weakest neighbour every few years. */
export function wageWars(store: GameStore, actions: GameActions): void {
  const game = store.getState();
  if (game.nations.some(({ isAtWar }) => isAtWar)) {
    defend(store, actions);
    seekPeace(store, actions, LONGEST_WAR_DAYS);
    return;
  }
  const isDue = game.daysElapsed > 720 && game.daysElapsed % (360 * YEARS_BETWEEN_WARS) < 10;
  if (!isDue || getMilitarySize(game) < 10) return;
  const [target] = game.nations
    .filter(({ id, discovered, isAnnexed }) => id !== 'player' && discovered && !isAnnexed)
    .filter(({ id }) => !getDiplomaticRefusal(game, id, 'declare_war'))
    .sort((one, other) => (one.militaryStrength ?? 1) - (other.militaryStrength ?? 1));
  if (target) actions.handleDiplomaticAction(target.id, 'declare_war');
}

/** Sells what the country has too much of, and buys what it has too little of. */
export function trade(store: GameStore, actions: GameActions): void {
  const game = store.getState();
  const partner = game.nations.find(
    ({ id, discovered, isAtWar, isAnnexed }) =>
      id !== 'player' && discovered && !isAtWar && !isAnnexed && !getDiplomaticRefusal(game, id, 'gift'),
  );
  if (!partner) return;
  for (const action of ['trade', 'import'] as const) {
    const good = RESOURCE_IDS.find((resource) => {
      const demand = game.market.demand[resource] ?? 0;
      const stock = game.resources[resource] ?? 0;
      const isUseful = action === 'trade' ? demand > 0 && stock > demand * 200 : demand > 1 && stock < demand * 5;
      return isUseful && !getDiplomaticRefusal(game, partner.id, action, { resource, amount: 20 });
    });
    if (good) actions.handleDiplomaticAction(partner.id, action, { resource: good, amount: 20 });
  }
}
