/*
 * Lets a general ask for a battle and carries out the player's answer. createBattleRequest makes
 * the event, and its callback passes the choice to handleBattleProposalChoice, which sets the
 * general's cooldown, changes the morale of his corps or opens the battle through openBattle.
 */
import type { GameEvent } from '../events/records';
import type { GameStore } from '../state/game-store';
import { getCorpsMorale } from '../war/corps';
import { isEngagementActive } from '../war/engagements';
import type { BattleProposal, Corps, EngagementTypeId, General } from '../war/records';
import { createBattleProposalEvent } from '../world/dialogs/submission';
import { openBattle } from './battle-orders';
import { editGame, type GameEdit } from './game-edit';

// The player answers days after his general has asked: what counts is who stands on the front then.

const DELAY_DAYS = 48;
/**
 * A rejected general waits fewer days than one put off, but his corps loses morale.
 */
const REJECTION_DAYS = 30;

const KINDS: Readonly<Record<EngagementTypeId, string>> = {
  siege: '攻坚围城',
  assault: '主力决战',
  probe: '试探接敌',
};

export function createBattleRequest(
  store: GameStore,
  general: General,
  corps: Corps,
  proposal: BattleProposal,
): GameEvent {
  // The edit is opened when the answer comes, not with the request. General and corps are handed
  // on by id, so that their present records are looked up.
  const callback = (choice: string): void =>
    handleBattleProposalChoice(editGame(store), { ...proposal, generalId: general.id, corpsId: corps.id }, choice);
  return createBattleProposalEvent({ general, corps, proposal, callback });
}

export function handleBattleProposalChoice(
  edit: GameEdit,
  { generalId, corpsId, frontId = '', engagementType }: BattleProposal,
  choice: string,
): void {
  const general = edit.game.generals.find(({ id }) => id === generalId);
  const corps = edit.game.militaryCorps.find(({ id }) => id === corpsId);
  // If either is gone by the time of the answer, the choice has no effect.
  if (!general || !corps) return;
  const answer = (proposalCooldownDays: number, moraleChange = 0): void => {
    // Stays within 0 and 100: 98 with 5 more becomes 100, and 5 with 8 less becomes 0.
    const morale = Math.min(100, Math.max(0, getCorpsMorale(corps) + moraleChange));
    // Read again at this point, because openBattle has just marked corps as fighting. An older
    // list would take that back.
    const { generals, militaryCorps } = edit.game;
    edit.set({ generals: generals.map((one) => (one.id === generalId ? { ...one, proposalCooldownDays } : one)) });
    if (moraleChange === 0) return;
    edit.set({ militaryCorps: militaryCorps.map((one) => (one.id === corpsId ? { ...one, morale } : one)) });
  };
  if (choice === 'delay') answer(DELAY_DAYS);
  if (choice === 'reject') {
    answer(REJECTION_DAYS, -8);
    edit.log(`${general.name}将军的请战被否决`);
  }
  if (choice !== 'approve') return;
  if (edit.game.activeBattles.some((battle) => battle.frontId === frontId && isEngagementActive(battle))) {
    edit.log(`⚠️ 该战线上已有会战正在进行，${general.name}将军的请战未能执行。`);
    return;
  }
  // Where no battle comes about, cooldown and morale stay as they are.
  if (!openBattle(edit, { frontId, engagementType, day: edit.day, general })) return;
  answer(0, 5);
  edit.log(`⚔️ ${general.name}将军率「${corps.name}」发起${KINDS[engagementType]}`);
}
