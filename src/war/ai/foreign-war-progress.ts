/*
 * Fights one week of each war between computer nations and writes the result into both nations'
 * records. The entry function shares out the armies once, then walks the list and gives each
 * warring pair a single week, seen from whichever of the two is reached first: that side is
 * `near`, the other `far`. Costs come first, then strengths, plunder, the shift of the line,
 * points and weariness, and last the question whether the war ends. Points are reckoned in the
 * near record alone and then mirrored into the far one, so both agree before weariness and the
 * ending are judged.
 */
import { AI_WAR_CONFIG, WAR_DAMAGE_CONFIG } from '../../content/balance';
import { debugLog } from '../../platform/debug';
import { drawBetween } from '../../platform/dice';
import { clampFinite, sanitizeAmount, toFiniteNumber } from '../../platform/numbers';
import { indexById } from '../../platform/records';
import { getNationAnnualOutput, getNationTreasury } from '../../world/economy/metrics';
import type { Nation, VassalDiplomacyRequest } from '../../world/records';
import { calculateWealthPlunder } from '../damage';
import { getCheckpointCrossings } from '../front-line';
import type { Corps, ForeignWarRecord, General } from '../records';
import { advanceClock, type Belligerent, type ForeignWar, isStanding, startClocks, takeWealth } from './belligerents';
import { getCorpsAgainst, measureStrengths, shareOutArmies, type WarringArmies } from './foreign-war-corps';
import { crossCheckpoint } from './foreign-war-crossings';
import { getMultiWarDeploymentRatio, isFighting } from './foreign-war-records';
import { checkWarEnd } from './foreign-war-settlement';
import { applyWarAttrition } from './raids';

// A week of every war between two computer nations. The nations and their war records are changed in place; maps and
// lists inside a record are replaced, because yesterday's state may still hold them.

interface Week {
  day: number;
  logs: string[];
  /**
   * Without a list no peace waits for the player: checkWarEnd then skips that question.
   */
  vassalRequests: VassalDiplomacyRequest[] | undefined;
  /** The player's. */
  epoch: number | undefined;
  armies: WarringArmies;
}

/**
 * `slice` serves the diagnostic line alone. The wars of all `nations` are fought on each call, so
 * one call per slice would fight them several times over.
 */
export function processAIAIWarProgression(
  slice: readonly Nation[],
  nations: readonly Nation[],
  day: number,
  logs: string[],
  vassalRequests?: VassalDiplomacyRequest[],
  epoch?: number,
  corps: readonly Corps[] = [],
  generals: readonly General[] = [],
): void {
  if (day % 49 === 0) reportWars(slice, nations, day);
  const week: Week = { day, logs, vassalRequests, epoch, armies: shareOutArmies(nations, corps, generals) };
  const byId = indexById(nations);
  /** Nations whose wars have all had their week. */
  const done = new Set<Nation>();
  for (const nation of nations) {
    const wars = nation.foreignWars;
    if (!wars || !isStanding(nation)) continue;
    for (const id of Object.keys(wars)) {
      if (id === nation.id) delete wars[id];
      if (id === 'player' || !wars[id]?.isAtWar) continue;
      const enemy = byId.get(id);
      if (!enemy || !isStanding(enemy)) {
        // An enemy missing from the list ends the war silently, since there is no name to print.
        wars[id] = { isAtWar: false };
        if (enemy) logs.push(`⚔️ ${nation.name} 与 ${enemy.name} 的战争因对方势力消亡而结束。`);
      } else if (!done.has(enemy) || !isFighting(enemy, nation.id)) {
        // A finished enemy whose record shows this war has already fought it in his own turn. If
        // his record lacks it, the war is known to one side only and has had no week yet, so it is
        // fought here and openWar writes the other record.
        fight(week, nation, enemy, wars[id]);
        // Whoever has just been annexed fights no more; his other enemies find out on their turn.
        if (!isStanding(nation)) break;
      }
    }
    done.add(nation);
  }
}

function reportWars(slice: readonly Nation[], nations: readonly Nation[], day: number): void {
  // Counted per nation, so a war between two listed nations adds 2.
  const count = (list: readonly Nation[]): number =>
    list.reduce((sum, nation) => sum + getMultiWarDeploymentRatio(nation).activeWarCount, 0);
  const names = slice.map(({ name }) => name).join('、');
  debugLog('simulation', '[AI-WAR-DIAG]', day, slice.length, count(nations), count(slice), names);
}

