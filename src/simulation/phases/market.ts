import { BUILDINGS } from '../../content/buildings';
import { getInventoryTargetDaysMultiplier } from '../../content/difficulty';
import type { ResourceId, StratumId } from '../../content/records';
import { DEFAULT_MARKET_CONFIG, getResourceBasePrice, RESOURCE_IDS, RESOURCES } from '../../content/resources';
import { STRATUM_IDS } from '../../content/strata';
import { getBusinessTaxRate } from '../../content/taxes';
import { copyLookup } from '../../platform/records';
import { calculateTradeDisruption } from '../../war/damage';
import { addRate, addTo, type Day, type EveryStratum } from '../day';
import { type GoodsMarket, getStandingBuildings, readGoodsMarket } from '../rules/building-figures';
import { DEFAULT_MIN_PRICE, isRealResource } from '../rules/goods';
import { weightLivingCost } from '../rules/living-costs';
import { getMarketWage, getTickPrice } from '../rules/wages';

const WAGE_SMOOTHING = 0.35;
/** Share of its base price that a good keeps, however much of it lies in store. */
const GLUT_MULTIPLIER = 0.2;

/** Nothing in store may be less than nothing. What the treasury owed is forgiven once a day. */
export function floorStocks(day: Day): void {
  for (const id of RESOURCE_IDS) if ((day.resources[id] ?? 0) < 0) day.resources[id] = 0;
}

/** New wages from what people kept of the old ones, new prices from stocks, costs and wars. */
export function updateMarket(day: Day): void {
  updateWages(day);
  disruptSupply(day);
  const goods = readGoodsMarket(day);
  const producers = findProducers(day, goods);
  const war = getWarPremium(day);
  const targetDays = getInventoryTargetDaysMultiplier(day.params.difficulty);
  day.newPrices = copyLookup(day.prices);
  RESOURCE_IDS.forEach((id, at) => {
    if (!isRealResource(id)) return;
    // Nobody bids for what is neither made nor used here: it keeps its price, or the next age would be unaffordable
    // before the first of its goods can be had.
    const isTraded = producers[at] || (day.demand[id] ?? 0) > 0 || (day.resources[id] ?? 0) > 0;
    day.newPrices[id] = isTraded ? formPrice(day, id, producers[at], targetDays, war) : getTickPrice(day, id);
  });
}

function updateWages(day: Day): void {
  const wages: Day['newWages'] = {};
  for (const key in day.roleWageSignals) {
    const id = key as StratumId;
    const signal = day.roleWageSignals[id] ?? { totalSlots: 0, weightedWage: 0 };
    const previous = day.marketWages[id] ?? 0;
    const members = day.popStructure[id];
    let target = previous;
    if (members > 0) {
      const isIdle = day.roleWageIncome[id] === 0 && signal.totalSlots === 0;
      if (!isIdle) target = (day.roleWageIncome[id] - day.roleOutlays[id]) / members;
    } else if (signal.totalSlots > 0 && signal.weightedWage > 0) {
      target = signal.weightedWage / signal.totalSlots;
    }
    const wage = previous + (Math.max(0, target) - previous) * WAGE_SMOOTHING;
    wages[id] = Math.round(wage * 100) / 100;
  }
  day.newWages = wages;
}

function disruptSupply(day: Day): void {
  const { tradeDisruptionPenalty } = calculateTradeDisruption(day.playerFrontCount);
  if (tradeDisruptionPenalty <= 0) return;
  for (const id in day.supply) {
    day.supply[id as ResourceId] = Math.max(0, (day.supply[id as ResourceId] ?? 0) * (1 - tradeDisruptionPenalty));
  }
}

/** One level of a kind of building that makes a good. */
interface Producer {
  /** Of the business tax. */
  taxRate: number;
  count: number;
  amount: number;
  /** Inputs, wages and the owner's living for a day, without tax. */
  cost: number;
}

