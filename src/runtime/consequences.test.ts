/*
 * Plays whole days through playDay and reads the effects from the state. Most tests call play
 * twice, once plain and once with a difference, and compare what sumBookings finds in the treasury
 * log or what the state shows. The dice are fixed, so the two runs differ in nothing but what the
 * test has set. The last test builds a fuller country of its own, in which many kinds of daily
 * business fall together.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { STRATUM_IDS } from '../content/strata';
import type { ActiveEventEffects } from '../events/records';
import { createActiveEventEffects } from '../state/defaults';
import type { GameState } from '../state/game-state';
import { fixDice } from '../testing/dice';
import { game } from '../testing/game';
import { nation } from '../testing/nation';
import { official } from '../testing/official';
import { createForeignInvestment, createOverseasInvestment } from '../world/investment/holdings';
import { playDay } from './play-day';

// What was decided has to reach the day, and what the day brings the country. The same country plays the same day with
// one difference: how much it makes follows from the rules.

afterEach(() => vi.restoreAllMocks());

type Country = Partial<Omit<GameState, 'treasuryChangeLog'>>;

/**
 * The policies of a new game, so that a difference can alter some rates and keep the rest.
 */
const taxPolicies = game().getState().taxPolicies;

function play(difference: Country): GameState {
  // Comes before the country is made, so that both runs of a comparison start under the same dice.
  fixDice(0.5);
  // The difference is spread last and replaces whole fields. A test that gives buildings, for
  // example, has to give all of them.
  const store = game({
    epoch: 1,
    population: 440,
    popStructure: { peasant: 300, lumberjack: 60, merchant: 20, soldier: 20, unemployed: 40 },
    buildings: { farm: 100, lumber_camp: 20, trading_post: 10, hut: 200, barracks: 2 },
    resources: { silver: 50_000, food: 50_000, wood: 20_000, cloth: 20_000 },
    army: { militia: 20 },
    legitimacy: 100,
    nations: [],
    ...difference,
  });
  playDay(store);
  return store.getState();
}

/** What came into the treasury, or left it, for one reason. */
const sumBookings = ({ treasuryChangeLog }: GameState, reason: string): number =>
  treasuryChangeLog.reduce((sum, entry) => sum + (entry.reason === reason ? entry.amount : 0), 0);

/**
 * The ratio of 2 holds only while these are double the plain rates, which makes those 0.05 for
 * heads and 0.03 for these businesses. If the plain ones change, these have to follow.
 */
const DOUBLE_RATES = {
  ...taxPolicies,
  headTaxRates: Object.fromEntries(STRATUM_IDS.map((id) => [id, 0.1])),
  businessTaxRates: { farm: 0.06, lumber_camp: 0.06, trading_post: 0.06 },
};
/**
 * At a price of 1, the soldiers' 30 food and 11 silver come to 41. At 0.5 the food costs 15, which
 * makes 26, so the ratio is about 0.63.
 */
const CHEAP_GRAIN = { enabled: true, governmentBuyPrices: {}, governmentSellPrices: { food: 0.5 } };

// Each row gives one difference, the booking it should move, and the expected quotient of the
// changed day and the plain one. The wage ratio of 3 counts as double pay, so that row leans on a
// plain ratio of 1.5.
it.each<[string, Country, reason: string, ratio: number]>([
  ['a government without legitimacy collects three tenths', { legitimacy: 0 }, 'headTax', 0.3],
  ['twice the head tax brings twice as much', { taxPolicies: DOUBLE_RATES }, 'headTax', 2],
  ['twice the business tax brings twice as much', { taxPolicies: DOUBLE_RATES }, 'businessTax', 2],
  ['soldiers on double pay cost twice as much', { militaryWageRatio: 3 }, 'expense_army_maintenance', 2],
  // 30 of it a day, and 11 silver.
  [
    'soldiers cost less where the state sells grain at half the price',
    { priceControls: CHEAP_GRAIN },
    'expense_army_maintenance',
    26 / 41,
  ],
])('%s', (_, difference, reason, ratio) => {
  // Expenses and income can be treated alike, because a common sign cancels out. If the plain day
  // books nothing for the reason, the quotient is no finite number and the test fails, so a
  // misspelt reason can't pass.
  expect(sumBookings(play(difference), reason) / sumBookings(play({}), reason)).toBeCloseTo(ratio);
});

it('has no legitimacy when nobody governs', () => {
  // The country starts with 100, so the 0 is the day's own finding.
  expect(play({ rulingCoalition: [] }).legitimacy).toBe(0);
});

