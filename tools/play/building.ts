import { getUpgradePrice, quoteBuildings } from '../../src/actions/building-costs';
import type { GameActions } from '../../src/actions/game-actions';
import { getBuildingEffectiveConfig, getMaxUpgradeLevel } from '../../src/content/building-upgrades';
import { BUILDINGS } from '../../src/content/buildings';
import { EPOCHS } from '../../src/content/epochs';
import type { BuildingDefinition, BuildingId, PerResource, ResourceId, StratumId } from '../../src/content/records';
import { getResource, getResourceBasePrice } from '../../src/content/resources';
import { isBuildingAvailable, isResourceUnlocked } from '../../src/content/unlocks';
import { valueAtMarket } from '../../src/simulation/rules/goods';
import type { GameState } from '../../src/state/game-state';
import type { GameStore } from '../../src/state/game-store';
import { getGoal, getNextPrice, type Savings } from './learning';
import { isThreatened } from './warfare';
import {
  BASICS,
  canCatchUp,
  countDaysLeft,
  countJobs,
  countUseful,
  FORESIGHT_DAYS,
  getAddedValue,
  getCapacity,
  getDemand,
  getIncomePerHead,
  getPatience,
  getSupply,
  getYieldFactor,
  isGlut,
  isGood,
  listGoods,
  listMainProducts,
} from './works';

const PURCHASES_A_ROUND = 5;
/** Nobody orders ten farms for a village. */
const PEOPLE_A_BUILDING = 20;
/** Share of the people who are sent elsewhere at once. */
const LARGEST_CLOSURE = 0.03;
/** Share of the people for whom homes are built at once. */
const LARGEST_GROWTH = 0.15;
const CHOICES = 8;
const BATCHES = [1000, 300, 100, 30, 10, 3, 1];
const DAYS_IN_STORE = 40;
/** The same for food and cloth where an enemy may come: he leaves a part of the harvest. */
const DAYS_OF_WAR = 120;
/** Of materials, that a building may not touch. */
const DAYS_KEPT = 20;
/** Of its usual price. */
const DEAR = 3;
const RUINOUS = 8;
const YEAR = 360;
/** Of two ways to make a good nobody takes the one that costs this much more. */
const WORTH_COMPARING = 2;
/** Share of a stock that a building may eat up although the good itself is short. */
const CRUMBS = 0.05;
/** The same for a stock that the next era waits for and nobody adds to; else a part of what is made of it. */
const SIP = 0.05;
const DAYS_OF_WORK = 1;
/** What pays for itself in this time is worth as much as something that is missing. */
const GOOD_PAYBACK_DAYS = 90;
/** Silver a head and day that is good pay in a young country. */
const GOOD_INCOME = 4;
const PEOPLE_A_PORTER = 5;
/** Share of the works that make too much of something which are closed at once. */
const CLOSED_AT_ONCE = 0.15;
const MANY_IDLE = 0.03;
/** With fewer of a kind a bad week says little. */
const MANY_WORKS = 20;
/** Of all that they could make. */
const BUSY_SHARE = 0.5;

/** Positions that nobody fills. */
function countVacancies({ jobsAvailable, popStructure }: GameState): number {
  return Object.entries(jobsAvailable).reduce(
    (sum, [role, slots]) => sum + Math.max(0, slots - (popStructure[role as StratumId] ?? 0)),
    0,
  );
}

const getReserveDays = (game: GameState, good: ResourceId): number =>
  (good === 'food' || good === 'cloth') && isThreatened(game) ? DAYS_OF_WAR : DAYS_IN_STORE;

