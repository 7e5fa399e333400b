import type { GameActions } from '../../src/actions/game-actions';
import { BUILDINGS } from '../../src/content/buildings';
import { getSatisfactionThreshold } from '../../src/content/difficulty';
import type { PerBuilding, PerStratum, ResourceId, StratumId } from '../../src/content/records';
import { getResourceBasePrice } from '../../src/content/resources';
import { STRATA, STRATUM_IDS } from '../../src/content/strata';
import { getBusinessTaxRate, getHeadTaxRate } from '../../src/content/taxes';
import { GRIEVANCE_TYPES } from '../../src/government/strata/demands';
import type { GameState } from '../../src/state/game-state';
import type { GameStore } from '../../src/state/game-store';
import { getGoal, getMissingForEra, getNextPrice } from './learning';
import { BASICS, countDaysLeft, FORESIGHT_DAYS, getYieldFactor, isGood, isTreasuryFull, listGoods } from './works';

const HIGHEST_RATE = 0.15;
const STEP = 0.01;
/** Who is less content than this wants a lighter tax, on any level. */
const CONTENT = 45;
/** Above the approval at which a stratum stops organising. */
const MARGIN = 6;
const ROOM_FOR_MORE = 8;
/** Nobody of less than this is asked for more. */
const HAPPY = 65;
/** Organised so far, a stratum is on its way to a revolt. */
const RESTLESS = 25;
const SALES_STEP = 0.05;
const LOWEST_SALES_TAX = 0.05;
const HIGHEST_SALES_TAX = 0.5;
const YEAR = 360;
/** Of the usual one. */
const GOOD_PRICE = 1.2;
/** Of the next era's price. */
const SHARE_IN_HAND = 0.5;
/** Share of the people whose poverty counts. */
const MANY = 0.02;
const POVERTY: ReadonlySet<string> = new Set(['贫困', '赤贫']);
/** No merchant pays six times the price. */
const CLOSED_BORDER = 5;

/** Approval below which a stratum asks for something. */
const getContentment = (difficulty: string): number => Math.max(CONTENT, getSatisfactionThreshold(difficulty) + MARGIN);

/** Whether a stratum organises, and goes on with it. */
export const isRestless = ({ classApproval, difficulty, rebellionStates }: GameState, id: StratumId): boolean =>
  (rebellionStates[id]?.organization ?? 0) > RESTLESS && (classApproval[id] ?? 50) < getContentment(difficulty);

/** Who is content pays a little more, who isn't a little less; nobody does while the treasury is full. */
export function adjustTaxes(store: GameStore, { setTaxRates }: GameActions): void {
  const game = store.getState();
  const content = getContentment(game.difficulty);
  const isFull = isTreasuryFull(game);
  const rates: PerStratum = {};
  for (const id of STRATUM_IDS) {
    if (!game.popStructure[id]) continue;
    const rate = getHeadTaxRate(id, game.taxPolicies.headTaxRates);
    const approval = game.classApproval[id] ?? 50;
    if (approval > Math.max(HAPPY, content + ROOM_FOR_MORE) && !isFull) rates[id] = Math.min(HIGHEST_RATE, rate + STEP);
    else if (approval < content || isFull) rates[id] = Math.max(0, rate - STEP);
  }
  setTaxRates('head', rates);
}

const asksForRelief = ({ rebellionStates }: GameState, id: StratumId): boolean =>
  rebellionStates[id]?.activeDemands.some(({ type }) => type === GRIEVANCE_TYPES.TAX_PRESSURE) === true;

/** Who can't bear his taxes any more is spared them at once: a war halves what people earn, and then they rise. */
export function relieveTaxes(store: GameStore, { setTaxRates }: GameActions): void {
  const game = store.getState();
  const overtaxed = STRATUM_IDS.filter((id) => game.popStructure[id] && asksForRelief(game, id));
  const needs = new Set(overtaxed.flatMap((id) => listGoods(STRATA[id].needs)));
  setTaxRates('head', Object.fromEntries(overtaxed.map((id) => [id, 0])));
  const { resourceTaxRates } = game.taxPolicies;
  setTaxRates('trade', Object.fromEntries([...needs].map((id) => [id, (resourceTaxRates[id] ?? 0) / 2])));
}

