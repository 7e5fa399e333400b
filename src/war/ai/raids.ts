/*
 * Plays a computer nation's raid on the player, and separately wears down two computer nations at
 * war with each other. A raid passes its gates (era, grace period, cooldown, chance), then picks a
 * plan, raises troops, fights, plunders if the player lost, removes the fallen and logs one line
 * for the report. The nation, the stocks, the army and the logs are changed in place, while the
 * lost people are merely returned for the caller to deal with. The steps from raising troops to
 * reporting are exported, and the rebels' raids are built from them too. The war score counts for
 * the player throughout, so a negative one means that the nation leads.
 */
import {
  getAIMilitaryCooldownBonus,
  isInNewGameGracePeriod,
  scaleMilitaryActionChance,
  scaleRaidDamage,
  scaleRaidPopulationLoss,
} from '../../content/difficulty';
import type { PerResource, ResourceId } from '../../content/records';
import { drawBetween, drawWhole } from '../../platform/dice';
import { clampFinite, sanitizeAmount, toFiniteNumber } from '../../platform/numbers';
import { isAlive } from '../../world/existence';
import type { Nation } from '../../world/records';
import { type ArmyScale, getEnemyUnitPool } from '../actions';
import { buildDefenderReport, simulateBattle } from '../battle';
import type { Army, MilitaryActionId, RaidEventPayload } from '../records';
import { sumUnitCounts } from '../units';
import { applyResourceChange, applySilverChange, type ResourceChangeRecorder, reducePopulation } from '../war-losses';

// What a war costs where no front carries it: raids on the player, and the slow bleeding of two computer nations.

export interface RaidDay {
  /** Changed, as are the stocks and the army. */
  nation: Nation;
  tick: number;
  /** The player's. */
  epoch: number;
  resources: PerResource;
  /** The player's units outside corps. */
  army: Army;
  logs: string[];
  /**
   * Receives silver changes; the other goods are recorded through `onResourceChange`.
   */
  onTreasuryChange?: (change: number, reason: string) => void;
  onResourceChange?: ResourceChangeRecorder;
}

export interface RaidToll {
  /** People whom the player lost. */
  raidPopulationLoss: number;
}

/**
 * `won` is seen from the raiders' side and `victory` in a battle from the player's, so `won` is
 * added when `victory` is false.
 */
interface RaidAction {
  actionName: string;
  /** On the goods and people taken. */
  severity: number;
  militaryBuffs: number;
  /** Change of the war score, positive for the player. */
  score: { won: number; repelled: number };
}

const AI_RAID_ACTIONS: Readonly<Record<MilitaryActionId, RaidAction>> = {
  raid: { actionName: '边境掠夺', severity: 1, militaryBuffs: 0.1, score: { won: -8, repelled: 6 } },
  assault: { actionName: '正面攻势', severity: 1.5, militaryBuffs: 0, score: { won: -15, repelled: 12 } },
  siege: { actionName: '围城压制', severity: 2, militaryBuffs: -0.1, score: { won: -25, repelled: 20 } },
  naval_raid: { actionName: '海上劫掠', severity: 1.2, militaryBuffs: 0.15, score: { won: -12, repelled: 10 } },
  scorched_earth: { actionName: '焦土战术', severity: 1.8, militaryBuffs: 0.05, score: { won: -18, repelled: 15 } },
};

/**
 * `damage` multiplies the loss rate on top of the action's severity: a siege takes food at 1.5 * 2
 * = 3 times the base rate.
 */
interface RaidPlan {
  actionType: MilitaryActionId;
  scale: ArmyScale;
  /** Bounds of the number of troops, before the nation's factors. */
  troops: readonly [number, number];
  damage: number;
}

const BORDER_RAID: RaidPlan = { actionType: 'raid', scale: 'light', troops: [2, 6], damage: 1 };

interface Raider {
  aggression: number;
  strength: number;
  /** How far the nation leads; below 0 the player does. */
  lead: number;
  epoch: number;
  isMaritime: boolean;
}

