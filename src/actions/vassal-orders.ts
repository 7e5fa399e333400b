/*
 * Carries out diplomacy for vassals, whether they asked for it or the player ordered it. Both
 * routes meet in executeVassalDiplomacyAction, which looks up the nations, picks a step by action
 * type and returns success or a message instead of throwing. A request waits in the queue, and
 * after the attempt it moves to the history as approved or rejected. An order never enters the
 * queue and reaches the history only if it succeeds. Changes go through one edit per action, and
 * steps between two nations write both records.
 */
import * as analytics from '../platform/analytics';
import { drawWhole } from '../platform/dice';
import { toFiniteNumber } from '../platform/numbers';
import { VASSAL_HISTORY_LENGTH, withdrawPeaceProposal } from '../runtime/countdowns';
import { editGame, type GameEdit } from '../runtime/game-edit';
import { addMember, changeOrganizations, findLeavingObstacle, removeMember } from '../runtime/memberships';
import { changeNation, findNation } from '../runtime/payload';
import type { GameStore } from '../state/game-store';
import { createOrganization, hasOrganizationRoom } from '../world/diplomacy/organizations';
import { getForeignRelation } from '../world/diplomacy/relations';
import type { Nation, VassalActionPayload, VassalActionType, VassalDiplomacyOrder } from '../world/records';
import { getVassalPolicy } from '../world/vassals/policies';

// Vassals under guidance ask before they act abroad; the player may also tell them what to do.

const PEACE_DAYS = 365;

type StepResult = { success: true } | { success: false; message: string };

/**
 * The fields that a queued request and a fresh order have in common, so one function can carry out
 * either.
 */
type Step = Pick<VassalDiplomacyOrder, 'vassalId' | 'targetId' | 'actionType' | 'payload'>;

interface StepContext {
  edit: GameEdit;
  vassal: Nation;
  /**
   * Left out when no such nation is found or when the vassal is aimed at itself.
   */
  target?: Nation;
  payload: VassalActionPayload;
}

const done: StepResult = { success: true };
const fail = (message: string): StepResult => ({ success: false, message });

/** The same change on both sides: each record speaks of the other nation. */
function changeBoth(
  { edit, vassal, target }: StepContext,
  change: (nation: Nation, otherId: string) => Partial<Nation>,
): void {
  // Callers wrapped in between have a target already; this check covers a context without one.
  if (!target) return;
  changeNation(edit, vassal.id, (nation) => change(nation, target.id));
  changeNation(edit, target.id, (nation) => change(nation, vassal.id));
}

/**
 * Wraps the steps that make no sense without a second nation, and hands them a target that is
 * known to exist.
 */
const between =
  (step: (context: StepContext, target: Nation) => StepResult) =>
  (context: StepContext): StepResult =>
    context.target ? step(context, context.target) : fail('目标国家不存在');

const trade = between((context, target) => {
  const { edit, vassal, payload } = context;
  if (vassal.isAtWar || target.isAtWar) return fail('战争状态无法贸易');
  // A missing value or 0 is replaced by a random draw. Each side then gains 5% of the value, so
  // 100 brings 5 to both, and relations rise by 1 but not past 100.
  const value = toFiniteNumber(payload.tradeValue) || drawWhole(20, 79);
  changeBoth(context, (nation, otherId) => ({
    wealth: toFiniteNumber(nation.wealth) + value * 0.05,
    foreignRelations: {
      ...nation.foreignRelations,
      [otherId]: Math.min(100, getForeignRelation(nation, otherId) + 1),
    },
  }));
  edit.log(`🧾 ${vassal.name} 与 ${target.name} 完成贸易协定（宗主批准）。`);
  return done;
});

const declareWar = between((context, target) => {
  const { edit, vassal } = context;
  if (vassal.foreignWars?.[target.id]?.isAtWar) return fail(`${vassal.name} 与 ${target.name} 已在交战`);
  // The new entry replaces an older one for the same nation entirely, so a peaceTreatyUntil left
  // from an earlier war is gone and the score starts from 0.
  changeBoth(context, ({ foreignWars }, otherId) => ({
    foreignWars: { ...foreignWars, [otherId]: { isAtWar: true, warStartDay: edit.day, warScore: 0 } },
  }));
  edit.log(`⚔️ ${vassal.name} 向 ${target.name} 宣战（宗主批准）。`);
  return done;
});

