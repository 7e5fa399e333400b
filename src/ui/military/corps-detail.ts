/*
 * Turns the unit counts of an army and the bonuses of a general into rows and sums for display.
 * The functions don't call each other and share no state; each builds a new result from what it is
 * given.
 */
import type { PerResource, ResourceId } from '../../content/records';
import { getResourceMarketPrice } from '../../simulation/rules/goods';
import type { Army, GeneralBonuses, MilitaryUnitType, UnitCategory } from '../../war/records';
import { calculateArmyMaintenance, forEachUnit } from '../../war/units';

interface UnitGroup {
  category: UnitCategory;
  count: number;
  units: { unit: MilitaryUnitType; count: number }[];
}

/** By category, in the order in which their first units come. */
export function groupUnits(units: Army): UnitGroup[] {
  const groups = new Map<UnitCategory, UnitGroup>();
  forEachUnit(units, (unit, count) => {
    const { category } = unit;
    // The first unit of a category creates its group. Setting the same key again later doesn't
    // move it in the Map, which keeps the groups in order of first appearance.
    const group = groups.get(category) ?? { category, count: 0, units: [] };
    group.count += count;
    group.units.push({ unit, count });
    groups.set(category, group);
  });
  return [...groups.values()];
}

/**
 * Plain unit values times counts: three units with attack 10 and defense 5 add 30 and 15. Bonuses
 * and morale play no part.
 */
export function sumStrength(units: Army): { attack: number; defense: number } {
  const sum = { attack: 0, defense: 0 };
  forEachUnit(units, ({ attack, defense }, count) => {
    sum.attack += attack * count;
    sum.defense += defense * count;
  });
  return sum;
}

/**
 * The order here is the order on screen, and the space that ends each label separates it from the
 * number.
 */
const BONUS_LABELS: readonly [key: keyof GeneralBonuses, label: string][] = [
  ['attackBonus', '攻击 '],
  ['defenseBonus', '防御 '],
  ['moraleBonus', '士气 '],
  ['speedBonus', '速度 '],
  ['supplyBonus', '补给 '],
  ['siegeBonus', '攻城 '],
];

/** "攻击 +12%"; a general with a supply bonus uses less. */
export function listBonuses(bonuses: GeneralBonuses): string[] {
  return BONUS_LABELS.flatMap(([key, label]) => {
    // Rounding comes before the test for 0, so a bonus of 0.004 is left out. A supply bonus of 0.1
    // turns into -10 and reads "补给 -10%".
    const percent = Math.round(bonuses[key] * 100) * (key === 'supplyBonus' ? -1 : 1);
    return percent === 0 ? [] : [`${label}${percent > 0 ? '+' : ''}${percent}%`];
  });
}

interface DailyNeed {
  id: ResourceId;
  /** Goods a day. */
  amount: number;
  /** Silver a day. */
  value: number;
}

export function listDailyNeeds(units: Army, market: { prices?: PerResource }): DailyNeed[] {
  return (Object.entries(calculateArmyMaintenance(units)) as [ResourceId, number][])
    .filter(([, amount]) => amount > 0)
    .map(([id, amount]) => ({ id, amount, value: amount * getResourceMarketPrice(id, market) }));
}
