import { maybeCreateCoalitionDemand } from '../../government/rebellion/coalition-demand';
import { triggerRandomEvent } from '../../runtime/event-options';
import { triggerDiplomaticEvent } from '../../runtime/event-queue';
import type { GameStore } from '../../state/game-store';

const DRAW_PERIOD_DAYS = 30;
const DEMAND_COOLDOWN_DAYS = 60;
const RANDOM_EVENT_CHANCE = 0.1;

/**
 * Once a month something may happen: a stratum that is strong enough demands its say, or chance plays.
 * Time that stands still, or an event that is still open, only puts the draw off.
 */
export function startEventDraws(store: GameStore): () => void {
  let drawDay = store.getState().daysElapsed;
  return store.subscribe((game, before) => {
    const { daysElapsed, isPaused, currentEvent } = game;
    if (daysElapsed === before.daysElapsed && isPaused === before.isPaused && currentEvent === before.currentEvent)
      return;
    // An earlier save was loaded: its month begins now.
    drawDay = Math.min(drawDay, daysElapsed);
    if (isPaused || currentEvent || daysElapsed - drawDay < DRAW_PERIOD_DAYS) return;
    drawDay = daysElapsed;
    const demand = maybeCreateCoalitionDemand(game, DEMAND_COOLDOWN_DAYS);
    if (demand) triggerDiplomaticEvent(store, demand);
    else if (Math.random() < RANDOM_EVENT_CHANCE) triggerRandomEvent(store);
  });
}
