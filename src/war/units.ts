import type { PerResource, ResourceId } from '../content/records';
import { getResource } from '../content/resources';
import { toFiniteNumber } from '../platform/numbers';
import type { Army, MilitaryUnitType, UnitCategory, UnitId } from './records';
import { UNIT_TYPES } from './unit-table';

export { UNIT_TYPES };

interface UnitCategoryInfo {
  name: string;
  icon: string;
  color: string;
  description: string;
}

export const UNIT_CATEGORIES: Readonly<Record<UnitCategory, UnitCategoryInfo>> = {
  infantry: { name: '步兵', icon: 'Swords', color: 'text-red-400', description: '克制骑兵，被弓箭手/火器克制' },
  archer: { name: '弓箭手', icon: 'Target', color: 'text-green-400', description: '克制步兵，被骑兵克制' },
  cavalry: { name: '骑兵', icon: 'Navigation', color: 'text-blue-400', description: '克制弓箭手/火器，被步兵克制' },
  gunpowder: { name: '火器', icon: 'Flame', color: 'text-yellow-400', description: '克制步兵/骑兵，近战被骑兵克制' },
  siege: { name: '攻城', icon: 'Bomb', color: 'text-orange-400', description: '攻城利器，但机动性差' },
};

/** Attacking category against defending category; only what is above 1 counts as a counter. */
export const UNIT_COUNTER_MATRIX: Readonly<Record<UnitCategory, Readonly<Record<UnitCategory, number>>>> = {
  infantry: { infantry: 1, cavalry: 1.7, archer: 1, gunpowder: 1, siege: 1.35 },
  cavalry: { infantry: 1, cavalry: 1, archer: 1.85, gunpowder: 1.6, siege: 1 },
  archer: { infantry: 1.55, cavalry: 1, archer: 1, gunpowder: 1, siege: 1.35 },
  gunpowder: { infantry: 1.75, cavalry: 1.6, archer: 1, gunpowder: 1, siege: 1.6 },
  siege: { infantry: 1.8, cavalry: 1, archer: 1, gunpowder: 1.75, siege: 1.65 },
};

/** Silver for a unit of upkeep goods where no market price is known. */
export const MAINTENANCE_RESOURCE_VALUES: Readonly<PerResource> = {
  food: 1,
  silver: 1,
  wood: 0.8,
  stone: 0.6,
  copper: 2,
  iron: 3,
  tools: 5,
  coal: 2,
  steel: 8,
  swords: 20,
  plate_armor: 35,
  gunpowder: 18,
  muskets: 30,
  rifles: 45,
  ammunition: 15,
  ordnance: 60,
};

/** An army at war eats this many times what it eats in peace. */
export const WARTIME_UPKEEP_FACTOR = 3;

export const UNIT_IDS = Object.keys(UNIT_TYPES) as readonly UnitId[];

const BY_ID: ReadonlyMap<string, MilitaryUnitType> = new Map(Object.entries(UNIT_TYPES));

export function getUnitType(id: string): MilitaryUnitType | undefined {
  return BY_ID.get(id);
}

/** As the player reads it; an id that names nothing stands for itself. */
export function getUnitName(id: string): string {
  return BY_ID.get(id)?.name ?? id;
}

export function getUnitPopulationCost(id: string): number {
  return getUnitType(id)?.populationCost ?? 1;
}

export function getAvailableUnits(epoch: number): UnitId[] {
  return UNIT_IDS.filter((id) => {
    const age = epoch - UNIT_TYPES[id].epoch;
    return age >= 0 && age <= UNIT_TYPES[id].obsoleteAfterEpochs;
  });
}

interface GoodsItem {
  good: ResourceId;
  amount: number;
  usualPrice: number;
}

/** The unit table's goods as lists: all nations ask for them every day. */
const listGoods = (pick: (unit: MilitaryUnitType) => PerResource): ReadonlyMap<string, readonly GoodsItem[]> =>
  new Map(
    Object.entries(UNIT_TYPES).map(([id, unit]) => [
      id,
      (Object.entries(pick(unit)) as [ResourceId, number][]).map(([good, amount]) => ({
        good,
        amount,
        usualPrice: getResource(good)?.basePrice ?? 1,
      })),
    ]),
  );
const RECRUIT_GOODS = listGoods(({ recruitCost }) => recruitCost);
const UPKEEP_GOODS = listGoods(({ maintenanceCost }) => maintenanceCost);

/** Silver for one unit; what is no unit can't be had at any price. */
export function calculateRecruitCost(id: string, prices: PerResource = {}): number {
  const goods = RECRUIT_GOODS.get(id);
  if (!goods) return Number.POSITIVE_INFINITY;
  let value = 0;
  for (const { good, amount, usualPrice } of goods) {
    value += amount * (good === 'silver' ? 1 : (prices[good] ?? usualPrice));
  }
  return value;
}

/** Calls back for every entry that is a unit and has a count. */
export function forEachUnit(army: Army, visit: (unit: MilitaryUnitType, count: number) => void): void {
  for (const id in army) {
    const count = army[id] ?? 0;
    const unit = count > 0 ? getUnitType(id) : undefined;
    if (unit) visit(unit, count);
  }
}

