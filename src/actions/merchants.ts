import type { ResourceId } from '../content/records';
import * as analytics from '../platform/analytics';
import { clampFinite } from '../platform/numbers';
import type { MerchantState, RouteMode } from '../simulation/contract';
import { getMerchantLimit } from '../simulation/trade/merchant-partners';
import { getNationRouteMode } from '../simulation/trade/route-modes';
import type { GameStore } from '../state/game-store';

type Preferences = MerchantState['merchantTradePreferences'];
type TradeSide = 'import' | 'export';

/** How much more merchants like what the player wants them to trade. */
export const PREFERENCE = 1.6;

export const isPreferred = (multiplier = 1): boolean => multiplier > 1.05;

/** The most that can be sent where the market is open. */
const MANY = 999_999;

/** Where the merchants go, what they prefer to trade, and how they deal there. */
export function createMerchantActions(store: GameStore) {
  const changePreferences = (change: (preferences: Preferences) => Partial<Preferences>): void =>
    store.setMerchantState((state) => {
      const preferences = state.merchantTradePreferences;
      return { ...state, merchantTradePreferences: { ...preferences, ...change(preferences) } };
    });

  /** As many as the nation lets in; there may be more of them than merchants. What is no number sends nobody. */
  function assignMerchants(nationId: string, wanted: number): void {
    const { nations, popStructure, daysElapsed, merchantState } = store.getState();
    const nation = nations.find(({ id }) => id === nationId);
    if (!nation) return;
    const limit = getMerchantLimit(nation, popStructure.merchant ?? 0, daysElapsed);
    const count = Math.floor(clampFinite(wanted, 0, Math.min(limit, MANY), 0));
    const { [nationId]: before = 0, ...others } = merchantState.merchantAssignments;
    store.setMerchantState((state) => ({
      ...state,
      merchantAssignments: count > 0 ? { ...others, [nationId]: count } : others,
    }));
    if (count !== before) analytics.trackMerchantAssignment(nationId, count);
  }

  function togglePreferredGood(side: TradeSide, id: ResourceId): void {
    changePreferences((preferences) => {
      const { [id]: multiplier, ...others } = preferences[side];
      return { [side]: isPreferred(multiplier) ? others : { ...others, [id]: PREFERENCE } };
    });
    analytics.trackTradePreference(side, id);
  }

  /** Switches one of the ways to press a nation; the other one stays as it is. */
  function toggleRouteMode(nationId: string, mode: keyof RouteMode): void {
    const modes = getNationRouteMode(store.getState().merchantState.merchantTradePreferences, nationId);
    const isOn = !modes[mode];
    changePreferences(({ coercionByNation }) => ({
      coercionByNation: { ...coercionByNation, [nationId]: { ...modes, [mode]: isOn } },
    }));
    analytics.trackTradeRouteMode(nationId, `${mode}_${isOn ? 'on' : 'off'}`);
  }

  return {
    assignMerchants,
    togglePreferredGood,
    clearPreferredGoods: (side: TradeSide): void => changePreferences(() => ({ [side]: {} })),
    toggleRouteMode,
  };
}
