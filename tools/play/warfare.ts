import { quoteBuildings } from '../../src/actions/building-costs';
import { getDiplomaticRefusal } from '../../src/actions/diplomacy';
import type { GameActions } from '../../src/actions/game-actions';
import { getPlayerPower } from '../../src/actions/sides';
import { chooseSides } from '../../src/actions/war-declaration';
import { getAIMilitaryStrengthMultiplier } from '../../src/content/difficulty';
import { RESOURCE_IDS } from '../../src/content/resources';
import type { DiplomaticEvent, EventOption } from '../../src/events/records';
import { getMilitaryCapacity, getMilitarySize, quoteRecruits } from '../../src/runtime/training-orders';
import type { GameState } from '../../src/state/game-state';
import type { GameStore } from '../../src/state/game-store';
import { calculateDailyUpkeep } from '../../src/war/army-upkeep';
import { getCorpsUnitCount } from '../../src/war/corps';
import { getPlayerFrontSide } from '../../src/war/front-line';
import { estimateNationMilitaryPower } from '../../src/war/nation-army';
import { mergeArmies } from '../../src/war/player-army';
import type { UnitId } from '../../src/war/records';
import { getAvailableUnits, sumUnitCounts, WARTIME_UPKEEP_FACTOR } from '../../src/war/units';
import { getMissingForEra } from './learning';
import { getDemand, getSupply, listGoods } from './works';

interface ArmyPlan {
  /** Of the people. */
  shareUnderArms: number;
  /** Share of the taxes that may go to the soldiers before more of them are hired. */
  shareForPay: number;
}

/** Of the harvest, for the army at war. */
const LARGEST_RATION = 0.2;
/** What even a single soldier may cost a day. */
const LEAST_PAY = 10;
const YEARS_BETWEEN_WARS = 3;
const LONGEST_WAR_DAYS = 400;
const USUAL_WAR_DAYS = 100;
/** So long the magazines last. */
const LONG_WAR_DAYS = 180;
/** Own soldiers for each of the enemy's, his allies' included. */
const SAFE_ODDS = 1.5;
/** A war that goes this badly is better lost now than later. */
const LOST_WAR_SCORE = -30;
/** So long an army may live on savings. */
const RESERVE_DAYS = 720;
/** Days of pay that stay in the treasury during a war. */
const WAR_CHEST_DAYS = 30;

const HATE = 25;

/** Whether somebody is at war with the country, or hates it enough to come. */
export const isThreatened = ({ nations }: GameState): boolean =>
  nations.some(({ isAtWar, discovered, relation = 50 }) => isAtWar || (discovered && relation < HATE));

/** Whether what these soldiers would use up in a war is made, and lasts for it: once it is gone, an army pays any price. */
function isSupplied(game: GameState, unit: UnitId, count: number): boolean {
  const upkeep = calculateDailyUpkeep({ [unit]: count }, { difficulty: game.difficulty, isAtWar: true });
  return listGoods(upkeep).every((good) => {
    const supply = getSupply(game, good);
    const loss = getDemand(game, good) + (upkeep[good] ?? 0) - supply;
    return good === 'silver' || (supply > 0 && (game.resources[good] ?? 0) > loss * LONG_WAR_DAYS);
  });
}

/** An army at war eats three times as much: one that is too large takes the people's bread, and then they rise. */
function canFeedWar(game: GameState): boolean {
  const { food = 0 } = calculateDailyUpkeep(mergeArmies(game), { difficulty: game.difficulty, isAtWar: true });
  return food < getSupply(game, 'food') * LARGEST_RATION;
}

/** Keeps an army of the best units that the country can pay and feed. */
export function raiseArmy(store: GameStore, actions: GameActions, { shareUnderArms, shareForPay }: ArmyPlan): void {
  const game = store.getState();
  const missing = Math.floor(game.population * shareUnderArms) - getMilitarySize(game);
  // A village that spends all it has on its first soldier never grows.
  const pay = Math.max(LEAST_PAY, game.dailyMilitaryExpense?.dailyExpense ?? 0);
  if (missing <= 0 || pay > game.taxes.total * shareForPay || !canFeedWar(game)) return;
  // A larger army grows in larger steps.
  const count = Math.max(1, Math.ceil(missing / 5));
  const places = getMilitaryCapacity(game.buildings) - getMilitarySize(game);
  if (places < count) {
    const barracks = Math.ceil((count - places) / 10);
    if (!quoteBuildings('barracks', barracks, game)?.missing) actions.buyBuilding('barracks', barracks);
    return;
  }
  // In peace no guns are built of what the next era waits for.
  const awaited = game.nations.some(({ isAtWar }) => isAtWar) ? {} : getMissingForEra(game);
  const unit = getAvailableUnits(game.epoch)
    .toReversed()
    .filter((id) => isSupplied(game, id, count))
    .find((id) => {
      const answer = quoteRecruits(id, count, game);
      if (!answer.ok || listGoods(answer.price.cost).some((good) => good !== 'silver' && awaited[good])) return false;
      return answer.price.silver < (game.resources.silver ?? 0) * 0.1;
    });
  if (unit) actions.recruitUnit(unit, { count, silent: true });
}

