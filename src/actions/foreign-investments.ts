/*
 * Lets the player deal with foreign ownership in his country: press a nation to buy in, accept an
 * offer, set the profit tax policy for everybody or for one nation, and nationalize a holding.
 * Each verb pairs refuse, which answers with a reason or undefined, with carryOut, which writes
 * through the edit it is given. Nothing is handed from one to the other, so demands and
 * nationalizations work out the same choice in both steps through a shared helper. The foreign
 * holdings and the policy fields of the game are the state they share.
 */
import { sanitizeAmount } from '../platform/numbers';
import { acceptForeignInvestment, findOfferObstacle, type InvestmentOffer } from '../runtime/foreign-offers';
import { changeNation, changeRelation } from '../runtime/payload';
import type { GameState } from '../state/game-state';
import { nationalizeInvestment } from '../world/investment/foreign';
import { createForeignInvestment, mergeForeignInvestments } from '../world/investment/holdings';
import { selectBestInvestmentBuilding } from '../world/investment/inbound';
import { FOREIGN_INVESTMENT_POLICIES } from '../world/investment/settings';
import type { ForeignInvestmentPolicy, Nation } from '../world/records';
import { type DiplomaticVerb, towardNation } from './diplomatic-verb';

// What other nations own in the player's country.

const chooseBuilding = ({ buildings, epoch, market, foreignInvestments }: GameState, { wealth }: Nation) =>
  selectBestInvestmentBuilding({
    targetBuildings: buildings,
    targetJobFill: {},
    epoch,
    market,
    investorWealth: sanitizeAmount(wealth),
    foreignInvestments,
  });

/** Makes a nation buy a share in buildings that stand already. */
export const demandInvestment = towardNation({
  refuse: (game, nation) =>
    chooseBuilding(game, nation)
      ? undefined
      : `无法强迫 ${nation.name} 投资：没有符合条件的建筑（需要有雇佣关系、外资未满）`,
  carryOut(edit, nation) {
    // Chosen again from the edited game, since refuse passes no result on. The same helper in both
    // places keeps the refusal and the deed in agreement.
    const choice = chooseBuilding(edit.game, nation);
    const investment = choice && createForeignInvestment({ buildingId: choice.building.id, ownerNationId: nation.id });
    if (!investment) return;
    const { building, cost } = choice;
    edit.set({
      foreignInvestments: mergeForeignInvestments(edit.game.foreignInvestments, {
        ...investment,
        operatingMode: 'local',
        investmentAmount: cost,
        createdDay: edit.day,
      }),
    });
    // Wealth stops at zero: a nation with 300 that buys for 450 ends with 0, not -150.
    changeNation(edit, nation.id, ({ wealth }) => ({ wealth: Math.max(0, sanitizeAmount(wealth) - cost) }));
    edit.log(`成功迫使 ${nation.name} 投资 ${building.name}`);
  },
});

export const acceptInvestment = towardNation<InvestmentOffer>({
  refuse: findOfferObstacle,
  carryOut: acceptForeignInvestment,
});

/**
 * The own-property test keeps inherited names such as "toString" from being taken for a policy. A
 * policy without settings is shown by its id.
 */
const labelPolicy = (policy: string): string =>
  Object.hasOwn(FOREIGN_INVESTMENT_POLICIES, policy)
    ? FOREIGN_INVESTMENT_POLICIES[policy as ForeignInvestmentPolicy].label
    : policy;

export const setInvestmentPolicy: DiplomaticVerb<{ policy?: ForeignInvestmentPolicy }> = {
  refuse: (_game, _target, { policy }) =>
    policy ? undefined : 'Foreign investment policy update failed: missing policy.',
  carryOut(edit, _target, { policy }) {
    if (!policy) return;
    // Sets the policy for everybody; the overrides of single nations stay as they are.
    edit.set({ foreignInvestmentPolicy: policy });
    edit.log(`📋 外资利润税政策已调整为：${labelPolicy(policy)}`);
  },
};

export interface OverridePayload {
  nationId?: string;
  /** null and "follow_global": as for everybody else. */
  policy?: ForeignInvestmentPolicy | 'follow_global' | null;
}

export const setNationInvestmentPolicy: DiplomaticVerb<OverridePayload> = {
  refuse: (_game, _target, { nationId }) => (nationId ? undefined : '逐国税率设置失败：缺少国家ID'),
  carryOut(edit, _target, { nationId = '', policy }) {
    const { foreignInvestmentPolicyOverrides, nations } = edit.game;
    // Copies the overrides without this nation's entry, so the record in the state is not mutated.
    // Both branches build on the copy: going back to the global policy stores it as it is, a
    // policy of its own adds the entry anew.
    const { [nationId]: _, ...others } = foreignInvestmentPolicyOverrides;
    const name = nations.find(({ id }) => id === nationId)?.name ?? nationId;
    // A missing policy, null and "follow_global" all remove the entry, so "follow_global" itself
    // is not stored as an override.
    if (!policy || policy === 'follow_global') {
      edit.set({ foreignInvestmentPolicyOverrides: others });
      edit.log(`📋 ${name} 的外资税率已恢复为跟随全局`);
    } else {
      edit.set({ foreignInvestmentPolicyOverrides: { ...others, [nationId]: policy } });
      edit.log(`📋 ${name} 的外资税率已单独设为：${labelPolicy(policy)}`);
    }
  },
};

export interface NationalizationPayload {
  investmentId?: string;
}

/**
 * Gives undefined when the record is not found. The owner may be undefined although the holding
 * exists, and callers must allow for that.
 */
function planNationalization({ foreignInvestments, nations }: GameState, { investmentId }: NationalizationPayload) {
  const investment = foreignInvestments.find(({ id }) => id === investmentId);
  const owner = nations.find(({ id }) => id === investment?.ownerNationId);
  return investment && { investment, owner, result: nationalizeInvestment(investment, owner) };
}

/** The state takes what foreigners own. The record stays, as a reminder. */
export const nationalize: DiplomaticVerb<NationalizationPayload> = {
  refuse(game, _target, payload) {
    if (!payload.investmentId) return '国有化失败：参数不完整';
    const plan = planNationalization(game, payload);
    if (!plan) return '找不到该外资记录';
    return plan.result.success ? undefined : `⚠️ ${plan.result.message}`;
  },
  carryOut(edit, _target, payload) {
    const plan = planNationalization(edit.game, payload);
    if (!plan?.result.success) return;
    const { investment, owner, result } = plan;
    // A holding whose owner is no longer among the nations can still be taken; there is just no
    // relation to harm.
    if (owner) changeRelation(edit, owner.id, result.relationPenalty, 50);
    edit.log(`🏛️ ${result.message}`);
    // The entry is matched by object identity, not by id. A step put in above that rebuilds the
    // holdings would make the match fail and leave the status unchanged.
    edit.set({
      foreignInvestments: edit.game.foreignInvestments.map((entry) =>
        entry === investment ? { ...entry, status: 'nationalized' } : entry,
      ),
    });
  },
};