const makePeace = between((context, target) => {
  const { edit, vassal } = context;
  changeBoth(context, ({ foreignWars = {} }, otherId) => {
    const war = foreignWars[otherId];
    // A side without a record of this war is left as it is, instead of getting a half-filled
    // entry.
    if (!war) return {};
    // Start day and score stay in the record. The pending flag has to be cleared along with the
    // war; made on day 50, the peace runs to day 415.
    const ended = { ...war, isAtWar: false, peaceTreatyUntil: edit.day + PEACE_DAYS, pendingPeaceApproval: false };
    return { foreignWars: { ...foreignWars, [otherId]: ended } };
  });
  edit.log(`🕊️ ${vassal.name} 与 ${target.name} 结束战争（宗主批准）。`);
  return done;
});

const findOrganization = ({ edit, payload }: StepContext) =>
  edit.game.diplomacyOrganizations.organizations.find(({ id }) => id === payload.orgId);

function join(context: StepContext): StepResult {
  const { edit, vassal } = context;
  const organization = findOrganization(context);
  if (!organization) return fail('组织不存在');
  // Asked before the room check, so a member of a full organization hears that it belongs already,
  // not that there is no space.
  if (organization.members.includes(vassal.id)) return fail(`${vassal.name} 已是该组织成员`);
  if (!hasOrganizationRoom(organization, edit.game.epoch)) return fail('组织已满员');
  addMember(edit, organization.id, vassal.id);
  edit.log(`🏛️ ${vassal.name} 加入了组织（宗主批准）。`);
  return done;
}

function leave(context: StepContext): StepResult {
  const { edit, vassal } = context;
  const organization = findOrganization(context);
  if (!organization) return fail('组织不存在');
  if (!organization.members.includes(vassal.id)) return fail(`${vassal.name} 不是该组织成员`);
  // Membership alone does not allow leaving; the text found here becomes the failure message, and
  // nothing has been changed by then.
  const obstacle = findLeavingObstacle(edit.game, organization, vassal.id);
  if (obstacle) return fail(obstacle);
  removeMember(edit, organization, vassal.id);
  edit.log(`🏛️ ${vassal.name} 退出了组织（宗主批准）。`);
  return done;
}

/**
 * Builds the step for one kind of organization. It is not wrapped in between, because a vassal may
 * found one without a partner.
 */
const found =
  (type: 'military_alliance' | 'economic_bloc') =>
  ({ edit, vassal, target, payload }: StepContext): StepResult => {
    const founding = createOrganization({
      type,
      founderId: vassal.id,
      founderName: vassal.name,
      name: payload.orgName || `${vassal.name}同盟`,
      epoch: edit.game.epoch,
      daysElapsed: edit.day,
    });
    if (!founding.success) return fail(founding.reason || '无法创建组织');
    const { organization } = founding;
    // The organization goes into the list first, since addMember below refers to it by id.
    changeOrganizations(edit, (organizations) => [...organizations, organization]);
    for (const member of [vassal, target]) if (member) addMember(edit, organization.id, member.id);
    edit.log(`🏛️ ${vassal.name} 组建新组织（宗主批准）。`);
    return done;
  };

/**
 * Both join actions share one step, as the organization is found through orgId either way. Action
 * types without an entry here fail as unknown.
 */
const STEPS: Readonly<Partial<Record<VassalActionType, (context: StepContext) => StepResult>>> = {
  trade,
  declare_war: declareWar,
  propose_peace: makePeace,
  join_org: join,
  join_alliance: join,
  leave_org: leave,
  create_alliance: found('military_alliance'),
  create_economic_bloc: found('economic_bloc'),
};

/** Carries out what a vassal has asked for or was told. */
export function executeVassalDiplomacyAction(edit: GameEdit, step: Step | undefined): StepResult {
  if (!step) return fail('无效的外交请求');
  const vassal = findNation(edit, step.vassalId);
  const target = findNation(edit, step.targetId);
  if (!vassal) return fail('附庸不存在');
  if (vassal.isAnnexed) return fail('附庸已被吞并，无法执行外交行动');
  if (target?.isAnnexed) return fail('目标国家已被吞并');
  // Only the table's own keys count; a name such as toString would otherwise find an inherited
  // function.
  const carryOut = Object.hasOwn(STEPS, step.actionType) ? STEPS[step.actionType] : undefined;
  if (!carryOut) return fail('未知外交类型');
  // A vassal named as its own target is treated as having none, so two-sided steps fail instead of
  // changing one record twice.
  return carryOut({ edit, vassal, target: target === vassal ? undefined : target, payload: step.payload ?? {} });
}

/** The newest first. */
export function recordVassalDiplomacyHistory(edit: GameEdit, entry: VassalDiplomacyOrder): void {
  // The entry goes in front and the list is cut at its end, so the oldest entries are the ones
  // lost.
  edit.set({
    vassalDiplomacyHistory: [entry, ...edit.game.vassalDiplomacyHistory].slice(0, VASSAL_HISTORY_LENGTH),
  });
}

