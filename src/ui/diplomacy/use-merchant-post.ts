import { trackMerchantAssignment } from '../../platform/analytics';
import { clampFinite } from '../../platform/numbers';
import { getMerchantLimit } from '../../simulation/trade/merchant-partners';
import type { GameState } from '../../state/game-state';
import { useGameStore, useGameValue } from '../../state/use-game-state';
import type { Nation } from '../../world/records';
import { getMerchantPlaces } from './merchant-places';

/** What stands for "no limit" in a count. */
const MANY = 999_999;

/** How long a press on the buttons of a post must last to send all or none. */
export const HOLD_MS = 500;

function readPost({ merchantState, popStructure, daysElapsed }: GameState, nation: Nation) {
  const merchants = popStructure.merchant ?? 0;
  const limit = getMerchantLimit(nation, merchants, daysElapsed);
  return { limit, ...getMerchantPlaces(nation.id, merchantState.merchantAssignments, merchants, limit) };
}

/** The merchants in a nation, read as they are now, not as the view was last drawn: quick presses must all count. */
export function useMerchantPost(nation: Nation) {
  const store = useGameStore();
  const post = useGameValue((game) => readPost(game, nation));
  return {
    ...post,
    /** What is no number sends nobody. */
    assign(wanted: number) {
      const { limit, assigned } = readPost(store.getState(), nation);
      const count = Math.floor(clampFinite(wanted, 0, Math.min(limit, MANY), 0));
      store.setMerchantState((state) => {
        const merchantAssignments = { ...state.merchantAssignments, [nation.id]: count };
        if (count === 0) delete merchantAssignments[nation.id];
        return { ...state, merchantAssignments };
      });
      if (count !== assigned) trackMerchantAssignment(nation.id, count);
    },
  };
}
