import type { PerBuilding } from '../content/records';
import type { ExpansionSetting, PriceControls, QuotaTargets } from '../government/records';
import * as analytics from '../platform/analytics';
import type { GameStore } from '../state/game-store';

const MAX_PAY_RATIO = 100;

/** What the player sets once and the country keeps to, day after day. */
export function createStandingOrders(store: GameStore) {
  return {
    // Each of these three rests while a faction other than its own dominates the cabinet.
    setQuotas: (quotas: QuotaTargets): void => store.setQuotaTargets(quotas),
    setPriceControls: (controls: PriceControls): void => store.setPriceControls(controls),
    setOwnersExpansion: (settings: PerBuilding<ExpansionSetting>): void => store.setExpansionSettings(settings),

    /** Of the usual pay. */
    setSoldiersPay(ratio: number): void {
      // A field takes any number, and some make an endless bill.
      const paid = Math.min(ratio, MAX_PAY_RATIO);
      analytics.trackWageRatio(paid);
      store.setMilitaryWageRatio(paid);
    },
    setAutoRecruiting(isOn: boolean): void {
      analytics.trackAutoReplenishToggle(isOn);
      store.setAutoRecruitEnabled(isOn);
    },
  };
}
