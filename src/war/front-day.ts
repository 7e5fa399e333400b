/*
 * Moves one front on by a day and returns it as a new object. The push on the line is weighed
 * first from troops, postures, supplies and battles, then held within the daily limit and the ends
 * of the line. Borders passed on the way open zones, and after that the land is struck, so the
 * strike works on the moved line. Log and daily summary are filled in last from the results. A
 * front that isn't active comes back untouched, and one without soldiers gets its analysis and
 * summary but no movement.
 */
import type { PerBuilding } from '../content/records';
import { clampFinite } from '../platform/numbers';
import { roundTo } from '../world/economy/rounding';
import { analyzeFront, type FrontAnalysis, getFrontPhase, sumCorpsUnits } from './front-analysis';
import {
  type CheckpointCrossing,
  FRONT_ZONES,
  type FrontCheckpoint,
  forBothSides,
  getCheckpointCrossings,
  getPlayerFrontSide,
  getZoneAt,
} from './front-line';
import { getSidePosture } from './front-postures';
import { addDestroyedBuildings, reachZone } from './front-zones';
import { CONTROL_LOG_LENGTH, DAILY_SUMMARIES_KEPT, FRONT_PHASE_LABELS } from './fronts';
import { strikeConqueredLand, strikeOccupiedLand } from './occupation';
import type {
  Corps,
  FrontControlLogEntry,
  FrontDailySummary,
  FrontFactor,
  FrontPostureId,
  PerSide,
  WarFront,
} from './records';

// One day of a front: the line moves, borders are crossed, and the land under it suffers.

/** The line never reaches a side's rear. */
const FRONT_LINE_MIN = 5;
const FRONT_LINE_MAX = 95;
/** The farthest that the line moves in a day. */
const DAILY_MOVE = 0.45;

/**
 * What the player reads when the line crosses a border, by the place as he sees it: his own rear is 0, the enemy's 100.
 * Forward: he gains ground.
 */
const FRONT_CHECKPOINT_MESSAGES: Readonly<Record<FrontCheckpoint, Record<CheckpointCrossing['direction'], string>>> = {
  15: { forward: '🔥 敌军被击退到核心区边缘！', backward: '⚠️ 敌军突入我方核心区！我方经济岌岌可危！' },
  35: { forward: '📢 敌军被击退至前沿地带', backward: '⚠️ 敌军突入我方经济区！' },
  50: { forward: '⚔️ 我军越过中线，进入敌方领地！', backward: '⚠️ 敌军越过中线，进入我方领地！' },
  65: { forward: '🔥 我军突破敌方前沿，进入经济区！', backward: '📢 我军退至前沿地带' },
  85: { forward: '🔥 我军突入敌方核心区！敌方经济受到致命打击！', backward: '📢 我军退出敌方核心区' },
};

export function describeCrossing(
  front: Pick<WarFront, 'attackerId' | 'defenderId'>,
  { checkpoint, direction }: CheckpointCrossing,
): string {
  if (getPlayerFrontSide(front) !== 'defender') return FRONT_CHECKPOINT_MESSAGES[checkpoint][direction];
  // The borders lie evenly around 50, so 100 minus one of them is again a key of the table: 35
  // backward becomes 65 forward for a defending player.
  const seen = (100 - checkpoint) as FrontCheckpoint;
  return FRONT_CHECKPOINT_MESSAGES[seen][direction === 'forward' ? 'backward' : 'forward'];
}

export function describeLineMovement(
  { attackerId, defenderId }: Pick<WarFront, 'attackerId' | 'defenderId'>,
  lineChange: number,
): string {
  const size = Math.abs(lineChange);
  // Within its limits the line moves at most 0.45 a day, so `advanceFrontDay` gets this text when
  // a change of phase alone is logged. Larger steps come from a stored line outside the limits,
  // such as 2 pulled to 5.
  if (size < 0.6) return '前线僵持，暂无明显推进';
  if (lineChange > 0) {
    const attacker = attackerId === 'player' ? '我军' : '攻方';
    return attacker + (size >= 2.5 ? '夺取关键阵地，前线明显前推' : '稳步推进战线');
  }
  const defender = defenderId === 'player' ? '我军' : '守方';
  return defender + (size >= 2.5 ? '组织反击，战线被迫后撤' : '局部反推，前线回拉');
}