/** Fewer people than this have nothing to spare for an army or for taxes on their bread. */
export const VILLAGE = 500;

/** Whether the next thing to learn or to enter is more than a year's income away. */
export function isPressed(game: GameState): boolean {
  const income = game.taxes.total - (game.dailyMilitaryExpense?.dailyExpense ?? 0);
  return game.population > VILLAGE && getNextPrice(game) - (game.resources.silver ?? 0) > Math.max(1, income) * YEAR;
}

/** What people buy for themselves. A tax on materials would stop the workshops. */
const WARES: ReadonlySet<string> = new Set(
  STRATUM_IDS.flatMap((id) => [STRATA[id].needs, ...Object.values(STRATA[id].luxuryNeeds)]).flatMap(listGoods),
);

/** Everybody who buys for himself pays a little more, step by step, until many are poor or the treasury is full. */
export function taxSales(store: GameStore, { setTaxRates }: GameActions): void {
  const game = store.getState();
  const isPoor = STRATUM_IDS.some(
    (id) =>
      (game.popStructure[id] ?? 0) > game.population * MANY && POVERTY.has(game.classLivingStandard[id]?.level ?? ''),
  );
  const change = isPoor || isTreasuryFull(game) ? -SALES_STEP : SALES_STEP;
  const adjust = (id: string, rate: number): number =>
    WARES.has(id) ? Math.max(LOWEST_SALES_TAX, Math.min(HIGHEST_SALES_TAX, rate + change)) : change > 0 ? 0 : rate;
  const rates = Object.entries(game.taxPolicies.resourceTaxRates).map(([id, rate = 0]) => [id, adjust(id, rate)]);
  setTaxRates('trade', Object.fromEntries(rates));
}

/** Nobody makes what sells below its cost: while the next era waits for it, the state adds what lacks to a good price. */
export function subsidizeGoal(store: GameStore, { setTaxRates }: GameActions): void {
  const game = store.getState();
  const missing = getMissingForEra(game);
  const getSupport = (id: ResourceId): number =>
    isGood(id) && missing[id] ? Math.max(0, getResourceBasePrice(id) * GOOD_PRICE - (game.market.prices[id] ?? 0)) : 0;
  const supports = BUILDINGS.filter(({ id }) => game.buildings[id]).map(({ id, output }) => ({
    id,
    support:
      listGoods(output).reduce((sum, good) => sum + (output[good] ?? 0) * getSupport(good), 0) *
      getYieldFactor(game, id),
  }));
  // Who has yet to save the silver spends a part of his income on it: without it the makers stand still.
  const isRich = (game.resources.silver ?? 0) > getNextPrice(game) * SHARE_IN_HAND;
  const bill = supports.reduce((sum, { id, support }) => sum + support * (game.buildings[id] ?? 0), 0);
  const share = isRich || bill <= 0 ? 1 : Math.min(1, (Math.max(0, game.taxes.total) * 0.3) / bill);
  const rates: PerBuilding = {};
  for (const { id, support } of supports) rates[id] = support > 0 ? -support * share : getBusinessTaxRate(id);
  setTaxRates('business', rates);
}

/** What has only just reached its goal isn't for sale yet. */
const KEPT = 1.25;

/** Keeps merchants from carrying off what the next era will ask for, or the country's last bread. */
export function guardStocks(store: GameStore, { setTaxRates }: GameActions): void {
  const { resources, taxPolicies } = store.getState();
  const goal = getGoal(store.getState());
  const missing: ResourceId[] = [
    ...listGoods(goal).filter((id) => (resources[id] ?? 0) < (goal[id] ?? 0) * KEPT),
    ...BASICS.filter((id) => countDaysLeft(store.getState(), id) < FORESIGHT_DAYS),
  ];
  const opened = Object.keys(taxPolicies.exportTariffMultipliers).map((id) => [id, 0]);
  setTaxRates('exportTariff', Object.fromEntries([...opened, ...missing.map((id) => [id, CLOSED_BORDER])]));
}
