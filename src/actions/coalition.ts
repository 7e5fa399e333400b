import type { StratumId } from '../content/records';
import { editGame } from '../runtime/game-edit';
import type { GameStore } from '../state/game-store';

const LEAST_CHANGE_COST = 5000;
const TREASURY_SHARE = 0.2;

/** The silver that a new ruling coalition costs. */
export function getCoalitionChangeCost(silver: number): number {
  return Math.max(LEAST_CHANGE_COST, Math.floor(silver * TREASURY_SHARE));
}

export function createCoalitionActions(store: GameStore) {
  /**
   * Time goes on while the player chooses, and the price moves with the treasury: he pays the one that he has seen.
   * Returns whether the treasury could.
   */
  function changeRulingCoalition(members: readonly StratumId[], price: number): boolean {
    if (!((store.getState().resources.silver ?? 0) >= price)) return false;
    editGame(store).changeStock('silver', -price, 'politics_spend_silver', { amount: price });
    store.setRulingCoalition([...members]);
    return true;
  }

  return { changeRulingCoalition };
}