function fight(week: Week, nation: Nation, enemy: Nation, record: ForeignWarRecord): void {
  const { day, logs, armies, epoch } = week;
  const war = openWar(nation, enemy, record, day);
  const { near, far, age } = war;
  // 1 on the first day, 1.5 on day 250, and 2 from day 500 on.
  const intensity = Math.min(2, 1 + age / 500);
  const line = toFiniteNumber(record.linePosition, 50);

  drainWealth(nation, line, intensity);
  drainWealth(enemy, 100 - line, intensity);
  applyWarAttrition(nation, enemy, line, intensity);
  // Measured after the attrition, to take in what it has changed, and before the plunder, which
  // needs both strengths for its ratio.
  [near.strength, far.strength] = measureStrengths(armies, nation, enemy);
  plunder(near, far, 100 - line);
  plunder(far, near, line);

  const strength = near.strength + far.strength;
  // With no strength on either side the line stays put; the division below would give NaN.
  if (strength > 0) {
    const noise = 0.3 + 0.25 * intensity;
    const drift = ((near.strength - far.strength) / strength) * (0.3 + 0.15 * intensity);
    // At intensity 1, strengths of 300 and 100 give a drift of 0.5 × 0.45 = 0.225 against noise of
    // up to 0.55 either way, so the weaker side can still gain ground in a given week.
    record.linePosition = clampFinite(line + drift + drawBetween(-noise, noise), 5, 95);
    for (const crossing of getCheckpointCrossings(line, record.linePosition)) {
      crossCheckpoint(war, crossing, epoch, logs);
    }
  }
  scoreTime(war);
  Object.assign(record, {
    assignedCorpsIds: getCorpsAgainst(armies, nation, enemy).map(({ id }) => id),
    assignedEnemyCorpsIds: getCorpsAgainst(armies, enemy, nation).map(({ id }) => id),
    nationEffStr: Math.round(near.strength),
    enemyEffStr: Math.round(far.strength),
    warIntensity: Math.round(intensity * 100) / 100,
    warDuration: age,
  });
  // Must follow the assignment above and precede tire, which reads each side's own strength and
  // score from its own record.
  reflect(record, far.record);
  tire(near);
  tire(far);
  if (age > 1000) {
    debugLog('simulation', '[AI-WAR-DEBUG]', nation.name, enemy.name, record.linePosition, record.warScore, strength);
  }
  // Comes last because a peace replaces the records in both maps; anything written to `record`
  // afterwards would be lost.
  checkWarEnd(war, logs, week.vassalRequests);
}

/** Finds the enemy's record, or makes it anew, and fills what a war just begun lacks. */
function openWar(nation: Nation, enemy: Nation, record: ForeignWarRecord, day: number): ForeignWar {
  // A start day of 0 counts as missing too and becomes today.
  record.warStartDay ||= day;
  record.linePosition ??= 50;
  record.lastCheckpointDay ??= record.warStartDay;
  record.destroyedBuildings ??= {};
  record.warEvents ??= [];
  enemy.foreignWars ??= {};
  if (!isFighting(enemy, nation.id)) {
    // Replaces whatever the enemy held about this nation, an old peace included. The start day is
    // enough: reflect fills in the line, score and events within the same week.
    enemy.foreignWars[nation.id] = { isAtWar: true, warStartDay: record.warStartDay };
  }
  const war: ForeignWar = {
    near: { nation, record, strength: 0 },
    far: { nation: enemy, record: enemy.foreignWars[nation.id] as ForeignWarRecord, strength: 0 },
    day,
    age: day - record.warStartDay,
  };
  startClocks(war);
  return war;
}

