/*
 * Lets the dominant faction of the cabinet act on the economy: the left shifts people between
 * strata by quota, the right has private owners add buildings, and any other faction changes
 * nothing. Both paths work directly on the day. The right's path reads tax efficiency and
 * corruption from `day.bonuses`, so the bonuses must be summed up before it runs.
 */
import { BUILDINGS } from '../../content/buildings';
import type { StratumId } from '../../content/records';
import { calculateFreeMarketExpansions } from '../../government/free-market';
import { calculatePlannedEconomyAdjustments } from '../../government/planned-economy';
import type { QuotaTargets } from '../../government/records';
import { clampFinite, toFiniteNumber } from '../../platform/numbers';
import { addTo, type Day } from '../day';
import { sumPeople } from '../rules/strata-order';

/** The economic tool that the cabinet's strongest faction has in its hands. */
export function runCabinet(day: Day): void {
  const faction = day.params.cabinetStatus?.dominance?.faction;
  if (faction === 'left') steerPeople(day);
  else if (faction === 'right') expandFreely(day);
}

/** Old saves hold the bare targets. */
function readQuotas(quotas: Partial<QuotaTargets> | undefined): QuotaTargets {
  if (!quotas) return { enabled: false, targets: {} };
  if (quotas.targets) return { enabled: quotas.enabled === true, targets: quotas.targets };
  // In the old form the strata stand beside a possible `enabled`, which must not pass for a
  // stratum. Bare targets count as switched on.
  const { enabled: _, ...targets } = quotas;
  return { enabled: true, targets: targets as QuotaTargets['targets'] };
}

function steerPeople(day: Day): void {
  const { enabled, targets } = readQuotas(day.params.quotaTargets);
  if (!enabled || Object.keys(targets).length === 0) return;
  const { popStructure, approval } = day;
  const { adjustments, approvalPenalties } = calculatePlannedEconomyAdjustments(popStructure, targets);
  const before = sumPeople(popStructure);
  for (const key in adjustments) {
    const id = key as StratumId;
    // A stratum that the country doesn't have is not created by the plan.
    if (popStructure[id] === undefined) continue;
    popStructure[id] = Math.max(0, Math.round(popStructure[id] + (adjustments[id] ?? 0)));
  }
  // Rounding and the floor at 0 can change the total, so the largest stratum takes up the
  // difference: 3 + 0.5 rounds to 4, and if nothing offsets it the largest gives up one.
  let largest: StratumId = 'unemployed';
  for (const key in popStructure) {
    const id = key as StratumId;
    if (popStructure[id] > popStructure[largest]) largest = id;
  }
  // Nobody is born or dies of a plan.
  popStructure[largest] = Math.max(0, popStructure[largest] + before - sumPeople(popStructure));
  for (const key in approvalPenalties) {
    const id = key as StratumId;
    // Strata without an approval figure, or with one of 0, are left alone. A penalty of 10 costs
    // 0.5 today.
    if (approval[id]) approval[id] -= 0.05 * (approvalPenalties[id] ?? 0);
  }
}

function expandFreely(day: Day): void {
  const { params, bonuses } = day;
  if (!params.expansionSettings) return;
  const stability = toFiniteNumber(params.currentStability, 50);
  // Stability of 50 is neutral, 80 gives 1.3, and the limits are 0.5 and 1.5. With a bonus of 0.1
  // and corruption of 0.2, 1.3 × 0.9 = 1.17 is then cut to 1.
  const efficiency = Math.min(1.5, Math.max(0.5, 1 + (stability - 50) / 100));
  const taxEfficiency = clampFinite(efficiency * (1 + bonuses.taxEfficiencyBonus - bonuses.corruption), 0, 1);
  const { expansions, wealthDeductions } = calculateFreeMarketExpansions(
    BUILDINGS,
    day.wealth,
    params.expansionSettings,
    { ...day.buildings },
    { prices: day.prices, wages: day.marketWages },
    params.taxPolicies ?? {},
    day.buildingStaffingRatios,
    { taxEfficiency },
  );
  if (expansions.length === 0) return;
  const isStateManaged = params.officials?.some((official) => official?.propertyPolicy === 'state_managed');
  // Each entry stands for one building, so an id that occurs twice adds two.
  for (const { buildingId } of expansions) {
    addTo(day.buildings, buildingId, 1);
    if (isStateManaged) addTo(day.stateManagedExpansions, buildingId, 1);
  }
  for (const key in wealthDeductions) {
    const owner = key as StratumId;
    const cost = wealthDeductions[owner] ?? 0;
    // The cost leaves the owner's wealth for nobody's purse; an owner without wealth pays nothing.
    if (day.wealth[owner]) day.ledger.transfer(owner, 'void', cost, 'buildingCost');
  }
  day.buildingsChanged = true;
}
