import type { EventEffects, EventOption, RandomEffect } from '../records';

// Short forms for the long lists.

/** Something that may come of a choice besides its effects. */
export const chance = (share: number, description: string, effects: EventEffects): RandomEffect => ({
  chance: share,
  description,
  effects,
});

export const choice = (
  id: string,
  text: string,
  effects: EventEffects,
  ...randomEffects: RandomEffect[]
): EventOption => ({ id, text, effects, ...(randomEffects.length > 0 && { randomEffects }) });

/** A choice that says what it means. */
export const stance = (
  id: string,
  text: string,
  description: string,
  effects: EventEffects,
  ...randomEffects: RandomEffect[]
): EventOption => ({ ...choice(id, text, effects, ...randomEffects), description });
