/*
 * Turns troops, stance, general, supplies and position into the scores that the daily fight
 * compares. The line, its zone and the supplies are gathered once into a context that serves both
 * sides; calculateSideCombatState then multiplies an army profile by the factors that the other
 * helpers derive from it. Nothing here writes to the battle, so a state is a snapshot that ages as
 * troops fall. Scores are in units divided by the profile's scaleFactor, and two sides can be
 * compared only after multiplying it back.
 */
import { clampFinite } from '../platform/numbers';
import { NO_GENERAL_POWER_FACTOR } from './corps';
import { getBattleStance } from './engagements';
import { getAdvanceDepth, getOppositeSide, getZoneAt } from './front-line';
import { getGeneralBonuses } from './generals';
import { analyzeCounters } from './power';
import type {
  Army,
  ArmyProfile,
  BattleStance,
  CounterAnalysis,
  Engagement,
  EngagementSide,
  EngagementTypeId,
  FrontSide,
  FrontZone,
  General,
  PerSide,
  SideCombatState,
  SupplyInfo,
  WarFront,
} from './records';
import { forEachUnit } from './units';

// How strong each side of a battle is today: troops, orders, general, supplies and ground.

/** Above this many troops the scores are divided, and multiplied back where losses are counted. */
const SCALE_TROOPS = 100_000;
/**
 * Both fields may be missing: the battle then uses the line in its own snapshot and counts both
 * sides as fully supplied.
 */
export interface EngagementDayInput {
  front?: WarFront | null;
  supply?: Partial<PerSide<Partial<SupplyInfo>>>;
}

export interface EngagementContext {
  linePosition: number;
  zone: FrontZone;
  supply: PerSide<SupplyInfo>;
}

export function buildEngagementContext(engagement: Engagement, input: EngagementDayInput): EngagementContext {
  const linePosition = getEngagementLinePosition(engagement, input);
  return {
    linePosition,
    zone: getZoneAt(linePosition),
    supply: {
      attacker: normalizeSupplyInfo(input.supply?.attacker),
      defender: normalizeSupplyInfo(input.supply?.defender),
    },
  };
}

export function getEngagementLinePosition({ frontSnapshot }: Engagement, { front }: EngagementDayInput): number {
  // The current front goes before the snapshot stored with the battle.
  return clampFinite(front?.linePosition ?? frontSnapshot.linePosition, 0, 100, 50);
}

export function normalizeSupplyInfo(info: Partial<SupplyInfo> | undefined): SupplyInfo {
  return {
    ratio: clampFinite(info?.ratio, 0, 1, 1),
    state: info?.state ?? '稳定',
    hasEnoughSupply: info?.hasEnoughSupply !== false,
  };
}

export function buildArmyProfile(units: Army): ArmyProfile {
  const profile: ArmyProfile = {
    totals: { infantry: 0, cavalry: 0, ranged: 0, gunpowder: 0, siege: 0 },
    attack: 0,
    defense: 0,
    totalUnits: 0,
    scaleFactor: 1,
  };
  const { totals } = profile;
  forEachUnit(units, ({ category, attack, defense }, count) => {
    profile.totalUnits += count;
    profile.attack += attack * count;
    profile.defense += defense * count;
    // Gunpowder troops count twice, under their own category and as ranged, so the totals can add
    // up to more than totalUnits: 100 archers and 50 gunpowder troops give ranged 150 and
    // gunpowder 50.
    if (category === 'archer') totals.ranged += count;
    else totals[category] += count;
    if (category === 'gunpowder') totals.ranged += count;
  });
  // Rounded down, so 250,000 troops give 2 and anything below 200,000 stays at 1. Only attack and
  // defense are divided; totals and totalUnits remain true headcounts.
  profile.scaleFactor = Math.max(1, Math.floor(profile.totalUnits / SCALE_TROOPS));
  profile.attack /= profile.scaleFactor;
  profile.defense /= profile.scaleFactor;
  return profile;
}

/** The deeper in enemy land, the harder it gets; at home the ground helps. */
export function getZoneCombatModifiers(
  role: FrontSide,
  linePosition: number,
  zone: FrontZone,
  engagementType: EngagementTypeId,
): SideCombatState['zoneMod'] {
  // The same measure taken for the enemy tells how far the line lies in this side's own land. With
  // both at 0, all three factors start at 1.
  const depth = getAdvanceDepth(linePosition, role);
  const home = getAdvanceDepth(linePosition, getOppositeSide(role));
  let attack = 1 - 0.12 * depth;
  let defense = 1 - 0.08 * depth + 0.08 * home;
  let line = 1 - 0.1 * depth;
  // In an enemy capital at depth 1, with home at 0, an assault attacks at 0.88 * 0.9 = 0.792,
  // while a siege keeps 0.88 * 0.94, about 0.827.
  if (depth > 0 && zone.category === 'capital') {
    attack *= engagementType === 'siege' ? 0.94 : 0.9;
    defense *= 0.92;
    line *= 0.86;
  }
  if (depth > 0 && zone.category === 'economic') {
    attack *= 0.97;
    line *= 0.94;
  }
  if (home > 0 && zone.category === 'capital') defense *= 1.12;
  return {
    attack: clampFinite(attack, 0.78, 1.15),
    defense: clampFinite(defense, 0.8, 1.18),
    line: clampFinite(line, 0.72, 1.08),
  };
}

