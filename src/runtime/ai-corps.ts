/*
 * Plays one day of the war for the nations that the computer leads: armies are planned, corps sent
 * to fronts, tasks and battles decided, and upkeep settled last. The steps hand their results on
 * through `edit`, so later ones must read `edit.game` again instead of keeping records from
 * before. At each active front the commander first writes his plan; a new battle follows only if
 * none is being fought there and both sides have corps. A request from one of the player's
 * generals takes the place of the enemy's attack that day.
 */
import { sanitizeAmount } from '../platform/numbers';
import { changeRecord, indexById } from '../platform/records';
import { evaluateBattleProposal } from '../war/ai/battle-proposals';
import { allocateAICorpsToFronts, applyAICorpsAllocations, planAIFrontPosture } from '../war/ai/deployment';
import { planWorldArmies } from '../war/ai/planning';
import { isEngagementActive, reinforceEngagement } from '../war/engagements';
import { getRelativeLinePosition } from '../war/front-line';
import { drawBattleCooldown } from '../war/fronts';
import { findCorpsGeneral } from '../war/generals';
import type { Corps, Engagement, EngagementTypeId, FrontPlan, FrontTask, WarFront } from '../war/records';
import { openBattle } from './battle-orders';
import { createBattleRequest } from './battle-requests';
import type { GameEdit } from './game-edit';
import { findNation, openNations } from './payload';
import type { Stopwatch } from './stopwatch';
import { getFrontSides, listFrontCorps } from './war-day';
import { settleAIWarUpkeep } from './war-upkeep';

/** The other nations build up their armies, send them to the fronts and decide where to attack. */
export function runAIMilitaryStep(edit: GameEdit, today: number, watch: Stopwatch): void {
  const { militaryCorps, generals, epoch } = edit.game;
  // Has to come first, since the corps it leaves behind are the ones spread over the fronts next.
  edit.set(planWorldArmies({ nations: openNations(edit), militaryCorps, generals }, epoch, today));
  watch.lap('aiSync');
  const fronts = edit.game.activeFronts.filter(({ status }) => status === 'active');
  // The set names an enemy with several fronts once, so that his corps are allocated a single
  // time.
  if (fronts.length > 0) sendCorps(edit, new Set(fronts.map((front) => getFrontSides(front).enemyId)));
  watch.lap('aiAlloc');
  // Built after the corps were sent, because it selects them by their new fronts.
  const corpsById = indexById(edit.game.militaryCorps.filter(({ assignedFrontId }) => assignedFrontId));
  // Only the id is passed on: by now the records in `fronts` may have been replaced.
  for (const { id } of fronts) commandFront(edit, id, corpsById, today);
  watch.lap('frontLoop');
  const { activeFronts, market } = edit.game;
  // Read again, as the loop above has written new front records.
  const fought = activeFronts.filter(({ status }) => status === 'active');
  const nations = openNations(edit);
  // Changes the nation in place, which is why the list is written back afterwards. Nations without
  // a front are settled too.
  for (const nation of nations) settleAIWarUpkeep(nation, fought, market.prices, today);
  edit.set({ nations });
  watch.lap('setNations');
}

