import type { ResourceId } from '../../content/records';
import { STRATUM_IDS } from '../../content/strata';
import { getHeadTaxRate } from '../../content/taxes';
import { getHeadTaxPerMember } from '../../content/wages';
import { clampFinite } from '../../platform/numbers';
import { addRate, changeTickResource, type Day } from '../day';

/** What technologies, decrees and ideologies bring or cost without anybody working for it. */
export function applyPassiveGains(day: Day): void {
  const { bonuses, population, rates } = day;
  for (const key in bonuses.passiveGains) {
    const id = key as ResourceId;
    gain(day, id, bonuses.passiveGains[id] ?? 0, 'passive');
  }
  for (const key in bonuses.perPopPassiveGains) {
    const id = key as ResourceId;
    gain(day, id, (bonuses.perPopPassiveGains[id] ?? 0) * population, 'passive_pop');
  }
  // Nobody has worked yet: a percentage is one of the gains above or, without any, of a little from everybody.
  for (const key in bonuses.passivePercentGains) {
    const id = key as ResourceId;
    const share = bonuses.passivePercentGains[id] ?? 0;
    const rate = rates[id] ?? 0;
    if (rate !== 0) gain(day, id, rate * share, 'passive_percent');
    else gain(day, id, population * 0.01 * share, 'passive_percent_base');
  }
  day.needsMultiplier = 1 - clampFinite(bonuses.needsReduction, -2, 0.95, 0);
}

/** No cost takes more than there is. */
function gain(day: Day, id: ResourceId, amount: number, reason: string): void {
  if (!amount) return;
  const change = Math.max(amount, -Math.max(0, day.resources[id] ?? 0));
  changeTickResource(day, id, change, `${reason}_${amount > 0 ? 'gain' : 'cost'}`);
  addRate(day, id, change);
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
