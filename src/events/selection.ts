/*
 * Draws an event from those whose conditions hold, then binds it to one visible nation by putting
 * that nation's id where its effects say "random". Binding works on copies, so a pool can be drawn
 * from again with its "random" selectors intact.
 */
import { pickOne } from '../platform/dice';
import type { Nation } from '../world/records';
import { isNationVisible } from '../world/visibility';
import type { EventContext, EventEffects, GameEvent, ResolvedRandomNation } from './records';
import { checkEventTriggerConditions } from './triggers';

const NATION_EFFECTS = ['nationRelation', 'nationAggression', 'nationWealth', 'nationMarketVolatility'] as const;

/** One of the events that may come up now, each as likely as the others. */
export function pickEventFromPool(context: EventContext, events: readonly GameEvent[]): GameEvent | null {
  const possible = events.filter((candidate) => checkEventTriggerConditions(candidate, context));
  const event = pickOne<GameEvent | undefined>(possible);
  // Without a nation list the event still comes up, merely unbound.
  return event ? bindRandomNation(event, context.nations ?? [], context.epoch) : null;
}

/** Settles of which foreign nation an event speaks. The lists themselves are never changed. */
export function bindRandomNation(event: GameEvent, nations: readonly Nation[], epoch = 0): GameEvent {
  const nation = pickOne<Nation | undefined>(nations.filter((candidate) => isNationVisible(candidate, epoch)));
  // With no visible nation the same object comes back, its "random" selectors still in place.
  if (!nation) return event;
  const bound = { id: nation.id, name: nation.name };
  // One pick serves all options and their random effects, so they speak of the same nation.
  return {
    ...event,
    _resolvedRandomNation: bound,
    options: event.options.map((option) => ({
      ...option,
      effects: rebindRandomNationEffects(option.effects, bound),
      ...(option.randomEffects && {
        randomEffects: option.randomEffects.map((random) => ({
          ...random,
          effects: rebindRandomNationEffects(random.effects, bound),
        })),
      }),
    })),
  };
}

export function rebindRandomNationEffects(
  effects: EventEffects,
  nation: ResolvedRandomNation | undefined,
): EventEffects {
  if (!effects || !nation) return effects;
  // The copy is shallow: nation maps are still shared with the source and must be replaced, not
  // edited.
  const bound: EventEffects = { ...effects };
  for (const key of NATION_EFFECTS) {
    const map = bound[key];
    if (!map || !Object.hasOwn(map, 'random')) continue;
    const { random, ...others } = map;
    // The drawn change comes after the others and so overrides an entry for the same nation: {
    // random: -10, rome: 3 } bound to rome gives rome -10, not -7.
    bound[key] = { ...others, [nation.id]: random, _originalRandom: nation.id };
  }
  if (bound.triggerWar === 'random') {
    bound.triggerWar = nation.id;
    // Once the id has replaced the word, only this mark tells that the target was drawn.
    bound._triggerWarFromRandom = true;
  }
  if (bound.triggerPeace === 'random') {
    bound.triggerPeace = nation.id;
    bound._triggerPeaceFromRandom = true;
  }
  return bound;
}
