/*
 * Runs whole phases on small prepared days and compares the results with fixed figures. Three
 * helpers do the preparing: trade moves the price of one good by a morning, brew lets ten
 * breweries work for a day, and govern settles influence and stability for two strata. Each fills
 * in only what its formula needs and returns what the tables check, so a row names just the
 * conditions that differ from the usual case.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import type { PerResource, PerStratum, ResourceId } from '../../content/records';
import { RESOURCES } from '../../content/resources';
import { STRATUM_IDS } from '../../content/strata';
import { startDay } from '../../testing/day';
import { fixDice } from '../../testing/dice';
import { nation } from '../../testing/nation';
import { prepareJobs } from './job-slots';
import { updateMarket } from './market';
import { runProduction } from './production';
import { settleInfluence, settleStability } from './stability';

// The main formulas of the day with figures that were worked out on paper. A row that fails is a changed rule: work it
// out anew from the rule, never from what the game prints.

afterEach(() => vi.restoreAllMocks());

interface Trade {
  /** Of a good that is asked for once a day. */
  stock: number;
  /**
   * The price the day starts from, not the usual price of the good.
   */
  price: number;
  enemies?: number;
  /** Each fought by two others. */
  warsAbroad?: number;
  /**
   * How many brickworks stand. Only with some of them do the tests let stonePrice and businessTax
   * matter.
   */
  kilns?: number;
  stonePrice?: number;
  businessTax?: number;
  /** What ideologies add to the price, or take off it. */
  decreed?: number;
}

/** The price of the next morning. */
function trade(
  good: ResourceId,
  { stock, price, enemies = 0, warsAbroad = 0, kilns = 0, stonePrice = 3, businessTax = 0.03, decreed = 0 }: Trade,
): number {
  // A war abroad needs both sides, so the nations are made in pairs that name each other.
  const fight = (id: string, enemy: string) => nation({ id, foreignWars: { [enemy]: { isAtWar: true } } });
  const day = startDay({
    difficulty: 'normal',
    population: 0,
    buildings: { brickworks: kilns },
    resources: { [good]: stock },
    market: { ...startDay().params.market, prices: { [good]: price, stone: stonePrice }, wages: {} },
    nations: [
      ...Array.from({ length: enemies }, (_, at) => nation({ id: `enemy_${at}`, isAtWar: true })),
      ...Array.from({ length: warsAbroad }, (_, at) => [fight(`a${at}`, `b${at}`), fight(`b${at}`, `a${at}`)]).flat(),
    ],
  });
  // With one unit asked for each day, the stock is also the number of days it lasts.
  day.demand[good] = 1;
  day.bonuses.ideoResourcePriceMod = { [good]: decreed };
  day.businessTaxRates.brickworks = businessTax;
  updateMarket(day);
  return day.newPrices[good] ?? 0;
}

describe('the price of bricks, 6 silver at a stock for 54 days,', () => {
  // The result is one morning's step, not the price finally reached. At a fifth of the stock the
  // step is a fifth of the gap: from 6 to 7.8 means heading for 15. Two enemies at a fortieth each
  // would mean 6.3, of which the first morning brings only 0.01725.
  it.each<[string, Trade, number]>([
    ['stays', { stock: 54, price: 6 }, 6],
    ['rises a little at half the stock', { stock: 27, price: 6 }, 6.13125],
    ['rises by a fifth of the gap at a fifth of it', { stock: 10.8, price: 6 }, 7.8],
    ['soars when hardly any are left', { stock: 2.7, price: 6 }, 20.4],
    ['soars even more when there are none', { stock: 0, price: 6 }, 32.35556],
    ['falls a little at half as much again', { stock: 81, price: 6 }, 5.97244],
    ['falls at two and a half times the stock', { stock: 135, price: 6 }, 5.86875],
    ['falls at four times the stock', { stock: 216, price: 6 }, 5.68275],
    ['heads for a fifth of it in a glut', { stock: 5400, price: 6 }, 5.184],
    ['comes down slowly from a dear year', { stock: 54, price: 100 }, 82.046],
    ['rises by a fortieth for each enemy', { stock: 54, price: 6, enemies: 2 }, 6.01725],
    ['rises by a hundredth for each war among others', { stock: 54, price: 6, warsAbroad: 2 }, 6.00636],
    ['falls where an ideology wants them cheap', { stock: 54, price: 6, decreed: -0.2 }, 5.904],
    [
      'follows half of what they cost to make, a twentieth of tax on the stone included',
      { stock: 54, price: 6, kilns: 1, stonePrice: 50 },
      6.93386,
    ],
    [
      'follows a business tax up to three tenths of that cost',
      { stock: 54, price: 6, kilns: 1, stonePrice: 50, businessTax: 5 },
      7.6868,
    ],
  ])('%s', (_, market, expected) => {
    // Four digits allow an error of less than 0.00005, which the small steps for wars need.
    expect(trade('brick', market)).toBeCloseTo(expected, 4);
  });
});

