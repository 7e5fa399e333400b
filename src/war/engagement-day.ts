/*
 * Carries a battle forward one day at a time and closes it once a side withdraws, is worn down,
 * loses heart or runs out of days. A day moves the clocks, gives back some morale, weighs both
 * sides, then either trades light losses or settles a whole phase, and ends with the check for a
 * winner. The helpers write into the one normalized record that advanceEngagementDay holds, so
 * their order matters: each reads the troops, morale and momentum that the step before it left.
 * The weighed states stay on that record and serve several days. Pursuit losses come last, between
 * finding a winner and writing the result.
 */
import { clampFinite, toFiniteNumber } from '../platform/numbers';
import {
  buildArmyProfile,
  buildEngagementContext,
  calculateSideCombatState,
  type EngagementDayInput,
  getEngagementLinePosition,
} from './engagement-strength';
import { describeCounterMatchup, describePhaseOutcome } from './engagement-texts';
import {
  appendLog,
  describeDuration,
  ENGAGEMENT_TYPES,
  finalizeEngagementResult,
  getBattleStance,
  normalizeEngagement,
} from './engagements';
import { getOppositeSide, getPlayerFrontSide, getZoneAt } from './front-line';
import type {
  Army,
  CounterAnalysis,
  Engagement,
  EngagementPhaseReport,
  EngagementSide,
  EngagementTypeId,
  FrontSide,
  General,
  PerSide,
  SideCombatState,
} from './records';
import { addUnitMaps, getUnitType, stochasticRound, sumUnitCounts } from './units';

// One day of a battle between corps. Line shifts, momentum and war score are seen from the attacker.

const REPORTS_KEPT = 10;
/** Days between the order to withdraw and the end. */
const WITHDRAWAL_DAYS = 3;

const round1 = (value: number): number => Math.round(value * 10) / 10;

/**
 * Works on the record that normalizeEngagement returns, so callers must go on with the returned
 * value and not with the one they passed in. A battle that isn't active comes back normalized,
 * with no day counted.
 */
export function advanceEngagementDay(
  engagement: Engagement,
  attackerGeneral: General | null,
  defenderGeneral: General | null,
  input: EngagementDayInput = {},
): Engagement {
  const day = normalizeEngagement(engagement);
  if (day.status !== 'active') return day;
  day.currentRound += 1;
  day.phaseDayProgress += 1;
  day.phaseDaysRemaining = Math.max(0, day.phaseDaysRemaining - 1);
  // Comes before the weighing, so that states calculated today already hold the recovered morale.
  recoverMorale(day);

  const states = getCombatStates(day, { attacker: attackerGeneral, defender: defenderGeneral }, input);
  if (day.phaseDaysRemaining > 0) {
    fightUsualDay(day, states);
    // A report is present only on the day a phase closes; leaving the old one here would announce
    // the same outcome again each day.
    day.latestPhaseOutcome = null;
  } else {
    // The place comes from the front or the battle's snapshot. Ground won in this battle is summed
    // in totalLineShift and doesn't move it. Without a player on the front, the texts take the
    // attacker's view.
    const zoneName = getZoneAt(getEngagementLinePosition(day, input)).name;
    resolvePhase(day, states, zoneName, getPlayerFrontSide(input.front) ?? 'attacker');
  }
  // Written after resolvePhase, which may have opened the next phase: stage and days left then
  // belong to the new one. The spread keeps the summaries that resolvePhase put there.
  day.analysis = {
    ...day.analysis,
    currentStage: day.phase,
    durationBand: describeDuration(day.expectedDuration),
    nextResolutionIn: day.phaseDaysRemaining,
  };
  return checkEngagementEnd(day);
}

function recoverMorale(day: Engagement): void {
  const { moraleSwing } = ENGAGEMENT_TYPES[day.engagementType];
  // The more a type of battle shakes morale, the slower it returns: a moraleSwing of 5 gives 0.8 a
  // day, 6 gives 0.6, anything higher 0.4, each multiplied by the morale factor of the side's
  // stance.
  const step = moraleSwing <= 5 ? 0.8 : moraleSwing <= 6 ? 0.6 : 0.4;
  for (const side of [day.attacker, day.defender]) {
    if (side.morale < 100) side.morale = clampFinite(side.morale + step * getBattleStance(side.plan).morale, 0, 100);
  }
}

