/*
 * Moves everything that depends on the passing of days one day on: cooldowns, class moods, the
 * player's reparations and the requests of vassals. All of it goes through one GameEdit, made from
 * the day's application, and each step reads edit.game for itself and writes back whole new
 * records. Requests are queued before the old ones expire, so both steps work on the same queue. A
 * missed payment reaches furthest, since it changes the creditor, opens a front and asks the
 * player with a dialogue.
 */
import type { PerStratum, StratumId } from '../content/records';
import { createWarDeclarationEvent } from '../world/dialogs/war-peace';
import type { VassalDiplomacyOrder, VassalDiplomacyRequest } from '../world/records';
import type { DayApplication } from './application';
import { editDay, type GameEdit } from './game-edit';
import { openFrontAgainstPlayer } from './war-runtime';

/** Days that a vassal waits for an answer, and settled requests that are remembered. */
const REQUEST_DAYS = 60;
export const VASSAL_HISTORY_LENGTH = 120;

/** What runs out, fades or falls due with every day. */
export function countDown(application: DayApplication): void {
  const edit = editDay(application);
  const { actionCooldowns, classInfluenceShift } = edit.game;
  if (Object.keys(actionCooldowns).length > 0) {
    // Only what has more than a day left is kept, so no stored cooldown falls to zero or below:
    // 2.5 becomes 1.5, then 0.5, then it is gone.
    const running = Object.entries(actionCooldowns).filter(([, days]) => days > 1);
    edit.set({ actionCooldowns: Object.fromEntries(running.map(([action, days]) => [action, days - 1])) });
  }
  payInstallment(edit);
  const shifts: PerStratum = {};
  for (const key in classInfluenceShift) {
    const id = key as StratumId;
    const shift = (classInfluenceShift[id] ?? 0) * 0.9;
    // Taking off a tenth a day never reaches zero by itself, so small remainders are cut off. A
    // shift of 10 disappears on the 44th day; negative shifts fade alike.
    if (Math.abs(shift) >= 0.1) shifts[id] = shift;
  }
  edit.set({ classInfluenceShift: shifts });
  queueVassalRequests(edit, application.result.vassalDiplomacyRequests ?? []);
  expireVassalRequests(edit);
}

/** The player's reparations: a day that he can't pay ends the peace. Who has lost his independence collects nothing. */
function payInstallment(edit: GameEdit): void {
  const payment = edit.game.playerInstallmentPayment;
  // Written as a negation so that a missing or unreadable number of days also counts as nothing to
  // pay.
  if (!payment || !(payment.remainingDays > 0)) return;
  const { amount, remainingDays, totalAmount, paidAmount, nationId } = payment;
  const creditor = edit.game.nations.find(({ id }) => id === nationId);
  // This has to come before the look at the silver, or an empty treasury would start a war with a
  // country that can no longer claim anything.
  if (creditor?.isAnnexed || creditor?.vassalOf === 'player') {
    edit.set({ playerInstallmentPayment: null });
    edit.log(`[分期支付终止] ${creditor.name} 已无权索取赔款，剩余款项作废。`);
    return;
  }
  // Having exactly the amount is enough. With one day remaining the payment is cleared after this
  // instalment instead of being kept with zero days.
  if ((edit.game.resources.silver ?? 0) >= amount) {
    edit.changeStock('silver', -amount, 'installment_payment');
    if (remainingDays <= 1) edit.log(`[分期支付完成] 你已完成全部分期赔款（共 ${totalAmount} 银币）。`);
    edit.set({
      playerInstallmentPayment:
        remainingDays <= 1 ? null : { ...payment, paidAmount: paidAmount + amount, remainingDays: remainingDays - 1 },
    });
    return;
  }
  edit.log('[违约复战] 银币不足，无法支付分期赔款，和平协议被破坏。');
  // Clearing the payment keeps the breach from happening again tomorrow. Relation stops at 0, so
  // 30 becomes 0 and not -20. The loot reserve is one and a half times the wealth: 1000 gives
  // 1500, and zero or missing wealth counts as 500 and gives 750.
  edit.set({
    playerInstallmentPayment: null,
    nations: edit.game.nations.map((nation) =>
      nation.id === nationId
        ? {
            ...nation,
            isAtWar: true,
            warStartDay: edit.day,
            warDuration: 0,
            relation: Math.max(0, (nation.relation ?? 0) - 50),
            peaceTreatyUntil: null,
            lootReserve: (nation.wealth || 500) * 1.5,
            lastMilitaryActionDay: undefined,
            lastRaidDay: undefined,
          }
        : nation,
    ),
  });
  // A creditor who is not among the nations still ends the payment, but there is nobody to open a
  // front against. Otherwise creditor is the record found at the start, without the changes made
  // just above.
  if (!creditor) return;
  openFrontAgainstPlayer(edit, creditor);
  edit.ask(createWarDeclarationEvent(creditor, () => {}, { reason: 'installment_default' }));
}

