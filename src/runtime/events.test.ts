/*
 * Checks the event queue and the effects of options against real game stores. The first group
 * opens and answers events through `triggerDiplomaticEvent` and `handleEventOption`, watching the
 * clock, the history and the log. The second calls `applyEventEffects` directly, without an open
 * event, and compares the state afterwards. Chance is fixed before each test and restored after
 * it.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { EventEffects, GameEvent } from '../events/records';
import type { GameState } from '../state/game-state';
import { fixDice, seedDice } from '../testing/dice';
import { game } from '../testing/game';
import { nation } from '../testing/nation';
import { applyEventEffects } from './event-effects';
import { handleEventOption, triggerRandomEvent } from './event-options';
import { triggerDiplomaticEvent } from './event-queue';
import { editGame } from './game-edit';

/**
 * The bare minimum that the queue needs. Without `triggerConditions` no counter of seen events is
 * touched.
 */
const event = (id: string): GameEvent => ({ id, name: id, description: '', options: [] }) as unknown as GameEvent;

// A draw of 0 makes a chance of 0.5 happen, while a chance of 0 still fails because 0 isn't below
// 0.
beforeEach(() => fixDice(0));
afterEach(() => vi.restoreAllMocks());

describe('events wait for each other', () => {
  it('and stop the clock until the last one is answered', () => {
    const store = game({ isPaused: false });
    // Of 52 events, `e0` opens at once and 51 want to wait. The queue holds 50 and drops its
    // oldest, `e1`, which is why `e2` comes next.
    for (let number = 0; number <= 51; number += 1) triggerDiplomaticEvent(store, event(`e${number}`));
    // The history takes an event when it is shown, so the waiting ones aren't in it yet.
    expect(store.getState()).toMatchObject({ currentEvent: { id: 'e0' }, isPaused: true, eventHistory: ['e0'] });
    handleEventOption(store, 'e0');
    expect(store.getState()).toMatchObject({ currentEvent: { id: 'e2' }, isPaused: true });
    for (let number = 2; number <= 51; number += 1) handleEventOption(store, `e${number}`);
    expect(store.getState()).toMatchObject({ currentEvent: null, isPaused: false });
    // `e0` and the 50 that waited; `e1` was never shown.
    expect(store.getState().eventHistory).toHaveLength(51);
  });

  it('but not for another game', () => {
    const store = game();
    triggerDiplomaticEvent(store, event('old'));
    triggerDiplomaticEvent(store, event('older'));
    // Replacing the game leaves `older` in a queue that belongs to the former load, so nothing
    // follows after `new`.
    store.replaceGame({});
    triggerDiplomaticEvent(store, event('new'));
    handleEventOption(store, 'new');
    expect(store.getState().currentEvent).toBeNull();
  });

  it('and an event that was answered is over', async () => {
    const store = game({ population: 30, resources: { food: 300 } });
    await triggerRandomEvent(store);
    const drawn = store.getState().currentEvent;
    expect(drawn?.options.length).toBeGreaterThan(1);
    // The option is made up here, so the result doesn't depend on which event was drawn: 300 and
    // one gift of 50 make 350, where two would make 400.
    const option = { id: 'a', effects: { resources: { food: 50 } } };
    for (let press = 0; press < 2; press += 1) handleEventOption(store, drawn?.id ?? '', option);
    expect(store.getState()).toMatchObject({ currentEvent: null, resources: { food: 350 } });
  });

  it('and an answer may bring up the next', () => {
    const store = game({ resources: { food: 300, silver: 20 } });
    triggerDiplomaticEvent(store, event('first'));
    handleEventOption(store, 'first', {
      id: 'a',
      effects: { resources: { food: 100, silver: 0 }, stability: -5 },
      randomEffects: [{ chance: 0.5, description: '丰收', effects: {} }, { effects: {} } as never],
      // Called before `first` is closed, so `second` waits for a moment and is then brought up by
      // the closing.
      callback: () => triggerDiplomaticEvent(store, event('second')),
    });
    expect(store.getState().currentEvent?.id).toBe('second');
    expect(store.getState().logs[0]).toBe(
      '📋 事件效果：粮食 +100；稳定度 -5；✓ 丰收 → 触发成功；✗ 概率事件(0%) → 未触发',
    );
  });
});

