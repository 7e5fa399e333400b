/*
 * Checks the views behind the building cards against the code they must agree with: the purchase
 * and upgrade actions for prices, and listOutputs for the figures on the building's sheet. Most
 * tests set up a small game, describe the farm and compare the result; one plays a whole day
 * first, so that the market and the books are filled by the simulation. The last test covers
 * isSameView, which decides whether a card has changed.
 */
import { expect, it } from 'vitest';
import { createBuildingActions } from '../../actions/buildings';
import { BUILDINGS_BY_ID } from '../../content/buildings';
import { TECHS } from '../../content/techs';
import { playDay } from '../../runtime/play-day';
import type { BuildingFinancialData } from '../../simulation/contract';
import { game } from '../../testing/game';
import { describeBuilding, isSameView } from './build-cards';
import { sumBuildingLevels } from './building-levels';
import { listOutputs } from './running-overview';

const { farm } = BUILDINGS_BY_ID;
/**
 * Enough of each listed good that price is no obstacle; tests then take away a single one.
 */
const rich = { silver: 1e6, wood: 1e6, stone: 1e6, food: 1e6, plank: 1e6, brick: 1e6, tools: 1e6 };

it('shows the price that is charged, ideologies and officials included', () => {
  const store = game({ resources: rich, modifiers: { officialEffects: { buildingCostMod: -0.1 } } });
  store.setBuildings((buildings) => ({ ...buildings, farm: 20 }));
  // Described before the purchase, because the price is worked out from the state and buying
  // changes the state.
  const { silverCost, affordable } = describeBuilding(farm, store.getState());
  createBuildingActions(store).buyBuilding('farm');
  expect(affordable).toBe(true);
  // The silver that left the treasury must equal the silver shown on the card.
  expect(store.getState().resources.silver).toBeCloseTo(1e6 - silverCost);
});

it.each(['wood', 'silver'])('offers nothing for sale without %s', (good) => {
  const view = describeBuilding(farm, game({ resources: { ...rich, [good]: 0 } }).getState());
  expect(view.affordable).toBe(false);
});

it('promises an upgrade only when the action would carry it out', () => {
  const techsUnlocked = TECHS.map(({ id }) => id);
  // Each call makes a new game that differs only in its silver, so the answer can turn on nothing
  // else.
  const view = (silver: number) =>
    describeBuilding(
      farm,
      game({ epoch: 3, techsUnlocked, buildings: { farm: 5 }, resources: { ...rich, silver } }).getState(),
    );
  expect(view(1e6).canUpgrade).toBe(true);
  // The goods are in stock, but their owners want to be paid.
  expect(view(1).canUpgrade).toBe(false);
});

it('shows the output that the sheet of the building shows, also of those that stand still', () => {
  const store = game({
    epoch: 3,
    techsUnlocked: TECHS.filter(({ epoch }) => epoch <= 3).map(({ id }) => id),
    buildings: { farm: 10, mine: 5, trading_post: 3 },
    popStructure: { peasant: 30, landowner: 5, merchant: 6 },
    population: 41,
    classWealth: { peasant: 1e4, landowner: 1e4, merchant: 1e4 },
    resources: rich,
  });
  // Without a played day there would be no simulated supply to compare.
  playDay(store);
  const state = store.getState();
  const outputs = (['farm', 'mine', 'trading_post'] as const).map((id) => {
    const building = BUILDINGS_BY_ID[id];
    // Staffing is passed as 0 here, while describeBuilding derives its own from the workers. The
    // rows must match all the same, and the trading post must show more than 0, so its figure
    // can't come from the staffing passed in.
    const sheet = listOutputs(
      building,
      sumBuildingLevels(building, state.buildings[id] ?? 0, state.buildingUpgrades[id]),
      1,
      0,
      state,
    );
    const card = describeBuilding(building, state).outputs.map(({ resource, actual }) => ({ resource, actual }));
    expect(card).toEqual(sheet.map(({ resource, actual }) => ({ resource, actual })));
    return card[0]?.actual;
  });
  // The mine has to show exactly 0, not drop out of the list: the population includes no one for
  // its work.
  expect(outputs).toEqual([expect.any(Number), 0, expect.any(Number)]);
  expect(outputs[2]).toBeGreaterThan(0);
});

it.each([
  ['luck alone', 1, false],
  ['idle hands', 0.8, true],
])('says that output is cut when it is low through %s', (_, actualMultiplier, isReduced) => {
  // Both cases supply 8 of a possible 10 food and list no reasons. Only actualMultiplier differs,
  // so the gap between 8 and 10 alone must not count as a cut.
  const { market, buildingFinancialData } = game({
    buildingFinancialData: { farm: { actualMultiplier, reductionReasons: [] as unknown } as BuildingFinancialData },
    market: {
      prices: {},
      wages: {},
      demand: {},
      supply: {},
      supplyBreakdown: { food: { buildings: { farm: 8 }, imports: 0 } },
    },
  }).getState();
  const flows = { input: {}, output: { food: 10 }, jobs: {} };
  expect(listOutputs(farm, flows, 1, 1, { market, buildingFinancialData })[0]?.isReduced).toBe(isReduced);
});

it('says why buildings bring nothing', () => {
  // A factor of 0.004 is 0.4 percent, which the text rounds to 0%.
  const reductionReasons = [{ type: 'staffing' as const, label: '人员不足', factor: 0.004 }];
  const books = { reductionReasons } as BuildingFinancialData;
  const idle = game({ buildings: { farm: 2 }, buildingFinancialData: { farm: books } }).getState();
  // Nobody works in the two farms and nothing is supplied, so the output of 0 is below the least
  // amount shown and the reason is added.
  expect(describeBuilding(farm, idle).outputs[0]).toMatchObject({ actual: 0, reductions: '人员不足 (0%)' });
  const supplyBreakdown = { food: { buildings: { farm: 8 }, imports: 0 } };
  // The same books with 8 food supplied: now there is something to show, and the reason has to
  // stay away.
  const busy = { ...idle, market: { ...idle.market, supplyBreakdown } };
  expect(describeBuilding(farm, busy).outputs[0]?.reductions).toBeUndefined();
});

it('changes a view only with the figures on the card', () => {
  // The jobFill entry wins over the books when workers are looked up, so these 3 peasants appear
  // as assigned.
  const state = game({ buildings: { farm: 2 }, jobFill: { farm: { peasant: 3 } } }).getState();
  const before = describeBuilding(farm, state);
  expect(before.jobs[0]).toMatchObject({ job: 'peasant', assigned: 3 });
  // A new market object with equal figures must not count as a change, although describeBuilding
  // makes new rows on each call. One more peasant or one more farm must.
  expect(isSameView(before, describeBuilding(farm, { ...state, market: { ...state.market } }))).toBe(true);
  expect(isSameView(before, describeBuilding(farm, { ...state, jobFill: { farm: { peasant: 4 } } }))).toBe(false);
  expect(isSameView(before, describeBuilding(farm, { ...state, buildings: { farm: 3 } }))).toBe(false);
});
