/*
 * Turns unit counts into fighting figures in two ways. One is a single power figure that knows no
 * enemy and weighs units by their age; the other is a profile against a given opponent, built from
 * that opponent's category counts and counter pressure. Counters are weighted by shares of an
 * army, so its size does not change them. The functions keep no state between calls and leave the
 * armies passed in as they are.
 */
import type { Army, CounterAnalysis, UnitCategory } from './records';
import {
  countByCategory,
  forEachUnit,
  getCategoryShares,
  stochasticRound,
  sumUnitCounts,
  UNIT_COUNTER_MATRIX,
} from './units';

// What an army is worth: by itself, and against the enemy that it meets.

type CategoryValues = Partial<Record<UnitCategory, number>>;
/** How strongly an army's units counter each category; 1: not at all. */
export type CounterPressure = Record<UnitCategory, number>;

/** Changes by unit category, "_global" for all. */
interface UnitRuleMods {
  unitAttackMod?: Record<string, number>;
  unitDefenseMod?: Record<string, number>;
}

const CATEGORIES = ['infantry', 'cavalry', 'archer', 'gunpowder', 'siege'] as const satisfies readonly UnitCategory[];

/** Power for comparisons, as diplomacy and the screens show it. Readiness runs from 0 to 100, 50 being normal. */
export function calculateArmyPower(
  army: Army,
  epoch: number,
  bonus = 0,
  readiness = 50,
  { unitAttackMod, unitDefenseMod }: UnitRuleMods = {},
): number {
  const modOf = (mods: Record<string, number> | undefined, category: UnitCategory): number =>
    (mods?.[category] ?? 0) + (mods?._global ?? 0);
  let power = 0;
  forEachUnit(army, ({ attack, defense, category, epoch: unitEpoch, obsoleteAfterEpochs }, count) => {
    // A category's change and the global one add up before they multiply: 0.1 and 0.05 give 1.15.
    const strength = attack * (1 + modOf(unitAttackMod, category)) + defense * (1 + modOf(unitDefenseMod, category));
    power += strength * count * getAgeFactor(epoch - unitEpoch, obsoleteAfterEpochs);
  });
  // Readiness below 50 costs nothing; 80 gives 1.3, and the factor stops at 1.5.
  return power * (1 + bonus) * Math.min(1.5, 1 + Math.max(0, readiness - 50) / 100);
}

/** Drill makes a proven weapon better, until it is out of date. */
function getAgeFactor(age: number, limit: number): number {
  // A unit from a later era than the one asked about gets neither bonus nor malus.
  if (age <= 0) return 1;
  // With a limit of 2, age 2 gives 1.1 and age 3 drops to 0.75. From three eras past the limit on,
  // a quarter remains.
  return age <= limit ? 1 + 0.05 * age : 1 - Math.min(0.75, 0.25 * (age - limit));
}

/**
 * Only advantages count, so the multiplier never falls below 1. If half the own army has a matrix
 * value of 1.5 against half the enemy's, the multiplier gains 0.5 × 0.5 × 0.5 = 0.125.
 */
export function analyzeCounters(own: Army, enemy: Army): CounterAnalysis {
  const ownShares = getCategoryShares(countByCategory(own));
  const enemyShares = getCategoryShares(countByCategory(enemy));
  const analysis: CounterAnalysis = { multiplier: 1, counterCount: 0, counters: {} };
  for (const ownCategory of CATEGORIES) {
    for (const enemyCategory of CATEGORIES) {
      const edge = UNIT_COUNTER_MATRIX[ownCategory][enemyCategory] - 1;
      const share = ownShares[ownCategory];
      if (!(edge > 0 && share > 0 && enemyShares[enemyCategory] > 0)) continue;
      analysis.multiplier += share * enemyShares[enemyCategory] * edge;
      analysis.counterCount += 1;
      // Not weighted by the enemy's share, unlike the multiplier: the same example gives 1.25 for
      // that category.
      analysis.counters[enemyCategory] = (analysis.counters[enemyCategory] ?? 1) + edge * share;
    }
  }
  return analysis;
}