it('feels what events have stirred up', () => {
  // Puts the given lists over an empty set of effects, so that the other kinds are still there for
  // the day to read.
  const playWith = (effects: Partial<ActiveEventEffects>) =>
    play({ activeEventEffects: { ...createActiveEventEffects(), ...effects } });
  const plain = play({});
  const angry = playWith({ approval: [{ stratum: 'peasant', currentValue: -50 }] });
  // One day passes on a fiftieth of what was stirred up: -50 lowers approval by 1. For stability
  // below it is a twentieth, so -20 takes away 1 as well.
  expect((angry.classApproval.peasant ?? 0) - (plain.classApproval.peasant ?? 0)).toBeCloseTo(-50 / 50);
  expect(playWith({ stability: [{ currentValue: -20 }] }).stability - plain.stability).toBeCloseTo(-20 / 20);
  // A value of -2 takes more than the whole harvest. The farms then bring nothing rather than a
  // negative amount, and 15 food remain.
  const flooded = playWith({ buildingProduction: [{ target: 'farm', currentValue: -2 }] });
  // That of ten trading posts.
  expect(flooded.market.supply.food).toBeCloseTo(15);
});

it('lets everybody live through the day', () => {
  // Takes the lowest draw throughout, in place of the middle one the other tests use.
  fixDice(0);
  // A war is recorded with both nations, so red and blue each get the entry that names the other.
  const atWar = (enemy: string) => ({ [enemy]: { isAtWar: true, warStartDay: 1, linePosition: 50 } });
  // The 630 days divide by 7 as well as by 30. What the checks below expect is prepared here, such
  // as a recruit with one day of training left and a cooldown of 5.
  const store = game({
    epoch: 1,
    techsUnlocked: ['pottery', 'tool_making'],
    // A day of weekly and monthly business.
    daysElapsed: 630,
    population: 100,
    popStructure: { peasant: 60, soldier: 1, unemployed: 39 },
    buildings: { farm: 20, loom_house: 1, hut: 60, barracks: 1 },
    militaryQueue: [{ unitId: 'militia', count: 1, status: 'training', remainingTime: 1, totalTime: 1 }],
    classWealth: { peasant: 1e6 },
    resources: { silver: 50_000, food: 50_000, wood: 20_000, stone: 5000, tools: 5000 },
    officials: [official({ id: 'minister', salary: 50 })],
    ministerAssignments: { industry: 'minister' } as never,
    ministerAutoExpansion: { industry: true },
    diplomaticReputation: 80,
    actionCooldowns: { arrest_worker: 5 },
    overseasInvestments: [
      createOverseasInvestment({ buildingId: 'farm', targetNationId: 'vassal', ownerStratum: 'merchant' })!,
    ],
    foreignInvestments: [createForeignInvestment({ buildingId: 'farm', ownerNationId: 'blue' })!],
    nations: [
      nation({ id: 'learned', _scienceAccum: 1e4, _cultureAccum: 1e4, wealth: 1e5, _lastEpochUpgradeTick: -1e4 }),
      nation({ id: 'vassal', vassalOf: 'player', vassalType: 'vassal', tributeRate: 0.1 }),
      nation({ id: 'red', foreignWars: atWar('blue'), treaties: [{ type: 'trade_agreement', endDay: 200 }] }),
      nation({ id: 'blue', foreignWars: atWar('red') }),
    ],
  });
  playDay(store);
  // Nations and bookings are taken out because they are checked on their own below.
  const { nations, treasuryChangeLog, ...after } = store.getState();
  expect(after).toMatchObject({
    actionCooldowns: { arrest_worker: 4 },
    army: { militia: 1 },
    // Rich farmers improve one a day, fame fades, and officials learn.
    buildingUpgrades: { farm: { 1: 1 } },
    diplomaticReputation: expect.closeTo(79.95),
    officials: [{ xp: 3 }],
    overseasInvestments: [{ dailyProfit: expect.any(Number) }],
  });
  // The war is over for want of anything to win, and so is the treaty.
  expect(nations[2]).toMatchObject({ foreignWars: { blue: { isAtWar: false } }, treaties: [] });
  // Nations are found by their place in the list, so these checks rely on the day keeping its
  // order: 0 is the learned one, 2 is red.
  expect(nations[0]).toMatchObject({ epoch: 1, stability: expect.any(Number) });
  // Other bookings may stand between these, in whatever order. Each of the four has its cause
  // above: the vassal's tribute rate, the minister who may expand, blue's farm and the minister's
  // salary.
  expect(treasuryChangeLog.map(({ reason }) => reason)).toEqual(
    expect.arrayContaining([
      'vassal_tribute_income',
      'minister_expansion',
      'foreign_investment_tax',
      'official_salary',
    ]),
  );
});
