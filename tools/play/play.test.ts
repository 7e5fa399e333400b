/*
 * Plays whole countries through the real rules and checks what becomes of them. Some tests let a
 * player run for months or years and look at the end; others set up one situation in the store,
 * call a single decision of the player and read the state it leaves. The state is replaced, not
 * changed in place, so a test reads `store.getState()` again after each step. The numbers put into
 * the store are extreme on purpose, so that one cause decides the outcome.
 */
import { afterAll, describe, expect, it } from 'vitest';
import { createGameActions } from '../../src/actions/game-actions';
import { DIFFICULTY_CONFIG } from '../../src/content/difficulty';
import { RESOURCES } from '../../src/content/resources';
import { TECHS } from '../../src/content/techs';
import { withOrganization } from '../../src/government/strata/organization';
import { replaceClock } from '../../src/platform/clock';
import { playDay } from '../../src/runtime/play-day';
import { replaceBudgetClock } from '../../src/simulation/tick-scheduler';
import type { GameState } from '../../src/state/game-state';
import { createCorps, getCorpsUnitCount, MAX_PLAYER_CORPS } from '../../src/war/corps';
import { calmStrata } from './calming';
import { findFaults } from './faults';
import { continueCountry, playDays, startCountry, visitEra, writeSave } from './game';
import { relieveTaxes, subsidizeGoal } from './taxing';
import { upgradeWhatPays } from './upgrading';
import { defend, raiseArmy } from './warfare';

const DAYS = 150;
/**
 * Kept when the module loads, before a test has started a country, so that `afterAll` can put the
 * same function back along with both clocks.
 */
const random = Math.random;

afterAll(() => {
  Math.random = random;
  replaceClock(() => Date.now());
  replaceBudgetClock(() => performance.now());
});

/** Basic goods whose price has come to its end. */
function findStuckPrices({ market }: GameState): string[] {
  // A price that touches its bound counts as stuck, not only one beyond it. A good without a price
  // is read as 0, which is at or below the lower bound even where none is set, so it is reported
  // as well.
  return (['food', 'wood', 'cloth'] as const).filter((good) => {
    const { minPrice = 0, maxPrice = Number.POSITIVE_INFINITY } = RESOURCES[good];
    const price = market.prices[good] ?? 0;
    return price <= minPrice || price >= maxPrice;
  });
}

