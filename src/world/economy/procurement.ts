/*
 * Spends a nation's silver above a reserve on army goods and moves them from its stocks into the
 * military stockpile. The work takes two passes over one list of wanted goods: the first takes and
 * pays, the second reckons new prices with a shock for scarcity. Between the two, the new wealth
 * and stocks go on the record, because the price computation is handed the whole nation. One entry
 * point writes into the record it gets, the other hands it a copy.
 */
import type { ResourceId } from '../../content/records';
import { getResourceBasePrice } from '../../content/resources';
import { toFiniteNumber } from '../../platform/numbers';
import { changeRecord } from '../../platform/records';
import type { MilitaryProcurement, Nation, ResourceAmounts } from '../records';
import { computeNationResourcePrice, getNationInventoryTarget } from './prices';
import { roundTo } from './rounding';

const round = (value: number) => roundTo(value, 2);

interface ProcurementOrder<T> {
  nation: T;
  resourceDemand?: ResourceAmounts;
  marketPrices?: ResourceAmounts;
  /** Silver that the nation keeps in any case. */
  reserveWealth?: number;
  day?: number;
}

/**
 * A nation at war buys supplies for its army: goods out of its own stocks, at its own prices.
 * Returns a new record; the one given stays as it was.
 */
export function procureNationMilitarySupplies<T extends Nation | null | undefined>(order: ProcurementOrder<T>): T {
  if (!order.nation) return order.nation;
  const nation = { ...order.nation };
  buyMilitarySupplies({ ...order, nation });
  return nation;
}

/** The same, written into the nation's record. */
export function buyMilitarySupplies(order: ProcurementOrder<Nation>): void {
  const { nation, resourceDemand = {}, marketPrices = {}, reserveWealth = 100, day = 0 } = order;
  const prices = { ...nation.nationPrices };
  const stocks = { ...(nation.nationInventories ?? nation.inventory) };
  // The stock stands on the record under two names, on most days as one.
  const inventory = nation.inventory === nation.nationInventories ? stocks : { ...nation.inventory };
  const stockpile = { ...nation.military?.stockpile };
  const demand: ResourceAmounts = {};
  const fulfilled: ResourceAmounts = {};
  const shortfall: ResourceAmounts = {};
  const costByResource: ResourceAmounts = {};
  const totals = { demand: 0, fulfilled: 0, cost: 0 };
  let money = Math.max(0, toFiniteNumber(nation.wealth));

  // Zero, negative and NaN amounts drop out here, so the price pass can divide by the amount.
  const wanted = (Object.entries(resourceDemand) as [ResourceId, number][]).filter(([, amount]) => amount > 0);
  for (const [id, amount] of wanted) {
    const spendable = Math.max(0, money - reserveWealth);
    const price = id === 'silver' ? 1 : Math.max(0.05, prices[id] ?? marketPrices[id] ?? getResourceBasePrice(id));
    const stock = id === 'silver' ? Number.POSITIVE_INFINITY : Math.max(0, stocks[id] ?? 0);
    // Goods are served in entry order from one purse, so early ones can leave nothing for later
    // ones. With 300 silver, a reserve of 100 and a price of 5, 200 is spendable and at most 40
    // units are taken, even if 50 are wanted and in stock.
    const taken = Math.min(amount, stock, spendable / price);
    const cost = taken * price;
    money = Math.max(0, money - cost);
    if (id !== 'silver') {
      stocks[id] = stock - taken;
      inventory[id] = stocks[id];
    }
    stockpile[id] = (stockpile[id] ?? 0) + taken;

    demand[id] = round(amount);
    fulfilled[id] = round(taken);
    shortfall[id] = round(Math.max(0, amount - taken));
    costByResource[id] = round(cost);
    totals.demand += amount;
    totals.fulfilled += taken;
    totals.cost += cost;
  }

  const wealth = round(money);
  // The price record is attached before the loop below fills it, so each new price is already on
  // the nation when the next good is reckoned.
  Object.assign(nation, { wealth, nationPrices: prices, nationInventories: stocks, inventory });
  for (const [id, amount] of wanted) {
    if (id === 'silver') continue;
    const unfulfilled = Math.max(0, 1 - (fulfilled[id] ?? 0) / amount);
    const pull = amount / Math.max(10, getNationInventoryTarget(id, wealth));
    // With 40 wanted, 10 delivered and a target of 100, 0.75 is unfulfilled and the pull is 0.4,
    // so the shock is 0.135 + 0.04 = 0.175.
    prices[id] = computeNationResourcePrice({
      resourceKey: id,
      nation,
      marketPrice: marketPrices[id],
      currentPrice: prices[id],
      shock: Math.min(0.28, 0.18 * unfulfilled + 0.1 * pull),
    });
  }

  const procurement = changeRecord<Partial<MilitaryProcurement>>(nation.military?.procurement ?? {}, {
    day,
    demand,
    fulfilled,
    shortfall,
    costByResource,
    totalDemand: round(totals.demand),
    totalFulfilled: round(totals.fulfilled),
    totalCost: round(totals.cost),
    fulfillmentRatio: totals.demand > 0 ? roundTo(totals.fulfilled / totals.demand, 3) : 1,
  }) as MilitaryProcurement;
  nation.military = { ...nation.military, stockpile, procurement };
}
