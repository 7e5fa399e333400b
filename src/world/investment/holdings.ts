/*
 * Creates the records for investments in both directions and keeps alike ones together as a single
 * record with a count. A new record stands for one building; the merge functions add it to a list,
 * and the consolidate functions tidy a whole list at once. Both rely on the same group key and the
 * same way of adding, so a list comes out grouped alike by either path. Only operating records
 * serve as groups. Input records aren't changed: joining yields a new record.
 */
import { getBuilding } from '../../content/buildings';
import type { StratumId } from '../../content/records';
import { getResourceBasePrice } from '../../content/resources';
import { now } from '../../platform/clock';
import { debugLog } from '../../platform/debug';
import { sumValues } from '../../platform/numbers';
import type { ForeignInvestment, InvestmentStrategy, OverseasInvestment } from '../records';

// The records of who owns what across the borders. One record is a group of identical buildings.

type Investment = OverseasInvestment | ForeignInvestment;

/**
 * Shared by both kinds of record and kept for the life of the module, so a stamp isn't used twice
 * even across different nations or buildings.
 */
let lastStamp = 0;

/** Ids carry the time of their making. Where the clock stands still, the next one is a moment later. */
function createId(prefix: string, nationId: string, buildingId: string): string {
  // With the clock at 1000 for two calls, the first gets 1000 and the second max(1000, 1001) =
  // 1001. A clock that jumps back can't repeat an id either, as the stamp only grows.
  lastStamp = Math.max(now(), lastStamp + 1);
  return `${prefix}_${nationId}_${buildingId}_${lastStamp}`;
}

interface OverseasInvestmentPlan {
  buildingId: string;
  targetNationId: string;
  ownerStratum?: StratumId;
  investmentAmount?: number;
  strategy?: InvestmentStrategy;
}

export function createOverseasInvestment(plan: OverseasInvestmentPlan): OverseasInvestment | null {
  const building = getBuilding(plan.buildingId);
  // An unknown building gives null instead of a half-filled record, so callers have to handle
  // null.
  if (!building) {
    debugLog('overseas', `[海外投资] 无效的建筑ID: ${plan.buildingId}`);
    return null;
  }
  return {
    id: createId('oi', plan.targetNationId, building.id),
    buildingId: building.id,
    targetNationId: plan.targetNationId,
    ownerStratum: plan.ownerStratum || 'capitalist',
    strategy: plan.strategy || 'PROFIT_MAX',
    investmentAmount: plan.investmentAmount ?? 0,
    count: 1,
    createdDay: 0,
    operatingData: {
      outputValue: 0,
      inputCost: 0,
      wageCost: 0,
      profit: 0,
      laborShortage: 0,
      supplyShortage: false,
      frozenProfit: 0,
    },
    status: 'operating',
  };
}

interface ForeignInvestmentPlan {
  buildingId: string;
  ownerNationId: string;
  investorStratum?: StratumId;
  strategy?: InvestmentStrategy;
}

/** Who creates one adds what was paid, the day, and how it is run. */
export function createForeignInvestment(plan: ForeignInvestmentPlan): ForeignInvestment | null {
  const building = getBuilding(plan.buildingId);
  if (!building) {
    debugLog('overseas', `[外资] 无效的建筑ID: ${plan.buildingId}`);
    return null;
  }
  // A first estimate for one building at base prices, with wages still at 0. The same figure fills
  // both dailyProfit and operatingData.profit.
  const outputValue = sumValues(building.output, getResourceBasePrice);
  const inputCost = sumValues(building.input, getResourceBasePrice);
  const profit = outputValue - inputCost;
  return {
    id: createId('fi', plan.ownerNationId, building.id),
    buildingId: building.id,
    ownerNationId: plan.ownerNationId,
    investorStratum: plan.investorStratum || 'capitalist',
    strategy: plan.strategy || 'PROFIT_MAX',
    investmentAmount: 0,
    count: 1,
    createdDay: 0,
    dailyProfit: profit,
    jobsProvided: sumValues(building.jobs),
    operatingData: { outputValue, inputCost, wageCost: 0, profit },
    status: 'operating',
  };
}

