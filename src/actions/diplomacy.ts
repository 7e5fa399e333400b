/*
 * Finds the player's diplomatic move by its name in one table and carries it out. The button's
 * question and the move itself take the same path: find the target, apply the rules on pauses and
 * war, then ask the move's own `refuse`. That keeps the reason on the button equal to the one in
 * the log. Only when nothing objects does the move get an edit of the store to work with.
 */
import * as analytics from '../platform/analytics';
import { tellPlayer } from '../platform/dialogs';
import { editGame } from '../runtime/game-edit';
import type { GameState } from '../state/game-state';
import type { GameStore } from '../state/game-store';
import { getRemainingCooldown, labelDiplomaticAction } from './cooldowns';
import type { DiplomaticVerb, Refusal, Target } from './diplomatic-verb';
import * as inbound from './foreign-investments';
import { foreignIntervention } from './interventions';
import { negotiateTreaty } from './negotiation';
import * as organizations from './organizations';
import * as outbound from './overseas-investments';
import * as trade from './trade-gifts';
import * as treaties from './treaties';
import * as vassals from './vassals';
import { declareWar } from './war-declaration';
import * as warPeace from './war-peace';

/** Everything that the player can do abroad. */
const VERBS = {
  gift: trade.gift,
  trade: trade.exportGoods,
  import: trade.importGoods,
  demand: trade.demand,
  insult: trade.insult,
  provoke: trade.provoke,
  propose_peace: warPeace.proposePeace,
  peace: warPeace.peace,
  finalize_peace: warPeace.finalizePeace,
  declare_war: declareWar,
  foreign_intervention: foreignIntervention,
  propose_alliance: treaties.proposeAlliance,
  break_alliance: treaties.breakAlliance,
  propose_treaty: treaties.proposeTreaty,
  break_treaty: treaties.breakTreaty,
  negotiate_treaty: negotiateTreaty,
  create_org: organizations.foundOrganization,
  join_org: organizations.joinOrganization,
  leave_org: organizations.leaveOrganization,
  kick_member: organizations.expelMember,
  establish_vassal: vassals.makeVassal,
  release_vassal: vassals.freeVassal,
  adjust_vassal_policy: vassals.changeVassalPolicy,
  request_force: vassals.requestForce,
  call_to_arms: vassals.callToArms,
  demand_investment: inbound.demandInvestment,
  accept_foreign_investment: inbound.acceptInvestment,
  set_foreign_investment_policy: inbound.setInvestmentPolicy,
  set_foreign_investment_policy_override: inbound.setNationInvestmentPolicy,
  nationalize_foreign_investment: inbound.nationalize,
  establish_overseas_investment: outbound.establishVenture,
  withdraw_overseas_investment: outbound.withdrawVenture,
  change_investment_mode: outbound.changeVentureMode,
};

/**
 * Taken from the keys of the table, so a new entry there is a valid action at once.
 */
export type DiplomaticAction = keyof typeof VERBS;

export interface CommonPayload {
  /** False: not counted by the analytics. */
  trackAnalytics?: boolean;
}

/**
 * Infers the payload from the move's own declaration, so that each action accepts just the fields
 * its function reads.
 */
type DiplomaticPayload<A extends DiplomaticAction> = CommonPayload &
  ((typeof VERBS)[A] extends DiplomaticVerb<infer P> ? P : never);

/**
 * Only these are ruled out by war for all nations alike. Other moves have to object in their own
 * `refuse`.
 */
const PEACEFUL: ReadonlySet<string> = new Set(['gift', 'trade', 'import', 'demand']);

/**
 * "player" is a valid target though no nation needs to have that id; then `nation` is undefined.
 * Any other unknown id gives no target.
 */
function findTarget({ nations }: GameState, id: string): Target | undefined {
  const nation = nations.find((one) => one.id === id);
  return nation || id === 'player' ? { id, nation } : undefined;
}

/** What holds for all moves: some need a pause between them, and some need peace. */
function getCommonRefusal(game: GameState, { nation }: Target, action: string, payload: object): string | undefined {
  // Pauses and wars are kept per nation, so moves on the player's own side pass.
  if (!nation) return undefined;
  // Only treaty talks can skip the pause, and only with exactly `true`; the same flag on a gift
  // has no effect.
  const isSameTalk = action === 'negotiate_treaty' && 'ignoreCooldown' in payload && payload.ignoreCooldown === true;
  const days = isSameTalk ? 0 : getRemainingCooldown(game, nation, action);
  // The pause is reported before the war: a gift that is both too soon and meant for an enemy gets
  // the line with the days.
  if (days > 0) return `⏳ 对 ${nation.name} 的${labelDiplomaticAction(action)}行动尚在冷却中，还需 ${days} 天。`;
  const isRefused = nation.isAtWar && PEACEFUL.has(action);
  return isRefused ? `${nation.name} 与你正处于战争状态，无法进行此外交行动。` : undefined;
}

/**
 * The name may be any string at run time, and `hasOwn` keeps inherited members such as
 * "constructor" from passing as moves.
 */
const findVerb = (action: string): DiplomaticVerb | undefined =>
  Object.hasOwn(VERBS, action) ? (VERBS[action as DiplomaticAction] as DiplomaticVerb) : undefined;

const readLine = (refusal: Refusal | undefined): string | undefined =>
  typeof refusal === 'object' ? refusal.line : refusal;

/** Why a move can't be made now, for the button that offers it; undefined: it can. */
export function getDiplomaticRefusal<A extends DiplomaticAction>(
  game: GameState,
  targetId: string,
  action: A,
  payload = {} as DiplomaticPayload<A>,
): string | undefined {
  const target = findTarget(game, targetId);
  if (!target) return undefined;
  // The move's own `refuse` is asked only if the common rules don't object.
  return getCommonRefusal(game, target, action, payload) ?? readLine(findVerb(action)?.refuse?.(game, target, payload));
}

export function createDiplomacyActions(store: GameStore) {
  /** `targetId` is a nation, or "player" for moves on the player's own side. */
  function handleDiplomaticAction<A extends DiplomaticAction>(
    targetId: string,
    action: A,
    payload = {} as DiplomaticPayload<A>,
  ): void {
    const game = store.getState();
    const target = findTarget(game, targetId);
    if (!target) return;
    const commonRefusal = getCommonRefusal(game, target, action, payload);
    if (commonRefusal) {
      store.addLog(commonRefusal);
      return;
    }
    // A move stopped by a pause or by war isn't counted, but one that its own `refuse` turns down
    // below is.
    if (payload.trackAnalytics !== false) analytics.trackDiplomaticAction(action, targetId);
    const verb = findVerb(action);
    const refusal = verb?.refuse?.(game, target, payload);
    if (!refusal) {
      // An unknown action has no verb and thus no refusal; it gets here and does nothing.
      verb?.carryOut(editGame(store), target, payload);
      return;
    }
    store.addLog(readLine(refusal) ?? '');
    // The message comes on top of the line in the log, and nothing waits for the player to close
    // it.
    if (typeof refusal === 'object') void tellPlayer(refusal.notice);
  }

  return { handleDiplomaticAction };
}
