/*
 * Runs the building business of a single official for a day: earnings, a possible purchase and a
 * possible upgrade. The policy decides whose silver is at stake: a state manager earns and builds
 * for the treasury and keeps a fee, while other officials use their own purse. That purse is the
 * household's wealth, which changes step by step during the day, so the choosing functions get a
 * copy of the official with the current figure. Holdings are kept in summaries on the official,
 * which are replaced by new objects instead of being changed in place.
 */
import { getBuildingName } from '../../content/buildings';
import { LOG_LINES } from '../../content/log-lines';
import type { BuildingId } from '../../content/records';
import {
  chooseOfficialInvestment,
  chooseOfficialUpgrade,
  estimatePropertyProfit,
} from '../../government/officials/finances';
import { createManagedSummary, createPropertySummary } from '../../government/officials/official';
import { chooseStateManagedInvestment, splitStateManagedProfit } from '../../government/officials/property-policies';
import type { Official } from '../../government/records';
import { addTo, changeTickSilver, type Day } from '../day';
import type { Household, OfficialTotals } from './household';

/** Shares of the purse that may go into a new building or an upgrade, and of the treasury for a state building. */
const INVESTMENT_SHARE = 0.25;
/**
 * Measured against the whole purse at that moment: 400 silver allow an upgrade of up to 80, and a
 * new building of up to 100.
 */
const UPGRADE_SHARE = 0.2;
const STATE_INVESTMENT_SHARE = 0.02;

/** What the official's buildings, or those that he runs for the state, earned today. */
export function collectPropertyIncome(
  day: Day,
  home: Household,
  totals: OfficialTotals,
): { income: number; fee: number } {
  // The official gets a proportional part of the day's result for each building type, since
  // results are kept by type and not by owner.
  const { official, policy } = home;
  const summary = policy === 'state_managed' ? official._managedSummary : official._propertySummary;
  const books = day.classFinancialData.official;
  let income = 0;
  for (const key in summary?.byBuilding) {
    const id = key as BuildingId;
    const count = summary.byBuilding[id] ?? 0;
    const standing = day.buildings[id] ?? 0;
    const result = day.buildingFinancialData[id];
    if (!(count > 0)) continue;
    // Without a result for today, or with none standing, there is nothing to share out, so profit
    // is estimated at level 0. The estimate counts as income but leaves the official books alone.
    if (!result || !(standing > 0)) {
      const market = { prices: day.prices, wages: day.marketWages };
      const taxes = day.params.taxPolicies ?? {};
      income +=
        count *
        estimatePropertyProfit({ buildingId: id, level: 0 }, market, taxes, day.buildingStaffingRatios, day.buildings);
      continue;
    }
    const wages = Object.values(result.wagesByRole).reduce((sum, paid) => sum + paid, 0);
    // With 2 of 10 buildings, revenue 500, costs 200, tax 50 and wages 100, the share is 0.2 and
    // the income 150 × 0.2 = 30. The books get the parts separately: 100, 40, 10 and 20.
    const share = count / standing;
    income += (result.ownerRevenue - result.productionCosts - result.businessTaxPaid - wages) * share;
    books.income.ownerRevenue += result.ownerRevenue * share;
    books.expense.productionCosts += result.productionCosts * share;
    books.expense.businessTax += result.businessTaxPaid * share;
    books.expense.wages += wages * share;
  }
  if (income === 0) return { income: 0, fee: 0 };
  // Only a profit is split with the treasury. A loss goes on to the lines below and is borne by
  // the official's purse, with no fee.
  if (policy === 'state_managed' && income > 0) {
    const { toTreasury, toOfficial } = splitStateManagedProfit(income, official);
    changeTickSilver(day, toTreasury, 'state_enterprise_profit');
    home.wealth += toOfficial;
    totals.income += toOfficial;
    return { income, fee: toOfficial };
  }
  // The purse stops at 0, but the totals take the loss in full: 100 silver and a loss of 150 leave
  // 0 and lower the total income by 150.
  home.wealth = Math.max(0, home.wealth + income);
  totals.income += income;
  return { income, fee: 0 };
}

function addManaged(official: Official, id: BuildingId, count: number): void {
  // Also turns away NaN, which would otherwise stick in the counts.
  if (!(count > 0)) return;
  const old = official._managedSummary ?? createManagedSummary();
  official._managedSummary = {
    byBuilding: { ...old.byBuilding, [id]: (old.byBuilding[id] ?? 0) + count },
    totalCount: old.totalCount + count,
  };
}

/**
 * A new building starts at level 0. The count by type, the count by level and the total must rise
 * together, because upgrades later move buildings between levels without touching the other two.
 */
