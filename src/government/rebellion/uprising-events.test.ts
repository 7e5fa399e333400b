/*
 * Checks the dialogs of an uprising by looking up their options by id and comparing effects, order
 * and callbacks. It covers what calming a stratum costs, when force is on offer, how an answer
 * reaches the handler, and the price of a victory feast. Ids of events are left out because they
 * contain the time.
 */
import { describe, expect, it, vi } from 'vitest';
import type { GameEvent } from '../../events/records';
import { nation } from '../../testing/nation';
import {
  createBureaucraticCoupEvent,
  createRebellionActiveEvent,
  createRebellionBrewingEvent,
  createRebellionEndEvent,
  createRebellionPlottingEvent,
} from './uprising-events';

const optionIds = (event: GameEvent) => event.options.map(({ id }) => id);
const choose = (event: GameEvent, id: string) => event.options.find((option) => option.id === id);

describe('the price of calm', () => {
  it('is what the people need to live, for at least ten of them', () => {
    // A peasant needs 0.42 food and 0.06 cloth a day.
    const event = createRebellionBrewingEvent('peasant', { influenceShare: 0.1234 }, 5, {
      food: 4,
      cloth: 5.333333333,
    });
    expect(choose(event, 'subsidize')?.effects).toMatchObject({
      resources: { silver: -600 },
      classWealth: { peasant: 600 },
    });
    expect(event.description).toContain('影响力占比12.3%');
  });

  it('cannot be offered by a treasury that has less', () => {
    // One silver short of the 600 above: the option stays visible but loses its effects.
    const event = createRebellionBrewingEvent('peasant', {}, 5, { food: 4, cloth: 5.333333333 }, 599);
    expect(choose(event, 'subsidize')).toMatchObject({ disabled: true, effects: {} });
  });
});

it('forgives a stratum its taxes with a major concession', () => {
  // The treasury is left out and counts as unlimited, so the concession can't be disabled here.
  const event = createRebellionPlottingEvent('miner', {}, false, false);
  expect(choose(event, 'major_concession')?.effects).toMatchObject({ forgiveTaxes: 'miner' });
});

describe('force against rebels', () => {
  it.each([
    { hasMilitary: true, isRebelling: false, isOffered: true },
    { hasMilitary: true, isRebelling: true, isOffered: false },
    { hasMilitary: false, isRebelling: false, isOffered: false },
  ])('is offered only with a loyal army: $isOffered', ({ hasMilitary, isRebelling, isOffered }) => {
    const plot = createRebellionPlottingEvent('worker', {}, hasMilitary, isRebelling);
    // The full list is compared, so the order counts too: suppression comes before war.
    const uprising = createRebellionActiveEvent('worker', hasMilitary, isRebelling, nation(), () => {});
    expect(optionIds(plot).includes('show_force')).toBe(isOffered);
    expect(optionIds(uprising)).toEqual(isOffered ? ['suppress', 'accept_war'] : ['accept_war']);
  });
});

it('passes the answer on with the rebels whom it concerns', () => {
  const handler = vi.fn();
  const rebels = nation({ id: 'rebel_1' });
  // A coup has no stratum argument; the handler must still receive "official".
  choose(createBureaucraticCoupEvent({ name: '王安' }, true, false, rebels, handler), 'suppress')?.callback?.();
  expect(handler).toHaveBeenCalledWith('suppress', 'official', rebels);
});

// The rows cover a true twentieth, the minimum of 200, and a treasury one silver below it. The
// cost stays in the effects even when the option is disabled.
it.each([
  [10_000, -500, false],
  [1000, -200, false],
  [199, -200, true],
])('celebrates a victory with a twentieth of %i silver, at least 200', (silver, change, disabled) => {
  const event = createRebellionEndEvent(nation(), true, silver);
  expect(choose(event, 'celebrate')).toMatchObject({ disabled, effects: { resources: { silver: change } } });
});
