import type { PerResource, ResourceId } from '../../content/records';
import { STRATUM_IDS } from '../../content/strata';
import { getHeadTaxRate } from '../../content/taxes';
import { getHeadTaxPerMember } from '../../content/wages';
import { clampFinite } from '../../platform/numbers';
import { addRate, changeTickResource, type Day } from '../day';

/**
 * What technologies, decrees and ideologies bring or cost without anybody working for it. Percentages are promised of
 * what the country makes, so this comes after the day's work; those of silver wait for the taxes.
 */
export function applyPassiveGains(day: Day): void {
  const { bonuses, population } = day;
  gain(day, bonuses.passiveGains, 1, 'passive');
  if (population > 0) gain(day, bonuses.perPopPassiveGains, population, 'passive_pop');
  for (const key in bonuses.passivePercentGains) {
    const id = key as ResourceId;
    const share = bonuses.passivePercentGains[id] ?? 0;
    if (!share || id === 'silver') continue;
    // What the workshops used up of it was made all the same.
    const made = day.supply[id] ?? 0;
    const boost = share * (made > 0 ? made : population * 0.01);
    changeTickResource(day, id, boost, `passive_percent_${boost > 0 ? 'gain' : 'cost'}`);
    addRate(day, id, boost);
  }
  day.needsMultiplier = 1 - clampFinite(bonuses.needsReduction, -2, 0.95, 0);
}

function gain(day: Day, amounts: PerResource, times: number, reason: string): void {
  for (const key in amounts) {
    const id = key as ResourceId;
    const amount = (amounts[id] ?? 0) * times;
    if (!amount) continue;
    const change = amount > 0 ? amount : -Math.min(Math.max(0, day.resources[id] ?? 0), -amount);
    changeTickResource(day, id, change, `${reason}_${amount > 0 ? 'gain' : 'cost'}`);
    addRate(day, id, change);
  }
}

/** Everybody but the officials pays on what he earned today, or gets a fixed sum a head. */
export function collectHeadTax(day: Day): void {
  const { wealth, popStructure, ledger } = day;
  day.wealthBeforeHeadTax = { ...wealth };
  const tradeRevenue = day.params.merchantState?.tradeRevenueThisTick ?? 0;
  if (tradeRevenue > 0) day.roleTaxableIncome.merchant += tradeRevenue;
  for (const id of STRATUM_IDS) {
    const members = popStructure[id];
    if (id === 'official' || !(members > 0)) continue;
    const assessed = day.roleTaxableIncome[id];
    day.classFinancialData[id].income.taxableIncome = assessed;
    let income = assessed / members;
    // Soldiers are paid later today, the unemployed live on what others earn.
    if (!(income > 0) && id === 'soldier') income = day.marketWages.soldier ?? 0;
    else if (!(income > 0) && id === 'unemployed') income = day.averageWage;
    const perMember = getHeadTaxPerMember(income, getHeadTaxRate(id, day.headTaxRates), day.effectiveTaxModifier);
    const total = Math.min(perMember * members, Math.max(0, wealth[id]));
    if (total > 0) {
      ledger.transfer(id, 'state', total, 'headTax');
      day.stratumHeadTax[id] += total;
      day.classExpense[id] += total;
      day.roleOutlays[id] += total;
    } else if (total < 0 && (day.resources.silver ?? 0) >= -total) {
      ledger.transfer('state', id, -total, 'subsidy');
      day.classIncome[id] -= total;
      day.roleWageIncome[id] -= total;
      const { income: booked } = day.classFinancialData[id];
      booked.headTaxSubsidy = (booked.headTaxSubsidy ?? 0) - total;
    }
  }
}