/** Whoever leads dares more, and a desperate enemy burns what he can't hold. */
function planRaid({ aggression, strength, lead, epoch, isMaritime }: Raider): RaidPlan {
  // One draw is held against rising limits, so the gaps between them are the odds: in the first
  // branch 25% siege, 35% assault, 15% scorched earth, and otherwise a border raid. A nation that
  // enters a branch doesn't try the later ones.
  const draw = Math.random();
  if (strength > 0.7 && aggression > 0.5 && lead > 30 && epoch >= 2) {
    if (draw < 0.25) return { actionType: 'siege', scale: 'heavy', troops: [15, 25], damage: 1.5 };
    if (draw < 0.6) return { actionType: 'assault', scale: 'medium', troops: [12, 18], damage: 1.3 };
    if (draw < 0.75 && aggression > 0.6) {
      return { actionType: 'scorched_earth', scale: 'heavy', troops: [12, 20], damage: 1.4 };
    }
  } else if (strength > 0.5 && lead > 10 && epoch >= 1) {
    if (draw < 0.35) return { actionType: 'assault', scale: 'medium', troops: [10, 15], damage: 1.2 };
    if (draw < 0.5 && isMaritime && epoch >= 2) {
      return { actionType: 'naval_raid', scale: 'medium', troops: [8, 14], damage: 1.1 };
    }
  } else if (lead < -20 && aggression > 0.6 && draw < 0.3) {
    // A lead below -20 means that the player's war score is above 20.
    return { actionType: 'scorched_earth', scale: 'medium', troops: [8, 15], damage: 1.1 };
  }
  return BORDER_RAID;
}

/** One chance of a nation at war to strike at the player. */
export function processAIMilitaryAction(day: RaidDay & { difficultyLevel?: string }): RaidToll {
  const { nation, tick, resources, army, logs, difficultyLevel } = day;
  // Leaves before a cooldown is drawn, so a nation held back here isn't changed.
  if (!isAlive(nation) || day.epoch < 1 || isInNewGameGracePeriod(tick, difficultyLevel)) {
    return { raidPopulationLoss: 0 };
  }
  const aggression = toFiniteNumber(nation.aggression, 0.2);
  const warScore = toFiniteNumber(nation.warScore);
  const lead = Math.max(0, -warScore);
  if (!isReadyToRaid(nation, tick, difficultyLevel)) return { raidPopulationLoss: 0 };
  // With aggression 0.2 and a lead of 20 this is 0.015 + 0.006 + 0.04 = 0.061. The cap comes
  // before the difficulty, which may still move the result.
  const chance = Math.min(0.12, 0.015 + aggression * 0.03 + lead / 500);
  if (Math.random() >= scaleMilitaryActionChance(chance, difficultyLevel)) return { raidPopulationLoss: 0 };
  // Set once the chance has come up; after a failed draw the nation stays ready and may try again
  // on the next call.
  nation.lastRaidDay = tick;
  nation.militaryCooldownDays = drawCooldown(difficultyLevel);

  // The player's era, held within the nation's own span: one that expires in era 3 still sends
  // troops of era 3 when the player is in 5.
  const epoch = Math.max(nation.appearEpoch ?? 0, Math.min(day.epoch, nation.expireEpoch ?? day.epoch));
  const strength = toFiniteNumber(nation.militaryStrength, 1);
  // Takes `-warScore` and not `lead`, which stops at 0 and would hide a nation that is losing
  // badly.
  const plan = planRaid({ aggression, strength, lead: -warScore, epoch, isMaritime: isMaritime(nation) });
  const { actionName, severity, militaryBuffs, score } = AI_RAID_ACTIONS[plan.actionType];
  // A leading nation sends fewer men, down to half at a war score of -60, and a losing one sends
  // more. Wealth of 800 counts as 1. With aggression 0.2, strength 1, wealth 800 and a score of
  // -60, 10 troops become 10 * 1.2 * 0.5 = 6.
  const size =
    drawBetween(...plan.troops) *
    strength *
    clampFinite(toFiniteNumber(nation.wealth, 500) / 800, 0.3, 1.5) *
    (1 + aggression) *
    (1 + Math.max(-0.5, warScore / 120));
  const raiders = raiseRaiders(epoch, plan.scale, Math.floor(size));
  const stocks = sanitizeAmount(resources.food) + sanitizeAmount(resources.silver) + sanitizeAmount(resources.wood);
  const battle = fightRaiders(raiders, militaryBuffs, army, stocks);

  const toll = { foodLoss: 0, silverLoss: 0, woodLoss: 0, popLoss: 0 };
  if (!battle.victory) {
    // With aggression 0.2, a lead of 60 and damage 1.2 this is 0.11 * 1.2 = 0.132. An assault of
    // severity 1.5 then takes 19.8% of the food and 9.9% of the silver, before difficulty. The
    // rate itself has no upper limit; `plunder` keeps the loss within the stock.
    const rate = (0.05 + aggression * 0.05 + lead / 1200) * plan.damage;
    const scale = (amount: number): number => scaleRaidDamage(Math.floor(amount), difficultyLevel);
    if (plan.actionType === 'scorched_earth') {
      toll.woodLoss = plunder(day, 'wood', (wood) => scale(wood * rate * 0.8), 'ai_scorched_earth');
    }
    toll.foodLoss = plunder(day, 'food', (food) => scale(food * rate * severity), 'ai_war_action_loss');
    toll.silverLoss = plunder(day, 'silver', (silver) => scale((silver * rate * severity) / 2), 'ai_war_action_loss');
    // At least 1 person and at most 3 per point of severity, before difficulty. A rate of 0.132 at
    // severity 1.5 gives 3.96, so 3, under the limit of 4.
    const people = Math.min(Math.floor(3 * severity), Math.max(1, Math.floor(rate * 20 * severity)));
    toll.popLoss = scaleRaidPopulationLoss(people, difficultyLevel);
    const spoils = Math.floor((toll.foodLoss + toll.silverLoss + toll.woodLoss) * 0.08);
    nation.wealth = toFiniteNumber(nation.wealth) + spoils;
  }
  // Runs after a victory too, since a raid that is beaten off can still cost men.
  mourn(battle, army, logs);
  const killed = sumUnitCounts(battle.attackerLosses);
  // These are the raiding nation's own dead.
  if (killed > 0) nation.enemyLosses = toFiniteNumber(nation.enemyLosses) + killed;
  nation.warScore = warScore + (battle.victory ? score.repelled : score.won);
  reportRaid(logs, nation, battle, toll, { actionType: plan.actionType, actionName });
  return { raidPopulationLoss: toll.popLoss };
}