function addOwned(official: Official, id: BuildingId): void {
  const old = official._propertySummary ?? createPropertySummary();
  const levels = old.byBuildingLevel[id] ?? {};
  official._propertySummary = {
    byBuilding: { ...old.byBuilding, [id]: (old.byBuilding[id] ?? 0) + 1 },
    byBuildingLevel: { ...old.byBuildingLevel, [id]: { ...levels, 0: (levels[0] ?? 0) + 1 } },
    totalCount: old.totalCount + 1,
  };
}

/** Under the free market the first manager of state buildings also takes over what owners built. */
export function inheritExpansions({ stateManagedExpansions }: Day, official: Official): void {
  // Nothing is cleared here, so a second call on the same day would add the same buildings again.
  for (const id in stateManagedExpansions) {
    addManaged(official, id as BuildingId, stateManagedExpansions[id as BuildingId] ?? 0);
  }
}

/** Buys a building for the official, or one for the state that he will run. What it cost. */
export function invest(day: Day, home: Household): number {
  const { official, policy } = home;
  if (policy === 'high_salary') return 0;
  const { params, tick, epoch, techs, buildings } = day;
  const isState = policy === 'state_managed';
  // A treasury of 10,000 gives a budget of 200; one in debt gives 0, not a negative budget.
  const budget = isState
    ? Math.max(0, day.resources.silver ?? 0) * STATE_INVESTMENT_SHARE
    : home.wealth * INVESTMENT_SHARE;
  const situation = [
    { ...official, wealth: home.wealth },
    tick,
    { prices: day.prices, wages: day.marketWages },
    params.taxPolicies ?? {},
    params.cabinetStatus,
    buildings,
    params.difficulty,
    epoch,
    techs,
  ] as const;
  const choice = isState
    ? chooseStateManagedInvestment(...situation, budget)
    : chooseOfficialInvestment(...situation, day.buildingStaffingRatios);
  // The limit is checked again here because the private choice isn't told the budget.
  if (!choice || choice.cost > budget) return 0;
  const { buildingId, cost } = choice;
  if (isState) {
    // The state pays for what its manager builds; his own purse stays as it is.
    changeTickSilver(day, -cost, 'state_managed_investment');
    addManaged(official, buildingId, 1);
  } else {
    home.wealth -= cost;
    addOwned(official, buildingId);
  }
  if (official.investmentProfile)
    official.investmentProfile = { ...official.investmentProfile, lastInvestmentDay: tick };
  // Changes the day's own building counts, so officials who choose later already see this
  // building.
  addTo(buildings, buildingId, 1);
  day.buildingsChanged = true;
  day.logs.push(LOG_LINES.builtByOfficials.write({ buildings: `${getBuildingName(buildingId)} ×1` }));
  // The sum is returned for state and private buildings alike; only the policy tells who paid.
  return cost;
}

/** Upgrades one of his own buildings. What it cost. */
export function upgrade(day: Day, home: Household): number {
  const { official, policy } = home;
  const summary = official._propertySummary;
  // State managers may pass: what they own themselves can still be upgraded, at their own expense.
  if (policy === 'high_salary' || !summary || summary.totalCount === 0) return 0;
  const { params, tick, epoch, techs } = day;
  const choice = chooseOfficialUpgrade(
    { ...official, wealth: home.wealth },
    tick,
    { prices: day.prices, wages: day.marketWages },
    params.taxPolicies ?? {},
    params.cabinetStatus,
    day.buildings,
    day.buildingUpgrades,
    params.difficulty,
    epoch,
    techs,
  );
  if (!choice || choice.cost > home.wealth * UPGRADE_SHARE) return 0;
  const { buildingId, fromLevel, toLevel, cost } = choice;
  home.wealth -= cost;
  const levels = { ...summary.byBuildingLevel[buildingId] };
  // One building moves between levels: three at level 0 become two at level 0 and one at level 1.
  // A level that runs empty loses its key, so no zero counts remain.
  const left = (levels[fromLevel] ?? 0) - 1;
  if (left > 0) levels[fromLevel] = left;
  else delete levels[fromLevel];
  levels[toLevel] = (levels[toLevel] ?? 0) + 1;
  official._propertySummary = { ...summary, byBuildingLevel: { ...summary.byBuildingLevel, [buildingId]: levels } };
  if (official.investmentProfile) official.investmentProfile = { ...official.investmentProfile, lastUpgradeDay: tick };
  // The upgrade is only noted for the day here; the country's upgrade records are not changed by
  // this function.
  day.officialUpgrades.push({ buildingId, fromLevel, toLevel });
  return cost;
}