function resolveVassalDiplomacyRequest(
  edit: GameEdit,
  requestId: string,
  status: 'approved' | 'rejected',
  failureReason?: string,
): void {
  const { vassalDiplomacyQueue } = edit.game;
  const request = vassalDiplomacyQueue.find(({ id }) => id === requestId);
  // An id that is no longer queued changes nothing, so a request cannot be resolved twice.
  if (!request) return;
  edit.set({ vassalDiplomacyQueue: vassalDiplomacyQueue.filter((entry) => entry !== request) });
  const { vassalId, targetId, actionType } = request;
  // Runs for rejected requests too: without it the war records would go on showing a peace
  // proposal that awaits an answer.
  if (actionType === 'propose_peace' && vassalId && targetId) withdrawPeaceProposal(edit, vassalId, targetId);
  // The failureReason key is added only when a reason was given, so an approved entry does not
  // carry it.
  const resolved = { ...request, status, resolvedDay: edit.day, ...(failureReason !== undefined && { failureReason }) };
  recordVassalDiplomacyHistory(edit, resolved);
}

/** Why a nation takes no orders. */
function getOrderRefusal(nation: Nation | undefined): string | undefined {
  if (!nation) return '无法下达指令：附庸不存在';
  if (nation.isAnnexed) return '无法下达指令：附庸已被吞并';
  if (nation.vassalOf !== 'player') return `${nation.name} 不是你的附庸国。`;
  // Checked for direct orders only; approving a queued request does not pass through here.
  const isFree = getVassalPolicy(nation).diplomaticControl === 'autonomous';
  return isFree ? `${nation.name} 处于自主外交，无法直接下达指令。` : undefined;
}

export function createVassalOrderActions(store: GameStore) {
  const findRequest = (requestId: string) => store.getState().vassalDiplomacyQueue.find(({ id }) => id === requestId);

  function approveVassalDiplomacyAction(requestId: string): void {
    const request = findRequest(requestId);
    if (!request) return;
    // Counted before the attempt, so approvals that then fail are included.
    analytics.trackVassalApprove(request.actionType, request.vassalId ?? undefined);
    const edit = editGame(store);
    // Must come before the request is resolved, because its result decides between approved and
    // rejected. Both happen in the same edit.
    const result = executeVassalDiplomacyAction(edit, request);
    if (result.success) {
      resolveVassalDiplomacyRequest(edit, requestId, 'approved');
    } else {
      resolveVassalDiplomacyRequest(edit, requestId, 'rejected', result.message);
      edit.log(`⚠️ 附庸外交失败：${result.message}`);
    }
  }

  function rejectVassalDiplomacyAction(requestId: string, reason = 'rejected'): void {
    const request = findRequest(requestId);
    // Reported even when the id matches no request, with unknown as the type.
    analytics.trackVassalReject(request?.actionType ?? 'unknown', request?.vassalId ?? undefined);
    const edit = editGame(store);
    resolveVassalDiplomacyRequest(edit, requestId, 'rejected', reason);
    // An empty reason is kept in the history but writes no line to the log.
    if (reason) edit.log(`🛑 已拒绝附庸外交请求：${reason}`);
  }

  function issueVassalDiplomacyOrder(
    vassalId: string,
    actionType: VassalActionType,
    payload: VassalActionPayload = {},
  ): void {
    const edit = editGame(store);
    const vassal = findNation(edit, vassalId);
    if (vassal) analytics.trackVassalOrder(actionType, vassalId);
    const refusal = getOrderRefusal(vassal);
    if (refusal || !vassal) {
      if (refusal) edit.log(refusal);
      return;
    }
    const target = findNation(edit, payload.targetId);
    const order: VassalDiplomacyOrder = {
      id: `vassal_order_${edit.day}_${Math.random().toString(36).slice(2, 8)}`,
      vassalId,
      vassalName: vassal.name,
      targetId: payload.targetId ?? null,
      targetName: target?.name ?? '',
      actionType,
      payload,
      createdDay: edit.day,
      source: 'player',
    };
    const result = executeVassalDiplomacyAction(edit, order);
    // Unlike a failed request, a failed order leaves no history entry, only the log line.
    if (result.success) recordVassalDiplomacyHistory(edit, { ...order, status: 'ordered', resolvedDay: edit.day });
    else edit.log(`⚠️ 附庸指令失败：${result.message}`);
  }

  return { approveVassalDiplomacyAction, rejectVassalDiplomacyAction, issueVassalDiplomacyOrder };
}