/** `battleShift`: ground that the day's battles and skirmishes brought the attacker. */
export function advanceFrontDay(
  front: WarFront,
  attackerCorps: readonly Corps[] = [],
  defenderCorps: readonly Corps[] = [],
  day = 0,
  battleShift = 0,
  attackerBuildings: PerBuilding = {},
  defenderBuildings: PerBuilding = {},
): WarFront {
  if (front.status !== 'active') return front;
  // Counted from the corps passed in, while the analysis may be one kept from an earlier call in
  // the same tick.
  const units = { attacker: sumCorpsUnits(attackerCorps), defender: sumCorpsUnits(defenderCorps) };
  const analysis = analyzeFront(front, attackerCorps, defenderCorps);
  if (units.attacker + units.defender === 0) return standStill(front, analysis, day);

  const { factors, push } = weighLine(front, analysis, units, battleShift);
  const from = front.linePosition;
  // The inner clamp limits the step, the outer one the place. From 94.8 a push of 2 gives 95, so
  // `lineChange` is 0.2 and not 0.45.
  const linePosition = clampFinite(from + clampFinite(push, -DAILY_MOVE, DAILY_MOVE), FRONT_LINE_MIN, FRONT_LINE_MAX);
  const lineChange = linePosition - from;
  const { playerRatio, player } = analysis.supplyState;
  const phase = getFrontPhase(linePosition, analysis.pressure, playerRatio, analysis.contestedZone);

  const buildings = { attacker: attackerBuildings, defender: defenderBuildings };
  const crossings = getCheckpointCrossings(from, linePosition);
  // The spread makes the copy that `Object.assign` writes to below; the caller's front keeps its
  // own line.
  const next = enterZones({ ...front, linePosition }, crossings, buildings);
  const occupation = { front: next, day, units, buildings };
  const loser = lineChange > 0 ? 'defender' : 'attacker';
  // An army that falls back through the enemy's land loses nothing at home.
  const isConquest = crossings.length > 0 && getZoneAt(linePosition).ownerSide === loser;
  // Going from 64.8 to 65.25 enters the land of the defender, who is losing: a conquest. Going
  // from 85.2 to 84.75 leaves the losing attacker on the defender's land, so the occupation strike
  // is tried instead.
  const warEconomyDamage = isConquest ? strikeConqueredLand(occupation, loser) : strikeOccupiedLand(occupation);

  const lineVelocity = roundTo(lineChange, 2);
  const log: FrontControlLogEntry[] = crossings.map((crossing) => ({
    day,
    phase,
    delta: lineVelocity,
    text: describeCrossing(front, crossing),
    isCheckpoint: true,
    checkpoint: crossing.checkpoint,
  }));
  if (warEconomyDamage?.narrative) {
    const mark = warEconomyDamage.isSustainedOccupationDamage ? '🏚️' : '💥';
    log.push({ day, phase, delta: 0, text: `${mark} ${warEconomyDamage.narrative}`, isWarEconomy: true });
  }
  if (crossings.length === 0 && (Math.abs(lineChange) >= 1.2 || phase !== front.phase)) {
    const text = `${describeLineMovement(front, lineChange)}（态势：${FRONT_PHASE_LABELS[phase]}）`;
    log.push({ day, phase, delta: lineVelocity, text });
  }
  // Damage is overwritten daily, with null too, but the last strike day and the destroyed
  // buildings change on a strike alone, because spreading null adds nothing. Day 0 leaves
  // `_lastAdvanceDay` as it was.
  return Object.assign(next, readAnalysis(analysis), {
    lineVelocity,
    phase,
    controlLog: [...front.controlLog, ...log].slice(-CONTROL_LOG_LENGTH),
    _lastAdvanceDay: day || front._lastAdvanceDay,
    warEconomyDamage,
    ...(warEconomyDamage && {
      lastWarEconomyDamageDay: day,
      destroyedBuildings: addDestroyedBuildings(
        front.destroyedBuildings,
        warEconomyDamage.victimId,
        warEconomyDamage.destroyedBuildings,
      ),
    }),
    lastResolvedFactors: factors,
    frontDailySummary: addSummary(front, analysis, { day, lineVelocity, phase, supplyState: player, factors }),
  });
}

/** Without troops on either side nothing moves. */
function standStill(front: WarFront, analysis: FrontAnalysis, day: number): WarFront {
  // Phase, log and `_lastAdvanceDay` stay as stored.
  const { phase } = front;
  const summary = { day, lineVelocity: 0, phase, supplyState: '未接战' as const, factors: [] };
  return {
    ...front,
    ...readAnalysis(analysis),
    lineVelocity: 0,
    lastResolvedFactors: [],
    warEconomyDamage: null,
    frontDailySummary: addSummary(front, analysis, summary),
  };
}