export function getInvestmentCount({ count }: Investment): number {
  // A missing count and a count of 0 both mean one building.
  return count || 1;
}

function joinKey(nationId: string, stratum: string, { buildingId, strategy, upgradeLevel }: Investment): string {
  // Missing values take the same defaults as at creation, so a record without a stratum joins one
  // marked 'capitalist'. A plain farm gives dawn_tribe::farm::capitalist::PROFIT_MAX, and level 1
  // adds ::1. Level 0 and no level give the same key.
  const key = `${nationId}::${buildingId}::${stratum || 'capitalist'}::${strategy || 'PROFIT_MAX'}`;
  // Upgraded buildings earn differently, so they stay apart from plain ones.
  return upgradeLevel ? `${key}::${upgradeLevel}` : key;
}

/** Records with the same key are held as one. */
export function getOverseasInvestmentGroupKey(investment: OverseasInvestment | null | undefined): string {
  return investment ? joinKey(investment.targetNationId, investment.ownerStratum, investment) : '';
}

export function getForeignInvestmentGroupKey(investment: ForeignInvestment | null | undefined): string {
  return investment ? joinKey(investment.ownerNationId, investment.investorStratum, investment) : '';
}

/**
 * Whatever isn't summed or compared here comes from the first record, including its id, so a group
 * keeps its id while it grows. The operating data isn't added up either: the second record's
 * serves only if the first has none. The day is the earlier one, so 9 joined with 7 gives 7.
 */
function addBuildings<T extends Investment>(record: T, more: T): T {
  return {
    ...record,
    count: getInvestmentCount(record) + getInvestmentCount(more),
    investmentAmount: (record.investmentAmount ?? 0) + (more.investmentAmount ?? 0),
    createdDay: Math.min(record.createdDay ?? more.createdDay ?? 0, more.createdDay ?? 0),
    operatingData: record.operatingData ?? more.operatingData,
  };
}

function consolidate<T extends Investment>(list: T[], getKey: (investment: T) => string): T[] {
  // Covers a missing list as well, since undefined > 1 is false. With fewer than two entries the
  // very same array comes back.
  if (!(list?.length > 1)) return list;
  const groups = new Map<string, T>();
  const others: T[] = [];
  for (const investment of list) {
    // A suspended or nationalised record must not melt into a working group, as its status would
    // be lost. Empty entries are dropped.
    if (investment?.status === 'operating') {
      const key = getKey(investment);
      const group = groups.get(key);
      groups.set(key, group ? addBuildings(group, investment) : investment);
    } else if (investment) {
      others.push(investment);
    }
  }
  // A Map keeps insertion order, so groups stand in the order in which their first member
  // appeared, followed by the rest in list order.
  return [...groups.values(), ...others];
}

export function consolidateOverseasInvestments(list: OverseasInvestment[]): OverseasInvestment[] {
  return consolidate(list, getOverseasInvestmentGroupKey);
}

export function consolidateForeignInvestments(list: ForeignInvestment[]): ForeignInvestment[] {
  return consolidate(list, getForeignInvestmentGroupKey);
}

function merge<T extends Investment>(
  list: readonly T[],
  investment: T | null | undefined,
  getKey: (investment: T) => string,
): T[] {
  // With nothing to add, the caller gets its own array back, not a copy.
  if (!investment) return list as T[];
  const key = getKey(investment);
  // If nothing matches, the index is -1 and list[-1] is undefined, which leads to appending below.
  // Otherwise the group is replaced at its old place in a new array.
  const index = list.findIndex((entry) => entry.status === 'operating' && getKey(entry) === key);
  const group = list[index];
  return group ? list.with(index, addBuildings(group, investment)) : [...list, investment];
}

export function mergeOverseasInvestments(
  list: readonly OverseasInvestment[],
  investment: OverseasInvestment | null | undefined,
): OverseasInvestment[] {
  return merge(list, investment, getOverseasInvestmentGroupKey);
}

export function mergeForeignInvestments(
  list: readonly ForeignInvestment[],
  investment: ForeignInvestment | null | undefined,
): ForeignInvestment[] {
  return merge(list, investment, getForeignInvestmentGroupKey);
}