function isReadyToRaid(nation: Nation, tick: number, difficulty?: string): boolean {
  // Draws a first cooldown for a nation that has none and keeps it; drawing anew on each call
  // would make the waiting time jump about.
  nation.militaryCooldownDays ??= drawCooldown(difficulty);
  return tick - toFiniteNumber(nation.lastRaidDay) >= nation.militaryCooldownDays;
}

function drawCooldown(difficulty?: string): number {
  // However far the difficulty shortens the wait, 10 days remain.
  return Math.max(10, 15 + drawWhole(0, 29) + getAIMilitaryCooldownBonus(difficulty));
}

function isMaritime({ traits, name }: Nation): boolean {
  return traits?.includes('maritime') || name.includes('海') || name.includes('威尼斯');
}

/** Few raiders over many kinds of troops may come to nobody at all. */
export function raiseRaiders(epoch: number, scale: ArmyScale, size: number): Army {
  const pool = getEnemyUnitPool(epoch, scale);
  const raiders: Army = {};
  for (const id of pool) {
    // Each kind gets 0.5 to 1.3 of an even share, rounded down. With 3 men over 4 kinds the share
    // is at most 0.975, so nobody comes.
    const count = Math.floor((size / pool.length) * (0.5 + Math.random() * 0.8));
    if (count > 0) raiders[id] = count;
  }
  return raiders;
}

/** How a raid went, in the words of the report to the player: the victory is his. */
type RaidBattle = Pick<
  RaidEventPayload,
  | 'victory'
  | 'attackerArmy'
  | 'defenderArmy'
  | 'attackerLosses'
  | 'defenderLosses'
  | 'ourPower'
  | 'enemyPower'
  | 'battleReport'
>;

/** Nobody defends a country without an army. The losses are still to be taken from it. */
export function fightRaiders(raiders: Army, militaryBuffs: number, army: Army, wealth?: number): RaidBattle {
  const isDefended = sumUnitCounts(army) > 0;
  if (!isDefended) {
    return {
      victory: false,
      attackerArmy: raiders,
      defenderArmy: {},
      attackerLosses: {},
      defenderLosses: {},
      ourPower: 0,
      enemyPower: 0,
    };
  }
  // A copy, because `mourn` later lowers the counts in `army` while the report has to show the
  // strength before the battle.
  const defenderArmy = { ...army };
  const battle = simulateBattle(
    { army: raiders, militaryBuffs },
    { army: defenderArmy, militaryBuffs: 0, ...(wealth !== undefined && { wealth }) },
  );
  // The raiders are the attackers in the simulation, so victory and powers are turned round to the
  // player's view.
  return {
    victory: !battle.victory,
    attackerArmy: raiders,
    defenderArmy,
    attackerLosses: battle.attackerLosses,
    defenderLosses: battle.defenderLosses,
    ourPower: battle.defenderPower,
    enemyPower: battle.attackerPower,
    battleReport: buildDefenderReport(battle),
  };
}

