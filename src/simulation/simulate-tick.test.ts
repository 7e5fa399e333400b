/*
 * Tests whole simulated days, first over drawn countries of each era and then rule by rule. The
 * long test passes each day's result back into the store, so that later days start from what
 * earlier ones left. The others call the simulation directly on a country they have altered, and
 * mostly compare two runs that differ in one input. That works only because the dice are seeded
 * before each such run and the budget clock stands still.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { getCabinetStatus } from '../government/cabinet';
import { applySimulationResult } from '../runtime/apply-result';
import { getLoopMemory } from '../runtime/current-memory';
import { prepareDay } from '../runtime/day-input';
import { drawCountry, ERAS } from '../testing/country';
import { seedDice } from '../testing/dice';
import { game } from '../testing/game';
import type { SimulationParams, SimulationResult } from './contract';
import { simulateTick } from './simulate-tick';
import { replaceBudgetClock } from './tick-scheduler';

/** For a thorough search: `COUNTRIES=100 npx vitest run simulate-tick`. */
const COUNTRIES = Number(process.env.COUNTRIES ?? 2);
const DAYS = 12;

beforeEach(() => replaceBudgetClock(() => 0));
// Puts back the real clock, Math.random and the console, so that a test that replaces them does
// not affect the next.
afterEach(() => {
  vi.restoreAllMocks();
  vi.unstubAllGlobals();
  replaceBudgetClock(() => performance.now());
});

/**
 * Freezes from the inside out. Modules run in strict mode, so a later write to a frozen object
 * throws instead of being ignored. The value must not contain itself, since a parent is frozen
 * only after its children and a cycle would recurse without end.
 */
function freeze<T>(value: T): T {
  if (typeof value !== 'object' || value === null || Object.isFrozen(value)) return value;
  Object.values(value).forEach(freeze);
  return Object.freeze(value);
}

/** Where the first figure is none: "nations.3.wealth: NaN". */
function findBadFigure(value: unknown): string | undefined {
  if (typeof value === 'number') return Number.isFinite(value) ? undefined : `: ${value}`;
  if (typeof value !== 'object') return undefined;
  for (const key in value) {
    const found = findBadFigure(value[key as keyof typeof value]);
    if (found) return `${key}.${found}`;
  }
  return undefined;
}

/**
 * Seeding right before the call makes a run repeatable. The timings are taken out because they
 * differ between two otherwise equal runs.
 */
function playWith(dice: number, params: SimulationParams): Omit<SimulationResult, '_perf'> {
  seedDice(dice);
  const { _perf, ...result } = simulateTick(params);
  return result;
}

it.each(ERAS)(
  'keeps its books and figures in order whatever the country of era %i',
  { timeout: COUNTRIES * 30_000 },
  (epoch) => {
    for (let seed = 1; seed <= COUNTRIES; seed += 1) {
      // The hundreds keep the countries of one era apart: country 2 of era 4 is drawn with seed
      // 204.
      seedDice(seed * 100 + epoch);
      const store = drawCountry(epoch);
      for (let day = 0; day < DAYS; day += 1) {
        const memory = getLoopMemory(store);
        // Days 0, 4 and 8 then run on a frozen copy; the copy leaves the objects that the store
        // may still hold writable.
        const prepared = prepareDay(store, memory);
        // Frozen, so that whoever writes into the day before is caught in the act.
        const params = day % 4 === 0 ? freeze(structuredClone(prepared.params)) : prepared.params;
        const result = playWith(seed + day, params);
        const where = `country ${seed}, day ${day}`;
        // The same dice and the same input must give the same day, so nothing may linger in module
        // state from the first run.
        if (day === 0) expect(playWith(seed + day, params), where).toEqual(result);
        expect(findBadFigure(result), where).toBeUndefined();
        const least = Math.min(...Object.values(result.resources), ...Object.values(result.classWealth));
        expect(least, where).toBeGreaterThanOrEqual(0);
        const owned = Object.values(result.classWealth).reduce((sum, wealth) => sum + wealth, 0);
        // Compares in proportion to the wealth, because a fixed tolerance would be too strict for
        // large sums. With 5,000 owned the quotient must be near 1; with 0.4 owned the divisor is
        // 1 and the total itself must be near 0.4.
        expect(result.totalWealth / Math.max(1, owned), where).toBeCloseTo(Math.min(1, owned));
        const booked = result._auditLog.reduce((sum, { amount }) => sum + amount, 0);
        // Silver that came or went without an entry in the audit log. It is positive when a debt
        // was raised to zero.
        const forgiven = result._auditEndingSilver - result._auditStartingSilver - booked;
        // Only subsidies abroad may run into debt, which is forgiven in the evening.
        const mayOwe = result._auditLog.some(({ reason }) => reason === 'overseas_investment_tariff_subsidy');
        // Where debt is allowed, a forgiven 40 becomes 0 and passes, while an unbooked loss of 40
        // stays -40 and still fails.
        expect(mayOwe ? Math.min(0, forgiven) : forgiven, where).toBeCloseTo(0, 2);
        applySimulationResult(store, memory, prepared, result as SimulationResult);
        // Clears whatever the day has opened, so that the next one starts with no event pending
        // and the game not paused.
        store.set({ currentEvent: null, pendingIdeologyEmergence: null, festivalModal: null, isPaused: false });
      }
    }
  },
);

