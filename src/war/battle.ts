/*
 * Turns two armies into a finished result: winner, casualties, plunder and a text report.
 * simulateBattle builds a combat profile for each side from its own army and the enemy's counter
 * pressure, scores both, multiplies in luck and compares their shares of the total. The same power
 * figures then drive calculateBattleLosses, which runs once for each side with the ratio turned
 * round. Nothing here writes to the armies passed in: casualties come back as counts for the
 * caller to book. Luck and routs draw on Math.random, so equal input can give different results.
 */
import type { PerResource, ResourceId } from '../content/records';
import { getResourceName } from '../content/resources';
import {
  analyzeCounters,
  type CombatProfile,
  type CounterPressure,
  calculateCombatProfile,
  getCounterPressure,
  trimArmyToSize,
} from './power';
import type { Army } from './records';
import { countByCategory, getDominantCategory, stochasticRound, sumUnitCounts } from './units';

// A battle that is over at once: the player's strikes, and raids on the player. Corps on a front fight engagements.

export interface BattleSide {
  army: Army;
  /** A fraction on top of attack and defence. */
  militaryBuffs?: number;
}

interface DefendingSide extends BattleSide {
  /** Silver: the victor plunders by it. */
  wealth?: number;
  isHomeDefense?: boolean;
}

export interface BattleSimulationResult {
  /** The attacker won. */
  victory: boolean;
  /**
   * True when the attacker's share lies above 0.78 or below 0.22, so a crushing defeat of the
   * attacker is decisive as well.
   */
  decisive: boolean;
  /**
   * Both powers are floored for display. The verdict, the advantages and the losses come from the
   * unrounded values.
   */
  attackerPower: number;
  defenderPower: number;
  /** Shares of all power in percent, with one decimal. */
  attackerAdvantage: string;
  defenderAdvantage: string;
  attackerLosses: Army;
  defenderLosses: Army;
  attackerCounter: number;
  defenderCounter: number;
  /**
   * Empty unless the attacker wins.
   */
  loot: PerResource;
  /** Written for the attacker. */
  battleReport: string[];
}

/** Whoever defends knows the ground. */
const DEFENDER_DEFENSE = 1.4;
/**
 * Multiplies the whole power score, attack included, whereas DEFENDER_DEFENSE enters the profile
 * as a multiplier of defence.
 */
const HOME_DEFENSE = 1.2;
/** How far from an even split of power a battle is decisive. */
const DECISIVE_EDGE = 0.28;

/** What a victor carries off: a share of the loot, and the most of it. */
const LOOT: readonly (readonly [ResourceId, share: number, cap: number])[] = [
  ['food', 0.25, 500],
  ['wood', 0.12, 300],
  ['stone', 0.08, 200],
  ['silver', 0.3, 1500],
  ['iron', 0.1, 150],
  ['copper', 0.05, 100],
  ['cloth', 0.05, 100],
  ['tools', 0.05, 80],
];

/** 0.9 to 1.1. */
const drawLuck = (): number => 0.9 + Math.random() * 0.2;

export function simulateBattle(attacker: BattleSide, defender: DefendingSide): BattleSimulationResult {
  // Both pressures are needed before either profile, since each side is measured against the
  // other's. The loss caps use them again.
  const attackerPressure = getCounterPressure(attacker.army);
  const defenderPressure = getCounterPressure(defender.army);
  const attackers = calculateCombatProfile({
    ...attacker,
    enemyCategoryCounts: countByCategory(defender.army),
    enemyCounterPressure: defenderPressure,
  });
  const defenders = calculateCombatProfile({
    ...defender,
    enemyCategoryCounts: countByCategory(attacker.army),
    enemyCounterPressure: attackerPressure,
    defenseMultiplier: DEFENDER_DEFENSE,
  });
  // Each side draws its own luck, so the power ratio can end between about 0.82 and 1.22 times
  // what the scores alone give.
  const attackerPower = scorePower(attackers) * drawLuck();
  const defenderPower = scorePower(defenders) * (defender.isHomeDefense ? HOME_DEFENSE : 1) * drawLuck();
  const total = attackerPower + defenderPower;
  // Without the guard two powerless sides would give 0 / 0. Both shares are 0 then, and the
  // attacker does not win.
  const attackerShare = total > 0 ? attackerPower / total : 0;
  const defenderShare = total > 0 ? defenderPower / total : 0;
  // An even split is not enough: at exactly 0.5 the defender holds.
  const victory = attackerShare > 0.5;
  const decisive = Math.abs(attackerShare - 0.5) > DECISIVE_EDGE;

  // The value 100 keeps the ratio finite when a side has no power. Powers of 300 and 100 give
  // ratios of 3 and 1/3, and a dominance of 3 for both sides' losses.
  const powerRatio = defenderPower > 0 ? attackerPower / defenderPower : 100;
  const inverseRatio = powerRatio > 0 ? 1 / powerRatio : 100;
  const dominanceRatio = victory ? powerRatio : inverseRatio;
  const attackerLosses = calculateBattleLosses({
    sideProfile: attackers,
    enemyProfile: defenders,
    enemyCounterPressure: defenderPressure,
    isWinner: victory,
    powerRatio,
    decisive,
    dominanceRatio,
    ownPowerScore: attackerPower,
    enemyPowerScore: defenderPower,
  });
  // The same battle from the other side: profiles, scores and pressure are swapped and the ratio
  // is inverted, while decisive and dominanceRatio stay as they are.
  const defenderLosses = calculateBattleLosses({
    sideProfile: defenders,
    enemyProfile: attackers,
    enemyCounterPressure: attackerPressure,
    isWinner: !victory,
    powerRatio: inverseRatio,
    decisive,
    dominanceRatio,
    ownPowerScore: defenderPower,
    enemyPowerScore: attackerPower,
  });

  // The loot is worth 4 percent of the defender's wealth, or 8 percent after a decisive victory:
  // 10,000 silver gives a value of 800.
  const account = {
    victory,
    decisive,
    attackerPower: Math.floor(attackerPower),
    defenderPower: Math.floor(defenderPower),
    attackerLosses,
    defenderLosses,
    attackerCounter: analyzeCounters(attacker.army, defender.army).counterCount,
    defenderCounter: analyzeCounters(defender.army, attacker.army).counterCount,
    loot: victory ? takeLoot((defender.wealth ?? 1000) * (decisive ? 0.08 : 0.04)) : {},
  };
  return {
    ...account,
    attackerAdvantage: (attackerShare * 100).toFixed(1),
    defenderAdvantage: (defenderShare * 100).toFixed(1),
    battleReport: buildBattleReport(account),
  };
}

