import * as analytics from '../platform/analytics';
import { clampFinite, sanitizeAmount, toFiniteNumber } from '../platform/numbers';
import type { GameState } from '../state/game-state';
import type { GameStore } from '../state/game-store';
import { createPeaceRejectedEvent } from '../world/dialogs/war-peace';
import {
  findPeaceTerm,
  getOfferedTerm,
  type NationOffer,
  type PeaceTerm,
  type PeaceTermId,
} from '../world/diplomacy/peace-terms';
import { applyReputationEvent } from '../world/diplomacy/reputation';
import type { Nation } from '../world/records';
import { endWarWithNation, getWarScore } from './ending-wars';
import { editGame, type GameEdit } from './game-edit';
import { changeNation, changeRelation, findNation } from './payload';
import { handOver } from './peace-settlement';
import { handleRebellionWarEnd } from './rebellion-answers';

// Who may name the terms of a peace, and who has to agree.

const REFUSAL_PENALTY = 5;
/** Points of relation that a peace brings which was offered freely, or agreed on without a refusal. */
const RECONCILIATION = 10;

function makePeace(edit: GameEdit, nation: Nation, term: PeaceTerm, way: 'proposal' | 'offer', value: unknown): void {
  const { changes, line } = handOver(edit, nation, term, way, Math.floor(sanitizeAmount(value)), value);
  endWarWithNation(edit, nation.id, changes, { isVictory: term.kind === 'demand' });
  edit.log(line);
}

/** The player accepts what a nation offers for peace. */
export function handleEnemyPeaceAccept(store: GameStore, nationId: string, offer: NationOffer, amount = 0): void {
  const edit = editGame(store);
  const nation = findNation(edit, nationId);
  // Another dialog may have ended the war meanwhile.
  if (!nation?.isAtWar) return;
  analytics.trackPeaceAccept(nationId);
  const term = getOfferedTerm(offer);
  const isAnnexation = term.settlement === 'annex';
  const deed = isAnnexation ? 'annexVassal' : 'peacefulResolution';
  const reputation = toFiniteNumber(edit.game.diplomaticReputation, 50);
  edit.set({ diplomaticReputation: applyReputationEvent(reputation, deed, !isAnnexation).newReputation });
  makePeace(edit, nation, term, 'offer', amount);
  if (term.kind !== 'plain') return;
  changeNation(edit, nationId, () => ({ isMercyPeaceOffering: false }));
  changeRelation(edit, nationId, RECONCILIATION, 50);
}

export function handleEnemyPeaceReject(store: GameStore, nationId: string): void {
  const edit = editGame(store);
  const nation = findNation(edit, nationId);
  if (!nation) return;
  analytics.trackPeaceReject(nationId);
  changeRelation(edit, nationId, -REFUSAL_PENALTY);
  edit.log(`拒绝了 ${nation.name} 的求和请求。`);
}

const CHANCES = [
  [300, 0.85],
  [150, 0.7],
  [50, 0.6],
  [0, 0.5],
  [-50, 0.4],
  [-150, 0.3],
] as const;

export function getPeaceAcceptance(termId: PeaceTermId, warScore: number, aggression = 0.3): number {
  const term = findPeaceTerm(termId);
  let chance = CHANCES.find(([from]) => warScore >= from)?.[1] ?? 0.2;
  // The chance of a vassal demand is that of the war alone.
  if (term?.kind === 'demand' && term.settlement !== 'makeVassal') chance *= warScore >= 50 ? 1.1 : 0.6;
  else if (term?.kind === 'payment') chance *= warScore < 0 ? 1.2 : 0.8;
  else if (term?.kind === 'plain') chance *= warScore > 0 ? 0.7 : 0.5;
  return clampFinite(chance * (1 - aggression * 0.2), 0.05, 0.95);
}

/** What the player would have to give and hasn't. */
function findShortage({ resources, population }: GameState, term: PeaceTerm | undefined, amount: number) {
  if (term?.kind !== 'payment') return undefined;
  if (term.settlement === 'cedePeople') {
    return population < amount + 10 ? { what: '人口', purpose: '割让', stock: population } : undefined;
  }
  const stock = resources.silver ?? 0;
  return stock < amount ? { what: '银币', purpose: '支付赔款', stock } : undefined;
}

/** Why the player can't offer it. */
function findObstacle({ game }: GameEdit, term: PeaceTerm | undefined, value: unknown): string | undefined {
  const amount = Math.floor(sanitizeAmount(value));
  const shortage = findShortage(game, term, amount);
  return shortage && `${shortage.what}不足，无法${shortage.purpose}（需要 ${amount}）。`;
}

