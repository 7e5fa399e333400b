/*
 * Sends a day through prepareDay, simulateTick and applySimulationResult, and checks the state
 * that comes out. All tests go through playDay, which lets them replace fields of the computed
 * result and act on the store while the day is under way. Most of what is checked is therefore how
 * two sources meet: what the day computed from the input it was given, and what the player has
 * changed since. The dice are seeded before each test, and mocks are restored after it.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { SimulationResult } from '../simulation/contract';
import { simulateTick } from '../simulation/simulate-tick';
import type { GameStore } from '../state/game-store';
import { seedDice } from '../testing/dice';
import { game } from '../testing/game';
import { official } from '../testing/official';
import { organization } from '../testing/organization';
import { applySimulationResult } from './apply-result';
import { getLoopMemory } from './current-memory';
import { prepareDay } from './day-input';
import { applyEventEffects } from './event-effects';
import { editGame } from './game-edit';

beforeEach(() => seedDice());
afterEach(() => vi.restoreAllMocks());

/** A day that ended as the test says, while the player did something. */
function playDay(store: GameStore, change: (result: SimulationResult) => object = () => ({}), meanwhile?: () => void) {
  // The change replaces whole fields of the result. A test that wants to alter one amount has to
  // spread the rest itself, as the first one does with the resources.
  const memory = getLoopMemory(store);
  const prepared = prepareDay(store, memory);
  const result = simulateTick(prepared.params);
  // This has to stand between preparing and applying: the day's input is already fixed, so the
  // result knows nothing of what happens here.
  meanwhile?.();
  applySimulationResult(store, memory, prepared, { ...result, ...change(result) });
  return store.getState();
}

it('pays what officials and promised subsidies cost, and no more than there is', () => {
  const subsidy = (stratumKey: string, remainingDays: number) => ({ stratumKey, dailyAmount: 50, remainingDays });
  const store = game({
    nations: [],
    officials: [official()],
    activeEventEffects: { forcedSubsidy: [subsidy('miner', 1), subsidy('peasant', 9)] } as never,
  });
  const { resources, fiscalActual, activeEventEffects, treasuryChangeLog, classWealth } = playDay(store, (result) => ({
    resources: { ...result.resources, silver: 100 },
    classWealth: { miner: 1, peasant: 1 },
    officialSalariesPaid: 30,
  }));
  // Of 100 silver, 30 go to the officials. The miners get their full 50 from the remaining 70, and
  // the peasants the last 20 of theirs, so 30 stay unpaid. With the 1 each stratum had, that makes
  // 51 and 21. The miners' subsidy was on its last day and is gone.
  expect(resources.silver).toBe(0);
  expect(fiscalActual).toMatchObject({ officialSalaryPaid: 30, forcedSubsidyPaid: 70, forcedSubsidyUnpaid: 30 });
  expect([classWealth.miner, classWealth.peasant]).toEqual([51, 21]);
  expect(activeEventEffects.forcedSubsidy).toMatchObject([{ stratumKey: 'peasant', remainingDays: 8 }]);
  expect(treasuryChangeLog.map(({ reason }) => reason)).toContain('official_salary');
});

it('takes the fallen out of the army that the player has reinforced meanwhile', () => {
  const store = game({ army: { militia: 20 }, popStructure: { soldier: 60 }, population: 60 });
  const { army } = playDay(
    store,
    () => ({ army: { militia: 17 }, popStructure: { soldier: 57 } }),
    () => store.setArmy({ militia: 25 }),
  );
  // The day took 3 of the 20 it knew of, and those 3 come off the 25 that stand there now.
  expect(army).toEqual({ militia: 22 });
});

it('says on which day and in which step a result failed', () => {
  const store = game({ daysElapsed: 12 });
  expect(() => playDay(store, () => ({ logs: null }))).toThrow(/^day 12, logs\+events: /);
});

it('lets older effects fade while the player causes new ones', () => {
  const old = { currentValue: -10, decayRate: 0.5, remainingDays: 9 };
  const store = game({ activeEventEffects: { stability: [old] } as never });
  const { activeEventEffects } = playDay(store, undefined, () =>
    store.setActiveEventEffects((effects) => ({ ...effects, stability: [old, { currentValue: 3 }] })),
  );
  // The old effect halves from -10 to -5 and loses a day. The new one wasn't there when the day
  // was prepared, so it stays as it was put in.
  expect(activeEventEffects.stability).toEqual([{ ...old, currentValue: -5, remainingDays: 8 }, { currentValue: 3 }]);
});

it('keeps what the player set going meanwhile, and the day of a gift that came with it', () => {
  const fear = { production: -0.15, duration: 30 };
  const store = game();
  const { activeBuffs, diplomacyOrganizations } = playDay(
    store,
    () => ({ diplomacyOrganizations: { organizations: [], lastGlobalGiftToPlayerDay: 7 } }),
    () => {
      store.setActiveBuffs((buffs) => [...buffs, fear]);
      store.setDiplomacyOrganizations((state) => ({ ...state, organizations: [organization()] }));
    },
  );
  expect(activeBuffs).toContain(fear);
  // The organizations are the player's, though the result brought an empty list; the day of the
  // gift is the result's. Neither side may replace the whole record.
  expect(diplomacyOrganizations).toEqual({ organizations: [organization()], lastGlobalGiftToPlayerDay: 7 });
});

it('goes on showing the last full figures on light days', () => {
  const store = game({ buildings: { farm: 10 }, popStructure: { peasant: 50 }, population: 50 });
  const full = playDay(store);
  const light = playDay(store, ({ market }) => ({
    _isFullTick: false,
    classFinancialData: null,
    buildingFinancialData: null,
    market: { prices: market.prices, wages: market.wages },
  }));
  // These compare by identity: the objects of the full day are carried on, not rebuilt with equal
  // contents.
  expect(light.market.supplyBreakdown).toBe(full.market.supplyBreakdown);
  expect(light.buildingFinancialData).toBe(full.buildingFinancialData);
  expect(light.classFinancialData).toBe(full.classFinancialData);
  // Without this, two days with no consumption at all would pass the next check.
  expect(full.economicIndicators.gdp.consumption).toBeGreaterThan(0);
  expect(light.economicIndicators.gdp.consumption).toBe(full.economicIndicators.gdp.consumption);
  // Prices come on light days too, so the history has one entry for each of the two days.
  expect(light.market.priceHistory?.food).toHaveLength(2);
});

it('forgets the taxes that a stratum has forgiven while the day was computed', () => {
  const store = game({ taxShock: { peasant: 40, miner: 30 } });
  const { taxShock } = playDay(
    store,
    () => ({ taxShock: { peasant: 38.8, miner: 29.1 } }),
    () => applyEventEffects(editGame(store), { forgiveTaxes: 'peasant' }),
  );
  // The 38.8 was computed from the 40 that have since been forgiven, and must not bring them back.
  // Nothing happened to the miners meanwhile, so they take their computed 29.1.
  expect(taxShock).toEqual({ peasant: 0, miner: 29.1 });
});

it('writes nothing of a day that fails halfway', () => {
  const store = game({ army: { militia: 5 }, isPaused: false });
  const before = store.getState();
  expect(() => playDay(store, () => ({ mechanicEffects: undefined }))).toThrow();
  // The very same state object, so not even an equal copy was written.
  expect(store.getState()).toBe(before);
});