/**
 * Attack weighs nearly twice as much as defence: 100 attack and 200 defence score 65 + 70 = 135.
 */
function scorePower({ totalAttack, totalDefense }: CombatProfile): number {
  return 0.65 * totalAttack + 0.35 * totalDefense;
}

function takeLoot(value: number): PerResource {
  const loot: PerResource = {};
  for (const [resource, share, cap] of LOOT) {
    // A value of 800 gives 200 food, 96 wood and 240 silver, all below their caps. Amounts that
    // floor to 0 get no entry.
    const amount = Math.min(cap, Math.floor(value * share));
    if (amount > 0) loot[resource] = amount;
  }
  return loot;
}

interface BattleLossInput {
  sideProfile: CombatProfile;
  enemyProfile: CombatProfile;
  /** How the enemy's units counter each category. */
  enemyCounterPressure: CounterPressure;
  isWinner: boolean;
  /** Own power over the enemy's. */
  powerRatio: number;
  decisive: boolean;
  /** The winner's power over the loser's. */
  dominanceRatio: number;
  ownPowerScore: number;
  enemyPowerScore: number;
}

/**
 * Nobody falls if the side is empty or the enemy has no attack. Otherwise the damage is spread
 * first; a loser may then rout and lose everyone, while a far stronger winner has its losses
 * trimmed to a cap.
 */
export function calculateBattleLosses(input: BattleLossInput): Army {
  const { sideProfile, enemyProfile, isWinner } = input;
  if (sideProfile.totalUnits <= 0 || enemyProfile.totalAttack <= 0) return {};
  const losses = spreadDamage(sideProfile, enemyProfile.totalAttack * getLossRate(input));
  if (!isWinner) return isRouted(input) ? countUnits(sideProfile) : losses;
  const cap = getWinnerLossCap(input);
  return cap === null ? losses : trimArmyToSize(losses, cap);
}

/**
 * The part of the enemy's attack that turns into damage. At equal power it is 0.12 × 0.5 ** 0.9,
 * about 0.064, before luck and the factors for winner or loser.
 */
function getLossRate(input: BattleLossInput): number {
  const { isWinner, decisive, dominanceRatio, ownPowerScore, enemyPowerScore } = input;
  const enemyShare = enemyPowerScore / (enemyPowerScore + ownPowerScore);
  const rate = 0.12 * enemyShare ** 0.9 * drawLuck();
  if (isWinner) return rate * 0.75 * (decisive ? 0.6 : 1);
  // A loser facing three times its power takes 1 + 0.18 × 2 = 1.36 times the damage. The surcharge
  // stops at 1.8, from a ratio of about 5.4.
  return rate * (decisive ? 1.1 : 1) * (1 + Math.min(0.8, 0.18 * (Math.max(1, dominanceRatio) - 1)));
}