function readAnalysis({
  pressure,
  supplyState,
  sideState,
  raidIntensity,
  entrenchment,
  contestedZone,
}: FrontAnalysis): Partial<WarFront> {
  return { pressure, supplyState, sideState, raidIntensity, entrenchment, contestedZone };
}

function addSummary(
  front: WarFront,
  { contestedZone, pressure }: FrontAnalysis,
  { day, lineVelocity, phase, supplyState, factors }: Omit<FrontDailySummary, 'contestedZone' | 'pressure'>,
): FrontDailySummary[] {
  const summary = { day, lineVelocity, phase, supplyState, factors, contestedZone, pressure };
  // Keeps one fewer than the limit and adds today. The limit must be at least 2, since `slice(0)`
  // would keep the whole list.
  return [...front.frontDailySummary.slice(1 - DAILY_SUMMARIES_KEPT), summary];
}

/**
 * Only the difference between the sides counts, times 0.35: offensive against attrition gives 1.3
 * and so a push of 0.455.
 */
const POSTURE_PUSHES: Readonly<Record<FrontPostureId, number>> = {
  offensive: 0.8,
  balanced: 0,
  attrition: -0.5,
  raid: -0.25,
};

/** What pushes the line today, and the five weightiest reasons; above 0: toward the defender's rear. */
function weighLine(
  front: WarFront,
  { supplyState, pressure, entrenchment }: FrontAnalysis,
  units: PerSide<number>,
  battleShift: number,
): { push: number; factors: FrontFactor[] } {
  const playerSide = getPlayerFrontSide(front) ?? 'attacker';
  const postures = forBothSides((side) => getSidePosture(front, side));
  const postureLead = POSTURE_PUSHES[postures.attacker.id] - POSTURE_PUSHES[postures.defender.id];
  const balance = (units.attacker - units.defender) / Math.max(1, units.attacker + units.defender);
  const emptySide = units.defender === 0 ? 0.45 : units.attacker === 0 ? -0.45 : 0;
  // Supplies count once they fall below 0.85: a ratio of 0.7 gives 0.24, a ratio of 0 gives 1.36.
  const shortage = 1.6 * Math.max(0, 0.85 - supplyState.playerRatio);
  // The kind follows the sign unless given; hunger passes its own, being bad for the player even
  // where its value is above 0.
  const factor = (
    label: string,
    value: number,
    kind: FrontFactor['kind'] = value >= 0 ? 'positive' : 'negative',
  ): FrontFactor => ({ label, value, kind });
  const steady = [
    factor('兵力对比', 1.2 * balance),
    factor(postures[playerSide].name, 0.35 * postureLead),
    factor('战线空虚', emptySide),
    factor('战区压力', (pressure - 50) / 60),
    // Hunger drives the player back to his own rear.
    factor('补给不足', playerSide === 'attacker' ? -shortage : shortage, 'negative'),
    factor('工事对抗', (entrenchment.attacker - entrenchment.defender) / 90),
  ];
  // The balance of troops stands first in the list so that it survives the filter at 0. What the
  // cut to five drops still pushes the line.
  const factors = [...steady, factor('会战结果', battleShift)]
    .filter(({ value }, index) => index === 0 || value !== 0)
    .sort((a, b) => Math.abs(b.value) - Math.abs(a.value))
    .slice(0, 5)
    .map((one) => ({ ...one, value: roundTo(one.value, 2) }));
  // Summed from the unrounded values. The battle counts at 0.35 of what is shown: a shift of 1
  // with hunger of 0.24 against it pushes by 0.11.
  return { push: steady.reduce((sum, { value }) => sum + value, 0.35 * battleShift), factors };
}

function enterZones(
  front: WarFront,
  crossings: readonly CheckpointCrossing[],
  buildings: PerSide<PerBuilding>,
): WarFront {
  let next = front;
  for (const { checkpoint, direction } of crossings) {
    // Forward enters the zone that starts at the border, backward the one that ends there: at 65
    // these are zone 4 and zone 3.
    const zone = FRONT_ZONES.find(({ start, end }) => (direction === 'forward' ? start : end) === checkpoint);
    if (zone) next = reachZone(next, zone, buildings[zone.ownerSide]);
  }
  return next;
}
