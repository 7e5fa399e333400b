/*
 * Carries the merchants' trade through one day: goods under way come closer or arrive, then new
 * trades are sent out from a cached list of opportunities. The buyer's side is paid on departure
 * and the revenue on arrival, at the value fixed when the trade began, so later price changes do
 * not touch it. A Voyage holds the working state between these steps, and simulateMerchantTrade
 * writes it back to the day for the next one to start from. Influence is corrected separately, by
 * updateMerchantInfluence, which needs the wealth noted here before trade and so has to run
 * afterwards.
 */
import { LOG_LINES, type LogLine } from '../../content/log-lines';
import type { ResourceId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { sanitizeAmount, toFiniteNumber } from '../../platform/numbers';
import { getNationShortageSurplus } from '../../world/economy/nation-prices';
import { computeNationResourcePrice } from '../../world/economy/prices';
import { getTariffShareWithNation } from '../../world/investment/tariffs';
import type { Nation } from '../../world/records';
import { isNationVisible } from '../../world/visibility';
import type { CompletedTrade, PendingTrade } from '../contract';
import { addTo, type Day } from '../day';
import { getTickPrice } from '../rules/wages';
import { shouldRunThisTick } from '../tick-scheduler';
import { type CachedTradeOpportunity, openMerchantTradeCache, refreshOpportunities } from '../trade/merchant-partners';
import {
  getMerchantTradeConfig,
  getTariffRate,
  type MerchantTradeConfig,
  mergePendingTrade,
  type TradeDirection,
} from '../trade/merchant-rules';
import { offendPartner, PRESSED_LOADS } from '../trade/route-modes';
import { getWealthInfluence } from './stability';

const PRICE_SHOCK = 0.02;

/** Goods on their way arrive, and the merchants send out new ones where it pays. */
export function simulateMerchantTrade(day: Day): void {
  const { params } = day;
  const stored = params.merchantState;
  // The countdown writes into these trades, so they are copies and the stored state given in
  // params keeps its own values.
  const pending = (stored?.pendingTrades ?? []).map((trade) => ({
    type: trade.type,
    partnerId: trade.partnerId,
    resource: trade.resource,
    amount: sanitizeAmount(trade.amount),
    revenue: sanitizeAmount(trade.revenue),
    profit: toFiniteNumber(trade.profit),
    daysRemaining: trade.daysRemaining,
    capitalLocked: sanitizeAmount(trade.capitalLocked),
    count: trade.count,
  }));
  // Noted before the first booking and also on days without merchants, because
  // updateMerchantInfluence measures the day's gain from here.
  day.merchantWealthBeforeTrade = day.wealth.merchant;
  // Merchants may already have taxable income from earlier in the day; only the rise above this
  // mark is trade revenue.
  const taxableBefore = day.roleTaxableIncome.merchant;
  const voyage: Voyage = {
    day,
    nations: new Map(),
    config: getMerchantTradeConfig(),
    pending,
    lastTradeTime: stored?.lastTradeTime ?? 0,
    invested: 0,
    completed: [],
  };
  const merchants = day.popStructure.merchant;
  // Without merchants the countdown stands still: pending trades stay in the list with their days
  // unchanged until there are merchants again.
  if (merchants > 0) {
    for (const nation of day.nations) {
      // A nation left out here gets no new trades. Goods already bound for it still pay the
      // merchants, but no stock of its is changed.
      if (nation.id !== 'player' && isNationVisible(nation, day.epoch)) voyage.nations.set(nation.id, nation);
    }
    // Arrivals come first, so their revenue and goods can already be used for today's departures.
    // It also means that a trade sent today is not counted down until tomorrow.
    receiveArrivals(voyage);
    if (day.tick - voyage.lastTradeTime >= voyage.config.tradeCooldown) startTrades(voyage, merchants);
  }
  const tradeRevenueThisTick = Math.max(0, day.roleTaxableIncome.merchant - taxableBefore);
  const books = day.classFinancialData.merchant.income;
  // Yesterday's arrivals were taxed today; the books show today's.
  books.taxableIncome += tradeRevenueThisTick - toFiniteNumber(stored?.tradeRevenueThisTick);
  day.merchantCapitalInvested = voyage.invested;
  // Holds just the five fields worked out here. The merchants' assignments and trade preferences,
  // which are read from params, are not among them.
  day.merchantState = {
    pendingTrades: voyage.pending,
    lastTradeTime: voyage.lastTradeTime,
    lockedCapital: voyage.pending.reduce((sum, { capitalLocked }) => sum + capitalLocked, 0),
    tradeRevenueThisTick,
    completedTrades: voyage.completed,
  };
  // The bonus on profit is added after the revenue has been measured, so it raises wealth but not
  // tradeRevenueThisTick.
  settleCompletedTrades(voyage);
}

/**
 * The working state of one day's trade, shared by the steps below and dropped at the end of the
 * phase.
 */
interface Voyage {
  day: Day;
  /**
   * The foreign nations visible in the current epoch, by id.
   */
  nations: Map<string, Nation>;
  config: MerchantTradeConfig;
  /**
   * Receiving arrivals puts a new array here and new trades are merged into that one, so read it
   * from the voyage each time rather than keep a reference.
   */
  pending: PendingTrade[];
  /**
   * The tick on which a trade last set out; the cooldown is counted from it.
   */
  lastTradeTime: number;
  /** Silver laid out today. */
  invested: number;
  completed: CompletedTrade[];
}

function receiveArrivals(voyage: Voyage): void {
  const { day } = voyage;
  const underWay: PendingTrade[] = [];
  for (const trade of voyage.pending) {
    // A trade sent on day 9 with 3 days to go stands at 2 on day 10 and at 1 on day 11, and
    // arrives on day 12.
    trade.daysRemaining -= 1;
    if (trade.daysRemaining > 0) {
      underWay.push(trade);
      continue;
    }
    const { type, resource, amount, revenue, profit, partnerId } = trade;
    // Exports and imports alike pay out here. For an import this is the home value of the goods,
    // which join the country's stock in the same step.
    day.ledger.transfer('void', 'merchant', revenue, 'tradeImportRevenue');
    day.classIncome.merchant += revenue;
    day.roleTaxableIncome.merchant += revenue;
    if (type === 'import') {
      day.resources[resource] = (day.resources[resource] ?? 0) + amount;
      addTo(day.supply, resource, amount);
      const breakdown = day.supplyBreakdown[resource] ?? { buildings: {}, imports: 0 };
      day.supplyBreakdown[resource] = breakdown;
      breakdown.imports += amount;
    }
    const partner = voyage.nations.get(partnerId);
    if (partner) {
      // The partner's stock changes only now, also for goods it sold days ago. That is why
      // countForSale has to take off what is still at sea.
      const stock = partner.inventory?.[resource] ?? 0;
      updatePartnerInventory(partner, resource, stock + (type === 'import' ? -amount : amount));
    }
    voyage.completed.push({ type, resource, amount, revenue, profit, partnerId });
  }
  voyage.pending = underWay;
}

function updatePartnerInventory(nation: Nation, resourceKey: ResourceId, amount: number): void {
  // A partner that has used up part of the sold goods meanwhile ends at 0: 30 in stock less 50
  // delivered leaves 0.
  const stock = Math.max(0, amount);
  // The two fields may share one object, and then they must go on sharing it. This has to be asked
  // before the inventory is replaced below. If both are missing they count as shared and receive
  // the same new object.
  const hasOneStock = nation.inventory === nation.nationInventories;
  const inventory = { ...nation.inventory };
  inventory[resourceKey] = stock;
  nation.inventory = inventory;
  nation.nationInventories = hasOneStock ? inventory : { ...nation.nationInventories, [resourceKey]: stock };
  // The price follows from the stock after the delivery, so the new amount is passed along
  // explicitly.
  const price = computeNationResourcePrice({
    resourceKey,
    nation,
    currentPrice: nation.nationPrices?.[resourceKey],
    inventoryOverride: stock,
    wealthOverride: nation.wealth,
    shock: PRICE_SHOCK,
  });
  nation.nationPrices = { ...nation.nationPrices, [resourceKey]: price };
}

function startTrades(voyage: Voyage, merchants: number): void {
  const { day, config, nations } = voyage;
  const { params, tick } = day;
  // The cache outlives the day. The code below reads the same object again after a refresh, so
  // refreshOpportunities has to fill it in place.
  const cache = openMerchantTradeCache(tick);
  const mayRefresh = shouldRunThisTick(tick, 'merchantTrade');
  // A list made on tick 9 with an interval of 3 is stale from tick 12. A tick lower than that of
  // the last refresh means that time has gone back, as when an earlier state is played, and then
  // the list is stale at once.
  const isStale =
    tick - cache.lastRefreshTick >= (config.opportunityRefreshInterval || 3) || tick < cache.lastRefreshTick;
  // The scheduler has the first word: on other days even a stale list stays in use, and an empty
  // one stays empty.
  if (mayRefresh && (isStale || cache.topOpportunities.length === 0)) {
    refreshOpportunities({
      nations,
      res: day.resources,
      supply: day.supply,
      demand: day.demand,
      tick,
      taxPolicies: params.taxPolicies ?? {},
      tradeConfig: config,
      // Passed as a function, so the search can ask for today's home price of whichever good it
      // looks at.
      getLocalPrice: (id) => getTickPrice(day, id),
      merchants,
      assignments: params.merchantState?.merchantAssignments ?? {},
      merchantTradePreferences: params.merchantState?.merchantTradePreferences,
      potentialResources: day.producedResources,
      organizations: day.organizations,
    });
  }
  if (cache.topOpportunities.length > 0) processTradeSlice(voyage, cache.topOpportunities, cache.totalMerchants);
}

/** Each day works its part of the list; the better a trade looks, the more merchants take it up. */
function processTradeSlice(voyage: Voyage, all: readonly CachedTradeOpportunity[], merchants: number): void {
  const { day, config, nations } = voyage;
  const slices = config.tradeSlicesPerCycle || config.tradeDuration || 3;
  // Ten entries in 3 slices make a size of 4: the days take entries 0 to 3, 4 to 7, and 8 to 9.
  // Rounding up can leave the last slice empty, as with 4 entries, and then that day sends
  // nothing.
  const size = Math.ceil(all.length / slices);
  const start = (day.tick % slices) * size;
  const slice = all.slice(start, start + size);
  const total = slice.reduce((sum, { candidate }) => sum + candidate.score, 0);
  // Written this way round, the test also stops at a total that is not a number.
  if (slice.length === 0 || !(total > 0)) return;
  // The first round shares out merchants by score but gives each entry at least one, which can
  // exceed their number. The second round below scales this back. With 10 merchants and scores of
  // 90, 5 and 5 the first gives 9, 1 and 1, which is 11, and the second 8, 1 and 1.
  const first = slice.map(({ candidate }) => Math.max(1, Math.round((merchants * candidate.score) / total)));
  const sum = first.reduce((one, other) => one + other, 0);
  // As a set it holds a partner once, even if several goods are pressed on it.
  const offended = new Set<Nation>();
  for (const [index, entry] of slice.entries()) {
    const partner = nations.get(entry.partnerId);
    if (!partner) continue;
    // Read anew for each entry, because the trade before it has already spent some.
    const wealth = day.wealth.merchant;
    if (wealth <= config.minWealthForTrade) return;
    const count = Math.max(1, Math.round(((first[index] ?? 1) * merchants) / sum));
    // Merchants assigned to the entry count in full and idle ones in part. One assigned and three
    // idle at an idle efficiency of 0.5 give (1 + 1.5) / 4 = 0.625. This scales the money they can
    // lay out, while the order's own efficiency scales the profit.
    const efficiency =
      entry.count > 0
        ? (entry.explicitCount + entry.idleCount * config.idleTradeEfficiency) / entry.count
        : config.idleTradeEfficiency;
    const order: TradeOrder = {
      voyage,
      partner,
      resource: entry.candidate.resourceKey,
      foreignPrice: entry.candidate.foreignPrice,
      batches: count,
      wealthPerBatch: ((wealth * count) / Math.max(1, merchants)) * efficiency,
      efficiency: entry.tradeEfficiencyMultiplier,
      isPressed: entry.candidate.isPressed === true,
    };
    const trade = entry.candidate.type === 'export' ? executeExportTrade(order) : executeImportTrade(order);
    if (!trade) continue;
    voyage.invested += trade.capitalLocked;
    mergePendingTrade(voyage.pending, trade);
    // Set only when a trade really sets out, so a day on which none pays does not start the
    // cooldown again.
    voyage.lastTradeTime = day.tick;
    if (order.isPressed) offended.add(partner);
  }
  for (const partner of offended) offendPartner(partner, day.tick);
}

/**
 * One opportunity made ready for execution. The export and import functions work out the figures
 * for a single batch and multiply by the number of batches when they book.
 */
interface TradeOrder {
  voyage: Voyage;
  partner: Nation;
  resource: ResourceId;
  /**
   * Comes from the cached opportunity and can be some days old, whereas the home price is read on
   * the day.
   */
  foreignPrice: number;
  batches: number;
  wealthPerBatch: number;
  /**
   * Multiplies the profit only; amounts, costs and revenue do not depend on it.
   */
  efficiency: number;
  /**
   * The goods are forced on the partner: its own wants no longer limit the load.
   */
  isPressed: boolean;
}

/** How much one merchant moves at most: what he may carry, and what the partner wants of it. */
const getLoad = ({ voyage, isPressed }: TradeOrder, wanted: number): number =>
  isPressed ? PRESSED_LOADS * voyage.config.maxPurchaseAmount : Math.min(voyage.config.maxPurchaseAmount, wanted);

/** What the partner can sell: not what is already sold and only waits for its ship. */
function countForSale({ voyage, partner, resource }: TradeOrder): number {
  // Trades sent earlier in the same slice are already pending, so a second order on this day sees
  // them too. A stock of 1000 with 1000 under way leaves 0.
  let left = partner.inventory?.[resource] ?? 0;
  for (const trade of voyage.pending) {
    if (trade.type === 'import' && trade.resource === resource && trade.partnerId === partner.id) left -= trade.amount;
  }
  return Math.max(0, left);
}

function getOrderTariff({ voyage: { day }, partner, resource }: TradeOrder, way: TradeDirection): number {
  // What has been signed with the partner scales the rate: a vassal's share of 0.5 turns a tariff
  // multiplier of 0.1 into 0.05.
  const share = getTariffShareWithNation(partner, day.organizations, day.tick);
  return getTariffRate(day.params.taxPolicies, resource, way, share);
}

/**
 * When state money covers the whole cost there is nothing to divide by, and then a gain of any
 * size is enough.
 */
const isWorthIt = (profit: number, cost: number, margin: number): boolean =>
  cost > 0 ? profit / cost >= margin : profit > 0;

/** What the state adds (below 0) or takes; an empty treasury pays nothing. */
function getPayableDuty(
  { voyage: { day }, resource, batches }: TradeOrder,
  amount: number,
  emptyLine: LogLine<'good'>,
): number {
  // The amount is for one batch, but the treasury must cover them all: 2 silver for each of 10
  // batches needs 20. With 19 it pays nothing, not a part.
  if (amount >= 0 || (day.resources.silver ?? 0) >= -amount * batches) return amount;
  day.logs.push(emptyLine.write({ good: RESOURCES[resource].name }));
  return 0;
}

/**
 * Above 0 the merchants pay the state, below 0 the state pays them, and 0 books nothing.
 */
function payDuty(day: Day, amount: number, category: 'transactionTax' | 'tariffs'): void {
  if (amount > 0) {
    day.ledger.transfer('merchant', 'state', amount, category);
    day.classExpense.merchant += amount;
  } else if (amount < 0) {
    day.ledger.transfer('state', 'merchant', -amount, 'subsidy');
    if (category !== 'tariffs') return;
    // The ledger has booked it among the other subsidies: it must not count twice.
    day.taxBreakdown.subsidy += amount;
    // The amount is negative here: -10 takes 10 from the subsidies and adds 10 to the tariff
    // subsidies.
    day.taxBreakdown.tariffSubsidy -= amount;
  }
}

/** What one batch costs and what its goods are worth on departure; treaties raise the profit on paper only. */
interface Batch {
  amount: number;
  /**
   * The purchase and its duties, so less than the purchase alone when the state adds something.
   */
  cost: number;
  value: number;
  /**
   * Gain after cost times the order's efficiency; it need not equal value less cost.
   */
  profit: number;
}

function createTrade(
  order: TradeOrder,
  type: PendingTrade['type'],
  { amount, cost, value, profit }: Batch,
): PendingTrade {
  // From here on the figures stand for the whole order: 20 units in each of 5 batches go to sea as
  // 100.
  return {
    type,
    partnerId: order.partner.id,
    resource: order.resource,
    amount: amount * order.batches,
    revenue: value * order.batches,
    profit: profit * order.batches,
    daysRemaining: order.voyage.config.tradeDuration,
    capitalLocked: cost * order.batches,
    count: 1,
  };
}

function executeExportTrade(order: TradeOrder): PendingTrade | null {
  const { voyage, partner, resource, foreignPrice, batches, efficiency } = order;
  const { day, config } = voyage;
  const localPrice = getTickPrice(day, resource);
  // Exports need a dearer market abroad. A home price of 0 is refused as well, since the costs and
  // margins below rest on it.
  if (!(localPrice > 0) || foreignPrice <= localPrice) return null;
  const taxRate = day.resourceTaxRates[resource] ?? 0;
  const tariffRate = getOrderTariff(order, 'export');
  const stock = day.resources[resource] ?? 0;
  // The tariff is not part of this price; it enters with the full cost, which is held against the
  // merchants' wealth before booking.
  const unitCost = localPrice * (1 + taxRate);
  const { shortageAmount, target } = getNationShortageSurplus(resource, partner);
  // The smallest of three limits for one batch: the load, the money and the stock. A stock of
  // 1000, 10 batches and a ratio of 0.3 allow 30 each. The partner is taken to want at least 20,
  // even without a shortage.
  const amount = Math.min(
    getLoad(order, Math.max(20, shortageAmount + 0.08 * target)),
    unitCost > 0 ? order.wealthPerBatch / unitCost : 0,
    (stock / batches) * config.maxInventoryRatio,
  );
  if (!(amount > 0.1)) return null;
  const purchase = localPrice * amount;
  // Duties are settled before the profit is judged, since a subsidy the treasury cannot pay drops
  // to 0 and may make the trade not worth it.
  const tax = getPayableDuty(order, purchase * taxRate, LOG_LINES.noExportSubsidy);
  const tariff = getPayableDuty(order, purchase * tariffRate, LOG_LINES.noExportTariffSubsidy);
  const cost = purchase + tax + tariff;
  const value = foreignPrice * amount;
  const profit = (value - cost) * efficiency;
  if (!isWorthIt(profit, cost, config.minProfitMargin)) return null;
  // The purchase is paid before a subsidy comes in, so the merchants need the larger sum: a
  // purchase of 100 with 10 added costs 90 but takes 100 in hand. This is the last check; money
  // and goods move from here on.
  if (day.wealth.merchant < Math.max(cost, purchase) * batches || stock < amount * batches) return null;

  day.ledger.transfer('merchant', 'void', purchase * batches, 'tradeExport');
  day.classExpense.merchant += purchase * batches;
  payDuty(day, tax * batches, 'transactionTax');
  payDuty(day, tariff * batches, 'tariffs');
  const shipped = amount * batches;
  day.resources[resource] = Math.max(0, stock - shipped);
  // Exported goods also leave today's supply and are entered as demand, so later steps of the day
  // count them as gone.
  day.supply[resource] = Math.max(0, (day.supply[resource] ?? 0) - shipped);
  const breakdown = day.demandBreakdown[resource] ?? { buildings: {}, pop: 0, exports: 0 };
  day.demandBreakdown[resource] = breakdown;
  breakdown.exports = (breakdown.exports ?? 0) + shipped;
  return createTrade(order, 'export', { amount, cost, value, profit });
}

function executeImportTrade(order: TradeOrder): PendingTrade | null {
  const { voyage, partner, resource, foreignPrice, batches, efficiency } = order;
  const { day, config } = voyage;
  const localPrice = getTickPrice(day, resource);
  // The reverse of an export: the goods must be cheaper abroad than at home.
  if (!(foreignPrice > 0) || foreignPrice >= localPrice) return null;
  const tariffRate = getOrderTariff(order, 'import');
  const { surplusAmount, target } = getNationShortageSurplus(resource, partner);
  // A tariff makes each unit dearer, but a subsidy does not stretch the money, because it arrives
  // after the purchase. At a price of 10, a rate of 0.2 counts as 12 and one of -0.2 still as 10.
  // The last limit shares the partner's unsold stock among the batches.
  const amount = Math.min(
    getLoad(order, Math.max(10, surplusAmount + 0.05 * target)),
    order.wealthPerBatch / (foreignPrice * (1 + Math.max(0, tariffRate))),
    countForSale(order) / batches,
  );
  if (!(amount > 0.1)) return null;
  const purchase = foreignPrice * amount;
  const tariff = getPayableDuty(order, purchase * tariffRate, LOG_LINES.noImportSubsidy);
  const cost = purchase + tariff;
  const value = localPrice * amount;
  const profit = (value - cost) * efficiency;
  if (!isWorthIt(profit, cost, config.minProfitMargin)) return null;
  if (day.wealth.merchant < Math.max(cost, purchase) * batches) return null;

  day.ledger.transfer('merchant', 'void', purchase * batches, 'tradeImport');
  // A tariff is added to the expenses by payDuty, but a subsidy has to be taken off here: a
  // purchase of 100 with 10 added counts as 90. The goods themselves reach the home stock only on
  // arrival.
  day.classExpense.merchant += purchase * batches + Math.min(0, tariff) * batches;
  payDuty(day, tariff * batches, 'tariffs');
  return createTrade(order, 'import', { amount, cost, value, profit });
}

function settleCompletedTrades({ day, completed, nations }: Voyage): void {
  if (completed.length === 0) return;
  // Uses the profit on paper, with the treaties' effect in it, and lets losses offset gains.
  const profit = completed.reduce((sum, trade) => sum + trade.profit, 0);
  if (day.params.eventEffectSettings?.logVisibility?.showMerchantTradeLogs) {
    const byPartner = new Map<string, Record<CompletedTrade['type'], string[]>>();
    for (const { partnerId, type, resource, amount } of completed) {
      const lists = byPartner.get(partnerId) ?? { export: [], import: [] };
      lists[type].push(`${RESOURCES[resource].name}x${amount.toFixed(1)}`);
      byPartner.set(partnerId, lists);
    }
    const partners = Array.from(byPartner, ([id, lists]) => {
      const groups = [
        lists.export.length > 0 ? `出口 ${lists.export.join('、')}` : '',
        lists.import.length > 0 ? `进口 ${lists.import.join('、')}` : '',
      ].filter(Boolean);
      // A partner that is no longer among the visible nations is shown by its id.
      return `${nations.get(id)?.name ?? id}（${groups.join('；')}）`;
    });
    const result = profit >= 0 ? `盈利${profit.toFixed(1)}` : `亏损${(-profit).toFixed(1)}`;
    day.logs.push(`📦 商人贸易完成：${partners.join('，')}，${result}`);
  }
  // A profit of 50 and a modifier of 0.1 give 5. A loss brings no bonus and takes nothing away.
  const bonus = Math.max(0, profit) * day.bonuses.tradeBonusMod;
  if (bonus === 0) return;
  day.wealth.merchant = Math.max(0, day.wealth.merchant + bonus);
  // The bonus is written straight to the merchants' wealth, not through the ledger, so it is
  // entered in the books here.
  day.classFinancialData.merchant.income.ownerRevenue += bonus;
}

/** Trade moved the merchants' wealth after influence was settled. What officials add to their say stays. */
export function updateMerchantInfluence(day: Day): void {
  // Can be below 0 on a day when more was laid out than came in.
  const earned = day.wealth.merchant - day.merchantWealthBeforeTrade;
  if (earned === 0) return;
  const before = day.influence.merchant ?? 0;
  const after = Math.max(0, before + getWealthInfluence(earned, day.totalWealth));
  day.influence.merchant = after;
  // The total moves by what really changed. With an influence of 3 and a loss of 5, the merchants
  // fall to 0 and the total by 3.
  day.totalInfluence += after - before;
}
