/*
 * Spends an official's purse on goods, essentials before luxuries. Each purchase is limited by
 * demand, stock and money, then lowers the stock and is noted in the household's breakdown, the
 * day's consumption and the ledger. Because purse, luxury budget and stock shrink with each
 * purchase, the order of the calls decides who and what goes short.
 */
import { LOG_LINES } from '../../content/log-lines';
import type { ResourceId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { getLuxuryTiers, STRATA } from '../../content/strata';
import { isResourceUnlocked } from '../../content/unlocks';
import { toFiniteNumber } from '../../platform/numbers';
import { addCountedLog, addRate, addTo, type Day } from '../day';
import { isRealResource } from '../rules/goods';
import { getTickPrice } from '../rules/wages';
import { type Household, type OfficialTotals, STARTING_WEALTH } from './household';

/** Food and clothes first, then as much luxury as the purse and the salary suggest. */
export function buyGoods(day: Day, home: Household, totals: OfficialTotals): void {
  const salary = toFiniteNumber(home.official.salary);
  // Set before food is bought, so the 5 % refers to the full purse: a salary of 100 and 4000
  // silver give max(600, 200) = 600.
  home.luxuryBudget = Math.max(6 * salary, 0.05 * home.wealth);
  const { needs } = STRATA.official;
  for (const key in needs) buy(day, home, totals, key as ResourceId, needs[key as ResourceId] ?? 0, false);
  const ratio = home.wealth / STARTING_WEALTH;
  // Measured after the essentials: whoever has less than 400 left buys no luxury.
  if (ratio < 1) return;
  const grow = (value: number, rate: number, most: number): number =>
    Math.min(most, 1 + rate * Math.log10(Math.max(1, Math.min(value, 1e9))));
  // With 4000 silver and a salary of 400 the ratios are 10 and 1, which gives (1 + 1.6) × (1 + 0)
  // = 2.6 times the listed amounts.
  const factor = grow(ratio, 1.6, 100) * grow(salary / STARTING_WEALTH, 1.2, 8);
  const tiers = getLuxuryTiers('official').filter(({ threshold }) => threshold <= ratio);
  // The last tier within reach buys first and so has first claim on the luxury budget. Filtering
  // made a new array, so reversing it leaves the source list alone.
  for (const { needs: wishes } of tiers.reverse()) {
    for (const [resource, amount] of wishes) buy(day, home, totals, resource, amount * factor, true);
  }
}

function buy(
  day: Day,
  home: Household,
  totals: OfficialTotals,
  resource: ResourceId,
  amount: number,
  isLuxury: boolean,
): void {
  const { bonuses, params } = day;
  if (!(amount > 0) || !isResourceUnlocked(resource, day.epoch, day.techs) || !day.wantedResources.has(resource))
    return;
  // Modifiers of one kind add up, different kinds multiply: 10 units with 10 % waste and resource
  // modifiers of +0.2 and -0.1 become 10 × 1.1 × 1.1 = 12.1.
  let wanted = amount * day.needsMultiplier * (1 + (bonuses.resourceWaste[resource] ?? 0));
  wanted *=
    1 + (params.eventResourceDemandModifiers?.[resource] ?? 0) + (bonuses.decreeResourceDemandMod[resource] ?? 0);
  wanted *= 1 + (params.eventStratumDemandModifiers?.official ?? 0) + (bonuses.decreeStratumDemandMod.official ?? 0);
  wanted = Math.max(0, wanted);
  const stock = Math.max(0, day.resources[resource] ?? 0);
  const entry = home.breakdown[resource] ?? { amount: 0, cost: 0, tax: 0, luxuryCost: 0, essentialCost: 0 };
  home.breakdown[resource] = entry;
  // Such resources have no price here: they are taken from stock without payment, tax or a demand
  // entry.
  if (!isRealResource(resource)) {
    const taken = Math.min(stock, wanted);
    day.resources[resource] = stock - taken;
    entry.amount += taken;
    return;
  }
  const price = getTickPrice(day, resource);
  const taxRate = day.resourceTaxRates[resource] ?? 0;
  const grossPrice = price * (1 + taxRate);
  const purse = isLuxury ? Math.min(home.wealth, home.luxuryBudget) : home.wealth;
  // At price 2 and 25 % tax a unit costs 2.5, so a purse of 100 buys 40 at most. Goods that cost
  // nothing are limited by demand and stock alone.
  const bought = Math.min(wanted, stock, grossPrice > 0 ? Math.max(0, purse) / grossPrice : wanted);
  if (!(bought > 0)) return;
  day.resources[resource] = stock - bought;
  addRate(day, resource, -bought);
  addTo(day.demand, resource, bought);
  let cost = bought * price;
  let tax = cost * taxRate;
  if (tax > 0) {
    day.ledger.transfer('official', 'state', tax, 'transactionTax');
    cost += tax;
  } else if (tax < 0 && (day.resources.silver ?? 0) >= -tax) {
    // Paid only if the treasury holds the whole sum, since a transfer credits the full amount even
    // when the payer is short.
    day.ledger.transfer('state', 'official', -tax, 'subsidy');
    cost += tax;
    // The tax is negative here, so subtracting it raises both totals.
    totals.income -= tax;
    totals.fromState -= tax;
  } else if (tax < 0) {
    // With no subsidy paid, the full price stands and the breakdown must show no tax.
    tax = 0;
    if (day.tick % 20 === 0) {
      const names = { stratum: STRATA.official.name, goods: RESOURCES[resource].name };
      addCountedLog(day, LOG_LINES.noConsumptionSubsidy.write(names));
    }
  }
  home.wealth = Math.max(0, home.wealth - cost);
  entry.amount += bought;
  entry.cost += cost;
  entry.tax += tax;
  if (isLuxury) {
    home.luxuryBudget -= cost;
    home.luxuryExpense += cost;
    entry.luxuryCost += cost;
  } else {
    home.essentialExpense += cost;
    entry.essentialCost += cost;
  }
  day.stratumConsumption.official ??= {};
  addTo(day.stratumConsumption.official, resource, bought);
  const category = isLuxury ? 'luxuryNeeds' : 'essentialNeeds';
  day.ledger.transfer('official', 'void', cost, category, { resource, quantity: bought, price });
}