/** Goods a day. */
export function calculateArmyMaintenance(army: Army): PerResource {
  const upkeep: PerResource = {};
  for (const id in army) {
    const count = army[id] ?? 0;
    const goods = count > 0 ? UPKEEP_GOODS.get(id) : undefined;
    if (goods) for (const { good, amount } of goods) upkeep[good] = (upkeep[good] ?? 0) + amount * count;
  }
  return upkeep;
}

export function sumUnitCounts(units: Army | null | undefined): number {
  let sum = 0;
  for (const id in units) sum += toFiniteNumber(units[id]);
  return sum;
}

export function addUnitMaps(units: Army, more: Army): Army {
  const sum = { ...units };
  for (const id in more) sum[id] = (sum[id] ?? 0) + toFiniteNumber(more[id]);
  return sum;
}

export function calculateArmyPopulation(army: Army): number {
  let soldiers = 0;
  forEachUnit(army, ({ populationCost }, count) => {
    soldiers += populationCost * count;
  });
  return soldiers;
}

/** An army of more than a tenth of the people costs more a head. */
export function getArmyScalePenalty(armyPopulation: number, totalPopulation: number): number {
  if (!(armyPopulation > 0 && totalPopulation > 0)) return 1;
  return 1 + 2.5 * Math.max(0, armyPopulation / totalPopulation - 0.1);
}

function valueUpkeep(upkeep: PerResource, prices: PerResource): PerResource {
  const values: PerResource = {};
  for (const key in upkeep) {
    const good = key as ResourceId;
    const price = good === 'silver' ? 1 : prices[good] || (MAINTENANCE_RESOURCE_VALUES[good] ?? 1);
    values[good] = (upkeep[good] ?? 0) * price;
  }
  return values;
}

const sum = (values: PerResource): number => Object.values(values).reduce((total, value) => total + value, 0);

export function calculateUnitDailyCost(
  unit: Pick<MilitaryUnitType, 'maintenanceCost'> | undefined,
  prices: PerResource = {},
  epoch = 0,
  wageMultiplier = 1,
): number {
  return sum(valueUpkeep(unit?.maintenanceCost ?? {}, prices)) * (1 + 0.1 * epoch) * Math.max(0.5, wageMultiplier);
}

export function calculateArmyResourceCost(
  army: Army,
  prices: PerResource = {},
  epoch = 0,
  upkeep: PerResource = calculateArmyMaintenance(army),
): { resourceCost: number; epochMultiplier: number; totalCost: number; breakdown: PerResource } {
  const breakdown = valueUpkeep(upkeep, prices);
  const resourceCost = sum(breakdown);
  const epochMultiplier = 1 + 0.1 * epoch;
  return { resourceCost, epochMultiplier, totalCost: resourceCost * epochMultiplier, breakdown };
}

export interface ArmyExpense {
  /** Silver a day. */
  dailyExpense: number;
  resourceCost: number;
  epochMultiplier: number;
  scalePenalty: number;
  wageMultiplier: number;
  armyCount: number;
  armyPopulation: number;
  breakdown: PerResource;
}

/** `upkeep`: what the army takes where that is more than its units' own needs. */
export function calculateArmyExpense(
  army: Army,
  prices: PerResource = {},
  epoch = 0,
  totalPopulation = 100,
  wageRatio = 1,
  upkeep?: PerResource,
): ArmyExpense {
  const armyPopulation = calculateArmyPopulation(army);
  const armyCount = sumUnitCounts(army);
  const { totalCost, ...cost } = calculateArmyResourceCost(army, prices, epoch, upkeep);
  const scalePenalty = getArmyScalePenalty(armyPopulation, totalPopulation);
  const wageMultiplier = Math.max(0.5, wageRatio);
  const dailyExpense = totalCost * scalePenalty * wageMultiplier;
  return { dailyExpense, ...cost, scalePenalty, wageMultiplier, armyCount, armyPopulation };
}

export function countByCategory(army: Army): Partial<Record<UnitCategory, number>> {
  const counts: Partial<Record<UnitCategory, number>> = {};
  forEachUnit(army, ({ category }, count) => {
    counts[category] = (counts[category] ?? 0) + count;
  });
  return counts;
}

export function getCategoryShares(counts: Partial<Record<UnitCategory, number>>): Record<UnitCategory, number> {
  const total = Object.values(counts).reduce((all, count) => all + count, 0);
  const share = (category: UnitCategory): number => (total > 0 ? (counts[category] ?? 0) / total : 0);
  return {
    infantry: share('infantry'),
    cavalry: share('cavalry'),
    archer: share('archer'),
    gunpowder: share('gunpowder'),
    siege: share('siege'),
  };
}

/** Of equal ones the category whose first unit came first. */
export function getDominantCategory(
  profiles: Readonly<Record<string, { category: UnitCategory; count: number }>>,
): UnitCategory | null {
  const counts = new Map<UnitCategory, number>();
  for (const { category, count } of Object.values(profiles)) counts.set(category, (counts.get(category) ?? 0) + count);
  let dominant: UnitCategory | null = null;
  let most = 0;
  for (const [category, count] of counts) {
    if (count <= most) continue;
    dominant = category;
    most = count;
  }
  return dominant;
}

/** A whole number whose mean over many draws is the given one. */
export function stochasticRound(value: number): number {
  const whole = Math.floor(value);
  return whole + (Math.random() < value - whole ? 1 : 0);
}
