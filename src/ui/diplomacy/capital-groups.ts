import { BUILDING_UPGRADES } from '../../content/building-upgrades';
import { getBuilding } from '../../content/buildings';
import type { BuildingDefinition } from '../../content/records';
import { getStratumName } from '../../content/strata';
import { toFiniteNumber } from '../../platform/numbers';
import { getOverseasInvestmentGroupKey } from '../../world/investment/holdings';
import { getInvestmentsInNation } from '../../world/investment/permissions';
import { INVESTMENT_STRATEGIES } from '../../world/investment/settings';
import type { ForeignInvestment, InvestmentDecisions, Nation, OverseasInvestment } from '../../world/records';

// Capital that crosses borders, summed up for the eye. Silver is a day's.

export interface AssetGroup {
  key: string;
  building: BuildingDefinition | undefined;
  buildingName: string;
  owner: string;
  /** What sets it apart from others of its kind: how it is run, and its upgrade. */
  marks: readonly string[];
  nation: Nation | undefined;
  count: number;
  capital: number;
  /** What came home, and what the host kept. */
  repatriated: number;
  tax: number;
  profit: number;
  decisions: InvestmentDecisions | undefined;
}

export const UNKNOWN_NATION = '未知国家';

/** The businesses of the own people abroad; the largest first. */
export function groupAssets(investments: readonly OverseasInvestment[], nations: readonly Nation[]): AssetGroup[] {
  const groups = new Map<string, AssetGroup>();
  for (const investment of investments) {
    if (investment.status !== 'operating') continue;
    const key = getOverseasInvestmentGroupKey(investment);
    const { buildingId, ownerStratum, targetNationId, operatingData, count = 1 } = investment;
    const building = getBuilding(buildingId);
    const group = groups.get(key) ?? {
      key,
      building,
      buildingName: building?.name ?? '未知建筑',
      owner: getStratumName(ownerStratum || 'capitalist'),
      marks: listMarks(investment),
      nation: nations.find(({ id }) => id === targetNationId),
      count: 0,
      capital: 0,
      repatriated: 0,
      tax: 0,
      profit: 0,
      decisions: undefined,
    };
    const profit = toFiniteNumber(operatingData?.profit);
    group.count += count;
    group.capital += toFiniteNumber(investment.investmentAmount);
    group.profit += profit;
    group.repatriated += toFiniteNumber(operatingData?.repatriatedProfit, profit);
    group.tax += toFiniteNumber(operatingData?.retainedProfit);
    group.decisions ??= operatingData?.decisions;
    groups.set(key, group);
  }
  return [...groups.values()].sort((one, other) => other.capital - one.capital);
}

/** Businesses of one kind are kept apart by their upgrade: it is what they differ in. */
export function getUpgradeName({ buildingId, upgradeLevel = 0 }: OverseasInvestment): string | undefined {
  if (upgradeLevel <= 0) return;
  return BUILDING_UPGRADES[buildingId]?.[upgradeLevel - 1]?.name ?? `等级 ${upgradeLevel}`;
}

function listMarks(investment: OverseasInvestment): string[] {
  const { strategy } = investment;
  const isUsual = strategy === 'PROFIT_MAX' || !Object.hasOwn(INVESTMENT_STRATEGIES, strategy);
  const upgrade = getUpgradeName(investment);
  return [...(isUsual ? [] : [INVESTMENT_STRATEGIES[strategy].name]), ...(upgrade ? [upgrade] : [])];
}

export interface OwnedBuilding {
  id: string;
  count: number;
  profit: number;
  jobs: number;
  decisions: InvestmentDecisions | undefined;
}

export interface OwnerGroup {
  nationId: string;
  nation: Nation | undefined;
  count: number;
  profit: number;
  tax: number;
  /** Who earns most comes first. */
  buildings: OwnedBuilding[];
}

/** Foreign businesses in the country by their owners; who earns most comes first. */
export function groupForeignCapital(
  investments: readonly ForeignInvestment[],
  nations: readonly Nation[],
): OwnerGroup[] {
  const groups = new Map<string, OwnerGroup>();
  for (const investment of investments) {
    const { status, ownerNationId, buildingId, count = 1, dailyProfit, jobsProvided, operatingData } = investment;
    if (status !== 'operating') continue;
    const group = groups.get(ownerNationId) ?? {
      nationId: ownerNationId,
      nation: nations.find(({ id }) => id === ownerNationId),
      count: 0,
      profit: 0,
      tax: 0,
      buildings: [],
    };
    groups.set(ownerNationId, group);
    let owned = group.buildings.find(({ id }) => id === buildingId);
    if (!owned) {
      owned = { id: buildingId, count: 0, profit: 0, jobs: 0, decisions: operatingData?.decisions };
      group.buildings.push(owned);
    }
    for (const sums of [group, owned]) {
      sums.count += count;
      sums.profit += toFiniteNumber(dailyProfit);
    }
    group.tax += toFiniteNumber(operatingData?.taxPaid);
    owned.jobs += toFiniteNumber(jobsProvided);
  }
  for (const { buildings } of groups.values()) buildings.sort((one, other) => other.profit - one.profit);
  return [...groups.values()].sort((one, other) => other.profit - one.profit);
}

export interface VentureGroup {
  buildingId: string;
  /** At least one. */
  ventures: OverseasInvestment[];
  capital: number;
  profit: number;
  count: number;
}

/** What the player's people own in one nation, by building; the owners and the ways to run it may differ. */
export function groupVentures(investments: readonly OverseasInvestment[], nationId: string): VentureGroup[] {
  const groups = new Map<string, VentureGroup>();
  for (const venture of getInvestmentsInNation(investments, nationId)) {
    const { buildingId, investmentAmount, operatingData, count = 1 } = venture;
    const group = groups.get(buildingId) ?? { buildingId, ventures: [], capital: 0, profit: 0, count: 0 };
    group.ventures.push(venture);
    group.capital += toFiniteNumber(investmentAmount);
    group.profit += toFiniteNumber(operatingData?.profit);
    group.count += count;
    groups.set(buildingId, group);
  }
  return [...groups.values()];
}

interface ProfitTaxSum {
  /** Of the profit. */
  rate: number;
  withheld: number;
  repatriated: number;
}

/** What the host took of the profits and what came home; undefined before the first day of business. */
export function sumProfitTax(ventures: readonly OverseasInvestment[]): ProfitTaxSum | undefined {
  const days = ventures.map(({ operatingData }) => operatingData ?? {});
  if (days.every(({ retainedProfit, repatriatedProfit }) => (retainedProfit ?? repatriatedProfit) === undefined)) {
    return undefined;
  }
  const sum = (key: 'profit' | 'retainedProfit' | 'repatriatedProfit'): number =>
    days.reduce((total, day) => total + toFiniteNumber(day[key]), 0);
  const profit = sum('profit');
  const withheld = sum('retainedProfit');
  const rate = toFiniteNumber(days[0]?.effectiveTaxRate, profit > 0 ? withheld / profit : 0);
  return { rate, withheld, repatriated: sum('repatriatedProfit') };
}