describe('effects', () => {
  const apply = (effects: EventEffects, state: Partial<Omit<GameState, 'treasuryChangeLog'>> = {}) => {
    const store = game(state);
    applyEventEffects(editGame(store), effects);
    return store.getState();
  };

  // Each row holds a name, the effects, the state before and the part of the state expected after.
  it.each<[string, EventEffects, Partial<Omit<GameState, 'treasuryChangeLog'>>, object]>([
    [
      'take no more than there is',
      { resources: { silver: -500 } },
      { resources: { silver: 300 } },
      { resources: { silver: 0 } },
    ],
    [
      'round shares down',
      { resourcePercent: { wood: -0.1 } },
      { resources: { wood: 95 } },
      { resources: { wood: 85 } },
    ],
    [
      'never empty the country',
      { population: -100 },
      { population: 50, popStructure: { peasant: 50 } },
      { population: 10 },
    ],
    [
      'take homes for good, even those that were no gift',
      { maxPop: -20 },
      { maxPop: 100, maxPopBonus: 0 },
      { maxPop: 80, maxPopBonus: -20 },
    ],
    [
      'reach strata that exist',
      { approval: { peasant: 5, engineer: 5 } },
      {},
      { activeEventEffects: { approval: [{ stratum: 'peasant', currentValue: 5 }] } },
    ],
    [
      'reach all buildings',
      { buildingProductionMod: { all: 0.1 } },
      {},
      { activeEventEffects: { buildingProduction: [{ target: 'all', currentValue: 0.1 }] } },
    ],
    [
      'change the coalition',
      { modifyCoalition: { addToCoalition: 'worker', removeFromCoalition: 'peasant' } },
      { rulingCoalition: ['peasant'] },
      { rulingCoalition: ['worker'] },
    ],
  ])('%s', (_, effects, state, after) => {
    // Fields that a row doesn't name are ignored, but lists must match in length: an entry for
    // `engineer` would make its row fail.
    expect(apply(effects, state)).toMatchObject(after);
  });

  it('spare vassals and allies, and draw each word once', () => {
    // Replaces the fixed draw of 0; the expectation holds whichever nation is drawn.
    seedDice();
    const nations = Array.from({ length: 20 }, (_, index) => nation({ id: `n${index}`, relation: 50 }));
    nations.push(nation({ id: 'vassal', vassalOf: 'player' }), nation({ id: 'ally', alliedWithPlayer: true }));
    const relations = apply({ nationRelation: { all: 5, random: 10 } }, { nations }).nations.map((one) => one.relation);
    expect(relations.slice(20)).toEqual([50, 50]);
    // Nineteen nations get 5 from `all`, and the drawn one gets 5 and 10. A second draw for
    // `random` would show up as another 65 or as a 75.
    expect(relations.slice(0, 20).toSorted()).toEqual([...Array(19).fill(55), 65]);
  });

  it('reach a vassal by the one word that means him', () => {
    const nations = [10, 900, 300].map((wealth, index) =>
      nation({ id: `n${index}`, wealth, vassalOf: index > 0 ? 'player' : undefined }),
    );
    // `n1` and `n2` are vassals, and `n2` is the poorer with 300. It gets 30 relation and loses 50
    // wealth through `poorestVassal`. `all` reaches `n0` alone, and the 100 for `n1` is lost
    // because an id doesn't reach a vassal.
    const effects = { nationRelation: { poorestVassal: 30, all: 5 }, nationWealth: { n1: 100, poorestVassal: -50 } };
    const after = apply(effects, { nations }).nations.map(({ relation, wealth }) => [relation, wealth]);
    expect(after).toEqual([
      [55, 10],
      [50, 900],
      [80, 250],
    ]);
  });

  it('make war and peace with one nation at most', () => {
    const nations = [nation({ id: 'calm', relation: 50 }), nation({ id: 'angry', relation: 10 })];
    const war = apply({ triggerWar: 'hostile' }, { nations });
    expect(war.nations.map(({ isAtWar }) => isAtWar ?? false)).toEqual([false, true]);
    expect(war.activeFronts).toHaveLength(1);
    // With `calm` alone at 50, nobody is below the hostile limit of 30, and no front opens.
    expect(apply({ triggerWar: 'hostile' }, { nations: nations.slice(0, 1) }).activeFronts).toEqual([]);
    // Goes on from the state after the war, so that there is a front to end. It stays in the list
    // with a new status.
    const peace = apply({ triggerPeace: 'angry' }, { nations: war.nations, activeFronts: war.activeFronts });
    expect(peace.activeFronts[0]?.status).toBe('collapsed');
    expect(peace.nations[1]?.isAtWar).toBe(false);
  });
});
