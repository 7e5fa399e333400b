import { LOG_LINES } from '../content/log-lines';
import { debugLog } from '../platform/debug';
import { clampFinite } from '../platform/numbers';
import { changeRecord } from '../platform/records';
import type { DailyMilitaryExpense } from '../simulation/contract';
import { getCorpsMorale, hasTroops } from '../war/corps';
import { isEngagementActive } from '../war/engagements';
import { setFrontAnalysisTick } from '../war/front-analysis';
import { forBothSides, getPlayerFrontSide } from '../war/front-line';
import { repairCorpsLinks } from '../war/generals';
import type { Corps, PerSide, WarFront } from '../war/records';
import { runAIMilitaryStep } from './ai-corps';
import type { DayApplication } from './application';
import { settleEngagementDay } from './battle-day';
import { mergeReplenishQueues } from './corps-losses';
import { getWarScore } from './ending-wars';
import { changeFronts, keepFront, mournCivilians, pressHomelands, settleFrontAdvance } from './front-day';
import { applyFrontFriction } from './front-friction';
import { editDay, type GameEdit } from './game-edit';
import { changeNation, findNation } from './payload';
import { settlePlunder } from './plunder';
import { createStopwatch, type Stopwatch } from './stopwatch';
import { getFrontSides, openWarDay, type WarDay } from './war-day';
import { cleanupWarRuntimeState, openFrontAgainstPlayer } from './war-runtime';

/** Days for which the front of a war that is over can still be looked at. */
const OLD_FRONT_DAYS = 30;
const SLOW_DAY_MS = 50;

/** A day of war on the ground, and what the other nations' commanders make of it. */
export function fightWars(application: DayApplication): void {
  const watch = createStopwatch();
  const edit = editDay(application);
  const today = edit.day + 1;
  endFinishedWars(edit, today);
  runMilitaryStep(edit, today, application.result.dailyMilitaryExpense, watch);
  openMissingFronts(edit, today);
  runAIMilitaryStep(edit, today, watch);
  edit.set(repairCorpsLinks(edit.game));
  const { activeBattles, activeFronts, militaryCorps, nations } = edit.game;
  if (watch.total() <= SLOW_DAY_MS) return;
  debugLog(
    'perf',
    `[Perf-Military] ${watch.describe()} battles=${activeBattles.length} fronts=${activeFronts.length} ` +
      `corps=${militaryCorps.length} nations=${nations.length}`,
  );
}

/** A war may end without the player: its front closes, and a while later it is forgotten. */
function endFinishedWars(edit: GameEdit, today: number): void {
  for (const front of edit.game.activeFronts) {
    const { enemyId } = getFrontSides(front);
    const isOver = front.status === 'active' && getPlayerFrontSide(front) && !findNation(edit, enemyId)?.isAtWar;
    if (isOver) cleanupWarRuntimeState(edit, enemyId, 'war_over');
  }
  const { activeFronts } = edit.game;
  const isKept = ({ status, _lastAdvanceDay = 0, createdDay }: WarFront): boolean =>
    status === 'active' || today - Math.max(_lastAdvanceDay, createdDay) < OLD_FRONT_DAYS;
  if (!activeFronts.every(isKept)) edit.set({ activeFronts: activeFronts.filter(isKept) });
}

/** Every nation at war with the player has a front. A war of today opens its own here; only an older one had lost it. */
function openMissingFronts(edit: GameEdit, today: number): void {
  const fought = new Set(
    edit.game.activeFronts.filter(({ status }) => status === 'active').map((front) => getFrontSides(front).enemyId),
  );
  for (const nation of edit.game.nations) {
    if (!nation.isAtWar || nation.id === 'player' || fought.has(nation.id)) continue;
    openFrontAgainstPlayer({ ...edit, day: today }, nation);
    if ((nation.warStartDay ?? 0) < edit.day) edit.log(LOG_LINES.missingFront.write({ enemies: nation.name }));
  }
}