/** Who makes each good, in the order of `RESOURCE_IDS`. The buildings are gone through once, not once for each good. */
function findProducers(day: Day, { prices, taxRates }: GoodsMarket): (Producer[] | undefined)[] {
  const producers: (Producer[] | undefined)[] = RESOURCE_IDS.map(() => undefined);
  const wages = {} as EveryStratum;
  for (const id of STRATUM_IDS) wages[id] = day.newWages[id] || getMarketWage(day, id);
  for (const building of BUILDINGS) {
    const standing = day.buildings[building.id] ?? 0;
    if (!(standing > 0)) continue;
    const taxRate = getBusinessTaxRate(building.id, day.businessTaxRates);
    const { owner } = building;
    const weights = building.marketConfig?.wage ?? DEFAULT_MARKET_CONFIG.wage;
    const ownerCost = owner ? weightLivingCost(day.livingCosts[owner], weights) : 0;
    for (const { count, figures } of getStandingBuildings(day, building, standing).levels) {
      const { inputs, outputs, jobs } = figures;
      let cost = 0;
      for (const { at, amount } of inputs) cost += amount * (prices[at] as number) * (1 + (taxRates[at] as number));
      let ownerSlots = 0;
      for (const { role, slots } of jobs) {
        if (role === owner) ownerSlots = slots;
        else cost += slots * wages[role];
      }
      cost += ownerCost * ownerSlots;
      for (const { at, amount } of outputs) {
        if (!(amount > 0)) continue;
        const producer = { taxRate, count, amount, cost };
        const known = producers[at];
        if (known) known.push(producer);
        else producers[at] = [producer];
      }
    }
  }
  return producers;
}

function getWarPremium(day: Day): number {
  let withPlayer = 0;
  let among = 0;
  for (const { id, isAtWar, foreignWars } of day.nations) {
    if (isAtWar) withPlayer += 1;
    if (id === 'player') continue;
    for (const enemy in foreignWars) if (foreignWars[enemy]?.isAtWar) among += 1;
  }
  return 1 + 0.025 * withPlayer + 0.01 * Math.floor(among / 2);
}

/** How dear a good is with so much of it in store; 1 is the normal stock. */
function getStockMultiplier(ratio: number, isEssential: boolean, highest: number): number {
  if (ratio < 0.1) {
    const scarcity = isEssential ? (highest - 3) * (1 - ratio / 0.1) ** 1.5 : (0.1 - ratio) * 200;
    return Math.min(highest, 3 + scarcity);
  }
  if (ratio < 0.5) return 1 + (0.5 - ratio) * 5;
  if (ratio < 1) return 1 + (1 - ratio) * 0.5;
  if (ratio <= 2) return 1 - (ratio - 1) * 0.15;
  if (ratio <= 3) return 0.85 - (ratio - 2) * 0.2;
  return Math.max(GLUT_MULTIPLIER, 0.65 - (ratio - 3) * 0.1);
}

function boundPrice(id: ResourceId, price: number): number {
  const { minPrice = DEFAULT_MIN_PRICE, maxPrice = Number.POSITIVE_INFINITY } = RESOURCES[id];
  return Math.min(maxPrice, Math.max(minPrice, price));
}

/** What a good that keeps is worth, as a multiple of its base price. `ratio`: its stock by the normal one. */
function valueByStock(id: ResourceId, ratio: number, isNew: boolean): number {
  const { maxPrice, tags, marketConfig } = RESOURCES[id];
  const isEssential = tags.includes('essential');
  const basePrice = getResourceBasePrice(id);
  let weight = Math.max(0, marketConfig?.supplyDemandWeight ?? DEFAULT_MARKET_CONFIG.market.supplyDemandWeight);
  if (isEssential && ratio < 0.3 && weight < 1) weight += (1 - weight) * (1 - ratio / 0.3);
  const highest = maxPrice !== undefined && basePrice > 0 ? maxPrice / basePrice : 50;
  // A weight above 1 would carry the price of a luxury that piles up below nothing.
  const multiplier = Math.max(GLUT_MULTIPLIER, 1 + (getStockMultiplier(ratio, isEssential, highest) - 1) * weight);
  return isNew && ratio < 0.8 ? Math.min(multiplier, 2 + (8 * ratio) / 0.8) : multiplier;
}

