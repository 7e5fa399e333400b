import type { PerBuilding } from '../content/records';
import type { ExpansionSetting, PriceControls, QuotaTargets } from '../government/records';
import * as analytics from '../platform/analytics';
import type { GameStore } from '../state/game-store';

/** What the player sets once and the country keeps to, day after day. */
export function createStandingOrders(store: GameStore) {
  return {
    // Each of these three rests while a faction other than its own dominates the cabinet.
    setQuotas: (quotas: QuotaTargets): void => store.setQuotaTargets(quotas),
    setPriceControls: (controls: PriceControls): void => store.setPriceControls(controls),
    setOwnersExpansion: (settings: PerBuilding<ExpansionSetting>): void => store.setExpansionSettings(settings),

    /** Of the usual pay. */
    setSoldiersPay(ratio: number): void {
      analytics.trackWageRatio(ratio);
      store.setMilitaryWageRatio(ratio);
    },
    setAutoRecruiting(isOn: boolean): void {
      analytics.trackAutoReplenishToggle(isOn);
      store.setAutoRecruitEnabled(isOn);
    },
  };
}
