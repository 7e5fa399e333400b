/*
 * Settles foreign-owned buildings in turns while letting their owners' opinion of the policy move
 * daily. A slice of the investments is processed with the days its turn covers, then put back
 * among the rest, and the resulting taxes, tariffs and goods are booked on the day. Upgrades are a
 * separate step that the owning nations pay for.
 */
import type { ResourceId } from '../../content/records';
import { clampFinite } from '../../platform/numbers';
import { getPolicyRelationChanges, processForeignInvestments } from '../../world/investment/foreign';
import { getForeignInvestmentPolicy } from '../../world/investment/settings';
import { processForeignInvestmentUpgrades } from '../../world/investment/upgrades';
import { addRate, changeTickResource, changeTickSilver, type Day } from '../day';
import { takeTurn } from '../rules/turns';
import { SIMULATION_FREQUENCIES } from '../tick-scheduler';

/** Foreigners' buildings in the country pay their taxes, and the rest of the profit leaves. */
export function runForeignInvestments(day: Day): void {
  const { params } = day;
  // Comes before the early return, so opinions move even on a day without a slice.
  react(day);
  const turn = takeTurn(day.tick, day.foreignInvestments, SIMULATION_FREQUENCIES.foreignInvestmentSlices);
  if (turn.entries.length === 0) return;
  const result = processForeignInvestments({
    foreignInvestments: turn.entries,
    nations: day.nations,
    organizations: day.organizations,
    playerMarket: { prices: day.newPrices },
    playerResources: day.resources,
    foreignInvestmentPolicy: params.foreignInvestmentPolicy,
    foreignInvestmentPolicyOverrides: params.foreignInvestmentPolicyOverrides,
    taxPolicies: params.taxPolicies,
    daysElapsed: day.tick,
    jobFill: day.jobFill,
    buildings: day.buildings,
    ticksElapsed: turn.days,
  });
  day.foreignInvestments = turn.putBack(result.updatedInvestments);
  day.logs.push(...result.logs);

  const { taxRevenue, tariffRevenue, tariffSubsidy, marketChanges } = result;
  changeTickSilver(day, taxRevenue, 'foreign_investment_tax');
  // settleTaxes builds a new breakdown with this field at 0, so it has to run earlier or the
  // figure would be lost.
  day.taxes.breakdown.foreignInvestmentTax = taxRevenue;
  changeTickSilver(day, tariffRevenue, 'foreign_investment_tariff');
  // Taxes and tariffs were credited just above and count here: an empty treasury that took in 40
  // pays 40 of a subsidy of 60.
  const subsidy = Math.min(tariffSubsidy, Math.max(0, day.resources.silver ?? 0));
  changeTickSilver(day, -subsidy, 'foreign_investment_tariff_subsidy');
  for (const key in marketChanges) {
    const id = key as ResourceId;
    // Silver is booked by the calls above, so this loop is for goods.
    if (id === 'silver') continue;
    const change = marketChanges[id] ?? 0;
    changeTickResource(day, id, change, 'autonomous_investment_return');
    addRate(day, id, change);
  }
}

/** All investors have their opinion every day, whether their books are looked at today or not. */
function react({ params, foreignInvestments, nations, tick, logs }: Day): void {
  const { foreignInvestmentPolicy = 'normal', foreignInvestmentPolicyOverrides } = params;
  const policies = { foreignInvestments, foreignInvestmentPolicy, foreignInvestmentPolicyOverrides };
  const changes = new Map(getPolicyRelationChanges(policies).map(({ nationId, change }) => [nationId, change]));
  if (changes.size === 0) return;
  for (const nation of nations) {
    const change = changes.get(nation.id);
    if (!change) continue;
    const monthly = change * 30;
    // Logged once in 30 days and only if it amounts to a full point a month: 0.05 a day makes 1.5
    // and is told, 0.02 makes 0.6 and isn't. The relation moves either way.
    if (tick % 30 === 0 && Math.abs(monthly) >= 1) {
      const { label } = getForeignInvestmentPolicy(
        nation.id,
        foreignInvestmentPolicy,
        foreignInvestmentPolicyOverrides,
      );
      logs.push(
        change < 0
          ? `⚠️ ${nation.name}对我国的外资${label}政策表示不满（关系${monthly.toFixed(0)}/月）`
          : `✅ ${nation.name}对我国的外资${label}政策表示赞赏（关系+${monthly.toFixed(0)}/月）`,
      );
    }
    nation.relation = clampFinite((nation.relation ?? 50) + change, 0, 100, 50);
  }
}

/**
 * Replaces the investments and charges their owners. Nations that pay become new records, so a
 * reference taken earlier still shows the old wealth.
 */
export function upgradeForeignInvestments(day: Day): void {
  const { updatedInvestments, upgrades } = processForeignInvestmentUpgrades({
    foreignInvestments: day.foreignInvestments,
    nations: day.nations,
    playerMarket: { prices: day.newPrices },
    daysElapsed: day.tick,
  });
  if (upgrades.length === 0) return;
  day.foreignInvestments = updatedInvestments;
  day.nations = day.nations.map((nation) => {
    // Several upgrades of one nation are added up before the wealth is cut off at 0: with 100
    // silver and costs of 70 and 50 it ends at 0.
    const cost = upgrades.reduce((sum, upgrade) => sum + (upgrade.ownerNationId === nation.id ? upgrade.cost : 0), 0);
    return cost > 0 ? { ...nation, wealth: Math.max(0, nation.wealth - cost) } : nation;
  });
}