// The stocks are the same fractions as for bricks: 146 days keep the price, then come a half, a
// fifth, a twentieth and nothing.
it.each<[number, number]>([
  [146, 1],
  [73, 1.01088],
  [29.2, 1.22],
  [7.3, 83.93415],
  [0, 349.7742],
])('food for %d days at 1 silver costs %d the next morning', (stock, expected) => {
  expect(trade('food', { stock, price: 1 })).toBeCloseTo(expected, 4);
});

it.each<[number, number]>([
  [7.3, 9.68794],
  [0, 35.24967],
])('without a highest price, food for %d days heads for at most fifty times its usual price: %d', (stock, expected) => {
  // Hides the highest price of food for this test only, since RESOURCES is shared and afterEach
  // restores it. The same empty stock then gives 35.25 instead of 349.77.
  vi.spyOn(RESOURCES.food, 'maxPrice', 'get').mockReturnValue(undefined);
  expect(trade('food', { stock, price: 1 })).toBeCloseTo(expected, 4);
});

interface Brewing {
  approval?: PerStratum;
  people?: PerStratum;
  food?: number;
  alePrice?: number;
}

/**
 * Ten breweries: 30 artisans own them and pay 20 workers, who are used to 2 silver a day. A day's ale takes 30 food and
 * 5 wood, 42 silver with the tax on them, and 3 % of its worth go to the state.
 */
function brew({ approval = {}, people = {}, food = 1000, alePrice = 6 }: Brewing) {
  // A roll of 0.5 lies in the middle of the output's variation, so the breweries make exactly what
  // is planned.
  fixDice(0.5);
  const prices: PerResource = { food: 1, wood: 2, cloth: 1.5, ale: alePrice };
  const popStructure = { artisan: 30, worker: 20, peasant: 10 };
  const day = startDay({
    epoch: 2,
    techsUnlocked: ['brewing'],
    buildings: { brewery: 10 },
    population: 60,
    popStructure,
    classApproval: approval,
    classWealth: { artisan: 1e5 },
    resources: { food, wood: 1000, silver: 1000 },
    market: { ...startDay().params.market, prices, wages: { worker: 2 } },
  });
  prepareJobs(day);
  // Set again after prepareJobs, so that production sees exactly these numbers of people, whatever
  // that step did to them. The row's own numbers come last and win.
  Object.assign(day.popStructure, popStructure, people);
  runProduction(day);
  // Food used is read from the stock, and profit from the owners' wealth, which at 100000 is far
  // above any wage bill here.
  return {
    ale: day.supply.ale ?? 0,
    grain: food - (day.resources.food ?? 0),
    wage: day.buildingFinancialData.brewery?.paidWagePerWorkerByRole.worker ?? 0,
    profit: day.wealth.artisan - 1e5,
  };
}