/** Takes the fallen from the player's army and notes them, so that others can be trained in their place. */
export function mourn({ defenderLosses }: RaidBattle, army: Army, logs: string[]): void {
  const fallen: Army = {};
  for (const id in defenderLosses) {
    const held = toFiniteNumber(army[id]);
    // Never more than the player holds, so a count can't fall below 0 and the log names just the
    // men really taken.
    const lost = Math.min(held, defenderLosses[id] ?? 0);
    if (!(lost > 0)) continue;
    army[id] = held - lost;
    fallen[id] = lost;
  }
  if (sumUnitCounts(fallen) > 0) logs.push(`AUTO_REPLENISH_LOSSES:${JSON.stringify(fallen)}`);
}

/** Takes a part of a stock, at most all of it; returns what the raiders carried off, in whole units. */
export function plunder(
  { resources, onTreasuryChange, onResourceChange }: RaidDay,
  id: ResourceId,
  reckon: (stock: number) => number,
  reason: string,
): number {
  const stock = sanitizeAmount(resources[id]);
  // `reckon` may ask for more than there is: from a stock of 10.7 a claim of 12 yields 10.
  const amount = Math.min(Math.floor(stock), reckon(stock));
  // Written this way round so that NaN also ends here and no empty change is recorded.
  if (!(amount > 0)) return 0;
  if (id === 'silver') applySilverChange(resources, -amount, reason, onTreasuryChange);
  else applyResourceChange(resources, id, -amount, reason, onResourceChange);
  return amount;
}

export function reportRaid(
  logs: string[],
  { name: nationName }: Nation,
  {
    victory,
    attackerArmy,
    defenderArmy,
    attackerLosses,
    defenderLosses,
    ourPower,
    enemyPower,
    battleReport,
  }: RaidBattle,
  {
    foodLoss,
    silverLoss,
    woodLoss,
    popLoss,
  }: Pick<RaidEventPayload, 'foodLoss' | 'silverLoss' | 'woodLoss' | 'popLoss'>,
  { actionType, actionName }: Pick<RaidEventPayload, 'actionType' | 'actionName'>,
): void {
  const payload: RaidEventPayload = {
    nationName,
    victory,
    attackerArmy,
    defenderArmy,
    attackerLosses,
    defenderLosses,
    foodLoss,
    silverLoss,
    woodLoss,
    popLoss,
    ourPower,
    enemyPower,
    battleReport,
    actionType,
    actionName,
  };
  // JSON leaves out undefined fields, so a raid without a battle has no `battleReport` and a rebel
  // raid no `woodLoss`.
  logs.push(`❗RAID_EVENT❗${JSON.stringify(payload)}`);
}

/** A day of war between two computer nations, by where their line stands: 0 is the core of the first, 100 the enemy's. */
export function applyWarAttrition(nation: Nation, enemy: Nation, linePosition = 50, warIntensity = 1): void {
  // Fighting is hardest at the middle: 0.00015 of the people a day at 50, falling to 0.00003 at
  // either end.
  const base = 0.00003 + 0.00012 * (1 - Math.min(1, Math.abs(linePosition - 50) / 50));
  const bleed = (victim: Nation, depth: number, isBesieged: boolean): void => {
    // Depth is above 0 just for the side that has been pushed back, so the other one pays the base
    // rate alone.
    const rate = base + 0.00045 * Math.max(0, depth / 45) ** 1.35 + (isBesieged ? 0.00035 : 0);
    const population = Math.max(1, toFiniteNumber(victim.population));
    // Rounded down after the cap of 0.0012, so a people of 833 or fewer counts no dead.
    const dead = Math.floor(population * clampFinite(rate * warIntensity, 0, 0.0012));
    victim.population = reducePopulation(population, dead);
  };
  bleed(nation, 50 - linePosition, linePosition <= 12);
  bleed(enemy, linePosition - 50, linePosition >= 88);
}
