/*
 * Runs the strata's ventures abroad in slices: takeTurn picks the entries due today, they are
 * processed together, and the results go back into the full list, the owners' wealth, the
 * treasury, the stores and the host nations. The owners' books are then filled from that full
 * list, even on a day when no venture had its turn. Upgrades are a separate call that works on the
 * whole list at once.
 */
import type { ResourceId, StratumId } from '../../content/records';
import { toFiniteNumber } from '../../platform/numbers';
import {
  getVentureOwner,
  listWorkingVentures,
  type OverseasDayResult,
  processOverseasInvestments,
} from '../../world/investment/overseas';
import { processOverseasInvestmentUpgrades } from '../../world/investment/upgrades';
import type { Nation, OverseasInvestment } from '../../world/records';
import { changeTickResource, changeTickSilver, type Day } from '../day';
import { type Turn, takeTurn } from '../rules/turns';
import { SIMULATION_FREQUENCIES } from '../tick-scheduler';

/** The strata's buildings abroad work, and their profits come home. */
export function runOverseasInvestments(day: Day): void {
  const turn = takeTurn(day.tick, day.overseasInvestments, SIMULATION_FREQUENCIES.overseasInvestmentSlices);
  if (turn.entries.length > 0) runTurn(day, turn);
  keepOwnersBooks(day);
}

function runTurn(day: Day, turn: Turn<OverseasInvestment>): void {
  const result = processOverseasInvestments({
    overseasInvestments: turn.entries,
    nations: day.nations,
    organizations: day.organizations,
    marketPrices: day.prices,
    taxPolicies: day.params.taxPolicies,
    daysElapsed: day.tick,
    ticksElapsed: turn.days,
  });
  // Must come before keepOwnersBooks, which reads the operating data from the list kept on the
  // day.
  day.overseasInvestments = turn.putBack(result.updatedInvestments);
  day.logs.push(...result.logs);
  payOwners(day, result);

  const { tariffRevenue, tariffSubsidy, playerInventoryChanges } = result;
  if (tariffRevenue > 0) {
    changeTickSilver(day, tariffRevenue, 'overseas_investment_tariff');
    day.taxBreakdown.tariff += tariffRevenue;
  }
  if (tariffSubsidy > 0) {
    // The subsidy leaves the treasury as a negative change but stands in the breakdown as a
    // positive sum.
    changeTickSilver(day, -tariffSubsidy, 'overseas_investment_tariff_subsidy');
    day.taxBreakdown.tariffSubsidy += tariffSubsidy;
  }
  for (const id in playerInventoryChanges) {
    const good = id as ResourceId;
    changeTickResource(day, good, playerInventoryChanges[good] ?? 0, 'overseas_investment_return');
  }
  for (const nation of day.nations) updateHost(nation, result);
}

function payOwners({ wealth }: Day, { profitByStratum }: OverseasDayResult): void {
  for (const key in profitByStratum) {
    const id = key as StratumId;
    // Losses are borne by the venture: its owners close it when there is no end to them.
    if (id in wealth) wealth[id] += Math.max(0, profitByStratum[id] ?? 0);
  }
}

/** A day of each venture, whoever had his turn: otherwise owners would seem rich today and without income tomorrow. */
function keepOwnersBooks({ overseasInvestments, nations, tick, classFinancialData }: Day): void {
  for (const venture of listWorkingVentures(overseasInvestments, nations, tick)) {
    const { operatingData } = venture;
    const { income, expense } = classFinancialData[getVentureOwner(venture)] ?? {};
    // Ventures without operating data, or whose owner has no books, are left out.
    if (!operatingData || !income || !expense) continue;
    income.ownerRevenue += toFiniteNumber(operatingData.outputValue);
    expense.productionCosts += toFiniteNumber(operatingData.inputCost);
    expense.wages += toFiniteNumber(operatingData.wageCost);
    expense.businessTax += toFiniteNumber(operatingData.businessTaxCost);
    expense.transportCost += toFiniteNumber(operatingData.transportCost);
  }
}

function updateHost(nation: Nation, { marketChanges, nationInvestmentEffects }: OverseasDayResult): void {
  const goods = marketChanges.get(nation.id);
  // A host without market changes is passed over entirely, its investment effects included.
  if (!goods) return;
  // Without new effects the nation keeps those it had.
  nation._investmentEffects = nationInvestmentEffects.get(nation.id) ?? nation._investmentEffects;
  if (!nation.inventory) return;
  // Copied first, so the old inventory object keeps its figures. In the copy a stock of 3 with a
  // change of -5 ends at 0.
  const inventory = { ...nation.inventory };
  for (const key in goods) {
    const id = key as ResourceId;
    inventory[id] = Math.max(0, (inventory[id] ?? 0) + (goods[id] ?? 0));
  }
  // The stock stands on the record under two names.
  nation.inventory = inventory;
  nation.nationInventories = inventory;
}

export function upgradeOverseasInvestments(day: Day): void {
  const { updatedInvestments, upgrades, wealthChanges } = processOverseasInvestmentUpgrades({
    overseasInvestments: day.overseasInvestments,
    nations: day.nations,
    classWealth: day.wealth,
    marketPrices: day.prices,
    daysElapsed: day.tick,
  });
  // When nothing was upgraded, the list and the wealth on the day stay as they are.
  if (upgrades.length === 0) return;
  day.overseasInvestments = updatedInvestments;
  for (const key in wealthChanges) {
    const id = key as StratumId;
    // Wealth stops at zero: 40 with a change of -50 becomes 0.
    day.wealth[id] = Math.max(0, day.wealth[id] + (wealthChanges[id] ?? 0));
  }
}