/** What a good that can't be stored is worth, by the day's balance. */
function valueByBalance(supply: number, demand: number): number {
  const balance = demand > 0 ? supply / demand : supply > 0 ? 5 : 1;
  return 1 / Math.min(5, Math.max(0.2, balance));
}

/** What the makers of a good ask for on average: its worth, or a part of their cost where that is more. */
function askProducers(
  day: Day,
  id: ResourceId,
  producers: readonly Producer[],
  worth: number,
  costWeight: number,
): number {
  const price = day.prices[id] ?? getResourceBasePrice(id);
  let sum = 0;
  let weight = 0;
  for (const { taxRate: rate, count, amount, cost } of producers) {
    const tax = rate < 0 ? rate : Math.max(0, amount * price) * rate;
    const unitCost = Math.max(0, (cost + Math.min(tax, 0.3 * cost)) / amount);
    const output = amount * count;
    sum += boundPrice(id, Math.max(worth, costWeight * unitCost)) * output;
    weight += output;
  }
  return weight > 0 ? sum / weight : boundPrice(id, worth);
}

function formPrice(
  day: Day,
  id: ResourceId,
  producers: readonly Producer[] | undefined,
  targetDaysMultiplier: number,
  warPremium: number,
): number {
  const { unlockEpoch = 0, tags, marketConfig, storageMode } = RESOURCES[id];
  const settings = DEFAULT_MARKET_CONFIG.market;
  const basePrice = getResourceBasePrice(id);
  const isVolatile = storageMode === 'volatile';
  const virtualDemand = Math.max(0, marketConfig?.virtualDemandPerPop ?? settings.virtualDemandPerPop);
  const targetDays = Math.max(
    0.1,
    (marketConfig?.inventoryTargetDays ?? settings.inventoryTargetDays) * targetDaysMultiplier,
  );
  const demand = (day.demand[id] ?? 0) + virtualDemand * day.population;
  if (isVolatile) loseExcess(day, id, demand);

  const stock = day.resources[id] ?? 0;
  const daysOfStock = stock <= 0 ? 0.01 : demand > 0 ? stock / demand : targetDays;
  const ratio = daysOfStock / targetDays;
  // Nobody knows yet what a good of the new age is worth.
  const isNew = producers !== undefined && unlockEpoch > 0 && unlockEpoch === day.epoch;
  const multiplier = isVolatile ? valueByBalance(day.supply[id] ?? 0, demand) : valueByStock(id, ratio, isNew);
  const worth = basePrice * multiplier;
  const costWeight = isVolatile && multiplier < 1 ? 0.1 : ratio > 1 ? Math.max(0.05, 0.5 / ratio ** 1.2) : 0.5;
  let target = producers ? askProducers(day, id, producers, worth, costWeight) : boundPrice(id, worth);
  target *= warPremium;
  const { ideoPriceVolatilityMod, ideoResourcePriceMod } = day.bonuses;
  const calm = Math.min(1, Math.max(0, -ideoPriceVolatilityMod));
  target = target * (1 - calm) + basePrice * calm;
  const decreed = (ideoResourcePriceMod[id] ?? 0) + (ideoResourcePriceMod._global ?? 0);
  if (decreed !== 0) target *= Math.max(0.5, 1 + decreed);

  const current = day.prices[id] || target;
  const deviation = current > 0 ? Math.abs(target - current) / current : 0;
  let speed = Math.min(0.2, 0.05 + 0.15 * deviation);
  if (tags.includes('essential') && ratio < 0.1) speed = Math.max(speed, 0.3 + 0.4 * (1 - Math.max(0, ratio) / 0.1));
  return boundPrice(id, current + (target - current) * speed);
}

function loseExcess(day: Day, id: ResourceId, demand: number): void {
  const { minOperationalBuffer = 0, maxInventoryDays = 1 } = RESOURCES[id];
  const excess = (day.resources[id] ?? 0) - Math.max(minOperationalBuffer, demand * maxInventoryDays);
  if (excess <= 0) return;
  day.resources[id] = (day.resources[id] ?? 0) - excess;
  addRate(day, id, -excess);
  addTo(day.resourceLoss, id, excess);
}