/** The lines are seen from the nation: at 8 the enemy stands in its capital. */
function drainWealth(nation: Nation, line: number, intensity: number): void {
  const wealth = sanitizeAmount(nation.wealth);
  const { activeWarCount } = getMultiWarDeploymentRatio(nation);
  const siege = line <= 8 ? 0.997 : 1;
  // At intensity 1, in a single war with the line at 50, 0.9955 is kept: wealth of 10000 loses 45,
  // plus 9 of upkeep if the output is 10000. The war being fought is itself in the count, so only
  // further wars bring in the 0.998. This runs once per war, so a nation with two wars pays twice
  // a week.
  const kept = (0.997 - 0.0015 * intensity) * siege * 0.998 ** (activeWarCount - 1);
  const upkeep = Math.max(1, Math.round(getNationAnnualOutput(nation, 500) * 0.0009 * intensity));
  takeWealth(nation, wealth * (1 - kept) + upkeep);
}

function plunder(robber: Belligerent, victim: Belligerent, victimsLine: number): void {
  const { wealthPlundered, wealthGained } = calculateWealthPlunder({
    targetWealth: victim.nation.wealth,
    linePosition: victimsLine,
    side: 'attacker',
    unitRatio: robber.strength > 0 && victim.strength > 0 ? robber.strength / victim.strength : 1,
    efficiencyOverride: WAR_DAMAGE_CONFIG.AI_AI_PLUNDER_EFFICIENCY,
  });
  // Written this way round so that NaN leaves here as well, before it can reach the division
  // below.
  if (!(wealthPlundered > 0)) return;
  const taken = takeWealth(victim.nation, wealthPlundered);
  // The gain shrinks with what was really taken: if 100 was due and 50 was taken, a gain of 60
  // becomes 30.
  robber.nation.wealth += wealthGained * (taken / wealthPlundered);
  for (const { nation } of [robber, victim]) {
    nation.economyDirtyFlags = { ...nation.economyDirtyFlags, resourcesDirty: true };
  }
}

/** Points for what no border shows: land held, endurance, and luck when nobody is ahead. */
function scoreTime(war: ForeignWar): void {
  const { near, far, age } = war;
  const { record } = near;
  const { OCCUPATION_BASE_THRESHOLD, AI_WAR_LONG_WAR_THRESHOLD } = AI_WAR_CONFIG;
  const line = record.linePosition ?? 50;
  const share = near.strength / Math.max(1, near.strength + far.strength);

  // Advanced before the depth is tested, so time spent near the middle is used up and earns
  // nothing later.
  const weeks = advanceClock(war, '_lastOccupationDay');
  const depth = line - 50;
  const threshold = age <= 50 ? OCCUPATION_BASE_THRESHOLD : age <= 100 ? 1 : 0;
  if (weeks > 0 && Math.abs(depth) > threshold) {
    // The side that has pushed into the other's land scores 1 to 4 points a week: a line at 75
    // gives the near nation 3, a line at 30 gives the far one 2.
    addPoints(record, Math.sign(depth), Math.round(clampFinite(Math.abs(depth) / 10, 1, 4)) * weeks, 0.1);
  }
  if (age <= 30) return;
  const fortnights = advanceClock(war, '_lastAttritionDay');
  if (fortnights > 0) addPoints(record, chooseLeader(record, share, 0.05, 0.1, 0.7), fortnights, 0.05);
  // No clock guards this one, so a line stuck near the middle yields a point on each weekly call.
  if (line >= 47 && line <= 53) addPoints(record, chooseLeader(record, share, 0.02, 0.05, 0.8), 1, 0.03);
  // Only a long war still undecided goes on to the last bonus, which pushes the score towards an
  // end.
  if (age <= AI_WAR_LONG_WAR_THRESHOLD || Math.abs(toFiniteNumber(record.warScore)) >= 30) return;
  const momentum = toFiniteNumber(record._scoreMomentum);
  const leader = Math.abs(momentum) > 0.1 ? Math.sign(momentum) : near.strength >= far.strength ? 1 : -1;
  const years = (age - AI_WAR_LONG_WAR_THRESHOLD) / 365;
  // 2 points just past the threshold, 4 after one more year, 5 at most.
  addPoints(record, leader, Math.round(clampFinite(2 + 1.5 * years, 2, 5)), 0.15);
}

