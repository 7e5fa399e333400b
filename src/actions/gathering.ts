import type { PointerEvent } from 'react';
import * as analytics from '../platform/analytics';
import { now } from '../platform/clock';
import type { GameStore } from '../state/game-store';

/** The player lends a hand himself. */
export function createGatheringActions(store: GameStore) {
  function manualGather({ clientX: x, clientY: y }: Pick<PointerEvent, 'clientX' | 'clientY'>): void {
    analytics.trackManualGather(1);
    store.setClicks((clicks) => [...clicks, { id: now(), x, y, text: '+1', color: 'text-white' }]);
    store.setResources((stocks) => ({ ...stocks, food: (stocks.food ?? 0) + 1, wood: (stocks.wood ?? 0) + 1 }), {
      reason: 'manual_gather',
    });
  }

  return { manualGather };
}
