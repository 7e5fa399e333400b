import { getIdeologyName } from '../ideology/catalogue';
import { collectIdeology } from '../ideology/collection';
import { getEmergenceCost } from '../ideology/score';
import * as analytics from '../platform/analytics';
import type { GameStore } from '../state/game-store';
import { createIdeologySlotActions } from './ideology-slots';

/** An offer that was turned down makes the next one rarer, up to so many times. */
export const MAX_RARITY_BONUS = 3;

/** The player's answers to ideologies that emerge. */
export function createIdeologyOfferActions(store: GameStore) {
  const { equipIdeology } = createIdeologySlotActions(store);

  /** Waits for something rarer. The score is spent all the same. */
  function skipIdeologyOffer(): void {
    const game = store.getState();
    if (!game.pendingIdeologyEmergence) return;
    const cost = getEmergenceCost(game.ideologyCollection.length);
    analytics.trackIdeologyEmergenceSkip(cost);
    store.set({
      pendingIdeologyEmergence: null,
      ideologyScoreSpent: game.ideologyScoreSpent + cost,
      ideologyEmergenceRarityBonus: Math.min(game.ideologyEmergenceRarityBonus + 1, MAX_RARITY_BONUS),
      lastEmergenceWasSkipped: true,
    });
  }

  /**
   * Takes one of the offered ideologies; where there is no room, another one leaves for it. A new one takes a free slot
   * at once: nobody chooses an ideology to leave it on the shelf.
   */
  function acceptIdeologyOffer(ideologyId: string, discardId?: string | null): void {
    const game = store.getState();
    if (!game.pendingIdeologyEmergence?.candidates.some(({ id }) => id === ideologyId)) return;
    const cost = getEmergenceCost(game.ideologyCollection.length);
    analytics.trackIdeologyEmergenceSelect(ideologyId, cost);
    const kept = game.ideologyCollection.filter(({ id }) => id !== discardId);
    store.set({
      pendingIdeologyEmergence: null,
      ideologyCollection: collectIdeology(ideologyId, kept).updatedCollection,
      ideologyScoreSpent: game.ideologyScoreSpent + cost,
      ideologyEmergenceRarityBonus: 0,
      lastEmergenceWasSkipped: false,
    });
    const name = getIdeologyName(ideologyId);
    if (game.ideologyCollection.some(({ id }) => id === ideologyId)) {
      store.addLog(`🔮 升级理念「${name}」`);
      return;
    }
    const obstacle = equipIdeology(ideologyId);
    store.addLog(`🔮 获得理念「${name}」，${obstacle ? `可在“知识 → 理念”中换上（${obstacle}）` : '已装备'}`);
  }

  return { skipIdeologyOffer, acceptIdeologyOffer };
}
