/*
 * Works out who used a good and who supplied it, as rows for the resource view. Each row sets
 * three amounts side by side: the one from the tables, the one expected after bonuses and decrees,
 * and the one booked on the last day. Strata, workshops, troops and merchants each have their own
 * function that returns no row when it has nothing to tell. One demand factor for the good is
 * worked out first and handed to the home users, and the totals are summed from the finished rows.
 * The game is only read.
 */
import { BUILDINGS, getProducedResources } from '../../content/buildings';
import type { BuildingDefinition, BuildingId, PerBuilding, ResourceId, StratumId } from '../../content/records';
import { STRATA, STRATUM_IDS } from '../../content/strata';
import type { PendingTrade } from '../../simulation/contract';
import { getMerchantTradeConfig } from '../../simulation/trade/merchant-rules';
import type { GameState } from '../../state/game-state';
import { getFrontlinePenalty } from '../../war/damage';
import { mergeArmies } from '../../war/player-army';
import { UNIT_TYPES } from '../../war/units';
import { formatRate } from '../kit/format';
import { listStratumNeeds } from '../politics/stratum-figures';
import { isWorkCut, nameReductions } from './daily-output';
import { getBonusSources } from './production-bonus';

/** One who uses a good or makes it. */
export interface FlowRow {
  id: string;
  name: string;
  icon?: string;
  /** How the base amount comes about. */
  formula: string;
  /** What helps and what hinders, in the player's words. */
  modifiers: readonly string[];
  /** By the tables alone. */
  baseAmount: number;
  /** With everything that changes it, if nothing were missing. */
  theoreticalAmount: number;
  /** What the last day really saw. */
  amount: number;
  /** Something makes it differ from its base. */
  isChanged: boolean;
  building?: BuildingId;
  /** People want it, or more of it, only because they can afford to. */
  luxury?: 'all' | 'part';
  /** It makes the good; others use it. */
  isMade?: boolean;
  /** Less was made than could have been. */
  isReduced?: boolean;
  reductions?: readonly string[];
}

/**
 * Exports stand apart from the three groups of home users, because they enter the totals
 * differently.
 */
export interface ResourceFlowBreakdown {
  strata: FlowRow[];
  workshops: FlowRow[];
  army: FlowRow[];
  exports: FlowRow[];
  sources: FlowRow[];
  used: number;
  made: number;
  /**
   * Home users only; the theoretical figure below adds exports with their actual amount.
   */
  baseDemand: number;
  theoreticalDemand: number;
  /**
   * Both supply figures leave out imports, which count only in what was made.
   */
  baseSupply: number;
  theoreticalSupply: number;
}

/**
 * The parts of the state that the rows and their helpers read. When a helper needs another field,
 * it has to be added here as well.
 */
type FlowFigures = Pick<
  GameState,
  | 'market'
  | 'buildings'
  | 'popStructure'
  | 'classIncome'
  | 'classWealth'
  | 'classLivingStandard'
  | 'classShortages'
  | 'army'
  | 'militaryCorps'
  | 'dailyMilitaryExpense'
  | 'buildingFinancialData'
  | 'epoch'
  | 'techsUnlocked'
>;

/**
 * Limits the sum to the three fields of a row that are amounts.
 */
type Amount = 'amount' | 'baseAmount' | 'theoreticalAmount';
const sum = (rows: readonly FlowRow[], key: Amount): number => rows.reduce((total, row) => total + row[key], 0);

/** "政令 +5%" for each figure that is more than the dust of differences. */
const nameShares = (shares: readonly (readonly [label: string, share: number | undefined])[]): string[] =>
  shares.flatMap(([label, share = 0]) =>
    Math.abs(share) > 1e-9 ? [`${label}${formatRate(share, { sign: true })}`] : [],
  );