/**
 * Averages the units' own counter values over the army, not the category matrix. If 30 of 100
 * units have 1.5 against cavalry, cavalry gets 1.15; values below 1 pull the pressure down.
 */
export function getCounterPressure(army: Army): CounterPressure {
  const pressure: CounterPressure = { infantry: 1, archer: 1, cavalry: 1, gunpowder: 1, siege: 1 };
  const total = sumUnitCounts(army);
  // An empty army presses on nobody, and the division below needs a total above 0.
  if (total <= 0) return pressure;
  forEachUnit(army, ({ counters }, count) => {
    for (const category of CATEGORIES) pressure[category] += ((counters[category] ?? 1) - 1) * (count / total);
  });
  return pressure;
}

/** Fractions; those "against" count by the enemy's share of the category. */
interface AbilityEffect {
  attack?: number;
  defense?: number;
  attackAgainst?: CategoryValues;
  defenseAgainst?: CategoryValues;
  /** How much less the enemy's counters bear on the unit. */
  pressureAgainst?: CategoryValues;
  /** Slower units don't get what the ability gives against categories. */
  minSpeed?: number;
}

/** Abilities that are not listed are told to the player and change nothing. */
const ABILITY_EFFECTS: Readonly<Record<string, AbilityEffect>> = {
  范围伤害: { attack: 0.12, attackAgainst: { infantry: 0.18, archer: 0.18 } },
  压制火力: { attack: 0.1, attackAgainst: { infantry: 0.12, archer: 0.12 } },
  火器: { attack: 0.06, attackAgainst: { infantry: 0.1, cavalry: 0.1 }, defenseAgainst: { cavalry: -0.08 } },
  齐射: { attack: 0.05 },
  远程攻击: { attack: 0.05 },
  穿甲: { attack: 0.06, attackAgainst: { infantry: 0.08, gunpowder: 0.08, siege: 0.08 } },
  冲锋: { attack: 0.06, attackAgainst: { gunpowder: 0.1, archer: 0.1 }, minSpeed: 6 },
  机动: { attack: 0.04 },
  快速移动: { attack: 0.04 },
  侦察: { attack: 0.03 },
  攻城: { attack: 0.08 },
  精确打击: { attack: 0.08, attackAgainst: { siege: 0.08, infantry: 0.08 } },
  精确射击: { attackAgainst: { siege: 0.08, infantry: 0.08 } },
  刺刀冲锋: { attackAgainst: { cavalry: 0.06 } },
  装填缓慢: { attackAgainst: { cavalry: -0.12 } },
  重甲: { attack: -0.05, defense: 0.12 },
  抗火器: { defenseAgainst: { gunpowder: 0.05 }, pressureAgainst: { gunpowder: -0.15 } },
  下马作战: { defenseAgainst: { cavalry: 0.08 } },
  坚守: { defense: 0.08 },
  方阵: { defense: 0.08 },
};

export interface UnitCombatProfile {
  category: UnitCategory;
  count: number;
  attackPerUnit: number;
  defensePerUnit: number;
  /** What is left of the defence against an enemy who counters the unit. */
  adjustedDefensePerUnit: number;
}

export interface CombatProfile {
  totalAttack: number;
  /**
   * Taken before the enemy's counters bear on it; the reduced figure exists only for each unit
   * type.
   */
  totalDefense: number;
  totalUnits: number;
  unitProfiles: Record<string, UnitCombatProfile>;
}