/** Whoever inherits more soldiers than the taxes can pay sends them home in peace, before they have eaten the treasury. */
export function dismissUnpayable(store: GameStore, actions: GameActions, { shareForPay }: ArmyPlan): void {
  const { nations, resources, taxes, dailyMilitaryExpense, militaryCorps } = store.getState();
  const pay = dailyMilitaryExpense?.dailyExpense ?? 0;
  const savings = (resources.silver ?? 0) / RESERVE_DAYS;
  if (pay <= Math.max(0, taxes.total) + savings || nations.some(({ isAtWar }) => isAtWar)) return;
  for (const { id, isAI } of militaryCorps) if (!isAI) actions.dissolveCorps(id);
  const share = 1 - (Math.max(0, taxes.total) * shareForPay + savings) / pay;
  for (const [id, count = 0] of Object.entries(store.getState().army)) {
    if (count > 0) actions.disbandUnit(id, Math.ceil(count * share));
  }
}

/** Asks for terms where a war drags on or goes badly, where it goes worst first. */
export function seekPeace(store: GameStore, actions: GameActions, patience: number): void {
  const game = store.getState();
  if (game.currentEvent) return;
  const [enemy] = game.nations
    .filter(
      ({ isAtWar, warDuration = 0, warScore = 0 }) => isAtWar && (warDuration > patience || warScore < LOST_WAR_SCORE),
    )
    .filter(({ id }) => !getDiplomaticRefusal(game, id, 'peace'))
    .sort((one, other) => (one.warScore ?? 0) - (other.warScore ?? 0));
  if (enemy) actions.handleDiplomaticAction(enemy.id, 'peace');
}

const PEACE_DIALOG = /^(enemy_peace_request|player_peace_proposal|ai_surrender_demand)_/;

/** Who is offered peace takes it: for silver if he must pay, rather than for land. */
export function choosePeace(
  { id }: Pick<DiplomaticEvent, 'id'>,
  open: readonly EventOption[],
): EventOption[] | undefined {
  if (!PEACE_DIALOG.test(id)) return undefined;
  const payment = open.find((option) => option.id.startsWith('pay_'));
  return payment ? [payment] : open.filter((option) => option.id !== 'reject');
}

/** Silver that nobody builds with while the army needs it. */
export function getWarChest({ nations, dailyMilitaryExpense }: GameState): number {
  return nations.some(({ isAtWar }) => isAtWar) ? WAR_CHEST_DAYS * (dailyMilitaryExpense?.dailyExpense ?? 0) : 0;
}

/** Whoever is in no corps fights nowhere: they form one, or fill up the smallest where there may be no more. */
function formCorps(store: GameStore, actions: GameActions): void {
  const { army, militaryCorps } = store.getState();
  if (sumUnitCounts(army) < 10 || actions.formCorpsOfAll()) return;
  const [smallest] = militaryCorps
    .filter(({ isAI, status }) => !isAI && status !== 'in_combat')
    .sort((one, other) => getCorpsUnitCount(one) - getCorpsUnitCount(other));
  if (smallest) actions.moveUnitsIntoCorps(smallest.id, army);
}

/** Sends everybody who is free to the fronts. */
export function defend(store: GameStore, actions: GameActions): void {
  formCorps(store, actions);
  const { activeFronts, militaryCorps } = store.getState();
  const fronts = activeFronts.filter((front) => front.status === 'active' && getPlayerFrontSide(front));
  const idle = militaryCorps.filter(({ isAI, status }) => !isAI && status === 'idle');
  idle.forEach(({ id }, index) => {
    const front = fronts[index % Math.max(1, fronts.length)];
    if (front) actions.assignToFront(front.id, id);
  });
}

/** Everybody's soldiers who would fight for a nation. */
function weighEnemies(game: GameState, target: GameState['nations'][number]): number {
  const multiplier = getAIMilitaryStrengthMultiplier(game.difficulty);
  return [target, ...chooseSides(game, target).enemies].reduce(
    (sum, nation) =>
      sum + (nation.military?.fieldedPower || estimateNationMilitaryPower(nation, game.epoch, 1, multiplier)),
    0,
  );
}

/** An army at war costs several times as much: unpaid it loses heart, and the line. */
function canPayWar({ resources, taxes, dailyMilitaryExpense }: GameState): boolean {
  const missing = (dailyMilitaryExpense?.dailyExpense ?? 0) * WARTIME_UPKEEP_FACTOR - taxes.total;
  return (resources.silver ?? 0) > missing * USUAL_WAR_DAYS;
}

/** Every few years a war against the richest of those who can be beaten. */
export function wageWars(store: GameStore, actions: GameActions): void {
  const game = store.getState();
  if (game.nations.some(({ isAtWar }) => isAtWar)) {
    defend(store, actions);
    seekPeace(store, actions, LONGEST_WAR_DAYS);
    return;
  }
  const isDue = game.daysElapsed > 720 && game.daysElapsed % (360 * YEARS_BETWEEN_WARS) < 10;
  if (!isDue || getMilitarySize(game) < 10) return;
  if (!canPayWar(game)) return;
  const strength = getPlayerPower(game);
  const [prey] = game.nations
    .filter(({ id, discovered, isAnnexed }) => id !== 'player' && discovered && !isAnnexed)
    .filter(({ id }) => !getDiplomaticRefusal(game, id, 'declare_war'))
    .filter((nation) => strength > weighEnemies(game, nation) * SAFE_ODDS)
    .sort((one, other) => (other.wealth ?? 0) - (one.wealth ?? 0));
  if (!prey) return;
  actions.handleDiplomaticAction(prey.id, 'declare_war');
  defend(store, actions);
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