it('takes what is no figure for missing', () => {
  const country = { ...game({ epoch: 4 }).getState(), equippedIdeologies: [] };
  const { resources, popStructure, classWealth, taxPolicies } = country;
  const spoil = (figure: number | undefined): SimulationParams => ({
    ...country,
    resources: { ...resources, wood: figure },
    popStructure: { ...popStructure, peasant: figure },
    classWealth: { ...classWealth, peasant: figure },
    taxPolicies: { ...taxPolicies, headTaxRates: { peasant: figure } },
    eventStabilityModifier: figure,
    previousLegitimacy: figure,
    currentStability: figure,
    birthAccumulator: figure,
  });
  // NaN has to end in the same result as a value that is absent, in stocks, people, wealth, taxes
  // and the carried-over figures alike.
  expect(playWith(1, spoil(Number.NaN))).toEqual(playWith(1, spoil(undefined)));
  // A tick that arrives as text must count as the number it spells.
  expect(playWith(1, { ...country, tick: '12' as unknown as number })).toEqual(playWith(1, { ...country, tick: 12 }));
});

it('reckons a percentage on a good before anybody has worked', () => {
  const farms = { buildings: { farm: 50 }, population: 200, popStructure: { peasant: 150, unemployed: 50 } };
  const country = { ...game({ ...farms, resources: { food: 5000 } }).getState(), equippedIdeologies: [], nations: [] };
  const harvest = (food: number) =>
    playWith(1, { ...country, decrees: [{ id: 'rites', active: true, modifiers: { passivePercent: { food } } }] });
  const [usual, blessed] = [harvest(0), harvest(0.5)];
  // The harvest has to be large for the next check to mean anything: half of more than 100 food
  // would add over 50, whereas half of the 2 that 200 people bring adds 1.
  expect(usual.market.supply?.food).toBeGreaterThan(100);
  // A hundredth of the people, for nothing else comes by itself.
  expect((blessed.resources.food ?? 0) - (usual.resources.food ?? 0)).toBeCloseTo(1);
});

it('hands over the strata’s books on full days only', () => {
  const country = { ...game().getState(), equippedIdeologies: [], nations: [] };
  // Both runs use the same country and dice, so the flag alone decides whether the books are
  // there.
  const books = [true, false].map((_isFullTick) => playWith(1, { ...country, _isFullTick }).classFinancialData);
  expect(books).toEqual([expect.any(Object), null]);
});

it('lets the nations meet every thirtieth day, however many there are', () => {
  const country = { ...game({ epoch: 4 }).getState(), equippedIdeologies: [] };
  const league = { type: 'economic_bloc', name: '商盟', founderId: 'player', createdDay: 0, isActive: true } as const;
  const organizations = [{ ...league, id: 'org', members: ['player', country.nations[1]?.id ?? ''] }];
  const diplomacyOrganizations = { organizations, lastGlobalGiftToPlayerDay: 0 };
  // Looks for the fee in the audit log, which shows that the monthly phase ran without relying on
  // the amount.
  const paysOn = (tick: number): boolean =>
    simulateTick({ ...country, diplomacyOrganizations, tick })._auditLog.some(
      ({ reason }) => reason === 'organization_membership_fee',
    );
  // The number of nations is passed to the scheduler, which sets the pace of other phases. The fee
  // depends on the calendar alone, and a crowded world puts that to the test.
  expect(country.nations.length).toBeGreaterThan(20);
  expect([30, 31, 60, 90].map(paysOn)).toEqual([true, false, true, true]);
});