/** Where a good came from on the last day and where it went. */
export function listResourceFlows(id: ResourceId, game: FlowFigures): ResourceFlowBreakdown {
  const { market } = game;
  const demand = market.demandBreakdown?.[id];
  const supply = market.supplyBreakdown?.[id];
  const { decreeResourceDemand, eventResourceDemand } = getBonusSources(game);
  // Decree and event add up before they are applied: 0.1 and -0.2 give a factor of 0.9. Trade is
  // not touched by it.
  const demandFactor = 1 + (decreeResourceDemand?.[id] ?? 0) + (eventResourceDemand?.[id] ?? 0);

  const strata = STRATUM_IDS.flatMap((stratum) => describeStratum(id, stratum, game, demandFactor));
  const workshops = BUILDINGS.flatMap((building) =>
    describeUser(id, building, game, demandFactor, demand?.buildings ?? {}),
  );
  const army = describeArmy(id, game, demandFactor);
  const exports = describeTrade('export', '商人出口', demand?.exports);
  // Without a breakdown from the day nothing is known to be delivered, and makers fall back on
  // their theoretical amount.
  const makers = BUILDINGS.flatMap((building) => describeMaker(id, building, game, supply?.buildings ?? {}));
  const sources = [...makers, ...describeTrade('import', '商人进口', supply?.imports)];
  const users = [...strata, ...workshops, ...army];
  return {
    strata,
    workshops,
    army,
    exports,
    sources,
    used: sum(users, 'amount') + sum(exports, 'amount'),
    made: sum(sources, 'amount'),
    baseDemand: sum(users, 'baseAmount'),
    theoreticalDemand: sum(users, 'theoreticalAmount') + sum(exports, 'amount'),
    baseSupply: sum(makers, 'baseAmount'),
    theoreticalSupply: sum(makers, 'theoreticalAmount'),
  };
}

/**
 * What merchants carry over the border a day. They set out in bursts: the goods that are still under way, each for as
 * many days, even them out.
 */
export function getShippedPerDay(
  id: ResourceId,
  way: PendingTrade['type'],
  { merchantState }: Pick<GameState, 'merchantState'>,
): number {
  const underWay = merchantState.pendingTrades.filter(({ resource, type }) => resource === id && type === way);
  // The full length of a voyage divides the sum, not the days that are left: 24 and 6 under way
  // for three days make 10 a day.
  return underWay.reduce((sum, { amount }) => sum + amount, 0) / getMerchantTradeConfig().tradeDuration;
}

function describeStratum(id: ResourceId, stratum: StratumId, game: FlowFigures, demandFactor: number): FlowRow[] {
  const people = game.popStructure[stratum] ?? 0;
  if (people <= 0) return [];
  const { name, icon, needs } = STRATA[stratum];
  const basic = needs[id] ?? 0;
  // Income is booked for the whole stratum and needed per head. The check above keeps this from
  // dividing by 0.
  const income = (game.classIncome[stratum] ?? 0) / people;
  // What people want at their present income. If the good isn't on that list, the basic need
  // stands.
  const wanted = listStratumNeeds(stratum, game, income).needs.find((one) => one.id === id)?.amount ?? basic;
  // Nobody dreams of luxuries that his country doesn't make.
  const need = getProducedResources(game.buildings).has(id) ? wanted : basic;
  if (need <= 0) return [];

  const sources = getBonusSources(game);
  const decree = sources.decreeStratumDemand?.[stratum] ?? 0;
  const event = sources.eventStratumDemand?.[stratum] ?? 0;
  // A multiplier of 0 is treated like an absent one and changes nothing.
  const means = sources.stratumWealthMultiplier?.[stratum] || 1;
  const extra = need - basic;
  // The small margin keeps rounding dust from passing as a luxury.
  const isLuxury = extra > 1e-9;
  const baseAmount = need * people;
  // The stratum's own decree and event add up first, then the good's factor and the means
  // multiply. Ten people who need 0.5 each start from 5; with 1.1 × 0.8 × 1.5 that becomes 6.6.
  const theoreticalAmount = baseAmount * (1 + decree + event) * demandFactor * means;
  let formula = `${people}人 × ${need.toFixed(3)}`;
  if (isLuxury) {
    formula =
      basic > 0
        ? `${people}人 × (${basic}基础+${extra.toFixed(3)}富裕)`
        : `${people}人 × ${extra.toFixed(3)}(富裕需求)`;
  }
  // Wealth is named only if it moves demand by more than 1%. The booked amount stays 0 when the
  // day has no entry for this stratum.
  return [
    {
      id: stratum,
      name,
      icon,
      formula,
      modifiers: [
        ...nameShares([
          ['政令', decree + (sources.decreeResourceDemand?.[id] ?? 0)],
          ['事件', event + (sources.eventResourceDemand?.[id] ?? 0)],
          ['财务状况导致需求', Math.abs(means - 1) > 0.01 ? means - 1 : 0],
        ]),
        ...(isLuxury ? [`富裕额外需求+${extra.toFixed(3)}`] : []),
      ],
      baseAmount,
      theoreticalAmount,
      amount: game.market.stratumConsumption?.[stratum]?.[id] ?? 0,
      isChanged: isLuxury || theoreticalAmount !== baseAmount,
      luxury: isLuxury ? (basic > 0 ? 'part' : 'all') : undefined,
    },
  ];
}

