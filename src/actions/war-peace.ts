import { getWarScore } from '../runtime/ending-wars';
import { editGame, type GameEdit } from '../runtime/game-edit';
import { handlePlayerPeaceProposal, settlePeace } from '../runtime/peace-talks';
import { createPlayerPeaceProposalEvent, type ProposalChoice } from '../world/dialogs/war-peace';
import type { PeaceTermId } from '../world/diplomacy/peace-terms';
import type { Nation } from '../world/records';
import { getSilver, towardNation } from './diplomatic-verb';

export interface AgreedPeace {
  type?: PeaceTermId | 'cancel';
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
      if (nation.isRebelNation) settlePeace(editGame(store), nation.id, type, value);
      else handlePlayerPeaceProposal(store, nation.id, type, value);
    });
  },
});

/** The same dialog, but what the player chooses is agreed. */
export const proposePeace = towardNation({
  carryOut(edit, nation) {
    const { store } = edit;
    showTerms(edit, nation, (type, value) => settlePeace(editGame(store), nation.id, type, value));
  },
});

export const finalizePeace = towardNation<AgreedPeace>({
  carryOut(edit, { id }, { type, value }) {
    if (type) settlePeace(edit, id, type, value);
  },
});
