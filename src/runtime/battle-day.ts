/*
 * Plays one day of a battle and books what follows from it in the WarDay it is given. The player's
 * stores feed his side first, then the engagement advances. A finished phase moves the front's
 * score and line, and a finished battle brings losses, experience and a report. Fronts are
 * replaced in `war.fronts`, not changed in place, so whoever needs one after another function has
 * written it must fetch it again.
 */
import { LOG_LINES } from '../content/log-lines';
import type { ResourceId } from '../content/records';
import { ideologyEventBus } from '../ideology/event-bus';
import { clampFinite } from '../platform/numbers';
import { advanceEngagementDay } from '../war/engagement-day';
import { getEngagementStatusText, getEngagementSupplyNeed, isEngagementActive } from '../war/engagements';
import { analyzeFront } from '../war/front-analysis';
import { forBothSides, getOppositeSide } from '../war/front-line';
import { addWarScoreBreakdowns, sumWarScoreBreakdown } from '../war/fronts';
import { addGeneralExperience } from '../war/generals';
import type {
  Engagement,
  EngagementPhaseReport,
  EngagementResult,
  FrontBattleReport,
  PerSide,
  SupplyInfo,
  WarFront,
  WarScoreBreakdown,
} from '../war/records';
import { sumUnitCounts } from '../war/units';
import { orderStances } from './battle-orders';
import { returnSurvivors } from './corps-losses';
import { addCorpsLosses, addTo, getFrontSides, listFrontCorps, type WarDay } from './war-day';

/**
 * A report of a battle that ended on day 10 is still kept on day 17 and goes on day 18.
 */
const REPORT_DAYS = 7;
const REPORTS_KEPT = 5;

/** The score of one front stays within 500 points either way. */
export function scoreFront(warScoreBreakdown: WarScoreBreakdown): Pick<WarFront, 'warScoreBreakdown' | 'warScore'> {
  // Only the total is limited, the breakdown keeps its full amounts. At a sum of 620 the score is
  // 500, and a defeat worth 50 leaves it there, since 570 is still above the limit.
  return { warScoreBreakdown, warScore: clampFinite(sumWarScoreBreakdown(warScoreBreakdown), -500, 500) };
}

/** What a fight earns the player, or costs him, on the front of its war. */
export const addBattlePoints = (front: WarFront, battle: number): WarFront => ({
  ...front,
  ...scoreFront(addWarScoreBreakdowns(front.warScoreBreakdown, { battle })),
});

/**
 * Expects the newest first, because the cut to five drops those at the end.
 */
export function keepBattleReports(reports: readonly FrontBattleReport[], today: number): FrontBattleReport[] {
  return reports.filter(({ expiresDay }) => expiresDay >= today).slice(0, REPORTS_KEPT);
}

/** A day of one battle, with all that follows from it for the front and the corps. */
export function settleEngagementDay(war: WarDay, battle: Engagement): Engagement {
  // A battle whose front isn't found goes on all the same, but without supply figures, points or a
  // report.
  const front = war.fronts.get(battle.frontId ?? '');
  const generals = forBothSides((side) => war.generals.find(({ id }) => id === battle[side].generalId) ?? null);
  const supply = front ? supplyBattle(war, battle, front) : {};
  const next = advanceEngagementDay(battle, generals.attacker, generals.defender, { front, supply });
  // Whatever stands here is booked today. It therefore has to be set on the day a phase ends and
  // be gone on the next, or the same phase would count twice.
  const outcome = next.latestPhaseOutcome;
  if (outcome && front) bookPhase(war, next, front, outcome);
  // New stances are chosen when a phase has just ended and the battle continues; on the days
  // between, the old ones hold.
  if (isEngagementActive(next)) return outcome ? orderStances(next, generals) : next;
  if (next.result) endBattle(war, next, next.result);
  return next;
}

function supplyBattle(war: WarDay, battle: Engagement, front: WarFront): PerSide<Partial<SupplyInfo>> {
  const { own } = getFrontSides(front);
  const [attackers, defenders] = [
    listFrontCorps(war.corps, front, 'attacker'),
    listFrontCorps(war.corps, front, 'defender'),
  ];
  const { sideState } = analyzeFront(front, attackers, defenders);
  const covered = consumeSupplies(war, battle, getEngagementSupplyNeed(battle, own, war.edit.game.epoch));
  return forBothSides((side) => {
    const { supplyRatio: ratio, supplyState: state } = sideState[side];
    // The worse of the two figures counts for the player: with 0.6 covered, a front ratio of 0.8
    // falls to 0.6, while one of 0.5 stays. The enemy has no stores here and goes by the state of
    // the front alone.
    return side === own && covered < 1
      ? { ratio: Math.min(ratio, covered), state, hasEnoughSupply: false }
      : { ratio, state };
  });
}