/**
 * Two requests count as the same when these parts agree, such as "rome:propose_peace:troy:". A
 * signature that the request brings along takes precedence.
 */
function signRequest({ signature, vassalId, actionType, targetId, payload }: VassalDiplomacyRequest): string {
  return (
    signature ?? `${vassalId ?? 'unknown'}:${actionType ?? 'unknown'}:${targetId ?? 'none'}:${payload?.orgId ?? ''}`
  );
}

function queueVassalRequests(edit: GameEdit, requests: readonly VassalDiplomacyRequest[]): void {
  if (requests.length === 0) return;
  const { vassalDiplomacyQueue } = edit.game;
  // Only pending orders block a new one; the same wish may be queued again once the earlier order
  // has another status.
  const waiting = new Set(
    vassalDiplomacyQueue.filter(({ status }) => status === 'pending').map(({ signature }) => signature),
  );
  const added = requests
    .map(
      (request): VassalDiplomacyOrder => ({
        ...request,
        id: request.id ?? `vassal_action_${edit.day}_${Math.random().toString(36).slice(2, 8)}`,
        status: 'pending',
        createdDay: edit.day,
        expiresAt: request.expiresAt ?? edit.day + REQUEST_DAYS,
        signature: signRequest(request),
      }),
    )
    .filter(({ signature }) => !waiting.has(signature));
  if (added.length > 0) edit.set({ vassalDiplomacyQueue: [...vassalDiplomacyQueue, ...added] });
}

function expireVassalRequests(edit: GameEdit): void {
  const { vassalDiplomacyQueue, vassalDiplomacyHistory } = edit.game;
  // An order without an end date waits without limit, and one that ends today is already over.
  const isOver = ({ status, expiresAt }: VassalDiplomacyOrder): boolean =>
    status === 'pending' && expiresAt !== undefined && expiresAt <= edit.day;
  const expired = vassalDiplomacyQueue.filter(isOver);
  if (expired.length === 0) return;
  // The newly expired go in front, so the cut at the end drops the oldest entries.
  edit.set({
    vassalDiplomacyQueue: vassalDiplomacyQueue.filter((request) => !isOver(request)),
    vassalDiplomacyHistory: [
      ...expired.map((request) => ({ ...request, status: 'expired', resolvedDay: edit.day }) as const),
      ...vassalDiplomacyHistory,
    ].slice(0, VASSAL_HISTORY_LENGTH),
  });
  for (const { actionType, vassalId, targetId } of expired) {
    if (actionType === 'propose_peace' && vassalId && targetId) withdrawPeaceProposal(edit, vassalId, targetId);
  }
}

/** Neither side waits for an answer of the overlord any longer. */
export function withdrawPeaceProposal(edit: GameEdit, vassalId: string, targetId: string): void {
  edit.set({
    nations: edit.game.nations.map((nation) => {
      // For each of the two sides this is the opposite one, for everybody else undefined. A side
      // without a war record against the other stays as it is, so no empty war gets created.
      const other = nation.id === vassalId ? targetId : nation.id === targetId ? vassalId : undefined;
      const war = other ? nation.foreignWars?.[other] : undefined;
      return other && war
        ? { ...nation, foreignWars: { ...nation.foreignWars, [other]: { ...war, pendingPeaceApproval: false } } }
        : nation;
    }),
  });
}