/** What a kind of building has in common on both sides of the account. */
function describeBuilding({ id, name, visual }: BuildingDefinition, count: number, each: number) {
  // An amount of 0 per building means that the tables of the base level don't know the good, so
  // the row points to upgrades and its base is 0.
  return {
    id,
    name,
    icon: visual.icon,
    building: id,
    formula: each > 0 ? `${count} 座` : '来自建筑升级',
    baseAmount: each * count,
  };
}

function describeUser(
  id: ResourceId,
  building: BuildingDefinition,
  game: FlowFigures,
  demandFactor: number,
  taken: PerBuilding,
): FlowRow[] {
  const count = game.buildings[building.id] ?? 0;
  const each = building.input?.[id] ?? 0;
  const amount = taken[building.id] ?? 0;
  // A kind is listed if it took some of the good, even when its base level needs none, or if it
  // stands and should need it, even when it got none.
  if (!(amount > 0) && !(count > 0 && each > 0)) return [];
  const inputCost = getBonusSources(game).productionInputCost?.[building.id] ?? 0;
  const row = describeBuilding(building, count, each);
  const modifiers = nameShares([['官员/立场 ', inputCost]]);
  // Input can't fall below a fifth of the table's figure: a change of -0.9 gives 0.2 and not 0.1.
  // The good's own demand factor comes on top.
  return [
    {
      ...row,
      modifiers,
      theoreticalAmount: row.baseAmount * Math.max(0.2, 1 + inputCost) * demandFactor,
      amount,
      isChanged: amount !== row.baseAmount || modifiers.length > 0,
    },
  ];
}