/** The player's enemies spread their corps over their fronts. Whoever comes to a front in battle joins it. */
function sendCorps(edit: GameEdit, enemyIds: ReadonlySet<string>): void {
  const { activeFronts, militaryCorps, epoch } = edit.game;
  const enemies = militaryCorps.filter(({ isAI, nationId }) => isAI && nationId && enemyIds.has(nationId));
  const sent = new Map<string, Corps>();
  for (const nationId of enemyIds) {
    const nation = findNation(edit, nationId);
    // Without its nation a corps is not sent and keeps its old assignment.
    if (!nation) continue;
    const allCorps = enemies.filter((corps) => corps.nationId === nationId);
    const { allocations } = allocateAICorpsToFronts({ nation, allCorps, activeFronts, epoch });
    for (const corps of applyAICorpsAllocations({ allocations, allCorps, nation })) sent.set(corps.id, corps);
  }
  // Looks at the corps as they are after the allocation, not at the assignments from before.
  const listArrived = (front: WarFront, nationId: string): Corps[] =>
    [...sent.values()].filter((corps) => corps.nationId === nationId && corps.assignedFrontId === front.id);
  edit.set({
    militaryCorps: militaryCorps.map((corps) => sent.get(corps.id) ?? corps),
    activeFronts: activeFronts.map((front) => {
      const { enemy, enemyId } = getFrontSides(front);
      // For a missing nation nothing was sent, and an empty list of arrivals would wipe out the
      // corps recorded at the front.
      if (front.status !== 'active' || !findNation(edit, enemyId)) return front;
      const ids = listArrived(front, enemyId).map(({ id }) => id);
      const before = front.assignedCorps[enemy];
      // The same corps in the same order leave the front record untouched.
      if (ids.length === before.length && ids.every((id, at) => id === before[at])) return front;
      return { ...front, assignedCorps: { ...front.assignedCorps, [enemy]: ids } };
    }),
  });
  // Runs after the write above, since the reinforcement finds its corps among the records just
  // stored.
  for (const battle of edit.game.activeBattles) {
    const front = activeFronts.find(({ id, status }) => id === battle.frontId && status === 'active');
    if (front && isEngagementActive(battle)) {
      reinforceBattle(edit, battle, front, listArrived(front, getFrontSides(front).enemyId));
    }
  }
}

function reinforceBattle(edit: GameEdit, battle: Engagement, front: WarFront, corps: readonly Corps[]): void {
  const { activeBattles, militaryCorps } = edit.game;
  // Corps already in combat are left out, or their units would enter the battle a second time.
  const arrivals = corps.filter(({ status }) => status !== 'in_combat');
  if (arrivals.length === 0) return;
  const { enemy } = getFrontSides(front);
  // Each arrival joins the battle as the previous one left it, so none overwrites another.
  const reinforced = arrivals.reduce((open, one) => reinforceEngagement(open, enemy, one.units, one), battle);
  // Battle and corps are matched by identity. Both must be the very records held in `edit.game`,
  // otherwise the change is silently dropped.
  edit.set({
    activeBattles: activeBattles.map((one) => (one === battle ? reinforced : one)),
    militaryCorps: militaryCorps.map((one) => (arrivals.includes(one) ? { ...one, status: 'in_combat' } : one)),
  });
}

/** The enemy's commander plans how to hold the front. He attacks only when none of the player's generals asks to. */
function commandFront(edit: GameEdit, frontId: string, corpsById: ReadonlyMap<string, Corps>, today: number): void {
  const { activeFronts, militaryCorps, activeBattles } = edit.game;
  const front = activeFronts.find(({ id }) => id === frontId);
  // Looked up by id on each call, because the fronts handled before have replaced the list.
  const nation = front && findNation(edit, getFrontSides(front).enemyId);
  if (!front || !nation) return;
  const { own, enemy } = getFrontSides(front);
  // The point of view turns here: `own` is the player's side of the front, whereas `ownCorps` and
  // the plan's `ownUnits` belong to the commander, who is the player's enemy.
  const playerCorps = listFrontCorps(corpsById, front, own);
  const ownCorps = listFrontCorps(corpsById, front, enemy);
  const plan = planAIFrontPosture({ nation, front, ownCorps, enemyCorps: playerCorps });
  plan.updatedDay = today;
  const { posture, taskAssignments, frontlineCorpsOrder } = plan;
  const planned = changeRecord<WarFront>(front, {
    aiPosture: posture,
    postures: changeRecord(front.postures, { [enemy]: posture }),
    frontlineCorpsOrder: changeRecord(front.frontlineCorpsOrder, { [enemy]: frontlineCorpsOrder }),
    frontPlans: changeRecord(front.frontPlans, { [nation.id]: plan }),
  });
  // Written before any battle is opened, so that what follows finds the new plan in the game.
  edit.set({ activeFronts: activeFronts.map((one) => (one === front ? planned : one)) });
  // Whoever is in battle keeps the task with which he went there.
  const getTask = ({ id, status, frontTask }: Corps): FrontTask =>
    (status !== 'in_combat' && taskAssignments[id]) || frontTask;
  // A corps in combat, or one without an assignment, gets its present task back from `getTask` and
  // so is not rewritten. The set holds records, not ids, and works only while `ownCorps` contains
  // the same objects as `militaryCorps`.
  const reordered = new Set(ownCorps.filter((one) => getTask(one) !== one.frontTask));
  if (reordered.size > 0) {
    edit.set({
      militaryCorps: militaryCorps.map((one) =>
        reordered.has(one) ? changeRecord(one, { frontTask: getTask(one) }) : one,
      ),
    });
  }
  // A front holds one battle at a time as far as this step is concerned. The list read at the top
  // is still good, since nothing in between changes battles.
  const isFighting = activeBattles.some((battle) => battle.frontId === frontId && isEngagementActive(battle));
  if (isFighting || playerCorps.length === 0 || ownCorps.length === 0 || !isRested(front, today)) return;
  if (!hearGenerals(edit, planned, playerCorps, today)) attack(edit, planned, plan, today);
}