describe('ten breweries', () => {
  // The first row: 30 ale at 6 bring 180; less 42 for materials, 81.6 for 20 workers at 4.08 and
  // 5.4 of tax, 51 remain. With ale at 2, 60 less 42, 28.8 and 1.8 is a loss of 12.6. At a price
  // of 1 nothing is made or bought, and the 16 silver of wages are the whole loss.
  it.each<[string, Brewing, ale: number, wage: number, profit: number]>([
    ['share a good price with their workers', {}, 30, 4.08, 51],
    ['make 3 tenths, and pay as little, when the workers strike', { approval: { worker: 0 } }, 9, 1.224, 15.3],
    ['make no less when the owners strike too', { approval: { worker: 0, artisan: 0 } }, 9, 1.224, 15.3],
    ['don’t care who strikes elsewhere', { approval: { peasant: 0, worker: 1 } }, 30, 4.08, 51],
    ['make half with half the workers, who earn no less', { people: { worker: 10 } }, 15, 4.08, 25.5],
    ['make half with half the owners, and have work for half', { people: { artisan: 15 } }, 15, 2.04, 25.5],
    ['make half of half the grain', { food: 15 }, 15, 2.04, 25.5],
    ['pay less for cheap ale', { alePrice: 2 }, 30, 1.44, -12.6],
    ['make none at a loss, but pay who came', { alePrice: 1 }, 0, 0.8, -16],
  ])('%s', (_, conditions, ale, wage, profit) => {
    const result = brew(conditions);
    // The default precision of two digits is enough here: an error below 0.005.
    expect(result.ale).toBeCloseTo(ale);
    // As much of the one as of the other.
    expect(result.grain).toBeCloseTo(ale);
    expect(result.wage).toBeCloseTo(wage);
    expect(result.profit).toBeCloseTo(profit);
  });
});

/**
 * Zero wealth for all strata, so that only the 3000 and 1000 silver given in govern make up the
 * total.
 */
const NOBODY: PerStratum = Object.fromEntries(STRATUM_IDS.map((id) => [id, 0]));

interface Society {
  rulingCoalition?: ('peasant' | 'merchant')[];
  approval?: PerStratum;
  legitimacyBonus?: number;
}

/** A hundred peasants have 57.5 of the say, ten merchants with a quarter of the wealth 37.5. */
function govern({ rulingCoalition = [], approval = {}, legitimacyBonus = 0 }: Society) {
  const day = startDay({
    rulingCoalition,
    classApproval: { peasant: 60, merchant: 50, ...approval },
    classWealth: { ...NOBODY, peasant: 3000, merchant: 1000 },
    currentStability: 50,
  });
  // Written after startDay, so these are the numbers that influence is counted from.
  Object.assign(day.popStructure, { peasant: 100, merchant: 10 });
  day.bonuses.legitimacyBonus = legitimacyBonus;
  // Stability weighs approval by the shares of influence, so this must come first. updateBuffs
  // isn't run, and the rows for stability show approval alone.
  settleInfluence(day);
  settleStability(day);
  return day;
}

// Peasants hold 57.5 of 95 points, which is 60.53 %, and merchants the other 39.47 %. The taxes
// collected run from 0.3 without any legitimacy to 1 at 100 points: 0.3 + 0.7 × 0.3947 = 0.5763.
// For everybody the bonus would lead to 120, which is cut to 100.
it.each<[string, number, number, Society]>([
  ['nobody', 0, 0.3, {}],
  ['merchants', 39.47368, 0.57632, { rulingCoalition: ['merchant'] }],
  ['peasants', 60.52632, 0.72368, { rulingCoalition: ['peasant'] }],
  ['peasants with good officials', 72.63158, 0.80842, { rulingCoalition: ['peasant'], legitimacyBonus: 0.2 }],
  ['everybody', 100, 1, { rulingCoalition: ['peasant', 'merchant'], legitimacyBonus: 0.2 }],
])('a government of %s is legitimate by %d points and collects %d of the taxes', (_, legitimacy, taxes, society) => {
  const day = govern(society);
  expect(day.legitimacy).toBeCloseTo(legitimacy, 4);
  expect(day.legitimacyTaxModifier).toBeCloseTo(taxes, 4);
});

it.each<[string, Society, number, number]>([
  ['rises a little where most are content', {}, 50.30263, 1.00303],
  ['rises where all are', { approval: { peasant: 90, merchant: 90 } }, 52, 1.02],
  ['falls where the many are angry', { approval: { peasant: 0 } }, 48.48684, 0.98487],
])('stability %s', (_, society, stability, efficiency) => {
  const day = govern(society);
  expect(day.stability).toBeCloseTo(stability, 4);
  expect(day.efficiency).toBeCloseTo(efficiency, 4);
});