/** How an army fights this very enemy. */
export function calculateCombatProfile({
  army,
  enemyCategoryCounts,
  enemyCounterPressure,
  militaryBuffs = 0,
  defenseMultiplier = 1,
}: {
  army: Army;
  /**
   * This and the pressure below must describe the same enemy army, the pressure as
   * `getCounterPressure` returns it.
   */
  enemyCategoryCounts: CategoryValues;
  enemyCounterPressure: CounterPressure;
  militaryBuffs?: number;
  defenseMultiplier?: number;
}): CombatProfile {
  const enemyShares = getCategoryShares(enemyCategoryCounts);
  // A value of 0.18 against infantry is worth 0.09 when half of the enemy is infantry.
  const against = (values: CategoryValues | undefined): number =>
    values ? CATEGORIES.reduce((sum, category) => sum + (values[category] ?? 0) * enemyShares[category], 0) : 0;
  const profile: CombatProfile = { totalAttack: 0, totalDefense: 0, totalUnits: 0, unitProfiles: {} };
  forEachUnit(army, (unit, count) => {
    const { id, category, speed, range, abilities, counters } = unit;
    // Starts at 1 and moves with the enemy's mix: 1.5 against cavalry gives 1.2 when 40% of the
    // enemy is cavalry.
    const countered = CATEGORIES.reduce((sum, one) => sum + ((counters[one] ?? 1) - 1) * enemyShares[one], 1);
    const mobility = Math.min(0.2, speed * 0.02);
    // Range and speed both stop paying at 10. Speed 6 and range 5 give 1 + 0.15 + 0.12 = 1.27 for
    // attack and 1.06 for defence.
    let attack = 1 + Math.min(0.3, range * 0.03) + mobility;
    let defense = 1 + 0.5 * mobility;
    let pressure = 1;
    for (const ability of abilities) {
      const effect = ABILITY_EFFECTS[ability];
      if (!effect) continue;
      attack += effect.attack ?? 0;
      defense += effect.defense ?? 0;
      // This stands after the flat bonuses, so a slow unit with a charge still gets its 0.06 and
      // loses only the 0.1 against categories.
      if (speed < (effect.minSpeed ?? 0)) continue;
      attack += against(effect.attackAgainst);
      defense += against(effect.defenseAgainst);
      pressure += against(effect.pressureAgainst);
    }
    // Ability bonuses were added together; buffs and counters multiply the sum.
    const attackPerUnit = unit.attack * attack * (1 + militaryBuffs) * countered;
    const defensePerUnit = unit.defense * defense * defenseMultiplier * (1 + militaryBuffs);
    // Pressure of 1.2 turns a defence of 12 into 10. Pressure below 1 raises the defence, and the
    // floor of 0.6 bounds that gain and keeps the divisor above 0.
    const adjustedDefensePerUnit = defensePerUnit / Math.max(0.6, enemyCounterPressure[category] * pressure);
    profile.unitProfiles[id] = { category, count, attackPerUnit, defensePerUnit, adjustedDefensePerUnit };
    profile.totalAttack += attackPerUnit * count;
    profile.totalDefense += defensePerUnit * count;
    profile.totalUnits += count;
  });
  return profile;
}

/** The same mix with no more than so many units. */
export function trimArmyToSize(army: Army, target: number): Army {
  if (target <= 0) return {};
  const trimmed = { ...army };
  const total = sumUnitCounts(army);
  if (total <= target) return trimmed;
  for (const id in trimmed) trimmed[id] = stochasticRound(((trimmed[id] ?? 0) * target) / total);
  // Each kind is rounded by itself, so the sum can miss the target: 3, 3 and 3 cut to 5 are 1.67
  // each and may become 6. A shortfall is left as it is.
  let excess = sumUnitCounts(trimmed) - target;
  const largestFirst = Object.keys(trimmed).sort((a, b) => (trimmed[b] ?? 0) - (trimmed[a] ?? 0));
  // Every pass takes at most one unit from each kind, the largest first, in an order fixed before
  // the cuts. It ends because a target above 0 keeps the excess smaller than the units left.
  while (excess > 0) {
    for (const id of largestFirst) {
      const count = trimmed[id] ?? 0;
      if (!(count > 0 && excess > 0)) continue;
      trimmed[id] = count - 1;
      excess -= 1;
    }
  }
  return trimmed;
}
