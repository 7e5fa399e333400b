/*
 * Runs hand-written saves through restoreGame and createGameState and checks the game that comes
 * out. The first group holds saves in older shapes, each with the fields that must result. The
 * second holds values that a proper save would not contain, first a mixture in one JSON text and
 * then the same garbage in every field at once. Tests share no state except the console mock,
 * which is set up anew for each.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { createGameState, FIELD_NAMES, FIELDS } from './fields';
import type { GameState } from './game-state';
import { restoreGame } from './restore-game';

beforeEach(() => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  // Vitest runs a function returned from beforeEach as the cleanup after each test.
  return () => vi.restoreAllMocks();
});

/**
 * restoreGame yields a partial state, so the checks look at what createGameState makes of it,
 * which is a whole one.
 */
const restore = (save: Record<string, unknown>): GameState => createGameState(restoreGame(save));

describe('shapes of older saves', () => {
  // Each row is a title, a save with just the fields in question, and the part of the game to
  // compare. toMatchObject ignores further fields of an object, but a list must agree in length:
  // three recruits have to end up as one entry with count 3, and of the three organizations only
  // 'a' may remain. In the first two rows strata of 42 outweigh a total of 40, while 40.4 still
  // counts as 40.
  it.each<[string, Record<string, unknown>, Record<string, unknown>]>([
    ['the strata are counted, not the total', { population: 40, popStructure: { peasant: 42 } }, { population: 42 }],
    ['a rounding error is none', { population: 40, popStructure: { peasant: 40.4 } }, { population: 40 }],
    [
      'upgrades of buildings that no longer stand',
      { buildings: { farm: 3 }, buildingUpgrades: { farm: { 1: 2, 2: 3 }, mine: { 1: 1 }, loom_house: 'x' } },
      { buildingUpgrades: { farm: { 2: 3 } } },
    ],
    [
      'one day for all ministers',
      { lastMinisterExpansionDay: 250 },
      { lastMinisterExpansionDay: { global: 250, agriculture: 250, industry: 250, commerce: 250, civic: 250 } },
    ],
    [
      'a limit on expansion',
      { expansionSettings: { farm: { allowed: true, maxCount: 5 }, mine: 3 } },
      { expansionSettings: { farm: { allowed: true } } },
    ],
    ['bare quota targets', { quotaTargets: { food: 90 } }, { quotaTargets: { enabled: true, targets: { food: 90 } } }],
    [
      'one queue entry for each recruit',
      {
        militaryQueue: [1, 2, 3].map(() => ({ unitId: 'militia', status: 'waiting', remainingTime: 1, totalTime: 1 })),
      },
      { militaryQueue: [{ unitId: 'militia', status: 'waiting', remainingTime: 1, totalTime: 1, count: 3 }] },
    ],
    [
      'merchants under their old name',
      { merchantState: { assignments: { stone: 2 } } },
      { merchantState: { merchantAssignments: { stone_clan: 2 }, pendingTrades: [] } },
    ],
    [
      'organizations without a founder',
      { diplomacyOrganizations: { organizations: [{ id: 'a', members: ['player'] }, { id: 'b' }, null] } },
      { diplomacyOrganizations: { organizations: [{ id: 'a', founderId: 'player' }], lastGlobalGiftToPlayerDay: 0 } },
    ],
    [
      'production chains from before they were counted',
      { buildings: { quarry: 1, stone_workshop: 1 } },
      { completedChainsRecord: 1 },
    ],
    ['no time of its last auto-save but its own', { lastAutoSaveTime: 5 }, { lastAutoSaveTime: 5 }],
    ['a missing coalition, but not an empty one', { rulingCoalition: undefined }, { rulingCoalition: ['peasant'] }],
    [
      'settings from before a switch existed',
      { eventEffectSettings: { logVisibility: { showTradeLogs: true } }, ministerAssignments: { civic: 'off_1' } },
      {
        eventEffectSettings: {
          approval: { duration: 30 },
          logVisibility: { showTradeLogs: true, showOfficialLogs: false },
        },
        ministerAssignments: { civic: 'off_1', military: null },
      },
    ],
  ])('%s', (_case, save, expected) => expect(restore(save)).toMatchObject(expected));

  // The two results fit together: the rate of 2 gives 0.05 without a wage, and 0.05 / 0.5 = 0.1
  // with a wage of 0.5.
  it.each([
    ['by the wage that was paid', { peasant: 0.5 }, 0.1],
    ['by the rate alone where no wage is known', {}, 0.05],
  ])('head taxes become shares of the wage %s', (_case, wages, expected) => {
    const taxPolicies = { headTaxRates: { peasant: 2, worker: 0 }, resourceTariffMultipliers: { food: 2 } };
    const { taxPolicies: restored } = restore({ taxPolicies, market: { wages } });
    // The share is a computed fraction, so it is compared with a tolerance.
    expect(restored.headTaxRates.peasant).toBeCloseTo(expected);
    // A rate of 0 must stay 0, and the single tariff multiplier of 2 must appear for exports and
    // imports alike.
    expect(restored).toMatchObject({
      headTaxRates: { worker: 0 },
      exportTariffMultipliers: { food: 2 },
      importTariffMultipliers: { food: 2 },
      _headTaxVersion: 3,
    });
  });

  it('investments of one kind count as one holding, but none that rests takes a working one along', () => {
    const holding = { targetNationId: 'stone_clan', buildingId: 'farm', ownerStratum: 'merchant', status: 'operating' };
    const resting = { ...holding, status: 'suspended', count: 2, investmentAmount: 50 };
    // The suspended holding is first here but last in the expected result. Lists are compared by
    // position, so the order is checked along with the sums.
    const list = [
      resting,
      { ...holding, count: 3, investmentAmount: 600, createdDay: 40 },
      { ...holding, count: 1, investmentAmount: 200, createdDay: 25 },
    ];
    // The two working holdings add up to 3 + 1 = 4 and 600 + 200 = 800 and keep the earlier day,
    // 25; the suspended one keeps its own count and amount.
    const merged = [{ count: 4, investmentAmount: 800, createdDay: 25 }, resting];
    expect(restore({ overseasInvestments: list }).overseasInvestments).toMatchObject(merged);
    expect(restore({ foreignInvestments: list }).foreignInvestments).toMatchObject(merged);
  });
});