function describeMaker(
  id: ResourceId,
  building: BuildingDefinition,
  game: FlowFigures,
  delivered: PerBuilding,
): FlowRow[] {
  const count = game.buildings[building.id] ?? 0;
  const each = building.output[id] ?? 0;
  // Stays undefined when the day booked nothing for this building, which is different from a
  // delivery of 0.
  const actual = delivered[building.id];
  // Unlike a user, a maker needs at least one standing building to be listed.
  if (!(count > 0) || !(each > 0 || (actual ?? 0) > 0)) return [];

  const { cat } = building;
  const sources = getBonusSources(game);
  const { eventBuildingProduction: events = {}, techCategoryBonus: categories = {} } = sources;
  // Each effect is kept with its label, so the same list serves both the sum and the text.
  // Industry gets only the industry bonus; gathering and civic buildings get the production bonus.
  const shares = [
    ['科技 ', sources.techBuildingBonus?.[building.id]],
    ['事件 ', events[building.id]],
    ['类别科技 ', (categories[cat] ?? 0) + (categories.all ?? 0)],
    ['类别事件 ', events[cat]],
    ['事件全局 ', events.all],
    ['工业加成 ', cat === 'industry' ? sources.industryBonus : 0],
    ['生产加成 ', cat === 'gather' || cat === 'civic' ? sources.productionBonus : 0],
  ] as const;
  // The shares add up instead of multiplying: 0.12 + 0.05 - 0.1 gives 0.07.
  const bonus = shares.reduce((total, [, share = 0]) => total + share, 0);
  const penalty = getFrontlinePenalty(sources.frontlineProductionPenalty ?? 0, building);
  const row = describeBuilding(building, count, each);
  // Decrees on supply multiply on top of the bonuses. The frontline penalty is left out, so its
  // loss shows as the gap between this and the actual amount.
  const theoreticalAmount = row.baseAmount * (1 + bonus) * (1 + (sources.decreeResourceSupply?.[id] ?? 0));
  // A booked 0 is kept as 0; only an absent figure is replaced. In that case both amounts are
  // equal and the row can't be marked as reduced.
  const amount = actual ?? theoreticalAmount;
  // A shortfall of up to 1% is let pass, and beyond that the work itself has to be cut as well.
  const isReduced = amount < theoreticalAmount * 0.99 && isWorkCut(building.id, 1 + bonus, 0, game);
  const reasons = isReduced ? (game.buildingFinancialData[building.id]?.reductionReasons ?? []) : [];
  return [
    {
      ...row,
      modifiers: [...nameShares(shares), ...(penalty > 0.001 ? [`⚔️前线减产 -${formatRate(penalty)}`] : [])],
      theoreticalAmount,
      amount,
      isChanged: amount !== row.baseAmount,
      isMade: true,
      isReduced,
      reductions: nameReductions(reasons),
    },
  ];
}

/** The day knows only what the whole army took: each unit counts with its share. */
function describeArmy(id: ResourceId, game: FlowFigures, demandFactor: number): FlowRow[] {
  // Joins the troops of the army with those in corps, so a unit type gets one row wherever its men
  // serve.
  const army = mergeArmies(game);
  const rows = Object.values(UNIT_TYPES).flatMap(({ id: unit, name, icon, maintenanceCost }) => {
    const count = army[unit] ?? 0;
    const upkeep = maintenanceCost[id] ?? 0;
    if (!(count > 0 && upkeep > 0)) return [];
    const baseAmount = upkeep * count;
    return { id: unit, name, icon, formula: `${count} 队 × ${upkeep}`, baseAmount };
  });
  // Before any military expense is booked this is 0, and the rows still show what the troops
  // should need.
  const taken = game.dailyMilitaryExpense?.resourceConsumption[id] ?? 0;
  const due = rows.reduce((total, { baseAmount }) => total + baseAmount, 0);
  // Shares follow the upkeep from the tables. If 6 were taken and two unit types are due 4 and 8,
  // they are shown with 2 and 4.
  return rows.map((row) => ({
    ...row,
    modifiers: [],
    theoreticalAmount: row.baseAmount * demandFactor,
    amount: due > 0 ? (taken * row.baseAmount) / due : 0,
    isChanged: demandFactor !== 1,
  }));
}

function describeTrade(id: string, formula: string, amount = 0): FlowRow[] {
  // No row for an absent amount, which defaults to 0, so a good without trade has no line for
  // merchants.
  if (!(amount > 0)) return [];
  // Only the actual amount is filled in: the tables know nothing of trade. The caller adds exports
  // to the theoretical demand by itself.
  return [
    {
      id,
      name: '国际贸易',
      icon: 'Globe',
      formula,
      modifiers: [],
      baseAmount: 0,
      theoreticalAmount: 0,
      amount,
      isChanged: false,
    },
  ];
}
