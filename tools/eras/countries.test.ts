/*
 * Puts a recorded country into a fresh game, sends it through a save and a load, plays sixty idle
 * days and checks the outcome in two ways: by bounds that are the same for each era, and by a
 * snapshot of its rounded figures. The save comes before the days, so that it is the loaded
 * country that has to live. Dice and clocks are global, hence they are put back after each test.
 */
import { afterEach, expect, it, vi } from 'vitest';
import type { PerStratum } from '../../src/content/records';
import { replaceClock } from '../../src/platform/clock';
import { sumValues } from '../../src/platform/numbers';
import { replaceBudgetClock } from '../../src/simulation/tick-scheduler';
import type { GameState } from '../../src/state/game-state';
import { ERAS } from '../../src/testing/country';
import { fixDice } from '../../src/testing/dice';
import { findFaults } from '../play/faults';
import { continueCountry, playDays, startCountry, writeSave } from '../play/game';
import { settleCountry } from './country';

const DAYS = 60;

const random = Math.random;
afterEach(() => {
  // This undoes spies only; a plain assignment to Math.random and replaced clocks have to be put
  // back by hand.
  vi.restoreAllMocks();
  Math.random = random;
  replaceClock(() => Date.now());
  replaceBudgetClock(() => performance.now());
});

/** What moves with the balance. Silver and goods by the day; approval, organization and the like in points. */
function readFigures(game: GameState) {
  const { resources, market, economicIndicators, taxes, popStructure, population, rebellionStates } = game;
  const known = game.nations.filter(({ id, discovered }) => discovered && id !== 'player');
  // Weighted by heads: 60 people at 50 and 40 at 100 give 70. A stratum without a figure adds 0,
  // but its people still count.
  const perPerson = (figures: PerStratum): number => sumValues(popStructure, (id) => figures[id] ?? 0) / population;
  // A plain mean, in which a small nation weighs as much as a large one.
  const perNation = (read: (nation: (typeof known)[number]) => number): number =>
    known.reduce((sum, nation) => sum + read(nation), 0) / known.length;
  return {
    people: population,
    homes: game.maxPop,
    unemployed: popStructure.unemployed,
    approval: perPerson(game.classApproval),
    stability: game.stability,
    legitimacy: game.legitimacy,
    mostOrganized: Math.max(...Object.values(rebellionStates).map(({ organization }) => organization)),
    treasury: resources.silver,
    taxes: taxes.total,
    armyCost: game.dailyMilitaryExpense?.dailyExpense,
    wealthPerPerson: game.totalWealth / population,
    wage: perPerson(market.wages),
    product: economicIndicators.gdp.total,
    priceIndex: economicIndicators.cpi.index,
    foodPrice: market.prices.food,
    clothPrice: market.prices.cloth,
    toolsPrice: market.prices.tools,
    food: resources.food,
    science: resources.science,
    culture: resources.culture,
    peopleOfNations: perNation(({ population: people }) => people),
    wealthOfNations: perNation(({ wealth }) => wealth),
    relations: perNation(({ relation = 50 }) => relation),
  };
}

/**
 * The figures lie in `__snapshots__`. Who changes the balance on purpose records them anew with
 * `npx vitest run tools/eras -u`, and reads what `git diff` says of it.
 */
it.each(ERAS)('has a country of era %i at hand that loads, lives, and fares as recorded', (epoch) => {
  // Silenced, but the calls are kept, to be searched below for messages marked as the save's.
  const warned = vi.spyOn(console, 'warn').mockReturnValue();
  const settled = startCountry({ difficulty: 'normal' });
  settleCountry(settled, epoch);
  const store = continueCountry(writeSave(settled));
  expect(warned.mock.calls.filter(([text]) => String(text).includes('[Save'))).toEqual([]);
  const before = store.getState();
  // A rule that comes to throw more often, or less, changes nothing for the others.
  fixDice(0.5);
  playDays(store, DAYS, 'idle');
  const game = store.getState();
  expect(game.epoch).toBe(epoch);
  // Less than a twentieth of the people may be lost, and homes may fall short of the people by
  // less than a tenth.
  expect(game.population).toBeGreaterThan(0.95 * before.population);
  expect(game.maxPop).toBeGreaterThan(0.9 * game.population);
  // More than one unit of food a head must be left at the end.
  expect(game.resources.food).toBeGreaterThan(game.population);
  expect(game.resources.silver).toBeGreaterThan(before.resources.silver ?? 0);
  expect(findFaults(game)).toEqual([]);
  const figures = Object.entries(readFigures(game));
  // Three significant digits let most small shifts pass: 12,345 is kept as 12,300. A missing
  // figure becomes NaN.
  expect(Object.fromEntries(figures.map(([name, value]) => [name, Number(value?.toPrecision(3))]))).toMatchSnapshot();
});
