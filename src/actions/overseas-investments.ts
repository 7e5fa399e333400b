/*
 * Lets the player's strata found ventures abroad, withdraw them and change how they are run, and
 * freezes those in a given nation. The ventures sit in one list in the game state, and each change
 * replaces that list through the edit. Founding and withdrawing move money in `classWealth`, the
 * wealth of the strata, not in the treasury. The three moves check in `refuse` and write in
 * `carryOut`; the freeze is a plain function that other code can call.
 */
import type { StratumId } from '../content/records';
import { toFiniteNumber } from '../platform/numbers';
import type { GameEdit } from '../runtime/game-edit';
import type { GameState } from '../state/game-state';
import { establishOverseasInvestment } from '../world/investment/founding';
import { mergeOverseasInvestments } from '../world/investment/holdings';
import { INVESTMENT_STRATEGIES } from '../world/investment/settings';
import type { InvestmentStrategy } from '../world/records';
import type { DiplomaticVerb, Target } from './diplomatic-verb';

// What the player's strata own in other nations.

function changeClassWealth(edit: GameEdit, stratum: StratumId, amount: number): void {
  // Wealth can't fall below zero: 50 less 80 leaves 0. A stratum without an entry starts from 0.
  const { classWealth } = edit.game;
  edit.set({ classWealth: { ...classWealth, [stratum]: Math.max(0, (classWealth[stratum] ?? 0) + amount) } });
}

export interface VenturePayload {
  buildingId?: string;
  ownerStratum?: StratumId;
  strategy?: InvestmentStrategy;
  /** In place of the move's target. */
  targetNationId?: string;
}

/**
 * Both the check and the deed go through this plan, so on the same state they reach the same
 * answer. A nation named in the payload goes before the move's target. Failure messages leave here
 * ready for the log, while `carryOut` puts its own sign before a success.
 */
function planVenture(game: GameState, { id }: Target, payload: VenturePayload) {
  const { buildingId, ownerStratum = 'capitalist', strategy, targetNationId = id } = payload;
  const targetNation = game.nations.find((nation) => nation.id === targetNationId);
  if (!targetNation || !buildingId) {
    const details = `targetNationId=${targetNationId}, buildingId=${buildingId}`;
    return { success: false, message: `建立海外投资失败：参数不完整 (${details})` } as const;
  }
  const result = establishOverseasInvestment({
    targetNation,
    buildingId,
    ownerStratum,
    strategy,
    existingInvestments: game.overseasInvestments,
    classWealth: game.classWealth,
    organizations: game.diplomacyOrganizations.organizations,
    daysElapsed: game.daysElapsed,
  });
  return result.success ? result : { ...result, message: `⚠️ ${result.message}` };
}

export const establishVenture: DiplomaticVerb<VenturePayload> = {
  refuse(game, target, payload) {
    const plan = planVenture(game, target, payload);
    return plan.success ? undefined : plan.message;
  },
  carryOut(edit, target, payload) {
    const plan = planVenture(edit.game, target, payload);
    if (!plan.success) return;
    const { investment, cost, message } = plan;
    // Merging can add the new venture to a record that is already there, so one entry may stand
    // for several buildings.
    edit.set({ overseasInvestments: mergeOverseasInvestments(edit.game.overseasInvestments, investment) });
    changeClassWealth(edit, investment.ownerStratum, -cost);
    edit.log(`🏭 ${message}`);
  },
};

export interface WithdrawalPayload {
  investmentId?: string;
}

/**
 * 1000 invested bring 800 back. The log line below names the 20 percent in plain text, so the two
 * must be changed together.
 */
const WITHDRAWN_SHARE = 0.8;

/** The owners get most of their money back; a record of several buildings is given up whole. */
export const withdrawVenture: DiplomaticVerb<WithdrawalPayload> = {
  refuse({ overseasInvestments }, _target, { investmentId }) {
    if (!investmentId) return '撤回投资失败：参数不完整';
    return overseasInvestments.some(({ id }) => id === investmentId) ? undefined : '找不到该投资记录';
  },
  carryOut(edit, _target, { investmentId }) {
    const { overseasInvestments } = edit.game;
    const investment = overseasInvestments.find(({ id }) => id === investmentId);
    if (!investment) return;
    const refund = toFiniteNumber(investment.investmentAmount) * WITHDRAWN_SHARE;
    // Compares the record itself, not its id, so exactly the entry that is refunded goes.
    edit.set({ overseasInvestments: overseasInvestments.filter((entry) => entry !== investment) });
    // The full fraction is credited; rounding happens in the log line alone. A record without an
    // owner pays the capitalists, the same stratum a new venture defaults to.
    changeClassWealth(edit, investment.ownerStratum || 'capitalist', refund);
    edit.log(`💰 已撤回在附庸国的投资，收回 ${Math.round(refund)} 银币（扣除20%违约金）`);
  },
};

export interface ModePayload {
  investmentIds?: readonly string[];
  investmentId?: string;
  updates?: { strategy?: InvestmentStrategy };
}

/**
 * A given list wins even when it is empty: an empty list next to a single id still yields no ids,
 * and the change is refused.
 */
const listIds = ({ investmentIds, investmentId }: ModePayload): readonly string[] =>
  investmentIds ?? (investmentId ? [investmentId] : []);

/**
 * Looks at own keys only, so an inherited name such as `toString` doesn't pass for a strategy.
 */
const isStrategy = (id: unknown): id is InvestmentStrategy =>
  typeof id === 'string' && Object.hasOwn(INVESTMENT_STRATEGIES, id);

/** How ventures are run. Nothing else about them can be changed from here. */
export const changeVentureMode: DiplomaticVerb<ModePayload> = {
  refuse(_game, _target, payload) {
    if (listIds(payload).length === 0) return '切换配置失败：参数不完整';
    return isStrategy(payload.updates?.strategy) ? undefined : '切换配置失败：无有效更新';
  },
  carryOut(edit, _target, payload) {
    const ids = listIds(payload);
    const strategy = payload.updates?.strategy;
    if (!isStrategy(strategy)) return;
    // Takes the strategy alone out of the updates, so other fields in the payload never reach a
    // record. Ids that match nothing change nothing.
    edit.set({
      overseasInvestments: edit.game.overseasInvestments.map((investment) =>
        ids.includes(investment.id) ? { ...investment, strategy } : investment,
      ),
    });
    edit.log(`📦 已更新 ${ids.length} 个海外投资的运营策略`);
  },
};

/** A nation whose trust was broken holds the player's ventures back for a while. */
export function freezeInvestments(edit: GameEdit, nationId: string, frozenReason: string, days: number): void {
  // Counted from the current day: 30 days from day 100 end on day 130. A new freeze overwrites the
  // reason and the end of an earlier one.
  const frozenUntil = edit.day + days;
  edit.set({
    overseasInvestments: edit.game.overseasInvestments.map((investment) =>
      investment.targetNationId === nationId ? { ...investment, frozen: true, frozenReason, frozenUntil } : investment,
    ),
  });
}
