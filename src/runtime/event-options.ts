/*
 * Finds events for the country as it is and carries out the player's answers. `triggerRandomEvent`
 * loads the pool, `showPickedEvent` picks from a snapshot of the state and hands the event to the
 * queue, and `handleEventOption` applies the chosen option, logs a summary and closes the event.
 * Closing is what brings up the next waiting event, so an answer has to end there.
 */
import { getResourceName } from '../content/resources';
import { getStratumName } from '../content/strata';
import { filterEffectsByUnlocks, filterEventOptions } from '../events/availability';
import type { EventContext, EventEffects, EventOption, GameEvent } from '../events/records';
import * as analytics from '../platform/analytics';
import { loadLater } from '../platform/load-ahead';
import { toFiniteNumber } from '../platform/numbers';
import type { GameState } from '../state/game-state';
import type { GameStore } from '../state/game-store';
import { applyEventEffects } from './event-effects';
import { closeCurrentEvent, triggerDiplomaticEvent } from './event-queue';
import { editGame } from './game-edit';

/**
 * The pickers get just these fields, so a condition on something else needs it added here.
 */
function buildEventContext(game: GameState): EventContext {
  const { population, epoch, stability, resources, buildings, popStructure, totalInfluence, totalWealth } = game;
  const { classApproval, classInfluence, classWealth, classWealthDelta, classIncome, nations } = game;
  return {
    population,
    epoch,
    stability,
    resources,
    buildings,
    popStructure,
    classApproval,
    classInfluence,
    classWealth,
    classWealthDelta,
    classIncome,
    totalInfluence,
    totalWealth,
    nations,
  };
}

const loadEvents = loadLater(() => import('../events/all-events'));

/** Draws something that may happen in the country as it is. */
export async function triggerRandomEvent(store: GameStore): Promise<void> {
  // A page that has lost its server has no texts to show: nothing happens this time.
  const pool = await loadEvents().catch(() => undefined);
  // The state is read after the load, in `showPickedEvent`, so the pick fits the country as it is
  // then and not as it was at the call.
  if (pool) showPickedEvent(store, pool.pickRandomEvent);
}

/** Asks the player about what `pickEvent` finds for the country as it is. */
export function showPickedEvent(store: GameStore, pickEvent: (context: EventContext) => GameEvent | null): void {
  const game = store.getState();
  const event = pickEvent(buildEventContext(game));
  if (!event) return;
  // Options are filtered by the unlocks at this moment, even when the event then has to wait in
  // the queue.
  triggerDiplomaticEvent(store, {
    ...event,
    options: filterEventOptions(event.options ?? [], game.epoch, game.techsUnlocked),
  });
}

/**
 * A minus comes with the number itself, and 0 gets no sign.
 */
const signed = (amount: number, unit = ''): string => `${amount > 0 ? '+' : ''}${amount}${unit}`;

/** "粮食 +100；稳定度 -5" */
function summarizeEffects(effects: EventEffects): string[] {
  // Covers goods, people, stability and `approval`; effects on wealth, nations or the coalition
  // don't show up in the summary. Zeros are left out, and a share of 0.1 reads as +10%.
  const items: string[] = [];
  const list = (map: object | undefined, describe: (id: string, amount: number) => string): void => {
    for (const [id, amount] of Object.entries(map ?? {})) {
      if (typeof amount === 'number' && amount !== 0) items.push(describe(id, amount));
    }
  };
  list(effects.resources, (id, amount) => `${getResourceName(id)} ${signed(amount)}`);
  list(effects.resourcePercent, (id, share) => `${getResourceName(id)} ${signed(Math.round(share * 100), '%')}`);
  list({ 人口: effects.population, 稳定度: effects.stability }, (name, amount) => `${name} ${signed(amount)}`);
  list(effects.approval, (id, amount) => `${getStratumName(id)}满意度 ${signed(amount)}`);
  return items;
}

/** Carries out what the player chose and brings up the next event. An event that is no longer open has been answered. */
export function handleEventOption(store: GameStore, eventId: string, option: Partial<EventOption> = {}): void {
  // Epoch and techs are taken before the effects run, so the summary is filtered by the unlocks
  // that held when the player chose.
  const { currentEvent, epoch, techsUnlocked } = store.getState();
  // A second press on the same option finds another event or none open, and its effects aren't
  // applied twice.
  if (currentEvent?.id !== eventId || option.disabled) return;
  const edit = editGame(store);
  analytics.trackEventChoice(eventId, option.id ?? '0');
  const summary: string[] = [];
  if (option.effects) {
    applyEventEffects(edit, option.effects);
    summary.push(...summarizeEffects(filterEffectsByUnlocks(option.effects, epoch, techsUnlocked)));
  }
  for (const random of option.randomEffects ?? []) {
    if (typeof random !== 'object' || random === null) continue;
    const chance = toFiniteNumber(random.chance);
    const label = random.description || `概率事件(${Math.round(chance * 100)}%)`;
    // A missing chance counts as 0 and can't happen, since the draw is never below 0; a chance of
    // 1 always does, as the draw stays below 1.
    const happens = Math.random() < chance;
    if (happens) applyEventEffects(edit, random.effects);
    // Tells whether it happened, not what it changed.
    summary.push(happens ? `✓ ${label} → 触发成功` : `✗ ${label} → 未触发`);
  }
  if (summary.length > 0) edit.log(`📋 事件效果：${summary.join('；')}`);
  // Runs while the event is still open, so an event that the callback triggers joins the queue,
  // and the closing below shows whichever is first there.
  option.callback?.();
  closeCurrentEvent(store);
}