/** Weighing the sides is dear: it happens on the first day and at the end of each phase, and holds in between. */
function getCombatStates(
  day: Engagement,
  generals: PerSide<General | null>,
  input: EngagementDayInput,
): PerSide<SideCombatState> {
  const { _cachedAttackerState, _cachedDefenderState, attacker, defender } = day;
  // The day has already been taken off phaseDaysRemaining. In a phase of 5 days the counter reads
  // 4, 3, 2, 1, 0: the first three days reuse the stored states, the last two weigh anew. Both
  // states must be there, or both are calculated again.
  if (day.phaseDaysRemaining > 1 && _cachedAttackerState && _cachedDefenderState) {
    return { attacker: _cachedAttackerState, defender: _cachedDefenderState };
  }
  const battleContext = buildEngagementContext(day, input);
  // Each profile is needed twice, as a side's own and as its enemy's, so both are built once up
  // front.
  const profiles = {
    attacker: buildArmyProfile(attacker.currentUnits),
    defender: buildArmyProfile(defender.currentUnits),
  };
  const stateOf = (role: FrontSide): SideCombatState => {
    const enemyRole = getOppositeSide(role);
    return calculateSideCombatState({
      side: day[role],
      enemy: day[enemyRole],
      general: generals[role],
      role,
      battle: day,
      battleContext,
      prebuiltProfile: profiles[role],
      prebuiltEnemyProfile: profiles[enemyRole],
    });
  };
  const states = { attacker: stateOf('attacker'), defender: stateOf('defender') };
  day._cachedAttackerState = states.attacker;
  day._cachedDefenderState = states.defender;
  return states;
}

/**
 * Soldiers that each side loses when both strike at the given rate, before rounding: the enemy's attack against the
 * defence of one soldier. Sides of different scale are brought to the larger one first.
 */
function calculateLosses({ attacker, defender }: PerSide<SideCombatState>, troops: PerSide<number>, rate: number) {
  // Scores of huge armies are stored divided by their own scaleFactor, so they can't be compared
  // directly. With factors 9 and 1, the first side's scores stay as they are, the second's are
  // divided by 9, and the resulting loss is multiplied by 9 again.
  const scale = Math.max(attacker.profile.scaleFactor, defender.profile.scaleFactor);
  const lossOf = (own: SideCombatState, enemy: SideCombatState, soldiers: number): number => {
    const enemyAttack = (enemy.attackScore * enemy.profile.scaleFactor) / scale;
    const defense = (own.defenseScore * own.profile.scaleFactor) / scale;
    // Defence per soldier counts as at least 1, so weak troops don't multiply the losses. An
    // attack of 1000 at a rate of 0.05 against 500 soldiers with 1000 defence (2 each) fells 25.
    // The soldiers must be above zero, which both callers ensure.
    return ((enemyAttack * rate) / Math.max(1, defense / (soldiers / scale))) * scale;
  };
  return {
    attacker: lossOf(attacker, defender, troops.attacker),
    defender: lossOf(defender, attacker, troops.defender),
  };
}

function fightUsualDay(day: Engagement, states: PerSide<SideCombatState>): void {
  const troops = {
    attacker: Math.max(1, sumUnitCounts(day.attacker.currentUnits)),
    defender: Math.max(1, sumUnitCounts(day.defender.currentUnits)),
  };
  // Both losses are worked out before either side is reduced, so the order of the two calls below
  // gives nobody an advantage. A usual day may take a side's last soldier, and no counter data is
  // passed, so the fallen are spread by headcount alone.
  const losses = calculateLosses(states, troops, ENGAGEMENT_TYPES[day.engagementType].dailyCasualtyRate);
  takeCasualties(day.attacker, stochasticRound(Math.min(troops.attacker, losses.attacker)));
  takeCasualties(day.defender, stochasticRound(Math.min(troops.defender, losses.defender)));
}

/** Takes the fallen out of a side, in place, and returns them. */
function takeCasualties(side: EngagementSide, total: number, counterData?: CounterAnalysis): Army {
  if (total <= 0) return {};
  const { nextUnits, losses } = distributeCasualties(side.currentUnits, total, counterData);
  // Both fields change together: whatever leaves currentUnits is added to totalCasualties, which
  // keeps survivors plus fallen equal to the troops brought in.
  side.currentUnits = nextUnits;
  side.totalCasualties = addUnitMaps(side.totalCasualties, losses);
  return losses;
}

