/*
 * Lets the strata buy the day's goods one after the other and books the consequences. For each
 * stratum the basic needs and reachable luxuries become a list, each entry becomes a demand, and
 * stock and purse limit what is bought. Purchases change stocks, wealth and rates at once, so the
 * order of the strata decides who finds the shelves empty. The reports and shortages left on the
 * day then set the cut in production, which therefore has to wait for the last purchase. Temporary
 * decrees close the phase with their approval effects and the tithe.
 */
import { getMaxConsumptionMultiplierBonus } from '../../content/difficulty';
import { sumDecreeApprovalModifiers } from '../../content/effects';
import { LOG_LINES } from '../../content/log-lines';
import type { PerResource, ResourceId, StratumId } from '../../content/records';
import { DEFAULT_MARKET_CONFIG, getResourceBasePrice, RESOURCES } from '../../content/resources';
import { getLuxuryTiers, STRATA, STRATUM_IDS } from '../../content/strata';
import type { NeedsReport, NeedsShortage } from '../contract';
import { addCountedLog, addRate, addTo, type Day } from '../day';
import {
  calculateConsumptionMultiplier,
  calculateLuxuryDemandMultiplier,
  calculateLuxuryTierAccess,
  getLivingLevelByIncomeRatio,
} from '../rules/consumption';
import { buyFromState, isPlannedEconomy } from '../rules/controlled-prices';
import { isRealResource, REAL_RESOURCES } from '../rules/goods';
import { isVitalShortage } from '../rules/shortages';
import { getTickPrice } from '../rules/wages';

/** What a stratum's purchases have in common. */
interface Buyer {
  id: StratumId;
  members: number;
  /**
   * Counted per member, and 1 where the stratum states none, because wealth is divided by it.
   */
  startingWealth: number;
  elasticity: number;
  /** The highest multiplier of its consumption. */
  cap: number;
}

/** Every stratum buys what its members need and want; each purchase leaves less for those after it. */
export function consumeNeeds(day: Day): void {
  for (const id of STRATUM_IDS) {
    const shortages: NeedsShortage[] = [];
    // The day already holds this array while `buyNeed` fills it.
    day.needsShortages[id] = shortages;
    const members = day.popStructure[id];
    // Officials buy for themselves, each with his own purse.
    const isBuying = id !== 'official' && members > 0;
    // Those who do not buy count as fully satisfied, so officials pull the average in
    // `lowerLaborEfficiency` upwards.
    day.needsReport[id] = isBuying
      ? buyForStratum(day, id, members, shortages)
      : { satisfactionRatio: 1, totalTrackedNeeds: 0 };
  }
  lowerLaborEfficiency(day);
  applyTemporaryDecrees(day);
}

function buyForStratum(day: Day, id: StratumId, members: number, shortages: NeedsShortage[]): NeedsReport {
  const stratum = STRATA[id];
  const startingWealth = stratum.startingWealth || 1;
  const buyer: Buyer = {
    id,
    members,
    startingWealth,
    elasticity: stratum.wealthElasticity,
    cap: Math.max(1, stratum.maxConsumptionMultiplier + getMaxConsumptionMultiplierBonus(day.params.difficulty)),
  };
  let tracked = 0;
  let satisfied = 0;
  for (const [resource, amount] of listNeeds(day, buyer)) {
    const ratio = buyNeed(day, buyer, resource, amount, shortages);
    // A good that cannot be wanted here is left out of the average instead of counting as met or
    // missed.
    if (ratio === undefined) continue;
    tracked += 1;
    satisfied += ratio;
  }
  // Each need weighs the same whatever its amount: ratios of 1 and 0.5 give 0.75.
  return { satisfactionRatio: tracked > 0 ? satisfied / tracked : 1, totalTrackedNeeds: tracked };
}

/** Basic needs first, then the luxuries that income and wealth put in reach. */
function listNeeds(day: Day, { id, members, startingWealth, elasticity, cap }: Buyer): Map<ResourceId, number> {
  const { needs } = STRATA[id];
  // A fresh map, so that adding luxuries below leaves the stratum's own definition untouched.
  const list = new Map(Object.entries(needs) as [ResourceId, number][]);
  let essentialCost = 0;
  for (const good of ['food', 'cloth'] as const) {
    // The dearer of market and base price counts, so a cheap market does not make people look
    // richer: a need of 2 at a price of 0.5 and a base of 1 costs 2.
    essentialCost += (needs[good] ?? 0) * Math.max(getTickPrice(day, good), getResourceBasePrice(good));
  }
  const income = day.classIncome[id] / members;
  // Without essential costs there is nothing to divide by; any income then counts as a ratio of
  // 10, and none as 0.
  const incomeRatio = essentialCost > 0 ? income / essentialCost : income > 0 ? 10 : 0;
  const wealthRatio = day.wealth[id] / members / startingWealth;
  const { level } = getLivingLevelByIncomeRatio(incomeRatio);
  const access = calculateLuxuryTierAccess(incomeRatio, wealthRatio, elasticity, level);
  const luxuryFactor = calculateLuxuryDemandMultiplier({
    consumptionMultiplier: calculateConsumptionMultiplier(incomeRatio, wealthRatio, elasticity, cap),
    incomeRatio,
    wealthRatio,
    livingStandardLevel: level,
  });
  for (const { threshold, needs: wishes } of getLuxuryTiers(id)) {
    // The loop ends at the first tier out of reach, so it counts on tiers sorted by rising
    // threshold.
    if (threshold > access) break;
    for (const [resource, amount] of wishes) {
      // A luxury that is also a basic need adds to the same entry, and the whole amount is later
      // booked as basic.
      list.set(resource, (list.get(resource) ?? 0) + amount * luxuryFactor);
    }
  }
  return list;
}

