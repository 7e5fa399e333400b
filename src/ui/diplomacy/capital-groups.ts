import { getBuilding } from '../../content/buildings';
import { getStratum } from '../../content/strata';
import { getOverseasInvestmentGroupKey } from '../../world/investment/records-rules';
import type { ForeignInvestment, Nation, OverseasInvestment } from '../../world/records';

// Capital that crosses borders, summed up for the eye.

export interface AssetGroup {
  key: string;
  building: string;
  owner: string;
  nation: string;
  count: number;
  capital: number;
  /** Silver a day: what came home, and what the host kept. */
  repatriated: number;
  tax: number;
  profit: number;
  strategy: string;
  /** The records of the group. */
  ids: string[];
}

const nameNation = (nations: readonly Nation[], id: string): string =>
  nations.find((nation) => nation.id === id)?.name ?? '未知国家';

/** The businesses of the own people abroad; the largest first. */
export function groupAssets(investments: readonly OverseasInvestment[], nations: readonly Nation[]): AssetGroup[] {
  const groups = new Map<string, AssetGroup>();
  for (const investment of investments) {
    if (investment.status !== 'operating') continue;
    const key = getOverseasInvestmentGroupKey(investment);
    const { buildingId, ownerStratum, targetNationId, operatingData, count = 1 } = investment;
    const group = groups.get(key) ?? {
      key,
      building: getBuilding(buildingId)?.name ?? '未知建筑',
      owner: getStratum(ownerStratum)?.name ?? ownerStratum,
      nation: nameNation(nations, targetNationId),
      count: 0,
      capital: 0,
      repatriated: 0,
      tax: 0,
      profit: 0,
      strategy: investment.strategy,
      ids: [],
    };
    const profit = operatingData?.profit ?? 0;
    group.count += count;
    group.capital += investment.investmentAmount;
    group.profit += profit;
    group.repatriated += operatingData?.repatriatedProfit ?? profit;
    group.tax += operatingData?.retainedProfit ?? 0;
    group.ids.push(investment.id);
    groups.set(key, group);
  }
  return [...groups.values()].sort((one, other) => other.capital - one.capital);
}

export interface OwnerGroup {
  nationId: string;
  nation: string;
  count: number;
  profit: number;
  tax: number;
  jobs: number;
  /** Building names with how many there are. */
  buildings: { id: string; name: string; count: number }[];
}

/** Foreign businesses in the country by their owners; who earns most comes first. */
export function groupForeignCapital(
  investments: readonly ForeignInvestment[],
  nations: readonly Nation[],
): OwnerGroup[] {
  const groups = new Map<string, OwnerGroup>();
  for (const {
    status,
    ownerNationId,
    buildingId,
    count = 1,
    dailyProfit = 0,
    jobsProvided = 0,
    operatingData,
  } of investments) {
    if (status !== 'operating') continue;
    const group = groups.get(ownerNationId) ?? {
      nationId: ownerNationId,
      nation: nameNation(nations, ownerNationId),
      count: 0,
      profit: 0,
      tax: 0,
      jobs: 0,
      buildings: [],
    };
    group.count += count;
    group.profit += dailyProfit;
    group.tax += operatingData?.taxPaid ?? 0;
    group.jobs += jobsProvided;
    const known = group.buildings.find(({ id }) => id === buildingId);
    if (known) known.count += count;
    else group.buildings.push({ id: buildingId, name: getBuilding(buildingId)?.name ?? buildingId, count });
    groups.set(ownerNationId, group);
  }
  return [...groups.values()].sort((one, other) => other.profit - one.profit);
}