/** The worse a unit's defence holds against this enemy, the more of the damage finds it. */
function spreadDamage({ unitProfiles }: CombatProfile, damage: number): Army {
  // Defence divides twice, here and in the loss. Ten units of defence 1 and ten of defence 2 weigh
  // 10 and 5, so a damage of 6 splits into 4 and 2 and costs 4 of the first but only 1 of the
  // second.
  const weightOf = (id: string): number => {
    const { count, adjustedDefensePerUnit } = unitProfiles[id]!;
    return count / adjustedDefensePerUnit;
  };
  const ids = Object.keys(unitProfiles);
  const totalWeight = ids.reduce((sum, id) => sum + weightOf(id), 0);
  const losses: Army = {};
  for (const id of ids) {
    const { count, adjustedDefensePerUnit } = unitProfiles[id]!;
    const loss = (damage * (weightOf(id) / totalWeight)) / adjustedDefensePerUnit;
    // No type loses more than it has, and damage beyond that is not passed on to the others.
    losses[id] = Math.min(count, stochasticRound(loss));
  }
  return losses;
}

/** An army that is beaten by far may run as a whole. */
function isRouted({ dominanceRatio, decisive }: BattleLossInput): boolean {
  // Between 3 and 6 a rout needs a decisive battle. A decisive ratio of 4 gives a chance of 0.2 +
  // 0.12 + 0.15 = 0.47.
  if (dominanceRatio < 3 || !(decisive || dominanceRatio >= 6)) return false;
  return Math.random() < Math.min(0.75, 0.2 + 0.12 * (dominanceRatio - 3) + (decisive ? 0.15 : 0));
}

function countUnits({ unitProfiles }: CombatProfile): Army {
  return Object.fromEntries(Object.entries(unitProfiles).map(([id, { count }]) => [id, count]));
}

/** A handful of enemies can't cost a far stronger army more than a few men. */
function getWinnerLossCap({
  sideProfile,
  enemyProfile,
  enemyCounterPressure,
  powerRatio,
}: BattleLossInput): number | null {
  const enemies = enemyProfile.totalUnits;
  // Null means no cap, which differs from a cap of 0, where the winner loses nobody.
  if (powerRatio < 3 || enemies <= 0) return null;
  // The cap grows with the root of the enemy's number: a hundred enemies can cost 4 units from a
  // ratio of 3, 3 from 6 and 2 from 10.
  const cap = Math.floor(Math.sqrt(enemies) * (powerRatio >= 10 ? 0.2 : powerRatio >= 6 ? 0.3 : 0.4));
  const dominant = getDominantCategory(sideProfile.unitProfiles);
  const isCountered = dominant !== null && enemyCounterPressure[dominant] >= 1.4;
  // Small bands floor to 0, as nine enemies at a ratio of 10 give 0.6. Five or more that counter
  // the army's main category may still cost it one.
  return cap === 0 && isCountered && enemies >= 5 ? 1 : cap;
}

type BattleAccount = Omit<BattleSimulationResult, 'attackerAdvantage' | 'defenderAdvantage' | 'battleReport'>;

/** The report as the attacker reads it: "我方" is the attacker. */
export function buildBattleReport(battle: BattleAccount): string[] {
  const { victory, decisive, attackerCounter, defenderCounter, loot } = battle;
  const lines = [
    getVerdict(victory, decisive),
    `战斗力对比：我方 ${Math.floor(battle.attackerPower)} vs 敌方 ${Math.floor(battle.defenderPower)}`,
  ];
  if (attackerCounter > 0) lines.push(`✓ 我方兵种克制生效 ${attackerCounter} 次`);
  if (defenderCounter > 0) lines.push(`✗ 敌方兵种克制生效 ${defenderCounter} 次`);
  lines.push(`我方损失：${sumUnitCounts(battle.attackerLosses)} 人`);
  lines.push(`敌方损失：${sumUnitCounts(battle.defenderLosses)} 人`);
  const taken = Object.entries(loot).filter(([, amount]) => amount > 0);
  if (victory && taken.length > 0)
    lines.push(`掠夺资源：${taken.map(([id, amount]) => `${getResourceName(id)} ${amount}`).join(', ')}`);
  return lines;
}

/** The same battle as the defender reads of it. */
export function buildDefenderReport(battle: BattleAccount): string[] {
  // Swaps every pair and reuses the attacker's wording. The loot stays empty, so this report never
  // has a plunder line, whoever won.
  return buildBattleReport({
    victory: !battle.victory,
    decisive: battle.decisive,
    attackerPower: battle.defenderPower,
    defenderPower: battle.attackerPower,
    attackerLosses: battle.defenderLosses,
    defenderLosses: battle.attackerLosses,
    attackerCounter: battle.defenderCounter,
    defenderCounter: battle.attackerCounter,
    loot: {},
  });
}

function getVerdict(victory: boolean, decisive: boolean): string {
  if (victory) return decisive ? '🎉 压倒性胜利！敌军溃不成军！' : '✓ 艰难的胜利，我军成功击退敌人。';
  return decisive ? '💀 惨败！我军遭受重创！' : '✗ 战败，我军被迫撤退。';
}
