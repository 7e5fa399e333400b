/*
 * Moves investments from nations annexed on the current tick to their annexers and folds holdings
 * of one group into a single record. The transfer first maps the fallen nations to their annexers,
 * then walks the overseas list by target nation and the foreign list by owner nation, passing
 * moved records through the merge function. Input lists and records stay untouched, while messages
 * are appended to the caller's log array.
 */
import { getBuildingName } from '../../content/buildings';
import { toFiniteNumber } from '../../platform/numbers';
import { getForeignInvestmentGroupKey, getOverseasInvestmentGroupKey } from '../../world/investment/holdings';
import type { ForeignInvestment, Nation, OverseasInvestment } from '../../world/records';

type Investment = OverseasInvestment | ForeignInvestment;

/** Adds an investment to a list; buildings of one kind and owner are one record. */
export function mergeInvestmentIntoGroup<T extends Investment>(
  list: readonly T[] | undefined,
  investment: T | null | undefined,
  groupKey: (investment: T) => string,
): T[] {
  // The copy keeps the caller's list unchanged, and a missing list counts as empty.
  const merged = [...(list ?? [])];
  if (!investment) return merged;
  const key = groupKey(investment);
  // Only an operating entry can absorb the newcomer. Without one the index is -1, the lookup gives
  // undefined and the newcomer is appended.
  const index = merged.findIndex((entry) => entry.status === 'operating' && groupKey(entry) === key);
  const old = merged[index];
  if (!old) return [...merged, investment];
  const sum = (field: 'investmentAmount' | 'dailyProfit' | 'jobsProvided'): number =>
    toFiniteNumber(old[field]) + toFiniteNumber(investment[field]);
  // These three figures are added up. Other operating data come from the newcomer where both
  // records have them.
  const sumOfData = (field: 'profit' | 'profitRepatriated' | 'taxPaid'): number =>
    toFiniteNumber(old.operatingData?.[field]) + toFiniteNumber(investment.operatingData?.[field]);
  // A day of 0 counts as unknown and must not win as the earliest: days 0 and 5 give 5, days 3 and
  // 5 give 3.
  const firstDay = old.createdDay || investment.createdDay || 0;
  // Spreading the old record first keeps its id, so the newcomer's id vanishes in a merge. A
  // missing or zero count is taken as 1, so two such records make 2.
  merged[index] = {
    ...old,
    count: (old.count || 1) + (investment.count || 1),
    investmentAmount: sum('investmentAmount'),
    dailyProfit: sum('dailyProfit'),
    jobsProvided: sum('jobsProvided'),
    createdDay: investment.createdDay ? Math.min(firstDay, investment.createdDay) : firstDay,
    operatingData: {
      ...old.operatingData,
      ...investment.operatingData,
      profit: sumOfData('profit'),
      profitRepatriated: sumOfData('profitRepatriated'),
      taxPaid: sumOfData('taxPaid'),
    },
  };
  return merged;
}

interface InvestmentLists {
  overseasInvestments: OverseasInvestment[];
  foreignInvestments: ForeignInvestment[];
}

/** What belonged to a nation that was annexed today now belongs to its annexer. */
export function transferAnnexedInvestments({
  nations,
  overseasInvestments,
  foreignInvestments,
  tick = 0,
  logs,
}: InvestmentLists & { nations: readonly Nation[]; tick?: number; logs: string[] }): InvestmentLists {
  const annexers = new Map<string, string>();
  for (const { id, isAnnexed, annexedBy, annexedAt } of nations) {
    // Exact equality with the tick makes this a move of one day: a call on a later tick no longer
    // picks the nation up.
    if (isAnnexed && annexedBy && annexedAt === tick) annexers.set(id, annexedBy);
  }
  // With nobody annexed today the same arrays go back, so identity shows that nothing moved.
  if (annexers.size === 0) return { overseasInvestments, foreignInvestments };

  // Two records may come under one annexer on one day: a number keeps their ids apart.
  const takenIds = new Set([...overseasInvestments, ...foreignInvestments].map(({ id }) => id));
  const createId = (prefix: string, annexer: string, { buildingId, createdDay }: Investment): string => {
    const base = `${prefix}_${annexer}_${buildingId}_${createdDay || tick}`;
    let id = base;
    // Two farms created on day 3 become oi_rome_farm_3 and oi_rome_farm_3_2. A new id must join
    // the set at once, or the next record could take it again.
    for (let number = 2; takenIds.has(id); number += 1) id = `${base}_${number}`;
    takenIds.add(id);
    return id;
  };

  const nameNation = (id: string): string => nations.find((nation) => nation.id === id)?.name ?? id;

  let overseas: OverseasInvestment[] = [];
  for (const investment of overseasInvestments) {
    const annexer = annexers.get(investment.targetNationId);
    // Holdings that are not operating keep the fallen nation's id and are neither merged nor
    // logged.
    if (!annexer || investment.status !== 'operating') {
      overseas.push(investment);
      continue;
    }
    const moved = { ...investment, targetNationId: annexer, id: createId('oi', annexer, investment) };
    // The merge looks at the list built so far and returns a new one, hence the reassignment.
    overseas = mergeInvestmentIntoGroup(overseas, moved, getOverseasInvestmentGroupKey);
    logs.push(
      `💼 ${nameNation(investment.targetNationId)} 被吞并后，你在该国的 ${getBuildingName(investment.buildingId)} 投资已转移至 ${nameNation(annexer)}。`,
    );
  }
  let foreign: ForeignInvestment[] = [];
  for (const investment of foreignInvestments) {
    const annexer = annexers.get(investment.ownerNationId);
    if (!annexer || investment.status !== 'operating') {
      foreign.push(investment);
      continue;
    }
    const moved = { ...investment, ownerNationId: annexer, id: createId('fi', annexer, investment) };
    foreign = mergeInvestmentIntoGroup(foreign, moved, getForeignInvestmentGroupKey);
    logs.push(
      `🏦 ${nameNation(investment.ownerNationId)} 被吞并后，其在我国的 ${getBuildingName(investment.buildingId)} 外资权益已转移至 ${nameNation(annexer)}。`,
    );
  }
  return { overseasInvestments: overseas, foreignInvestments: foreign };
}