/** The player's stores feed the battle. Returns the share that they could cover. */
function consumeSupplies(
  { edit }: WarDay,
  { engagementName, attacker, defender }: Engagement,
  needs: ReturnType<typeof getEngagementSupplyNeed>,
): number {
  let needed = 0;
  let covered = 0;
  for (const key in needs) {
    const id = key as ResourceId;
    const need = needs[id] ?? 0;
    needed += need;
    // changeStock answers with the change that took place, which is negative here, hence the
    // minus. If 10 food and 5 wood are needed and only 6 food are there, 11 of 15 are covered,
    // about 0.73. Plenty of one resource doesn't make up for another.
    covered -= edit.changeStock(id, -need, 'battle_supply');
  }
  // Also catches a battle that needs nothing, which would otherwise divide zero by zero.
  if (covered >= needed) return 1;
  const sides = { attacker: attacker.corpsName, defender: defender.corpsName };
  edit.log(LOG_LINES.hungryBattle.write({ battle: engagementName, ...sides }));
  return covered / needed;
}

function bookPhase(war: WarDay, battle: Engagement, front: WarFront, outcome: EngagementPhaseReport): void {
  const { own } = getFrontSides(front);
  // The outcome counts from the attacker's side: 12 points for him are -12 for a player who
  // defends. The line shift below is passed on without this turn.
  const points = own === 'attacker' ? outcome.warScoreDelta : -outcome.warScoreDelta;
  addTo(war.linePush, front.id, outcome.lineShift);
  // A battle that ended with this phase no longer occupies the front.
  war.fronts.set(front.id, {
    ...addBattlePoints(front, points),
    activeBattleId: isEngagementActive(battle) ? battle.id : null,
  });
  war.edit.log(`[会战阶段] ${battle.engagementName}·${outcome.phase}：${outcome.outcomeSummary}`);
}

function endBattle(war: WarDay, battle: Engagement, result: EngagementResult): void {
  const { edit } = war;
  const { winner, totalDays, totalRounds } = result;
  const names = [battle[winner].corpsName, battle[getOppositeSide(winner)].corpsName].join(' 击败 ');
  edit.log(`[战斗] ${battle.engagementName} 结束，${names}（${getEngagementStatusText(battle)}，共${totalDays}天）`);
  for (const [corpsId, losses] of Object.entries(returnSurvivors(battle, war.corps))) {
    war.corpsLosses = addCorpsLosses(war.corpsLosses, corpsId, losses);
  }
  for (const side of ['attacker', 'defender'] as const) {
    // Over 8 rounds the winning general gains 120 and the losing one 40. A side without a general
    // changes nobody.
    const experience = totalRounds * (side === winner ? 15 : 5);
    war.generals = war.generals.map((general) =>
      general.id === battle[side].generalId ? addGeneralExperience(general, experience) : general,
    );
  }
  // Fetched anew, because bookPhase may have put a new record there today. The one from the start
  // of the day would undo the points of the last phase.
  const front = war.fronts.get(battle.frontId ?? '');
  if (front) reportBattle(war, battle, result, front);
}

function reportBattle(war: WarDay, battle: Engagement, result: EngagementResult, front: WarFront): void {
  const { edit, today } = war;
  const { engagementName, id } = battle;
  const { winner, reason, totalDays, totalLineShift, totalWarScoreDelta } = result;
  const { own, enemy, enemyId } = getFrontSides(front);
  const isPlayerWinner = winner === own;
  // Turns the totals, which count for the attacker, to the player's view: a shift of 10 is
  // reported as -10 when he defends.
  const direction = own === 'attacker' ? 1 : -1;
  ideologyEventBus.emit(
    isPlayerWinner ? 'on_battle_victory' : 'on_battle_defeat',
    { engagementName, reason, durationDays: totalDays },
    edit.day,
  );
  // These are the casualties of the whole battle, not of its last day.
  const playerLosses = sumUnitCounts(battle[own].totalCasualties);
  const enemyLosses = sumUnitCounts(battle[enemy].totalCasualties);
  if (playerLosses > 0) edit.log(`[我军伤亡] ${playerLosses} 人`);
  addTo(war.casualties, enemyId, enemyLosses);
  const report: FrontBattleReport = {
    id: `${id}_report`,
    battleId: id,
    endedDay: today,
    expiresDay: today + REPORT_DAYS,
    engagementName,
    winner,
    isPlayerWinner,
    reason,
    durationDays: totalDays,
    lineShift: direction * totalLineShift,
    warScoreDelta: direction * totalWarScoreDelta,
    playerLosses,
    enemyLosses,
    summary:
      battle.phaseReports.at(-1)?.outcomeSummary ?? (isPlayerWinner ? '我方赢下了这场会战。' : '敌方赢下了这场会战。'),
  };
  // The new report goes in front, as keepBattleReports needs it, and the front becomes free for
  // another battle.
  war.fronts.set(front.id, {
    ...front,
    recentBattleReports: keepBattleReports([report, ...front.recentBattleReports], today),
    activeBattleId: null,
    activeBattleType: null,
    lastBattleEndDay: today,
  });
}