/** The player proposes terms; the nation weighs them by the state of the war. */
export function handlePlayerPeaceProposal(
  store: GameStore,
  nationId: string,
  termId: PeaceTermId | 'cancel',
  value: number | string = 0,
): void {
  const edit = editGame(store);
  const nation = findNation(edit, nationId);
  if (!nation) return;
  analytics.trackPeacePropose(nationId);
  if (termId === 'cancel') {
    edit.log(`取消了与 ${nation.name} 的和谈提议。`);
    return;
  }
  const obstacle = findObstacle(edit, findPeaceTerm(termId), value);
  if (obstacle) {
    edit.log(obstacle);
    return;
  }
  const warScore = getWarScore(nation, edit.game.activeFronts);
  const chance = getPeaceAcceptance(termId, warScore, toFiniteNumber(nation.aggression, 0.3));
  if (Math.random() >= chance) {
    changeRelation(edit, nationId, -REFUSAL_PENALTY);
    edit.log(`❌ ${nation.name} 拒绝了你的和谈提议。`);
    edit.ask(createPeaceRejectedEvent(nation, termId, chance, { relationPenalty: REFUSAL_PENALTY, warScore }));
    return;
  }
  concludePeace(edit, nation, termId, value);
}

/** Ends the war on terms to which both agree. The greatest ones need a war that is nearly won. */
function concludePeace(edit: GameEdit, nation: Nation, termId: PeaceTermId, value: unknown): boolean {
  const term = findPeaceTerm(termId);
  if (!term) return false;
  const warScore = getWarScore(nation, edit.game.activeFronts);
  const isTooMuch = term.leastWarScore !== undefined && warScore < term.leastWarScore;
  const obstacle = isTooMuch ? `战争分数不足，无法提出${term.name}。` : findObstacle(edit, term, value);
  if (obstacle) edit.log(obstacle);
  else makePeace(edit, nation, term, 'proposal', value);
  return !obstacle;
}

/** The terms of the player's choice, without a nation that weighs them. Rebels take any. */
export function settlePeace(
  edit: GameEdit,
  nationId: string,
  termId: PeaceTermId | 'cancel',
  value: number | string = 0,
): void {
  const nation = findNation(edit, nationId);
  if (!nation) return;
  if (termId === 'cancel') edit.log(`取消了与 ${nation.name} 的和谈提议。`);
  else if (nation.isRebelNation) settleWithRebels(edit, nation, termId, Math.floor(toFiniteNumber(Number(value))));
  else if (concludePeace(edit, nation, termId, value)) {
    changeRelation(edit, nationId, RECONCILIATION);
    edit.log(`与 ${nation.name} 达成和平协议。`);
  }
}

/** Whoever pays, cedes people or asks for a plain peace has lost to the rebels. They take silver, but no people. */
function settleWithRebels(edit: GameEdit, nation: Nation, termId: PeaceTermId, amount: number): void {
  const term = findPeaceTerm(termId);
  if (term?.kind === 'payment' && term.settlement !== 'cedePeople' && amount > 0) {
    edit.log(handOver(edit, nation, term, 'rebels', amount).line);
  }
  handleRebellionWarEnd(edit.store, nation.id, term?.kind !== 'payment' && term?.kind !== 'plain');
}

/** The player's answer to a nation that is winning and names its price. */
export function answerSurrenderDemand(
  store: GameStore,
  nationId: string,
  choice: PeaceTermId | 'reject',
  amount: number,
): void {
  const edit = editGame(store);
  const nation = findNation(edit, nationId);
  // Nobody pays for a peace that has been made meanwhile.
  if (!nation?.isAtWar) return;
  const term = findPeaceTerm(choice);
  if (!term) {
    edit.log(`[拒绝投降] 你拒绝了 ${nation.name} 的投降要求，战争继续。`);
    return;
  }
  // Instalments are owed from tomorrow on, whatever there is today.
  const shortage = term.settlement === 'payInstallments' ? undefined : findShortage(edit.game, term, amount);
  if (shortage) {
    const { what, stock } = shortage;
    edit.log(`[投降失败] ${what}不足（需要 ${amount}，当前 ${Math.floor(stock)}），无法接受投降条件。`);
    return;
  }
  const { changes, line } = handOver(edit, nation, term, 'surrender', amount);
  edit.log(line);
  endWarWithNation(edit, nation.id, changes, { cleanupReason: 'surrender' });
}
