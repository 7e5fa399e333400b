import { BUILDINGS } from '../../content/buildings';
import type { BuildingId, PerBuilding, ResourceId, StratumId } from '../../content/records';
import { STRATA, STRATUM_IDS } from '../../content/strata';
import type { GameState } from '../../state/game-state';
import { UNIT_TYPES } from '../../war/units';
import { listStratumNeeds } from '../politics/stratum-figures';

/** One who uses a good or makes it. */
export interface FlowRow {
  id: string;
  name: string;
  icon?: string;
  /** How the amount comes about before anything helps or hinders. */
  formula: string;
  baseAmount: number;
  /** What the last day really saw. */
  amount: number;
  building?: BuildingId;
  /** People want it only because they can afford to. */
  isLuxury?: boolean;
  /** Why less was made than could have been. */
  reductions?: readonly string[];
}

export interface ResourceFlows {
  strata: FlowRow[];
  workshops: FlowRow[];
  army: FlowRow[];
  exports: FlowRow[];
  sources: FlowRow[];
  used: number;
  made: number;
  baseDemand: number;
  baseSupply: number;
}

export type FlowFigures = Pick<
  GameState,
  | 'market'
  | 'buildings'
  | 'popStructure'
  | 'classIncome'
  | 'classWealth'
  | 'classLivingStandard'
  | 'classShortages'
  | 'army'
  | 'dailyMilitaryExpense'
  | 'buildingFinancialData'
  | 'epoch'
  | 'techsUnlocked'
>;

const sum = (rows: readonly FlowRow[], key: 'amount' | 'baseAmount'): number =>
  rows.reduce((total, row) => total + row[key], 0);

/** Where a good came from on the last day and where it went. */
export function listResourceFlows(id: ResourceId, game: FlowFigures): ResourceFlows {
  const { market } = game;
  const demand = market.demandBreakdown?.[id];
  const supply = market.supplyBreakdown?.[id];
  const strata = STRATUM_IDS.flatMap((stratum) => describeStratum(id, stratum, game));
  const workshops = describeBuildings(id, 'input', game.buildings, demand?.buildings);
  const army = describeArmy(id, game);
  const exports = describeTrade('export', '商人出口', demand?.exports);
  const makers = describeBuildings(id, 'output', game.buildings, supply?.buildings).map((row) => ({
    ...row,
    reductions:
      row.amount < row.baseAmount * 0.99
        ? game.buildingFinancialData[row.id as BuildingId]?.reductionReasons.map(
            ({ label, factor }) => `${label}(${(factor * 100).toFixed(0)}%)`,
          )
        : undefined,
  }));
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
    baseSupply: sum(makers, 'baseAmount'),
  };
}

function describeStratum(id: ResourceId, stratum: StratumId, game: FlowFigures): FlowRow[] {
  const people = game.popStructure[stratum] ?? 0;
  if (people <= 0) return [];
  const income = (game.classIncome[stratum] ?? 0) / people;
  const need = listStratumNeeds(stratum, game, income).needs.find((one) => one.id === id);
  if (!need) return [];
  const { name, icon } = STRATA[stratum];
  return [
    {
      id: stratum,
      name,
      icon,
      formula: `${people}人 × ${need.amount.toFixed(3)}`,
      baseAmount: need.amount * people,
      amount: game.market.stratumConsumption?.[stratum]?.[id] ?? 0,
      isLuxury: need.threshold !== undefined,
    },
  ];
}

function describeBuildings(
  id: ResourceId,
  side: 'input' | 'output',
  counts: PerBuilding,
  actual: PerBuilding = {},
): FlowRow[] {
  return BUILDINGS.flatMap((building) => {
    const count = counts[building.id] ?? 0;
    const each = building[side]?.[id] ?? 0;
    const amount = actual[building.id] ?? 0;
    if (!(amount > 0) && !(count > 0 && each > 0)) return [];
    return {
      id: building.id,
      name: building.name,
      icon: building.visual.icon,
      formula: each > 0 ? `${count} 座` : '来自建筑升级',
      baseAmount: each * count,
      amount,
      building: building.id,
    };
  });
}

/** The day knows only what the whole army took: each unit counts with its share. */
function describeArmy(id: ResourceId, { army, dailyMilitaryExpense }: FlowFigures): FlowRow[] {
  const rows = Object.values(UNIT_TYPES).flatMap(({ id: unit, name, maintenanceCost }) => {
    const count = army[unit] ?? 0;
    const upkeep = maintenanceCost[id] ?? 0;
    if (!(count > 0 && upkeep > 0)) return [];
    return { id: unit, name, formula: `${count} 队 × ${upkeep}`, baseAmount: upkeep * count, amount: 0 };
  });
  const taken = dailyMilitaryExpense?.resourceConsumption[id] ?? 0;
  const due = sum(rows, 'baseAmount');
  return rows.map((row) => ({ ...row, amount: due > 0 ? (taken * row.baseAmount) / due : 0 }));
}

function describeTrade(id: string, formula: string, amount = 0): FlowRow[] {
  return amount > 0 ? [{ id, name: '国际贸易', icon: 'Globe', formula, baseAmount: 0, amount }] : [];
}
