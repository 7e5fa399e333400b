/*
 * Turns a press by the player into one more unit of each chosen good and a "+1" at the place of
 * the press. Both actions share one inner function and differ in goods and reason; manualGather is
 * also counted in the analytics.
 */
import type { PointerEvent } from 'react';
import type { PerResource } from '../content/records';
import * as analytics from '../platform/analytics';
import { now } from '../platform/clock';
import type { GameStore } from '../state/game-store';

/** Where the player pressed: what he has gathered rises from there. */
type Press = Pick<PointerEvent, 'clientX' | 'clientY'>;

/** The player lends a hand himself. */
export function createGatheringActions(store: GameStore) {
  function gather({ clientX: x, clientY: y }: Press, goods: readonly (keyof PerResource)[], reason: string): void {
    store.setClicks((clicks) => [...clicks, { id: now(), x, y, text: '+1', color: 'text-white' }]);
    // A good without a stock starts from 0, so its first press gives 1.
    store.setResources(
      (stocks) => ({ ...stocks, ...Object.fromEntries(goods.map((id) => [id, (stocks[id] ?? 0) + 1])) }),
      { reason, meta: { source: 'action' } },
    );
  }

  return {
    manualGather(press: Press): void {
      analytics.trackManualGather(1);
      gather(press, ['food', 'wood'], 'manual_gather');
    },
    gatherSilver: (press: Press): void => gather(press, ['silver'], 'manual_gather_silver'),
  };
}
