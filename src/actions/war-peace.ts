import { toFiniteNumber } from '../platform/numbers';
import {
  concludePeace,
  createInstallmentPayment,
  getWarScore,
  handlePlayerPeaceProposal,
  RECONCILIATION,
} from '../runtime/ending-wars';
import { editGame, type GameEdit } from '../runtime/game-edit';
import { changeRelation, findNation } from '../runtime/payload';
import { handleRebellionWarEnd } from '../runtime/rebellion-answers';
import { createPlayerPeaceProposalEvent, type ProposalChoice } from '../world/dialogs/war-peace';
import type { Nation } from '../world/records';
import { getSilver, towardNation } from './diplomatic-verb';

export interface PeaceTerms {
  /** A term of the peace dialog, such as "pay_high". */
  type?: string;
  /** Silver, people or days; the vassal type for "demand_vassal". */
  value?: number | string;
}

/** Opens the dialog with the terms that the war allows. */
function showTerms(edit: GameEdit, nation: Nation, onChoose: ProposalChoice): void {
  const { activeFronts, population, epoch } = edit.game;
  const silver = getSilver(edit.game);
  const { warDuration = 0, enemyLosses = 0 } = nation;
  const context = { population, silver, epoch };
  const warScore = getWarScore(nation, activeFronts);
  edit.ask(createPlayerPeaceProposalEvent(nation, warScore, warDuration, enemyLosses, context, onChoose));
}

/** Rebels take any terms; other nations weigh them. */
export const peace = towardNation({
  refuse: (_game, { isAtWar }) => (isAtWar ? undefined : '当前并未与该国交战。'),
  carryOut(edit, nation) {
    const { store } = edit;
    showTerms(edit, nation, (type, value) => {
      if (nation.isRebelNation) settle(editGame(store), nation.id, { type, value });
      else handlePlayerPeaceProposal(store, nation.id, type, value);
    });
  },
});

/** The same dialog, but what the player chooses is agreed. */
export const proposePeace = towardNation({
  carryOut(edit, nation) {
    const { store } = edit;
    showTerms(edit, nation, (type, value) => settle(editGame(store), nation.id, { type, value }));
  },
});

export const finalizePeace = towardNation<PeaceTerms>({
  carryOut: (edit, { id }, terms) => settle(edit, id, terms),
});

function settle(edit: GameEdit, nationId: string, { type, value }: PeaceTerms): void {
  const nation = findNation(edit, nationId);
  if (!nation || !type) return;
  if (type === 'cancel') edit.log(`取消了与 ${nation.name} 的和谈提议。`);
  else if (nation.isRebelNation) settleWithRebels(edit, nation, type, Math.floor(toFiniteNumber(Number(value))));
  else if (concludePeace(edit, nation, type, value)) {
    changeRelation(edit, nationId, RECONCILIATION);
    edit.log(`与 ${nation.name} 达成和平协议。`);
  }
}

const PAYMENTS = new Set(['pay_high', 'pay_standard', 'pay_moderate']);
const INSTALLMENTS = new Set(['pay_installment', 'pay_installment_moderate']);

/** Whoever pays, cedes people or asks for a plain peace has lost to the rebels. */
function settleWithRebels(edit: GameEdit, { id }: Nation, type: string, amount: number): void {
  if (PAYMENTS.has(type) && amount > 0) {
    edit.changeStock('silver', -amount, 'war_reparation_pay', { nationId: id });
    edit.log(`支付战争赔款 ${amount} 银币`);
  } else if (INSTALLMENTS.has(type) && amount > 0) {
    edit.set({ playerInstallmentPayment: createInstallmentPayment(amount, id) });
    edit.log(`同意分期支付赔款，每日 ${amount} 银币`);
  }
  const hasLost = PAYMENTS.has(type) || INSTALLMENTS.has(type) || type === 'offer_population' || type === 'peace_only';
  handleRebellionWarEnd(edit.store, id, !hasLost);
}
