/*
 * Settles one kind of building for one day: materials leave the stock, the wage bill is gathered
 * from whoever holds the buildings and handed to the roles, the output is sold, and a tax or
 * subsidy closes the account. The steps share one BuildingWork, whose multiplier, levels and wage
 * plans must be ready beforehand, and write their results into the Day and the building's books.
 * Money mostly moves through the day's ledger, with 'void' as the other side of purchases, sales
 * and wages, while class incomes and expenses are counted beside it. Materials and wages are paid
 * before today's sales come in.
 */
import { LOG_LINES } from '../../content/log-lines';
import type { BuildingDefinition, ResourceId, StratumId } from '../../content/records';
import { DEFAULT_MARKET_CONFIG, RESOURCES } from '../../content/resources';
import { getStratumName } from '../../content/strata';
import { clampFinite } from '../../platform/numbers';
import { type BuildingWork, getWagePressure, type WorkingDay } from '../building-work';
import { addCountedLog, addRate, addTo, changeTickResource, type Day } from '../day';
import type { GoodsMarket, LevelFigures, OwnerKey, StandingLevel } from '../rules/building-figures';
import { isPlannedEconomy, sellToState } from '../rules/controlled-prices';
import { getLivingWageFloor, weightLivingCost } from '../rules/living-costs';
import { getMarketWage, getSubsidyEfficiency, getTickPrice } from '../rules/wages';

/** Buys a kind of building's inputs, pays its workers, sells what it made and settles its tax. */
export function settleBuilding(day: Day, work: BuildingWork, conditions: WorkingDay): void {
  if (!work.worksByHand) buyInputs(day, work, conditions.market);
  payWages(day, work, conditions);
  sellOutputs(day, work);
  // The sign changes the meaning: a positive rate is a share of the output's worth, a negative one
  // a fixed sum for each building, paid even if nothing was made.
  if (work.taxRate > 0) levyBusinessTax(day, work);
  else if (work.taxRate < 0) payBusinessSubsidy(day, work);
}

/**
 * The state is no class, so its takings are left out here and show only in the ledger.
 */
function addOwnerIncome(day: Day, owner: OwnerKey, amount: number): void {
  if (owner !== 'state') day.classIncome[owner] += amount;
}

/**
 * What is charged follows the plain needs of each level, what is taken from the stock the modified ones:
 * savings of material are a gift to the country, not to the owner.
 */
function buyInputs(
  day: Day,
  { building, atWork, inputs, multiplier, books }: BuildingWork,
  { prices, taxRates, isKnown }: GoodsMarket,
): void {
  for (const { id, at, isReal, amount } of inputs) {
    const need = amount * multiplier;
    // Written as a negation so that NaN is skipped too and can't spread into the stock.
    if (!(need > 0) || !isKnown[at]) continue;
    const stock = Math.max(0, day.resources[id] ?? 0);
    const used = Math.min(need, stock);
    // A shortage cuts the bill of all levels alike: with a need of 40 and a stock of 30, fill is
    // 0.75 and each level pays for three quarters of its plain needs.
    const fill = used / need;
    // Goods that aren't real still leave the stock below, but nobody is charged for them and they
    // raise no demand.
    if (isReal) {
      const price = prices[at] as number;
      const taxRate = taxRates[at] as number;
      for (const { count, figures } of atWork.levels) {
        const { config, owner } = figures;
        const cost = (config.input[id] ?? 0) * count * multiplier * fill * price;
        if (!(cost > 0)) continue;
        // The tax comes back signed. A cost of 10 at a rate of 0.05 is charged as 10.5; at -0.2 it
        // is charged as 8, or as the full 10 if the treasury can't pay the subsidy.
        const charge = cost + settleInputTax(day, owner, cost * taxRate);
        // Only the bare cost is moved here, because settleInputTax has already moved the tax or
        // subsidy. Moving the charge would count it twice.
        day.ledger.transfer(owner, 'void', cost, 'productionCosts');
        if (owner !== 'state') day.classExpense[owner] += charge;
        books.productionCosts += charge;
      }
      addTo(day.demand, id, used);
      if (day.fullBreakdowns) {
        const breakdown = day.demandBreakdown[id] ?? { buildings: {}, pop: 0 };
        addTo(breakdown.buildings, building.id, used);
        day.demandBreakdown[id] = breakdown;
      }
    }
    // Written back once, after all levels were charged from the same fill. A negative stock ends
    // at zero, since it was read as zero above.
    day.resources[id] = stock - used;
    addRate(day, id, -used);
  }
}

