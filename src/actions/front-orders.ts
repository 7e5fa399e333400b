/*
 * Carries out orders that tie together three lists in the store: corps, fronts and battles. Orders
 * that touch a front first look up which side of it the player holds, and those for a front where
 * he holds none end there. The three change helpers replace the entry with a given id and keep the
 * others. A single order may call several of them, because a corps, its front and an open battle
 * each hold their own part of the same fact and must be changed together.
 */
import { tellPlayer } from '../platform/dialogs';
import type { GameStore } from '../state/game-store';
import {
  createEngagement,
  type EngagementOrder,
  isEngagementActive,
  reinforceEngagement,
  setEngagementStance,
} from '../war/engagements';
import { getPlayerFrontSide } from '../war/front-line';
import { assignCorpsToFront, removeCorpsFromFront } from '../war/fronts';
import type { BattleStanceId, Corps, Engagement, FrontPostureId, FrontSide, WarFront } from '../war/records';
import { findCombatObstacle } from './corps';

/** The player's orders to his corps and fronts. An order for what no longer exists does nothing. */
export function createFrontOrders(store: GameStore) {
  const changeFront = (id: string, change: (front: WarFront) => WarFront): void =>
    store.setActiveFronts((fronts) => fronts.map((front) => (front.id === id ? change(front) : front)));
  const changeBattle = (id: string, change: (battle: Engagement) => Engagement): void =>
    store.setActiveBattles((battles) => battles.map((battle) => (battle.id === id ? change(battle) : battle)));
  const changeCorps = (ids: readonly string[], change: (corps: Corps) => Partial<Corps>): void =>
    store.setMilitaryCorps((list) =>
      list.map((corps) => (ids.includes(corps.id) ? { ...corps, ...change(corps) } : corps)),
    );

  function assignToFront(frontId: string, corpsId: string): void {
    const { activeFronts, activeBattles, militaryCorps } = store.getState();
    const side = getPlayerFrontSide(activeFronts.find(({ id }) => id === frontId));
    const corps = militaryCorps.find(({ id }) => id === corpsId);
    if (!side || !corps) return;
    changeFront(frontId, (front) => assignCorpsToFront(front, corpsId, side));
    // A battle that is already being fought on this front takes the corps in at once. It then
    // counts as in combat, otherwise as deployed.
    const battle = activeBattles.find((open) => open.frontId === frontId && isEngagementActive(open));
    if (battle) changeBattle(battle.id, (open) => reinforceEngagement(open, side, corps.units, corps));
    // A task given earlier is kept; a corps without one gets "assault".
    changeCorps([corpsId], ({ frontTask }) => ({
      status: battle ? 'in_combat' : 'deployed',
      assignedFrontId: frontId,
      frontTask: frontTask || 'assault',
    }));
  }

  function removeFromFront(frontId: string, corpsId: string): void {
    const { activeFronts, militaryCorps } = store.getState();
    const side = getPlayerFrontSide(activeFronts.find(({ id }) => id === frontId));
    if (!side) return;
    // A corps that may not leave stays on its front, and the player is told why. This comes before
    // both changes, so front and corps do not drift apart.
    const obstacle = findCombatObstacle(
      militaryCorps.find(({ id }) => id === corpsId),
      '撤回',
    );
    if (obstacle) return void tellPlayer(obstacle);
    changeFront(frontId, (front) => removeCorpsFromFront(front, corpsId, side));
    // The front task is not cleared, so the corps takes it along to its next front.
    changeCorps([corpsId], () => ({ status: 'idle', assignedFrontId: null }));
  }

  function setBattleTactic(battleId: string, side: FrontSide, stance: BattleStanceId): void {
    changeBattle(battleId, (battle) => setEngagementStance(battle, side, stance));
  }

  function createBattle(order: EngagementOrder): void {
    if (!order.attackerCorps || !order.defenderCorps) return;
    const battle = createEngagement(order);
    if (!battle) return;
    store.setActiveBattles((battles) => [...battles, battle]);
    // An order may come without a front; the battle is then added to the list, but no front points
    // to it.
    if (order.front?.id) changeFront(order.front.id, (front) => ({ ...front, activeBattleId: battle.id }));
    changeCorps([order.attackerCorps.id, order.defenderCorps.id], () => ({ status: 'in_combat' }));
  }

  function setFrontPosture(frontId: string, posture: FrontPostureId): void {
    // The posture belongs to the front as a whole, so fronts on which the player has no side are
    // left alone.
    if (getPlayerFrontSide(store.getState().activeFronts.find(({ id }) => id === frontId))) {
      changeFront(frontId, (front) => ({ ...front, posture }));
    }
  }

  return { assignToFront, removeFromFront, setBattleTactic, createBattle, setFrontPosture };
}