export function runMilitaryStep(
  edit: GameEdit,
  today: number,
  expense: Pick<DailyMilitaryExpense, 'isUnderPaid' | 'payRatio'>,
  watch: Stopwatch,
): void {
  setFrontAnalysisTick(edit.day);
  const war = openWarDay(edit, today);
  war.battles = war.battles.map((battle) => settleEngagementDay(war, battle)).filter(isEngagementActive);
  watch.lap('battleRounds');
  changeFronts(war, keepFront);
  changeFronts(war, applyFrontFriction);
  watch.lap('friction');
  settlePlunder(war);
  mournCivilians(war);
  pressHomelands(war);
  changeFronts(war, settleFrontAdvance);
  // In peace too: corps recover from the last war.
  settleCorps(war, expense);
  changeFronts(war, releaseCorps);
  closeWarDay(war);
  watch.lap('fronts');
}

/** Where each corps stands tonight, and in what spirits. */
function settleCorps(
  { corps, fronts, battles }: WarDay,
  { isUnderPaid, payRatio = 0 }: Pick<DailyMilitaryExpense, 'isUnderPaid' | 'payRatio'>,
): void {
  const fighting = new Set(battles.flatMap(({ attacker, defender }) => [...attacker.corpsIds, ...defender.corpsIds]));
  const anger = isUnderPaid ? Math.ceil((1 - payRatio) * 6) : 0;
  for (const [id, one] of corps) {
    if (!hasTroops(one)) {
      // Computer nations raise new corps; the player fills his up again. A new one still waits for its first troops.
      if (one.isAI) corps.delete(id);
      else if (one.status !== 'idle') corps.set(id, { ...one, status: 'destroyed', assignedFrontId: null });
      continue;
    }
    const front = one.assignedFrontId ? fronts.get(one.assignedFrontId) : undefined;
    const status = fighting.has(id) ? 'in_combat' : front ? 'deployed' : 'idle';
    const before = getCorpsMorale(one);
    const recovery = front ? -sufferShortage(front, one) : before < 100 ? 2 : 0;
    const morale = clampFinite(before + recovery - (one.isAI ? 0 : anger), 10, 100);
    const assignedFrontId = front?.id ?? null;
    if (status !== one.status || morale !== one.morale || assignedFrontId !== one.assignedFrontId) {
      corps.set(id, changeRecord(one, { status, morale, assignedFrontId }));
    }
  }
}

function sufferShortage({ attackerId, sideState }: WarFront, { isAI, nationId }: Corps): number {
  const { supplyRatio } = sideState[attackerId === (isAI ? nationId : 'player') ? 'attacker' : 'defender'];
  return Math.max(0, Math.ceil((0.85 - supplyRatio) * 12));
}

/** A front lists the corps that are assigned to it, and no others. */
function releaseCorps({ corps }: WarDay, front: WarFront): WarFront {
  const { assignedCorps, frontlineCorpsOrder } = front;
  const isHere = (id: string): boolean => corps.get(id)?.assignedFrontId === front.id;
  const isInOrder = (lists: PerSide<string[]>): boolean => lists.attacker.every(isHere) && lists.defender.every(isHere);
  if (isInOrder(assignedCorps) && isInOrder(frontlineCorpsOrder)) return front;
  return {
    ...front,
    assignedCorps: forBothSides((side) => assignedCorps[side].filter(isHere)),
    frontlineCorpsOrder: forBothSides((side) => frontlineCorpsOrder[side].filter(isHere)),
  };
}

/** What a nation knows of the war's score is what its fronts say tonight. */
function tellWarScores({ edit, fronts }: WarDay): void {
  const tonight = [...fronts.values()];
  const enemies = new Set(tonight.map((front) => getFrontSides(front).enemyId));
  for (const id of enemies) changeNation(edit, id, (nation) => ({ warScore: getWarScore(nation, tonight) }));
}

function closeWarDay(war: WarDay): void {
  const { edit, fronts, battles, corps, generals, corpsLosses } = war;
  tellWarScores(war);
  const { activeFronts, corpsReplenishQueue } = edit.game;
  edit.set({
    activeBattles: battles,
    activeFronts: activeFronts.map((front) => fronts.get(front.id) ?? front),
    militaryCorps: [...corps.values()],
    generals,
  });
  if (Object.keys(corpsLosses).length === 0) return;
  edit.set({ corpsReplenishQueue: mergeReplenishQueues(corpsReplenishQueue, corpsLosses, corps) });
}