/** What the tax adds to the price, or a subsidy takes off it. */
function settleInputTax(day: Day, owner: OwnerKey, tax: number): number {
  if (tax > 0) {
    // The state doesn't tax itself.
    if (owner === 'state') return 0;
    day.ledger.transfer(owner, 'state', tax, 'transactionTax');
    return tax;
  }
  // A subsidy is paid in full or not at all: the treasury must hold the whole sum.
  if (tax === 0 || owner === 'state' || (day.resources.silver ?? 0) < -tax) return 0;
  day.ledger.transfer('state', owner, -tax, 'subsidy');
  addOwnerIncome(day, owner, -tax);
  return tax;
}

function payWages(day: Day, work: BuildingWork, conditions: WorkingDay): void {
  const { building, standing, jobs, wagePlans, books, wageShare } = work;
  // Places are announced before the early return below, so a building without wage plans still
  // counts in totalSlots.
  for (const role in jobs) {
    const slots = jobs[role as StratumId] ?? 0;
    const signal = day.roleWageSignals[role as StratumId];
    if (signal) signal.totalSlots += slots;
    else day.roleWageSignals[role as StratumId] = { totalSlots: slots, weightedWage: 0 };
  }
  if (wagePlans.length === 0) return;
  const { levels } = standing;
  const pressures = levels.map((level) => getLevelPressure(day, work, level.figures, conditions.market));
  // The mean is undefined when no level has a count; the pressure worked out beforehand then
  // stands in.
  const overall = weighPressure(levels, pressures) ?? work.wagePressure;
  const wageConfig = building.marketConfig?.wage;
  const floorOf = (role: StratumId): number => getLivingWageFloor(weightLivingCost(day.livingCosts[role], wageConfig));

  let bill = 0;
  for (const plan of wagePlans) {
    const { role, baseWage, filled, roleSlots } = plan;
    // With a single level the mean for a role equals the overall one. With several, a role that
    // has no places in any of them falls back to the overall pressure.
    const pressure = levels.length > 1 ? (weighPressure(levels, pressures, role) ?? overall) : overall;
    const floor = floorOf(role);
    // Subsistence wages ignore the base wage, the output and the pressure: a living cost of 2
    // gives 3 with the default multiplier. A living cost of zero is replaced by the floor.
    const planned =
      wageConfig?.wageMode === 'subsistence'
        ? (weightLivingCost(day.livingCosts[role], wageConfig) || floor) * (wageConfig.subsistenceMultiplier ?? 1.5)
        : baseWage * work.outputShare * pressure;
    // The floor holds for both kinds of wage, so a bad day can't push the planned wage below it.
    // What is really paid may still be less, once paidRatio is applied.
    plan.slotWage = Math.max(floor, planned);
    bill += plan.slotWage * (filled * work.ownerPresence);
    const signal = day.roleWageSignals[role];
    // The signal carries neither the floor nor outputShare, only the base wage under pressure,
    // weighted by the role's places. It was created in the loop above if the role is among the
    // jobs.
    if (signal) signal.weightedWage += baseWage * wageShare * pressure * roleSlots;
  }
  // collectWages divides by the bill, so it must be positive from here on.
  if (bill <= 0) return;
  // One ratio for all roles: if 75 of a bill of 100 came together, each role gets three quarters
  // of its wage, whichever owner fell short.
  const paidRatio = collectWages(day, work, bill, floorOf, conditions);
  for (const { role, slotWage, filled } of wagePlans) {
    const paid = slotWage * paidRatio * (filled * work.ownerPresence);
    if (!(paid > 0)) continue;
    books.wagesByRole[role] = paid;
    // Divided by all filled places, not only by those the owners' presence gives work to: a wage
    // of 4.08 with half the owners present shows as 2.04.
    books.paidWagePerWorkerByRole[role] = paid / filled;
    day.paidWages[role] += paid;
    // Second half of the wage's path: collectWages moved the money from the holders to 'void', and
    // here it goes on to the role.
    day.ledger.transfer('void', role, paid, 'wage', { buildingId: building.id });
    day.classIncome[role] += paid;
    day.roleWageIncome[role] += paid;
    day.roleTaxableIncome[role] += paid;
  }
}

