/*
 * Checks the whole list of events against rules that their types don't express. `findFaults` takes
 * one event from its title and conditions through its choices to their random outcomes, and
 * gathers messages instead of stopping at the first, so one failed run shows the faults of all
 * events together. The other tests hold the texts to fixed lengths, look for repeated ones and
 * compare the number of ids with the separate constant.
 */
import { expect, it } from 'vitest';
import { TECHS } from '../content/techs';
import { ALL_EVENTS } from './all-events';
import { filterEffectsByUnlocks, isStratumUnlocked } from './availability';
import { EVENT_COUNT } from './event-count';
import type { EventEffects, GameEvent } from './records';

const EVERY_TECH = TECHS.map(({ id }) => id);
const LAST_EPOCH = 9;

/** The largest change either way that one entry may make. */
const REACH: Record<string, number> = {
  resources: 200,
  resourcePercent: 0.5,
  population: 30,
  populationPercent: 0.1,
  maxPop: 25,
  approval: 50,
  stability: 60,
  resourceDemandMod: 0.5,
  stratumDemandMod: 0.4,
  buildingProductionMod: 0.5,
  nationRelation: 50,
  nationAggression: 0.3,
  nationWealth: 500,
  nationMarketVolatility: 0.1,
};
const SELECTORS = ['random', 'all', 'hostile', 'friendly', 'strongest', 'weakest', 'poorestVassal'];

function findFaults(event: GameEvent): string[] {
  const { name, triggerConditions, options } = event;
  const faults: string[] = [];
  const demand = (isMet: boolean, fault: string): void => {
    if (!isMet) faults.push(`${event.id} (${name}): ${fault}`);
  };
  demand(/^\p{Script=Han}{2,8}$/u.test(name), 'title');
  // The record of the events that were seen tells those of the lists by their conditions.
  demand(triggerConditions !== undefined, 'no conditions');
  // Open ends become 0 and 9, so an event without conditions is still checked to the end.
  const { minEpoch = 0, maxEpoch = LAST_EPOCH, classConditions = {} } = triggerConditions ?? {};
  demand(minEpoch >= 0 && minEpoch <= maxEpoch && maxEpoch <= LAST_EPOCH, 'eras');
  for (const [id, condition] of Object.entries(classConditions)) {
    // The last era of the event decides: a stratum that appears only by then is enough.
    demand(isStratumUnlocked(id, maxEpoch, EVERY_TECH), `nobody is ${id} in its eras`);
    for (const [bound, value] of Object.entries(condition)) {
      // A share has to stay below 1: `minWealthShare: 0.2` passes, 1 fails. Head counts and
      // approval only have to be 0 or more.
      demand(value >= 0 && (!bound.endsWith('Share') || value < 1), `${id} ${bound}`);
    }
  }

  const checkEffects = (effects: EventEffects, place: string): void => {
    for (const [key, entry] of Object.entries(effects)) {
      if (key === 'triggerWar') {
        // A war takes one opponent, so `all` is refused here though relations may use it.
        demand(entry !== 'all' && SELECTORS.includes(entry), `${place}: war with ${entry}`);
        continue;
      }
      // A key that REACH doesn't list gets 0, so a new or misspelt effect fails with any other
      // value.
      const reach = REACH[key] ?? 0;
      // A plain number becomes one pair with an empty target: `stability: -10` is checked as -10
      // against 60.
      const values = typeof entry === 'object' ? Object.entries(entry) : [['', entry]];
      for (const [target, value] of values) {
        if (target === 'exclude') continue;
        demand(Math.abs(value as number) <= reach, `${place}: ${key} ${target} ${value}`);
        if (key.startsWith('nation')) demand(SELECTORS.includes(target as string), `${place}: ${key} ${target}`);
      }
    }
    // A target that exists in no era is a misprint.
    const everything = filterEffectsByUnlocks(effects, LAST_EPOCH, EVERY_TECH);
    // Comparing the JSON works because the filter keeps the order of the keys. An empty map fails
    // too, as the filter drops it.
    demand(JSON.stringify(everything) === JSON.stringify(effects), `${place}: names what doesn't exist`);
  };

  demand(options.length >= 2 && options.length <= 4, 'number of choices');
  demand(new Set(options.map(({ id }) => id)).size === options.length, 'two choices of one id');
  for (const { id, effects, randomEffects = [] } of options) {
    checkEffects(effects, id);
    for (const random of randomEffects) {
      demand(random.chance > 0 && random.chance < 1, `${id}: chance`);
      checkEffects(random.effects, id);
    }
    // Judged at the event's last era, when the most is known. A random outcome is enough for a
    // choice whose own effects all drop out.
    const felt = filterEffectsByUnlocks(effects, maxEpoch, EVERY_TECH);
    demand(Object.keys(felt).length > 0 || randomEffects.length > 0, `${id}: does nothing in its eras`);
  }
  return faults;
}

it('can all come up, ask for a real choice and name only what exists', () => {
  expect(ALL_EVENTS.flatMap(findFaults)).toEqual([]);
});

it('have texts that fit their places on the screen', () => {
  const tooLong: string[] = [];
  const check = (text: string, most: number): void => {
    if (text.length > most) tooLong.push(text);
  };
  for (const { description: story, options } of ALL_EVENTS) {
    check(story, 130);
    for (const { text, description: explanation = '', randomEffects = [] } of options) {
      check(text, 19);
      check(explanation, 34);
      for (const { description: outcome = '' } of randomEffects) check(outcome, 24);
    }
  }
  expect(tooLong).toEqual([]);
});

it('tell a story of their own each', () => {
  // An id that stands twice counts once, so adding an event with a new id means raising
  // EVENT_COUNT.
  expect(new Set(ALL_EVENTS.map(({ id }) => id)).size).toBe(EVENT_COUNT);
  const texts = ALL_EVENTS.flatMap(({ description, options }) => [description, ...options.map(({ text }) => text)]);
  // Keeps the texts whose first place is an earlier one, which also finds a choice worded alike in
  // two events.
  expect(texts.filter((text, at) => texts.indexOf(text) !== at)).toEqual([]);
});