describe('a save from outside', () => {
  it('brings no open event, report or battle, no endless figures and no keys that change what a map is', () => {
    // The save has to be JSON text: JSON.parse makes '__proto__' an ordinary key, where an object
    // literal would set the prototype, and it reads 1e999 as Infinity.
    const text = `{
      "resources": { "food": 1e999, "wood": "7", "stone": 4, "__proto__": { "iron": 5 }, "constructor": 3 },
      "currentEvent": { "name": "<img onerror=alert(1)>" }, "battleResult": {}, "festivalModal": {}, "epoch": 99,
      "buildings": { "farm": -3, "mine": 2 }, "army": { "militia": -1, "archer": 5 },
      "militaryQueue": [{ "unitId": "militia", "count": -3 }, { "unitId": "archer", "count": 3 }],
      "priceHistory": { "food": [1, "dear", 2] }, "market": { "priceHistory": { "food": ["cheap", 3] } },
      "lastAutoSaveTime": 9e15, "annualReportHistory": [{ "year": 1 }, { "reportData": { "current": {}, "changes": 4 } }, 5],
      "pendingIdeologyEmergence": { "candidates": [{ "id": "constructor", "effects": { "taxIncome": 9 } }] },
      "difficulty": "toString", "logs": [{ "html": 1 }, "a line"], "techsUnlocked": [null, 3]
    }`;
    const game = restore(JSON.parse(text));
    // toEqual allows no further resources: the endless figure, the text '7' and both unsafe keys
    // must be gone.
    expect(game.resources).toEqual({ stone: 4 });
    // toEqual does not compare prototypes, so a replaced one has to be looked for separately.
    expect(Object.getPrototypeOf(game.resources)).toBe(Object.prototype);
    // The saved time lies far in the future and must be cut to the present. Date.now() is read
    // after the restoring, so it cannot be the smaller of the two.
    expect(game.lastAutoSaveTime).toBeLessThanOrEqual(Date.now());
    // Lists and maps lose only their bad entries, while a field with nothing usable left falls
    // back to its default. Epoch 99 is cut to 9, the last one, so this figure depends on the
    // number of epochs. 'toString' must not pass as a difficulty merely because every object
    // inherits it.
    expect(game).toMatchObject({
      buildings: { mine: 2 },
      army: { archer: 5 },
      militaryQueue: [{ unitId: 'archer' }],
      priceHistory: { food: [1, 2] },
      market: { priceHistory: { food: [3] } },
      currentEvent: null,
      battleResult: null,
      festivalModal: null,
      epoch: 9,
      annualReportHistory: [],
      pendingIdeologyEmergence: null,
      difficulty: 'easy',
      logs: ['a line'],
      techsUnlocked: [],
    });
  });

  it.each([null, 7, 'text', [], [null, 7], {}, { a: null }, true])(
    'is a whole game when every field is %j',
    (garbage) => {
      // Each field gets its own clone, because restoreGame cleans its input in place and a shared
      // object would link the fields.
      const game = restore(Object.fromEntries(FIELD_NAMES.map((name) => [name, structuredClone(garbage)])));
      const fresh = createGameState();
      // Lists are told apart from other objects, as typeof gives 'object' for both.
      const kind = (value: unknown): string => (Array.isArray(value) ? 'list' : typeof value);
      for (const name of FIELD_NAMES) {
        // Fields that are null by default are skipped, since null says nothing about the kind they
        // may hold. The name is compared along with the kind so that a failure shows which field
        // it was.
        if (FIELDS[name].initial() !== null) expect([name, kind(game[name])]).toEqual([name, kind(fresh[name])]);
      }
      // The right kind is not enough for nations: garbage entries such as null or 7 must not
      // survive as nations without an id.
      expect(game.nations.every(({ id, population }) => id && population >= 0)).toBe(true);
    },
  );
});
