import { equipIdeology as equip, getIdeologySlotCount, unequipIdeology as unequip } from '../ideology/collection';
import * as analytics from '../platform/analytics';
import type { GameStore } from '../state/game-store';

/** Which of the collected ideologies shape the country. Both say why not when they refuse. */
export function createIdeologySlotActions(store: GameStore) {
  function equipIdeology(id: string): string | null {
    const game = store.getState();
    const ideologySlotCount = getIdeologySlotCount(game.epoch);
    const { updatedState, message } = equip(id, { ...game, ideologySlotCount });
    if (!updatedState) return message;
    // Saves carry the most slots that the country has ever had.
    store.set({ ...updatedState, ideologySlotCount: Math.max(game.ideologySlotCount, ideologySlotCount) });
    analytics.trackIdeologyEquip(id);
    return null;
  }

  function unequipIdeology(id: string): string | null {
    const { updatedState, message } = unequip(id, store.getState());
    if (!updatedState) return message;
    store.set(updatedState);
    analytics.trackIdeologyUnequip(id);
    return null;
  }

  return { equipIdeology, unequipIdeology };
}
