/*
 * Enacts a temporary decree. The id is looked up, the conditions are tested against the store's
 * present state, and only then are the decree, its cooldown and its cost written through one edit.
 * Each failed step returns false before anything has changed.
 */
import { canEnactTemporaryDecree, enactTemporaryDecree, getTemporaryDecrees } from '../government/reform-decrees';
import { editGame } from '../runtime/game-edit';
import type { GameStore } from '../state/game-store';

export function createTemporaryDecreeActions(store: GameStore) {
  /** Returns whether the decree holds now. */
  function enactDecree(decreeId: string): boolean {
    const decrees = getTemporaryDecrees();
    // Asks for own keys only, so an inherited name such as constructor counts as an unknown
    // decree.
    const decree = Object.hasOwn(decrees, decreeId) ? decrees[decreeId] : undefined;
    const { activeDecrees, decreeCooldowns, daysElapsed, resources } = store.getState();
    if (!decree) return false;
    // The treasury and the day have moved on since the player saw the button.
    const question = [decreeId, activeDecrees, decreeCooldowns, daysElapsed] as const;
    if (!canEnactTemporaryDecree(...question, resources.silver ?? 0).available) return false;
    const result = enactTemporaryDecree(...question);
    if (!result.success) return false;
    const edit = editGame(store);
    edit.set({ activeDecrees: result.newActiveDecrees, decreeCooldowns: result.newCooldowns });
    // A free decree makes no entry for silver.
    if (result.cost > 0) edit.changeStock('silver', -result.cost, 'decree_enact_cost', { decreeId });
    edit.log(`颁布法令：${decree.name}`);
    return true;
  }

  return { enactDecree };
}