/** 0: there is plenty; 3: there is none. */
function getUrgency(game: GameState, id: ResourceId, goal: PerResource): number {
  const stock = game.resources[id] ?? 0;
  const demand = getDemand(game, id);
  const use = demand * getReserveDays(game, id);
  const forUse = use > 0 ? Math.max(0, 1 - stock / use) * 3 : 0;
  const forLater = Math.max(0, 1 - countDaysLeft(game, id) / FORESIGHT_DAYS) * 3;
  // The last part of a goal is as dear as the first: a stock that nobody adds to shrinks again.
  const target = (goal[id] ?? 0) * 1.1;
  const forGoal = stock < target ? 2 + (1 - stock / target) : 0;
  // Nobody uses a good that nobody makes: its price tells how much it is wanted.
  const dearness = (game.market.prices[id] ?? 0) / (getResource(id)?.basePrice || 1);
  const isMissing = !(game.market.supply[id] ?? 0);
  return Math.max(forUse, forLater, forGoal, isMissing ? 1.5 : 0, dearness > 3 ? Math.min(2, dearness / 6) : 0);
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

const getPrice = (game: GameState, id: BuildingId): number => quoteBuildings(id, 1, game)?.silver ?? 0;

function scoreBuilding(game: GameState, building: BuildingDefinition, urgencies: PerResource): number {
  const jobs = countJobs(building);
  const need = Math.max(0, ...listGoods(building.output).map((id) => urgencies[id] ?? 0));
  const added = getAddedValue(game, building);
  const people = (game.buildings[building.id] ?? 0) * jobs;
  // What the next age can't begin without is made at any price.
  const worst = need > 2 ? 0 : -1;
  const gain = (added * GOOD_PAYBACK_DAYS) / Math.max(1, getPrice(game, building.id));
  return (
    need +
    // Wages follow what is earned: a place is good that brings in more than people have elsewhere.
    Math.max(worst, Math.min(1, added / jobs / Math.max(GOOD_INCOME, 2 * getIncomePerHead(game)))) +
    Math.max(0, Math.min(1, gain)) -
    (3 * people) / Math.max(20, game.population)
  );
}

type Choice = readonly BuildingDefinition[];

/** What a building costs for each unit of a good a day, with a year's pay of those who work there. */
function getUnitPrice(game: GameState, building: BuildingDefinition, good: ResourceId): number {
  const pay = countJobs(building) * getIncomePerHead(game) * YEAR;
  return (getPrice(game, building.id) + pay) / ((building.output[good] ?? 0) * getYieldFactor(game, building.id));
}

/** Leaves out the makers of a missing good beside which others make it far cheaper. */
function findThriftyMakers(game: GameState, makers: Choice, isMissed: (good: ResourceId) => boolean): Set<BuildingId> {
  const prices = new Map<ResourceId, { id: BuildingId; price: number }[]>();
  for (const building of makers) {
    for (const good of listGoods(building.output).filter(isMissed)) {
      const offers = prices.get(good) ?? [];
      offers.push({ id: building.id, price: getUnitPrice(game, building, good) });
      prices.set(good, offers);
    }
  }
  const thrifty = new Set<BuildingId>();
  for (const offers of prices.values()) {
    const lowest = Math.min(...offers.map(({ price }) => price));
    for (const { id, price } of offers) if (price <= lowest * WORTH_COMPARING) thrifty.add(id);
  }
  return thrifty;
}

const listAvailable = ({ epoch, techsUnlocked }: GameState): Choice =>
  BUILDINGS.filter((building) => isBuildingAvailable(building, epoch, techsUnlocked));

/** A tower with a porter is no workplace. */
const isHome = (building: BuildingDefinition): boolean =>
  (building.output.maxPop ?? 0) > PEOPLE_A_PORTER * countJobs(building);

/** The cheapest homes first, as long as those who will live there are worth it. */
function rankHomes(game: GameState): Choice {
  const { population, epoch } = game;
  const isCrowd = population >= (EPOCHS[epoch + 1]?.req.population ?? 0);
  const worth = isCrowd ? getIncomePerHead(game) * getPatience(game) : Number.POSITIVE_INFINITY;
  return listAvailable(game)
    .filter(({ output }) => (output.maxPop ?? 0) > 0)
    .map((building) => ({ building, price: getPrice(game, building.id) / (building.output.maxPop ?? 1) }))
    .filter(({ price }) => price < worth)
    .sort((one, other) => one.price - other.price)
    .map(({ building }) => building);
}

/** Whether it does so as it is built, or once it has been improved as far as may be. */
function paysForItself(game: GameState, building: BuildingDefinition): boolean {
  const { id } = building;
  let price = getPrice(game, id);
  if (price < getAddedValue(game, building) * getPatience(game)) return true;
  for (let level = 1; level <= getMaxUpgradeLevel(id); level += 1) {
    const works = getBuildingEffectiveConfig(building, level);
    if (!listGoods(works.input).every((good) => hasInput(game, good))) return false;
    price += valueAtMarket(getUpgradePrice(id, level, 0, game) ?? {}, game.market);
    if (price < getAddedValue(game, { id, ...works }) * getPatience(game)) return true;
  }
  return false;
}

/** Where most of them lack goods or buyers one more would too, and take the stone that the others wait for. */
function isStandingStill(game: GameState, building: BuildingDefinition): boolean {
  const goods = listMainProducts(game, building).filter(isGood);
  const isIdle = (good: ResourceId): boolean =>
    !isBasic(good) && getSupply(game, good) < getCapacity(game, good) * BUSY_SHARE;
  return (game.buildings[building.id] ?? 0) >= MANY_WORKS && goods.length > 0 && goods.every(isIdle);
}

/** The workplaces that the country misses most first. */
function rankWork(game: GameState, goal: PerResource): Choice {
  const available = listAvailable(game);
  const urgencies = weighGoods(game, goal, available);
  const possible = available
    .filter((building) => countJobs(building) > 0 && !isHome(building))
    .filter((building) => listGoods(building.input).every((id) => hasInput(game, id)))
    .filter((building) => !isStandingStill(game, building) && countUseful(game, building, goal) > 0);
  const thrifty = findThriftyMakers(game, possible, (good) => (urgencies[good] ?? 0) > 2);
  return possible
    .filter((building) => thrifty.has(building.id) || paysForItself(game, building))
    .map((building) => ({ building, score: scoreBuilding(game, building, urgencies) }))
    .filter(({ score }) => score > 0)
    .sort((one, other) => other.score - one.score)
    .map(({ building }) => building);
}

/** As many as a person orders at once: the buttons of the page, and a number typed in when the country is large. */
function listBatches(population: number, useful: number): number[] {
  const most = Math.max(1, Math.min(population / PEOPLE_A_BUILDING, useful));
  return BATCHES.filter((count) => count === 1 || count <= most * 3).map((count) => Math.floor(Math.min(count, most)));
}

const isBasic = (good: ResourceId): boolean => (BASICS as readonly ResourceId[]).includes(good);

/** Whether the country pays any price for it: nobody makes it, or the army uses it up faster than it is made. */
function isRuinous(game: GameState, good: ResourceId): boolean {
  const { supply, prices } = game.market;
  const isGone = !supply[good] && (prices[good] ?? 0) > getResourceBasePrice(good) * RUINOUS;
  const isArms = getResource(good)?.tags.includes('military') === true;
  return isGood(good) && (isGone || (isArms && countDaysLeft(game, good) < YEAR));
}

/** Whether it makes a good that the savings lack. */
const isAwaited = (game: GameState, { output }: BuildingDefinition, savings: Savings): boolean => {
  const missing = listGoods(output).some((good) => good !== 'silver' && !canCatchUp(game, good, savings[good] ?? 0));
  if (missing) return true;
  // Or what the makers of such a good work with, and nobody makes yet.
  const chain = weighGoods(game, savings, listAvailable(game));
  return listGoods(output).some((good) => isGood(good) && (chain[good] ?? 0) > 2 && !hasInput(game, good));
};

/** Whether it makes what is badly missed, and more hands would come to it if there were places for them. */
function isOvercrowded(game: GameState, building: BuildingDefinition, savings: Savings): boolean {
  const { output, jobs = {} } = building;
  // Where nobody makes it yet there are no places to fill first.
  if (listGoods(output).some((good) => isRuinous(game, good))) return true;
  const { jobsAvailable, popStructure, market } = game;
  const isFull = (role: StratumId): boolean => (popStructure[role] ?? 0) >= (jobsAvailable[role] ?? 0) * 0.9;
  if (!(Object.keys(jobs) as StratumId[]).every(isFull)) return false;
  const isDear = (good: ResourceId): boolean => (market.prices[good] ?? 0) > getResourceBasePrice(good) * DEAR;
  const main = listMainProducts(game, building);
  return (
    isAwaited(game, building, savings) ||
    main.some((good) => isBasic(good) && getUrgency(game, good, {}) >= 1.5) ||
    main.some((good) => isGood(good) && isDear(good))
  );
}

/** Builds homes for those who will come and work for those who have none, as far as the savings allow. */
export function buildWhatIsShort(store: GameStore, actions: GameActions, savings: Savings): void {
  const { maxPop, population, popStructure } = store.getState();
  // What is built today changes these figures only tomorrow.
  let room = Math.max(0, maxPop - population);
  let vacancies = countVacancies(store.getState());
  for (let built = 0; built < PURCHASES_A_ROUND; built += 1) {
    const game = store.getState();
    const goal = getGoal(game);
    const isAffordable = (building: BuildingDefinition, count: number): boolean => {
      const { id, output } = building;
      const price = quoteBuildings(id, count, game);
      if (!price || price.missing) return false;
      // Workshops and tables would be empty for the sake of one more house.
      const isSpared = (good: ResourceId): boolean => {
        const stock = game.resources[good] ?? 0;
        const taken = price.cost[good] ?? 0;
        const daysKept = good === 'food' || good === 'cloth' ? getReserveDays(game, good) : DAYS_KEPT;
        return good === 'silver' || taken < stock * CRUMBS || stock - taken >= getDemand(game, good) * daysKept;
      };
      if (!listGoods(price.cost).every(isSpared)) return false;
      // Nobody saves while the country goes hungry or in rags.
      if (listMainProducts(game, building).some((good) => isBasic(good) && getUrgency(game, good, {}) > 1.5))
        return true;
      // An army that nobody makes powder for costs more than the mill every day.
      if (listGoods(output).some((good) => isRuinous(game, good))) return true;
      // What lies far below its goal needs those who make it, not thrift; they may not eat up what waits beside it.
      const makesMissing = isAwaited(game, building, savings);
      if (!makesMissing && (game.resources.silver ?? 0) - price.silver < (savings.silver ?? 0)) return false;
      return listGoods(price.cost).every((good) => {
        const stock = game.resources[good] ?? 0;
        const taken = price.cost[good] ?? 0;
        const returned = (output[good] ?? 0) * getYieldFactor(game, id) * count * DAYS_IN_STORE;
        return (
          good === 'silver' ||
          stock - taken >= (savings[good] ?? 0) ||
          (makesMissing && (taken < returned || taken < (getCapacity(game, good) * DAYS_OF_WORK || stock * SIP)))
        );
      });
    };
    const find = (choices: Choice): { building: BuildingDefinition; count: number } | undefined => {
      const best = choices.slice(0, CHOICES);
      const counts = new Map(
        best.map((building) => [building, listBatches(population, countUseful(game, building, goal))]),
      );
      // What is most wanted comes first, however few can be paid; then whatever can be built in number.
      const orders = best.flatMap((building) => (counts.get(building) ?? []).map((count) => ({ building, count })));
      if (built % 2 === 1) orders.sort((one, other) => other.count - one.count);
      return orders.find(({ building, count }) => isAffordable(building, count));
    };
    const needsWork = vacancies < room + (popStructure.unemployed ?? 0) + 1;
    const missed =
      built === 0 && !needsWork
        ? rankWork(game, goal).filter((building) => isOvercrowded(game, building, savings))
        : [];
    if (!needsWork && missed.length === 0 && room > population * LARGEST_GROWTH) return;
    // Who can't pay for homes has the few idle hands there are make what is missing.
    const order =
      find(missed) ??
      (needsWork ? undefined : find(rankHomes(game))) ??
      (needsWork || vacancies < population * LARGEST_GROWTH ? find(rankWork(game, goal)) : undefined);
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
  const urgencies = weighGoods(game, getGoal(game), standing);
  const silverNeed = (game.resources.silver ?? 0) < getNextPrice(game) ? 1 : 0;
  const getNeed = (building: BuildingDefinition): number =>
    Math.max(
      ...listMainProducts(game, building).map((id) =>
        id === 'silver' ? silverNeed : id === 'maxPop' ? 1 : (urgencies[id] ?? 0),
      ),
    );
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
  actions.sellBuilding(least.id, Math.min(count, Math.floor((buildings[least.id] ?? 0) * CLOSED_AT_ONCE)));
}

/** Works that make what lies about unsold are closed, some at a time: their people are wanted elsewhere. */
export function closeWhatNobodyBuys(store: GameStore, actions: GameActions): void {
  const game = store.getState();
  if ((game.popStructure.unemployed ?? 0) > game.population * MANY_IDLE) return;
  const goal = getGoal(game);
  for (const building of listAvailable(game)) {
    const standing = game.buildings[building.id] ?? 0;
    if (standing < 2 || countJobs(building) === 0) continue;
    if (listGoods(building.output).every((good) => isGlut(game, good, goal))) {
      actions.sellBuilding(building.id, Math.ceil(standing * CLOSED_AT_ONCE));
    }
  }
}
