import { getIdeologyName } from '../ideology/catalogue';
import { collectIdeology } from '../ideology/collection';
import { getEmergenceCost } from '../ideology/score';
import * as analytics from '../platform/analytics';
import type { GameStore } from '../state/game-store';

/** An offer that was turned down makes the next one rarer, up to so many times. */
export const MAX_RARITY_BONUS = 3;

/** The player's answers to ideologies that emerge. */
export function createIdeologyOfferActions(store: GameStore) {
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

  /** Takes one of the offered ideologies; where there is no room, another one leaves for it. */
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
    const isKnown = game.ideologyCollection.some(({ id }) => id === ideologyId);
    const hint = game.equippedIdeologies.includes(ideologyId) ? '' : '，在“知识 → 理念”中装备后生效';
    store.addLog(`🔮 ${isKnown ? '升级' : '获得'}理念「${name}」${hint}`);
  }

  return { skipIdeologyOffer, acceptIdeologyOffer };
}
