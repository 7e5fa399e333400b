import { getArmyMaintenanceMultiplier } from '../../content/difficulty';
import type { PerResource, ResourceId } from '../../content/records';
import { getResourceName, RESOURCES } from '../../content/resources';
import { isResourceUnlocked } from '../../content/unlocks';
import { mergeArmies } from '../../war/player-army';
import type { Army } from '../../war/records';
import {
  calculateArmyMaintenance,
  calculateArmyPopulation,
  getArmyScalePenalty,
  getUnitType,
  getUpkeepPrice,
  WARTIME_UPKEEP_FACTOR,
} from '../../war/units';
import { addCountedLog, addRate, addTo, type Day } from '../day';
import { buyFromState, isPlannedEconomy } from '../rules/controlled-prices';
import { getTickPrice } from '../rules/wages';

/** Share of the country's bread that the army may take in a day: who eats all of it has nobody left to bake more. */
const LARGEST_SHARE = 0.5;

/** The army eats from the stocks and is paid from the treasury. */
export function maintainArmy(day: Day): void {
  const { params, epoch } = day;
  const { army: reserve = {}, militaryCorps = [] } = params;
  const army = mergeArmies({ army: reserve, militaryCorps });
  const expense = day.dailyMilitaryExpense;
  expense.epochMultiplier = 1 + 0.1 * epoch;
  expense.wageMultiplier = Math.max(0.5, params.militaryWageRatio ?? 1);
  if (!Object.values(army).some((count) => (count ?? 0) > 0)) return;

  const upkeep = getUpkeep(day, army);
  for (const key in upkeep) {
    const id = key as ResourceId;
    const required = upkeep[id] ?? 0;
    // What the country doesn't know yet nobody misses: at the price of a wonder one musket would eat a treasury.
    if (!(required > 0) || !isResourceUnlocked(id, epoch, day.techs)) continue;
    if (id === 'silver') {
      expense.resourceCost += required;
      continue;
    }
    const stock = Math.max(0, day.resources[id] ?? 0);
    const isEssential = RESOURCES[id].tags.includes('essential');
    const taken = Math.min(isEssential ? stock * LARGEST_SHARE : stock, required);
    if (taken > 0) {
      day.resources[id] = stock - taken;
      addRate(day, id, -taken);
      expense.resourceConsumption[id] = taken;
      addTo(day.demand, id, required);
    }
    let price = getUpkeepPrice(id, getTickPrice(day, id));
    if (isPlannedEconomy(day)) price = buyFromState(day, id, required, price);
    // What the stocks lack the soldiers buy for themselves.
    expense.resourceCost += required * price;
    if (taken < required && day.tick % 30 === 0) {
      addCountedLog(day, `⚠️ 军队维护资源不足：缺少${getResourceName(id)} ${(required - taken).toFixed(1)}/日`);
    }
  }
  expense.scalePenalty = getArmyScalePenalty(calculateArmyPopulation(army), day.population);
  expense.dailyExpense = expense.resourceCost * expense.epochMultiplier * expense.scalePenalty * expense.wageMultiplier;
  payArmy(day);
}

function getUpkeep(day: Day, army: Army): PerResource {
  const multiplier = getArmyMaintenanceMultiplier(day.params.difficulty);
  // Officials who know the army spare it some of its costs, or waste more.
  const factor = Math.max(0.5, getIdeologyFactor(day, army) + day.bonuses.militaryUpkeepMod);
  const upkeep: PerResource = {};
  const plain = calculateArmyMaintenance(army);
  for (const key in plain) {
    const id = key as ResourceId;
    const required = Math.ceil((plain[id] ?? 0) * multiplier) * (day.isAtWar ? WARTIME_UPKEEP_FACTOR : 1);
    upkeep[id] = factor === 1 ? required : Math.ceil(required * factor);
  }
  return upkeep;
}

function getIdeologyFactor(day: Day, army: Army): number {
  const modifiers = day.bonuses.ideoMaintenanceCostMod;
  let sum = 0;
  let units = 0;
  for (const id in army) {
    const unit = getUnitType(id);
    const count = army[id] ?? 0;
    if (!unit || count <= 0) continue;
    sum += count * Math.max(-0.5, (modifiers._global ?? 0) + (modifiers[unit.category] ?? 0));
    units += count;
  }
  return units > 0 ? Math.max(0.5, 1 + sum / units) : 1;
}

function payArmy(day: Day): void {
  const expense = day.dailyMilitaryExpense;
  const due = expense.dailyExpense;
  if (!(due > 0)) return;
  const treasury = Math.max(0, day.resources.silver ?? 0);
  const isUnderPaid = treasury < due;
  // A state that cannot pay in full keeps something back.
  const paid = isUnderPaid ? 0.9 * treasury : due;
  expense.isUnderPaid = isUnderPaid;
  expense.payRatio = paid / due;
  if (paid > 0) {
    day.ledger.transfer('state', 'soldier', paid, 'militaryPay');
    addRate(day, 'silver', -paid);
    day.classIncome.soldier += paid;
    day.roleWageIncome.soldier += paid;
    day.roleTaxableIncome.soldier += paid;
  }
  if (isUnderPaid) {
    day.logs.push(`⚠️ 军饷不足！应付${due.toFixed(0)}银币，仅能支付${paid.toFixed(0)}银币，军心不稳。`);
  }
}