/** With counter data, troops that the enemy counters fall more often. */
export function distributeCasualties(
  units: Army,
  total: number,
  counterData?: CounterAnalysis,
): { nextUnits: Army; losses: Army } {
  // The copy keeps the caller's map unchanged. Types that reach zero are deleted from it rather
  // than kept with a count of 0.
  const nextUnits = { ...units };
  const losses: Army = {};
  let left = Math.max(0, Math.round(total));
  // The single place where soldiers are moved. It never takes more than the type holds or than is
  // still to fall, so a total above the army's size simply empties it.
  const take = (id: string, amount: number): void => {
    const held = nextUnits[id] ?? 0;
    const taken = clampFinite(amount, 0, Math.min(held, left));
    if (taken <= 0) return;
    losses[id] = (losses[id] ?? 0) + taken;
    left -= taken;
    if (taken < held) nextUnits[id] = held - taken;
    else delete nextUnits[id];
  };
  // A type's weight is its headcount times the counter factor, but at least 1. With 60 of one
  // type, 40 of another countered at 2 and 10 to fall, the weights are 60 and 80: the first loses
  // 4, the second the remaining 6.
  const weights = Object.entries(units)
    .filter(([, count]) => count > 0)
    .map(([id, count]) => {
      const category = getUnitType(id)?.category;
      return { id, count, weight: Math.max(1, count * ((category && counterData?.counters[category]) ?? 1)) };
    });
  const totalWeight = weights.reduce((sum, { weight }) => sum + weight, 0);
  for (const [index, { id, weight }] of weights.entries()) {
    // The last type takes whatever rounding has left over, so that the shares add up to the total.
    take(id, index === weights.length - 1 ? left : Math.round((weight / totalWeight) * total));
  }
  // The last type may be too small for the remainder, which then goes to the largest. Take 10 of
  // one type and 1 of another countered at 5, with 6 to fall: the first loses 4, the second its
  // only soldier, and the first 1 more.
  const largest = weights.reduce((most, one) => (one.count > most.count ? one : most), { id: '', count: 0 });
  take(largest.id, left);
  return { nextUnits, losses };
}

interface PhaseResolution {
  /** How many soldiers fall. */
  attackerLosses: number;
  defenderLosses: number;
  momentumShift: number;
  lineShift: number;
  warScoreDelta: number;
  attackerMoraleShift: number;
  defenderMoraleShift: number;
}

/**
 * Only calculates: the engagement and both states stay as they are, and resolvePhase books the
 * outcome. Two calls with the same arguments may differ, because luck is drawn inside.
 */
export function resolveEngagementPhase(
  { engagementType, phaseIndex, phaseSchedule }: Engagement,
  attacker: SideCombatState,
  defender: SideCombatState,
): PhaseResolution {
  const type = ENGAGEMENT_TYPES[engagementType];
  // Later phases are bloodier: over three phases the factor goes 0.8, 0.975, 1.15. A schedule of
  // one phase stays at 0.8, and the lower bound of 1 prevents division by zero.
  const intensity = 0.8 + (0.35 * phaseIndex) / Math.max(1, phaseSchedule.length - 1);
  // Multiplying by scaleFactor restores true size, without which an army of 900,000 would look no
  // stronger than one of 100,000. Morale moves power from 0.65 times at 0 to about 1.32 times at
  // 100.
  const powerOf = ({ effectiveScore, profile, morale }: SideCombatState): number =>
    Math.max(1, effectiveScore * profile.scaleFactor * (0.65 + morale / 150));
  // One draw serves both sides in opposite directions. Between equal powers a luck of 1.1 leaves
  // the defender 0.9, so share is 0.55 and advantage 0.1. Advantage runs from -1 to 1, and above
  // zero it favours the attacker.
  const luck = 0.85 + Math.random() * 0.3;
  const attack = powerOf(attacker) * luck;
  const share = attack / Math.max(1, attack + powerOf(defender) * (2 - luck));
  const advantage = clampFinite((share - 0.5) * 2, -1, 1);

  // Headcounts come from the profiles, which are fresh here because getCombatStates weighs anew on
  // the last day of a phase.
  const troops = {
    attacker: Math.max(1, attacker.profile.totalUnits),
    defender: Math.max(1, defender.profile.totalUnits),
  };
  const raw = calculateLosses({ attacker, defender }, troops, type.baseCasualtyRate * intensity);
  // The last soldier doesn't fall here.
  const fallen = (loss: number, soldiers: number): number =>
    soldiers <= 1 ? 0 : clampFinite(stochasticRound(loss), 0, soldiers - 1);
  const attackerLosses = fallen(
    raw.attacker * defender.plan.casualtyInflict * attacker.plan.casualtyTaken,
    troops.attacker,
  );
  const defenderLosses = fallen(
    raw.defender * attacker.plan.casualtyInflict * defender.plan.casualtyTaken,
    troops.defender,
  );

  const siegeDrag = engagementType === 'siege' ? 0.75 : 1;
  // Ground depends on the attacker's stance and zone alone; a negative value means that he is
  // pushed back.
  const lineShift = round1(advantage * type.lineImpact * attacker.plan.line * attacker.zoneMod.line * siegeDrag);
  // Losses cost morale, less so under a stance with a high morale factor. With a moraleSwing of 5,
  // a factor of 1 and a tenth of the troops lost, the base is -10: the side with the edge ends at
  // -9, the other at -12.
  const moraleShift = (lossShare: number, { plan }: SideCombatState, edge: number): number =>
    Math.round(-lossShare * type.moraleSwing * 20 * (2 - plan.morale) + (edge > 0 ? 1 : edge < 0 ? -2 : 0));
  return {
    attackerLosses,
    defenderLosses,
    momentumShift: clampFinite(Math.round(advantage * 12), -10, 10),
    lineShift,
    warScoreDelta: Math.round(advantage * type.warScoreImpact * 6 + Math.sign(lineShift)),
    attackerMoraleShift: moraleShift(attackerLosses / troops.attacker, attacker, advantage),
    defenderMoraleShift: moraleShift(defenderLosses / troops.defender, defender, -advantage),
  };
}

