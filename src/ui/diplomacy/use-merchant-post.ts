import { useGameActions } from '../../actions/use-game-actions';
import { getMerchantLimit } from '../../simulation/trade/merchant-partners';
import { useGameValue } from '../../state/use-game-state';
import type { Nation } from '../../world/records';
import { getMerchantPlaces } from './merchant-places';

/** How long a press on the buttons of a post must last to send all or none. */
export const HOLD_MS = 500;

/** The merchants in a nation, how many more may go there, and the way to send them. */
export function useMerchantPost(nation: Nation) {
  const { assignMerchants } = useGameActions();
  const places = useGameValue(({ merchantState, popStructure, daysElapsed }) => {
    const merchants = popStructure.merchant ?? 0;
    const limit = getMerchantLimit(nation, merchants, daysElapsed);
    return { limit, ...getMerchantPlaces(nation.id, merchantState.merchantAssignments, merchants, limit) };
  });
  return { ...places, assign: (count: number) => assignMerchants(nation.id, count) };
}
