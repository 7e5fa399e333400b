import { afterEach, expect, it, vi } from 'vitest';
import type { GameState } from '../state/game-state';
import { fixDice } from '../testing/dice';
import { game } from '../testing/game';
import { playDay } from './play-day';

// What was decided has to reach the day, and what the day brings the country: the same country twice, with the same
// dice and one difference. How much it comes to on the first evening follows from the rules.

afterEach(() => vi.restoreAllMocks());

type Country = Partial<Omit<GameState, 'treasuryChangeLog'>>;

const taxPolicies = game().getState().taxPolicies;

function play(difference: Country): GameState {
  fixDice(0.5);
  const store = game({
    epoch: 1,
    population: 440,
    popStructure: { peasant: 300, lumberjack: 60, merchant: 20, soldier: 20, unemployed: 40 },
    buildings: { farm: 100, lumber_camp: 20, trading_post: 10, hut: 200, barracks: 2 },
    resources: { silver: 50_000, food: 50_000, wood: 20_000, cloth: 20_000 },
    army: { militia: 20 },
    legitimacy: 100,
    nations: [],
    taxPolicies,
    ...difference,
  });
  playDay(store);
  return store.getState();
}

const headTax = ({ taxes }: GameState): number => taxes.breakdown.headTax;
const businessTax = ({ taxes }: GameState): number => taxes.breakdown.businessTax;
const armyCost = ({ dailyMilitaryExpense }: GameState): number => dailyMilitaryExpense?.dailyExpense ?? 0;

it.each<[string, Country, (after: GameState, plain: GameState) => number, number]>([
  [
    'who lacks legitimacy collects three tenths',
    { legitimacy: 0 },
    (after, plain) => headTax(after) / headTax(plain),
    0.3,
  ],
  ['a government of nobody has no legitimacy', { rulingCoalition: [] }, ({ legitimacy }) => legitimacy, 0],
  [
    'twice the head tax brings twice as much',
    {
      taxPolicies: {
        ...taxPolicies,
        headTaxRates: { peasant: 0.1, lumberjack: 0.1, merchant: 0.1, soldier: 0.1, unemployed: 0.1 },
      },
    },
    (after, plain) => headTax(after) / headTax(plain),
    2,
  ],
  [
    'twice the business tax brings twice as much',
    { taxPolicies: { ...taxPolicies, businessTaxRates: { farm: 0.06, lumber_camp: 0.06, trading_post: 0.06 } } },
    (after, plain) => businessTax(after) / businessTax(plain),
    2,
  ],
  [
    'twice the pay costs twice as much',
    { militaryWageRatio: 3 },
    (after, plain) => armyCost(after) / armyCost(plain),
    2,
  ],
  [
    'and the treasury pays it',
    { militaryWageRatio: 3 },
    (after, plain) => ((plain.resources.silver ?? 0) - (after.resources.silver ?? 0)) / armyCost(plain),
    1,
  ],
  [
    'an event that angers peasants by 50 points costs a fiftieth of them a day',
    { activeEventEffects: { approval: [{ stratum: 'peasant', currentValue: -50 }] } as never },
    (after, plain) => (after.classApproval.peasant ?? 0) - (plain.classApproval.peasant ?? 0),
    -1,
  ],
  [
    'an event that shakes the country by 20 points costs a twentieth of them a day',
    { activeEventEffects: { stability: [{ currentValue: -20 }] } as never },
    (after, plain) => after.stability - plain.stability,
    -1,
  ],
  [
    'an event that stops the farms',
    { activeEventEffects: { buildingProduction: [{ target: 'farm', currentValue: -2 }] } as never },
    ({ market }) => market.supply.food ?? 0,
    15,
  ],
])('%s', (_, difference, measure, expected) => {
  expect(measure(play(difference), play({}))).toBeCloseTo(expected, 1);
});