/** The last day of a phase, booked into the engagement in place. */
function resolvePhase(
  day: Engagement,
  states: PerSide<SideCombatState>,
  zoneName: string,
  playerSide: FrontSide,
): void {
  // phase and phaseIndex are read before the battle moves on below, because the report must name
  // the phase that has just ended.
  const { attacker, defender, phase, phaseIndex } = day;
  const outcome = resolveEngagementPhase(day, states.attacker, states.defender);
  // The counter data is crossed: a side's own analysis tells which enemy types it counters, so the
  // attacker's dead are spread by the defender's.
  const attackerLosses = takeCasualties(attacker, outcome.attackerLosses, states.defender.counterData);
  const defenderLosses = takeCasualties(defender, outcome.defenderLosses, states.attacker.counterData);
  attacker.morale = clampFinite(
    attacker.morale + outcome.attackerMoraleShift * states.attacker.supplyMod.morale,
    0,
    100,
  );
  defender.morale = clampFinite(
    defender.morale + outcome.defenderMoraleShift * states.defender.supplyMod.morale,
    0,
    100,
  );
  day.momentum = clampFinite(day.momentum + outcome.momentumShift, 0, 100);
  day.totalLineShift = round1(day.totalLineShift + outcome.lineShift);
  day.totalWarScoreDelta += outcome.warScoreDelta;
  day.lastResolvedPhaseDay = day.currentRound;

  const counterSummary = describeCounterMatchup(day.engagementType, states, playerSide);
  const report: EngagementPhaseReport = {
    phaseIndex,
    phase,
    endedDay: day.currentRound,
    phaseDays: day.phaseSchedule[phaseIndex]?.duration ?? day.phaseDayProgress,
    lineShift: outcome.lineShift,
    warScoreDelta: outcome.warScoreDelta,
    attackerLosses,
    defenderLosses,
    attackerMorale: attacker.morale,
    defenderMorale: defender.morale,
    counterSummary,
    outcomeSummary: describePhaseOutcome({
      engagementName: day.engagementName,
      phase,
      zoneName,
      counterSummary,
      playerLineShift: playerSide === 'attacker' ? outcome.lineShift : -outcome.lineShift,
    }),
  };
  day.latestPhaseOutcome = report;
  day.phaseReports = [...day.phaseReports, report].slice(-REPORTS_KEPT);
  day.roundLog = appendLog(day, { events: [report.outcomeSummary], attackerLosses, defenderLosses });
  day.analysis = { ...day.analysis, counterSummary, outcomeSummary: report.outcomeSummary };

  // After the last phase the index and the zero day counter stay as they are; checkEngagementEnd
  // closes the battle once currentRound reaches totalDays.
  const next = day.phaseSchedule[phaseIndex + 1];
  if (!next) return;
  day.phaseIndex = phaseIndex + 1;
  day.phase = next.label;
  day.phaseDayProgress = 0;
  day.phaseDaysRemaining = next.duration;
}