/** The share of a need that was met, or undefined when nobody can want the good here. */
function buyNeed(
  day: Day,
  buyer: Buyer,
  resource: ResourceId,
  amount: number,
  shortages: NeedsShortage[],
): number | undefined {
  if (!day.wantedResources.has(resource)) return undefined;
  const { bonuses, params } = day;
  const base = amount * buyer.members * day.needsMultiplier;
  // Written as a negation so that NaN is turned away along with zero and negative amounts.
  if (!(base > 0)) return undefined;
  let demand = base * (1 + (bonuses.resourceWaste[resource] ?? 0));
  // Event and decree add up before they multiply: 0.2 and 0.1 make 1.3, not 1.32.
  demand *=
    1 + (params.eventResourceDemandModifiers?.[resource] ?? 0) + (bonuses.decreeResourceDemandMod[resource] ?? 0);
  demand *= 1 + (params.eventStratumDemandModifiers?.[buyer.id] ?? 0) + (bonuses.decreeStratumDemandMod[buyer.id] ?? 0);
  if (day.isAtWar && buyer.id === 'soldier') demand *= 3;
  const isBasic = STRATA[buyer.id].needs[resource] !== undefined;
  const stock = Math.max(0, day.resources[resource] ?? 0);
  // Goods that are not real have no price here: they are taken straight from the stock, without
  // appetite, payment or an entry in the day's demand.
  if (!isRealResource(resource)) {
    const taken = Math.min(stock, Math.max(0, demand));
    day.resources[resource] = stock - taken;
    const ratio = demand > 0 ? taken / demand : 1;
    if (ratio < 0.99) shortages.push({ resource, reason: 'outOfStock', isBasic });
    return ratio;
  }
  // The ceiling is measured from the base before any modifier. With a base of 10, soldiers at war
  // want 30; an appetite of 4 would make that 120, but 80 is the most.
  demand = Math.min(Math.max(0, demand * getAppetite(day, buyer, resource)), 8 * base);

  const sellPrice = isPlannedEconomy(day) ? day.params.priceControls?.governmentSellPrices?.[resource] : undefined;
  const marketPrice = getTickPrice(day, resource);
  const unitCost = (sellPrice ?? marketPrice) * (1 + (day.resourceTaxRates[resource] ?? 0));
  // Tax belongs to the unit cost: a price of 10 at a rate of 0.1 costs 11, so 55 silver is enough
  // for 5. At a unit cost of 0 or less the purse sets no limit.
  const affordable = unitCost > 0 ? Math.min(demand, day.wealth[buyer.id] / unitCost) : demand;
  const bought = Math.min(demand, stock, affordable);
  if (bought > 0) {
    const price = sellPrice == null ? marketPrice : buyFromState(day, resource, bought, marketPrice);
    pay(day, buyer, resource, bought, price, isBasic);
  }
  const ratio = demand > 0 ? bought / demand : 1;
  // A gap of up to one percent passes as met.
  if (ratio < 0.99) {
    const isPoor = affordable < 0.99 * demand;
    const isShort = stock < 0.99 * demand;
    // Below 0.99 at least one of the two limits must have fallen short, so equal flags can only
    // mean both: a demand of 100 with a stock of 50 and silver for 80 is `both`.
    const reason = isPoor === isShort ? 'both' : isPoor ? 'unaffordable' : 'outOfStock';
    shortages.push({ resource, reason, isBasic });
  }
  return ratio;
}

/** Means, price and mood: by how much a stratum wants more or less of a good than it needs. */
function getAppetite(day: Day, buyer: Buyer, resource: ResourceId): number {
  const { id, members, startingWealth, elasticity, cap } = buyer;
  // Means are the wealth or thirty days of income, whichever is larger. Ten members with 100
  // silver, an income of 10 and a starting wealth of 10 have 10 or 30 each, so their means are 3.
  const means = Math.max(day.wealth[id] / members, (30 * Math.max(0, day.classIncome[id])) / members) / startingWealth;
  const multiplier = calculateConsumptionMultiplier(means, means, elasticity, cap);
  // Over all its purchases the day keeps the multiplier farthest from 1 for the stratum, so 0.5
  // replaces 1.3.
  const strongest = day.stratumWealthMultiplier[id];
  if (strongest === undefined || Math.abs(multiplier - 1) > Math.abs(strongest - 1)) {
    day.stratumWealthMultiplier[id] = multiplier;
  }
  const priceElasticity =
    RESOURCES[resource].marketConfig?.demandElasticity ?? DEFAULT_MARKET_CONFIG.market.demandElasticity;
  const relativePrice = getTickPrice(day, resource) / getResourceBasePrice(resource);
  // Dearer goods are wanted less: at four times the base price an elasticity of 0.5 halves demand.
  // A price of 0 has no usable power, so a fixed 8 stands in.
  const response = relativePrice > 0 ? relativePrice ** -priceElasticity : 8;
  // The mood moves demand between 0.8 and 1.2 times, drawn anew for each purchase.
  return multiplier * response * (0.8 + 0.4 * Math.random());
}

