/*
 * Starts battles and gives both sides their stances. openBattle gathers the corps on a front,
 * finds a leader for each side, creates the engagement and enters it in the game with a single
 * edit of battles, fronts and corps. orderStances serves it for the first stances and is used
 * again whenever a phase ends in a battle that goes on.
 */
import { indexById } from '../platform/records';
import { getCorpsUnitCount } from '../war/corps';
import { chooseEngagementStance, createEngagement } from '../war/engagements';
import { forBothSides } from '../war/front-line';
import { drawBattleCooldown } from '../war/fronts';
import type { Corps, Engagement, EngagementTypeId, General, PerSide, WarFront } from '../war/records';
import type { GameEdit } from './game-edit';
import { listFrontCorps } from './war-day';

/** Each side's commander decides anew how to go on. */
export function orderStances(battle: Engagement, generals: PerSide<General | null>): Engagement {
  // Both choose from the same battle before either plan is entered, so neither commander reacts to
  // the other's new stance. The plans are kept in two places, which have to agree.
  const plans = forBothSides((side) => chooseEngagementStance(battle, side, generals[side]));
  return {
    ...battle,
    battlePlan: plans,
    attacker: { ...battle.attacker, plan: plans.attacker },
    defender: { ...battle.defender, plan: plans.defender },
  };
}

interface BattleOrder {
  frontId: string;
  engagementType: EngagementTypeId;
  day: number;
  /** Who leads the player's side; otherwise the general of the largest corps does. */
  general?: General;
}

/** All troops of a front meet in battle. Nothing happens where a side has none. */
export function openBattle(
  edit: GameEdit,
  { frontId, engagementType, day, general }: BattleOrder,
): Engagement | undefined {
  // The lists read here are written back at the end, so no other edit may come between, or it
  // would be lost.
  const { activeFronts, activeBattles, militaryCorps, generals, epoch } = edit.game;
  const front = activeFronts.find(({ id, status }) => id === frontId && status === 'active');
  if (!front) return undefined;
  const corpsById = indexById(militaryCorps);
  const corps = forBothSides((side) => listFrontCorps(corpsById, front, side));
  // The given general leads only the side on which his corps stands. The other side, or both if
  // his corps isn't on this front, gets a leader from its own corps.
  const leaders = forBothSides((side) =>
    general?.assignedCorpsId && corps[side].some(({ id }) => id === general.assignedCorpsId)
      ? general
      : findLeader(corps[side], generals),
  );
  const created = createEngagement({
    attackerCorpsList: corps.attacker,
    defenderCorpsList: corps.defender,
    attackerGeneral: leaders.attacker,
    defenderGeneral: leaders.defender,
    front,
    engagementType,
    epoch,
    currentDay: day,
  });
  // Nothing has been edited so far, so a refusal leaves the game as it was.
  if (!created) return undefined;
  const battle = orderStances(created, leaders);
  // Goes by the corps that the engagement took in, not by those listed for the front.
  const fighting = new Set([...battle.attacker.corpsIds, ...battle.defender.corpsIds]);
  const change: Partial<WarFront> = {
    activeBattleId: battle.id,
    activeBattleType: engagementType,
    _lastBattleDay: day,
    _battleCooldown: drawBattleCooldown(),
  };
  edit.set({
    activeBattles: [...activeBattles, battle],
    activeFronts: activeFronts.map((one) => (one === front ? { ...one, ...change } : one)),
    militaryCorps: militaryCorps.map((one) => (fighting.has(one.id) ? { ...one, status: 'in_combat' } : one)),
  });
  return battle;
}

/** The general of the largest corps that has one. */
function findLeader(corps: readonly Corps[], generals: readonly General[]): General | null {
  // Sorts a copy, since sort would reorder the caller's list.
  const largestFirst = [...corps].sort((one, other) => getCorpsUnitCount(other) - getCorpsUnitCount(one));
  for (const { id, generalId } of largestFirst) {
    // Either link is enough, from general to corps or from corps to general. If a corps of 500 has
    // no leader and one of 300 has, the latter's general commands.
    const leader = generals.find((general) => general.assignedCorpsId === id || general.id === generalId);
    if (leader) return leader;
  }
  return null;
}