describe('a country that somebody cares for', () => {
  // Each difficulty in the config becomes a test of its own, so a new one is covered without a
  // change here. The seed stays 7, which leaves the difficulty as the difference between the runs.
  it.each(Object.keys(DIFFICULTY_CONFIG))('lives, and its books hold, on %s', (difficulty) => {
    const store = startCountry({ difficulty }, 7);
    playDays(store, DAYS, 'steady');
    const game = store.getState();
    expect(game.daysElapsed).toBe(DAYS);
    expect(game.population).toBeGreaterThanOrEqual(3);
    expect(findStuckPrices(game)).toEqual([]);
    expect(findFaults(game)).toEqual([]);
  });

  it('sends home the soldiers that it inherits and cannot pay, and lives', () => {
    const store = startCountry({ scenarioId: 'mongol_horde' }, 7);
    // Taken before the first day, as the year must end with more people than it began with, not
    // merely with survivors.
    const { population } = store.getState();
    playDays(store, 360, 'steady');
    expect(store.getState().population).toBeGreaterThan(population);
  });

  it('cuts wood again though its fields could take everybody', () => {
    const store = startCountry({ difficulty: 'easy' }, 7);
    const buildings = { farm: 5, lumber_camp: 2, hut: 3 };
    // All 14 people start as peasants and the stock of wood is emptied below. The `idle` player
    // does nothing, so wood can only come back if people take up the work by themselves.
    store.set({ buildings, population: 14, popStructure: { peasant: 14 } });
    store.setResources((stocks) => ({ ...stocks, wood: 0 }), { audit: false });
    playDays(store, DAYS, 'idle');
    expect(store.getState().resources.wood).toBeGreaterThan(0);
  });

  it('makes friends of its neighbours before they are enemies', () => {
    const store = startCountry({ difficulty: 'hard' }, 7);
    playDays(store, 2 * 360, 'careful');
    const known = store.getState().nations.filter(({ discovered }) => discovered);
    // Without this, a country that had met nobody would pass the next check with an empty list.
    expect(known.length).toBeGreaterThan(0);
    expect(known.filter(({ alliedWithPlayer }) => !alliedWithPlayer)).toEqual([]);
  });

  it('pays the makers of what only the next era asks for', () => {
    const store = visitEra(3, {});
    // Everything up to era 3 is known and the people are many, so that brick is what the country
    // still has to gather.
    const known = TECHS.filter(({ epoch }) => epoch <= 3).map(({ id }) => id);
    store.set({ techsUnlocked: known, population: 5000, buildings: { brickworks: 10 } });
    store.setResources((stocks) => ({ ...stocks, brick: 0, silver: 1e9 }), { audit: false });
    store.set({ market: { ...store.getState().market, prices: { brick: 0.5 } } });
    const actions = createGameActions(store);
    subsidizeGoal(store, actions);
    expect(store.getState().taxPolicies.businessTaxRates.brickworks).toBeLessThan(0);
    store.setResources((stocks) => ({ ...stocks, brick: 1e9 }), { audit: false });
    // The same call with a full store must turn the rate round: below zero it pays the brickworks,
    // above zero it taxes them again.
    subsidizeGoal(store, actions);
    expect(store.getState().taxPolicies.businessTaxRates.brickworks).toBeGreaterThan(0);
  });

  it('keeps from rising those who are about to, and spares them the taxes that they cannot bear', () => {
    const store = visitEra(4, {});
    const { rebellionStates, classInfluence, totalInfluence, taxPolicies } = store.getState();
    const angry = withOrganization(rebellionStates.peasant, 80);
    // The peasants get all of the influence, an organization of 80 and a head tax of 0.45, so both
    // the calming and the tax relief have a reason to act.
    store.set({
      rebellionStates: { peasant: angry },
      classInfluence: { ...classInfluence, peasant: totalInfluence },
      taxPolicies: { ...taxPolicies, headTaxRates: { peasant: 0.45 } },
    });
    const actions = createGameActions(store);
    calmStrata(store, actions);
    // The defaults are the values at which nothing was done. If the peasants had no entry, 80 < 80
    // and 0 > 0 would both be false and the test would fail.
    const { organization = 80, organizationPaused = 0 } = store.getState().rebellionStates.peasant ?? {};
    expect(organization < 80 || organizationPaused > 0).toBe(true);
    playDay(store);
    relieveTaxes(store, actions);
    expect(store.getState().taxPolicies.headTaxRates.peasant).toBe(0);
  });

  it('improves its works without eating what the next era asks for', () => {
    const store = visitEra(4, {});
    const { plank = 0 } = store.getState().resources;
    store.setResources((stocks) => ({ ...stocks, silver: 1e9 }), { audit: false });
    const actions = createGameActions(store);
    // The savings leave 100 planks free for all twenty rounds together: with 1000 in stock, 900
    // must remain. Silver is plentiful, so it doesn't end the upgrades first.
    for (let round = 0; round < 20; round += 1) upgradeWhatPays(store, actions, { plank: plank - 100 });
    // Shows that something was upgraded at all; otherwise the check on the planks would hold for a
    // player who did nothing.
    expect(store.getState().buildingUpgrades).not.toEqual(visitEra(4, {}).getState().buildingUpgrades);
    expect(store.getState().resources.plank).toBeGreaterThanOrEqual(plank - 100);
  });

  it.each([
    [0.001, true],
    [0.1, false],
  ])(
    'with %f of the people at the guns, raises more soldiers: %s, as the harvest would feed them in a war',
    (share, grows) => {
      const store = visitEra(5, {});
      const { population, buildings, taxes } = store.getState();
      // Barracks, income and silver are far beyond need, so that none of them holds recruiting
      // back and the share already under arms decides. It is rounded up: 800 people at 0.001 still
      // give one gun.
      store.set({
        army: { heavy_artillery: Math.ceil(population * share) },
        buildings: { ...buildings, barracks: population },
        taxes: { ...taxes, total: 1e12 },
      });
      store.setResources((stocks) => ({ ...stocks, silver: 1e12 }), { audit: false });
      raiseArmy(store, createGameActions(store), { shareUnderArms: 0.11, shareForPay: 1 });
      expect(store.getState().militaryQueue.length > 0).toBe(grows);
    },
  );

  it('has its recruits fight though all the corps it may have are lost', () => {
    const store = visitEra(3, {});
    // Fills the list up to the limit with corps that are marked as destroyed below. Each gets its
    // own id, so that they can be told apart.
    const lost = Array.from({ length: MAX_PLAYER_CORPS }, (_, index) => ({
      ...createCorps('军团'),
      id: `lost${index}`,
    }));
    const [enemy, ...others] = store.getState().nations;
    if (!enemy) throw new Error('no nations');
    store.set({
      army: { militia: 50 },
      militaryCorps: lost.map((corps) => ({ ...corps, status: 'destroyed' })),
      nations: [{ ...enemy, isAtWar: true, warStartDay: store.getState().daysElapsed }, ...others],
    });
    playDay(store);
    defend(store, createGameActions(store));
    // The list may also hold corps of the enemy, so only one that isn't `isAI` and has a front
    // counts.
    const atFront = store.getState().militaryCorps.find(({ isAI, assignedFrontId }) => !isAI && assignedFrontId);
    expect(getCorpsUnitCount(atFront)).toBeGreaterThan(0);
  });

  it('plays on from its save', () => {
    const store = startCountry({ difficulty: 'easy' }, 7);
    playDays(store, 60, 'steady');
    const loaded = continueCountry(writeSave(store), 7);
    const { population, buildings, resources } = store.getState();
    // Compared before the loaded country plays on, so a difference here comes from saving or
    // loading and not from the days after.
    expect(loaded.getState()).toMatchObject({ population, buildings, resources, daysElapsed: 60 });
    playDays(loaded, 30, 'steady');
    expect(loaded.getState().daysElapsed).toBe(90);
    // `population` is that of day 60, so the thirty days after loading may not cost the country
    // people.
    expect(loaded.getState().population).toBeGreaterThanOrEqual(population);
  });
});