function getLevelPressure(
  day: Day,
  { wagePlans, ownerMargin }: BuildingWork,
  { inputs, outputs, jobs, owner }: LevelFigures,
  { prices, isKnown }: GoodsMarket,
): number {
  // What a level would earn at full work and today's prices, materials deducted. Inputs that
  // aren't known cost nothing here, just as buyInputs doesn't buy them.
  let value = 0;
  for (const { isReal, at, amount } of outputs) if (isReal) value += amount * (prices[at] as number);
  for (const { isReal, at, amount } of inputs) if (isReal && isKnown[at]) value -= amount * (prices[at] as number);
  let wages = 0;
  for (const { role, slots } of jobs) {
    // Owners live on what is left over, so their own places are no part of the wages.
    if (role === owner) continue;
    const plan = wagePlans.find((entry) => entry.role === role);
    wages += slots * (plan?.baseWage ?? getMarketWage(day, role));
  }
  // What remains after the owner's margin, per silver of base wages: a value of 140 at a margin of
  // 0.1 and wages of 40 give 3.15. A loss counts as 0, and a level without paid places as a
  // neutral 1.
  return getWagePressure(wages > 0 ? Math.max(0, value * (1 - ownerMargin)) / wages : 1);
}

/** The mean over all buildings, or over a role's places in them. */
function weighPressure(
  levels: readonly StandingLevel[],
  pressures: readonly number[],
  role?: StratumId,
): number | undefined {
  let sum = 0;
  let weight = 0;
  for (let at = 0; at < levels.length; at++) {
    const { count, figures } = levels[at] as StandingLevel;
    // Example: 3 buildings at pressure 1 and 1 at pressure 2 average 1.25. For a role with 2
    // places in the first kind and 6 in the second, the weights are 6 and 6 and the mean is 1.5.
    const share = (role ? (figures.config.jobs[role] ?? 0) : 1) * count;
    sum += (pressures[at] ?? 1) * share;
    weight += share;
  }
  return weight > 0 ? sum / weight : undefined;
}

