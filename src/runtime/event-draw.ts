import type { StratumId } from '../content/records';
import { maybeCreateCoalitionDemand } from '../government/rebellion/coalition-demand';
import type { GameStore } from '../state/game-store';
import { triggerRandomEvent } from './event-options';
import { triggerDiplomaticEvent } from './event-queue';

const DRAW_PERIOD_DAYS = 30;
const DEMAND_COOLDOWN_DAYS = 60;
const RANDOM_EVENT_CHANCE = 0.1;

/**
 * Once a month something may happen: a stratum that is strong enough demands its say, or chance plays.
 * Time that stands still, or an event that is still open, only puts the draw off.
 * `showEvent` is for those who have the events at hand and don't wait for them.
 */
export function startEventDraws(
  store: GameStore,
  showEvent: (store: GameStore) => void = triggerRandomEvent,
): () => void {
  let drawDay = store.getState().daysElapsed;
  let country = store.loadCount;
  let coalitionDemandLastDay = new Map<StratumId, number>();
  return store.subscribe((game, before) => {
    const { daysElapsed, isPaused, currentEvent } = game;
    if (daysElapsed === before.daysElapsed && isPaused === before.isPaused && currentEvent === before.currentEvent)
      return;
    // An earlier save was loaded: its month begins now.
    drawDay = Math.min(drawDay, daysElapsed);
    if (country !== store.loadCount) {
      country = store.loadCount;
      coalitionDemandLastDay = new Map();
    }
    if (isPaused || currentEvent || daysElapsed - drawDay < DRAW_PERIOD_DAYS) return;
    drawDay = daysElapsed;
    const demand = maybeCreateCoalitionDemand(game, DEMAND_COOLDOWN_DAYS, coalitionDemandLastDay);
    if (demand) triggerDiplomaticEvent(store, demand);
    else if (Math.random() < RANDOM_EVENT_CHANCE) showEvent(store);
  });
}