export function getSupplyCombatModifiers(
  { ratio, state, hasEnoughSupply }: SupplyInfo,
  { supply }: Pick<BattleStance, 'supply'>,
): SideCombatState['supplyMod'] {
  // Full supplies under a stance with a supply factor of 1 give exactly 1. A stance that uses more
  // weakens the side: at 1.25 the attack falls to 0.8. An empty store alone leaves 0.8 in attack
  // and 0.84 in defence.
  let attack = (0.8 + 0.2 * ratio) / Math.max(0.7, supply);
  let defense = (0.84 + 0.16 * ratio) / Math.max(0.75, supply);
  let morale = 1;
  const weaken = (onAttack: number, onDefense: number, onMorale: number): void => {
    attack *= onAttack;
    defense *= onDefense;
    morale *= onMorale;
  };
  // A shortage adds to the penalty of the state, while the two states exclude each other. With
  // ratio 0, a shortage and '断裂', attack is 0.8 * 0.9 * 0.84, about 0.605, which the limit below
  // lifts to 0.62.
  if (!hasEnoughSupply) weaken(0.9, 0.94, 0.94);
  if (state === '吃紧') weaken(0.94, 0.96, 0.97);
  if (state === '断裂') weaken(0.84, 0.88, 0.9);
  return {
    attack: clampFinite(attack, 0.62, 1.08),
    defense: clampFinite(defense, 0.66, 1.08),
    morale: clampFinite(morale, 0.82, 1.02),
  };
}

/**
 * The prebuilt values only save work and must match the current units of both sides; whatever is
 * left out is calculated here.
 */
export function calculateSideCombatState({
  side,
  enemy,
  general,
  role,
  battle,
  battleContext,
  prebuiltProfile: profile = buildArmyProfile(side.currentUnits),
  prebuiltEnemyProfile: enemyProfile = buildArmyProfile(enemy.currentUnits),
  prebuiltCounterData: counterData = analyzeCounters(side.currentUnits, enemy.currentUnits),
}: {
  side: EngagementSide;
  enemy: EngagementSide;
  general: General | null;
  role: FrontSide;
  battle: Engagement;
  battleContext: EngagementContext;
  prebuiltProfile?: ArmyProfile;
  prebuiltEnemyProfile?: ArmyProfile;
  prebuiltCounterData?: CounterAnalysis;
}): SideCombatState {
  // The stance is read from battlePlan, while recoverMorale reads side.plan, so a change of orders
  // has to reach both.
  const plan = getBattleStance(battle.battlePlan[role]);
  // Counters raise or lower the attack only; defenseScore doesn't use them.
  const counterMultiplier = clampFinite(counterData.multiplier, 0.8, 1.45);
  const { attackBonus, defenseBonus } = getGeneralBonuses(general);
  const supplyMod = getSupplyCombatModifiers(battleContext.supply[role], plan);
  const { linePosition, zone } = battleContext;
  const zoneMod = getZoneCombatModifiers(role, linePosition, zone, battle.engagementType);
  // In a siege either side without siege troops attacks at 0.78, the defender included.
  const siegeFactor = battle.engagementType === 'siege' && profile.totals.siege === 0 ? 0.78 : 1;
  const attackScore =
    profile.attack *
    plan.attack *
    (general ? 1 + attackBonus : NO_GENERAL_POWER_FACTOR) *
    supplyMod.attack *
    zoneMod.attack *
    counterMultiplier *
    siegeFactor;
  const defenseScore =
    profile.defense *
    plan.defense *
    (general ? 1 + defenseBonus : NO_GENERAL_POWER_FACTOR) *
    supplyMod.defense *
    zoneMod.defense;
  // Attack weighs more than defence in the overall score: 1000 and 500 give 580 + 210 = 790.
  // Morale is passed on beside the scores and not worked into them; resolveEngagementPhase applies
  // it.
  return {
    profile,
    enemyProfile,
    plan,
    counterData,
    counterMultiplier,
    supplyMod,
    zoneMod,
    attackScore,
    defenseScore,
    morale: side.morale,
    effectiveScore: 0.58 * attackScore + 0.42 * defenseScore,
  };
}
