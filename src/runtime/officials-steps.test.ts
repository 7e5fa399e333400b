/*
 * Runs the officials' steps alone for one day, on a hand-made application in place of a whole
 * played day. passDay gives one official the means for a coup, and each test looks at next, into
 * which the steps write their changes. One test lets the coup happen and accounts for what leaves
 * with him; the other takes away one condition at a time.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { createMinisterAssignments } from '../state/defaults';
import { fixDice } from '../testing/dice';
import { game } from '../testing/game';
import { nation } from '../testing/nation';
import { official } from '../testing/official';
import { createCorps } from '../war/corps';
import type { DayApplication } from './application';
import { createLoopMemory } from './loop-memory';
import { runOfficialsSteps } from './officials-steps';

afterEach(() => vi.restoreAllMocks());

/** An official with three farms in his hands, and the day on which the dice are against the country. */
function passDay(fields: Parameters<typeof official>[0]) {
  fixDice(0);
  // One farm of level 1 and two of level 2, out of the country's five.
  const property = { totalCount: 3, byBuilding: { farm: 3 }, byBuildingLevel: { farm: { 1: 1, 2: 2 } } };
  const traitor = official({ id: 'traitor', name: '王安', wealth: 500, _propertySummary: property, ...fields });
  const store = game({
    daysElapsed: 300,
    officials: [traitor, official({ id: 'loyal' })],
    buildings: { farm: 5 },
    buildingUpgrades: { farm: { 1: 3, 2: 2 } },
    popStructure: { peasant: 100, official: 2 },
    population: 102,
    classWealth: { official: 800 },
    nations: [nation({ id: 'rome', wealth: 1 })],
    ministerAssignments: { ...createMinisterAssignments(), military: 'traitor', civic: 'loyal' },
    generals: [{ id: 'gen', officialId: 'traitor' }] as never,
    militaryCorps: [{ ...createCorps('甲'), generalId: 'gen' }],
  });
  // This stays what the day began with, while next is a copy with other nations: a step that went
  // by the old ones would bring back rome's wealth of 1.
  const state = store.getState();
  // The day has changed the world since.
  const next = { ...state, nations: [nation({ id: 'rome', wealth: 2 })] };
  const result = { classInfluence: {}, totalInfluence: 0 };
  const memory = createLoopMemory(state, 0);
  const dialogs: { id: string }[] = [];
  const application = { day: 300, store, game: state, next, result, memory, logs: [], dialogs };
  runOfficialsSteps(application as unknown as DayApplication);
  return { next, dialogs, memory };
}

it('lets a rich and disloyal official found a country with what is his, and nothing else', () => {
  const { next, dialogs } = passDay({ loyalty: 10, lowLoyaltyDays: 180 });
  expect(next.officials.map(({ id }) => id)).toEqual(['loyal']);
  // Farms: 5 - 3 = 2. Level 1 keeps 3 - 1 = 2, and level 2 falls to 2 - 2 = 0 and loses its key.
  expect([next.buildings.farm, next.buildingUpgrades.farm]).toEqual([2, { 1: 2 }]);
  // 800 less the 500 that the traitor takes.
  expect(next.classWealth.official).toBe(300);
  const leavers = 102 - next.population;
  expect(leavers).toBeGreaterThan(1);
  expect((next.popStructure.peasant ?? 0) + (next.popStructure.official ?? 0)).toBe(next.population);
  expect(next.nations).toMatchObject([
    { id: 'rome', wealth: 2 },
    { isRebelNation: true, isAtWar: true, population: leavers, warStartDay: 300 },
  ]);
  expect(dialogs[0]?.id).toMatch(/^bureaucratic_coup_traitor_/);
  expect(next).toMatchObject({
    ministerAssignments: { military: null, civic: 'loyal' },
    generals: [],
    militaryCorps: [{ generalId: null }],
    rebellionStates: { official: { organization: 50, stage: 'mobilizing' } },
  });
});

// Each row misses by one condition: a loyalty of 25, 179 days where 180 were enough, or two farms
// where three were.
it.each([
  { loyalty: 25, lowLoyaltyDays: 400 },
  { loyalty: 10, lowLoyaltyDays: 179 },
  {
    loyalty: 10,
    lowLoyaltyDays: 400,
    _propertySummary: { totalCount: 2, byBuilding: { farm: 2 }, byBuildingLevel: {} },
  },
])('keeps an official who is loyal, patient or poor: %j', (fields) => {
  expect(passDay(fields).next.officials).toHaveLength(2);
});