/** 1: the near nation. The stronger side leads; between equals whoever led before, as a rule. */
function chooseLeader(
  { _scoreMomentum = 0 }: ForeignWarRecord,
  share: number,
  margin: number,
  leastMomentum: number,
  trust: number,
): number {
  if (Math.abs(share - 0.5) > margin) return Math.sign(share - 0.5);
  // With a trust of 0.7 the earlier leader wins 85 times in 100: 70 outright, and half of the
  // other 30 by the coin below.
  if (Math.abs(_scoreMomentum) > leastMomentum && Math.random() < trust) return Math.sign(_scoreMomentum);
  return Math.random() < 0.5 ? 1 : -1;
}

/**
 * `leader` is 1 or -1. Points for endurance and luck are booked under occupation too, so the
 * breakdown moves by as much as the score.
 */
function addPoints(record: ForeignWarRecord, leader: number, points: number, momentum: number): void {
  record.warScore = toFiniteNumber(record.warScore) + points * leader;
  const { checkpoint = 0, bonus = 0, occupation = 0 } = record.warScoreBreakdown ?? {};
  record.warScoreBreakdown = { checkpoint, bonus, occupation: occupation + points * leader };
  record._scoreMomentum = clampFinite(toFiniteNumber(record._scoreMomentum) + momentum * leader, -1, 1);
}

/** The same war from the other side. */
export function turnWar(record: ForeignWarRecord) {
  // A score of 12 with the line at 70 becomes -12 at 30. Events and destroyed buildings are passed
  // by reference, so both records share them. Momentum, war goal and end score are not carried
  // over.
  const { checkpoint = 0, bonus = 0, occupation = 0 } = record.warScoreBreakdown ?? {};
  return {
    // Taken from 0, because the opposite of 0 would be -0.
    warScoreBreakdown: { checkpoint: 0 - checkpoint, bonus: 0 - bonus, occupation: 0 - occupation },
    warScore: 0 - toFiniteNumber(record.warScore),
    linePosition: 100 - toFiniteNumber(record.linePosition, 50),
    lastCheckpointDay: record.lastCheckpointDay,
    warEvents: record.warEvents,
    destroyedBuildings: record.destroyedBuildings,
    assignedCorpsIds: record.assignedEnemyCorpsIds,
    assignedEnemyCorpsIds: record.assignedCorpsIds,
    nationEffStr: record.enemyEffStr,
    enemyEffStr: record.nationEffStr,
    warIntensity: record.warIntensity,
    warDuration: record.warDuration,
  } satisfies Partial<ForeignWarRecord>;
}

/** Keeps the enemy's record in step. Its weariness is its own. */
function reflect(record: ForeignWarRecord, mirror: ForeignWarRecord): void {
  const { checkpoint = 0, bonus = 0, occupation = 0 } = record.warScoreBreakdown ?? {};
  // Writes out the zeros for missing parts, so both records hold a full breakdown.
  record.warScoreBreakdown = { checkpoint, bonus, occupation };
  Object.assign(mirror, turnWar(record));
}

/** A larger army than the nation can bear, an empty treasury and a war that goes badly wear it out. */
function tire({ nation, record }: Belligerent): void {
  const { FATIGUE_MIN_DELTA, FATIGUE_MILITARY_LOSS_RATE, FATIGUE_WEALTH_LOSS_RATE } = AI_WAR_CONFIG;
  const fielded = toFiniteNumber(record.nationEffStr) / 100;
  // The strength fielded, in hundreds, against what the nation has: 300 fielded with a military
  // strength of 1 gives 1 - 1/3, about 0.67. An army of 0 gives 0.
  const ranks = clampFinite(1 - toFiniteNumber(nation.militaryStrength, 1) / Math.max(0.01, fielded), 0, 1);
  const silver = getNationTreasury(nation, 100) / Math.max(1, getNationAnnualOutput(nation, 500) * 0.5);
  // A treasury worth half a year's output or more costs nothing; 1000 against an output of 10000
  // gives 0.8.
  const purse = clampFinite(1 - silver, 0, 1);
  const defeats = toFiniteNumber(record.warScore) < -20 ? 0.002 : 0;
  const weariness = ranks * FATIGUE_MILITARY_LOSS_RATE + purse * FATIGUE_WEALTH_LOSS_RATE + defeats;
  record.warFatigue = clampFinite(toFiniteNumber(record.warFatigue) + Math.max(FATIGUE_MIN_DELTA, weariness), 0, 1);
}