function pay(day: Day, { id }: Buyer, resource: ResourceId, bought: number, price: number, isBasic: boolean): void {
  day.resources[resource] = (day.resources[resource] ?? 0) - bought;
  addRate(day, resource, -bought);
  const cost = bought * price;
  let tax = cost * (day.resourceTaxRates[resource] ?? 0);
  if (tax < 0) {
    if ((day.resources.silver ?? 0) >= -tax) {
      // The subsidy arrives before the price is charged below, because the purse was measured with
      // it included. As `tax` is negative here, subtracting it raises the income.
      day.ledger.transfer('state', id, -tax, 'subsidy');
      day.classIncome[id] -= tax;
      day.roleWageIncome[id] -= tax;
    } else {
      // A treasury that cannot cover the whole subsidy pays no part of it, and the expenses below
      // then hold the full cost. The log speaks of it only on every twentieth tick.
      tax = 0;
      if (day.tick % 20 === 0) {
        const names = { stratum: STRATA[id].name, goods: RESOURCES[resource].name };
        addCountedLog(day, LOG_LINES.noConsumptionSubsidy.write(names));
      }
    }
  } else if (tax > 0) {
    day.ledger.transfer(id, 'state', tax, 'transactionTax');
  }
  day.ledger.transfer(id, 'void', cost, isBasic ? 'essentialNeeds' : 'luxuryNeeds', {
    resource,
    quantity: bought,
    price,
  });
  day.classExpense[id] += cost + tax;
  day.roleOutlays[id] += cost + tax;
  addTo(day.demand, resource, bought);
  const breakdown = day.demandBreakdown[resource] ?? { buildings: {}, pop: 0 };
  breakdown.pop += bought;
  day.demandBreakdown[resource] = breakdown;
  const consumption: PerResource = day.stratumConsumption[id] ?? {};
  addTo(consumption, resource, bought);
  day.stratumConsumption[id] = consumption;
}

/** Hungry hands work slowly: the day's net production shrinks. */
function lowerLaborEfficiency(day: Day): void {
  let people = 0;
  let satisfied = 0;
  let hungry = 0;
  for (const id of STRATUM_IDS) {
    const members = day.popStructure[id];
    if (!(members > 0)) continue;
    people += members;
    satisfied += members * (day.needsReport[id]?.satisfactionRatio ?? 1);
    // A single vital shortage makes the whole stratum count as hungry.
    if (day.needsShortages[id]?.some(isVitalShortage)) hungry += members;
  }
  if (people === 0) return;
  // With an average satisfaction of 0.8 efficiency is 0.86; if a quarter of the people are also
  // hungry it falls by 0.1 to 0.76. Hunger cannot push it below 0.1.
  let efficiency = 0.3 + 0.7 * (satisfied / people);
  const hungryShare = hungry / people;
  if (hungryShare > 0) efficiency = Math.max(0.1, efficiency - 0.4 * hungryShare);
  if (hungryShare > 0.1) day.logs.push(LOG_LINES.needsUnmet.write({}));
  if (efficiency >= 0.999) return;
  for (const id of REAL_RESOURCES) {
    const rate = day.rates[id] ?? 0;
    // Only goods with a net gain are cut. The purchases are already in the rate, so 10 made and 4
    // eaten leave 6, of which half is lost at an efficiency of 0.5.
    if (rate <= 0) continue;
    const cut = rate * (1 - efficiency);
    addRate(day, id, -cut);
    day.resources[id] = Math.max(0, (day.resources[id] ?? 0) - cut);
  }
}

function applyTemporaryDecrees(day: Day): void {
  const decrees = Object.values(day.temporaryDecrees);
  // Temporary decrees are stored as bare modifiers, so each is wrapped as an active decree to fit
  // the summing function.
  day.decreeApproval = sumDecreeApprovalModifiers(decrees.map((modifiers) => ({ active: true, modifiers })));
  if (!Object.hasOwn(day.temporaryDecrees, 'tithe')) return;
  // Each cleric owes 2 silver times the tax modifier, up to what the clerics own: ten of them at a
  // modifier of 0.5 owe 10.
  const tithe = Math.min(2 * day.popStructure.cleric * day.effectiveTaxModifier, day.wealth.cleric);
  if (!(tithe > 0)) return;
  day.ledger.transfer('cleric', 'state', tithe, 'headTax');
  day.classExpense.cleric += tithe;
}
