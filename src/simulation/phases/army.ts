import { LOG_LINES } from '../../content/log-lines';
import type { ResourceId } from '../../content/records';
import { getResourceName, RESOURCES } from '../../content/resources';
import { calculateDailyUpkeep } from '../../war/army-upkeep';
import { mergeArmies } from '../../war/player-army';
import type { Army } from '../../war/records';
import { calculateArmyPopulation, getArmyScalePenalty, getUnitType } from '../../war/units';
import { addCountedLog, addRate, addTo, type Day } from '../day';
import { buyForArmy } from '../rules/controlled-prices';
import { getTickPrice } from '../rules/wages';

/** Share of the country's bread that the army may take in a day: who eats all of it has nobody left to bake more. */
const LARGEST_SHARE = 0.5;

/** The army eats from the stocks and is paid from the treasury. */
export function maintainArmy(day: Day): void {
  supplyArmy(day);
  payArmy(day);
}

/** Takes the army's goods and reckons what its soldiers are owed. */
export function supplyArmy(day: Day): void {
  const { params } = day;
  const { army: reserve = {}, militaryCorps = [] } = params;
  const army = mergeArmies({ army: reserve, militaryCorps });
  const expense = day.dailyMilitaryExpense;
  // Officials who know the army spare it some of its costs, or waste more.
  const factor = Math.max(0.5, getIdeologyFactor(day, army) + day.bonuses.militaryUpkeepMod);
  expense.upkeepFactor = factor;
  const upkeep = calculateDailyUpkeep(army, { difficulty: params.difficulty, isAtWar: day.isAtWar, factor });
  for (const key in upkeep) {
    const id = key as ResourceId;
    const required = upkeep[id] ?? 0;
    if (!(required > 0)) continue;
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
    // What the stocks lack the soldiers buy for themselves.
    expense.resourceCost += required * buyForArmy(day, id, required, getTickPrice(day, id));
    if (taken < required && day.tick % 30 === 0) {
      const missing = { good: getResourceName(id), amount: (required - taken).toFixed(1) };
      addCountedLog(day, LOG_LINES.armyUnsupplied.write(missing));
    }
  }
  expense.scalePenalty = getArmyScalePenalty(calculateArmyPopulation(army), day.population);
  expense.dailyExpense = expense.resourceCost * expense.epochMultiplier * expense.scalePenalty * expense.wageMultiplier;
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
    day.logs.push(LOG_LINES.armyUnpaid.write({ due: due.toFixed(0), paid: paid.toFixed(0) }));
  }
}