it('lets quarrels with the player fade only in months in which diplomacy is due', () => {
  const country = { ...game().getState(), equippedIdeologies: [] };
  const nations = country.nations.slice(0, 19).map((nation) => ({ ...nation, relation: 20 }));
  const relationsAfter = (tick: number) => simulateTick({ ...country, nations, tick }).nations.at(-1)?.relation;
  // Each tick starts from the same relation of 20, not from the result of the one before. The
  // fading needs both the start of a month and a due diplomacy step, which here coincide on days
  // 60 and 120 but not on 30 and 90.
  expect([30, 60, 90, 120].map(relationsAfter)).toEqual([20, 20.5, 20, 20.5]);
});

it('feels the decrees that the cabinet has passed for a while', () => {
  const country = { ...game().getState(), equippedIdeologies: [], officials: [] };
  const effects = { categories: { gather: 0.3 }, stability: -0.5, approval: { lumberjack: -20 } };
  // The decree runs from day 0 to day 30, and the day played lies within that span.
  const decreed = { emergencyGrain: { startDay: 0, endDay: 30, effects } };
  const play = (decrees: typeof decreed | undefined) =>
    playWith(1, { ...country, cabinetStatus: getCabinetStatus([], decrees) });
  const [usual, strained] = [play(undefined), play(decreed)];
  expect(strained.modifiers.categoryProduction.gather).toBeCloseTo(
    (usual.modifiers.categoryProduction.gather ?? 0) + 0.3,
  );
  expect(strained.stability).toBeLessThan(usual.stability - 0.5);
  // Approval moves slowly: of the decreed 20 points, a fiftieth, or 0.4, shows after one day.
  expect(strained.classApproval.lumberjack).toBeCloseTo((usual.classApproval.lumberjack ?? 0) - 0.4);
});

it('says on which day and in which phase a country failed', () => {
  const country = { ...game().getState(), equippedIdeologies: [], tick: 12 };
  // Any draw of the dice now throws, so the day fails in whichever phase draws first. The pattern
  // below therefore leaves the phase's name open.
  vi.spyOn(Math, 'random').mockImplementation(() => {
    throw new Error('no dice');
  });
  expect(() => simulateTick(country)).toThrow(/^day 12, \w+: no dice$/);
});

it('tells a developer where silver moved past the books', () => {
  vi.stubGlobal('__QEL_DEBUG__', 'simulation');
  const told = vi.spyOn(console, 'info').mockReturnValue();
  const country = { ...game().getState(), equippedIdeologies: [] };
  const readWarnings = (silver: number): string[] => {
    told.mockClear();
    playWith(1, { ...country, resources: { ...country.resources, silver } });
    // Keeps only the first argument of each call, so the list of entries printed with the last
    // heading is not compared.
    return told.mock.calls.map(([text]) => String(text)).filter((text) => text.includes('[SIM'));
  };
  // A treasury of 500 should need no correction, while a debt of 5,000 is raised to zero without
  // an entry in the books.
  const [sound, forgiven] = [readWarnings(500), readWarnings(-5000)];
  expect(sound).toEqual([]);
  // The checkpoint shows slightly less than 5,000 because earlier phases had already brought in a
  // few silver before floorStocks wiped out the rest. The closing audit measures from the start of
  // the day and so shows the full 5,000.
  expect(forgiven).toEqual([
    expect.stringMatching(/SIM检查点:floorStocks.*silver变化: 499\d\.\d\d .*审计变化: 0\.00$/),
    expect.stringMatching(/SIM内部审计.*实际Δ: 5000\.00 .*起始: -5000\.00 .*结束: 0\.00$/),
    '🔴 [SIM内部审计] 各通道明细:',
  ]);
});