/** Collects the wage bill from whoever holds the buildings. The share of it that came together. */
function collectWages(
  day: Day,
  work: BuildingWork,
  bill: number,
  floorOf: (role: StratumId) => number,
  { baskets }: WorkingDay,
): number {
  const { building, books, ownership } = work;
  const { count, levels } = work.standing;
  const total = Math.max(1, ownership?.totalCount ?? count);
  // Each group of holders owes by the number of buildings it holds: 6 of 10 buildings owe 60 of a
  // bill of 100. Without ownership figures the whole count falls to the strata.
  const due = (held: number): number => (bill * held) / total;
  const ratios = books.wagePaidRatioByOwner;
  let collected = 0;

  const strataDue = due(ownership?.stratumCount ?? count);
  const { owner } = building;
  if (owner && strataDue > 0) {
    let slots = 0;
    for (const level of levels) slots += (level.figures.config.jobs[owner] ?? 0) * level.count;
    // The reserve is kept for the owners who can really be there: no more than the places, no more
    // than the people. It is counted for at least one head.
    const members = Math.min(slots || 1, day.popStructure[owner]);
    const reserve = getOwnerReserve(building, members, floorOf(owner), baskets[owner]);
    // Only wealth above the reserve pays wages. With a wealth of 500, a reserve of 200 and 400
    // due, 300 are paid and the ratio is 0.75.
    const paid = Math.min(Math.max(0, day.wealth[owner] - reserve), strataDue);
    if (paid > 0) {
      day.ledger.transfer(owner, 'void', paid, 'wages', { buildingId: building.id });
      day.classExpense[owner] += paid;
    }
    ratios[owner] = paid / strataDue;
    collected += paid;
  }
  if (ownership && ownership.officialCount > 0) {
    const officialDue = due(ownership.officialCount);
    let paid = 0;
    for (const holder in ownership.officialOwners) {
      const part = (officialDue * (ownership.officialOwners[holder] ?? 0)) / ownership.officialCount;
      const official = day.officials.find(({ id, name }) => (id || name) === holder);
      // A holder who isn't among the officials pays nothing, and his part stays missing from the
      // bill.
      if (!official) continue;
      const share = Math.min(Math.max(0, official.wealth ?? 0), part);
      // Unlike the strata, an official keeps no reserve, and his wealth is lowered on his own
      // record instead of through the ledger.
      official.wealth = (official.wealth ?? 0) - share;
      paid += share;
    }
    ratios._official = paid / officialDue;
    collected += paid;
  }
  // What the state manages, and what it runs because nobody owns it.
  const stateDue = due(ownership?.stateCount ?? 0) + (owner ? 0 : strataDue);
  if (stateDue > 0) {
    // The treasury pays what it has and doesn't go into debt for wages.
    const paid = Math.min(Math.max(0, day.resources.silver ?? 0), stateDue);
    day.ledger.transfer('state', 'void', paid, 'wages', { buildingId: building.id });
    ratios._state = paid / stateDue;
    collected += paid;
  }
  if (ownership && ownership.foreignCount > 0) {
    // Their own books carry it.
    ratios._foreign = 1;
    // Counted as collected although nothing is moved here, so the workers in foreign buildings get
    // their wages in full.
    collected += due(ownership.foreignCount);
  }
  return clampFinite(collected / bill, 0, 1, 1);
}

/** An owner keeps enough for his own table before he pays anybody. */
function getOwnerReserve(building: BuildingDefinition, members: number, ownerFloor: number, basket: number): number {
  const wage = building.marketConfig?.wage;
  const perMember =
    wage?.ownerIncomeFloorPerCapita ?? ownerFloor * Math.max(0, wage?.ownerIncomeFloorMultiplier ?? 1.15);
  // Example: 10 members at a floor of 2 and the default 1.15 need 23, while a basket of 15 asks
  // for 18, so 23 stay untouched. A given ownerIncomeFloorPerCapita replaces the floor and its
  // multiplier.
  return Math.max(1.2 * basket, perMember * Math.max(1, members));
}

function sellOutputs(day: Day, { building, atWork, multiplier, books }: BuildingWork): void {
  if (!(multiplier > 0)) return;
  const { bonuses } = day;
  for (const { id, isReal, amount: possible } of atWork.outputs) {
    const planned = possible * multiplier;
    // These two are capacities, not goods, so they are neither stocked nor sold.
    if (!(planned > 0) || id === 'maxPop' || id === 'militaryCapacity') continue;
    let factor = 1;
    if (isReal) {
      const variation = RESOURCES[id].marketConfig?.outputVariation ?? DEFAULT_MARKET_CONFIG.market.outputVariation;
      // One roll for each output, shared by all levels. With a variation of 0.2, a roll of 0.75
      // gives 1.1, and a decree of 0.1 raises that to 1.21. A roll of 0.5 changes nothing.
      factor = (1 + (2 * Math.random() - 1) * variation) * (1 + (bonuses.decreeResourceSupplyMod[id] ?? 0));
      if (id === 'science') factor *= 1 + bonuses.scienceBonus;
      else if (id === 'culture') factor *= 1 + bonuses.cultureBonus;
      // Strong negative modifiers could turn the factor below zero and take goods away instead of
      // making them.
      factor = Math.max(0, factor);
      addRate(day, id, planned * factor);
      if (day.fullBreakdowns) {
        const breakdown = day.supplyBreakdown[id] ?? { buildings: {}, imports: 0 };
        addTo(breakdown.buildings, building.id, planned * factor);
        day.supplyBreakdown[id] = breakdown;
      }
    }
    for (const { count, figures } of atWork.levels) {
      const { config, owner } = figures;
      const amount = (config.output[id] ?? 0) * count * multiplier * factor;
      if (!(amount > 0)) continue;
      // Silver is money already: selling it would add it to the stock and pay its price on top.
      if (id !== 'silver') {
        sellBuildingOutput(day, building.id, id, amount, owner);
        continue;
      }
      books.silverOutput += amount;
      if (owner === 'state') {
        changeTickResource(day, 'silver', amount, 'building_production_direct');
        day.stateBuildingSilverOutput += amount;
      } else {
        // Coins fill the owner's purse, but are no income: neither wages nor taxes follow from them.
        day.ledger.transfer('void', owner, amount, 'building_production_direct', { buildingId: building.id });
      }
    }
  }
}