/** Armies need a while between two battles. */
function isRested({ _lastBattleDay, startDay, createdDay, _battleCooldown }: WarFront, today: number): boolean {
  // The opening of a front counts like a battle, so a new front gets its time of rest as well.
  const last = Math.max(sanitizeAmount(_lastBattleDay), startDay, createdDay);
  // With a last battle on day 100 and a cooldown of 20, day 120 is the first to qualify. A
  // cooldown of 0 or none is drawn afresh on every check and not stored here.
  return today - last >= (_battleCooldown || drawBattleCooldown());
}

function attack(edit: GameEdit, front: WarFront, plan: FrontPlan, day: number): void {
  if (!plan.shouldAttack) return;
  const line = getRelativeLinePosition(front.linePosition, getFrontSides(front).own);
  const engagementType = chooseEngagementType(plan.summary, line);
  const battle = openBattle(edit, { frontId: front.id, engagementType, day });
  // No battle may come of it, and then nothing is logged.
  if (!battle) return;
  edit.log(`⚔️ 敌军发起会战：${battle.attacker.corpsName} 对阵 ${battle.defender.corpsName}`);
}

/** `line`: where the front stands, 0 for the player's own rear. */
export function chooseEngagementType(
  { ownUnits, enemyUnits }: Pick<FrontPlan['summary'], 'ownUnits' | 'enemyUnits'>,
  line: number,
): EngagementTypeId {
  const total = ownUnits + enemyUnits;
  // The floor of 1 avoids a division by zero: 50 units against none give a ratio of 50.
  const ratio = ownUnits / Math.max(1, enemyUnits);
  // Must be tested before the depth, as these lines also count as deep. Smaller forces this close
  // to either end fall through to an assault.
  if ((line >= 82 || line <= 18) && total > 180) return 'siege';
  const isDeep = line >= 65 || line <= 35;
  // In the middle, 130 against 100 is just enough with 1.3. 95 against 90 is ahead but has only
  // 185 units in all, so it stays a probe.
  return isDeep || ratio >= 1.3 || (ratio >= 1 && total >= 200) ? 'assault' : 'probe';
}

/** The first of the player's generals who wants a battle asks for leave. True when one does. */
function hearGenerals(edit: GameEdit, front: WarFront, playerCorps: readonly Corps[], today: number): boolean {
  const { generals } = edit.game;
  // The order of the corps decides who is heard, and the first request ends the search, so a front
  // yields at most one a day.
  for (const corps of playerCorps) {
    const general = findCorpsGeneral(generals, corps.id);
    const proposal = evaluateBattleProposal({ general, corps, front, currentDay: today });
    if (!general || !proposal.shouldPropose) continue;
    // Notes the day on the general before the question is put, whatever the player answers.
    edit.set({
      generals: generals.map((one) => (one === general ? { ...one, lastBattleProposalDay: today } : one)),
    });
    edit.ask(createBattleRequest(edit.store, general, corps, proposal));
    return true;
  }
  return false;
}