/** What the enemy loses on the run, by how the battle ended. */
const PURSUIT_RATES: Readonly<Record<string, number>> = {
  annihilation: 0.4,
  morale_collapse: 0.3,
  withdrawal: 0.05,
  timeout: 0.08,
};
/**
 * Multiplies the rate above: a collapse in an assault starts from 0.3 * 1.3 = 0.39, in a probe
 * from 0.12.
 */
const PURSUIT_BY_TYPE: Readonly<Record<EngagementTypeId, number>> = { probe: 0.4, assault: 1.3, siege: 1 };

export function applyPursuitLosses(engagement: Engagement, winnerSide: FrontSide, reason: string): Engagement {
  const loserSide = getOppositeSide(winnerSide);
  // A shallow copy is enough, because takeCasualties replaces the fields of the side and doesn't
  // write into its maps. The engagement passed in stays as it was.
  const loser = { ...engagement[loserSide] };
  const troops = sumUnitCounts(loser.currentUnits);
  const pursuers = sumUnitCounts(engagement[winnerSide].currentUnits);
  if (troops <= 0 || pursuers <= 0) return engagement;
  // Momentum above 50 favours the attacker, below 50 the defender. A winner with momentum against
  // him gets no bonus, since a negative edge is cut to zero below.
  const edge = winnerSide === 'attacker' ? engagement.momentum - 50 : 50 - engagement.momentum;
  const panic = Math.max(0, (40 - loser.morale) / 40);
  const rate = (PURSUIT_RATES[reason] ?? 0) * PURSUIT_BY_TYPE[engagement.engagementType];
  const chase = Math.min(2, Math.sqrt(pursuers / troops));
  // Take a siege ended by morale collapse, the attacker winning at momentum 75, the loser at
  // morale 10 and 800 men on each side. Edge adds 0.25, panic 0.375 and chase is 1, so share is
  // 0.3 * 1.625 = 0.4875 and 390 fall. More than 0.6 is never lost.
  const share = clampFinite(rate * (1 + 0.5 * (Math.max(0, edge) / 50) + 0.5 * panic) * chase, 0, 0.6);
  takeCasualties(loser, Math.round(troops * share));
  return { ...engagement, [loserSide]: loser };
}

export function checkEngagementEnd(engagement: Engagement): Engagement {
  const { attacker, defender, currentRound, totalDays, momentum } = engagement;
  // Pursuit runs first, so that the result is drawn up from the troops that are really left.
  const end = (winner: FrontSide, reason: string): Engagement => {
    const ended = applyPursuitLosses(engagement, winner, reason);
    return { ...ended, status: 'ended', result: finalizeEngagementResult(ended, winner, reason) };
  };
  const hasWithdrawn = ({ withdrawRequested, withdrawRequestedDay }: EngagementSide): boolean =>
    withdrawRequested && currentRound >= toFiniteNumber(withdrawRequestedDay) + WITHDRAWAL_DAYS;
  // A side counts as destroyed at 8% of its initial troops: 80 of 1000. For small forces the limit
  // is 1, so a side that resolvePhase left with its last soldier is still beaten.
  const isAnnihilated = ({ currentUnits, initialUnits }: EngagementSide): boolean =>
    sumUnitCounts(currentUnits) <= Math.max(1, Math.floor(0.08 * sumUnitCounts(initialUnits)));
  const isBroken = ({ morale }: EngagementSide): boolean => morale <= 15;

  // The first match decides, so the order is a rule: an order to withdraw that has run its time
  // outranks destruction, and destruction outranks broken morale. If both sides meet the same
  // condition on one day, the attacker is tested first and the defender wins.
  if (hasWithdrawn(attacker)) return end('defender', 'withdrawal');
  if (hasWithdrawn(defender)) return end('attacker', 'withdrawal');
  if (isAnnihilated(attacker)) return end('defender', 'annihilation');
  if (isAnnihilated(defender)) return end('attacker', 'annihilation');
  if (isBroken(attacker)) return end('defender', 'morale_collapse');
  if (isBroken(defender)) return end('attacker', 'morale_collapse');
  // Out of time, momentum decides, and an even 50 goes to the attacker.
  if (currentRound >= totalDays) return end(momentum >= 50 ? 'attacker' : 'defender', 'timeout');
  return engagement;
}