function sellBuildingOutput(
  day: Day,
  buildingId: BuildingWork['building']['id'],
  id: ResourceId,
  amount: number,
  owner: OwnerKey,
): void {
  // The whole output goes into stock and is paid for at once; what is asked for that day doesn't
  // limit the revenue.
  day.resources[id] = (day.resources[id] ?? 0) + amount;
  addTo(day.supply, id, amount);
  let price = getTickPrice(day, id);
  // A buy price of 0 still counts as set, since only null and undefined are ruled out.
  const hasBuyPrice = isPlannedEconomy(day) && day.params.priceControls?.governmentBuyPrices?.[id] != null;
  if (hasBuyPrice) price = sellToState(day, id, amount, price);
  const revenue = amount * price;
  addOwnerIncome(day, owner, revenue);
  if (owner !== 'state') day.roleTaxableIncome[owner] += revenue;
  day.ledger.transfer('void', owner, revenue, 'ownerRevenue', { buildingId });
}

function levyBusinessTax(day: Day, { building, standing, outputValue, multiplier, taxRate }: BuildingWork): void {
  const { count, owners } = standing;
  // Example: output worth 180 at a multiplier of 0.5 and a rate of 0.03 owes 2.7, of which an
  // owner of 2 in 3 buildings bears 1.8.
  const tax = Math.max(0, outputValue * multiplier) * taxRate;
  for (const { owner, held } of owners) {
    // The state owes itself nothing.
    const due = (tax * held) / count;
    if (owner === 'state' || !(due > 0)) continue;
    const cash = day.wealth[owner];
    // Tax is paid whole or not at all. The waiver is reported only every thirtieth tick, and only
    // if the owner has less than half of what is due.
    if (cash >= due) {
      day.ledger.transfer(owner, 'state', due, 'businessTax', { buildingId: building.id });
      day.stratumBusinessTax[owner] += due;
      day.classExpense[owner] += due;
    } else if (day.tick % 30 === 0 && cash < due / 2) {
      addCountedLog(day, `⚠️ ${getStratumName(owner)} 无力支付 ${building.name} 的营业税，政府放弃征收。`);
    }
  }
}

function payBusinessSubsidy(day: Day, { building, standing, taxRate, books }: BuildingWork): void {
  const { count, owners } = standing;
  // A rate of -0.5 on 10 buildings promises 5 silver, whatever they made.
  const due = -taxRate * count;
  const isReportDay = day.tick % 30 === 0;
  // The treasury must hold the full promise, even where a lower efficiency would hand out less.
  if ((day.resources.silver ?? 0) < due) {
    if (isReportDay) addCountedLog(day, LOG_LINES.noBusinessSubsidy.write({ buildings: building.name }));
    return;
  }
  const efficiency = getSubsidyEfficiency(day);
  for (const { owner, held } of owners) {
    // With 5 due, an efficiency of 0.8 and 6 of 10 buildings, the owner receives 2.4. The state's
    // own part isn't paid out.
    const part = (due * efficiency * held) / count;
    if (owner === 'state' || !(part > 0)) continue;
    day.ledger.transfer('state', owner, part, 'subsidy');
    day.classIncome[owner] += part;
    // In the books a subsidy is a negative tax.
    books.businessTaxPaid -= part;
  }
  if (efficiency < 1 && isReportDay) {
    const share = ((1 - efficiency) * 100).toFixed(1);
    addCountedLog(day, LOG_LINES.subsidyEmbezzled.write({ buildings: building.name, share }));
  }
}
